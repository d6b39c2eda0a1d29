/*
 * Builds the skin table from the character table when the class is first used. Read goes through
 * the skins in ethan's order and, within a skin, through the characters in the order of the array,
 * so the rows come out grouped by skin.
 */
namespace Solvira.Story.Tables;

/// <summary>The skins of all playable characters, one set after the other.</summary>
public static partial class CharacterSkinStruct
{
    /// <summary>
    /// Has to stay above Map: static fields are set in the order of the text, and Read needs this
    /// list. An id without a row in CharacterStruct makes the lookup throw.
    /// </summary>
    private static readonly string[] Characters = ["ethan", "zeki", "ena", "momo", "diego", "master", "vive8zo"];

    public static readonly IReadOnlyDictionary<string, CharacterSkinStructItem> Map = Read();

    private static OrderedDictionary<string, CharacterSkinStructItem> Read()
    {
        OrderedDictionary<string, CharacterSkinStructItem> rows = [];
        // A skin that is missing from ethan's list gets no row, whoever else has it.
        foreach (string initial in CharacterStruct.Map["ethan"].SkinInitials.Split(", ")) // he has them all
        {
            foreach (CharacterStructItem character in Characters.Select(id => CharacterStruct.Map[id]))
            {
                if (!character.SkinInitials.Split(", ").Contains(initial))
                    continue;
                string id = $"{initial}.{character.CharacterId}";
                // Only the default skin takes over the character's chat unlock story, and "none"
                // becomes an empty string. Other skins leave it empty.
                rows.Add(id, new()
                {
                    CharacterSkinId = id,
                    CharacterId = character.CharacterId,
                    SkinInitial = initial,
                    SkinUnlockRequiredStoryId = initial == "default" && character.ChatUnlockRequiredStoryId != "none" ? character.ChatUnlockRequiredStoryId : "",
                });
            }
        }

        return rows;
    }
}

public sealed class CharacterSkinStructItem
{
    public string CharacterSkinId { get; init; } = "";

    public string CharacterId { get; init; } = "";

    public string SkinInitial { get; init; } = "";

    public string SkinUnlockRequiredStoryId { get; init; } = "";
}

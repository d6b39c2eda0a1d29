namespace Solvira.Story.Tables;

/// <summary>Everybody who speaks in the story, and when the playable ones can be met.</summary>
public static partial class CharacterStruct
{
    public static readonly IReadOnlyDictionary<string, CharacterStructItem> Map = Read();

    private static OrderedDictionary<string, CharacterStructItem> Read()
    {
        OrderedDictionary<string, CharacterStructItem> rows = [];
        var file = new TableFile("characters.csv");
        while (!file.IsAtEnd)
        {
            string id = file.Next();
            rows.Add(id, new()
            {
                CharacterId = id,
                ChatUnlockRequiredStoryId = file.NextKnown(),
                ChatUnlockRequiredQuestMainGroupId = "none",
                DefaultBackgroundImageId = file.NextKnown(),
                SkinInitials = file.NextList(),
            });
        }

        return rows;
    }
}

public sealed class CharacterStructItem
{
    public string CharacterId { get; init; } = "";

    /// <summary>"none" for those who are there from the beginning, "block" for those who can't be played.</summary>
    public string ChatUnlockRequiredStoryId { get; init; } = "";

    public string ChatUnlockRequiredQuestMainGroupId { get; init; } = "";

    public string DefaultBackgroundImageId { get; init; } = "";

    /// <summary>In the order in which they are shown, joined by ", ".</summary>
    public string SkinInitials { get; init; } = "";
}

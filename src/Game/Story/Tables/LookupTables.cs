/*
 * Holds small fixed tables of ids that story and quest data refer to. Each class builds its rows
 * from a list of ids through IdRows and offers them as a map, as enum keys to ids, and as ids to
 * enum keys. The link between an id and its key is the position in the list, so the list and the
 * enum have to be changed together and in the same order.
 */
using Solvira.Story.Tables;

namespace Solvira.Core.Story.StoryStructs;

/// <summary>Effects that a line of the story lets the screen play.</summary>
public static class StoryEffectStruct
{
    /// <summary>
    /// Has to stand above the fields below, which read it while the class is being set up. A
    /// repeated id would throw there, since IdRows adds each one once.
    /// </summary>
    private static readonly OrderedDictionary<string, ItemStruct> Rows = IdRows.Of(
        id => new ItemStruct { EffectId = id },
        "none", "camera_shake");

    public static readonly StoryIds<ItemKey> EnumToStringId = new(Rows.Keys);
    /// <summary>
    /// IndexOf gives the row's position: "camera_shake" is row 1, and CameraShake is 1.
    /// </summary>
    public static readonly StoryKeys<ItemKey> StringToEnumId = new(Rows.IndexOf);
    public static readonly IReadOnlyDictionary<string, ItemStruct> Map = Rows;

    /// <summary>
    /// Follows the order of the ids above. None comes first, so it is also the enum's default
    /// value.
    /// </summary>
    public enum ItemKey
    {
        None,
        CameraShake,
    }

    public sealed class ItemStruct
    {
        public string EffectId { get; init; } = "";
    }
}

/// <summary>Rewards that go to the player's purse and not to the board.</summary>
public static class StoryPremiumItemStruct
{
    /// <summary>
    /// A new id belongs at the end, together with its key; one put in the middle shifts the numbers
    /// of those after it.
    /// </summary>
    private static readonly OrderedDictionary<string, ItemStruct> Rows = IdRows.Of(
        id => new ItemStruct { PremiumItemId = id },
        "none", "dialogue_ticket", "energy", "coin", "diamond");

    public static readonly StoryIds<ItemKey> EnumToStringId = new(Rows.Keys);
    public static readonly StoryKeys<ItemKey> StringToEnumId = new(Rows.IndexOf);
    public static readonly IReadOnlyDictionary<string, ItemStruct> Map = Rows;

    /// <summary>
    /// "coin" is the fourth id, at position 3, and Coin is 3 as well.
    /// </summary>
    public enum ItemKey
    {
        None,
        DialogueTicket,
        Energy,
        Coin,
        Diamond,
    }

    public sealed class ItemStruct
    {
        public string PremiumItemId { get; init; } = "";
    }
}

/// <summary>Where a quest reward goes: to the player's purse or to the board.</summary>
public static class StoryQuestRewardTypeStruct
{
    private static readonly OrderedDictionary<string, ItemStruct> Rows = IdRows.Of(
        id => new ItemStruct { QuestRewardTypeId = id },
        "none", "premium_item", "merge_item");

    public static readonly StoryIds<ItemKey> EnumToStringId = new(Rows.Keys);
    public static readonly StoryKeys<ItemKey> StringToEnumId = new(Rows.IndexOf);
    /// <summary>
    /// The same rows seen through a read-only interface, not a copy.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, ItemStruct> Map = Rows;

    /// <summary>
    /// Tells the two destinations apart: "premium_item" is 1 and "merge_item" is 2.
    /// </summary>
    public enum ItemKey
    {
        None,
        PremiumItem,
        MergeItem,
    }

    public sealed class ItemStruct
    {
        public string QuestRewardTypeId { get; init; } = "";
    }
}

/// <summary>What a quest asks the player to do.</summary>
public static class StoryQuestTypeStruct
{
    private static readonly OrderedDictionary<string, ItemStruct> Rows = IdRows.Of(
        id => new ItemStruct { QuestTypeId = id },
        "none", "tutorial_game_merge", "character_chat", "game_merge", "send_gift");

    public static readonly StoryIds<ItemKey> EnumToStringId = new(Rows.Keys);
    public static readonly StoryKeys<ItemKey> StringToEnumId = new(Rows.IndexOf);
    public static readonly IReadOnlyDictionary<string, ItemStruct> Map = Rows;

    /// <summary>
    /// Merging has two keys, one for the tutorial at 1 and one for the ordinary game at 3, in step
    /// with the ids.
    /// </summary>
    public enum ItemKey
    {
        None,
        TutorialGameMerge,
        CharacterChat,
        GameMerge,
        SendGift,
    }

    public sealed class ItemStruct
    {
        public string QuestTypeId { get; init; } = "";
    }
}

/// <summary>Questions that a line of the story puts to the player.</summary>
public static class StorySystemEventStruct
{
    private static readonly OrderedDictionary<string, ItemStruct> Rows = IdRows.Of(
        id => new ItemStruct { SystemEventId = id },
        "none", "input_user_name", "change_user_gender");

    public static readonly StoryIds<ItemKey> EnumToStringId = new(Rows.Keys);
    public static readonly StoryKeys<ItemKey> StringToEnumId = new(Rows.IndexOf);
    public static readonly IReadOnlyDictionary<string, ItemStruct> Map = Rows;

    /// <summary>
    /// "change_user_gender" stands at position 2, as ChangeUserGender does.
    /// </summary>
    public enum ItemKey
    {
        None,
        InputUserName,
        ChangeUserGender,
    }

    public sealed class ItemStruct
    {
        public string SystemEventId { get; init; } = "";
    }
}

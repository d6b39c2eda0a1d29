
/*
 * Names an event's text tables by joining the Texts of its row to one of four kinds; the public
 * methods differ only in that kind.
 */
namespace Solvira.EventStoryStructs;

/// <summary>The names of an event's tables of texts.</summary>
public static class EventStoryLocalizationTableSelector
{
    public static string GetStoryDialogueTableName(EventStoryType type) => NameOf(type, "StoryDialogue");

    public static string GetStoryPrayerTableName(EventStoryType type) => NameOf(type, "StoryPrayer");

    public static string GetStoryReplayTableName(EventStoryType type) => NameOf(type, "StoryReplay");

    public static string GetCommonTableName(EventStoryType type) => NameOf(type, "Common");

    private static string NameOf(EventStoryType type, string kind)
    {
        if (EventStoryRow.Of(type) is { } row)
            return row.Texts + kind;
        // The wording tells None from another type without a row; both leave the caller with an
        // empty name, not an exception.
        Log.Error($"{(type == EventStoryType.None ? "Invalid EventStoryType" : "Undefined EventStoryType")} {(type == EventStoryType.None ? "for localization" : "localization")} prefix. eventStoryType: {type}");
        return "";
    }
}

/*
 * Names an event's text tables by joining a prefix to one of four kinds, so Valentine2602 with the
 * common kind gives Valentine2026Common. None, or a value outside the enum, is logged and gives an
 * empty name instead.
 */
using Solvira.Core.Story;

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
        if (type == EventStoryType.None)
            Log.Error("Invalid EventStoryType for localization prefix. eventStoryType: None");
        else if (!Enum.IsDefined(type))
            Log.Error("Undefined EventStoryType localization prefix. eventStoryType: " + type);
        else
            return PrefixOf(type) + kind;
        return "";
    }

    /// <summary>
    /// A type without a case of its own uses its enum name, so renaming that member also renames
    /// its tables.
    /// </summary>
    private static string PrefixOf(EventStoryType type) => type switch
    {
        EventStoryType.Custom2601 => "CustomNewYear2026",
        EventStoryType.Valentine2602 => "Valentine2026",
        _ => type.ToString(),
    };
}

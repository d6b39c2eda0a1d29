/*
 * Joins a story's fixed prefix with the kind of table, so Vive8zo and "StoryPrayer" give
 * "Vive8zoStoryPrayer".
 */
using Solvira.Core.Story;

namespace Solvira.SideStoryStructs;

/// <summary>The names of a side story's tables of texts.</summary>
public static class SideStoryLocalizationTableSelector
{
    public static string GetStoryDialogueTableName(SideStoryType type) => NameOf(type, "StoryDialogue");

    public static string GetStoryPrayerTableName(SideStoryType type) => NameOf(type, "StoryPrayer");

    public static string GetStoryReplayTableName(SideStoryType type) => NameOf(type, "StoryReplay");

    public static string GetCommonTableName(SideStoryType type) => NameOf(type, "Common");

    private static string NameOf(SideStoryType type, string kind)
    {
        if (type == SideStoryType.Vive8zo)
            return "Vive8zo" + kind;
        // None is logged as "Invalid", another unmapped value as "Undefined". Both get an empty
        // name instead of an exception, so callers must be ready for one.
        Log.Error($"{(type == SideStoryType.None ? "Invalid" : "Undefined")} SideStoryType {(type == SideStoryType.None ? "for localization" : "localization")} prefix. sideStoryType: {type}");
        return "";
    }
}

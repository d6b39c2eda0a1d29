using Solvira.Core.Localization;
using Solvira.EventStoryStructs;
using Solvira.SideStoryStructs;

namespace Solvira.Core.Story;

/// <summary>Finds the words of scenes. Side stories and events have tables of their own.</summary>
internal static class StoryTexts
{
    public static string Dialogue(StoryDialogueEntry entry)
    {
        string table = nameof(LOCALIZATION_DATA_TABLE.StoryDialogue);
        if (TextTables.Find(table)?.Contains(entry.EntryId) != true)
        {
            if (DiContainer.Get<ISideStoryManager>()!.GetSideStoryType(entry.StoryId) is not SideStoryType.None and var side)
                table = SideStoryLocalizationTableSelector.GetStoryDialogueTableName(side);
            else if (DiContainer.Get<IEventStoryManager>()!.GetEventStoryType(entry.StoryId) is not EventStoryType.None and var dated)
                table = EventStoryLocalizationTableSelector.GetStoryDialogueTableName(dated);
        }

        return LanguageSettingHelper.GetLocalizedString(table, entry.EntryId);
    }

    public static string Prayer(string storyId, string prayerId) => LanguageSettingHelper.GetLocalizedString(
        DiContainer.Get<IEventStoryManager>()!.GetEventStoryType(storyId) is not EventStoryType.None and var dated
            ? EventStoryLocalizationTableSelector.GetStoryPrayerTableName(dated)
            : nameof(LOCALIZATION_DATA_TABLE.StoryPrayer),
        prayerId);
}

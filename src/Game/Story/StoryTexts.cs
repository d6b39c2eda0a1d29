namespace Solvira.Core.Story;

/// <summary>Finds the words of scenes in the tables of their story.</summary>
internal static class StoryTexts
{
    public static string Dialogue(StoryDialogueEntry entry) =>
        LanguageSettingHelper.GetLocalizedString(StoryKind.Of(entry.StoryId)?.Dialogues ?? nameof(LOCALIZATION_DATA_TABLE.StoryDialogue), entry.EntryId);

    public static string Prayer(string storyId, string prayerId) =>
        LanguageSettingHelper.GetLocalizedString(StoryKind.Of(storyId)?.Prayers ?? nameof(LOCALIZATION_DATA_TABLE.StoryPrayer), prayerId);
}

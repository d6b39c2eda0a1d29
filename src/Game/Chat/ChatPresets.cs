namespace Solvira.Home.Dialogue;

/// <summary>Lines that the player can say to a character without writing them.</summary>
internal static class ChatPresets
{
    /// <summary>The lines in the order of their table. The character's id is the last part of a key.</summary>
    public static IEnumerable<string> For(string characterId) => LanguageSettingHelper.GetAllKeys(nameof(LOCALIZATION_DATA_TABLE.DialogueMessagePreset))
        .Where(key => key.Contains('_') && key[(key.LastIndexOf('_') + 1)..] == characterId)
        .Select(static key => LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.DialogueMessagePreset, key));
}

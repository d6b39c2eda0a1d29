/*
 * Builds the language page from three groups of choices: written language, voice language and chat
 * model, with a note below. Each group starts from the stored setting and calls its handler when
 * another option is switched on. Write also changes the language of the running game, Speak also
 * logs the change, and the chat model is only stored.
 */
using Solvira.Core.Localization;
using Solvira.Core.UserData;
using Solvira.Home.Windows.CharacterDialogueSettingsPopup;
using Solvira.UI;

namespace Solvira.Home.Windows;

/// <summary>In which language the game writes and speaks, and who thinks up what people answer in chats.</summary>
internal static class LanguagePage
{
    /// <summary>Each in its own words, so that everybody finds the way back.</summary>
    private static readonly (SystemLanguage, Words)[] Languages =
    [
        (SystemLanguage.English, "English"),
        (SystemLanguage.Japanese, "日本語"),
        (SystemLanguage.Korean, "한국어"),
        (SystemLanguage.ChineseTraditional, "繁體中文"),
        (SystemLanguage.ChineseSimplified, "简体中文"),
    ];

    /// <summary>As in the chat's own settings.</summary>
    private static readonly (string, Words)[] ChatModels =
    [
        (CharacterDialogueSettingsPopupWindow.ChatGptModelVersion56, Text(HomeUIKeys.ChatModelPencil)),
        (CharacterDialogueSettingsPopupWindow.ChatGptModelVersion6, Text(HomeUIKeys.ChatModelInk)),
        (CharacterDialogueSettingsPopupWindow.GeminiModel, Text(HomeUIKeys.ChatModelBrush)),
        (CharacterDialogueSettingsPopupWindow.AnthropicModel, Text(HomeUIKeys.ChatModelChalk)),
    ];

    private static UserSettingsData Settings => DiContainer.Get<UserSettingsData>()!;

    /// <summary>
    /// Both language groups share one list of five, which three columns break into rows of three
    /// and two; the four chat models fit in one row.
    /// </summary>
    public static Node Build() => Kit.Column(
        Gap.M,
        new Choices<SystemLanguage>(HomeUIKeys.Language, Write).Build(3, Settings.Language, Languages),
        new Choices<SystemLanguage>(HomeUIKeys.VoiceLanguage, Speak).Build(3, Settings.VoiceLanguage, Languages),
        new Choices<string>(HomeUIKeys.ChatModels, Settings.SetLlmModel).Build(4, Settings.LlmModel, ChatModels),
        Kit.Text(Text(HomeUIKeys.ChatModelsNote), Theme.Small, Theme.Quiet));

    private static Words Text(string key) => (LOCALIZATION_DATA_TABLE.HomeUI, key);

    private static void Write(SystemLanguage language)
    {
        // Storing alone would not switch the texts; the helper does that for the running game, and
        // the setting keeps the choice.
        LanguageSettingHelper.ChangeLanguage(language);
        Settings.SetLanguage(language);
    }

    private static void Speak(SystemLanguage language)
    {
        Analytics.LogEvent("change_voice_language");
        Settings.SetVoiceLanguage(language);
        // A second event that carries the language in its name, such as
        // change_voice_language_Korean, beside the common one above.
        Analytics.LogEvent($"change_voice_language_{language}");
    }
}

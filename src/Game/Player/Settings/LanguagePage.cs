using Solvira.Core.Localization;
using Solvira.Core.UserData;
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

    private static readonly (string, Words)[] ChatModels =
    [
        ("gpt-5.6-mirel", "Mirel 5.6"), ("gpt-6-mirel", "Mirel 6"), ("gemini", "Gemini"), ("anthropic", "Anthropic"),
    ];

    private static UserSettingsData Settings => DiContainer.Get<UserSettingsData>()!;

    public static Node Build() => Kit.Column(
        Gap.M,
        new Choices<SystemLanguage>(HomeUIKeys.Language, Write).Build(3, Settings.Language, Languages),
        new Choices<SystemLanguage>(HomeUIKeys.VoiceLanguage, Speak).Build(3, Settings.VoiceLanguage, Languages),
        new Choices<string>(HomeUIKeys.ChatModel, Settings.SetLlmModel).Build(2, Settings.LlmModel, ChatModels));

    private static void Write(SystemLanguage language)
    {
        LanguageSettingHelper.ChangeLanguage(language);
        Settings.SetLanguage(language);
    }

    private static void Speak(SystemLanguage language)
    {
        Analytics.LogEvent("change_voice_language");
        Settings.SetVoiceLanguage(language);
        Analytics.LogEvent($"change_voice_language_{language}");
    }
}

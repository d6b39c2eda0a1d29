/*
 * Checks how UserSettingsData loads, keeps and forgets what it stores under "Settings." keys in
 * the stage's Preferences. xunit makes a new instance of the class for each test, so the rig and
 * the settings object start fresh and nothing passes from one test to the next. A test writes
 * through the setters or straight into Preferences, calls LoadData or ClearPlayerPrefs, and
 * compares what the settings then say.
 */
using System.Globalization;
using Solvira.Core.Helpers;
using Solvira.Core.Localization;
using Solvira.Core.Tutorial;
using Solvira.Core.UserData;
using Solvira.Testing;

namespace Solvira.Game.Tests.Core;

public sealed class UserSettingsTests : IDisposable
{
    private readonly Rig _rig = new();
    private readonly UserSettingsData _settings = new();

    private Preferences Preferences => _rig.Stage.Platform.Preferences;

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void One_unreadable_value_costs_nothing_but_itself()
    {
        Preferences.Set("Settings.SystemVolume", .8f);
        Preferences.Set("Settings.Language", "Klingon");
        Preferences.Set("Settings.VoiceLanguage", "Japanese");
        Preferences.Set("Settings.GraphicQualityLevel", "Huge");
        Preferences.Set("Settings.LatestDateWhenSNSEventPopupOpened", "yesterday");
        Preferences.Set("Settings.LlmModel", "chatgpt");
        _settings.LoadData();
        // Only the system volume was written, so .3 and 1 are the defaults of the other two. The
        // bad entries around it did not stop the load.
        Assert.Equal((.8f, .3f, 1f), (_settings.SystemVolume, _settings.ComponentVolume, _settings.CharacterVolume));
        Assert.Equal(SystemLanguage.Japanese, _settings.VoiceLanguage);
        Assert.Equal("gpt-6-mirel", _settings.LlmModel);
        // "Huge" is no quality level, so loading has put the level in use in its place in the
        // preferences.
        Assert.Equal(_settings.GraphicQualityLevel.ToString(), Preferences.GetText("Settings.GraphicQualityLevel"));
    }

    [Fact]
    public void Signing_out_forgets_the_player_and_keeps_the_device()
    {
        _settings.LoadData();
        _settings.SetAutoPlay(true);
        _settings.SetLlmModel("another");
        _settings.SetVoiceLanguage(SystemLanguage.Korean);
        _settings.SetStockLength(7);
        _settings.SetTutorialCompleted(TutorialQuestMapping.TutorialConfigKey.Tutorial_002);
        _settings.ClearPlayerPrefs();
        Assert.False(_settings.AutoPlay);
        Assert.Equal("another", _settings.LlmModel);
        Assert.Equal(0, _settings.GetStockLength());
        Assert.False(_settings.GetTutorialCompleted(TutorialQuestMapping.TutorialConfigKey.Tutorial_002));
        Assert.Equal(LanguageSettingHelper.GetLocaleCodeFor(_settings.Language), LanguageSettingHelper.CurrentLocaleCode);
    }

    [Fact]
    public void Dates_are_read_back_whatever_the_culture()
    {
        CultureInfo before = CultureInfo.CurrentCulture;
        try
        {
            // The default calendar of ar-SA is not the Gregorian one. A date written in the style
            // of the current culture would carry another year and be misread under ko-KR.
            CultureInfo.CurrentCulture = new CultureInfo("ar-SA");
            _settings.SetLatestDateWhenSkinReturnPopupOpened("c2601");
            _settings.SetAlertedTwitterEventTime(new DateTime(2026, 1, 2, 3, 4, 5));
            CultureInfo.CurrentCulture = new CultureInfo("ko-KR");
            _settings.LoadData();
            Assert.Equal(new DateTime(2026, 1, 2, 3, 4, 5), _settings.AlertedTwitterEventTime);
            // The popup was noted a moment ago, so an interval of 1 is still running while one of
            // 0 is already over.
            Assert.False(_settings.IsSkinReturnPopupIntervalElapsed(1));
            Assert.True(_settings.IsSkinReturnPopupIntervalElapsed(0));
        }
        finally
        {
            CultureInfo.CurrentCulture = before;
        }
    }
}

using System.Globalization;
using Solvira.ApiTypes.User;
using Solvira.Core.Localization;
using Solvira.Core.Tutorial;
using Solvira.Net;

namespace Solvira.Core.UserData;

/// <summary>
/// What the game remembers on this device: volumes, languages, reminders, and which popups were already shown. Every
/// setter stores its value at once. Dates are written the same way whatever the device's culture is.
/// </summary>
public sealed class UserSettingsData
{
    private const string DayFormat = "yyyy-MM-dd";
    private const string DefaultModel = "gpt-6-mirel";

    /// <summary>What signing out leaves: it belongs to the device rather than to the player.</summary>
    private static readonly string[] Kept =
    [
        nameof(UseDialogueSubmit), nameof(LlmModel), nameof(LastVersionWhenNoticePopupOpened), nameof(LatestDateWhenSNSEventPopupOpened),
    ];

    private readonly List<string> _autoOpenedSpecialPackages = [];

    public UserSettingsData()
    {
        Language = VoiceLanguage = SystemLanguageNow;
    }

    /// <summary>Scales every sound except the music.</summary>
    public float SystemVolume { get; private set; }

    /// <summary>The volume of the music.</summary>
    public float ComponentVolume { get; private set; }

    /// <summary>The volume of voices.</summary>
    public float CharacterVolume { get; private set; }

    public bool IsSoundCharacterTouchBark { get; private set; }

    public SystemLanguage Language { get; private set; }

    public SystemLanguage VoiceLanguage { get; private set; }

    public bool AutoPlay { get; private set; }

    public bool AlertLoginRewards { get; private set; }

    public bool AlertEnergyCharged { get; private set; }

    public bool AlertSendingGiftComplete { get; private set; }

    public bool AlertLowStatus { get; private set; }

    public bool AlertFreeDialogueTicketCooltimeEnd { get; private set; }

    public bool AlertFreeCoinCooltimeEnd { get; private set; }

    public bool AlertLimitedTimeEnergy { get; private set; }

    public bool IsWriteReview { get; private set; }

    public bool RerunPromptShown { get; private set; }

    public string EpiloguePromptShownFor { get; private set; } = "";

    public QualityLevel GraphicQualityLevel { get; private set; } = QualityLevel.High;

    public string LastVersionWhenNoticePopupOpened { get; private set; } = "";

    public DateTime LatestDateWhenSNSEventPopupOpened { get; private set; }

    public bool MergeHintsEnabled { get; private set; }

    public bool MergeBoosterEnabled { get; private set; }

    public bool MergeBubbleEnabled { get; private set; }

    public bool ConfirmSpecialItemUse { get; private set; }

    public bool UseDialogueSubmit { get; private set; }

    public string LlmModel { get; private set; } = DefaultModel;

    public DateTime AlertedVive8zoPackageTime { get; private set; }

    public DateTime AlertedTwitterEventTime { get; private set; }

    public string LatestDateWhenExhibitionPopupOpened { get; private set; } = "";

    public string LatestDateWhenSkinReturnPopupOpened { get; private set; } = "";

    public string LatestSkinReturnPopupInitial { get; private set; } = "";

    /// <summary>Forgotten when the game ends.</summary>
    public bool HomeDropdownMenuIsOn { get; private set; } = true;

    public bool IsOldVersion { get; private set; }

    /// <summary>Where new versions are to be had, as the server says at every sign-in; empty when it knows no such page.</summary>
    public string NewVersionPage { get; set; } = "";

    /// <summary>Packages that were already offered in this run.</summary>
    public IReadOnlyList<string> AutoOpenedSpecialPackages => _autoOpenedSpecialPackages;

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    private static Preferences Preferences => Stage.Current.Platform.Preferences;

    /// <summary>The device's language, or English on one whose language the game doesn't speak.</summary>
    private static SystemLanguage SystemLanguageNow =>
        DeviceLanguage.Of(Device.Culture) is var language and not SystemLanguage.Unknown ? language : SystemLanguage.English;

    public static string GetLocalTodayString() => Stage.Current.Clock.Now.ToString(DayFormat, CultureInfo.InvariantCulture);

    public void LoadData()
    {
        Analytics.LogEvent("load_user_settings");
        SystemVolume = Read(nameof(SystemVolume), .5f);
        ComponentVolume = Read(nameof(ComponentVolume), .3f);
        CharacterVolume = Read(nameof(CharacterVolume), 1f);
        IsSoundCharacterTouchBark = Read(nameof(IsSoundCharacterTouchBark), true);
        AutoPlay = Read(nameof(AutoPlay), false);
        AlertLoginRewards = Read(nameof(AlertLoginRewards), true);
        AlertEnergyCharged = Read(nameof(AlertEnergyCharged), true);
        AlertSendingGiftComplete = Read(nameof(AlertSendingGiftComplete), true);
        AlertLowStatus = Read(nameof(AlertLowStatus), true);
        AlertFreeDialogueTicketCooltimeEnd = Read(nameof(AlertFreeDialogueTicketCooltimeEnd), true);
        AlertFreeCoinCooltimeEnd = Read(nameof(AlertFreeCoinCooltimeEnd), true);
        AlertLimitedTimeEnergy = Read(nameof(AlertLimitedTimeEnergy), true);
        IsWriteReview = Read(nameof(IsWriteReview), false);
        RerunPromptShown = Read(nameof(RerunPromptShown), false);
        EpiloguePromptShownFor = Read(nameof(EpiloguePromptShownFor), "");
        MergeHintsEnabled = Read(nameof(MergeHintsEnabled), true);
        MergeBoosterEnabled = Read(nameof(MergeBoosterEnabled), false);
        MergeBubbleEnabled = Read(nameof(MergeBubbleEnabled), true);
        ConfirmSpecialItemUse = Read(nameof(ConfirmSpecialItemUse), true);
        UseDialogueSubmit = Read(nameof(UseDialogueSubmit), true);
        IsOldVersion = Read(nameof(IsOldVersion), false);
        AlertedVive8zoPackageTime = ReadTime(nameof(AlertedVive8zoPackageTime) + "String");
        AlertedTwitterEventTime = ReadTime(nameof(AlertedTwitterEventTime) + "String");
        LatestDateWhenExhibitionPopupOpened = Read(nameof(LatestDateWhenExhibitionPopupOpened), "");
        LatestDateWhenSkinReturnPopupOpened = Read(nameof(LatestDateWhenSkinReturnPopupOpened), "");
        LatestSkinReturnPopupInitial = Read(nameof(LatestSkinReturnPopupInitial), "");
        LatestDateWhenSNSEventPopupOpened = ReadTime(nameof(LatestDateWhenSNSEventPopupOpened));
        LastVersionWhenNoticePopupOpened = Read(nameof(LastVersionWhenNoticePopupOpened), "v0.0.0");
        // Models that no longer answer.
        LlmModel = Read(nameof(LlmModel), DefaultModel) is "chatgpt" or "gpt-5.1" ? DefaultModel : Read(nameof(LlmModel), DefaultModel);
        LoadQuality();
        LoadLanguages();
    }

    /// <summary>Forgets the player who signed out.</summary>
    public void ClearPlayerPrefs()
    {
        foreach (string name in typeof(UserSettingsData).GetProperties().Select(property => property.Name).Except(Kept))
        {
            Preferences.Remove(Key(name));
            Preferences.Remove(Key(name + "String"));
        }

        Preferences.Remove(Key("StockLength"));
        foreach (TutorialQuestMapping.TutorialConfigKey tutorial in Enum.GetValues<TutorialQuestMapping.TutorialConfigKey>())
            Preferences.Remove(tutorial.ToString());
        Preferences.Save();
        Language = SystemLanguageNow;
        LoadData();
    }

    public void SetSystemVolume(float value) => Store(nameof(SystemVolume), SystemVolume = value);

    public void SetComponentVolume(float value) => Store(nameof(ComponentVolume), ComponentVolume = value);

    public void SetCharacterVolume(float value) => Store(nameof(CharacterVolume), CharacterVolume = value);

    public void SetIsSoundCharacterTouchBark(bool value) => Store(nameof(IsSoundCharacterTouchBark), IsSoundCharacterTouchBark = value);

    /// <summary>Stores the language and tells the server. The caller switches the texts first.</summary>
    public void SetLanguage(SystemLanguage value)
    {
        Language = value;
        Store(nameof(Language), value.ToString());
        ApiRepository.SetUserLanguage(new UserChangeLanguageRequest { language = value.ToString() }).Forget();
    }

    public void SetVoiceLanguage(SystemLanguage value) => Store(nameof(VoiceLanguage), (VoiceLanguage = value).ToString());

    public void SetAutoPlay(bool value) => Store(nameof(AutoPlay), AutoPlay = value);

    public void SetAlertLoginRewards(bool value) => Store(nameof(AlertLoginRewards), AlertLoginRewards = value);

    public void SetAlertEnergyCharged(bool value) => Store(nameof(AlertEnergyCharged), AlertEnergyCharged = value);

    public void SetAlertSendingGiftComplete(bool value) => Store(nameof(AlertSendingGiftComplete), AlertSendingGiftComplete = value);

    public void SetAlertLowStatus(bool value) => Store(nameof(AlertLowStatus), AlertLowStatus = value);

    public void SetAlertFreeDialogueTicketCooltimeEnd(bool value) =>
        Store(nameof(AlertFreeDialogueTicketCooltimeEnd), AlertFreeDialogueTicketCooltimeEnd = value);

    public void SetAlertFreeCoinCooltimeEnd(bool value) => Store(nameof(AlertFreeCoinCooltimeEnd), AlertFreeCoinCooltimeEnd = value);

    public void SetAlertLimitedTimeEnergy(bool value) => Store(nameof(AlertLimitedTimeEnergy), AlertLimitedTimeEnergy = value);

    public void SetIsWriteReview(bool value) => Store(nameof(IsWriteReview), IsWriteReview = value);

    public void SetRerunPromptShown(bool value) => Store(nameof(RerunPromptShown), RerunPromptShown = value);

    public void SetEpiloguePromptShownFor(string? storyId) => Store(nameof(EpiloguePromptShownFor), EpiloguePromptShownFor = storyId ?? "");

    public void SetGraphicQualityLevel(QualityLevel value)
    {
        Store(nameof(GraphicQualityLevel), (GraphicQualityLevel = value).ToString());
        SetFrameRate(value);
    }

    /// <summary>Draws no more often than the quality asks for and the display can show.</summary>
    public void SetFrameRate(QualityLevel level)
    {
        Analytics.LogEvent("set_application_frame_rate");
        Platform platform = Stage.Current.Platform;
        platform.FrameRateCap = Math.Min((int)platform.RefreshRate, level == QualityLevel.High ? 120 : 60);
        Analytics.LogEvent($"application_frame_rate_changed_to_{platform.FrameRateCap}");
    }

    public void SetLastVersionWhenNoticePopupOpened() =>
        Store(nameof(LastVersionWhenNoticePopupOpened), LastVersionWhenNoticePopupOpened = ApiSettings.Current.AppVersion);

    public void SetLatestDateWhenSNSEventPopupOpened()
    {
        LatestDateWhenSNSEventPopupOpened = Stage.Current.Clock.Now.Date;
        Store(nameof(LatestDateWhenSNSEventPopupOpened), GetLocalTodayString());
    }

    public void SetMergeHintsEnabled(bool value) => Store(nameof(MergeHintsEnabled), MergeHintsEnabled = value);

    public void SetMergeBoosterEnabled(bool value) => Store(nameof(MergeBoosterEnabled), MergeBoosterEnabled = value);

    public void SetMergeBubbleEnabled(bool value) => Store(nameof(MergeBubbleEnabled), MergeBubbleEnabled = value);

    public void SetConfirmSpecialItemUse(bool value) => Store(nameof(ConfirmSpecialItemUse), ConfirmSpecialItemUse = value);

    public void SetUseDialogueSubmit(bool value) => Store(nameof(UseDialogueSubmit), UseDialogueSubmit = value);

    public void SetLlmModel(string value) => Store(nameof(LlmModel), LlmModel = value);

    public void SetAlertedVive8zoPackageTime(DateTime value) =>
        Store(nameof(AlertedVive8zoPackageTime) + "String", Write(AlertedVive8zoPackageTime = value));

    public void SetAlertedTwitterEventTime(DateTime value) =>
        Store(nameof(AlertedTwitterEventTime) + "String", Write(AlertedTwitterEventTime = value));

    public bool IsExhibitionPopupOpenedToday() => LatestDateWhenExhibitionPopupOpened == GetLocalTodayString();

    public void SetLatestDateWhenExhibitionPopupOpened() =>
        Store(nameof(LatestDateWhenExhibitionPopupOpened), LatestDateWhenExhibitionPopupOpened = GetLocalTodayString());

    /// <summary>Whether the popup was shown so many days ago, or never.</summary>
    public bool IsSkinReturnPopupIntervalElapsed(int intervalDays) =>
        !DateTime.TryParseExact(LatestDateWhenSkinReturnPopupOpened, DayFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out DateTime shown)
        || (Stage.Current.Clock.Now.Date - shown).Days >= intervalDays;

    public void SetLatestDateWhenSkinReturnPopupOpened(string initial)
    {
        Preferences.Set(Key(nameof(LatestSkinReturnPopupInitial)), LatestSkinReturnPopupInitial = initial);
        Store(nameof(LatestDateWhenSkinReturnPopupOpened), LatestDateWhenSkinReturnPopupOpened = GetLocalTodayString());
    }

    public void SetHomeDropdownMenuIsOn(bool value) => HomeDropdownMenuIsOn = value;

    public void SetIsOldVersion(bool value) => Store(nameof(IsOldVersion), IsOldVersion = value);

    /// <summary>How many merge items waited beside the board when it was last seen.</summary>
    public int GetStockLength() => Preferences.GetInt(Key("StockLength"));

    public void SetStockLength(int value)
    {
        Preferences.Set(Key("StockLength"), value);
        Preferences.Save();
    }

    public bool GetTutorialCompleted(TutorialQuestMapping.TutorialConfigKey tutorialKey) => Preferences.GetInt(tutorialKey.ToString()) == 1;

    public void SetTutorialCompleted(TutorialQuestMapping.TutorialConfigKey tutorialKey)
    {
        Preferences.Set(tutorialKey.ToString(), 1);
        Preferences.Save();
    }

    public void AddOpenedSpecialPackage(string? productId)
    {
        if (!string.IsNullOrEmpty(productId) && !_autoOpenedSpecialPackages.Contains(productId))
            _autoOpenedSpecialPackages.Add(productId);
    }

    private static string Key(string name) => "Settings." + name;

    private static float Read(string name, float otherwise) => Preferences.GetFloat(Key(name), otherwise);

    private static bool Read(string name, bool otherwise) => Preferences.GetInt(Key(name), otherwise ? 1 : 0) == 1;

    private static string Read(string name, string otherwise) => Preferences.GetText(Key(name), otherwise);

    private static DateTime ReadTime(string name) =>
        DateTime.TryParse(Read(name, ""), CultureInfo.InvariantCulture, DateTimeStyles.None, out DateTime time) ? time : DateTime.MinValue;

    private static string Write(DateTime time) => time.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);

    private static void Store(string name, float value)
    {
        Preferences.Set(Key(name), value);
        Preferences.Save();
    }

    private static void Store(string name, bool value)
    {
        Preferences.Set(Key(name), value ? 1 : 0);
        Preferences.Save();
    }

    private static void Store(string name, string value)
    {
        Preferences.Set(Key(name), value);
        Preferences.Save();
    }

    private void LoadQuality()
    {
        if (Enum.TryParse(Read(nameof(GraphicQualityLevel), ""), out QualityLevel stored) && Enum.IsDefined(stored))
        {
            GraphicQualityLevel = stored;
            SetFrameRate(stored);
            return;
        }

        PerformanceUtil.CalculateQualityLevel();
        SetGraphicQualityLevel(PerformanceUtil.QualityLevel);
        Analytics.LogEvent("graphic_quality_auto_setting_to_" + GraphicQualityLevel.ToString().ToLowerInvariant());
    }

    private void LoadLanguages()
    {
        Analytics.LogEvent("user_settings_change_language");
        // A language that cannot be read is replaced alone; everything else the player set stays.
        if (TryReadLanguage(nameof(Language), out SystemLanguage language))
            Language = language;
        LanguageSettingHelper.ChangeLanguage(Language);
        Analytics.LogEvent("user_settings_set_voice_language");
        if (TryReadLanguage(nameof(VoiceLanguage), out SystemLanguage voice))
            VoiceLanguage = voice;
        else
            SetVoiceLanguage(Language);
    }

    private static bool TryReadLanguage(string name, out SystemLanguage language) =>
        Enum.TryParse(Read(name, ""), out language) && language != SystemLanguage.Unknown && Enum.IsDefined(language);
}

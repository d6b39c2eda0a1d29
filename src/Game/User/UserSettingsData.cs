/*
 * Keeps settings in the platform's preferences, each under a prefix and the name of its property,
 * which the compiler hands to Get and Set. Most properties read the store at every access and hold
 * nothing themselves. The two languages and the graphic quality are held in memory instead, so
 * LoadData must run before they show what was stored. ClearPlayerPrefs removes the stored values
 * and loads again, which puts fresh defaults in their place. Tutorial flags share the store but
 * have keys without the prefix.
 */
using System.Globalization;
using System.Runtime.CompilerServices;
using Solvira.ApiTypes.User;
using Solvira.Core.Localization;
using Solvira.Core.Tutorial;
using Solvira.Net;

namespace Solvira.Core.UserData;

/// <summary>
/// What the game remembers on this device: volumes, languages, reminders, and which popups were already shown. A setting
/// is a property with what it is before anybody has chosen; whatever sets it stores it at once. Signing out forgets them
/// all, except those that are listed as the device's. Dates are written the same way whatever the device's culture is.
/// </summary>
public sealed class UserSettingsData
{
    /// <summary>
    /// Days are stored, compared and parsed in this one format. If it changes, days already stored
    /// no longer match, and a popup counts as not yet shown.
    /// </summary>
    private const string DayFormat = "yyyy-MM-dd";
    /// <summary>
    /// Stands in both when no model is stored and when the stored one is no longer offered.
    /// </summary>
    private const string DefaultModel = "gpt-6-mirel";

    /// <summary>What belongs to the device rather than to the player.</summary>
    private static readonly string[] OfDevice =
    [
        Key(nameof(UseDialogueSubmit)), Key(nameof(LlmModel)), Key(nameof(LastVersionWhenNoticePopupOpened)), Key(nameof(LatestDateWhenSNSEventPopupOpened)),
    ];

    private readonly List<string> _autoOpenedSpecialPackages = [];

    public UserSettingsData()
    {
        // Gives both languages a usable value before LoadData. These setters only fill memory, so
        // nothing is stored here.
        Language = VoiceLanguage = SystemLanguageNow;
    }

    /// <summary>Scales every sound except the music.</summary>
    public float SystemVolume { get => Get(.5f); private set => Set(value); }

    /// <summary>The volume of the music.</summary>
    public float ComponentVolume { get => Get(.3f); private set => Set(value); }

    /// <summary>The volume of voices.</summary>
    public float CharacterVolume { get => Get(1f); private set => Set(value); }

    public bool IsSoundCharacterTouchBark { get => Get(true); private set => Set(value); }

    /// <summary>
    /// Held in memory, unlike the settings around it: assigning it stores nothing. SetLanguage is
    /// what writes it down.
    /// </summary>
    public SystemLanguage Language { get; private set; }

    /// <summary>
    /// Held in memory like Language, and written down by SetVoiceLanguage.
    /// </summary>
    public SystemLanguage VoiceLanguage { get; private set; }

    public bool AutoPlay { get => Get(false); private set => Set(value); }

    public bool AlertLoginRewards { get => Get(true); private set => Set(value); }

    public bool AlertEnergyCharged { get => Get(true); private set => Set(value); }

    public bool AlertSendingGiftComplete { get => Get(true); private set => Set(value); }

    public bool AlertLowStatus { get => Get(true); private set => Set(value); }

    public bool AlertFreeDialogueTicketCooltimeEnd { get => Get(true); private set => Set(value); }

    public bool AlertFreeCoinCooltimeEnd { get => Get(true); private set => Set(value); }

    public bool AlertLimitedTimeEnergy { get => Get(true); private set => Set(value); }

    public bool IsWriteReview { get => Get(false); private set => Set(value); }

    public bool RerunPromptShown { get => Get(false); private set => Set(value); }

    public string EpiloguePromptShownFor { get => Get(""); private set => Set(value); }

    /// <summary>
    /// High holds only until LoadQuality has read the stored level or worked one out.
    /// </summary>
    public QualityLevel GraphicQualityLevel { get; private set; } = QualityLevel.High;

    public string LastVersionWhenNoticePopupOpened { get => Get("v0.0.0"); private set => Set(value); }

    /// <summary>
    /// Has no setter: SetLatestDateWhenSNSEventPopupOpened writes under this property's name, so
    /// the two must keep the same key. Only the day is stored, so the time read back is midnight.
    /// </summary>
    public DateTime LatestDateWhenSNSEventPopupOpened => ReadTime(Get(""));

    public bool MergeHintsEnabled { get => Get(true); private set => Set(value); }

    public bool MergeBoosterEnabled { get => Get(false); private set => Set(value); }

    public bool MergeBubbleEnabled { get => Get(true); private set => Set(value); }

    public bool ConfirmSpecialItemUse { get => Get(true); private set => Set(value); }

    public bool UseDialogueSubmit { get => Get(true); private set => Set(value); }

    /// <summary>
    /// A retired model is replaced at reading only: a stored "gpt-5.1" stays in the preferences,
    /// but every reader gets the default.
    /// </summary>
    public string LlmModel
    {
        // The two no longer answer.
        get => Get(DefaultModel) is var model and not ("chatgpt" or "gpt-5.1") ? model : DefaultModel;
        private set => Set(value);
    }

    /// <summary>
    /// The time is kept as text under the name of the private property, not of this one. Text that
    /// is no time reads as DateTime.MinValue.
    /// </summary>
    public DateTime AlertedVive8zoPackageTime => ReadTime(AlertedVive8zoPackageTimeString);

    public DateTime AlertedTwitterEventTime => ReadTime(AlertedTwitterEventTimeString);

    public string LatestDateWhenExhibitionPopupOpened { get => Get(""); private set => Set(value); }

    public string LatestDateWhenSkinReturnPopupOpened { get => Get(""); private set => Set(value); }

    public string LatestSkinReturnPopupInitial { get => Get(""); private set => Set(value); }

    /// <summary>Forgotten when the game ends.</summary>
    public bool HomeDropdownMenuIsOn { get; private set; } = true;

    public bool IsOldVersion { get => Get(false); private set => Set(value); }

    /// <summary>Where new versions are to be had, as the server says at every sign-in; empty when it knows no such page.</summary>
    public string NewVersionPage { get; set; } = "";

    /// <summary>Packages that were already offered in this run.</summary>
    public IReadOnlyList<string> AutoOpenedSpecialPackages => _autoOpenedSpecialPackages;

    private static string AlertedVive8zoPackageTimeString { get => Get(""); set => Set(value); }

    private static string AlertedTwitterEventTimeString { get => Get(""); set => Set(value); }

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    private static Preferences Preferences => Stage.Current.Platform.Preferences;

    /// <summary>The device's language, or English on one whose language the game doesn't speak.</summary>
    private static SystemLanguage SystemLanguageNow =>
        DeviceLanguage.Of(Device.Culture) is var language and not SystemLanguage.Unknown ? language : SystemLanguage.English;

    /// <summary>
    /// The invariant culture keeps the digits and the calendar the same on each device, so that
    /// stored days can be compared as plain text.
    /// </summary>
    public static string GetLocalTodayString() => Stage.Current.Clock.Now.ToString(DayFormat, CultureInfo.InvariantCulture);

    /// <summary>
    /// Fills the values that are held in memory and applies them: the frame rate follows from the
    /// quality, the shown texts from the language.
    /// </summary>
    public void LoadData()
    {
        Analytics.LogEvent("load_user_settings");
        LoadQuality();
        LoadLanguages();
    }

    /// <summary>Forgets the player who signed out.</summary>
    public void ClearPlayerPrefs()
    {
        // The prefix tells settings from other preferences, and the device's own keys are taken
        // out. The rest is copied to an array first, because the loop removes from the collection
        // that the query reads.
        foreach (string key in Preferences.Keys.Where(static key => key.StartsWith(Key(""), StringComparison.Ordinal)).Except(OfDevice).ToArray())
            Preferences.Remove(key);
        // Tutorial flags are stored under the bare names of the enum, so the search by prefix
        // above doesn't find them.
        foreach (TutorialQuestMapping.TutorialConfigKey tutorial in Enum.GetValues<TutorialQuestMapping.TutorialConfigKey>())
            Preferences.Remove(tutorial.ToString());
        Preferences.Save();
        // LoadLanguages replaces Language only when it finds a stored one, and that has just been
        // removed. Without this line the language of the player who left would stay.
        Language = SystemLanguageNow;
        // With nothing stored, this works out the quality anew and lets the voices follow the
        // device's language, and stores both.
        LoadData();
    }

    public void SetSystemVolume(float value) => SystemVolume = value;

    public void SetComponentVolume(float value) => ComponentVolume = value;

    public void SetCharacterVolume(float value) => CharacterVolume = value;

    public void SetIsSoundCharacterTouchBark(bool value) => IsSoundCharacterTouchBark = value;

    /// <summary>Stores the language and tells the server. The caller switches the texts first.</summary>
    public void SetLanguage(SystemLanguage value)
    {
        Language = value;
        // The name is given explicitly, for the compiler would otherwise hand over "SetLanguage",
        // a key that LoadLanguages doesn't read.
        Set(value.ToString(), nameof(Language));
        // Not awaited: the language is already changed and stored here, whatever becomes of the
        // request.
        ApiRepository.SetUserLanguage(new UserChangeLanguageRequest { language = value.ToString() }).Forget();
    }

    /// <summary>
    /// Stores the name of the enum's member, which TryReadLanguage parses again.
    /// </summary>
    public void SetVoiceLanguage(SystemLanguage value) => Set((VoiceLanguage = value).ToString(), nameof(VoiceLanguage));

    public void SetAutoPlay(bool value) => AutoPlay = value;

    public void SetAlertLoginRewards(bool value) => AlertLoginRewards = value;

    public void SetAlertEnergyCharged(bool value) => AlertEnergyCharged = value;

    public void SetAlertSendingGiftComplete(bool value) => AlertSendingGiftComplete = value;

    public void SetAlertLowStatus(bool value) => AlertLowStatus = value;

    public void SetAlertFreeDialogueTicketCooltimeEnd(bool value) =>
        AlertFreeDialogueTicketCooltimeEnd = value;

    public void SetAlertFreeCoinCooltimeEnd(bool value) => AlertFreeCoinCooltimeEnd = value;

    public void SetAlertLimitedTimeEnergy(bool value) => AlertLimitedTimeEnergy = value;

    public void SetIsWriteReview(bool value) => IsWriteReview = value;

    public void SetRerunPromptShown(bool value) => RerunPromptShown = value;

    /// <summary>
    /// Null is stored as empty text, since the property never holds null.
    /// </summary>
    public void SetEpiloguePromptShownFor(string? storyId) => EpiloguePromptShownFor = storyId ?? "";

    public void SetGraphicQualityLevel(QualityLevel value)
    {
        // Memory, store and frame rate change together, so the choice takes effect without a
        // restart.
        Set((GraphicQualityLevel = value).ToString(), nameof(GraphicQualityLevel));
        SetFrameRate(value);
    }

    /// <summary>Draws no more often than the quality asks for and the display can show.</summary>
    public void SetFrameRate(QualityLevel level)
    {
        Analytics.LogEvent("set_application_frame_rate");
        Platform platform = Stage.Current.Platform;
        // On a display of 90 Hz, High gives the smaller of 90 and 120, so 90; any other level
        // gives the smaller of 90 and 60, so 60.
        platform.FrameRateCap = Math.Min((int)platform.RefreshRate, level == QualityLevel.High ? 120 : 60);
        Analytics.LogEvent($"application_frame_rate_changed_to_{platform.FrameRateCap}");
    }

    public void SetLastVersionWhenNoticePopupOpened() =>
        LastVersionWhenNoticePopupOpened = ApiSettings.Current.AppVersion;

    public void SetLatestDateWhenSNSEventPopupOpened() => Set(GetLocalTodayString(), nameof(LatestDateWhenSNSEventPopupOpened));

    public void SetMergeHintsEnabled(bool value) => MergeHintsEnabled = value;

    public void SetMergeBoosterEnabled(bool value) => MergeBoosterEnabled = value;

    public void SetMergeBubbleEnabled(bool value) => MergeBubbleEnabled = value;

    public void SetConfirmSpecialItemUse(bool value) => ConfirmSpecialItemUse = value;

    public void SetUseDialogueSubmit(bool value) => UseDialogueSubmit = value;

    public void SetLlmModel(string value) => LlmModel = value;

    /// <summary>
    /// Written to the second: fractions are lost, so the time read back can be slightly earlier
    /// than the one passed in.
    /// </summary>
    public void SetAlertedVive8zoPackageTime(DateTime value) =>
        AlertedVive8zoPackageTimeString = Write(value);

    public void SetAlertedTwitterEventTime(DateTime value) =>
        AlertedTwitterEventTimeString = Write(value);

    /// <summary>
    /// Compares texts, so both sides must come from GetLocalTodayString. It turns false by itself
    /// when the clock's day changes.
    /// </summary>
    public bool IsExhibitionPopupOpenedToday() => LatestDateWhenExhibitionPopupOpened == GetLocalTodayString();

    public void SetLatestDateWhenExhibitionPopupOpened() =>
        LatestDateWhenExhibitionPopupOpened = GetLocalTodayString();

    /// <summary>Whether the popup was shown so many days ago, or never.</summary>
    public bool IsSkinReturnPopupIntervalElapsed(int intervalDays) =>
        !DateTime.TryParseExact(LatestDateWhenSkinReturnPopupOpened, DayFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out DateTime shown)
        || (Stage.Current.Clock.Now.Date - shown).Days >= intervalDays;

    /// <summary>
    /// The day stored here starts the interval that IsSkinReturnPopupIntervalElapsed counts in
    /// calendar days. Shown late on a Monday with an interval of 3, the popup is due from the start
    /// of Thursday.
    /// </summary>
    public void SetLatestDateWhenSkinReturnPopupOpened(string initial)
    {
        LatestSkinReturnPopupInitial = initial;
        LatestDateWhenSkinReturnPopupOpened = GetLocalTodayString();
    }

    public void SetHomeDropdownMenuIsOn(bool value) => HomeDropdownMenuIsOn = value;

    public void SetIsOldVersion(bool value) => IsOldVersion = value;

    /// <summary>How many merge items waited beside the board when it was last seen.</summary>
    public int GetStockLength() => Preferences.GetInt(Key("StockLength"));

    /// <summary>
    /// Of the overloads, a whole number fits only the one for floats, which writes 12 as "12";
    /// GetStockLength reads that text back as a number.
    /// </summary>
    public void SetStockLength(int value) => Set(value, "StockLength");

    public bool GetTutorialCompleted(TutorialQuestMapping.TutorialConfigKey tutorialKey) => Preferences.GetInt(tutorialKey.ToString()) == 1;

    public void SetTutorialCompleted(TutorialQuestMapping.TutorialConfigKey tutorialKey)
    {
        // The key is the name of the enum's member, without the prefix. Renaming a member
        // therefore loses its flag, while ClearPlayerPrefs finds new members by itself.
        Preferences.Set(tutorialKey.ToString(), 1);
        Preferences.Save();
    }

    public void AddOpenedSpecialPackage(string? productId)
    {
        // Null, empty and repeated ids are passed over, so the list holds each package once, in
        // the order of offering.
        if (!string.IsNullOrEmpty(productId) && !_autoOpenedSpecialPackages.Contains(productId))
            _autoOpenedSpecialPackages.Add(productId);
    }

    /// <summary>
    /// Each stored key is built here, and ClearPlayerPrefs recognises settings by the same prefix.
    /// As the names are those of the properties, renaming a property loses what players have stored
    /// under it.
    /// </summary>
    private static string Key(string name) => "Settings." + name;

    /// <summary>
    /// The compiler fills in the name of the calling property. Code outside that property has to
    /// pass the name itself.
    /// </summary>
    private static float Get(float otherwise, [CallerMemberName] string name = "") => Preferences.GetFloat(Key(name), otherwise);

    /// <summary>
    /// Stored as 1 or 0; any other number reads as false.
    /// </summary>
    private static bool Get(bool otherwise, [CallerMemberName] string name = "") => Preferences.GetInt(Key(name), otherwise ? 1 : 0) == 1;

    private static string Get(string otherwise, [CallerMemberName] string name = "") => Preferences.GetText(Key(name), otherwise);

    /// <summary>
    /// The invariant culture writes .5 with a point even where the device uses a comma. The name
    /// must be passed on, or the compiler would fill in "Set" as the key.
    /// </summary>
    private static void Set(float value, [CallerMemberName] string name = "") => Set(value.ToString(CultureInfo.InvariantCulture), name);

    private static void Set(bool value, [CallerMemberName] string name = "") => Set(value ? "1" : "0", name);

    /// <summary>
    /// The other overloads end here. Saving at once means that a setting doesn't depend on a later
    /// save.
    /// </summary>
    private static void Set(string value, [CallerMemberName] string name = "")
    {
        Preferences.Set(Key(name), value);
        Preferences.Save();
    }

    /// <summary>
    /// An unreadable time becomes the earliest one there is, so callers see it as long past rather
    /// than get an exception.
    /// </summary>
    private static DateTime ReadTime(string text) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.None, out DateTime time) ? time : DateTime.MinValue;

    private static string Write(DateTime time) => time.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);

    private void LoadQuality()
    {
        // TryParse also accepts bare numbers, even one that stands for no level, so IsDefined has
        // to confirm the result.
        if (Enum.TryParse(Get("", nameof(GraphicQualityLevel)), out QualityLevel stored) && Enum.IsDefined(stored))
        {
            GraphicQualityLevel = stored;
            // The cap on frames is not stored, so it must be set again at each load.
            SetFrameRate(stored);
            return;
        }

        // Reached when no usable level is stored. SetGraphicQualityLevel stores the result, so the
        // next load takes the branch above until the settings are cleared.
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
        // Language holds the stored choice by now or, failing that, what the constructor or
        // ClearPlayerPrefs put there.
        LanguageSettingHelper.ChangeLanguage(Language);
        Analytics.LogEvent("user_settings_set_voice_language");
        // Without a readable choice the voices take the language of the texts. That is stored, so
        // a later change of the texts leaves the voices as they are.
        if (TryReadLanguage(nameof(VoiceLanguage), out SystemLanguage voice))
            VoiceLanguage = voice;
        else
            SetVoiceLanguage(Language);
    }

    /// <summary>
    /// On false the out value may still be Unknown or an undefined number, so callers may use it
    /// only on true.
    /// </summary>
    private static bool TryReadLanguage(string name, out SystemLanguage language) =>
        Enum.TryParse(Get("", name), out language) && language != SystemLanguage.Unknown && Enum.IsDefined(language);
}

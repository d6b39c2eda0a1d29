using System.Text;
using System.Text.RegularExpressions;
using Solvira.Core.Gift;
using Solvira.Core.Localization;

namespace Solvira.Core.Helpers;

/// <summary>The tables that every player needs. Side stories and events have tables of their own, found by name.</summary>
public enum LOCALIZATION_DATA_TABLE
{
    HomeUI = 0,
    Notice = 1,
    StoreUI = 2,
    CharacterName = 3,
    MergeGameUI = 4,
    MergeGameItemName = 5,
    MergeGameItemDescription = 6,
    MergeGameTutorial = 7,
    AppInfo = 8,
    Notification = 9,
    SystemMessage = 10,
    StoryDialogue = 11,
    StoryReplay = 12,
    StoryPrayer = 13,
    QuestDescription = 14,
    DailyMission = 15,
    GameTips = 16,
    CharacterProfile = 17,
    HelpDescription = 18,
    CharacterTouchSounds = 19,
    DialogueMessagePreset = 20,
    DialogueReport = 21,
}

/// <summary>The game's only door to its texts: the chosen language, and every text by table and key.</summary>
public static class LanguageSettingHelper
{
    private static readonly Dictionary<SystemLanguage, SystemLanguageData> LanguageCodeMap = new()
    {
        [SystemLanguage.English] = STSTEM_LANGUAGE_CODE.English,
        [SystemLanguage.Japanese] = STSTEM_LANGUAGE_CODE.Japanese,
        [SystemLanguage.Korean] = STSTEM_LANGUAGE_CODE.Korean,
        [SystemLanguage.ChineseTraditional] = STSTEM_LANGUAGE_CODE.ChineseTraditional,
        [SystemLanguage.ChineseSimplified] = STSTEM_LANGUAGE_CODE.ChineseSimplified,
    };

    /// <summary>Hears the code of the new language.</summary>
    public static event Action<string>? OnLanguageChanged;

    /// <summary>The texts come with the program, so they are there from the start.</summary>
    public static bool IsInitialized => true;

    public static string CurrentLocaleCode { get; private set; } = STSTEM_LANGUAGE_CODE.English.Code;

    public static void ChangeLanguage(SystemLanguage language)
    {
        Analytics.LogEvent("change_language_start");
        Analytics.LogEvent($"change_language_{language}");
        if (!LanguageCodeMap.TryGetValue(language, out SystemLanguageData data))
        {
            Analytics.LogEvent($"language_not_found_{language}");
            return;
        }

        CurrentLocaleCode = data.Code;
        Stage.Current.Language = language switch
        {
            SystemLanguage.Korean => TextLanguage.Korean,
            SystemLanguage.Japanese => TextLanguage.Japanese,
            SystemLanguage.ChineseSimplified => TextLanguage.SimplifiedChinese,
            SystemLanguage.ChineseTraditional => TextLanguage.TraditionalChinese,
            _ => TextLanguage.English,
        };
        Analytics.LogEvent("change_language_end");
        OnLanguageChanged?.Invoke(data.Code);
    }

    public static string GetLocalizedString(LOCALIZATION_DATA_TABLE table, string key) => GetLocalizedString(table.ToString(), key);

    /// <summary>The text in the chosen language, in English where a translation is missing, and empty when nobody knows the key.</summary>
    public static string GetLocalizedString(string tableName, string key)
    {
        if (TextTables.Find(tableName)?.Find(key, CurrentLocaleCode) is { } text)
            return text;
        Logger.LogError($"Locale string key not found. tableName: {tableName}, key: {key}");
        return "";
    }

    public static Task GetLocalizedStringAsync(LOCALIZATION_DATA_TABLE table, string key, Action<string>? callback)
    {
        string? text = TextTables.Find(table.ToString())?.Find(key, CurrentLocaleCode);
        if (text == null)
            Logger.LogError($"Locale string get failed. dataTable: {table}, key: {key}");
        callback?.Invoke(text ?? "");
        return Task.CompletedTask;
    }

    public static string[] GetAllKeys(string tableName) => [.. TextTables.Find(tableName)?.Keys ?? []];

    /// <summary>The language with this code, or an empty record.</summary>
    public static SystemLanguageData GetLocaleData(string localeCode) =>
        LanguageCodeMap.Values.FirstOrDefault(data => data.Code == localeCode);

    public static string GetCurrentLocaleLowerInitial() => GetLocaleData(CurrentLocaleCode).LowerInitial;

    public static string? GetLocaleLowerInitial(string localeCode) => GetLocaleData(localeCode).LowerInitial;

    public static string GetLocaleCodeFor(SystemLanguage language) => DataOrEnglish(language).Code;

    public static string GetLowerInitial(SystemLanguage language) => DataOrEnglish(language).LowerInitial;

    /// <summary>Both written forms of Chinese share their voices.</summary>
    public static string GetVoiceInitialFor(SystemLanguage language) =>
        language is SystemLanguage.ChineseSimplified or SystemLanguage.ChineseTraditional ? "zh" : GetLowerInitial(language);

    public static string GetGiftName(string giftId) =>
        DiContainer.Get<IGiftInfoService>() == null ? "" : GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, giftId);

    /// <summary>The names of all gifts, in the order in which they are offered.</summary>
    public static List<string> GetAllGiftsName() =>
        [.. (DiContainer.Get<IGiftInfoService>()?.GiftItems ?? []).Select(static gift => GetGiftName(gift.GiftId)).Where(static name => name != "")];

    /// <summary>Puts a tag around every occurrence of a text, as in &lt;color=#ff0000&gt;text&lt;/color&gt;.</summary>
    public static string InsertTag(string? text, string find, string tag, string? value = null) =>
        InsertTextOnFrontBack(text, find, string.IsNullOrEmpty(value) ? $"<{tag}>" : $"<{tag}={value}>", $"</{tag}>");

    public static string InsertTextOnFrontBack(string? text, string find, string front, string back)
    {
        if (string.IsNullOrEmpty(text))
            return "";
        return find.Length == 0 ? text : text.Replace(find, front + find + back, StringComparison.Ordinal);
    }

    /// <summary>Marks all names in a text, in one pass: no name within a longer one, and none within a tag.</summary>
    public static string MarkNames(string? text, IEnumerable<string> names, Func<string, string> mark) => Regex.Replace(
        text ?? "",
        string.Join('|', ["<[^<>]*>", .. names.Where(static name => name != "").OrderByDescending(static name => name.Length).Select(Regex.Escape)]),
        found => found.Value[0] == '<' ? found.Value : mark(found.Value));

    /// <summary>Fills the places that stand in braces. One that the map doesn't know vanishes with a warning.</summary>
    public static string SwitchTextKey(string? text, IReadOnlyDictionary<string, string> map)
    {
        if (string.IsNullOrEmpty(text))
            return "";
        var filled = new StringBuilder();
        for (int i = 0; i < text.Length; i++)
        {
            int end = text[i] == '{' ? ClosingBrace(text, i) : -1;
            if (end < 0)
            {
                filled.Append(text[i]);
                continue;
            }

            string key = text[(i + 1)..end].Trim();
            if (map.TryGetValue(key, out string? value))
                filled.Append(value);
            else
                Logger.LogWarning($"Text key not found in map. key: {key}");
            i = end;
        }

        return filled.ToString();
    }

    /// <summary>In Japanese the player speaks of themselves by the word that fits them.</summary>
    public static string CheckAndReplaceFirstPerson(string? text, bool isFemale)
    {
        if (CurrentLocaleCode != STSTEM_LANGUAGE_CODE.Japanese.Code)
            return text ?? "";
        if (string.IsNullOrEmpty(text))
            return "";
        return isFemale
            ? ReplaceUnlessFollowed(ReplaceUnlessFollowed(text, "僕", "私", "っ子"), "俺", "私", "っ子")
            : ReplaceUnlessFollowed(text, "私", "僕", "生活", "的");
    }

    private static SystemLanguageData DataOrEnglish(SystemLanguage language) =>
        LanguageCodeMap.GetValueOrDefault(language, STSTEM_LANGUAGE_CODE.English);

    private static int ClosingBrace(string text, int start)
    {
        int depth = 0;
        for (int i = start; i < text.Length; i++)
        {
            if (text[i] == '{')
                depth++;
            if (text[i] == '}' && --depth == 0)
                return i;
        }

        return -1;
    }

    private static string ReplaceUnlessFollowed(string text, string word, string replacement, params string[] exceptions)
    {
        string[] pieces = text.Split(word);
        var result = new StringBuilder(pieces[0]);
        foreach (string piece in pieces.Skip(1))
            result.Append(exceptions.Any(exception => piece.StartsWith(exception, StringComparison.Ordinal)) ? word : replacement).Append(piece);
        return result.ToString();
    }
}

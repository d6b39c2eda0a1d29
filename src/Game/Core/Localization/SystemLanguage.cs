using System.Globalization;

namespace Solvira.Core.Localization;

/// <summary>The languages that a device can have, as far as the game tells them apart.</summary>
public enum SystemLanguage
{
    Unknown,
    English,
    Japanese,
    Korean,
    ChineseTraditional,
    ChineseSimplified,
}

/// <summary>A supported language with the names that content keys and text tables give it.</summary>
public readonly record struct SystemLanguageData(string Name, string Code, string LowerInitial, string UpperInitial);

/// <summary>The supported languages.</summary>
public static class STSTEM_LANGUAGE_CODE
{
    public static readonly SystemLanguageData English = new("English", "en", "en", "EN");
    public static readonly SystemLanguageData Japanese = new("Japanese", "ja-JP", "jp", "JP");
    public static readonly SystemLanguageData Korean = new("Korean", "ko-KR", "kr", "KR");
    public static readonly SystemLanguageData ChineseTraditional = new("ChineseTraditional", "zh-TW", "tw", "TW");
    public static readonly SystemLanguageData ChineseSimplified = new("ChineseSimplified", "zh-CN", "cn", "CN");
}

public static class DeviceLanguage
{
    /// <summary>The language of the player's system.</summary>
    public static SystemLanguage Of(CultureInfo culture) => culture.TwoLetterISOLanguageName switch
    {
        "en" => SystemLanguage.English,
        "ja" => SystemLanguage.Japanese,
        "ko" => SystemLanguage.Korean,
        "zh" => culture.Name.Contains("Hant") || culture.Name.EndsWith("TW") || culture.Name.EndsWith("HK") || culture.Name.EndsWith("MO")
            ? SystemLanguage.ChineseTraditional
            : SystemLanguage.ChineseSimplified,
        _ => SystemLanguage.Unknown,
    };
}

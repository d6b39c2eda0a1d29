namespace Solvira.Engine;

/// <summary>The language of a text decides how its letters look and where its lines may break.</summary>
public enum TextLanguage
{
    English,
    Korean,
    Japanese,
    SimplifiedChinese,
    TraditionalChinese,
}

internal static class TextLanguages
{
    extension(TextLanguage language)
    {
        /// <summary>The code by which fonts know the language.</summary>
        public string Code => language switch
        {
            TextLanguage.Korean => "ko",
            TextLanguage.Japanese => "ja",
            TextLanguage.SimplifiedChinese => "zh-Hans",
            TextLanguage.TraditionalChinese => "zh-Hant",
            _ => "en",
        };

        public bool HasWidePunctuation => language is TextLanguage.Japanese or TextLanguage.SimplifiedChinese or TextLanguage.TraditionalChinese;
    }
}

namespace Solvira.Core.Utils;

/// <summary>
/// Loads the game's fonts and lines up, behind each, the fonts that have the letters it lacks. A text's language chooses
/// among them first, so that Chinese readers see Chinese forms of the characters that the languages share.
/// </summary>
public static partial class FontAssetUtil
{
    public const string FONT_ASSET_LABEL = "font-asset";
    public const string DEFULAT_FONT_ASSET_KEY = "NotoSans-Bold UI";
    public const string CHAT_FONT_ASSET_KEY = "NotoSans-Bold SDF";

    private static readonly Dictionary<string, string[]> InitFallbackMap = new()
    {
        ["NotoSans-Bold SDF"] = ["NotoSansJP-Bold SDF_1", "NotoSansKR-Bold SDF_1", "NotoSansSC-Bold SDF_1", "NotoSansTC-Bold SDF_1", "NotoSans-Bold Fallback-Dynamic"],
        ["NotoSerif-Bold SDF"] = ["NotoSerifJP-Bold SDF", "NotoSerifKR-Bold SDF", "NotoSerifSC-Bold SDF", "NotoSerifTC-Bold SDF", "NotoSerif-Bold Fallback-Dynamic"],
        ["NotoSans-Bold UI"] = ["NotoSansJP-Bold UI", "NotoSansKR-Bold UI", "NotoSansSC-Bold UI", "NotoSansTC-Bold UI", "NotoSans-Bold Fallback-Dynamic"],
    };

    private static readonly (string Mark, TextLanguage Language)[] LanguagesByName =
    [
        ("JP-", TextLanguage.Japanese), ("KR-", TextLanguage.Korean), ("SC-", TextLanguage.SimplifiedChinese), ("TC-", TextLanguage.TraditionalChinese),
    ];

    public static Task SetFallbacks() => SetFallbacks(InitFallbackMap);

    /// <summary>Loads fonts one after the other. What is missing is named in the log and left out.</summary>
    public static async Task SetFallbacks(IReadOnlyDictionary<string, string[]> fallbackMap)
    {
        Dictionary<string, Font> fonts = [];
        foreach (string key in GetAllAddressablesKeys(fallbackMap))
        {
            if (await AddressablesUtil.LoadAsset<Font>(key) is { } font)
                fonts[key] = font;
        }

        SetFallbacks(fallbackMap, fonts);
    }

    public static void SetFallbacks(IReadOnlyDictionary<string, string[]> fallbackMap, IReadOnlyDictionary<string, Font> fonts)
    {
        foreach ((string mainKey, string[] fallbackKeys) in fallbackMap)
        {
            if (!fonts.TryGetValue(mainKey, out Font? main))
            {
                Logger.LogError("Main font asset not found. key: " + mainKey);
                continue;
            }

            List<Font> fallbacks = [];
            foreach (string key in fallbackKeys)
            {
                if (!fonts.TryGetValue(key, out Font? fallback))
                {
                    Logger.LogWarning("Fallback font asset not found. key: " + key);
                    continue;
                }

                fallback.Languages = [.. LanguagesByName.Where(language => key.Contains(language.Mark)).Select(language => language.Language)];
                fallbacks.Add(fallback);
                Logger.Log($"Set Fallback. main: {mainKey}, fallback: {key}");
            }

            main.Fallbacks = fallbacks;
        }
    }

    public static Task<long> GetDownloadSize() => AddressablesUtil.GetDownloadSize(FONT_ASSET_LABEL);

    /// <summary>Every font of a map once: each main font, then its fallbacks.</summary>
    public static List<string> GetAllAddressablesKeys(IReadOnlyDictionary<string, string[]> fallbackMap) =>
        [.. fallbackMap.SelectMany(pair => pair.Value.Prepend(pair.Key)).Distinct()];
}

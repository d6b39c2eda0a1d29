using Solvira.UI;

namespace Solvira.Title;

/// <summary>Pictures and letters that came with the program, for everything that is shown before the first download.</summary>
public static class TitleArt
{
    private static readonly Dictionary<string, TextLanguage[]> Letters = new()
    {
        ["ja"] = [TextLanguage.Japanese],
        ["ko"] = [TextLanguage.Korean],
        ["cn"] = [TextLanguage.SimplifiedChinese],
        ["tw"] = [TextLanguage.TraditionalChinese],
    };

    private static ContentStore? _store;

    /// <param name="folder">The finished content beside the program.</param>
    public static async Task Open(string folder)
    {
        _store = new ContentStore(folder);
        await _store.Open();
        Theme.LetterSources = [.. Letters.Where(letters => _store.Find($"Title/letters-{letters.Key}").Count > 0).Select(letters =>
        {
            Font font = _store.Get<Font>($"Title/letters-{letters.Key}");
            font.Languages = letters.Value;
            return font;
        })];
    }

    public static Sprite? Find(string key) => _store?.Find(key).Count > 0 ? _store.Get<Sprite>(key) : null;
}

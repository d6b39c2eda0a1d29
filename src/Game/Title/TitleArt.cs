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

    /// <summary>Has the pictures painted, where nobody has done that yet, and opens them. Null: there is nothing to wait for.</summary>
    public static Func<IProgress<double>, Task>? Paint { get; set; }

    /// <summary>Opens what lies beside the program, and says whether the title is there in full.</summary>
    /// <param name="folder">The finished content.</param>
    public static async Task<bool> Open(string folder)
    {
        var store = new ContentStore(folder);
        // A catalogue can list what is still to be painted.
        if (!await store.Open() || store.Find("Title/board") is not [var board] || !store.Cache.Has(store.BundleOf(board)!))
            return false;
        _store = store;
        foreach (var (family, weight) in Theme.Families)
        {
            if (_store.Find($"Title/{family} {weight}").Count > 0)
                Font.Bring(family, weight, _store.Get<byte[]>($"Title/{family} {weight}"));
        }

        Theme.LetterSources = [.. Letters.Where(letters => _store.Find($"Title/letters-{letters.Key}").Count > 0).Select(letters =>
        {
            Font font = _store.Get<Font>($"Title/letters-{letters.Key}");
            font.Languages = letters.Value;
            return font;
        })];
        return true;
    }

    /// <summary>The jackdaw in the evening sun, small enough for a window's corner; null while nobody has painted it.</summary>
    public static SKImage? DrawIcon()
    {
        const int side = 128;
        if (Find("Title/jackdaw") is not { } bird)
            return null;
        using SKSurface surface = SKSurface.Create(new SKImageInfo(side, side));
        using var evening = new SKPaint { Color = SKColor.Parse("#f2b681"), IsAntialias = true };
        surface.Canvas.DrawRoundRect(0, 0, side, side, 28, 28, evening);
        SKRect place = SKRect.Create(8, 8, side - 16, side - 16).AspectFit(bird.Image.Info.Size);
        surface.Canvas.DrawImage(bird.Image, place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return surface.Snapshot();
    }

    public static Sprite? Find(string key) => _store?.Find(key).Count > 0 ? _store.Get<Sprite>(key) : null;
}

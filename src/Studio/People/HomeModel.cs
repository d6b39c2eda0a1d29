using Solvira.Studio.Painting;

namespace Solvira.Studio.People;

/// <summary>
/// A person in movable pieces, from back to front, with one sheet that holds them all. The game makes it breathe, blink,
/// look around and shift its weight without painting again.
/// </summary>
/// <param name="Scale">Pixels of the sheet a unit of the figure.</param>
internal sealed record HomeModel(int Width, int Height, float Scale, IReadOnlyList<HomePiece> Pieces);

/// <summary>One piece of a living figure. It turns around its pivot and follows its parent.</summary>
/// <param name="Sheet">Where it lies on the sheet: left, top, width, height.</param>
/// <param name="At">Where its upper left corner lies on the figure.</param>
/// <param name="Instead">The piece whose place it may take: closed lids, other mouths and arms.</param>
/// <param name="Inside">The piece without whose paint it doesn't show: pupils end at the white of the eye.</param>
/// <param name="Reach">How far it may turn, in degrees, and move to either side.</param>
internal sealed record HomePiece(string Name, int[] Sheet, int[] At, float[] Pivot, string? Parent, string? Instead, string? Inside, float[] Reach);

/// <summary>Takes a person apart.</summary>
internal sealed class HomeModelPainter(PeopleBook book, string person, View view)
{
    private readonly List<(HomePiece Piece, SKBitmap Picture)> _pieces = [];
    private readonly Lighting _light = book.Light(view.Light);
    private Figure? _figure;

    /// <summary>The same pieces for each quality, which is a share of the full size.</summary>
    public IEnumerable<(HomeModel Model, SKBitmap Sheet)> Paint(IEnumerable<float> scales)
    {
        using Layers calm = PaintLayers("default", view, mood => mood);
        _figure = calm.Figure;
        foreach (var (name, sheet) in calm.Sheets)
            Add(_pieces.Count, name, sheet, calm.Outline, null);

        AddOthers("closed", "default", view, mood => mood with { Lids = "closed" }, "lashes");
        AddOthers("happy", "happy", view with { Stance = "lively" }, mood => mood with { Lids = "joy" }, "lashes", "mouth", "arm-left", "arm-right");
        AddOthers("hungry", "worried", view with { Stance = "hungry" }, mood =>
            mood with { Smile = -.5f, Skew = 0, Open = .16f, Wide = .7f }, "mouth", "arm-left", "arm-right");
        foreach (float scale in scales)
            yield return Pack(scale);
        foreach (var (_, picture) in _pieces)
            picture.Dispose();
    }

    /// <summary>Adds the pieces of another mood that can take the place of the calm ones.</summary>
    private void AddOthers(string suffix, string emotion, View other, Func<Mood, Mood> change, params string[] names)
    {
        using Layers layers = PaintLayers(emotion, other, change);
        for (int i = 0; i < layers.Sheets.Count; i++)
        {
            var (name, sheet) = layers.Sheets[i];
            if (!names.Contains(name))
                continue;
            // It lies where this stance has it, perhaps before the body instead of behind.
            HashSet<string> below = [.. layers.Sheets.Take(i).Select(layer => layer.Name).Where(layer => !layer.StartsWith("arm", StringComparison.Ordinal))];
            Add(1 + _pieces.FindLastIndex(entry => below.Contains(entry.Piece.Name)), $"{name}-{suffix}", sheet, layers.Outline, name);
        }
    }

    private Layers PaintLayers(string emotion, View other, Func<Mood, Mood> change)
    {
        List<(string Name, SKBitmap Sheet)> sheets = [];
        using SKBitmap ground = Pictures.Sheet(Figure.Width, Figure.Height);
        using var canvas = new SKCanvas(ground);
        var gouache = new Gouache(canvas);

        // The head stays where it is, whatever the mood.
        Mood mood = change(book.Mood(emotion, person)) with { Tilt = 0, Nod = 0, Shoulders = 0 };
        var figure = new Figure(gouache, book, person, mood, other) { Piece = Continue };
        figure.Paint();
        using SKBitmap whole = Pictures.Compose(Figure.Width, Figure.Height, SKColors.Transparent, all =>
        {
            foreach (var (_, sheet) in sheets)
                all.DrawBitmap(sheet, 0, 0, SKSamplingOptions.Default);
        });
        return new(sheets, Varnish.Outline(whole, _light), figure);

        void Continue(string name)
        {
            if (sheets.Count > 0 && sheets[^1].Name == name)
                return;
            while (sheets.Any(sheet => sheet.Name == name))
                name += "-over"; // The same cloth once more, above something else.
            sheets.Add((name, Pictures.Sheet(Figure.Width, Figure.Height)));
            gouache.ContinueOn(sheets[^1].Sheet);
        }
    }

    private void Add(int place, string name, SKBitmap sheet, SKBitmap outline, string? instead)
    {
        using SKBitmap finished = Varnish.Over(sheet, _light, outline);
        SKRectI box = Pictures.Bounds(finished);
        if (box.IsEmpty)
            return;
        string kind = instead ?? name;
        var (parent, pivot, reach) = Joint(kind);
        SKBitmap cut = Pictures.Compose(box.Width, box.Height, SKColors.Transparent, canvas =>
            canvas.DrawBitmap(finished, -box.Left, -box.Top, SKSamplingOptions.Default));
        _pieces.Insert(place, (new(name, [], [box.Left, box.Top], [pivot.X, pivot.Y], parent, instead, kind == "pupils" ? "eyes" : null, reach), cut));
    }

    /// <summary>What a piece follows, what it turns around, and how far it may turn and move.</summary>
    private (string? Parent, SKPoint Pivot, float[] Reach) Joint(string kind)
    {
        Figure figure = _figure!;
        int way = view.LooksRight ? -1 : 1;
        return kind switch
        {
            "body" => (null, new(510, Figure.Height), [1, 6, 4]),
            "arm-left" => ("body", figure.FromBody(330, 656), [3, 0, 0]),
            "arm-right" => ("body", figure.FromBody(690, 656), [3, 0, 0]),
            "head" => ("body", figure.FromHead(20, 150), [5, 4, 6]),
            "brow-near" => ("head", figure.FromHead(10, -10), [14, 0, 10]),
            "brow-far" => ("head", figure.FromHead(-75, -10), [14, 0, 10]),
            "pupils" => ("head", figure.FromHead(-40, 14), [0, 7, 4]),
            "braid" => ("head", figure.FromHead(126 * way, 80), [4, 0, 0]),
            "hair-back" => ("head", figure.FromHead(110, 0), [3, 0, 0]),
            "mouth" or "lashes" or "eyes" or "hair" or "hair-over" or "glasses" => ("head", figure.FromHead(0, 0), [0, 0, 0]),
            "loose" or "collar" => ("body", figure.FromBody(510, 600), [1.2f, 0, 3]),
            "back" => ("body", figure.FromBody(510, 700), [1, 0, 3]),
            _ => ("body", new(510, Figure.Height), [1, 6, 4]),
        };
    }

    /// <summary>Lays all pieces out on one sheet, tallest first.</summary>
    private (HomeModel Model, SKBitmap Sheet) Pack(float scale)
    {
        const int gap = 4;
        int width = (int)(2 * Figure.Width * scale), x = 0, y = 0, row = 0;
        var places = new Dictionary<string, SKRectI>();
        foreach (var (piece, picture) in _pieces.OrderByDescending(entry => entry.Picture.Height))
        {
            SKSizeI size = new((int)MathF.Ceiling(picture.Width * scale), (int)MathF.Ceiling(picture.Height * scale));
            if (x + size.Width > width)
                (x, y, row) = (0, y + row + gap, 0);
            places[piece.Name] = SKRectI.Create(x, y, size.Width, size.Height);
            x += size.Width + gap;
            row = Math.Max(row, size.Height);
        }

        SKBitmap sheet = Pictures.Compose(width, y + row, SKColors.Transparent, canvas =>
        {
            foreach (var (piece, picture) in _pieces)
                canvas.Put(picture, picture.Info.Rect, places[piece.Name]);
        });
        return (new(Figure.Width, Figure.Height, scale, [.. _pieces.Select(entry => entry.Piece with { Sheet = Numbers(places[entry.Piece.Name]) })]), sheet);
    }

    private static int[] Numbers(SKRectI box) => [box.Left, box.Top, box.Width, box.Height];

    /// <summary>One mood of the person, each movable piece on a sheet of its own.</summary>
    private sealed record Layers(List<(string Name, SKBitmap Sheet)> Sheets, SKBitmap Outline, Figure Figure) : IDisposable
    {
        public void Dispose()
        {
            Outline.Dispose();
            foreach (var (_, sheet) in Sheets)
                sheet.Dispose();
        }
    }
}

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

    /// <summary>The same pieces for each quality, which is a share of the full size.</summary>
    public (HomeModel Model, SKBitmap Sheet)[] Paint(float[] scales)
    {
        Pose calm = new("", "default", view, mood => mood, null);
        Pose[] poses =
        [
            calm,
            calm with { Name = "-closed", Change = mood => mood with { Lids = "closed" }, Pieces = ["lashes"] },
            new("-happy", "happy", view with { Stance = "lively" }, mood => mood with { Lids = "joy" }, ["lashes", "mouth", "arm-left", "arm-right"]),
            new("-hungry", "worried", view with { Stance = "hungry" }, mood => mood with { Smile = -.5f, Skew = 0, Open = .16f, Wide = .7f },
                ["mouth", "arm-left", "arm-right"]),
        ];
        Layers[] painted = poses.SelectAtOnce(PaintLayers);
        foreach (Layers layers in painted)
            Add(layers, painted[0].Figure);
        (HomeModel, SKBitmap)[] models = scales.SelectAtOnce(Pack);
        foreach (var (_, picture) in _pieces)
            picture.Dispose();
        return models;
    }

    /// <summary>Adds the pieces of a pose; those of all but the calm one can take the place of its pieces.</summary>
    private void Add(Layers layers, Figure calm)
    {
        List<string> below = [];
        foreach (var (name, picture, corner) in layers.Pieces)
        {
            if (picture != null)
            {
                bool isOther = layers.Pose.Pieces != null;
                var (parent, pivot, reach) = Joint(calm, name);
                HomePiece piece = new(name + layers.Pose.Name, [], [corner.X, corner.Y], [pivot.X, pivot.Y], parent, isOther ? name : null,
                    name == "pupils" ? "eyes" : null, reach);
                // It lies where this pose has it, perhaps before the body instead of behind.
                _pieces.Insert(isOther ? 1 + _pieces.FindLastIndex(entry => below.Contains(entry.Piece.Name)) : _pieces.Count, (piece, picture));
            }

            if (!name.StartsWith("arm", StringComparison.Ordinal))
                below.Add(name);
        }
    }

    private Layers PaintLayers(Pose pose)
    {
        List<(string Name, SKBitmap Sheet)> sheets = [];
        using SKBitmap ground = Pictures.Sheet(Figure.Width, Figure.Height);
        using var canvas = new SKCanvas(ground);
        var gouache = new Gouache(canvas);

        // The head stays where it is, whatever the mood.
        Mood mood = pose.Change(book.Mood(pose.Emotion, person)) with { Tilt = 0, Nod = 0, Shoulders = 0 };
        var figure = new Figure(gouache, book, person, mood, pose.View) { Piece = Continue };
        figure.Paint();
        using SKBitmap whole = Pictures.Compose(Figure.Width, Figure.Height, SKColors.Transparent, all =>
        {
            foreach (var (_, sheet) in sheets)
                all.DrawBitmap(sheet, 0, 0, SKSamplingOptions.Default);
        });
        using SKBitmap outline = Varnish.Outline(whole, _light);
        return new(pose, figure, sheets.SelectAtOnce(layer => Finish(layer.Name, layer.Sheet)));

        (string, SKBitmap?, SKPointI) Finish(string name, SKBitmap sheet)
        {
            using (sheet)
            {
                if (pose.Pieces?.Contains(name) == false)
                    return (name, null, default);
                using SKBitmap finished = Varnish.Over(sheet, _light, outline);
                SKRectI box = Pictures.Bounds(finished);
                return (name, box.IsEmpty ? null : Pictures.Compose(box.Width, box.Height, SKColors.Transparent, canvas =>
                    canvas.DrawBitmap(finished, -box.Left, -box.Top, SKSamplingOptions.Default)), box.Location);
            }
        }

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

    /// <summary>What a piece follows, what it turns around, and how far it may turn and move.</summary>
    private (string? Parent, SKPoint Pivot, float[] Reach) Joint(Figure figure, string kind)
    {
        int way = view.LooksRight ? -1 : 1;
        Stance happy = book.Stance("lively", person);
        return kind switch
        {
            "body" => (null, new(510, Figure.Height), [1, 6, 4]),
            "arm-left" => ("body", figure.FromBody(330, 656), [Swing(happy.Left), 0, 0]),
            "arm-right" => ("body", figure.FromBody(690, 656), [Swing(happy.Right), 0, 0]),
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

        // The free hand waves, the other one keeps what it holds or stays in its pocket.
        float Swing(string gesture) => book.Gesture(gesture) switch
        {
            { Hand: "open" } => 3,
            { Pocket: true } => 0,
            _ => 1,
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

    /// <summary>How the person stands and looks for some pieces.</summary>
    /// <param name="Name">The ending of these pieces' names.</param>
    /// <param name="Pieces">Which pieces are taken, or null for all.</param>
    private sealed record Pose(string Name, string Emotion, View View, Func<Mood, Mood> Change, string[]? Pieces);

    /// <summary>The person in one pose, in pieces from back to front. Some have no picture: they are empty, or the same as in the calm pose.</summary>
    private sealed record Layers(Pose Pose, Figure Figure, (string Name, SKBitmap? Picture, SKPointI Corner)[] Pieces);
}

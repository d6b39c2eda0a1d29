using Solvira.Studio.Painting;

namespace Solvira.Studio.Items;

/// <summary>Paints things as the board shows them: alone on a square, as large as fits, with one light and a soft shadow.</summary>
internal sealed class ItemPainter(IReadOnlyDictionary<string, SKColor> palette, IReadOnlyDictionary<string, Sketch> shapes)
{
    public const int Size = 256;

    /// <summary>Painted twice as large, so that the marks of the brush are fine.</summary>
    private const int Sheet = 2 * Size;

    /// <summary>The share of the square that the larger side of a thing fills.</summary>
    private const float Fill = .86f;

    private static readonly Lighting Light = new() { RimStrength = .4f, RimWidth = 4, Far = [.9f, .88f, .94f] };

    public SKBitmap Paint(Sketch item)
    {
        SKRect bounds = Measure(item);
        float scale = Sheet * Fill / Math.Max(bounds.Width, bounds.Height);
        using SKBitmap figure = Pictures.Sheet(Sheet, Sheet);
        using var canvas = new SKCanvas(figure);
        canvas.Translate(Sheet / 2f - bounds.MidX * scale, Sheet * .49f - bounds.MidY * scale);
        canvas.Scale(scale);
        Paint(item, canvas);
        using SKBitmap finished = Varnish.Over(figure, Light);
        return Pictures.Compose(Size, Size, SKColors.Transparent, cell => PutDown(finished, cell));
    }

    private void Paint(Sketch item, SKCanvas canvas) =>
        new SketchPainter(new(canvas), name => palette.TryGetValue(name, out SKColor color) ? color : null, shapes).Paint(item);

    /// <summary>How far the drawing reaches, found by a small trial.</summary>
    private SKRect Measure(Sketch item)
    {
        const int side = 160;
        const float scale = .5f;
        using SKBitmap trial = Pictures.Sheet(side, side);
        using var canvas = new SKCanvas(trial);
        canvas.Translate(side / 2f, side * .75f);
        canvas.Scale(scale);
        Paint(item, canvas);
        SKRectI box = Pictures.Bounds(trial);
        return new((box.Left - side / 2f) / scale, (box.Top - side * .75f) / scale, (box.Right - side / 2f) / scale, (box.Bottom - side * .75f) / scale);
    }

    private static void PutDown(SKBitmap thing, SKCanvas cell)
    {
        const float soft = Size * .014f;
        using SKImage image = SKImage.FromBitmap(thing);
        using SKImageFilter fall = SKImageFilter.CreateDropShadowOnly(soft * .4f, soft * 1.5f, soft, soft * .8f, new(58, 36, 64, 110));
        using var shadow = new SKPaint { ImageFilter = fall };
        var square = new SKRect(0, 0, Size, Size);
        cell.DrawImage(image, square, Pictures.Smooth, shadow);
        cell.DrawImage(image, square, Pictures.Smooth);
    }
}

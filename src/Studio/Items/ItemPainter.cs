using Solvira.Studio.Painting;

namespace Solvira.Studio.Items;

/// <summary>Paints things as the board shows them: alone on a square, as large as fits, with one light and a soft shadow.</summary>
internal sealed class ItemPainter(ThingPainter things)
{
    private const int Size = 256;

    /// <summary>Painted twice as large, so that the marks of the brush are fine.</summary>
    private const int Sheet = 2 * Size;

    /// <summary>The share of the square that the larger side of a thing fills.</summary>
    private const float Fill = .86f;

    private static readonly Lighting Light = new() { RimStrength = .4f, RimWidth = 4, Far = [.9f, .88f, .94f] };

    public SKBitmap Paint(Sketch item)
    {
        SKRect place = things.Measure(item);
        float scale = Sheet * Fill / Math.Max(place.Width, place.Height);
        using SKBitmap figure = Pictures.Sheet(Sheet, Sheet);
        using var canvas = new SKCanvas(figure);
        canvas.Translate(Sheet / 2f - place.MidX * scale, Sheet * .49f - place.MidY * scale);
        canvas.Scale(scale);
        things.Paint(item, canvas);
        using SKBitmap finished = Varnish.Over(figure, Light);
        return Pictures.Compose(Size, Size, SKColors.Transparent, cell => PutDown(finished, cell));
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

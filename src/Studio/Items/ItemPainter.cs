using Solvira.Studio.Painting;

namespace Solvira.Studio.Items;

/// <summary>Paints things as the board shows them: alone on a square, as large as fits, with one light and a soft shadow.</summary>
internal sealed class ItemPainter(ThingPainter things)
{
    /// <summary>Painted larger, so that the marks of the brush are fine.</summary>
    private const int Finer = 2;

    /// <summary>The share of the picture that the thing fills.</summary>
    private const float Fill = .86f;

    private static readonly Lighting Light = new() { RimStrength = .4f, RimWidth = 4, Far = [.9f, .88f, .94f] };

    public SKBitmap Paint(Sketch item, SKSizeI size)
    {
        SKRect place = things.Measure(item);
        int width = size.Width * Finer, height = size.Height * Finer;
        float scale = Fill * Math.Min(width / place.Width, height / place.Height);
        using SKBitmap figure = Pictures.Sheet(width, height);
        using var canvas = new SKCanvas(figure);
        canvas.Translate(width / 2f - place.MidX * scale, height * .49f - place.MidY * scale);
        canvas.Scale(scale);
        things.Paint(item, canvas);
        using SKBitmap finished = Varnish.Over(figure, Light);
        return Pictures.Compose(size.Width, size.Height, SKColors.Transparent, cell => PutDown(finished, cell, size));
    }

    private static void PutDown(SKBitmap thing, SKCanvas cell, SKSizeI size)
    {
        float soft = Math.Min(size.Width, size.Height) * .014f;
        using SKImage image = SKImage.FromBitmap(thing);
        using SKImageFilter fall = SKImageFilter.CreateDropShadowOnly(soft * .4f, soft * 1.5f, soft, soft * .8f, new(58, 36, 64, 110));
        using var shadow = new SKPaint { ImageFilter = fall };
        var whole = SKRect.Create(size);
        cell.DrawImage(image, whole, Pictures.Smooth, shadow);
        cell.DrawImage(image, whole, Pictures.Smooth);
    }
}

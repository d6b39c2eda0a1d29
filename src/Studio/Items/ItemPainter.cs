using Solvira.Studio.Painting;

namespace Solvira.Studio.Items;

/// <summary>Paints things as the board shows them: alone on a square, as large as fits, with one light and a soft shadow.</summary>
internal sealed class ItemPainter(ThingPainter things)
{
    /// <summary>Painted larger, so that the marks of the brush are fine.</summary>
    private const int Finer = 2;

    /// <summary>The share of the picture that the thing fills.</summary>
    private const float Fill = .86f;

    /// <summary>From the upper left, where the light comes from, to the lower right.</summary>
    private static readonly SKColor[] Light = [new(255, 246, 220, 34), new(255, 246, 220, 0), new(74, 40, 84, 44)];

    public SKBitmap Paint(Sketch item, SKSizeI size)
    {
        SKRect place = things.Measure(item);
        int width = size.Width * Finer, height = size.Height * Finer;
        float scale = Fill * Math.Min(width / place.Width, height / place.Height);
        using SKBitmap figure = Pictures.Sheet(width, height);
        using var canvas = new SKCanvas(figure);
        canvas.Translate(width / 2f - place.MidX * scale, height * .49f - place.MidY * scale);
        canvas.Scale(scale);
        things.Paint(item, new Gouache(canvas) { IsFine = true });
        using SKBitmap finished = Finish(figure);
        return Pictures.Compose(size.Width, size.Height, SKColors.Transparent, cell => PutDown(finished, cell, size));
    }

    /// <summary>
    /// Lets light fall over the thing, and draws its own colours darker along the edge and lighter just inside: small and on
    /// sand, it must still stand out.
    /// </summary>
    private static SKBitmap Finish(SKBitmap thing)
    {
        float line = Math.Min(thing.Width, thing.Height) * .006f;
        using SKShader fall = SKShader.CreateLinearGradient(new(thing.Width * .2f, thing.Height * .1f), new(thing.Width * .75f, thing.Height * .95f), Light, [0, .45f, 1], SKShaderTileMode.Clamp);
        using var light = new SKPaint { Shader = fall, BlendMode = SKBlendMode.SrcATop };
        using SKImage image = SKImage.FromBitmap(thing);
        return Pictures.Compose(thing.Width, thing.Height, SKColors.Transparent, canvas =>
        {
            canvas.DrawImage(image, 0, 0, SKSamplingOptions.Default);
            canvas.DrawPaint(light);
            // What lies between the thing and a smaller one is its contour.
            Between(canvas, image, new(150, 112, 122), 0, line, default);
            // A smaller one and the same, moved away from the light, leave a thin crescent.
            Between(canvas, image, new(255, 250, 232, 130), line * 1.6f, line * 1.6f, new(line * .9f, line * 1.1f));
        });
    }

    private static void Between(SKCanvas canvas, SKImage image, SKColor color, float outer, float inner, SKPoint moved)
    {
        bool isLight = color.Alpha < 255;
        using SKColorFilter tint = SKColorFilter.CreateBlendMode(color, isLight ? SKBlendMode.SrcIn : SKBlendMode.Modulate);
        using SKImageFilter? shape = outer > 0 ? SKImageFilter.CreateErode(outer, outer) : null;
        using SKImageFilter rest = SKImageFilter.CreateBlur(.8f, .8f, SKImageFilter.CreateErode(inner, inner));
        using var ink = new SKPaint { ColorFilter = tint, ImageFilter = shape };
        using var hole = new SKPaint { BlendMode = SKBlendMode.DstOut, ImageFilter = rest };
        canvas.SaveLayer();
        canvas.DrawImage(image, 0, 0, SKSamplingOptions.Default, ink);
        canvas.DrawImage(image, moved.X, moved.Y, SKSamplingOptions.Default, hole);
        canvas.Restore();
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

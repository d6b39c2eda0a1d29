namespace Solvira.Engine;

/// <summary>
/// What a component paints with. The canvas's origin is the upper left corner of the node and down is positive,
/// as in a picture. The paints are shared and already carry the node's opacity, so that painting allocates nothing.
/// </summary>
public sealed class Painter
{
    /// <summary>Trilinear sampling costs twenty times as much without a graphics card.</summary>
    public static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Nearest);

    /// <summary>For pictures that were made in pixels of the screen. It costs an eighth of smooth sampling.</summary>
    public static readonly SKSamplingOptions Exact = new(SKFilterMode.Nearest);

    private readonly SKPaint _fill = new() { IsAntialias = true };
    private readonly SKPaint _stroke = new() { IsAntialias = true, Style = SKPaintStyle.Stroke };
    private readonly SKPaint _fade = new();

    internal Painter(SKCanvas canvas, Pixels pixels) => (Canvas, Pixels) = (canvas, pixels);

    public SKCanvas Canvas { get; internal set; }

    /// <summary>The size of the node that is being painted.</summary>
    public Vector2 Size { get; private set; }

    public float Opacity { get; private set; } = 1;

    public SKRect Rectangle => new(0, 0, Size.X, Size.Y);

    /// <summary>Pixels of the screen a canvas unit.</summary>
    public float PixelScale
    {
        get;
        internal set
        {
            if (field == value)
                return;
            field = value;
            // What was painted in pixels of the screen needs to be painted anew.
            Shadows = new Shadows(value);
            Textures = new Textures(value);
        }
    } = 1;

    internal Shadows Shadows { get; private set; } = new(1);

    internal Textures Textures { get; private set; } = new(1);

    internal Pixels Pixels { get; }

    /// <summary>A paint that fills with a colour. It is good until the next call.</summary>
    public SKPaint Fill(SKColor color)
    {
        _fill.Shader = null;
        _fill.Color = Shade(color);
        return _fill;
    }

    /// <summary>A paint that draws lines. It is good until the next call.</summary>
    public SKPaint Stroke(SKColor color, float width)
    {
        _stroke.Color = Shade(color);
        _stroke.StrokeWidth = width;
        return _stroke;
    }

    /// <summary>A paint for pictures and layers that only fades. It is good until the next call.</summary>
    public SKPaint Fade(float opacity)
    {
        _fade.Color = SKColors.White.WithAlpha((byte)(255 * Math.Clamp(opacity, 0, 1)));
        return _fade;
    }

    /// <summary>A colour at the node's opacity.</summary>
    public SKColor Shade(SKColor color) => color.WithAlpha((byte)(color.Alpha * Opacity));

    /// <summary>
    /// Moves the canvas by less than a pixel, so that a point of the node falls between pixels of the screen. Edges
    /// are sharp there, and what was made in pixels of the screen is drawn seven times faster.
    /// </summary>
    internal void SnapToPixels(Vector2 point)
    {
        SKMatrix total = Canvas.TotalMatrix;
        if (total.SkewX != 0 || total.ScaleX == 0 || total.ScaleY == 0)
            return;
        float x = total.TransX + point.X * total.ScaleX;
        float y = total.TransY + point.Y * total.ScaleY;
        Canvas.Translate((MathF.Round(x) - x) / total.ScaleX, (MathF.Round(y) - y) / total.ScaleY);
    }

    /// <summary>Draws a sprite, or a part of it that is given in its pixels, into an area.</summary>
    public void DrawSprite(Sprite sprite, SKRect area, SKPaint paint, SKRect? part = null)
    {
        SKRect from = part ?? SKRect.Create(sprite.PixelSize.X, sprite.PixelSize.Y);
        SKMatrix screen = Canvas.TotalMatrix;
        float scale = MathF.Sqrt(screen.ScaleX * screen.ScaleX + screen.SkewY * screen.SkewY);
        SKImage image = Pixels.Of(sprite, scale * MathF.Max(area.Width / from.Width, area.Height / from.Height));
        if (part == null)
        {
            DrawPainted(image, sprite.Painted, area, paint);
            return;
        }

        float share = image.Width / sprite.PixelSize.X;
        Canvas.DrawImage(image, new SKRect(from.Left * share, from.Top * share, from.Right * share, from.Bottom * share), area, Smooth, paint);
    }

    /// <summary>Leaves out the empty margins of an image, and softens its edges only where it has any.</summary>
    private void DrawPainted(SKImage image, Painted painted, SKRect area, SKPaint paint)
    {
        SKRectI part = painted.Part;
        float x = area.Width / image.Width;
        float y = area.Height / image.Height;
        bool soft = paint.IsAntialias;
        paint.IsAntialias = soft && painted.HasEdges;
        Canvas.DrawImage(image, part, new SKRect(area.Left + part.Left * x, area.Top + part.Top * y, area.Left + part.Right * x, area.Top + part.Bottom * y), Smooth, paint);
        paint.IsAntialias = soft;
    }

    /// <summary>Draws an image whose borders keep their size while the rest stretches.</summary>
    /// <param name="borders">In pixels of the image.</param>
    /// <param name="scale">Pixels of the image a unit.</param>
    /// <param name="middle">Off: what lies between all borders is left out.</param>
    internal void DrawSliced(SKImage image, Padding borders, SKRect area, float scale, SKSamplingOptions sampling, SKPaint paint, bool middle = true)
    {
        // A rectangle smaller than the borders shrinks them instead of letting them cross.
        float shrink = MathF.Min(1 / scale, MathF.Min(area.Width / borders.Width, area.Height / borders.Height));
        ReadOnlySpan<float> fromX = [0, borders.Left, image.Width - borders.Right, image.Width];
        ReadOnlySpan<float> fromY = [0, borders.Top, image.Height - borders.Bottom, image.Height];
        ReadOnlySpan<float> toX = [area.Left, area.Left + borders.Left * shrink, area.Right - borders.Right * shrink, area.Right];
        ReadOnlySpan<float> toY = [area.Top, area.Top + borders.Top * shrink, area.Bottom - borders.Bottom * shrink, area.Bottom];
        // Softened edges would let the background shine through where two pieces meet.
        bool soft = paint.IsAntialias;
        paint.IsAntialias = false;
        for (int piece = 0; piece < 9; piece++)
        {
            (int row, int column) = (piece / 3, piece % 3);
            var from = new SKRect(fromX[column], fromY[row], fromX[column + 1], fromY[row + 1]);
            var to = new SKRect(toX[column], toY[row], toX[column + 1], toY[row + 1]);
            if (from.Width > 0 && from.Height > 0 && to.Width > 0 && to.Height > 0 && (middle || piece != 4))
                Canvas.DrawImage(image, from, to, sampling, paint);
        }

        paint.IsAntialias = soft;
    }

    internal void Enter(Vector2 size, float opacity)
    {
        Size = size;
        Opacity = opacity;
    }
}

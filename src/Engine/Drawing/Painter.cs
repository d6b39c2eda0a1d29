namespace Solvira.Engine;

/// <summary>
/// What a component paints with. The canvas's origin is the upper left corner of the node and down is positive,
/// as in a picture. The paints are shared and already carry the node's opacity, so that painting allocates nothing.
/// </summary>
public sealed class Painter(SKCanvas canvas)
{
    /// <summary>Trilinear sampling costs twenty times as much without a graphics card.</summary>
    public static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Nearest);

    /// <summary>For pictures that are drawn at their own size.</summary>
    public static readonly SKSamplingOptions Sharp = new(SKFilterMode.Linear);

    private readonly SKPaint _fill = new() { IsAntialias = true };
    private readonly SKPaint _stroke = new() { IsAntialias = true, Style = SKPaintStyle.Stroke };
    private readonly SKPaint _fade = new();

    public SKCanvas Canvas { get; internal set; } = canvas;

    /// <summary>The size of the node that is being painted.</summary>
    public Vector2 Size { get; private set; }

    public float Opacity { get; private set; } = 1;

    public SKRect Rectangle => new(0, 0, Size.X, Size.Y);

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

    internal void Enter(Vector2 size, float opacity)
    {
        Size = size;
        Opacity = opacity;
    }
}

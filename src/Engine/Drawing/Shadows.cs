namespace Solvira.Engine;

/// <summary>A blurred outline, kept as a small picture of which only the middle stretches.</summary>
internal sealed class SoftShadow(SKImage image, float scale, float reach, float borderX, float borderY)
{
    /// <summary>Draws the shadow of a surface that fills the node.</summary>
    public void Draw(Painter painter, float down)
    {
        SKRect area = painter.Rectangle;
        area.Inflate(reach, reach);
        area.Offset(0, down);
        // The surface itself hides the middle.
        bool middle = borderX == 0 || borderY == 0;
        painter.DrawSliced(image, new Padding(borderX, borderY), area, scale, Painter.Exact, painter.Fade(painter.Opacity), middle);
    }
}

/// <summary>
/// The shadows that were blurred already, in pixels of the screen. Surfaces of one style share theirs, whatever
/// their sizes.
/// </summary>
internal sealed class Shadows(float scale)
{
    private const int Most = 256;

    private readonly Dictionary<(object Form, Vector2 Size, SKColor Color, float Blur), SoftShadow> _known = [];

    /// <param name="corner">How far from the corners the outline is straight.</param>
    /// <param name="outline">Makes the outline for another size.</param>
    public SoftShadow Find(object form, Vector2 size, float corner, Shadow shadow, Func<Vector2, SKPath> outline)
    {
        float reach = MathF.Ceiling(3 * shadow.Blur * scale) / scale;
        float border = MathF.Ceiling((2 * reach + corner) * scale);
        // Between the borders two pixels are enough, if the outline is straight there.
        float least = 2 * (border + 1) / scale - 2 * reach;
        bool stretchX = size.X > least;
        bool stretchY = size.Y > least;
        var drawn = new Vector2(stretchX ? least : size.X, stretchY ? least : size.Y);
        var key = (form, drawn, shadow.Color, shadow.Blur);
        if (_known.TryGetValue(key, out SoftShadow? known))
            return known;

        // Sizes that change all the time would fill the memory. Surfaces keep what they still use.
        if (_known.Count >= Most)
            _known.Clear();
        using SKPath path = outline(drawn);
        SKImage image = Blur(path, drawn, reach, shadow);
        return _known[key] = new SoftShadow(image, scale, reach, stretchX ? border : 0, stretchY ? border : 0);
    }

    private SKImage Blur(SKPath path, Vector2 size, float reach, Shadow shadow)
    {
        int width = (int)MathF.Ceiling((size.X + 2 * reach) * scale);
        int height = (int)MathF.Ceiling((size.Y + 2 * reach) * scale);
        using SKSurface surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        using SKMaskFilter? blur = shadow.Blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, shadow.Blur) : null;
        using var paint = new SKPaint { IsAntialias = true, Color = shadow.Color, MaskFilter = blur };
        surface.Canvas.Scale(width / (size.X + 2 * reach), height / (size.Y + 2 * reach));
        surface.Canvas.Translate(reach, reach);
        surface.Canvas.DrawPath(path, paint);
        return surface.Snapshot();
    }
}

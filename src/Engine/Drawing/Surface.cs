namespace Solvira.Engine;

/// <summary>A soft shadow, thrown downwards.</summary>
/// <param name="Blur">How softly it ends; it reaches about three times as far.</param>
public readonly record struct Shadow(SKColor Color, float Down, float Blur);

/// <summary>
/// Something with an outline that is filled and may have a line around it and a shadow below it. Without a graphics
/// card blurring costs a hundred times as much as filling, so that shadows are kept as small pictures that stretch.
/// </summary>
public abstract class Surface : Graphic
{
    private SKPath? _path;
    private SKPath? _line;
    private SKShader? _shading;
    private SoftShadow? _shadow;
    private Vector2 _size;
    private float _scale;
    private SKColor _shaded;

    /// <summary>Makes the colour change evenly from the upper edge to this one at the lower edge.</summary>
    public SKColor? ColorBelow { get; set => Reshape(ref field, value); }

    /// <summary>A picture that repeats over the surface and darkens its colour, like the grain of paper. It takes the place of other shading.</summary>
    public Sprite? Texture { get; set => Set(ref field, value); }

    public SKColor StrokeColor { get; set => Reshape(ref field, value); }

    /// <summary>The line lies inside the outline.</summary>
    public float StrokeWidth { get; set => Reshape(ref field, value); }

    public Shadow? Shadow { get; set => Reshape(ref field, value); }

    /// <summary>A shadow that the upper edge throws into the surface, which makes it look hollow.</summary>
    public Shadow? InnerShadow { get; set => Reshape(ref field, value); }

    /// <summary>What tells this outline from others of the same size.</summary>
    protected abstract object Form { get; }

    /// <summary>How far from the corners the outline is straight, so that a shadow can stretch between them.</summary>
    protected abstract float Corner { get; }

    protected internal override void Draw(Painter painter)
    {
        if (_path == null || _size != painter.Size || _scale != painter.PixelScale)
            Build(painter);
        int state = painter.Canvas.Save();
        painter.SnapToPixels(Vector2.Zero);
        if (painter.Opacity < 1 && (_shadow != null || _line != null))
        {
            // Fades as one picture: shadow and line must not show through the surface.
            painter.Canvas.SaveLayer(painter.Fade(painter.Opacity));
            painter.Enter(painter.Size, 1);
        }

        Paint(painter, _path!);
        painter.Canvas.RestoreToCount(state);
    }

    protected override void Destroyed() => Forget();

    /// <summary>Adds the outline for a node of the given size, whose upper left corner is the origin.</summary>
    protected abstract void Outline(SKPathBuilder path, Vector2 size);

    /// <summary>Changes a setting on which the outline depends.</summary>
    protected void Reshape<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        Set(ref field, value);
        Forget();
    }

    private void Build(Painter painter)
    {
        Forget();
        _size = painter.Size;
        _scale = painter.PixelScale;
        _path = MakePath(_size);
        if (StrokeWidth > 0)
            DrawLine();
        if (Shadow is { } shadow)
            _shadow = painter.Shadows.Find(Form, _size, Corner, shadow, MakePath);
    }

    private void DrawLine()
    {
        SKPath outline = _path!;
        _line = InnerLine(outline, StrokeWidth);
        if (StrokeColor.Alpha < 255)
            return;
        // The surface ends below the line, or its colour would show along the softened edge.
        using SKPath edge = InnerLine(outline, StrokeWidth / 2);
        _path = outline.Op(edge, SKPathOp.Difference);
        outline.Dispose();
    }

    /// <summary>The inner half of a line of twice the width: it stays inside whatever the shape is.</summary>
    private static SKPath InnerLine(SKPath outline, float width)
    {
        using var pen = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = width * 2 };
        using SKPath line = pen.GetFillPath(outline)!;
        return line.Op(outline, SKPathOp.Intersect);
    }

    private SKPath MakePath(Vector2 size)
    {
        using var path = new SKPathBuilder();
        Outline(path, size);
        return path.Detach();
    }

    private void Paint(Painter painter, SKPath path)
    {
        _shadow?.Draw(painter, Shadow!.Value.Down);
        if (Color.Alpha > 0 || ColorBelow != null)
        {
            SKShader? shading = Shading(painter);
            SKPaint fill = painter.Fill(shading == null || Texture != null ? Color : SKColors.White);
            fill.Shader = shading;
            painter.Canvas.DrawPath(path, fill);
        }

        if (_line != null)
            painter.Canvas.DrawPath(_line, painter.Fill(StrokeColor));
    }

    private SKShader? Shading(Painter painter)
    {
        if (Texture != null)
            return painter.Textures.Find(Texture, Color);
        if (ColorBelow == null && InnerShadow == null)
            return null;
        if (_shading != null && _shaded == Color)
            return _shading;
        _shading?.Dispose();
        _shaded = Color;
        return _shading = MakeShading();
    }

    /// <summary>Paints one column of pixels that repeats sideways, because computing a gradient for every pixel is dear.</summary>
    private SKShader MakeShading()
    {
        int height = Math.Max(1, (int)MathF.Ceiling(_size.Y * _scale));
        using SKSurface column = SKSurface.Create(new SKImageInfo(1, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        column.Canvas.Scale(1, height / _size.Y);
        Shade(column.Canvas, Color, ColorBelow ?? Color, _size.Y);
        if (InnerShadow is { } inner)
            Shade(column.Canvas, inner.Color, inner.Color.WithAlpha(0), inner.Down + inner.Blur);
        using SKImage image = column.Snapshot();
        return image.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Clamp, Painter.Exact, SKMatrix.CreateScale(1, _size.Y / height));
    }

    private static void Shade(SKCanvas canvas, SKColor from, SKColor to, float height)
    {
        using SKShader gradient = SKShader.CreateLinearGradient(default, new(0, height), [from, to], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = gradient };
        canvas.DrawPaint(paint);
    }

    private void Forget()
    {
        _path?.Dispose();
        _line?.Dispose();
        _shading?.Dispose();
        (_path, _line, _shading, _shadow) = (null, null, null, null);
    }
}

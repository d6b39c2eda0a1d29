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
    private SKShader? _gradient;
    private SKShader? _hollow;
    private SoftShadow? _shadow;
    private Vector2 _size;
    private SKColor _gradientFrom;

    /// <summary>Makes the colour change evenly from the upper edge to this one at the lower edge.</summary>
    public SKColor? ColorBelow { get; set => Reshape(ref field, value); }

    /// <summary>A picture that repeats over the surface and darkens its colour, like the grain of paper.</summary>
    public Sprite? Texture { get; set => Set(ref field, value); }

    public SKColor StrokeColor { get; set => Set(ref field, value); }

    /// <summary>The line lies inside the outline.</summary>
    public float StrokeWidth { get; set => Set(ref field, value); }

    public Shadow? Shadow { get; set => Reshape(ref field, value); }

    /// <summary>A shadow that the upper edge throws into the surface, which makes it look hollow.</summary>
    public Shadow? InnerShadow { get; set => Reshape(ref field, value); }

    /// <summary>What tells this outline from others of the same size.</summary>
    protected abstract object Form { get; }

    /// <summary>How far from the corners the outline is straight, so that a shadow can stretch between them.</summary>
    protected abstract float Corner { get; }

    protected internal override void Draw(Painter painter)
    {
        if (_path == null || _size != painter.Size)
            Build(painter);
        if (painter.Opacity == 1 || (_shadow == null && StrokeWidth == 0))
        {
            Paint(painter, _path!);
            return;
        }

        // Fades as one picture: shadow and line must not show through the surface.
        int state = painter.Canvas.SaveLayer(painter.Fade(painter.Opacity));
        painter.Enter(painter.Size, 1);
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
        _path = MakePath(_size);
        if (Shadow is { } shadow)
            _shadow = painter.Shadows.Find(Form, _size, Corner, shadow, MakePath);
        if (InnerShadow is { } inner)
            _hollow = SKShader.CreateLinearGradient(default, new(0, inner.Down + inner.Blur), [inner.Color, inner.Color.WithAlpha(0)], SKShaderTileMode.Clamp);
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
        if (Color.Alpha > 0)
        {
            SKPaint fill = painter.Fill(Color);
            fill.Shader = Shading(painter);
            painter.Canvas.DrawPath(path, fill);
        }

        if (_hollow != null)
        {
            SKPaint fill = painter.Fill(SKColors.White);
            fill.Shader = _hollow;
            painter.Canvas.DrawPath(path, fill);
        }

        if (StrokeWidth > 0)
            PaintStroke(painter, path);
    }

    private SKShader? Shading(Painter painter)
    {
        if (Texture != null)
            return painter.Textures.Find(Texture, Color);
        if (ColorBelow is not { } below)
            return null;
        if (_gradient == null || _gradientFrom != Color)
        {
            _gradient?.Dispose();
            _gradientFrom = Color;
            _gradient = SKShader.CreateLinearGradient(default, new(0, _size.Y), [Color, below], SKShaderTileMode.Clamp);
        }

        return _gradient;
    }

    private void PaintStroke(Painter painter, SKPath path)
    {
        // Twice the width, and the outer half cut off: that keeps the line inside whatever the shape is.
        SKCanvas canvas = painter.Canvas;
        int state = canvas.Save();
        canvas.ClipPath(path, antialias: true);
        canvas.DrawPath(path, painter.Stroke(StrokeColor, StrokeWidth * 2));
        canvas.RestoreToCount(state);
    }

    private void Forget()
    {
        _path?.Dispose();
        _gradient?.Dispose();
        _hollow?.Dispose();
        (_path, _gradient, _hollow, _shadow) = (null, null, null, null);
    }
}

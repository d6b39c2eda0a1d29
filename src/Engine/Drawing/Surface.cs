namespace Solvira.Engine;

/// <summary>A soft shadow, thrown downwards.</summary>
/// <param name="Blur">How far it fades out around the outline.</param>
public readonly record struct Shadow(SKColor Color, float Down, float Blur);

/// <summary>Something with an outline that is filled and may have a line around it and a shadow below it.</summary>
public abstract class Surface : Graphic
{
    private SKPath? _path;
    private SKShader? _gradient;
    private SKMaskFilter? _blur;
    private Vector2 _size;

    /// <summary>Makes the colour change evenly from the upper edge to this one at the lower edge.</summary>
    public SKColor? ColorBelow { get; set => Reshape(ref field, value); }

    public SKColor StrokeColor { get; set => Set(ref field, value); }

    /// <summary>The line lies inside the outline.</summary>
    public float StrokeWidth { get; set => Set(ref field, value); }

    public Shadow? Shadow { get; set => Reshape(ref field, value); }

    protected internal override void Draw(Painter painter)
    {
        if (_path == null || _size != painter.Size)
            Build(painter.Size);
        if (Shadow is { } shadow)
            DrawShadow(painter, shadow);
        if (Color.Alpha > 0 || ColorBelow != null)
        {
            SKPaint fill = painter.Fill(_gradient == null ? Color : SKColors.White);
            fill.Shader = _gradient;
            painter.Canvas.DrawPath(_path, fill);
        }

        if (StrokeWidth > 0)
            DrawStroke(painter);
    }

    protected override void Destroyed() => Forget();

    /// <summary>Adds the outline of an area whose upper left corner is the node's.</summary>
    protected abstract void Outline(SKPathBuilder path, SKRect area);

    /// <summary>Changes a setting on which the outline depends.</summary>
    protected void Reshape<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        Set(ref field, value);
        Forget();
    }

    private void Build(Vector2 size)
    {
        Forget();
        _size = size;
        using var path = new SKPathBuilder();
        Outline(path, new SKRect(0, 0, size.X, size.Y));
        _path = path.Detach();
        if (ColorBelow is { } below)
            _gradient = SKShader.CreateLinearGradient(default, new(0, size.Y), [Color, below], SKShaderTileMode.Clamp);
        if (Shadow is { Blur: > 0 } shadow)
            _blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, shadow.Blur);
    }

    private void DrawShadow(Painter painter, Shadow shadow)
    {
        SKPaint paint = painter.Fill(shadow.Color);
        paint.MaskFilter = _blur;
        painter.Canvas.Translate(0, shadow.Down);
        painter.Canvas.DrawPath(_path, paint);
        painter.Canvas.Translate(0, -shadow.Down);
        paint.MaskFilter = null;
    }

    private void DrawStroke(Painter painter)
    {
        // Twice the width, and the outer half cut off: that keeps the line inside whatever the shape is.
        SKCanvas canvas = painter.Canvas;
        int state = canvas.Save();
        canvas.ClipPath(_path, antialias: true);
        canvas.DrawPath(_path, painter.Stroke(StrokeColor, StrokeWidth * 2));
        canvas.RestoreToCount(state);
    }

    private void Forget()
    {
        _path?.Dispose();
        _gradient?.Dispose();
        _blur?.Dispose();
        (_path, _gradient, _blur) = (null, null, null);
    }
}

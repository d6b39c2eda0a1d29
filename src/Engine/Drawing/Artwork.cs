namespace Solvira.Engine;

/// <summary>
/// A drawing that is painted once in pixels of the screen and then shown as a picture: sharp at any size, and cheap
/// however much there is in it.
/// </summary>
public abstract class Artwork : Graphic
{
    private SKImage? _picture;
    private Vector2 _size;
    private float _scale;

    /// <summary>How far the drawing reaches beyond the node.</summary>
    protected virtual float Bleed => 0;

    /// <summary>Paints onto an empty canvas whose origin is the node's upper left corner.</summary>
    protected abstract void Paint(SKCanvas canvas, Vector2 size);

    /// <summary>Changes a setting on which the drawing depends.</summary>
    protected void Repaint<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        Set(ref field, value);
        Forget();
    }

    protected internal override void Draw(Painter painter)
    {
        if (painter.Size.X <= 0 || painter.Size.Y <= 0)
            return;
        if (_picture == null || _size != painter.Size || _scale != painter.PixelScale)
            Build(painter);
        int state = painter.Canvas.Save();
        var area = SKRect.Create(-Bleed, -Bleed, _picture!.Width / _scale, _picture.Height / _scale);
        SKMatrix total = painter.Canvas.TotalMatrix;
        bool exact = total.ScaleX == _scale && total.SkewX == 0;
        if (exact)
            painter.SnapToPixels(new Vector2(-Bleed));
        painter.Canvas.DrawImage(_picture, area, exact ? Painter.Exact : Painter.Smooth, painter.Fade(painter.Opacity));
        painter.Canvas.RestoreToCount(state);
    }

    protected override void Destroyed() => Forget();

    private void Build(Painter painter)
    {
        Forget();
        (_size, _scale) = (painter.Size, painter.PixelScale);
        Vector2 pixels = (_size + new Vector2(2 * Bleed)) * _scale;
        using SKSurface surface = SKSurface.Create(new SKImageInfo((int)MathF.Ceiling(pixels.X), (int)MathF.Ceiling(pixels.Y), SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        surface.Canvas.Scale(_scale);
        surface.Canvas.Translate(Bleed, Bleed);
        Paint(surface.Canvas, _size);
        _picture = surface.Snapshot();
    }

    private void Forget()
    {
        _picture?.Dispose();
        _picture = null;
    }
}

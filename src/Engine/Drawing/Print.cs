namespace Solvira.Engine;

/// <summary>
/// A picture in the pixels of the screen, made when it has stood still for some frames. Without a graphics card
/// copying pixels costs a sixth of scaling them anew.
/// </summary>
internal sealed class Print
{
    /// <summary>A picture that moves now and then must not be printed for every rest.</summary>
    private const int Patience = 4;

    private readonly SKPaint _paint = new();
    private State _state;
    private int _rested;
    private SKImage? _pixels;
    private SKPointI _corner;

    /// <summary>Draws a sprite, or a part of it that is given in its pixels, into an area. A paint with a filter tints it.</summary>
    public void Draw(Painter painter, Sprite sprite, SKRect area, SKPaint paint, SKRect? part = null)
    {
        var state = new State(painter.Canvas.TotalMatrix, sprite, area, part, paint.ColorFilter);
        if (state != _state)
        {
            Drop();
            _state = state;
        }

        if (_pixels == null && ++_rested >= Patience && painter.Canvas.Context == null && state.Screen is { SkewX: 0, SkewY: 0 })
            Make(painter, paint);
        if (_pixels == null)
            painter.DrawSprite(sprite, area, paint, part);
        else
            Copy(painter.Canvas, _pixels, paint.Color);
    }

    public void Drop()
    {
        _pixels?.Dispose();
        _pixels = null;
        _rested = 0;
        _state = default;
    }

    private void Copy(SKCanvas canvas, SKImage pixels, SKColor color)
    {
        _paint.Color = color;
        int state = canvas.Save();
        canvas.ResetMatrix();
        canvas.DrawImage(pixels, _corner.X, _corner.Y, new SKSamplingOptions(SKFilterMode.Nearest), _paint);
        canvas.RestoreToCount(state);
    }

    private void Make(Painter painter, SKPaint paint)
    {
        (SKMatrix screen, Sprite? sprite, SKRect area, SKRect? part, _) = _state;
        SKRect mapped = screen.MapRect(area);
        SKRectI bounds = SKRectI.Ceiling(mapped, true);
        // What hides all behind it, as places do, is copied without looking at its pixels.
        SKAlphaType alpha = sprite!.IsOpaque && mapped == bounds ? SKAlphaType.Opaque : SKAlphaType.Premul;
        using SKSurface? surface = SKSurface.Create(new SKImageInfo(bounds.Width, bounds.Height, SKImageInfo.PlatformColorType, alpha));
        if (surface == null)
            return;
        _corner = bounds.Location;
        surface.Canvas.Translate(-_corner.X, -_corner.Y);
        surface.Canvas.Concat(in screen);
        (SKCanvas canvas, SKColor color) = (painter.Canvas, paint.Color);
        (painter.Canvas, paint.Color) = (surface.Canvas, SKColors.White);
        painter.DrawSprite(sprite, area, paint, part);
        (painter.Canvas, paint.Color) = (canvas, color);
        _pixels = surface.Snapshot();
    }

    private readonly record struct State(SKMatrix Screen, Sprite? Sprite, SKRect Area, SKRect? Part, SKColorFilter? Tint);
}

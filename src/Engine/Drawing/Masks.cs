/*
 * Limits where children show: Mask narrows the canvas's clip before they draw, while PictureMask
 * gathers them in a layer and cuts it by the sprite's alpha once they are drawn.
 */
namespace Solvira.Engine;

/// <summary>Shows the children only inside the node's rectangle, which may have round corners.</summary>
public sealed class Mask : Component
{
    private readonly SKRoundRect _shape = new();

    public float Radius
    {
        get;
        set
        {
            field = value;
            Invalidate();
        }
    }

    protected internal override bool ClipsChildren => true;

    protected internal override void ClipCanvas(Painter painter)
    {
        if (Radius == 0)
        {
            base.ClipCanvas(painter);
            return;
        }

        // One shape is refilled on each call, so rounding allocates no new one.
        _shape.SetRect(painter.Rectangle, Radius, Radius);
        painter.Canvas.ClipRoundRect(_shape, antialias: true);
    }
}

/// <summary>Shows the children only where a picture is, as strongly as it is.</summary>
public sealed class PictureMask(Sprite? sprite = null) : Component
{
    private readonly SKPaint _cut = new() { BlendMode = SKBlendMode.DstIn };

    public Sprite? Sprite
    {
        get;
        set
        {
            field = value;
            Invalidate();
        }
    } = sprite;

    protected internal override bool ClipsChildren => true;

    protected internal override void ClipCanvas(Painter painter)
    {
        base.ClipCanvas(painter);
        // EndClip closes this layer under the same test, so Sprite must not turn to or from null
        // in between.
        if (Sprite != null)
            painter.Canvas.SaveLayer();
    }

    protected internal override void EndClip(Painter painter)
    {
        if (Sprite == null)
            return;
        // Multiplies the layer by the sprite's alpha, so half alpha leaves children at half
        // strength. It must precede Restore, which merges the layer into the canvas.
        painter.Canvas.DrawImage(Sprite.Image, painter.Rectangle, Painter.Smooth, _cut);
        painter.Canvas.Restore();
    }
}

namespace Solvira.Engine;

/// <summary>How a picture takes the room of its node.</summary>
public enum PictureFit
{
    /// <summary>Fills the rectangle, whatever its shape.</summary>
    Stretch,

    /// <summary>As large as fits, in its own proportions.</summary>
    Inside,

    /// <summary>Covers the rectangle in its own proportions; what is too much is cut off.</summary>
    Cover,

    /// <summary>Keeps its corners and stretches what lies between the borders.</summary>
    Sliced,

    /// <summary>Repeats at its own size, from the lower left.</summary>
    Tiled,
}

/// <summary>Where a picture that shows only in part begins.</summary>
public enum FillFrom
{
    Left,
    Right,
    Bottom,
    Top,

    /// <summary>Around the middle like the hand of a clock, from the top.</summary>
    Clockwise,
    CounterClockwise,
}

/// <summary>Shows a sprite. Its colour tints it.</summary>
public sealed class Picture : Graphic
{
    private readonly SKPaint _paint = new() { IsAntialias = true };
    private readonly Print _print = new();
    private SKColor _tint = SKColors.White;
    private SKShader? _tiles;
    private Wedge? _wedge;

    public Picture(Sprite? sprite = null) => Sprite = sprite;

    public Sprite? Sprite
    {
        get;
        set
        {
            Set(ref field, value);
            DropTiles();
        }
    }

    public PictureFit Fit { get; set => Set(ref field, value); }

    public bool FlipX { get; set => Set(ref field, value); }

    public bool FlipY { get; set => Set(ref field, value); }

    /// <summary>How much of the picture shows, from 0 to 1.</summary>
    public float FillAmount { get; set => Set(ref field, Math.Clamp(value, 0, 1)); } = 1;

    public FillFrom FillFrom { get; set => Set(ref field, value); }

    /// <summary>Gives the node the sprite's own size.</summary>
    public void SetNativeSize()
    {
        if (Sprite == null)
            return;
        Node.SetWidth(Sprite.Size.X);
        Node.SetHeight(Sprite.Size.Y);
    }

    protected internal override void Draw(Painter painter)
    {
        if (Sprite is not { } sprite || FillAmount == 0)
            return;
        SKCanvas canvas = painter.Canvas;
        int state = canvas.Save();
        if (FlipX || FlipY)
            canvas.Scale(FlipX ? -1 : 1, FlipY ? -1 : 1, painter.Size.X / 2, painter.Size.Y / 2);
        SKRect area = Fit == PictureFit.Inside ? Inside(sprite, painter.Size) : painter.Rectangle;
        if (FillAmount < 1)
            ClipFilled(canvas, area);
        Paint(painter, sprite, area, TintedPaint(painter));
        canvas.RestoreToCount(state);
    }

    protected override void OnDisabled() => _print.Drop();

    protected override void Destroyed() => DropTiles();

    private void Paint(Painter painter, Sprite sprite, SKRect area, SKPaint paint)
    {
        switch (Fit)
        {
            case PictureFit.Sliced:
                painter.DrawSliced(sprite.Image, sprite.Borders, area, sprite.PixelsPerUnit, Painter.Smooth, paint);
                break;
            case PictureFit.Tiled:
                PaintTiled(painter.Canvas, sprite, area, paint);
                break;
            case PictureFit.Cover:
                _print.Draw(painter, sprite, area, paint, Covering(sprite, area));
                break;
            default:
                _print.Draw(painter, sprite, area, paint);
                break;
        }
    }

    private static SKRect Inside(Sprite sprite, Vector2 room)
    {
        Vector2 size = sprite.PixelSize * MathF.Min(room.X / sprite.PixelSize.X, room.Y / sprite.PixelSize.Y);
        return SKRect.Create((room.X - size.X) / 2, (room.Y - size.Y) / 2, size.X, size.Y);
    }

    /// <summary>The part of the sprite that shows when it covers an area.</summary>
    private static SKRect Covering(Sprite sprite, SKRect area)
    {
        Vector2 size = new Vector2(area.Width, area.Height) / MathF.Max(area.Width / sprite.PixelSize.X, area.Height / sprite.PixelSize.Y);
        Vector2 corner = (sprite.PixelSize - size) / 2;
        return SKRect.Create(corner.X, corner.Y, size.X, size.Y);
    }

    private void PaintTiled(SKCanvas canvas, Sprite sprite, SKRect area, SKPaint paint)
    {
        _tiles ??= sprite.Image.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, Painter.Smooth, SKMatrix.CreateScale(1 / sprite.PixelsPerUnit, 1 / sprite.PixelsPerUnit));
        canvas.Translate(area.Left, area.Bottom);
        paint.Shader = _tiles;
        canvas.DrawRect(0, -area.Height, area.Width, area.Height, paint);
        paint.Shader = null;
    }

    private void ClipFilled(SKCanvas canvas, SKRect area)
    {
        if (FillFrom >= FillFrom.Clockwise)
        {
            canvas.ClipPath((_wedge ??= new Wedge()).Of(area, FillFrom == FillFrom.Clockwise ? FillAmount : -FillAmount), antialias: true);
            return;
        }

        SKRect shown = area;
        if (FillFrom == FillFrom.Left)
            shown.Right = area.Left + area.Width * FillAmount;
        else if (FillFrom == FillFrom.Right)
            shown.Left = area.Right - area.Width * FillAmount;
        else if (FillFrom == FillFrom.Bottom)
            shown.Top = area.Bottom - area.Height * FillAmount;
        else
            shown.Bottom = area.Top + area.Height * FillAmount;
        canvas.ClipRect(shown, antialias: true);
    }

    private SKPaint TintedPaint(Painter painter)
    {
        SKColor tint = Color.WithAlpha(255);
        if (tint != _tint)
        {
            _tint = tint;
            _paint.ColorFilter?.Dispose();
            _paint.ColorFilter = tint == SKColors.White ? null : SKColorFilter.CreateBlendMode(tint, SKBlendMode.Modulate);
        }

        _paint.Color = painter.Shade(SKColors.White.WithAlpha(Color.Alpha));
        return _paint;
    }

    private void DropTiles()
    {
        _tiles?.Dispose();
        _tiles = null;
    }

    /// <summary>The part of a rectangle that the hand of a clock has passed.</summary>
    private sealed class Wedge
    {
        private SKPath? _path;
        private SKRect _area;
        private float _amount;

        public SKPath Of(SKRect area, float amount)
        {
            if (_path != null && _area == area && _amount == amount)
                return _path;
            _path?.Dispose();
            (_area, _amount) = (area, amount);
            using var builder = new SKPathBuilder();
            builder.MoveTo(area.MidX, area.MidY);
            // The circle reaches beyond the corners, so that the rectangle alone limits the picture.
            float reach = area.Width + area.Height;
            builder.ArcTo(new SKRect(area.MidX - reach, area.MidY - reach, area.MidX + reach, area.MidY + reach), -90, 360 * amount, false);
            builder.Close();
            return _path = builder.Detach();
        }
    }
}

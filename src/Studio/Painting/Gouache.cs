using System.Runtime.InteropServices;

namespace Solvira.Studio.Painting;

/// <summary>
/// The paint box for people, animals and things: flat shapes with planes of light and shadow and the dry edges of a
/// brush. Light comes from the upper left, also where the canvas is mirrored.
/// </summary>
internal sealed class Gouache(SKCanvas canvas)
{
    /// <summary>What a shadow leaves of a colour depends on the colour, so it is a thin dark glaze.</summary>
    private static readonly SKColor Shadow = new(36, 8, 32, 132);

    private readonly List<SKBitmap> _sheets = [];
    private SKMatrix _ground = SKMatrix.Identity;

    public SKCanvas Canvas { get; private set; } = canvas;

    /// <summary>Smooth edges between light and shade, for china and paper that one sees from near.</summary>
    public bool IsFine { get; set; }

    /// <summary>1, or -1 while painting mirrored: the direction in which shadows fall.</summary>
    public float Side
    {
        get
        {
            SKMatrix view = Canvas.TotalMatrix;
            return view.ScaleX * view.ScaleY - view.SkewX * view.SkewY < 0 ? -1 : 1;
        }
    }

    /// <summary>
    /// Goes on painting on another sheet. What lies below still catches its shadows, but they stay on the new sheet and
    /// move with it.
    /// </summary>
    public void ContinueOn(SKBitmap sheet)
    {
        SKMatrix now = Canvas.TotalMatrix;
        if (Canvas.SaveCount == 1)
            _ground = now;
        int depth = Canvas.SaveCount;
        Canvas = new(sheet);
        Canvas.SetMatrix(in _ground);
        if (depth > 1)
        {
            Canvas.Save();
            Canvas.SetMatrix(in now);
        }

        _sheets.Add(sheet);
    }

    /// <summary>A flat, crisp shape.</summary>
    public void Fill(SKPath shape, SKColor color)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = color };
        Canvas.DrawPath(shape, paint);
    }

    /// <summary>A hole through everything painted so far.</summary>
    public void Cut(SKPath shape)
    {
        using var paint = new SKPaint { IsAntialias = true, BlendMode = SKBlendMode.DstOut };
        Canvas.DrawPath(shape, paint);
    }

    /// <summary>A shape with the edge of a brush.</summary>
    public void Brush(SKPath shape, SKColor color, Bristles bristles) =>
        Lay(shape, color, bristles.Soft, bristles.Around, false, mask => DryBrush.Dry(mask, bristles, Side));

    /// <summary>Brushed lines or wedges, each <c>x,y,radius x,y,radius</c>, parted by ";": folds, locks, highlights.</summary>
    public void Strokes(string lines, SKColor color, Bristles bristles, Fitting? fit = null)
    {
        foreach (string line in lines.Split(';'))
        {
            MeasuredPoint[] points = MeasuredPoint.Read(line);
            SKPoint way = points[^1].Place - points[0].Place;
            using SKPath stroke = Curves.Tube(points, fit);
            Brush(stroke, color, bristles with { Angle = MathF.Atan2(way.Y, way.X) * 180 / MathF.PI });
        }
    }

    /// <summary>A shadow thrown on whatever is already painted, never on the empty background.</summary>
    public void Cast(SKPath shape, float x, float y, float soft = 4)
    {
        using SKPath shadow = shape.Moved(x * Side, y);
        Lay(shadow, Shadow, soft, false, true, mask => DryBrush.Dry(mask, IsFine ? new(soft, 0, 80, 1) : new(soft, .15f, 80, .15f), Side));
    }

    /// <summary>
    /// A body of colour with its own volume: a dark crescent away from the light, a light edge toward it, the streaks of
    /// a broad brush. What <paramref name="inside"/> paints ends at the shape's edge.
    /// </summary>
    public void Form(SKPath shape, SKColor color, Volume volume, Action? inside = null)
    {
        Ground(shape, color, volume.Deep ?? color.Shadowed(.22f));
        if (volume.Streaks > 0 && shape.Bounds.Width > 12)
            Lay(shape, color.Shadowed(.45f).Faded(IsFine ? volume.Streaks * .2f : volume.Streaks), 0, false, false, mask => DryBrush.Comb(mask, volume.Angle * Side));
        if (volume.Depth <= 0 && inside == null)
            return;
        Inside(shape, () =>
        {
            if (volume.Depth > 0)
                Round(shape, color, volume);
            inside?.Invoke();
        });
    }

    /// <summary>What is painted inside ends at the edge of the shape.</summary>
    public void Inside(SKPath shape, Action paint)
    {
        Canvas.Save();
        Canvas.ClipPath(shape, antialias: true);
        paint();
        Canvas.Restore();
    }

    /// <summary>What is painted lands only where there is paint already: straps end at the edge of the body.</summary>
    public void Onto(Action paint)
    {
        using var layer = new SKPaint { BlendMode = SKBlendMode.SrcATop };
        Canvas.SaveLayer(layer);
        paint();
        Canvas.Restore();
    }

    /// <summary>
    /// The flat colour, a little lighter toward the light. It is mixed on a small sheet, of which the shape takes whole squares:
    /// that is five times as fast as a slanted gradient, and nobody sees a step.
    /// </summary>
    private void Ground(SKPath path, SKColor color, SKColor deep)
    {
        const int step = 4;
        SKRect bounds = path.Bounds;
        float near = Side > 0 ? bounds.Left : bounds.Right;
        SKMatrix view = Canvas.TotalMatrix;
        using var shape = new SKPath(path);
        shape.Transform(view);
        SKRectI box = SKRectI.Intersect(Canvas.DeviceClipBounds, SKRectI.Ceiling(shape.Bounds));
        if (box.Width < 1 || box.Height < 1)
            return;

        using SKShader fall = SKShader.CreateLinearGradient(new(near, bounds.Top), new(near + bounds.Width * .55f * Side, bounds.Bottom),
            [color.Lit(.22f), color, deep], [0, .45f, 1], SKShaderTileMode.Clamp);
        using SKBitmap mixed = Pictures.Compose(box.Width / step + 1, box.Height / step + 1, SKColors.Transparent, small =>
        {
            using var paint = new SKPaint { Shader = fall };
            small.Scale(1f / step);
            small.Translate(-box.Left, -box.Top);
            small.Concat(in view);
            small.DrawPaint(paint);
        });
        using SKShader squares = mixed.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, SKSamplingOptions.Default,
            SKMatrix.CreateTranslation(box.Left, box.Top).PreConcat(SKMatrix.CreateScale(step, step)));
        using var ink = new SKPaint { IsAntialias = true, Shader = squares };
        Canvas.Save();
        Canvas.ResetMatrix();
        Canvas.DrawPath(shape, ink);
        Canvas.Restore();
    }

    private void Round(SKPath shape, SKColor color, Volume volume)
    {
        float depth = volume.Depth;
        using SKPath lit = shape.Moved(-depth * Side, -depth * .35f);
        if (IsFine)
        {
            Brush(lit, color.Shadowed(volume.Shade), new(depth * .7f, .08f, volume.Angle, .9f) { Around = true });
            using SKPath edge = shape.Moved(depth * .30f * Side, depth * .22f);
            Brush(edge, color.Lit(volume.Light), new(depth * .3f, .08f, volume.Angle, .8f) { Around = true });
            return;
        }

        Brush(lit, color.Shadowed(volume.Shade), new(depth * .28f, .55f, volume.Angle, .2f) { Around = true });
        if (volume.Light <= 0)
            return;
        using SKPath rest = shape.Moved(depth * .30f * Side, depth * .22f);
        Brush(rest, color.Lit(volume.Light), new(depth * .12f, .75f, volume.Angle, .2f) { Around = true });
    }

    /// <summary>The shape becomes a mask, the mask is treated, then the colour is laid through it.</summary>
    private void Lay(SKPath path, SKColor color, float soft, bool around, bool cast, Action<Mask> treat)
    {
        SKMatrix view = Canvas.TotalMatrix;
        soft *= MathF.Sqrt(MathF.Abs(view.ScaleX * view.ScaleY - view.SkewX * view.SkewY));
        using var shape = new SKPath(path);
        shape.Transform(view);
        SKRectI box = Canvas.DeviceClipBounds;
        if (!around)
        {
            SKRect reach = shape.Bounds;
            reach.Inflate(soft * 2.5f + 2, soft * 2.5f + 2);
            box = SKRectI.Intersect(box, SKRectI.Ceiling(reach));
        }

        if (box.Width < 1 || box.Height < 1)
            return;

        using SKBitmap sheet = Pictures.Sheet(box.Width, box.Height);
        using (var paper = new SKCanvas(sheet))
        using (SKMaskFilter? blur = soft > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, soft) : null)
        using (var ink = new SKPaint { IsAntialias = true, MaskFilter = blur })
        {
            paper.Translate(-box.Left, -box.Top);
            paper.DrawPath(shape, ink);
        }

        Span<uint> inks = stackalloc uint[256];
        Dilute(color, inks);
        treat(new(MemoryMarshal.Cast<byte, uint>(sheet.GetPixelSpan()), box, inks));
        using SKImage image = SKImage.FromPixels(sheet.Info, sheet.GetPixels(), sheet.RowBytes);
        Canvas.Save();
        Canvas.ResetMatrix();
        if (cast)
            LayOnPaint(image, box);
        else
            LayOver(image, box, SKBlendMode.SrcOver);
        Canvas.Restore();
    }

    /// <summary>The colour as pixels, for each share that it covers.</summary>
    private static void Dilute(SKColor color, Span<uint> inks)
    {
        for (int cover = 0; cover < inks.Length; cover++)
        {
            float alpha = cover / 255f * color.Alpha;
            inks[cover] = Part(color.Blue, Pictures.BlueFirst ? 0 : 16) | Part(color.Green, 8) | Part(color.Red, Pictures.BlueFirst ? 16 : 0) | (uint)(alpha + .5f) << 24;

            uint Part(byte value, int shift) => (uint)(value / 255f * alpha + .5f) << shift;
        }
    }

    private void LayOver(SKImage ink, SKRectI box, SKBlendMode mode)
    {
        using var paint = new SKPaint { BlendMode = mode };
        Canvas.DrawImage(ink, box.Left, box.Top, SKSamplingOptions.Default, paint);
    }

    private void LayOnPaint(SKImage ink, SKRectI box)
    {
        if (_sheets.Count < 2)
        {
            LayOver(ink, box, SKBlendMode.SrcATop);
            return;
        }

        Canvas.ClipRect(box);
        Canvas.SaveLayer();
        foreach (SKBitmap sheet in _sheets)
        {
            using SKImage painted = SKImage.FromPixels(sheet.Info, sheet.GetPixels());
            Canvas.DrawImage(painted, 0, 0, SKSamplingOptions.Default);
        }

        LayOver(ink, box, SKBlendMode.SrcIn);
        Canvas.Restore();
    }
}

/// <summary>How a brush leaves its edge.</summary>
/// <param name="Soft">How far the edge reaches.</param>
/// <param name="Rough">How dry the brush is, 0 to 1.</param>
/// <param name="Angle">The direction of its hairs in degrees.</param>
/// <param name="Blend">From 0 (crisp) to 1 (airy).</param>
internal readonly record struct Bristles(float Soft = 6, float Rough = .5f, float Angle = 60, float Blend = .12f)
{
    /// <summary>Paints everything but the shape.</summary>
    public bool Around { get; init; }
}

/// <summary>How round a form looks.</summary>
/// <param name="Depth">Width of the shadow along the edge away from the light; 0 is flat.</param>
/// <param name="Angle">The direction of the brush in degrees.</param>
internal readonly record struct Volume(float Depth = 26, float Angle = 70)
{
    public float Shade { get; init; } = .55f;

    public float Light { get; init; } = .5f;

    public float Streaks { get; init; } = .3f;

    /// <summary>The colour at the end away from the light, where it isn't simply the colour in shadow.</summary>
    public SKColor? Deep { get; init; }
}

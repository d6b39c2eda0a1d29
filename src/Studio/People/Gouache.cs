
namespace Solvira.Studio.People;

/// <summary>The light of a place, laid over a finished figure. Near and Far multiply the colours at the upper left and the lower right.</summary>
internal record Lighting
{
    public float[] Near { get; init; } = [1.04f, 1.03f, 1]; public float[] Far { get; init; } = [.84f, .83f, .92f];
    public float[] Rim { get; init; } = [1, .88f,
        .72f]; public float RimStrength { get; init; } = .55f; public float RimWidth { get; init; } = 4.5f;
    /// <summary>How much darker the dark parts turn, 0 to 1.</summary>
    public float Depth { get; init; }
}

/// <summary>The paint box: flat gouache shapes, dry-brush shadows and lights. Light comes from the upper left, also where the canvas is mirrored.</summary>
internal sealed class Gouache(SKCanvas canvas)
{
    private SKCanvas canvas = canvas;
    private SKMatrix ground = SKMatrix.Identity;
    private readonly List<SKBitmap> below = [];
    public SKCanvas Canvas => canvas;
    /// <summary>1, or -1 while painting mirrored: the direction in which shadows fall.</summary>
    public float Side => canvas.TotalMatrix is var m && m.ScaleX * m.ScaleY - m.SkewX * m.SkewY < 0 ? -1 : 1;

    /// <summary>Goes on painting on another sheet. What lies below still catches its shadows, but they stay on the new sheet and move with it.</summary>
    public void Next(SKBitmap sheet)
    {
        var now = canvas.TotalMatrix;
        if (canvas.SaveCount == 1)
            ground = now;
        int depth = canvas.SaveCount;
        canvas = new SKCanvas(sheet);
        canvas.SetMatrix(in ground);
        if (depth > 1)
        {
            canvas.Save();
            canvas.SetMatrix(in now);
        }

        below.Add(sheet);
    }

    // ---------- colours ----------
    public static SKColor Mix(SKColor a, SKColor b, float t) => new(
        Step(a.Red, b.Red, t), Step(a.Green, b.Green, t), Step(a.Blue, b.Blue, t), a.Alpha);
    private static byte Step(byte a, byte b, float t) => (byte)Math.Clamp(a + (b - a) * t, 0, 255);
    private static SKColor Times(SKColor c, float r, float g, float b) =>
        new((byte)Math.Min(255, c.Red * r), (byte)Math.Min(255, c.Green * g), (byte)Math.Min(255, c.Blue * b), c.Alpha);
    /// <summary>Shadows drift to violet, lights to warm cream: this keeps every palette in one family.</summary>
    public static SKColor Dark(SKColor c, float k = 1) => Mix(c, Times(c, .60f, .55f, .70f), k);
    public static SKColor Light(SKColor c, float k = 1)
    {
        float room = Math.Min(1, 255f / Math.Max(1,
            Math.Max(c.Red * 1.22f, c.Green * 1.18f)));     // pale colours keep their hue instead of clipping to yellow
        return Mix(c, Mix(Times(c, 1.22f * room, 1.18f * room, 1.10f * room), new(255, 240, 212), .22f + (1 - room) * 1.6f),
            Math.Min(1.2f, k));
    }

    // ---------- paint ----------
    public void Fill(SKPath path, SKColor color)
    {
        using var p = new SKPaint { IsAntialias = true, Color = color };
        canvas.DrawPath(path, p);
    }

    /// <summary>A brushed shape: its edge is blurred, then broken up by streaky noise. soft = how far the edge reaches, rough = how dry the brush is, blend = 0 crisp .. 1 airy.
    /// With "around" the brush paints everything but the shape.</summary>
    public void Brush(SKPath path, SKColor color, float soft = 6, float rough = .5f, float angle = 60, float blend = .12f,
        bool around = false) =>
        Lay(path, color, soft, around, false, (mask, stride, box) =>
            Noise.Dry(mask, stride, box, rough, angle * Side, Math.Max(.04f, blend * .5f), around));

    /// <summary>Brushed lines or wedges, "x,y,r x,y,r" each, parted by ";" - folds, locks, highlights.</summary>
    public void Strokes(string lines, SKColor color, float soft = 3, float rough = .5f, float blend = .15f, Func<float, float, float,
        SKPoint>? map = null)
    {
        foreach (var line in lines.Split(';'))
        {
            var p = Geo.Parse(line);
            float angle = MathF.Atan2(p[^1].Y - p[0].Y, p[^1].X - p[0].X) * 57.3f;   // the hairs of the brush follow the stroke
            Brush(Geo.Tube(line, map), color, soft, rough, angle, blend);
        }
    }

    /// <summary>A shadow thrown on whatever is already painted, never on the empty background.</summary>
    public void Cast(SKPath path, float dx, float dy, SKColor color, float soft = 4, float rough = .15f)
    {
        using var p = path.Moved(dx * Side, dy);
        Lay(p, color, soft, false, true, (mask, stride, box) => Noise.Dry(mask, stride, box, rough, 80 * Side, .075f, false));
    }

    private delegate void Treatment(Span<byte> mask, int stride, SKRectI box);

    /// <summary>The shape becomes a mask, the mask is treated, then the colour is laid through it.</summary>
    private void Lay(SKPath path, SKColor color, float soft, bool around, bool cast, Treatment treat)
    {
        var view = canvas.TotalMatrix;
        soft *= MathF.Sqrt(MathF.Abs(view.ScaleX * view.ScaleY - view.SkewX * view.SkewY));
        using var shape = new SKPath(path);
        shape.Transform(view);
        var box = canvas.DeviceClipBounds;
        if (!around)
        {
            var b = shape.Bounds;
            b.Inflate(soft * 2.5f + 2, soft * 2.5f + 2);
            box = SKRectI.Intersect(box, SKRectI.Ceiling(b));
        }

        if (box.Width < 1 || box.Height < 1)
            return;

        using var mask = new SKBitmap(new SKImageInfo(box.Width, box.Height, SKColorType.Alpha8, SKAlphaType.Premul));
        using (var paper = new SKCanvas(mask))
        using (var blur = soft > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, soft) : null)
        using (var ink = new SKPaint { IsAntialias = true, MaskFilter = blur })
        {
            paper.Translate(-box.Left, -box.Top);
            paper.DrawPath(shape, ink);
        }

        treat(mask.GetPixelSpan(), mask.RowBytes, box);
        using var image = SKImage.FromPixels(mask.Info, mask.GetPixels(), mask.RowBytes);
        using var paint = new SKPaint
        {
            Color = color,
            BlendMode = !cast ? SKBlendMode.SrcOver : below.Count > 1 ? SKBlendMode.SrcIn
            : SKBlendMode.SrcATop
        };
        canvas.Save();
        canvas.ResetMatrix();
        if (cast && below.Count > 1)        // only where some sheet has paint
        {
            canvas.ClipRect(box);
            canvas.SaveLayer();
            foreach (var sheet in below)
            {
                using var paper = SKImage.FromPixels(sheet.Info, sheet.GetPixels());
                canvas.DrawImage(paper, 0, 0, SKSamplingOptions.Default);
            }
        }

        canvas.DrawImage(image, box.Left, box.Top, SKSamplingOptions.Default, paint);
        if (cast && below.Count > 1)
            canvas.Restore();
        canvas.Restore();
    }

    /// <summary>A body of colour with its own volume: gradient, dark crescent away from the light, light edge toward it, streaks along the brush; then whatever "inside" paints stays clipped to the shape.</summary>
    public void Part(SKPath path, SKColor color, float volume = 26, float angle = 70, Action? inside = null, float shade = .55f,
        float lift = .5f, float streaks = .3f, SKColor? deep = null)
    {
        var r = path.Bounds;
        float near = Side > 0 ? r.Left : r.Right;
        using (var fall = SKShader.CreateLinearGradient(new(near, r.Top), new(near + r.Width * .55f * Side, r.Bottom),
            [Light(color, .22f), color, deep ?? Dark(color, .22f)], [0, .45f, 1], SKShaderTileMode.Clamp))
        using (var p = new SKPaint { IsAntialias = true, Shader = fall })
            canvas.DrawPath(path, p);
        if (streaks > 0 && r.Width > 12)
            Lay(path, Dark(color, .45f).WithAlpha((byte)(255 * streaks)), 0, false, false, (mask, stride, box) =>
                Noise.Comb(mask, stride, box, angle * Side));
        if (volume <= 0 && inside == null)
            return;
        Inside(path, () =>
        {
            if (volume > 0)
            {
                using (var lit = path.Moved(-volume * Side, -volume * .35f))
                    Brush(lit, Dark(color, shade), volume * .28f, .55f, angle, .2f, around: true);
                if (lift > 0)
                    using (var rest = path.Moved(volume * .30f * Side, volume * .22f))
                        Brush(rest, Light(color, lift), volume * .12f, .75f, angle, .2f, around: true);
            }

            inside?.Invoke();
        });
    }

    public void Inside(SKPath path, Action paint)
    {
        canvas.Save();
        canvas.ClipPath(path, antialias: true);
        paint();
        canvas.Restore();
    }

    /// <summary>Everything painted inside lands only where there is paint already: straps end at the edge of the body.</summary>
    public void Onto(Action paint)
    {
        using var p = new SKPaint { BlendMode = SKBlendMode.SrcATop };
        canvas.SaveLayer(p);
        paint();
        canvas.Restore();
    }

    /// <summary>Last pass over the finished figure: hand-cut wobble, pigment clouds, paper grain, the light of the place. A layer takes its rim from the outline of the whole.</summary>
    public static SKBitmap Finish(SKBitmap figure, Lighting light, SKBitmap? whole = null)
    {
        int w = figure.Width, h = figure.Height;
        var done = new SKBitmap(figure.Info);
        var from = Pixels(figure);
        var to = System.Runtime.InteropServices.MemoryMarshal.Cast<byte, uint>(done.GetPixelSpan());
        byte[] cloud = Noise.Cloud, grain = Noise.Grain;
        static int At(float x, float y) => ((int)y & 511) << 9 | (int)x & 511;
        // light from behind creeps around the right edge and fades inward: where a blurred outline falls off toward the right
        using var outline = new SKBitmap(new SKImageInfo(w / 2, h / 2, SKColorType.Alpha8, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(outline))
        using (var blur = SKImageFilter.CreateBlur(light.RimWidth / 4, light.RimWidth / 4))
        using (var paint = new SKPaint { ImageFilter = blur })
        using (var image = SKImage.FromPixels(new((whole ?? figure).Info, (whole ?? figure).GetPixels())))
            canvas.DrawImage(image, new SKRect(0, 0, w / 2, h / 2), new SKSamplingOptions(SKFilterMode.Linear), paint);
        var near = outline.GetPixelSpan();
        int half = outline.RowBytes, step = (int)light.RimWidth / 3;
        for (int y = 0; y < h; y++)
        {
            int left = w, right = -1;                                       // only where there is paint
            for (int i = Math.Max(0, y - 2); i <= Math.Min(h - 1, y + 2); i++)
            {
                var line = from.Slice(i * w, w);
                int a = line.IndexOfAnyExcept(0u);
                if (a >= 0)
                {
                    left = Math.Min(left, a);
                    right = Math.Max(right, line.LastIndexOfAnyExcept(0u));
                }
            }

            for (int x = Math.Max(2, left - 2); x <= Math.Min(w - 3, right + 2); x++)
            {
                float qx = x + (cloud[At(x * 1.7f, y * 1.7f)] - 128) * .0118f, qy = y
                    + (cloud[At(x * 1.7f + 170, y * 1.7f + 90)] - 128) * .0118f;
                qy = Math.Clamp(qy, 0, h - 1.01f);
                int ix = (int)qx, iy = (int)qy, fx = (int)((qx - ix) * 256), fy = (int)((qy - iy) * 256), at = iy * w + ix;
                uint p = from[at], q = from[at + 1], r = from[at + w], s = from[at + w + 1];
                if ((p | q | r | s) == 0)
                    continue;
                float Channel(int shift)
                {
                    int top = (int)(p >> shift & 255) * (256 - fx) + (int)(q >> shift & 255) * fx,
                        low = (int)(r >> shift & 255) * (256 - fx) + (int)(s >> shift & 255) * fx;
                    return (top * (256 - fy) + low * fy) * (1 / 65536f);
                }

                float alpha = Channel(24), red = Channel(0), green = Channel(8), blue = Channel(16);
                float far = Math.Clamp((x * .3f + y * .7f - 300) * (1 / 1050f), 0, 1);
                far *= far * (3 - 2 * far);
                float v = 1 + (grain[At(x * .9f, y * .9f)] - 128) * .0003f + (cloud[At(x * .8f, y * .8f)] - 128) * .00028f;
                v *= 1 - light.Depth * (1 - (red * .3f + green * .6f + blue * .1f) / Math.Max(1, alpha));
                int row = Math.Min(h / 2 - 1, iy / 2) * half;
                float rim = (near[row + Math.Max(0, ix / 2 - step)] - near[row + Math.Min(w / 2 - 1, ix / 2 + step)]) / 190f;
                rim = rim < .05f ? 0 : Math.Min(1, rim) * light.RimStrength * Math.Clamp((cloud[At(x * .6f, y * .6f)] - 20) * .008f, 0, 1);
                uint Mixed(float c, int i)
                {
                    c *= v * (light.Near[i] + (light.Far[i] - light.Near[i]) * far);
                    c += (alpha - c) * light.Rim[i] * rim;
                    return (uint)Math.Clamp(c, 0, alpha);
                }

                to[y * w + x] = Mixed(red, 0) | Mixed(green, 1) << 8 | Mixed(blue, 2) << 16 | (uint)alpha << 24;
            }
        }

        return done;
        static ReadOnlySpan<uint> Pixels(SKBitmap b) => System.Runtime.InteropServices.MemoryMarshal.Cast<byte, uint>(b.GetPixelSpan());
    }
}

/// <summary>Tileable gradient noise, 512 x 512, evened out so that a threshold t covers the share t of the surface.</summary>
internal static class Noise
{
    public static readonly byte[] Grain = Make(190, 190, 2, 3), Cloud = Make(4, 4, 4, 7), Streak = Make(5, 64, 3, 11);
    private static float Smooth(float from, float to, float x)
    {
        x = Math.Clamp((x - from) / (to - from), 0, 1);
        return x * x * (3 - 2 * x);
    }

    /// <summary>Turns a soft mask into the mark of a dry brush: streaks nibble at its edge, then the edge is tightened.</summary>
    public static void Dry(Span<byte> mask, int stride, SKRectI box, float rough, float angle, float blend, bool around)
    {
        Span<int> reach = stackalloc int[256];
        Span<byte> edge = stackalloc byte[256];
        for (int i = 0; i < 256; i++)
        {
            float m = i / 255f;
            reach[i] = (int)(256 * rough * Smooth(0, .12f, m) * (1 - Smooth(.93f, 1, m)));
            edge[i] = (byte)(255 * Smooth(.5f - blend, .5f + blend, m));
        }

        var (sin, cos) = MathF.SinCos(-angle * MathF.PI / 180);
        int dx = (int)(cos * 65536), dy = (int)(sin * 65536);
        for (int y = 0; y < box.Height; y++)
        {
            var row = mask.Slice(y * stride, box.Width);
            int start = around ? 0 : row.IndexOfAnyExcept((byte)0), end = around ? row.Length - 1 : row.LastIndexOfAnyExcept((byte)0);
            if (start < 0)
                continue;
            float px = box.Left + start, py = box.Top + y;
            int u = (int)((px * cos - py * sin) * 65536), v = (int)((px * sin + py * cos) * 65536);
            for (int x = start; x <= end; x++, u += dx, v += dy)
            {
                int m = around ? 255 - row[x] : row[x];
                if (m is not (0 or 255))
                    m = edge[Math.Clamp(m + ((Streak[(v >> 16 & 511) << 9 | u >> 16 & 511] - 128) * reach[m] >> 8), 0, 255)];
                row[x] = (byte)m;
            }
        }
    }

    private static readonly byte[] hairs = [.. Streak.Select(n => (byte)(255 * Smooth(.55f, 1, n / 255f)))];
    /// <summary>Leaves only the marks that single hairs of a broad brush draw through a flat colour.</summary>
    public static void Comb(Span<byte> mask, int stride, SKRectI box, float angle)
    {
        var (sin, cos) = MathF.SinCos(-angle * MathF.PI / 180);
        int dx = (int)(cos * 38550), dy = (int)(sin * 38550);     // hairs are 1.7 times as coarse as the noise
        for (int y = 0; y < box.Height; y++)
        {
            var row = mask.Slice(y * stride, box.Width);
            int start = row.IndexOfAnyExcept((byte)0), end = row.LastIndexOfAnyExcept((byte)0);
            if (start < 0)
                continue;
            float px = box.Left + start, py = box.Top + y;
            int u = (int)((px * cos - py * sin) * 38550), v = (int)((px * sin + py * cos) * 38550);
            for (int x = start; x <= end; x++, u += dx, v += dy)
                row[x] = (byte)(row[x] * hairs[(v >> 16 & 511) << 9 | u >> 16 & 511] >> 8);
        }
    }

    private static byte[] Make(int fx, int fy, int octaves, int seed)
    {
        const int size = 512;
        var value = new float[size * size];
        float amplitude = 1;
        for (int o = 0; o < octaves; o++, fx *= 2, fy *= 2, amplitude *= .5f)
        {
            var rnd = new Random(seed + o);
            var g = new (float X, float Y)[fx * fy];
            for (int i = 0; i < g.Length; i++)
            {
                double a = rnd.NextDouble() * Math.Tau;
                g[i] = ((float)Math.Cos(a), (float)Math.Sin(a));
            }

            for (int y = 0; y < size; y++)
                for (int x = 0; x < size; x++)
                {
                    float u = (float)x * fx / size, v = (float)y * fy / size;
                    int i = (int)u, j = (int)v;
                    u -= i;
                    v -= j;
                    float Dot(int a, int b)
                    {
                        var q = g[(j + b) % fy * fx + (i + a) % fx];
                        return q.X * (u - a) + q.Y * (v - b);
                    }

                    float s = u * u * u * (u * (u * 6 - 15) + 10), t = v * v * v * (v * (v * 6 - 15) + 10);
                    float top = Dot(0, 0) + (Dot(1, 0) - Dot(0, 0)) * s, low = Dot(0, 1) + (Dot(1, 1) - Dot(0, 1)) * s;
                    value[y * size + x] += (top + (low - top) * t) * amplitude;
                }
        }

        var order = Enumerable.Range(0, value.Length).ToArray();
        Array.Sort((float[])value.Clone(), order);
        var bytes = new byte[value.Length];
        for (int rank = 0; rank < order.Length; rank++)
            bytes[order[rank]] = (byte)(rank * 255L / order.Length);
        return bytes;
    }
}

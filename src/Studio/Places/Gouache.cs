
/*
 * Lays four passes of brush strokes over a copy of a picture, from the widest brush to the finest,
 * then mixes the source back in along edges and adds grain. For each brush, Paint shrinks the
 * source, reads stroke direction and colour from it, collects the strokes in parallel and draws
 * them in one call with the shared Tip. The three wider brushes skip places too detailed for them.
 * Randomness comes from hashes of position, so equal input and seed give equal strokes.
 */
namespace Solvira.Studio.Places;

/// Repaints a picture with real brush strokes: large ones first, small ones only where there is detail.
public static class Gouache
{
    private static readonly SKImage Tip = MakeTip();
    private static SKImage MakeTip()
    {   // four bristle dabs, 96 x 40 each, one above the other
        using var b = new SKBitmap(new SKImageInfo(96, 160, SKColorType.Rgba8888, SKAlphaType.Premul));
        for (int t = 0; t < 4; t++)
            for (int y = 0; y < 40; y++)
                for (int x = 0; x < 96; x++)
                {
                    // v runs slightly past 1 at both ends, so the first and last row of a dab are
                    // fully transparent and linear filtering doesn't mix in the neighbouring dab.
                    float u = x / 95f * 2 - 1, v = (y - 19.5f) / 18.5f;
                    // The hair noise shifts u, which frays the two ends of the stroke along its
                    // bristles.
                    float hair = Noise.Value(new Vector3(x * .04f + t * 17, y * .55f, t)), edge = 1 - MathF.Pow(MathF.Abs(v), 5)
                        - MathF.Pow(MathF.Abs(u + (hair - .5f) * .35f), 6);
                    float a = Math.Clamp(edge * 2.2f, 0, 1) * Math.Clamp(.62f + hair * .75f, 0, 1);
                    byte k = (byte)(a * 255);
                    b.SetPixel(x, t * 40 + y, new SKColor(255, 255, 255, k));
                }

        return SKImage.FromBitmap(b);
    }

    /// strength: 0 = untouched, 1 = only strokes. scale: size of the brush.
    public static SKBitmap Paint(SKBitmap src, float strength = .85f, float scale = 1, int seed = 1)
    {
        int w = src.Width, h = src.Height;
        // Strokes go onto the copy while src is only read, so later brushes and the final mix
        // still see the clean drawing. The caller owns the returned bitmap.
        var outp = src.Copy();
        using var canvas = new SKCanvas(outp);
        // The last number is the most detail a brush accepts. Energy can't exceed about 1.41, so
        // the limit of 9 lets the finest brush paint everywhere.
        foreach (var (len, wid, detail) in new[] { (74f, 26f, .020f), (44f, 14f, .035f), (24f, 7.5f, .07f), (13f, 4f, 9f) })
        {
            float L = len * scale, W = wid * scale;
            // Strokes start closer together than the brush is wide, so they overlap: width 26
            // gives a step of 16.
            int step = Math.Max(2, (int)(W * .62f));
            // source blurred to this brush; its gradient gives the direction of the stroke
            int q = Math.Max(1, (int)(W / 3));
            int bw = w / q, bh = h / q;
            using var small = src.Resize(new SKImageInfo(bw, bh), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            var px = small.Pixels;
            float Lum(int x, int y)
            {
                var c = px[Math.Clamp(y, 0, bh - 1) * bw + Math.Clamp(x, 0, bw - 1)];
                return (c.Red * .3f + c.Green * .59f + c.Blue * .11f) / 255f;
            }

            // One list a row, so the threads never share one.
            var jobs = new List<(float k, SKRect r, SKRotationScaleMatrix m, SKColor c)>[h / step + 1];
            Parallel.For(0, jobs.Length, row =>
            {
                var list = jobs[row] = [];
                for (int i = 0; i * step < w; i++)
                {
                    float r1 = Noise.Hash(i, row, seed), r2 = Noise.Hash(i, row, seed + 5), r3 = Noise.Hash(i, row, seed + 9);
                    float x = (i + r1) * step, y = (row + r2) * step;
                    // Jitter can carry a stroke past the last pixel of the shrunken picture, where
                    // there is no colour to read.
                    int sx = (int)(x / q), sy = (int)(y / q);
                    if (sx >= bw || sy >= bh)
                        continue;
                    float gx = 0, gy = 0, xx = 0, yy = 0, xy = 0;
                    for (int a = -2; a <= 2; a++)
                        for (int b = -2; b <= 2; b++)
                        {
                            gx = Lum(sx + a + 1, sy + b) - Lum(sx + a - 1, sy + b);
                            gy = Lum(sx + a, sy + b + 1) - Lum(sx + a, sy + b - 1);
                            // Sums of products are used because plain gradients on the two sides
                            // of a thin line would cancel out.
                            xx += gx * gx;
                            yy += gy * gy;
                            xy += gx * gy;
                        }

                    float energy = MathF.Sqrt((xx + yy) / 25);
                    if (energy > detail)
                        continue;                       // leave it to a smaller brush
                    float flow = (Noise.Fbm(new Vector3(x, y, 1) * .0035f / scale) - .5f) * 2.6f - .5f;
                    // Half the arctangent is the main direction of change; the quarter turn makes
                    // the stroke follow the edge. At an upright edge only xx is above 0, so the
                    // angle is 0 + 90 degrees. Where almost nothing changes that direction is
                    // meaningless, and slow noise steers instead.
                    float ang = energy > .004f ? .5f * MathF.Atan2(2 * xy, xx - yy) + MathF.PI / 2 : flow;
                    ang += (r3 - .5f) * .35f;
                    var c = px[sy * bw + sx];
                    // v varies brightness and t moves red against blue, between warm and cool.
                    // Wide strokes vary less, as their differences show more.
                    float v = 1 + (Noise.Hash(i, row, seed + 13) - .5f) * (wid > 20 ? .045f : .075f),
                        t = (Noise.Hash(i, row, seed + 17) - .5f) * 7;
                    c = new SKColor(B(c.Red * v + t), B(c.Green * v), B(c.Blue * v - t), 235);
                    // Scales the 96 by 40 dab to the brush: W = 26 and r1 = .5 give .68, a stroke
                    // of about 66 by 27 pixels.
                    float s = W / 40 * (.8f + .5f * r1), sl = s;
                    float cos = MathF.Cos(ang) * sl, sin = MathF.Sin(ang) * sl;
                    int tip = (int)(r2 * 3.99f);
                    // The offsets place the dab's centre (48, 20) on (x, y), so it turns about its
                    // middle.
                    list.Add((r3, new SKRect(0, tip * 40, 96, tip * 40 + 40),
                        new SKRotationScaleMatrix(cos, sin, x - cos * 48 + sin * 20, y - sin * 48 - cos * 20), c));
                }
            });

            // Sorting by a random key hides the grid, as strokes in row order would overlap like
            // roof tiles.
            var all = jobs.SelectMany(j => j).OrderBy(j => j.k).ToArray();
            using var p = new SKPaint { IsAntialias = true };
            // Modulate multiplies the white tip by the stroke's colour, so the tip supplies only
            // the shape and opacity.
            canvas.DrawAtlas(Tip, all.Select(j => j.r).ToArray(), all.Select(j => j.m).ToArray(), all.Select(j => j.c).ToArray(),
                SKBlendMode.Modulate, new SKSamplingOptions(SKFilterMode.Linear), p);
        }

        // bring back the crisp drawing where there are edges, then paper grain
        int ew = w / 4, eh = h / 4;
        var edge = new float[ew * eh];
        using var half = src.Resize(new SKImageInfo(ew, eh), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        var hp = half.Pixels;
        float G(int x, int y)
        {
            var c = hp[Math.Clamp(y, 0, eh - 1) * ew + Math.Clamp(x, 0, ew - 1)];
            return c.Red * .3f + c.Green * .59f + c.Blue * .11f;
        }

        Parallel.For(0, eh, y =>
        {
            for (int x = 0; x < ew; x++)
            {
                float m = 0;
                for (int a = -1; a <= 1; a++)
                    for (int b = -1; b <= 1; b++)
                        m = Math.Max(m, MathF.Abs(G(x + a, y + b) - G(x, y)));
                // The largest step in brightness to a neighbour, on a scale to 255: up to 3.3
                // counts as no edge, from 25.3 as a full one.
                edge[y * ew + x] = Math.Clamp(m / 22f - .15f, 0, 1);
            }
        });

        unsafe
        {
            byte* o = (byte*)outp.GetPixels();
            byte* s = (byte*)src.GetPixels();
            Parallel.For(0, h, y =>
            {
                for (int x = 0; x < w; x++)
                {
                    // One value for the three channels, so grain changes brightness rather than
                    // hue. It is added after the mix and so appears at strength 0 too.
                    float g = (Noise.Hash(x, y, 77) - .5f) * 4 + (Noise.Value(new Vector3(x * .35f, y * .35f, 5)) - .5f) * 4;
                    // At a full edge .85 falls to .24, so the drawing shows through. Min covers
                    // sizes that 4 doesn't divide: height 10 has two edge rows, and y = 9 would
                    // ask for a third.
                    float st = strength * (1 - .72f * edge[Math.Min(y / 4, eh - 1) * ew + Math.Min(x / 4, ew - 1)]);
                    for (int k = 0; k < 3; k++)
                    {
                        // Relies on four bytes a pixel and rows without padding in both bitmaps. k
                        // stops before the fourth byte, which stays as the strokes left it.
                        int i = (y * w + x) * 4 + k;
                        o[i] = B(s[i] + (o[i] - s[i]) * st + g);
                    }
                }
            });
        }

        return outp;
    }

    /// <summary>
    /// Clamps before the cast, so that grain or colour shifts can't wrap from white to black;
    /// fractions are cut off.
    /// </summary>
    private static byte B(float v) => (byte)Math.Clamp(v, 0, 255);
}

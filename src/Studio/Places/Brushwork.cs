/*
 * Covers a copy of a bitmap with bristle dabs in three passes, from the widest brush to the
 * narrowest, so that fine strokes land on broad ones. For each pass Paint builds a blurred Sight
 * of the untouched source, asks StrokeAt for at most one dab per grid cell, working on rows in
 * parallel, and draws the dabs in one atlas call. Settle has to come last, because it blends the
 * finished strokes with the source and adds the grain.
 */
using System.Runtime.InteropServices;
using Solvira.Studio.Painting;

namespace Solvira.Studio.Places;

/// <summary>Repaints a picture with real strokes: broad ones first, small ones only where there is detail. Edges stay crisp.</summary>
internal static class Brushwork
{
    private const int TipWidth = 96, TipHeight = 40, Tips = 4;

    private static readonly SKImage Bristles = MakeTips();

    /// <summary>
    /// Painted first to last. Where detail exceeds .07 none of the three places a stroke, so the
    /// copied picture shows there unless a neighbouring dab reaches over it.
    /// </summary>
    private static readonly Brush[] Brushes = [new(26, .020f, .045f), new(14, .035f, .075f), new(7.5f, .07f, .075f)];

    public static SKBitmap Over(SKBitmap picture)
    {
        SKBitmap painted = picture.Copy();
        using (var canvas = new SKCanvas(painted))
        {
            foreach (Brush brush in Brushes)
                Paint(canvas, picture, brush);
        }

        Settle(picture, painted);
        return painted;
    }

    /// <summary>Bristle dabs, one above the other.</summary>
    private static SKImage MakeTips()
    {
        using var tips = new SKBitmap(new SKImageInfo(TipWidth, TipHeight * Tips, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        for (int tip = 0; tip < Tips; tip++)
        {
            for (int y = 0; y < TipHeight; y++)
            {
                for (int x = 0; x < TipWidth; x++)
                {
                    // 95 and 19.5 are tied to the tip's 96 by 40 pixels. In the outer rows across
                    // reaches 1.054, edge drops to about -.3 and the pixels stay transparent,
                    // which keeps linear sampling from picking up the next tip.
                    float along = x / 95f * 2 - 1, across = (y - 19.5f) / 18.5f;
                    float hair = Noise.Value(new(x * .04f + tip * 17, y * .55f, tip));
                    float edge = 1 - MathF.Pow(MathF.Abs(across), 5) - MathF.Pow(MathF.Abs(along + (hair - .5f) * .35f), 6);
                    float cover = Math.Clamp(edge * 2.2f, 0, 1) * Math.Clamp(.62f + hair * .75f, 0, 1);
                    tips.SetPixel(x, tip * TipHeight + y, SKColors.White.Faded(cover));
                }
            }
        }

        return SKImage.FromBitmap(tips);
    }

    private static void Paint(SKCanvas canvas, SKBitmap picture, Brush brush)
    {
        // The sight is blurred by a third of the brush and the grid is finer than the brush: width
        // 26 gives a blur of 8 and a step of 16, so dabs overlap.
        var sight = new Sight(picture, Math.Max(1, (int)(brush.Width / 3)));
        int step = Math.Max(2, (int)(brush.Width * .62f));
        // One list per row lets the parallel loop write without a lock. The extra row covers the
        // rest of an uneven height; places past the end are refused by Look.
        var rows = new List<Stroke>[picture.Height / step + 1];
        Parallel.For(0, rows.Length, row =>
        {
            rows[row] = [];
            for (int column = 0; column * step < picture.Width; column++)
            {
                if (StrokeAt(sight, brush, column, row, step) is { } stroke)
                    rows[row].Add(stroke);
            }
        });

        Stroke[] strokes = [.. rows.SelectMany(row => row)];
        // Order is a hash of the cell, so overlaps don't follow the grid. Sorting comes before the
        // three conversions below, which must stay parallel arrays.
        Array.Sort(strokes, static (a, b) => a.Order.CompareTo(b.Order));
        using var paint = new SKPaint { IsAntialias = true };
        canvas.DrawAtlas(Bristles, Array.ConvertAll(strokes, stroke => stroke.Tip), Array.ConvertAll(strokes, stroke => stroke.Place),
            Array.ConvertAll(strokes, stroke => stroke.Color), SKBlendMode.Modulate, new SKSamplingOptions(SKFilterMode.Linear), paint);
    }

    /// <summary>A stroke along the forms of the picture, or none where there is too much detail for this brush.</summary>
    private static Stroke? StrokeAt(Sight sight, Brush brush, int column, int row, int step)
    {
        float chance = Noise.Hash(column, row, 1), other = Noise.Hash(column, row, 6), order = Noise.Hash(column, row, 10);
        float x = (column + chance) * step, y = (row + other) * step;
        if (!sight.Look(x, y, out SKColor color, out float detail, out float direction) || detail > brush.Detail)
            return null;
        // With almost no slope the measured direction means nothing, so cloud noise replaces it
        // with about -1.05 to .05 radians.
        if (detail <= .004f) // On an even surface the hand wanders.
            direction = (Grain.Cloud[Grain.At(x * .45f, y * .45f)] / 255f - .5f) * 1.1f - .5f;
        direction += (order - .5f) * .35f;

        float light = 1 + (Noise.Hash(column, row, 14) - .5f) * brush.Variety, warmth = (Noise.Hash(column, row, 18) - .5f) * 7;
        color = new(Byte(color.Red * light + warmth), Byte(color.Green * light), Byte(color.Blue * light - warmth), 235);
        var (sine, cosine) = MathF.SinCos(direction);
        float size = brush.Width / TipHeight * (.8f + .5f * chance);
        sine *= size;
        cosine *= size;
        // Rotation and scale act about the tip's corner; this offset brings its centre, (48, 20),
        // to x, y.
        var place = new SKRotationScaleMatrix(cosine, sine, x - cosine * TipWidth / 2 + sine * TipHeight / 2, y - sine * TipWidth / 2 - cosine * TipHeight / 2);
        // Subtracting .01 keeps the tip at 3 even when other is 1, as 3.99 is cut to 3.
        return new(order, SKRect.Create(0, (int)(other * (Tips - .01f)) * TipHeight, TipWidth, TipHeight), place, color);
    }

    /// <summary>Brings back the crisp drawing where there are edges, then grains the paper.</summary>
    private static void Settle(SKBitmap original, SKBitmap painted)
    {
        const float strength = .85f;
        int width = original.Width, height = original.Height;
        var sight = new Sight(original, Field.Step);
        Field edges = new(width, height, (x, y) => Math.Clamp(sight.Contrast(x / Field.Step, y / Field.Step) * 11.6f - .15f, 0, 1));
        var from = new byte[original.ByteCount];
        var to = new byte[painted.ByteCount];
        Marshal.Copy(original.GetPixels(), from, 0, from.Length);
        Marshal.Copy(painted.GetPixels(), to, 0, to.Length);
        Parallel.For(0, height, y =>
        {
            for (int x = 0; x < width; x++)
            {
                // On flat areas 85 percent of the stroke is kept; on a full edge .85 * .28, about
                // 24 percent, and the source supplies the rest.
                float grain = (Grain.Paper[Grain.At(x * .9f, y * .9f)] - 128) * .022f, share = strength * (1 - .72f * edges[x, y]);
                int at = (y * width + x) * 4;
                for (int channel = 0; channel < 3; channel++, at++)
                    to[at] = Byte(from[at] + (to[at] - from[at]) * share + grain);
            }
        });
        Marshal.Copy(to, 0, painted.GetPixels(), to.Length);
    }

    private static byte Byte(float value) => (byte)Math.Clamp(value, 0, 255);

    /// <param name="Detail">With more detail than this, a smaller brush is needed.</param>
    /// <param name="Variety">How much its strokes differ in brightness.</param>
    private readonly record struct Brush(float Width, float Detail, float Variety);

    private readonly record struct Stroke(float Order, SKRect Tip, SKRotationScaleMatrix Place, SKColor Color);

    /// <summary>The picture as a painter with a certain brush sees it: as blurred as that brush is wide.</summary>
    private sealed class Sight
    {
        private readonly int _blur, _width, _height;
        private readonly SKColor[] _colors;
        private readonly float[] _brightness;

        public Sight(SKBitmap picture, int blur)
        {
            _blur = blur;
            // Whole cells count, so a width of 100 with blur 8 gives 12 cells, and Look returns
            // false for pixels 96 to 99.
            _width = picture.Width / blur;
            _height = picture.Height / blur;
            using SKBitmap small = picture.Resize(new SKImageInfo(_width, _height), Pictures.Smooth);
            _colors = small.Pixels;
            _brightness = [.. _colors.Select(color => (color.Red * .3f + color.Green * .59f + color.Blue * .11f) / 255f)];
        }

        /// <summary>The colour at a place, how much happens around it, and in which direction its forms run.</summary>
        public bool Look(float pixelX, float pixelY, out SKColor color, out float detail, out float direction)
        {
            int x = (int)(pixelX / _blur), y = (int)(pixelY / _blur);
            (color, detail, direction) = (default, 0, 0);
            if (x >= _width || y >= _height)
                return false;
            float xx = 0, yy = 0, xy = 0;
            for (int right = -2; right <= 2; right++)
            {
                for (int down = -2; down <= 2; down++)
                {
                    float slopeX = At(x + right + 1, y + down) - At(x + right - 1, y + down);
                    float slopeY = At(x + right, y + down + 1) - At(x + right, y + down - 1);
                    xx += slopeX * slopeX;
                    yy += slopeY * slopeY;
                    xy += slopeX * slopeY;
                }
            }

            color = _colors[y * _width + x];
            detail = MathF.Sqrt((xx + yy) / 25);
            // Half the angle is the line of strongest change; the quarter turn makes it run along
            // the form. For an upright edge yy and xy are 0, which gives pi / 2, a vertical
            // stroke.
            direction = .5f * MathF.Atan2(2 * xy, xx - yy) + MathF.PI / 2;
            return true;
        }

        /// <summary>The largest step in brightness to a neighbour.</summary>
        public float Contrast(int x, int y)
        {
            float here = At(x, y), most = 0;
            for (int right = -1; right <= 1; right++)
            {
                for (int down = -1; down <= 1; down++)
                    most = Math.Max(most, MathF.Abs(At(x + right, y + down) - here));
            }

            return most;
        }

        /// <summary>
        /// Clamping repeats the border cells, so the loops above may reach past the picture.
        /// </summary>
        private float At(int x, int y) => _brightness[Math.Clamp(y, 0, _height - 1) * _width + Math.Clamp(x, 0, _width - 1)];
    }
}

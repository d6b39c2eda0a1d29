/*
 * Paints a stamp with a spoon on it into the upper right corner, then a postmark across its left
 * edge. Paint sets the origin to the stamp's corner, and the helpers draw from there in fixed
 * units, later shapes covering earlier ones. They share one SKPaint, so each must leave it in the
 * style that the next one expects.
 */
using Solvira.UI;

namespace Solvira.Home.Story;

/// <summary>The stamp of the museum shop, which printed forty thousand cards of the same spoon, with the museum's own postmark.</summary>
internal sealed class Postmark : Artwork
{
    public Postmark() => TakesTouches = false;

    /// <summary>
    /// The circles along the stamp's top and right edges reach 6 beyond the size.
    /// </summary>
    protected override float Bleed => 8;

    protected override void Paint(SKCanvas canvas, Vector2 size)
    {
        using var paint = new SKPaint { IsAntialias = true };
        canvas.Translate(size.X - 160, 0);
        DrawStamp(canvas, paint);
        // The turn is for the spoon alone; the postmark is placed from the stamp's corner again.
        canvas.Save();
        canvas.Translate(80, 92);
        canvas.RotateDegrees(14);
        Fill("M-3 -8 L3 -8 L6 62 C6 68 -6 68 -6 62 Z", "#8d98a0");
        Oval(0, -34, 21, 31, "#9ba6ad");
        Oval(-2, -36, 15, 24, "#c3ccd0");
        Oval(-6, -44, 5, 10, "#eef2f2");
        canvas.Restore();
        DrawPostmark(canvas, paint);

        void Fill(string path, string color)
        {
            using SKPath shape = SKPath.ParseSvgPathData(path)!;
            paint.Color = SKColor.Parse(color);
            canvas.DrawPath(shape, paint);
        }

        // Width and height are radii: 21 and 31 make an oval of 42 by 62.
        void Oval(float x, float y, float width, float height, string color)
        {
            paint.Color = SKColor.Parse(color);
            canvas.DrawOval(x, y, width, height, paint);
        }
    }

    private static void DrawStamp(SKCanvas canvas, SKPaint paint)
    {
        paint.Color = SKColor.Parse("#c9d6cb");
        canvas.DrawRect(0, 0, 160, 196, paint);
        paint.Color = SKColor.Parse("#f8ecd2");
        // These holes are painted, not cut, so they pass for holes only on a ground of the same
        // colour. They run from 14 to 182 of 196, which leaves equal corners.
        for (int i = 0; i < 9; i++)
        {
            canvas.DrawCircle(0, 14 + i * 21, 6, paint);
            canvas.DrawCircle(160, 14 + i * 21, 6, paint);
        }

        for (int i = 0; i < 8; i++)
        {
            canvas.DrawCircle(10 + i * 20, 0, 6, paint);
            canvas.DrawCircle(10 + i * 20, 196, 6, paint);
        }

        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = 5;
        paint.Color = Theme.Card;
        canvas.DrawRect(11, 11, 138, 174, paint);
        // The spoon, drawn next with the same paint, has to be filled.
        paint.Style = SKPaintStyle.Fill;
    }

    private static void DrawPostmark(SKCanvas canvas, SKPaint paint)
    {
        // This move is not undone, so whatever is drawn later would start from the postmark's
        // centre.
        canvas.Translate(-22, 150);
        paint.Style = SKPaintStyle.Stroke;
        paint.Color = SKColor.Parse("#5a4460").Strong(.55f);
        paint.StrokeWidth = 4;
        canvas.DrawCircle(0, 0, 58, paint);
        // Four waves, 19 apart, run 108 to the right from the ring. Invariant formatting keeps the
        // minus sign one that the path parser can read.
        for (int i = 0; i < 4; i++)
        {
            using SKPath wave = SKPath.ParseSvgPathData(FormattableString.Invariant($"M58 {-30 + i * 19} c20 -10 34 10 54 0 s34 10 54 0"))!;
            canvas.DrawPath(wave, paint);
        }

        paint.StrokeWidth = 3;
        canvas.DrawCircle(0, 0, 43, paint);
        paint.Style = SKPaintStyle.Fill;
        using var font = new SKFont(SKTypeface.FromFamilyName("Cabin", SKFontStyle.Bold), 25);
        canvas.DrawText("MoMO", 0, 9, SKTextAlign.Center, font, paint);
    }
}

/*
 * Reads item recipes from a text file and paints an item as a square picture. Read cuts each line
 * into an Item, and ReadPart checks shape and material at once, so a bad recipe fails on loading.
 * Draw paints the parts at double size, Fit centres and scales the result, Finish adds brushwork,
 * edges and shadow, and a last step shrinks it. The intermediate surfaces and images are disposed
 * on the way; the returned image is the caller's to dispose.
 */
using static Solvira.Studio.Places.Shape;

namespace Solvira.Studio.Places;

public record Item(string Line, int Level, string Name, Part[] Parts);

/// Reads item recipes and draws them; every item gets the same light, rim and soft shadow.
public static class Items
{
    public static List<Item> Read(string file)
    {
        var all = new List<Item>();
        string line = "";
        foreach (var raw in File.ReadLines(file))
        {
            var t = raw.Trim();
            // A leading # marks a remark; colours written with # are not affected, as they stand
            // later in the line.
            if (t.Length == 0 || t[0] == '#')
                continue;
            // A heading holds for all items below it until the next one; items above the first
            // heading get an empty Line.
            if (t.StartsWith("line "))
            {
                line = t[5..];
                continue;
            }

            // "2 Mug of tea: mug ceramic sage" gives level 2, the name "Mug of tea" and one part.
            // The space after the level and the colon are both required, and no semicolon may
            // follow the last part, since ReadPart would find no first word.
            int c = t.IndexOf(':'), sp = t.IndexOf(' ');
            all.Add(new(line, int.Parse(t[..sp]), t[sp..c].Trim(), [.. t[(c + 1)..].Split(';').Select(ReadPart)]));
        }

        return all;
    }

    private static Part ReadPart(string s)
    {
        var w = s.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // Shape, material and colour have fixed places; what follows them is read as parameters.
        var has = Words.Read(w.Skip(3));
        // Draw looks the shape up without a check, so a wrong name has to be stopped here.
        if (!Parts.All.ContainsKey(w[0]))
            throw new FormatException($"unknown shape '{w[0]}' in: {s.Trim()}");
        float shine = w[1] switch
        {
            "ceramic" => .8f,
            "glass" => .9f,
            "metal" => 1,
            "wood" => .15f,
            "paper" or "cloth" => 0,
            _ => throw new FormatException($"unknown material '{w[1]}' in: {s.Trim()}")
        };

        return new(w[0], new(Palette.Of(w[2]), shine), has);
    }

    /// The item on a transparent square of the given size.
    public static SKImage Draw(Item it, int size = 256)
    {
        // Painting at twice the size and shrinking at the end smooths the edges. For size 256 that
        // is 512 pixels, and u is about 4.3 pixels per unit.
        int big = size * 2;
        float u = big / 118f;
        using var raw = SKSurface.Create(new SKImageInfo(big, big));
        var p = new Pen(raw.Canvas);
        p.At(big / 2f, big * .9f, u, () =>
        {
            // Parts are painted in recipe order, so a later one covers an earlier one. Recipe
            // heights count upward, hence the minus before y.
            foreach (var a in it.Parts)
                p.At(a.N("x", 0), -a.N("y", 0), a.N("s", 1), () => Parts.All[a.Shape](p, a), a.N("tilt", 0));
        });

        using var flat = raw.Snapshot();
        // Fit has to run before Finish: otherwise its scaling would also change the edge and
        // shadow widths, which follow from u.
        using var fit = Fit(flat, big);
        using var done = Finish(fit, u, .55f);
        using var outp = SKSurface.Create(new SKImageInfo(size, size));
        outp.Canvas.DrawImage(done, new SKRect(0, 0, size, size), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return outp.Snapshot();
    }

    /// Brushwork, light along the upper left edge, shade along the lower right, a thin dark edge and a soft shadow.
    public static SKImage Finish(SKImage b, float u, float brush, bool cell = true)
    {
        var info = new SKImageInfo(b.Width, b.Height);
        var lin = new SKSamplingOptions(SKFilterMode.Linear);
        using var surf = SKSurface.Create(info);
        var c = surf.Canvas;
        void Lay(SKCanvas to, SKImage img, SKImageFilter? f, SKBlendMode m = SKBlendMode.SrcOver, float d = 0)
        {
            using var q = new SKPaint { ImageFilter = f, BlendMode = m };
            to.DrawImage(img, d, d, lin, q);
        }

        // paint over a copy that bleeds past its own outline, then cut the outline again
        using var wet = SKSurface.Create(info);
        wet.Canvas.Clear("#8a6a5a".Tone(0));
        // From the widest copy down to the plain one, so each smaller copy covers the middle of
        // the last and only a fringe of the item's own colours is left outside the outline for the
        // strokes to pick up.
        for (float r = 12; r >= 0; r -= 4)
            Lay(wet.Canvas, b, r > 0 ? SKImageFilter.CreateDilate(r, r) : null);
        using var wetImg = wet.Snapshot();
        using var wetBm = SKBitmap.FromImage(wetImg);
        using var strokes = Gouache.Paint(wetBm, brush, u * .13f, 3);
        using var painted = SKImage.FromBitmap(strokes);
        using var body = SKSurface.Create(info);
        Lay(body.Canvas, painted, null);
        // DstIn keeps the strokes only where the item has alpha.
        Lay(body.Canvas, b, null, SKBlendMode.DstIn);
        using var bodyImg = body.Snapshot();
        if (cell)
            Lay(c, b, SKImageFilter.CreateDropShadowOnly(0, u * 2.2f, u * 2.4f, u * 1.6f, "#3a2440".A(.38f)));
        // A tinted copy widened by half a unit; the body painted over it leaves just the rim in
        // sight.
        if (cell)
            Lay(c, b, SKImageFilter.CreateColorFilter(SKColorFilter.CreateBlendMode("#4a2c3c".A(.5f), SKBlendMode.SrcIn),
                SKImageFilter.CreateDilate(u * .5f, u * .5f)));
        Lay(c, bodyImg, null);
        void Edge(SKColor col, float d, float blur)
        {
            using var e = SKSurface.Create(info);
            using var q = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(col, SKBlendMode.SrcIn) };
            e.Canvas.DrawImage(b, 0, 0, lin, q);
            // A blurred copy shifted by d is rubbed out of the tinted silhouette. A positive d
            // shifts it to the lower right, so the band that survives lies along the upper left; a
            // negative d does the opposite.
            Lay(e.Canvas, b, SKImageFilter.CreateBlur(blur, blur), SKBlendMode.DstOut, d);
            using var img = e.Snapshot();
            Lay(c, img, null, SKBlendMode.SrcATop);
        }

        Edge("#fff6dc".A(.62f), u * 1.1f, u * .7f);
        Edge("#5a2840".A(.34f), -u * 2f, u * 1.6f);
        return surf.Snapshot();
    }

    /// Centre the drawing and let it fill the cell.
    private static SKImage Fit(SKImage src, int big)
    {
        using var bm = SKBitmap.FromImage(src);
        // The bounds start inside out, so the first pixel that counts sets all four.
        int x0 = big, y0 = big, x1 = 0, y1 = 0;
        var px = bm.Pixels;
        for (int y = 0; y < big; y++)
            for (int x = 0; x < big; x++)
                if (px[y * big + x].Alpha > 40)
                {
                    x0 = Math.Min(x0, x);
                    x1 = Math.Max(x1, x);
                    y0 = Math.Min(y0, y);
                    y1 = Math.Max(y1, y);
                }

        // At 512 the target is 430 pixels: a drawing 400 tall grows by 1.075, while one 200 tall
        // stops at 1.25, so small things stay smaller than large ones.
        float w = x1 - x0, h = y1 - y0, k = Math.Min(1.25f, .84f * big / Math.Max(w, h));
        using var s = SKSurface.Create(new SKImageInfo(big, big));
        // Puts the middle of the found bounds at the middle of the width and a little above the
        // middle of the height.
        s.Canvas.Translate(big / 2f - (x0 + x1) / 2f * k, big * .485f - (y0 + y1) / 2f * k);
        s.Canvas.Scale(k);
        s.Canvas.DrawImage(src, 0, 0, new SKSamplingOptions(SKCubicResampler.Mitchell));
        return s.Snapshot();
    }
}

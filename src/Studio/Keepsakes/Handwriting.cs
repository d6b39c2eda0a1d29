namespace Solvira.Studio.Keepsakes;

/// <summary>A few words, written on the picture with a pale pencil.</summary>
internal static class Handwriting
{
    /// <summary>Hands for all languages, as the game's story has them; whoever lacks them sees print.</summary>
    private static readonly string[] Fonts = ["Nanum Pen Script", "Klee One", "LXGW WenKai"];

    public static void Write(SKCanvas canvas, string line, SKPoint middle, float size, float turn = -3.5f)
    {
        if (line == "")
            return;
        using SKTypeface face = Fonts.Select(name => SKFontManager.Default.MatchFamily(name)).FirstOrDefault(face => face != null && Knows(face,
            line)) ?? SKTypeface.Default;
        using var font = new SKFont(face, size) { Edging = SKFontEdging.Antialias, Subpixel = true };
        string[] rows = Rows(line, font, Scene.Width * .84f);
        using SKMaskFilter soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 9);
        using var shadow = new SKPaint { IsAntialias = true, Color = new(30, 14, 40, 190), MaskFilter = soft };
        using var ink = new SKPaint { IsAntialias = true, Color = new(0xfffff6e2) };
        canvas.Save();
        canvas.Translate(middle.X, middle.Y);
        canvas.RotateDegrees(turn);
        for (int i = 0; i < rows.Length; i++)
        {
            float y = (i - (rows.Length - 1)) * size * .92f;
            canvas.DrawText(rows[i], 2, y + 4, SKTextAlign.Center, font, shadow);
            canvas.DrawText(rows[i], 0, y, SKTextAlign.Center, font, ink);
        }

        canvas.Restore();
    }

    private static bool Knows(SKTypeface face, string line)
    {
        using var font = new SKFont(face);
        return font.ContainsGlyphs(line);
    }

    private static string[] Rows(string line, SKFont font, float width)
    {
        if (font.MeasureText(line) <= width)
            return [line];
        int middle = line.Length / 2;
        int gap = Enumerable.Range(0, line.Length).Where(at => line[at] == ' ').OrderBy(at => Math.Abs(at - middle)).FirstOrDefault(middle);
        return [line[..gap], line[gap..].TrimStart()];
    }
}

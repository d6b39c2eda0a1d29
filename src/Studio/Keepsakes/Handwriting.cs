namespace Solvira.Studio.Keepsakes;

/// <summary>Words, written on the picture with a pale pencil.</summary>
internal sealed class Handwriting : IDisposable
{
    /// <summary>Hands for all languages, as the game's story has them; whoever lacks them sees print.</summary>
    private static readonly (string Name, float Size)[] Fonts = [("Nanum Pen Script", 1), ("Klee One", .74f), ("LXGW WenKai", .78f)];

    private const int MostRows = 5;

    /// <summary>Rows stand closer together than in print.</summary>
    private const float Leading = .95f;

    private readonly SKFont _font;
    private readonly string[] _rows;

    /// <param name="size">Of the letters, unless there are too many words for it.</param>
    public Handwriting(string words, float size)
    {
        (SKTypeface face, float share) = Find(words);
        size *= share;
        _font = new(face, size) { Edging = SKFontEdging.Antialias, Subpixel = true };
        _rows = Break(words);
        while (_rows.Length > MostRows || (_rows.Length > 2 && _font.Size > size * .8f))
        {
            _font.Size *= .9f;
            _rows = Break(words);
        }
    }

    public int Rows => _rows.Length;

    /// <param name="middle">Of the last row.</param>
    /// <param name="share">How much of it is written already.</param>
    public void Write(SKCanvas canvas, SKPoint middle, float share = 1, float turn = -3.5f)
    {
        using SKMaskFilter soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 9);
        using var shadow = new SKPaint { IsAntialias = true, Color = new(30, 14, 40, 190), MaskFilter = soft };
        using var ink = new SKPaint { IsAntialias = true, Color = new(0xfffff6e2) };
        canvas.Save();
        canvas.Translate(middle.X, middle.Y);
        canvas.RotateDegrees(turn);
        int left = (int)MathF.Ceiling(_rows.Sum(row => row.Length) * share);
        for (int i = 0; i < _rows.Length && left > 0; i++)
        {
            // Each row begins where it will stand when it is full.
            float x = -_font.MeasureText(_rows[i]) / 2, y = (i - (_rows.Length - 1)) * _font.Size * Leading;
            string written = _rows[i][..Math.Min(left, _rows[i].Length)];
            canvas.DrawText(written, x + 2, y + 4, SKTextAlign.Left, _font, shadow);
            canvas.DrawText(written, x, y, SKTextAlign.Left, _font, ink);
            left -= written.Length;
        }

        canvas.Restore();
    }

    public void Dispose() => _font.Dispose();

    private static (SKTypeface Face, float Size) Find(string words)
    {
        foreach (var (name, size) in Fonts)
        {
            if (SKFontManager.Default.MatchFamily(name) is not { } face || face.FamilyName != name)
                continue;
            using var font = new SKFont(face);
            if (font.ContainsGlyphs(words))
                return (face, size * (words.Any(letter => letter is >= '가' and <= '힣') ? 1.16f : 1));
        }

        int strange = words.FirstOrDefault(letter => letter > 0x2fff);
        return (SKFontManager.Default.MatchCharacter(strange == 0 ? 'a' : strange) ?? SKTypeface.Default, .7f);
    }

    /// <summary>As few rows as fit, all about equally long.</summary>
    private string[] Break(string words)
    {
        const float room = Scene.Width * .84f;
        int count = (int)MathF.Ceiling(_font.MeasureText(words) / room);
        while (true)
        {
            string[] rows = Break(words, _font.MeasureText(words) / count);
            if (rows.All(row => _font.MeasureText(row) <= room) || count > MostRows)
                return rows;
            count++;
        }
    }

    private string[] Break(string words, float length)
    {
        List<string> rows = [];
        while (words.Length > 0)
        {
            int end = (int)_font.BreakText(words, length * 1.02f);
            if (end < words.Length)
            {
                // After the nearest space, or anywhere between signs that need none, but never before a mark.
                int[] gaps = [.. Enumerable.Range(1, words.Length - 1).Where(at => words[at - 1] == ' ' || (words[at - 1] > 0x2fff && words[at] > 0x3002 && !char.IsPunctuation(words[at]) && words.IndexOf(' ') < 0))];
                end = gaps.Length == 0 ? words.Length : gaps.MinBy(at => Math.Abs(at - end) - (char.IsPunctuation(words[at - 1]) ? 4 : 0));
                if (words.Length - end < 3)
                    end = words.Length;
            }

            rows.Add(words[..end].Trim());
            words = words[end..];
        }

        return [.. rows];
    }
}

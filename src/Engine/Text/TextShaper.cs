/*
 * Shape is the way in and uses each instance for one text. SplitCharacters cuts the text into
 * characters, ChooseFonts fills in missing fonts from neighbours, and ShapeUntil then walks on
 * from _next, one format at a time, to make cells and runs. Each character becomes one cell, and
 * each cell names its run by index. _before and _opens carry what was last written from cell to
 * cell, so cells must be added in the order of the text.
 */
using System.Globalization;
using System.Text;

namespace Solvira.Engine;

/// <summary>Turns a text into characters with a font, a width and the places where lines may break.</summary>
internal sealed class TextShaper
{
    private const char PictureMark = '\uFFFC';
    /// <summary>
    /// In multiples of the size: at size 20 a tab is 40 wide, wherever it stands.
    /// </summary>
    private const float TabWidth = 2;

    /// <summary>How high a picture stands in its line, as a share of the size.</summary>
    private const float PictureHeight = 1.15f;

    private readonly TextStyle _style;
    private readonly TextLanguage _language;
    /// <summary>
    /// Used for choosing fonts only, while shaping and line breaks go by _language. "HP 20" in a
    /// Japanese text takes the English fonts, but a single kana in it brings back the Japanese
    /// ones.
    /// </summary>
    private readonly TextLanguage _fonts;
    private readonly string _text;
    private readonly List<(int Start, Font? Font)> _characters = [];
    private readonly List<Cell> _cells = [];
    private readonly List<TextRun> _runs = [];
    /// <summary>
    /// The first character that has no cell yet.
    /// </summary>
    private int _next;
    /// <summary>
    /// The last rune written. It starts as a line break so that the text's beginning counts as the
    /// beginning of a line.
    /// </summary>
    private Rune _before = new('\n');

    /// <summary>Whether only dots or the number of a point were written of a phrase so far. They belong to what follows.</summary>
    private bool _opens;

    private TextShaper(string text, TextStyle style, TextLanguage language)
    {
        _text = text;
        _style = style;
        _language = language;
        // Numbers and Latin names look the same in every language, unless they stand in a sentence of it.
        _fonts = text.Any(char.IsAsciiLetterOrDigit) && !text.AsSpan().ContainsAnyInRange('\u2E80', '\uFFDC') ? TextLanguage.English : language;
    }

    public static ShapedText Shape(string source, TextStyle style, TextLanguage language, bool readsTags)
    {
        // Without tags the source is shaped as it stands, in the plain format.
        TextTags? tags = readsTags && source.AsSpan().ContainsAny('<', '\\') ? TextTags.Read(source, style) : null;
        var shaper = new TextShaper(tags?.Text ?? source, style, language);
        shaper.SplitCharacters();
        shaper.ChooseFonts();
        // A format holds until the next one starts. With starts at 0, 5 and 9 this loop shapes up
        // to 5 and up to 9, and the call below it does the rest.
        for (int i = 0; tags != null && i + 1 < tags.Formats.Count; i++)
            shaper.ShapeUntil(tags.Formats[i + 1].Start, tags.Formats[i].Format);
        shaper.ShapeUntil(int.MaxValue, tags?.Formats[^1].Format ?? TextTags.Plain(style));

        var shaped = new ShapedText(shaper._text, style, language, shaper._cells, shaper._runs, []);
        // Links come as places in the text and are kept as a first cell and a number of cells, so
        // all cells must exist by now.
        foreach ((string id, int start, int end) in tags?.Links ?? [])
            shaped.Links.Add(new TextLink(id, shaped.CellAt(start), shaped.CellAt(end) - shaped.CellAt(start)));
        return shaped;
    }

    /// <summary>
    /// Cuts by text elements, so a letter with its accents, or a carriage return with its line
    /// feed, is one character. The very first is kept even if invisible, as there is none before it
    /// to join.
    /// </summary>
    private void SplitCharacters()
    {
        for (int i = 0, length; i < _text.Length; i += length)
        {
            ReadOnlySpan<char> rest = _text.AsSpan(i);
            length = StringInfo.GetNextTextElementLength(rest);
            // Invisible characters belong to the one before them.
            if (i == 0 || char.GetUnicodeCategory(_text[i]) != UnicodeCategory.Format)
                _characters.Add((i, StandsAlone(_text[i]) ? null : FontChoice.For(rest[..length], _style.Font, _fonts)));
        }
    }

    private void ChooseFonts()
    {
        Font? near = null;
        // Backwards first, so that characters which belong to the next one, and have no font of
        // their own, can look at the font that follows.
        for (int i = _characters.Count - 1; i >= 0; i--)
        {
            (int start, Font? font) = _characters[i];
            if (font == null && near != null && FontChoice.BelongsToNext(_text[start]))
                _characters[i] = (start, FontChoice.Beside(near, _text.AsSpan(start), _style.Font, _fonts));
            near = font ?? near;
        }

        // Forwards, the rest follow the font before them. From the first pass, near still holds
        // the first font found in the text, which serves characters at its beginning.
        for (int i = 0; i < _characters.Count; i++)
        {
            (int start, Font? font) = _characters[i];
            // Its font stays null, and by that ShapeUntil knows to add it alone.
            if (font == null && StandsAlone(_text[start]))
                continue;
            near = font ?? FontChoice.Beside(near, _text.AsSpan(start), _style.Font, _fonts);
            _characters[i] = (start, near);
        }
    }

    /// <summary>
    /// Takes the characters that start before end, a place in the text, and moves _next behind
    /// them. If none is left before end, nothing happens.
    /// </summary>
    private void ShapeUntil(int end, TextFormat format)
    {
        while (_next < _characters.Count && _characters[_next].Start < end)
        {
            int first = _next++;
            if (_characters[first].Font is not { } font)
            {
                AddAlone(first, format);
                continue;
            }

            // A run has one font and one format, so it ends where either changes.
            while (_next < _characters.Count && _characters[_next].Start < end && _characters[_next].Font == font)
                _next++;
            AddLetters(first, FontFace.Of(font, format.Bold, format.Italic), format);
        }
    }

    private void AddLetters(int first, FontFace face, TextFormat format)
    {
        int start = _characters[first].Start;
        // The whole run is shaped at once, so that neighbouring letters can influence each other.
        GlyphRun glyphs = face.Shape(_text.AsSpan(start, EndOf(_next - 1) - start), _language);
        int glyph = 0;
        for (int i = first; i < _next; i++)
        {
            int from = glyph, end = EndOf(i);
            // Gives the cell the glyphs whose character lies before its end. If "fi" becomes one
            // glyph, the f gets it with its full width and the i gets none.
            while (glyph < glyphs.Glyphs.Length && glyphs.Characters[glyph] < end - start)
                glyph++;
            // The distance between two pens, scaled, plus spacing: 500 units at size 40 and scale
            // .001 with spacing 2 make 22. For the last cell, glyph points behind the last glyph,
            // so Pens needs one entry more than there are glyphs.
            float width = (glyphs.Pens[glyph] - glyphs.Pens[from]) * format.Size * face.Scale + format.Spacing;
            bool space = LineBreaks.IsSpace(RuneAt(_characters[i].Start));
            AddCell(i, new Cell(0, 0, _runs.Count, from, glyph, width, space ? CellKind.Space : CellKind.Letter));
        }

        // Added after its cells, which already refer to it through _runs.Count.
        _runs.Add(new TextRun(format, face, glyphs));
    }

    private void AddAlone(int index, TextFormat format)
    {
        (CellKind kind, float width) = _text[_characters[index].Start] switch
        {
            '\t' => (CellKind.Space, TabWidth * format.Size),
            PictureMark when format.Picture is { } picture => (CellKind.Letter, PictureHeight * format.Size * picture.Size.X / picture.Size.Y),
            '\n' or '\r' or '\v' or '\f' or '\u2028' or '\u2029' => (CellKind.LineBreak, 0f),
            _ => (CellKind.Letter, 0f),
        };
        // The run has neither face nor glyphs. A picture of 200 by 100 at size 40 stands 46 high
        // and so gets a width of 92.
        AddCell(index, new Cell(0, 0, _runs.Count, 0, 0, width, kind));
        _runs.Add(new TextRun(format));
    }

    private void AddCell(int index, Cell cell)
    {
        (int start, int end) = (_characters[index].Start, EndOf(index));
        Rune rune = RuneAt(start);
        bool begins = LineBreaks.Between(_before, rune);
        // A phrase begins only where a line may break, and not right after an opening, which has
        // already begun the phrase.
        bool beginsPhrase = begins && !_opens && LineBreaks.BetweenPhrases(_text.AsSpan(0, start), rune, _language);
        _cells.Add(cell with { Start = start, End = end, Begins = begins, BeginsPhrase = beginsPhrase });
        // An opening can start only where a phrase or a line does, and lasts while further such
        // characters follow. This reads _before, so it must come before the next step.
        _opens = LineBreaks.OpensPhrase(rune, _opens) && (_opens || beginsPhrase || _before.Value == '\n');
        // The last rune counts, not the first: a carriage return with line feed leaves the line
        // feed.
        Rune.DecodeLastFromUtf16(_text.AsSpan(start, end - start), out _before, out _);
    }

    /// <summary>
    /// Characters leave no gaps, so each also covers the invisible ones that were joined to it.
    /// </summary>
    private int EndOf(int character) => character + 1 < _characters.Count ? _characters[character + 1].Start : _text.Length;

    private Rune RuneAt(int index)
    {
        // Half a surrogate pair yields the replacement character instead of an exception.
        Rune.DecodeFromUtf16(_text.AsSpan(index), out Rune rune, out _);
        return rune;
    }

    /// <summary>Whether a character is no letter of any font: line breaks, tabs, pictures and control characters.</summary>
    private static bool StandsAlone(char letter) => char.IsControl(letter) || letter is PictureMark or '\u2028' or '\u2029';
}

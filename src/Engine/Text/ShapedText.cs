namespace Solvira.Engine;

internal enum CellKind
{
    Letter,

    /// <summary>Takes no room at the end of a line.</summary>
    Space,
    LineBreak,
}

/// <summary>What a reader takes for one character: a letter with its marks, an emoji, a picture, a line break.</summary>
/// <param name="Start">Where it begins in the text.</param>
/// <param name="Glyph">Its first glyph in the run.</param>
/// <param name="Width">At the style's full size.</param>
/// <param name="Begins">Whether a line may begin here.</param>
/// <param name="BeginsPhrase">Whether it reads well when a line begins here.</param>
internal readonly record struct Cell(int Start, int End, int Run, int Glyph, int GlyphEnd, float Width, CellKind Kind, bool Begins = false, bool BeginsPhrase = false);

/// <summary>A stretch of text in one font and one format. Pictures, tabs and line breaks have no glyphs.</summary>
internal sealed record TextRun(TextFormat Format, FontFace? Face = null, GlyphRun? Glyphs = null);

/// <summary>A text with its tags read and its letters shaped, ready to be laid out in lines of any width.</summary>
/// <param name="Text">What is left when the tags are taken out.</param>
internal sealed record ShapedText(string Text, TextStyle Style, TextLanguage Language, List<Cell> Cells, List<TextRun> Runs, List<TextLink> Links)
{
    /// <summary>The cell that holds a place in the text; behind the last one at its end.</summary>
    public int CellAt(int index)
    {
        int low = 0, high = Cells.Count;
        while (low < high)
        {
            int middle = (low + high) / 2;
            if (Cells[middle].End <= index)
                low = middle + 1;
            else
                high = middle;
        }

        return low;
    }
}

namespace Solvira.Engine;

/// <summary>How a text takes the room that it has.</summary>
/// <param name="SmallestSize">How far a text that is too large may shrink. 0: it keeps its size.</param>
/// <param name="MaxLines">What goes beyond them ends in an ellipsis. 0: any number.</param>
/// <param name="Ellipsis">Whether a text that is too large ends in an ellipsis instead of running over the edge.</param>
/// <param name="Balanced">Whether no word may be left alone below the other lines.</param>
internal readonly record struct TextFlow(TextAlign Align, VerticalAlign VerticalAlign, bool Wraps, float SmallestSize, int MaxLines, bool Ellipsis, bool Balanced);

/// <summary>One line of a layout, in canvas units from the room's upper left corner.</summary>
/// <param name="First">Its first character.</param>
/// <param name="End">The first character of the next line.</param>
/// <param name="Width">Without the spaces at its end.</param>
/// <param name="Size">Of its largest letters.</param>
/// <param name="CutAt">The character in whose place an ellipsis stands, or -1.</param>
internal readonly record struct Line(int First, int End, float Width, float Size, float Height, float Left = 0, float Top = 0, int CutAt = -1)
{
    /// <summary>The middle of letters lies this much above the baseline, in all five languages.</summary>
    private const float MiddleOfLetters = .36f;

    public float Baseline => Top + Height / 2 + Size * MiddleOfLetters;
}

/// <summary>A shaped text in lines: where every character stands in a room of a given size.</summary>
internal sealed class TextLayout
{
    private const int SizeSteps = 32;

    /// <summary>How much of the room a line fills at least before it ends early, so that a phrase isn't cut.</summary>
    private const float ShortestLine = .3f;

    private readonly TextFlow _flow;
    private readonly float[] _lefts;
    private bool _brokeWord;
    private float _longestLine = float.PositiveInfinity;

    /// <param name="room">Sides of zero or less set no bound.</param>
    public TextLayout(ShapedText shaped, TextFlow flow, Vector2 room)
    {
        Shaped = shaped;
        Room = room;
        _flow = flow;
        _lefts = new float[shaped.Cells.Count + 1];
        BreakLines(1);
        if (flow.SmallestSize > 0 && !Fits())
            Shrink();
        else if (flow.Balanced && EndsShort())
            Balance();
        if (flow.Ellipsis || flow.MaxLines > 0)
            CutOff();
        Size = new(Lines.Max(line => line.Width), Lines.Sum(line => line.Height));
        PlaceLines();
    }

    public ShapedText Shaped { get; }

    public Vector2 Room { get; }

    public List<Line> Lines { get; } = [];

    /// <summary>How far the text shrank to fit its room.</summary>
    public float Scale { get; private set; }

    /// <summary>The size of the block of lines.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>The dots in the place of what was cut off.</summary>
    public ShapedText? Ellipsis { get; private set; }

    private float Tolerance => Shaped.Style.Size * .01f;

    private float WidthLimit => Room.X > 0 ? MathF.Min(Room.X + Tolerance, _longestLine) : float.PositiveInfinity;

    private float HeightLimit => Room.Y > 0 ? Room.Y + Tolerance : float.PositiveInfinity;

    /// <summary>Where a character begins. The one behind the last stands for the text's end.</summary>
    public float LeftOf(int cell) => _lefts[cell];

    public float RightOf(int cell) => _lefts[cell] + Shaped.Cells[cell].Width * Scale;

    public int LineOf(int cell)
    {
        int line = Lines.Count - 1;
        while (line > 0 && Lines[line].First > cell)
            line--;
        return line;
    }

    private bool Fits() =>
        !_brokeWord
        && Lines.Max(line => line.Width) <= WidthLimit
        && Lines.Sum(line => line.Height) <= HeightLimit
        && (_flow.MaxLines == 0 || Lines.Count <= _flow.MaxLines);

    /// <summary>Finds the largest size at which the text fits; if there is none, the smallest allowed remains.</summary>
    private void Shrink()
    {
        float smallest = MathF.Min(1, _flow.SmallestSize / Shaped.Style.Size);
        int fits = 0, tooLarge = SizeSteps;
        while (tooLarge - fits > 1)
        {
            int middle = (fits + tooLarge) / 2;
            BreakLines(float.Lerp(smallest, 1, (float)middle / SizeSteps));
            if (Fits())
                fits = middle;
            else
                tooLarge = middle;
        }

        BreakLines(float.Lerp(smallest, 1, (float)fits / SizeSteps));
    }

    /// <summary>Whether little is left for the second or a later line of a paragraph.</summary>
    private bool EndsShort()
    {
        for (int i = 1; i < Lines.Count; i++)
        {
            if (Shaped.Cells[Lines[i].First - 1].Kind != CellKind.LineBreak && Lines[i].Width < Lines[i - 1].Width / 2)
                return true;
        }

        return false;
    }

    /// <summary>Breaks the text at the smallest width that takes no line more.</summary>
    private void Balance()
    {
        // Chinese and Japanese lines end where a phrase does, and that counts more.
        if (Shaped.Language is not (TextLanguage.English or TextLanguage.Korean) || _brokeWord)
            return;
        int count = Lines.Count;
        float tooShort = 0, enough = Lines.Max(line => line.Width) + Tolerance;
        while (enough - tooShort > Shaped.Style.Size / 2)
        {
            _longestLine = (tooShort + enough) / 2;
            BreakLines(Scale);
            if (Lines.Count > count || _brokeWord)
                tooShort = _longestLine;
            else
                enough = _longestLine;
        }

        _longestLine = enough;
        BreakLines(Scale);
        _longestLine = float.PositiveInfinity;
    }

    private void BreakLines(float scale)
    {
        Scale = scale;
        _brokeWord = false;
        Lines.Clear();
        List<Cell> cells = Shaped.Cells;
        int? spare = null;
        int first = 0;
        while (first < cells.Count)
        {
            int end = EndOfLine(first, out int endOfPhrase);
            if (endOfPhrase > first && endOfPhrase < end)
            {
                // Lines end where a phrase does, unless that takes a line more than there is room for.
                int more = 1 + CountLines(endOfPhrase) - CountLines(first);
                if (more == 0 || (spare ??= CountSpareLines()) >= more)
                    (end, spare) = (endOfPhrase, spare - more);
            }

            _brokeWord |= end < cells.Count && cells[end - 1].Kind != CellKind.LineBreak && !cells[end].Begins;
            AddLine(first, end);
            first = end;
        }

        // A line break at the end opens a line, though nothing stands in it.
        if (cells.Count == 0 || cells[^1].Kind == CellKind.LineBreak)
            AddLine(first, first);
    }

    /// <summary>How many lines there is room for beyond those that the text needs.</summary>
    private int CountSpareLines()
    {
        // Korean also reads well when its lines end between any two words.
        if (Room.Y <= 0 || Shaped.Language == TextLanguage.Korean)
            return 0;
        int room = (int)(HeightLimit / (Shaped.Style.Size * Shaped.Style.LineHeight * Scale));
        if (_flow.MaxLines > 0)
            room = Math.Min(room, _flow.MaxLines);
        for (int first = 0; first < Shaped.Cells.Count; first = EndOfLine(first, out _))
            room--;
        return room;
    }

    /// <summary>How many full lines it takes from here to the next line break.</summary>
    private int CountLines(int first)
    {
        int count = 1;
        for (int end = EndOfLine(first, out _); end < Shaped.Cells.Count && Shaped.Cells[end - 1].Kind != CellKind.LineBreak; end = EndOfLine(end, out _))
            count++;
        return count;
    }

    /// <param name="first">Where the line begins.</param>
    /// <param name="endOfPhrase">Where a phrase ends late enough in the line, or its beginning.</param>
    private int EndOfLine(int first, out int endOfPhrase)
    {
        List<Cell> cells = Shaped.Cells;
        float limit = _flow.Wraps ? WidthLimit / Scale : float.PositiveInfinity;
        float width = 0;
        int wordStart = first;
        endOfPhrase = first;
        for (int i = first; i < cells.Count; i++)
        {
            Cell cell = cells[i];
            if (cell.Kind == CellKind.LineBreak)
                return endOfPhrase = i + 1;
            if (cell.Begins)
                wordStart = i;
            if (cell.BeginsPhrase && width > limit * ShortestLine)
                endOfPhrase = i;
            width += cell.Width;
            if (width > limit && cell.Kind != CellKind.Space)
                return wordStart > first ? wordStart : Math.Max(i, first + 1);
        }

        return endOfPhrase = cells.Count;
    }

    private void AddLine(int first, int end)
    {
        float width = 0, withSpaces = 0, size = 0;
        for (int i = first; i < end; i++)
        {
            Cell cell = Shaped.Cells[i];
            withSpaces += cell.Width;
            if (cell.Kind == CellKind.Letter)
                width = withSpaces;
            size = MathF.Max(size, Shaped.Runs[cell.Run].Format.Size);
        }

        size = (size == 0 ? Shaped.Style.Size : size) * Scale;
        Lines.Add(new Line(first, end, width * Scale, size, size * Shaped.Style.LineHeight));
    }

    private void CutOff()
    {
        int count = Lines.Count;
        if (_flow.MaxLines > 0)
            count = Math.Min(count, _flow.MaxLines);
        while (_flow.Ellipsis && count > 1 && Lines.Take(count).Sum(line => line.Height) > HeightLimit)
            count--;
        bool more = count < Lines.Count;
        Lines.RemoveRange(count, Lines.Count - count);
        for (int i = 0; i < count; i++)
        {
            if ((more && i == count - 1) || Lines[i].Width > WidthLimit)
                Lines[i] = CutOff(Lines[i]);
        }
    }

    private Line CutOff(Line line)
    {
        Ellipsis ??= TextShaper.Shape("…", Shaped.Style, Shaped.Language, false);
        float dots = Ellipsis.Cells[0].Width * Scale;
        float width = 0;
        int cut = line.First;
        for (int i = line.First; i < line.End; i++)
        {
            Cell cell = Shaped.Cells[i];
            if (width + cell.Width * Scale + dots > WidthLimit || cell.Kind == CellKind.LineBreak)
                break;
            width += cell.Width * Scale;
            if (cell.Kind == CellKind.Letter)
                cut = i + 1;
        }

        width = 0;
        for (int i = line.First; i < cut; i++)
            width += Shaped.Cells[i].Width * Scale;
        return line with { CutAt = cut, Width = width + dots };
    }

    private void PlaceLines()
    {
        float end = 0;
        float top = (Room.Y - Size.Y) * ((int)_flow.VerticalAlign / 2f);
        for (int i = 0; i < Lines.Count; i++)
        {
            Line line = Lines[i];
            TextAlign align = line.First < Shaped.Cells.Count ? Shaped.Runs[Shaped.Cells[line.First].Run].Format.Align ?? _flow.Align : _flow.Align;
            float left = (Room.X - line.Width) * ((int)align / 2f);
            Lines[i] = line with { Left = left, Top = top };
            top += line.Height;
            for (int cell = line.First; cell < line.End; cell++)
            {
                _lefts[cell] = left;
                if (line.CutAt < 0 || cell < line.CutAt)
                    left += Shaped.Cells[cell].Width * Scale;
            }

            end = left;
        }

        // The end of the text, and everything that was cut off.
        _lefts.AsSpan(Lines[^1].End).Fill(end);
    }
}

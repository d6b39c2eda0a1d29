namespace Solvira.Engine;

/// <summary>What a field marks in its text. Places count code units of the text as it is shown.</summary>
/// <param name="ComposedTo">Where the text of the input method ends; it begins at <paramref name="From"/>.</param>
/// <param name="AtLineEnd">Whether a caret between two lines stands at the end of the first.</param>
internal readonly record struct TextMarks(int Caret, int From, int To, int ComposedTo, bool AtLineEnd);

/// <summary>The window through which a text field shows its text: caret and selection, scrolled so that the caret is seen.</summary>
internal sealed class TextFieldView : Component
{
    private const float CaretWidth = 3;
    private const float UnderlineWidth = 2;
    private const float LineBreakWidth = .3f;
    private const double Blink = .53;

    private TextMarks _marks;
    private Vector2 _scroll;
    private double _movedAt;
    private bool _caretShows;

    public TextFieldView() => Letters = new Node("Letters", Place.TopLeft(0, 0, 0, 0)) { Label };

    public Label Label { get; } = new() { ReadsTags = false, Wraps = false };

    /// <summary>Holds the label; larger than the window when the text is.</summary>
    public Node Letters { get; }

    public SKColor SelectionColor { get; set; } = new(0x4D, 0x7B, 0x72, 90);

    /// <summary>Whether caret and selection show.</summary>
    public bool IsFocused { get; set; }

    /// <summary>The caret's lower and upper end on the stage.</summary>
    public (Vector2 Bottom, Vector2 Top) CaretOnStage
    {
        get
        {
            (Line line, float x) = Find(_marks.Caret);
            return (Letters.ToWorld(new(x, -line.Top - line.Height)), Letters.ToWorld(new(x, -line.Top)));
        }
    }

    /// <summary>How far from the left the caret stands.</summary>
    public float Column => Find(_marks.Caret).X;

    public int LinesInWindow => Math.Max(1, (int)(Node.Height / Label.Layout.Lines[0].Height));

    protected internal override bool ClipsChildren => true;

    public void Show(TextMarks marks)
    {
        _marks = marks;
        if (!HasNode || Node.Stage is not { } stage)
            return;
        _movedAt = stage.Clock.UnscaledTime;
        ShowCaret();
        Invalidate();
    }

    /// <summary>The place in the text nearest to a point of the stage, and whether that is the end of a line that goes on below.</summary>
    public (int Place, bool AtLineEnd) PlaceAt(Vector2 point)
    {
        Vector2 local = Letters.ToLocal(point);
        int line = Label.Layout.Lines.FindIndex(line => -local.Y < line.Top + line.Height);
        return PlaceIn(line < 0 ? Label.Layout.Lines.Count - 1 : line, local.X);
    }

    /// <summary>The place some lines below the caret, or above it when negative. Beyond the text it is the text's end.</summary>
    public (int Place, bool AtLineEnd) PlaceBeside(int lines, float x)
    {
        int line = LineOf(_marks.Caret) + lines;
        if (line < 0)
            return (0, false);
        return line < Label.Layout.Lines.Count ? PlaceIn(line, x) : (Label.Text.Length, false);
    }

    /// <summary>Scrolls by lines. Answers false when there is nothing to scroll.</summary>
    public bool Scroll(float lines)
    {
        float hidden = Letters.Height - Node.Height;
        if (hidden <= 0)
            return false;
        _scroll.Y = Math.Clamp(_scroll.Y + lines * Label.Layout.Lines[0].Height, 0, hidden);
        Letters.Position = new(-_scroll.X, _scroll.Y);
        return true;
    }

    protected override void Update()
    {
        bool shows = IsFocused && (Stage.Clock.UnscaledTime - _movedAt) % (2 * Blink) < Blink;
        if (shows == _caretShows)
            return;
        _caretShows = shows;
        Invalidate();
    }

    protected override void Resized() => ShowCaret();

    // The caret may stand at the very edge.
    protected internal override void ClipCanvas(Painter painter) =>
        painter.Canvas.ClipRect(new SKRect(-CaretWidth, 0, painter.Size.X + CaretWidth, painter.Size.Y));

    protected internal override void Draw(Painter painter)
    {
        if (!IsFocused)
            return;
        SKCanvas canvas = painter.Canvas;
        int state = canvas.Save();
        ClipCanvas(painter);
        canvas.Translate(-_scroll.X, -_scroll.Y);
        SKColor color = Label.Color;
        foreach (Line line in Label.Layout.Lines)
        {
            if (Marked(line, _marks.From, _marks.To) is { } selected)
                canvas.DrawRect(selected, painter.Fill(SelectionColor));
            if (Marked(line, _marks.From, _marks.ComposedTo) is { } composed)
                canvas.DrawRect(composed with { Top = composed.Bottom - UnderlineWidth }, painter.Fill(color));
        }

        if (_caretShows)
        {
            (Line line, float x) = Find(_marks.Caret);
            canvas.DrawRect(SKRect.Create(x - CaretWidth / 2, line.Top, CaretWidth, line.Height), painter.Fill(color));
        }

        canvas.RestoreToCount(state);
    }

    private int LineOf(int place)
    {
        TextLayout layout = Label.Layout;
        int cell = layout.Shaped.CellAt(place);
        int line = layout.LineOf(cell);
        return _marks.AtLineEnd && line > 0 && layout.Lines[line].First == cell ? line - 1 : line;
    }

    private (Line Line, float X) Find(int place)
    {
        TextLayout layout = Label.Layout;
        int cell = layout.Shaped.CellAt(place);
        Line line = layout.Lines[LineOf(place)];
        float x = cell > line.First && cell == line.End ? layout.RightOf(cell - 1) : layout.LeftOf(cell);
        // Spaces at the end of a line reach beyond the edge.
        return (line, Label.Wraps ? MathF.Min(x, layout.Room.X) : x);
    }

    private (int Place, bool AtLineEnd) PlaceIn(int lineIndex, float x)
    {
        TextLayout layout = Label.Layout;
        Line line = layout.Lines[lineIndex];
        for (int i = line.First; i < line.End; i++)
        {
            Cell cell = layout.Shaped.Cells[i];
            if (cell.Kind == CellKind.LineBreak || x < (layout.LeftOf(i) + layout.RightOf(i)) / 2)
                return (cell.Start, false);
        }

        return (line.End > line.First ? layout.Shaped.Cells[line.End - 1].End : Label.Text.Length, lineIndex + 1 < layout.Lines.Count);
    }

    /// <summary>The part of a line between two places of the text, or null.</summary>
    private SKRect? Marked(Line line, int from, int to)
    {
        TextLayout layout = Label.Layout;
        int first = Math.Max(line.First, layout.Shaped.CellAt(from)), end = Math.Min(line.End, layout.Shaped.CellAt(to));
        if (from == to || first >= end)
            return null;
        float right = layout.RightOf(end - 1);
        if (layout.Shaped.Cells[end - 1].Kind == CellKind.LineBreak)
            right += LineBreakWidth * line.Size;
        return new SKRect(layout.LeftOf(first), line.Top, right, line.Top + line.Height);
    }

    /// <summary>Gives the text its room and moves it so that the caret is in the window.</summary>
    private void ShowCaret()
    {
        Vector2 window = Node.Size;
        Vector2 text = Label.PreferredSize(Label.Wraps ? window.X : 0);
        Letters.SizeDelta = Vector2.Max(window, text);
        (Line line, float x) = Find(_marks.Caret);
        // Spaces behind the last word need room for the caret, too.
        Letters.SizeDelta = Vector2.Max(Letters.SizeDelta, new(x, 0));
        Vector2 start = new(x, line.Top), end = new(x, line.Top + line.Height);
        // Nobody writes: the text shows its beginning.
        _scroll = IsFocused ? Vector2.Clamp(_scroll, Vector2.Min(end - window, start), start) : Vector2.Zero;
        _scroll = Vector2.Clamp(_scroll, Vector2.Zero, Letters.SizeDelta - window);
        Letters.Position = new(-_scroll.X, _scroll.Y);
    }
}

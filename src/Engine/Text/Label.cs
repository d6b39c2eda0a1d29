namespace Solvira.Engine;

/// <summary>
/// Shows a text in the node's rectangle. It understands tags (see <see cref="TextTags"/>) unless they are switched
/// off, and is laid out anew only when it or its rectangle changes.
/// </summary>
public sealed partial class Label : Graphic, ILayoutElement, ILayoutContent
{
    private ShapedText? _shaped;
    private TextLayout? _layout;
    private TextInk? _ink;
    private (float Width, Vector2 Size)? _measured;
    private bool _reported;

    public Label(string text = "")
    {
        Text = text;
        TakesTouches = false;
    }

    /// <summary>
    /// Raised in the layout phase before a text that changed is laid out, drawn or not. The text may still be
    /// changed here.
    /// </summary>
    public event Action<Label>? LayingOut;

    /// <summary>Raised in the layout phase when lines and characters have their places.</summary>
    public event Action<Label>? LaidOut;

    public string Text { get; set => Change(ref field, value, true); } = "";

    public TextStyle Style { get; set => Change(ref field, value, true); } = TextStyle.Default;

    /// <summary>Null: the stage's language.</summary>
    public TextLanguage? Language { get; set => Change(ref field, value, true); }

    /// <summary>Off for words of players and the server: everything shows as it was written.</summary>
    public bool ReadsTags { get; set => Change(ref field, value, true); } = true;

    public TextAlign Align { get; set => Change(ref field, value, false); }

    public VerticalAlign VerticalAlign { get; set => Change(ref field, value, false); } = VerticalAlign.Middle;

    /// <summary>Off: only line breaks of its own end a line.</summary>
    public bool Wraps { get; set => Change(ref field, value, false); } = true;

    /// <summary>What goes beyond this many lines ends in an ellipsis. 0: any number.</summary>
    public int MaxLines { get; set => Change(ref field, value, false); }

    /// <summary>A text that is too large for its rectangle ends in an ellipsis instead of running over the edge.</summary>
    public bool Ellipsis { get; set => Change(ref field, value, false); }

    /// <summary>Makes lines about equally long where a word would be left alone below them. Centred texts always do.</summary>
    public bool Balanced { get; set => Change(ref field, value, false); }

    /// <summary>How many characters show, as a reader counts them: for typing a text out.</summary>
    public int VisibleCharacters
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            DropInk();
            Invalidate();
        }
    } = int.MaxValue;

    internal TextLayout Layout
    {
        get
        {
            Vector2 room = Node.Size;
            if (_layout != null && _layout.Room == room)
                return _layout;
            DropInk();
            return _layout = new TextLayout(Shaped, Flow, room);
        }
    }

    private ShapedText Shaped => _shaped ??= Shape(Text);

    private TextFlow Flow => new(Align, VerticalAlign, Wraps, Style.SmallestSize, MaxLines, Ellipsis, Balanced || Align == TextAlign.Center);

    public Vector2 PreferredSize(float availableWidth)
    {
        if (_measured?.Width != availableWidth)
            _measured = (availableWidth, Measure(Shaped, availableWidth));
        return _measured.Value.Size;
    }

    /// <summary>The size that another text would like here. A width of zero or less sets no bound.</summary>
    public Vector2 Measure(string text, float availableWidth = 0) => Measure(Shape(text), availableWidth);

    /// <summary>Lays the text out anew, as after its font got new fallbacks.</summary>
    public void Reshape()
    {
        _shaped = null;
        Rearrange();
    }

    void ILayoutContent.ArrangeContent()
    {
        if (_reported && _layout?.Room == Node.Size)
            return;
        LayingOut?.Invoke(this);
        _reported = true;
        _ = Layout;
        LaidOut?.Invoke(this);
    }

    protected internal override void Draw(Painter painter)
    {
        if (Text.Length == 0 || Color.Alpha == 0)
            return;
        TextLayout layout = Layout;
        _ink ??= new TextInk(layout, VisibleCharacters);
        _ink.Draw(painter, Color);
    }

    protected override void OnEnabled() => Rearrange();

    protected override void Destroyed() => DropInk();

    private ShapedText Shape(string text) =>
        TextShaper.Shape(text, Style, Language ?? (HasNode ? Node.Stage?.Language : null) ?? default, ReadsTags);

    private Vector2 Measure(ShapedText shaped, float availableWidth) => shaped.Cells.Count == 0
        ? Vector2.Zero
        : new TextLayout(shaped, Flow with { SmallestSize = 0, Ellipsis = false }, new(availableWidth, 0)).Size;

    private void Change<T>(ref T field, T value, bool reshapes)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (reshapes)
            _shaped = null;
        Rearrange();
    }

    private void Rearrange()
    {
        _layout = null;
        _measured = null;
        _reported = false;
        DropInk();
        if (HasNode)
            Node.MarkLayout();
    }

    private void DropInk()
    {
        _ink?.Dispose();
        _ink = null;
    }
}

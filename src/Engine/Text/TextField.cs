namespace Solvira.Engine;

/// <summary>Which key sends what was written. In a field of several lines the other one begins a new line.</summary>
public enum SubmitKey
{
    Enter,
    ShiftEnter,
    None,
}

/// <summary>
/// Lets the player write: by keyboard and input method, with selection, clipboard and undo. It adds the text to its
/// node and scrolls it to the caret; the box around it is up to the template.
/// </summary>
public sealed partial class TextField : Control, ILayoutElement
{
    private readonly TextEdit _edit = new();
    private readonly TextFieldView _view = new();
    private readonly Node _area;
    private string _composing = "";
    private int _composingCaret;
    private bool _atLineEnd;

    public TextField() => _area = new Node("Text") { _view, _view.Letters, new Node("Placeholder") { Placeholder } };

    /// <summary>Called with the text after every change.</summary>
    public Action<string>? Changed { get; set; }

    /// <summary>Called with the text when the player sends it.</summary>
    public Action<string>? Submitted { get; set; }

    /// <summary>Called when the field gets the keyboard, and when it loses it.</summary>
    public Action<bool>? FocusChanged { get; set; }

    /// <summary>Shows what was written; its style, colour and alignment are the field's.</summary>
    public Label Label => _view.Label;

    /// <summary>Shown while nothing is written.</summary>
    public Label Placeholder { get; } = new() { Color = SKColors.Gray };

    public string Text
    {
        get => _edit.Text;
        set
        {
            if (value == Text)
                return;
            SetWithoutNotify(value);
            Changed?.Invoke(Text);
        }
    }

    /// <summary>Distance between the node's sides and the text.</summary>
    public Padding Padding
    {
        get;
        set
        {
            field = value;
            _area.Place = Place.Fill(value.Left, value.Top, value.Right, value.Bottom);
        }
    }

    /// <summary>How much can be written, counted in code units as servers do. 0: no limit.</summary>
    public int CharacterLimit
    {
        get => _edit.Limit;
        set => _edit.Limit = value;
    }

    public bool MultiLine
    {
        get => _edit.MultiLine;
        set => Label.Wraps = Placeholder.Wraps = _edit.MultiLine = value;
    }

    public SubmitKey SubmitKey { get; set; }

    /// <summary>The text can be selected and copied, but not changed.</summary>
    public bool ReadOnly { get; set; }

    /// <summary>Shows dots instead of the text.</summary>
    public bool Password
    {
        get;
        set
        {
            field = value;
            ShowText();
        }
    }

    public SKColor SelectionColor
    {
        get => _view.SelectionColor;
        set => _view.SelectionColor = value;
    }

    public bool IsFocused { get; private set; }

    /// <summary>The selected text, or an empty one.</summary>
    public string Selection => _edit.Selected;

    /// <summary>Sets the text without calling <see cref="Changed"/> and puts the caret behind it.</summary>
    public void SetWithoutNotify(string text)
    {
        _composing = "";
        _edit.Reset(text);
        ShowText();
    }

    public void Focus()
    {
        if (IsActive && Reacts)
            Stage.Keyboard.Focus = this;
    }

    public void Unfocus()
    {
        if (IsFocused)
            Stage.Keyboard.Focus = null;
    }

    public void Select(int from, int to)
    {
        _edit.Select(from, to);
        ShowText();
    }

    public Vector2 PreferredSize(float availableWidth)
    {
        float lineHeight = Label.Style.Size * Label.Style.LineHeight;
        Vector2 text = Label.PreferredSize(MultiLine ? availableWidth - Padding.Width : 0);
        return new(text.X + Padding.Width, MathF.Max(text.Y, lineHeight) + Padding.Height);
    }

    protected override void Created()
    {
        Node.Add(_area);
        ShowText();
    }

    protected override void OnDisabled()
    {
        Unfocus();
        base.OnDisabled();
    }

    /// <summary>Shows the text as it stands, with what an input method is still working on at the caret.</summary>
    private void ShowText()
    {
        string text = Text.Insert(_edit.From, _composing);
        int composed = _edit.From + _composing.Length;
        bool composes = _composing.Length > 0;
        Label.Text = Password ? PasswordDots.Of(text) : text;
        Placeholder.Enabled = text.Length == 0;
        _view.Show(new TextMarks(
            ToShown(text, composes ? _edit.From + _composingCaret : _edit.Caret),
            ToShown(text, _edit.From),
            ToShown(text, composes ? _edit.From : _edit.To),
            ToShown(text, composed),
            _atLineEnd));
    }

    private int ToShown(string text, int place) => Password ? PasswordDots.Before(text, place) : place;

    private int FromShown(int place) => Password ? PasswordDots.PlaceOf(Text, place) : place;
}

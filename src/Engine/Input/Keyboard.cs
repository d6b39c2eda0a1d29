namespace Solvira.Engine;

public enum Key
{
    None,
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    PageUp,
    PageDown,
    Backspace,
    Delete,
    Enter,
    Escape,
    Tab,
    A,
    C,
    V,
    X,
    Y,
    Z,
    F11,
}

/// <summary>A key with what was held down beside it.</summary>
/// <param name="Command">Control, on a Mac the command key.</param>
/// <param name="Repeats">The key has been held for a while and counts as pressed again.</param>
public readonly record struct KeyPress(Key Key, bool Shift = false, bool Command = false, bool Repeats = false);

/// <summary>Whoever has the keyboard.</summary>
public interface IKeyTarget
{
    /// <summary>Handles a key, or answers false to leave it to others.</summary>
    bool KeyDown(KeyPress press);

    /// <summary>Finished text, from a key or from an input method.</summary>
    void TextInput(string text);

    /// <summary>Text that an input method is still working on, with the caret in it. Empty when it ends.</summary>
    void Compose(string text, int caret);

    void FocusChanged(bool focused);
}

/// <summary>Brings keys to the component that has the focus.</summary>
public sealed class Keyboard
{
    private readonly List<Key> _pressed = [];

    public IKeyTarget? Focus
    {
        get;
        set
        {
            if (field == value)
                return;
            IKeyTarget? before = field;
            field = value;
            before?.FocusChanged(false);
            value?.FocusChanged(true);
        }
    }

    /// <summary>
    /// What a field kept of an unfinished composition when the player turned away. The input method still sends it
    /// a moment later, to whoever has the focus then.
    /// </summary>
    internal (string Text, double Until) KeptComposition { get; set; }

    /// <summary>Whether a key went down this frame and nobody with the focus took it. Escape is the back key.</summary>
    public bool Pressed(Key key) => _pressed.Contains(key);

    public void Press(KeyPress press)
    {
        if (Focus?.KeyDown(press) != true && !press.Repeats)
            _pressed.Add(press.Key);
    }

    internal void EndFrame() => _pressed.Clear();
}

namespace Solvira.Engine;

/// <summary>Calls <see cref="Clicked"/> when it is tapped. Its face sinks while it is pressed.</summary>
public sealed class Button : Control, IPointerDown, IPointerUp, IPointerClick
{
    public Button(Action? clicked = null) => Clicked = clicked;

    public Action? Clicked { get; set; }

    /// <summary>The part that sinks, or null.</summary>
    public Node? Face { get; set; }

    /// <summary>How deep the face sinks.</summary>
    public float Depth { get; set; } = 5;

    public bool IsPressed { get; private set; }

    public void PointerDown(Pointer pointer) => Press(Reacts);

    public void PointerUp(Pointer pointer) => Press(false);

    public void PointerClick(Pointer pointer) => Click();

    /// <summary>Does what a tap does, unless the button is switched off.</summary>
    public void Click()
    {
        if (Reacts)
            Clicked?.Invoke();
    }

    private void Press(bool pressed)
    {
        if (IsPressed == pressed)
            return;
        IsPressed = pressed;
        if (Face != null)
            Face.Position += new Vector2(0, pressed ? -Depth : Depth);
    }
}

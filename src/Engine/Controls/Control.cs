namespace Solvira.Engine;

/// <summary>Something to touch that can be switched off, by itself or with a whole subtree.</summary>
public abstract class Control : Component, IHitArea, IPointerEnter, IPointerExit, IPointerDown, IPointerUp
{
    /// <summary>The control's own switch.</summary>
    public bool Interactable
    {
        get;
        set
        {
            field = value;
            ReactionChanged();
        }
    } = true;

    /// <summary>How much of the control still shows while it is switched off.</summary>
    public float AlphaWhenOff { get; set; } = .5f;

    /// <summary>Whether the control reacts: neither it nor its node nor a parent is switched off.</summary>
    public bool Reacts => Interactable && (!HasNode || Node.InteractableInTree);

    public bool IsHovered { get; private set; }

    public bool IsPressed { get; private set; }

    /// <summary>Called when the control is pressed, hovered over or switched off, and after each of them.</summary>
    public Action? StateChanged { get; set; }

    /// <summary>All of the node takes the finger, however little of it is drawn.</summary>
    public bool Covers(Vector2 local) => Node.ContainsLocal(local);

    public virtual void PointerEnter(Pointer pointer) => Change(true, IsPressed);

    public virtual void PointerExit(Pointer pointer) => Change(false, IsPressed);

    public virtual void PointerDown(Pointer pointer) => Change(IsHovered, Reacts);

    public virtual void PointerUp(Pointer pointer) => Change(IsHovered, false);

    internal void ReactionChanged()
    {
        if (!HasNode)
            return;
        Node.Dim = Reacts ? 1 : AlphaWhenOff;
        if (!Reacts)
            IsPressed = false;
        ShowState();
        StateChanged?.Invoke();
    }

    protected override void OnEnabled() => ReactionChanged();

    protected override void OnDisabled() => Change(false, false);

    /// <summary>Makes the control look like its state.</summary>
    protected virtual void ShowState()
    {
    }

    private void Change(bool hovered, bool pressed)
    {
        if (IsHovered == hovered && IsPressed == pressed)
            return;
        (IsHovered, IsPressed) = (hovered, pressed);
        ShowState();
        StateChanged?.Invoke();
    }
}

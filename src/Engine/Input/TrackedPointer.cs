namespace Solvira.Engine;

/// <summary>One pointer and what it has begun: who was pressed, who is dragged, over whom it stands.</summary>
internal sealed class TrackedPointer : Pointer
{
    private readonly List<Node> _hovered = [];
    private Node? _pressed;
    private Node? _clicked;
    private Node? _held;
    private Node? _draggable;
    private double _pressedTime;

    /// <summary>What this pointer drags.</summary>
    public Node? Dragged { get; private set; }

    /// <summary>Off for a lifted finger and for a mouse outside the window, which stand over nothing.</summary>
    public bool IsPresent { get; private set; }

    public void Press(Vector2 point, Node? over, Stage stage)
    {
        Cancel();
        PressedAt = Position = point;
        Delta = default;
        IsDown = true;
        _pressedTime = stage.Clock.UnscaledTime;
        Place(point, over);
        if (stage.Keyboard.Focus is Component focus && over?.IsBelow(focus.Node) != true)
            stage.Keyboard.Focus = null;
        _pressed = Above<IPointerUp>(over);
        _clicked = Above<IPointerClick>(over);
        _held = Above<IPointerHold>(over);
        _draggable = Above<IDraggable>(over);
        Tell<IPointerDown>(Above<IPointerDown>(over), static (listener, pointer) => listener.PointerDown(pointer));
    }

    public void MoveTo(Vector2 point, Node? over, Pointers all)
    {
        Place(point, over);
        if (!IsDown)
            return;
        if (Dragged == null && Vector2.Distance(point, PressedAt) > Pointers.DragThreshold)
            LeaveSpot(all);
        Tell<IDraggable>(Dragged, static (listener, pointer) => listener.Drag(pointer), true);
    }

    public void Release(Vector2 point, Node? over)
    {
        Place(point, over);
        Node? clicked = Dragged == null && Above<IPointerClick>(over) == _clicked ? _clicked : null;
        Cancel();
        Tell<IPointerClick>(clicked, static (listener, pointer) => listener.PointerClick(pointer));
    }

    /// <summary>Ends everything that was begun, without a click.</summary>
    public void Cancel()
    {
        if (!IsDown)
            return;
        IsDown = false;
        (Node? pressed, Node? dragged) = (_pressed, Dragged);
        (_pressed, _clicked, _held, _draggable, Dragged) = (null, null, null, null, null);
        Tell<IPointerUp>(pressed, static (listener, pointer) => listener.PointerUp(pointer), true);
        Tell<IDraggable>(dragged, static (listener, pointer) => listener.DragEnd(pointer), true);
    }

    public void Leave()
    {
        IsPresent = false;
        Hover(null);
    }

    public void Scroll(Vector2 point, Node? over, Vector2 wheel)
    {
        Place(point, over);
        Wheel = wheel;
        Tell<IPointerWheel>(Above<IPointerWheel>(over), static (listener, pointer) => listener.PointerWheel(pointer));
    }

    public void HoldIfDue(double time)
    {
        if (!IsDown || _held == null || time - _pressedTime < Pointers.HoldTime)
            return;
        Node held = _held;
        (_held, _clicked) = (null, null);
        Tell<IPointerHold>(held, static (listener, pointer) => listener.PointerHold(pointer));
    }

    /// <summary>Tells the nodes that the pointer has left or reached, from the inner ones to the outer ones.</summary>
    public void Hover(Node? over)
    {
        Over = over;
        for (int i = 0; i < _hovered.Count; i++)
        {
            Node node = _hovered[i];
            if (node.IsAlive && over?.IsBelow(node) == true)
                continue;
            _hovered.RemoveAt(i--);
            Tell<IPointerExit>(node, static (listener, pointer) => listener.PointerExit(pointer), true);
        }

        for (Node? node = over; node != null; node = node.Parent)
        {
            if ((node.Get<IPointerEnter>() == null && node.Get<IPointerExit>() == null) || _hovered.Contains(node))
                continue;
            _hovered.Add(node);
            Tell<IPointerEnter>(node, static (listener, pointer) => listener.PointerEnter(pointer));
        }
    }

    /// <summary>The nearest node at or above this one that listens.</summary>
    private static Node? Above<T>(Node? node) where T : class
    {
        for (; node != null; node = node.Parent)
        {
            for (int i = 0; i < node.Components.Count; i++)
            {
                if (node.Components[i] is { IsActive: true } and T)
                    return node;
            }
        }

        return null;
    }

    private void Place(Vector2 point, Node? over)
    {
        IsPresent = true;
        Delta = point - Position;
        Position = point;
        Hover(over);
    }

    /// <summary>The finger slipped too far for a hold. If there is something to drag, the pointer belongs to it from here on.</summary>
    private void LeaveSpot(Pointers all)
    {
        _held = null;
        if (_draggable == null || all.IsDragged(_draggable))
            return;
        Node? pressed = _pressed;
        (Dragged, _clicked) = (_draggable, null);
        if (pressed != Dragged)
        {
            _pressed = null;
            Tell<IPointerUp>(pressed, static (listener, pointer) => listener.PointerUp(pointer), true);
        }

        Tell<IDraggable>(Dragged, static (listener, pointer) => listener.DragStart(pointer));
    }

    /// <param name="node">Whose components hear it.</param>
    /// <param name="call">Calls a listener.</param>
    /// <param name="ends">Says that something ends or goes on, which also those hear that were switched off meanwhile.</param>
    private void Tell<T>(Node? node, Action<T, Pointer> call, bool ends = false) where T : class
    {
        // Listeners may add and remove components, and end the whole node.
        for (int i = 0; node is { IsAlive: true } && i < node.Components.Count; i++)
        {
            Component component = node.Components[i];
            if (component is not T listener || !(component.IsActive || ends))
                continue;
            try
            {
                call(listener, this);
            }
            catch (Exception error)
            {
                Log.Error($"[{component.GetType().Name}] failed on {node}", error);
            }
        }
    }
}

namespace Solvira.Engine;

/// <summary>One pointer and what it has begun: who was pressed, who is dragged, over whom it stands.</summary>
internal sealed class TrackedPointer : Pointer
{
    private readonly List<Node> _hovered = [];
    private IPointerUp? _pressed;
    private IPointerClick? _clicked;
    private IPointerHold? _held;
    private IDraggable? _draggable;
    private bool _dragging;
    private double _pressedTime;

    public void Press(Vector2 point, Node? over, Stage stage)
    {
        Cancel();
        Place(point, over);
        PressedAt = point;
        IsDown = true;
        _pressedTime = stage.Clock.UnscaledTime;
        if (stage.Keyboard.Focus is Component focus && over?.IsBelow(focus.Node) != true)
            stage.Keyboard.Focus = null;
        _pressed = Above<IPointerUp>(over);
        _clicked = Above<IPointerClick>(over);
        _held = Above<IPointerHold>(over);
        _draggable = Above<IDraggable>(over);
        Tell(Above<IPointerDown>(over), static (handler, pointer) => handler.PointerDown(pointer));
    }

    public void MoveTo(Vector2 point, Node? over)
    {
        Delta = point - Position;
        Place(point, over);
        if (!IsDown)
            return;
        if (!_dragging && Vector2.Distance(point, PressedAt) > Pointers.DragThreshold)
            StartDrag();
        if (_dragging)
            Tell(_draggable, static (handler, pointer) => handler.Drag(pointer));
    }

    public void Release(Vector2 point, Node? over)
    {
        Place(point, over);
        IPointerClick? clicked = _dragging || Above<IPointerClick>(over) != _clicked ? null : _clicked;
        Cancel();
        Tell(clicked, static (handler, pointer) => handler.PointerClick(pointer));
    }

    /// <summary>Ends everything that was begun, without a click.</summary>
    public void Cancel()
    {
        if (!IsDown)
            return;
        IsDown = false;
        (IPointerUp? pressed, IDraggable? dragged) = (_pressed, _dragging ? _draggable : null);
        (_pressed, _clicked, _held, _draggable, _dragging) = (null, null, null, null, false);
        Tell(pressed, static (handler, pointer) => handler.PointerUp(pointer));
        Tell(dragged, static (handler, pointer) => handler.DragEnd(pointer));
    }

    public void Scroll(Vector2 point, Node? over, Vector2 wheel)
    {
        Place(point, over);
        Wheel = wheel;
        Tell(Above<IPointerWheel>(over), static (handler, pointer) => handler.PointerWheel(pointer));
    }

    public void HoldIfDue(double time)
    {
        if (!IsDown || _dragging || _held == null || time - _pressedTime < Pointers.HoldTime)
            return;
        IPointerHold held = _held;
        (_held, _clicked) = (null, null);
        Tell(held, static (handler, pointer) => handler.PointerHold(pointer));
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
            Tell(node.Get<IPointerExit>(), static (handler, pointer) => handler.PointerExit(pointer));
        }

        for (Node? node = over; node != null; node = node.Parent)
        {
            if ((node.Get<IPointerEnter>() == null && node.Get<IPointerExit>() == null) || _hovered.Contains(node))
                continue;
            _hovered.Add(node);
            Tell(node.Get<IPointerEnter>(), static (handler, pointer) => handler.PointerEnter(pointer));
        }
    }

    private static T? Above<T>(Node? node) where T : class => node?.GetAbove<T>();

    private void Place(Vector2 point, Node? over)
    {
        Position = point;
        Hover(over);
    }

    /// <summary>From here on the pointer belongs to what it drags; whoever was pressed is let go.</summary>
    private void StartDrag()
    {
        if (_draggable == null)
            return;
        _dragging = true;
        IPointerUp? pressed = _pressed;
        (_pressed, _clicked, _held) = (null, null, null);
        Tell(pressed, static (handler, pointer) => handler.PointerUp(pointer));
        Tell(_draggable, static (handler, pointer) => handler.DragStart(pointer));
    }

    private void Tell<T>(T? handler, Action<T, Pointer> call) where T : class
    {
        if (handler is not Component { IsAlive: true } component || (!component.IsActive && handler is not (IPointerUp or IPointerExit or IDraggable)))
            return;
        try
        {
            call(handler, this);
        }
        catch (Exception error)
        {
            Log.Error($"[{handler.GetType().Name}] failed on {component.Node}", error);
        }
    }
}

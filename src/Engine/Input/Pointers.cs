namespace Solvira.Engine;

/// <summary>
/// Brings touches and the mouse to the nodes under them. The window reports what happened; it is delivered at the
/// beginning of the next frame, in the order in which it came.
/// </summary>
public sealed class Pointers(Stage stage)
{
    /// <summary>How far a finger may slip before a tap becomes a drag.</summary>
    public const float DragThreshold = 16;

    /// <summary>How long a finger rests before it counts as a hold.</summary>
    public const double HoldTime = .5;

    private readonly List<(Event Kind, int Id, Vector2 Point, Vector2 Wheel)> _events = [];
    private readonly List<TrackedPointer> _pointers = [];
    private readonly List<Node> _found = [];
    private int _blocks;

    private enum Event
    {
        Press,
        Move,
        Release,
        Cancel,
        Scroll,
        Leave,
    }

    /// <summary>The mouse or the first finger.</summary>
    public Pointer Primary => Track(0);

    /// <summary>Whether the primary pointer went down in this frame. <see cref="Pointer.IsDown"/> says whether it is still held.</summary>
    public bool PressedThisFrame { get; private set; }

    /// <summary>Whether somebody keeps all touches from the game.</summary>
    public bool IsBlocked => _blocks > 0;

    /// <summary>Whether a pointer is down: a hold may become due without a further event.</summary>
    internal bool AnyDown => _pointers.Exists(static pointer => pointer.IsDown);

    /// <summary>Something else may lie under a resting mouse since the last picture.</summary>
    internal bool LookAgain { get; set; }

    /// <summary>Keeps all touches from the game until the answer is disposed. Several callers may do so at once.</summary>
    public IDisposable Block() => new InputBlock(this);

    public void Press(int id, Vector2 point) => _events.Add((Event.Press, id, point, default));

    public void Move(int id, Vector2 point) => _events.Add((Event.Move, id, point, default));

    public void Release(int id, Vector2 point) => _events.Add((Event.Release, id, point, default));

    /// <summary>The system took the pointer away: what it began ends without a click.</summary>
    public void Cancel(int id) => _events.Add((Event.Cancel, id, default, default));

    /// <param name="point">Where the mouse is.</param>
    /// <param name="wheel">Turns; positive is up and to the right.</param>
    public void Scroll(Vector2 point, Vector2 wheel) => _events.Add((Event.Scroll, 0, point, wheel));

    /// <summary>The mouse left the window, or the finger was lifted.</summary>
    public void Leave(int id) => _events.Add((Event.Leave, id, default, default));

    /// <summary>The foremost node that takes touches at a point of the stage.</summary>
    public Node? NodeAt(Vector2 point)
    {
        _found.Clear();
        Find(point, _found, true);
        return _found.Count > 0 ? _found[0] : null;
    }

    /// <summary>All nodes that would take touches at a point of the stage, from front to back.</summary>
    public List<Node> NodesAt(Vector2 point)
    {
        List<Node> found = [];
        Find(point, found, false);
        return found;
    }

    internal bool IsDragged(Node node) => _pointers.Exists(pointer => pointer.Dragged == node);

    internal void Deliver()
    {
        PressedThisFrame = false;
        if (IsBlocked)
            LetGo();
        // Handlers may report further events; those wait for the next frame.
        int count = _events.Count;
        for (int i = 0; i < count; i++)
        {
            (Event kind, int id, Vector2 point, Vector2 wheel) = _events[i];
            Deliver(kind, Track(id), point, wheel);
        }

        _events.RemoveRange(0, count);
        for (int i = 0; i < _pointers.Count; i++)
        {
            TrackedPointer pointer = _pointers[i];
            pointer.HoldIfDue(stage.Clock.UnscaledTime);
            if (LookAgain && pointer.IsPresent)
                pointer.Hover(Under(pointer.Position));
        }

        LookAgain = false;
    }

    private void Deliver(Event kind, TrackedPointer pointer, Vector2 point, Vector2 wheel)
    {
        switch (kind)
        {
            case Event.Press when !IsBlocked:
                PressedThisFrame |= pointer.Id == 0;
                pointer.Press(point, NodeAt(point), stage);
                break;
            case Event.Move:
                pointer.MoveTo(point, Under(point), this);
                break;
            case Event.Release when pointer.IsDown:
                pointer.Release(point, NodeAt(point));
                break;
            case Event.Cancel:
                pointer.Cancel();
                break;
            case Event.Scroll when !IsBlocked:
                pointer.Scroll(point, NodeAt(point), wheel);
                break;
            case Event.Leave:
                pointer.Leave();
                break;
        }
    }

    private void LetGo()
    {
        for (int i = 0; i < _pointers.Count; i++)
            _pointers[i].Cancel();
    }

    private TrackedPointer Track(int id)
    {
        foreach (TrackedPointer pointer in _pointers)
        {
            if (pointer.Id == id)
                return pointer;
        }

        var added = new TrackedPointer { Id = id };
        _pointers.Add(added);
        return added;
    }

    private Node? Under(Vector2 point) => IsBlocked ? null : NodeAt(point);

    private void Find(Vector2 point, List<Node> found, bool onlyFirst)
    {
        // What reaches beyond the canvas cannot be seen, and so not be touched.
        if (!stage.Root.ContainsLocal(point))
            return;
        IReadOnlyList<Node> roots = stage.SortedRoots;
        for (int i = roots.Count - 1; i >= 0; i--)
        {
            Node root = roots[i];
            if (!root.LetsTouchesThroughInTree)
                root.Hit(root.Parent?.ToLocal(point) ?? point, found, onlyFirst, true);
            if (onlyFirst && found.Count > 0)
                return;
        }
    }

    private sealed class InputBlock : IDisposable
    {
        private Pointers? _pointers;

        public InputBlock(Pointers pointers)
        {
            _pointers = pointers;
            pointers._blocks++;
        }

        public void Dispose()
        {
            if (_pointers == null)
                return;
            _pointers._blocks--;
            _pointers = null;
        }
    }
}

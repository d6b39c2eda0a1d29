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
    private int _blocks;

    private enum Event
    {
        Press,
        Move,
        Release,
        Scroll,
        Leave,
    }

    /// <summary>The mouse or the first finger.</summary>
    public Pointer Primary => Track(0);

    /// <summary>Whether the primary pointer went down in this frame.</summary>
    public bool PressedThisFrame { get; private set; }

    /// <summary>Whether somebody keeps all touches from the game.</summary>
    public bool IsBlocked => _blocks > 0;

    internal bool HasEvents => _events.Count > 0;

    /// <summary>Whether a pointer is down: a hold may become due without a further event.</summary>
    internal bool AnyDown => _pointers.Exists(static pointer => pointer.IsDown);

    /// <summary>Keeps all touches from the game until the answer is disposed. Several callers may do so at once.</summary>
    public IDisposable Block() => new InputBlock(this);

    public void Press(int id, Vector2 point) => _events.Add((Event.Press, id, point, default));

    public void Move(int id, Vector2 point) => _events.Add((Event.Move, id, point, default));

    public void Release(int id, Vector2 point) => _events.Add((Event.Release, id, point, default));

    /// <param name="point">Where the mouse is.</param>
    /// <param name="wheel">Turns; positive is up and to the right.</param>
    public void Scroll(Vector2 point, Vector2 wheel) => _events.Add((Event.Scroll, 0, point, wheel));

    /// <summary>The mouse left the window.</summary>
    public void Leave() => _events.Add((Event.Leave, 0, default, default));

    /// <summary>The foremost node that takes touches at a point of the stage.</summary>
    public Node? NodeAt(Vector2 point)
    {
        List<Node> found = [];
        Find(point, found, true);
        return found.FirstOrDefault();
    }

    /// <summary>All nodes that would take touches at a point of the stage, from front to back.</summary>
    public List<Node> NodesAt(Vector2 point)
    {
        List<Node> found = [];
        Find(point, found, false);
        return found;
    }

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
            TrackedPointer pointer = Track(id);
            switch (kind)
            {
                case Event.Press when !IsBlocked:
                    PressedThisFrame |= id == 0;
                    pointer.Press(point, NodeAt(point), stage);
                    break;
                case Event.Move:
                    pointer.MoveTo(point, IsBlocked ? null : NodeAt(point));
                    break;
                case Event.Release when pointer.IsDown:
                    pointer.Release(point, NodeAt(point));
                    break;
                case Event.Scroll when !IsBlocked:
                    pointer.Scroll(point, NodeAt(point), wheel);
                    break;
                case Event.Leave:
                    pointer.Hover(null);
                    break;
            }
        }

        _events.RemoveRange(0, count);
        for (int i = 0; i < _pointers.Count; i++)
            _pointers[i].HoldIfDue(stage.Clock.UnscaledTime);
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

    private void Find(Vector2 point, List<Node> found, bool onlyFirst)
    {
        foreach (Node root in stage.SortedRoots().Reverse())
        {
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

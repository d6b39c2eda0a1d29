namespace Solvira.Engine;

/// <summary>
/// A window onto content that is larger than the node. It follows the finger, runs on after a swipe, gives way
/// at the ends and comes back. Its position is the content's own: whoever moves the content scrolls.
/// </summary>
public sealed class ScrollView : Component, ILayoutElement, IHitArea, IDraggable, IPointerWheel
{
    /// <summary>How far one turn of the wheel goes.</summary>
    private const float WheelStep = 160;

    /// <summary>What is left of a swipe's speed after a second.</summary>
    private const float Inertia = .05f;

    /// <summary>How fast the content glides to where it should be: the way that is left shrinks to a third in a fourteenth of a second.</summary>
    private const float Pull = 14;

    private Vector2 _velocity;
    private Vector2 _grip;
    private Vector2 _last;
    private Vector2? _goal;
    private ScrollView? _outer;
    private Vector2 _shownSize = new(float.NaN);
    private Vector2 _shownOffset;

    /// <summary>The child that moves. Left out, the first one.</summary>
    public Node Content { get => field ?? Node.Children[0]; set; }

    public bool Horizontal { get; set; }

    public bool Vertical { get; set; } = true;

    /// <summary>Off: the content stops hard at its ends.</summary>
    public bool Elastic { get; set; } = true;

    /// <summary>On: in a group or fitter the node asks for all of its content's height, and scrolls when it gets less.</summary>
    public bool GrowsWithContent { get; set; }

    public bool IsDragged { get; private set; }

    /// <summary>Called after every move and when the sizes changed.</summary>
    public Action? Scrolled { get; set; }

    public Action? DragStarted { get; set; }

    public Action? DragEnded { get; set; }

    /// <summary>How much larger the content is than the view.</summary>
    public Vector2 Range => Vector2.Max(Vector2.Zero, Content.Size - Node.Size);

    /// <summary>How far the view lies from the content's left and upper edges. Setting it stops every movement.</summary>
    public Vector2 Offset
    {
        get => (Content.Position - Origin) * new Vector2(-1, 1);
        set
        {
            Stop();
            Move(value);
        }
    }

    /// <summary>0 at the left, 1 at the right; 0 at the bottom, 1 at the top. Setting it stops every movement.</summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            Vector2 share = Offset / Vector2.Max(Range, new(.001f));
            return new(Math.Clamp(share.X, 0, 1), 1 - Math.Clamp(share.Y, 0, 1));
        }
        set => Offset = new Vector2(value.X, 1 - value.Y) * Range;
    }

    protected internal override bool ClipsChildren => true;

    /// <summary>Moves the content in whole pixels, as one piece.</summary>
    protected internal override void ClipCanvas(Painter painter)
    {
        base.ClipCanvas(painter);
        painter.SnapToPixels(-Offset);
    }

    /// <summary>The scroll view around a node to which a drag belongs that goes another way than the node does.</summary>
    public static ScrollView? Behind(Node node, Pointer pointer, bool horizontal, bool vertical)
    {
        Vector2 way = Vector2.Abs(pointer.Position - pointer.PressedAt);
        bool sideways = way.X > way.Y;
        if (sideways ? horizontal : vertical)
            return null;
        ScrollView? view = node.Parent?.GetAbove<ScrollView>();
        while (view != null && !(sideways ? view.Horizontal : view.Vertical))
            view = view.Node.Parent?.GetAbove<ScrollView>();
        return view;
    }

    /// <summary>Ends the movement that a swipe, the wheel or a call began.</summary>
    public void Stop()
    {
        _velocity = Vector2.Zero;
        _goal = null;
    }

    /// <summary>Glides, or jumps, just so far that a node within the content is in view.</summary>
    public void ScrollTo(Node child, bool jump = false, float margin = 0)
    {
        Vector2 corner = Content.ToLocal(child.WorldCorners[1]) + Content.Pivot * Content.Size;
        Vector2 start = new Vector2(corner.X, Content.Height - corner.Y) - new Vector2(margin);
        Vector2 end = start + child.Size + new Vector2(2 * margin) - Node.Size;
        Vector2 goal = Limit(Vector2.Max(Vector2.Min(Offset, start), Vector2.Min(start, end)));
        if (jump)
            Offset = goal;
        else
            _goal = goal;
    }

    public bool Covers(Vector2 local) => Node.ContainsLocal(local);

    public void DragStart(Pointer pointer)
    {
        _outer = Behind(Node, pointer, Horizontal, Vertical);
        if (_outer != null)
        {
            _outer.DragStart(pointer);
            return;
        }

        Stop();
        IsDragged = true;
        _grip = Offset + Drawn(pointer);
        _last = Offset;
        DragStarted?.Invoke();
    }

    public void Drag(Pointer pointer)
    {
        if (_outer != null)
            _outer.Drag(pointer);
        else if (IsDragged)
            Move(Resist(_grip - Drawn(pointer)));
    }

    public void DragEnd(Pointer pointer)
    {
        _outer?.DragEnd(pointer);
        _outer = null;
        if (!IsDragged)
            return;
        IsDragged = false;
        DragEnded?.Invoke();
    }

    public void PointerWheel(Pointer pointer)
    {
        // A strip that only goes sideways follows the wheel too, unless a list around it has more use for it.
        Vector2 turns = new Vector2(pointer.Wheel.X, -pointer.Wheel.Y);
        ScrollView? outer = Node.Parent?.GetAbove<ScrollView>();
        if (!Vertical && outer == null)
            turns.X += turns.Y;
        Vector2 from = _goal ?? Offset;
        Vector2 goal = Limit(from + turns * WheelStep * Axes);
        if (goal != Limit(from))
            (_velocity, _goal) = (Vector2.Zero, goal);
        else
            outer?.PointerWheel(pointer);
    }

    Vector2 ILayoutElement.PreferredSize(float availableWidth) =>
        GrowsWithContent ? new(0, Content.WantedRoom(1, availableWidth).Preferred) : Vector2.Zero;

    Vector2 ILayoutElement.SmallestSize(float availableWidth) => Vector2.Zero;

    protected override void OnEnabled() => Content.KeepsChildrenNear = true;

    protected override void OnDisabled()
    {
        Stop();
        IsDragged = false;
        Move(Limit(Offset));
    }

    protected override void Update()
    {
        float time = Stage.Clock.UnscaledDelta;
        // A finger holds the content wherever it lands, also on a button in a row.
        if (Stage.Pointers is { PressedThisFrame: true, Primary.Over: { } touched } && touched.IsBelow(Node))
            Stop();
        if (IsDragged)
            _velocity = time > 0 ? Vector2.Lerp(_velocity, (Offset - _last) / time, .4f) : _velocity;
        else
            Run(time);
        _last = Offset;
        if (_shownOffset != _last || _shownSize != Content.Size - Node.Size)
            Report();
    }

    /// <summary>Moves the view with its content, as if nothing happened, when the content grew above what is seen.</summary>
    public void Follow(float growth)
    {
        Vector2 way = new(0, growth);
        _grip += way;
        _last += way;
        _goal += way;
        Move(Offset + way);
    }

    private Vector2 Axes => new(Horizontal ? 1 : 0, Vertical ? 1 : 0);

    /// <summary>Where the content stands when nothing is scrolled: its upper left corner on the node's.</summary>
    private Vector2 Origin
    {
        get
        {
            Vector2 anchor = (Content.AnchorMin + (Content.AnchorMax - Content.AnchorMin) * Content.Pivot) * Node.Size;
            return new Vector2(0, Node.Height) - anchor + (Content.Pivot - Vector2.UnitY) * Content.Size;
        }
    }

    private void Run(float time)
    {
        Vector2 offset = Offset;
        Vector2 end = _goal ?? Limit(offset);
        if (_goal == null && _velocity != Vector2.Zero)
        {
            offset += _velocity * time;
            // The ends swallow a swipe much faster than the way does.
            _velocity *= MathF.Pow(offset == Limit(offset) ? Inertia : 1e-6f, time);
            if (_velocity.Length() < 4)
                _velocity = Vector2.Zero;
            end = Limit(offset);
        }

        if (offset != end)
            offset = Elastic || _goal != null ? Vector2.Lerp(offset, end, 1 - MathF.Exp(-Pull * time)) : end;
        if (Vector2.Distance(offset, end) < .5f)
        {
            offset = end;
            _goal = null;
        }

        if (offset != Offset)
            Move(offset);
    }

    private void Move(Vector2 offset)
    {
        Vector2 position = Origin + offset * new Vector2(-1, 1);
        Content.Position = new(Horizontal ? position.X : Content.Position.X, Vertical ? position.Y : Content.Position.Y);
    }

    private void Report()
    {
        (_shownOffset, _shownSize) = (Offset, Content.Size - Node.Size);
        Scrolled?.Invoke();
    }

    private Vector2 Limit(Vector2 offset) => Vector2.Clamp(offset, Vector2.Zero, Range);

    /// <summary>Beyond the ends the content follows the finger less and less.</summary>
    private Vector2 Resist(Vector2 offset)
    {
        Vector2 limited = Limit(offset);
        if (!Elastic)
            return limited;
        Vector2 beyond = offset - limited;
        return limited + beyond / (Vector2.One + Vector2.Abs(beyond) / Node.Size * 2) * .6f;
    }

    /// <summary>The pointer in this node's own units, counted to the right and down like the offset.</summary>
    private Vector2 Drawn(Pointer pointer) => Node.ToLocal(pointer.Position) * new Vector2(1, -1);
}

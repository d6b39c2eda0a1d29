namespace Solvira.Engine;

/// <summary>The canvas on which everything stands, and the loop that keeps it alive.</summary>
public sealed class Stage
{
    [ThreadStatic]
    private static Stage? _current;

    private readonly List<Component> _starting = [];
    private readonly List<Component?> _updating = [];
    private readonly List<(Node Node, double Due)> _ending = [];
    private readonly List<Canvas> _canvases = [];
    private readonly List<Node> _sortedRoots = [];
    private readonly Scenery _scenery = new();
    private Painter? _painter;
    private bool _sortingChanged = true;

    /// <summary>Without this Skia paints as for the processors of twenty years ago, and takes a fifth longer.</summary>
    static Stage() => SKGraphics.Init();

    public Stage(Clock clock, float width = 1080, float height = 1920)
    {
        _current = this;
        Clock = clock;
        Size = new(width, height);
        NeedsDraw = true;
        Scheduler = new Scheduler(clock);
        Tweens = new Tweens(clock);
        Pointers = new Pointers(this);
        Sounds = new Sounds(this);
        Root = new Node("Stage", new Place(Vector2.Zero, Vector2.Zero, Vector2.Zero, Vector2.Zero, Size));
        Root.BecomeRoot(this);
        Scenes = new Scenes(this);
    }

    /// <summary>The stage that runs on this thread.</summary>
    public static Stage Current => _current ?? throw new InvalidOperationException("No stage runs on this thread.");

    public Clock Clock { get; }

    /// <summary>Width and height in canvas units, the same in a window of any size.</summary>
    public Vector2 Size { get; }

    public Node Root { get; }

    public Scenes Scenes { get; }

    public Scheduler Scheduler { get; }

    public Tweens Tweens { get; }

    public Pointers Pointers { get; }

    public Sounds Sounds { get; }

    public Keyboard Keyboard { get; } = new();

    public Lifecycle Lifecycle { get; } = new();

    /// <summary>Hears of each button that the player has tapped, after it has done its work.</summary>
    public Action<Button>? Tapped { get; set; }

    /// <summary>What the engine asks of the window and the system below it.</summary>
    public Platform Platform { get; set; } = new();

    /// <summary>Names of the sorting layers, from back to front.</summary>
    public List<string> SortingLayers { get; } = [SortingLayer.Main, SortingLayer.Popup, SortingLayer.Modal, SortingLayer.Tutorial];

    /// <summary>The language in which texts are written that name none themselves.</summary>
    public TextLanguage Language
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            foreach (Label label in Root.GetAll<Label>())
                label.Reshape();
        }
    }

    /// <summary>Whether anything changed since the last picture. A window draws only then.</summary>
    public bool NeedsDraw
    {
        get => !Changed.IsEmpty;
        set => Changed = value ? Everything : SKRect.Empty;
    }

    /// <summary>Pixels of the screen a canvas unit, in the last picture.</summary>
    public float PixelScale => _painter?.PixelScale ?? 1;

    /// <summary>What changed since the last picture. As in all painting, the origin is the upper left corner.</summary>
    internal SKRect Changed { get; private set; }

    internal SKRect Everything => new(0, 0, Size.X, Size.Y);

    /// <summary>The decoded content of this stage.</summary>
    internal Pixels Pixels { get; } = new();

    /// <summary>How many pictures were painted so far.</summary>
    internal int Pictures { get; private set; }

    /// <summary>Where drawing and touches begin, from back to front: subtrees with a sorting of their own, and the root among them.</summary>
    internal IReadOnlyList<Node> SortedRoots
    {
        get
        {
            if (_sortingChanged)
                SortCanvases();
            return _sortedRoots;
        }
    }

    /// <summary>
    /// One frame, always in this order: input; what was posted and waits that are due; components; tweens and
    /// animators; delayed destruction; layout; waits for the end of the frame; layout of what they changed.
    /// Drawing follows when it is needed.
    /// </summary>
    public void Frame()
    {
        SynchronizationContext? outer = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(Scheduler);
        _current = this;
        try
        {
            Clock.NextFrame();
            Pointers.Deliver();
            Scheduler.RunDue();
            StartComponents();
            UpdateComponents();
            Tweens.Update();
            DestroyDue();
            // Nothing is drawn before it has started, so that no half-made window flashes up.
            StartComponents();
            Arrange();
            Scheduler.RunEndOfFrame();
            StartComponents();
            Arrange();
            Keyboard.EndFrame();
        }
        finally
        {
            SynchronizationContext.SetSynchronizationContext(outer);
        }
    }

    /// <summary>Paints the stage onto a canvas that is already scaled to canvas units.</summary>
    public void Draw(SKCanvas canvas)
    {
        // Where little moves, most things aren't painted for a long time and are in sight all the same.
        if (Changed.IsEmpty || Changed == Everything)
            Pixels.Begin(Clock.UnscaledTime);
        NeedsDraw = false;
        Pointers.LookAgain = true;
        Painter painter = _painter ??= new Painter(canvas, Pixels);
        painter.Canvas = canvas;
        painter.PixelScale = canvas.TotalMatrix.ScaleX;
        IReadOnlyList<Node> roots = SortedRoots;
        Pictures++;
        for (int i = _scenery.Draw(painter, roots, Pictures, Clock.UnscaledTime); i < roots.Count; i++)
            roots[i].DrawSorted(painter);
    }

    /// <summary>All nodes of all scenes that carry a tag.</summary>
    public List<Node> FindTagged(string tag)
    {
        List<Node> found = [];
        Root.Walk(node =>
        {
            if (node.Tag == tag)
                found.Add(node);
        });
        return found;
    }

    internal void Redraw(SKRect area)
    {
        area.Intersect(Everything);
        if (area.Width > 0 && area.Height > 0)
            Changed = Changed.IsEmpty ? area : SKRect.Union(Changed, area);
    }

    internal void Join(Component component, bool starts, bool updates)
    {
        if (starts)
            _starting.Add(component);
        if (updates && !_updating.Contains(component))
            _updating.Add(component);
    }

    internal void DestroyLater(Node node, float delay) => _ending.Add((node, Clock.Time + delay));

    internal void Sort(Canvas canvas, bool present)
    {
        _canvases.Remove(canvas);
        if (present)
            _canvases.Add(canvas);
        SortingChanged();
    }

    internal void SortingChanged() => _sortingChanged = true;

    private void StartComponents()
    {
        for (int i = 0; i < _starting.Count; i++)
            _starting[i].Start();
        _starting.Clear();
    }

    private void UpdateComponents()
    {
        int count = _updating.Count;
        bool left = false;
        for (int i = 0; i < count; i++)
        {
            if (_updating[i] is { IsActive: true } component)
                component.NextFrame();
            else
                left = true;
        }

        if (left)
            _updating.RemoveAll(static component => component is not { IsActive: true });
    }

    private void DestroyDue()
    {
        for (int i = 0; i < _ending.Count; i++)
        {
            (Node node, double due) = _ending[i];
            if (due > Clock.Time)
                continue;
            _ending.RemoveAt(i--);
            node.DestroyNow();
        }
    }

    /// <summary>Arranges what changed. Sizes that follow from others settle within a few passes; what never settles must not hold up the frame.</summary>
    private void Arrange()
    {
        for (int pass = 0; pass < 8 && Root.NeedsLayout; pass++)
            Root.Arrange(Size);
    }

    private void SortCanvases()
    {
        _sortingChanged = false;
        Dictionary<Canvas, int> places = [];
        if (_canvases.Count > 1)
        {
            Root.Walk(node =>
            {
                if (node.Get<Canvas>() is { } canvas)
                    places[canvas] = places.Count;
            });
        }

        // The root stands on the first layer at order 0, below canvases of the same order.
        Node[] sorted = [.. _canvases
            .Where(canvas => canvas.IsSorted)
            .Select(canvas => (canvas.Node, Layer: SortingLayers.IndexOf(canvas.Layer), canvas.Order, Place: places.GetValueOrDefault(canvas)))
            .Append((Node: Root, Layer: 0, Order: 0, Place: -1))
            .OrderBy(root => root.Layer)
            .ThenBy(root => root.Order)
            .ThenBy(root => root.Place)
            .Select(root => root.Node)];
        // Most nodes that come and go change nothing about the order.
        if (_sortedRoots.SequenceEqual(sorted))
            return;
        _scenery.Forget();
        foreach (Node root in _sortedRoots)
            root.IsSortedRoot = false;
        _sortedRoots.Clear();
        _sortedRoots.AddRange(sorted);
        foreach (Node root in _sortedRoots)
            root.IsSortedRoot = true;
    }
}

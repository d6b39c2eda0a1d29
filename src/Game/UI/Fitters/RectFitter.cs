namespace Solvira.UI.Fitters;

/// <summary>One direction in which a <see cref="RectFitter"/> follows its elements.</summary>
public sealed class FittedAxis
{
    public bool Fits { get; set; }

    public List<Node> Elements { get; } = [];

    /// <summary>Places the elements and brings its own padding.</summary>
    public LineGroup? LayoutGroup { get; init; }

    public float Space { get; set; }

    /// <summary>What comes to the elements' length without a layout group.</summary>
    public float Offset { get; set; }

    /// <summary>Few elements stand further apart than many.</summary>
    public bool ChangesSpaceWithCount { get; init; }

    public float SpaceMin { get; init; }

    public float SpaceMax { get; init; }

    internal int Active => Elements.Count(static element => element.Active);

    internal float Measure(int axis)
    {
        int active = Active;
        float space = ChangesSpaceWithCount ? SpaceMin + (SpaceMax - SpaceMin) * Math.Clamp(1 - (float)active / Elements.Count, 0, 1) : Space;
        if (LayoutGroup != null)
        {
            LayoutGroup.Spacing = space;
            LayoutGroup.Node.RebuildLayout();
        }

        float padding = LayoutGroup == null ? Offset : axis == 0 ? LayoutGroup.Padding.Width : LayoutGroup.Padding.Height;
        return Elements.Where(static element => element.Active).Sum(element => element.Size[axis]) + space * (active - 1) + padding;
    }
}

/// <summary>Makes a panel as large as the elements listed in it, and hides it while none of them is there.</summary>
public sealed class RectFitter : Component
{
    private bool _isFitRunning;

    public required Node Rect { get; init; }

    /// <summary>Fitted first, every time.</summary>
    public List<RectFitter> ConnectedFitters { get; } = [];

    public bool FitOnEnabled { get; init; }

    public bool ChangeActiveAccordingToElementsCount { get; init; } = true;

    /// <summary>Fits the texts of the elements first.</summary>
    public bool FitWithTextFitter { get; init; }

    public FittedAxis Vertical { get; init; } = new();

    public FittedAxis Horizontal { get; init; } = new();

    public Vector2 SizeMax { get; init; } = new(float.MaxValue);

    public void Fit()
    {
        // Fitters may be connected in a ring.
        if (_isFitRunning)
            return;
        _isFitRunning = true;
        if (FitWithTextFitter)
        {
            foreach (Node element in Vertical.Elements.Concat(Horizontal.Elements))
                element.Get<TextFitter>()?.Fit();
        }

        foreach (RectFitter fitter in ConnectedFitters)
            fitter.Fit();
        Vector2 size = Rect.SizeDelta;
        size.Y = Follow(Vertical, 1, size.Y);
        size.X = Follow(Horizontal, 0, size.X);
        Rect.SizeDelta = Vector2.Min(size, SizeMax);
        _isFitRunning = false;
    }

    protected override void OnEnabled()
    {
        if (FitOnEnabled)
            Run(async ended =>
            {
                await Wait.Frame(1, ended);
                Fit();
            });
    }

    private float Follow(FittedAxis axis, int index, float length)
    {
        if (!axis.Fits || axis.Elements.Count == 0)
            return length;
        bool any = axis.Active > 0;
        if (any)
            length = axis.Measure(index);
        if (ChangeActiveAccordingToElementsCount)
            Node.Active = any;
        return length;
    }
}

/// <summary>Stacks the children from the top and becomes as high as they are together.</summary>
public sealed class SimpleRectHeightFitter : Component
{
    public bool DelayFitOnEnabled { get; init; } = true;

    public float Spacing { get; init; } = 30;

    public void Fit()
    {
        float total = 0;
        foreach (Node child in Node.Children)
        {
            if (!child.Active)
                continue;
            child.AnchorMin = new(child.AnchorMin.X, 1);
            child.AnchorMax = new(child.AnchorMax.X, 1);
            child.Pivot = new(child.Pivot.X, 1);
            child.Position = new(child.Position.X, -total);
            total += child.Height + Spacing;
        }

        Node.SetHeight(MathF.Max(0, total - Spacing));
    }

    public void DelayFit() => Run(async ended =>
    {
        await Wait.Frame(1, ended);
        Fit();
    });

    protected override void OnEnabled()
    {
        if (DelayFitOnEnabled)
            DelayFit();
    }
}

/*
 * Pulls one node into another along a curve, with a wavering line and sparks between them and a
 * flash on arrival. Setup takes the destination from the parameters, Start creates the line and
 * sparks, and Update moves everything until progress reaches 1 and Finish is called. If either
 * node disappears on the way, cleanup removes the line and sparks and sends a surviving pulled
 * node back. The presenter variant wraps this effect for board elements and marks both as busy
 * while it runs.
 */
namespace Solvira.UI.Effects;

/// <summary>The element into which another one is pulled.</summary>
public sealed record MagnetMergeEffectParameters(IEffectTarget ToPresenter, string? OverriddenName = null) : IEffectParameters;

/// <summary>Pulls something into something else, with lightning between the two and a flash when they meet.</summary>
public sealed class MagnetMergeEffect : BaseEffect
{
    private const float DefaultDuration = .5f;

    /// <summary>How long the flash may go on after the effect.</summary>
    private const float FlashTime = 1;

    private readonly MagnetMergeEffectConfig _effectConfig;
    /// <summary>
    /// The nodes shown so far, kept so that a later change of sorting reaches them too.
    /// </summary>
    private readonly List<Node> _visuals = [];
    private Node? _toTransform;
    private Vector2 _startPos;
    private float _progress;
    private WorldLine? _line;
    private Node? _sparkFrom;
    private Node? _sparkTo;
    private string _sortingLayerName = "";
    private int _baseSortingOrder;

    public MagnetMergeEffect() => _effectConfig = Config<MagnetMergeEffectConfig>(EffectName.MagnetMerge);

    /// <summary>
    /// Both ends must be alive, since each frame reads the destination's position as well.
    /// </summary>
    public override bool IsTargetExist => base.IsTargetExist && _toTransform is { IsAlive: true };

    /// <summary>
    /// Update divides by this, so a configured duration of zero or less is replaced.
    /// </summary>
    private float Duration => _effectConfig.Duration > 0 ? _effectConfig.Duration : DefaultDuration;

    public override void Setup(Node target, IEffectParameters? effectParameters, Action? finishedCallback)
    {
        base.Setup(target, effectParameters, finishedCallback);
        if (effectParameters is MagnetMergeEffectParameters parameters)
            SetToTransform(parameters.ToPresenter.RectTransform);
    }

    public void SetToTransform(Node toTransform) => _toTransform = toTransform;

    /// <summary>Draws line and sparks just above an order of a layer.</summary>
    public void SetSortingReference(string sortingLayerName, int baseSortingOrder)
    {
        _sortingLayerName = sortingLayerName;
        _baseSortingOrder = baseSortingOrder;
        _visuals.ForEach(Sort);
    }

    public override void Start()
    {
        base.Start();
        if (!IsTargetExist)
        {
            Finish();
            return;
        }

        _startPos = Target.WorldPosition;
        _progress = 0;
        _line = MakeLine();
        _sparkFrom = Show(_effectConfig.SparkPrefab, _startPos);
        _sparkTo = Show(_effectConfig.SparkPrefab, _toTransform!.WorldPosition);
        LayLine(_startPos, _toTransform.WorldPosition);
    }

    public override void Update()
    {
        if (!Started || !IsTargetExist)
            return;
        // Capped at 1, so the curves are not read beyond their end.
        _progress = MathF.Min(1, _progress + Target.Stage!.Clock.Delta / Duration);
        // The other one may be on its way too.
        Vector2 to = _toTransform!.WorldPosition;
        // Measured from the start to where the destination is now. With the default MoveCurve, .7
        // of the time gives .6 of the way, so the pull speeds up towards the end.
        Target.WorldPosition = _startPos + (to - _startPos) * _effectConfig.MoveCurve.At(_progress);
        Target.Scale = new(_effectConfig.ScaleCurve.At(_progress));
        LayLine(Target.WorldPosition, to);
        MoveSpark(_sparkFrom, Target.WorldPosition);
        MoveSpark(_sparkTo, to);
        if (_progress < 1)
            return;
        Target.WorldPosition = to;
        Target.Scale = Vector2.One;
        Show(_effectConfig.ImpactFlashPrefab, to)?.Destroy(FlashTime);
        Finish();
    }

    protected override void OnFinished() => HideVisuals();

    protected override void OnCleanup()
    {
        HideVisuals();
        // Before the start no position has been recorded, and a dead target can't be moved.
        if (!Started || Target is not { IsAlive: true })
            return;
        // Nothing is left to be pulled to: what was on its way goes home.
        Target.WorldPosition = _startPos;
        Target.Scale = Vector2.One;
    }

    private static void MoveSpark(Node? spark, Vector2 place)
    {
        if (spark is { IsAlive: true })
            spark.WorldPosition = place;
    }

    private WorldLine? MakeLine()
    {
        Node node = Show(_effectConfig.LinePrefab ?? (static () => new Node("MagnetMergeLine") { new WorldLine() }), _startPos)!;
        if (node.GetBelow<WorldLine>() is not { } line)
            return null;
        // LayLine divides by Count - 1, so there must be at least two points.
        line.Count = Math.Max(2, _effectConfig.LineSegments);
        line.StartWidth = line.EndWidth = _effectConfig.LineWidth * WorldUnit;
        line.StartColor = _effectConfig.LineColorStart;
        line.EndColor = _effectConfig.LineColorEnd;
        return line;
    }

    private Node? Show(Func<Node>? prefab, Vector2 place)
    {
        if (prefab == null)
            return null;
        Node node = EffectScene.Put(Target.Stage!, prefab(), place);
        _visuals.Add(node);
        Sort(node);
        return node;
    }

    private void Sort(Node node)
    {
        if (_sortingLayerName.Length > 0)
            EffectScene.Sort(node, _sortingLayerName, _ => _baseSortingOrder + 1);
    }

    /// <summary>The ends stay where they are; what lies between wavers anew in every frame.</summary>
    private void LayLine(Vector2 from, Vector2 to)
    {
        if (_line == null)
            return;
        Vector2 way = to - from;
        // A unit vector at right angles to the way. When the ends nearly meet, normalizing would
        // divide by almost zero, so the sideways part is dropped.
        Vector2 side = way.Length() > 1e-5f * WorldUnit ? Vector2.Normalize(new(-way.Y, way.X)) : Vector2.Zero;
        float time = (float)Target.Stage!.Clock.Time;
        for (int i = 0; i < _line.Count; i++)
        {
            float t = (float)i / (_line.Count - 1);
            float noise = Noise.Perlin(t * 10, time * 12) - .5f;
            // The random part adds up to .15 either way, anew for each point and frame, on top of
            // noise that depends on the place along the line and the time.
            float jitter = (Random.Shared.NextSingle() - .5f) * .3f + noise * 2 * .7f;
            // The sine is 0 at both ends and 1 in the middle, which pins the ends and lets the
            // middle waver most.
            _line.Points[i] = from + way * t + side * (MathF.Sin(t * MathF.PI) * jitter * _effectConfig.LineJitter * WorldUnit);
        }

        _line.Invalidate();
    }

    /// <summary>Ends the line and the sparks. A flash has its own end.</summary>
    private void HideVisuals()
    {
        _line?.Node.Destroy();
        _sparkFrom?.Destroy();
        _sparkTo?.Destroy();
    }
}

/// <summary>Pulls an element of the board into another one. Both are busy until it is over.</summary>
public sealed class MagnetMergeEffectWithPresenter : BaseEffectWithPresenter
{
    private readonly MagnetMergeEffect _effect;
    private IEffectTarget? _toPresenter;
    private bool _stateApplied;

    public MagnetMergeEffectWithPresenter() : this(new MagnetMergeEffect())
    {
    }

    /// <summary>
    /// Hands the same instance to the base and to _effect, so that sorting and cleanup reach the
    /// effect that the base was given.
    /// </summary>
    private MagnetMergeEffectWithPresenter(MagnetMergeEffect effect) : base(effect) => _effect = effect;

    /// <summary>
    /// The manager asks this before each update; using the inner check makes the loss of either
    /// element lead to cleanup.
    /// </summary>
    public override bool IsTargetExist => _effect.IsTargetExist;

    public override void Setup(IEffectTarget presenter, IEffectParameters? effectParameters, Action? finishedCallback)
    {
        base.Setup(presenter, effectParameters, finishedCallback);
        _toPresenter = (effectParameters as MagnetMergeEffectParameters)?.ToPresenter;
        _effect.SetSortingReference(presenter.Canvas?.Layer ?? "", FieldRenderSortingOrders.Effect);
    }

    protected override void OnStarted()
    {
        _stateApplied = true;
        OccupyBoth(true, FieldRenderSortingOrders.Effect);
    }

    protected override void OnCleanup()
    {
        // The inner effect puts the pulled element back before both are released.
        _effect.InvokeCleanupCallback();
        RestoreState();
    }

    protected override void FinishCallbackHandler()
    {
        // Released before Finish, so that whatever Finish sets off finds both elements free.
        RestoreState();
        Finish();
    }

    private void RestoreState()
    {
        // Skips elements that were never occupied, and lets the release happen once per start.
        if (!_stateApplied)
            return;
        _stateApplied = false;
        OccupyBoth(false, FieldRenderSortingOrders.Default);
    }

    private void OccupyBoth(bool isBusy, int sortingOrder)
    {
        Occupy(Presenter, isBusy, sortingOrder);
        if (_toPresenter != null)
            Occupy(_toPresenter, isBusy, sortingOrder);
    }
}

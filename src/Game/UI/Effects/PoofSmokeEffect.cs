/*
 * Puts a smoke prefab at the centre of a target, plays its particles and ends after a configured
 * wait. Setup creates the smoke, Start plays it and begins the wait, and OnFinished stops the wait
 * and destroys the smoke. The two sorting methods act on the smoke that Setup made, so they have
 * no effect before it. The presenter variant wraps one such effect and sorts it against the
 * presenter's canvas as soon as it is set up.
 */
namespace Solvira.UI.Effects;

/// <summary>Hides in a puff of smoke how something vanishes.</summary>
public sealed class PoofSmokeEffect : BaseEffect
{
    private readonly PoofSmokeEffectConfig _effectConfig;
    private Node? _smokeInstance;
    private Tween? _delayedCallTween;

    public PoofSmokeEffect() => _effectConfig = Config<PoofSmokeEffectConfig>(EffectName.PoofSmokeEffect);

    public override void Setup(Node target, IEffectParameters? effectParameters, Action? finishedCallback)
    {
        base.Setup(target, effectParameters, finishedCallback);
        if (_effectConfig.SmokePrefab != null)
            _smokeInstance = EffectScene.Put(target.Stage!, _effectConfig.SmokePrefab(), target.WorldCenter);
    }

    public override void Start()
    {
        base.Start();
        // Without a prefab there is nothing to play, but the wait below still runs, so the effect
        // finishes all the same.
        foreach (Particles particles in _smokeInstance?.GetAll<Particles>() ?? [])
            particles.Play();
        // The smoke outlives what it hides.
        _delayedCallTween = new Sequence().Wait(_effectConfig.DelayTime).Call(Finish).InRealTime();
    }

    public override void Update()
    {
    }

    public void SetEffectLayerAndSortingOrder(string layerName, int sortingOrder)
    {
        if (_smokeInstance != null)
            EffectScene.Sort(_smokeInstance, layerName, _ => sortingOrder);
    }

    /// <summary>Draws the smoke above a canvas, and above the canvas in which that one lies.</summary>
    public void SetEffectLayerAndSortingOrderWithComparer(Canvas? canvas)
    {
        if (canvas == null || _smokeInstance == null)
            return;
        Canvas root = canvas;
        // The last canvas met on the way up wins, so root is the outermost one, or the canvas
        // itself when none lies above it.
        for (Node? node = canvas.Node.Parent; node != null; node = node.Parent)
            root = node.Get<Canvas>() ?? root;
        List<string> layers = canvas.Stage.SortingLayers;
        // Layers rank by their place in the stage's list; a layer missing from it counts as -1,
        // below the listed ones.
        int difference = layers.IndexOf(canvas.Layer).CompareTo(layers.IndexOf(root.Layer));
        Canvas above = difference > 0 || (difference == 0 && canvas.Order > root.Order) ? canvas : root;
        // Keeps the smoke's own inner order: with above.Order 10, a part at 2 moves to 12, while
        // one at 15 stays.
        EffectScene.Sort(_smokeInstance, above.Layer, order => order > above.Order ? order : order + above.Order);
    }

    protected override void OnFinished()
    {
        _delayedCallTween?.Kill();
        _smokeInstance?.Destroy();
    }
}

/// <summary>Hides how an element leaves the board. Its caller removes the element at once, which ends the effect.</summary>
public sealed class PoofSmokeEffectWithPresenter : BaseEffectWithPresenter
{
    private readonly PoofSmokeEffect _effect;

    public PoofSmokeEffectWithPresenter() : this(new PoofSmokeEffect())
    {
    }

    /// <summary>
    /// Hands the same effect to the base and to the field, because Setup needs its sorting method.
    /// </summary>
    private PoofSmokeEffectWithPresenter(PoofSmokeEffect effect) : base(effect) => _effect = effect;

    protected override bool TellsWhenFinished => false;

    public override void Setup(IEffectTarget presenter, IEffectParameters? effectParameters, Action? finishedCallback)
    {
        base.Setup(presenter, effectParameters, finishedCallback);
        _effect.SetEffectLayerAndSortingOrderWithComparer(presenter.Canvas);
    }

    protected override void OnStarted() => Occupy(Presenter, true, 2);
}

namespace Solvira.UI.Effects;

/// <summary>
/// Plays an effect on an element of the merge board. The element is busy meanwhile, so that nobody merges or drags
/// it, and is drawn above the board.
/// </summary>
public abstract class BaseEffectWithPresenter(BaseEffect effect) : BaseEffect, IEffectWithPresenter
{
    /// <summary>An element that went back to its pool is alive, but gone from the board.</summary>
    public override bool IsTargetExist => base.IsTargetExist && (TellsWhenFinished || Target.ActiveInTree);

    protected IEffectTarget Presenter { get; private set; } = null!;

    public IEffectTarget GetPresenter() => Presenter;

    public virtual void Setup(IEffectTarget presenter, IEffectParameters? effectParameters, Action? finishedCallback)
    {
        Target = presenter.RectTransform;
        FinishedCallback = finishedCallback;
        Presenter = presenter;
        effect.Setup(Target, effectParameters, TellsWhenFinished ? FinishCallbackHandler : null);
    }

    public override void Start()
    {
        base.Start();
        effect.Start();
    }

    public override void Update()
    {
        if (effect.Started)
            effect.Update();
    }

    /// <summary>Off: the effect is for elements that are removed at once; their end is its end.</summary>
    protected virtual bool TellsWhenFinished => true;

    protected override void OnCleanup() => Occupy(Presenter, false, FieldRenderSortingOrders.Default);

    protected virtual void FinishCallbackHandler()
    {
        Occupy(Presenter, false, 1);
        Finish();
    }

    protected static void Occupy(IEffectTarget presenter, bool isBusy, int sortingOrder)
    {
        if (!presenter.RectTransform.IsAlive)
            return;
        if (presenter.Canvas is { } canvas)
            canvas.Order = sortingOrder;
        presenter.SetBusy(isBusy);
    }
}

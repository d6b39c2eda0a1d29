/*
 * Moves a node up and back along a curve while its scale changes along another, then restores the
 * position and scale that Setup recorded. The variant for board elements wraps the same jump and
 * keeps the element busy and drawn at the effect order until it ends.
 */
namespace Solvira.UI.Effects;

/// <summary>Lets something jump where it stands.</summary>
public sealed class JumpEffect : BaseEffect
{
    private readonly JumpEffectConfig _effectConfig;
    private float _progress;
    private Vector2 _initialPosition;
    private Vector2 _initialScale;
    private Curve _scaleCurve = null!;

    public JumpEffect() => _effectConfig = Config<JumpEffectConfig>(EffectName.JumpElement);

    public override void Setup(Node target, IEffectParameters? effectParameters, Action? finishedCallback)
    {
        base.Setup(target, effectParameters, finishedCallback);
        _initialPosition = target.WorldPosition;
        _initialScale = target.Scale;
        _scaleCurve = CurvesHelper.CopyCurveFrom(_effectConfig.ScaleCurve, _initialScale.X);
    }

    public override void Update()
    {
        if (!Started)
            return;
        _progress += Target.Stage!.Clock.Delta / _effectConfig.Duration;
        Target.WorldPosition = _initialPosition + new Vector2(0, _effectConfig.CurveY.At(_progress) * WorldUnit);
        Target.Scale = new(_scaleCurve.At(_progress));
        if (_progress < 1)
            return;
        // The last step can carry _progress past 1, so the recorded values are written back
        // instead of relying on the curves' ends.
        Target.WorldPosition = _initialPosition;
        Target.Scale = _initialScale;
        Finish();
    }
}

/// <summary>Lets an element of the board jump in its cell.</summary>
public sealed class JumpEffectWithPresenter() : BaseEffectWithPresenter(new JumpEffect())
{
    protected override void OnStarted() => Occupy(Presenter, true, FieldRenderSortingOrders.Effect);

    protected override void OnFinished()
    {
        // Released first, so the order check sees the element no longer busy.
        Occupy(Presenter, false, FieldRenderSortingOrders.Default);
        Presenter.CheckIfInNpcOrder();
    }
}

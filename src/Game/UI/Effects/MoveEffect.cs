using Tavrel.Game.Enums;

namespace Solvira.UI.Effects;

/// <summary>Where something flies: from a point of the stage to another one, or to a place on the board's screen.</summary>
public sealed record MoveEffectParameters(Vector2 FromPosition, Vector2 ToPosition, HudPanelType TargetInHud, string? OverriddenName) : IEffectParameters;

/// <summary>Lets something fly along a curved way.</summary>
public class MoveEffect : BaseEffect
{
    private float _progress;
    private Vector2 _moveFrom;
    private Vector2 _moveTo;
    private Curve _scaleCurve = null!;
    private MoveEffectConfig _effectConfig = null!;

    public override void Setup(Node target, IEffectParameters? effectParameters, Action? finishedCallback)
    {
        base.Setup(target, effectParameters, finishedCallback);
        _effectConfig = FindConfig(effectParameters?.OverriddenName);
        _scaleCurve = CurvesHelper.CopyCurveFrom(_effectConfig.ScaleCurve, target.Scale.X);
        _moveFrom = _moveTo = target.WorldPosition;
        if (effectParameters is not MoveEffectParameters way)
            return;
        _moveFrom = way.FromPosition;
        _moveTo = HudTargets.GetTarget(way.TargetInHud)?.WorldCenter ?? way.ToPosition;
        Leave(_moveFrom);
    }

    public override void Update()
    {
        if (!Started)
            return;
        _progress += Target.Stage!.Clock.Delta / _effectConfig.Duration;
        Vector2 detour = new Vector2(_effectConfig.PositionXCurve.At(_progress), _effectConfig.PositionYCurve.At(_progress)) * WorldUnit;
        Target.WorldPosition = Vector2.Lerp(_moveFrom, _moveTo, Math.Clamp(_progress, 0, 1)) + detour;
        Target.Scale = new(_scaleCurve.At(_progress));
        if (_progress < 1)
            return;
        Arrive(_moveTo);
        Finish();
    }

    protected virtual MoveEffectConfig FindConfig(string? overriddenName) => Config<MoveEffectConfig>(EffectName.MoveElement);

    /// <summary>Puts the target where it starts, before the first frame shows it elsewhere.</summary>
    protected virtual void Leave(Vector2 from) => Target.WorldPosition = from;

    protected virtual void Arrive(Vector2 to)
    {
        Target.WorldPosition = to;
        Target.Scale = Vector2.One;
    }
}

/// <summary>Lets something fly to a place on the board's screen, where it stays as it arrives.</summary>
public sealed class MoveToUiEffect : MoveEffect
{
    protected override MoveEffectConfig FindConfig(string? overriddenName) =>
        Config<MoveToUiEffectConfig>(overriddenName ?? EffectName.MoveToUiElement);

    protected override void Leave(Vector2 from)
    {
    }

    protected override void Arrive(Vector2 to)
    {
    }
}

/// <summary>Lets an element of the board fly to another place.</summary>
public sealed class MoveEffectWithPresenter() : BaseEffectWithPresenter(new MoveEffect())
{
    protected override void OnStarted() => Occupy(Presenter, true, FieldRenderSortingOrders.Effect);

    protected override void OnFinished()
    {
        Occupy(Presenter, false, FieldRenderSortingOrders.Default);
        Presenter.CheckIfInNpcOrder();
    }
}

/// <summary>Lets an element of the board fly away from it.</summary>
public sealed class MoveToUiEffectWithPresenter() : BaseEffectWithPresenter(new MoveToUiEffect())
{
    protected override void OnStarted() => Occupy(Presenter, true, 2);
}

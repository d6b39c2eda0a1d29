/*
 * Flies reward icons from a target to the counter of their kind. Setup looks up the counter, makes
 * a flight node at its centre and fills it with icons scattered around the target. Start staggers
 * their tweens and schedules End, which removes the icons, reports the end and finishes.
 * OnFinished cleans up as well, for an effect that ends early. The presenter variant runs the same
 * effect from a board element and occupies that element meanwhile.
 */
using Solvira.Core.Rewards.Common;
using Solvira.UI.Widgets;

namespace Solvira.UI.Effects;

/// <summary>What is given, and who wants to know when it flies.</summary>
public sealed class RewardEffectParameters : IEffectParameters
{
    public string? OverriddenName { get; set; }

    public RewardType RewardType { get; set; }

    public int Amount { get; set; }

    /// <summary>The merge item, when one is given.</summary>
    public ElementConfig? Element { get; set; }

    public Action? OnAnimationStart { get; set; }

    public Action? OnAnimationEnd { get; set; }
}

/// <summary>
/// Lets a handful of icons pop up, fly to the counter of their kind and vanish in it. When the scene changes meanwhile, they fly
/// on to where it was.
/// </summary>
public sealed class RewardEffect : BaseEffect
{
    private const float RANDOM_POSITION_RANGE = .5f;
    private const float RANDOM_ROTATION_RANGE = 15;
    private const float DEFAULT_SCALE = .8f;
    /// <summary>
    /// Caps the icons whatever the amount. 20000 coins give 200 by division and so 50 icons; 40
    /// coins give 0 and so 1.
    /// </summary>
    private const int MostIcons = 50;

    /// <summary>How much the counter swells when the icons arrive.</summary>
    private const float CounterSwell = .15f;
    private const float SwellTime = .4f;

    private readonly RewardEffectConfig _effectConfig;
    private readonly RewardTargetModel? _rewardTargetModel = DiContainer.Get<RewardTargetModel>();
    private readonly IEffectsFactory? _effectsFactory = DiContainer.Get<IEffectsFactory>();
    private readonly List<Node> _rewardIcons = [];
    /// <summary>
    /// Empty until Setup receives parameters of the right type, so Start and End can run without
    /// callbacks.
    /// </summary>
    private RewardEffectParameters _parameters = new();
    /// <summary>
    /// Null means that no flight node was made and Target is still the caller's node; RemoveIcons
    /// relies on this before it destroys Target.
    /// </summary>
    private Node? _counter;
    private Tween? _delayedCallTween;

    public RewardEffect() => _effectConfig = Config<RewardEffectConfig>(EffectName.RewardElement);

    /// <summary>How many icons stand for an amount.</summary>
    public static int GetIconCount(RewardType rewardType, int amount) => Math.Clamp(rewardType switch
    {
        RewardType.EnergyReward => amount / 5,
        RewardType.CoinReward => amount / 100,
        _ => amount,
    }, 1, MostIcons);

    public override void Setup(Node target, IEffectParameters? effectParameters, Action? finishedCallback)
    {
        base.Setup(target, effectParameters, finishedCallback);
        if (effectParameters is not RewardEffectParameters parameters)
            return;
        _parameters = parameters;
        if (_rewardTargetModel?.GetOrFindIconTransform(parameters.RewardType) is not { } counter)
            return;
        _counter = counter;
        // From here on Target is the flight node, which this effect owns, while the lower-case
        // target remains the caller's node and gives the icons their starting point.
        counter.Stage!.Scenes.Keep(Target = new Node("Flight", Place.Middle(0, 0)));
        // The node sits on the counter, so an icon that moves to its local zero arrives there.
        Target.WorldPosition = counter.WorldCenter;
        // An element reward without an element leaves this null: no icon is made, yet Start still
        // waits and End still reports.
        Func<Node>? prefab = parameters.RewardType == RewardType.ElementReward
            ? parameters.Element?.GetIconComponent()
            : _effectsFactory?.GetRewardIconPrefab(parameters.RewardType);
        for (int i = GetIconCount(parameters.RewardType, parameters.Amount); i > 0 && prefab != null; i--)
            _rewardIcons.Add(MakeIcon(prefab, Target, target.WorldCenter));
    }

    public override void Start()
    {
        base.Start();
        _parameters.OnAnimationStart?.Invoke();
        float delay = 0;
        foreach (Node icon in _rewardIcons)
        {
            Fly(icon, delay);
            // Ends one step past the last icon: three icons with a step of .1 start at 0, .1 and
            // .2, and delay becomes .3.
            delay += _effectConfig.DelayBetweenTweens;
        }

        // The swell begins as the first icon lands and lasts longer by the whole stagger, so it
        // covers the last arrival too.
        if (_rewardIcons.Count > 0)
            _counter?.Punch(CounterSwell, SwellTime + delay).After(_effectConfig.TweenStartDelay + _effectConfig.MoveDuration);
        // The last icon is gone one stagger step before this moment, so End cuts no tween short.
        float end = delay + _effectConfig.TweenStartDelay + _effectConfig.RotateDuration + _effectConfig.DisappearanceDuration + _effectConfig.MoveDuration;
        _delayedCallTween = new Sequence().Wait(end).Call(End).InRealTime();
    }

    public override void Update()
    {
    }

    protected override void OnFinished()
    {
        _delayedCallTween?.Kill();
        RemoveIcons();
    }

    private static Node MakeIcon(Func<Node> prefab, Node flight, Vector2 start)
    {
        Node icon = prefab();
        flight.Add(icon);
        icon.WorldPosition = start + new Vector2(Scatter(), Scatter()) * RANDOM_POSITION_RANGE * WorldUnit;
        icon.Rotation = Scatter() * RANDOM_ROTATION_RANGE;
        // Keeps an icon unseen until its turn, when Fly scales it up.
        icon.Scale = Vector2.Zero;
        if (icon.Get<Canvas>() is { } canvas)
            canvas.Layer = SortingLayer.Modal;
        return icon;

        // Gives a value from -1 up to, but not including, 1, so an icon starts at most half a
        // world unit off along each axis.
        static float Scatter() => 2 * Random.Shared.NextSingle() - 1;
    }

    private void Fly(Node icon, float delay)
    {
        float start = delay + _effectConfig.TweenStartDelay;
        icon.ScaleTo(DEFAULT_SCALE, _effectConfig.InitialScaleDuration, Ease.OutBack).After(delay);
        icon.MoveTo(Vector2.Zero, _effectConfig.MoveDuration, Ease.InBack).After(start);
        icon.RotateTo(0, _effectConfig.RotateDuration, Ease.Flash).After(start);
        // Shrinking waits for the move and the turn added together, though both begin at start, so
        // the icon rests on the counter for the length of the turn.
        icon.ScaleTo(0, _effectConfig.DisappearanceDuration, Ease.OutBack).After(start + _effectConfig.RotateDuration + _effectConfig.MoveDuration);
    }

    private void End()
    {
        RemoveIcons();
        // True without a counter too; the callback is left out only when a counter was found and
        // has since been destroyed.
        if (_counter is not { IsAlive: false })
            _parameters.OnAnimationEnd?.Invoke();
        Finish();
    }

    private void RemoveIcons()
    {
        foreach (Node icon in _rewardIcons)
            icon.Destroy();
        // Removal can run from End and again from OnFinished; the emptied list and the check on
        // Target make the second run do nothing.
        _rewardIcons.Clear();
        if (_counter != null && Target.IsAlive)
            Target.Destroy();
    }
}

/// <summary>Lets a reward fly out of an element of the board, which its caller removes as the flight starts.</summary>
public sealed class RewardEffectWithPresenter() : BaseEffectWithPresenter(new RewardEffect())
{
    protected override bool TellsWhenFinished => false;

    protected override void OnStarted() => Occupy(Presenter, true, FieldRenderSortingOrders.Effect);

    /// <summary>
    /// Gives back what OnStarted took, and restores the default sorting order.
    /// </summary>
    protected override void OnFinished() => Occupy(Presenter, false, FieldRenderSortingOrders.Default);
}

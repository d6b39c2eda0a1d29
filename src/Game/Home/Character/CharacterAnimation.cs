using Solvira.Core.UserData;

namespace Solvira.Home.Character;

/// <summary>Chooses what a character does next: something that fits how hungry, thirsty or content they are.</summary>
public sealed class CharacterAnimation : Component
{
    private const string Index = "index";
    private const float Blend = .6f;

    private static readonly AnimatorTable States = MakeStates();

    private IMessageBus? _messageBus;
    private CommonStatusModel? _status;
    private AnimationState _animState;

    public enum AnimationState
    {
        Idle = 0,
        Hungry = 1,
        Happy = 2,
    }

    /// <summary>How often each variant is chosen, compared with the others.</summary>
    public IReadOnlyList<int> IdleWeights { get; init; } = [3, 3, 2, 1];

    public IReadOnlyList<int> HungryWeights { get; init; } = [2, 2, 1];

    public IReadOnlyList<int> HappyWeights { get; init; } = [2, 2, 1];

    public bool PlayAnimationOnEnabled { get; init; } = true;

    public AnimationState Mood => _animState;

    /// <summary>The animator that plays all variants of all moods.</summary>
    public static Animator MakeAnimator() => new(States);

    /// <summary>The name of a state's gesture: the mood and the variant, counted from 1.</summary>
    public static string NameOf(AnimationState mood, int index) => $"{mood}{index}";

    /// <summary>Works the mood out anew. What is being played ends first.</summary>
    public void OnStatusChanged(float value)
    {
        float thirst = _status!.Thirst.Value, hunger = _status.Hunger.Value;
        _animState = thirst < 30 || hunger < 30 ? AnimationState.Hungry
            : thirst > 90 || hunger > 90 ? AnimationState.Happy
            : AnimationState.Idle;
    }

    public void PlayAnimation()
    {
        if (Node.Get<Animator>() is not { } animator)
            return;
        foreach (AnimationState mood in Enum.GetValues<AnimationState>())
            animator.ResetTrigger(TriggerOf(mood));
        animator.Set(Index, DrawRandomIndex() + 1);
        animator.Trigger(TriggerOf(_animState));
    }

    /// <summary>A variant of the mood, counted from 0.</summary>
    public int DrawRandomIndex()
    {
        IReadOnlyList<int> weights = _animState switch
        {
            AnimationState.Idle => IdleWeights,
            AnimationState.Hungry => HungryWeights,
            AnimationState.Happy => HappyWeights,
            _ => throw new InvalidOperationException($"Unknown animation state: {_animState}"),
        };
        int drawn = Random.Shared.Next(weights.Sum());
        for (int i = 0; i < weights.Count; i++)
        {
            drawn -= weights[i];
            if (drawn < 0)
                return i;
        }

        return 0;
    }

    protected override void Created()
    {
        _messageBus = DiContainer.Get<IMessageBus>();
        _messageBus?.AddListener<SceneUnloadedMessage>(OnSceneUnloadedMessage);
        _status = DiContainer.Get<CommonStatusModel>()!;
        _status.Thirst.Subscribe(OnStatusChanged);
        _status.Hunger.Subscribe(OnStatusChanged);
        Stage.Lifecycle.FocusChanged += OnFocusChanged;
        OnStatusChanged(0);
        PlayAnimation();
    }

    protected override void OnEnabled()
    {
        if (!PlayAnimationOnEnabled)
            return;
        OnStatusChanged(0);
        PlayAnimation();
    }

    protected override void Destroyed()
    {
        _messageBus?.RemoveListener<SceneUnloadedMessage>(OnSceneUnloadedMessage);
        _status?.Thirst.Unsubscribe(OnStatusChanged);
        _status?.Hunger.Unsubscribe(OnStatusChanged);
        if (Node.Stage is { } stage)
            stage.Lifecycle.FocusChanged -= OnFocusChanged;
    }

    private static string TriggerOf(AnimationState mood) => mood.ToString().ToLowerInvariant();

    /// <summary>Every variant begins and ends at rest, where its successor is chosen.</summary>
    private static AnimatorTable MakeStates()
    {
        AnimatorTable table = new AnimatorTable().State("Rest");
        foreach (var (mood, index, _) in Gestures.All)
            table.To(NameOf(mood, index), TriggerOf(mood), animator => animator.Number(Index) == index, Blend);
        foreach (var (mood, index, gesture) in Gestures.All)
            table.State(NameOf(mood, index), gesture.Clip).With(new CharacterAnimationStateMachine()).To("Rest");
        return table;
    }

    private void OnSceneUnloadedMessage(SceneUnloadedMessage message) => PlayAnimation();

    private void OnFocusChanged(bool focused)
    {
        if (focused)
            PlayAnimation();
    }
}

/// <summary>Asks for the next animation as soon as one has ended.</summary>
public sealed class CharacterAnimationStateMachine : StateBehaviour
{
    public override void OnStateExit(Animator animator, AnimatorState state) => animator.Node.Get<CharacterAnimation>()?.PlayAnimation();
}

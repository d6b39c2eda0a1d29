using System.Runtime.CompilerServices;

namespace Solvira.Engine;

/// <summary>
/// A change that takes time. It begins in the frame in which it was made, unless a <see cref="Sequence"/> takes it,
/// and ends when it has arrived, when it is killed or when its target is destroyed. Awaiting it answers whether it
/// arrived.
/// </summary>
public class Tween
{
    /// <summary>A number of rounds that only killing ends.</summary>
    public const int Endless = -1;

    /// <summary>Sums of frame times may fall short of a duration by a rounding error.</summary>
    private const double Tolerance = 1e-6;

    private readonly Tweens _tweens;
    private readonly Action? _begin;
    private readonly Action<float>? _apply;
    private readonly Ease _ease = Ease.OutQuad;
    private double _madeAt;
    private bool _realTime;
    private int _rounds = 1;
    private bool _backAndForth;
    private int _round;
    private bool _begun;
    private Action? _onStart;
    private Action? _onUpdate;
    private Action? _onStep;
    private Action? _onComplete;
    private Action? _onEnd;

    /// <param name="target">The node with which the tween ends, if there is one.</param>
    /// <param name="seconds">How long one round takes.</param>
    /// <param name="apply">Gets the share of the way every frame. An ease may carry it beyond 0 and 1.</param>
    /// <param name="ease">Left out, the change ends softly.</param>
    /// <param name="begin">Called once when the change begins, to remember where it starts.</param>
    public Tween(Node? target, float seconds, Action<float> apply, Ease? ease = null, Action? begin = null) : this(target)
    {
        Duration = Math.Max(0, seconds);
        _apply = apply;
        _ease = ease ?? _ease;
        _begin = begin;
    }

    private protected Tween(Node? target)
    {
        Target = target;
        _tweens = (target?.Stage ?? Stage.Current).Tweens;
        _madeAt = _tweens.Clock.Time;
        _tweens.Add(this);
    }

    public Node? Target { get; private protected set; }

    /// <summary>False for ever once the tween ended.</summary>
    public bool IsActive { get; private set; } = true;

    /// <summary>Whether it arrived, rather than being killed on the way.</summary>
    public bool IsComplete { get; private set; }

    /// <summary>The property that it sways around a state to which the target returns, if that is what it does.</summary>
    internal string? Sways { get; init; }

    /// <summary>How long one round takes.</summary>
    internal double Duration { get; private protected set; }

    /// <summary>How long it waits before it begins.</summary>
    internal double Delay { get; private set; }

    /// <summary>From its beginning, after the delay, to the end of its last round.</summary>
    internal double Length => _rounds == Endless ? double.PositiveInfinity : Duration * _rounds;

    /// <summary>The sequence that moves it, if one took it.</summary>
    internal Sequence? Owner { get; set; }

    /// <summary>Lets it wait before it begins.</summary>
    public Tween After(float seconds)
    {
        Delay = seconds;
        return this;
    }

    /// <summary>Plays several rounds, each from the start or, <paramref name="backAndForth"/>, every second one backwards.</summary>
    public Tween Repeat(int rounds = Endless, bool backAndForth = false)
    {
        _rounds = rounds == Endless ? Endless : Math.Max(1, rounds);
        _backAndForth = backAndForth;
        return this;
    }

    /// <summary>Goes by real time: neither slowed nor stopped with the game.</summary>
    public Tween InRealTime()
    {
        _realTime = true;
        _madeAt = _tweens.Clock.UnscaledTime;
        return this;
    }

    /// <summary>Called once, after the delay.</summary>
    public Tween OnStart(Action action)
    {
        _onStart += action;
        return this;
    }

    /// <summary>Called after every change.</summary>
    public Tween OnUpdate(Action action)
    {
        _onUpdate += action;
        return this;
    }

    /// <summary>Called at the end of every round.</summary>
    public Tween OnStep(Action action)
    {
        _onStep += action;
        return this;
    }

    /// <summary>Called when it arrives.</summary>
    public Tween OnComplete(Action action)
    {
        _onComplete += action;
        return this;
    }

    /// <summary>Called once when it is over, whether it arrived or was killed.</summary>
    public Tween OnEnd(Action action)
    {
        _onEnd += action;
        return this;
    }

    /// <summary>Ends it where it is or, with <paramref name="complete"/>, where it was to arrive.</summary>
    public void Kill(bool complete = false)
    {
        if (!IsActive)
            return;
        // Said first, so that its own callbacks cannot kill it again.
        IsActive = false;
        try
        {
            if (complete && !IsComplete)
                Arrive();
        }
        finally
        {
            End();
            Raise(_onEnd);
        }
    }

    public Awaiter GetAwaiter() => new(this);

    /// <summary>Moves on to the present; a tween that arrived is over.</summary>
    internal void Update(Clock clock, bool mayEnd)
    {
        double time = (_realTime ? clock.UnscaledTime : clock.Time) - _madeAt - Delay;
        if (Target is { IsAlive: false })
            Kill();
        else if (time >= -Tolerance)
            MoveTo(Math.Max(0, time));
        if (IsComplete && mayEnd)
            Kill();
    }

    /// <summary>Puts it where it is at a moment since its beginning, forwards or backwards.</summary>
    internal void MoveTo(double time)
    {
        if (Target is { IsAlive: false })
            Kill();
        if (!IsActive)
            return;
        Begin();
        bool arrives = time >= Length - Tolerance;
        int round = arrives ? _rounds - 1 : Duration > Tolerance ? (int)(time / Duration) : _round;
        while (IsActive && _round < round)
            NextRound();
        while (IsActive && _round > round)
        {
            MoveInRound(0);
            _round--;
        }

        if (IsActive)
            MoveInRound(arrives ? Duration : time - _round * Duration);
        if (IsActive)
            Raise(_onUpdate);
        if (!IsActive || arrives == IsComplete)
            return;
        IsComplete = arrives;
        if (!arrives)
            return;
        Raise(_onStep);
        Raise(_onComplete);
    }

    /// <summary>Puts the target where it is at a moment of a round that is played forwards.</summary>
    private protected virtual void Place(double time) =>
        _apply!(_ease.At(Duration > 0 ? (float)(time / Duration) : 1));

    /// <summary>Goes back to the start of a round without playing it backwards.</summary>
    private protected virtual void Rewind()
    {
    }

    private protected virtual void End()
    {
    }

    private void Begin()
    {
        if (_begun)
            return;
        _begun = true;
        _begin?.Invoke();
        Raise(_onStart);
    }

    private void Arrive()
    {
        Begin();
        if (_rounds != Endless)
            _round = _rounds - 1;
        MoveInRound(Duration);
        IsComplete = true;
        Raise(_onComplete);
    }

    private void NextRound()
    {
        MoveInRound(Duration);
        Raise(_onStep);
        _round++;
        if (!_backAndForth)
            Rewind();
    }

    private void MoveInRound(double time) => Place(_backAndForth && _round % 2 == 1 ? Duration - time : time);

    /// <summary>One failing callback must not keep the others from hearing.</summary>
    private static void Raise(Action? callbacks)
    {
        foreach (Action callback in Delegate.EnumerateInvocationList(callbacks))
        {
            try
            {
                callback();
            }
            catch (Exception error)
            {
                Log.Error("[Tween] A callback failed", error);
            }
        }
    }

    /// <summary>Lets code wait for a tween; it goes on in the frame in which the tween ends.</summary>
    public readonly struct Awaiter(Tween tween) : INotifyCompletion
    {
        public bool IsCompleted => !tween.IsActive;

        public void OnCompleted(Action continuation) => tween.OnEnd(continuation);

        public bool GetResult() => tween.IsComplete;
    }
}

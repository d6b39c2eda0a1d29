namespace Solvira.Engine;

/// <summary>
/// Plays one state after another on its node, as triggers and parameters say. It begins with the first state each
/// time it is switched on, and leaves the node at rest when it is switched off. Others may move the node meanwhile:
/// what they set is where it rests from then on.
/// </summary>
public sealed class Animator(AnimatorTable table) : Component
{
    /// <summary>States that lead to each other in a circle go on in the next frame instead of holding this one up.</summary>
    private const int MostChanges = 8;

    private readonly HashSet<string> _triggers = [];
    private readonly Dictionary<string, float> _parameters = [];
    private AnimatorState? _entered;
    private bool _begins = true;
    private double _time;
    private Pose _pose = Pose.Rest;
    private Pose _blendFrom;
    private float _blendTime;
    private float _blendLength;
    private Overlaid<Vector2> _position;
    private Overlaid<Vector2> _scale;
    private Overlaid<float> _rotation;
    private Overlaid<float> _alpha;

    public AnimatorState State { get; private set; } = table.Start();

    /// <summary>Time in the state, in lengths of its clip: at 1 it has ended, or begins its second round.</summary>
    public float Time => (float)_time;

    public float Speed { get; set; } = 1;

    /// <summary>Whether the last state still shows through.</summary>
    public bool IsBlending => _blendTime < _blendLength;

    /// <summary>Sets off the first way that waits for it, now or later.</summary>
    public void Trigger(string name) => _triggers.Add(name);

    public void ResetTrigger(string name) => _triggers.Remove(name);

    public void Set(string parameter, float value) => _parameters[parameter] = value;

    public void Set(string parameter, bool value) => Set(parameter, value ? 1 : 0);

    /// <summary>A parameter that is a number; 0 until it was set.</summary>
    public float Number(string parameter) => _parameters.GetValueOrDefault(parameter);

    /// <summary>A parameter that is true or false; false until it was set.</summary>
    public bool Is(string parameter) => Number(parameter) != 0;

    /// <summary>Goes to a state at once, to the given moment of its clip; see <see cref="Time"/>.</summary>
    public void Play(string state, float time = 0)
    {
        if (table.Find(state) is { } found)
            Enter(found, time, 0);
        else
            Log.Warning($"[Animator] There is no state \"{state}\" to play.");
    }

    internal void Advance(float seconds)
    {
        if (_begins)
        {
            _begins = false;
            seconds = 0;
            RaiseEnter();
        }

        float length = State.Clip?.Length ?? 0;
        _time = length > 0 ? _time + seconds * Speed / length : 1;
        _blendTime += seconds * Speed;
        AnimatorState state = State;
        for (int i = 0; i < state.Behaviours.Count && State == state; i++)
            state.Behaviours[i].OnStateUpdate(this, state);
        for (int i = 0; i < MostChanges && IsActive && TakeWay(); i++)
        {
        }

        if (IsActive)
            Show(PoseNow());
    }

    protected override void OnEnabled() => Stage.Tweens.Add(this);

    protected override void OnDisabled()
    {
        Show(Pose.Rest);
        _pose = Pose.Rest;
        _triggers.Clear();
        _blendLength = 0;
        _begins = true;
        _entered = null;
        State = table.Start();
        _time = 0;
    }

    private bool TakeWay() => TakeWay(table.Anywhere) || TakeWay(State);

    private bool TakeWay(AnimatorState from)
    {
        foreach (AnimatorWay way in from.Ways)
        {
            if (way.On != null && !_triggers.Contains(way.On))
                continue;
            // Only a trigger starts a state anew: a condition that goes on holding would do so in every frame.
            if (way.On == null && from != State && way.State == State)
                continue;
            if (way.When != null ? !way.When(this) : way.On == null && Time < 1)
                continue;
            if (way.On != null)
                _triggers.Remove(way.On);
            Enter(way.State!, 0, way.Blend);
            return true;
        }

        return false;
    }

    private void Enter(AnimatorState state, float time, float blend)
    {
        AnimatorState? left = _entered;
        _entered = null;
        State = state;
        _time = time;
        _blendFrom = _pose;
        _blendTime = 0;
        _blendLength = blend;
        if (left != null)
        {
            foreach (StateBehaviour behaviour in left.Behaviours)
                behaviour.OnStateExit(this, left);
        }

        // Whoever heard of the end may have sent the animator elsewhere.
        if (State == state && _entered == null && !_begins)
            RaiseEnter();
    }

    private void RaiseEnter()
    {
        AnimatorState state = _entered = State;
        for (int i = 0; i < state.Behaviours.Count && _entered == state; i++)
            state.Behaviours[i].OnStateEnter(this, state);
    }

    private Pose PoseNow()
    {
        if (State.Clip is not { } clip)
            _pose = Pose.Rest;
        else
            _pose = clip.At(clip.Length * (float)(clip.Loops ? _time % 1 : Math.Min(_time, 1)));
        if (IsBlending)
            _pose = Pose.Between(_blendFrom, _pose, Ease.InOutSine.At(_blendTime / _blendLength));
        return _pose;
    }

    private void Show(Pose pose)
    {
        Node.Position = _position.Show(_position.Below(Node.Position) + pose.Offset);
        Node.Scale = _scale.Show(_scale.Below(Node.Scale) * pose.Scale);
        Node.Rotation = _rotation.Show(_rotation.Below(Node.Rotation) + pose.Rotation);
        Node.Alpha = _alpha.Show(_alpha.Below(Node.Alpha) * pose.Alpha);
    }

    /// <summary>A value of the node with an animation laid over it.</summary>
    private struct Overlaid<T> where T : struct, IEquatable<T>
    {
        private T _rest;
        private T _shown;

        /// <summary>The value at rest: the one that was found or, if others changed it since, theirs.</summary>
        public T Below(T present) => present.Equals(_shown) ? _rest : _rest = present;

        public T Show(T value) => _shown = value;
    }
}

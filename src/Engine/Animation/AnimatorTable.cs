namespace Solvira.Engine;

/// <summary>
/// What an animator can play, a row for each state. Many animators can share a table.
/// <code>
/// new AnimatorTable()
///     .Any().To("Sleep", on: "sleep", blend: .4f)
///     .State("Rest", Swaying).To("Wave", on: "wave")
///     .State("Wave", Waving).To("Rest")
/// </code>
/// </summary>
public sealed class AnimatorTable
{
    private readonly List<AnimatorState> _states = [];
    private AnimatorState _row;
    private bool _linked;

    public AnimatorTable() => _row = Anywhere;

    /// <summary>The ways that lead out of every state.</summary>
    internal AnimatorState Anywhere { get; } = new("Any", null);

    /// <summary>Goes on with the ways that lead out of every state. They are tried before the state's own.</summary>
    public AnimatorTable Any()
    {
        _row = Anywhere;
        return this;
    }

    /// <summary>Begins the row of a state, which plays a clip or keeps the node at rest.</summary>
    public AnimatorTable State(string name, Clip? clip = null)
    {
        _states.Add(_row = new AnimatorState(name, clip));
        return this;
    }

    /// <summary>Adds a way from the row's state to another one. Without a trigger and a condition it is taken when the clip ends.</summary>
    /// <param name="state">The name of the other state, which may have its row further down.</param>
    /// <param name="on">The trigger that it uses up.</param>
    /// <param name="when">What else must hold.</param>
    /// <param name="blend">Seconds in which the one state melts into the other.</param>
    public AnimatorTable To(string state, string? on = null, Func<Animator, bool>? when = null, float blend = 0)
    {
        _row.Ways.Add(new AnimatorWay(state, on, when, blend));
        _linked = false;
        return this;
    }

    /// <summary>Lets somebody hear when the row's state is entered, goes on and is left.</summary>
    public AnimatorTable With(StateBehaviour behaviour)
    {
        _row.Behaviours.Add(behaviour);
        return this;
    }

    /// <summary>The state with which an animator begins: the first row. A way that leads nowhere is found here, not while playing.</summary>
    internal AnimatorState Start()
    {
        if (_states.Count == 0)
            throw new InvalidOperationException("An animator needs a state.");
        if (_linked)
            return _states[0];
        foreach (AnimatorWay way in _states.Prepend(Anywhere).SelectMany(state => state.Ways))
            way.State = Find(way.To) ?? throw new InvalidOperationException($"A way leads to the state \"{way.To}\", which has no row.");
        _linked = true;
        return _states[0];
    }

    internal AnimatorState? Find(string name)
    {
        foreach (AnimatorState state in _states)
        {
            if (state.Name == name)
                return state;
        }

        return null;
    }
}

/// <summary>A state of an animator.</summary>
public sealed class AnimatorState(string name, Clip? clip)
{
    public string Name => name;

    public Clip? Clip => clip;

    internal List<AnimatorWay> Ways { get; } = [];

    internal List<StateBehaviour> Behaviours { get; } = [];
}

/// <summary>A way out of a state.</summary>
internal sealed record AnimatorWay(string To, string? On, Func<Animator, bool>? When, float Blend)
{
    public AnimatorState? State { get; set; }
}

/// <summary>Hears of the states that it is attached to, from every animator that plays them.</summary>
public abstract class StateBehaviour
{
    public virtual void OnStateEnter(Animator animator, AnimatorState state)
    {
    }

    /// <summary>Called every frame while the state is played; see <see cref="Animator.Time"/>.</summary>
    public virtual void OnStateUpdate(Animator animator, AnimatorState state)
    {
    }

    public virtual void OnStateExit(Animator animator, AnimatorState state)
    {
    }
}

namespace Solvira.Engine;

/// <summary>All tweens and animators of a stage, moved on once a frame.</summary>
public sealed class Tweens(Clock clock)
{
    private readonly List<Tween> _running = [];
    private readonly List<Animator> _animators = [];

    internal Clock Clock => clock;

    /// <summary>Ends everything that moves a node. A sequence counts as its target's, whatever else it moves.</summary>
    public void Kill(Node target, bool complete = false)
    {
        for (int i = 0; i < _running.Count; i++)
        {
            if (_running[i].Target == target && _running[i].Owner == null)
                _running[i].Kill(complete);
        }
    }

    internal void EndSways(Node target, string property)
    {
        for (int i = 0; i < _running.Count; i++)
        {
            if (_running[i].Target == target && _running[i].Sways == property)
                _running[i].Kill();
        }
    }

    internal void Add(Tween tween) => _running.Add(tween);

    internal void Add(Animator animator)
    {
        if (!_animators.Contains(animator))
            _animators.Add(animator);
    }

    internal void Update()
    {
        MoveTweens();
        MoveAnimators();
    }

    private void MoveTweens()
    {
        // Those that a callback starts show their first state at once, but cannot end in the same frame:
        // tweens without length that start each other would hold it up for ever.
        int present = _running.Count;
        for (int i = 0; i < _running.Count; i++)
        {
            Tween tween = _running[i];
            if (tween.Owner != null || !tween.IsActive)
                continue;
            try
            {
                tween.Update(clock, i < present);
            }
            catch (Exception error)
            {
                Log.Error($"[Tweens] A change of {tween.Target} failed", error);
                tween.Kill();
            }
        }

        _running.RemoveAll(static tween => tween.Owner != null || !tween.IsActive);
    }

    private void MoveAnimators()
    {
        for (int i = 0; i < _animators.Count; i++)
        {
            if (!_animators[i].IsActive)
                continue;
            try
            {
                _animators[i].Advance(clock.Delta);
            }
            catch (Exception error)
            {
                Log.Error($"[Animator] An animation of {_animators[i].Node} failed", error);
            }
        }

        _animators.RemoveAll(static animator => !animator.IsActive);
    }
}

namespace Solvira.Engine;

/// <summary>
/// Tweens and calls on one time line, built before its first frame. Unless it is given a target, it ends with that
/// of the first tween that it takes.
/// </summary>
public sealed class Sequence(Node? target = null) : Tween(target)
{
    /// <summary>Before everything, also before a call at the very start.</summary>
    private const double Outset = -1;

    private readonly List<Part> _parts = [];
    private double _lastStart;
    private double _position = Outset;
    private bool _over;

    /// <summary>Adds a tween after everything so far.</summary>
    public Sequence Append(Tween tween) => Insert(Duration, tween);

    /// <summary>Adds a tween that begins together with the last one.</summary>
    public Sequence Join(Tween tween) => Insert(_lastStart, tween);

    /// <summary>Adds a tween that begins at a moment of the time line.</summary>
    public Sequence Insert(double time, Tween tween)
    {
        if (double.IsInfinity(tween.Length))
            throw new ArgumentException("A sequence cannot hold a tween without an end. Repeat the sequence instead.", nameof(tween));
        tween.Owner = this;
        Target ??= tween.Target;
        _lastStart = time;
        Add(new Part(time + tween.Delay, time + tween.Delay + tween.Length, tween, null));
        return this;
    }

    /// <summary>Adds a pause after everything so far.</summary>
    public Sequence Wait(double seconds)
    {
        _lastStart = Duration += seconds;
        return this;
    }

    /// <summary>Calls an action after everything so far, in every round.</summary>
    public Sequence Call(Action action)
    {
        Add(new Part(Duration, Duration, null, action));
        return this;
    }

    private protected override void Place(double time)
    {
        if (time >= _position)
            PlayForwards(time);
        else
            PlayBackwards(time);
        _position = time;
    }

    private protected override void Rewind()
    {
        // The first changes are undone last, so that everything is as it was found.
        for (int i = _parts.Count - 1; i >= 0; i--)
            _parts[i].Tween?.MoveTo(0);
        _position = Outset;
    }

    private protected override void End()
    {
        _over = true;
        foreach (Part part in _parts)
            part.Tween?.Kill();
    }

    /// <summary>Keeps the parts in the order in which they begin.</summary>
    private void Add(Part part)
    {
        int place = _parts.Count;
        while (place > 0 && _parts[place - 1].Start > part.Start)
            place--;
        _parts.Insert(place, part);
        Duration = Math.Max(Duration, part.End);
    }

    private void PlayForwards(double time)
    {
        double from = _position;
        for (int i = 0; i < _parts.Count && !_over && _parts[i].Start <= time; i++)
        {
            if (_parts[i].End <= from)
                continue;
            // A call that completes the sequence must not be called again by that.
            _position = Math.Max(from, _parts[i].Start);
            _parts[i].Play(time);
        }
    }

    private void PlayBackwards(double time)
    {
        double from = _position;
        for (int i = _parts.Count - 1; i >= 0 && !_over; i--)
        {
            if (_parts[i].Start < from && _parts[i].End >= time)
                _parts[i].Play(time);
        }
    }

    private readonly record struct Part(double Start, double End, Tween? Tween, Action? Call)
    {
        public void Play(double time)
        {
            Call?.Invoke();
            Tween?.MoveTo(Math.Clamp(time, Start, End) - Start);
        }
    }
}

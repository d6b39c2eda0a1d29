using System.Diagnostics;

namespace Solvira.Engine;

/// <summary>
/// The only source of time: frame time for the game, local time and UTC for everything that has a date, and a
/// <see cref="TimeProvider"/> for libraries. A clock turned by hand moves only when <see cref="Advance"/> says so.
/// </summary>
public sealed class Clock : TimeProvider
{
    /// <summary>After a stall the game goes on from where it was instead of leaping ahead.</summary>
    private const double LongestFrame = .1;

    private readonly DateTimeOffset _start;
    private readonly TimeSpan _shift;
    private readonly bool _manual;
    private readonly long _born = Stopwatch.GetTimestamp();
    private readonly List<ManualTimer> _timers = [];
    private readonly TimeZoneInfo _zone;
    private double _turned;
    private double _lastFrame;

    private Clock(DateTimeOffset start, bool manual, TimeZoneInfo zone)
    {
        _start = start.ToUniversalTime();
        _shift = _start - System.GetUtcNow();
        _manual = manual;
        _zone = zone;
    }

    /// <summary>Game seconds since the start, slowed and stopped by <see cref="TimeScale"/>.</summary>
    public double Time { get; private set; }

    /// <summary>Seconds since the start, whatever the time scale.</summary>
    public double UnscaledTime { get; private set; }

    /// <summary>Game seconds since the last frame.</summary>
    public float Delta { get; private set; }

    /// <summary>Seconds since the last frame, whatever the time scale.</summary>
    public float UnscaledDelta { get; private set; }

    public float TimeScale { get; set; } = 1;

    public long Frame { get; private set; }

    /// <summary>Local date and time.</summary>
    public DateTime Now => GetLocalNow().DateTime;

    public DateTimeOffset UtcNow => GetUtcNow();

    public override TimeZoneInfo LocalTimeZone => _zone;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    /// <summary>A clock that runs by itself, from now or from a chosen date.</summary>
    public static Clock Running(DateTimeOffset? start = null) => new(start ?? System.GetUtcNow(), false, TimeZoneInfo.Local);

    /// <summary>A clock that stands still until it is turned.</summary>
    public static Clock Manual(DateTimeOffset start, TimeZoneInfo? zone = null) => new(start, true, zone ?? TimeZoneInfo.Utc);

    /// <summary>Turns a manual clock and fires the timers that become due.</summary>
    public void Advance(double seconds)
    {
        if (!_manual)
            throw new InvalidOperationException("A running clock cannot be turned by hand.");
        ArgumentOutOfRangeException.ThrowIfNegative(seconds);
        ManualTimer[] due;
        lock (_timers)
        {
            _turned += seconds;
            due = _timers.Count == 0 ? [] : [.. _timers.Where(timer => timer.Due <= _turned).OrderBy(timer => timer.Due)];
        }

        foreach (ManualTimer timer in due)
            timer.Fire(_turned);
    }

    /// <summary>A running clock keeps step with the system's, which goes on while the machine sleeps.</summary>
    public override DateTimeOffset GetUtcNow() => _manual ? _start.AddSeconds(Elapsed) : System.GetUtcNow() + _shift;

    public override long GetTimestamp() => (long)(Elapsed * TimeSpan.TicksPerSecond);

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        if (!_manual)
            return System.CreateTimer(callback, state, dueTime, period);
        var timer = new ManualTimer(this, callback, state);
        timer.Change(dueTime, period);
        return timer;
    }

    /// <summary>Begins a frame: everything that reads the clock during it sees the same moment.</summary>
    internal void NextFrame()
    {
        double now = Elapsed;
        double passed = now - _lastFrame;
        _lastFrame = now;
        Frame++;
        UnscaledDelta = (float)passed;
        UnscaledTime += passed;
        double scaled = (_manual ? passed : Math.Min(passed, LongestFrame)) * TimeScale;
        Delta = (float)scaled;
        Time += scaled;
    }

    private double Elapsed
    {
        get
        {
            if (!_manual)
                return Stopwatch.GetElapsedTime(_born).TotalSeconds;
            lock (_timers)
                return _turned;
        }
    }

    private sealed class ManualTimer(Clock clock, TimerCallback callback, object? state) : ITimer
    {
        private double _period;

        public double Due { get; private set; } = double.PositiveInfinity;

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            lock (clock._timers)
            {
                _period = period > TimeSpan.Zero ? period.TotalSeconds : double.PositiveInfinity;
                Due = dueTime < TimeSpan.Zero ? double.PositiveInfinity : clock._turned + dueTime.TotalSeconds;
                if (!clock._timers.Contains(this))
                    clock._timers.Add(this);
            }

            if (dueTime == TimeSpan.Zero)
                Fire(clock.Elapsed);
            return true;
        }

        public void Fire(double now)
        {
            lock (clock._timers)
            {
                if (Due > now)
                    return;
                Due += _period;
            }

            callback(state);
        }

        public void Dispose()
        {
            lock (clock._timers)
                clock._timers.Remove(this);
        }

        public ValueTask DisposeAsync()
        {
            Dispose();
            return default;
        }
    }
}

namespace Solvira.Testing;

/// <summary>Plays a stage without a window: a clock turned by hand, simulated touches, pictures on request.</summary>
public sealed class Rig
{
    private const double FrameTime = 1 / 60d;

    public Rig(DateTimeOffset? start = null)
    {
        Clock = Clock.Manual(start ?? new DateTimeOffset(2026, 1, 5, 12, 0, 0, TimeSpan.Zero));
        Stage = new Stage(Clock);
    }

    public Clock Clock { get; }

    public Stage Stage { get; }

    /// <summary>Plays frames for the given seconds.</summary>
    public void Advance(double seconds)
    {
        for (double left = seconds; left > 1e-9; left -= FrameTime)
        {
            Clock.Advance(Math.Min(left, FrameTime));
            Stage.Frame();
        }
    }
}

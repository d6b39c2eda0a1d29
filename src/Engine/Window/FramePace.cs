using System.Diagnostics;
using static SDL.SDL3;

namespace Solvira.Engine;

/// <summary>
/// Lets the loop rest between frames: as briefly as the display asks for while something moves, longer while nothing
/// does. Input and work from other threads end a long rest at once.
/// </summary>
internal sealed unsafe class FramePace
{
    /// <summary>Frames a second while nothing moves. Many things are begun by a timer, and should not be noticeably late.</summary>
    private const int QuietRate = 20;

    /// <summary>Seconds without a new picture until nothing counts as moving.</summary>
    private const double QuietAfter = .5;

    private readonly Stage _stage;
    private readonly Stopwatch _clock = Stopwatch.StartNew();
    private double _next;
    private double _moved;
    private volatile bool _quiet;

    public FramePace(Stage stage)
    {
        _stage = stage;
        stage.Scheduler.Posted = Wake;
    }

    /// <param name="moves">Whether this frame gave a new picture, or the next one will for certain.</param>
    /// <param name="rate">Frames a second while something moves.</param>
    public void Rest(bool moves, double rate)
    {
        double now = _clock.Elapsed.TotalSeconds;
        if (moves)
            _moved = now;
        _next = Math.Max(_next + 1 / rate, now);
        if (now - _moved < QuietAfter)
            SDL_DelayNS((ulong)((_next - now) * 1e9));
        else
            RestLong();
    }

    private void RestLong()
    {
        _quiet = true;
        bool woken = !_stage.Scheduler.HasPosted && SDL_WaitEventTimeout(null, 1000 / QuietRate);
        _quiet = false;
        // The rest lies before the input: what that begins must not start in the middle.
        if (woken)
            _stage.Frame();
    }

    /// <summary>Comes from any thread.</summary>
    private void Wake()
    {
        if (!_quiet)
            return;
        var nudge = new SDL.SDL_Event { type = (uint)SDL.SDL_EventType.SDL_EVENT_USER };
        SDL_PushEvent(&nudge);
    }
}

/*
 * Takes in work posted from any thread and keeps the waits that game code has begun, then lets
 * both go on at two points of a frame. RunDue runs the posted callbacks first and then releases
 * waits due at the frame's start, so a wait begun by posted work can still end in that frame;
 * RunEndOfFrame releases those for its end. The clock has to enter the new frame before RunDue,
 * because due values are compared with its readings.
 */
using System.Collections.Concurrent;

namespace Solvira.Engine;

/// <summary>
/// Brings every continuation back into the frame: what other threads post, and the waits that the game itself
/// started. Work that waits for nothing else goes on in the order in which it began to wait.
/// </summary>
public sealed class Scheduler : SynchronizationContext
{
    private readonly ConcurrentQueue<(SendOrPostCallback Callback, object? State)> _posted = new();
    /// <summary>
    /// Has no lock, unlike the queue: waits are begun and released on the thread that runs the
    /// frames.
    /// </summary>
    private readonly List<Waiting> _waits = [];
    private readonly Clock _clock;
    /// <summary>
    /// Whichever thread constructs the scheduler counts as the main one for Send.
    /// </summary>
    private readonly int _thread = Environment.CurrentManagedThreadId;

    internal Scheduler(Clock clock) => _clock = clock;

    private enum Moment
    {
        Start,
        End,
    }

    /// <summary>Whether anything was posted from another thread and still waits for a frame.</summary>
    public bool HasPosted => !_posted.IsEmpty;

    /// <summary>Called after every post, from any thread: the loop may be resting.</summary>
    internal Action? Posted { get; set; }

    public override void Post(SendOrPostCallback callback, object? state)
    {
        _posted.Enqueue((callback, state));
        Posted?.Invoke();
    }

    /// <summary>Runs an action on the main thread, in the next frame.</summary>
    public void Post(Action action) => Post(static state => ((Action)state!)(), action);

    public override void Send(SendOrPostCallback callback, object? state)
    {
        // Only this thread empties the queue, so blocking here would wait forever.
        if (Environment.CurrentManagedThreadId == _thread)
        {
            callback(state);
            return;
        }

        using var done = new ManualResetEventSlim();
        Post(_ =>
        {
            try
            {
                callback(state);
            }
            finally
            {
                // Set even when the callback throws, or the sender would stay blocked; the
                // exception itself ends in RunDue's log.
                done.Set();
            }
        }, null);
        done.Wait();
    }

    /// <summary>
    /// The base class would return a plain context, whose posts go to the thread pool instead of
    /// the frame.
    /// </summary>
    public override SynchronizationContext CreateCopy() => this;

    internal Task Frames(int count, CancellationToken cancellation) =>
        Wait(Moment.Start, null, _clock.Frame + count, Until.Frame, cancellation);

    internal Task EndOfFrame(CancellationToken cancellation) => Wait(Moment.End, null, 0, Until.Frame, cancellation);

    internal Task Seconds(double seconds, CancellationToken cancellation) =>
        Wait(Moment.Start, null, _clock.Time + seconds, Until.GameTime, cancellation);

    internal Task RealSeconds(double seconds, CancellationToken cancellation) =>
        Wait(Moment.Start, null, _clock.UnscaledTime + seconds, Until.RealTime, cancellation);

    /// <summary>
    /// Asked once right away: a condition that already holds costs no frame, and an exception from
    /// this first call goes straight to the caller.
    /// </summary>
    internal Task Condition(Func<bool> condition, CancellationToken cancellation) =>
        condition() ? Task.CompletedTask : Wait(Moment.Start, condition, 0, Until.Condition, cancellation);

    internal void RunDue()
    {
        // Only what was posted before: work that posts itself again must not hold up the frame.
        for (int count = _posted.Count; count > 0 && _posted.TryDequeue(out var work); count--)
        {
            try
            {
                work.Callback(work.State);
            }
            catch (Exception error)
            {
                Log.Error("[Scheduler] Work on the main thread failed", error);
            }
        }

        Release(Moment.Start);
    }

    internal void RunEndOfFrame() => Release(Moment.End);

    private void Release(Moment moment)
    {
        // Finishing a wait can run its continuation right here, which may begin new waits. Those
        // land beyond this count and are left for a later pass; removal comes after the loop so
        // that indexes stay valid.
        int count = _waits.Count;
        for (int i = 0; i < count; i++)
        {
            Waiting wait = _waits[i];
            if (wait.Moment == moment && !wait.Task.IsCompleted && IsDue(wait))
                wait.Finish();
        }

        _waits.RemoveAll(static wait => wait.Task.IsCompleted);
    }

    private bool IsDue(Waiting wait)
    {
        try
        {
            // The tolerance absorbs rounding in summed frame times: ten steps of 0.1 give
            // 0.9999999999999999, which still reaches a due time of 1.
            return wait.Until switch
            {
                Until.Frame => _clock.Frame >= wait.Due,
                Until.GameTime => _clock.Time >= wait.Due - 1e-6,
                Until.RealTime => _clock.UnscaledTime >= wait.Due - 1e-6,
                _ => wait.Condition!(),
            };
        }
        catch (Exception error)
        {
            // Faults only this wait's task, which Release then drops as completed; the other waits
            // go on.
            wait.Fail(error);
            return false;
        }
    }

    private Task Wait(Moment moment, Func<bool>? condition, double due, Until until, CancellationToken cancellation)
    {
        if (cancellation.IsCancellationRequested)
            return Task.FromCanceled(cancellation);
        var wait = new Waiting(moment, condition, due, until);
        wait.EndWith(cancellation);
        _waits.Add(wait);
        return wait.Task;
    }

    private enum Until
    {
        Frame,
        GameTime,
        RealTime,
        Condition,
    }

    private sealed class Waiting(Moment moment, Func<bool>? condition, double due, Until until)
    {
        private readonly TaskCompletionSource _source = new();
        private CancellationTokenRegistration _cancellation;

        public Moment Moment => moment;

        public Func<bool>? Condition => condition;

        public double Due => due;

        public Until Until => until;

        public Task Task => _source.Task;

        public void EndWith(CancellationToken cancellation)
        {
            // Cancelling may happen on any thread, so it only completes the task; the next
            // matter-of-course Release skips the entry and removes it.
            if (cancellation.CanBeCanceled)
                _cancellation = cancellation.Register(() => _source.TrySetCanceled(cancellation));
        }

        public void Finish()
        {
            _cancellation.Dispose();
            // Cancellation may have completed the task first, and then this changes nothing.
            _source.TrySetResult();
        }

        public void Fail(Exception error)
        {
            _cancellation.Dispose();
            _source.TrySetException(error);
        }
    }
}

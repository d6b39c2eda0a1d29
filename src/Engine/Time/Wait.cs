namespace Solvira.Engine;

/// <summary>What work on the main thread can wait for. A cancelled wait ends with an <see cref="OperationCanceledException"/>.</summary>
public static class Wait
{
    private static Scheduler Scheduler => Stage.Current.Scheduler;

    /// <summary>Until the next frame, or the one after the given number of frames.</summary>
    public static Task Frame(int count = 1, CancellationToken cancellation = default) => Scheduler.Frames(count, cancellation);

    /// <summary>Until everything has been laid out, just before drawing.</summary>
    public static Task EndOfFrame(CancellationToken cancellation = default) => Scheduler.EndOfFrame(cancellation);

    /// <summary>Seconds of game time, which can be slowed and stopped.</summary>
    public static Task Seconds(double seconds, CancellationToken cancellation = default) => Scheduler.Seconds(seconds, cancellation);

    public static Task RealSeconds(double seconds, CancellationToken cancellation = default) => Scheduler.RealSeconds(seconds, cancellation);

    /// <summary>Until a condition holds; it is asked once a frame.</summary>
    public static Task Until(Func<bool> condition, CancellationToken cancellation = default) => Scheduler.Condition(condition, cancellation);
}

/// <summary>Tasks that nobody waits for.</summary>
public static class TaskExtensions
{
    /// <summary>Lets a task run on its own. Its errors reach the log; being cancelled is no error.</summary>
    public static void Forget(this Task task) => _ = Watch(task);

    private static async Task Watch(Task task)
    {
        try
        {
            await task;
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception error)
        {
            Log.Error("[Task] A detached task failed", error);
        }
    }
}

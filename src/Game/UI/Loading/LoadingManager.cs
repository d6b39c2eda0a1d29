namespace Solvira.UI.Loading;

/// <summary>
/// Runs work during which the player can touch nothing, and shows an overlay when it takes longer than a second.
/// Every piece of work blocks the input for itself, so that it returns when the last one has ended, whatever fails.
/// </summary>
public static class LoadingManager
{
    private const double OverlayDelay = 1;

    private static readonly List<Work> All = [];
    private static SubLoadingScreen? _overlay;
    private static int _period;

    /// <summary>Whether any work is under way.</summary>
    public static bool IsSubLoadingShowing => Running.Count > 0;

    /// <summary>Work ends with its stage, even if nobody can tell any more.</summary>
    private static List<Work> Running
    {
        get
        {
            All.RemoveAll(static work => work.Stage != Stage.Current);
            return All;
        }
    }

    private static bool IsDisplaying => Running.Exists(static work => work.DisplayLoading);

    public static Task ShowSubLoading(Func<Task>? waitFunc, Action<bool>? onWaitEnd = null) => ShowSubLoading(waitFunc, true, onWaitEnd);

    /// <param name="waitFunc">Starts the work.</param>
    /// <param name="displayLoading">Whether the overlay may appear.</param>
    /// <param name="onWaitEnd">Hears whether the work ran to its end.</param>
    public static async Task ShowSubLoading(Func<Task>? waitFunc, bool displayLoading, Action<bool>? onWaitEnd = null)
    {
        if (waitFunc == null)
        {
            onWaitEnd?.Invoke(false);
            return;
        }

        using Work work = Begin(displayLoading);
        // When the game closes meanwhile, whatever is opened next must not hear of it.
        IMessageBus? messageBus = DiContainer.Get<IMessageBus>();
        bool isComplete = false;
        try
        {
            await waitFunc();
            isComplete = true;
        }
        catch (HttpRequestException)
        {
            messageBus?.Fire<NetworkFailureEvent>();
        }
        catch (Exception error)
        {
            Log.Error("[ Sub Loading ] WARNING: " + error);
        }

        onWaitEnd?.Invoke(isComplete);
    }

    /// <summary>Blocks the input until a condition holds, without an overlay.</summary>
    public static Task FakeSubLoading(Func<bool> waitFunc) => ShowSubLoading(() => Wait.Until(waitFunc), false);

    /// <inheritdoc cref="FakeSubLoading(Func{bool})"/>
    public static void FakeSubLoading(Func<bool>? waitFunc, Action callback)
    {
        if (waitFunc == null)
            callback();
        else
            CallAfter(FakeSubLoading(waitFunc), callback).Forget();
    }

    /// <summary>Blocks the input for seconds of game time, without an overlay.</summary>
    public static Task FakeSubLoading(float duration) => ShowSubLoading(() => Wait.Seconds(duration), false);

    /// <inheritdoc cref="FakeSubLoading(float)"/>
    public static void FakeSubLoading(float duration, Action callback) => CallAfter(FakeSubLoading(duration), callback).Forget();

    /// <summary>Announces work that ends when the answer is disposed.</summary>
    internal static Work Begin(bool displayLoading)
    {
        // The player waits from the first piece of work on, however many follow.
        if (displayLoading && !IsDisplaying)
            ShowOverlayLater(++_period).Forget();
        var work = new Work(Stage.Current.Pointers.Block(), displayLoading);
        Running.Add(work);
        Log.Info($"Start SubLoading. Wait func count: {Running.Count}");
        return work;
    }

    private static async Task CallAfter(Task task, Action callback)
    {
        await task;
        callback();
    }

    private static async Task ShowOverlayLater(int period)
    {
        await Wait.Seconds(OverlayDelay);
        if (period != _period || !IsDisplaying)
            return;
        if (_overlay is not { IsAlive: true })
        {
            Node node = SubLoadingScreen.Build();
            Stage.Current.Scenes.Keep(node);
            _overlay = node.Get<SubLoadingScreen>()!;
        }

        _overlay.Node.Active = true;
    }

    /// <remarks>Work may end while the program closes, on a thread without a stage, so that it only knows its own.</remarks>
    private static void End(Work work)
    {
        All.Remove(work);
        List<Work> others = All.FindAll(other => other.Stage == work.Stage);
        Log.Info($"End SubLoading. Wait func count: {others.Count}");
        if (others.Exists(static other => other.DisplayLoading))
            return;
        _period++;
        if (_overlay is { IsAlive: true } && _overlay.Node.Stage == work.Stage)
            _overlay.Node.Active = false;
    }

    /// <summary>One piece of work with its own hold on the input.</summary>
    internal sealed class Work(IDisposable block, bool displayLoading) : IDisposable
    {
        public Stage Stage { get; } = Stage.Current;

        public bool DisplayLoading => displayLoading;

        public void Dispose()
        {
            if (!All.Contains(this))
                return;
            block.Dispose();
            End(this);
        }
    }
}

namespace Solvira.Store;

/// <summary>Counts seconds down, one after the other. A new count ends the earlier one, which then says nothing any more.</summary>
/// <param name="show">Hears how much is left as long as there is any.</param>
/// <param name="over">Hears when nothing is left.</param>
internal sealed class Countdown(Action<long> show, Action over)
{
    private CancellationTokenSource? _count;

    /// <summary>The seconds that are left; -1 before the first count.</summary>
    public long Remaining { get; private set; } = -1;

    public bool IsRunning => _count != null;

    /// <summary>With less than a second it is over at once.</summary>
    public void Start(long seconds)
    {
        Cancel();
        Remaining = seconds;
        _count = new();
        Count(_count.Token).Forget();
    }

    public void Cancel()
    {
        _count?.Cancel();
        _count = null;
    }

    private async Task Count(CancellationToken ended)
    {
        for (; Remaining > 0; Remaining--)
        {
            show(Remaining);
            await Wait.RealSeconds(1, ended);
        }

        _count = null;
        over();
    }
}

namespace Solvira.Studio;

/// <summary>
/// Hands out products so that all processors stay busy: large ones first, never more of a kind at a time than it allows,
/// and beside them the small ones.
/// </summary>
internal sealed class WorkQueue(IEnumerable<Product> products)
{
    private readonly Kind[] _kinds =
    [
        .. products.GroupBy(product => product.AtOnce).OrderBy(kind => kind.Key)
            .Select(kind => new Kind(kind.Key, new(kind.GroupBy(product => product.Together ?? product).Select(work => work.ToArray())))),
    ];

    /// <summary>The next works. One processor at a time may ask; it waits while everything left is too large to begin.</summary>
    public IEnumerable<Work> Take()
    {
        while (_kinds.Any(kind => kind.Waiting.Count > 0))
        {
            if (_kinds.FirstOrDefault(kind => kind.Waiting.Count > 0 && kind.Free.Wait(0)) is { } free)
                yield return new(free.Waiting.Dequeue(), free.Free);
            else
                Thread.Sleep(10);
        }
    }

    /// <summary>Products that one processor makes, one after the other.</summary>
    public readonly record struct Work(Product[] Products, SemaphoreSlim Place) : IDisposable
    {
        public void Dispose() => Place.Release();
    }

    private sealed record Kind(int AtOnce, Queue<Product[]> Waiting)
    {
        public SemaphoreSlim Free { get; } = new(AtOnce);
    }
}

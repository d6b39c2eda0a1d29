using System.Collections.Concurrent;

namespace Solvira.Studio;

/// <summary>
/// Hands out products so that all processors stay busy: large ones first, of which each kind allows only a few at a time,
/// then those that share much work, and beside them the small ones.
/// </summary>
/// <param name="rests">Whether nothing more may begin at present, because something else is more urgent.</param>
/// <param name="places">How many more of a kind may begin. All queues of a workshop share them, or two orders at a time would take twice the memory.</param>
internal sealed class WorkQueue(IEnumerable<Product> products, ConcurrentDictionary<int, SemaphoreSlim> places, Func<bool>? rests)
{
    private readonly Kind[] _kinds =
    [
        .. products.GroupBy(product => product.AtOnce).OrderBy(kind => kind.Key)
            .Select(kind => new Kind(places.GetOrAdd(kind.Key, static atOnce => new(atOnce)), new(kind.GroupBy(product => product.Together ?? product).Select(work => work.ToArray()).OrderByDescending(work => work.Length)))),
    ];

    /// <summary>The next works. One processor at a time may ask; it waits while everything left is too large to begin.</summary>
    public IEnumerable<Work> Take()
    {
        while (_kinds.Any(kind => kind.Waiting.Count > 0))
        {
            if (rests?.Invoke() != true && _kinds.FirstOrDefault(kind => kind.Waiting.Count > 0 && kind.Free.Wait(0)) is { } free)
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

    private sealed record Kind(SemaphoreSlim Free, Queue<Product[]> Waiting);
}

namespace Solvira.Engine;

/// <summary>Bundles on their way to the device.</summary>
public sealed class ContentDownload
{
    private readonly long[] _received;

    internal ContentDownload(IReadOnlyList<Bundle> bundles, Func<Bundle, Action<long>, Task> fetch)
    {
        _received = new long[bundles.Count];
        TotalBytes = bundles.Sum(bundle => bundle.Size);
        Completion = Task.WhenAll(bundles.Select((bundle, i) => fetch(bundle, bytes => Interlocked.Exchange(ref _received[i], bytes))));
    }

    public long TotalBytes { get; }

    public long DownloadedBytes => _received.Sum();

    /// <summary>From 0 to 1.</summary>
    public float Fraction => IsDone || TotalBytes == 0 ? 1 : (float)DownloadedBytes / TotalBytes;

    public bool IsDone => Completion.IsCompleted;

    /// <summary>Ends with the last bundle, or with the error of one that could not be fetched.</summary>
    public Task Completion { get; }
}

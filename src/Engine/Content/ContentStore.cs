using System.Text.Json;

namespace Solvira.Engine;

/// <summary>
/// All content that the game reaches by key. What a server at <paramref name="address"/> offers is downloaded into
/// <paramref name="folder"/>; without an address, the folder holds what came with the program. Main thread only.
/// </summary>
public sealed partial class ContentStore(string folder, Uri? address = null, BundleProvider? provider = null) : IDisposable
{
    private const int DownloadsAtOnce = 4;

    private readonly BundleProvider _provider = provider ?? new BundleProvider();
    private readonly SemaphoreSlim _slots = new(DownloadsAtOnce);
    private readonly Dictionary<string, Task> _fetching = [];
    private ContentIndex _index = new(Catalogue.Empty);
    private byte[] _catalogue = [];
    private (byte[] Catalogue, ContentIndex Index)? _update;

    /// <summary>The bundles on the device.</summary>
    public BundleCache Cache { get; } = new(Path.Combine(folder, "bundles"));

    /// <summary>Whether bundles can be fetched again when they are missing.</summary>
    public bool HasServer => address != null;

    /// <summary>All keys and labels of the catalogue.</summary>
    public IReadOnlyCollection<string> Keys => _index.Keys;

    /// <summary>All bundles of the catalogue.</summary>
    public IEnumerable<Bundle> Bundles => _index.Bundles;

    private string CataloguePath => Path.Combine(folder, Catalogue.FileName);

    /// <summary>Reads the catalogue: the one on the device, or the server's when there is none yet. False: neither has one.</summary>
    public async Task<bool> Open(CancellationToken cancellation = default)
    {
        try
        {
            if (File.Exists(CataloguePath))
            {
                byte[] stored = await File.ReadAllBytesAsync(CataloguePath, cancellation);
                (_catalogue, _index) = (stored, await Read(stored));
                return true;
            }
        }
        catch (Exception error) when (HasServer && error is IOException or JsonException)
        {
            Log.Warning($"[Content] The stored catalogue is damaged and is fetched again: {error.Message}");
        }

        bool found = await FindUpdate(cancellation);
        Update();
        return found;
    }

    /// <summary>Asks the server for its catalogue and says whether it is another one.</summary>
    public async Task<bool> FindUpdate(CancellationToken cancellation = default)
    {
        if (address == null)
            return false;
        byte[] offered = await _provider.Read(new Uri(address, Catalogue.FileName), cancellation);
        if (offered.AsSpan().SequenceEqual(_catalogue))
            return false;
        _update = (offered, await Read(offered));
        return true;
    }

    /// <summary>Goes on with the catalogue that <see cref="FindUpdate"/> found.</summary>
    public void Update()
    {
        if (_update is not { } update)
            return;
        _update = null;
        (_catalogue, _index) = update;
        SafeFile.Write(CataloguePath, _catalogue);
    }

    /// <summary>The asset with a key, or all assets with a label.</summary>
    public IReadOnlyList<Asset> Find(string key) => _index.Find(key);

    public Bundle? BundleOf(Asset asset) => _index.BundleOf(asset);

    /// <summary>Whether a key can be loaded without the server. Of a bundle that nobody has asked about yet, that isn't known.</summary>
    public bool Has(string key) => _index.BundlesOf([key]).TrueForAll(Cache.Has);

    /// <summary>The bundles that these keys and labels, and all that they need, still lack on this device.</summary>
    /// <param name="progress">Hears which share of the bundles has a known size; a server may have to make some of them first.</param>
    public async Task<List<Bundle>> Missing(IEnumerable<string> keys, Action<double>? progress = null, CancellationToken cancellation = default)
    {
        List<Bundle> needed = _index.BundlesOf(keys);
        int known = 0;
        Bundle[] complete = await Task.WhenAll(needed.Select(async bundle =>
        {
            Bundle record = bundle.Sha256 == "" ? await Complete(bundle, cancellation) : bundle;
            progress?.Invoke((double)++known / needed.Count);
            return record;
        }));
        return [.. complete.Where(bundle => !Cache.Has(bundle))];
    }

    /// <summary>Fetches bundles, several at once. One that is on its way or on the device already is not fetched twice.</summary>
    public ContentDownload Download(IReadOnlyList<Bundle> bundles, CancellationToken cancellation = default) =>
        new(bundles, (bundle, progress) => Fetch(bundle, progress, cancellation));

    /// <summary>Thousands of keys take longer to read than a frame.</summary>
    private static Task<ContentIndex> Read(byte[] catalogue) => Task.Run(() => new ContentIndex(Catalogue.Read(catalogue)));

    /// <summary>Learns size and hash of a bundle that the server builds on demand.</summary>
    private async Task<Bundle> Complete(Bundle bundle, CancellationToken cancellation)
    {
        Bundle complete = Bundle.Read(await _provider.Read(AddressOf(bundle.RecordFile), cancellation, isMade: true));
        if (complete.Name != bundle.Name || complete.Sha256 == "" || !BundleCache.IsSafe(complete))
            throw new InvalidDataException($"The server gave no proper record of the bundle {bundle.Name}.");
        _index.Complete(complete);
        return complete;
    }

    private async Task Fetch(Bundle bundle, Action<long> progress, CancellationToken cancellation)
    {
        string path = Cache.PathOf(bundle);
        if (!_fetching.TryGetValue(path, out Task? fetching))
            _fetching[path] = fetching = Cache.Has(bundle) ? Task.CompletedTask : FetchNext(bundle, path, progress, cancellation);
        try
        {
            await fetching;
        }
        finally
        {
            _fetching.Remove(path);
        }

        progress(bundle.Size);
    }

    private async Task FetchNext(Bundle bundle, string path, Action<long> progress, CancellationToken cancellation)
    {
        await _slots.WaitAsync(cancellation);
        try
        {
            await Task.Run(() => _provider.Download(bundle, AddressOf(bundle.File), path, progress, cancellation), cancellation);
        }
        finally
        {
            _slots.Release();
        }
    }

    private Uri AddressOf(string file) =>
        new(address ?? throw new InvalidOperationException($"{file} did not come with the program."), "bundles/" + Uri.EscapeDataString(file));
}

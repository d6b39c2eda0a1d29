namespace Solvira.Core.Utils;

/// <summary>How far a download is.</summary>
public readonly record struct DownloadStatus(long TotalBytes, long DownloadedBytes, bool IsDone, float Percent);

public delegate void ProgressFunc(DownloadStatus status);

/// <summary>
/// The game's door to its content: which keys there are, what they still weigh, downloads, and assets that stay loaded
/// as long as the program. No load throws; what cannot be had is null, and the log says why.
/// </summary>
public static class AddressablesUtil
{
    /// <summary>Raise it to make every device drop its bundles once.</summary>
    public const int BundleCacheGeneration = 1;

    public const string BundleCacheGenerationKey = "BundleCacheGeneration";

    private const string CleanBundleCache = "CleanBundleCache";
    private const double Megabyte = 1 << 20;

    private static readonly Dictionary<string, object> CachedResourceMap = [];
    private static readonly Dictionary<object, string> CachedResourceAddressMap = new(ReferenceEqualityComparer.Instance);
    private static readonly HashSet<string> DownloadingKeys = [];
    private static readonly HashSet<string> RunningChecker = [];
    private static ContentStore _store = new("content");

    public static event Action? OnInitialized;

    public static event Action? OnUnusedBundlesCleared;

    public static bool IsInitialized => Locator != null;

    /// <summary>The catalogue in use, or null until it was read.</summary>
    public static ContentStore? Locator { get; private set; }

    /// <summary>Says which server has the content, and where this device keeps it. The next step is <see cref="InitializeAsync"/>.</summary>
    public static void Connect(string folder, Uri? server, BundleProvider? provider = null)
    {
        ClearCache();
        _store.Dispose();
        Locator = null;
        _store = new ContentStore(folder, server, provider ?? new CrcRetryAssetBundleProvider()) { Templates = PrefabUtils.Templates };
    }

    public static async Task<bool> InitializeAsync()
    {
        if (IsInitialized)
            return true;
        ClearStaleBundleCache();
        Analytics.LogEvent("addressables_initialize_start");
        bool found = await _store.Open();
        Analytics.LogEvent("addressables_initialize_end");
        if (!found)
        {
            Analytics.LogEvent("addressables_initialize_failed");
            return false;
        }

        Locator = _store;
        OnInitialized?.Invoke();
        return true;
    }

    public static bool IsKeyExist(string? key)
    {
        if (string.IsNullOrEmpty(key))
            return false;
        if (CachedResourceMap.ContainsKey(key))
            return true;
        Analytics.LogEvent("addressables_check_key_existence");
        return Locator?.Find(key).Count > 0;
    }

    /// <summary>The bytes that these keys still have to download.</summary>
    public static async Task<long> GetDownloadSize(params IEnumerable<string> keys)
    {
        string[] open = [.. keys.Where(static key => IsKeyExist(key) && !CachedResourceMap.ContainsKey(key))];
        if (open.Length == 0)
            return 0;
        long size = (await _store.Missing(open)).Sum(bundle => bundle.Size);
        Logger.Log(FormattableString.Invariant($"Requested addressables size is {size / Megabyte:F2}MB. key: {string.Join(", ", open)}"));
        return size;
    }

    /// <summary>Brings a key's bundles to the device. A second request for a key on its way is refused.</summary>
    public static Task<bool> DownloadAsset(string key) => Download(key, null);

    public static void DownloadAsset(string key, ProgressFunc? progress, Action<bool>? onComplete) =>
        Answer(TryDownload(key, progress), onComplete).Forget();

    /// <summary>Brings all that several keys need to the device in one download, and loads nothing of it.</summary>
    public static async Task<bool> DownloadAssets(IEnumerable<string> keys)
    {
        try
        {
            await _store.Download(await _store.Missing(keys.Where(IsKeyExist))).Completion;
            return true;
        }
        catch (Exception error)
        {
            Log.Error("Requested download failed.", error);
            return false;
        }
    }

    /// <param name="share">How large a picture will be shown, as a share of its own size.</param>
    public static async Task<T?> LoadAsset<T>(string key, float share = 1) where T : class
    {
        if (!IsKeyExist(key))
            return null;
        if (CachedResourceMap.TryGetValue(key, out object? cached))
        {
            if (cached is not T)
                Logger.LogError($"Compare failed with cached resource. address: {key}, requestedType: {typeof(T).Name}");
            return cached as T;
        }

        try
        {
            T asset = await _store.Load<T>(key, share);
            if (CachedResourceMap.TryAdd(key, asset))
                CachedResourceAddressMap[asset] = key;
            return asset;
        }
        catch (Exception error)
        {
            Log.Error($"Addressables load failed. address: {key}, type: {typeof(T).Name}", error);
            return null;
        }
    }

    public static void LoadAsset<T>(string key, Action<T?>? onComplete) where T : class => Answer(LoadAsset<T>(key), onComplete).Forget();

    /// <summary>Loads only what the device already has.</summary>
    public static async Task<T?> LoadAssetWithoutDownload<T>(string key) where T : class =>
        await GetDownloadSize(key) == 0 ? await LoadAsset<T>(key) : null;

    /// <summary>Whether a key can be loaded at once, without a word to the server, which may still be making it.</summary>
    public static bool IsAtHand(string key) => IsKeyExist(key) && _store.Has(key);

    public static void LoadAssetWithoutDownload<T>(string key, Action<T?>? onComplete) where T : class =>
        Answer(LoadAssetWithoutDownload<T>(key), onComplete).Forget();

    /// <summary>Loads at once what the device already has.</summary>
    public static T? GetAssetWithoutDownload<T>(string key) where T : class
    {
        try
        {
            return IsKeyExist(key) ? _store.Get<T>(key) : null;
        }
        catch (Exception error) when (error is IOException or InvalidDataException)
        {
            return null;
        }
    }

    public static T? GetCachedAsset<T>(string key) where T : class => CachedResourceMap.GetValueOrDefault(key) as T;

    /// <summary>The key under which an asset was loaded, or an empty text.</summary>
    public static string GetAddress(object asset) => CachedResourceAddressMap.GetValueOrDefault(asset, "");

    /// <summary>Lets go of an asset that was needed for a moment only.</summary>
    public static void Release(object asset)
    {
        if (!CachedResourceAddressMap.Remove(asset, out string? key))
            return;
        CachedResourceMap.Remove(key);
        _store.Release(asset);
    }

    public static void ClearCache()
    {
        foreach (object asset in CachedResourceMap.Values)
            _store.Release(asset);
        CachedResourceMap.Clear();
        CachedResourceAddressMap.Clear();
    }

    /// <summary>Drops all bundles once after <see cref="BundleCacheGeneration"/> was raised.</summary>
    public static void ClearStaleBundleCache()
    {
        Preferences preferences = Stage.Current.Platform.Preferences;
        if (preferences.GetInt(BundleCacheGenerationKey) >= BundleCacheGeneration)
            return;
        try
        {
            if (_store.HasServer)
                _store.Cache.Clear();
            preferences.Set(BundleCacheGenerationKey, BundleCacheGeneration);
            preferences.Save();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"Failed to clear stale bundle cache. generation: {BundleCacheGeneration}", error);
        }
    }

    /// <summary>Frees the room of bundles that the catalogue does not list any more.</summary>
    public static async Task<bool> CleanUnusedBundlesAsync()
    {
        if (!RunningChecker.Add(CleanBundleCache))
            return false;
        try
        {
            Logger.Log("CleanUnusedBundlesAsync. path: " + _store.Cache.Folder);
            List<Bundle> used = [.. _store.Bundles];
            if (_store.HasServer)
                await Task.Run(() => _store.Cache.ClearUnused(used));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Logger.LogWarning("CleanBundleCache failed: " + error.Message);
            return false;
        }
        finally
        {
            RunningChecker.Remove(CleanBundleCache);
        }

        OnUnusedBundlesCleared?.Invoke();
        return true;
    }

    private static async Task Answer<T>(Task<T> work, Action<T>? onComplete)
    {
        T result = await work;
        onComplete?.Invoke(result);
    }

    private static async Task<bool> TryDownload(string key, ProgressFunc? progress)
    {
        try
        {
            return await Download(key, progress);
        }
        catch (Exception error)
        {
            Log.Error("Requested download failed. key: " + key, error);
            return false;
        }
    }

    private static async Task<bool> Download(string key, ProgressFunc? progress)
    {
        if (!IsKeyExist(key))
            return false;
        if (CachedResourceMap.ContainsKey(key))
        {
            Logger.Log("Requested download stopped. This key already downloaded. key: " + key);
            return true;
        }

        if (!DownloadingKeys.Add(key))
        {
            Logger.LogWarning("Can not request at same time. key: " + key);
            return false;
        }

        try
        {
            Logger.Log("Requested download addressables asset. key: " + key);
            ContentDownload download = _store.Download(await _store.Missing([key]));
            Logger.Log("Start download addressables asset. key: " + key);
            while (!download.IsDone)
            {
                progress?.Invoke(new(download.TotalBytes, download.DownloadedBytes, download.IsDone, download.Fraction));
                await Wait.Frame();
            }

            bool succeeded = download.Completion.IsCompletedSuccessfully;
            Logger.Log($"End download addressables asset. key: {key}, status: {(succeeded ? "Succeeded" : "Failed")}");
            if (!succeeded)
                Logger.LogWarning($"{key} is not on the device: {download.Completion.Exception?.InnerException?.Message}");
            return succeeded;
        }
        finally
        {
            DownloadingKeys.Remove(key);
        }
    }
}

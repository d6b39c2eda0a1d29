using System.Text.Json;

namespace Solvira.Title;

/// <summary>Finds out what content is new, and what of it this device still lacks.</summary>
public static class DownloadSizeChecker
{
    private const double Megabyte = 1e6;
    private const double Patience = 30;

    private static bool _catalogUpdating;

    /// <summary>
    /// Looks for newer content and goes on with it. However that ends, a <see cref="CatalogUpdateEndMessage"/> says so: without
    /// an answer, the game plays with the content that it knows.
    /// </summary>
    public static async Task UpdateCatalog()
    {
        if (_catalogUpdating)
        {
            Logger.LogWarning("Catalog update is already in progress.");
            return;
        }

        _catalogUpdating = true;
        try
        {
            await LookForUpdate();
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException or IOException or UnauthorizedAccessException or JsonException)
        {
            Analytics.LogEvent(error is OperationCanceledException ? "checkforcatalogupdates_timeout" : "check_catalog_updates_error");
            Logger.LogWarning("[DownloadSizeChecker] CheckForCatalogUpdates failed: " + error.Message);
        }
        finally
        {
            _catalogUpdating = false;
            DiContainer.Get<IMessageBus>()!.Fire<CatalogUpdateEndMessage>();
        }
    }

    /// <summary>The bundles that these keys and labels still need on this device, and their size in millions of bytes.</summary>
    public static async Task<(List<Bundle> Bundles, double Megabytes)> GetExactDownloadSizeAsync(IEnumerable<string> keys, Action<double> progress)
    {
        Analytics.LogEvent("load_resource_locations");
        List<Bundle> missing = await AddressablesUtil.Locator!.Missing(keys, progress);
        Analytics.LogEvent("query_exact_download_sizes");
        foreach (Bundle bundle in missing)
            Logger.Log(FormattableString.Invariant($"Bundle: {bundle.File}, {bundle.Size / Megabyte:F2} MB"));
        return (missing, missing.Sum(bundle => bundle.Size) / Megabyte);
    }

    private static async Task LookForUpdate()
    {
        if (AddressablesUtil.Locator is not { } content)
        {
            Analytics.LogEvent("check_catalog_updates_not_initialized");
            Logger.LogError("[DownloadSizeChecker] The content catalogue is not initialized.");
            return;
        }

        Analytics.LogEvent("check_catalog_updates");
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(Patience));
        bool isNew = await content.FindUpdate(patience.Token);
        Analytics.LogEvent("check_catalog_updates_end");
        if (!isNew)
            return;
        Analytics.LogEvent("update_catalogs");
        content.Update();
        Analytics.LogEvent("update_catalogs_end");
    }
}

using Solvira.Core;

namespace Solvira.Store;

/// <summary>What the store sells.</summary>
public interface IStoreConfigService
{
    IReadOnlyList<SpecialPackageItemConfigData> SpecialPackages { get; }
}

/// <inheritdoc cref="IStoreConfigService"/>
public sealed class StoreConfigService : IStoreConfigService, IInitializable
{
    private StoreListings? _config;

    public IReadOnlyList<SpecialPackageItemConfigData> SpecialPackages => _config?.SpecialPackages ?? [];

    public void Initialize()
    {
        Analytics.LogEvent("load_store_configs");
        _config = StoreListings.Load();
    }
}

using Solvira.ApiTypes.Purchase;

namespace Solvira.Store;

/// <summary>What the store sells.</summary>
public interface IStoreConfigService
{
    IReadOnlyList<SpecialPackageItemConfigData> SpecialPackages { get; }

    /// <summary>Diamonds for what the game itself hands over: energy, or another order.</summary>
    int PriceOf(DiamondSpendType type);

    /// <summary>Diamonds for more time to merge by itself.</summary>
    int AutoMergeChargePrice { get; }

    /// <summary>How much time that is.</summary>
    int AutoMergeChargeSeconds { get; }

    /// <summary>Diamonds for a film of a picture.</summary>
    int VideoConversionPrice { get; }
}

/// <inheritdoc cref="IStoreConfigService"/>
public sealed class StoreConfigService : IStoreConfigService, IInitializable
{
    private StoreListings? _config;

    public IReadOnlyList<SpecialPackageItemConfigData> SpecialPackages => _config?.SpecialPackages ?? [];

    public int AutoMergeChargePrice => _config!.AutoMergeChargePrice;

    public int AutoMergeChargeSeconds => _config!.AutoMergeChargeSeconds;

    public int VideoConversionPrice => _config!.VideoConversionPrice;

    public int PriceOf(DiamondSpendType type) => _config!.DiamondPrices[type];

    public void Initialize()
    {
        Analytics.LogEvent("load_store_configs");
        _config = StoreListings.Load();
    }
}

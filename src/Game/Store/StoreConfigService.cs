using Solvira.ApiTypes.Purchase;
using Solvira.Core.Rewards.Common;

namespace Solvira.Store;

/// <summary>What the store sells. The lists stay the same as long as the game runs.</summary>
public interface IStoreConfigService
{
    IReadOnlyList<StoreListing> CoinItems { get; }

    IReadOnlyList<StoreListing> DiamondItems { get; }

    IReadOnlyList<TodaySpecialItemConfigData> TodaySpecialItems { get; }

    IReadOnlyList<LimitedOfferItemConfigData> LimitedOfferItems { get; }

    IReadOnlyList<StoreListing> DialogueTicketItems { get; }

    IReadOnlyList<SpecialPackageItemConfigData> SpecialPackages { get; }

    float DiamondsPerCoin { get; }

    float DiamondsPerDialogueTicket { get; }

    /// <summary>Diamonds for what the game itself hands over: energy, or another order.</summary>
    int PriceOf(DiamondSpendType type);

    /// <summary>Diamonds for more time to merge by itself.</summary>
    int AutoMergeChargePrice { get; }

    /// <summary>How much time that is.</summary>
    int AutoMergeChargeSeconds { get; }

    /// <summary>Diamonds for a film of a picture.</summary>
    int VideoConversionPrice { get; }

    /// <summary>Diamonds for a report on a conversation.</summary>
    int DialogueReportPrice { get; }
}

/// <inheritdoc cref="IStoreConfigService"/>
public sealed class StoreConfigService : IStoreConfigService, IInitializable
{
    private readonly StoreListings _config = StoreListings.Load();

    public IReadOnlyList<StoreListing> CoinItems => _config.CoinItems;

    public IReadOnlyList<StoreListing> DiamondItems => _config.DiamondItems;

    public IReadOnlyList<TodaySpecialItemConfigData> TodaySpecialItems =>
        field ??= [.. _config.TodaySpecialItems.Select(static deal => new TodaySpecialItemConfigData(
            Enum.Parse<RewardType>(deal.RewardType), Find(deal.Element), deal.Icon, deal.DiamondPrice, deal.AmountStack, PaymentMethod.Diamond))];

    public IReadOnlyList<LimitedOfferItemConfigData> LimitedOfferItems =>
        field ??= [.. _config.LimitedOfferItems.Select(static offer => new LimitedOfferItemConfigData(Find(offer.Element)!, offer.MaxAmount, offer.Price, offer.PaymentMethod))];

    public IReadOnlyList<StoreListing> DialogueTicketItems => _config.DialogueTicketItems;

    public IReadOnlyList<SpecialPackageItemConfigData> SpecialPackages => _config.SpecialPackages;

    public float DiamondsPerCoin => _config.DiamondsPerCoin;

    public float DiamondsPerDialogueTicket => _config.DiamondsPerDialogueTicket;

    public int PriceOf(DiamondSpendType type) => _config.DiamondPrices[type];

    public int AutoMergeChargePrice => _config.AutoMergeChargePrice;

    public int AutoMergeChargeSeconds => _config.AutoMergeChargeSeconds;

    public int VideoConversionPrice => _config.VideoConversionPrice;

    public int DialogueReportPrice => _config.DialogueReportPrice;

    public void Initialize() => Analytics.LogEvent("load_store_configs");

    private static ElementConfig? Find(string? element) => DiContainer.Get<IConfigsService>()!.GetConfigWithName(element);
}

/// <summary>A merge item that limited offers may sell.</summary>
/// <param name="MaxAmount">How many one offer has.</param>
/// <param name="Price">In the currency that <paramref name="PaymentMethod"/> names.</param>
public sealed record LimitedOfferItemConfigData(ElementConfig ElementConfig, int MaxAmount, int Price, PaymentMethod PaymentMethod)
{
    public string Id => ElementConfig.Id;
}

/// <summary>A deal of the day.</summary>
/// <param name="ElementConfig">The merge item, if it gives one.</param>
/// <param name="DiamondPrice">For each purchase.</param>
/// <param name="AmountStack">What the purchases give, one after the other.</param>
public sealed record TodaySpecialItemConfigData(
    RewardType RewardType, ElementConfig? ElementConfig, string Icon, int DiamondPrice, IReadOnlyList<int> AmountStack, PaymentMethod PaymentMethod)
{
    private const string DiamondDeal = "solvira.today_special.diamonds";

    public string Id => RewardType switch
    {
        RewardType.ElementReward => ElementId,
        RewardType.DiamondReward => DiamondDeal,
        _ => RewardType.ToString(),
    };

    public string ElementId => ElementConfig?.Id ?? "";
}

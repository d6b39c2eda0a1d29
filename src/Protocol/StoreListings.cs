using Solvira.ApiTypes.Purchase;
using Solvira.Protocol;

namespace Solvira.Store;

/// <summary>How something in the store is paid for.</summary>
public enum PaymentMethod
{
    Free = 0,
    WatchAd = 1,
    Coin = 2,
    Diamond = 3,

    /// <summary>Earned, not bought.</summary>
    Reward = 5,
}

/// <summary>What the store sells and for how much: content/store/store.json, read by the game to show it and by the server to charge it.</summary>
public sealed record StoreListings
{
    public required float DiamondsPerCoin { get; init; }

    public required float DiamondsPerDialogueTicket { get; init; }

    public required IReadOnlyList<StoreListing> CoinItems { get; init; }

    public required IReadOnlyList<StoreListing> DialogueTicketItems { get; init; }

    public required IReadOnlyList<StoreListing> DiamondItems { get; init; }

    public required IReadOnlyList<TodaySpecialListing> TodaySpecialItems { get; init; }

    public required IReadOnlyList<LimitedOfferListing> LimitedOfferItems { get; init; }

    public required IReadOnlyList<SpecialPackageItemConfigData> SpecialPackages { get; init; }

    public required IReadOnlyDictionary<DiamondSpendType, int> DiamondPrices { get; init; }

    public required int AutoMergeChargePrice { get; init; }

    /// <summary>What that pays for, or an ad in its place.</summary>
    public required int AutoMergeChargeSeconds { get; init; }

    public required int DialogueReportPrice { get; init; }

    public required int VideoConversionPrice { get; init; }

    public static StoreListings Load() => ListingFile.Load<StoreListings>("store.json");

    /// <summary>What an amount costs in diamonds; parts of a diamond are the player's.</summary>
    public static int DiamondPrice(int amount, float unitPrice) => (int)(amount * unitPrice);
}

/// <summary>An amount of coins, tickets or diamonds.</summary>
/// <param name="Id">Dot-separated; the second part says what it is.</param>
/// <param name="BonusRate">Percent that the shop window boasts of.</param>
public sealed record StoreListing(string Id, int Amount, PaymentMethod PaymentMethod, string Icon, float BonusRate = 0);

/// <summary>A deal of the day: each purchase hands out the next amount.</summary>
/// <param name="RewardType">The name of what it gives, "CoinReward" for example.</param>
/// <param name="Element">The name of the merge item, if it gives one.</param>
public sealed record TodaySpecialListing(string RewardType, int DiamondPrice, IReadOnlyList<int> AmountStack, string Icon, string? Element = null);

/// <summary>A merge item that limited offers always hold.</summary>
/// <param name="Element">The item's name.</param>
public sealed record LimitedOfferListing(string Element, int MaxAmount, int Price, PaymentMethod PaymentMethod);

/// <summary>What a special package holds.</summary>
public sealed record SpecialPackageItemConfigData(
    string Id, string ProductId, int Energy, int Coin, int Diamond, int DialogueTicket, int ValueMultiplier, IReadOnlyList<string> ElementIds);

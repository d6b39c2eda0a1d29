/*
 * Buys coins from the server and keeps the times at which each way of paying is open again.
 * LoadCoinCooltime fills the cooltimes and fires CoinCooltimeLoaded, upon which the store items
 * read GetCoinCooltime anew. PurchaseCoin sends through Purchases, shows the outcome, and lets the
 * closing of that message start the refresh.
 */
using Solvira.ApiTypes.Purchase;
using Solvira.Core.Notifications;
using Solvira.Core.UserData;
using Solvira.Net;

namespace Solvira.Store;

/// <summary>Coins from the store, and how long one waits for the free ones.</summary>
public interface ICoinPurchaseService
{
    Task LoadCoinCooltime();

    /// <summary>Seconds to wait; none or less when they can be had now.</summary>
    long GetCoinCooltime(PaymentMethod type);

    /// <summary>Has the server grant coins, tells the player, and answers whether it did.</summary>
    Task<bool> PurchaseCoin(PaymentMethod type, string productId, int amount);
}

/// <inheritdoc cref="ICoinPurchaseService"/>
public sealed class CoinPurchaseService : ICoinPurchaseService
{
    private readonly Cooltimes _cooltimes = new();

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    [Introduce]
    private IUserResourceService UserResourceService { get; set; } = null!;

    [Introduce]
    private INotificationsManager NotificationsManager { get; set; } = null!;

    public async Task LoadCoinCooltime()
    {
        CoinCooltimeResponse? answer = await ApiRepository.GetCoinCooltime();
        // No answer counts as an empty list, which clears the old times, so GetCoinCooltime then
        // gives -1. This comes before the message below, whose listeners read the new times at
        // once.
        _cooltimes.Set((answer?.entries ?? []).Select(static entry => (entry.paid_by, entry.next_available)));
        if (_cooltimes.Of(PaymentMethod.Free) is { } free)
            NotificationsManager.SetupFreeCoinCooltimeNotification(free);
        MessageBus.Fire<CoinCooltimeLoaded>();
    }

    /// <summary>
    /// Fractions are cut off: 0.9 seconds left gives 0, and a time 5 seconds past gives -5.
    /// </summary>
    public long GetCoinCooltime(PaymentMethod type) => _cooltimes.SecondsOf(type);

    public async Task<bool> PurchaseCoin(PaymentMethod type, string productId, int amount)
    {
        Purchases.Report("coin", type);
        var body = new CoinPurchaseRequest { method = type.ToString(), product_id = productId, amount = amount };
        // A failed request gives a null status, which counts as not granted.
        bool isGranted = await Purchases.Send("Coin", body, async () => (await ApiRepository.PurchaseCoin(body))?.status) == Purchases.Success;
        // Free coins and adverts have a cooltime to reload; other payments change only balances.
        // The steps run in this order, and a failed request in the first skips the second.
        Func<Task>[] refresh = type is PaymentMethod.Free or PaymentMethod.WatchAd
            ? [LoadCoinCooltime, UserResourceService.FetchUserResources]
            : [UserResourceService.FetchUserResources];
        await Purchases.Tell(isGranted ? StoreUIKeys.PurchaseSuccess : StoreUIKeys.FailedToPurchaseCoins, "Coin cooltime or user resources", refresh);
        return isGranted;
    }
}

/*
 * Shows the store's coins, dialogue tickets and diamonds as cards, and passes a purchase on to the
 * service of its currency. CurrencySection hands each item a listing through SetItemData, and the
 * item shows its cooltime then and again whenever its service reports loaded cooltimes. An
 * ordinary purchase runs through PurchaseItem, while an advert's reward for tickets or diamonds
 * arrives through the claim made by ClaimOf. Both ways end in StoreItemPurchasedMessage.
 */
using Solvira.ApiTypes.Purchase;

namespace Solvira.Store;

/// <summary>An amount of a currency. What is free, or paid with an advert, can be had again after a while.</summary>
public abstract class CurrencyStoreItem : BaseStoreItem
{
    /// <summary>Something new appears a moment after an advert has gone.</summary>
    protected const float AfterAdvert = .3f;

    private readonly Subscriptions _heard = new(MessageBus);

    /// <summary>Seconds to wait.</summary>
    protected abstract long Cooltime { get; }

    /// <summary>
    /// Derived items subscribe through this in Created; Destroyed clears it for them, so they need
    /// no clean-up of their own.
    /// </summary>
    protected Subscriptions Heard => _heard;

    protected static IStoreConfigService ConfigService => DiContainer.Get<IStoreConfigService>()!;

    public void SetItemData(StoreListing listing)
    {
        // Comes before ShowCooltime, because the derived Cooltime looks up the wait by the item's
        // payment method.
        SetItemData(listing.Id, listing.Amount, listing.PaymentMethod);
        Card.ShowPicture(listing.Icon);
        SetBonusRateText(listing.BonusRate);
        ShowCooltime();
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        _heard.Clear();
    }

    protected void ShowCooltime() => SetCooltime(Cooltime);

    /// <summary>Answers whether the player got it.</summary>
    protected abstract Task<bool> Purchase(PaymentMethod paymentMethod, string itemId, int amount);

    protected sealed override async Task PurchaseItem(PaymentMethod paymentMethod, string itemId, int amount)
    {
        // A refusal fires nothing here; telling the player of it is left to the service behind
        // Purchase.
        if (await Purchase(paymentMethod, itemId, amount))
            MessageBus.Fire<StoreItemPurchasedMessage>();
    }

    /// <param name="apply">Takes over the balance that the server answers.</param>
    protected static RewardedAdClaim ClaimOf(string reward, Action<RewardedAdClaimResponse> apply) => new()
    {
        Reward = reward,
        OnClaimed = async answer =>
        {
            await Wait.Frame();
            // The balance is set before the message goes out, so whoever hears it already reads
            // the new number.
            apply(answer);
            MessageBus.Fire<StoreItemPurchasedMessage>();
        },
    };
}

/// <summary>
/// Coins follow the common path: unlike the other two currencies, they override neither the advert
/// claim nor OnAdClosed.
/// </summary>
public sealed class CoinStoreItem : CurrencyStoreItem, ITemplate
{
    protected override float UnitDiamondPrice => ConfigService.DiamondsPerCoin;

    protected override long Cooltime => Service.GetCoinCooltime(PaymentMethod);

    private static ICoinPurchaseService Service => DiContainerStore.Get<ICoinPurchaseService>()!;

    public static Node Build()
    {
        var item = new CoinStoreItem();
        return item.Card.Build(item);
    }

    protected override void Created() => Heard.Add<CoinCooltimeLoaded>(_ => ShowCooltime());

    protected override Task<bool> Purchase(PaymentMethod paymentMethod, string itemId, int amount) => Service.PurchaseCoin(paymentMethod, itemId, amount);
}

/// <summary>
/// PurchaseDialogueTicket stays silent after a successful advert purchase, so the success message
/// comes from OnAdClosed instead.
/// </summary>
public sealed class DialogueTicketStoreItem : CurrencyStoreItem, ITemplate
{
    protected override float UnitDiamondPrice => ConfigService.DiamondsPerDialogueTicket;

    protected override long Cooltime => Service.GetDialogueTicketCooltime(PaymentMethod);

    private static IDialogueTicketPurchaseService Service => DiContainerStore.Get<IDialogueTicketPurchaseService>()!;

    public static Node Build()
    {
        var item = new DialogueTicketStoreItem();
        return item.Card.Build(item);
    }

    protected override void Created() => Heard.Add<DialogueTicketCooltimeLoaded>(_ => ShowCooltime());

    protected override Task<bool> Purchase(PaymentMethod paymentMethod, string itemId, int amount) => Service.PurchaseDialogueTicket(paymentMethod, itemId, amount);

    /// <summary>
    /// The answer carries the whole balance, which replaces the old one: with 7 tickets and an
    /// answer of 10, the player has 10, not 17.
    /// </summary>
    protected override RewardedAdClaim CreateRewardedAdClaim() =>
        ClaimOf(RewardedAdClaim.DialogueTicket, static answer => Service.ApplyRewardedAdDialogueTicket(answer.dialogue_ticket));

    protected override async Task OnAdClosed()
    {
        await Wait.RealSeconds(AfterAdvert);
        // Closing this popup reloads the ticket cooltime and then the balances, and the loaded
        // cooltime updates the card.
        await Service.ShowPurchaseStatusPopup(Purchases.Success);
    }
}

/// <summary>
/// Only WatchAd has a wait here; for other payment methods the service gives -1 as cooltime and
/// refuses the purchase, so no purchase message is fired.
/// </summary>
public sealed class DiamondStoreItem : CurrencyStoreItem, ITemplate
{
    protected override long Cooltime => Service.GetDiamondCooltime(PaymentMethod);

    private static IDiamondPurchaseService Service => DiContainerStore.Get<IDiamondPurchaseService>()!;

    public static Node Build()
    {
        var item = new DiamondStoreItem();
        return item.Card.Build(item);
    }

    protected override void Created() => Heard.Add<DiamondCooltimeLoaded>(_ => ShowCooltime());

    protected override Task<bool> Purchase(PaymentMethod paymentMethod, string itemId, int amount) => Service.PurchaseDiamond(paymentMethod, itemId, amount);

    protected override RewardedAdClaim CreateRewardedAdClaim() =>
        ClaimOf(RewardedAdClaim.Diamond, static answer => Service.ApplyRewardedAdDiamond(answer.diamond));

    protected override async Task OnAdClosed()
    {
        await Wait.RealSeconds(AfterAdvert);
        // Only the cooltime is reloaded, since the claim has already set the diamond balance from
        // the server's answer.
        await Purchases.Tell(StoreUIKeys.PurchaseSuccess, "Diamond cooltime", Service.LoadDiamondCooltime);
    }
}

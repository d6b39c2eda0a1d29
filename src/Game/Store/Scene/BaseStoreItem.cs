using Solvira.Core.UserData;
using Solvira.UI;
using Solvira.UI.Popups;

namespace Solvira.Store;

/// <summary>
/// A card of the store. It shows what something costs, or how long one waits for it, and a tap leads to what its price asks
/// for: a question, an advert, or nothing at all. What the player gets is the business of each kind of card.
/// </summary>
public abstract class BaseStoreItem : Component
{
    private const float TapRest = 1;

    private readonly Countdown _cooltime;
    private string _itemId = "";
    private bool _isAvailable = true;
    private bool _isOnItemTapEventRunning;

    protected BaseStoreItem()
    {
        Card = new(() => OnItemTap().Forget());
        _cooltime = new(Card.ShowWait, SetPriceText);
    }

    /// <summary>Coins for one piece. Without a price it is sold out.</summary>
    protected virtual float UnitCoinPrice => 1;

    /// <summary>Diamonds for one piece. Without a price it is sold out.</summary>
    protected virtual float UnitDiamondPrice => 1;

    /// <summary>Why it can't be had now.</summary>
    protected virtual string MessageKeyIfNotAvailable => StoreUIKeys.PurchaseCooltimeNotReady;

    internal StoreCard Card { get; }

    protected int Amount { get; private set; }

    protected PaymentMethod PaymentMethod { get; private set; }

    protected static IWindowUtils WindowUtils => DiContainer.Get<IWindowUtils>()!;

    protected static IWindowSystem WindowSystem => DiContainer.Get<IWindowSystem>()!;

    protected static IMessageBus MessageBus => DiContainer.Get<IMessageBus>()!;

    protected static UserResourceModel Resources => DiContainer.Get<UserResourceModel>()!;

    protected static string SoldoutLabel => Text(StoreUIKeys.Soldout);

    /// <summary>What stands for the reward in statistics and at the server: the second part of the id.</summary>
    private string Reward => _itemId.Split('.')[1];

    /// <summary>Gives what the player paid for, or has the server give it.</summary>
    protected abstract Task PurchaseItem(PaymentMethod paymentMethod, string itemId, int amount);

    /// <summary>The player is back from the advert, or the ticket is spent.</summary>
    protected virtual Task OnAdClosed() => Wait.Frame();

    /// <summary>What the server gives for an advert, if it does.</summary>
    protected virtual RewardedAdClaim? CreateRewardedAdClaim() => null;

    protected override void Destroyed() => _cooltime.Cancel();

    protected static string Text(string key) => LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.StoreUI, key);

    protected void SetItemData(string itemId, int amount, PaymentMethod paymentMethod)
    {
        (_itemId, PaymentMethod) = (Node.Name = itemId, paymentMethod);
        SetItemAmount(amount);
    }

    protected virtual void SetItemAmount(int amount)
    {
        Amount = amount;
        Card.ShowName($"{amount:N0}");
    }

    protected void SetBonusRateText(float rate) => Card.ShowBonus(rate);

    /// <param name="seconds">Until it can be had; none when it can be had now.</param>
    public void SetCooltime(long seconds)
    {
        _isAvailable = seconds < 1;
        _cooltime.Start(seconds);
    }

    protected void SetPriceText()
    {
        _isAvailable = true;
        switch (PaymentMethod)
        {
            case PaymentMethod.Free:
                Card.ShowPrice(null, Text(StoreUIKeys.Free));
                break;
            case PaymentMethod.WatchAd:
                Card.ShowPrice(AdvertOffer.PriceSign, AdvertOffer.Price);
                break;
            case PaymentMethod.Coin:
                ShowPrice(Sign.Coin, UnitCoinPrice);
                break;
            case PaymentMethod.Diamond:
                ShowPrice(Sign.Diamond, UnitDiamondPrice);
                break;
        }
    }

    private void ShowPrice(Sign currency, float unitPrice)
    {
        if (unitPrice > 0)
            Card.ShowPrice(currency, $"{PriceOf(unitPrice):N0}");
        else
            Card.ShowSoldOut(SoldoutLabel);
    }

    /// <summary>The whole price. Parts of a coin or a diamond are the player's, but not those that come from dividing.</summary>
    private int PriceOf(float unitPrice) => (int)(unitPrice * Amount + .001f);

    private async Task OnItemTap()
    {
        if (_isOnItemTapEventRunning || SceneLoader.IsLoading)
            return;
        _isOnItemTapEventRunning = true;
        try
        {
            await Offer();
            await Wait.Seconds(TapRest, Lifetime);
        }
        finally
        {
            _isOnItemTapEventRunning = false;
        }
    }

    private Task Offer()
    {
        if (!_isAvailable)
            return WindowUtils.OpenMessagePopupWindowWithKey(MessageKeyIfNotAvailable, LOCALIZATION_DATA_TABLE.StoreUI);
        switch (PaymentMethod)
        {
            case PaymentMethod.Diamond:
                return Ask(Sign.Diamond, PriceOf(UnitDiamondPrice), Resources.Diamond.Value, StoreUIKeys.UseDiamondToPurchaseItem, HomeUIKeys.NotEnoughDiamonds);
            case PaymentMethod.Coin:
                return Ask(Sign.Coin, PriceOf(UnitCoinPrice), Resources.Coin.Value, StoreUIKeys.UseCoinToPurchaseItem, HomeUIKeys.NotEnoughCoins);
            case PaymentMethod.WatchAd:
                new AdvertOffer(Reward, () => PurchaseItem(PaymentMethod.WatchAd, _itemId, Amount))
                {
                    Closed = OnAdClosed,
                    Claim = CreateRewardedAdClaim,
                    Report = ($"{Reward}_by_rewarded_ad", [new("item_id", _itemId), new("amount", Amount)]),
                }.Ask();
                return Task.CompletedTask;
            default:
                return PurchaseItem(PaymentMethod, _itemId, Amount);
        }
    }

    private Task Ask(Sign currency, int price, int balance, string question, string notEnough)
    {
        if (price <= 0)
            return PurchaseItem(PaymentMethod, _itemId, Amount);
        if (price > balance)
            return WindowUtils.OpenMessagePopupWindowWithKey(notEnough, LOCALIZATION_DATA_TABLE.HomeUI);
        return WindowSystem.Open(new ConfirmPopupArgs
        {
            DataTable = LOCALIZATION_DATA_TABLE.StoreUI,
            StringKey = question,
            ConfirmIcon = currency,
            ConfirmIconAmount = price,
            OnConfirm = () => PurchaseItem(PaymentMethod, _itemId, Amount).Forget(),
        });
    }
}

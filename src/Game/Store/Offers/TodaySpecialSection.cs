/*
 * Shows the deals of the day as a row of cards and counts down to local midnight, when the section
 * has the service load the next deals and fills the cards again. Each card holds its own list of
 * the amounts still to come, and the first entry decides what is sold, its unit price and its
 * bonus. A purchase goes through the service, which pays, tells the player and updates its record;
 * only then does the card move on to its next amount.
 */
using Solvira.Core.Rewards.Common;
using Solvira.UI;

namespace Solvira.Store;

/// <summary>A row of deals, with the time until midnight, when others take their place. The first purchase of each is the best.</summary>
public sealed class TodaySpecialSection : BaseStoreSection
{
    private readonly Label _timerText = new();
    private DateTime _midnight;
    private long _left;

    protected override int NoRows => 1;

    private static ITodaySpecialService Service => DiContainerStore.Get<ITodaySpecialService>()!;

    public static Node Build()
    {
        var section = new TodaySpecialSection();
        return section.Build(StoreUIKeys.TodaySpecial, Kit.Timer(section._timerText));
    }

    protected override void Created()
    {
        base.Created();
        _midnight = Stage.Clock.Now.Date.AddDays(1);
    }

    protected override void Update()
    {
        long left = (long)Math.Ceiling((_midnight - Stage.Clock.Now).TotalSeconds);
        // Update runs far more often than the seconds change, so the text is set only when the
        // rounded-up number does. With 0.4 seconds to go it still shows 1, and 0 comes no earlier
        // than midnight.
        if (left == _left)
            return;
        _left = left;
        if (left > 0)
        {
            _timerText.Text = TimeExtensions.FormatTime(left);
            return;
        }

        // Moved on before the renewal starts, or the following updates would still see a midnight
        // that is past. It is counted from the present day, so it is right even after a pause of
        // several days.
        _midnight = Stage.Clock.Now.Date.AddDays(1);
        Renew().Forget();
    }

    protected override void CreateStoreItems()
    {
        // Without data the cards stay as they are.
        if (Service.TodaySpecialData?.Items is not { } deals)
            return;
        int count = 0;
        foreach (TodaySpecialItemData deal in deals.Take(MostItems))
            GetOrCreateItem<TodaySpecialStoreItem>(count++).SetItemData(Service.FindItemConfig(deal), deal.RemainingAmounts);
        RemoveItemsFrom(count);
    }

    private async Task Renew()
    {
        await Service.LoadTodaySpecial();
        // The section may have gone while the service was loading. If the request failed, the
        // service still has its former deals, and those are drawn again.
        if (IsAlive)
            CreateStoreItems();
    }
}

/// <summary>A deal of the day: each purchase gives the next amount for the same price.</summary>
public sealed class TodaySpecialStoreItem : BaseStoreItem, ITemplate
{
    /// <summary>
    /// A copy of the service's list, so taking an amount off here doesn't touch its record. Empty
    /// means sold out, and then the last entry of the config's AmountStack is shown, which
    /// therefore must have one.
    /// </summary>
    private List<int> _remainingAmounts = [];
    private TodaySpecialItemConfigData _config = null!;

    public bool IsSoldOut => _remainingAmounts.Count == 0;

    /// <summary>So that the next amount costs what the deal costs.</summary>
    public float UnitPrice => IsSoldOut ? -1 : (float)_config.DiamondPrice / _remainingAmounts[0];

    protected override float UnitCoinPrice => UnitPrice;

    protected override float UnitDiamondPrice => UnitPrice;

    protected override string MessageKeyIfNotAvailable => StoreUIKeys.ItemSoldOut;

    private static ITodaySpecialService Service => DiContainerStore.Get<ITodaySpecialService>()!;

    /// <summary>What the next purchase gives, or the last one gave.</summary>
    private int Next => _remainingAmounts.FirstOrDefault(_config.AmountStack[^1]);

    public static Node Build()
    {
        var item = new TodaySpecialStoreItem();
        return item.Card.Build(item);
    }

    public void SetItemData(TodaySpecialItemConfigData config, IReadOnlyList<int> remainingAmounts)
    {
        (_config, _remainingAmounts) = (config, [.. remainingAmounts]);
        SetItemData(config.Id, Next, config.PaymentMethod);
        Card.ShowPicture(config.Icon);
        ShowNext();
    }

    /// <summary>How much more than usual the next amount is, in percent.</summary>
    public float ComputeBonusRate(TodaySpecialItemConfigData config)
    {
        if (IsSoldOut)
            return 0;
        // 12,000 coins give (1.2 - 1) * 100 = 20, and 150 energy gives 50. Amounts below 10,000
        // coins or 100 energy give a negative rate.
        return config.RewardType switch
        {
            RewardType.CoinReward => (_remainingAmounts[0] / 10000f - 1) * 100,
            RewardType.EnergyReward => (_remainingAmounts[0] / 100f - 1) * 100,
            RewardType.DiamondReward => 10,
            _ => 0,
        };
    }

    /// <summary>
    /// Sells the first remaining amount, whatever amount is passed in, and takes only diamonds.
    /// </summary>
    protected override async Task PurchaseItem(PaymentMethod paymentMethod, string itemId, int amount)
    {
        if (IsSoldOut)
        {
            await WindowUtils.OpenMessagePopupWindowWithKey(StoreUIKeys.ItemSoldOut, LOCALIZATION_DATA_TABLE.StoreUI);
            return;
        }

        if (paymentMethod != PaymentMethod.Diamond)
        {
            Log.Error("Unsupported payment method: " + paymentMethod);
            return;
        }

        if (await Buy())
            OnBought();
    }

    private async Task<bool> Buy()
    {
        switch (_config.RewardType)
        {
            case RewardType.CoinReward:
                return await Service.PurchaseCoin(_remainingAmounts[0], _config.DiamondPrice);
            case RewardType.EnergyReward:
                return await Service.PurchaseEnergy(_remainingAmounts[0], _config.DiamondPrice);
            default:
                // Nothing has been paid at this point, and false keeps the card on its present
                // amount.
                Log.Error("Unsupported reward type: " + _config.RewardType);
                return false;
        }
    }

    private void OnBought()
    {
        // Has to come first, since the amount, price and bonus set below all read the head of the
        // list. From [100, 150] the card goes on to 150; after that it is sold out and keeps
        // showing the last amount of the stack.
        _remainingAmounts.RemoveAt(0);
        SetItemAmount(Next);
        ShowNext();
        MessageBus.Fire<StoreItemPurchasedMessage>();
        if (_config.RewardType == RewardType.EnergyReward)
            MessageBus.Fire<ExtraEnergyRechargingMessage>();
    }

    private void ShowNext()
    {
        SetPriceText();
        SetBonusRateText(ComputeBonusRate(_config));
    }
}

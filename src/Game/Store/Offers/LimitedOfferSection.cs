using Solvira.ApiTypes.Purchase;
using Solvira.Core.UserData;
using Solvira.UI;
using Solvira.UI.Audio;
using Solvira.UI.Popups;

namespace Solvira.Store;

/// <summary>The limited offers, with the time until others take their place. Whoever can't wait pays for it.</summary>
public sealed class LimitedOfferSection : BaseStoreSection
{
    private readonly Label _timerText = new();
    private readonly Countdown _countdown;

    public LimitedOfferSection() =>
        _countdown = new(seconds => _timerText.Text = TimeExtensions.FormatTime(seconds), () => Service.CreateLimitedOffers().Forget());

    protected override int NoRows => 3;

    private static ILimitedOfferService Service => DiContainerStore.Get<ILimitedOfferService>()!;

    private static int RefreshCost => ConfigService.PriceOf(DiamondSpendType.LimitedOfferRefresh);

    private static UserResourceModel Resources => DiContainer.Get<UserResourceModel>()!;

    public static Node Build()
    {
        var section = new LimitedOfferSection();
        Node node = section.Build(StoreUIKeys.LimitedOffers, Kit.Timer(section._timerText));
        node.Add(Kit.Button("RefreshButton", new Button(section.OnRefreshTap), Look.Quiet, 96,
            Kit.Symbol(Sign.Again, 40), Kit.Text((LOCALIZATION_DATA_TABLE.StoreUI, StoreUIKeys.RefreshOffers), Theme.SmallButton),
            Kit.Symbol(Sign.Diamond, 44), Kit.Text($"{RefreshCost}", Theme.SmallButton)));
        return node;
    }

    protected override void Created()
    {
        base.Created();
        Heard.Add<LimitedOfferRefreshed>(OnLimitedOfferRefreshed);
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        _countdown.Cancel();
    }

    protected override void CreateStoreItems()
    {
        if (Service.LimitedOffersData?.Items is not { } items || !WidgetFactory.IsInitialized)
            return;
        int count = 0;
        foreach (LimitedOfferItemData item in items.Take(MostItems))
        {
            if (Service.FindItemConfig(item.ElementId) is { } config)
                GetOrCreateItem<LimitedOfferStoreItem>(count++).SetItemData(config, item.Available);
        }

        RemoveItemsFrom(count);
    }

    private void OnLimitedOfferRefreshed(LimitedOfferRefreshed message)
    {
        CreateStoreItems();
        if (message.RemainingTime.TotalSeconds >= 1)
            _countdown.Start((long)message.RemainingTime.TotalSeconds);
        else
            _countdown.Cancel();
    }

    private void OnRefreshTap()
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        if (Resources.Diamond.Value < RefreshCost)
        {
            TellNotEnough().Forget();
            return;
        }

        DiContainer.Get<IWindowSystem>()!.Open(new ConfirmPopupArgs
        {
            DataTable = LOCALIZATION_DATA_TABLE.StoreUI,
            StringKey = StoreUIKeys.RefreshOffersQuestion,
            ConfirmIcon = Sign.Diamond,
            ConfirmIconAmount = RefreshCost,
            OnConfirm = () => PayForOthers().Forget(),
        }).Forget();
    }

    private static async Task PayForOthers()
    {
        bool? isPaid = null;
        await LoadingManager.ShowSubLoading(async () => isPaid = await Service.BuyOtherOffers(RefreshCost));
        if (isPaid == true)
            Analytics.LogEvent("refresh_limited_offers");
        else if (isPaid == false)
            await TellNotEnough();
    }

    private static Task TellNotEnough() => DiContainer.Get<IWindowUtils>()!.OpenNotEnoughResourceWindow(HomeUIKeys.NotEnoughDiamonds, RefreshCost, null);
}

/// <summary>A merge item on offer. A tap on the thing itself tells what it is.</summary>
public sealed class LimitedOfferStoreItem : BaseStoreItem, ITemplate
{
    private readonly Label _availableText = new();
    private readonly Label _levelText = new();
    private int _price;
    private int _available;
    private int _maxAmount;

    public ElementConfig ElementConfig { get; private set; } = null!;

    protected override float UnitCoinPrice => _available > 0 ? _price : 0;

    protected override float UnitDiamondPrice => UnitCoinPrice;

    private static ILimitedOfferService Service => DiContainerStore.Get<ILimitedOfferService>()!;

    public static Node Build()
    {
        var item = new LimitedOfferStoreItem();
        Node card = item.Card.Build(item);
        item.Card.Well.Add(new Button(item.OnClickElementIcon));
        item.Card.Well.Add(Kit.Text(item._levelText, Theme.Tiny, Theme.Quiet).At(Place.TopLeft(14, 8, 120, 36)));
        item.Card.Well.Add(Kit.Text(item._availableText, Theme.Tiny, Theme.Quiet, TextAlign.Right).At(Place.BottomRight(14, 6, 120, 36)));
        item.Card.Well.Add(Kit.Symbol(Sign.Info, 34, Theme.Quiet).At(Place.TopRight(10, 8, 34, 34)));
        return card;
    }

    public void SetItemData(LimitedOfferItemConfigData config, int available)
    {
        if (ElementConfig != config.ElementConfig)
            Card.ShowThing(config.ElementConfig.GetIconComponent()());
        (ElementConfig, _price, _maxAmount) = (config.ElementConfig, config.Price, config.MaxAmount);
        SetItemData(config.Id, 1, config.PaymentMethod);
        _levelText.Text = $"Lv.{DiContainer.Get<IConfigsService>()!.GetElementLevel(ElementConfig)}";
        SetAvailable(available);
    }

    /// <summary>One of them is one of them: the card says what it is.</summary>
    protected override void SetItemAmount(int amount)
    {
        base.SetItemAmount(amount);
        Card.ShowName(ElementConfig.GetName());
    }

    protected override async Task PurchaseItem(PaymentMethod paymentMethod, string itemId, int amount)
    {
        if (_available < 1)
        {
            await WindowUtils.OpenMessagePopupWindowWithKey(StoreUIKeys.ItemSoldOut, LOCALIZATION_DATA_TABLE.StoreUI);
            return;
        }

        if (!await Service.PurchaseLimitedOffer(itemId, ElementConfig.Name, _price, paymentMethod))
            return;
        if (IsAlive && itemId == ElementConfig.Id)
            SetAvailable(_available - 1);
        MessageBus.Fire<StoreItemPurchasedMessage>();
    }

    private void SetAvailable(int available)
    {
        _available = available;
        _availableText.Text = $"{available} / {_maxAmount}";
        SetPriceText();
    }

    private void OnClickElementIcon() => WindowSystem.OpenOnce(new ElementInfoArgs(ElementConfig));
}

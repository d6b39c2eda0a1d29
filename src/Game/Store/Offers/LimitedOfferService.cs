/*
 * Keeps one set of limited offers running for six hours, announces it with LimitedOfferRefreshed
 * and sells from it. A load shows the saved set while it still has time left; otherwise a new one
 * is drawn, shown and saved. Paid redraws and purchases work on the same LimitedOffersData, and
 * _changes lets a load notice that this happened while it waited. Until a set has been loaded or
 * drawn, FindItemConfig answers null.
 */
using System.Globalization;
using Solvira.ApiTypes.Purchase;
using Solvira.Core.UserData;
using Solvira.Net;
using Solvira.UI.Popups;

namespace Solvira.Store;

/// <summary>Merge items of which the store has a few for some hours. This is how the server keeps them.</summary>
public sealed class LimitedOffersData
{
    /// <summary>When they were drawn, in UTC.</summary>
    public string? CreatedAt;
    public List<LimitedOfferItemData>? Items;
}

public sealed class LimitedOfferItemData
{
    public string? ElementId;

    /// <summary>How many are left.</summary>
    public int Available;
}

/// <summary>Draws the limited offers, prices and sells them.</summary>
public interface ILimitedOfferService
{
    /// <summary>Takes over the offers that the server keeps, or draws new ones when their time is over.</summary>
    Task LoadLimitedOffers();

    Task CreateLimitedOffers();

    /// <summary>Pays for new offers before the time is over, and answers whether they came.</summary>
    Task<bool> BuyOtherOffers(int price);

    Task SaveLimitedOffers();

    /// <summary>What an item of the present offers costs.</summary>
    LimitedOfferItemConfigData? FindItemConfig(string? elementId);

    /// <summary>Buys one, tells the player how it went, and answers whether they got it.</summary>
    Task<bool> PurchaseLimitedOffer(string elementId, string elementName, int price, PaymentMethod paymentMethod);

    LimitedOffersData? LimitedOffersData { get; }
}

/// <inheritdoc cref="ILimitedOfferService"/>
public sealed class LimitedOfferService : ILimitedOfferService
{
    private const int kSlots = 9;
    private const string kDataKey = "limited-offers";

    private static readonly TimeSpan OfferDuration = TimeSpan.FromHours(6);

    private readonly KeptDocument<LimitedOffersData> _kept = new(kDataKey);
    /// <summary>
    /// Goes up with each save and each paid redraw. LoadLimitedOffers compares it before and after
    /// its wait, so only a difference matters, not the value.
    /// </summary>
    private int _changes;

    public LimitedOffersData? LimitedOffersData { get; private set; }

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private IWindowSystem WindowSystem { get; set; } = null!;

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    [Introduce]
    private IConfigsService ConfigsService { get; set; } = null!;

    [Introduce]
    private IStoreConfigService StoreConfigService { get; set; } = null!;

    [Introduce]
    private IUserResourceService UserResourceService { get; set; } = null!;

    private static DateTime UtcNow => Stage.Current.Clock.UtcNow.UtcDateTime;

    public async Task LoadLimitedOffers()
    {
        try
        {
            // What was bought or drawn meanwhile, or is still on its way to the server, is newer than its answer.
            int changes = _changes;
            if (_kept.IsSaving)
                return;
            LimitedOffersData? saved = await _kept.Load();
            if (changes != _changes)
                return;
            // At 10:00, a set created at 05:30 has 05:30 + 6:00 - 10:00 = 1:30 left and is shown.
            // One from 04:00 has exactly zero left and is replaced. So is one that is missing or
            // has fewer than nine items, and its time isn't even read.
            TimeSpan left = saved?.Items is { Count: >= kSlots } ? ReadTime(saved.CreatedAt) + OfferDuration - UtcNow : TimeSpan.Zero;
            if (left <= TimeSpan.Zero)
                await CreateLimitedOffers();
            else
                Show(saved!, left);
        }
        catch (HttpRequestException error)
        {
            // After a failed request the offers shown so far stay, and no new draw overwrites what
            // the server keeps.
            Log.Warning("Limited offers load failed. " + error.Message);
        }
        catch (Exception error)
        {
            // Anything else, such as a CreatedAt that is missing or can't be parsed, leads to a
            // new draw, which replaces the record that couldn't be used.
            Log.Error("Failed to load limited offers: " + error.Message);
            await CreateLimitedOffers();
        }
    }

    public Task CreateLimitedOffers()
    {
        // Show has to come first, since SaveLimitedOffers sends whatever the property holds. The
        // save isn't awaited, so the finished task doesn't tell whether it arrived.
        Show(Draw(), OfferDuration);
        SaveLimitedOffers().Forget();
        return Task.CompletedTask;
    }

    public async Task<bool> BuyOtherOffers(int price)
    {
        // Drawn before paying, because the new set travels with the payment under the key of the
        // saved document. If the payment is refused, the present offers stay as they are.
        LimitedOffersData others = Draw();
        if (!await UserResourceService.TryBuy(DiamondSpendType.LimitedOfferRefresh, price, new() { data = new() { [kDataKey] = others } }))
            return false;
        // No SaveLimitedOffers call follows that would count this change, so it is counted here,
        // and a load still waiting drops its older answer.
        _changes++;
        Show(others, OfferDuration);
        return true;
    }

    public Task SaveLimitedOffers()
    {
        _changes++;
        return _kept.Save(LimitedOffersData);
    }

    public LimitedOfferItemConfigData? FindItemConfig(string? elementId)
    {
        if (LimitedOffersData == null)
            return null;
        if (StoreConfigService.LimitedOfferItems.FirstOrDefault(offer => offer.Id == elementId) is { } listed)
            return listed;
        if (ConfigsService.GetConfig(elementId) is not { } element)
            return null;
        // Drawn elements have no listing, so their terms are worked out from the element each
        // time; no price is kept with the offer.
        LimitedOfferPrice price = LimitedOfferPrice.Of(
            element.Name, ConfigsService.GetElementLevel(element), element.IsGenerator, element.CommonSettings.ItemType == ElementItemType.Item3);
        return new(element, price.MaxAmount, price.Price, price.PaymentMethod);
    }

    public async Task<bool> PurchaseLimitedOffer(string elementId, string elementName, int price, PaymentMethod paymentMethod)
    {
        Analytics.LogEvent("purchase_limited_offers");
        var body = new LimitedOfferPurchaseRequest { method = paymentMethod.ToString(), element_id = elementId, element_name = elementName, price = price };
        string? status = await Purchases.Send("Limited offer", body, async () => (await ApiRepository.PurchaseLimitedOffer(body))?.status);
        bool isBought = status == Purchases.Success;
        if (isBought)
        {
            // The set may have been replaced while the request ran. If it no longer has the id,
            // nothing is taken off, but the present set is still saved.
            if (LimitedOffersData?.Items?.Find(item => item.ElementId == elementId) is { } item)
                item.Available--;
            SaveLimitedOffers().Forget();
        }

        await WindowSystem.Open(new MessagePopupArgs
        {
            Message = status switch
            {
                Purchases.Success => Text(LOCALIZATION_DATA_TABLE.StoreUI, StoreUIKeys.PurchaseSuccess),
                "not-enough-coins" => Text(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.NotEnoughCoins),
                "not-enough-diamonds" => Text(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.NotEnoughDiamonds),
                _ => Text(LOCALIZATION_DATA_TABLE.StoreUI, StoreUIKeys.FailedToPurchaseLimitedOffer),
            },
            OnClose = isBought ? () => UserResourceService.FetchUserResources().Forget() : null,
        });
        return isBought;
    }

    private static string Text(LOCALIZATION_DATA_TABLE table, string key) => LanguageSettingHelper.GetLocalizedString(table, key);

    /// <summary>
    /// RoundtripKind keeps the UTC time that "o" wrote with a trailing Z. Without it the result
    /// would be converted to local time, and subtracting UtcNow, which ignores the kind, would be
    /// off by the time zone.
    /// </summary>
    private static DateTime ReadTime(string? text) => DateTime.Parse(text!, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind);

    private void Show(LimitedOffersData offers, TimeSpan left)
    {
        LimitedOffersData = offers;
        MessageBus.Fire(new LimitedOfferRefreshed { RemainingTime = left });
    }

    private LimitedOffersData Draw()
    {
        List<LimitedOfferItemData> items =
            [.. StoreConfigService.LimitedOfferItems.Select(static offer => new LimitedOfferItemData { ElementId = offer.Id, Available = offer.MaxAmount })];
        // With three listed offers this adds five elements to reach eight, and the next call asks
        // for one more than there are, a generator, which makes nine. With ten listed, Take gets
        // -2 here and adds nothing.
        Draw(items, kSlots - 1, isGenerator: false);
        Draw(items, items.Count + 1, isGenerator: true);
        return new() { CreatedAt = UtcNow.ToString("o", CultureInfo.InvariantCulture), Items = items };
    }

    /// <summary>Fills the offers up with different items. Where there are too few, there are fewer offers.</summary>
    private void Draw(List<LimitedOfferItemData> items, int count, bool isGenerator)
    {
        ElementConfig[] pool =
        [
            .. ConfigsService.GetConfigs(element => element.IsGenerator == isGenerator
                && LimitedOfferPrice.MayBeDrawn(element.Name, ConfigsService.GetElementLevel(element), isGenerator, element.CommonSettings.IsConsumable)
                && !items.Exists(item => item.ElementId == element.Id)),
        ];
        Random.Shared.Shuffle(pool);
        // The number to take is worked out once, before the loop begins to lengthen the list it is
        // computed from.
        foreach (ElementConfig element in pool.Take(count - items.Count))
            items.Add(new() { ElementId = element.Id, Available = isGenerator ? 1 : 3 });
    }
}

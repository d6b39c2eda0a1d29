using System.Globalization;
using Solvira.ApiTypes.Purchase;
using Solvira.Core.Rewards.Common;
using Solvira.Core.UserData;

namespace Solvira.Store;

/// <summary>The deals of a day, as the server keeps them.</summary>
public sealed class TodaySpecialData
{
    /// <summary>The player's day, "yyyy-MM-dd".</summary>
    public string? LocalDate;
    public List<TodaySpecialItemData>? Items;
}

public sealed class TodaySpecialItemData
{
    public RewardType RewardType;
    public string ElementId = "";

    /// <summary>What the next purchases give, one after the other. Empty when it is sold out.</summary>
    public List<int> RemainingAmounts = [];
}

/// <summary>Makes the deals of each day and sells them.</summary>
public interface ITodaySpecialService
{
    Task LoadTodaySpecial();

    Task CreateTodaySpecial();

    Task SaveTodaySpecial();

    TodaySpecialItemConfigData FindItemConfig(TodaySpecialItemData item);

    /// <summary>Sells energy for diamonds, tells the player how it went, and answers whether they got it.</summary>
    Task<bool> PurchaseEnergy(int amount, int price);

    /// <inheritdoc cref="PurchaseEnergy"/>
    Task<bool> PurchaseCoin(int amount, int price);

    /// <summary>Takes the first amount off the first deal of a kind that has any.</summary>
    Task DeductRemainingAmount(RewardType rewardType);

    TodaySpecialData? TodaySpecialData { get; }
}

/// <inheritdoc cref="ITodaySpecialService"/>
public sealed class TodaySpecialService : ITodaySpecialService
{
    private const string kDataKey = "today-special-v2";

    private readonly KeptDocument<TodaySpecialData> _kept = new(kDataKey);

    public TodaySpecialData? TodaySpecialData { get; private set; }

    [Introduce]
    private IWindowUtils WindowUtils { get; set; } = null!;

    [Introduce]
    private IStoreConfigService StoreConfigService { get; set; } = null!;

    [Introduce]
    private IUserResourceService UserResourceService { get; set; } = null!;

    private static string Today => Stage.Current.Clock.Now.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    public async Task LoadTodaySpecial()
    {
        try
        {
            TodaySpecialData? saved = await _kept.Load();
            if (saved?.Items == null || string.CompareOrdinal(Today, saved.LocalDate) > 0)
                await CreateTodaySpecial();
            else
                TodaySpecialData = saved;
        }
        catch (HttpRequestException error)
        {
            Log.Warning("Today special load failed. " + error.Message);
        }
        catch (Exception error)
        {
            Log.Error("Failed to load today's special: " + error.Message);
            await CreateTodaySpecial();
        }
    }

    public Task CreateTodaySpecial()
    {
        TodaySpecialData = new()
        {
            LocalDate = Today,
            Items = [.. StoreConfigService.TodaySpecialItems.Select(static deal => new TodaySpecialItemData
            {
                RewardType = deal.RewardType,
                ElementId = deal.ElementId,
                RemainingAmounts = [.. deal.AmountStack],
            })],
        };
        SaveTodaySpecial().Forget();
        return Task.CompletedTask;
    }

    public Task SaveTodaySpecial() => _kept.Save(TodaySpecialData);

    public TodaySpecialItemConfigData FindItemConfig(TodaySpecialItemData item) =>
        StoreConfigService.TodaySpecialItems.FirstOrDefault(deal => item.RewardType == RewardType.ElementReward ? deal.ElementId == item.ElementId : deal.RewardType == item.RewardType)
        ?? throw new InvalidOperationException($"Item config not found for reward type: {item.RewardType}, {item.ElementId}");

    public Task<bool> PurchaseCoin(int amount, int price) => Purchase(DiamondSpendType.TodaySpecialCoin, price, RewardType.CoinReward, new() { coin = amount });

    public Task<bool> PurchaseEnergy(int amount, int price) => Purchase(DiamondSpendType.TodaySpecialEnergy, price, RewardType.EnergyReward, new() { energy = amount });

    public Task DeductRemainingAmount(RewardType rewardType)
    {
        TodaySpecialData = Without(rewardType);
        return SaveTodaySpecial();
    }

    /// <summary>The server takes the diamonds, hands over the goods and notes what is left of the deal, or none of it.</summary>
    private async Task<bool> Purchase(DiamondSpendType spendType, int price, RewardType rewardType, PaymentRequest goods)
    {
        TodaySpecialData? left = Without(rewardType);
        goods.data = new() { [kDataKey] = left };
        bool? isPaid = null;
        await LoadingManager.ShowSubLoading(async () => isPaid = await UserResourceService.TryBuy(spendType, price, goods));
        if (isPaid == true)
        {
            TodaySpecialData = left;
            Analytics.LogEvent("purchase_today_special");
            Analytics.LogEvent($"purchase_today_special_{rewardType.ToString().ToLowerInvariant()}");
            await WindowUtils.OpenMessagePopupWindowWithKey(StoreUIKeys.PurchaseSuccess, LOCALIZATION_DATA_TABLE.StoreUI);
        }
        else if (isPaid == false)
        {
            await WindowUtils.OpenNotEnoughResourceWindow(HomeUIKeys.NotEnoughDiamonds, price, null);
        }

        return isPaid == true;
    }

    /// <summary>The record without the first amount of the first deal of a kind that has any.</summary>
    private TodaySpecialData? Without(RewardType rewardType)
    {
        if (TodaySpecialData is not { Items: { } items } now)
            return null;
        int sold = items.FindIndex(deal => deal.RewardType == rewardType && deal.RemainingAmounts.Count > 0);
        return new()
        {
            LocalDate = now.LocalDate,
            Items = [.. items.Select((deal, i) => new TodaySpecialItemData
            {
                RewardType = deal.RewardType,
                ElementId = deal.ElementId,
                RemainingAmounts = [.. deal.RemainingAmounts.Skip(i == sold ? 1 : 0)],
            })],
        };
    }
}

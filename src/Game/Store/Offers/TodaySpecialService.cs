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
    private UserResourceModel UserResourceModel { get; set; } = null!;

    [Introduce]
    private IUserResourceSaveService UserResourceSaveService { get; set; } = null!;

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

    public Task<bool> PurchaseCoin(int amount, int price) => Purchase(price, DiamondSpendType.TodaySpecialCoin, RewardType.CoinReward, () =>
    {
        UserResourceModel.AddCoin(amount);
        return Task.CompletedTask;
    });

    public Task<bool> PurchaseEnergy(int amount, int price) => Purchase(price, DiamondSpendType.TodaySpecialEnergy, RewardType.EnergyReward, () =>
    {
        UserResourceModel.AddEnergy(amount);
        return UserResourceSaveService.SaveEnergyImmediately();
    });

    public Task DeductRemainingAmount(RewardType rewardType)
    {
        Analytics.LogEvent("purchase_today_special");
        Analytics.LogEvent($"purchase_today_special_{rewardType.ToString().ToLowerInvariant()}");
        TodaySpecialData?.Items?.Find(deal => deal.RewardType == rewardType && deal.RemainingAmounts.Count > 0)?.RemainingAmounts.RemoveAt(0);
        return SaveTodaySpecial();
    }

    /// <summary>The server is paid first: what it refuses, or doesn't hear of, brings nothing.</summary>
    private async Task<bool> Purchase(int price, DiamondSpendType spendType, RewardType rewardType, Func<Task> give)
    {
        bool isPaid = false;
        bool isRefused = false;
        await LoadingManager.ShowSubLoading(async () =>
        {
            try
            {
                isPaid = await UserResourceModel.TryPayDiamondAsync(price, spendType);
            }
            catch (HttpRequestException error)
            {
                Log.Warning($"The server did not take {price} diamonds for {spendType}. {error.Message}");
                isRefused = true;
            }
        });
        if (!isPaid)
        {
            await (isRefused
                ? WindowUtils.OpenMessagePopupWindowWithKey(StoreUIKeys.PurchaseFailed, LOCALIZATION_DATA_TABLE.StoreUI)
                : WindowUtils.OpenNotEnoughResourceWindow(HomeUIKeys.NotEnoughDiamonds, price, null));
            return false;
        }

        DeductRemainingAmount(rewardType).Forget();
        try
        {
            await give();
        }
        catch (HttpRequestException error)
        {
            // The player has it; the server hears of it later.
            Log.Warning("Energy save failed. " + error.Message);
        }

        await WindowUtils.OpenMessagePopupWindowWithKey(StoreUIKeys.PurchaseSuccess, LOCALIZATION_DATA_TABLE.StoreUI);
        return true;
    }
}

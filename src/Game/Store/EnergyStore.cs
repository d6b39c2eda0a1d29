using System.Globalization;
using Solvira.ApiTypes.Purchase;
using Solvira.ApiTypes.User;
using Solvira.Core.Notifications;
using Solvira.Core.Rewards.Common;
using Solvira.Core.UserData;
using Solvira.Net;
using Solvira.Store;
using Solvira.UI.Effects;
using Solvira.UI.Popups;

namespace Solvira.Home.Windows;

/// <summary>Where players get more energy: for diamonds, for an advert, and at breakfast and supper for nothing.</summary>
public sealed class EnergyStorePresenter : WindowPresenter<EnergyStoreWindow, WindowModel>
{
    internal const int ENERGY_IF_PAID_BY_DIAMONDS = 100;
    internal const int ENERGY_IF_WATCH_ADS = 100;
    private const int DAILY_ENERGY_REWARD = 100;
    private const int DailyEnergyWithAd = 200;
    private const int DAILY_ENERGY_MORNING_START = 7;
    private const int DAILY_ENERGY_MORNING_END = 10;
    private const int DAILY_ENERGY_EVENING_START = 17;
    private const int DAILY_ENERGY_EVENING_END = 20;

    /// <summary>Whoever took energy in the last hours took that of the present meal.</summary>
    private const double MealHours = DAILY_ENERGY_MORNING_END - DAILY_ENERGY_MORNING_START;

    // Something new appears a moment after an advert has gone.
    private const float GrantDelay = .1f;
    private const float EffectDelay = .3f;

    private bool _isInteractable;

    /// <summary>What an advert or a ticket has brought, and the player has not seen yet.</summary>
    private int _granted;

    private bool _isLimitedTimeEnergyReceived = true;

    /// <summary>Energy is served at breakfast and at supper.</summary>
    public static bool NowInLimitedTime => Stage.Current.Clock.Now.Hour
        is (>= DAILY_ENERGY_MORNING_START and < DAILY_ENERGY_MORNING_END) or (>= DAILY_ENERGY_EVENING_START and < DAILY_ENERGY_EVENING_END);

    internal static int DIAMOND_PRICE_TO_BUY_ENERGY => DiContainer.Get<IStoreConfigService>()!.PriceOf(DiamondSpendType.Energy);

    private static UserResourceModel Resources => DiContainer.Get<UserResourceModel>()!;

    private static IApiRepository Api => DiContainer.Get<IApiRepository>()!;

    private static IWindowUtils WindowUtils => DiContainer.Get<IWindowUtils>()!;

    private static IUserResourceSaveService Saves => DiContainer.Get<IUserResourceSaveService>()!;

    private bool IsServedNow => !_isLimitedTimeEnergyReceived && NowInLimitedTime;

    protected override void OnInitialize(IWindowArgs? args)
    {
        View.PayDiamondsAction = ConfirmToPayDiamonds;
        View.ShowAdverts(
            new(Offer(RewardedAdClaim.Energy, OnRewardEarnedForFree, OnFreeEnergyReceived, View.EnergyIconWatchAds)) { CanEarn = () => _isInteractable },
            new(Offer(RewardedAdClaim.DailyEnergy, OnRewardEarnedForMultiple, OnMultipleReceived, View.EnergyIconLimitedTime), "x2") { CanEarn = CanEarnMultiple });
        View.LimitedTimeAction = () => EarnLimitedTimeEnergy().Forget();
        View.InviteFriendsAction = InviteFriends;
        View.SetLimitedTime(DAILY_ENERGY_MORNING_START, DAILY_ENERGY_MORNING_END, DAILY_ENERGY_EVENING_START, DAILY_ENERGY_EVENING_END);
        View.SetLimitedTimeEnergyAmount(DAILY_ENERGY_REWARD);
        View.SetLimitedTimeCharacter();
        // Most players who come have not eaten yet.
        ShowMeal(received: false);
        FetchStatus().Forget();
    }

    private async Task FetchStatus()
    {
        try
        {
            _isLimitedTimeEnergyReceived = await CheckIfLastDailyEnergyReceived();
        }
        catch (HttpRequestException error)
        {
            Log.Warning("Energy store status fetch failed. " + error.Message);
        }

        if (!IsValid)
            return;
        ShowMeal(_isLimitedTimeEnergyReceived);
        _isInteractable = true;
    }

    private static async Task<bool> CheckIfLastDailyEnergyReceived()
    {
        string? taken = (await Api.GetLastDailyEnergy())?.timestamp;
        return DateTimeOffset.TryParse(taken, CultureInfo.InvariantCulture, out DateTimeOffset last) && (Stage.Current.Clock.UtcNow - last).TotalHours < MealHours;
    }

    private void ShowMeal(bool received)
    {
        View.SetLimitedTimeClaimText(received, NowInLimitedTime);
        View.SetLimitedTimeDialogue(received, NowInLimitedTime);
    }

    private void ConfirmToPayDiamonds()
    {
        if (!_isInteractable)
            return;
        WindowSystem.Open(new ConfirmPopupArgs
        {
            StringKey = HomeUIKeys.ConfirmToBuyEnergy,
            ConfirmIcon = DiContainer.Get<IConfigsService>()!.GetCurrencyIcon(CurrencyType.Hard),
            ConfirmIconAmount = DIAMOND_PRICE_TO_BUY_ENERGY,
            OnConfirm = () => PayDiamonds().Forget(),
        }).Forget();
    }

    private async Task PayDiamonds()
    {
        if (!_isInteractable)
            return;
        Analytics.LogEvent("buy_energy_with_diamonds");
        bool? isPaid = null;
        await LoadingManager.ShowSubLoading(async () =>
            isPaid = await DiContainer.Get<IUserResourceService>()!.TryBuy(DiamondSpendType.Energy, DIAMOND_PRICE_TO_BUY_ENERGY, new() { energy = ENERGY_IF_PAID_BY_DIAMONDS }));
        if (isPaid == false)
            await WindowUtils.OpenNotEnoughResourceWindow(HomeUIKeys.NotEnoughDiamonds, DIAMOND_PRICE_TO_BUY_ENERGY, () => PayDiamonds().Forget());
        if (isPaid != true)
            return;
        if (IsValid)
            LetFly(View.EnergyIconPayDiamonds, ENERGY_IF_PAID_BY_DIAMONDS, null);
        MessageBus.Fire<ExtraEnergyRechargingMessage>();
    }

    /// <summary>Energy for an advert or a ticket.</summary>
    /// <param name="earned">Gives it where the server can't.</param>
    /// <param name="received">Called once the server has given it.</param>
    private AdvertOffer Offer(string reward, Func<Task> earned, Action received, Node from) => new(reward, earned)
    {
        Report = ("earn_energy_by_rewarded_ad", []),
        Closed = () => ShowGranted(from),
        MoveToStore = MoveToStore,
        Claim = () => new()
        {
            Reward = reward,
            OnClaimed = async claimed =>
            {
                await Wait.RealSeconds(GrantDelay);
                Resources.SetEnergyFromServer(claimed.energy);
                received();
            },
        },
    };

    private async Task OnRewardEarnedForFree()
    {
        await Wait.RealSeconds(GrantDelay);
        Resources.AddEnergy(ENERGY_IF_WATCH_ADS);
        await Saves.SaveEnergyImmediately();
        OnFreeEnergyReceived();
    }

    private void OnFreeEnergyReceived()
    {
        _granted = ENERGY_IF_WATCH_ADS;
        MessageBus.Fire<ExtraEnergyRechargingMessage>();
    }

    /// <summary>The player is back from the advert. What it has brought may still be on its way; a refused one brings nothing.</summary>
    private Task ShowGranted(Node from)
    {
        Show().Forget();
        return Task.CompletedTask;

        async Task Show()
        {
            await Wait.RealSeconds(EffectDelay);
            await Wait.Until(() => _granted > 0 || !IsValid);
            if (IsValid)
                LetFly(from, _granted, () => WindowSystem.CloseWindow(this));
            _granted = 0;
        }
    }

    /// <summary>Takes what is served now. It stays on the table when the server doesn't hear of it.</summary>
    private async Task EarnLimitedTimeEnergy()
    {
        if (!_isInteractable)
            return;
        if (!IsServedNow)
        {
            SayNothingIsServed();
            return;
        }

        (_isInteractable, _isLimitedTimeEnergyReceived) = (false, true);
        Analytics.LogEvent("claim_daily_energy");
        try
        {
            await Saves.SaveEnergyImmediately();
            await ClaimDailyEnergy(DAILY_ENERGY_REWARD);
        }
        catch (HttpRequestException)
        {
            (_isInteractable, _isLimitedTimeEnergyReceived) = (true, false);
            await WindowUtils.OpenMessagePopupWindowWithKey(HomeUIKeys.ServerNetworkError, LOCALIZATION_DATA_TABLE.HomeUI);
            return;
        }

        if (IsValid)
            LetFly(View.EnergyIconLimitedTime, DAILY_ENERGY_REWARD, () => _isInteractable = true);
        OnDailyEnergyReceived();
    }

    private bool CanEarnMultiple()
    {
        if (_isInteractable && !IsServedNow)
            SayNothingIsServed();
        return _isInteractable && IsServedNow;
    }

    private Task OnRewardEarnedForMultiple() => LoadingManager.ShowSubLoading(async () =>
    {
        await Wait.RealSeconds(GrantDelay);
        await Saves.SaveEnergyImmediately();
        await ClaimDailyEnergy(DailyEnergyWithAd);
        OnMultipleReceived();
    });

    private void OnMultipleReceived()
    {
        Analytics.LogEvent("claim_daily_energy");
        Analytics.LogEvent("claim_daily_energy_with_ads");
        (_isLimitedTimeEnergyReceived, _granted) = (true, DailyEnergyWithAd);
        OnDailyEnergyReceived();
    }

    private static Task<int> ClaimDailyEnergy(int amount) => Saves.RunExclusiveEnergyWrite(async () =>
    {
        int energy = (await Api.ClaimDailyEnergy(new ClaimDailyEnergyRequest { energy = amount }))!.energy;
        Resources.SetEnergyFromServer(energy);
        return energy;
    });

    private void OnDailyEnergyReceived()
    {
        if (IsValid)
            ShowMeal(_isLimitedTimeEnergyReceived);
        MessageBus.Fire<ExtraEnergyRechargingMessage>();
        INotificationsManager reminders = DiContainer.Get<INotificationsManager>()!;
        reminders.RegisterNotification(NotificationType.EnergyCharged);
        reminders.RegisterNotification(NotificationType.LimitedTimeEnergy);
    }

    private static void SayNothingIsServed() =>
        WindowUtils.OpenMessagePopupWindowWithKey(StoreUIKeys.EnergyStoreDialogueTimeOut, LOCALIZATION_DATA_TABLE.StoreUI).Forget();

    private static void LetFly(Node from, int amount, Action? landed) => DiContainer.Get<IEffectsFactory>()!.CreateEffect<RewardEffect>(
        from, new RewardEffectParameters { RewardType = RewardType.EnergyReward, Amount = amount, OnAnimationEnd = landed }, null);

    private void MoveToStore()
    {
        WindowSystem.CloseWindowOnly(this);
        SceneLoader.LoadScene(SceneType.Store);
    }

    private void InviteFriends()
    {
        WindowSystem.CloseWindow(this);
        WindowSystem.OpenWindowOnce<InviteFriendsPresenter>(true, true, null);
    }
}

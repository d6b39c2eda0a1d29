/*
 * Offers more auto-merge time for diamonds or an advert and carries out what the server answers.
 * The diamond button and OnAdRewardEarned both go through Charge, which asks the server, while
 * Claim makes an answer of the same type out of a claimed advert reward. All of them end in
 * HandleChargeResponse, which closes the popup and then acts on the status. The window lays out
 * the controls and raises an event; the presenter fills in the offer and adds the advert button
 * when it is initialized.
 */
using Solvira.ApiTypes.Game;
using Solvira.Core.UserData;
using Solvira.Net;
using Solvira.Store;
using Solvira.UI;

namespace Tavrel.Game.Windows;

/// <summary>
/// Carries no data, because the offer is read from the store configuration when the popup is
/// initialized.
/// </summary>
public sealed record AutoMergeChargePopupArgs : IWindowArgs<AutoMergeChargePopupPresenter>;

/// <summary>Gives auto-merge more time for an advert or diamonds. The server says whether it does, and how much.</summary>
public sealed class AutoMergeChargePopupPresenter : WindowPresenter<AutoMergeChargePopupWindow, WindowModel>
{
    /// <summary>
    /// This and the next value are sent as charge_type, so they have to match what the server
    /// understands.
    /// </summary>
    private const string ChargeTypeDiamond = "diamond";
    private const string ChargeTypeAd = "ad";

    /// <summary>Something new appears a moment after an advert has gone.</summary>
    private const float GrantDelay = .1f;

    private readonly IAutoMergeService _autoMergeService = DiContainerGame.Get<IAutoMergeService>()!;
    private readonly IWindowUtils _windowUtils = DiContainer.Get<IWindowUtils>()!;

    protected override void OnInitialize(IWindowArgs? args)
    {
        IStoreConfigService store = DiContainer.Get<IStoreConfigService>()!;
        // Whole minutes, with the rest dropped: 90 seconds would be shown as 1.
        View.SetOffer(store.AutoMergeChargeSeconds / 60, store.AutoMergeChargePrice);
        View.ShowAd(new AdButton(new AdvertOffer("auto_merge_charge", OnAdRewardEarned) { Claim = Claim }) { CanEarn = IsTimeUsedUp });
        View.BuyWithDiamondsClickedEvent += () => Charge(ChargeTypeDiamond).Forget();
    }

    /// <summary>
    /// More than a test: while auto-merge can still be activated it also opens a message, so each
    /// such call shows one.
    /// </summary>
    private bool IsTimeUsedUp()
    {
        if (_autoMergeService.CanActivate)
            Tell(MergeGameUIKeys.AutoMergeTimeRemaining);
        return !_autoMergeService.CanActivate;
    }

    private RewardedAdClaim Claim() => new()
    {
        Reward = RewardedAdClaim.AutoMergeCharge,
        TimezoneOffsetMinutes = Stage.Current.Clock.GetTimezoneOffsetMinutes(),
        OnClaimed = async claimed =>
        {
            await Wait.RealSeconds(GrantDelay);
            // No status is set here, so the switch takes the claim for a success: the time is
            // taken over and the resources are fetched.
            await HandleChargeResponse(new() { remaining_seconds = claimed.auto_merge_remaining_seconds });
        },
    };

    private async Task OnAdRewardEarned()
    {
        await Wait.RealSeconds(GrantDelay);
        await Charge(ChargeTypeAd);
    }

    /// <summary>If the server cannot be reached, the popup stays as it was.</summary>
    private Task Charge(string type) => LoadingManager.ShowSubLoading(async () =>
    {
        AutoMergeChargeResponse? answer = await DiContainer.Get<IApiRepository>()!.ChargeAutoMerge(new()
        {
            charge_type = type,
            timezone_offset_minutes = Stage.Current.Clock.GetTimezoneOffsetMinutes(),
        });
        // Null means that no answer came; nothing is closed or charged, and the player can try
        // again.
        if (answer != null)
            await HandleChargeResponse(answer);
    });

    private async Task HandleChargeResponse(AutoMergeChargeResponse answer)
    {
        // The popup may have gone while the answer was awaited. The status is handled all the
        // same, since the time may have been granted already.
        if (IsValid)
            WindowSystem.CloseWindowOnly(this);
        switch (answer.status)
        {
            case null or "":
                TakeOver(answer.remaining_seconds);
                // A charge can cost diamonds, so the resources are fetched anew for the balance to
                // agree with the server.
                await DiContainer.Get<IUserResourceService>()!.FetchUserResources();
                break;
            case "time-remaining":
                // The server may know of time that has come since, or that never arrived here.
                if (answer.remaining_seconds > 0)
                    TakeOver(answer.remaining_seconds);
                Tell(MergeGameUIKeys.AutoMergeTimeRemaining);
                break;
            case "not-enough-diamonds":
                _windowUtils.OpenNotEnoughResourceWindow(HomeUIKeys.NotEnoughDiamonds, 0, null).Forget();
                break;
            case "user-info-missing":
                Tell(MergeGameUIKeys.AutoMergeUserInfoMissing);
                break;
            default:
                // By now the popup is closed, so an unknown status leaves a trace in the log only,
                // and the time stays as it was.
                Log.Error("Unknown status: " + answer.status);
                break;
        }
    }

    /// <summary>
    /// The server names the whole time left, but the service is handed the difference: with 1800
    /// seconds there and 300 here it gets 1500. If the server names less than is left here, the
    /// difference is negative.
    /// </summary>
    private void TakeOver(float remainingSeconds) => _autoMergeService.ChargeAutoMerge(remainingSeconds - _autoMergeService.RemainingSeconds);

    /// <summary>
    /// Not awaited, so an open message does not hold up the caller.
    /// </summary>
    private void Tell(string key) => _windowUtils.OpenMessagePopupWindowWithKey(key, LOCALIZATION_DATA_TABLE.MergeGameUI).Forget();
}

public sealed class AutoMergeChargePopupWindow : WindowBase, ITemplate
{
    private readonly Label _descriptionText = new();
    private readonly Label _diamondCostText = new();
    /// <summary>
    /// Filled by Build, which therefore has to run before ShowAd.
    /// </summary>
    private Node _ways = null!;

    public event Action? BuyWithDiamondsClickedEvent;

    public static Node Build()
    {
        var window = new AutoMergeChargePopupWindow { CloseButton = new Button() };
        // The event is read at the moment of the click, so the presenter can subscribe after the
        // window is built; a click without a listener does nothing.
        window._ways = Kit.Evenly(Gap.M, Kit.Price("BuyWithDiamondsButton", new Button(() => window.BuyWithDiamondsClickedEvent?.Invoke()), Sign.Diamond, window._diamondCostText));
        return Kit.Popup(window, Kit.Tag(
            Kit.Question((LOCALIZATION_DATA_TABLE.MergeGameUI, MergeGameUIKeys.TitleAutoMergeCharge)),
            Kit.Text(window._descriptionText, align: TextAlign.Center),
            window._ways,
            Kit.Button("CloseButton", window.CloseButton, (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.PopupNotNow), Look.Quiet, 96)));
    }

    public void SetOffer(int minutes, int diamonds)
    {
        _descriptionText.Text = MergeText.Of(MergeGameUIKeys.DescAutoMergeCharge, minutes);
        _diamondCostText.Text = $"{diamonds}";
    }

    public void ShowAd(AdButton ad)
    {
        Node button = ad.Build(Look.Calm);
        _ways.Add(button);
        // Makes the advert the first child of the row, ahead of the diamond button that Build put
        // there.
        button.MoveToBack();
    }
}

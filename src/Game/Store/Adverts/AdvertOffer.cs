using Solvira.UI;

namespace Solvira.Store;

/// <summary>
/// Something that is paid with an advert, or with a ticket in its place. Where there are no adverts, it costs a ticket.
/// </summary>
/// <param name="reward">What the advert is watched for, as statistics and the server call it.</param>
/// <param name="earned">Gives the reward.</param>
public sealed class AdvertOffer(string reward, Func<Task> earned)
{
    /// <summary>Called after the reward, when the player is back.</summary>
    public Func<Task>? Closed { get; init; }

    /// <summary>Lets the server give the reward after an advert, where it can.</summary>
    public Func<RewardedAdClaim?>? Claim { get; init; }

    /// <summary>The statistics' name for an advert watched for this; for a ticket it ends in "_skip".</summary>
    public (string Name, Parameter[] Details)? Report { get; init; }

    /// <summary>Hears whether the reward came, once a ticket was tried.</summary>
    public Action<bool>? TicketTried { get; init; }

    /// <summary>Makes room for the store.</summary>
    public Action? MoveToStore { get; init; }

    /// <summary>What it costs, as a button says it.</summary>
    public static Sign PriceSign => Adverts.HasAdverts ? Sign.Advert : Sign.AdvertTicket;

    public static string Price => Adverts.HasAdverts ? Text(StoreUIKeys.Free) : "1";

    private static IRewardedAdService Adverts => DiContainer.Get<IRewardedAdService>()!;

    private static IWindowSystem WindowSystem => DiContainer.Get<IWindowSystem>()!;

    /// <summary>Lets the player choose, or tells how one comes by a ticket.</summary>
    public void Ask() => WindowSystem.OpenOnce(new AdSkipConfirmPopupArgs(() => UseTicket().Forget(), MoveToStore, Watch));

    private static string Text(string key) => LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.StoreUI, key);

    private void Watch()
    {
        if (!Adverts.IsRewardedAdLoaded())
        {
            Adverts.LoadRewardedAd();
            DiContainer.Get<IWindowUtils>()!.OpenMessagePopupWindowWithKey(StoreUIKeys.RewardedAdNotLoaded, LOCALIZATION_DATA_TABLE.StoreUI).Forget();
            return;
        }

        Log("");
        Adverts.ShowRewardedAd(reward, earned, Closed, Claim?.Invoke());
    }

    private async Task UseTicket()
    {
        Log("_skip");
        bool isPaid = false;
        await LoadingManager.ShowSubLoading(() => Adverts.SkipRewardedAd(reward, async () =>
        {
            await earned();
            isPaid = true;
            if (Closed != null)
                await Closed();
        }));
        TicketTried?.Invoke(isPaid);
    }

    private void Log(string ending)
    {
        if (Report is { } report)
            Analytics.LogEvent(report.Name + ending, report.Details);
    }
}

/*
 * Keeps one rewarded advert ready, shows it and sees to its reward, which comes either from the
 * game's own callback or from a claim at the server. LoadRewardedAd leads to OnLoaded, which fills
 * _rewardedAd; Show then asks for a session if there is a claim, hooks the advert's events and
 * starts it. Being earned and being clicked both end in Grant, and closing ends in OnClosed, which
 * loads the next advert. _rewardEarned and _payoutReported belong to the showing under way and are
 * reset before it starts. SkipRewardedAd is a path of its own that spends a ticket and touches no
 * advert.
 */
using Solvira.ApiTypes.Purchase;
using Solvira.Core.UserData;
using Solvira.Net;

namespace Solvira.Store;

/// <inheritdoc cref="IRewardedAdService"/>
public sealed class RewardedAdService : IRewardedAdService
{
    private const string AdUnitId = "rewarded";
    private const string Network = "rewarded_ads";
    private const string kClaimTriggerEarned = "earned";
    private const string kClaimTriggerClicked = "clicked";
    private const int kMaxClaimAttempts = 3;
    private const int MaxLoadAttempts = 5;

    /// <summary>
    /// How long a loaded advert is kept before LoadRewardedAd replaces it. One loaded at 12:00 is
    /// kept by a call at 12:29 and destroyed by a call at 12:30. IsRewardedAdLoaded does not look
    /// at the age.
    /// </summary>
    private static readonly TimeSpan Freshness = TimeSpan.FromMinutes(30);

    private IRewardedAd? _rewardedAd;
    private DateTime _lastLoadedTime;
    /// <summary>
    /// Retries since the last advert that arrived. Only a success sets it back to 0, so once the
    /// limit is reached a further LoadRewardedAd makes a single attempt.
    /// </summary>
    private int _tryLoadCount;
    private bool _rewardEarned;
    private bool _payoutReported;

    public bool HasAdverts => Ads.AreThere;

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    [Introduce]
    private IAuthManager AuthManager { get; set; } = null!;

    private static IRewardedAds Ads => DiContainer.Get<IRewardedAds>()!;

    private static UserResourceModel Resources => DiContainer.Get<UserResourceModel>()!;

    private static IUserResourceSaveService Saves => DiContainer.Get<IUserResourceSaveService>()!;

    private static DateTime Now => Stage.Current.Clock.Now;

    public bool IsRewardedAdLoaded() => _rewardedAd is { CanShow: true };

    public void LoadRewardedAd()
    {
        // A missing advert or a stale one passes this check; a fresh one stays, so calling again
        // costs nothing.
        if (!HasAdverts || (_rewardedAd != null && Now < _lastLoadedTime + Freshness))
            return;
        _rewardedAd?.Destroy();
        _rewardedAd = null;
        Analytics.LogEvent("rewarded_ad_load_request", [new("ad_unit_id", AdUnitId)]);
        Ads.Load(AdUnitId, OnLoaded);
    }

    public void ShowRewardedAd(string reward, Func<Task> onRewardEarned, Func<Task>? onAdClosed, RewardedAdClaim? claim) =>
        Show(reward, onRewardEarned, onAdClosed, claim).Forget();

    public async Task<bool> SkipRewardedAd(string reward, Func<Task>? onAdSkipSuccess, Func<Task>? onAdSkipFailure)
    {
        bool isSkipped = false;
        // The ticket is taken before the request, so it cannot be spent elsewhere while the answer
        // is awaited. With no ticket the server is not asked and the failure callback runs.
        if (Resources.TryPaySkipAds(1))
        {
            try
            {
                // A null answer counts as a refusal. If the request throws, the ticket is given
                // back and the exception goes on to the caller, so neither callback runs.
                isSkipped = await ApiRepository.PostRewardedAdSkip(new RewardedAdSkipRequest { reward = reward }) is { success: true };
            }
            finally
            {
                // The ticket is spent only when the server says so.
                if (!isSkipped)
                    Resources.SkipAds.Value++;
            }
        }

        await ((isSkipped ? onAdSkipSuccess : onAdSkipFailure)?.Invoke() ?? Task.CompletedTask);
        return isSkipped;
    }

    private void OnLoaded(IRewardedAd? advert, string? error)
    {
        if (advert != null && error == null)
        {
            (_rewardedAd, _tryLoadCount, _lastLoadedTime) = (advert, 0, Now);
            Analytics.LogEvent("rewarded_ad_loaded", [new("ad_unit_id", AdUnitId), new("response_info", advert.ResponseInfo)]);
            Log.Info("Rewarded ad loaded with response : " + advert.ResponseInfo);
            return;
        }

        Analytics.LogEvent("rewarded_ad_load_failed", [new("ad_unit_id", AdUnitId), new("error_message", error ?? "unknown")]);
        Log.Error("Rewarded ad failed to load an ad with error : " + error);
        // The first request and five retries make six failures in a row before it gives up. The
        // retries follow one another without a pause.
        if (_tryLoadCount >= MaxLoadAttempts)
            return;
        _tryLoadCount++;
        LoadRewardedAd();
    }

    private async Task Show(string reward, Func<Task> onRewardEarned, Func<Task>? onAdClosed, RewardedAdClaim? claim)
    {
        string? session = null;
        // The session is asked for only when an advert is ready. The wait may outlast the advert,
        // so it is checked again below.
        if (claim != null && IsRewardedAdLoaded())
            await LoadingManager.ShowSubLoading(async () => session = await CreateRewardedAdSession(claim));
        if (_rewardedAd is not { CanShow: true } advert)
        {
            Log.Error("Rewarded ad is not loaded yet.");
            return;
        }

        Analytics.LogEvent("rewarded_ad_show_start");
        // Reset before the handlers are hooked and the advert starts, since those handlers read
        // and set both flags.
        _rewardEarned = _payoutReported = false;
        // The session must reach the advert before it is shown, because the network passes it to
        // the server when the advert was watched.
        if (session != null)
            advert.SetVerification(AuthManager.GetUserId() ?? "", session);
        advert.Paid += (value, currency) => OnPaid(value, currency, reward).Forget();
        advert.Clicked += () => OnClicked().Forget();
        advert.Closed += () => OnClosed(onAdClosed).Forget();
        advert.Show(() => OnEarned().Forget());

        // A click is worth as much as the whole advert.
        Task Grant(string trigger)
        {
            // The flag is set before the reward is awaited, so a click and a finished advert pay
            // once between them. After a click, OnEarned still logs its event but finds the flag
            // set and gives nothing more.
            if (_rewardEarned)
                return Task.CompletedTask;
            _rewardEarned = true;
            // A session exists only where there was a claim, hence the "!". With a session
            // onRewardEarned is not called, even if the claim fails.
            return session == null ? onRewardEarned() : ClaimReward(claim!, session, trigger);
        }

        Task OnClicked()
        {
            Analytics.LogEvent("rewarded_ad_show_clicked");
            return Grant(kClaimTriggerClicked);
        }

        async Task OnEarned()
        {
            Analytics.LogEvent("rewarded_ad_show_success");
            await Grant(kClaimTriggerEarned);
            // Looked at after the grant, so a Paid event that came by then has already reported
            // the value. Otherwise the showing is reported with a value of 0.
            if (_payoutReported)
                return;
            _payoutReported = true;
            await PostRewardedAdPayout(0, "USD", reward);
        }
    }

    private Task OnPaid(long value, string currency, string reward)
    {
        Analytics.LogEvent("rewarded_ad_show_paid");
        // Set before anything is awaited, so that OnEarned does not add its report of 0. The value
        // is in millionths: 5000 means 0.005 of the currency.
        _payoutReported = true;
        Analytics.LogRewardedAdRevenue(new(value, currency), AdUnitId, Network);
        return PostRewardedAdPayout(value, currency, reward);
    }

    private async Task OnClosed(Func<Task>? onAdClosed)
    {
        Analytics.LogEvent("rewarded_ad_show_closed");
        try
        {
            // A player who leaves early gets no callback. The flag tells that the grant has begun,
            // not that it is finished.
            if (_rewardEarned && onAdClosed != null)
                await onAdClosed();
        }
        finally
        {
            // Makes the advert just shown count as stale; otherwise LoadRewardedAd would keep it
            // for the rest of its 30 minutes. In the finally block, so a failing callback does not
            // stop the next load.
            _lastLoadedTime = DateTime.MinValue;
            LoadRewardedAd();
        }
    }

    /// <summary>Announces the advert to the server. Without a session the game gives the reward itself.</summary>
    private async Task<string?> CreateRewardedAdSession(RewardedAdClaim claim)
    {
        try
        {
            // The energy held here is saved first, because the claim later replaces it with the
            // server's figure. If saving fails, the catch below turns to the game's own reward.
            if (claim.IsEnergyReward)
                await Saves.SaveEnergyImmediately();
            RewardedAdSessionResponse? answer = await ApiRepository.CreateRewardedAdSession(
                new RewardedAdSessionRequest { reward = claim.Reward, timezone_offset_minutes = claim.TimezoneOffsetMinutes });
            if (answer?.status == "ok")
                return answer.session_id;
            Log.Info($"Rewarded ad session unavailable ({answer?.status}); falling back to client-side reward.");
        }
        catch (Exception error)
        {
            Log.Warning("Failed to create rewarded ad session; falling back to client-side reward: " + error.Message);
        }

        return null;
    }

    private async Task ClaimReward(RewardedAdClaim claim, string session, string trigger)
    {
        // For energy, the request and the taking over of the server's figure share one exclusive
        // write, so that another such write does not come between them.
        RewardedAdClaimResponse? answer = claim.IsEnergyReward
            ? await Saves.RunExclusiveEnergyWrite(async () =>
            {
                RewardedAdClaimResponse? granted = await RequestClaim(session, trigger);
                if (granted?.status == "granted")
                    Resources.SetEnergyFromServer(granted.energy);
                return granted;
            })
            : await RequestClaim(session, trigger);
        // With another status, or null after failed attempts, OnClaimed is not called.
        if (answer?.status == "granted" && claim.OnClaimed != null)
            await claim.OnClaimed(answer);
    }

    private async Task<RewardedAdClaimResponse?> RequestClaim(string session, string trigger)
    {
        // Built once, so a retry sends the same session and the same energy as the first attempt.
        var body = new RewardedAdClaimRequest { session_id = session, trigger = trigger, energy = Resources.Energy.Value };
        // Only an exception leads to another attempt; an answer of whatever status is returned at
        // once. Each failure is followed by a second's wait, the last one too, so null comes after
        // three seconds at the earliest.
        for (int attempt = 1; attempt <= kMaxClaimAttempts; attempt++)
        {
            try
            {
                return await ApiRepository.ClaimRewardedAd(body);
            }
            catch (Exception error)
            {
                Log.Error($"Failed to claim rewarded ad (attempt {attempt}): {error.Message}");
                await Wait.Seconds(1);
            }
        }

        return null;
    }

    private async Task PostRewardedAdPayout(float value, string currency, string reward)
    {
        try
        {
            await ApiRepository.PostRewardedAdPayout(new RewardedAdPayoutRequest { value = value, currency = currency, reward = reward });
        }
        catch (HttpRequestException error)
        {
            // A lost report must not disturb the reward, so a failed request is only logged. Other
            // kinds of exception go on to the caller.
            Log.Warning("Rewarded ad payout report failed. " + error.Message);
        }
    }
}

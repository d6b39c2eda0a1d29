using Solvira.ApiTypes.Purchase;

namespace Solvira.Store;

/// <summary>Adverts that the player watches for a reward.</summary>
public interface IRewardedAdService
{
    /// <summary>Whether adverts reach this device at all. If not, a ticket pays for what would cost one.</summary>
    bool HasAdverts { get; }

    /// <summary>Whether an advert can be shown at once.</summary>
    bool IsRewardedAdLoaded();

    /// <summary>Has an advert ready for when the player wants one.</summary>
    void LoadRewardedAd();

    /// <summary>Shows the advert that is ready. Returns before it is over.</summary>
    /// <param name="reward">What it is watched for, as statistics call it.</param>
    /// <param name="onRewardEarned">Gives the reward, unless the server does by the claim.</param>
    /// <param name="onAdClosed">Called when the player has earned the reward and is back.</param>
    /// <param name="claim">Lets the server give the reward.</param>
    void ShowRewardedAd(string reward, Func<Task> onRewardEarned, Func<Task>? onAdClosed = null, RewardedAdClaim? claim = null);

    /// <summary>Spends a ticket in place of an advert. True when the server took it.</summary>
    Task<bool> SkipRewardedAd(string reward, Func<Task>? onAdSkipSuccess, Func<Task>? onAdSkipFailure = null);
}

/// <summary>A reward that the server gives once an advert was watched.</summary>
public sealed class RewardedAdClaim
{
    public const string Diamond = "diamond";
    public const string DialogueTicket = "dialogue-ticket";
    public const string Energy = "energy";
    public const string DailyEnergy = "daily-energy";
    public const string AutoMergeCharge = "auto-merge-charge";

    public required string Reward { get; init; }

    public int TimezoneOffsetMinutes { get; init; }

    public Func<RewardedAdClaimResponse, Task>? OnClaimed { get; init; }

    public bool IsEnergyReward => Reward is Energy or DailyEnergy;
}

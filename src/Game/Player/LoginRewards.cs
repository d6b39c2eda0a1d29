using System.Globalization;
using Solvira.ApiTypes.User;
using Solvira.Core.Rewards.Common;
using Solvira.Core.UserData;

namespace Solvira.Core.Rewards.LoginRewards;

/// <param name="LoginRewardItems">The reward of each day of the calendar.</param>
public sealed record LoginRewardsConfig(IReadOnlyList<RewardItemConfig> LoginRewardItems);

/// <summary>The calendar that rewards the player for coming by.</summary>
public interface ILoginRewardsService
{
    /// <summary>Takes over what the server told at the sign-in.</summary>
    void SetLoginRewards(UserSignInResponse response);

    /// <summary>Lets the server pay today's reward. Without a connection it fails, and is paid as soon as there is one.</summary>
    Task ClaimLoginRewards();

    /// <summary>How many rewards the player has had, over all weeks.</summary>
    int LastRewardNo { get; }

    DateTime LastRewardDate { get; }

    /// <summary>Whether the player has not been rewarded today.</summary>
    bool IsLoginRewardAvailable { get; }

    LoginRewardsConfig LoginRewardsConfig { get; }
}

/// <inheritdoc cref="ILoginRewardsService"/>
public sealed class LoginRewardsService : ILoginRewardsService
{
    public int LastRewardNo { get; private set; }

    public DateTime LastRewardDate { get; private set; }

    public LoginRewardsConfig LoginRewardsConfig => field ??= new(ConfigsService.Read(RewardTables.Calendar.Days));

    public bool IsLoginRewardAvailable => LastRewardDate.Date < Stage.Current.Clock.Now.Date;

    [Introduce]
    private ResourcePosts Posts { get; set; } = null!;

    [Introduce]
    private IConfigsService ConfigsService { get; set; } = null!;

    public void SetLoginRewards(UserSignInResponse response)
    {
        LastRewardNo = response.last_login_reward_no;
        LastRewardDate = response.last_login_reward_date is { } date ? DateTime.Parse(date, CultureInfo.InvariantCulture) : DateTime.MinValue;
    }

    public Task ClaimLoginRewards()
    {
        LastRewardNo++;
        LastRewardDate = Stage.Current.Clock.Now.Date;
        return Posts.Send(new ClaimedDay { Date = LastRewardDate });
    }
}

using Solvira.ApiTypes.User;

namespace Solvira.Core.Rewards.LoginRewards;

/// <summary>The calendar that rewards the player for coming by.</summary>
public interface ILoginRewardsService
{
    /// <summary>Whether the player has not been rewarded today.</summary>
    bool IsLoginRewardAvailable { get; }

    /// <summary>Takes over what the server told at the sign-in.</summary>
    void SetLoginRewards(UserSignInResponse response);
}

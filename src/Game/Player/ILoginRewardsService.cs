using Solvira.ApiTypes.User;

namespace Solvira.Core.Rewards.LoginRewards;

/// <summary>The calendar that rewards the player for coming by.</summary>
public interface ILoginRewardsService
{
    /// <summary>Takes over what the server told at the sign-in.</summary>
    void SetLoginRewards(UserSignInResponse response);
}

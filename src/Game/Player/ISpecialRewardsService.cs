using Solvira.ApiTypes.User;

namespace Solvira.Core.Rewards.SpecialRewards;

/// <summary>Rewards outside the usual ways, each shown once.</summary>
public interface ISpecialRewardsService
{
    /// <summary>Takes over what the server told at the sign-in.</summary>
    void SetSpecialRewards(UserSignInResponse response);

    Task RegisterPromotionCode(string code);
}

using System.Diagnostics.CodeAnalysis;
using Solvira.ApiTypes.User;

namespace Solvira.Core.Rewards.SpecialRewards;

/// <summary>Rewards outside the usual ways, each shown once.</summary>
public interface ISpecialRewardsService
{
    /// <summary>Takes over what the server told at the sign-in.</summary>
    void SetSpecialRewards(UserSignInResponse response);

    /// <summary>Takes the next reward that waits to be shown.</summary>
    bool TryPop([NotNullWhen(true)] out SpecialRewardItem? reward);

    /// <summary>Whether the reward of an advert was made up for. Answers so once.</summary>
    bool TryPopRewardedAdRecovered();

    Task RegisterPromotionCode(string code);

    /// <summary>Takes what the server said about a code, if the player should hear it.</summary>
    bool TryPopPromotionNotice([NotNullWhen(true)] out PromotionCodeResponse? notice);
}

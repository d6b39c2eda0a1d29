using System.Diagnostics.CodeAnalysis;
using Solvira.ApiTypes.User;
using Solvira.Core.UserData;
using Solvira.Net;

namespace Solvira.Core.Rewards.SpecialRewards;

/// <summary>Rewards outside the usual ways, each shown once, and what else the server has to say about them.</summary>
public interface ISpecialRewardsService
{
    /// <summary>Takes over what the server told at the sign-in.</summary>
    void SetSpecialRewards(UserSignInResponse response);

    /// <summary>Lets the server pay a reward. Without a connection it fails, and is paid as soon as there is one.</summary>
    Task ClaimSpecialRewards(int rewardId);

    /// <summary>Takes the next reward that waits to be shown: the latest first.</summary>
    bool TryPop([NotNullWhen(true)] out SpecialRewardItem? reward);

    /// <summary>Whether the reward of an advert was made up for. Answers so once.</summary>
    bool TryPopRewardedAdRecovered();

    Task RegisterPromotionCode(string code);

    /// <summary>Takes what the server said about a code, if the player should hear it.</summary>
    bool TryPopPromotionNotice([NotNullWhen(true)] out PromotionCodeResponse? notice);
}

/// <inheritdoc cref="ISpecialRewardsService"/>
public sealed class SpecialRewardsService : ISpecialRewardsService
{
    private Stack<SpecialRewardItem> _specialRewards = [];
    private bool _rewardedAdRecovered;
    private PromotionCodeResponse? _promotionNotice;

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    [Introduce]
    private ResourcePosts Posts { get; set; } = null!;

    public void SetSpecialRewards(UserSignInResponse response)
    {
        _specialRewards = new(response.special_rewards ?? []);
        _rewardedAdRecovered = response.rewarded_ad_recovered is { Count: > 0 };
    }

    public Task ClaimSpecialRewards(int rewardId) => Posts.Send(new ClaimedSpecialReward { Id = rewardId });

    public bool TryPop([NotNullWhen(true)] out SpecialRewardItem? reward) => _specialRewards.TryPop(out reward);

    public bool TryPopRewardedAdRecovered()
    {
        bool recovered = _rewardedAdRecovered;
        _rewardedAdRecovered = false;
        return recovered;
    }

    public async Task RegisterPromotionCode(string code)
    {
        PromotionCodeResponse? answer = await ApiRepository.RegisterPromotionCode(new PromotionCodeRequest { promotion_code = code });
        if (answer is { status: "issued", reward: { } reward })
            _specialRewards.Push(reward);
        else if (answer != null && answer.status != "invalid")
            _promotionNotice = answer;
    }

    public bool TryPopPromotionNotice([NotNullWhen(true)] out PromotionCodeResponse? notice)
    {
        (notice, _promotionNotice) = (_promotionNotice, null);
        return notice != null;
    }
}

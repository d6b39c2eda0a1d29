using Solvira.Core;
using Solvira.Store;

namespace Solvira.Game.Tests.Merge;

/// <summary>An advert that the player closes the first time, and watches the second.</summary>
internal sealed class Adverts : IRewardedAdService
{
    private int _shown;

    /// <summary>Takes the place of the game's own, which has none.</summary>
    public static void Arrive()
    {
        DiContainer.Drop<IRewardedAdService>();
        DiContainer.RegisterInterfacesFor<Adverts>().AsSingleton();
    }

    public bool IsRewardedAdLoaded() => true;

    public void LoadRewardedAd()
    {
    }

    public void ShowRewardedAd(string reward, Func<Task> onRewardEarned, Func<Task>? onAdClosed, RewardedAdClaim? claim)
    {
        if (_shown++ > 0)
            onRewardEarned();
    }

    public Task<bool> SkipRewardedAd(string reward, Func<Task>? onAdSkipSuccess, Func<Task>? onAdSkipFailure) => Task.FromResult(false);
}

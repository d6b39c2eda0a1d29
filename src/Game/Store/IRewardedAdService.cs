namespace Solvira.Store;

/// <summary>Adverts that the player watches for a reward.</summary>
public interface IRewardedAdService
{
    /// <summary>Has an advert ready for when the player wants one.</summary>
    void LoadRewardedAd();
}

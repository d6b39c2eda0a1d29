namespace Solvira.Store;

/// <summary>Where rewarded adverts come from. Whatever it calls back, it calls on the game's thread.</summary>
public interface IRewardedAds
{
    /// <summary>Whether adverts reach this device at all.</summary>
    bool AreThere { get; }

    /// <param name="unit">The place in the game for which the advert is.</param>
    /// <param name="loaded">Hears of the advert, or why there is none.</param>
    void Load(string unit, Action<IRewardedAd?, string?> loaded);
}

/// <summary>One advert, good for one showing.</summary>
public interface IRewardedAd
{
    /// <summary>What it brought: millionths of a currency, and its code.</summary>
    event Action<long, string>? Paid;

    event Action? Clicked;

    event Action? Closed;

    bool CanShow { get; }

    string ResponseInfo { get; }

    /// <summary>What the network tells the game's server when the advert was watched.</summary>
    void SetVerification(string userId, string customData);

    /// <param name="earned">Hears when the player has watched enough.</param>
    void Show(Action earned);

    void Destroy();
}

/// <summary>No network brings adverts to a desktop. Tickets pay for everything.</summary>
internal sealed class NoAdverts : IRewardedAds
{
    public bool AreThere => false;

    public void Load(string unit, Action<IRewardedAd?, string?> loaded) => loaded(null, "There are no adverts on this device.");
}

namespace Tavrel.Core.Services;

/// <summary>Brings energy back point by point while the game runs.</summary>
public interface IEnergyService
{
    /// <summary>When the home screen last opened the energy store of its own accord, in local time.</summary>
    DateTime LatestEnergyStoreWindowForceOpenedTime { get; }

    /// <summary>Adds what came back meanwhile, and says by message how long the next point takes.</summary>
    void CheckEnergyTimer();

    void SetLatestEnergyStoreWindowForceOpenedTimeAtNow();
}

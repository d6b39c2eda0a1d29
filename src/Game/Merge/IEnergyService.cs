namespace Tavrel.Core.Services;

/// <summary>Brings energy back point by point while the game runs.</summary>
public interface IEnergyService
{
    /// <summary>Adds what came back meanwhile, and says by message how long the next point takes.</summary>
    void CheckEnergyTimer();
}

using Solvira.ApiTypes.Purchase;

namespace Solvira.Core.UserData;

/// <summary>Brings the player's level, currencies and energy from the server.</summary>
public interface IUserResourceService
{
    Task FetchUserResources();

    /// <summary>Asks the server for the next level and says whether it came.</summary>
    Task<bool> ClaimLevelUp();

    /// <summary>
    /// Buys something for diamonds. The server takes them and hands over the goods in one step, and then the screen shows
    /// both. Without a connection it fails; asked again, the same purchase is paid for once.
    /// </summary>
    /// <param name="type">What the diamonds are spent on.</param>
    /// <param name="price">Diamonds.</param>
    /// <param name="goods">What the player gets, and the documents that change with it.</param>
    /// <param name="metadata">More about the purchase, if its kind needs that.</param>
    /// <returns>False when the player has too few diamonds, or the server disagrees about the price.</returns>
    Task<bool> TryBuy(DiamondSpendType type, int price, PaymentRequest goods, Dictionary<string, object?>? metadata = null);
}

/// <summary>Writes the player's resources back to the server as they change.</summary>
public interface IUserResourceSaveService
{
    void SubscribeSaveServices();

    void UnsubscribeSaveServices();

    Task SaveEnergyImmediately();

    /// <summary>Runs a write of energy when no other one is under way.</summary>
    Task<T> RunExclusiveEnergyWrite<T>(Func<Task<T>> write);
}

namespace Solvira.Core.UserData;

/// <summary>Brings the player's level, currencies and energy from the server.</summary>
public interface IUserResourceService
{
    Task FetchUserResources();

    /// <summary>Asks the server for the next level and says whether it came.</summary>
    Task<bool> ClaimLevelUp();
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

using Solvira.ApiTypes.Purchase;
using Tavrel.Core.Saves;

namespace Tavrel.Core.Services;

// What the services of the merge scene offer each other, and the panels around the board.

/// <summary>Marks the service that starts the board. Nobody needs to call it.</summary>
public interface IGameService;

/// <summary>Knows where on the board something new can lie.</summary>
public interface IGameFieldService
{
    /// <summary>Any free cell, or null when there is none.</summary>
    GridPoint? GetFreeCell();

    /// <summary>The free cell nearest to another one; of several the one that is read first.</summary>
    /// <param name="generatorPosition">The cell from which one looks.</param>
    /// <param name="fromPoint">A cell that counts as free, because what lies there is about to leave it.</param>
    GridPoint? GetNearestFreeCell(GridPoint generatorPosition, GridPoint? fromPoint = null);

    /// <summary>Makes an element for a cell. It is on the board once somebody says so by message.</summary>
    IFieldElement CreateNewElement(ElementConfig config, GridPoint point, bool blocked);
}

/// <summary>Pays and is paid in coins, diamonds and energy.</summary>
public interface ICurrencyService
{
    /// <param name="currencySettings">The price.</param>
    /// <param name="diamondSpendType">What diamonds are spent on.</param>
    /// <returns>Whether the player had enough.</returns>
    bool TryPay(CurrencySettings currencySettings, DiamondSpendType diamondSpendType);

    void Sell(CurrencySettings currencySettings);
}

/// <summary>The merge board's music.</summary>
public interface IMergeGameBGMService
{
    void PlayRandomBGM();
}

/// <summary>Keeps the merge board's field, inventory, stock, progress and orders on the server.</summary>
public interface IGameSaveService
{
    /// <summary>Remembers that something has changed, which is saved before long. Ends a frame later.</summary>
    Task Save(GameSaveType saveType);

    /// <summary>Saves at once. What the server does not take now is saved before long.</summary>
    Task SaveNow(GameSaveType saveType);

    /// <summary>Saves everything at once, or fails.</summary>
    Task SaveAllNow();

    /// <summary>Writes the present state of the board into a record and saves that alone.</summary>
    Task ForceSaveLevel(FieldData? level);
}

/// <summary>Reads what was saved.</summary>
public interface IGameLoadService
{
    /// <summary>The record of a type, or null when none was saved yet.</summary>
    Task<T?> Load<T>() where T : class, ISavable;
}

/// <summary>Learns on the board how much of each chain the player has seen.</summary>
public interface IEvolutionsService : Solvira.Store.Services.IEvolutionsService
{
    EvolutionsProgressData GetData();

    /// <summary>Begins anew: the first item of each chain is known.</summary>
    void CreateEvolutionsProgress();

    /// <summary>The player has an item before him.</summary>
    void UpdateProgress(ElementConfig config);
}

/// <summary>Merges equal things by itself as long as its time lasts. The server keeps the time; here it counts down.</summary>
public interface IAutoMergeService
{
    /// <summary>The time has run out, and nothing merges any more.</summary>
    event Action? OnTimeExhausted;

    /// <summary>The server has said how much time there is.</summary>
    event Action? OnServerStateApplied;

    bool IsActive { get; }

    float RemainingSeconds { get; }

    /// <summary>Whether there is any time.</summary>
    bool CanActivate { get; }

    void StartAutoMerge();

    void StopAutoMerge();

    /// <summary>Adds time that the server has granted already.</summary>
    void ChargeAutoMerge(float seconds);

    /// <summary>Asks the server how much time there is.</summary>
    Task FetchInitialStateAsync();
}

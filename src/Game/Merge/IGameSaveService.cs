namespace Tavrel.Game.Services;

/// <summary>Keeps the merge board's field, inventory, stock and orders on the server.</summary>
public interface IGameSaveService
{
    Task SaveAllNow();
}

/// <summary>The merge board's music.</summary>
public interface IMergeGameBGMService
{
    void PlayRandomBGM(bool loop);
}

/// <summary>The merge items that wait beside the board.</summary>
public interface IElementStockLoader
{
    /// <summary>Loads the stock again after something on top of the board may have added to it.</summary>
    Task Reload();
}

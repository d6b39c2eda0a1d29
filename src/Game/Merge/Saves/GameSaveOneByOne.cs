/*
 * Saves the board and the player's items through an ISerializeStrategy. SaveNow and SaveAllNow
 * both end in the virtual Save, which picks the records by flag, and quitting the game calls
 * SaveAllNow. One subclass takes Save as it is, the other lets it through only for All. Initialize
 * sets up the quit hook and Dispose takes it back.
 */
using Tavrel.Core.Saves;
using Tavrel.Game.Field;
using Tavrel.Game.Services.Saves.Strategies;

namespace Tavrel.Game.Services.Saves;

/// <summary>
/// Writes each record by itself, one after the other, for boards that are kept on the device. A scene binds one of these
/// instead of <see cref="GameSaveEveryIntervalService"/>. Orders are not kept so.
/// </summary>
public abstract class GameSaveOneByOne : IGameSaveService, IInitializable, IDisposable, IMonoApplicationQuitHandler
{
    [Introduce(DiContainerGame.kNamespace)]
    private IConfigProcessor ConfigProcessor { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private IEvolutionsService EvolutionsService { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private IInventoryService InventoryService { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private IElementsStockService StockService { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private FieldLogicModel FieldLogicModel { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private GameServiceModel GameServiceModel { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private ISerializeStrategy SerializeStrategy { get; set; } = null!;

    public void Initialize() => MonoEventsListener.Instance.SubscribeOnApplicationQuit(this);

    public void Dispose() => MonoEventsListener.Instance.UnsubscribeFromApplicationQuit(this);

    public void OnApplicationQuit() => Stage.Current.Lifecycle.FinishFirst(SaveAllNow());

    public virtual async Task Save(GameSaveType saveType)
    {
        // Each write is awaited before the next one starts, so an exception here leaves the later
        // records unwritten. Field | Stock, 1 + 4 = 5, writes those two and skips the rest.
        if (saveType.HasFlag(GameSaveType.Field))
            await ForceSaveLevel(GameServiceModel.LoadedLevel);
        if (saveType.HasFlag(GameSaveType.Inventory))
            await SerializeStrategy.Save(InventoryService.GetData());
        if (saveType.HasFlag(GameSaveType.Stock))
            await SerializeStrategy.Save(StockService.GetData());
        if (saveType.HasFlag(GameSaveType.EvolutionsProgress))
            await SerializeStrategy.Save(EvolutionsService.GetData());
    }

    public Task SaveNow(GameSaveType saveType) => Save(saveType);

    public Task SaveAllNow() => Save(GameSaveType.All);

    public Task ForceSaveLevel(FieldData? level)
    {
        ArgumentNullException.ThrowIfNull(level);
        // Replaces the elements of the given level with what stands on the board now; its width
        // and height stay as they were.
        level.SavedElementsData = [.. FieldLogicModel.FieldElements.Values.Select(ConfigProcessor.ConvertToFieldElementData)];
        level.RegionLocks = FieldLogicModel.RegionLocks;
        // Both strategies take the record's name from the compile-time type, here FieldData, so a
        // variable typed as ISavable would lose it.
        return SerializeStrategy.Save(level);
    }
}

/// <summary>Saves with every action.</summary>
public sealed class GameSaveOnEveryActionService : GameSaveOneByOne;

/// <summary>Saves everything when the game ends, and nothing before.</summary>
public sealed class GameSaveOnQuitService : GameSaveOneByOne
{
    public override Task Save(GameSaveType saveType)
    {
        // All flags must be set: Field | Inventory is 3, not 31, and is only logged. SaveNow
        // passes through here too, but ForceSaveLevel does not and writes at once.
        if (saveType == GameSaveType.All)
            return base.Save(saveType);
        Log.Info("This save strategy works only on application quit.");
        return Task.CompletedTask;
    }
}

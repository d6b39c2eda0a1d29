/*
 * Brings the merge scene's services and models from nothing to a playable state, from saved
 * records where there are some and from defaults where not. Collaborators are fetched when a
 * command is constructed, and ExecuteAsync does the work. Most steps load one record and take null
 * as the sign that nothing was saved. The order matters: the stock must be set up before the
 * field, because that step may add to the stock and setting it up clears the queue. The progress
 * step reads the elements that the field step has put into FieldLogicModel, so it has to come
 * after it.
 */
using Solvira.Core.Story;
using Solvira.Net;
using Tavrel.Core.Saves;
using Tavrel.Game.Field;
using Tavrel.Game.Services;
using Tavrel.Game.Services.Saves;

namespace Tavrel.Game.Commands;

// What has to be there before the board can be played, step by step. A step that fails is logged, and the others go on.

/// <summary>Gets the templates of the scene ready.</summary>
public sealed class PreparePrefabsCommand : Command
{
    private readonly ITavrelPrefabFactory _prefabFactory = DiContainerGame.Get<ITavrelPrefabFactory>()!;

    public override Task ExecuteAsync() => _prefabFactory.LoadAllPrefabs();
}

/// <summary>Loads the inventory, or begins one.</summary>
public sealed class PrepareInventoryCommand : Command
{
    private readonly IApiRepository _apiRepository = DiContainer.Get<IApiRepository>()!;
    private readonly IGameLoadService _loadService = DiContainerGame.Get<IGameLoadService>()!;
    private readonly IInventoryService _inventoryService = DiContainerGame.Get<IInventoryService>()!;

    public override async Task ExecuteAsync()
    {
        // Null means no record, and the new inventory then skips the size check below.
        if (await _loadService.Load<InventoryData>() is not { } inventory)
        {
            _inventoryService.CreateInventory();
            return;
        }

        // A record with a size below 1 gets the number of slots from the server before the service
        // sees it: 0 is replaced, 1 or more is kept.
        if (inventory.InventorySize < 1)
            inventory.InventorySize = (await _apiRepository.GetInventorySlots())!.slots;
        _inventoryService.SetupInventory(inventory);
    }
}

/// <summary>Loads what waits beside the board. It runs again whenever something on top of the board may have added to it.</summary>
public sealed class PrepareStockCommand : Command
{
    private readonly IGameLoadService _loadService = DiContainerGame.Get<IGameLoadService>()!;
    private readonly IElementsStockService _stockService = DiContainerGame.Get<IElementsStockService>()!;

    /// <summary>Shows what the player was given elsewhere while the board is open.</summary>
    public static async Task RefreshOpenBoard()
    {
        // In another scene this returns before a command is constructed, so nothing is fetched
        // from the scene's container there.
        if (SceneLoader.GetCurrentSceneType() != SceneType.MergeGame)
            return;
        await new PrepareStockCommand().ExecuteAsync();
        // Fired only after the load has ended, so that listeners read the new queue and not the
        // old one.
        DiContainer.Get<IMessageBus>()!.Fire<ElementStockRefreshedMessage>();
    }

    public override async Task ExecuteAsync()
    {
        // Both ways replace the queue instead of adding to it, so running this again does not
        // double what waits.
        if (await _loadService.Load<ElementsStockData>() is { } stock)
            _stockService.SetupStock(stock);
        else
            _stockService.CreateStock();
    }
}

/// <summary>Loads the board, or lays out the first one.</summary>
public sealed class PrepareFieldCommand : Command
{
    /// <summary>
    /// Size of a board that is restored from a record; a first board takes its size from the level
    /// config instead.
    /// </summary>
    private const int Columns = 7;
    private const int Rows = 10;

    private readonly IConfigsService _configsService = DiContainer.Get<IConfigsService>()!;
    private readonly IGameLoadService _loadService = DiContainerGame.Get<IGameLoadService>()!;
    private readonly IFieldElementFactory _fieldElementFactory = DiContainerGame.Get<IFieldElementFactory>()!;
    private readonly IGameSaveService _saveService = DiContainerGame.Get<IGameSaveService>()!;
    private readonly IConfigProcessor _configProcessor = DiContainerGame.Get<IConfigProcessor>()!;
    private readonly IElementsStockService _stockService = DiContainerGame.Get<IElementsStockService>()!;
    private readonly IBubbleManager _bubbleManager = DiContainerGame.Get<IBubbleManager>()!;
    private readonly GameServiceModel _gameServiceModel = DiContainerGame.Get<GameServiceModel>()!;
    private readonly FieldLogicModel _fieldLogicModel = DiContainerGame.Get<FieldLogicModel>()!;

    public override async Task ExecuteAsync()
    {
        FieldData? saved = await _loadService.Load<FieldData>();
        List<IFieldElement> homeless = saved == null ? [] : Restore(saved);
        FieldData level = saved ?? BuildDefault();
        // The defaults are written into the record as well as the model, so both hold the same
        // locks and the next use of the record finds them.
        _fieldLogicModel.RegionLocks = level.RegionLocks ??= _configsService.GetRegionLockConfig().GetDefaultRegionLocks();
        _gameServiceModel.LoadedLevel = level;
        // Elements without a cell go on as plain configs at the end of the stock. Add also saves
        // the stock at once.
        foreach (IFieldElement element in homeless)
            _stockService.Add(element.ConfigParameters.ElementConfig);
        // Only a board that was just laid out is saved here, once the model and LoadedLevel are
        // filled.
        if (saved == null)
            await _saveService.Save(GameSaveType.Field);
    }

    /// <summary>Puts everything back into its cell. What finds it taken, or has none, is the answer: the player keeps that too.</summary>
    private List<IFieldElement> Restore(FieldData saved)
    {
        (_fieldLogicModel.FieldWidth, _fieldLogicModel.FieldHeight) = (Columns, Rows);
        List<IFieldElement> homeless = [];
        // Entries for which the factory gives no element are dropped by OfType and do not reach
        // the stock either.
        foreach (IFieldElement element in saved.SavedElementsData.Select(_fieldElementFactory.CreateFieldElement).OfType<IFieldElement>())
        {
            // The bounds are asked first, and TryAdd lets the first element keep a cell: of two
            // saved at (3, 2), the second becomes homeless. Only a bubble that got its cell is
            // registered, since a homeless one loses its bubble on the way into the stock.
            if (!HasCell(element.InfoParameters.LogicPosition) || !_fieldLogicModel.FieldElements.TryAdd(element.InfoParameters.LogicPosition, element))
                homeless.Add(element);
            else if (element.InfoParameters.IsBubbled)
                _bubbleManager.RegisterBubbleItem(element);
        }

        return homeless;
    }

    /// <summary>
    /// X counts rows and Y counts columns, so (9, 6) is the last cell; (7, 2) lies on the board,
    /// but (2, 7) does not.
    /// </summary>
    private static bool HasCell(GridPoint point) => point is { X: >= 0 and < Rows, Y: >= 0 and < Columns };

    private FieldData BuildDefault()
    {
        LevelConfig level = _configsService.LevelConfig;
        (_fieldLogicModel.FieldWidth, _fieldLogicModel.FieldHeight) = (level.FieldWidth, level.FieldHeight);
        // Add throws when two entries of the level config share a position, unlike the restoring
        // above, which tolerates it.
        foreach (LevelElementData element in level.FieldElementsData)
            _fieldLogicModel.FieldElements.Add(element.Position, _fieldElementFactory.CreateFieldElement(element));
        return _configProcessor.BuildLevel();
    }
}

/// <summary>Loads what the neighbours ask for. Before the tutorial is over they ask for nothing.</summary>
public sealed class PrepareNpcOrderCommand : Command
{
    private readonly IStoryQuestManager _storyQuestManager = DiContainer.Get<IStoryQuestManager>()!;
    private readonly IGameLoadService _loadService = DiContainerGame.Get<IGameLoadService>()!;
    private readonly INpcOrderService _npcOrderService = DiContainerGame.Get<INpcOrderService>()!;

    public override async Task ExecuteAsync()
    {
        // Until the tutorial is done the saved record is not even read. Afterwards a missing
        // record leaves the order service as it is.
        if (!_storyQuestManager.IsTutorialQuestAllCompleted())
            _npcOrderService.LoadNpcOrderData(new());
        else if (await _loadService.Load<NpcOrderData>() is { } orders)
            _npcOrderService.LoadNpcOrderData(orders);
    }
}

/// <summary>Loads how much of each chain the player has seen, and looks at what lies on the board.</summary>
public sealed class CheckEvolutionsProgressCommand : Command
{
    private readonly IGameLoadService _loadService = DiContainerGame.Get<IGameLoadService>()!;
    private readonly IGameSaveService _saveService = DiContainerGame.Get<IGameSaveService>()!;
    private readonly IEvolutionsService _evolutionsService = DiContainerGame.Get<IEvolutionsService>()!;
    private readonly FieldLogicModel _fieldLogicModel = DiContainerGame.Get<FieldLogicModel>()!;

    public override async Task ExecuteAsync()
    {
        EvolutionsProgressData? progress = await _loadService.Load<EvolutionsProgressData>();
        // A missing record compares as null and gives false, so it is treated like one with no
        // entries: both begin anew.
        bool isKnown = progress?.EvolutionsProgress.Count > 0;
        if (isKnown)
            _evolutionsService.SetupEvolutionsProgress(progress!);
        else
            _evolutionsService.CreateEvolutionsProgress();
        // Runs after either branch, because setting up or creating lays the base to which the
        // board's elements are added.
        foreach (IFieldElement element in _fieldLogicModel.FieldElements.Values)
            _evolutionsService.UpdateProgress(element.ConfigParameters.ElementConfig);
        // Progress that was known already is not saved by this step, even if the loop added to it.
        if (!isKnown)
            await _saveService.Save(GameSaveType.EvolutionsProgress);
    }
}

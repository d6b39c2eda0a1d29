using Solvira.ApiTypes.Purchase;
using Solvira.Core.UserData;
using Solvira.UI.Popups;
using Tavrel.Core.Saves;
using Tavrel.Game.Field;
using Tavrel.Game.Services.Saves.Strategies;

namespace Tavrel.Game.Services.Saves;

/// <summary>
/// Sends what has changed to the server every few seconds, and at once when something is paid for: then the board is a
/// part of the payment. The board, the inventory and the stock are always saved together, and with them what the player
/// has: an item on its way between them is then saved once, not twice or never, and so is what was made for energy.
/// </summary>
public sealed class GameSaveEveryIntervalService
    : IGameSaveService, IInitializable, IDisposable, IUpdatable, IMonoApplicationQuitHandler, IMonoApplicationPauseHandler
{
    private const string Name = "[GameSaveEveryIntervalService]";

    /// <summary>Items move between these three.</summary>
    private const GameSaveType Places = GameSaveType.Field | GameSaveType.Inventory | GameSaveType.Stock;

    private static readonly GameSaveType[] Parts =
        [GameSaveType.Field, GameSaveType.Inventory, GameSaveType.Stock, GameSaveType.EvolutionsProgress, GameSaveType.NpcOrder];

    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private GameSaveType _saveQueue;
    private bool _isLoaded;
    private bool _isStoreOpen;
    private float _time;
    private float _interval;

    private bool CanSave => _isLoaded && !_isStoreOpen;

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private IWindowSystem WindowSystem { get; set; } = null!;

    [Introduce]
    private ResourcePosts Posts { get; set; } = null!;

    [Introduce]
    private IConfigsService ConfigsService { get; set; } = null!;

    [Introduce]
    private UserSettingsData UserSettingsData { get; set; } = null!;

    [Introduce]
    private UserResourceModel UserResourceModel { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private IConfigProcessor ConfigProcessor { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private IEvolutionsService EvolutionsService { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private IInventoryService InventoryService { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private IElementsStockService StockService { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private INpcOrderService NpcOrderService { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private IBubbleManager BubbleManager { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private FieldLogicModel FieldLogicModel { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private GameServiceModel GameServiceModel { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private ISerializeStrategy SerializeStrategy { get; set; } = null!;

    public void Initialize()
    {
        _heard.Add<LoadedGameMessage>(_ => OnLoaded());
        _heard.Add<SceneLoadedMessage>(message => _isStoreOpen |= message.SceneType == SceneType.Store);
        _heard.Add<SceneUnloadedMessage>(message => _isStoreOpen &= message.SceneType != SceneType.Store);
        Posts.BoardRefused += LeaveRefusedBoard;
        MonoEventsListener.Instance.SubscribeOnApplicationQuit(this);
        MonoEventsListener.Instance.SubscribeOnApplicationPause(this);
    }

    public void Dispose()
    {
        _heard.Clear();
        Posts.Board = null;
        Posts.BoardRefused -= LeaveRefusedBoard;
        MonoEventsListener.Instance.UnsubscribeFromApplicationQuit(this);
        MonoEventsListener.Instance.UnsubscribeFromApplicationPause(this);
    }

    public Task Save(GameSaveType saveType)
    {
        _saveQueue |= saveType;
        return Wait.Frame();
    }

    public async Task SaveNow(GameSaveType saveType)
    {
        try
        {
            await Send(saveType);
        }
        catch (HttpRequestException error)
        {
            Log.Warning($"{Name} Save failed, sent again by itself: {error.Message}");
        }
    }

    /// <remarks>A board that is left while it loads would replace what was saved with nothing.</remarks>
    public Task SaveAllNow() => Send(GameSaveType.All);

    public async Task ForceSaveLevel(FieldData? level)
    {
        if (level == null)
            return;
        Fill(level);
        await SerializeStrategy.Save(level);
    }

    public void Update()
    {
        if (!CanSave)
            return;
        _time += Stage.Current.Clock.UnscaledDelta;
        if (_time < _interval)
            return;
        _time = 0;
        if (_saveQueue != 0 || UserResourceModel.LastSyncedEnergy != UserResourceModel.Energy.Value)
            SaveNow(0).Forget();
    }

    /// <summary>The window is hidden, and may be closed from there.</summary>
    public void OnApplicationPause(bool pause)
    {
        if (!pause || !CanSave)
            return;
        SaveNow(GameSaveType.Field).Forget();
        Posts.Keep();
    }

    public void OnApplicationQuit()
    {
        if (!CanSave)
            return;
        Stage.Current.Lifecycle.FinishFirst(SaveNow(GameSaveType.All));
        Posts.Keep();
    }

    private void OnLoaded()
    {
        _interval = ConfigsService.GameConfig.SaveInterval;
        _isLoaded = true;
        Posts.Board = TakeBoard;
        SaveNow(0).Forget();
    }

    /// <summary>What is not loaded yet is saved later.</summary>
    private Task Send(GameSaveType saveType)
    {
        _saveQueue |= saveType;
        return _isLoaded ? Posts.Send(new PaymentRequest()) : Task.CompletedTask;
    }

    private PaymentRequest TakeBoard()
    {
        GameSaveType saveType = _saveQueue;
        _saveQueue = 0;
        Dictionary<string, object?> data = Collect(saveType);
        UserResourceModel.MarkEnergySynced(UserResourceModel.Energy.Value);
        return new() { totals = UserResourceModel.Totals, data = data };
    }

    /// <summary>The player goes on with the board that the server has, by way of the title, which fetches everything anew.</summary>
    private void LeaveRefusedBoard()
    {
        _isLoaded = false;
        Posts.Board = null;
        WindowSystem.OpenOnce(new MessagePopupArgs
        {
            Message = MergeText.Of(MergeGameUIKeys.BoardOutOfDate),
            OnClose = () =>
            {
                WindowSystem.CloseWindowAll();
                SceneLoader.LoadTitleScene();
            },
        });
    }

    /// <summary>The records of these parts, by their names. What cannot be saved now stays in the queue.</summary>
    private Dictionary<string, object?> Collect(GameSaveType saveType)
    {
        Dictionary<string, object?> data = [];
        foreach (GameSaveType part in Parts.Where(part => (saveType | Places).HasFlag(part)))
        {
            if (RecordOf(part) is { } record)
                data[SavesHelper.GetFileName(record.GetType())] = record;
            else if (saveType.HasFlag(part))
                Miss(part);
        }

        return data;
    }

    private ISavable? RecordOf(GameSaveType part) => part switch
    {
        GameSaveType.Field when GameServiceModel.LoadedLevel is { } level => Fill(level),
        GameSaveType.Inventory when InventoryService.GetData() is { InventorySize: > 0 } inventory => inventory,
        GameSaveType.Stock when StockService.GetData() is { } stock && stock.Elements?.Length == UserSettingsData.GetStockLength() => stock,
        GameSaveType.EvolutionsProgress when EvolutionsService.GetData() is { EvolutionsProgress.Count: > 0 } progress => progress,
        GameSaveType.NpcOrder => NpcOrderService.GetData(),
        _ => null,
    };

    private void Miss(GameSaveType part)
    {
        _saveQueue |= part;
        if (part == GameSaveType.Field)
            return;
        string what = part switch { GameSaveType.EvolutionsProgress => "Evolutions progress", _ => part.ToString() };
        Log.Error($"{Name} {what} data is empty. Cannot save {what.ToLowerInvariant()}.");
        if (part == GameSaveType.Inventory)
            MessageBus.Fire<NetworkFailureEvent>();
    }

    private FieldData Fill(FieldData level)
    {
        // What a bubble leaves behind belongs to the board, though smoke still hides it.
        BubbleManager.PlacePendingRewards();
        level.SavedElementsData = [.. FieldLogicModel.FieldElements.Values.Select(ConfigProcessor.ConvertToFieldElementData)];
        level.RegionLocks = FieldLogicModel.RegionLocks;
        return level;
    }
}

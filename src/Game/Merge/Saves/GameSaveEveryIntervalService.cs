using Solvira.Core.UserData;
using Solvira.Net;
using Tavrel.Core.Saves;
using Tavrel.Game.Field;
using Tavrel.Game.Services.Saves.Strategies;

namespace Tavrel.Game.Services.Saves;

/// <summary>
/// Sends what has changed to the server every few seconds, all of it in one request. Requests follow each other, so that
/// an older state never replaces a newer one. The board, the inventory and the stock are always saved together: an item on
/// its way between them is then saved once, not twice or never.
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
    private readonly SemaphoreSlim _sending = new(1, 1);
    private GameSaveType _saveQueue;
    private bool _isLoaded;
    private bool _isStoreOpen;
    private bool _isFlushing;
    private float _time;
    private float _interval;

    private bool CanSave => _isLoaded && !_isStoreOpen;

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    [Introduce]
    private IConfigsService ConfigsService { get; set; } = null!;

    [Introduce]
    private UserSettingsData UserSettingsData { get; set; } = null!;

    [Introduce]
    private UserResourceModel UserResourceModel { get; set; } = null!;

    [Introduce]
    private IUserResourceSaveService EnergySaveService { get; set; } = null!;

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
        MonoEventsListener.Instance.SubscribeOnApplicationQuit(this);
        MonoEventsListener.Instance.SubscribeOnApplicationPause(this);
    }

    public void Dispose()
    {
        _heard.Clear();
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
            _saveQueue |= saveType;
            Log.Warning($"{Name} Save failed, queued for retry: {error.Message}");
        }
    }

    /// <remarks>A board that is left while it loads would replace what was saved with nothing.</remarks>
    public Task SaveAllNow() => _isLoaded ? Send(GameSaveType.All) : Task.CompletedTask;

    public async Task ForceSaveLevel(FieldData? level)
    {
        if (level == null)
            return;
        Fill(level);
        await SerializeStrategy.Save(level);
    }

    public void Update()
    {
        if (!CanSave || _isFlushing)
            return;
        _time += Stage.Current.Clock.UnscaledDelta;
        if (_time >= _interval)
            Flush().Forget();
    }

    /// <summary>The window is hidden, and may be closed from there.</summary>
    public void OnApplicationPause(bool pause)
    {
        if (pause && CanSave)
            Safely(Send(GameSaveType.Field)).Forget();
    }

    public void OnApplicationQuit()
    {
        if (CanSave)
            Stage.Current.Lifecycle.FinishFirst(Safely(Send(GameSaveType.All)));
    }

    private void OnLoaded()
    {
        _interval = ConfigsService.GameConfig.SaveInterval;
        _isLoaded = true;
        Flush().Forget();
    }

    private async Task Flush()
    {
        _isFlushing = true;
        await Safely(SendQueue());
        _time = 0;
        _isFlushing = false;
    }

    private async Task SendQueue()
    {
        GameSaveType saveType = _saveQueue;
        _saveQueue = 0;
        try
        {
            await Send(saveType);
        }
        catch
        {
            _saveQueue |= saveType;
            throw;
        }
    }

    private static async Task Safely(Task save)
    {
        try
        {
            await save;
        }
        catch (Exception error)
        {
            Log.Warning($"{Name} Save failed: {error.Message}");
        }
    }

    private async Task Send(GameSaveType saveType)
    {
        await _sending.WaitAsync();
        try
        {
            Dictionary<string, object?> data = Collect(saveType);
            // What was made on the board has been paid for with energy.
            Task energy = UserResourceModel.LastSyncedEnergy == UserResourceModel.Energy.Value ? Task.CompletedTask : EnergySaveService.SaveEnergyImmediately();
            if (data.Count > 0)
                await ApiRepository.SaveMultipleGameData(new() { data = data });
            await energy;
        }
        finally
        {
            _sending.Release();
        }
    }

    /// <summary>The records of these parts, by their names. What cannot be saved now stays in the queue.</summary>
    private Dictionary<string, object?> Collect(GameSaveType saveType)
    {
        Dictionary<string, object?> data = [];
        GameSaveType together = (saveType & Places) == 0 ? saveType : saveType | Places;
        foreach (GameSaveType part in Parts)
        {
            if (!together.HasFlag(part))
                continue;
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

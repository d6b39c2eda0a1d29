using Solvira.Core.DailyMission;
using Solvira.Core.Story;
using Solvira.Core.UserData;
using Tavrel.Game.Actions;
using Tavrel.Game.Field;
using Tavrel.Game.Services;
using Tavrel.Game.Services.Saves;
using Tavrel.Game.Services.Saves.Strategies;
using Tavrel.Game.Windows;

namespace Tavrel.Game;

/// <summary>
/// The merge scene: binds its services, which end with it, and starts the board once everything stands and the player is
/// signed in.
/// </summary>
public sealed class GameRoot : DiRoot, ISavesBeforeLeaving
{
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private bool _gameStarted;

    /// <summary>Nothing that happened on the board may be lost on the way home.</summary>
    public async Task SaveBeforeLeaving()
    {
        await DiContainerGame.Get<IGameSaveService>()!.SaveAllNow();
        await DiContainer.Get<IDailyMissionService>()!.SaveDailyMission();
        await DiContainer.Get<IEventStoryQuestService>()!.SaveAllQuestDatas();
        await DiContainer.Get<IUserResourceSaveService>()!.SaveEnergyImmediately();
    }

    protected override void OnInstall()
    {
        // The order is behaviour: services hear of everything on the board in it.
        Bind<GameService>();
        Bind<GameFieldService>();
        Bind<GameFieldActionsService>();
        Bind<GameSaveEveryIntervalService>();
        Bind<InventoryService>();
        Bind<GeneratorService>();
        Bind<CurrencyService>();
        Bind<ElementService>();
        Bind<ElementsStockService>();
        Bind<EvolutionsService>();
        Bind<NpcOrderService>();
        Bind<MergeQuestService>();
        Bind<ElementDescriptionService>();
        BindItself<InfoPanelService>();
        Bind<FieldLogic>();
        Bind<ConfigProcessor>();
        Bind<GameLoadService>();
        Bind<TavrelPrefabFactory>();
        Bind<FieldElementVisualFactory>();
        Bind<FieldElementFactory>();
        Bind<FieldFactory>();
        Bind<NpcOrderFactory>();
        Bind<HintsManager>();
        Bind<BubbleManager>();
        Bind<AutoMergeService>();
        BindItself<FieldLogicModel>();
        BindItself<GameServiceModel>();
        BindItself<InventoryServiceModel>();
        BindItself<ElementsStockServiceModel>();
        BindItself<NpcOrderServiceModel>();
        Bind<SpreadGeneratorService>();
        Bind<MergeGameBgmService>();
        Bind<ServerSerializeStrategy>();
    }

    protected override void Run() => Start().Forget();

    protected override void Destroyed()
    {
        _heard.Clear();
        Analytics.LogEvent("merge_game_end");
        DiContainerGame.Clear();
    }

    private static void Bind<T>() where T : class => DiContainerGame.RegisterInterfacesFor<T>().AsSingleton();

    private static void BindItself<T>() where T : class => DiContainerGame.Register<T>().AsSingleton();

    private async Task Start()
    {
        MergeWindows.Register(Lifetime);
        DiContainer.Get<IMessageBus>()!.Fire<ShowLoadingScreen>();
        // Whatever stands around the board listens from its first frame on.
        await Wait.Frame(cancellation: Lifetime);
        foreach (AddressablesPreloader preloader in Node.GetAll<AddressablesPreloader>())
            await preloader.Load();
        // The scene of the story that led here may still be on its way to the server, and the board serves the quests after it.
        await Wait.Until(static () => !LoadingManager.IsSubLoadingShowing, Lifetime);
        if (!IsAlive)
            return;
        _heard.Add<AuthSignInEvent>(_ => FireGameStartMessage());
        Analytics.LogEvent("merge_game_start");
        FireGameStartMessage();
    }

    private void FireGameStartMessage()
    {
        if (_gameStarted || !DiContainer.Get<IAuthManager>()!.IsSignedIn)
            return;
        _gameStarted = true;
        DiContainer.Get<IMessageBus>()!.Fire<StartGameMessage>();
    }
}

/*
 * Sets up the process in two stages. Created binds and initialises the services and then calls
 * Run, which registers windows and scene builders and loads settings, all before it returns.
 * Started then begins the slower steps in _toStart, which StartUp lets other callers await or try
 * again. From then on Update passes each frame to the container, and changes of focus lead to
 * WelcomeBack, which refreshes the player's resources after a long absence. The services live in
 * the static DiContainer, not in this object, so only one root may be at work.
 */
using Solvira.CharacterProfile;
using Solvira.Core.DailyMission;
using Solvira.Chat;
using Solvira.Core.CharacterProfile;
using Solvira.Core.Dialogue;
using Solvira.Core.Gift;
using Solvira.Core.GiftSendingEvent;
using Solvira.Core.Notifications;
using Solvira.Core.Rewards.LevelUpRewards;
using Solvira.Core.Rewards.LoginRewards;
using Solvira.Core.Rewards.SpecialRewards;
using Solvira.Core.Story;
using Solvira.Core.Tutorial;
using Solvira.Core.UserData;
using Solvira.Home;
using Solvira.Home.Character;
using Solvira.Home.UI;
using Solvira.Memories;
using Solvira.Net;
using Solvira.Player;
using Solvira.Store;
using Solvira.Story;
using Solvira.Title;
using Solvira.Tutorial;
using Solvira.UI.Animation;
using Solvira.UI.Audio;
using Solvira.UI.Effects;
using Solvira.UI.Popups;
using Solvira.UI.Widgets;
using Tavrel.Game;
using Tavrel.Game.Services;

namespace Solvira.Core;

/// <summary>
/// Where the game begins: binds all services that live as long as the program, registers the windows that every scene
/// can open, and keeps the services' frames coming.
/// </summary>
public sealed class CoreRoot : DiRoot
{
    /// <summary>
    /// The limit itself counts as long: 3:00 away leads to a fetch, 2:59 does not.
    /// </summary>
    private static readonly TimeSpan LongAbsence = TimeSpan.FromMinutes(3);

    /// <summary>
    /// Steps that have not succeeded yet, in the order in which they must run. Signing in comes
    /// last, so it waits until Addressables are initialised.
    /// </summary>
    private readonly Queue<Func<Task>> _toStart = new([StartAdverts, AddressablesUtil.InitializeAsync, StartSignIn]);
    /// <summary>
    /// The latest run of the queue, null before the first. It is replaced only once it has faulted,
    /// so callers share one run while it lasts and after it succeeds.
    /// </summary>
    private Task? _starting;
    private DateTime _lastAppPaused;

    /// <summary>The one live root.</summary>
    public static CoreRoot? Instance { get; private set; }

    /// <summary>Puts the root on the stage, where it stays whatever scene is shown.</summary>
    public static void Install(Stage stage)
    {
        stage.Scenes.Keep(new Node("CoreRoot") { new CoreRoot(), new DeepLinkHandler(), new SubLoadingEventWrapper() });
        stage.Scenes.Keep(LoadingScreen.Build());
        AudioManager.Install(stage);
        NotificationBanner.Install(stage);
    }

    /// <summary>
    /// Starts, one after the other, what takes time. What failed is tried again by the next call, and what stands is not
    /// started twice.
    /// </summary>
    public Task StartUp() => _starting = _starting is { IsFaulted: false } ? _starting : StartWaiting();

    protected override void Created()
    {
        // A second root has to leave before base.Created, because binding the same types again
        // under the same key throws. For the same reason the container must have been cleared
        // before a new root can follow a dead one.
        if (Instance is { IsAlive: true })
        {
            Node.Destroy();
            return;
        }

        Instance = this;
        Log.Info("Environment: Production mode");
        // Without a first value, a gain of focus that no loss preceded would count as an absence
        // since the year 1.
        _lastAppPaused = Stage.Clock.Now;
        Stage.Lifecycle.FocusChanged += OnFocusChanged;
        base.Created();
    }

    /// <summary>The title asks for the same work and tells the player when it fails.</summary>
    protected override void Started() => StartUp();

    /// <summary>
    /// AsSingleton creates each instance at once, but marked members are filled and Initialize is
    /// called only after the last binding here. A constructor therefore can't use marked members,
    /// while a service may mark one that is bound further down. Such a service is set up when it is
    /// first asked for, ahead of its own place.
    /// </summary>
    protected override void OnInstall()
    {
        // The order is behaviour: services are made, started and told of messages in it.
        Bind<DeviceAccounts>();
        Bind<AuthManager>();
        Bind<MessageBus>();
        Bind<ApiClient>();
        Bind<ApiRepository>();
        BindItself<ResourcePosts>();
        Bind<ConfigsService>();
        Bind<StoreConfigService>();
        Bind<NoAdverts>();
        Bind<RewardedAdService>();
        BindItself<UserResourceModel>();
        Bind<LevelUpRewardsService>();
        BindItself<SpecialPackageModel>();
        Bind<EnergyService>();
        Bind<UserResourceService>();
        Bind<UserResourceSaveService>();
        Bind<LoginRewardsService>();
        Bind<SpecialRewardsService>();
        Bind<UserProfileService>();
        Bind<DailyMissionService>();
        Bind<DailyMissionConfigService>();
        BindItself<CommonStatusModel>();
        Bind<CommonStatusService>();
        BindItself<CharacterStatusModel>();
        Bind<CharacterStatusService>();
        Bind<CharacterChatCountService>();
        Bind<DialogueService>();
        Bind<ChatHistoryService>();
        Bind<CharacterProfileService>();
        Bind<PurchaseCharacterService>();
        Bind<PurchaseCharacterSkinService>();
        BindItself<GiftProgressModel>();
        Bind<GiftInfoService>();
        Bind<GiftProgressService>();
        BindItself<GiftBatchProgressModel>();
        Bind<GiftBatchProgressService>();
        BindItself<UserSettingsData>();
        Bind<WindowSystem>();
        Bind<WindowFactory>();
        Bind<WindowUtils>();
        BindItself<PlayedElsewhere>();
        Bind<AndroidButtonManager>();
        BindItself<RewardTargetModel>();
        Bind<EffectsFactory>();
        Bind<EffectsManager>();
        BindItself<UserStoryModel>();
        Bind<StoryService>();
        Bind<StoryManager>();
        Bind<StoryQuestManager>();
        Bind<StoryQuestService>();
        Bind<StoryWindowUtils>();
        Bind<GiftSendingEventService>();
        Bind<SideStoryManager>();
        Bind<SideStoryService>();
        Bind<SideStoryQuestManager>();
        Bind<SideStoryQuestService>();
        Bind<SideStoryWindowUtils>();
        Bind<EventStoryManager>();
        Bind<EventStoryService>();
        Bind<EventStoryQuestManager>();
        Bind<EventStoryQuestService>();
        Bind<EventStoryWindowUtils>();
        Bind<StoryLogManager>();
        BindItself<StoryEventModel>();
        Bind<NotificationsManager>();
        Bind<UIAnimationManager>();
        Bind<UIAnimationFactory>();
        Bind<CharacterBackgroundService>();
        Bind<CharacterSkinService>();
        Bind<GiftSendService>();
        Bind<TutorialManager>();
    }

    protected override void Run()
    {
        Analytics.LogEvent("core_root_run_start");
        RegisterWindows();
        DiContainer.Get<IConfigsService>()!.Load();
        // The enum member's name is the key, so renaming a SceneType member changes the key under
        // which its builder is found.
        PrefabUtils.Define(nameof(SceneType.Title), TitleCanvas.Build);
        PrefabUtils.Define(nameof(SceneType.Home), HomeScene.Build);
        PrefabUtils.Define(nameof(SceneType.MergeGame), MergeGameScene.Build);
        PrefabUtils.Define(nameof(SceneType.Memories), MemoriesCanvas.Build);
        PrefabUtils.Define(nameof(SceneType.CharacterProfile), CharacterProfileCanvas.Build);
        PrefabUtils.Define(nameof(SceneType.Store), StoreScene.Build);
        SkinStoreScene.DefineAll();
        PrefabUtils.Define(WorldSpaceBackground.Key, WorldSpaceBackground.Build);
        DiContainer.Get<IWindowFactory>()!.LoadPrefabs();
        DiContainer.Get<UserSettingsData>()!.LoadData();
        Analytics.LogEvent("core_root_run_end");
    }

    /// <summary>
    /// A second live root would give every updatable service two updates a frame.
    /// </summary>
    protected override void Update() => DiContainer.Update();

    /// <summary>
    /// Only the interfaces become keys: IAuthManager finds the AuthManager, while asking for the
    /// class itself logs an error and gives null. A class with several interfaces is still one
    /// instance. Two classes can't share an interface here unless the container reserves it.
    /// </summary>
    private static void Bind<T>() where T : class => DiContainer.RegisterInterfacesFor<T>().AsSingleton();

    /// <summary>
    /// For classes that are asked for by their own type, such as UserSettingsData in Run.
    /// </summary>
    private static void BindItself<T>() where T : class => DiContainer.Register<T>().AsSingleton();

    private static Task StartAdverts()
    {
        Analytics.LogEvent("initialize_mobile_ads");
        return Task.CompletedTask;
    }

    /// <summary>
    /// An exception from Init leaves this step in the queue, so the next attempt logs app_open
    /// again.
    /// </summary>
    private static Task StartSignIn()
    {
        Analytics.MarkAnalyticsReady();
        Analytics.LogEvent("app_open");
        DiContainer.Get<IAuthManager>()!.Init();
        return Task.CompletedTask;
    }

    /// <summary>
    /// Works through the queue until it is empty or a step throws, which faults the task. If
    /// InitializeAsync fails, the next StartUp begins with it again and does not repeat
    /// StartAdverts.
    /// </summary>
    private async Task StartWaiting()
    {
        while (_toStart.TryPeek(out Func<Task>? start))
        {
            await start();
            // Removed only after success; taking it out before the await would lose a failed step
            // for good.
            _toStart.Dequeue();
        }
    }

    private void OnFocusChanged(bool focused)
    {
        if (focused)
            WelcomeBack().Forget();
        else
            _lastAppPaused = Stage.Clock.Now;
    }

    /// <summary>Looks what happened at the server while the player was away, and gets ready for the next time.</summary>
    private async Task WelcomeBack()
    {
        await Wait.RealSeconds(.1);
        // Measured after the short wait. If focus is lost again during that wait, the newer time
        // counts and the fetch is left out.
        if (DiContainer.Get<IAuthManager>()!.IsSignedIn && Stage.Clock.Now - _lastAppPaused >= LongAbsence)
        {
            // A failed request must not keep the advert and the notifications below from their
            // turn. Other kinds of exception do end the method here.
            try
            {
                await DiContainer.Get<IUserResourceService>()!.FetchUserResources();
            }
            catch (HttpRequestException error)
            {
                Log.Warning("User resources fetch failed. " + error.Message);
            }
        }

        // From here on the work follows every return, however short the absence and whether or not
        // the player is signed in.
        await Wait.RealSeconds(5);
        DiContainer.Get<IRewardedAdService>()!.LoadRewardedAd();
        INotificationsManager? notifications = DiContainer.Get<INotificationsManager>();
        notifications?.RegisterNotification(NotificationType.LoginRewards);
        notifications?.RegisterNotification(NotificationType.LimitedTimeEnergy);
    }

    /// <summary>
    /// Run calls this first, so the windows are registered before LoadPrefabs.
    /// </summary>
    private static void RegisterWindows()
    {
        Analytics.LogEvent("core_root_register_windows");
        PopupWindows.Register();
        TitleWindows.Register();
        StoryWindows.Register();
        StoreWindows.Register();
        PlayerWindows.Register();
        HomeWindows.Register();
        ChatWindows.Register();
        GiftWindows.Register();
        TutorialWindows.Register();
    }
}

using Solvira.Core.UserData;
using Solvira.Net;
using Solvira.Store;
using Solvira.UI.Animation;
using Solvira.UI.Audio;
using Solvira.UI.Effects;
using Solvira.UI.Popups;
using Solvira.UI.Widgets;

namespace Solvira.Core;

/// <summary>
/// Where the game begins: binds all services that live as long as the program, registers the windows that every scene
/// can open, and keeps the services' frames coming.
/// </summary>
public sealed class CoreRoot : DiRoot
{
    /// <summary>The one live root.</summary>
    public static CoreRoot? Instance { get; private set; }

    /// <summary>Puts the root on the stage, where it stays whatever scene is shown.</summary>
    public static void Install(Stage stage)
    {
        stage.Scenes.Keep(new Node("CoreRoot") { new CoreRoot(), new DeepLinkHandler() });
        AudioManager.Install(stage);
        NotificationBanner.Install(stage);
    }

    protected override void Created()
    {
        if (Instance is { IsAlive: true })
        {
            Node.Destroy();
            return;
        }

        Instance = this;
        Log.Info("Environment: Production mode");
        base.Created();
    }

    protected override void OnInstall()
    {
        // The order is behaviour: services are made, started and told of messages in it.
        Bind<MessageBus>();
        Bind<ApiClient>();
        Bind<ApiRepository>();
        BindItself<ResourcePosts>();
        Bind<AwaitedConfigs>();
        Bind<StoreConfigService>();
        BindItself<UserResourceModel>();
        Bind<UserResourceService>();
        Bind<UserResourceSaveService>();
        Bind<UserProfileService>();
        Bind<AwaitedDailyMissions>();
        BindItself<CommonStatusModel>();
        Bind<CommonStatusService>();
        BindItself<CharacterStatusModel>();
        Bind<CharacterStatusService>();
        Bind<CharacterChatCountService>();
        BindItself<UserSettingsData>();
        Bind<WindowSystem>();
        Bind<WindowFactory>();
        Bind<WindowUtils>();
        Bind<AndroidButtonManager>();
        BindItself<RewardTargetModel>();
        Bind<EffectsFactory>();
        Bind<EffectsManager>();
        Bind<AwaitedStory>();
        Bind<AwaitedEventQuests>();
        Bind<AwaitedNotifications>();
        Bind<UIAnimationManager>();
        Bind<UIAnimationFactory>();
    }

    protected override void Run()
    {
        Analytics.LogEvent("core_root_run_start");
        RegisterWindows();
        DiContainer.Get<IWindowFactory>()!.LoadPrefabs();
        DiContainer.Get<UserSettingsData>()!.LoadData();
        Analytics.LogEvent("core_root_run_end");
    }

    protected override void Update() => DiContainer.Update();

    private static void Bind<T>() where T : class => DiContainer.RegisterInterfacesFor<T>().AsSingleton();

    private static void BindItself<T>() where T : class => DiContainer.Register<T>().AsSingleton();

    private static void RegisterWindows()
    {
        Analytics.LogEvent("core_root_register_windows");
        WindowStorage.Register<ConfirmPopupPresenter, ConfirmPopupWindow>(WindowName.ConfirmPopup, SortingLayers.Modal, false);
        WindowStorage.Register<MessagePopupPresenter, MessagePopupWindow>(WindowName.MessagePopup, SortingLayers.Modal, false);
        WindowStorage.Register<ShareSheetPresenter, ShareSheetWindow>(WindowName.ShareSheet, SortingLayers.Modal, false);
        WindowStorage.Register<InputPopupPresenter, InputPopupWindow>(WindowName.InputPopup, SortingLayers.Modal, false);
        WindowStorage.Register<AffectionLevelUpPopupPresenter, AffectionLevelUpPopupWindow>(WindowName.AffectionLevelUpPopup, SortingLayers.Popup, true);
    }
}

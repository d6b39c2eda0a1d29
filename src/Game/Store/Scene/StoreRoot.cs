/*
 * Runs the store from start to end. OnInstall registers the services in DiContainerStore, Run
 * listens for focus changes and starts Open, and Open loads templates, server data and preloaders
 * one after the other before it fires StoreDataLoaded, which StoreTabGroup and the loading sign
 * wait for. Returning focus repeats only RefreshStoreCooltimes. Destroyed ends the subscription
 * and clears the bindings.
 */
using Tavrel.Core.Saves;
using Tavrel.Game.Services.Saves.Strategies;
using IEvolutionsService = Solvira.Store.Services.IEvolutionsService;

namespace Solvira.Store;

/// <summary>The store: binds its services, which end with it, loads what it sells, and then lets the shelves be filled.</summary>
public sealed class StoreRoot : DiRoot
{
    protected override void OnInstall()
    {
        // The order is behaviour: services are made and started in it.
        Bind<StoreWidgetFactory>();
        Bind<TodaySpecialService>();
        Bind<LimitedOfferService>();
        Bind<CoinPurchaseService>();
        Bind<DiamondPurchaseService>();
        Bind<DialogueTicketPurchaseService>();
        Bind<SpecialPackagePurchaseService>();
        Bind<GameLoadService>();
        Bind<Services.EvolutionsService>();
        Bind<ServerSerializeStrategy>();
    }

    protected override void Run()
    {
        Stage.Lifecycle.FocusChanged += OnFocusChanged;
        Open().Forget();
    }

    protected override void Destroyed()
    {
        // Unsubscribing comes before Clear, so that no later focus change looks for services in
        // emptied bindings.
        Stage.Lifecycle.FocusChanged -= OnFocusChanged;
        DiContainerStore.Clear();
    }

    private static void Bind<T>() where T : class => DiContainerStore.RegisterInterfacesFor<T>().AsSingleton();

    private static T Get<T>() where T : class => DiContainerStore.Get<T>()!;

    /// <summary>What the server doesn't tell is left out; the rest of the store opens all the same.</summary>
    private static async Task LoadSafely(Func<Task> load)
    {
        // Only HttpRequestException stops here. Another error passes to the caller, and within
        // Open it closes the store.
        try
        {
            await load();
        }
        catch (HttpRequestException error)
        {
            Log.Warning("Store data load failed. " + error.Message);
        }
    }

    private async Task Open()
    {
        Analytics.LogEvent("store_scene_open");
        try
        {
            StoreWindows.RegisterOfScene(Lifetime);
            await Get<IStoreWidgetFactory>().Initialize();
            await LoadSafely(Get<ITodaySpecialService>().LoadTodaySpecial);
            await RefreshStoreCooltimes();
            await LoadSafely(LoadEvolutionsProgress);
            foreach (AddressablesPreloader preloader in Node.GetAll<AddressablesPreloader>())
                await preloader.Load();
            // If the store ended during the preloads, this throws, and StoreDataLoaded isn't fired
            // for it.
            Lifetime.ThrowIfCancellationRequested();
            DiContainer.Get<IMessageBus>()!.Fire<StoreDataLoaded>();
        }
        catch (Exception error) when (IsAlive)
        {
            Log.Error("The store can't open.", error);
            SceneLoader.UnloadScene(SceneType.Store);
            DiContainer.Get<IWindowUtils>()!.OpenMessagePopupWindowWithKey(StoreUIKeys.StoreClosed, LOCALIZATION_DATA_TABLE.StoreUI).Forget();
        }
        finally
        {
            // Reached after success, failure and an early end alike, so the loading screen doesn't
            // stay up.
            DiContainer.Get<IMessageBus>()?.Fire<HideLoadingScreen>();
        }
    }

    /// <summary>Asks the server for everything that changes by itself.</summary>
    private async Task RefreshStoreCooltimes()
    {
        // The services are looked up while the array is built, outside LoadSafely, so an error
        // there isn't taken for a failed request.
        Func<Task>[] loads =
        [
            Get<ILimitedOfferService>().LoadLimitedOffers,
            Get<ICoinPurchaseService>().LoadCoinCooltime,
            Get<IDiamondPurchaseService>().LoadDiamondCooltime,
            Get<IDialogueTicketPurchaseService>().LoadDialogueTicketCooltime,
            Get<ISpecialPackagePurchaseService>().LoadSpecialPackageList,
        ];
        foreach (Func<Task> load in loads)
        {
            await LoadSafely(load);
            Lifetime.ThrowIfCancellationRequested();
        }
    }

    private static async Task LoadEvolutionsProgress()
    {
        // Without saved progress the evolutions service is left as it is.
        if (await Get<IGameLoadService>().Load<EvolutionsProgressData>() is { } progress)
            Get<IEvolutionsService>().SetupEvolutionsProgress(progress);
    }

    private void OnFocusChanged(bool focused)
    {
        // Until the templates are there, Open hasn't reached its own refresh, which will ask for
        // the same data.
        if (focused && Get<IStoreWidgetFactory>().IsInitialized)
            RefreshStoreCooltimes().Forget();
    }
}

/*
 * Ties each window name to its presenter, window and sorting layer. Register takes no lifetime,
 * whereas RegisterOfScene hands on the store's token; StoreRoot calls it in Open before anything
 * is loaded.
 */
using Solvira.Home.Windows;
using Tavrel.Game.Windows.ElementInfo;

namespace Solvira.Store;

/// <summary>The windows of the store.</summary>
internal static class StoreWindows
{
    /// <summary>Those that open everywhere.</summary>
    public static void Register()
    {
        WindowStorage.Register<EnergyStorePresenter, EnergyStoreWindow>(WindowName.EnergyStore, SortingLayers.Popup, true);
        WindowStorage.Register<NotEnoughResourcePopupPresenter, NotEnoughResourcePopupWindow>(WindowName.NotEnoughResourcePopup, SortingLayers.Modal, false);
        WindowStorage.Register<SkinReturnPopupPresenter, SkinReturnPopupWindow>(WindowName.SkinReturnPopup, SortingLayers.Popup, true);
        WindowStorage.Register<SpecialPackagePopupPresenter, SpecialPackagePopupWindow>(WindowName.SpecialPackagePopup, SortingLayers.Popup, true);
    }

    /// <param name="scene">The life of the store.</param>
    public static void RegisterOfScene(CancellationToken scene)
    {
        Analytics.LogEvent("store_root_register_windows");
        // The token is StoreRoot's Lifetime, which binds this entry to one visit to the store,
        // unlike the four above.
        WindowStorage.Register<ElementInfoPresenter, ElementInfoWindow>(WindowName.StoreElementInfo, SortingLayers.Popup, true, scene);
    }
}

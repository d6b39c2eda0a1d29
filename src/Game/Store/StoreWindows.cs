using Solvira.Home.Windows;

namespace Solvira.Store;

/// <summary>The windows of the store that open everywhere.</summary>
internal static class StoreWindows
{
    public static void Register()
    {
        WindowStorage.Register<EnergyStorePresenter, EnergyStoreWindow>(WindowName.EnergyStore, SortingLayers.Popup, true);
    }
}

/*
 * Ties each merge window to its presenter and its WindowName in the WindowStorage. All
 * registrations share the popup layer and the scene's cancellation token.
 */
using Tavrel.Game.UI.Quests;
using Tavrel.Game.Windows.ElementInfo;

namespace Tavrel.Game.Windows;

/// <summary>The windows of the merge scene.</summary>
internal static class MergeWindows
{
    /// <summary>
    /// Call it before any of these windows is opened. A further window of the scene needs its own
    /// line here, with a presenter and a window that belong together and a name not used by
    /// another.
    /// </summary>
    public static void Register(CancellationToken scene)
    {
        WindowStorage.Register<InventoryPresenter, InventoryWindow>(WindowName.Inventory, SortingLayers.Popup, false, scene);
        WindowStorage.Register<ElementInfoPresenter, ElementInfoWindow>(WindowName.ElementInfo, SortingLayers.Popup, false, scene);
        WindowStorage.Register<GeneratorChargePopupPresenter, GeneratorChargePopupWindow>(WindowName.GeneratorChargePopup, SortingLayers.Popup, false, scene);
        WindowStorage.Register<StoryMergeQuestPresenter, StoryMergeQuestWindow>(WindowName.StoryMergeQuest, SortingLayers.Popup, false, scene);
        WindowStorage.Register<AutoMergePopupPresenter, AutoMergePopupWindow>(WindowName.AutoMergePopup, SortingLayers.Popup, false, scene);
        WindowStorage.Register<AutoMergeChargePopupPresenter, AutoMergeChargePopupWindow>(WindowName.AutoMergeChargePopup, SortingLayers.Popup, false, scene);
    }
}

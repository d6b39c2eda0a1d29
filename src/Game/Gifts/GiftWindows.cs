/*
 * Ties the names of the gift windows to their presenters, window classes and sorting layers in
 * WindowStorage; the confirm popup goes on the Modal layer, the gift list and the reward choice on
 * the Popup layer.
 */
using Solvira.Home.Windows.GiftConfirmPopup;
using Solvira.Home.Windows.GiftEventRewardSelectPopup;
using Solvira.Home.Windows.GiftV2;

namespace Solvira.Core.Gift;

/// <summary>The windows in which gifts are chosen.</summary>
internal static class GiftWindows
{
    public static void Register()
    {
        WindowStorage.Register<GiftConfirmPopupPresenter, GiftConfirmPopupWindow>(WindowName.GiftConfirmPopup, SortingLayers.Modal, false);
        WindowStorage.Register<GiftListV2Presenter, GiftListV2Window>(WindowName.GiftListV2, SortingLayers.Popup, true);
        WindowStorage.Register<GiftEventRewardSelectPopupPresenter, GiftEventRewardSelectPopupWindow>(WindowName.GiftEventRewardSelectPopup, SortingLayers.Popup, true);
    }
}

/*
 * Registers the shared popups by pairing each presenter with its window, a name and a layer. Each
 * pair must match the types that the presenter names in its base class. The level-up popup alone
 * goes on the Popup layer and passes true; the others are modal and pass false.
 */
using Solvira.Store;

namespace Solvira.UI.Popups;

/// <summary>The windows that every subject uses.</summary>
internal static class PopupWindows
{
    public static void Register()
    {
        WindowStorage.Register<ConfirmPopupPresenter, ConfirmPopupWindow>(WindowName.ConfirmPopup, SortingLayers.Modal, false);
        WindowStorage.Register<MessagePopupPresenter, MessagePopupWindow>(WindowName.MessagePopup, SortingLayers.Modal, false);
        WindowStorage.Register<ShareSheetPresenter, ShareSheetWindow>(WindowName.ShareSheet, SortingLayers.Modal, false);
        WindowStorage.Register<InputPopupPresenter, InputPopupWindow>(WindowName.InputPopup, SortingLayers.Modal, false);
        WindowStorage.Register<AdSkipConfirmPopupPresenter, AdSkipConfirmPopupWindow>(WindowName.AdSkipConfirmPopup, SortingLayers.Modal, false);
        WindowStorage.Register<AffectionLevelUpPopupPresenter, AffectionLevelUpPopupWindow>(WindowName.AffectionLevelUpPopup, SortingLayers.Popup, true);
    }
}

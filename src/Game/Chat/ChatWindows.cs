/*
 * Ties the presenter of each chat popup to its window and name, and puts them on the popup layer.
 */
using Solvira.Home.Windows.CharacterDialogueSettingsPopup;
using Solvira.Home.Windows.DialogueMessageSelectPopup;
using Solvira.Home.Windows.DialogueReportDetail;
using Solvira.Home.Windows.DialogueReportList;

namespace Solvira.Chat;

/// <summary>The windows of the chat.</summary>
internal static class ChatWindows
{
    /// <summary>
    /// The chat screen opens these popups through their presenters or argument types, so a new
    /// popup needs its own entry here with a matching presenter and window.
    /// </summary>
    public static void Register()
    {
        WindowStorage.Register<DialogueMessageSelectPopupPresenter, DialogueMessageSelectPopupWindow>(WindowName.DialogueMessageSelectPopup, SortingLayers.Popup, true);
        WindowStorage.Register<CharacterDialogueSettingsPopupPresenter, CharacterDialogueSettingsPopupWindow>(WindowName.CharacterDialogueSettingsPopup, SortingLayers.Popup, true);
        WindowStorage.Register<DialogueReportListPresenter, DialogueReportListWindow>(WindowName.DialogueReportList, SortingLayers.Popup, true);
        WindowStorage.Register<DialogueReportDetailPresenter, DialogueReportDetailWindow>(WindowName.DialogueReportDetail, SortingLayers.Popup, true);
    }
}

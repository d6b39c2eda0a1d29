/*
 * Ties the story's presenters to the windows that show them, each pair under its own name, with a
 * sorting layer and a flag. Register does it in one call and then hands over to EventPopups for
 * its own registrations.
 */
using Solvira.Core.Story;
using Solvira.Home.Story;
using Solvira.Home.Windows;
using Solvira.Home.Windows.SideStoryQuestPopup;
using Solvira.Home.Windows.StoryModePopup;
using Solvira.Home.Windows.StoryNotPurchasedAlertPopup;
using Solvira.Home.Windows.StoryQuestPopup;
using Solvira.Home.Windows.StoryReplayAskPopup;
using Solvira.Home.Windows.StoryReplayPopup;
using Solvira.Home.Windows.Vive8zoPackageAlertPopup;

namespace Solvira.Story;

/// <summary>The windows of the story.</summary>
internal static class StoryWindows
{
    public static void Register()
    {
        WindowStorage.Register<StoryPresenter, StoryWindow>(WindowName.Story, SortingLayers.Popup, false);
        WindowStorage.Register<StoryQuestPopupPresenter, StoryQuestPopupWindow>(WindowName.StoryQuestPopup, SortingLayers.Popup, true);
        // Registered on the Modal layer, while the quest popups use Popup.
        WindowStorage.Register<StoryModePopupPresenter, StoryModePopupWindow>(WindowName.StoryModePopup, SortingLayers.Modal, true);
        WindowStorage.Register<SideStoryQuestPopupPresenter, SideStoryQuestPopupWindow>(WindowName.SideStoryQuestPopup, SortingLayers.Popup, true);
        // Shares its window class with the next registration but not its layer, Modal here and
        // Popup there. A change to SideStoryOwnerWindow therefore affects two presenters.
        WindowStorage.Register<StoryNotPurchasedAlertPopupPresenter, SideStoryOwnerWindow>(WindowName.StoryNotPurchasedAlertPopup, SortingLayers.Modal, true);
        WindowStorage.Register<Vive8zoPackageAlertPopupPresenter, SideStoryOwnerWindow>(WindowName.Vive8zoPackageAlertPopup, SortingLayers.Popup, true);
        WindowStorage.Register<StoryReplayPopupPresenter, StoryReplayPopupWindow>(WindowName.StoryReplayPopup, SortingLayers.Popup, true);
        // Like StoryPresenter, this one passes false as the last argument; the other registrations
        // here pass true.
        WindowStorage.Register<StoryReplayAskPopupPresenter, StoryReplayAskPopupWindow>(WindowName.StoryReplayAskPopup, SortingLayers.Popup, false);
        EventPopups.Register();
    }
}

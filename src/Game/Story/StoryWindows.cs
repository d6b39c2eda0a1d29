using Solvira.Core.Story;
using Solvira.Home.Story;
using Solvira.Home.Windows.StoryModePopup;
using Solvira.Home.Windows.StoryQuestPopup;

namespace Solvira.Story;

/// <summary>The windows of the story.</summary>
internal static class StoryWindows
{
    public static void Register()
    {
        WindowStorage.Register<StoryPresenter, StoryWindow>(WindowName.Story, SortingLayers.Popup, false);
        WindowStorage.Register<StoryQuestPopupPresenter, StoryQuestPopupWindow>(WindowName.StoryQuestPopup, SortingLayers.Popup, true);
        WindowStorage.Register<StoryModePopupPresenter, StoryModePopupWindow>(WindowName.StoryModePopup, SortingLayers.Modal, true);
        EventPopups.Register();
    }
}

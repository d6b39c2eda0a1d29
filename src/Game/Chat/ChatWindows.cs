using Solvira.Home.Windows.CharacterDialogueSettingsPopup;
using Solvira.Home.Windows.DialogueMessageSelectPopup;

namespace Solvira.Chat;

/// <summary>The windows of the chat.</summary>
internal static class ChatWindows
{
    public static void Register()
    {
        WindowStorage.Register<DialogueMessageSelectPopupPresenter, DialogueMessageSelectPopupWindow>(WindowName.DialogueMessageSelectPopup, SortingLayers.Popup, true);
        WindowStorage.Register<CharacterDialogueSettingsPopupPresenter, CharacterDialogueSettingsPopupWindow>(WindowName.CharacterDialogueSettingsPopup, SortingLayers.Popup, true);
    }
}

/*
 * Ties the touch bark window to its presenter, its window name and the popup sorting layer in
 * WindowStorage.
 */
using Solvira.Home.Windows.CharacterTouchBark;

namespace Solvira.Home;

/// <summary>The windows of the home screen.</summary>
internal static class HomeWindows
{
    public static void Register()
    {
        WindowStorage.Register<CharacterTouchBarkPresenter, CharacterTouchBarkWindow>(WindowName.CharacterTouchBark, SortingLayers.Popup, true);
    }
}

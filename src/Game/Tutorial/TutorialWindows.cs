using Solvira.Home.Tutorial;

namespace Solvira.Tutorial;

/// <summary>The window in which lessons are played.</summary>
internal static class TutorialWindows
{
    public static void Register()
    {
        WindowStorage.Register<TutorialPresenter, TutorialWindow>(WindowName.Tutorial, SortingLayers.Tutorial, true);
    }
}

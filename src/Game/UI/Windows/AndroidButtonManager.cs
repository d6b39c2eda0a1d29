using Solvira.UI.Popups;

namespace Solvira.UI.Windows;

public interface IAndroidButtonManager;

/// <summary>A window in which the player would lose something if Escape closed it.</summary>
public interface IStaysOpen
{
    /// <summary>Goes back one step inside the window, and says whether there was one.</summary>
    bool GoBack();
}

/// <summary>A part of a scene from which one goes back before one leaves the scene.</summary>
public interface IGoesBack
{
    void GoBack();
}

/// <summary>Escape goes back: it closes the foremost window, then leaves the scene, and at home asks whether to quit.</summary>
public sealed class AndroidButtonManager : IAndroidButtonManager, IUpdatable
{
    /// <summary>A second press right after the first one is a slip.</summary>
    private static readonly TimeSpan EscapeDelay = TimeSpan.FromMilliseconds(500);

    private DateTime _lastInputTimeOfEscapeKey = Stage.Current.Clock.Now;

    [Introduce]
    private IWindowSystem WindowSystem { get; set; } = null!;

    public void Update()
    {
        if (!Stage.Current.Keyboard.Pressed(Key.Escape) || LoadingManager.IsSubLoadingShowing)
            return;
        DateTime now = Stage.Current.Clock.Now;
        if (now - _lastInputTimeOfEscapeKey <= EscapeDelay)
            return;
        if (WindowSystem.LastWindow is IStaysOpen window)
        {
            if (!window.GoBack())
                ShowExitConfirmation();
        }
        else if (!WindowSystem.CloseLastWindow())
        {
            HandleBackButtonPress();
        }

        _lastInputTimeOfEscapeKey = now;
    }

    private void HandleBackButtonPress()
    {
        if (SceneLoader.LastSceneOnTop is { } scene)
            SceneLoader.UnloadScene(scene);
        else if (Stage.Current.Scenes.Active?.GetAll<IGoesBack>().Find(static part => part is Component { IsActive: true }) is { } part)
            part.GoBack();
        else if (SceneLoader.GetCurrentSceneType() is SceneType.Home or SceneType.Title)
            ShowExitConfirmation();
        else
            SceneLoader.LoadScene(SceneType.Home);
    }

    private void ShowExitConfirmation() => WindowSystem.OpenWindow<ConfirmPopupPresenter>(true, true, new ConfirmPopupArgs
    {
        StringKey = HomeUIKeys.ExitGameMessage,
        OnConfirm = Stage.Current.Lifecycle.Quit,
    }).Forget();
}

using Solvira.UI.Popups;

namespace Solvira.Core.UserData;

/// <summary>
/// A game is played on one device at a time. When the player has signed in on another one, this device says so and returns
/// to the title; what the server has not heard of by then no longer counts.
/// </summary>
public sealed class PlayedElsewhere : IInitializable, IDisposable
{
    private bool _isTelling;

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private IWindowSystem WindowSystem { get; set; } = null!;

    [Introduce]
    private IAuthManager AuthManager { get; set; } = null!;

    [Introduce]
    private ResourcePosts Posts { get; set; } = null!;

    public void Initialize() => MessageBus.AddListener<PlayedElsewhereMessage>(Tell);

    public void Dispose() => MessageBus.RemoveListener<PlayedElsewhereMessage>(Tell);

    private void Tell(PlayedElsewhereMessage message)
    {
        if (_isTelling || !AuthManager.IsSignedIn)
            return;
        _isTelling = true;
        WindowSystem.Open(new MessagePopupArgs
        {
            Message = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.PlayedElsewhere),
            OnClose = Leave,
        }).Forget();
    }

    private void Leave()
    {
        _isTelling = false;
        WindowSystem.CloseWindowAll();
        Posts.Forget();
        AuthManager.SignOut();
        // The home screen returns to the title by itself.
        if (SceneLoader.GetCurrentSceneType() is not (SceneType.Home or SceneType.Title))
            SceneLoader.LoadTitleScene();
    }
}

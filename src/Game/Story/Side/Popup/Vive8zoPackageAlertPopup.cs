/*
 * Puts Vive8zo's story on the shared owner window. Unlike the popup that hands its confirm click
 * back to the opener, this one takes no callback: its button plays a click, closes the window and
 * loads the store scene itself.
 */
using Solvira.Core.Story;
using Solvira.UI.Audio;

namespace Solvira.Home.Windows.Vive8zoPackageAlertPopup;

public sealed record Vive8zoPackageAlertPopupArgs : IWindowArgs<Vive8zoPackageAlertPopupPresenter>;

/// <summary>Tells of vive8zo before the player has met them.</summary>
public sealed class Vive8zoPackageAlertPopupPresenter : WindowPresenter<SideStoryOwnerWindow, WindowModel, Vive8zoPackageAlertPopupArgs>
{
    protected override void OnInitialize(Vive8zoPackageAlertPopupArgs args)
    {
        View.SetStory(SideStoryType.Vive8zo);
        View.OnStoreButtonClicked += () =>
        {
            AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
            WindowSystem.CloseWindowOnly(this);
            SceneLoader.LoadScene(SceneType.Store, 1);
        };
    }
}

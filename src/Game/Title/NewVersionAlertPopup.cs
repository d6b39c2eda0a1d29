/*
 * Leads the player to the store page: Build chooses the wording by whether StorePage is empty, and
 * the presenter answers the window's close event by opening that page.
 */
using Solvira.Core.UserData;
using Solvira.UI;

namespace Solvira.Title;

public sealed record NewVersionAlertPopupArgs : IWindowArgs<NewVersionAlertPopupPresenter>;

public sealed class NewVersionAlertPopupPresenter : WindowPresenter<NewVersionAlertPopupWindow, WindowModel>
{
    private bool _isAppStoreOpened;

    internal static string StorePage => DiContainer.Get<UserSettingsData>()!.NewVersionPage;

    protected override void OnInitialize(IWindowArgs? args) => View.InitiateCloseEvent += OpenStorePage;

    private void OpenStorePage()
    {
        // One presenter opens the page at most once, and with an empty address it opens nothing;
        // the flag is set either way, so later close events do nothing here.
        if (!_isAppStoreOpened && StorePage.Length > 0)
            Stage.Current.Platform.OpenAddress(StorePage);
        _isAppStoreOpened = true;
    }
}

/// <summary>Tells the player that the server has moved on, and leads to the new version wherever they tap.</summary>
public sealed class NewVersionAlertPopupWindow : WindowBase, ITemplate
{
    public static Node Build()
    {
        var window = new NewVersionAlertPopupWindow { CloseButton = new Button() };
        // Without an address the button only acknowledges, since OpenStorePage then has nothing to
        // open.
        var (message, button) = NewVersionAlertPopupPresenter.StorePage.Length > 0
            ? (HomeUIKeys.NewVersionMessage, HomeUIKeys.NewVersionGet)
            : (HomeUIKeys.NewVersionElsewhere, HomeUIKeys.PopupUnderstood);
        return Kit.Popup(window, Kit.Tag(
            Kit.Question((LOCALIZATION_DATA_TABLE.HomeUI, message)),
            Kit.Button("CloseButton", window.CloseButton, (LOCALIZATION_DATA_TABLE.HomeUI, button))));
    }
}

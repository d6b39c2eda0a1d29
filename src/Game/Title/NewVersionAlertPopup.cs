using Solvira.UI;

namespace Solvira.Title;

public sealed record NewVersionAlertPopupArgs : IWindowArgs;

public sealed class NewVersionAlertPopupModel : WindowModel;

public sealed class NewVersionAlertPopupPresenter : WindowPresenter<NewVersionAlertPopupWindow, NewVersionAlertPopupModel>
{
    private bool _isAppStoreOpened;

    /// <summary>Where new versions are to be had. Builds without such a page leave it empty, and the popup only tells.</summary>
    public static string StoreUrl { get; set; } = "";

    protected override void OnInitialize(IWindowArgs? args)
    {
        base.OnInitialize(args);
        if (args is NewVersionAlertPopupArgs)
            View.InitiateCloseEvent += OpenStorePage;
        else
            Log.Error("NewVersionAlertPopupPresenter: args is not of type NewVersionAlertPopupArgs");
    }

    private void OpenStorePage()
    {
        if (!_isAppStoreOpened && StoreUrl.Length > 0)
            Stage.Current.Platform.OpenAddress(StoreUrl);
        _isAppStoreOpened = true;
    }
}

/// <summary>Tells the player that the server has moved on, and leads to the new version wherever they tap.</summary>
public sealed class NewVersionAlertPopupWindow : WindowBase, ITemplate
{
    public static Node Build()
    {
        var window = new NewVersionAlertPopupWindow { CloseButton = new Button() };
        string button = NewVersionAlertPopupPresenter.StoreUrl.Length > 0 ? HomeUIKeys.NewVersionGet : HomeUIKeys.PopupUnderstood;
        return Kit.Popup(window, Kit.Tag(
            Kit.Question((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.NewVersionMessage)),
            Kit.Button("CloseButton", window.CloseButton, (LOCALIZATION_DATA_TABLE.HomeUI, button))));
    }
}

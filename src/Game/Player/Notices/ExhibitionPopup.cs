/*
 * Fills the shared OutsideNoticeWindow with the exhibition's texts and picture, and opens the
 * address from the args when the player confirms. The window raises its confirm event, OpenPage
 * sends the player to the page, and a message then asks for this popup to be closed.
 */
namespace Solvira.Home.Windows.ExhibitionPopup;

public sealed record ExhibitionPopupArgs(string EventUrl) : IWindowArgs<ExhibitionPopupPresenter>;

/// <summary>Tells of an exhibition, and leads to its page.</summary>
public sealed class ExhibitionPopupPresenter : WindowPresenter<OutsideNoticeWindow, WindowModel, ExhibitionPopupArgs>
{
    private bool _isEventLinkOpened;

    protected override void OnInitialize(ExhibitionPopupArgs args)
    {
        View.SetHeaderText01(LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.ExhibitionTitle));
        View.SetBodyText(LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.ExhibitionBody));
        View.SetConfirmText(LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.ExhibitionOpen));
        View.SetPicture("Backgrounds/cafe-interior_daytime_01_default");
        View.OnConfirmButtonClicked += () => OpenPage(args.EventUrl);
    }

    private void OpenPage(string address)
    {
        if (_isEventLinkOpened)
            return;
        // Set before anything else happens, so that further taps before the window has gone
        // neither log nor open the page again.
        _isEventLinkOpened = true;
        Analytics.LogEvent("exhibition_popup_click_link");
        Stage.Current.Platform.OpenAddress(address);
        MessageBus.Fire(new CloseWindowMessage { Presenter = this });
    }
}

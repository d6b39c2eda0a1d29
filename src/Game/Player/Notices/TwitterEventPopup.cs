/*
 * Invites the player to follow the game's account, using the shared OutsideNoticeWindow. The
 * confirm event leads to a handler that takes itself off, opens the account's page and asks for
 * the popup to be closed.
 */
using Solvira.UI.Widgets;

namespace Solvira.Home.Windows.TwitterEventPopup;

public sealed record TwitterEventPopupArgs : IWindowArgs<TwitterEventPopupPresenter>;

/// <summary>Invites to the game's account that writes in the player's language.</summary>
public sealed class TwitterEventPopupPresenter : WindowPresenter<OutsideNoticeWindow, WindowModel, TwitterEventPopupArgs>
{
    protected override void OnInitialize(TwitterEventPopupArgs args)
    {
        View.SetHeaderText01(LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.FollowNoticeTitle));
        View.SetBodyText(LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.FollowNoticeBody));
        View.SetConfirmText(LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.FollowUsOnX));
        View.SetPicture("ReviewImage_02");
        // A named method and not a lambda, because the handler has to be removed again by the same
        // name.
        View.OnConfirmButtonClicked += OnConfirmButtonClicked;
    }

    private void OnConfirmButtonClicked()
    {
        // Whoever taps twice needs only one page.
        View.OnConfirmButtonClicked -= OnConfirmButtonClicked;
        // The link is read at the tap, not when the window opens.
        Stage.Current.Platform.OpenAddress(TwitterLink.CurrentAccountLink);
        MessageBus.Fire(new CloseWindowMessage { Presenter = this });
    }
}

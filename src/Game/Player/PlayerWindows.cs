/*
 * Enters the windows that belong to the player in WindowStorage. Each entry ties a presenter and
 * its window to a WindowName and a sorting layer. Register only makes these entries and has
 * HelpPages make its own; it opens nothing itself.
 */
using Solvira.Home.Windows;
using Solvira.Home.Windows.ExhibitionPopup;
using Solvira.Home.Windows.HelpPanel;
using Solvira.Home.Windows.HelpPopup;
using Solvira.Home.Windows.NoticePopup;
using Solvira.Home.Windows.SNSEventPopup;
using Solvira.Home.Windows.TwitterEventPopup;
using Solvira.Home.Windows.UserGenderChangePanel;
using Solvira.Home.Windows.UserInfo;

namespace Solvira.Player;

/// <summary>The player's own windows.</summary>
internal static class PlayerWindows
{
    /// <summary>
    /// Has to run before one of these windows is asked for by its name. A new window needs a line
    /// here with its own WindowName.
    /// </summary>
    public static void Register()
    {
        WindowStorage.Register<UserGenderChangePanelPresenter, UserGenderChangePanelWindow>(WindowName.UserGenderChangePanel, SortingLayers.Modal, true);
        WindowStorage.Register<InviteFriendsPresenter, InviteFriendsWindow>(WindowName.InviteFriends, SortingLayers.Popup, true);
        WindowStorage.Register<DailyMissionPopupPresenter, DailyMissionPopupWindow>(WindowName.DailyMissionPopup, SortingLayers.Popup, true);
        WindowStorage.Register<HelpPanelPresenter, HelpPanelWindow>(WindowName.HelpPanelWindow, SortingLayers.Modal, true);
        WindowStorage.Register<HelpPopupPresenter, HelpPopupWindow>(WindowName.HelpPopupWindow, SortingLayers.Modal, true);
        HelpPages.Register();
        WindowStorage.Register<NoticePopupPresenter, NoticePopupWindow>(WindowName.NoticePopup, SortingLayers.Popup, true);
        // This presenter and the next two share OutsideNoticeWindow, so a change to that window
        // shows in all three popups. Their names and presenters keep them apart.
        WindowStorage.Register<SNSEventPopupPresenter, OutsideNoticeWindow>(WindowName.SNSEventPopup, SortingLayers.Popup, true);
        WindowStorage.Register<TwitterEventPopupPresenter, OutsideNoticeWindow>(WindowName.TwitterEventPopup, SortingLayers.Popup, true);
        WindowStorage.Register<ExhibitionPopupPresenter, OutsideNoticeWindow>(WindowName.ExhibitionPopup, SortingLayers.Popup, true);
        // The one entry here that passes false at the end, so take care when copying it for
        // another window.
        WindowStorage.Register<ReviewPopupPresenter, ReviewPopupWindow>(WindowName.ReviewPopup, SortingLayers.Modal, false);
        WindowStorage.Register<LoginRewardsPresenter, LoginRewardsWindow>(WindowName.LoginRewards, SortingLayers.Popup, true);
        WindowStorage.Register<SpecialRewardsPresenter, SpecialRewardsWindow>(WindowName.SpecialRewards, SortingLayers.Popup, true);
        WindowStorage.Register<SettingsPopupPresenter, SettingsPopupWindow>(WindowName.SettingsPopupWindow, SortingLayers.Popup, true);
        WindowStorage.Register<UserInfoPresenter, UserInfoWindow>(WindowName.UserInfo, SortingLayers.Popup, true);
    }
}

using Solvira.Home.Windows;
using Solvira.Home.Windows.UserGenderChangePanel;
using Solvira.Home.Windows.UserInfo;

namespace Solvira.Player;

/// <summary>The player's own windows.</summary>
internal static class PlayerWindows
{
    public static void Register()
    {
        WindowStorage.Register<UserGenderChangePanelPresenter, UserGenderChangePanelWindow>(WindowName.UserGenderChangePanel, SortingLayers.Modal, true);
        WindowStorage.Register<InviteFriendsPresenter, InviteFriendsWindow>(WindowName.InviteFriends, SortingLayers.Popup, true);
        WindowStorage.Register<DailyMissionPopupPresenter, DailyMissionPopupWindow>(WindowName.DailyMissionPopup, SortingLayers.Popup, true);
        WindowStorage.Register<LoginRewardsPresenter, LoginRewardsWindow>(WindowName.LoginRewards, SortingLayers.Popup, true);
        WindowStorage.Register<SpecialRewardsPresenter, SpecialRewardsWindow>(WindowName.SpecialRewards, SortingLayers.Popup, true);
        WindowStorage.Register<SettingsPopupPresenter, SettingsPopupWindow>(WindowName.SettingsPopupWindow, SortingLayers.Popup, true);
        WindowStorage.Register<UserInfoPresenter, UserInfoWindow>(WindowName.UserInfo, SortingLayers.Popup, true);
    }
}

using Solvira.ApiTypes.User;
using Solvira.Core.Notifications;
using Solvira.Core.UserData;
using Solvira.Net;

namespace Solvira.Home.Windows;

/// <summary>Of what the player wants to be reminded while the game is closed.</summary>
internal static class RemindersPage
{
    private static UserSettingsData Settings => DiContainer.Get<UserSettingsData>()!;

    public static Node Build() => Switches.Build(
        (HomeUIKeys.LoginRewards, Settings.AlertLoginRewards, Of(NotificationType.LoginRewards, Settings.SetAlertLoginRewards)),
        (HomeUIKeys.EnergyCharged, Settings.AlertEnergyCharged, Of(NotificationType.EnergyCharged, Settings.SetAlertEnergyCharged)),
        (HomeUIKeys.SendingGiftComplete, Settings.AlertSendingGiftComplete, isOn => TellOfGifts(isOn).Forget()),
        (HomeUIKeys.LowStatus, Settings.AlertLowStatus, Of(NotificationType.LowStatus, Settings.SetAlertLowStatus)),
        (HomeUIKeys.FreeDialogueTicketCooltimeEnd, Settings.AlertFreeDialogueTicketCooltimeEnd,
            Of(NotificationType.FreeDialogueTicketCooltimeEnd, Settings.SetAlertFreeDialogueTicketCooltimeEnd)),
        (HomeUIKeys.FreeCoinCooltimeEnd, Settings.AlertFreeCoinCooltimeEnd, Of(NotificationType.FreeCoinCooltimeEnd, Settings.SetAlertFreeCoinCooltimeEnd)),
        (HomeUIKeys.LimitedTimeEnergy, Settings.AlertLimitedTimeEnergy, Of(NotificationType.LimitedTimeEnergy, Settings.SetAlertLimitedTimeEnergy)));

    /// <summary>What is switched off must not come any more, however long ago it was planned.</summary>
    private static Action<bool> Of(NotificationType type, Action<bool> store) => isOn =>
    {
        store(isOn);
        DiContainer.Get<INotificationsManager>()!.RegisterNotification(type);
    };

    /// <summary>News of gifts come from the server, which must know where to.</summary>
    private static Task TellOfGifts(bool isOn)
    {
        Settings.SetAlertSendingGiftComplete(isOn);
        return DiContainer.Get<IApiRepository>()!.SetPushToken(new SetPushTokenRequest { push_token = DiContainer.Get<IAuthManager>()!.PushToken });
    }
}

using Solvira.ApiTypes.User;
using Solvira.Core.UserData;
using Solvira.Net;

namespace Solvira.Home.Windows;

/// <summary>Of what the player wants to be reminded while the game is closed.</summary>
internal static class RemindersPage
{
    private static UserSettingsData Settings => DiContainer.Get<UserSettingsData>()!;

    public static Node Build() => Switches.Build(
        (HomeUIKeys.LoginRewards, Settings.AlertLoginRewards, Settings.SetAlertLoginRewards),
        (HomeUIKeys.EnergyCharged, Settings.AlertEnergyCharged, Settings.SetAlertEnergyCharged),
        (HomeUIKeys.SendingGiftComplete, Settings.AlertSendingGiftComplete, isOn => TellOfGifts(isOn).Forget()),
        (HomeUIKeys.LowStatus, Settings.AlertLowStatus, Settings.SetAlertLowStatus),
        (HomeUIKeys.FreeDialogueTicketCooltimeEnd, Settings.AlertFreeDialogueTicketCooltimeEnd, Settings.SetAlertFreeDialogueTicketCooltimeEnd),
        (HomeUIKeys.FreeCoinCooltimeEnd, Settings.AlertFreeCoinCooltimeEnd, Settings.SetAlertFreeCoinCooltimeEnd),
        (HomeUIKeys.LimitedTimeEnergy, Settings.AlertLimitedTimeEnergy, Settings.SetAlertLimitedTimeEnergy));

    /// <summary>News of gifts come from the server, which must know where to.</summary>
    private static Task TellOfGifts(bool isOn)
    {
        Settings.SetAlertSendingGiftComplete(isOn);
        return DiContainer.Get<IApiRepository>()!.SetPushToken(new SetPushTokenRequest { push_token = DiContainer.Get<IAuthManager>()!.PushToken });
    }
}

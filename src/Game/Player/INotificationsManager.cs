namespace Solvira.Core.Notifications;

public enum NotificationType
{
    LoginRewards = 10001,
    EnergyCharged = 10002,
    SendingGiftCooltimeEnd = 10003,
    LowStatus = 10004,
    FreeDialogueTicketCooltimeEnd = 10005,
    FreeCoinCooltimeEnd = 10006,
    LimitedTimeEnergy = 10007,
}

/// <summary>Reminds the player of the game while it is not being played.</summary>
public interface INotificationsManager
{
    /// <summary>Works out anew when a reminder is due.</summary>
    void RegisterNotification(NotificationType type);

    /// <summary>Reminds the player when there are free coins again; without a time it forgets to.</summary>
    void SetupFreeCoinCooltimeNotification(DateTime? time);

    /// <summary>The same for the free dialogue ticket.</summary>
    void SetupFreeDialogueTicketCooltimeNotification(DateTime? time);
}

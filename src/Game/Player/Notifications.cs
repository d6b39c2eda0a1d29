using Solvira.Core.UserData;

namespace Solvira.Core.Notifications;

/// <summary>Of what the player is reminded. The numbers are those of the reminders on the device.</summary>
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
    /// <summary>Works out anew when a reminder is due, or drops it when the player doesn't want it.</summary>
    void RegisterNotification(NotificationType type);

    void RemoveScheduledNotification(NotificationType type);

    /// <summary>Takes away what may still be on the screen.</summary>
    void RemoveDisplayedNotification(NotificationType type);

    /// <param name="notiTime">When the store has free coins again, in local time; null when that isn't known.</param>
    void SetupFreeCoinCooltimeNotification(DateTime? notiTime);

    /// <param name="notiTime">When the store has a free ticket again, in local time; null when that isn't known.</param>
    void SetupFreeDialogueTicketCooltimeNotification(DateTime? notiTime);
}

/// <inheritdoc cref="INotificationsManager"/>
public sealed class NotificationsManager : INotificationsManager, IInitializable, IDisposable, IMonoApplicationQuitHandler
{
    /// <summary>Thirst; hunger has the next number.</summary>
    private const int LowStatusId = 100080016;

    private static readonly NotificationType[] Planned =
        [NotificationType.LoginRewards, NotificationType.EnergyCharged, NotificationType.LowStatus, NotificationType.LimitedTimeEnergy];

    private readonly Dictionary<NotificationType, DateTime?> _cooltimes = [];
    private Subscriptions _heard = null!;

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private UserSettingsData Settings { get; set; } = null!;

    [Introduce]
    private UserResourceModel Resources { get; set; } = null!;

    [Introduce]
    private CommonStatusModel Needs { get; set; } = null!;

    private static Engine.Notifications Reminders => Stage.Current.Platform.Notifications;

    private static DateTime Now => Stage.Current.Clock.Now;

    public void Initialize()
    {
        // What was planned while the game was closed is planned anew, once it is known who plays.
        foreach (NotificationType type in Planned.Append(NotificationType.SendingGiftCooltimeEnd))
            RemoveScheduledNotification(type);
        _heard = new(MessageBus);
        _heard.Add<AuthSignInEvent>(_ => RegisterAll());
        _heard.Add<AuthSignOutEvent>(_ => ForgetAll());
        _heard.Add<SendGiftCompletedMessage>(_ => TellOfGift());
        _heard.Add<GiftBatchCompletedMessage>(_ => TellOfGift());
        LanguageSettingHelper.OnLanguageChanged += Translate;
        MonoEventsListener.Instance.SubscribeOnApplicationQuit(this);
    }

    public void Dispose()
    {
        _heard.Clear();
        LanguageSettingHelper.OnLanguageChanged -= Translate;
        MonoEventsListener.Instance.UnsubscribeFromApplicationQuit(this);
    }

    /// <summary>Energy is counted by the game while it runs, and by this reminder afterwards.</summary>
    public void OnApplicationQuit()
    {
        if (Resources.IsFirstSetCalled)
            RegisterNotification(NotificationType.EnergyCharged);
    }

    public void RegisterNotification(NotificationType type)
    {
        switch (type)
        {
            case NotificationType.LoginRewards:
                Plan(type, "login_rewards", Settings.AlertLoginRewards, ReminderTimes.LoginRewards(Now), true);
                break;
            case NotificationType.EnergyCharged:
                Plan(type, "energy_charged", Settings.AlertEnergyCharged, ReminderTimes.EnergyCharged(Now, Resources.Energy.Value, Resources.EnergyRestoreTime));
                break;
            case NotificationType.LimitedTimeEnergy:
                Plan(type, "limited_time_energy", Settings.AlertLimitedTimeEnergy, ReminderTimes.LimitedTimeEnergy(Now), true);
                break;
            case NotificationType.LowStatus:
                Plan(LowStatusId, "low_status", "low_thirst", Settings.AlertLowStatus, ReminderTimes.LowNeed(Now, Needs.Thirst.Value, 4));
                Plan(LowStatusId + 1, "low_status", "low_hunger", Settings.AlertLowStatus, ReminderTimes.LowNeed(Now, Needs.Hunger.Value, 8));
                break;
            case NotificationType.FreeCoinCooltimeEnd:
                Plan(type, "free_coin_cooltime_end", Settings.AlertFreeCoinCooltimeEnd, _cooltimes.GetValueOrDefault(type));
                break;
            case NotificationType.FreeDialogueTicketCooltimeEnd:
                Plan(type, "free_dialogue_ticket_cooltime_end", Settings.AlertFreeDialogueTicketCooltimeEnd, _cooltimes.GetValueOrDefault(type));
                break;
            default:
                Log.Warning($"[Notification Log] Undefined Register Type. type: {type}");
                break;
        }
    }

    public void RemoveScheduledNotification(NotificationType type) => IdsOf(type).ForEach(Reminders.Cancel);

    public void RemoveDisplayedNotification(NotificationType type) => IdsOf(type).ForEach(Reminders.Withdraw);

    public void SetupFreeCoinCooltimeNotification(DateTime? notiTime) => Setup(NotificationType.FreeCoinCooltimeEnd, notiTime);

    public void SetupFreeDialogueTicketCooltimeNotification(DateTime? notiTime) => Setup(NotificationType.FreeDialogueTicketCooltimeEnd, notiTime);

    private static List<int> IdsOf(NotificationType type) => type == NotificationType.LowStatus ? [LowStatusId, LowStatusId + 1] : [(int)type];

    private static string Text(string key) => LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.Notification, key);

    private static void Plan(NotificationType type, string channel, bool isOn, DateTime? time, bool daily = false) => Plan((int)type, channel, channel, isOn, time, daily);

    private static void Plan(int id, string channel, string text, bool isOn, DateTime? time, bool daily = false)
    {
        if (isOn && time is { } moment)
            Reminders.Plan(new(id, channel, Text(text + "_title"), Text(text + "_body"), moment, daily));
        else
            Reminders.Cancel(id);
    }

    private void Setup(NotificationType type, DateTime? time)
    {
        _cooltimes[type] = time;
        RegisterNotification(type);
    }

    private void RegisterAll()
    {
        RegisterNotification(NotificationType.LoginRewards);
        RegisterNotification(NotificationType.LimitedTimeEnergy);
    }

    /// <summary>Whoever plays next must not hear of the one before.</summary>
    private void ForgetAll()
    {
        _cooltimes.Clear();
        foreach (NotificationType type in Enum.GetValues<NotificationType>())
            RemoveScheduledNotification(type);
    }

    private void Translate(string language)
    {
        foreach (Notification waiting in Reminders.Waiting.ToArray())
        {
            string text = waiting.Id switch { LowStatusId => "low_thirst", LowStatusId + 1 => "low_hunger", _ => waiting.Channel };
            Reminders.Plan(waiting with { Title = Text(text + "_title"), Text = Text(text + "_body") });
        }
    }

    /// <summary>Whoever is looking at the game sees it anyway.</summary>
    private void TellOfGift()
    {
        if (!Stage.Current.Lifecycle.HasFocus)
            Plan(NotificationType.SendingGiftCooltimeEnd, "sending_gift_complete", Settings.AlertSendingGiftComplete, Now);
    }
}

/// <summary>When reminders are due, in local time.</summary>
public static class ReminderTimes
{
    private const int FullEnergy = 100;

    /// <summary>Nearly full is no news.</summary>
    private const int MostEnergy = 95;

    private const int MorningStart = 7, EveningStart = 17;
    private const int LowNeedLevel = 10;

    /// <summary>Tomorrow evening: today the player has been here.</summary>
    public static DateTime LoginRewards(DateTime now) => now.Date.AddDays(1).AddHours(22);

    public static DateTime? EnergyCharged(DateTime now, int energy, int secondsForEach) =>
        energy > MostEnergy ? null : now.AddSeconds(secondsForEach * (FullEnergy - energy));

    /// <summary>The next time that the kitchen opens.</summary>
    public static DateTime LimitedTimeEnergy(DateTime now) => now.Date.AddHours(now.Hour switch
    {
        < MorningStart => MorningStart,
        < EveningStart => EveningStart,
        _ => 24 + MorningStart,
    });

    /// <param name="now">The present moment.</param>
    /// <param name="amount">From 0 to 100.</param>
    /// <param name="days">How long it takes to fall from 100 to 0.</param>
    public static DateTime? LowNeed(DateTime now, float amount, int days) =>
        amount > LowNeedLevel ? now.AddDays((amount - LowNeedLevel) / 100 * days) : null;
}

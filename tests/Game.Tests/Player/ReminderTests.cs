/*
 * Checks the reminders at two levels. The first test calls the pure time calculations of
 * ReminderTimes with a fixed noon, so it does not depend on the rig's clock. The second runs the
 * whole game and reads what the platform's notification list holds after a restart, a quit, a
 * switched-off setting and a sign-out.
 */
using Solvira.Core.Messages.Auth;
using Solvira.Core.Notifications;
using Solvira.Core.UserData;
using Solvira.Game.Tests.Home;

namespace Solvira.Game.Tests.Player;

/// <summary>What the player is reminded of, and when.</summary>
public sealed class ReminderTests : HomeTest
{
    private static readonly DateTime Noon = new(2026, 3, 5, 12, 0, 0);

    private IReadOnlyCollection<Notification> Waiting => Rig.Stage.Platform.Notifications.Waiting;

    [Fact]
    public void Reminders_are_due_when_what_they_say_is_true()
    {
        // Five points are missing up to 100, at 300 seconds each: 5 * 300 = 1500. With 96 the wait
        // would be only 1200 seconds, and no reminder is planned.
        Assert.Equal(Noon.AddSeconds(1500), ReminderTimes.EnergyCharged(Noon, 95, 300));
        Assert.Null(ReminderTimes.EnergyCharged(Noon, 96, 300));
        Assert.Equal(new DateTime(2026, 3, 6, 22, 0, 0), ReminderTimes.LoginRewards(Noon));
        // Energy is handed out at 07:00 and 17:00, and the boundary itself already counts as past:
        // 07:00 leads to 17:00, and 17:00 to 07:00 on the next day.
        Assert.Equal(
            ["05 07", "05 17", "05 17", "06 07", "06 07"],
            new[] { "06:59", "07:00", "16:59", "17:00", "23:59" }.Select(time => $"{ReminderTimes.LimitedTimeEnergy(Noon.Date + TimeSpan.Parse(time)):dd HH}"));
        Assert.Equal(Noon.AddDays(2), ReminderTimes.LowNeed(Noon, 60, 4));
        Assert.Null(ReminderTimes.LowNeed(Noon, 10, 4));
    }

    [Fact]
    public void A_single_sitting_plans_them_and_what_is_switched_off_stays_off()
    {
        Assert.Equal([10001, 10007, 100080016, 100080017], Waiting.Select(reminder => reminder.Id).Order());
        UserResourceModel player = Get<UserResourceModel>();
        Rig.InFrame(() => player.Energy.Value = 50);
        Restart(TimeSpan.FromMinutes(1));
        Assert.DoesNotContain(Waiting, reminder => reminder.Id == 10002);

        Rig.InFrame(() => Get<UserResourceModel>().Energy.Value = 50);
        Rig.InFrame(Rig.Stage.Lifecycle.Quit);
        Notification full = Assert.Single(Waiting, reminder => reminder.Id == 10002);
        // 50 of 100 points are missing, so the reminder is due after 50 restore periods, give or
        // take one second.
        Assert.Equal(Get<UserResourceModel>().EnergyRestoreTime * 50, (full.Time - Rig.Clock.Now).TotalSeconds, 1d);

        Rig.InFrame(() => Get<UserSettingsData>().SetAlertEnergyCharged(false));
        Rig.InFrame(() => Get<INotificationsManager>().RegisterNotification(NotificationType.EnergyCharged));
        Assert.DoesNotContain(Waiting, reminder => reminder.Id == 10002);
        Rig.InFrame(() => Bus.Fire<AuthSignOutEvent>());
        Assert.Empty(Waiting);
    }
}

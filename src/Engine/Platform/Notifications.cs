using System.Text.Json;

namespace Solvira.Engine;

/// <summary>Something to tell the player at a moment.</summary>
/// <param name="Id">Another notification with the same id takes this one's place.</param>
/// <param name="Time">Local time.</param>
/// <param name="Daily">Comes again at the same time every day.</param>
public sealed record Notification(int Id, string Channel, string Title, string Text, DateTime Time, bool Daily = false);

/// <summary>
/// Notifications that wait for their moment, also from one start to the next. They appear in the game while it is in front;
/// what fell due in between starts is old news, of which others may have told the player.
/// </summary>
public sealed class Notifications
{
    private const string Key = "Notifications";

    private readonly Preferences _preferences;
    private readonly Dictionary<int, Notification> _waiting = [];
    private bool _hasLooked;

    public Notifications(Preferences preferences)
    {
        _preferences = preferences;
        try
        {
            foreach (Notification notification in JsonSerializer.Deserialize<Notification[]>(preferences.GetText(Key, "[]")) ?? [])
                _waiting[notification.Id] = notification;
        }
        catch (JsonException error)
        {
            Log.Warning($"[Notifications] The stored ones cannot be read: {error.Message}");
        }
    }

    /// <summary>The moment of a notification has come.</summary>
    public event Action<Notification>? Shown;

    /// <summary>A notification that may still be seen is of no interest any more.</summary>
    public event Action<int>? Withdrawn;

    /// <summary>Shows a notification outside of the game, and says whether it did.</summary>
    public Func<Notification, bool>? Outside { get; set; }

    public IReadOnlyCollection<Notification> Waiting => _waiting.Values;

    public void Plan(Notification notification)
    {
        _waiting[notification.Id] = notification;
        Save();
    }

    public void Cancel(int id)
    {
        if (_waiting.Remove(id))
            Save();
    }

    public void Withdraw(int id) => Withdrawn?.Invoke(id);

    /// <summary>Shows what is due. Whoever shows notifications calls it now and then.</summary>
    public void Look(DateTime now)
    {
        bool isOldNews = !_hasLooked;
        _hasLooked = true;
        if (!IsAnyDue(now))
            return;
        foreach (Notification notification in Take(now))
        {
            if (!isOldNews && Outside?.Invoke(notification) != true)
                Shown?.Invoke(notification);
        }
    }

    /// <summary>Takes out what is due, the earliest first. What comes daily waits for its next time.</summary>
    public IReadOnlyList<Notification> Take(DateTime now)
    {
        Notification[] due = [.. _waiting.Values.Where(notification => notification.Time <= now).OrderBy(notification => notification.Time)];
        foreach (Notification notification in due)
        {
            _waiting.Remove(notification.Id);
            if (notification.Daily)
                _waiting[notification.Id] = notification with { Time = notification.Time.AddDays(Math.Floor((now - notification.Time).TotalDays) + 1) };
        }

        Save();
        return due;
    }

    /// <summary>Asked every second, nearly always in vain: it must cost nothing.</summary>
    private bool IsAnyDue(DateTime now)
    {
        foreach (Notification notification in _waiting.Values)
        {
            if (notification.Time <= now)
                return true;
        }

        return false;
    }

    private void Save()
    {
        _preferences.Set(Key, JsonSerializer.Serialize(_waiting.Values));
        _preferences.Save();
    }
}

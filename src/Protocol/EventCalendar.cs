using System.Text.Json;
using System.Text.Json.Serialization;

namespace Solvira.EventStoryStructs;

/// <summary>When the dated events run: content/events.json, read by the game to open them and by the server to reward them.</summary>
public static class EventCalendar
{
    /// <summary>In the order in which they come.</summary>
    public static IReadOnlyList<EventDates> Events { get; } = Load();

    private static IReadOnlyList<EventDates> Load()
    {
        using Stream file = typeof(EventCalendar).Assembly.GetManifestResourceStream("events.json")!;
        return JsonSerializer.Deserialize<EventDates[]>(
            file, new JsonSerializerOptions { ReadCommentHandling = JsonCommentHandling.Skip, UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow })!;
    }
}

/// <summary>The first and the last day of an event, and of the week in which its clothes come back, if they do.</summary>
/// <param name="Initial">The event's short name, "f2604".</param>
/// <param name="Type">Its name in the program.</param>
/// <param name="Texts">How the names of its tables of texts begin, if not with its name.</param>
/// <param name="Pictures">Moments of it: a place, and who stands there in which mood.</param>
public sealed record EventDates(string Initial, string Type, DateOnly From, DateOnly To, DateOnly? BackFrom = null, DateOnly? BackTo = null, string? Texts = null, IReadOnlyList<string>? Pictures = null)
{
    /// <summary>The code of its clothes.</summary>
    public string Set => Initial.Replace("-", "");

    /// <summary>Whether a login reward of that day brings a part of the set.</summary>
    public bool Rewards(DateOnly day) => (day >= From && day <= To) || (day >= BackFrom && day <= BackTo);
}

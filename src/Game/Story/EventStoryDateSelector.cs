using Solvira.Core.Story;

namespace Solvira.EventStoryStructs;

/// <summary>Knows when the dated events run, by the player's own clock. Unknown events have no period and never run.</summary>
public static class EventStoryDateSelector
{
    public const string XMas2025Initial = "x-mas-2025";
    public const string CustomNewYear2026Initial = "c2601";
    public const string Valentine2026Initial = "v2602";
    public const string FlowerDays2604Initial = "f2604";

    private static readonly OrderedDictionary<string, (EventStoryType Type, EventPeriod Event, EventPeriod SkinReturn)> Events = new()
    {
        [XMas2025Initial] = (EventStoryType.Xmas2025, Days("2025-12-09", "2026-01-11"), default),
        [CustomNewYear2026Initial] = (EventStoryType.Custom2601, Days("2026-01-16", "2026-02-08"), Days("2026-11-06", "2026-11-12")),
        [Valentine2026Initial] = (EventStoryType.Valentine2602, Days("2026-02-13", "2026-03-08"), Days("2026-11-27", "2026-12-03")),
        ["t2603"] = (EventStoryType.TeaParty2603, Days("2026-03-13", "2026-04-05"), Days("2026-11-20", "2026-11-26")),
        [FlowerDays2604Initial] = (EventStoryType.FlowerDays2604, Days("2026-04-09", "2026-05-03"), Days("2026-11-13", "2026-11-19")),
        ["o2605"] = (EventStoryType.OpenAirMoment2605, Days("2026-05-15", "2026-06-07"), default),
        ["r2606"] = (EventStoryType.RainyBlue2606, Days("2026-06-19", "2026-07-19"), default),
        ["u2607"] = (EventStoryType.UnexpectedSummerVacation2607, Days("2026-07-24", "2026-08-23"), default),
        ["r2608"] = (EventStoryType.RomanticUniform2608, Days("2026-08-28", "2026-09-27"), default),
        ["h2610"] = (EventStoryType.HappyHalloween2610, Days("2026-10-02", "2026-11-01"), default),
    };

    public static IReadOnlyDictionary<string, EventStoryType> InitialTypeMap { get; } =
        new OrderedDictionary<string, EventStoryType>(Events.Select(pair => KeyValuePair.Create(pair.Key, pair.Value.Type)));

    public static IReadOnlyDictionary<EventStoryType, string> TypeInitialMap { get; } =
        new OrderedDictionary<EventStoryType, string>(Events.Select(pair => KeyValuePair.Create(pair.Value.Type, pair.Key)));

    public static EventStoryType GetEventStoryType(string initial) => InitialTypeMap.GetValueOrDefault(initial);

    public static EventPeriod GetEventPeriod(string initial) => Events.GetValueOrDefault(initial).Event;

    public static EventPeriod GetEventPeriod(EventStoryType type) => GetEventPeriod(InitialOf(type));

    public static bool IsEventStarted(string initial) => GetEventPeriod(initial).HasStarted;

    public static bool IsEventStarted(EventStoryType type) => GetEventPeriod(type).HasStarted;

    public static bool IsEventEnded(string initial) => GetEventPeriod(initial).HasEnded;

    public static bool IsEventEnded(EventStoryType type) => GetEventPeriod(type).HasEnded;

    public static bool IsEventActive(string initial) => GetEventPeriod(initial).IsNow;

    public static bool IsEventActive(EventStoryType type) => GetEventPeriod(type).IsNow;

    /// <summary>The week in which an event's clothes can be had once more.</summary>
    public static EventPeriod GetSkinReturnPeriod(string initial) => Events.GetValueOrDefault(initial).SkinReturn;

    public static bool IsSkinReturnActive(string initial) => GetSkinReturnPeriod(initial).IsNow;

    public static bool IsEventOrReturnActive(string initial) => IsEventActive(initial) || IsSkinReturnActive(initial);

    public static bool IsEventOrReturnActive(EventStoryType type) => IsEventOrReturnActive(InitialOf(type));

    /// <summary>When an event's clothes are sold: while they return, that week, otherwise during the event.</summary>
    public static EventPeriod GetSkinSalePeriod(EventStoryType type) =>
        GetSkinReturnPeriod(InitialOf(type)) is { IsNow: true } week ? week : GetEventPeriod(type);

    private static string InitialOf(EventStoryType type) => TypeInitialMap.GetValueOrDefault(type, "");

    private static EventPeriod Days(string first, string last) =>
        new(DateTime.Parse(first), DateTime.Parse(last).AddDays(1).AddSeconds(-1));

    /// <summary>A time by the clock on the wall. Without dates it never comes.</summary>
    public readonly record struct EventPeriod(DateTime StartDate, DateTime EndDate)
    {
        internal bool HasStarted => StartDate != default && StartDate <= Stage.Current.Clock.Now;

        internal bool HasEnded => EndDate != default && EndDate < Stage.Current.Clock.Now;

        internal bool IsNow => HasStarted && EndDate != default && !HasEnded;
    }
}

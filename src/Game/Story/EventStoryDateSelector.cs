/*
 * Answers whether an event, or the later return of its clothes, is on. Events is built once by
 * pairing the calendar's entries with the enum's values by position, leaving out the first value,
 * so a new event needs its place in both. The two public maps are drawn from it, and lookups by
 * type go through the initial to the same periods. EventPeriod then compares its dates with the
 * stage's clock at each call.
 */
using Solvira.Core.Story;

namespace Solvira.EventStoryStructs;

/// <summary>Knows when the dated events run, by the player's own clock. Unknown events have no period and never run.</summary>
public static class EventStoryDateSelector
{
    public const string XMas2025Initial = "x-mas-2025";
    public const string CustomNewYear2026Initial = "c2601";
    public const string Valentine2026Initial = "v2602";
    public const string FlowerDays2604Initial = "f2604";

    /// <summary>The types stand in the order of the calendar.</summary>
    private static readonly OrderedDictionary<string, (EventStoryType Type, EventPeriod Event, EventPeriod SkinReturn)> Events = new(
        EventCalendar.Events.Zip(Enum.GetValues<EventStoryType>().Skip(1), static (dates, type) =>
            KeyValuePair.Create(dates.Initial, (type, Days(dates.From, dates.To), dates is { BackFrom: { } first, BackTo: { } last } ? Days(first, last) : default))));

    /// <summary>
    /// Static initializers run in the order they are written, so this map and the next must stay
    /// below Events, which they read.
    /// </summary>
    public static IReadOnlyDictionary<string, EventStoryType> InitialTypeMap { get; } =
        new OrderedDictionary<string, EventStoryType>(Events.Select(pair => KeyValuePair.Create(pair.Key, pair.Value.Type)));

    public static IReadOnlyDictionary<EventStoryType, string> TypeInitialMap { get; } =
        new OrderedDictionary<EventStoryType, string>(Events.Select(pair => KeyValuePair.Create(pair.Value.Type, pair.Key)));

    /// <summary>
    /// An unknown initial gives the enum's zero value, which no event holds, since the pairing
    /// skips the first value.
    /// </summary>
    public static EventStoryType GetEventStoryType(string initial) => InitialTypeMap.GetValueOrDefault(initial);

    /// <summary>
    /// An unknown initial gives a default period with both dates unset, for which HasStarted,
    /// HasEnded and IsNow are all false.
    /// </summary>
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

    /// <summary>
    /// With an event from 1 to 10 May and a return from 20 to 26 May, this is true on the 5th and
    /// the 22nd but false on the 15th.
    /// </summary>
    public static bool IsEventOrReturnActive(string initial) => IsEventActive(initial) || IsSkinReturnActive(initial);

    public static bool IsEventOrReturnActive(EventStoryType type) => IsEventOrReturnActive(InitialOf(type));

    /// <summary>When an event's clothes are sold: while they return, that week, otherwise during the event.</summary>
    public static EventPeriod GetSkinSalePeriod(EventStoryType type) =>
        GetSkinReturnPeriod(InitialOf(type)) is { IsNow: true } week ? week : GetEventPeriod(type);

    private static string InitialOf(EventStoryType type) => TypeInitialMap.GetValueOrDefault(type, "");

    /// <summary>
    /// Makes whole days of two dates, the last included: 24 to 26 December runs from the 24th at
    /// 00:00:00 to the 26th at 23:59:59.
    /// </summary>
    private static EventPeriod Days(DateOnly first, DateOnly last) =>
        new(first.ToDateTime(TimeOnly.MinValue), last.AddDays(1).ToDateTime(TimeOnly.MinValue).AddSeconds(-1));

    /// <summary>A time by the clock on the wall. Without dates it never comes.</summary>
    public readonly record struct EventPeriod(DateTime StartDate, DateTime EndDate)
    {
        internal bool HasStarted => StartDate != default && StartDate <= Stage.Current.Clock.Now;

        /// <summary>
        /// Without an end date this stays false, so "not ended" alone doesn't mean that an event is
        /// running.
        /// </summary>
        internal bool HasEnded => EndDate != default && EndDate < Stage.Current.Clock.Now;

        /// <summary>
        /// Both ends count as within the period, and both dates must be set.
        /// </summary>
        internal bool IsNow => HasStarted && EndDate != default && !HasEnded;
    }
}

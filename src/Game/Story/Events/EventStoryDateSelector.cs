
namespace Solvira.EventStoryStructs;

/// <summary>Knows when the dated events run, by the player's own clock. Unknown events have no period and never run.</summary>
public static class EventStoryDateSelector
{
    public const string XMas2025Initial = "x-mas-2025";
    public const string CustomNewYear2026Initial = "c2601";
    public const string Valentine2026Initial = "v2602";
    public const string FlowerDays2604Initial = "f2604";

    public static IReadOnlyDictionary<string, EventStoryType> InitialTypeMap { get; } =
        new OrderedDictionary<string, EventStoryType>(EventStoryRow.All.Select(static row => KeyValuePair.Create(row.Initial, row.Type)));

    public static IReadOnlyDictionary<EventStoryType, string> TypeInitialMap { get; } =
        new OrderedDictionary<EventStoryType, string>(EventStoryRow.All.Select(static row => KeyValuePair.Create(row.Type, row.Initial)));

    public static EventStoryType GetEventStoryType(string initial) => InitialTypeMap.GetValueOrDefault(initial);

    public static EventPeriod GetEventPeriod(string initial) => EventStoryRow.Of(initial)?.Event ?? default;

    public static EventPeriod GetEventPeriod(EventStoryType type) => GetEventPeriod(InitialOf(type));

    public static bool IsEventStarted(string initial) => GetEventPeriod(initial).HasStarted;

    public static bool IsEventStarted(EventStoryType type) => GetEventPeriod(type).HasStarted;

    public static bool IsEventEnded(string initial) => GetEventPeriod(initial).HasEnded;

    public static bool IsEventEnded(EventStoryType type) => GetEventPeriod(type).HasEnded;

    public static bool IsEventActive(string initial) => GetEventPeriod(initial).IsNow;

    public static bool IsEventActive(EventStoryType type) => GetEventPeriod(type).IsNow;

    /// <summary>The week in which an event's clothes can be had once more.</summary>
    public static EventPeriod GetSkinReturnPeriod(string initial) => EventStoryRow.Of(initial)?.SkinReturn ?? default;

    public static bool IsSkinReturnActive(string initial) => GetSkinReturnPeriod(initial).IsNow;

    public static bool IsEventOrReturnActive(string initial) => IsEventActive(initial) || IsSkinReturnActive(initial);

    public static bool IsEventOrReturnActive(EventStoryType type) => IsEventOrReturnActive(InitialOf(type));

    /// <summary>When an event's clothes are sold: while they return, that week, otherwise during the event.</summary>
    public static EventPeriod GetSkinSalePeriod(EventStoryType type) =>
        GetSkinReturnPeriod(InitialOf(type)) is { IsNow: true } week ? week : GetEventPeriod(type);

    private static string InitialOf(EventStoryType type) => TypeInitialMap.GetValueOrDefault(type, "");

    /// <summary>A time by the clock on the wall. Without dates it never comes.</summary>
    public readonly record struct EventPeriod(DateTime StartDate, DateTime EndDate)
    {
        internal bool HasStarted => StartDate != default && StartDate <= Stage.Current.Clock.Now;

        internal bool HasEnded => EndDate != default && EndDate < Stage.Current.Clock.Now;

        internal bool IsNow => HasStarted && EndDate != default && !HasEnded;
    }
}

/*
 * Answers whether a gift event has started, runs or has ended. GetEventPeriod takes the dates from
 * the return table while a return is running and from the first table otherwise, and the period
 * compares them with the stage clock at each call. Gift ids are first turned into event types by
 * GiftSendingEventSelector.
 */
namespace Solvira.GiftSendingEventStructs;

/// <summary>Knows when the gift events run, by the player's own clock. One that returns counts by its second dates meanwhile.</summary>
public static class GiftSendingEventDateSelector
{
    /// <summary>
    /// Periods may overlap: Camping2605 and SummerBeginning2606 both run from 5 to 7 June 2026, so
    /// do not assume a single active event.
    /// </summary>
    private static readonly Dictionary<GiftSendingEventType, EventPeriod> EventPeriods = new()
    {
        [GiftSendingEventType.FlowerDays2604] = Days("2026-04-09", "2026-05-03"),
        [GiftSendingEventType.Camping2605] = Days("2026-05-04", "2026-06-07"),
        [GiftSendingEventType.SummerBeginning2606] = Days("2026-06-05", "2026-07-05"),
        [GiftSendingEventType.BeachStory2607] = Days("2026-07-10", "2026-08-09"),
        [GiftSendingEventType.FireworksOfMemories2608] = Days("2026-08-14", "2026-09-13"),
        [GiftSendingEventType.AutumnIsComing2609] = Days("2026-09-18", "2026-10-18"),
        [GiftSendingEventType.Halloween2610] = Days("2026-10-19", "2026-11-09"),
        [GiftSendingEventType.Christmas2612] = Days("2026-12-03", "2027-01-04"),
    };

    /// <summary>
    /// SummerBeginning2606 counts as ended after 5 July, as running again from 13 November to 6
    /// December, and then as ended once more.
    /// </summary>
    private static readonly Dictionary<GiftSendingEventType, EventPeriod> ReturnPeriods = new()
    {
        [GiftSendingEventType.SummerBeginning2606] = Days("2026-11-13", "2026-12-06"),
    };

    /// <summary>
    /// A type without a return gets the default period, which is never now.
    /// </summary>
    public static bool IsReturnActive(GiftSendingEventType type) => ReturnPeriods.GetValueOrDefault(type).IsNow;

    public static EventPeriod GetEventPeriod(GiftSendingEventType type) =>
        (IsReturnActive(type) ? ReturnPeriods : EventPeriods).GetValueOrDefault(type);

    public static EventPeriod GetEventPeriod(string giftId) => GetEventPeriod(GiftSendingEventSelector.GetEventTypeFromGiftId(giftId));

    public static bool IsEventStarted(GiftSendingEventType type) => GetEventPeriod(type).HasStarted;

    public static bool IsEventStarted(string giftId) => GetEventPeriod(giftId).HasStarted;

    public static bool IsEventEnded(GiftSendingEventType type) => GetEventPeriod(type).HasEnded;

    public static bool IsEventEnded(string giftId) => GetEventPeriod(giftId).HasEnded;

    public static bool IsEventActive(GiftSendingEventType type) => GetEventPeriod(type).IsNow;

    public static bool IsEventActive(string giftId) => GetEventPeriod(giftId).IsNow;

    /// <summary>
    /// The last day is included: "2026-06-07" becomes 7 June 23:59:59, one second before the next
    /// midnight.
    /// </summary>
    private static EventPeriod Days(string first, string last) => new(DateTime.Parse(first), DateTime.Parse(last).AddDays(1).AddSeconds(-1));

    /// <summary>A time by the clock on the wall. Without dates it never comes.</summary>
    public readonly record struct EventPeriod(DateTime StartDate, DateTime EndDate)
    {
        internal bool HasStarted => StartDate != default && StartDate <= Stage.Current.Clock.Now;

        /// <summary>
        /// False for a period without dates, so "not ended" does not mean that the event runs or
        /// exists.
        /// </summary>
        internal bool HasEnded => EndDate != default && EndDate < Stage.Current.Clock.Now;

        internal bool IsNow => HasStarted && EndDate != default && !HasEnded;
    }
}

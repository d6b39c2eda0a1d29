/*
 * Ties each gift event to its gift id, its data key on the server, the number of gifts it asks for
 * and its selectable backgrounds. The Types table is the centre: lookups by gift id read it
 * directly, GiftIdOf searches it the other way, and data keys are gift ids with a fixed suffix.
 * Unknown input gives None, null, an empty string or a default requirement instead of an
 * exception.
 */
namespace Solvira.GiftSendingEventStructs;

/// <summary>The events in which gifts earn a background for the home screen.</summary>
public enum GiftSendingEventType
{
    /// <summary>
    /// Has to stay 0, because GetValueOrDefault returns the zero value for an unknown gift id.
    /// </summary>
    None = 0,
    FlowerDays2604 = 260410,
    Camping2605 = 260504,
    SummerBeginning2606 = 260605,
    BeachStory2607 = 260710,
    FireworksOfMemories2608 = 260814,
    AutumnIsComing2609 = 260918,
    Halloween2610 = 261019,
    Christmas2612 = 261215,
}

/// <summary>What each of these events asks for and gives.</summary>
public static class GiftSendingEventSelector
{
    public const string FlowerDays2604GiftId = "f2604";
    public const string Camping2605GiftId = "c2605";
    public const string SummerBeginning2606GiftId = "s2606";
    public const string BeachStory2607GiftId = "b2607";
    public const string FireworksOfMemories2608GiftId = "f2608";
    public const string AutumnIsComing2609GiftId = "a2609";
    public const string Halloween2610GiftId = "h2610";
    public const string Christmas2612GiftId = "x2612";

    /// <summary>
    /// These keys must be built just as GetDataKey builds them, here "f2604-gift", or
    /// GetEventTypeFromDataKey could not turn them back.
    /// </summary>
    public const string FlowerDays2604DataKey = FlowerDays2604GiftId + Data;
    public const string Camping2605DataKey = Camping2605GiftId + Data;
    public const string SummerBeginning2606DataKey = SummerBeginning2606GiftId + Data;
    public const string BeachStory2607DataKey = BeachStory2607GiftId + Data;
    public const string FireworksOfMemories2608DataKey = FireworksOfMemories2608GiftId + Data;
    public const string AutumnIsComing2609DataKey = AutumnIsComing2609GiftId + Data;
    public const string Halloween2610DataKey = Halloween2610GiftId + Data;
    public const string Christmas2612DataKey = Christmas2612GiftId + Data;

    private const string Data = "-gift";
    /// <summary>
    /// The count for a single background. GetMaxSendCount makes 3 × 10 = 30 of it for Christmas2612
    /// and 1 × 10 = 10 for the other events; None gives 0, as its requirement is the default one.
    /// </summary>
    private const int RequiredCount = 10;

    /// <summary>
    /// A new event needs an entry here, or its requirement and data key come out empty. GiftIds
    /// follows the order of the entries, and GiftInfoService uses the ids to keep event gifts out
    /// of its ordinary list.
    /// </summary>
    private static readonly OrderedDictionary<string, GiftSendingEventType> Types = new()
    {
        [FlowerDays2604GiftId] = GiftSendingEventType.FlowerDays2604,
        [Camping2605GiftId] = GiftSendingEventType.Camping2605,
        [SummerBeginning2606GiftId] = GiftSendingEventType.SummerBeginning2606,
        [BeachStory2607GiftId] = GiftSendingEventType.BeachStory2607,
        [FireworksOfMemories2608GiftId] = GiftSendingEventType.FireworksOfMemories2608,
        [AutumnIsComing2609GiftId] = GiftSendingEventType.AutumnIsComing2609,
        [Halloween2610GiftId] = GiftSendingEventType.Halloween2610,
        [Christmas2612GiftId] = GiftSendingEventType.Christmas2612,
    };

    /// <summary>
    /// The length matters as well as the names: a fourth background would raise the event's maximum
    /// from 30 to 40.
    /// </summary>
    private static readonly string[] ChristmasBackgrounds = ["x2612_default_01_default", "x2612_default_02_default", "x2612_default_03_default"];

    public static IReadOnlyCollection<string> GiftIds => Types.Keys;

    public static bool ContainsGiftId(string giftId) => Types.ContainsKey(giftId);

    public static GiftSendingEventType GetEventTypeFromGiftId(string giftId) => Types.GetValueOrDefault(giftId);

    /// <summary>
    /// Cuts the suffix off and looks up the rest: "s2606-gift" gives "s2606" and so
    /// SummerBeginning2606. Without the suffix, in exactly this case, the result is None.
    /// </summary>
    public static GiftSendingEventType GetEventTypeFromDataKey(string dataKey) =>
        dataKey.EndsWith(Data, StringComparison.Ordinal) ? GetEventTypeFromGiftId(dataKey[..^Data.Length]) : GiftSendingEventType.None;

    /// <summary>
    /// For None or a type missing from the table this is a null gift id with a count of 0, so check
    /// the id before using it.
    /// </summary>
    public static GiftRequirement GetGiftRequirement(GiftSendingEventType type) => GiftIdOf(type) is { } id ? new(id, RequiredCount) : default;

    /// <summary>The name under which the server keeps the player's part in an event.</summary>
    public static string GetDataKey(GiftSendingEventType type) => GiftIdOf(type) is { } id ? id + Data : "";

    /// <summary>The backgrounds among which the player chooses. Most events have only one.</summary>
    public static IReadOnlyList<string> GetSelectableRewardBackgroundIds(GiftSendingEventType type) =>
        type == GiftSendingEventType.Christmas2612 ? ChristmasBackgrounds : [];

    public static bool HasSelectableRewards(GiftSendingEventType type) => GetSelectableRewardBackgroundIds(type).Count > 0;

    /// <summary>How many gifts an event counts.</summary>
    public static int GetMaxSendCount(GiftSendingEventType type) =>
        Math.Max(1, GetSelectableRewardBackgroundIds(type).Count) * GetGiftRequirement(type).RequiredCount;

    /// <summary>
    /// When nothing matches, FirstOrDefault returns an empty pair, whose key is null; the callers
    /// test for that.
    /// </summary>
    private static string? GiftIdOf(GiftSendingEventType type) => Types.FirstOrDefault(pair => pair.Value == type && type != GiftSendingEventType.None).Key;

    /// <param name="GiftId">Null where there is no event.</param>
    public readonly record struct GiftRequirement(string? GiftId, int RequiredCount);
}

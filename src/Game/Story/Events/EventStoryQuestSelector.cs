/*
 * Finds the quest tables of an event by its quest initial. All ties each initial to four makers,
 * for main groups, sub groups, quests and rewards; each getter looks the initial up through Find
 * and runs one of them. The two maps lead from an event to its quest initial and back. They are
 * built from EventStoryRow, not from All, so a new event needs its row, its constant and its entry
 * here to agree.
 */
using Solvira.EventStoryStructs.XMas2025StoryStructs;
using Solvira.EventStoryStructs.CustomNewYear2026StoryStructs;
using Solvira.EventStoryStructs.Valentine2602StoryStructs;
using Solvira.EventStoryStructs.TeaParty2603StoryStructs;
using Solvira.EventStoryStructs.FlowerDays2604StoryStructs;
using Solvira.EventStoryStructs.OpenAirMoment2605StoryStructs;
using Solvira.EventStoryStructs.RainyBlue2606StoryStructs;
using Solvira.EventStoryStructs.UnexpectedSummerVacation2607StoryStructs;
using Solvira.EventStoryStructs.RomanticUniform2608StoryStructs;
using Solvira.EventStoryStructs.HappyHalloween2610StoryStructs;

namespace Solvira.EventStoryStructs;

/// <summary>Makes the tables of quests of an event anew for whoever asks. Their initials are also the keys under which the server keeps the player's counts.</summary>
public static class EventStoryQuestSelector
{
    /// <summary>
    /// Each of these must equal the initial of the event's row with "-quest" after it, as in
    /// "c2601" and "c2601-quest". EventStoryTypeInitialMap joins that text from the row, and a
    /// difference would make Find miss the event. As the server's keys are the same texts, changing
    /// one would part players from their saved counts.
    /// </summary>
    public const string XMas2025QuestInitial = "x-mas-2025-quest";
    public const string CustomNewYear2026QuestInitial = "c2601-quest";
    public const string Valentine2026QuestInitial = "v2602-quest";
    public const string TeaParty2603QuestInitial = "t2603-quest";
    public const string FlowerDays2604QuestInitial = "f2604-quest";
    public const string OpenAirMoment2605QuestInitial = "o2605-quest";
    public const string RainyBlue2606QuestInitial = "r2606-quest";
    public const string UnexpectedSummerVacation2607QuestInitial = "u2607-quest";
    public const string RomanticUniform2608QuestInitial = "r2608-quest";
    public const string HappyHalloween2610QuestInitial = "h2610-quest";

    /// <summary>
    /// The compiler checks that the four types stand in the order main group, sub group, quest,
    /// reward, but not that they belong to the same event.
    /// </summary>
    private static readonly Dictionary<string, Tables> All = new()
    {
        [XMas2025QuestInitial] = Tables.Of<XMas2025StoryQuestMainGroupStruct, XMas2025StoryQuestSubGroupStruct, XMas2025StoryQuestStruct, XMas2025StoryQuestMainGroupRewardStruct>(),
        [CustomNewYear2026QuestInitial] = Tables.Of<CustomNewYear2026StoryQuestMainGroupStruct, CustomNewYear2026StoryQuestSubGroupStruct, CustomNewYear2026StoryQuestStruct, CustomNewYear2026StoryQuestMainGroupRewardStruct>(),
        [Valentine2026QuestInitial] = Tables.Of<Valentine2602StoryQuestMainGroupStruct, Valentine2602StoryQuestSubGroupStruct, Valentine2602StoryQuestStruct, Valentine2602StoryQuestMainGroupRewardStruct>(),
        [TeaParty2603QuestInitial] = Tables.Of<TeaParty2603StoryQuestMainGroupStruct, TeaParty2603StoryQuestSubGroupStruct, TeaParty2603StoryQuestStruct, TeaParty2603StoryQuestMainGroupRewardStruct>(),
        [FlowerDays2604QuestInitial] = Tables.Of<FlowerDays2604StoryQuestMainGroupStruct, FlowerDays2604StoryQuestSubGroupStruct, FlowerDays2604StoryQuestStruct, FlowerDays2604StoryQuestMainGroupRewardStruct>(),
        [OpenAirMoment2605QuestInitial] = Tables.Of<OpenAirMoment2605StoryQuestMainGroupStruct, OpenAirMoment2605StoryQuestSubGroupStruct, OpenAirMoment2605StoryQuestStruct, OpenAirMoment2605StoryQuestMainGroupRewardStruct>(),
        [RainyBlue2606QuestInitial] = Tables.Of<RainyBlue2606StoryQuestMainGroupStruct, RainyBlue2606StoryQuestSubGroupStruct, RainyBlue2606StoryQuestStruct, RainyBlue2606StoryQuestMainGroupRewardStruct>(),
        [UnexpectedSummerVacation2607QuestInitial] = Tables.Of<UnexpectedSummerVacation2607StoryQuestMainGroupStruct, UnexpectedSummerVacation2607StoryQuestSubGroupStruct, UnexpectedSummerVacation2607StoryQuestStruct, UnexpectedSummerVacation2607StoryQuestMainGroupRewardStruct>(),
        [RomanticUniform2608QuestInitial] = Tables.Of<RomanticUniform2608StoryQuestMainGroupStruct, RomanticUniform2608StoryQuestSubGroupStruct, RomanticUniform2608StoryQuestStruct, RomanticUniform2608StoryQuestMainGroupRewardStruct>(),
        [HappyHalloween2610QuestInitial] = Tables.Of<HappyHalloween2610StoryQuestMainGroupStruct, HappyHalloween2610StoryQuestSubGroupStruct, HappyHalloween2610StoryQuestStruct, HappyHalloween2610StoryQuestMainGroupRewardStruct>(),
    };

    public static IReadOnlyCollection<string> AllEventQuestInitials => All.Keys;

    /// <summary>
    /// A row without an entry in All still gets an initial here, and the getters then return null
    /// for it.
    /// </summary>
    public static IReadOnlyDictionary<EventStoryType, string> EventStoryTypeInitialMap { get; } =
        new OrderedDictionary<EventStoryType, string>(EventStoryRow.All.Select(static row => KeyValuePair.Create(row.Type, row.Initial + "-quest")));

    /// <summary>
    /// Has to stand below EventStoryTypeInitialMap, because static initializers run from top to
    /// bottom and this one reads that map.
    /// </summary>
    public static IReadOnlyDictionary<string, EventStoryType> EventInitialTypeMap { get; } =
        new OrderedDictionary<string, EventStoryType>(EventStoryTypeInitialMap.Select(static pair => KeyValuePair.Create(pair.Value, pair.Key)));

    /// <summary>
    /// Builds a new table at each call, so keep the result when looking up several rows. An initial
    /// without an entry gives null.
    /// </summary>
    public static IStoryQuestMainGroupStruct? GetStoryQuestMainGroupStruct(string? initial) => Find(initial)?.MainGroups();

    public static IStoryQuestSubGroupStruct? GetStoryQuestSubGroupStruct(string? initial) => Find(initial)?.SubGroups();

    public static IStoryQuestStruct? GetStoryQuestStruct(string? initial) => Find(initial)?.Quests();

    public static IStoryQuestMainGroupRewardStruct? GetStoryQuestMainGroupRewardStruct(string? initial) => Find(initial)?.Rewards();

    /// <summary>
    /// A dictionary throws on a null key, so null is replaced before the lookup.
    /// EventStoryQuestManager can thus pass on a missing initial unchecked.
    /// </summary>
    private static Tables? Find(string? initial) => All.GetValueOrDefault(initial ?? "");

    /// <summary>
    /// An event has all four makers or none. GetQuestIdGroup relies on that: once it has found the
    /// main groups, it takes the other tables without a null check.
    /// </summary>
    private sealed record Tables(
        Func<IStoryQuestMainGroupStruct> MainGroups, Func<IStoryQuestSubGroupStruct> SubGroups, Func<IStoryQuestStruct> Quests, Func<IStoryQuestMainGroupRewardStruct> Rewards)
    {
        /// <summary>
        /// The new() constraints let each maker call a parameterless constructor; no table exists
        /// until a getter runs its maker.
        /// </summary>
        public static Tables Of<TMainGroups, TSubGroups, TQuests, TRewards>()
            where TMainGroups : IStoryQuestMainGroupStruct, new()
            where TSubGroups : IStoryQuestSubGroupStruct, new()
            where TQuests : IStoryQuestStruct, new()
            where TRewards : IStoryQuestMainGroupRewardStruct, new() =>
            new(static () => new TMainGroups(), static () => new TSubGroups(), static () => new TQuests(), static () => new TRewards());
    }
}

/*
 * Maps the text ids of dated event stories to freshly built table objects. Two private
 * dictionaries hold factories instead of tables, so nothing is built until a lookup runs one, and
 * two lookups of the same id give two separate objects. The constants serve as the keys, with the
 * replay group key derived from the story key. A caller can go through AllEventStoryInitials and
 * hand those ids to GetStoryStruct; replay groups need their own longer id.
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

/// <summary>Makes the tables of scenes of an event anew for whoever asks.</summary>
public static class EventStorySelector
{
    /// <summary>
    /// The story id is the prefix given to the event's tables plus "-story", and the replay id
    /// extends that: "x-mas-2025" gives "x-mas-2025-story" and then
    /// "x-mas-2025-story-replay-group".
    /// </summary>
    public const string XMas2025StoryInitial = "x-mas-2025-story", XMas2025StoryReplayGroupInitial = XMas2025StoryInitial + "-replay-group";
    public const string CustomNewYear2026StoryInitial = "c2601-story", CustomNewYear2026StoryReplayGroupInitial = CustomNewYear2026StoryInitial + "-replay-group";
    /// <summary>
    /// The constant says 2026 where the table classes say 2602; both belong to the tables with the
    /// prefix "v2602".
    /// </summary>
    public const string Valentine2026StoryInitial = "v2602-story", Valentine2026StoryReplayGroupInitial = Valentine2026StoryInitial + "-replay-group";
    public const string TeaParty2603StoryInitial = "t2603-story", TeaParty2603StoryReplayGroupInitial = TeaParty2603StoryInitial + "-replay-group";
    public const string FlowerDays2604StoryInitial = "f2604-story", FlowerDays2604StoryReplayGroupInitial = FlowerDays2604StoryInitial + "-replay-group";
    public const string OpenAirMoment2605StoryInitial = "o2605-story", OpenAirMoment2605StoryReplayGroupInitial = OpenAirMoment2605StoryInitial + "-replay-group";
    public const string RainyBlue2606StoryInitial = "r2606-story", RainyBlue2606StoryReplayGroupInitial = RainyBlue2606StoryInitial + "-replay-group";
    public const string UnexpectedSummerVacation2607StoryInitial = "u2607-story", UnexpectedSummerVacation2607StoryReplayGroupInitial = UnexpectedSummerVacation2607StoryInitial + "-replay-group";
    public const string RomanticUniform2608StoryInitial = "r2608-story", RomanticUniform2608StoryReplayGroupInitial = RomanticUniform2608StoryInitial + "-replay-group";
    public const string HappyHalloween2610StoryInitial = "h2610-story", HappyHalloween2610StoryReplayGroupInitial = HappyHalloween2610StoryInitial + "-replay-group";

    /// <summary>
    /// Insertion order is kept here and becomes the order of AllEventStoryInitials, so where a new
    /// event is put matters. The indexer form replaces an earlier entry on a duplicate key and does
    /// not throw.
    /// </summary>
    private static readonly OrderedDictionary<string, Func<IStoryStruct>> Stories = new()
    {
        [XMas2025StoryInitial] = static () => new XMas2025StoryStruct(),
        [CustomNewYear2026StoryInitial] = static () => new CustomNewYear2026StoryStruct(),
        [Valentine2026StoryInitial] = static () => new Valentine2602StoryStruct(),
        [TeaParty2603StoryInitial] = static () => new TeaParty2603StoryStruct(),
        [FlowerDays2604StoryInitial] = static () => new FlowerDays2604StoryStruct(),
        [OpenAirMoment2605StoryInitial] = static () => new OpenAirMoment2605StoryStruct(),
        [RainyBlue2606StoryInitial] = static () => new RainyBlue2606StoryStruct(),
        [UnexpectedSummerVacation2607StoryInitial] = static () => new UnexpectedSummerVacation2607StoryStruct(),
        [RomanticUniform2608StoryInitial] = static () => new RomanticUniform2608StoryStruct(),
        [HappyHalloween2610StoryInitial] = static () => new HappyHalloween2610StoryStruct(),
    };

    /// <summary>
    /// Looked up by key only, so the order has no effect here. A new event needs an entry in both
    /// dictionaries: with only the first, its scenes are found but its replay groups come back as
    /// null.
    /// </summary>
    private static readonly Dictionary<string, Func<IStoryReplayGroupStruct>> ReplayGroups = new()
    {
        [XMas2025StoryReplayGroupInitial] = static () => new XMas2025StoryReplayGroupStruct(),
        [CustomNewYear2026StoryReplayGroupInitial] = static () => new CustomNewYear2026StoryReplayGroupStruct(),
        [Valentine2026StoryReplayGroupInitial] = static () => new Valentine2602StoryReplayGroupStruct(),
        [TeaParty2603StoryReplayGroupInitial] = static () => new TeaParty2603StoryReplayGroupStruct(),
        [FlowerDays2604StoryReplayGroupInitial] = static () => new FlowerDays2604StoryReplayGroupStruct(),
        [OpenAirMoment2605StoryReplayGroupInitial] = static () => new OpenAirMoment2605StoryReplayGroupStruct(),
        [RainyBlue2606StoryReplayGroupInitial] = static () => new RainyBlue2606StoryReplayGroupStruct(),
        [UnexpectedSummerVacation2607StoryReplayGroupInitial] = static () => new UnexpectedSummerVacation2607StoryReplayGroupStruct(),
        [RomanticUniform2608StoryReplayGroupInitial] = static () => new RomanticUniform2608StoryReplayGroupStruct(),
        [HappyHalloween2610StoryReplayGroupInitial] = static () => new HappyHalloween2610StoryReplayGroupStruct(),
    };

    /// <summary>
    /// Story ids only, without the replay group ids. Reading them builds no table.
    /// </summary>
    public static IReadOnlyCollection<string> AllEventStoryInitials => Stories.Keys;

    /// <summary>
    /// Null is turned into an empty text because a dictionary lookup throws on a null key; no entry
    /// has an empty key, so the answer is null, as for an unknown id. The match is exact:
    /// "c2601-story" finds a table, "c2601" alone does not.
    /// </summary>
    public static IStoryStruct? GetStoryStruct(string? initial) => Stories.GetValueOrDefault(initial ?? "")?.Invoke();

    /// <summary>
    /// Expects the full replay id, such as "c2601-story-replay-group"; the plain story id gives
    /// null.
    /// </summary>
    public static IStoryReplayGroupStruct? GetStoryReplayGroupStruct(string? initial) => ReplayGroups.GetValueOrDefault(initial ?? "")?.Invoke();
}

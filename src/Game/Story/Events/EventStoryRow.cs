using Solvira.Story.Tables;

namespace Solvira.EventStoryStructs;

/// <summary>A dated event, as content/events.json has it.</summary>
/// <param name="Initial">How all of its ids begin, and what its clothes are called.</param>
/// <param name="Texts">How the names of its tables of texts begin.</param>
/// <param name="SkinReturn">The week in which its clothes can be had once more, if there is one.</param>
/// <param name="Pictures">Moments of it: a place, and who stands there in which mood.</param>
public sealed record EventStoryRow(
    string Initial, EventStoryType Type, string Texts, EventStoryDateSelector.EventPeriod Event, EventStoryDateSelector.EventPeriod SkinReturn, IReadOnlyList<string> Pictures)
{
    /// <summary>In the order of their dates.</summary>
    public static IReadOnlyList<EventStoryRow> All { get; } = [.. EventCalendar.Events.Select(Of)];

    /// <summary>How scenes, windows and products are named after it: "Xmas2025", "C2601".</summary>
    public string Code
    {
        get
        {
            string letters = Initial.Replace("-", "");
            return char.ToUpperInvariant(letters[0]) + letters[1..];
        }
    }

    /// <summary>The type of the quest for its clothes.</summary>
    public string SkinQuestType => "purchase-skin_" + Initial;

    /// <summary>The clothes that let their owner go on with the story, as in "xmas2025.ethan".</summary>
    public IReadOnlyList<string> SkinIds => field ??=
        [.. CharacterSkinStruct.Map.Values.Where(skin => skin.SkinInitial == Initial).Select(static skin => skin.CharacterSkinId.Replace("-", ""))];

    public static EventStoryRow? Of(EventStoryType type) => All.FirstOrDefault(row => row.Type == type);

    public static EventStoryRow? Of(string initial) => All.FirstOrDefault(row => row.Initial == initial);

    private static EventStoryRow Of(EventDates dates) => new(
        dates.Initial,
        Enum.Parse<EventStoryType>(dates.Type),
        dates.Texts ?? dates.Type,
        Days(dates.From, dates.To),
        dates is { BackFrom: { } first, BackTo: { } last } ? Days(first, last) : default,
        dates.Pictures ?? []);

    private static EventStoryDateSelector.EventPeriod Days(DateOnly first, DateOnly last) =>
        new(first.ToDateTime(TimeOnly.MinValue), last.AddDays(1).ToDateTime(TimeOnly.MinValue).AddSeconds(-1));
}

using System.Text.RegularExpressions;

namespace Solvira.Server.Talk;

/// <summary>What the character says, and why: the section it came from and how sure that was.</summary>
internal sealed record Reply(string Text, string From, double Sure);

/// <summary>
/// One character in conversation. <see cref="Understanding"/> finds out what a line is about; this decides what to make
/// of it. It keeps nothing of the players itself: that is in their <see cref="Memory"/>.
/// </summary>
internal sealed partial class Companion(Script script)
{
    /// <summary>So many lines after a sign of danger, or after bad news, nothing else is spoken about.</summary>
    private const int LinesOfCare = 7;

    private const int LinesOfSorrow = 6;

    private static readonly TimeSpan Absence = TimeSpan.FromHours(5);

    /// <summary>After that, news is old.</summary>
    private static readonly TimeSpan Fresh = TimeSpan.FromDays(14);

    private readonly Understanding _understanding = new(script);

    public Script Script => script;

    public Understanding Understanding => _understanding;

    /// <param name="lines">The numbers by which the line can be forgotten.</param>
    public Reply Answer(Memory memory, Moment moment, string line, params long[] lines)
    {
        string? language = Letters.Language(line, moment.Language);
        var turn = new Turn(memory, moment, _understanding.Unnamed(line.Trim(), language ?? moment.Language), language) { Lines = lines };
        bool isBack = memory.Turn > 0 && moment.Now - memory.Last > Absence;
        if (isBack || memory.Turn == 0)
            memory.Arrive();
        Count(turn);
        Said said = Choose(turn);
        memory.From = said.From;
        bool isLight = memory is { Care: 0, Soft: 0 };
        Fact? weight = Weight(turn);
        if (isBack && isLight)
            said = weight != null ? Return(turn, weight, said) : Welcome(turn, said);
        else if (isLight && weight == null)
            said = GoOn(turn, said);
        if (said.Text.Length == 0)
            said = said with { Text = Say(turn, "lost-other") ?? "…" };
        memory.Open = Asks(said.Text) && script.Find(said.From)?.Kind != SectionKind.Act;
        return new Reply(said.Text, said.From, said.Sure);
    }

    /// <summary>Whether there is an answer for somebody who has just arrived, at this point of the story.</summary>
    public bool CanSay(Section section, Moment moment) =>
        section.Part("").Any(answer => Fits(new Turn(new Memory(), moment, "…", moment.Language) { Word = "…" }, answer));

    /// <summary>What the character writes to a player who has given them something, or null. It leaves their memory as it was.</summary>
    public string? Write(Memory memory, Moment moment, string gift)
    {
        var turn = new Turn(new() { Seed = memory.Seed + moment.Now.DayOfYear, Facts = memory.Facts }, moment, "", moment.Language) { Gift = gift };
        return Say(turn, "note");
    }

    private void Count(Turn turn)
    {
        Memory memory = turn.Memory;
        // Whoever is still sad is not entertained yet.
        if (memory.Soft > 0 && Has(turn, "sad"))
            memory.Soft = Math.Max(memory.Soft, LinesOfSorrow);
        memory.Turn++;
        memory.Last = turn.Moment.Now;
        memory.SinceLead++;
        memory.Care = Math.Max(0, memory.Care - 1);
        memory.Soft = Math.Max(0, memory.Soft - 1);
    }

    /// <summary>One sentence after the other: in Japanese and Chinese nothing stands between them.</summary>
    private static string Join(Turn turn, string first, string? second) => first + (turn.Language is "en" or "ko" ? " " : "") + second;

    /// <summary>Whether a line ends on a question, whatever is done or radioed after it.</summary>
    private static bool Asks(string text) => QuestionEnd().IsMatch(Aside().Replace(text, ""));

    /// <summary>Danger or very bad news that the character hasn't come back to yet.</summary>
    private Fact? Weight(Turn turn) => turn.Memory.Facts.Values
        .Where(fact => fact.Recalled == null && turn.Moment.Now - fact.When < Fresh && script.Find(fact.Section)?.IsHeavy == true)
        .MaxBy(static fact => fact.When);

    /// <summary>The answer that was used least and fits the moment best.</summary>
    private static string? Pick(Turn turn, IReadOnlyList<Answer> answers)
    {
        Memory memory = turn.Memory;
        var chance = new Random(unchecked((memory.Seed * 7919) + (memory.Turn * 104729) + answers.Count));
        Answer? answer = answers.Where(answer => Fits(turn, answer))
            .OrderBy(answer => memory.Used.GetValueOrDefault(answer.Id))
            .ThenByDescending(answer => answer.Conditions.Sum(static condition => condition.Weight) + (chance.NextDouble() * 1.6))
            .FirstOrDefault();
        if (answer == null)
            return null;
        memory.Used[answer.Id] = memory.Used.GetValueOrDefault(answer.Id) + 1;
        if (turn.Word != null && answer.Conditions.Any(static condition => condition.Kind == "notes") && !IsNoted(turn))
            Learn(turn, "noted", turn.Word, "noted");
        if (answer.Asks != null)
        {
            (memory.Pending, memory.Recalling) = (answer.Asks, false);
            memory.Asked.Add(answer.Asks);
        }

        return Fill(turn, answer.Texts[turn.Language]);
    }

    /// <summary>Whether a word from an earlier visit still waits to be asked about.</summary>
    private static bool IsNoted(Turn turn) =>
        turn.Memory.Facts.GetValueOrDefault("noted") is { Recalled: null } noted && turn.Moment.Now - noted.When > TimeSpan.FromHours(8);

    private static void Learn(Turn turn, string key, string value, string section) =>
        turn.Memory.Facts[key] = new Fact { Value = value, Section = section, When = turn.Moment.Now, Lines = turn.Lines };

    private static bool Fits(Turn turn, Answer answer) => answer.Texts.TryGetValue(turn.Language, out string? text)
        && answer.Conditions.All(condition => condition.Holds(turn)) && answer.Story.TrueForAll(condition => condition.Holds(turn))
        && Slot().Matches(text).All(slot => Value(turn, slot.Groups[1].Value) != null);

    private static string Fill(Turn turn, string text) => Slot().Replace(text, slot => Value(turn, slot.Groups[1].Value) ?? "");

    private static string? Value(Turn turn, string slot) => slot switch
    {
        "said" => turn.Line.Length <= 40 ? turn.Quoted : null,
        "word" => turn.Word,
        _ => turn.Memory.Facts.GetValueOrDefault(slot) is { Value.Length: > 0 } fact ? fact.Value : null,
    };

    private string? Say(Turn turn, string pool) => Pick(turn, script.Find(pool)?.Part("") ?? []);

    private sealed record Said(string Text, string From, double Sure)
    {
        /// <summary>Whether the character may go on with something of their own.</summary>
        public bool Leads { get; init; } = true;

        /// <summary>Whether it was small talk, after which they soon do.</summary>
        public bool Small { get; init; }
    }

    [GeneratedRegex(@"(?:[?？]|(?<!そう|そうです)か。)[\s""”」』]*$")]
    private static partial Regex QuestionEnd();

    [GeneratedRegex(@"<action>.*?</action>|\s*(?:Over\.|오버\.|どうぞ。|完毕。|完畢。)\s*$")]
    private static partial Regex Aside();

    [GeneratedRegex(@"\{(\w+)\}")]
    private static partial Regex Slot();
}

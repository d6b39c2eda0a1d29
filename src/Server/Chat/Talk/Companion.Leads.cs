/*
 * Adds to a reply that is already chosen what the character brings up unasked. `Answer` calls
 * `Return`, `Welcome` or `GoOn` only while no care or sorrow is left in `Memory`: the first two
 * after an absence, the last when nothing heavy is open. `GoOn` asks `Lead` for a recall, a
 * question or a story. Recalls and questions leave `Pending` and `Recalling` behind, by which the
 * next line can be understood as an answer.
 */
namespace Solvira.Server.Talk;

/// <summary>What the character begins: greetings, questions, stories, and what was told days ago.</summary>
internal sealed partial class Companion
{
    private static readonly TimeSpan BetweenRecalls = TimeSpan.FromDays(3);
    /// <summary>
    /// Longer than `Absence`: whoever returns after six hours is greeted, but `Recall` doesn't yet
    /// ask about what they told just before leaving.
    /// </summary>
    private static readonly TimeSpan SoonestRecall = TimeSpan.FromHours(8);

    /// <summary>Whoever left in danger, or with very bad news, is asked about it before anything else.</summary>
    private Said Return(Turn turn, Fact weight, Said said)
    {
        Section? now = script.Find(said.From);
        if (said.From is "care-bye" or "care-after" || now?.Is("sober") == true)
            return said;
        // The stamp makes `Weight` find nothing, so `GoOn` can run on later lines, until
        // `HeardAgain` or new bad news opens it again.
        RecallAll(turn);
        string? care = Pick(turn, script.Find(weight.Section)!.Part("later")) ?? Say(turn, "care-back");
        (turn.Memory.Pending, turn.Memory.Recalling) = (weight.Section, true);
        return said with { From = "care-back", Text = now?.Is("mine") == true ? $"{said.Text}\n\n{care}" : care ?? "" };
    }

    private Said Welcome(Turn turn, Said said)
    {
        if (said.From == "bye" || script.Find(said.From) is { } serious && (serious.Is("care") || serious.Is("sober")))
            return said;
        if (said.From.StartsWith("lost") || said.From is "soft" or "heard")
            said = said with { Text = "" };
        string? hello = Say(turn, "back");
        // Whoever comes in with news of their own isn't asked for older ones.
        string? recall = said.Text.Length > 0 && said.From != "hello" ? null : Recall(turn);
        // Must follow `Recall`, which finds nothing due once the facts are stamped.
        if (script.Find(said.From)?.Is("mine") == true)
            RecallAll(turn);
        string?[] parts = [hello, said.From == "hello" && hello != null ? null : said.Text, recall];
        return said with { Text = string.Join("\n\n", parts.Where(static text => !string.IsNullOrEmpty(text))) };
    }

    private static void RecallAll(Turn turn)
    {
        foreach (Fact fact in turn.Memory.Facts.Values)
            fact.Recalled = turn.Moment.Now;
    }

    /// <summary>After small talk, or when nothing has come from them for a while, they add something of their own.</summary>
    private Said GoOn(Turn turn, Said said)
    {
        int patience = said.From.StartsWith("lost") ? 1 : 3;
        // `SinceLead` already counts this line: with a patience of 3 the fourth line after a lead
        // may bring the next, and small talk doesn't wait. `Lead` stays last because it changes
        // memory.
        if (!said.Leads || Asks(said.Text) || (!said.Small && turn.Memory.SinceLead <= patience) || Lead(turn) is not { } lead)
            return said;
        // Otherwise `Nod` could take a "why" on the next line for the topic instead of what was
        // just added.
        turn.Memory.From = null;
        return said with { Text = said.Text.Length > 0 ? $"{said.Text}\n\n{lead}" : lead };
    }

    private string? Lead(Turn turn)
    {
        Memory memory = turn.Memory;
        // Aims at two instalments for each question: with 3 asked and 5 told a story is tried
        // first, with 6 told a question.
        bool isTellersTurn = memory.Threads.Values.Sum() < memory.Asked.Count * 2;
        string? text = Recall(turn) ?? (isTellersTurn ? Story(turn) ?? Question(turn) : Question(turn) ?? Story(turn));
        if (text != null)
            memory.SinceLead = 0;
        return text;
    }

    /// <summary>Comes back to the last thing that was told and can be asked about.</summary>
    private string? Recall(Turn turn)
    {
        Memory memory = turn.Memory;
        foreach (Fact fact in memory.Facts.Values.OrderByDescending(static fact => fact.When))
        {
            if (script.Find(fact.Section) is not { } section || !IsDue(turn, fact, section) || Pick(turn, section.Part("later")) is not { } text)
                continue;
            fact.Recalled = turn.Moment.Now;
            memory.SinceLead = 0;
            (memory.Pending, memory.Recalling) = (section.Name, true);
            return text;
        }

        return null;
    }

    private static bool IsDue(Turn turn, Fact fact, Section section)
    {
        TimeSpan age = turn.Moment.Now - fact.When;
        // `Recalled` is null until the first recall; the last comparison is then false, and its
        // negation lets the fact through.
        return age >= SoonestRecall && !(age > Fresh && section.IsHeavy) && !(turn.Moment.Now - fact.Recalled < BetweenRecalls);
    }

    private string? Question(Turn turn)
    {
        Section? question = script.Sections.FirstOrDefault(section => section.Kind == SectionKind.Question && !section.Is("follow")
            && !turn.Memory.Asked.Contains(section.Name) && section.Conditions.TrueForAll(condition => condition.Holds(turn))
            && section.Part("").Any(answer => answer.Texts.ContainsKey(turn.Language)));
        if (question == null)
            return null;
        turn.Memory.Asked.Add(question.Name);
        // `Pick` may set `Pending` from `answer.Asks`, so the question's own name is written after
        // it.
        string? text = Pick(turn, question.Part(""));
        (turn.Memory.Pending, turn.Memory.Recalling) = (question.Name, false);
        return text;
    }

    private string? Story(Turn turn)
    {
        Memory memory = turn.Memory;
        // A "no" to a story on turn 20 sets this to 28, so turns 21 to 27 bring none.
        if (memory.Turn < memory.Untold)
            return null;
        // What has begun goes on; then comes what belongs to this part of the story; the rest is shuffled for each player.
        foreach (Section thread in script.Sections.Where(section => section.Kind == SectionKind.Thread && section.Conditions.TrueForAll(condition => condition.Holds(turn)))
            .OrderByDescending(thread => memory.Threads.ContainsKey(thread.Name))
            .ThenByDescending(static thread => thread.Conditions.Count(static condition => condition.Kind != "before"))
            .ThenBy(thread => ((thread.Name[0] * 31) + thread.Name.Length) * ((memory.Seed % 97) + 1) % 101))
        {
            // Read before `Instalment`, which enters the thread in `Threads`. Finished threads
            // sort to the front too, but give null and are passed over.
            bool begun = memory.Threads.ContainsKey(thread.Name);
            if (Instalment(turn, thread) is { } text)
                return begun && memory.Turn % 2 == 0 && Say(turn, "bridge") is { } bridge ? Join(turn, bridge, text) : text;
        }

        return null;
    }

    /// <summary>
    /// Bypasses `Pick`: conditions of the part aren't checked, and a slot without a value is left
    /// empty. Where it returns null, memory is unchanged.
    /// </summary>
    private static string? Instalment(Turn turn, Section thread)
    {
        int told = turn.Memory.Threads.GetValueOrDefault(thread.Name);
        IReadOnlyList<Answer> parts = thread.Part("");
        if (told >= parts.Count || !parts[told].Texts.TryGetValue(turn.Language, out string? text))
            return null;
        turn.Memory.Threads[thread.Name] = told + 1;
        // Of three parts, the last stores 3 and clears `Thread`, so a nod after it no longer
        // continues the story.
        turn.Memory.Thread = told + 1 < parts.Count ? thread.Name : null;
        return Fill(turn, text);
    }
}

using System.Text.RegularExpressions;

namespace Solvira.Server.Talk;

/// <summary>What the character says, and why: the section it came from and how sure that was.</summary>
public sealed record Reply(string Text, string Language, string From, double Sure)
{
    /// <summary>The text in pieces, as a line of speech arrives.</summary>
    public IEnumerable<string> Pieces() => Regex.Matches(Text, @"\S+\s*|\s+").Select(match => match.Value).Chunk(3).Select(words => string.Concat(words));
}

/// <summary>One character in conversation. It keeps nothing of the players itself: that is in their <see cref="Memory"/>.</summary>
public sealed partial class Companion(Script script)
{
    private const double Clear = .53;
    private const double Strong = .62;

    private static readonly string[] _nods = ["yes", "ok", "laugh", "more", "silence", "wow", "emoji", "heart", "why", "tears"];

    private readonly Understanding _understanding = new(script);

    public Reply Answer(Memory memory, Moment moment, string line)
    {
        string language = Letters.Language(line, moment.Language);
        Turn turn = new(memory, moment, _understanding.Unnamed(line.Trim(), language), language);
        bool back = memory.Turn > 0 && moment.Now - memory.Last > TimeSpan.FromHours(5);
        if (back || memory.Turn == 0)
            (memory.Pending, memory.Thread, memory.Topic, memory.Visits, memory.Lines, memory.Care, memory.Soft, memory.SinceLead) = (null, null, null, [], [], 0, 0, 0);
        memory.Turn++;
        memory.Last = moment.Now;
        if (memory.Soft > 0 && _understanding.Has("sad", Letters.Plain(turn.Line, turn.Language.Length > 0 ? turn.Language : "en"), turn.Language.Length > 0 ? turn.Language : "en"))
            memory.Soft = Math.Max(memory.Soft, 6);
        memory.SinceLead++;
        memory.Care = Math.Max(0, memory.Care - 1);
        memory.Soft = Math.Max(0, memory.Soft - 1);

        Said said = Choose(turn);
        memory.From = said.From;
        if (back && memory.Care == 0 && memory.Soft == 0)
            said = Weight(turn) is { } weight ? Return(turn, weight, said) : Welcome(turn, said);
        else if (said.Leads && memory.Care == 0 && memory.Soft == 0 && Weight(turn) == null && !Asks(said.Text))
        {
            if ((said.Small || memory.SinceLead > (said.From.StartsWith("lost") ? 1 : 3)) && Lead(turn) is { } lead)
            {
                said = said with { Text = said.Text.Length > 0 ? $"{said.Text}\n\n{lead}" : lead };
                memory.From = null;
            }
        }
        if (said.Text.Length == 0)
            said = said with { Text = Say(turn, "lost-other") ?? "…" };
        memory.Open = Asks(said.Text) && script.Find(said.From)?.Kind != SectionKind.Act;
        return new Reply(said.Text, turn.Language, said.From, said.Sure);
    }

    /// <summary>Danger or very bad news that the character hasn't come back to yet.</summary>
    private Fact? Weight(Turn turn) => turn.Memory.Facts.Values.Where(fact => fact.Recalled == null && turn.Moment.Now - fact.When < TimeSpan.FromDays(14)
        && script.Find(fact.Section) is { } section && Heavy(section)).MaxBy(fact => fact.When);

    private static bool Heavy(Section section) => section.Is("care") || section.Is("heavy");

    /// <summary>Whoever left in danger, or with very bad news, is asked about it before anything else.</summary>
    private Said Return(Turn turn, Fact weight, Said said)
    {
        Section? now = script.Find(said.From);
        if (said.From is "care-bye" or "care-after" || now?.Is("sober") == true)
            return said;
        foreach (Fact fact in turn.Memory.Facts.Values)
            fact.Recalled = turn.Moment.Now;
        string? care = Pick(turn, script.Find(weight.Section)!.Part("later")) ?? Say(turn, "care-back");
        (turn.Memory.Pending, turn.Memory.Recalling) = (weight.Section, true);
        return said with { From = "care-back", Text = now?.Is("mine") == true ? $"{said.Text}\n\n{care}" : care ?? "" };
    }

    /// <summary>Whether there is an answer for somebody who has just arrived, at this point of the story.</summary>
    public bool CanSay(Section section, Moment moment) => section.Part("").Any(answer => Fits(new Turn(new Memory(), moment, "…", moment.Language) { Word = "…" }, answer));

    private Said Choose(Turn turn)
    {
        Memory memory = turn.Memory;
        if (turn.Language.Length == 0)
        {
            turn.Language = turn.Moment.Language;
            return From(turn, "other-language");
        }
        string plain = Letters.Plain(turn.Line, turn.Language);
        Section? sure = _understanding.Sure(plain, turn.Language, turn.IsQuestion);
        if (sure != null && (memory.Care == 0 || Heavy(sure) || sure.Is("sober") || sure.Is("calm")))
        {
            memory.Pending = null;
            return About(turn, sure, 1);
        }

        if (_understanding.Told(turn.Line, turn.Language) is { } told && Believable(told.Key, told.Value, turn.Language))
        {
            memory.Pending = null;
            memory.Facts[told.Key] = new Fact { Value = told.Value, Section = told.Section.Name, When = turn.Moment.Now };
            return About(turn, told.Section, 1);
        }

        (Guess topic, Guess small) = plain.Length == 0 ? Signs(turn.Line) : _understanding.Guess(turn.Line, turn.Language, section => section.Name == memory.Topic ? .12 : 0);
        // Small talk is short. What is longer is about something.
        bool few = turn.Language switch { "en" => plain.Count(letter => letter == ' ') < 6, "cn" or "tw" => plain.Length < 9, _ => plain.Length < 14 };
        Section? act = small.Score >= Strong && small.Score >= topic.Score - .05 && (few || small.Section!.Is("ends")) ? small.Section : null;
        // Somebody in danger hears of nothing else, unless they ask who reads this, or answer whether they are safe.
        if (memory.Care > 0 && !(topic.Score >= Strong && topic.Section!.Is("calm")) && !(act?.Name is "yes" or "no" && script.Find(memory.Pending)?.Is("care") == true))
            return From(turn, "care-after");
        // Better one careful question too many than a joke about the worst.
        if (script.Find("careful") is { } careful && topic.Score < .8 && !(topic.Score >= Clear && (topic.Section!.Is("care") || topic.Section.Is("sober"))) && _understanding.Has("grave", plain, turn.Language))
            return About(turn, careful, .5);
        // What happened to somebody near is no small talk either.
        if (script.Find("bad-news") is { } news && !turn.IsQuestion && topic.Score < .8 && !(topic.Score >= Strong && topic.Section!.Is("sad")) && _understanding.Has("ill", plain, turn.Language)
            && ((string[])["family", "partner", "animal", "near"]).Any(near => _understanding.Has(near, plain, turn.Language)))
            return About(turn, news, .5);
        // "My husband" alone may begin the best of news or the worst.
        if (topic.Score < Strong && topic.Section?.Is("near") == true && !turn.IsQuestion && !((string[])["glad", "food", "sweet", "song", "film"]).Any(light => _understanding.Has(light, plain, turn.Language)))
            topic = default;
        // A single word must be the very one.
        if (turn.Language == "en" && !plain.Contains(' ') && topic.Score < .75)
            topic = default;
        bool strong = topic.Score >= Strong && act == null;
        bool brief = plain.Length <= (turn.Language == "en" ? 60 : 26);
        bool wants = turn.IsQuestion || Request().IsMatch(plain);

        // "He" is still whoever was just spoken about, although a question came in between.
        if (script.Find(memory.Topic) is { } someone && someone.Is("who") && act == null && !memory.Recalling && HeOrShe().IsMatch(plain) && (wants || !ToMe().IsMatch(plain)) && (!strong || !Own().IsMatch(plain) && topic.Score < .95) && !_understanding.Speaks(plain, turn.Language) && More(turn, someone) is { } still)
            return still;
        // Whoever is asked for a name and talks about their night shift has changed the subject.
        if (script.Find(memory.Pending) is { } asked && asked.Is("keeps") && act == null && !Believable(asked.Name, _understanding.Answered(asked, turn.Line, turn.Language) ?? turn.Line.TrimEnd('.', '!'), turn.Language))
            memory.Pending = null;
        // Nor has whoever says that they're tired, or that nothing is new, unless they were asked how it is by now.
        if (script.Find(memory.Pending) is { } pending && !(strong && (wants || _understanding.Addressed(plain, turn.Language) || (memory.Recalling
            ? topic.Section!.Is("sad") ? !Heavy(pending) : topic.Score > .85 && topic.Section.Is("mine") && !topic.Section.Is("nothing")
            : topic.Section!.Is("sad") || topic.Section.Is("gentle") || topic.Section.Is("nothing") || pending.Is("keeps")))))
        {
            if (act?.Name == "dunno")
                return Close(From(turn, "dunno-asked", small: true));
            // "Yes", "no" and whole sentences are answers; "haha" is none.
            if (!wants && (act == null && !_understanding.Addressed(plain, turn.Language) && (memory.Recalling || Open(pending) || _understanding.Has("glad", plain, turn.Language) || _understanding.Has("sad", plain, turn.Language)) || act != null && (memory.Recalling && act.Name is "yes" or "no" or "ok" or "wow" || pending.Part(act.Name == "ok" ? "yes" : act.Name).Count > 0)))
                return Close(Heard(turn, pending, act, plain, brief));
        }
        memory.Pending = null;
        bool weighs = Weight(turn) != null;
        if ((memory.Soft > 0 || weighs) && act?.Name is "yes" or "no" or "ok" or "dunno" or "silence" or "more" or "wow" or "emoji" || weighs && memory.Soft > 0 && act?.Name is "thanks" or "laugh" or "tears" or "heart")
            return From(turn, "soft");
        if (script.Find(memory.Thread) is { } thread && act != null)
        {
            if (_nods.Contains(act.Name) && Instalment(turn, thread) is { } next)
                return new Said(next, thread.Name, 1, false);
            if (act.Name == "no")
            {
                (memory.Thread, memory.Untold) = (null, memory.Turn + 8);
                return From(turn, "thread-off", small: true);
            }
        }
        if (act?.Name is "why" or "more" or "follow-up" && memory.From != null && memory.From == memory.Topic && script.Find(memory.Topic) is { } last && More(turn, last) is { } more)
            return more;
        if (act != null)
            return About(turn, act, small.Score, small: true);
        // "Do you like rain?" is no news about the player's weather.
        if (topic.Score < .85 && Ever().IsMatch(plain) && _understanding.Addressed(plain, turn.Language) && topic.Section?.Is("mine") == true)
            return From(turn, "lost-like");
        if (memory.Soft > 0 && _understanding.Has("glad", plain, turn.Language) && !_understanding.Has("sad", plain, turn.Language) && !_understanding.Has("not", plain, turn.Language))
            memory.Soft = 0;
        // Whoever was asked something and tells something has answered, unless it is clearly about something else.
        // Where letters are words, fewer of them agree.
        double clear = turn.Language is "en" or "ko" ? Clear : Clear - .08;
        bool answers = memory.Open && !wants;
        if (topic.Section is { } about && topic.Score >= (about.Is("clearly") ? .68 : _understanding.Addressed(plain, turn.Language) || turn.IsQuestion ? clear - .05
            : memory.Soft > 0 && !about.Is("sad") ? memory.Soft > 4 ? .75 : .62 : answers && !about.Is("mine") ? .6 : clear))
            return About(turn, about, topic.Score);
        if (script.Find(memory.Topic) is { } person && person.Is("who") && Pronoun().IsMatch(plain) && (wants || !ToMe().IsMatch(plain)) && More(turn, person) is { } further)
            return further;
        if (answers && memory.Soft == 0 && !Noise(plain, turn.Language))
        {
            bool bad = _understanding.Has("sad", plain, turn.Language), good = _understanding.Has("glad", plain, turn.Language);
            turn.Word = _understanding.Word(turn.Line, turn.Language);
            return From(turn, bad ? "heard-bad" : good ? "heard-good" : turn.Word != null ? "lost-noun" : "heard");
        }
        if (small.Score >= .5 && small.Section!.Name is "hello" or "thanks" or "sorry" && small.Score >= .5)
            return About(turn, small.Section!, small.Score, small: true);
        return Lost(turn, plain, topic.Score);

        Said Close(Said said)
        {
            if (memory.Pending == pending?.Name)
                memory.Pending = null;
            return said;
        }
    }

    /// <summary>What can be answered by "yes" is not answered by just anything.</summary>
    private static bool Open(Section question) => question.Part("yes").Count == 0 || question.Is("tender") || question.Part("later").Count > 0;

    /// <summary>Something about the same that was not said yet.</summary>
    private static Said? More(Turn turn, Section topic)
    {
        IReadOnlyList<Answer> rest = topic.Part("why").Count > 0 ? topic.Part("why") : [.. topic.Part("").Where(answer => !turn.Memory.Used.ContainsKey(answer.Id))];
        return Pick(turn, rest) is { } text ? new Said(text, topic.Name, 1) : null;
    }

    /// <summary>An answer to what the character asked.</summary>
    private Said Heard(Turn turn, Section question, Section? act, string plain, bool brief)
    {
        Memory memory = turn.Memory;
        bool good = act?.Name is "yes" or "ok" or "wow" || _understanding.Has("glad", plain, turn.Language);
        bool bad = act?.Name == "no" || _understanding.Has("sad", plain, turn.Language) || !good && _understanding.Has("not", plain, turn.Language);
        memory.Pending = null;
        if (memory.Recalling)
        {
            memory.Recalling = false;
            // What is no better is come back to again.
            if (bad && Heavy(question) && memory.Facts.GetValueOrDefault(question.Name) is { } weight)
                (weight.When, weight.Recalled, memory.Soft) = (turn.Moment.Now, null, 6);
            if (bad && question.Is("care"))
                memory.Care = 7;
            return From(turn, memory.Care > 0 ? "care-after" : bad ? "later-bad" : good ? "later-good" : "later-any", question.Name);
        }
        string part = bad && question.Part("no").Count > 0 ? "no" : good && question.Part("yes").Count > 0 ? "yes" : "any";
        if (act == null && brief && part != "no" && (question.Part("later").Count > 0 || question.Is("keeps")))
        {
            string value = _understanding.Answered(question, turn.Line, turn.Language) ?? turn.Line.TrimEnd('.', '!', '。', '！', '~', ' ');
            if (Believable(question.Name, value, turn.Language))
                memory.Facts[question.Name] = new Fact { Value = value, Section = question.Name, When = turn.Moment.Now };
            else
                part = "no";
        }
        if (question.Is("care") && (bad || !good))
            (memory.Care, part) = (7, "no");
        else if (question.Is("care"))
            memory.Facts.Remove("careful");
        if (bad && question.Is("tender"))
            memory.Soft = 6;
        string? text = Pick(turn, question.Part(part)) ?? Pick(turn, question.Part("any")) ?? Pick(turn, question.Part("yes")) ?? Pick(turn, question.Part("no"));
        return new Said(text ?? "", question.Name, 1, !bad);
    }

    private Said About(Turn turn, Section section, double sure, bool small = false)
    {
        Memory memory = turn.Memory;
        if (section.Name is "hello" or "bye" && Weight(turn) is { } weight)
            return From(turn, section.Name == "hello" ? "soft" : weight.Section == "careful" || script.Find(weight.Section)!.Is("care") ? "care-after" : "care-bye");
        if (section.Is("care"))
            memory.Care = 7;
        if (section.Is("sad"))
            memory.Soft = Math.Max(memory.Soft, sure >= .8 || _understanding.Has("sad", Letters.Plain(turn.Line, turn.Language), turn.Language) ? 6 : 4);
        // What an author comes back to is remembered, also when there was nothing to quote.
        if (Heavy(section))
            memory.Facts[section.Name] = new Fact { Value = "", Section = section.Name, When = turn.Moment.Now };
        else if (section.Kind == SectionKind.Topic && section.Part("later").Count > 0 && memory.Facts.Values.All(fact => fact.Section != section.Name || fact.Value.Length == 0))
            memory.Facts[section.Name] = new Fact { Value = "", Section = section.Name, When = turn.Moment.Now };
        IReadOnlyList<Answer> answers = section.Part("");
        string? text = null;
        string plain = Letters.Plain(turn.Line, turn.Language);
        if (section.Kind == SectionKind.Topic && Alike(plain, memory.Lines.GetValueOrDefault(section.Name, "")) && !section.Is("care") && !section.Is("sad") && turn.IsQuestion && memory.Turn - memory.Noticed > 3)
        {
            memory.Noticed = memory.Turn;
            bool fresh = answers.Any(answer => !memory.Used.ContainsKey(answer.Id) && Fits(turn, answer));
            text = Say(turn, fresh ? "again" : "again-out");
        }
        memory.Lines[section.Name] = plain.Length > 80 ? plain[..80] : plain;
        memory.Visits[section.Name] = memory.Visits.GetValueOrDefault(section.Name) + 1;
        if (section.Kind == SectionKind.Topic)
            (memory.Topic, memory.Thread) = (section.Name, null);
        string? answer = Pick(turn, answers);
        text = text == null ? answer : Join(turn, text, answer);
        return new Said(text ?? "", section.Name, sure, !section.Is("care") && !section.Is("sad") && !section.Is("sober") && !section.Is("gentle") && !section.Is("ends"), small);
    }

    /// <summary>One sentence after the other: in Japanese and Chinese nothing stands between them.</summary>
    private static string Join(Turn turn, string first, string? second) => first + (turn.Language is "en" or "ko" ? " " : "") + second;

    /// <summary>Whether two questions have most of their letters in common, pair by pair.</summary>
    private static bool Alike(string one, string other)
    {
        HashSet<string> pairs = [.. one.Zip(one.Skip(1), (a, b) => $"{a}{b}")], others = [.. other.Zip(other.Skip(1), (a, b) => $"{a}{b}")];
        return others.Count > 0 && pairs.Intersect(others).Count() * 10 >= pairs.Union(others).Count() * 6;
    }

    /// <summary>What isn't understood is met for what it is: a question, good news, a single strange word.</summary>
    private Said Lost(Turn turn, string plain, double sure)
    {
        string line = turn.Line;
        int words = turn.Language == "en" ? plain.Split(' ').Length : plain.Length / 3 + 1;
        string pool =
            Noise(plain, turn.Language) ? "nonsense" :
            words > 70 ? "long" :
            turn.Memory.Soft > 0 && !turn.IsQuestion ? "soft" :
            If().IsMatch(plain) && (turn.IsQuestion || !Own().IsMatch(plain)) ? "lost-if" :
            Ever().IsMatch(plain) ? "lost-like" :
            turn.IsQuestion ? WhyWord().IsMatch(plain) ? "lost-why" : "lost-question" :
            Request().IsMatch(plain) ? "lost-request" :
            _understanding.Has("sad", plain, turn.Language) ? "lost-sad" :
            _understanding.Has("glad", plain, turn.Language) ? "lost-glad" :
            (turn.Language switch { "en" => words, "cn" or "tw" => plain.Length - 1, _ => plain.Length - 2 }) <= 1 ? "lost-word" :
            _understanding.Speaks(plain, turn.Language) ? "lost-you" :
            turn.Language != "en" || Own().IsMatch(plain) ? "lost-told" : "lost-other";
        if (pool == "lost-sad")
            turn.Memory.Soft = 5;
        turn.Word = _understanding.Word(line, turn.Language);
        // Nobody wants to hear twice running that they weren't understood. One word to ask about is better than none.
        if ((pool is "lost-told" or "lost-other" or "lost-sad") && !turn.Memory.Used.Keys.Any(used => used.StartsWith("lost-told")))
            pool = "lost-told";
        else if ((pool is "lost-told" or "lost-other") && turn.Word != null && script.Find("lost-noun")?.Part("").Any(answer => Fits(turn, answer)) == true)
            pool = "lost-noun";
        else if ((pool is "lost-told" or "lost-other") && turn.Memory.From is "lost-told" or "lost-other" or "lost-noun" or "mood")
            pool = "heard";
        Said said = From(turn, pool, small: false);
        return said with { Sure = sure };
    }

    /// <summary>Lines without a letter: pictures, dots, a question mark.</summary>
    private (Guess Topic, Guess Act) Signs(string line)
    {
        Section? found = script.Sections.FirstOrDefault(section => section.Samples.TryGetValue("em", out List<string>? signs) && signs.Any(line.Contains))
            ?? script.Find(line.Any(letter => letter > 0x2100) ? "emoji" : line.Contains('?') || line.Contains('？') ? "huh" : "silence");
        return found!.Kind == SectionKind.Act ? (default, new Guess(found, 1)) : (new Guess(found, 1), default);
    }

    /// <summary>The character comes back to something told earlier, asks, or goes on with a story of their own.</summary>
    private string? Lead(Turn turn)
    {
        Memory memory = turn.Memory;
        string? text = Recall(turn);
        if (text == null)
        {
            int told = memory.Threads.Values.Sum(), asked = memory.Asked.Count;
            text = told < asked * 2 ? Story(turn) ?? Question(turn) : Question(turn) ?? Story(turn);
        }
        if (text != null)
            memory.SinceLead = 0;
        return text;
    }

    private string? Recall(Turn turn)
    {
        Memory memory = turn.Memory;
        foreach ((_, Fact fact) in memory.Facts.OrderByDescending(fact => fact.Value.When))
        {
            if (turn.Moment.Now - fact.When < TimeSpan.FromHours(8) || turn.Moment.Now - fact.When > TimeSpan.FromDays(14) && script.Find(fact.Section) is { } old && Heavy(old) || fact.Recalled != null && turn.Moment.Now - fact.Recalled < TimeSpan.FromDays(3))
                continue;
            if (script.Find(fact.Section) is { } section && Pick(turn, section.Part("later")) is { } text)
            {
                fact.Recalled = turn.Moment.Now;
                memory.SinceLead = 0;
                (memory.Pending, memory.Recalling) = (section.Name, true);
                return text;
            }
        }
        return null;
    }

    private string? Question(Turn turn)
    {
        Section? question = script.Sections.FirstOrDefault(section => section.Kind == SectionKind.Question && !turn.Memory.Asked.Contains(section.Name)
            && !section.Is("follow") && section.Options.All(option => Holds(turn, option)) && section.Part("").Any(answer => answer.Texts.ContainsKey(turn.Language)));
        if (question == null)
            return null;
        turn.Memory.Asked.Add(question.Name);
        string? text = Pick(turn, question.Part(""));
        (turn.Memory.Pending, turn.Memory.Recalling) = (question.Name, false);
        return text;
    }

    private string? Story(Turn turn)
    {
        if (turn.Memory.Turn < turn.Memory.Untold)
            return null;
        foreach (Section thread in script.Sections.Where(section => section.Kind == SectionKind.Thread && section.Options.All(option => Holds(turn, option)))

            .OrderByDescending(thread => turn.Memory.Threads.ContainsKey(thread.Name)).ThenByDescending(thread => thread.Options.Count(option => !option.StartsWith("before")))
            .ThenBy(thread => (thread.Name[0] * 31 + thread.Name.Length) * (turn.Memory.Seed % 97 + 1) % 101))
        {
            bool begun = turn.Memory.Threads.ContainsKey(thread.Name);
            if (Instalment(turn, thread) is { } text)
                return begun && turn.Memory.Turn % 2 == 0 && Say(turn, "bridge") is { } bridge ? Join(turn, bridge, text) : text;
        }
        return null;
    }

    private static string? Instalment(Turn turn, Section thread)
    {
        int told = turn.Memory.Threads.GetValueOrDefault(thread.Name);
        if (told >= thread.Part("").Count || !thread.Part("")[told].Texts.TryGetValue(turn.Language, out string? text))
            return null;
        turn.Memory.Threads[thread.Name] = told + 1;
        turn.Memory.Thread = told + 1 < thread.Part("").Count ? thread.Name : null;
        return Fill(turn, text);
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
        if (script.Find(said.From)?.Is("mine") == true)
            foreach (Fact fact in turn.Memory.Facts.Values)
                fact.Recalled = turn.Moment.Now;
        return said with { Text = string.Join("\n\n", new[] { hello, said.From == "hello" && hello != null ? null : said.Text, recall }.Where(text => !string.IsNullOrEmpty(text))) };
    }

    private Said From(Turn turn, string pool, string? from = null, bool small = false) => new(Say(turn, pool) ?? "", from ?? pool, 1, pool is not ("care-after" or "care-bye" or "soft" or "lost-sad" or "heard" or "heard-bad" or "later-bad"), small);

    private string? Say(Turn turn, string pool) => Pick(turn, script.Find(pool)?.Part("") ?? []);

    /// <summary>The answer that was used least and fits the moment best.</summary>
    private static string? Pick(Turn turn, IReadOnlyList<Answer> answers)
    {
        Memory memory = turn.Memory;
        Random chance = new(unchecked(memory.Seed * 7919 + memory.Turn * 104729 + answers.Count));
        Answer? answer = answers.Where(answer => Fits(turn, answer))
            .OrderBy(answer => memory.Used.GetValueOrDefault(answer.Id))
            .ThenByDescending(answer => answer.Conditions.Sum(one => one.StartsWith("asks ") ? 0 : one.StartsWith("says ") ? 4 : 1) + chance.NextDouble() * 1.6).FirstOrDefault();
        if (answer == null)
            return null;
        memory.Used[answer.Id] = memory.Used.GetValueOrDefault(answer.Id) + 1;
        if (answer.Conditions.Contains("notes") && turn.Word != null && !(memory.Facts.GetValueOrDefault("noted") is { Recalled: null } noted && turn.Moment.Now - noted.When > TimeSpan.FromHours(8)))
            memory.Facts["noted"] = new Fact { Value = turn.Word, Section = "noted", When = turn.Moment.Now };
        if (answer.Asks != null)
        {
            (memory.Pending, memory.Recalling) = (answer.Asks, false);
            memory.Asked.Add(answer.Asks);
        }
        return Fill(turn, answer.Texts[turn.Language]);
    }

    private static bool Fits(Turn turn, Answer answer) => answer.Texts.TryGetValue(turn.Language, out string? text)
        && answer.Conditions.All(condition => Holds(turn, condition)) && answer.Story.All(condition => Holds(turn, condition))
        && Slot().Matches(text).All(slot => Value(turn, slot.Groups[1].Value) != null);

    private static bool Holds(Turn turn, string condition)
    {
        string[] words = condition.Split(' ');
        int number = words.Length > 1 && int.TryParse(words[1], out int parsed) ? parsed : 0;
        int hour = turn.Moment.Now.Hour;
        // "ko chapter 22" is asked in Korean only.
        if (Script.Languages.Contains(words[0]))
            return words[0] != turn.Language || Holds(turn, condition[3..]);
        return words[0] switch
        {
            "morning" => hour is >= 5 and < 11,
            "day" => hour is >= 11 and < 17,
            "evening" => hour is >= 17 and < 22,
            "night" => hour is >= 22 or < 5,
            "hungry" => turn.Moment.Hungry,
            "thirsty" => turn.Moment.Thirsty,
            "close" => turn.Moment.Close >= number,
            "new" => turn.Moment.Close <= 1,
            "chapter" => turn.Moment.Chapter >= number,
            "before" => turn.Moment.Chapter < number,
            "knows" => turn.Memory.Facts.ContainsKey(words[1]),
            // Whether somebody is safe may be asked again.
            "asks" => words[1] == "safe" || !turn.Memory.Asked.Contains(words[1]),
            "says" => condition[5..].Split('|').Any(word => turn.Language == "en"
                ? word[0] < 128 && turn.Spaced.Contains(" " + word) : word[0] > 127 && turn.Spaced.Contains(word.Replace(" ", ""))),
            "unknown" => !turn.Memory.Facts.ContainsKey(words[1]),
            "follow" or "keeps" or "tender" or "notes" or "care" => true,
            _ => throw new FormatException($"Nobody knows the condition \"{condition}\"."),
        };
    }

    private static string? Value(Turn turn, string slot) => slot switch
    {
        "said" => turn.Line.Length <= 40 ? turn.Line.TrimEnd('.', '!', '。', '！', '~', ' ') : null,
        "word" => turn.Word,
        _ => turn.Memory.Facts.TryGetValue(slot, out Fact? fact) && fact.Value.Length > 0 ? fact.Value : null,
    };

    private static string Fill(Turn turn, string text) => Slot().Replace(text, slot => Value(turn, slot.Groups[1].Value) ?? "");

    /// <summary>Whether a line ends on a question, whatever is done or radioed after it.</summary>
    private static bool Asks(string text) => QuestionEnd().IsMatch(Regex.Replace(text, @"<action>.*?</action>|\s*(?:Over\.|오버\.|どうぞ。|完毕。|完畢。)\s*$", ""));

    [GeneratedRegex(@"(?:[?？]|(?<!そう|そうです)か。)[\s""”」』]*$")]
    private static partial Regex QuestionEnd();

    private bool Believable(string key, string value, string language) => key != "name" || !_understanding.Ordinary(value, language) && value.Length <= 20 && value.Split(' ').Length <= 2 && !NoName().IsMatch(value) && !NoNameKo().IsMatch(value);

    [GeneratedRegex("^(?:처음|여자|남자|혼자|진짜|바보|손님|학생|사람|백수|직장인|회사원|알바|정말|괜찮|오늘|지금|아직|행복|환자|신입|초보|부자)|[사생장관팀급살]$")]
    private static partial Regex NoNameKo();

    private static bool Noise(string plain, string language) => language == "ko" ? plain.Length > 1 && plain.All(letter => letter is >= 'ㄱ' and <= 'ㅣ')
        : language == "en" && plain.Length > 3 && plain.Split(' ').Where(word => word.Length > 3).ToArray() is { Length: > 0 } words
            && words.All(word => Consonants().IsMatch(word) || !Vowel().IsMatch(word) || word.Distinct().Count() <= word.Length / 3);

    private sealed class Turn(Memory memory, Moment moment, string line, string language)
    {
        public Memory Memory { get; } = memory;

        public Moment Moment { get; } = moment;

        public string Line { get; } = line;

        public string Language { get; set; } = language;

        public string? Word { get; set; }

        /// <summary>The line as it is compared, between two blanks.</summary>
        public string Spaced => field ??= $" {Letters.Plain(Line, Language)} ";

        public bool IsQuestion { get; } = line.Contains('?') || line.Contains('？') || Question().IsMatch(line);
    }

    private sealed record Said(string Text, string From, double Sure, bool Leads = true, bool Small = false);

    [GeneratedRegex(@"^\s*(?:(?:so|and|but|hey|zeki|ok|well|wait),? )*(?:what|who|where|when|why|how|which|whose|do you|does|did you|are you|is (?:it|there|he|she|that|this)|can (?:you|i|we)|could you|would you|will you|have you|should i)\b|(?:나요|까요|니|냐|습니까|을까|ㄹ까|가요|죠)\s*$|뭐|누구|어디|언제|왜 |어떻게|얼마나|몇 |무슨|어느|(?:(?<!そう|そうです|そっ|まさ|まじ|マジ)か|かな|吗|嗎|呢)\s*[。]?$|(?:何|誰|どこ|いつ)(?!.{0,3}も|[かで])|なぜ|なんで|どうし|どんな|どうやって|(?:谁|哪)(?!.{0,2}[都也])|(?<!没|沒)什么|(?<!没|沒)什麼|怎么|怎麼|为什么|為什麼", RegexOptions.IgnoreCase)]
    private static partial Regex Question();

    [GeneratedRegex(@"^why|\bhow come\b|왜|なぜ|どうして|为什么|怎么会")]
    private static partial Regex WhyWord();

    [GeneratedRegex(@"^(?:so |and |but |zeki )*(?:do you (?:like|enjoy|know|have|ever|want|eat|drink|play|use|go)|have you (?:ever|been|seen|tried)|did you ever|can you|are you (?:good|into|interested))\b|좋아하|좋아해|해봤|가봤|먹어봤|본적|할줄|喜欢|会不会|去过|吃过|好き|したことある|行ったこと")]
    private static partial Regex Ever();

    [GeneratedRegex(@"\bwhat (?:would you do|would happen|if)\b|\bif you (?:were|had|could|won)\b|만약|만일|되면뭐|라면어떻게|もし|如果|要是", RegexOptions.IgnoreCase)]
    private static partial Regex If();

    [GeneratedRegex(@"^(?:please|tell me|show me|give me|can you|could you|let us|sing|say|make me|do a|help me)\b|주세요$|줘$|해봐$|해줘|해주세요|ください|してくれ|请|帮我|给我")]
    private static partial Regex Request();

    [GeneratedRegex(@"\b(?:i|my|we|our|me)\b|나는|저는|내가|제가|우리|했어|했는데|私|僕|俺|我")]
    private static partial Regex Own();

    [GeneratedRegex(@"\b(?:he|she|him)\b|그 사람|걔|그분|彼|他|她")]
    private static partial Regex HeOrShe();

    [GeneratedRegex(@"\b(?:me|us|my|our)\b|나를|날|나한테|私を|私に|俺を|僕を|我")]
    private static partial Regex ToMe();

    [GeneratedRegex(@"\b(?:he|she|him|her|his|they|them|it)\b|그 사람|걔|그분|그이|彼|彼女|他|她|它")]
    private static partial Regex Pronoun();

    [GeneratedRegex(@"\{(\w+)\}")]
    private static partial Regex Slot();

    [GeneratedRegex(@"^(?:a|an|the|not|so|very|back|later|when|if|tomorrow|crazy|maybe|that|it|you|your)\b|뭐|누구|무엇", RegexOptions.IgnoreCase)]
    private static partial Regex NoName();

    [GeneratedRegex("[bcdfghjklmnpqrstvwxz]{5,}|(?:asd|sdf|qwe|jkl|hjk|zxc)")]
    private static partial Regex Consonants();

    [GeneratedRegex("[aeiouy]")]
    private static partial Regex Vowel();
}

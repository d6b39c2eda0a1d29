using System.Text.RegularExpressions;

namespace Solvira.Server.Talk;

/// <summary>Decides what a line is answered with. The first that has something to say, says it.</summary>
internal sealed partial class Companion
{
    /// <summary>From here on a guess counts, if nothing speaks against it.</summary>
    private const double Clear = .53;

    /// <summary>From here on it counts against other things that fit, too.</summary>
    private const double Strong = .62;

    private static readonly string[] Nods = ["yes", "ok", "laugh", "more", "silence", "wow", "emoji", "heart", "why", "tears"];
    private static readonly string[] Near = ["family", "partner", "animal", "near"];
    private static readonly string[] Light = ["glad", "food", "sweet", "song", "film"];

    private Said Choose(Turn turn)
    {
        if (turn.IsForeign)
            return From(turn, "other-language");
        if ((Certain(turn) ?? Told(turn)) is { } plain)
            return plain;
        Guess(turn);
        return Serious(turn) ?? StillAboutSomeone(turn) ?? AnswerToQuestion(turn) ?? Nod(turn) ?? Topic(turn) ?? Lost(turn);
    }

    /// <summary>Some things can't be mistaken. In danger only they, and what calms, are spoken about.</summary>
    private Said? Certain(Turn turn)
    {
        if (_understanding.Sure(turn.Plain, turn.Language, turn.IsQuestion) is not { } section
            || (turn.Memory.Care > 0 && !section.IsHeavy && !section.Is("sober") && !section.Is("calm")))
            return null;
        turn.Memory.Pending = null;
        return About(turn, section, 1);
    }

    /// <summary>The player's name, work and plans are remembered.</summary>
    private Said? Told(Turn turn)
    {
        if (_understanding.Told(turn.Line, turn.Language) is not { } told || !IsBelievable(told.Key, told.Value, turn.Language))
            return null;
        turn.Memory.Pending = null;
        Learn(turn, told.Key, told.Value, told.Section.Name);
        return About(turn, told.Section, 1);
    }

    private void Guess(Turn turn)
    {
        (turn.Topic, turn.Small) = turn.Plain.Length == 0
            ? Signs(turn.Line)
            : _understanding.Guess(turn.Line, turn.Language, section => section.Name == turn.Memory.Topic ? .12 : 0);
        // Small talk is short. What is longer is about something.
        bool isShort = turn.Language switch
        {
            "en" => turn.Plain.Count(static letter => letter == ' ') < 6,
            "cn" or "tw" => turn.Plain.Length < 9,
            _ => turn.Plain.Length < 14,
        };
        if (turn.Small.Score >= Strong && turn.Small.Score >= turn.Topic.Score - .05 && (isShort || turn.Small.Section!.Is("ends")))
            turn.Act = turn.Small.Section;
    }

    /// <summary>Lines without a letter: pictures, dots, a question mark.</summary>
    private (Guess Topic, Guess Act) Signs(string line)
    {
        Section found = script.Sections.FirstOrDefault(section => section.Samples.GetValueOrDefault("em", []).Exists(line.Contains))
            ?? script.Find(line.Any(static letter => letter > 0x2100) ? "emoji" : line.Contains('?') || line.Contains('？') ? "huh" : "silence")!;
        return found.Kind == SectionKind.Act ? (default, new Guess(found, 1)) : (new Guess(found, 1), default);
    }

    /// <summary>Danger and bad news come before everything else. Better one careful question too many than a joke about the worst.</summary>
    private Said? Serious(Turn turn)
    {
        Guess topic = turn.Topic;
        // Whoever is in danger may still ask who reads this, or answer whether they are safe.
        bool calms = topic.Score >= Strong && topic.Section!.Is("calm");
        bool answers = turn.Act?.Name is "yes" or "no" && script.Find(turn.Memory.Pending)?.Is("care") == true;
        if (turn.Memory.Care > 0 && !calms && !answers)
            return From(turn, "care-after");
        if (topic.Score >= .8)
            return null;
        bool isMeant = topic.Score >= Clear && (topic.Section!.Is("care") || topic.Section.Is("sober"));
        if (!isMeant && Has(turn, "grave") && script.Find("careful") is { } careful)
            return About(turn, careful, .5);
        // What happened to somebody near is no small talk either.
        bool isSad = topic.Score >= Strong && topic.Section!.Is("sad");
        if (!isSad && !turn.IsQuestion && Has(turn, "ill") && Near.Any(near => Has(turn, near)) && script.Find("bad-news") is { } news)
            return About(turn, news, .5);
        // "My husband" alone may begin the best of news or the worst.
        if (topic.Score < Strong && topic.Section?.Is("near") == true && !turn.IsQuestion && !Light.Any(light => Has(turn, light)))
            turn.Topic = default;
        return null;
    }

    /// <summary>"He" is still whoever was just spoken about, although a question came in between.</summary>
    private Said? StillAboutSomeone(Turn turn)
    {
        // A single word must be the very one.
        if (turn.Language == "en" && !turn.Plain.Contains(' ') && turn.Topic.Score < .75)
            turn.Topic = default;
        bool isOther = IsClear(turn) && (turn.IsAboutPlayer || turn.Topic.Score >= .95);
        return script.Find(turn.Memory.Topic) is { } someone && someone.Is("who") && turn is { Act: null, SaysHeOrShe: true } && !turn.Memory.Recalling
            && (turn.Wants || !turn.NamesPlayerAsTarget) && !isOther && !_understanding.Speaks(turn.Plain, turn.Language)
            ? More(turn, someone)
            : null;
    }

    /// <summary>Whether the line is about a topic, whatever else would fit.</summary>
    private static bool IsClear(Turn turn) => turn.Topic.Score >= Strong && turn.Act == null;

    /// <summary>What answers the character's own question, or what they came back to.</summary>
    private Said? AnswerToQuestion(Turn turn)
    {
        Memory memory = turn.Memory;
        // Whoever is asked for a name and talks about their night shift has changed the subject.
        if (script.Find(memory.Pending) is { } asked && asked.Is("keeps") && turn.Act == null
            && !IsBelievable(asked.Name, _understanding.Answered(asked, turn.Line, turn.Language) ?? turn.Line.TrimEnd('.', '!'), turn.Language))
            memory.Pending = null;
        Section? pending = script.Find(memory.Pending);
        memory.Pending = null;
        if (pending == null || HasChangedSubject(turn, pending))
            return null;
        if (turn.Act?.Name == "dunno")
            return From(turn, "dunno-asked") with { Small = true };
        return !turn.Wants && IsAnswer(turn, pending) ? Heard(turn, pending) : null;
    }

    /// <summary>Nor has whoever says that they're tired answered, unless they were asked how it is by now.</summary>
    private bool HasChangedSubject(Turn turn, Section pending)
    {
        if (!IsClear(turn))
            return false;
        Section topic = turn.Topic.Section!;
        if (turn.Wants || _understanding.Addressed(turn.Plain, turn.Language))
            return true;
        return turn.Memory.Recalling
            ? topic.Is("sad") ? !pending.IsHeavy : turn.Topic.Score > .85 && topic.Is("mine") && !topic.Is("nothing")
            : topic.Is("sad") || topic.Is("gentle") || topic.Is("nothing") || pending.Is("keeps");
    }

    /// <summary>"Yes", "no" and whole sentences are answers; "haha" is none.</summary>
    private bool IsAnswer(Turn turn, Section pending)
    {
        bool isRecalling = turn.Memory.Recalling;
        if (turn.Act is { } act)
            return (isRecalling && act.Name is "yes" or "no" or "ok" or "wow") || pending.Part(act.Name == "ok" ? "yes" : act.Name).Count > 0;
        // What can be answered by "yes" is not answered by just anything.
        bool isOpen = pending.Part("yes").Count == 0 || pending.Is("tender") || pending.Part("later").Count > 0;
        return !_understanding.Addressed(turn.Plain, turn.Language) && (isRecalling || isOpen || Has(turn, "glad") || Has(turn, "sad"));
    }

    private Said Heard(Turn turn, Section question)
    {
        Memory memory = turn.Memory;
        bool isGood = turn.Act?.Name is "yes" or "ok" or "wow" || Has(turn, "glad");
        bool isBad = turn.Act?.Name == "no" || Has(turn, "sad") || (!isGood && Has(turn, "not"));
        if (memory.Recalling)
            return HeardAgain(turn, question, isGood, isBad);
        string part = isBad && question.Part("no").Count > 0 ? "no" : isGood && question.Part("yes").Count > 0 ? "yes" : "any";
        bool isBrief = turn.Plain.Length <= (turn.Language == "en" ? 60 : 26);
        if (turn.Act == null && isBrief && part != "no" && (question.Part("later").Count > 0 || question.Is("keeps")))
        {
            string value = _understanding.Answered(question, turn.Line, turn.Language) ?? turn.Quoted;
            if (IsBelievable(question.Name, value, turn.Language))
                Learn(turn, question.Name, value, question.Name);
            else
                part = "no";
        }

        if (question.Is("care") && (isBad || !isGood))
            (memory.Care, part) = (LinesOfCare, "no");
        else if (question.Is("care"))
            memory.Facts.Remove("careful");
        if (isBad && question.Is("tender"))
            memory.Soft = LinesOfSorrow;
        string? text = Pick(turn, question.Part(part)) ?? Pick(turn, question.Part("any")) ?? Pick(turn, question.Part("yes")) ?? Pick(turn, question.Part("no"));
        return new Said(text ?? "", question.Name, 1) { Leads = !isBad };
    }

    /// <summary>How it is by now. What is no better is come back to again.</summary>
    private Said HeardAgain(Turn turn, Section question, bool isGood, bool isBad)
    {
        Memory memory = turn.Memory;
        memory.Recalling = false;
        if (isBad && question.IsHeavy && memory.Facts.GetValueOrDefault(question.Name) is { } weight)
            (weight.When, weight.Recalled, memory.Soft) = (turn.Moment.Now, null, LinesOfSorrow);
        if (isBad && question.Is("care"))
            memory.Care = LinesOfCare;
        return From(turn, memory.Care > 0 ? "care-after" : isBad ? "later-bad" : isGood ? "later-good" : "later-any") with { From = question.Name };
    }

    /// <summary>Small talk. After bad news it is kept small, and within a story it means that it may go on.</summary>
    private Said? Nod(Turn turn)
    {
        if (turn.Act is not { } act)
            return null;
        Memory memory = turn.Memory;
        bool weighs = Weight(turn) != null;
        if ((memory.Soft > 0 || weighs) && act.Name is "yes" or "no" or "ok" or "dunno" or "silence" or "more" or "wow" or "emoji")
            return From(turn, "soft");
        if (weighs && memory.Soft > 0 && act.Name is "thanks" or "laugh" or "tears" or "heart")
            return From(turn, "soft");
        if (script.Find(memory.Thread) is { } thread)
        {
            if (Nods.Contains(act.Name) && Instalment(turn, thread) is { } next)
                return new Said(next, thread.Name, 1) { Leads = false };
            if (act.Name == "no")
            {
                (memory.Thread, memory.Untold) = (null, memory.Turn + 8);
                return From(turn, "thread-off") with { Small = true };
            }
        }

        if (act.Name is "why" or "more" or "follow-up" && memory.From != null && memory.From == memory.Topic
            && script.Find(memory.Topic) is { } last && More(turn, last) is { } more)
            return more;
        return About(turn, act, turn.Small.Score) with { Small = true };
    }

    private Said? Topic(Turn turn)
    {
        Memory memory = turn.Memory;
        Guess topic = turn.Topic;
        // "Do you like rain?" is no news about the player's weather.
        if (topic.Score < .85 && topic.Section?.Is("mine") == true && turn.AsksForTaste && _understanding.Addressed(turn.Plain, turn.Language))
            return From(turn, "lost-like");
        if (memory.Soft > 0 && Has(turn, "glad") && !Has(turn, "sad") && !Has(turn, "not"))
            memory.Soft = 0;
        // Whoever was asked something and tells something has answered, unless it is clearly about something else.
        bool answers = memory.Open && !turn.Wants;
        if (topic.Section is { } about && topic.Score >= Needed(turn, about, answers))
            return About(turn, about, topic.Score);
        if (turn.SaysPronoun && (turn.Wants || !turn.NamesPlayerAsTarget) && script.Find(memory.Topic) is { } person && person.Is("who") && More(turn, person) is { } further)
            return further;
        if (answers && memory.Soft == 0 && !IsNoise(turn))
        {
            turn.Word = _understanding.Word(turn.Line, turn.Language);
            return From(turn, Has(turn, "sad") ? "heard-bad" : Has(turn, "glad") ? "heard-good" : turn.Word != null ? "lost-noun" : "heard");
        }

        return turn.Small.Score >= .5 && turn.Small.Section!.Name is "hello" or "thanks" or "sorry"
            ? About(turn, turn.Small.Section, turn.Small.Score) with { Small = true }
            : null;
    }

    /// <summary>How sure it must be that a line is about a topic.</summary>
    private double Needed(Turn turn, Section about, bool answers)
    {
        // Where letters are words, fewer of them agree.
        double clear = turn.Language is "en" or "ko" ? Clear : Clear - .08;
        if (about.Is("clearly"))
            return .68;
        if (turn.IsQuestion || _understanding.Addressed(turn.Plain, turn.Language))
            return clear - .05;
        if (turn.Memory.Soft > 0 && !about.Is("sad"))
            return turn.Memory.Soft > 4 ? .75 : .62;
        return answers && !about.Is("mine") ? .6 : clear;
    }

    /// <summary>Something about the same that was not said yet.</summary>
    private static Said? More(Turn turn, Section topic)
    {
        IReadOnlyList<Answer> rest = topic.Part("why").Count > 0 ? topic.Part("why") : [.. topic.Part("").Where(answer => !turn.Memory.Used.ContainsKey(answer.Id))];
        return Pick(turn, rest) is { } text ? new Said(text, topic.Name, 1) : null;
    }

    private Said About(Turn turn, Section section, double sure)
    {
        Memory memory = turn.Memory;
        if (section.Name is "hello" or "bye" && Weight(turn) is { } weight)
        {
            bool isDanger = weight.Section == "careful" || script.Find(weight.Section)!.Is("care");
            return From(turn, section.Name == "hello" ? "soft" : isDanger ? "care-after" : "care-bye");
        }

        if (section.Is("care"))
            memory.Care = LinesOfCare;
        if (section.Is("sad"))
            memory.Soft = Math.Max(memory.Soft, sure >= .8 || Has(turn, "sad") ? LinesOfSorrow : 4);
        // What an author comes back to is remembered, also when there was nothing to quote.
        bool isKnown = memory.Facts.Values.Any(fact => fact.Section == section.Name && fact.Value.Length > 0);
        if (section.IsHeavy || (section.Kind == SectionKind.Topic && section.Part("later").Count > 0 && !isKnown))
            Learn(turn, section.Name, "", section.Name);
        string? again = section.Kind == SectionKind.Topic ? NoticeRepetition(turn, section) : null;
        memory.Lines[section.Name] = turn.Plain.Length > 80 ? turn.Plain[..80] : turn.Plain;
        if (section.Kind == SectionKind.Topic)
            (memory.Topic, memory.Thread) = (section.Name, null);
        string? answer = Pick(turn, section.Part(""));
        bool leads = !section.Is("care") && !section.Is("sad") && !section.Is("sober") && !section.Is("gentle") && !section.Is("ends");
        return new Said((again == null ? answer : Join(turn, again, answer)) ?? "", section.Name, sure) { Leads = leads };
    }

    /// <summary>Whoever asks the same again hears that, now and then.</summary>
    private string? NoticeRepetition(Turn turn, Section section)
    {
        Memory memory = turn.Memory;
        if (!turn.IsQuestion || section.Is("care") || section.Is("sad") || memory.Turn - memory.Noticed <= 3 || !AreAlike(turn.Plain, memory.Lines.GetValueOrDefault(section.Name, "")))
            return null;
        memory.Noticed = memory.Turn;
        return Say(turn, section.Part("").Any(answer => !memory.Used.ContainsKey(answer.Id) && Fits(turn, answer)) ? "again" : "again-out");
    }

    /// <summary>Whether two questions have most of their letters in common, pair by pair.</summary>
    private static bool AreAlike(string one, string other)
    {
        HashSet<(char, char)> pairs = [.. one.Zip(one.Skip(1))], others = [.. other.Zip(other.Skip(1))];
        return others.Count > 0 && pairs.Intersect(others).Count() * 10 >= pairs.Union(others).Count() * 6;
    }

    /// <summary>What isn't understood is met for what it is: a question, good news, a single strange word.</summary>
    private Said Lost(Turn turn)
    {
        Memory memory = turn.Memory;
        string pool = PoolFor(turn);
        if (pool == "lost-sad")
            memory.Soft = 5;
        turn.Word = _understanding.Word(turn.Line, turn.Language);
        bool tells = pool is "lost-told" or "lost-other";
        // The first of these says that the character misses things, and points to real people.
        if ((tells || pool == "lost-sad") && !memory.Used.Keys.Any(static used => used.StartsWith("lost-told")))
            pool = "lost-told";
        else if (tells && turn.Word != null && script.Find("lost-noun")?.Part("").Any(answer => Fits(turn, answer)) == true)
            pool = "lost-noun";
        // Nobody wants to hear twice running that they weren't understood.
        else if (tells && memory.From is "lost-told" or "lost-other" or "lost-noun" or "mood")
            pool = "heard";
        return From(turn, pool) with { Sure = turn.Topic.Score };
    }

    private string PoolFor(Turn turn)
    {
        int words = turn.Language == "en" ? turn.Plain.Split(' ').Length : (turn.Plain.Length / 3) + 1;
        int length = turn.Language switch
        {
            "en" => words,
            "cn" or "tw" => turn.Plain.Length - 1,
            _ => turn.Plain.Length - 2,
        };
        return turn switch
        {
            _ when IsNoise(turn) => "nonsense",
            _ when words > 70 => "long",
            { IsQuestion: false, Memory.Soft: > 0 } => "soft",
            { Supposes: true } when turn.IsQuestion || !turn.IsAboutPlayer => "lost-if",
            { AsksForTaste: true } => "lost-like",
            { IsQuestion: true } => turn.AsksWhy ? "lost-why" : "lost-question",
            { IsRequest: true } => "lost-request",
            _ when Has(turn, "sad") => "lost-sad",
            _ when Has(turn, "glad") => "lost-glad",
            _ when length <= 1 => "lost-word",
            _ when _understanding.Speaks(turn.Plain, turn.Language) => "lost-you",
            _ => turn.Language != "en" || turn.IsAboutPlayer ? "lost-told" : "lost-other",
        };
    }

    private bool Has(Turn turn, string family) => _understanding.Has(family, turn.Plain, turn.Language);

    private Said From(Turn turn, string pool) => new(Say(turn, pool) ?? "", pool, 1)
    {
        Leads = pool is not ("care-after" or "care-bye" or "soft" or "lost-sad" or "heard" or "heard-bad" or "later-bad"),
    };

    /// <summary>Only names are checked: whatever else players say of themselves is true.</summary>
    private bool IsBelievable(string key, string value, string language) => key != "name"
        || (value.Length <= 20 && value.Split(' ').Length <= 2 && !_understanding.IsOrdinary(value, language) && !NoName().IsMatch(value));

    private static bool IsNoise(Turn turn) => turn.Language switch
    {
        "ko" => turn.Plain.Length > 1 && turn.Plain.All(static letter => letter is >= 'ㄱ' and <= 'ㅣ'),
        "en" => turn.Plain.Length > 3 && turn.Plain.Split(' ').Where(static word => word.Length > 3).ToArray() is { Length: > 0 } words
            && words.All(static word => Typed().IsMatch(word) || word.Distinct().Count() <= word.Length / 3),
        _ => false,
    };

    [GeneratedRegex("^(?:(?:a|an|the|not|so|very|back|later|when|if|tomorrow|crazy|maybe|that|it|you|your)\\b|처음|여자|남자|혼자|진짜|바보|손님|학생|사람|백수|직장인|회사원|알바|정말|괜찮|오늘|지금|아직|행복|환자|신입|초보|부자)|뭐|누구|무엇|[사생장관팀급살]$", RegexOptions.IgnoreCase)]
    private static partial Regex NoName();

    /// <summary>A hand that fell on the keyboard.</summary>
    [GeneratedRegex("[bcdfghjklmnpqrstvwxz]{5,}|asd|sdf|qwe|jkl|hjk|zxc|^[^aeiouy]*$")]
    private static partial Regex Typed();
}

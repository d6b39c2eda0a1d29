using System.Runtime.InteropServices;
using System.Text.RegularExpressions;

namespace Solvira.Server.Talk;

/// <summary>What a line is probably about, and how sure that is, from 0 to 1.</summary>
public readonly record struct Guess(Section? Section, double Score);

/// <summary>Finds the sample line that a line resembles most, by words and pieces of words.</summary>
public sealed partial class Understanding
{
    private static readonly HashSet<string> _small =
        [.. "a an the is am are was were be been do does did to of in on at for and or but so it its this that i you me my your we he she they have has had with what who how would could can will just really very about some any there if as from by up out not than then when over after before while because please one get got want say thing today tonight yesterday tomorrow again once maybe also too here now yourself myself ever always never else".Split(' ')];

    /// <summary>Nothing that one would quote.</summary>
    private static readonly HashSet<string> _plain =
        [.. "little small big large great good best worst last next first second other same whole very really weird strange nice cute ugly pretty long short real right wrong only most more less new old young bad few many own entire actual latest favourite week weeks month months year years time times minute hour thing things part place people person someone something reason idea guy girl hundred while moment night morning evening home house work kind sort half rest point fact front back couple days hours minutes middle start end world life mood phone".Split(' ')];

    private readonly Script _script;
    private readonly Dictionary<string, Index> _indexes = [];
    private readonly Dictionary<string, List<(string Family, string[] Words)>> _families = [];

    public Understanding(Script script)
    {
        _script = script;
        foreach ((string family, Dictionary<string, List<string>> languages) in script.Words)
            foreach ((string language, List<string> words) in languages)
            {
                if (!_families.TryGetValue(language, out List<(string, string[])>? list))
                    _families[language] = list = [];
                list.Add((family, [.. words.Select(word => Letters.Plain(word, language)).Distinct()]));
            }
        foreach (string language in (string[])["en", "ko", "ja", "cn"])
            _indexes[language] = new Index(this, language);
    }

    /// <summary>The line without the character's own name, unless that is all there is.</summary>
    public string Unnamed(string line, string language)
    {
        if (!_script.Words.TryGetValue("self", out Dictionary<string, List<string>>? names) || !names.TryGetValue(language, out List<string>? own))
            return line;
        string rest = Regex.Replace(line, language == "en" ? $@",?\s*\b(?:{string.Join('|', own)})\b\s*(?!\w*')[,!]*\s*" : $@"(?:{string.Join('|', own)})[은는이가,! ]*", " ", RegexOptions.IgnoreCase).Trim();
        return rest.Any(char.IsLetter) ? rest : line;
    }

    private static string Base(string language) => language == "tw" ? "cn" : language;

    /// <summary>Sections whose sure signs stand in the line.</summary>
    public Section? Sure(string plain, string language, bool asks) => _indexes[Base(language)].Sure(plain, asks);

    /// <summary>What the player tells of themselves, such as a name, and where it belongs.</summary>
    public (Section Section, string Key, string Value)? Told(string line, string language) => _indexes[Base(language)].Told(line);

    /// <summary>What an answer to a question says, without "it's" and the like.</summary>
    public string? Answered(Section question, string line, string language) => _indexes[Base(language)].Answered(question, line);

    /// <summary>Whether the character is spoken to, and not told about the player.</summary>
    public bool Addressed(string plain, string language) => _indexes[Base(language)].Whose(plain, false) > 0;

    /// <summary>Whether the line says "you" at all.</summary>
    public bool Speaks(string plain, string language) => _indexes[Base(language)].Speaks(plain);

    /// <summary>Whether these are words that people use in other lines, and so hardly a name.</summary>
    public bool Ordinary(string words, string language) => language == "en" && (words.Contains(' ') || char.IsLower(words[0]))
        && Letters.Plain(words, language).Split(' ').Any(word => _small.Contains(word) || _indexes["en"].Known(word));

    public bool Has(string family, string plain, string language)
    {
        // "Not great" is no good news, and "not bad" is no bad.
        string[] denied = family is "glad" or "sad" ? [.. Denied().Matches(plain).Select(match => match.Value)] : [];
        string rest = denied.Length > 0 ? Denied().Replace(plain, "") : plain;
        return Families(rest, Base(language)).Contains(family) || family == "sad" && denied.Any(part => Families(part, Base(language)).Contains("glad"));
    }

    [GeneratedRegex(@"\b(?:not|never|hardly) (?:(?:so|very|that|too|really|all|exactly|feeling|doing|going|been|a|any|much) ){0,3}\w+|안(?:좋|괜찮|행복|기쁘|기뻐|재밌|재미)|(?:좋|괜찮|행복하|재밌|재미있|맛있|기쁘)지(?:는|도|가)?(?:않|못)|(?:楽し|嬉し|良|よ)くな|(?:好き|幸せ)(?:じゃ|では)な|不(?:太|怎么|是很|是|很|大)?(?:开心|高兴|快乐|喜欢|幸福|顺利|好)")]
    private static partial Regex Denied();

    /// <summary>The likeliest topic, and the likeliest small talk. In several sentences each is looked for in all of them.</summary>
    public (Guess Topic, Guess Act) Guess(string line, string language, Func<Section, double> weight)
    {
        Index index = _indexes[Base(language)];
        bool asks = line.Contains('?') || line.Contains('？');
        (Guess topic, Guess act) = index.Guess(Letters.Plain(line, language), weight, asks);
        string[] clauses = [.. Letters.Clauses(line)];
        if (clauses.Length < 2)
            return (topic, act);
        for (int i = 0; i < Math.Min(12, clauses.Length); i++)
        {
            (Guess about, Guess small) = index.Guess(Letters.Plain(clauses[i], language), weight, asks);
            if (about.Score * .95 > topic.Score)
                topic = new Guess(about.Section, about.Score * .95);
            // Small talk before or after what somebody really says is not the point of the line; a goodbye is.
            double score = small.Score * (small.Section?.Is("ends") == true ? .95 : .6);
            if (score > act.Score)
                act = new Guess(small.Section, score);
        }
        return (topic, act);
    }

    /// <summary>The longest word that carries meaning, as the player wrote it, if there is one to quote.</summary>
    public string? Word(string line, string language) => language switch
    {
        "en" => Regex.Matches(line.ToLowerInvariant(), @"\b(?:an?|the|my|our|some|his|her|their) ([a-z'-]{4,}(?<!ed|ing|ly))(?: ([a-z'-]{3,}(?<!ed|ing|ly|ever))(?= (?:has|have|had|is|was|are|were|and|but|in|on|at|with|for|to|from|today|tonight|tomorrow|yesterday|again)\b| ?[.,!?]|$))?(?= |[.,!?]|$)")
            .Where(match => !_small.Contains(match.Groups[1].Value) && !_indexes["en"].Common(match.Groups[1].Value))
            .Where(match => !_plain.Contains(match.Groups[1].Value))
            .Select(match => match.Groups[2].Length == 0 || _small.Contains(match.Groups[2].Value) ? match.Groups[1].Value : $"{match.Groups[1]} {match.Groups[2]}").LastOrDefault(),
        "ko" => line.Split([' ', '.', ',', '!', '?', '~'], StringSplitOptions.RemoveEmptyEntries)
            .Select(word => Regex.Match(word, "^([가-힣]{2,7})(?:을|를|은|는|이|가|에서|이랑|랑|하고)$").Groups[1].Value)
            .OrderByDescending(word => word.Length).FirstOrDefault(word => word.Length > 1 && !Pointing().IsMatch(word)),
        _ => null,
    };

    [GeneratedRegex("^(?:오늘|내일|어제|지금|요즘|우리|사람|그거|이거|저거|그게|이게|여기|거기|저기|아무|자기|혼자|진짜|정말|다들|누가|뭔가|하나|둘이|그런|이런|하는|있는|없는|좋은|같은|많은|되는|가는|오는|먹는|싶은)|(?:하|있|없|되|나오|보|지|기|게|고)$")]
    private static partial Regex Pointing();

    private IEnumerable<string> Families(string plain, string language)
    {
        string spaced = $" {plain} ";
        foreach ((string family, string[] words) in _families[language])
            foreach (string word in words)
                if (language == "en" ? Stands(spaced, word) : plain.Contains(word, StringComparison.Ordinal))
                {
                    yield return family;
                    break;
                }
    }

    private static bool Stands(string line, string word)
    {
        for (int at = line.IndexOf(word, StringComparison.Ordinal); at > 0; at = line.IndexOf(word, at + 1, StringComparison.Ordinal))
            if (line[at - 1] == ' ' && (line[at + word.Length] == ' ' || line[at + word.Length] == 's' && line[at + word.Length + 1] == ' '))
                return true;
        return false;
    }

    private IEnumerable<(string Feature, float Weight)> Features(string plain, string language)
    {
        foreach (string family in Families(plain, language))
            yield return ("@" + family, .85f);
        if (language == "en")
        {
            string before = "^";
            foreach (string word in plain.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                string stem = Stem(word);
                yield return (stem, _small.Contains(word) ? .35f : 1.2f);
                yield return (before + "_" + stem, .55f);
                before = stem;
                if (word.Length > 4)
                    for (int i = 0; i + 4 <= word.Length; i++)
                        yield return ("~" + word.Substring(i, 4), .25f);
            }
            yield break;
        }
        if (language == "ko" && Polite().Match(plain) is { Success: true, Index: > 1 } ending)
            plain = plain[..ending.Index];
        for (int i = 0; i < plain.Length; i++)
        {
            yield return (plain[i].ToString(), language == "ko" ? .15f : .35f);
            if (i + 2 <= plain.Length)
                yield return (plain.Substring(i, 2), 1);
            if (i + 3 <= plain.Length)
                yield return (plain.Substring(i, 3), .5f);
        }
    }

    [GeneratedRegex("(?:이에요|예요|에요|이야|입니다|습니다|네요|거든요|잖아요|군요|는데요|어요|아요|해요|지요|죠|요|야|다)$")]
    private static partial Regex Polite();

    private static string Stem(string word) =>
        word.Length > 5 && word.EndsWith("ing") ? word[..^3] :
        word.Length > 4 && word.EndsWith("ed") ? word[..^2] :
        word.Length > 3 && word.EndsWith('s') && !word.EndsWith("ss") ? word[..^1] :
        word.Length > 4 && word.EndsWith('e') ? word[..^1] : word;

    private sealed partial class Index
    {
        private readonly Understanding _owner;
        private readonly string _language;
        private readonly Dictionary<string, (float Rarity, List<(int Sample, float Weight)> In)> _features = [];
        private readonly List<Section> _samples = [];
        private readonly List<int> _whose = [];
        private readonly List<(Regex Sign, Section Section)> _sure = [];
        private readonly List<(Regex Sign, Section Section)> _hints = [];
        private readonly List<(Regex Pattern, string Key, Section Section)> _told = [];
        private readonly List<(Regex Pattern, string Key, Section Section)> _answered = [];
        private readonly float _unknown;

        public Index(Understanding owner, string language)
        {
            (_owner, _language) = (owner, language);
            List<Dictionary<string, float>> bags = [];
            foreach (Section section in owner._script.Sections)
            {
                _sure.AddRange(section.Sure.GetValueOrDefault(language, []).Select(sign => (Sign(sign), section)));
                _hints.AddRange(section.Hints.GetValueOrDefault(language, []).Select(sign => (Sign(sign), section)));
                foreach (string sample in section.Samples.GetValueOrDefault(language, []))
                {
                    if (sample.Contains('{'))
                    {
                        (section.Kind == SectionKind.Question ? _answered : _told).Add(Capture(sample, section));
                        continue;
                    }
                    _samples.Add(section);
                    int whose = Whose(Letters.Plain(sample, language), sample.EndsWith('?'));
                    _whose.Add(whose == 0 && section.Is("mine") ? -1 : whose);
                    bags.Add(Bag(Letters.Plain(sample, language)));
                }
            }
            Dictionary<string, HashSet<Section>> spread = [];
            for (int i = 0; i < bags.Count; i++)
                foreach (string feature in bags[i].Keys)
                    (CollectionsMarshal.GetValueRefOrAddDefault(spread, feature, out _) ??= []).Add(_samples[i]);
            int sections = owner._script.Sections.Count;
            _unknown = MathF.Log(1 + sections / 1.5f);
            foreach ((string feature, HashSet<Section> found) in spread)
                _features[feature] = (MathF.Log(1 + (float)sections / found.Count), []);
            for (int i = 0; i < bags.Count; i++)
            {
                float length = MathF.Sqrt(bags[i].Sum(one => Square(one.Value * _features[one.Key].Rarity)));
                foreach ((string feature, float weight) in bags[i])
                    _features[feature].In.Add((i, weight * _features[feature].Rarity / length));
            }
        }

        public bool Known(string word) => _features.ContainsKey(Stem(word));

        public bool Common(string word) => _features.TryGetValue(Stem(word), out var found) && found.Rarity < 2.2;

        public Section? Sure(string plain, bool asks)
        {
            // "Is your mother in hospital?" tells nothing about the player.
            bool yours = asks && Whose(plain, false) > 0;
            foreach ((Regex sign, Section section) in _sure)
                if (sign.IsMatch(plain) && !(yours && section.Is("mine")))
                    return section;
            return null;
        }

        /// <summary>A star stands for up to fifteen words in between, "@family" for any word of that family.</summary>
        private Regex Sign(string sign)
        {
            string[] parts = [.. sign.Split('*').Select(part => string.Join(_language == "en" ? " " : "", Regex.Split(part, "(@[a-z]+)")
                .Select(piece => piece.StartsWith('@') ? $"(?:{string.Join('|', _owner._families[_language].First(one => one.Family == piece[1..]).Words)})" : Letters.Plain(piece, _language))
                .Where(piece => piece.Length > 0)))];
            return _language == "en" ? new Regex($@"\b{string.Join(@"(?: \w+){0,15} ", parts)}\b") : new Regex(string.Join(".{0,20}", parts));
        }

        public string? Answered(Section question, string line) => _answered.Where(one => one.Section == question)
            .Select(one => one.Pattern.Match(line)).FirstOrDefault(match => match.Success)?.Groups[1].Value.Trim();

        public (Section, string, string)? Told(string line)
        {
            if (_language == "ko")
                line = Regex.Replace(Regex.Replace(line, "(?<=^|\\s)난 ", "나는 "), "(?<=^|\\s)전 ", "저는 ");
            foreach ((Regex pattern, string key, Section section) in _told)
                if (pattern.Match(line) is { Success: true } match && match.Groups[1].Value.Trim() is { Length: > 0 and < 70 } value)
                    return (section, key, value);
            return null;
        }

        public (Guess Topic, Guess Act) Guess(string plain, Func<Section, double> weight, bool asks)
        {
            Dictionary<string, float> bag = Bag(plain);
            if (bag.Count == 0)
                return default;
            int whose = Whose(plain, asks);
            float[] scores = new float[_samples.Count];
            float length = 0;
            foreach ((string feature, float count) in bag)
            {
                if (!_features.TryGetValue(feature, out var found))
                {
                    // Pieces of words that nobody wrote say nothing; whole words do.
                    if (feature[0] is not '~' and not '@' && !feature.Contains('_') && (_language == "en" || feature.Length == 2))
                        length += Square(count * _unknown * (_language == "en" ? .85f : .5f));
                    continue;
                }
                float share = count * found.Rarity;
                length += share * share;
                foreach ((int sample, float part) in found.In)
                    scores[sample] += share * part;
            }
            length = MathF.Sqrt(length);
            Guess topic = default, act = default;
            for (int i = 0; i < scores.Length; i++)
            {
                if (scores[i] <= 0)
                    continue;
                double score = scores[i] / length;
                // What lies close is moved by what was just spoken about; what is far off stays there.
                score += score * weight(_samples[i]);
                if (whose * _whose[i] < 0)
                    score *= .72;
                else if (whose * _whose[i] > 0)
                    score *= 1.06;
                if (_samples[i].Kind == SectionKind.Act)
                    act = score > act.Score ? new Guess(_samples[i], Math.Min(1, score)) : act;
                else
                    topic = score > topic.Score ? new Guess(_samples[i], Math.Min(1, score)) : topic;
            }
            if (topic.Score < .5 || topic.Section!.Is("clearly") && topic.Score < .68)
            {
                int longest = 0;
                // A question to the character is not about the player's life, and the other way round.
                foreach ((Regex sign, Section section) in _hints.Where(hint => whose == 0 || whose < 0 == hint.Section.Is("mine")))
                    if (sign.Match(plain) is { Success: true } match && match.Length > longest)
                        (longest, topic) = (match.Length, new Guess(section, section.Is("clearly") ? .75 : .6));
            }
            return (topic, act);
        }

        public bool Speaks(string plain) => (_language switch { "en" => You(), "ko" => YouKo(), "ja" => YouJa(), _ => YouCn() }).IsMatch(plain);

        /// <summary>"Your brother" is not "my brother": 1 if a line is about whom it is said to, -1 if about who says it, 0 if about both or neither.</summary>
        public int Whose(string plain, bool asks)
        {
            (Regex you, Regex me) = _language switch
            {
                "en" => (You(), Me()),
                "ko" => (YouKo(), MeKo()),
                "ja" => (YouJa(), MeJa()),
                _ => (YouCn(), MeCn()),
            };
            int whose = (you.IsMatch(plain) ? 1 : 0) - (me.IsMatch(plain) ? 1 : 0);
            // Where nobody says "you", a question mark does.
            return whose == 0 && asks && _language != "en" && !me.IsMatch(plain) ? 1 : whose;
        }

        private Dictionary<string, float> Bag(string plain)
        {
            Dictionary<string, float> bag = [];
            foreach ((string feature, float weight) in _owner.Features(plain, _language))
                CollectionsMarshal.GetValueRefOrAddDefault(bag, feature, out _) = weight;
            return bag;
        }

        [GeneratedRegex(@"\b(?:you|your|yours)\b")]
        private static partial Regex You();

        [GeneratedRegex(@"\b(?:i|my|mine|our|we|she|he|they)\b")]
        private static partial Regex Me();

        [GeneratedRegex("너(?!무)|넌|네가|(?<![언머])니가|당신|제키|세요|으셨|하시")]
        private static partial Regex YouKo();

        [GeneratedRegex("저는|나는|제가|내가|우리|나도|저도|저희|^나|^난|^전")]
        private static partial Regex MeKo();

        [GeneratedRegex("あなた|君|きみ|ゼキ")]
        private static partial Regex YouJa();

        [GeneratedRegex("私|僕|俺|うちの")]
        private static partial Regex MeJa();

        [GeneratedRegex("你|您")]
        private static partial Regex YouCn();

        [GeneratedRegex("我")]
        private static partial Regex MeCn();

        private static float Square(float value) => value * value;

        private (Regex, string, Section) Capture(string sample, Section section)
        {
            Match slot = Regex.Match(sample, @"\{(\w+)\}");
            string before = Regex.Escape(sample[..slot.Index]).Replace("\\ ", "\\s*").Replace("'", "['’]?");
            string after = Regex.Escape(sample[(slot.Index + slot.Length)..]).Replace("\\ ", "\\s*");
            string edge = before.Length > 0 && char.IsAsciiLetter(sample[0]) ? @"\b" : "";
            string start = before.Length > 0 ? edge + before : @"(?:^|[.,!?;。！？，、\n]\s*)";
            if (char.IsUpper(slot.Groups[1].Value[0]))
                return _language == "ko" ? (new Regex($"{start}([가-힣]{{2,3}}){after}(?=$|[ .,!~?ㅎㅋ])", RegexOptions.Compiled), slot.Groups[1].Value.ToLowerInvariant(), section)
                    : (new Regex($"{edge}(?i:{before})(?-i:([A-Z][a-z]{{1,15}}))(?![\\w'’]| [a-z]+ing)", RegexOptions.Compiled), slot.Groups[1].Value.ToLowerInvariant(), section);
            string end = after.Length > 0 ? after : @"(?=[.,!?;。！？，、\n]|\s+(?:and|but|so|because|btw|lol|tho|haha|by the way)\b|$)";
            return (new Regex($"{start}([^.,!?;。！？，、\\n]{{1,70}}?){end}", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant | RegexOptions.Compiled),
                slot.Groups[1].Value, section);
        }
    }
}

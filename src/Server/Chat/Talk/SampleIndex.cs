using System.Runtime.InteropServices;
using System.Text.RegularExpressions;

namespace Solvira.Server.Talk;

/// <summary>The sample lines of one language, and how to find the one that a line resembles most, by words and pieces of words.</summary>
internal sealed partial class SampleIndex
{
    private readonly Dictionary<string, (float Rarity, List<(int Sample, float Weight)> In)> _pieces = [];
    private readonly List<Section> _samples = [];
    private readonly List<int> _whose = [];
    private readonly List<(Regex Sign, Section Section)> _sure = [];
    private readonly List<(Regex Sign, Section Section)> _hints = [];
    private readonly List<Gap> _told = [];
    private readonly List<Gap> _answered = [];
    private readonly string _language;
    private readonly float _unknown;

    public SampleIndex(Vocabulary vocabulary, IEnumerable<Section> sections)
    {
        (Vocabulary, _language) = (vocabulary, vocabulary.Language);
        List<Dictionary<string, float>> bags = [];
        foreach (Section section in sections)
        {
            _sure.AddRange(section.Sure.GetValueOrDefault(_language, []).Select(sign => (Sign(sign), section)));
            _hints.AddRange(section.Hints.GetValueOrDefault(_language, []).Select(sign => (Sign(sign), section)));
            foreach (string sample in section.Samples.GetValueOrDefault(_language, []))
            {
                if (sample.Contains('{'))
                {
                    (section.Kind == SectionKind.Question ? _answered : _told).Add(new(sample, section, _language));
                    continue;
                }

                string plain = Letters.Plain(sample, _language);
                int whose = Whose(plain, sample.EndsWith('?'));
                _samples.Add(section);
                _whose.Add(whose == 0 && section.Is("mine") ? -1 : whose);
                bags.Add(Bag(plain));
            }
        }

        int count = sections.Count();
        _unknown = MathF.Log(1 + (count / 1.5f));
        Weigh(bags, count);
    }

    public Vocabulary Vocabulary { get; }

    /// <summary>The fewer sections a piece stands in, the more it says; and no sample says more than another.</summary>
    private void Weigh(List<Dictionary<string, float>> bags, int sections)
    {
        Dictionary<string, HashSet<Section>> spread = [];
        for (int i = 0; i < bags.Count; i++)
        {
            foreach (string piece in bags[i].Keys)
                (CollectionsMarshal.GetValueRefOrAddDefault(spread, piece, out _) ??= []).Add(_samples[i]);
        }

        foreach ((string piece, HashSet<Section> found) in spread)
            _pieces[piece] = (MathF.Log(1 + ((float)sections / found.Count)), []);
        for (int i = 0; i < bags.Count; i++)
        {
            float length = MathF.Sqrt(bags[i].Sum(one => Square(one.Value * _pieces[one.Key].Rarity)));
            foreach ((string piece, float weight) in bags[i])
                _pieces[piece].In.Add((i, weight * _pieces[piece].Rarity / length));
        }
    }

    public bool Knows(string word) => _pieces.ContainsKey(Vocabulary.Stem(word));

    /// <summary>Whether a word stands in lines about many things.</summary>
    public bool IsCommon(string word) => _pieces.TryGetValue(Vocabulary.Stem(word), out var found) && found.Rarity < 2.2;

    /// <summary>The first section whose sure sign stands in a line.</summary>
    public Section? Sure(string plain, bool asks)
    {
        // "Is your mother in hospital?" tells nothing about the player.
        bool isYours = asks && Whose(plain, false) > 0;
        return _sure.Find(sure => !(isYours && sure.Section.Is("mine")) && sure.Sign.IsMatch(plain)).Section;
    }

    public string? Answered(Section question, string line) =>
        _answered.Where(gap => gap.Section == question).Select(gap => gap.Read(line)).FirstOrDefault(static value => value != null);

    public (Section, string, string)? Told(string line)
    {
        if (_language == "ko")
            line = ShortI().Replace(line, static match => match.Value == "난 " ? "나는 " : "저는 ");
        foreach (Gap gap in _told)
        {
            if (gap.Read(line) is { Length: > 0 and < 70 } value)
                return (gap.Section, gap.Key, value);
        }

        return null;
    }

    public (Guess Topic, Guess Act) Guess(string plain, Func<Section, double> weight, bool asks)
    {
        Dictionary<string, float> bag = Bag(plain);
        if (bag.Count == 0)
            return default;
        int whose = Whose(plain, asks);
        float[] likeness = Compare(bag);
        Guess topic = default, act = default;
        for (int i = 0; i < likeness.Length; i++)
        {
            if (likeness[i] <= 0)
                continue;
            Section section = _samples[i];
            // What lies close is moved by what was just spoken about; what is far off stays there.
            double score = likeness[i] * (1 + weight(section)) * (Math.Sign(whose * _whose[i]) switch
            {
                < 0 => .72,
                > 0 => 1.06,
                _ => 1,
            });
            ref Guess best = ref section.Kind == SectionKind.Act ? ref act : ref topic;
            if (score > best.Score)
                best = new(section, Math.Min(1, score));
        }

        bool isUnsure = topic.Score < .5 || (topic.Section!.Is("clearly") && topic.Score < .68);
        return (isUnsure ? Hinted(plain, whose) ?? topic : topic, act);
    }

    /// <summary>Whether a line says "you".</summary>
    public bool Speaks(string plain) => (_language switch
    {
        "en" => You(),
        "ko" => YouKo(),
        "ja" => YouJa(),
        _ => YouCn(),
    }).IsMatch(plain);

    /// <summary>"Your brother" is not "my brother": 1 if a line is about whom it is said to, -1 if about who says it, 0 if about both or neither.</summary>
    public int Whose(string plain, bool asks)
    {
        bool isMine = (_language switch
        {
            "en" => Me(),
            "ko" => MeKo(),
            "ja" => MeJa(),
            _ => MeCn(),
        }).IsMatch(plain);
        int whose = (Speaks(plain) ? 1 : 0) - (isMine ? 1 : 0);
        // Where nobody says "you", a question mark does.
        return whose == 0 && asks && _language != "en" && !isMine ? 1 : whose;
    }

    private static float Square(float value) => value * value;

    /// <summary>How much a line resembles each sample, from 0 to 1.</summary>
    private float[] Compare(Dictionary<string, float> bag)
    {
        float[] likeness = new float[_samples.Count];
        float length = 0;
        foreach ((string piece, float count) in bag)
        {
            if (_pieces.TryGetValue(piece, out var found))
            {
                float share = count * found.Rarity;
                length += share * share;
                foreach ((int sample, float part) in found.In)
                    likeness[sample] += share * part;
            }
            else if (piece[0] is not '~' and not '@' && !piece.Contains('_') && (_language == "en" || piece.Length == 2))
            {
                // Pieces of words that nobody wrote say nothing; whole words do.
                length += Square(count * _unknown * (_language == "en" ? .85f : .5f));
            }
        }

        length = MathF.Sqrt(length);
        for (int i = 0; i < likeness.Length; i++)
            likeness[i] /= length;
        return likeness;
    }

    /// <summary>The section of the longest hint. A question to the character is not about the player's life, and the other way round.</summary>
    private Guess? Hinted(string plain, int whose)
    {
        int longest = 0;
        Guess? best = null;
        foreach ((Regex sign, Section section) in _hints)
        {
            if ((whose != 0 && whose < 0 != section.Is("mine")) || sign.Match(plain) is not { Success: true } match || match.Length <= longest)
                continue;
            (longest, best) = (match.Length, new Guess(section, section.Is("clearly") ? .75 : .6));
        }

        return best;
    }

    /// <summary>A star stands for up to fifteen words in between, "@family" for any word of that family.</summary>
    private Regex Sign(string sign)
    {
        string space = _language == "en" ? " " : "";
        IEnumerable<string> parts = sign.Split('*').Select(part => string.Join(space, Family().Split(part)
            .Select(piece => piece.StartsWith('@') ? $"(?:{string.Join('|', Vocabulary.Family(piece[1..]))})" : Letters.Plain(piece, _language))
            .Where(static piece => piece.Length > 0)));
        return _language == "en" ? new($@"\b{string.Join(@"(?: \w+){0,15} ", parts)}\b") : new(string.Join(".{0,20}", parts));
    }

    private Dictionary<string, float> Bag(string plain)
    {
        Dictionary<string, float> bag = [];
        foreach ((string piece, float weight) in Vocabulary.Pieces(plain))
            bag[piece] = weight;
        return bag;
    }

    [GeneratedRegex("(@[a-z]+)")]
    private static partial Regex Family();

    [GeneratedRegex(@"(?<=^|\s)(?:난|전) ")]
    private static partial Regex ShortI();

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
}

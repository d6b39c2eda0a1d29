using System.Text.RegularExpressions;

namespace Solvira.Server.Talk;

/// <summary>What a line is probably about, and how sure that is, from 0 to 1.</summary>
internal readonly record struct Guess(Section? Section, double Score);

/// <summary>
/// Finds out what players mean, in all languages: which of the sample lines in content/chat/common a line resembles, what it
/// tells of the player, and whether it sounds sad or glad. What is said in return is no concern of it.
/// </summary>
internal sealed partial class Understanding
{
    /// <summary>Nothing that one would quote.</summary>
    private static readonly HashSet<string> Plain = Vocabulary.Words("""
        little small big large great good best worst last next first second other same whole very really weird strange nice cute ugly pretty long short real
        right wrong only most more less new old young bad few many own entire actual latest favourite week weeks month months year years time times minute
        hour thing things part place people person someone something reason idea guy girl hundred while moment night morning evening home house work kind sort
        half rest point fact front back couple days hours minutes middle start end world life mood phone
        """);

    private readonly Dictionary<string, SampleIndex> _indexes = [];
    private readonly Dictionary<string, List<string>> _names;

    public Understanding(Script script)
    {
        _names = script.Words.GetValueOrDefault("self") ?? [];
        foreach (string language in Script.Languages.Where(static language => language == Base(language)))
            _indexes[language] = new(new(script, language), script.Sections);
    }

    /// <summary>The line without the character's own name, unless that is all there is.</summary>
    public string Unnamed(string line, string language)
    {
        if (!_names.TryGetValue(language, out List<string>? own))
            return line;
        string names = string.Join('|', own);
        string called = language == "en" ? $@",?\s*\b(?:{names})\b\s*(?!\w*')[,!]*\s*" : $@"(?:{names})[은는이가,! ]*";
        string rest = Regex.Replace(line, called, " ", RegexOptions.IgnoreCase).Trim();
        return rest.Any(char.IsLetter) ? rest : line;
    }

    /// <summary>The section whose sure signs stand in the line.</summary>
    public Section? Sure(string plain, string language, bool asks) => In(language).Sure(plain, asks);

    /// <summary>What the player tells of themselves, such as a name, and where it belongs.</summary>
    public (Section Section, string Key, string Value)? Told(string line, string language) => In(language).Told(line);

    /// <summary>What an answer to a question says, without "it's" and the like.</summary>
    public string? Answered(Section question, string line, string language) => In(language).Answered(question, line);

    /// <summary>Whether the character is spoken to, and not told about the player.</summary>
    public bool Addressed(string plain, string language) => In(language).Whose(plain, false) > 0;

    /// <summary>Whether the line says "you" at all.</summary>
    public bool Speaks(string plain, string language) => In(language).Speaks(plain);

    /// <summary>Whether these are words that people use in other lines, and so hardly a name.</summary>
    public bool IsOrdinary(string words, string language) => language == "en" && (words.Contains(' ') || char.IsLower(words[0]))
        && Letters.Plain(words, language).Split(' ').Any(word => Vocabulary.IsSmall(word) || _indexes["en"].Knows(word));

    /// <summary>Whether a word of a family stands in the line, as "sad" or "food".</summary>
    public bool Has(string family, string plain, string language) => In(language).Vocabulary.Has(family, plain);

    /// <summary>The likeliest topic, and the likeliest small talk. In several sentences each is looked for in all of them.</summary>
    /// <param name="weight">How much likelier a section is than its samples say.</param>
    public (Guess Topic, Guess Act) Guess(string line, string language, Func<Section, double> weight)
    {
        SampleIndex index = In(language);
        bool asks = line.Contains('?') || line.Contains('？');
        (Guess topic, Guess act) = index.Guess(Letters.Plain(line, language), weight, asks);
        string[] clauses = [.. Letters.Clauses(line).Take(12)];
        foreach (string clause in clauses.Length > 1 ? clauses : [])
        {
            (Guess about, Guess small) = index.Guess(Letters.Plain(clause, language), weight, asks);
            if (about.Score * .95 > topic.Score)
                topic = new(about.Section, about.Score * .95);
            // Small talk before or after what somebody really says is not the point of the line; a goodbye is.
            double score = small.Score * (small.Section?.Is("ends") == true ? .95 : .6);
            if (score > act.Score)
                act = new(small.Section, score);
        }

        return (topic, act);
    }

    /// <summary>The last word that carries meaning, as the player wrote it, if there is one to quote.</summary>
    public string? Word(string line, string language) => language switch
    {
        "en" => Thing().Matches(line.ToLowerInvariant()).Where(IsWorthQuoting).Select(static match => IsPair(match) ? $"{match.Groups[1]} {match.Groups[2]}" : match.Groups[1].Value).LastOrDefault(),
        "ko" => line.Split([' ', '.', ',', '!', '?', '~'], StringSplitOptions.RemoveEmptyEntries)
            .Select(static word => ThingKo().Match(word).Groups[1].Value).OrderByDescending(static word => word.Length)
            .FirstOrDefault(static word => word.Length > 1 && !Pointing().IsMatch(word)),
        _ => null,
    };

    private static string Base(string language) => language == "tw" ? "cn" : language;

    private static bool IsPair(Match match) => match.Groups[2].Length > 0 && !Vocabulary.IsSmall(match.Groups[2].Value);

    private SampleIndex In(string language) => _indexes[Base(language)];

    private bool IsWorthQuoting(Match match)
    {
        string word = match.Groups[1].Value;
        return !Vocabulary.IsSmall(word) && !Plain.Contains(word) && !_indexes["en"].IsCommon(word);
    }

    [GeneratedRegex(@"\b(?:an?|the|my|our|some|his|her|their) ([a-z'-]{4,}(?<!ed|ing|ly))(?: ([a-z'-]{3,}(?<!ed|ing|ly|ever))(?= (?:has|have|had|is|was|are|were|and|but|in|on|at|with|for|to|from|today|tonight|tomorrow|yesterday|again)\b| ?[.,!?]|$))?(?= |[.,!?]|$)")]
    private static partial Regex Thing();

    [GeneratedRegex("^([가-힣]{2,7})(?:을|를|은|는|이|가|에서|이랑|랑|하고)$")]
    private static partial Regex ThingKo();

    [GeneratedRegex("^(?:오늘|내일|어제|지금|요즘|우리|사람|그거|이거|저거|그게|이게|여기|거기|저기|아무|자기|혼자|진짜|정말|다들|누가|뭔가|하나|둘이|그런|이런|하는|있는|없는|좋은|같은|많은|되는|가는|오는|먹는|싶은)|(?:하|있|없|되|나오|보|지|기|게|고)$")]
    private static partial Regex Pointing();
}

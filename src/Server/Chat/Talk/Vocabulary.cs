using System.Text.RegularExpressions;

namespace Solvira.Server.Talk;

/// <summary>The words of one language: the families in which authors put them, and the pieces by which lines are compared.</summary>
internal sealed partial class Vocabulary(Script script, string language)
{
    /// <summary>Words that stand in lines about anything.</summary>
    private static readonly HashSet<string> Small = Words("""
        a an the is am are was were be been do does did to of in on at for and or but so it its this that i you me my your we he she they have has had with
        what who how would could can will just really very about some any there if as from by up out not than then when over after before while because please
        one get got want say thing today tonight yesterday tomorrow again once maybe also too here now yourself myself ever always never else
        """);

    private readonly (string Family, string[] Words)[] _families =
    [
        .. script.Words.Where(family => family.Value.ContainsKey(language))
            .Select(family => (family.Key, family.Value[language].Select(word => Letters.Plain(word, language)).Distinct().ToArray())),
    ];

    public string Language => language;

    /// <summary>A list of words as it stands in the program.</summary>
    public static HashSet<string> Words(string list) => [.. list.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries)];

    public static bool IsSmall(string word) => Small.Contains(word);

    /// <summary>An English word without its ending.</summary>
    public static string Stem(string word) => word switch
    {
        { Length: > 5 } when word.EndsWith("ing") => word[..^3],
        { Length: > 4 } when word.EndsWith("ed") => word[..^2],
        { Length: > 3 } when word.EndsWith('s') && !word.EndsWith("ss") => word[..^1],
        { Length: > 4 } when word.EndsWith('e') => word[..^1],
        _ => word,
    };

    public string[] Family(string name) => _families.First(family => family.Family == name).Words;

    /// <summary>Whether a line says a word of a family. "Not great" is no good news, and "not bad" is no bad.</summary>
    public bool Has(string family, string plain)
    {
        string[] denied = family is "glad" or "sad" ? [.. Denied().Matches(plain).Select(static match => match.Value)] : [];
        string rest = denied.Length > 0 ? Denied().Replace(plain, "") : plain;
        return Families(rest).Contains(family) || (family == "sad" && denied.Any(part => Families(part).Contains("glad")));
    }

    /// <summary>The pieces of a line, and how much each says: words, pairs of words and parts of long ones; elsewhere one to three letters.</summary>
    public IEnumerable<(string Piece, float Weight)> Pieces(string plain)
    {
        foreach (string family in Families(plain))
            yield return ("@" + family, .85f);
        foreach ((string, float) piece in language == "en" ? PiecesOfWords(plain) : PiecesOfLetters(plain))
            yield return piece;
    }

    private static IEnumerable<(string, float)> PiecesOfWords(string plain)
    {
        string before = "^";
        foreach (string word in plain.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            string stem = Stem(word);
            yield return (stem, IsSmall(word) ? .35f : 1.2f);
            yield return (before + "_" + stem, .55f);
            before = stem;
            for (int i = 0; word.Length > 4 && i + 4 <= word.Length; i++)
                yield return ("~" + word.Substring(i, 4), .25f);
        }
    }

    private IEnumerable<(string, float)> PiecesOfLetters(string plain)
    {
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

    private IEnumerable<string> Families(string plain)
    {
        string spaced = $" {plain} ";
        foreach ((string family, string[] words) in _families)
        {
            if (Array.Exists(words, word => language == "en" ? Stands(spaced, word) : plain.Contains(word, StringComparison.Ordinal)))
                yield return family;
        }
    }

    /// <summary>Whether a whole word stands in a line, if need be as a plural.</summary>
    private static bool Stands(string line, string word)
    {
        for (int at = line.IndexOf(word, StringComparison.Ordinal); at > 0; at = line.IndexOf(word, at + 1, StringComparison.Ordinal))
        {
            int end = at + word.Length;
            if (line[at - 1] == ' ' && (line[end] == ' ' || (line[end] == 's' && line[end + 1] == ' ')))
                return true;
        }

        return false;
    }

    [GeneratedRegex(@"\b(?:not|never|hardly) (?:(?:so|very|that|too|really|all|exactly|feeling|doing|going|been|a|any|much) ){0,3}\w+|안(?:좋|괜찮|행복|기쁘|기뻐|재밌|재미)|(?:좋|괜찮|행복하|재밌|재미있|맛있|기쁘)지(?:는|도|가)?(?:않|못)|(?:楽し|嬉し|良|よ)くな|(?:好き|幸せ)(?:じゃ|では)な|不(?:太|怎么|是很|是|很|大)?(?:开心|高兴|快乐|喜欢|幸福|顺利|好)")]
    private static partial Regex Denied();

    [GeneratedRegex("(?:이에요|예요|에요|이야|입니다|습니다|네요|거든요|잖아요|군요|는데요|어요|아요|해요|지요|죠|요|야|다)$")]
    private static partial Regex Polite();
}

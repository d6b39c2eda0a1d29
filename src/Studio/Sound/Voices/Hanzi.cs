using System.Text.RegularExpressions;

namespace Solvira.Studio.Sound.Voices;

/// <summary>Chinese: one syllable a sign, each with a tone.</summary>
internal static partial class Hanzi
{
    /// <summary>Rhymes that don't begin and end as they are written.</summary>
    private static readonly Dictionary<string, string> Rhymes =
        "e=@ er=@ v=y ue=ye ve=ye ao=au iao=iå ian=em en=@m eng=@m ang=åm iang=åm uang=åm ong=um iong=um uan=am uai=ai"
            .Split(' ').Select(rhyme => rhyme.Split('=')).ToDictionary(rhyme => rhyme[0], rhyme => rhyme[1]);

    /// <summary>The first is light: it has no tone of its own.</summary>
    private static readonly (double From, double To, double Length)[] Tones =
        [(.2, -.6, .56), (2.2, 2.1, .92), (-.8, 2.4, .94), (-1.4, -2.4, 1), (2.8, -2.2, .82)];

    /// <summary>Reads a syllable like "hao3" and tells how many letters it takes; none if there isn't one.</summary>
    public static int Read(string text, int at, List<Syllable> syllables)
    {
        Match match = Spelled().Match(text, at);
        if (!match.Success)
            return 0;
        string begins = match.Groups["begins"].Value, rhyme = match.Groups["rhyme"].Value;
        char consonant = begins switch { "" => ' ', "j" or "q" or "zh" or "ch" => 'c', "x" or "sh" => 's', _ => begins[0] };
        string vowel = Rhymes.TryGetValue(rhyme, out string? sound) ? sound
            : rhyme == "i" && begins is "z" or "c" or "s" or "zh" or "ch" or "sh" or "r" ? "y" // The tongue stays where the hiss was.
            : rhyme.EndsWith('n') || rhyme.EndsWith('g') ? $"{rhyme[0]}m" : rhyme;
        syllables.Add(Syllable(consonant, vowel, match.Groups["tone"].Value[0] - '0'));
        return match.Length;
    }

    /// <summary>How a sign is read that nobody wrote down isn't known, but it always sounds the same.</summary>
    public static Syllable Guess(char sign)
    {
        const string consonants = " bpmfdtnlgkhsczwyr", vowels = "aiu@o";
        return Syllable(consonants[sign * 7 / 3 % consonants.Length], vowels[sign * 11 / 5 % vowels.Length].ToString(), 1 + sign * 13 / 7 % 4);
    }

    private static Syllable Syllable(char consonant, string vowel, int tone)
    {
        var (from, to, length) = Tones[tone];
        return new(Script.Hanzi, consonant, vowel, length) { Tone = (from, to), Stress = tone == 0 ? 0 : .4 };
    }

    [GeneratedRegex(@"\G(?<begins>[zcs]h|[bpmfdtnlgkhjqxrzcsyw])?(?<rhyme>[aeiouv][a-z]*)(?<tone>[0-4])")]
    private static partial Regex Spelled();
}

namespace Solvira.Studio.Sound.Voices;

/// <summary>Chinese: one syllable a sign. How it is read isn't known, but the same sign always sounds the same.</summary>
internal static class Hanzi
{
    private const string Consonants = " bpmfdtnlgkhsczwyr";

    /// <summary>Signs at the end of phrases that have no tone of their own.</summary>
    private const string Light = "的了吗呢吧啊嗎麼么们們着著";

    private static readonly string[] Vowels = ["a", "i", "u", "@", "o", "ai", "ei", "au", "ou", "ia", "iu", "ua", "uo", "ui", "am", "@m", "im", "um"];

    private static readonly (double From, double To, double Length)[] Tones = [(2.2, 2.1, 1.04), (-.8, 2.4, 1.06), (-1.4, -2.4, 1.14), (2.8, -2.2, .92)];

    public static Syllable Read(char sign)
    {
        if (Light.Contains(sign))
            return new(Script.Hanzi, sign % 2 == 0 ? 'd' : 'm', "@", .62) { Tone = (.2, -.6) };
        var (from, to, length) = Tones[sign * 13 / 7 % 4];
        return new(Script.Hanzi, Consonants[sign * 7 / 3 % Consonants.Length], Vowels[sign * 11 / 5 % Vowels.Length], length) { Tone = (from, to), Stress = .4 };
    }
}

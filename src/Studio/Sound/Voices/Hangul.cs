namespace Solvira.Studio.Sound.Voices;

/// <summary>Korean: each sign is built from its sounds, so that it can be read exactly.</summary>
internal static class Hangul
{
    private const char First = '가', Last = '힣';
    private const int Vowels = 21, Endings = 28;
    private const string Consonants = "gkndtrmbpss zzcktph";

    private static readonly string[] VowelSounds = ["a", "ä", "ia", "iä", "å", "e", "iå", "ie", "o", "ua", "uä", "ue", "io", "u", "uå", "ue", "ui", "iu", "y",
        "yi", "i"];

    public static bool IsHangul(char letter) => letter is >= First and <= Last;

    public static Syllable Read(char sign)
    {
        int number = sign - First, ending = number % Endings;
        string vowel = VowelSounds[number / Endings % Vowels];
        bool isHummed = ending is 4 or 16 or 21; // n, m, ng
        return new(Script.Hangul, Consonants[number / (Endings * Vowels)], isHummed ? vowel[^1] + "m" : vowel, ending > 0 && !isHummed ? .74 : .82);
    }
}

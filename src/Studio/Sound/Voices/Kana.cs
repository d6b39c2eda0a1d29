namespace Solvira.Studio.Sound.Voices;

/// <summary>Japanese, in even beats.</summary>
internal static class Kana
{
    private const double Beat = .66;

    /// <summary>Consonant and vowel of each sign from the small あ on.</summary>
    private const string Signs =
        " a a i i u u e e o okagakigikugukegekogosazasizisuzusezesozotadaciditucudutedetodonaninunenohabapahibipihubupuhebepehobopomamimumemoyayayuyuyoyorarirurerowawawiwe o";

    public static bool IsKana(char letter) => letter is >= 'ぁ' and <= 'ゔ' or >= 'ァ' and <= 'ヴ' or 'ー';

    /// <summary>Reads a beat and tells how many letters it takes.</summary>
    public static int Read(string text, int at, List<Syllable> syllables)
    {
        char letter = Hiragana(text, at), next = Hiragana(text, at + 1);
        if (letter is 'ー' or 'っ')
        {
            if (syllables.Count > 0) // A held vowel, or a held breath.
                syllables[^1] = syllables[^1] with { Length = syllables[^1].Length + (letter == 'ー' ? .8 : .55) };
            return 1;
        }

        int place = 2 * (letter - 'ぁ');
        var (consonant, vowel) = letter switch { 'ん' => ('n', "@m"), 'ゔ' => ('b', "u"), _ => (Signs[place], Signs[place + 1].ToString()) };

        // A small sign melts into the one before it.
        bool isMelted = next is 'ゃ' or 'ゅ' or 'ょ' or 'ぁ' or 'ぃ' or 'ぅ' or 'ぇ' or 'ぉ';
        if (isMelted)
            vowel = Signs[2 * (next - 'ぁ') + 1].ToString();
        else if (letter is 'う' or 'い' && syllables.Count > 0 && syllables[^1] is { Script: Script.Kana, EndsWord: false } before && before.Vowel == (letter == 'う' ? "o" : "e"))
            vowel = before.Vowel; // Such an o or e is only held for another beat.
        syllables.Add(new(Script.Kana, consonant, vowel, Beat));
        return isMelted ? 2 : 1;
    }

    /// <summary>A Chinese sign in a Japanese line: how it is read isn't known, but it takes two beats and begins a word.</summary>
    public static Syllable[] Guess(char sign)
    {
        const string consonants = " kstnhmrg", vowels = "aiueo";
        return
        [
            new(Script.Kana, consonants[sign * 7 % 9], vowels[sign * 3 % 5].ToString(), Beat) { BeginsWord = true },
            new(Script.Kana, consonants[sign * 5 % 8 + 1], vowels[sign / 5 % 5].ToString(), Beat),
        ];
    }

    private static char Hiragana(string text, int at) =>
        at >= text.Length ? ' ' : text[at] is >= 'ァ' and <= 'ヴ' and var katakana ? (char)(katakana - 'ァ' + 'ぁ') : text[at];
}

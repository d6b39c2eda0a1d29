/*
 * Turns one English word into syllables by spelling rules, for Reading, which hands over
 * lower-case text. Read cuts out the word, takes a frequent one whole from a table and otherwise
 * walks through its letters: VowelAt finds the vowels, IsSilent drops a mute e, and Stronger boils
 * the consonants between vowels down to one. A vowel closes a syllable together with the consonant
 * gathered before it. The syllables go to the end of the caller's list, and the returned length
 * moves the caller past the word.
 */
namespace Solvira.Studio.Sound.Voices;

/// <summary>English words, by their letters.</summary>
internal static class Latin
{
    /// <summary>
    /// The first match wins, so longer spellings must stand before those they contain: "eigh"
    /// before "ei", "iou" before "io" and "ou".
    /// </summary>
    private static readonly (string Letters, string Vowel)[] Pairs =
        [("eigh", "ei"), ("ough", "ou"), ("igh", "ai"), ("iou", "@"), ("io", "@"), ("oo", "u"), ("ee", "i"), ("ea", "i"), ("ie", "i"), ("ou", "au"), ("ow", "ou"),
            ("oa", "ou"), ("ai", "ei"), ("ay", "ei"), ("ey", "ei"), ("ei", "ei"), ("oi", "oi"), ("oy", "oi"), ("au", "o"), ("aw", "o"), ("ue", "u"), ("ew", "u"),
            ("ui", "u")];

    /// <summary>
    /// Indexed by the digit itself. Each digit of a number becomes a syllable of its own, so "42"
    /// gives "o" and "u".
    /// </summary>
    private static readonly string[] Digits = ["iou", "@", "u", "i", "o", "ai", "i", "e", "ei", "ai"];

    /// <summary>Frequent words that don't sound as they are written.</summary>
    private static readonly Dictionary<string, string> Common =
        "the=t@ to=tu do=tu two=tu who=hu you=yu your=yo i=ai a=@ one=wa once=wa are=a were=w@ was=wå what=wå some=så come=kå love=lå done=tå none=nå have=hä give=ki live=li said=se there=te where=we queue=ku"
            .Split(' ').Select(word => word.Split('=')).ToDictionary(word => word[0], word => word[1]);

    /// <summary>Reads a whole word and tells how many letters it has.</summary>
    public static int Read(string text, int start, List<Syllable> syllables)
    {
        // A letter or digit must stand at start, so that the word isn't empty and the caller moves
        // on.
        int end = start, first = syllables.Count;
        while (end < text.Length && (char.IsAsciiLetterOrDigit(text[end]) || text[end] is '\'' or '’'))
            end++;

        // A word is leant on at its start; short ones are swallowed.
        string word = text[start..end].Replace('’', '\''), stem = word.Split('\'')[0];
        bool isLong = word.Length > 3;
        // What stands before the apostrophe decides, so "you're" sounds like "you".
        if (Common.TryGetValue(stem, out string? sound))
        {
            bool isBare = sound[0] is 'a' or '@'; // It begins with its vowel.
            syllables.Add(new(Script.Latin, isBare ? ' ' : sound[0], isBare ? sound : sound[1..], .8) { Stress = .25, BeginsWord = true });
            return word.Length;
        }

        char consonant = ' ';
        for (int at = 0; at < word.Length; at++)
        {
            bool isFirst = syllables.Count == first;
            var (vowel, length) = VowelAt(word, at, isFirst);
            if (vowel == "" || !isFirst && IsSilent(word, at))
            {
                // Consonants left over after the last vowel are dropped, and a word without a
                // vowel, such as "hmm", adds no syllable.
                consonant = Stronger(consonant, word[at]);
                continue;
            }

            syllables.Add(new(Script.Latin, consonant, vowel, isFirst && isLong ? 1.12 : .88) { Stress = !isFirst ? 0 : isLong ? 1 : .35, BeginsWord = isFirst });
            consonant = ' ';
            at += length - 1;
        }

        return word.Length;
    }

    private static (string Vowel, int Length) VowelAt(string word, int at, bool isFirst)
    {
        foreach (var (letters, vowel) in Pairs)
        {
            if (string.CompareOrdinal(word, at, letters, 0, letters.Length) == 0)
                return (vowel, letters.Length);
        }

        char letter = word[at];
        // Long is a first vowel that ends the word, as in "go", or a vowel before one consonant
        // and a mute e: in "name" the a at 1 is followed by m and the silent e at 3, which gives
        // "ei".
        bool isLast = at + 1 == word.Length, isLong = isFirst && isLast || at + 2 < word.Length && !IsVowel(word[at + 1]) && word[at + 2] == 'e' && IsSilent(word, at + 2);
        return letter switch
        {
            'a' => (isLong ? "ei" : "ä", 1),
            'e' => (isLong ? "i" : !isLast && word[at + 1] == 'r' ? "@" : "e", 1),
            'i' => (isLong ? "ai" : "i", 1),
            'o' => (isLong ? "ou" : "o", 1),
            'u' when at == 0 || word[at - 1] != 'q' => (isLong ? "u" : "å", 1),
            'y' when at > 0 => (isLong ? "ai" : "i", 1),
            _ when char.IsAsciiDigit(letter) => (Digits[letter - '0'], 1),
            _ => ("", 1),
        };
    }

    /// <summary>The last e of a word only makes the vowel before it long, except in "needed", "hundred", "roses" and "little".</summary>
    private static bool IsSilent(string word, int at)
    {
        // The letter before is read below, so at must be above 0: Read asks after a first vowel,
        // VowelAt two letters ahead.
        if (word[at] != 'e')
            return false;
        char before = word[at - 1];
        return word[(at + 1)..] switch
        {
            "" => before != 'l' || at < 2 || IsVowel(word[at - 2]),
            "d" => before is not ('t' or 'd') && (before != 'r' || IsVowel(word[at - 2])),
            "s" or "'s" => before is not ('s' or 'x' or 'z' or 'c' or 'g' or 'h'),
            "ly" or "ful" or "fully" or "ment" or "less" or "ty" or "teen" => true,
            _ => false,
        };
    }

    private static bool IsVowel(char letter) => letter is 'a' or 'e' or 'i' or 'o' or 'u' or 'y';

    /// <summary>Of a cluster one hears the hiss and the stop more than what glides.</summary>
    private static char Stronger(char before, char letter) => letter is 'r' or 'l' or 'w' or 'h' && before != ' ' || !char.IsAsciiLetter(letter) ? before : letter;
}

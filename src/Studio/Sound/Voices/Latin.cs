namespace Solvira.Studio.Sound.Voices;

/// <summary>English words, by their letters.</summary>
internal static class Latin
{
    private static readonly (string Letters, string Vowel)[] Pairs =
        [("igh", "ai"), ("oo", "u"), ("ee", "i"), ("ea", "i"), ("ie", "i"), ("ou", "ou"), ("ow", "ou"), ("ai", "ei"), ("ay", "ei"), ("ey", "ei"), ("oi", "oi"),
            ("oy", "oi"), ("au", "o"), ("aw", "o")];

    private static readonly string[] Digits = ["iou", "@", "u", "i", "o", "ai", "i", "e", "ei", "ai"];

    /// <summary>Reads a whole word and tells how many letters it has.</summary>
    public static int Read(string text, int start, List<Syllable> syllables)
    {
        int end = start, first = syllables.Count;
        while (end < text.Length && (char.IsAsciiLetterOrDigit(text[end]) || text[end] is '\'' or '’'))
            end++;

        // A word is leant on at its start; short ones are swallowed.
        bool isLong = end - start > 3;
        char consonant = ' ';
        for (int at = start; at < end; at++)
        {
            var (vowel, length) = VowelAt(text, at, end);
            bool isFirst = syllables.Count == first;
            if (vowel == "" || text[at] == 'e' && at == end - 1 && !isFirst) // The last e of a word is silent.
            {
                consonant = Stronger(consonant, text[at]);
                continue;
            }

            syllables.Add(new(Script.Latin, consonant, vowel, isFirst && isLong ? 1.12 : .88) { Stress = !isFirst ? 0 : isLong ? 1 : .35, BeginsWord = isFirst });
            consonant = ' ';
            at += length - 1;
        }

        return end - start;
    }

    private static (string Vowel, int Length) VowelAt(string text, int at, int end)
    {
        foreach (var (letters, vowel) in Pairs)
        {
            if (at + letters.Length <= end && string.CompareOrdinal(text, at, letters, 0, letters.Length) == 0)
                return (vowel, letters.Length);
        }

        char letter = text[at];
        return letter switch
        {
            'a' => ("ä", 1),
            'e' or 'i' or 'o' => (letter.ToString(), 1),
            'u' => ("@", 1),
            'y' when at + 1 == end => ("i", 1),
            _ when char.IsAsciiDigit(letter) => (Digits[letter - '0'], 1),
            _ => ("", 1),
        };
    }

    /// <summary>Of a cluster one hears the hiss and the stop more than what glides.</summary>
    private static char Stronger(char before, char letter) => letter is 'r' or 'l' or 'w' or 'h' && before != ' ' || !char.IsAsciiLetter(letter) ? before : letter;
}

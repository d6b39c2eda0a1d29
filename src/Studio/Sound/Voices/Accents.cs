namespace Solvira.Studio.Sound.Voices;

/// <summary>The melody that a language gives to its words.</summary>
internal static class Accents
{
    public static List<Syllable> Set(List<Syllable> syllables)
    {
        List<Syllable> accented = [];
        for (int start = 0; start < syllables.Count;)
        {
            int end = start + 1;
            while (end < syllables.Count && !syllables[end - 1].EndsWord && !syllables[end].BeginsWord && syllables[end].Script == syllables[start].Script)
                end++;
            List<Syllable> word = syllables[start..end];
            accented.AddRange(word.Select((syllable, place) => syllable.Script switch
            {
                Script.Kana => syllable with { Tone = Japanese(word, place) },
                Script.Hangul => syllable with { Tone = Korean(word, place), Length = place == word.Count - 1 ? syllable.Length * 1.18 : syllable.Length },
                _ => syllable,
            }));
            start = end;
        }

        return accented;
    }

    /// <summary>A word begins low, rises at once, and drops after its accent.</summary>
    private static (double, double) Japanese(List<Syllable> word, int place)
    {
        int accent = 1 + word[0].Vowel[0] % word.Count;
        return place == 0 && accent > 0 ? (-.8, .2) : place <= accent ? (1.5, 1.4) : (-.7, -1);
    }

    /// <summary>A phrase begins low, or high after a hard sound, and climbs at its end.</summary>
    private static (double, double) Korean(List<Syllable> word, int place)
    {
        if (place == word.Count - 1 && word.Count > 1)
            return (.4, 2);
        return place > 0 ? (1, .5) : word[0].Consonant is 'k' or 't' or 'p' or 'c' or 's' or 'h' ? (1.6, 1.3) : (-1, -.2);
    }
}

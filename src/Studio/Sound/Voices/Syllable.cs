namespace Solvira.Studio.Sound.Voices;

/// <summary>How a consonant is made.</summary>
internal enum Onset
{
    None,
    Nasal,
    Glide,
    Stop,
    Hiss,
    Breath,
}

/// <summary>How a language is written, and with it what makes its melody.</summary>
internal enum Script
{
    Latin,
    Kana,
    Hangul,
    Hanzi,
}

/// <summary>One syllable of a line, as its language has it.</summary>
/// <param name="Consonant">What it begins with, or a blank.</param>
/// <param name="Vowel">Where the vowel begins and, in a glide, where it goes; "m" at the end hums.</param>
/// <param name="Length">Its share of a usual syllable's length.</param>
internal sealed record Syllable(Script Script, char Consonant, string Vowel, double Length = 1)
{
    /// <summary>How much the speaker leans on it, from 0 to 1.</summary>
    public double Stress { get; init; }

    /// <summary>The tone that the language asks for at its start and end, in half steps.</summary>
    public (double From, double To) Tone { get; init; }

    public bool BeginsWord { get; init; }

    public bool EndsWord { get; init; }

    /// <summary>The mark after it, or a blank: where there is one, the speaker takes a breath.</summary>
    public char Mark { get; init; } = ' ';

    public Onset Onset => Consonant switch
    {
        ' ' => Onset.None,
        'm' or 'n' => Onset.Nasal,
        'l' or 'r' or 'w' or 'j' or 'y' or 'v' => Onset.Glide,
        's' or 'f' or 'z' or 'c' or 'x' => Onset.Hiss,
        'h' => Onset.Breath,
        _ => Onset.Stop,
    };
}

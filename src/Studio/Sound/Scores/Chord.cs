/*
 * Turns chord names and key names into numbers of half steps. Chord.Read splits a name by pattern,
 * looks its kind up in a table and gets root and bass from the letter and sign helpers in Keys,
 * which Keys.Read also uses for single keys. An unreadable chord gives null, while an unreadable
 * key throws an error from its line.
 */
using System.Text.RegularExpressions;

namespace Solvira.Studio.Sound.Scores;

/// <summary>A chord at its place in the score: its tones counted in half steps from the root, and the tone of the bass.</summary>
internal sealed partial record Chord(double Beat, double Length, int Root, int[] Steps, int Bass)
{
    private const int Octave = 12;

    /// <summary>
    /// Chords of one kind share the array kept here, so it must not be written to. Steps above 11,
    /// such as 14, lie in the next octave.
    /// </summary>
    private static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["maj7"] = [0, 4, 7, 11],
        ["maj9"] = [0, 4, 7, 11, 14],
        ["69"] = [0, 4, 7, 9, 14],
        ["6"] = [0, 4, 7, 9],
        ["add9"] = [0, 4, 7, 14],
        ["m7"] = [0, 3, 7, 10],
        ["m9"] = [0, 3, 7, 10, 14],
        ["m6"] = [0, 3, 7, 9],
        ["madd9"] = [0, 3, 7, 14],
        ["mmaj7"] = [0, 3, 7, 11],
        ["7"] = [0, 4, 7, 10],
        ["9"] = [0, 4, 7, 10, 14],
        ["13"] = [0, 4, 7, 10, 21],
        ["7b9"] = [0, 4, 7, 10, 13],
        ["7sus"] = [0, 5, 7, 10],
        ["9sus"] = [0, 5, 7, 10, 14],
        ["sus"] = [0, 5, 7],
        ["dim7"] = [0, 3, 6, 9],
        ["m7b5"] = [0, 3, 6, 10],
    };

    public double End => Beat + Length;

    /// <summary>The tones without their octave, 0 to 11.</summary>
    public int[] Tones { get; } = [.. Steps.Select(step => (Root + step) % Octave)];

    /// <summary>Reads "Bbmaj7" or "F/A".</summary>
    public static Chord? Read(string name, double beat, double length)
    {
        Match match = Name().Match(name);
        // The pattern takes any text before the slash as the kind, so an unknown kind is caught
        // here.
        if (!match.Success || !Kinds.TryGetValue(match.Groups[3].Value, out int[]? steps))
            return null;
        int root = Tone(match.Groups[1], match.Groups[2]);
        return new(beat, length, root, steps, match.Groups[4].Success ? Tone(match.Groups[4], match.Groups[5]) : root);

        // Adding an octave before the remainder keeps "Cb" from going below zero: 0 - 1 + 12 gives
        // 11.
        static int Tone(Group letter, Group sign) => (Keys.OfLetter(letter.Value[0]) + Keys.OfSign(sign.Value) + Octave) % Octave;
    }

    [GeneratedRegex("^([A-G])([#b]?)([^/]*)(?:/([A-G])([#b]?))?$")]
    private static partial Regex Name();
}

/// <summary>Names of the piano's keys.</summary>
internal static class Keys
{
    /// <summary>Reads "f#4"; 60 is the middle c, c4.</summary>
    public static int Read(string name, SoundLine line)
    {
        string sign = name[1..^1];
        // "f#4" gives 5 + 1 + 12 * 5 = 66.
        return OfLetter(name[0]) is >= 0 and var tone && sign is "" or "#" or "b" && char.IsAsciiDigit(name[^1])
            ? OfLetter(name[0]) + OfSign(sign) + 12 * (name[^1] - '0' + 1)
            : throw line.Error($"\"{name}\" is no key.");
    }

    /// <summary>
    /// The place in the string is the number of half steps above c, so f gives 5.
    /// </summary>
    public static int OfLetter(char letter) => "c.d.ef.g.a.b".IndexOf(char.ToLowerInvariant(letter));

    public static int OfSign(string sign) => sign == "#" ? 1 : sign == "b" ? -1 : 0;
}

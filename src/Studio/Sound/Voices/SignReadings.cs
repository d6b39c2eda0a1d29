using System.Text;

namespace Solvira.Studio.Sound.Voices;

/// <summary>Knows how Chinese signs are read, in Japanese and in Chinese: the table readings.txt.</summary>
internal sealed class SignReadings
{
    private readonly Dictionary<string, string> _japanese = [], _chinese = [];
    private readonly int _longest;

    public SignReadings(string file)
    {
        foreach (SoundLine line in SoundLine.Read(file))
        {
            Dictionary<string, string> readings = line.Words[0] == "zh" ? _chinese : _japanese;
            foreach (string word in line.Words.Skip(1))
            {
                int signs = word.TakeWhile(letter => !char.IsAsciiLetter(letter) && !Kana.IsKana(letter)).Count();
                readings[word[..signs]] = word[signs..];
                _longest = Math.Max(_longest, signs);
            }
        }
    }

    /// <summary>Writes a line as it is spoken: kana, or Chinese syllables with the number of their tone. Unknown signs stay.</summary>
    public string Spell(string text, bool isChinese)
    {
        var readings = (isChinese ? _chinese : _japanese).GetAlternateLookup<ReadOnlySpan<char>>();
        var spelled = new StringBuilder();
        for (int at = 0; at < text.Length;)
        {
            int signs = text[at] < '\u3400' ? 0 : Math.Min(_longest, text.Length - at);
            string? reading = null;
            while (signs > 0 && !readings.TryGetValue(text.AsSpan(at, signs), out reading))
                signs--;
            if (reading == null)
            {
                spelled.Append(isChinese || at == 0 ? text[at] : Particle(text, at));
                at++;
                continue;
            }

            // Where signs follow kana, a Japanese word begins.
            if (!isChinese && at > 0 && Kana.IsKana(text[at - 1]))
                spelled.Append(' ');
            spelled.Append(reading);
            at += signs;
        }

        return spelled.ToString();
    }

    /// <summary>は and へ sound different where they are words of their own: behind a sign, or at the end of a word.</summary>
    private static char Particle(string text, int at)
    {
        bool isParticle = text[at - 1] >= '\u3400' || Kana.IsKana(text[at - 1]) && (at + 1 == text.Length || !Kana.IsKana(text[at + 1]));
        return isParticle ? text[at] switch { 'は' => 'わ', 'へ' => 'え', var letter => letter } : text[at];
    }
}

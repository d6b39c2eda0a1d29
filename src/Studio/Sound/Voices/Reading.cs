namespace Solvira.Studio.Sound.Voices;

/// <summary>
/// Splits a line into the syllables of its language. Every script keeps its own rhythm and melody: English leans on the
/// first syllable of a word, Japanese counts even beats, Korean rises with each phrase, Chinese has a tone on every sign.
/// </summary>
internal sealed class Reading
{
    private readonly List<Syllable> _syllables = [];
    private readonly string _text;
    private readonly bool _isChinese;

    private Reading(string text, bool isChinese) => (_text, _isChinese) = (text.ToLowerInvariant(), isChinese);

    /// <param name="text">Signs spelled out, as <see cref="SignReadings"/> does it.</param>
    /// <param name="isChinese">Whether signs are Chinese syllables, not Japanese words.</param>
    public static List<Syllable> Read(string text, bool isChinese)
    {
        var reading = new Reading(text, isChinese);
        for (int at = 0; at < reading._text.Length;)
            at += reading.ReadAt(at);
        if (reading._syllables.Count == 0)
            reading._syllables.Add(new(Script.Latin, 'm', "@m", 1.6)); // "…" is a hum.
        reading._syllables[^1] = reading._syllables[^1] with { EndsWord = true };
        return Accents.Set(reading._syllables);
    }

    /// <summary>Reads what begins at a letter and tells how many letters that takes.</summary>
    private int ReadAt(int at)
    {
        char letter = _text[at];
        if (Kana.IsKana(letter))
            return Kana.Read(_text, at, _syllables);
        if (_isChinese && Hanzi.Read(_text, at, _syllables) is var length and > 0)
            return length;
        if (char.IsAsciiLetterOrDigit(letter))
            return Latin.Read(_text, at, _syllables);
        if (Hangul.IsHangul(letter))
            _syllables.Add(Hangul.Read(letter));
        else if (letter is >= '\u3400' and <= '\u9fff')
            _syllables.AddRange(_isChinese ? [Hanzi.Guess(letter)] : Kana.Guess(letter));
        else if (_syllables.Count > 0)
            _syllables[^1] = Ended(_syllables[^1], letter);
        return 1;
    }

    /// <summary>After a syllable something follows that isn't spoken: a blank, or a mark at which one breathes.</summary>
    private static Syllable Ended(Syllable syllable, char letter)
    {
        char mark = letter switch
        {
            ',' or ';' or ':' or '、' or '，' or '；' or '：' or '—' or '–' => ',',
            '.' or '。' => '.',
            '!' or '！' => '!',
            '?' or '？' => '?',
            '…' => '~',
            _ => ' ',
        };
        return syllable with { EndsWord = true, Mark = syllable.Mark is ' ' or ',' && mark != ' ' ? mark : syllable.Mark };
    }
}

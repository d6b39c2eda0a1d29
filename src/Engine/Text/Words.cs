using System.Globalization;

namespace Solvira.Engine;

/// <summary>
/// Where words begin and end for the caret. Japanese and Chinese have no spaces between them: there a word is a
/// stretch of characters of one kind.
/// </summary>
internal static class Words
{
    private enum Kind
    {
        Space,
        Mark,
        Letter,
        Hiragana,
        Katakana,
        Chinese,
    }

    /// <summary>The beginning of the next word.</summary>
    public static int Next(string text, int place)
    {
        int next = Around(text, place).To;
        while (next < text.Length && KindOf(text[next]) == Kind.Space)
            next++;
        return next;
    }

    /// <summary>The beginning of this word, or of the one before when the place is there already.</summary>
    public static int Previous(string text, int place)
    {
        while (place > 0 && KindOf(text[place - 1]) == Kind.Space)
            place--;
        return place == 0 ? 0 : Around(text, place - 1).From;
    }

    /// <summary>The word at a place; at the text's end, the last one.</summary>
    public static (int From, int To) Around(string text, int place)
    {
        if (text.Length == 0)
            return (0, 0);
        int from = Math.Min(place, text.Length - 1), to = from;
        Kind kind = KindOf(text[from]);
        while (from > 0 && KindOf(text[from - 1]) == kind)
            from--;
        while (to < text.Length && KindOf(text[to]) == kind)
            to++;
        return (from, to);
    }

    private static Kind KindOf(char letter) => letter switch
    {
        >= '\u3040' and < '\u30A0' => Kind.Hiragana,
        >= '\u30A0' and < '\u3100' => Kind.Katakana,
        '々' or (>= '\u3400' and < '\uA000') or (>= '\uF900' and < '\uFB00') => Kind.Chinese,
        _ when char.IsWhiteSpace(letter) => Kind.Space,
        _ when char.IsLetterOrDigit(letter) || char.GetUnicodeCategory(letter) == UnicodeCategory.NonSpacingMark => Kind.Letter,
        _ => Kind.Mark,
    };
}

using System.Text;

namespace Solvira.Engine;

/// <summary>
/// Where a line may end. Words hold together, and so does Korean between its spaces; Japanese and Chinese break
/// between any two characters, but no line begins with what closes something or ends with what opens it.
/// </summary>
internal static class LineBreaks
{
    private const string NeverFirst =
        "♪、。，．・：；？！‼⁇⁈⁉」』）］｝〉》】〕〗〙〟’”»›‐‑–゠〜～ー々〻ゝゞヽヾ％‰℃°′″…‥" +
        "ぁぃぅぇぉっゃゅょゎゕゖァィゥェォッャュョヮヵヶㇰㇱㇲㇳㇴㇵㇶㇷㇸㇹㇺㇻㇼㇽㇾㇿ｡､｣･ｰ,.!?:;)]}%\"'\u00A0\u2060\u200B";

    private const string NeverLast = "「『（［｛〈《【〔〖〘〝‘“«‹([{\"'$￥￦＄£¥€₩#＃№\u00A0\u2060";

    private const string NeverApart = "—―…‥";

    private const string Numbers = "一二三四五六七八九十";

    /// <summary>They stand before a word and belong to it.</summary>
    private const string Polite = "おご";

    /// <summary>Between two Chinese characters they mostly make one word of them, such as 持ち主.</summary>
    private const string Joints = "いきぎしちびみり";

    /// <summary>Behind quoted words they say what these do in the sentence.</summary>
    private const string Particles = "がのをにはもとでや";

    /// <summary>Whether a line may begin with b when a stands before it.</summary>
    public static bool Between(Rune a, Rune b)
    {
        if (IsSpace(b))
            return false;
        if (IsSpace(a) || a.Value == 0x200B)
            return true;
        if (IsIn(NeverFirst, b) || IsIn(NeverLast, a) || (a == b && IsIn(NeverApart, a)))
            return false;
        if (a.Value is '-' or '/' or 0x2013 or 0x2014)
            return Rune.IsLetter(b);
        // A number keeps the word that says what it counts.
        if (Rune.IsDigit(a))
            return false;
        return (IsIdeographic(a) && !IsHangul(b)) || (IsIdeographic(b) && !IsHangul(a));
    }

    /// <summary>
    /// Whether a reader would take breath there. Japanese writes what ends a phrase in hiragana, and what begins the next
    /// one mostly in other signs; Chinese and Korean tell by their punctuation only.
    /// </summary>
    public static bool BetweenPhrases(ReadOnlySpan<char> before, Rune next, TextLanguage language)
    {
        Rune.DecodeLastFromUtf16(before, out Rune last, out _);
        if (IsSpace(last))
            return language != TextLanguage.Korean || (before.TrimEnd() is [.., char mark] && char.IsPunctuation(mark));
        if (IsHiragana(next))
            return Rune.IsPunctuation(last) && !(IsIn("」』", last) && IsIn(Particles, next));
        if (!IsHiragana(last))
            return Rune.IsPunctuation(last);
        return !IsIn(Polite, last) && !(IsIn(Joints, last) && IsChinese(next.Value) && before is [.., char first, _] && IsChinese(first));
    }

    /// <summary>Dots, brackets and the number of a point, with the comma or full stop after it, come before what a phrase says.</summary>
    public static bool OpensPhrase(Rune rune, bool opened) =>
        rune.Value == '…' || Rune.IsDigit(rune) || IsIn(Numbers, rune) || IsIn(NeverLast, rune) || (opened && (IsSpace(rune) || IsIn("、.", rune)));

    public static bool IsSpace(Rune rune) => rune.Value is ' ' or '\t' or 0x3000 or (>= 0x2000 and <= 0x2006) or (>= 0x2008 and <= 0x200A);

    public static bool IsHangul(Rune rune) =>
        rune.Value is (>= 0xAC00 and < 0xD7FC) or (>= 0x1100 and < 0x1200) or (>= 0x3131 and < 0x318F) or (>= 0xA960 and < 0xA980);

    /// <summary>Characters that stand for themselves: Chinese characters, kana, their punctuation, wide letters, emoji.</summary>
    private static bool IsIdeographic(Rune rune) =>
        rune.Value is (>= 0x2E80 and < 0xA4D0) or (>= 0xF900 and < 0xFB00) or (>= 0xFE30 and < 0xFE50) or (>= 0xFF00 and < 0xFFF0)
            or (>= 0x1F000 and < 0x1FB00) or (>= 0x20000 and < 0x3FFFF)
        && !IsHangul(rune);

    private static bool IsHiragana(Rune rune) => rune.Value is >= 0x3041 and < 0x30A0;

    private static bool IsChinese(int character) => character is >= 0x3400 and < 0xA000;

    private static bool IsIn(string set, Rune rune) => rune.IsBmp && set.Contains((char)rune.Value);
}

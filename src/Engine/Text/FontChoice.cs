using System.Buffers;
using System.Collections.Concurrent;
using System.Globalization;
using System.Text;

namespace Solvira.Engine;

/// <summary>Finds the font for every character of a text.</summary>
internal static class FontChoice
{
    private const int ChineseCharacter = '中';

    private static readonly SearchValues<char> EmojiMarks = SearchValues.Create("\uFE0F\u20E3\u200D");
    private static readonly ConcurrentDictionary<string, Font> Installed = new();

    [ThreadStatic]
    private static Dictionary<(Font Main, TextLanguage Language, int Letter), Font>? _known;

    [ThreadStatic]
    private static int _knownSince;

    /// <summary>
    /// The font of a character, or null for what belongs to its neighbours: spaces and punctuation, which would
    /// look strange in another font than the word they stand beside.
    /// </summary>
    public static Font? For(ReadOnlySpan<char> character, Font main, TextLanguage language)
    {
        Rune.DecodeFromUtf16(character, out Rune letter, out int length);
        if (letter.Value is >= 0x1F000 and < 0x1FB00 || character.ContainsAny(EmojiMarks))
            return Known(Font.Emoji, language, letter.Value);
        if (length < character.Length)
            return WithMarks(Composed(character), main, language);
        return BelongsToNeighbour(letter) ? null : Known(main, language, letter.Value);
    }

    /// <summary>The font of punctuation: its neighbour's, if that has it.</summary>
    public static Font Beside(Font? neighbour, ReadOnlySpan<char> character, Font main, TextLanguage language)
    {
        Rune.DecodeFromUtf16(character, out Rune letter, out _);
        // Dots, dashes and quotes are as wide as a character in Japanese and Chinese, also beside a Latin word.
        if (letter.Value >= 0x2010 && language.HasWidePunctuation)
            neighbour = Known(main, language, ChineseCharacter);
        return neighbour is { IsEmoji: false } && neighbour.Has(letter.Value) ? neighbour : Known(main, language, letter.Value);
    }

    /// <summary>Opening brackets and quotes belong to the word that follows them.</summary>
    public static bool BelongsToNext(char letter) =>
        char.GetUnicodeCategory(letter) is UnicodeCategory.OpenPunctuation or UnicodeCategory.InitialQuotePunctuation;

    /// <summary>A letter and its marks come from one font, or the marks would not find their place.</summary>
    private static Font WithMarks(string character, Font main, TextLanguage language)
    {
        IEnumerable<Font> likely = character.EnumerateRunes().Select(part => Known(main, language, part.Value));
        return likely.Concat(Chain(main, language)).FirstOrDefault(font => character.EnumerateRunes().All(part => font.Has(part.Value))) ?? likely.First();
    }

    private static string Composed(ReadOnlySpan<char> character)
    {
        // Half a surrogate pair, as in a message that was cut, cannot be normalised; its replacement can.
        return string.Concat(character.ToString().EnumerateRunes()).Normalize();
    }

    private static bool BelongsToNeighbour(Rune letter) =>
        Rune.IsWhiteSpace(letter) || Rune.IsPunctuation(letter) || Rune.IsControl(letter) || Rune.GetUnicodeCategory(letter) == UnicodeCategory.Format;

    private static Font Known(Font main, TextLanguage language, int letter)
    {
        if (_known == null || _knownSince != Font.Changes)
            (_known, _knownSince) = ([], Font.Changes);
        if (!_known.TryGetValue((main, language, letter), out Font? font))
            _known[(main, language, letter)] = font = Find(main, LanguageOf(letter) ?? language, letter);
        return font;
    }

    /// <summary>Some letters belong to one language wherever they stand.</summary>
    private static TextLanguage? LanguageOf(int letter) => letter switch
    {
        _ when LineBreaks.IsHangul(new Rune(letter)) => TextLanguage.Korean,
        >= 0x3040 and < 0x3100 => TextLanguage.Japanese,
        _ => null,
    };

    private static Font Find(Font main, TextLanguage language, int letter) =>
        Chain(main, language).FirstOrDefault(font => font.Has(letter)) ?? FindInstalled(language, letter) ?? main;

    private static IEnumerable<Font> Chain(Font main, TextLanguage language)
    {
        Font[] chain = [main, .. main.Fallbacks];
        return chain.Where(font => font.IsMadeFor(language)).Concat(chain);
    }

    private static Font? FindInstalled(TextLanguage language, int letter)
    {
        using SKTypeface? typeface = SKFontManager.Default.MatchCharacter(null, [language.Code], letter);
        return typeface == null ? null : Installed.GetOrAdd(typeface.FamilyName, name => new Font(name));
    }
}

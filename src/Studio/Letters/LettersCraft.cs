/*
 * Lists font files as products, each with a key, a text naming its ingredients and a function that
 * writes its bytes. For each language two sets of letters are worked out: those the program's
 * texts use, and a wider one with common characters from a legacy code page. Cut and whole fonts
 * alike go through one lookup of the installed typeface, and the bytes are produced only when the
 * stored function runs.
 */
using System.Text;

namespace Solvira.Studio.Letters;

/// <summary>
/// Fonts for devices that have none for a language, cut out of those that are installed here: what the texts need comes
/// with the program, what people may write to each other is downloaded.
/// </summary>
internal static class LettersCraft
{
    private const int Bold = 700;

    private static readonly string[] Craft = ["Letters"];

    /// <summary>Each language with its typefaces, its name in texts, and the code page whose first characters every reader knows.</summary>
    private static readonly (string Region, string Text, int CodePage, int First, int Last)[] Languages =
        [("JP", "ja", 932, 0x889F, 0x9872), ("KR", "ko", 949, 0xB0A1, 0xC8FE), ("SC", "cn", 936, 0xB0A1, 0xD7F9), ("TC", "tw", 950, 0xA440, 0xC67E)];

    /// <summary>Latin, Greek and Cyrillic letters, currencies, arrows, marks.</summary>
    private static readonly int[] Western = [.. Range(0x20, 0x17F), .. Range(0x370, 0x45F), .. Range(0x2010, 0x2044), .. Range(0x20A0, 0x20BF),
        .. Range(0x2190, 0x2199), .. Range(0x25A0, 0x2606)];

    public static IEnumerable<Product> Products(string sources)
    {
        // Without this provider .NET doesn't know code pages such as 932, and CommonIn would
        // throw. The fonts of the languages are worked out lazily, so this has run by then.
        Encoding.RegisterProvider(CodePagesEncodingProvider.Instance);
        // Files are joined with nothing between them, so a last line without a line break runs
        // into the next file; the fixed order keeps the result the same on each run.
        string texts = string.Concat(Directory.EnumerateFiles(Path.Combine(sources, "text"), "*.txt")
            .Concat(Directory.EnumerateFiles(Path.Combine(sources, "story", "scenes"))).Order(StringComparer.Ordinal).Select(File.ReadAllText));
        return Languages.SelectMany(language => Fonts(language, texts)).Concat(
        [
            Whole("Cabin", 500), Whole("Cabin", 700), Whole("Averia Serif GWF", 400), Whole("Averia Serif GWF", 700),
            Font("NotoSans-Bold UI", "Noto Sans CJK JP", Western), Font("NotoSans-Bold SDF", "Noto Sans CJK JP", Western),
            Font("NotoSerif-Bold SDF", "Noto Serif CJK JP", Western),
            Font("NotoSans-Bold Fallback-Dynamic", "Noto Sans CJK JP", Western), Font("NotoSerif-Bold Fallback-Dynamic", "Noto Serif CJK JP", Western),
        ]);
    }

    private static IEnumerable<Product> Fonts((string Region, string Text, int CodePage, int First, int Last) language, string texts)
    {
        string sans = $"Noto Sans CJK {language.Region}", serif = $"Noto Serif CJK {language.Region}";
        // A line counts for the language whose name and a space begin it, as in "ja ...", while
        // one that begins with a space counts for all four. Sorting keeps the ingredients text
        // stable.
        int[] used = [.. Western, .. texts.Split('\n').Where(line => line.StartsWith(language.Text + " ", StringComparison.Ordinal) || line.StartsWith(' '))
            .SelectMany(line => line.EnumerateRunes()).Select(rune => rune.Value).Distinct().Order()];
        int[] known = [.. used, .. Range(0x3000, 0x30FF), .. Range(0xFF01, 0xFF5E), .. CommonIn(language.CodePage, language.First, language.Last)];
        yield return Font($"Title/letters-{language.Text}", sans, used, 400);
        yield return Font($"NotoSans{language.Region}-Bold UI", sans, used);
        yield return Font($"NotoSans{language.Region}-Bold SDF_1", sans, known);
        yield return Font($"NotoSerif{language.Region}-Bold SDF", serif, used);
    }

    private static Product Font(string key, string family, int[] letters, int weight = Bold) =>
        Cut(key, family, weight, ' ' + string.Join(' ', letters), source => FontFile.Write(source, letters));

    /// <summary>The letters of the game's own look. Their authors reserve these names for the fonts as they are.</summary>
    private static Product Whole(string family, int weight) => Cut($"Title/{family} {weight}", family, weight, "", ContentOf);

    /// <summary>
    /// The text holds all that is asked for, such as "Noto Sans CJK JP 400 32 33 ...", so other
    /// letters give another text. The function may run only if CanBeMade is true, as source is null
    /// otherwise.
    /// </summary>
    private static Product Cut(string key, string family, int weight, string letters, Func<SKTypeface, byte[]> write)
    {
        SKTypeface? source = Find(family, weight);
        return new(key, $"{family} {weight}{letters}", Craft, () => write(source!)) { CanBeMade = source != null };
    }

    private static byte[] ContentOf(SKTypeface typeface)
    {
        using SKStreamAsset file = typeface.OpenStream();
        byte[] content = new byte[file.Length];
        return file.Read(content, content.Length) == content.Length ? content : throw new IOException($"{typeface.FamilyName} can't be read.");
    }

    private static SKTypeface? Find(string family, int weight)
    {
        using var style = new SKFontStyle(weight, (int)SKFontStyleWidth.Normal, SKFontStyleSlant.Upright);
        SKTypeface? typeface = SKFontManager.Default.MatchFamily(family, style);
        // The font manager may answer with a substitute, so the family name must match exactly.
        // The weight isn't checked.
        return typeface?.FamilyName == family ? typeface : null;
    }

    private static IEnumerable<int> Range(int first, int last) => Enumerable.Range(first, last - first + 1);

    private static IEnumerable<int> CommonIn(int codePage, int first, int last)
    {
        // Undefined codes decode to an empty string, which the length test in the next statement
        // drops.
        Encoding encoding = Encoding.GetEncoding(codePage, EncoderFallback.ReplacementFallback, new DecoderReplacementFallback(""));
        // The high byte goes first: 0x889F becomes 0x88, 0x9F and, in code page 932, U+4E9C.
        // Second bytes below 0x40 don't occur in these code pages.
        return Range(first, last).Where(code => (code & 0xFF) >= 0x40).Select(code => encoding.GetString([(byte)(code >> 8), (byte)code]))
            .Where(text => text.Length == 1 && text[0] > 0x2000).Select(text => (int)text[0]);
    }
}

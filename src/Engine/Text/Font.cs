using System.Collections.Concurrent;

namespace Solvira.Engine;

/// <summary>
/// A family of letters, and the fonts that are asked in turn for letters that it lacks. A family that is not
/// installed is passed over quietly; the system's own fonts come last.
/// </summary>
public sealed class Font
{
    private static readonly ConcurrentDictionary<(string Family, int Weight, bool Italic), SKTypeface?> Installed = new();

    private static readonly ConcurrentDictionary<(string Family, int Weight), SKTypeface> Brought = new();

    private static int _changes;

    private readonly SKTypeface? _loaded;

    public Font(string name, params IEnumerable<Font> fallbacks)
    {
        Name = name;
        Fallbacks = [.. fallbacks];
    }

    /// <param name="name">What the game calls the font.</param>
    /// <param name="file">The content of a font file.</param>
    public Font(string name, ReadOnlySpan<byte> file) : this(name, SKData.CreateCopy(file))
    {
    }

    /// <param name="name">What the game calls the font.</param>
    /// <param name="content">A font file that stays within reach: fonts of Asian languages are too large to copy.</param>
    internal Font(string name, SKData content) : this(name) =>
        _loaded = SKTypeface.FromData(content) ?? throw new InvalidDataException($"The bytes of {name} are no font.");

    /// <summary>Has the letters of all five languages, each in the form that its readers expect.</summary>
    public static Font Default { get; } = new("Noto Sans CJK JP");

    internal static Font Emoji { get; } = new("Noto Color Emoji", new Font("Segoe UI Emoji"), new Font("Apple Color Emoji"));

    /// <summary>Has a font file that came with the game stand in for a family where that isn't installed.</summary>
    public static void Bring(string family, int weight, byte[] file)
    {
        Brought[(family, weight)] = SKTypeface.FromData(SKData.CreateCopy(file)) ?? throw new InvalidDataException($"The bytes of {family} are no font.");
        Installed.Clear();
        Interlocked.Increment(ref _changes);
    }

    /// <summary>The family's name, or what the game calls a downloaded font.</summary>
    public string Name { get; }

    /// <summary>Asked in this order. Texts that were laid out before a change keep their letters until they change too.</summary>
    public IReadOnlyList<Font> Fallbacks
    {
        get;
        set
        {
            field = value;
            Interlocked.Increment(ref _changes);
        }
    }

    /// <summary>Languages that this font was made for: it goes before the others there, and after them elsewhere. Empty: all.</summary>
    public IReadOnlyList<TextLanguage> Languages
    {
        get;
        set
        {
            field = value;
            Interlocked.Increment(ref _changes);
        }
    } = [];

    /// <summary>How strong a text is that is not bold, from 100 to 900.</summary>
    public int Weight { get; init; } = 400;

    /// <summary>Letters of some families look larger than their neighbours at the same size; this evens them out.</summary>
    public float Scale { get; init; } = 1;

    public override string ToString() => Name;

    /// <summary>Counts changes of fallbacks, so that choices made before can be dropped.</summary>
    internal static int Changes => Volatile.Read(ref _changes);

    /// <summary>The spaces and marks of emoji fonts are far too wide to stand between words.</summary>
    internal bool IsEmoji => Name.EndsWith("Emoji");

    internal bool IsMadeFor(TextLanguage language) => Languages.Count == 0 || Languages.Contains(language);

    internal bool Has(int letter) => Typeface(false, false) != null && FontFace.Of(this, false, false).Has(letter);

    internal SKTypeface? Typeface(bool bold, bool italic) =>
        _loaded ?? Installed.GetOrAdd((Name, bold ? Math.Max(700, Weight) : Weight, italic), Find);

    /// <summary>For letters that no font has, so that they show at least as boxes.</summary>
    internal static SKTypeface FindAny() => SKFontManager.Default.MatchCharacter('A') ?? Brought.Values.FirstOrDefault()
        ?? throw new FileNotFoundException("Not a single font is installed.");

    private static SKTypeface? Find((string Family, int Weight, bool Italic) wanted)
    {
        using var style = new SKFontStyle(wanted.Weight, (int)SKFontStyleWidth.Normal, wanted.Italic ? SKFontStyleSlant.Italic : SKFontStyleSlant.Upright);
        return SKFontManager.Default.MatchFamily(wanted.Family, style) ?? Brought.Where(font => font.Key.Family == wanted.Family)
            .OrderBy(font => Math.Abs(font.Key.Weight - wanted.Weight)).Select(font => font.Value).FirstOrDefault();
    }
}

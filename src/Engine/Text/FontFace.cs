using HarfBuzzSharp;
using SkiaSharp.HarfBuzz;
using Buffer = HarfBuzzSharp.Buffer;

namespace Solvira.Engine;

/// <summary>Shaped text at size 1.</summary>
/// <param name="Characters">Where in the text each glyph comes from.</param>
/// <param name="Pens">Where the pen stood before each glyph, and behind the last one.</param>
/// <param name="Offsets">How far each glyph lies from the pen; marks sit above their letter.</param>
internal sealed record GlyphRun(ushort[] Glyphs, int[] Characters, float[] Pens, SKPoint[] Offsets);

/// <summary>One weight of a font, ready to shape and draw, with the texts that it has shaped lately.</summary>
internal sealed class FontFace
{
    private const int Remembered = 4096;
    private const float SlantOfUpright = -.2f;

    private static readonly Language[] Languages = [.. Enum.GetValues<TextLanguage>().Select(language => new Language(language.Code))];

    // A letter must be able to appear, take a colour and hold the caret by itself.
    private static readonly Feature[] NoLigatures = [new(new Tag('l', 'i', 'g', 'a'), 0), new(new Tag('c', 'l', 'i', 'g'), 0)];
    private static readonly Tag HalfWidth = new('h', 'a', 'l', 't');

    [ThreadStatic]
    private static Dictionary<(Font Font, bool Bold, bool Italic), FontFace>? _faces;

    private readonly HarfBuzzSharp.Font _shaper;
    private readonly SKFont _font;
    private readonly float _unit;
    private readonly Buffer _buffer = new();
    private readonly Dictionary<string, GlyphRun>[] _shaped = [.. Languages.Select(_ => new Dictionary<string, GlyphRun>())];

    private FontFace(Font font, bool bold, bool italic)
    {
        Scale = font.Scale;
        SKTypeface typeface = font.Typeface(bold, italic) ?? Font.FindAny();
        using Blob blob = typeface.OpenStream(out int index).ToHarfBuzzBlob();
        using var face = new Face(blob, index) { UnitsPerEm = typeface.UnitsPerEm };
        _shaper = new HarfBuzzSharp.Font(face);
        _shaper.SetScale(face.UnitsPerEm, face.UnitsPerEm);
        _shaper.SetFunctionsOpenType();
        _unit = 1f / face.UnitsPerEm;
        _font = new SKFont(typeface)
        {
            Subpixel = true,
            Hinting = SKFontHinting.None,
            Edging = SKFontEdging.Antialias,
            Embolden = bold && typeface.FontWeight < 600,
            SkewX = italic && !typeface.IsItalic ? SlantOfUpright : 0,
        };
    }

    /// <summary>How much larger than the text's size its letters are drawn.</summary>
    public float Scale { get; }

    public static FontFace Of(Font font, bool bold, bool italic)
    {
        _faces ??= [];
        if (!_faces.TryGetValue((font, bold, italic), out FontFace? face))
            _faces[(font, bold, italic)] = face = new FontFace(font, bold, italic);
        return face;
    }

    public bool Has(int letter) => _font.ContainsGlyph(letter);

    /// <summary>The font at a size. It is good until the next call.</summary>
    public SKFont At(float size)
    {
        _font.Size = size * Scale;
        return _font;
    }

    public GlyphRun Shape(ReadOnlySpan<char> text, TextLanguage language)
    {
        Dictionary<string, GlyphRun> shaped = _shaped[(int)language];
        if (shaped.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(text, out GlyphRun? run))
            return run;
        if (shaped.Count >= Remembered)
            shaped.Clear();
        return shaped[text.ToString()] = ShapeNew(text, language);
    }

    private static Feature[] FeaturesOf(ReadOnlySpan<char> text, TextLanguage language)
    {
        // Traditional Chinese sets its marks in the middle: there is no empty half.
        if (language is not (TextLanguage.Japanese or TextLanguage.SimplifiedChinese))
            return NoLigatures;
        List<Feature>? features = null;
        for (int i = 1; i < text.Length; i++)
        {
            if (WidePunctuation.Narrowed(text[i - 1], text[i]) is { } narrowed)
                (features ??= [.. NoLigatures]).Add(new Feature(HalfWidth, 1, (uint)(i - 1 + narrowed), (uint)(i + narrowed)));
        }

        return features?.ToArray() ?? NoLigatures;
    }

    private GlyphRun ShapeNew(ReadOnlySpan<char> text, TextLanguage language)
    {
        _buffer.ClearContents();
        _buffer.AddUtf16(text);
        _buffer.GuessSegmentProperties();
        _buffer.Direction = Direction.LeftToRight;
        // Some systems type Hangul in parts; only its own script puts them together.
        if (text.ContainsAnyInRange('\u1100', '\u11FF'))
            _buffer.Script = Script.Hangul;
        _buffer.Language = Languages[(int)language];
        _shaper.Shape(_buffer, FeaturesOf(text, language));

        ReadOnlySpan<GlyphInfo> infos = _buffer.GetGlyphInfoSpan();
        ReadOnlySpan<GlyphPosition> positions = _buffer.GetGlyphPositionSpan();
        var glyphs = new ushort[infos.Length];
        var characters = new int[infos.Length];
        var pens = new float[infos.Length + 1];
        var offsets = new SKPoint[infos.Length];
        for (int i = 0; i < glyphs.Length; i++)
        {
            glyphs[i] = (ushort)infos[i].Codepoint;
            characters[i] = (int)infos[i].Cluster;
            offsets[i] = new(positions[i].XOffset * _unit, -positions[i].YOffset * _unit);
            pens[i + 1] = pens[i] + positions[i].XAdvance * _unit;
        }

        return new GlyphRun(glyphs, characters, pens, offsets);
    }
}

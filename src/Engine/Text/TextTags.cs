using System.Collections.Concurrent;
using System.Globalization;
using System.Text;

namespace Solvira.Engine;

/// <summary>What tags change about a stretch of text.</summary>
internal readonly record struct TextFormat(
    float Size,
    float Spacing,
    bool Bold = false,
    bool Italic = false,
    bool Underlined = false,
    bool Struck = false,
    SKColor? Color = null,
    TextAlign? Align = null,
    Sprite? Picture = null);

/// <summary>A stretch of text that answers a tap with its id. Characters are counted as a reader counts them.</summary>
public readonly record struct TextLink(string Id, int First, int Count);

/// <summary>
/// Reads tags: <c>b</c>, <c>i</c>, <c>u</c>, <c>s</c>, <c>color=#RRGGBB</c>, <c>size=40</c> or <c>size=120%</c>,
/// <c>cspace=2</c>, <c>align=center</c>, <c>link=id</c>, each closed by its name after a slash, and <c>br</c> and
/// <c>picture=name</c>, which stand alone. A written <c>\n</c> breaks the line, as text tables have it. Everything
/// else is text.
/// </summary>
public sealed class TextTags
{
    private const char PictureMark = '\uFFFC';
    private const char Joiner = '\u2060';

    private readonly TextStyle _style;
    private readonly StringBuilder _text = new();
    private readonly List<(string Name, string Value, int Start)> _open = [];
    private TextFormat _format;

    private TextTags(TextStyle style)
    {
        _style = style;
        _format = Plain(style);
        Formats.Add((0, _format));
    }

    /// <summary>The pictures that <c>picture</c> can name.</summary>
    public static ConcurrentDictionary<string, Sprite> Pictures { get; } = new();

    internal string Text => _text.ToString();

    /// <summary>Where a format begins in the text, in order.</summary>
    internal List<(int Start, TextFormat Format)> Formats { get; } = [];

    internal List<(string Id, int Start, int End)> Links { get; } = [];

    /// <summary>Makes words from a player or the server safe to stand in a text with tags: they show as they were written.</summary>
    public static string Escape(string text) => text.Replace("<", $"<{Joiner}").Replace("\\", $"\\{Joiner}");

    internal static TextFormat Plain(TextStyle style) => new(style.Size, style.Spacing, style.Bold, style.Italic);

    internal static TextTags Read(string source, TextStyle style)
    {
        var tags = new TextTags(style);
        for (int i = 0; i < source.Length; i++)
        {
            if (source[i] is '<' or '\\' && tags.Take(source, ref i))
                continue;
            tags._text.Append(source[i]);
        }

        while (tags._open.Count > 0)
            tags.Close(tags._open.Count - 1);
        return tags;
    }

    /// <summary>Reads the tag or the written line break at i and leaves i on its last character. False: it is text.</summary>
    private bool Take(string source, ref int i)
    {
        char next = i + 1 < source.Length ? source[i + 1] : '\0';
        if (next == Joiner)
        {
            _text.Append(source[i++]);
            return true;
        }

        if (source[i] == '\\')
            return TakeWritten(next, ref i);
        int end = source.IndexOf('>', i);
        if (end < 0)
            return false;
        ReadOnlySpan<char> tag = source.AsSpan(i + 1, end - i - 1);
        if (!(tag.StartsWith('/') ? TakeClosing(tag[1..]) : TakeOpening(tag)))
            return false;
        i = end;
        return true;
    }

    private bool TakeWritten(char letter, ref int i)
    {
        if (letter is not ('n' or 't' or 'r'))
            return false;
        if (letter != 'r')
            _text.Append(letter == 'n' ? '\n' : '\t');
        i++;
        return true;
    }

    private bool TakeOpening(ReadOnlySpan<char> tag)
    {
        int equals = tag.IndexOf('=');
        string name = (equals < 0 ? tag : tag[..equals]).ToString().ToLowerInvariant();
        string value = equals < 0 ? "" : tag[(equals + 1)..].Trim('"').ToString();
        if (name == "br")
        {
            _text.Append('\n');
            return true;
        }

        if (name == "picture")
            return TakePicture(value);
        if (name != "link" && Apply(_format, name, value) == null)
            return false;
        _open.Add((name, value, _text.Length));
        Refresh();
        return true;
    }

    private bool TakePicture(string name)
    {
        if (!Pictures.TryGetValue(name, out Sprite? picture))
            return false;
        Formats.Add((_text.Length, _format with { Picture = picture }));
        _text.Append(PictureMark);
        Formats.Add((_text.Length, _format));
        return true;
    }

    private bool TakeClosing(ReadOnlySpan<char> tag)
    {
        string name = tag.ToString().ToLowerInvariant();
        int last = _open.FindLastIndex(open => open.Name == name);
        if (last < 0)
            return false;
        Close(last);
        return true;
    }

    private void Close(int index)
    {
        (string name, string value, int start) = _open[index];
        if (name == "link")
            Links.Add((value, start, _text.Length));
        _open.RemoveAt(index);
        Refresh();
    }

    /// <summary>The format follows from the tags that are open, so that they may be closed in any order.</summary>
    private void Refresh()
    {
        TextFormat format = Plain(_style);
        foreach ((string name, string value, _) in _open)
            format = Apply(format, name, value) ?? format;
        if (format == _format)
            return;
        _format = format;
        Formats.Add((_text.Length, format));
    }

    private TextFormat? Apply(TextFormat format, string name, string value) => name switch
    {
        "b" => format with { Bold = true },
        "i" => format with { Italic = true },
        "u" => format with { Underlined = true },
        "s" => format with { Struck = true },
        "color" => ReadColor(value) is { } color ? format with { Color = color } : null,
        "size" => ReadSize(value) is { } size ? format with { Size = size } : null,
        "cspace" => ReadNumber(value) is { } spacing ? format with { Spacing = spacing } : null,
        "align" => Enum.TryParse(value, true, out TextAlign align) ? format with { Align = align } : null,
        _ => null,
    };

    private float? ReadSize(string value)
    {
        float? size = value.EndsWith('%') ? ReadNumber(value[..^1]) * _style.Size / 100 : ReadNumber(value);
        return size > 0 ? size : null;
    }

    private static float? ReadNumber(string value) =>
        float.TryParse(value, CultureInfo.InvariantCulture, out float number) && float.IsFinite(number) ? number : null;

    private static SKColor? ReadColor(string value)
    {
        if (value is ['#', _, _, _, _, _, _, ..] && uint.TryParse(value.AsSpan(1), NumberStyles.HexNumber, null, out uint code))
        {
            if (value.Length == 7)
                code = code << 8 | 0xFF;
            if (value.Length is 7 or 9)
                return new SKColor((byte)(code >> 24), (byte)(code >> 16), (byte)(code >> 8), (byte)code);
        }

        return value.ToLowerInvariant() switch
        {
            "black" => SKColors.Black,
            "white" => SKColors.White,
            "grey" or "gray" => SKColors.Gray,
            "red" => SKColors.Red,
            "green" => SKColors.Green,
            "blue" => SKColors.Blue,
            "yellow" => SKColors.Yellow,
            "orange" => SKColors.Orange,
            "purple" => SKColors.Purple,
            _ => null,
        };
    }
}

using System.Globalization;
using System.Text;

namespace Solvira.Studio.Painting;

/// <summary>
/// A drawing written as text; content/README.md shows the language. Clothes, hair and all items are sketches, so that a
/// new one needs no code.
/// </summary>
/// <param name="Traits">What stands behind the name, for those who use the drawing.</param>
/// <param name="Text">All of it as it is written.</param>
internal sealed record Sketch(string Name, IReadOnlyDictionary<string, string> Traits, IReadOnlyList<SketchLine> Lines, StringBuilder Text);

/// <summary>One line of a drawing: what to paint, in which colour, and what ends at its edge.</summary>
internal sealed record SketchLine(string Verb, string Color, float[] Numbers, IReadOnlyDictionary<string, string> Options, MeasuredPoint[][] Shapes)
{
    /// <summary>Asks for a drawing as it is.</summary>
    public static readonly SketchLine Plain = new("", "", [], new Dictionary<string, string>(), []) { Source = "" };

    private readonly List<SketchLine> _inside = [];

    public IReadOnlyList<SketchLine> Inside => _inside;

    /// <summary>Where the line stands, for messages.</summary>
    public required string Source { get; init; }

    public float Number(int index, float otherwise) => index < Numbers.Length ? Numbers[index] : otherwise;

    public float Option(string name, float otherwise) => Options.TryGetValue(name, out string? text) ? float.Parse(text, CultureInfo.InvariantCulture) : otherwise;

    public SKPoint Option(string name) => Options.TryGetValue(name, out string? text) ? MeasuredPoint.Read(text)[0].Place : default;

    internal void Add(SketchLine line) => _inside.Add(line);
}

/// <summary>All drawings of a file.</summary>
internal static class SketchBook
{
    /// <summary>Reads drawings. A name begins at the edge, its lines are indented; deeper lines are painted inside the one above.</summary>
    public static IEnumerable<Sketch> Read(string file)
    {
        var texts = new Dictionary<string, string>();
        Sketch? sketch = null;
        List<SketchLine> top = [];
        Stack<(int Indent, SketchLine Line)> open = [];
        int number = 0;
        foreach (string raw in File.ReadLines(file))
        {
            number++;
            string text = raw.Split("//")[0].TrimEnd();
            if (text.Length == 0)
                continue;
            if (text.StartsWith('$'))
            {
                string[] pair = text.Split(' ', 2);
                texts[pair[0]] = pair[1];
                continue;
            }

            foreach (var (name, value) in texts)
                text = text.Replace(name, value);
            string source = $"{Path.GetFileName(file)}({number})";
            int indent = text.Length - text.TrimStart().Length;
            if (indent == 0)
            {
                if (sketch != null)
                    yield return sketch;
                open.Clear();
                top = [];
                string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
                sketch = new(words[0], Pairs(words.Skip(1), source), top, new(text));
                continue;
            }

            sketch!.Text.Append('\n').Append(text);
            SketchLine line = Line(text.Trim(), source);
            while (open.TryPeek(out var above) && above.Indent >= indent)
                open.Pop();
            if (open.TryPeek(out var outer))
                outer.Line.Add(line);
            else
                top.Add(line);
            open.Push((indent, line));
        }

        if (sketch != null)
            yield return sketch;
    }

    private static SketchLine Line(string text, string source)
    {
        int colon = text.IndexOf(':');
        string[] words = (colon < 0 ? text : text[..colon]).Split(' ', StringSplitOptions.RemoveEmptyEntries);
        string[] settings = words[1..];
        string color = settings.Length > 0 && !settings[0].Contains('=') ? settings[0] : "";
        if (color != "")
            settings = settings[1..];
        try
        {
            float[] numbers = [.. settings.Where(word => !word.Contains('=')).Select(word => float.Parse(word, CultureInfo.InvariantCulture))];
            MeasuredPoint[][] shapes = colon < 0 ? [] : [.. text[(colon + 1)..].Split(';').Select(MeasuredPoint.Read)];
            return new(words[0], color, numbers, Pairs(settings.Where(word => word.Contains('=')), source), shapes) { Source = source };
        }
        catch (FormatException error)
        {
            throw new FormatException($"{source}: {error.Message}", error);
        }
    }

    private static Dictionary<string, string> Pairs(IEnumerable<string> words, string source)
    {
        var pairs = new Dictionary<string, string>();
        foreach (string word in words)
        {
            int equals = word.IndexOf('=');
            if (equals < 1)
                throw new FormatException($"{source}: \"{word}\" should be written name=value.");
            pairs[word[..equals]] = word[(equals + 1)..];
        }

        return pairs;
    }
}

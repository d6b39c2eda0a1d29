/*
 * Splits a line of a recipe into plain words and named settings, and remembers which settings
 * nobody has read. Readers ask for what they know through Word, Number, Move or Table and then
 * call End, which throws if a setting is left over. Errors name the file and the line.
 */
using System.Globalization;

namespace Solvira.Studio.Sound;

/// <summary>One line of a sound's recipe: "word word name=value name=value".</summary>
internal sealed class SoundLine
{
    private readonly string _file;
    private readonly int _number;
    private readonly Dictionary<string, string> _settings = [];
    /// <summary>
    /// Starts with all names and loses one whenever Word is asked for it.
    /// </summary>
    private readonly HashSet<string> _unread = [];

    public SoundLine(string file, int number, string text, bool isInner = false)
    {
        (_file, _number, Text, IsInner) = (file, number, text, isInner);
        foreach (string word in text.Split([' ', '\t'], StringSplitOptions.RemoveEmptyEntries))
        {
            // The first sign splits, so "a=b=c" is the setting a with "b=c". A word that begins
            // with "=" has no name and stays a word.
            int equals = word.IndexOf('=');
            if (equals <= 0)
                Words.Add(word);
            else if (!_settings.TryAdd(word[..equals], word[(equals + 1)..]))
                throw Error($"\"{word[..equals]}\" is given twice.");
        }

        _unread.UnionWith(_settings.Keys);
    }

    public string Text { get; }

    /// <summary>Whether it belongs to the line before.</summary>
    public bool IsInner { get; }

    public List<string> Words { get; } = [];

    /// <summary>The lines of a file without comments.</summary>
    public static IEnumerable<SoundLine> Read(string path)
    {
        int number = 0;
        foreach (string raw in File.ReadLines(path))
        {
            // Counted before empty lines are skipped, so that errors show the number an editor
            // shows.
            number++;
            // Only the end is trimmed here, because white space at the start marks an inner line.
            string text = raw.Split("//")[0].TrimEnd();
            if (text.Length > 0)
                yield return new(Path.GetFileName(path), number, text.Trim(), char.IsWhiteSpace(text[0]));
        }
    }

    /// <summary>
    /// Returns the exception instead of throwing it, so that callers can write "throw" inside an
    /// expression.
    /// </summary>
    public FormatException Error(string what) => new($"{_file}({_number}): {what}");

    /// <summary>The same place in the file with another text.</summary>
    public SoundLine With(string text) => new(_file, _number, text);

    /// <summary>
    /// Does not count as reading: a setting that is only looked for here still fails in End.
    /// </summary>
    public bool Has(string name) => _settings.ContainsKey(name);

    public string Word(string name, string otherwise)
    {
        _unread.Remove(name);
        return _settings.GetValueOrDefault(name, otherwise);
    }

    public double Number(string name, double otherwise) => Has(name) ? Parse(name, Word(name, "")) : otherwise;

    /// <summary>"a>b" moves from a to b; one number stays.</summary>
    public (double From, double To) Move(string name, double otherwise)
    {
        if (!Has(name))
            return (otherwise, otherwise);
        // "200>50" gives 200 and 50; with "200" the first and last piece are the same.
        string[] ends = Word(name, "").Split('>');
        return (Parse(name, ends[0]), Parse(name, ends[^1]));
    }

    /// <summary>"1:2:3,4:5:6"</summary>
    public double[][] Table(string name, string otherwise)
    {
        string text = Word(name, otherwise);
        // Rows stand between commas and numbers between colons, so the example gives two rows of
        // three.
        return text.Length == 0 ? [] : [.. text.Split(',').Select(row => row.Split(':').Select(number => Parse(name, number)).ToArray())];
    }

    /// <summary>A setting that nobody asked for is a mistake.</summary>
    public void End()
    {
        if (_unread.Count > 0)
            throw Error($"There is no setting \"{_unread.First()}\".");
    }

    /// <summary>
    /// The invariant culture reads "1.5" alike on every computer; infinity and NaN are refused like
    /// any other text that is no number.
    /// </summary>
    private double Parse(string name, string text) =>
        double.TryParse(text, CultureInfo.InvariantCulture, out double value) && double.IsFinite(value) ? value
            : throw Error($"\"{text}\" is no number for \"{name}\".");
}

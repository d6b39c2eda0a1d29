/*
 * Takes a line of content apart into plain words and key=value settings, and hands the settings
 * out as text, numbers, moves or tables. Each getter notes the key it was asked for, so Done has
 * to come after the last new key: it reports what nobody asked for and then stops the noting.
 * Mistakes carry the file and line.
 */
using System.Globalization;

namespace Solvira.Studio.Sound;

public sealed class ContentException(string file, int line, string what) : Exception($"{file}({line}): {what}");

/// <summary>One line of "word word key=value key=value". A key nobody asked for is reported as a mistake.</summary>
public sealed class Patch
{
    public readonly string File; public readonly int Line;
    public readonly List<string> Words = [];
    private readonly Dictionary<string, string> values = [];
    private readonly HashSet<string> used = []; bool closed; // closed: read by many threads from then on
    /// <summary>
    /// Once closed, getters only read, since a HashSet must not be written to by several threads.
    /// </summary>
    private void Use(string k)
    {
        if (!closed)
            used.Add(k);
    }

    public Patch(string file, int line, string text)
    {
        File = file;
        Line = line;
        foreach (var w in text.Split([' ', '\t'], StringSplitOptions.RemoveEmptyEntries))
        {
            int e = w.IndexOf('=');
            // Only the first = divides, so "a=b=c" sets a to "b=c". A word that begins with =
            // stays a word.
            if (e <= 0)
                Words.Add(w);
            else if (!values.TryAdd(w[..e], w[(e + 1)..]))
                throw Error($"'{w[..e]}' is given twice");
        }
    }

    public ContentException Error(string what) => new(File, Line, what);
    /// <summary>
    /// Does not count as asking: a key that is only looked for here is still reported by Done.
    /// </summary>
    public bool Has(string k) => values.ContainsKey(k);
    public string Str(string k, string def)
    {
        Use(k);
        return values.GetValueOrDefault(k, def);
    }

    public double Num(string k, double def)
    {
        Use(k);
        return values.TryGetValue(k, out var s) ? Parse(k, s) : def;
    }

    public double Num(string k, double def, double min, double max)
    {
        double v = Num(k, def);
        // Both limits are allowed, and the default is checked as well.
        return v >= min && v <= max ? v : throw Error($"'{k}' must lie between {min} and {max}");
    }

    /// <summary>"a&gt;b" moves from a to b; one number stays.</summary>
    public (double a, double b) Move(string k, double def)
    {
        Use(k);
        if (!values.TryGetValue(k, out var s))
            return (def, def);
        var p = s.Split('>');
        // With one number, first and last part are the same.
        return (Parse(k, p[0]), Parse(k, p[^1]));
    }

    /// <summary>"f:gain:decay,f:gain:decay"</summary>
    public double[][] Table(string k, string def)
    {
        Use(k);
        var s = values.GetValueOrDefault(k, def);
        // An empty text gives an empty table instead of a number mistake.
        return s.Length == 0 ? [] : s.Split(',').Select(e => e.Split(':').Select(x => Parse(k, x)).ToArray()).ToArray();
    }

    private double Parse(string k, string s) =>
        double.TryParse(s, NumberStyles.Float, CultureInfo.InvariantCulture, out var v) && double.IsFinite(v) ? v
            : throw Error($"'{s}' is no number for '{k}'");
    public void Done()
    {
        // Reports the first leftover key only.
        var over = values.Keys.Where(k => !used.Contains(k)).ToList();
        if (over.Count > 0)
            throw Error($"unknown setting '{over[0]}'");
        closed = true;
    }

    /// <summary>Content lines without comments; a line that starts with a space belongs to the one before.</summary>
    public static IEnumerable<(int line, string text, bool inner)> Lines(string path)
    {
        int n = 0;
        foreach (var raw in System.IO.File.ReadLines(path))
        {
            // Blank and comment lines count too, so mistakes name the true line.
            n++;
            int c = raw.IndexOf("//", StringComparison.Ordinal);
            var s = (c >= 0 ? raw[..c] : raw).TrimEnd();
            if (s.Trim().Length > 0)
                yield return (n, s.Trim(), char.IsWhiteSpace(s[0]));
        }
    }
}

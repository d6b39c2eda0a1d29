using System.Text;
using System.Text.RegularExpressions;

namespace Solvira.Studio.Painting;

/// <summary>
/// What the words of a recipe stand for: drawings, and the colours of a palette. It tells what has to change before a
/// picture does.
/// </summary>
internal sealed partial class Glossary
{
    private readonly Dictionary<string, Entry[]> _entries;

    /// <param name="entries">Texts by the names that recipes, and other texts, give them.</param>
    public Glossary(IEnumerable<(string Name, string Text)> entries) => _entries = entries
        .Select(entry => new Entry(entry.Name, entry.Text))
        .SelectMany(entry => new[] { entry.Name, Variant().Replace(entry.Name, "") }.Distinct(), (entry, name) => (entry, name))
        .GroupBy(pair => pair.name, pair => pair.entry).ToDictionary(group => group.Key, group => group.ToArray());

    /// <summary>A few digits that change whenever the recipe does, or something that it names, or what that names.</summary>
    public string Digest(string recipe)
    {
        var all = new StringBuilder(recipe);
        HashSet<Entry> seen = [];
        Queue<Entry> open = new(Named(recipe));
        while (open.TryDequeue(out Entry? entry))
        {
            if (!seen.Add(entry))
                continue;
            all.Append(entry.Text);
            foreach (Entry next in entry.Names ??= [.. Named(entry.Text)])
                open.Enqueue(next);
        }

        return Hash.Of(all.ToString());
    }

    /// <summary>The longest beginning of a word that is known counts: "coat-1.1" is a coat in shadow.</summary>
    private List<Entry> Named(string text)
    {
        var entries = _entries.GetAlternateLookup<ReadOnlySpan<char>>();
        List<Entry> named = [];
        foreach (ValueMatch match in Word().EnumerateMatches(text))
        {
            ReadOnlySpan<char> word = text.AsSpan(match.Index, match.Length);
            Entry[]? meant;
            while (!entries.TryGetValue(word, out meant) && word.LastIndexOf('-') is > 0 and var dash)
                word = word[..dash];
            named.AddRange(meant ?? []);
        }

        return named;
    }

    [GeneratedRegex("[A-Za-z][A-Za-z0-9-]*")]
    private static partial Regex Word();

    /// <summary>The endings of drawings that the code takes by itself: whoever holds a cup needs the one with fingers around it.</summary>
    [GeneratedRegex("-(away|in-hand|over-left|over-right|nose|helmet)$")]
    private static partial Regex Variant();

    private sealed class Entry(string name, string text)
    {
        public string Name => name;

        public string Text => text;

        public Entry[]? Names { get; set; }
    }
}

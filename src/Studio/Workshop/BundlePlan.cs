using Solvira.Engine;

namespace Solvira.Studio;

/// <summary>
/// Which key goes into which bundle, under which labels. A line of the plan is <c>bundle: pattern ... #label</c>;
/// the first line with a fitting pattern counts. A <c>*</c> in a pattern stands for anything, and <c>{1}</c> in the
/// name for what the first of them stood for. <c>key = need ...</c> gives a key to what the program itself builds, <c>#label: pattern ...</c> adds a label.
/// </summary>
internal sealed class BundlePlan
{
    private readonly List<Rule> _rules = [];
    private readonly List<Rule> _further = [];
    private readonly List<Asset> _built = [];

    public BundlePlan(IEnumerable<string> lines)
    {
        foreach (string line in lines)
        {
            if (line.Length == 0 || line.StartsWith("//", StringComparison.Ordinal))
                continue;
            if (line.Split(" =") is [var key, var needs])
            {
                _built.Add(new(key.Trim(), Needs: needs.Split(' ', StringSplitOptions.RemoveEmptyEntries)));
                continue;
            }

            int colon = line.IndexOf(':');
            if (colon < 0)
                throw new FormatException($"A bundle is written \"name: pattern ...\", not \"{line}\".");
            string[] words = line[(colon + 1)..].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            string name = line[..colon].Trim();
            string[][] patterns = [.. words.Where(word => word[0] != '#').Select(word => word.Split('*'))];
            if (name[0] == '#')
                _further.Add(new("", patterns, [name[1..]]));
            else
                _rules.Add(new(name, patterns, [.. words.Where(word => word[0] == '#').Select(word => word[1..])]));
        }
    }

    /// <summary>Scenes and templates: keys without files.</summary>
    public IReadOnlyList<Asset> BuiltByTheProgram => _built;

    /// <summary>The bundle and the labels of a key.</summary>
    public (string Bundle, string[] Labels) Place(string key)
    {
        foreach (Rule rule in _rules)
        {
            if (rule.Match(key) is not { } stars)
                continue;
            string bundle = Fill(rule.Bundle, stars);
            // A bundle is a file. What ends here was written for keys of another kind.
            if (bundle.Contains('/'))
                throw new FormatException($"No bundle can be called \"{bundle}\": \"{key}\" needs a line of its own.");
            return (bundle, [.. rule.Labels.Select(label => Fill(label, stars)).Concat(Further(key)).Distinct()]);
        }

        throw new FormatException($"No bundle takes \"{key}\".");
    }

    private IEnumerable<string> Further(string key) => _further.Where(rule => rule.Match(key) != null).Select(rule => rule.Labels[0]);

    private static string Fill(string text, string[] stars)
    {
        for (int i = 0; i < stars.Length; i++)
            text = text.Replace($"{{{i + 1}}}", stars[i]);
        return text;
    }

    /// <param name="Patterns">Each parted at its stars.</param>
    private sealed record Rule(string Bundle, string[][] Patterns, string[] Labels)
    {
        /// <summary>What the stars of the first fitting pattern stand for, or null.</summary>
        public string[]? Match(string key) => Patterns.Select(parts => Match(parts, key)).FirstOrDefault(stars => stars != null);

        private static string[]? Match(string[] parts, string key)
        {
            if (!key.StartsWith(parts[0], StringComparison.Ordinal) || !key.EndsWith(parts[^1], StringComparison.Ordinal))
                return null;
            var stars = new string[parts.Length - 1];
            int at = parts[0].Length;
            for (int i = 0; i < stars.Length; i++)
            {
                string next = parts[i + 1];
                int end = i == stars.Length - 1 ? key.Length - next.Length : key.IndexOf(next, at, StringComparison.Ordinal);
                if (end < at)
                    return null;
                stars[i] = key[at..end];
                at = end + next.Length;
            }

            return at == key.Length ? stars : null;
        }
    }
}

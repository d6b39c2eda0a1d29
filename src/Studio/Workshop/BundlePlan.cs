using System.Text;
using System.Text.RegularExpressions;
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
            Regex[] patterns = [.. words.Where(word => word[0] != '#').Select(Pattern)];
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
        var (rule, match) = _rules.SelectMany(rule => Matches(rule, key).Select(match => (rule, match))).FirstOrDefault();
        if (rule == null)
            throw new FormatException($"No bundle takes \"{key}\".");
        IEnumerable<string> further = _further.Where(rule => Matches(rule, key).Any()).Select(rule => rule.Labels[0]);
        return (Fill(rule.Bundle, match), [.. rule.Labels.Select(label => Fill(label, match)).Concat(further).Distinct()]);
    }

    private static IEnumerable<Match> Matches(Rule rule, string key) => rule.Patterns.Select(pattern => pattern.Match(key)).Where(match => match.Success);

    private static Regex Pattern(string text) => new("^" + Regex.Escape(text).Replace(@"\*", "(.*?)") + "$", RegexOptions.CultureInvariant);

    private static string Fill(string text, Match match)
    {
        var filled = new StringBuilder(text);
        for (int i = 1; i < match.Groups.Count; i++)
            filled.Replace($"{{{i}}}", match.Groups[i].Value);
        return filled.ToString();
    }

    private sealed record Rule(string Bundle, Regex[] Patterns, string[] Labels);
}

using System.Text.RegularExpressions;

namespace Solvira.Server.Talk;

/// <summary>A sample line with a gap, as "my name is {Name}": whoever says it tells something of themselves.</summary>
internal sealed partial class Gap
{
    private readonly Regex _pattern;

    public Gap(string sample, Section section, string language)
    {
        Match slot = Slot().Match(sample);
        string name = slot.Groups[1].Value;
        (Section, Key) = (section, name.ToLowerInvariant());
        string before = Regex.Escape(sample[..slot.Index]).Replace("\\ ", "\\s*").Replace("'", "['’]?");
        string after = Regex.Escape(sample[(slot.Index + slot.Length)..]).Replace("\\ ", "\\s*");
        string edge = before.Length > 0 && char.IsAsciiLetter(sample[0]) ? @"\b" : "";
        string start = before.Length > 0 ? edge + before : @"(?:^|[.,!?;。！？，、\n]\s*)";
        string end = after.Length > 0 ? after : @"(?=[.,!?;。！？，、\n]|\s+(?:and|but|so|because|btw|lol|tho|haha|by the way)\b|$)";
        // A capital letter in the sample stands for a name.
        _pattern = char.IsLower(name[0]) ? new($"{start}([^.,!?;。！？，、\\n]{{1,70}}?){end}", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)
            : language == "ko" ? new($"{start}([가-힣]{{2,3}}){after}(?=$|[ .,!~?ㅎㅋ])")
            : new($"{edge}(?i:{before})(?-i:([A-Z][a-z]{{1,15}}))(?![\\w'’]| [a-z]+ing)");
    }

    public Section Section { get; }

    /// <summary>Under what it is remembered.</summary>
    public string Key { get; }

    /// <summary>What stands in the gap, or null.</summary>
    public string? Read(string line) => _pattern.Match(line) is { Success: true } match ? match.Groups[1].Value.Trim() : null;

    [GeneratedRegex(@"\{(\w+)\}")]
    private static partial Regex Slot();
}

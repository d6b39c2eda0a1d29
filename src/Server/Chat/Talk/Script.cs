using System.Text.RegularExpressions;

namespace Solvira.Server.Talk;

/// <summary>One thing to say, in each language in which it was written, and when it may be said.</summary>
public sealed record Answer(string Id, IReadOnlyList<string> Conditions)
{
    public Dictionary<string, string> Texts { get; } = [];

    /// <summary>What the story demands because of what the text names.</summary>
    public List<string> Story { get; } = [];

    /// <summary>The question whose answer the character now waits for.</summary>
    public string? Asks => Conditions.FirstOrDefault(one => one.StartsWith("asks "))?[5..];
}

public enum SectionKind { Topic, Act, Question, Thread, Pool }

/// <summary>What an author wrote under one heading.</summary>
public sealed class Section(SectionKind kind, string name, string[] options)
{
    public SectionKind Kind { get; } = kind;

    public string Name { get; } = name;

    public string[] Options { get; set; } = options;

    /// <summary>Sample lines by language.</summary>
    public Dictionary<string, List<string>> Samples { get; } = [];

    /// <summary>Whoever says this means this section, whatever else stands in the line.</summary>
    public Dictionary<string, List<string>> Sure { get; } = [];

    /// <summary>Whoever says this probably means this section, if nothing else fits better.</summary>
    public Dictionary<string, List<string>> Hints { get; } = [];

    /// <summary>Answers by part: "" for the section itself, "yes", "no", "any", "later", "why".</summary>
    public Dictionary<string, List<Answer>> Parts { get; } = [];

    public bool Is(string option) => Options.Contains(option);

    public IReadOnlyList<Answer> Part(string name) => Parts.TryGetValue(name, out List<Answer>? part) ? part : [];

    public override string ToString() => Name;
}

/// <summary>All that one character can say, and the words that all of them share.</summary>
public sealed partial class Script
{
    public static readonly string[] Languages = ["en", "ko", "ja", "cn", "tw"];

    private static readonly string[] _parts = ["yes", "no", "any", "later", "why"];

    private readonly Dictionary<string, Section> _sections = [];
    private readonly List<(string Condition, Dictionary<string, List<string>> Words)> _only = [];
    private readonly HashSet<Section> _lent = [];

    public IReadOnlyCollection<Section> Sections => _sections.Values;

    /// <summary>What players may ask and this character has no answer to.</summary>
    public List<string> Unanswered { get; } = [];

    /// <summary>Families of words by name and language: whoever says "noodles" says "food".</summary>
    public Dictionary<string, Dictionary<string, List<string>>> Words { get; } = [];

    public Section? Find(string? name) => name != null && _sections.TryGetValue(name, out Section? section) ? section : null;

    public static Script Load(Func<string, IEnumerable<(string, IEnumerable<string>)>> open, params string[] folders)
    {
        Script script = new();
        foreach (string folder in folders)
        {
            foreach ((string file, IEnumerable<string> lines) in open(folder))
                script.Read(file, lines);
            // Answers from a shared folder serve characters that have none of their own.
            script._lent.UnionWith(script._sections.Values.Where(section => folder != folders[^1] && section.Parts.Count > 0));
        }
        // What players say stands in one folder, for all characters; what this one answers, in another.
        script.Unanswered.AddRange(script._sections.Values.Where(section => section.Parts.Count == 0).Select(section => section.Name));
        script.Unanswered.ForEach(name => script._sections.Remove(name));
        script.Guard();
        return script;
    }

    /// <summary>Nobody names what isn't there yet, or no longer, unless the author says when they do.</summary>
    private void Guard()
    {
        foreach (Answer answer in _sections.Values.SelectMany(section => section.Parts.Values).SelectMany(part => part))
            if (!answer.Conditions.Any(condition => condition.StartsWith("chapter ") || condition.StartsWith("before ")))
                answer.Story.AddRange(_only.Where(rule => rule.Words.Any(words => answer.Texts.TryGetValue(words.Key, out string? text)
                    && words.Value.Any(word => words.Key == "en" ? Regex.IsMatch(text, $@"\b{word}\b") : text.Contains(word)))).Select(rule => rule.Condition));
    }

    private void Read(string file, IEnumerable<string> lines)
    {
        Section? section = null;
        Dictionary<string, List<string>>? words = null;
        string part = "";
        Answer? answer = null;
        List<string> conditions = [];
        int number = 0;
        foreach (string raw in lines)
        {
            number++;
            string line = raw.Trim();
            if (line.StartsWith("//"))
                continue;
            if (line.Length == 0)
            {
                answer = null;
                conditions = [];
                continue;
            }
            Match head = Heading().Match(line);
            if (head.Success)
            {
                string[] rest = head.Groups[2].Value.Split("//")[0].Split(',', StringSplitOptions.TrimEntries);
                (part, answer, conditions, words, section) = ("", null, [], null, null);
                if (head.Groups[1].Value == "words")
                {
                    Words[rest[0]] = words = [];
                    continue;
                }
                if (head.Groups[1].Value == "only")
                {
                    _only.Add((rest[0], words = []));
                    continue;
                }
                SectionKind kind = Enum.Parse<SectionKind>(head.Groups[1].Value, true);
                if (!_sections.TryGetValue(rest[0], out section))
                    _sections[rest[0]] = section = new Section(kind, rest[0], rest[1..]);
                else if (section.Parts.Count > 0 && !_lent.Contains(section) || section.Kind != kind)
                    throw new FormatException($"{file}:{number}: there is a second \"{section.Name}\".");
                else
                    section.Options = [.. section.Options.Union(rest[1..])];
                continue;
            }
            if (words != null)
            {
                words[line[..2]] = [.. line[2..].Split('|', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)];
                continue;
            }
            if (section == null)
                throw new FormatException($"{file}:{number}: a heading is missing.");
            if (_parts.Contains(line))
                (part, answer, conditions) = (line, null, []);
            else if (line[0] is '?' or '!' or '&')
                Add(line[0] == '?' ? section.Samples : line[0] == '!' ? section.Sure : section.Hints, line[1..3], line[3..]);
            else if (line[0] == '(')
                (answer, conditions) = (null, [.. line.Trim('(', ')').Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)]);
            else if (line.Length > 3 && Languages.Contains(line[..2]) && line[2] == ' ')
            {
                if (answer == null || answer.Texts.ContainsKey(line[..2]))
                {
                    if (_lent.Remove(section))
                        section.Parts.Clear();
                    if (!section.Parts.TryGetValue(part, out List<Answer>? list))
                        section.Parts[part] = list = [];
                    answer = new Answer($"{section.Name}.{part}{list.Count}", conditions);
                    list.Add(answer);
                }
                answer.Texts[line[..2]] = Actions().Replace(line[2..].Trim(), "<action>$1</action>");
            }
            else
                throw new FormatException($"{file}:{number}: neither a language nor a part: {line}");
        }
    }

    private static void Add(Dictionary<string, List<string>> to, string language, string lines)
    {
        if (!to.TryGetValue(language, out List<string>? list))
            to[language] = list = [];
        list.AddRange(lines.Split('|', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries));
    }

    [GeneratedRegex(@"^(topic|act|question|thread|pool|words|only) (\S.*)$")]
    private static partial Regex Heading();

    [GeneratedRegex(@"\*([^*]+)\*")]
    private static partial Regex Actions();
}

/*
 * Builds a Script out of text lines, one line at a time, with the fields remembering under which
 * heading, part and conditions the reader stands. ReadAll hands each line to Take, which passes
 * headings to Begin and answers to Say; a fault travels back as text and becomes an exception with
 * file and line number. The shared files must be read before the character's own, because own
 * answers replace shared ones. Only when everything is read are sections without answers set aside
 * and the story's rules laid on the answers.
 */
using System.Text.RegularExpressions;

namespace Solvira.Server.Talk;

/// <summary>
/// Reads a character's script from text files: first those in which players' lines stand, for all characters, then those
/// with this one's answers. content/chat/README.md tells how they are written.
/// </summary>
internal sealed partial class ScriptReader
{
    /// <summary>
    /// Each stands alone on its line and holds until the next part or heading. Answers before the
    /// first of them go to the part "".
    /// </summary>
    private static readonly string[] Parts = ["yes", "no", "any", "later", "why"];

    /// <summary>What sections can be marked with. What each does is told where it is asked for.</summary>
    private static readonly string[] Marks =
        ["care", "heavy", "sad", "sober", "calm", "gentle", "tender", "mine", "near", "nothing", "ends", "who", "clearly", "follow", "keeps"];

    private readonly Dictionary<string, Section> _sections = [];
    private readonly Dictionary<string, Dictionary<string, List<string>>> _words = [];
    /// <summary>
    /// Words that tie an answer to a condition as soon as its text names one of them.
    /// </summary>
    private readonly List<(Condition Condition, Dictionary<string, List<string>> Words)> _only = [];
    /// <summary>
    /// Sections that still have their shared answers. The first own answer takes a section out, and
    /// from then on it can't be opened again.
    /// </summary>
    private readonly HashSet<Section> _lent = [];

    // Where the reader is.
    private Section? _section;
    /// <summary>
    /// Set only under "words" or "only". It is the same object that was stored in _words or _only,
    /// so filling it fills those.
    /// </summary>
    private Dictionary<string, List<string>>? _list;
    /// <summary>
    /// The answer that further languages are added to; null makes the next text begin a new one.
    /// </summary>
    private Answer? _answer;
    private string _part = "";
    /// <summary>
    /// Given to each answer begun from here on, until a blank line, a part, a heading or other
    /// conditions.
    /// </summary>
    private IReadOnlyList<Condition> _conditions = [];

    /// <param name="open">The files of a folder, in their order, line by line.</param>
    /// <exception cref="FormatException">Something can't be read. The message says where.</exception>
    public static Script Read(string character, Func<string, IEnumerable<(string Name, IEnumerable<string> Lines)>> open) => Read(open("common"), open(character));

    /// <param name="shared">What serves until something of the same name comes.</param>
    public static Script Read(IEnumerable<(string Name, IEnumerable<string> Lines)> shared, IEnumerable<(string Name, IEnumerable<string> Lines)> own)
    {
        var reader = new ScriptReader();
        reader.ReadAll(shared);
        // Shared answers serve characters that have none of their own.
        reader._lent.UnionWith(reader._sections.Values.Where(static section => section.Parts.Count > 0));
        reader.ReadAll(own);
        // Copied into an array first, since the loop below removes from the same dictionary.
        // Sections with shared answers count as answered.
        string[] unanswered = [.. reader._sections.Values.Where(static section => section.Parts.Count == 0).Select(static section => section.Name)];
        foreach (string name in unanswered)
            reader._sections.Remove(name);
        // Comes last, so that an "only" rule also reaches answers that were read before it.
        reader.KeepToTheStory();
        return new(reader._sections, reader._words) { Unanswered = unanswered };
    }

    private void ReadAll(IEnumerable<(string Name, IEnumerable<string> Lines)> files)
    {
        foreach ((string name, IEnumerable<string> lines) in files)
        {
            // Each file needs a heading of its own; without the reset, its first lines would fall
            // into the last section of the file before.
            int number = 0;
            (_section, _list) = (null, null);
            foreach (string line in lines)
            {
                number++;
                if (Take(line.Trim()) is { } fault)
                    throw new FormatException($"{name}:{number}: {fault}: {line}");
            }
        }
    }

    /// <summary>Nobody names what isn't there yet, or no longer, unless the author says when they do.</summary>
    private void KeepToTheStory()
    {
        foreach (Answer answer in _sections.Values.SelectMany(static section => section.Parts.Values).SelectMany(static part => part))
        {
            // A rule applies to the whole answer even if just one of its languages names the word.
            // An answer with its own "chapter" or "before" is left alone, but "ko chapter 22"
            // doesn't count, as it binds one language only.
            if (!answer.Conditions.Any(static condition => condition.IsOfStory))
                answer.Story.AddRange(_only.Where(rule => rule.Words.Any(words => Names(answer, words.Key, words.Value))).Select(static rule => rule.Condition));
        }

        static bool Names(Answer answer, string language, List<string> words) => answer.Texts.TryGetValue(language, out string? text)
            && words.Exists(word => language == "en" ? Regex.IsMatch(text, $@"\b{word}\b") : text.Contains(word));
    }

    /// <summary>Takes a line, and says what is wrong with it.</summary>
    private string? Take(string line)
    {
        if (line.StartsWith("//"))
            return null;
        // Ends the answer and its conditions, but not the part: what follows a blank line under
        // "yes" is still a "yes". A comment line ends nothing.
        if (line.Length == 0)
        {
            (_answer, _conditions) = (null, []);
            return null;
        }

        // Must be asked before the list below, or a list would swallow the next heading. "topic
        // rain, calm, night // wet" yields "rain", "calm" and "night".
        if (Heading().Match(line) is { Success: true } heading)
            return Begin(heading.Groups[1].Value, heading.Groups[2].Value.Split("//")[0].Split(',', StringSplitOptions.TrimEntries));
        if (_list != null)
        {
            // A language given twice under one heading replaces the earlier words, while samples
            // and signs add up.
            _list[line[..2]] = Split(line[2..]);
            return null;
        }

        if (_section == null)
            return "a heading is missing";
        if (Parts.Contains(line))
            (_part, _answer, _conditions) = (line, null, []);
        else if (line[0] is '?' or '!' or '&')
            Add(line[0] == '?' ? _section.Samples : line[0] == '!' ? _section.Sure : _section.Hints, line[1..3], line[3..]);
        else if (line[0] == '(')
            return SetConditions(line.Trim('(', ')').Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries));
        else if (line.Length > 3 && line[2] == ' ' && Script.Languages.Contains(line[..2]))
            Say(_section, line[..2], line[2..].Trim());
        else
            return "neither a language nor a part";
        return null;
    }

    private string? Begin(string kind, string[] rest)
    {
        (_part, _answer, _conditions, _list, _section) = ("", null, [], null, null);
        if (kind == "words")
        {
            _words[rest[0]] = _list = [];
            return null;
        }

        if (kind == "only")
        {
            // The condition may be null here; the next line reports that, and reading stops before
            // the rule is used.
            _only.Add((Condition.Read(rest[0])!, _list = []));
            return _only[^1].Condition == null ? "no such condition" : null;
        }

        // Can't fail: the heading pattern lets through only names that SectionKind has.
        SectionKind section = Enum.Parse<SectionKind>(kind, true);
        // A section may be opened again to add to it, as when shared files hold the samples and
        // own files the answers, but only with the same kind and while it has no answers or just
        // lent ones.
        if (!_sections.TryGetValue(rest[0], out _section))
            _sections[rest[0]] = _section = new Section(section, rest[0]);
        else if ((_section.Parts.Count > 0 && !_lent.Contains(_section)) || _section.Kind != section)
            return "there is another one of this name";
        foreach (string option in rest.Skip(1))
        {
            if (Condition.Read(option) is { } condition)
                _section.Conditions.Add(condition);
            else if (Marks.Contains(option))
                _section.Mark(option);
            else
                return $"nobody knows \"{option}\"";
        }

        return null;
    }

    private string? SetConditions(string[] texts)
    {
        // Unknown conditions stay in this array as null, so that they can be reported. Empty
        // brackets clear the conditions.
        Condition?[] conditions = [.. texts.Select(Condition.Read)];
        (_answer, _conditions) = (null, [.. conditions.OfType<Condition>()]);
        return conditions.Contains(null) ? "no such condition" : null;
    }

    /// <summary>A language that comes again begins the next answer.</summary>
    private void Say(Section section, string language, string text)
    {
        // So "en", "ko", "en" makes two answers, the second without Korean.
        if (_answer == null || _answer.Texts.ContainsKey(language))
        {
            // Clears every part at once: a single own "yes" also drops the shared "no" and "why".
            if (_lent.Remove(section))
                section.Parts.Clear();
            if (!section.Parts.TryGetValue(_part, out List<Answer>? answers))
                section.Parts[_part] = answers = [];
            // Numbered by place, as "rain.0" or "rain.yes1", so an answer inserted in the middle
            // shifts the Ids after it.
            _answer = new Answer($"{section.Name}.{_part}{answers.Count}", _conditions);
            answers.Add(_answer);
        }

        _answer.Texts[language] = Actions().Replace(text, "<action>$1</action>");
    }

    /// <summary>
    /// Appends, so a character's own samples join the shared ones.
    /// </summary>
    private static void Add(Dictionary<string, List<string>> to, string language, string lines)
    {
        if (!to.TryGetValue(language, out List<string>? list))
            to[language] = list = [];
        list.AddRange(Split(lines));
    }

    private static List<string> Split(string line) => [.. line.Split('|', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)];

    [GeneratedRegex(@"^(topic|act|question|thread|pool|words|only) (\S.*)$")]
    private static partial Regex Heading();

    /// <summary>
    /// Needs a pair of stars with something between them; a single star stays in the text as it is.
    /// </summary>
    [GeneratedRegex(@"\*([^*]+)\*")]
    private static partial Regex Actions();
}

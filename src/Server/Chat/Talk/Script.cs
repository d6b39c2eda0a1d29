namespace Solvira.Server.Talk;

/// <summary>One thing to say, in each language in which it was written, and when it may be said.</summary>
internal sealed record Answer(string Id, IReadOnlyList<Condition> Conditions)
{
    public Dictionary<string, string> Texts { get; } = [];

    /// <summary>What the story demands because of what the text names.</summary>
    public List<Condition> Story { get; } = [];

    /// <summary>The question whose answer the character now waits for.</summary>
    public string? Asks => Conditions.FirstOrDefault(static condition => condition.Kind == "asks")?.Argument;
}

internal enum SectionKind
{
    /// <summary>Something that lines can be about.</summary>
    Topic,

    /// <summary>Small talk: a greeting, a nod, laughter.</summary>
    Act,

    /// <summary>Something that the character wants to know.</summary>
    Question,

    /// <summary>A story of the character's own, told in instalments.</summary>
    Thread,

    /// <summary>What is said for want of something better, or on the way to something else.</summary>
    Pool,
}

/// <summary>What an author wrote under one heading.</summary>
internal sealed class Section(SectionKind kind, string name)
{
    private readonly HashSet<string> _marks = [];

    public SectionKind Kind { get; } = kind;

    public string Name { get; } = name;

    /// <summary>When the character may begin with it.</summary>
    public List<Condition> Conditions { get; } = [];

    /// <summary>Lines that mean this section, by language.</summary>
    public Dictionary<string, List<string>> Samples { get; } = [];

    /// <summary>Whoever says this means this section, whatever else stands in the line.</summary>
    public Dictionary<string, List<string>> Sure { get; } = [];

    /// <summary>Whoever says this probably means this section, if nothing else fits better.</summary>
    public Dictionary<string, List<string>> Hints { get; } = [];

    /// <summary>Answers by part: "" for the section itself, "yes", "no", "any", "later", "why".</summary>
    public Dictionary<string, List<Answer>> Parts { get; } = [];

    /// <summary>Danger or very bad news, which nobody passes over.</summary>
    public bool IsHeavy => Is("care") || Is("heavy");

    /// <summary>Whether the author marked it so.</summary>
    public bool Is(string mark) => _marks.Contains(mark);

    public void Mark(string mark) => _marks.Add(mark);

    public IReadOnlyList<Answer> Part(string name) => Parts.GetValueOrDefault(name) ?? [];
}

/// <summary>All that one character can say, and the words that all of them share. <see cref="ScriptReader"/> reads it.</summary>
internal sealed class Script(IReadOnlyDictionary<string, Section> sections, IReadOnlyDictionary<string, Dictionary<string, List<string>>> words)
{
    public static readonly string[] Languages = ["en", "ko", "ja", "cn", "tw"];

    public IEnumerable<Section> Sections => sections.Values;

    /// <summary>Families of words by name and language: whoever says "noodles" says "food".</summary>
    public IReadOnlyDictionary<string, Dictionary<string, List<string>>> Words => words;

    /// <summary>What players may ask and this character has no answer to.</summary>
    public IReadOnlyList<string> Unanswered { get; init; } = [];

    public Section? Find(string? name) => name == null ? null : sections.GetValueOrDefault(name);
}

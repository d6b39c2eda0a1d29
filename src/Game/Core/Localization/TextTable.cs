namespace Solvira.Core.Localization;

/// <summary>
/// One table of texts. Its file has a block for each text: the key, then a line for each language with the
/// language's two letters in front. "\n" breaks a line; lines that begin with "//" are remarks.
/// </summary>
public sealed class TextTable
{
    private readonly Dictionary<string, string?[]> _texts = [];

    private TextTable(string name) => Name = name;

    public string Name { get; }

    /// <summary>The keys in the order of the file.</summary>
    public IReadOnlyCollection<string> Keys => _texts.Keys;

    public static TextTable Parse(string name, string source)
    {
        var table = new TextTable(name);
        string?[]? texts = null;
        int number = 0;
        foreach (ReadOnlySpan<char> raw in source.AsSpan().EnumerateLines())
        {
            number++;
            ReadOnlySpan<char> line = raw.Trim();
            if (line.StartsWith("//"))
                continue;
            if (line.IsEmpty)
            {
                texts = null;
                continue;
            }

            if (texts == null)
            {
                texts = new string?[TableLanguage.All.Count];
                if (!table._texts.TryAdd(line.ToString(), texts))
                    throw new FormatException($"{name}, line {number}: '{line}' is there twice.");
                continue;
            }

            int language = line.Length > 2 && line[2] == ' ' ? TableLanguage.IndexOf(line[..2]) : -1;
            if (language < 0)
                throw new FormatException($"{name}, line {number}: a text begins with {string.Join(", ", TableLanguage.All.Select(known => known.Mark))}.");
            texts[language] = line[3..].TrimStart().ToString().Replace("\\n", "\n");
        }

        return table;
    }

    /// <summary>Takes over the texts of another table; those of the same keys are replaced.</summary>
    public void Take(TextTable other)
    {
        foreach ((string key, string?[] texts) in other._texts)
            _texts[key] = texts;
    }

    public bool Contains(string key) => _texts.ContainsKey(key);

    /// <summary>The text in a language, else in English, else null.</summary>
    public string? Find(string key, string localeCode) =>
        _texts.TryGetValue(key, out string?[]? texts) ? texts[TableLanguage.IndexOfCode(localeCode)] ?? texts[0] : null;

    /// <summary>The text in exactly this language.</summary>
    public string? FindExact(string key, string localeCode) =>
        _texts.TryGetValue(key, out string?[]? texts) ? texts[TableLanguage.IndexOfCode(localeCode)] : null;
}

/// <summary>A language as the text files mark it.</summary>
public sealed record TableLanguage(string Mark, string LocaleCode)
{
    /// <summary>English comes first: it stands in for what is missing.</summary>
    public static IReadOnlyList<TableLanguage> All { get; } =
    [
        new("en", "en"), new("ja", "ja-JP"), new("ko", "ko-KR"), new("tw", "zh-TW"), new("cn", "zh-CN"),
    ];

    public static int IndexOf(ReadOnlySpan<char> mark)
    {
        for (int i = 0; i < All.Count; i++)
        {
            if (mark.SequenceEqual(All[i].Mark))
                return i;
        }

        return -1;
    }

    public static int IndexOfCode(string localeCode)
    {
        for (int i = 0; i < All.Count; i++)
        {
            if (All[i].LocaleCode == localeCode)
                return i;
        }

        return 0;
    }
}

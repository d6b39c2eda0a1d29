// The same text in several languages, by their short names.
global using Texts = System.Collections.Generic.IReadOnlyDictionary<string, string>;

namespace Solvira.Studio.Stories;

/// <summary>A block of a text file: lines that say what it is about, then the same text in each language.</summary>
internal sealed record TextBlock(IReadOnlyList<string> Head, Texts Texts)
{
    public static readonly string[] Languages = ["en", "ja", "ko", "tw", "cn"];

    /// <summary>Reads blocks with empty lines between them. What is indented belongs to the line before.</summary>
    public static IEnumerable<TextBlock> Read(string file)
    {
        List<string> head = [];
        Dictionary<string, string> texts = [];
        string language = "";
        foreach (string line in File.ReadLines(file).Append(""))
        {
            if (line.StartsWith("//", StringComparison.Ordinal))
                continue;
            if (line.Length == 0)
            {
                if (head.Count + texts.Count > 0)
                    yield return new(head, texts);
                (head, texts) = ([], []);
            }
            else if (line[0] == ' ')
            {
                texts[language] += '\n' + line.Trim();
            }
            else if (line.Length > 2 && line[2] == ' ' && Languages.Contains(line[..2]))
            {
                language = line[..2];
                texts[language] = line[2..].Trim();
            }
            else
            {
                head.Add(line);
            }
        }
    }
}

namespace Solvira.Studio;

/// <summary>Something that the game asks for, and what it shows without it.</summary>
public readonly record struct AskedKey(string Key, string Otherwise);

/// <summary>The list of what the game asks for, content/asked.txt.</summary>
public static class AskedKeys
{
    public static IEnumerable<AskedKey> Read(string file)
    {
        var lists = new Dictionary<string, string>();
        foreach (string raw in File.ReadLines(file))
        {
            string line = raw.Split("//")[0].Trim();
            foreach (var (name, value) in lists)
                line = line.Replace(name, value);
            if (line.Length == 0)
                continue;
            if (line[0] == '$')
            {
                string[] list = line.Split(' ', 2);
                lists[list[0]] = list[1];
                continue;
            }

            // Keys of letters hold such a dash themselves.
            int dash = line.LastIndexOf(" - ", StringComparison.Ordinal);
            foreach (string key in Spread(dash < 0 ? line : line[..dash]))
                yield return new(key, dash < 0 ? "" : line[(dash + 3)..]);
        }
    }

    /// <summary>"x{a,b}" is "xa" and "xb".</summary>
    private static IEnumerable<string> Spread(string text)
    {
        int open = text.IndexOf('{'), close = text.IndexOf('}');
        return open < 0 ? [text] : text[(open + 1)..close].Split(',').SelectMany(word => Spread(text[..open] + word + text[(close + 1)..]));
    }
}

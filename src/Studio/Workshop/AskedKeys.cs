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

            string[] parts = line.Split(" - ", 2);
            foreach (string key in Spread(parts[0]))
                yield return new(key, parts.Length > 1 ? parts[1] : "");
        }
    }

    /// <summary>"x{a,b}" is "xa" and "xb".</summary>
    private static IEnumerable<string> Spread(string text)
    {
        int open = text.IndexOf('{'), close = text.IndexOf('}');
        return open < 0 ? [text] : text[(open + 1)..close].Split(',').SelectMany(word => Spread(text[..open] + word + text[(close + 1)..]));
    }
}

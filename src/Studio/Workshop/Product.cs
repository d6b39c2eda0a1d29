namespace Solvira.Studio;

/// <summary>One file of the content: the key by which the game loads it, and the work that makes it.</summary>
/// <param name="Recipe">Everything besides the code that decides how the file turns out.</param>
/// <param name="Craft">The folders of this project whose code does the work.</param>
public sealed record Product(string Key, string Recipe, string[] Craft, Func<byte[]> Make)
{
    /// <summary>Whether this machine has what the work needs. What was made before is kept in any case.</summary>
    public bool CanBeMade { get; init; } = true;

    /// <summary>How many like it are made at a time. Those that keep several processors and much memory busy by themselves say so.</summary>
    public int AtOnce { get; init; } = Environment.ProcessorCount;

    /// <summary>Products with the same mark share their work; one processor makes them, so that no other waits for it.</summary>
    public object? Together { get; init; }

    /// <summary>Files that come out of the same work.</summary>
    public static IEnumerable<Product> Several(string[] keys, string recipe, string[] craft, Func<byte[][]> make)
    {
        var work = new Lazy<byte[][]>(make);
        return keys.Select((key, index) => new Product(key, recipe, craft, () => work.Value[index]) { Together = work });
    }

    /// <summary>Changes when the recipe or the code of the craft changes, and names the finished file.</summary>
    public string Version { get; } = Hash.Of(string.Join("\n", [Key, Recipe, .. Craft.Select(CodeVersions.Of)]));
}

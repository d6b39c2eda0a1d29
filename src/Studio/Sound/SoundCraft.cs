namespace Solvira.Studio.Sound;

/// <summary>Music and effects.</summary>
internal static class SoundCraft
{
    private static readonly string[] Craft = ["Sound"];

    public static IEnumerable<Product> Products(string folder)
    {
        var library = new Library(folder);
        string recipe = string.Join('\n', Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal).Select(File.ReadAllText));
        foreach (string score in Directory.EnumerateFiles(Path.Combine(folder, "scores")).Select(file => Path.GetFileNameWithoutExtension(file)!).Order(StringComparer.Ordinal))
            yield return new($"Assets/AddressableAssets/UI/Audio/BGM/{score}.mp3", recipe, Craft, () => library.Music(score));
        foreach (string id in File.ReadLines(Path.Combine(folder, "story.txt")).Where(line => line.StartsWith("sound ", StringComparison.Ordinal)).Select(line => line.Split(' ')[1]))
            yield return new($"Assets/AddressableAssets/Stories/Sounds/SFX/{id}.mp3", recipe, Craft, () => library.Effect(id));
        foreach (var (key, effect) in new[]
        {
            ("Button", "button"), ("ui_button_click", "button"), ("Close Button", "popup"), ("send_sound", "coin"),
            ("Selection", "merge"), ("stage_clear", "reward"), ("chapter_clear", "levelup"),
        })
            yield return new($"Sounds/{key}", recipe, Craft, () => library.Effect(effect));
    }
}

namespace Solvira.Studio.Sound;

/// <summary>Music and effects.</summary>
internal static class SoundCraft
{
    private static readonly string[] Craft = ["Sound"];

    public static IEnumerable<Product> Products(string folder)
    {
        var library = new Library(folder);
        string recipe = string.Join('\n', Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal).Select(File.ReadAllText));
        yield return new("Assets/AddressableAssets/UI/Audio/BGM/Home01.mp3", recipe, Craft, () => library.Music("home"));
        foreach (var (key, effect) in new[]
        {
            ("Button", "button"), ("ui_button_click", "button"), ("Close Button", "popup"), ("send_sound", "coin"),
            ("Selection", "merge"), ("stage_clear", "reward"), ("chapter_clear", "levelup"),
        })
            yield return new($"Sounds/{key}", recipe, Craft, () => library.Effect(effect));
    }
}

/*
 * Lists all music and sounds as products, each with its key, the text it is made from and a
 * function that renders it when called. They share one SoundBook, which is loaded when the listing
 * starts.
 */
using Solvira.Studio.Sound.Effects;

namespace Solvira.Studio.Sound;

/// <summary>Music and effects.</summary>
internal static class SoundCraft
{
    private const string Music = "Assets/AddressableAssets/UI/Audio/BGM", Story = "Assets/AddressableAssets/Stories/Sounds/SFX";

    private static readonly string[] Craft = ["Sound"];

    public static IEnumerable<Product> Products(string folder)
    {
        var book = new SoundBook(folder);
        // Part of the text of each product, so a change to any instrument or drum changes them
        // all.
        string instruments = Read("instruments.txt") + Read("kit.txt");
        // The file system promises no order, so sorting keeps the list the same everywhere.
        foreach (string file in Directory.EnumerateFiles(Path.Combine(folder, "scores")).Order(StringComparer.Ordinal))
        {
            string name = Path.GetFileNameWithoutExtension(file);
            yield return new($"{Music}/{name}.mp3", instruments + File.ReadAllText(file), Craft, () => book.Music(name)) { AtOnce = 2 };
        }

        foreach (Effect effect in book.Interface)
        {
            // One effect can serve several keys: "big-button" becomes "Sounds/big button".
            foreach (string key in effect.Keys)
                yield return Sound($"Sounds/{key.Replace('-', ' ')}", effect);
        }

        foreach (Effect effect in book.Story)
            yield return Sound($"{Story}/{effect.Name}.mp3", effect);

        Product Sound(string key, Effect effect) => new(key, instruments + effect.Recipe, Craft, () => OggFile.Pack(effect.Render(), effect.Name));

        string Read(string file) => File.ReadAllText(Path.Combine(folder, file));
    }
}

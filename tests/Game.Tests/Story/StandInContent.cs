using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.IO.Compression;
using Solvira.Studio;
using Solvira.Studio.Keepsakes;

namespace Solvira.Game.Tests.Story;

/// <summary>
/// The project's real scenes, with specks in place of pictures and silence in place of sounds: what a scene shows can be
/// told without painting it.
/// </summary>
internal static class StandInContent
{
    /// <summary>The folder from which everything is made.</summary>
    public static readonly string Sources = FindSources();

    private static readonly Lazy<Workshop> Opened = new(static () => new(Sources, Directory.CreateTempSubdirectory("solvira-content-").FullName));
    /// <summary>
    /// GetOrAdd may build two Lazy objects when tests ask at once, but only the stored one is used,
    /// so a bundle is made once. A failure is kept as well and thrown again for the same name.
    /// </summary>
    private static readonly ConcurrentDictionary<string, Lazy<Bundle>> Made = [];
    private static readonly byte[] Speck = MakeSpeck();
    private static readonly byte[] Silence = MakeSilence(.2);
    private static readonly byte[] LongSilence = MakeSilence(3);

    /// <summary>Somebody who is all body, and fills their place.</summary>
    private static readonly byte[] Person = """
        { "width": 100, "height": 150, "scale": 0.08, "pieces": [{ "name": "body", "sheet": [0, 0, 8, 12], "at": [0, 0], "pivot": [50, 150], "reach": [1, 6, 4] }] }
        """u8.ToArray();

    public static Workshop Workshop => Opened.Value;

    public static string Folder
    {
        get
        {
            string file = Path.Combine(Workshop.Output, Catalogue.FileName);
            // Reading the property writes the catalogue if it is not there yet, so a caller finds
            // it in the folder.
            if (!File.Exists(file))
                File.WriteAllBytes(file, Workshop.Catalogue.Write());
            return Workshop.Output;
        }
    }

    /// <summary>Makes a bundle when the game asks for it first.</summary>
    public static Bundle Make(string name) => Made.GetOrAdd(name, static bundle => new(() => bundle == "texts" || bundle.StartsWith("scenes-") ? Workshop.Make(bundle) : Fake(bundle))).Value;

    /// <summary>Makes what comes of a gift.</summary>
    public static Task Paint(Keepsake wish, string folder) =>
        Task.WhenAll(wish.Files.Select(file => File.WriteAllBytesAsync(Path.Combine(folder, file), Speck)));

    private static Bundle Fake(string name)
    {
        Asset[] assets = [.. Workshop.Catalogue.Assets.Where(asset => asset.Bundle == name)];
        // An unknown name fails here, before an empty archive could pass for a bundle.
        if (assets.Length == 0)
            throw new KeyNotFoundException(name);
        string draft = Path.GetTempFileName();
        // The inner block closes the archive, which writes its directory, before Bundle.Of gets
        // the draft.
        using (FileStream file = File.Create(draft))
        using (var archive = new ZipArchive(file, ZipArchiveMode.Create))
        {
            foreach (Asset asset in assets)
            {
                using Stream entry = archive.CreateEntry(asset.Key, CompressionLevel.NoCompression).Open();
                entry.Write(StandInFor(asset.Key));
            }
        }

        Bundle bundle = Bundle.Of(name, draft);
        // The final name is known only from the finished bundle. Move replaces an older file but
        // makes no folder, so "bundles" has to exist.
        File.Move(draft, Path.Combine(Folder, "bundles", bundle.File), true);
        return bundle;
    }

    /// <summary>
    /// The first match wins. A key under CharacterTouchSounds/ that ends in .mp3 gets the short
    /// silence, and only one without that ending the long one.
    /// </summary>
    private static byte[] StandInFor(string key) => key switch
    {
        "Places/light" => "{}"u8.ToArray(),
        _ when key.EndsWith(".mp3") || key.Contains("voice-") || key.StartsWith("Sounds/") => Silence,
        _ when key.StartsWith("CharacterTouchSounds/") => LongSilence,
        _ when key.EndsWith("_low") || key.EndsWith("_medium") || key.EndsWith("_high") => Person,
        _ => Speck,
    };

    private static string FindSources()
    {
        string folder = AppContext.BaseDirectory;
        // Climbs from the test's output folder until content/bundles.txt is found. If it is
        // nowhere, the climb runs past the root and Path.Combine throws on null.
        while (!File.Exists(Path.Combine(folder, "content", "bundles.txt")))
            folder = Path.GetDirectoryName(folder)!;
        return Path.Combine(folder, "content");
    }

    private static byte[] MakeSpeck()
    {
        // 8 by 12 is also the sheet area that Person names, so the two have to change together.
        using var bitmap = new SKBitmap(8, 12);
        bitmap.Erase(SKColors.Teal);
        return bitmap.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }

    /// <summary>A WAV file of zeros.</summary>
    private static byte[] MakeSilence(double seconds)
    {
        // 8000 samples a second of two bytes each. Casting before doubling keeps the length even:
        // .2 seconds give 1600 samples, 3200 bytes, and a file of 3244.
        int length = (int)(seconds * 8000) * 2;
        byte[] file = new byte[44 + length];
        "RIFF----WAVEfmt "u8.CopyTo(file);
        // Fills the four dashes with the file's size less the first 8 bytes, 3236 for .2 seconds.
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(4), 36 + length);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(16), 16);
        // Plain PCM with one channel. The rate, the 16000 bytes a second, the 2 bytes a sample and
        // the 16 bits below depend on each other and on the length above.
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(20), 1);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(22), 1);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(24), 8000);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(28), 16000);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(32), 2);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(34), 16);
        "data"u8.CopyTo(file.AsSpan(36));
        // The samples need no writing, as a new array is all zeros.
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(40), length);
        return file;
    }
}

using Solvira.ApiTypes.Gift;

namespace Solvira.Memories;

/// <summary>The files of a memory: where they lie at the server, and copies of them on the device.</summary>
internal static class MemoryFiles
{
    private const string Album = "Solvira";

    /// <summary>The picture that stands for a memory, or an empty text.</summary>
    public static string PictureOf(GiftHistoryEntry entry) => AddressOf(entry, entry.GetFirstImageFile());

    public static string VideoOf(GiftHistoryEntry entry) => AddressOf(entry, entry.GetFirstVideoFile());

    /// <summary>The same picture as small as galleries need it.</summary>
    public static string SmallPictureOf(GiftHistoryEntry entry) => PictureOf(entry) is { Length: > 0 } picture ? picture + "?width=480" : "";

    /// <summary>Copies files to where the player keeps pictures and films. Says whether any arrived there.</summary>
    public static async Task<bool> Save(IEnumerable<string> addresses)
    {
        bool isSaved = false;
        Platform platform = Stage.Current.Platform;
        foreach (string file in await Download(addresses))
            isSaved |= await Task.Run(() => platform.SaveForPlayer(file, Album)) != null;
        return isSaved;
    }

    /// <summary>Brings files to the device, until the system tidies up.</summary>
    public static async Task<IReadOnlyList<string>> Download(IEnumerable<string> addresses)
    {
        List<string> files = [];
        string folder = Directory.CreateTempSubdirectory("solvira-").FullName;
        foreach (string address in addresses)
        {
            string file = Path.Combine(folder, NameOf(address));
            await File.WriteAllBytesAsync(file, await ImageLoader.Download(address));
            files.Add(file);
        }

        return files;
    }

    /// <summary>All pictures and films of a memory.</summary>
    public static IEnumerable<string> AllOf(GiftHistoryEntry entry) =>
        (entry.file_list ?? []).Where(static name => name.EndsWith(".png", StringComparison.Ordinal) || name.EndsWith(".mp4", StringComparison.Ordinal)).Select(name => AddressOf(entry, name));

    /// <summary>The last part of an address, and nothing by which a server could lead to another folder.</summary>
    internal static string NameOf(string address)
    {
        string name = address[(address.LastIndexOfAny(['/', '\\', ':']) + 1)..];
        return name.Trim('.') == "" || name.IndexOfAny(Path.GetInvalidFileNameChars()) >= 0 ? throw new InvalidDataException($"{address} names no file.") : name;
    }

    private static string AddressOf(GiftHistoryEntry entry, string? name) => name == null ? "" : $"{entry.url_prefix}/{name}";
}

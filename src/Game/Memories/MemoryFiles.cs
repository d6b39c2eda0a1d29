using System.Globalization;
using Solvira.ApiTypes.Gift;
using Solvira.Memories.Widgets;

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
    public static async Task<bool> Save(GiftHistoryEntry entry, IEnumerable<string> names)
    {
        bool isSaved = false;
        Platform platform = Stage.Current.Platform;
        foreach (string file in await Download(entry, names))
            isSaved |= await Task.Run(() => platform.SaveForPlayer(file, Album)) != null;
        return isSaved;
    }

    /// <summary>Brings files to the device, until the system tidies up.</summary>
    public static async Task<IReadOnlyList<string>> Download(GiftHistoryEntry entry, IEnumerable<string> names)
    {
        List<string> files = [];
        string folder = Directory.CreateTempSubdirectory("solvira-").FullName;
        foreach (string name in names)
        {
            string file = Path.Combine(folder, LocalNameOf(entry, name));
            await File.WriteAllBytesAsync(file, await ImageLoader.Download(AddressOf(entry, name)));
            files.Add(file);
        }

        return files;
    }

    /// <summary>
    /// As in "lantern-2026-03-04-2141.png": the server's own names are all alike, and nothing of them but the ending may
    /// reach a path.
    /// </summary>
    internal static string LocalNameOf(GiftHistoryEntry entry, string name)
    {
        string gift = string.Concat((entry.gift_id ?? "").Where(static letter => char.IsAsciiLetterOrDigit(letter) || letter is '_' or '-'));
        string time = MemoryCard.LocalTimeOf(entry)?.ToString("yyyy-MM-dd-HHmm", CultureInfo.InvariantCulture) ?? "";
        return $"{gift}-{time}{(name.EndsWith(".mp4", StringComparison.Ordinal) ? ".mp4" : ".png")}";
    }

    private static string AddressOf(GiftHistoryEntry entry, string? name) => name == null ? "" : $"{entry.url_prefix}/{name}";
}

using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;

namespace Solvira.Studio;

/// <summary>Packs files so that the same files always give the same bytes.</summary>
internal static class Archive
{
    private static readonly DateTimeOffset Timeless = new(1980, 1, 1, 0, 0, 0, TimeSpan.Zero);

    public static void Write(string path, IEnumerable<(string Name, string File)> files)
    {
        using FileStream stream = File.Create(path);
        using var archive = new ZipArchive(stream, ZipArchiveMode.Create);
        foreach (var (name, file) in files)
        {
            ZipArchiveEntry entry = archive.CreateEntry(name, CompressionLevel.NoCompression);
            entry.LastWriteTime = Timeless;
            using Stream target = entry.Open();
            using FileStream source = File.OpenRead(file);
            source.CopyTo(target);
        }
    }
}

/// <summary>Short names for long texts.</summary>
internal static class Hash
{
    /// <summary>32 hex digits that differ whenever the text differs.</summary>
    public static string Of(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)))[..32];
}

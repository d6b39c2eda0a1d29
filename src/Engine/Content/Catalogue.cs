using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Solvira.Engine;

/// <summary>
/// All content there is: the bundles and what they hold. The workshop writes it as plain JSON beside a folder
/// <c>bundles</c>, the game reads it. A server delivers both as files, with ranges, so that downloads resume.
/// </summary>
public sealed record Catalogue(IReadOnlyList<Bundle> Bundles, IReadOnlyList<Asset> Assets)
{
    /// <summary>The name of the catalogue's own file.</summary>
    public const string FileName = "catalogue.json";

    internal static readonly JsonSerializerOptions Format = new(JsonSerializerDefaults.Web)
    {
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault,
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
    };

    public static Catalogue Empty { get; } = new([], []);

    public static Catalogue Read(ReadOnlySpan<byte> json) =>
        JsonSerializer.Deserialize<Catalogue>(json, Format) ?? throw new JsonException("The catalogue is empty.");

    public byte[] Write() => JsonSerializer.SerializeToUtf8Bytes(this, Format);
}

/// <summary>
/// Assets that are downloaded together: a ZIP archive of files stored without compression, each named like its
/// asset's key.
/// </summary>
/// <param name="Name">ASCII letters, digits, "-", "_" and ".", beginning with a letter or a digit.</param>
/// <param name="Sha256">
/// Hash of the archive, 64 lower-case hex digits. Empty while the bundle is not built: it is made when somebody first
/// asks for <see cref="RecordFile"/>, which holds this record in full.
/// </param>
/// <param name="Size">Bytes of the archive.</param>
public sealed record Bundle(string Name, string Sha256 = "", long Size = 0)
{
    /// <summary>The 128 bits by which cached versions are told apart.</summary>
    [JsonIgnore]
    public string Version => Sha256.Length < 32 ? "" : Sha256[..32];

    /// <summary>The archive's name in the folder <c>bundles</c> and in the player's cache. Another content has another name.</summary>
    [JsonIgnore]
    public string File => $"{Name}_{Version}.bundle";

    /// <summary>Where a server tells size and hash of a bundle that is built on demand, in the folder <c>bundles</c>.</summary>
    [JsonIgnore]
    public string RecordFile => $"{Name}.json";

    public static Bundle Read(ReadOnlySpan<byte> json) =>
        JsonSerializer.Deserialize<Bundle>(json, Catalogue.Format) ?? throw new JsonException("The bundle's record is empty.");

    public byte[] Write() => JsonSerializer.SerializeToUtf8Bytes(this, Catalogue.Format);

    /// <summary>The record of a finished archive.</summary>
    public static Bundle Of(string name, string path)
    {
        using FileStream archive = System.IO.File.OpenRead(path);
        return new(name, Convert.ToHexStringLower(SHA256.HashData(archive)), archive.Length);
    }
}

/// <summary>Something that the game loads by a key.</summary>
/// <param name="Key">Unique among all keys and labels.</param>
/// <param name="Bundle">
/// The bundle that holds the file. Without one, the key names a scene or template that the program itself builds, and
/// only what it <paramref name="Needs"/> is downloaded.
/// </param>
/// <param name="Labels">Words that stand for all assets which carry them, wherever a key can stand.</param>
/// <param name="Needs">Keys of the assets that must be on the device before this one is of use.</param>
public sealed record Asset(string Key, string? Bundle = null, IReadOnlyList<string>? Labels = null, IReadOnlyList<string>? Needs = null);

using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace Solvira.Engine;

/// <summary>
/// A bundle on the device, mapped into memory: pictures are decoded out of it without a copy of their own. It reads
/// ZIP archives whose files are stored without compression.
/// </summary>
internal sealed class BundleFile : IDisposable
{
    private const uint EndSignature = 0x06054b50;
    private const int EndLength = 22;

    private readonly SKData _archive;
    private readonly Dictionary<string, (int Start, int Length)> _files = [];

    private BundleFile(SKData archive)
    {
        _archive = archive;
        ReadOnlySpan<byte> bytes = archive.AsSpan();
        int end = FindEnd(bytes);
        int count = U16(bytes, end + 10);
        int entry = I32(bytes, end + 16);
        for (int i = 0; i < count; i++)
        {
            int nameLength = U16(bytes, entry + 28);
            int start = I32(bytes, entry + 42);
            string name = Encoding.UTF8.GetString(bytes.Slice(entry + 46, nameLength));
            if (U16(bytes, entry + 10) != 0)
                throw new InvalidDataException($"{name} is compressed.");
            // The file's own header repeats the name, with extra fields of another length.
            start += 30 + U16(bytes, start + 26) + U16(bytes, start + 28);
            _files[name] = (start, I32(bytes, entry + 20));
            entry += 46 + nameLength + U16(bytes, entry + 30) + U16(bytes, entry + 32);
        }
    }

    /// <summary>Opens a bundle whose content is what the catalogue promises, else throws an <see cref="InvalidDataException"/>.</summary>
    public static BundleFile Open(string path, Bundle bundle)
    {
        SKData archive = SKData.Create(path) ?? throw new FileNotFoundException("The bundle is not on the device.", path);
        try
        {
            if (Convert.ToHexStringLower(SHA256.HashData(archive.AsSpan())) != bundle.Sha256)
                throw new InvalidDataException($"The bundle {bundle.Name} was damaged.");
            return new BundleFile(archive);
        }
        catch (Exception error)
        {
            archive.Dispose();
            throw error is ArgumentOutOfRangeException ? new InvalidDataException($"The bundle {bundle.Name} is no archive.", error) : error;
        }
    }

    public bool Holds(string key) => _files.ContainsKey(key);

    /// <summary>The content of one file. It stays valid after the bundle was closed.</summary>
    public SKData Read(string key)
    {
        if (!_files.TryGetValue(key, out (int Start, int Length) file))
            throw new FileNotFoundException($"The bundle does not hold {key}.", key);
        return _archive.Subset((ulong)file.Start, (ulong)file.Length);
    }

    public void Dispose() => _archive.Dispose();

    private static int FindEnd(ReadOnlySpan<byte> bytes)
    {
        for (int at = bytes.Length - EndLength; at >= 0; at--)
        {
            if (BinaryPrimitives.ReadUInt32LittleEndian(bytes[at..]) == EndSignature)
                return at;
        }

        throw new InvalidDataException("The bundle is no archive.");
    }

    private static int U16(ReadOnlySpan<byte> bytes, int at) => BinaryPrimitives.ReadUInt16LittleEndian(bytes[at..]);

    private static int I32(ReadOnlySpan<byte> bytes, int at) => BinaryPrimitives.ReadInt32LittleEndian(bytes[at..]);
}

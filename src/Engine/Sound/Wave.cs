/*
 * Turns WAV bytes into float pairs of left and right. Read looks up the format and data chunks,
 * rejects formats it cannot decode, converts each stored value with Value, and leaves the channels
 * to ToPairs. The Ogg decoder shares ToPairs for sound that is not stereo.
 */
using System.Buffers.Binary;

namespace Solvira.Engine;

/// <summary>Reads WAV files: 8, 16, 24 or 32 bits, or floating point, with any number of channels.</summary>
internal static class Wave
{
    private const int FloatFormat = 3;

    public static (float[] Pairs, int Rate) Read(ReadOnlySpan<byte> file)
    {
        ReadOnlySpan<byte> format = Chunk(file, "fmt "u8);
        ReadOnlySpan<byte> data = Chunk(file, "data"u8);
        // A missing chunk comes back empty, so this catches an absent format as well as a short
        // one. Missing data merely gives a clip without sound.
        if (format.Length < 16)
            throw new InvalidDataException("This WAV file does not say how its sound is stored.");
        int channels = BinaryPrimitives.ReadUInt16LittleEndian(format[2..]);
        int rate = BinaryPrimitives.ReadInt32LittleEndian(format[4..]);
        int bytes = BinaryPrimitives.ReadUInt16LittleEndian(format[14..]) / 8;
        bool isFloat = BinaryPrimitives.ReadUInt16LittleEndian(format) == FloatFormat;
        if (channels == 0 || rate <= 0 || bytes is < 1 or > 4 || (isFloat && bytes != 4))
            throw new InvalidDataException($"WAV files with {channels} channels of {bytes * 8} bits are not supported.");

        // Dividing and multiplying again drops an unfinished moment at the end: 10 bytes of 16-bit
        // stereo give 4 values, and the last 2 bytes are ignored.
        float[] values = new float[data.Length / bytes / channels * channels];
        for (int i = 0; i < values.Length; i++)
            values[i] = Value(data.Slice(i * bytes, bytes), isFloat);
        float[] pairs = new float[values.Length / channels * 2];
        ToPairs(values, channels, pairs);
        return (pairs, rate);
    }

    /// <summary>Spreads one channel to both sides, or takes the first two of many. Returns the number of values written.</summary>
    public static int ToPairs(ReadOnlySpan<float> values, int channels, Span<float> pairs)
    {
        int moments = values.Length / channels;
        for (int i = 0; i < moments; i++)
        {
            pairs[2 * i] = values[i * channels];
            // With one channel the index stays 0 and repeats the left value; with six it is 1, and
            // the other four are skipped.
            pairs[2 * i + 1] = values[i * channels + Math.Min(1, channels - 1)];
        }

        return 2 * moments;
    }

    /// <summary>
    /// Scales whole numbers to -1 up to just below 1. Single bytes are unsigned with silence at
    /// 128. Three bytes go into the upper part of an int, so that their top bit becomes its sign:
    /// 00 00 80 gives -1.
    /// </summary>
    private static float Value(ReadOnlySpan<byte> bytes, bool isFloat) => bytes.Length switch
    {
        1 => (bytes[0] - 128) / 128f,
        2 => BinaryPrimitives.ReadInt16LittleEndian(bytes) / 32768f,
        3 => (bytes[0] << 8 | bytes[1] << 16 | bytes[2] << 24) / 2147483648f,
        _ when isFloat => BinaryPrimitives.ReadSingleLittleEndian(bytes),
        _ => BinaryPrimitives.ReadInt32LittleEndian(bytes) / 2147483648f,
    };

    /// <summary>
    /// Walks the chunks from behind the 12-byte file header; each has a 4-byte name and a 4-byte
    /// size before its content. The first match wins.
    /// </summary>
    private static ReadOnlySpan<byte> Chunk(ReadOnlySpan<byte> file, ReadOnlySpan<byte> name)
    {
        for (int at = 12; at + 8 <= file.Length;)
        {
            uint size = BinaryPrimitives.ReadUInt32LittleEndian(file[(at + 4)..]);
            // Files that were streamed out carry no true length: their sound reaches to the end.
            int length = (int)Math.Min(size, (uint)(file.Length - at - 8));
            if (file.Slice(at, 4).SequenceEqual(name))
                return file.Slice(at + 8, length);
            // Chunks start at even offsets, so an odd length is followed by a filler byte: 5 bytes
            // of content move on by 14.
            at += 8 + length + (length & 1);
        }

        return default;
    }
}

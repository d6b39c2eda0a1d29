namespace Solvira.Studio.Letters;

/// <summary>Bytes in the order of font files: the largest part of a number first.</summary>
internal sealed class BigEndian
{
    private readonly List<byte> _bytes = [];

    public int Length => _bytes.Count;

    public void Byte(int value) => _bytes.Add((byte)value);

    public void Short(params ReadOnlySpan<int> values)
    {
        foreach (int value in values)
            _bytes.AddRange([(byte)(value >> 8), (byte)value]);
    }

    public void Long(params ReadOnlySpan<uint> values)
    {
        foreach (uint value in values)
            _bytes.AddRange([(byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value]);
    }

    public void Append(ReadOnlySpan<byte> bytes) => _bytes.AddRange(bytes);

    public void Align(int size)
    {
        while (_bytes.Count % size != 0)
            _bytes.Add(0);
    }

    public byte[] ToArray() => [.. _bytes];

    /// <summary>The sum of all numbers, by which a font file is checked.</summary>
    public static uint Sum(ReadOnlySpan<byte> bytes)
    {
        uint sum = 0;
        for (int i = 0; i < bytes.Length; i++)
            sum += (uint)bytes[i] << (24 - i % 4 * 8);
        return sum;
    }
}

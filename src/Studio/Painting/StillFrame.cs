namespace Solvira.Studio.Painting;

/// <summary>
/// A WebP picture that lies somewhere on a larger, empty one: the only frame of an animation. Readers see the large picture,
/// but nobody packs or unpacks its empty parts.
/// </summary>
internal static class StillFrame
{
    /// <summary>The heads of file and large picture, which stand before the pixels.</summary>
    private const int PlainHead = 12, ExtendedHead = 30;

    /// <summary>The packer works in blocks of so many pixels. Frames begin at whole blocks, so that they look as if all were packed.</summary>
    private const int Block = 16;

    /// <summary>The smallest frame that holds a part of the picture.</summary>
    public static SKRectI Around(SKRectI part, SKSizeI ground)
    {
        int left = part.Left / Block * Block, top = part.Top / Block * Block;
        return new(left, top, Math.Max(part.Right, Math.Min(left + Block, ground.Width)), Math.Max(part.Bottom, Math.Min(top + Block, ground.Height)));
    }

    /// <param name="picture">The frame, packed alone.</param>
    public static byte[] Put(byte[] picture, SKRectI frame, SKSizeI ground)
    {
        const int animated = 2, transparent = 16, unblended = 2;
        ReadOnlySpan<byte> pixels = picture.AsSpan(picture.AsSpan(PlainHead).StartsWith("VP8X"u8) ? ExtendedHead : PlainHead);
        using var file = new MemoryStream(picture.Length + 64);
        using var writer = new BinaryWriter(file);
        writer.Write("RIFF"u8);
        writer.Write(60 + pixels.Length);
        writer.Write("WEBPVP8X"u8);
        writer.Write(10);
        writer.Write(animated | transparent);
        Write(ground.Width - 1, ground.Height - 1);
        writer.Write("ANIM"u8);
        writer.Write(6);
        writer.Write(0);
        writer.Write((short)1);
        writer.Write("ANMF"u8);
        writer.Write(16 + pixels.Length);
        Write(frame.Left / 2, frame.Top / 2, frame.Width - 1, frame.Height - 1, 0);
        writer.Write((byte)unblended);
        writer.Write(pixels);
        return file.ToArray();

        void Write(params ReadOnlySpan<int> numbers)
        {
            foreach (int number in numbers)
            {
                writer.Write((short)number);
                writer.Write((byte)(number >> 16));
            }
        }
    }
}

using System.Runtime.InteropServices;

namespace Solvira.Studio.Painting;

/// <summary>What is done with finished pictures.</summary>
internal static class Pictures
{
    /// <summary>For pictures that are drawn smaller.</summary>
    public static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    /// <summary>Whether a pixel begins with blue: the order of the platform, in which paint is laid fastest.</summary>
    public static readonly bool BlueFirst = SKImageInfo.PlatformColorType == SKColorType.Bgra8888;

    /// <summary>An empty, transparent sheet.</summary>
    public static SKBitmap Sheet(int width, int height) => Paper.Take(new(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));

    public static SKBitmap Compose(int width, int height, SKColor ground, Action<SKCanvas> paint)
    {
        SKBitmap sheet = Paper.Take(new(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul), isBlank: false);
        using var canvas = new SKCanvas(sheet);
        canvas.Clear(ground);
        paint(canvas);
        return sheet;
    }

    /// <summary>Draws a part of a picture into a rectangle.</summary>
    public static void Put(this SKCanvas canvas, SKBitmap picture, SKRect from, SKRect to)
    {
        using SKImage image = SKImage.FromBitmap(picture);
        canvas.DrawImage(image, from, to, Smooth);
    }

    /// <summary>The smallest box around everything painted.</summary>
    public static SKRectI Bounds(SKBitmap picture)
    {
        ReadOnlySpan<uint> pixels = MemoryMarshal.Cast<byte, uint>(picture.GetPixelSpan());
        SKRectI box = SKRectI.Empty;
        for (int y = 0; y < picture.Height; y++)
        {
            ReadOnlySpan<uint> row = pixels.Slice(y * picture.Width, picture.Width);
            int left = row.IndexOfAnyExcept(0u);
            if (left < 0)
                continue;
            var line = new SKRectI(left, y, row.LastIndexOfAnyExcept(0u) + 1, y + 1);
            box = box.IsEmpty ? line : SKRectI.Union(box, line);
        }

        return box;
    }

    /// <summary>A picture as the game loads it. The picture itself is spent: so many are made that none can wait to be collected.</summary>
    public static byte[] WebP(SKBitmap picture, int quality) =>
        Encode(picture, pixels => pixels.Encode(new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossy, quality)));

    /// <summary>
    /// The same for a figure on an empty ground, of which only the figure is packed. Its edges are crisp: sixteen steps of coverage
    /// look the same, and are packed in half the time.
    /// </summary>
    public static byte[] CutOut(SKBitmap figure, int quality)
    {
        const uint step = 17;
        using (figure)
        {
            SKSizeI ground = figure.Info.Size;
            SKRectI frame = StillFrame.Around(Bounds(figure), ground);
            SKBitmap plain = Paper.Take(figure.Info.WithSize(frame.Width, frame.Height).WithAlphaType(SKAlphaType.Unpremul), isBlank: false);
            ReadOnlySpan<uint> all = MemoryMarshal.Cast<byte, uint>(figure.GetPixelSpan());
            Span<uint> packed = MemoryMarshal.Cast<byte, uint>(plain.GetPixelSpan());
            for (int y = 0; y < frame.Height; y++)
            {
                ReadOnlySpan<uint> from = all.Slice((frame.Top + y) * ground.Width + frame.Left, frame.Width);
                Span<uint> to = packed.Slice(y * frame.Width, frame.Width);
                for (int x = 0; x < from.Length; x++)
                {
                    uint pixel = from[x], cover = pixel >> 24;
                    to[x] = cover is 0 or 255 ? pixel : Part(0) | Part(8) | Part(16) | (cover + step / 2) / step * step << 24;

                    uint Part(int shift) => Math.Min(255, (pixel >> shift & 255) * 255 / cover) << shift;
                }
            }

            return StillFrame.Put(WebP(plain, quality), frame, ground);
        }
    }

    /// <summary>A picture to look at; it is spent, too.</summary>
    public static byte[] Png(SKBitmap picture) => Encode(picture, pixels => pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 3)));

    private static byte[] Encode(SKBitmap picture, Func<SKPixmap, SKData?> encode)
    {
        using (picture)
        using (SKPixmap pixels = picture.PeekPixels())
        using (SKData data = encode(pixels) ?? throw new InvalidOperationException("The picture could not be encoded."))
            return data.ToArray();
    }
}

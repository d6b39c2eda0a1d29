using System.Runtime.InteropServices;

namespace Solvira.Engine;

/// <summary>What of an image has to be drawn. A thing alone on a square leaves half of it empty.</summary>
/// <param name="Part">The rectangle outside of which all pixels are empty.</param>
/// <param name="HasEdges">Whether something reaches the border of the image and ends there.</param>
internal readonly record struct Painted(SKRectI Part, bool HasEdges)
{
    /// <summary>So much room around a thing keeps its outline whole when it is drawn at a fraction of its size.</summary>
    private const int Room = 3;

    /// <summary>Smaller copies of an image are made from blocks of pixels, which must stay together.</summary>
    private const int Block = 4;

    public static Painted Of(SKImage image)
    {
        SKRectI all = image.Info.Rect;
        using SKPixmap? pixels = image.PeekPixels();
        if (pixels is not { BytesPerPixel: sizeof(uint), AlphaType: SKAlphaType.Premul })
            return new(all, true);

        (int left, int top, int right, int bottom) = (all.Right, all.Bottom, 0, 0);
        for (int y = 0; y < all.Bottom; y++)
        {
            ReadOnlySpan<uint> row = MemoryMarshal.Cast<byte, uint>(pixels.GetPixelSpan(0, y))[..all.Right];
            int first = row.IndexOfAnyExcept(0u);
            if (first < 0)
                continue;
            (top, bottom) = (Math.Min(top, y), y + 1);
            (left, right) = (Math.Min(left, first), Math.Max(right, row.LastIndexOfAnyExcept(0u) + 1));
        }

        var part = new SKRectI(left - Room, top - Room, right + Room, bottom + Room);
        if (!all.Contains(part))
            return new(all, true);
        static int Up(int pixel) => (pixel + Block - 1) / Block * Block;
        return new(SKRectI.Intersect(all, new(part.Left / Block * Block, part.Top / Block * Block, Up(part.Right), Up(part.Bottom))), false);
    }
}

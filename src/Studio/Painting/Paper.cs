using System.Collections.Concurrent;
using System.Runtime.InteropServices;

namespace Solvira.Studio.Painting;

/// <summary>
/// The memory of sheets to paint on. Each is needed for a moment, and to get it from the system takes as long as to paint on it;
/// so it is kept for the next one, in the large pieces that the system hands out fastest.
/// </summary>
internal static unsafe class Paper
{
    private const int Piece = 2 << 20, InLargePieces = 14;

    private static readonly ConcurrentDictionary<int, ConcurrentBag<nint>> Free = [];
    private static readonly SKBitmapReleaseDelegate Keep = (memory, size) => Free[(int)size].Add(memory);
    private static readonly delegate* unmanaged<nint, nint, int, int> Advise = FindAdvise();

    /// <param name="isBlank">Whether it must be transparent, because not every pixel will be painted.</param>
    public static SKBitmap Take(SKImageInfo info, bool isBlank = true)
    {
        if (info.BytesSize < Piece / 2)
            return new(info);
        int size = (info.BytesSize + Piece - 1) / Piece * Piece;
        if (!Free.GetOrAdd(size, static _ => []).TryTake(out nint memory))
        {
            memory = (nint)NativeMemory.AlignedAlloc((nuint)size, Piece);
            if (Advise != null)
                Advise(memory, size, InLargePieces);
        }

        if (isBlank)
            NativeMemory.Clear((void*)memory, (nuint)info.BytesSize);
        var sheet = new SKBitmap();
        sheet.InstallPixels(info, memory, info.RowBytes, Keep, size);
        return sheet;
    }

    private static delegate* unmanaged<nint, nint, int, int> FindAdvise() =>
        OperatingSystem.IsLinux() && NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "madvise", out nint address)
            ? (delegate* unmanaged<nint, nint, int, int>)address : null;
}

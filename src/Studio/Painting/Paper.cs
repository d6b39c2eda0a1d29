using System.Collections.Concurrent;
using System.Runtime.InteropServices;

namespace Solvira.Studio.Painting;

/// <summary>
/// The memory of sheets to paint on. Each is needed for a moment, and to get it from the system takes as long as to paint on it;
/// so it is kept for the next one.
/// </summary>
internal static unsafe class Paper
{
    private static readonly ConcurrentDictionary<int, ConcurrentBag<nint>> Free = [];
    private static readonly SKBitmapReleaseDelegate Keep = (memory, size) => Free[(int)size].Add(memory);

    /// <param name="isBlank">Whether it must be transparent, because not every pixel will be painted.</param>
    public static SKBitmap Take(SKImageInfo info, bool isBlank = true)
    {
        if (info.BytesSize < Memory.LargePage / 2)
            return new(info);
        int size = (info.BytesSize + Memory.LargePage - 1) / Memory.LargePage * Memory.LargePage;
        if (!Free.GetOrAdd(size, static _ => []).TryTake(out nint memory))
        {
            memory = (nint)NativeMemory.AlignedAlloc((nuint)size, Memory.LargePage);
            Memory.TakeLargePages(memory, size);
        }

        if (isBlank)
            NativeMemory.Clear((void*)memory, (nuint)info.BytesSize);
        var sheet = new SKBitmap();
        sheet.InstallPixels(info, memory, info.RowBytes, Keep, size);
        return sheet;
    }
}

using System.Globalization;
using System.Runtime.InteropServices;

namespace Solvira.Studio;

/// <summary>
/// Each picture and each piece of music takes some dozens of megabytes for a moment. Linux would take them back every time and
/// hand out new ones in the smallest pages, which is a quarter of all work. Other systems manage by themselves.
/// </summary>
internal static unsafe class Memory
{
    /// <summary>The size of a large page.</summary>
    public const int LargePage = 2 << 20;

    private const int TrimThreshold = -1, MapThreshold = -3, MostHeaps = -8, LargestMapThreshold = 32 << 20, UseLargePages = 14;

    private static readonly delegate* unmanaged<nint, nint, int, int> Advise = (delegate* unmanaged<nint, nint, int, int>)Find("madvise");

    /// <summary>Keeps what is free for the next product.</summary>
    public static void Keep()
    {
        var set = (delegate* unmanaged<int, int, int>)Find("mallopt");
        if (set == null)
            return;
        set(MostHeaps, Environment.ProcessorCount); // Each keeps what its threads once needed.
        set(MapThreshold, LargestMapThreshold);
        set(TrimThreshold, int.MaxValue);

        // The heaps grow into ranges that are reserved already, and that nobody can use yet.
        foreach (string range in File.ReadLines("/proc/self/maps"))
        {
            if (range.Split('-', ' ') is [var start, var end, "", "", "", "p", ..])
                TakeLargePages(Address(start), Address(end) - Address(start));
        }

        static nint Address(string text) => nint.Parse(text, NumberStyles.HexNumber, CultureInfo.InvariantCulture);
    }

    /// <summary>Asks the system to hand out a range in large pages when it is used.</summary>
    public static void TakeLargePages(nint start, nint size)
    {
        if (Advise != null)
            Advise(start, size, UseLargePages);
    }

    /// <summary>A function of Linux, or null.</summary>
    private static nint Find(string name) =>
        OperatingSystem.IsLinux() && NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), name, out nint address) ? address : 0;
}

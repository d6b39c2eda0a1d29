using System.Runtime.InteropServices;

namespace Solvira.Studio;

/// <summary>
/// Each picture takes some dozens of megabytes for a moment. The C library would give them back to the system every time and
/// ask for new ones, which is a quarter of all work. Other systems than Linux manage by themselves.
/// </summary>
internal static unsafe class Memory
{
    private const int TrimThreshold = -1, MapThreshold = -3, MostHeaps = -8, LargestMapThreshold = 32 << 20;

    /// <summary>Keeps what is free for the next picture.</summary>
    public static void Keep()
    {
        if (!NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "mallopt", out nint address))
            return;
        var set = (delegate* unmanaged<int, int, int>)address;
        set(MostHeaps, Environment.ProcessorCount); // Each keeps what its threads once needed.
        set(MapThreshold, LargestMapThreshold);
        set(TrimThreshold, int.MaxValue);
    }
}

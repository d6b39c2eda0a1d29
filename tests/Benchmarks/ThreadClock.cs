using System.Runtime.InteropServices;

namespace Solvira.Benchmarks;

/// <summary>Counts only while this thread has a processor, however busy the machine is.</summary>
internal static class ThreadClock
{
    private const int ThreadTime = 3;

    public static double Milliseconds => clock_gettime(ThreadTime, out Time time) == 0
        ? time.Seconds * 1e3 + time.Nanoseconds / 1e6
        : throw new PlatformNotSupportedException("This system does not count the time of a thread.");

    [DllImport("libc")]
    private static extern int clock_gettime(int clock, out Time time);

    private readonly struct Time
    {
        public readonly long Seconds;
        public readonly long Nanoseconds;
    }
}

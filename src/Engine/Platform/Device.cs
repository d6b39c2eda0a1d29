using System.Globalization;
using System.Runtime.InteropServices;

namespace Solvira.Engine;

/// <summary>What the game can tell about the machine it runs on.</summary>
public static class Device
{
    /// <summary>The name that the player gave the machine.</summary>
    public static string Name => Environment.MachineName;

    public static string System => RuntimeInformation.OSDescription;

    /// <summary>The kind of system in one word.</summary>
    public static string Platform => OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "MacOS" : "Linux";

    /// <summary>The memory that the game may use.</summary>
    public static int MemoryInMegabytes => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / (1 << 20));

    /// <summary>Language and country of the player's system.</summary>
    public static CultureInfo Culture => CultureInfo.CurrentUICulture;

    /// <summary>The program's own version, in three parts.</summary>
    public static string Version { get; } = typeof(Device).Assembly.GetName().Version!.ToString(3);
}

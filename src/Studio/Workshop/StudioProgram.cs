using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Solvira.Studio;

/// <summary>This program once more, for work that takes more memory than a game may keep.</summary>
internal static class StudioProgram
{
    /// <summary>How to start it, with all that it reads and says in the hands of whoever does.</summary>
    public static ProcessStartInfo With(params IEnumerable<string> words)
    {
        // The same runtime that runs this program, wherever it is installed. A game that was published with its own has none to share.
        string dotnet = Path.Combine(RuntimeEnvironment.GetRuntimeDirectory(), "..", "..", "..", OperatingSystem.IsWindows() ? "dotnet.exe" : "dotnet");
        string studio = typeof(StudioProgram).Assembly.Location;
        string itself = Path.ChangeExtension(studio, OperatingSystem.IsWindows() ? ".exe" : null);
        return new(File.Exists(dotnet) ? dotnet : itself, File.Exists(dotnet) ? [studio, .. words] : words)
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
    }
}

/*
 * Starts a program, waits for it to end and hands back its trimmed standard output, turning a
 * non-zero exit code into an exception.
 */
using System.Diagnostics;

namespace Solvira.Benchmarks;

/// <summary>Other programs, run without a display.</summary>
internal static class Tool
{
    /// <summary>What the program wrote. One that fails ends the measurement.</summary>
    public static string Run(string program, string arguments, string folder = "")
    {
        var start = new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true, RedirectStandardError = true, WorkingDirectory = folder };
        start.Environment["SDL_VIDEO_DRIVER"] = "dummy";
        using Process process = Process.Start(start)!;
        // Both pipes are redirected, so errors are drained in the background while the output is
        // read; a full error pipe would block the program and this method with it.
        process.ErrorDataReceived += static (_, _) => { };
        process.BeginErrorReadLine();
        string output = process.StandardOutput.ReadToEnd().Trim();
        process.WaitForExit();
        return process.ExitCode == 0 ? output : throw new InvalidOperationException($"{program} failed: {output}");
    }
}

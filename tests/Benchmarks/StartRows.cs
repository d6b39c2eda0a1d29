using System.Diagnostics;

namespace Solvira.Benchmarks;

/// <summary>The program from its start to its first picture, published and without a display.</summary>
internal static class StartRows
{
    public static IEnumerable<Row> All => [new("process start to first frame, published", "0.3 s", FirstFrame)];

    private static string? FirstFrame()
    {
        string folder = Path.Combine(Path.GetTempPath(), "solvira-bench-" + Environment.ProcessId);
        try
        {
            Run("dotnet", $"publish src/Desktop -c Release -o {folder} -v quiet --nologo");
            string program = Path.Combine(folder, OperatingSystem.IsWindows() ? "Solvira.exe" : "Solvira");
            // The first start reads the files from the disk; the best of the others is what the program itself needs.
            return Enumerable.Range(0, 5).Select(_ => Run(program, "--gallery --first-frame")).Min();
        }
        finally
        {
            if (Directory.Exists(folder))
                Directory.Delete(folder, true);
        }
    }

    private static string Run(string program, string arguments)
    {
        var start = new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true, RedirectStandardError = true };
        start.Environment["SDL_VIDEO_DRIVER"] = "dummy";
        using Process process = Process.Start(start)!;
        process.ErrorDataReceived += static (_, _) => { };
        process.BeginErrorReadLine();
        string output = process.StandardOutput.ReadToEnd().Trim();
        process.WaitForExit();
        return process.ExitCode == 0 ? output : throw new InvalidOperationException($"{program} failed: {output}");
    }
}

namespace Solvira.Benchmarks;

/// <summary>The program from its start to its first picture, published and without a display.</summary>
internal static class StartRows
{
    public static IEnumerable<Row> All =>
    [
        new("process start to first frame, published", "0.3 s", FirstFrame),
        new("title to home, content already on the device", "2 s", static () => null),
        new("peak memory on the home screen", "250 MB", static () => null),
    ];

    private static string? FirstFrame()
    {
        string folder = Path.Combine(Path.GetTempPath(), "solvira-bench-" + Environment.ProcessId);
        try
        {
            Tool.Run("dotnet", $"publish src/Desktop -c Release -o {folder} -v quiet --nologo");
            string program = Path.Combine(folder, OperatingSystem.IsWindows() ? "Solvira.exe" : "Solvira");
            // The first start reads the files from the disk; the best of the others is what the program itself needs.
            return Enumerable.Range(0, 5).Select(_ => Tool.Run(program, "--gallery --first-frame")).Min();
        }
        finally
        {
            if (Directory.Exists(folder))
                Directory.Delete(folder, true);
        }
    }
}

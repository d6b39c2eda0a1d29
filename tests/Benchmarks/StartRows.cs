using Solvira.Studio;

namespace Solvira.Benchmarks;

/// <summary>The published program from its start on, without a display.</summary>
internal static class StartRows
{
    /// <summary>Time and memory of the way home, as the program tells them.</summary>
    private static readonly Lazy<string[]> Home = new(() => Publish(GoHome).Split(", "));

    public static IEnumerable<Row> All =>
    [
        new("process start to first frame, published", "0.3 s", () => Publish(program => Best(program, "--gallery --first-frame"))),
        new("process start to home, content already on the device", "2 s", static () => Home.Value[0]),
        new("peak memory on the home screen", "250 MB", static () => Home.Value[1]),
    ];

    private static string GoHome(string program)
    {
        string profile = "bench-" + Environment.ProcessId;
        try
        {
            // The first start signs in and downloads.
            Tool.Run(program, $"--to-home --profile {profile}");
            return Best(program, $"--to-home --profile {profile}");
        }
        finally
        {
            Directory.Delete(PlayerFolder.Open(profile).Path, true);
        }
    }

    /// <summary>The first start reads the files from the disk; the best of the others is what the program itself needs.</summary>
    private static string Best(string program, string arguments) => Enumerable.Range(0, 5).Select(_ => Tool.Run(program, arguments)).Min()!;

    private static string Publish(Func<string, string> measure)
    {
        string folder = Path.Combine(Path.GetTempPath(), "solvira-bench-" + Environment.ProcessId);
        Workshop workshop = Workshop.OfProject(Environment.CurrentDirectory)!;
        workshop.Make(workshop.BundlesOf(["title", "first"]));
        try
        {
            Tool.Run("dotnet", $"publish src/Desktop -c Release -o {folder} -v quiet --nologo");
            return measure(Path.Combine(folder, OperatingSystem.IsWindows() ? "Solvira.exe" : "Solvira"));
        }
        finally
        {
            if (Directory.Exists(folder))
                Directory.Delete(folder, true);
        }
    }
}

/*
 * Times the long jobs of a developer: building content into an empty folder and running the tests.
 * Build and Test do their preparations first and give only the job itself to Time. Paths and
 * commands are relative, so the benchmarks have to be started in the root of the project.
 */
using System.Diagnostics;
using System.Globalization;
using Solvira.Studio;

namespace Solvira.Benchmarks;

/// <summary>What developers wait for.</summary>
internal static class ProjectRows
{
    public static IEnumerable<Row> All =>
    [
        new("content built from nothing: what home needs", "60 s", () => Build("first")),
        new("content built from nothing: everything", "180 s", () => Build()),
        new("whole test suite", "90 s", Test),
    ];

    private static string Build(params string[] labels)
    {
        // A fresh folder for each build leaves no earlier output to reuse; it is deleted even when
        // the build fails.
        string folder = Directory.CreateTempSubdirectory("solvira-bench").FullName;
        try
        {
            return Time(() =>
            {
                var workshop = new Workshop(Path.GetFullPath("content"), folder);
                workshop.Make(workshop.BundlesOf(labels));
            });
        }
        finally
        {
            Directory.Delete(folder, true);
        }
    }

    private static string Test()
    {
        // Compiled beforehand and outside the clock. The configuration must match the one below,
        // as --no-build runs what is already there.
        Tool.Run("dotnet", "build -c Release -v quiet --nologo");
        return Time(() => Tool.Run("dotnet", "test -c Release --no-build --nologo"));
    }

    private static string Time(Action work)
    {
        var watch = Stopwatch.StartNew();
        work();
        return watch.Elapsed.TotalSeconds.ToString("0 s", CultureInfo.InvariantCulture);
    }
}

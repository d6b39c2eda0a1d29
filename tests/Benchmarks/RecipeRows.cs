/*
 * Measures how long a rebuild takes after one small change in a recipe. Measure first brings the
 * project's own build up to date, then copies recipes and output to a temporary folder, so that
 * the timed builds find only the changed recipe to redo. Median makes the changes one after
 * another in that copy, and the project's own recipes stay untouched. All rows read from one
 * shared array, whose order is that of Changes.
 */
using System.Diagnostics;
using System.Globalization;
using Solvira.Studio;

namespace Solvira.Benchmarks;

/// <summary>How long it takes after a change in a recipe until everything is ready again.</summary>
internal static class RecipeRows
{
    private const int Times = 3;

    /// <summary>
    /// To is a format string whose {0} takes the number of the attempt, so that each build meets a
    /// text it has not seen: "tempo=72" becomes "tempo=72.1", then "tempo=72.2" and "tempo=72.3".
    /// </summary>
    private static readonly (string What, string Budget, string File, string From, string To)[] Changes =
    [
        ("a skin of one person", "2 s", "people/skins/c2601.json", "\"coat\": \"#2f3f5c\"", "\"coat\": \"#2f3f5{0}\""),
        ("the longest piece of music", "2 s", "sound/scores/Title01.score", "tempo=72", "tempo=72.{0}"),
        ("an item", "2 s", "items/Coffee_Item1.txt", "at=-16,-10 size=1.7", "at=-16,-10 size=1.7{0}"),
        ("a place in all its lights", "10 s", "places/cafe-interior.txt", "x=-1.2 y=.98 z=5.92 h=.36", "x=-1.2 y=.98 z=5.92 h=.36{0}"),
    ];

    private static readonly Lazy<string[]> Measured = new(Measure);

    public static IEnumerable<Row> All => Changes.Select((change, i) => new Row("changed recipe: " + change.What, change.Budget, () => Measured.Value[i]));

    /// <summary>Changes a copy of the project.</summary>
    private static string[] Measure()
    {
        string project = Directory.CreateTempSubdirectory("solvira-bench").FullName;
        try
        {
            // Has to come before the copying, or the first timed build would also catch up on
            // whatever was out of date.
            Build(Environment.CurrentDirectory);
            Copy("content");
            Copy(Path.Combine("build", "content"));
            return [.. Changes.Select(change => Median(project, Path.Combine(project, "content", change.File), change.From, change.To))];
        }
        finally
        {
            Directory.Delete(project, true);
        }

        void Copy(string folder)
        {
            foreach (string file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
            {
                // Works because folder is relative, and with it each file found: an absolute path
                // would make Path.Combine drop the project folder.
                string copy = Path.Combine(project, file);
                Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
                File.Copy(file, copy);
            }
        }
    }

    private static string Median(string project, string file, string from, string to)
    {
        string recipe = File.ReadAllText(file);
        // Without this check Replace would change nothing, and a build with nothing to do would
        // pass for a fast one.
        if (!recipe.Contains(from))
            throw new InvalidDataException($"{file} has no \"{from}\" any more.");
        double[] seconds = [.. Enumerable.Range(1, Times).Select(number =>
        {
            // Starts from the text read at first, so the changes do not pile up. The last one
            // stays in the copy, but it is already built when the next recipe is timed.
            File.WriteAllText(file, recipe.Replace(from, string.Format(CultureInfo.InvariantCulture, to, number)));
            var watch = Stopwatch.StartNew();
            Build(project);
            return watch.Elapsed.TotalSeconds;
        }).Order()];
        // With three sorted times this is the middle one: 1.4, 1.9 and 3.2 give "1.9 s".
        return seconds[Times / 2].ToString("0.0 s", CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Runs the build as a process of its own, so its start counts towards the time. The quotes
    /// hold a path with spaces together.
    /// </summary>
    private static void Build(string project) => Tool.Run("dotnet", $"\"{typeof(Workshop).Assembly.Location}\" build", project);
}

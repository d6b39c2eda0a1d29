/*
 * Runs PaintingProgram on a fresh copy of the project's content, which starts without anything
 * made. One test sends good, broken, simultaneous and unknown orders to the same program. The
 * other starts the studio's serve command as a process without fonts and reads the catalogue it
 * leaves. The constructor copies before it creates the program, and Dispose ends the program
 * before it deletes the folder it works in.
 */
using System.Diagnostics;
using Solvira.Engine;

namespace Solvira.Studio.Tests;

/// <summary>Orders content as a game does, from a project that was just cloned.</summary>
public sealed class PaintingProgramTests : IDisposable
{
    private readonly string _project = Directory.CreateTempSubdirectory("solvira-project-").FullName;
    private readonly PaintingProgram _painting;

    public PaintingProgramTests()
    {
        Copy(Path.Combine(Workshop.FindProject(AppContext.BaseDirectory)!, "content"), Path.Combine(_project, "content"));
        _painting = new(_project);
    }

    public void Dispose()
    {
        _painting.Dispose();
        Directory.Delete(_project, true);
    }

    [Fact]
    public async Task Every_order_is_answered_and_a_mended_mistake_is_forgiven()
    {
        string plan = Path.Combine(_project, "content", "bundles.txt");
        string[] lines = File.ReadAllLines(plan);
        // Breaks the plan of the bundles and puts it back. The same PaintingProgram has to answer
        // afterwards, so it may not hold on to the failure.
        File.AppendAllText(plan, "\nthis is no bundle");
        await Assert.ThrowsAsync<InvalidDataException>(() => _painting.Make("texts"));
        File.WriteAllLines(plan, lines);

        // Two orders for one bundle at the same time must both be answered, and with the same
        // bundle.
        Bundle[] both = await Task.WhenAll(_painting.Make("texts"), _painting.Make("texts"));
        Assert.Equal(both[0], both[1]);
        Assert.True(File.Exists(Path.Combine(_painting.Output, "bundles", both[0].File)));
        Assert.Contains(both[0], Catalogue.Read(File.ReadAllBytes(Path.Combine(_painting.Output, Catalogue.FileName))).Bundles);
        // A name with a line break and an empty one must be refused like any other unknown name,
        // without upsetting the orders after them.
        foreach (string unknown in new[] { "no such bundle", "two\nlines", "" })
            await Assert.ThrowsAsync<KeyNotFoundException>(() => _painting.Make(unknown));
    }

    [Fact]
    public void Letters_stay_where_their_font_is_no_longer_installed()
    {
        var workshop = new Workshop(Path.Combine(_project, "content"), _painting.Output);
        const string font = "Title/Cabin 500", never = "Title/Cabin 700";
        // Made while the fonts can still be found. The other font is left unmade on purpose, to
        // compare with.
        workshop.MakeFile(workshop.Products.Single(static product => product.Key == font));
        string noFonts = Path.Combine(_project, "fonts.conf");
        // A configuration that names no font folder, so fontconfig finds no fonts in the new
        // process.
        File.WriteAllText(noFonts, "<fontconfig/>");
        var start = new ProcessStartInfo("dotnet", [typeof(Workshop).Assembly.Location, "serve"])
        {
            WorkingDirectory = _project,
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            Environment = { ["FONTCONFIG_FILE"] = noFonts },
        };
        using Process program = Process.Start(start)!;
        // Waits until the program has said its first line. Closing its input then lets it end;
        // WaitForExit has no time limit and would hang if it didn't.
        program.StandardOutput.ReadLine();
        program.StandardInput.Close();
        program.WaitForExit();
        Catalogue catalogue = Catalogue.Read(File.ReadAllBytes(Path.Combine(_painting.Output, Catalogue.FileName)));
        // The font that was made stays in the catalogue, and the one that can't be made any more
        // is left out.
        Assert.Equal([font], catalogue.Assets.Select(static asset => asset.Key).Intersect([font, never]));
    }

    internal static void Copy(string from, string to)
    {
        // Goes by files, so empty folders aren't copied. File.Copy doesn't overwrite: a file
        // already at the target makes it throw.
        foreach (string file in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }
}

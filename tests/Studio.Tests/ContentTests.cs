/*
 * Goes through the project's real content: assets the game asks for, board pictures, chat and
 * story checks, and whether bundles and products come out the same twice. Project, Workshop and
 * Keys are static and shared by the tests, while each test gets an output folder of its own that
 * Dispose deletes. Whatever a test writes goes into that folder, so the project itself is left
 * alone.
 */
using System.IO.Compression;
using System.Text.Json;
using Solvira.Engine;
using Solvira.Studio.Chat;
using Solvira.Studio.People;
using Solvira.Studio.Stories;

namespace Solvira.Studio.Tests;

/// <summary>The project's own content: that all of it can be made, and that what belongs together is there.</summary>
public sealed class ContentTests : IDisposable
{
    /// <summary>
    /// Static fields are set in the order they are written: Workshop needs Project, and Keys needs
    /// Workshop, so the three lines can't be swapped.
    /// </summary>
    private static readonly string Project = FindProject();
    private static readonly Workshop Workshop = Workshop.OfProject(Project)!;
    private static readonly HashSet<string> Keys = [.. Workshop.Catalogue.Assets.Select(asset => asset.Key)];

    private readonly DirectoryInfo _output = Directory.CreateTempSubdirectory("content");

    public void Dispose() => _output.Delete(true);

    /// <summary>
    /// Missing may list assets that have something in Otherwise; those are let through, and an
    /// entry with nothing there fails the test.
    /// </summary>
    [Fact]
    public void Everything_that_the_game_asks_for_exists() => Assert.DoesNotContain(Workshop.Missing, asked => asked.Otherwise == "");

    [Fact]
    public void No_label_is_a_key() => Assert.DoesNotContain(Workshop.Catalogue.Assets.SelectMany(asset => asset.Labels ?? []), Keys.Contains);

    [Fact]
    public void Every_item_of_the_board_has_a_picture()
    {
        using JsonDocument elements = JsonDocument.Parse(File.ReadAllText(Path.Combine(Project, "content", "board", "elements.json")),
            new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
        // A picture is known by the last part of its key, whatever folders lie between it and
        // Items, Generators or Consumers.
        HashSet<string> pictures = [.. Keys.Select(key => key.Split('/')).Where(parts => parts[0] is "Items" or "Generators" or "Consumers")
            .Select(parts => parts[^1])];
        string[] ids = [.. elements.RootElement.EnumerateArray().SelectMany(line => line.GetProperty("Chain").EnumerateArray())
            .Select(item => item.GetProperty("Name").GetString()!)];
        // Without this, a file in which no item is found would pass, as an empty list has nothing
        // missing.
        Assert.NotEmpty(ids);
        Assert.Empty(ids.Except(pictures));
    }

    /// <summary>
    /// Every character gets a ChatCheck of its own, so the checks can run side by side.
    /// </summary>
    [Fact]
    public void Nobody_falls_silent_in_the_chat() =>
        Assert.Empty(ChatCheck.Characters(Path.Combine(Project, "content")).AsParallel().SelectMany(name => new ChatCheck(Path.Combine(Project, "content"), name).Slips));

    [Fact]
    public void The_story_has_no_slips() => Assert.Empty(new StoryCheck(Path.Combine(Project, "content"), Keys).Slips);

    /// <summary>
    /// Covers three rules in turn: two empty output folders get equal bundles, a bundle that is
    /// already there isn't written again, and a damaged one is replaced.
    /// </summary>
    [Fact]
    public void The_same_sources_make_the_same_bundle_and_nothing_is_made_twice()
    {
        const string name = "scenes-01";
        Workshop first = In("first"), second = In("second");
        Bundle bundle = first.Make(name);
        Assert.Equal(bundle, second.Make(name));
        Assert.Equal(bundle, first.Catalogue.Bundles.Single(listed => listed.Name == name));

        string file = Path.Combine(first.Output, "bundles", bundle.File);
        DateTime made = File.GetLastWriteTimeUtc(file);
        // A new Workshop on the same folder remembers nothing from the first, so it must see from
        // the files that the bundle is already made.
        Assert.Equal(bundle, In("first").Make(name));
        Assert.Equal(made, File.GetLastWriteTimeUtc(file));
        // The time of the file no longer helps here: its content is broken, and Make has to notice
        // that and write it anew. Opening it as an archive below would fail otherwise.
        File.WriteAllText(file, "cut off");
        Assert.Equal(bundle, In("first").Make(name));
        using ZipArchive archive = ZipFile.OpenRead(file);
        Assert.Contains(archive.Entries, entry => entry.FullName == "Stories/Configs/story_01_001");

        Workshop In(string folder) => new(Path.Combine(Project, "content"), Path.Combine(_output.FullName, folder));
    }

    [Fact]
    public void New_clothes_may_begin_with_one_person()
    {
        string people = Path.Combine(_output.FullName, "people");
        Directory.CreateDirectory(Path.Combine(people, "skins"));
        foreach (string file in Directory.GetFiles(Path.Combine(Project, "content", "people")))
            File.Copy(file, Path.Combine(people, Path.GetFileName(file)));
        // Only the files directly in people were copied, so this is the one file in skins and
        // gives the clothes to a single person.
        File.WriteAllText(Path.Combine(people, "skins", "sunday.json"), """{ "ethan": { "like": "default", "colors": { "coat": "#6a8caf" } } }""");
        foreach (Product group in PeopleCraft.Products(people).Where(product => product.Key.StartsWith("sunday_")))
            Assert.NotEmpty(group.Make());
    }

    [Theory]
    [InlineData("Title/board")]
    [InlineData("Field/Ch2")]
    [InlineData("Sounds/Button")]
    [InlineData("CharacterTouchSounds/momo_01_001-ja")]
    public void Pictures_and_sounds_are_repeatable(string key)
    {
        // Single also fails when a key was renamed or is there twice, so keep the keys above in
        // step with the recipes.
        Product product = Workshop.Products.Single(product => product.Key == key);
        Assert.Equal(product.Make(), product.Make());
    }

    private static string FindProject()
    {
        string folder = AppContext.BaseDirectory;
        // Stops at the first folder upwards that holds the solution file; the tests have to be run
        // from somewhere below it.
        while (!File.Exists(Path.Combine(folder, "Solvira.slnx")))
            folder = Path.GetDirectoryName(folder)!;
        return folder;
    }
}

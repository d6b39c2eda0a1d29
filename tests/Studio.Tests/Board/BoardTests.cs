/*
 * Checks the board's quests, its element settings and a simulated player against the project's
 * real content folder. Two tests compare that content with what the checking and writing code
 * produces. Another puts a wrong pair of items into a temporary copy of the quest files and
 * expects the checker to name the mistake. xUnit makes a new instance for every test, so each has
 * its own copy folder and catalogue, and Dispose removes the folder.
 */
using Solvira.Studio.Board;

namespace Solvira.Studio.Tests.Board;

public sealed class BoardTests : IDisposable
{
    private static readonly string Folder = Path.Combine(ProjectFolder(), "content", "board");

    private readonly DirectoryInfo _copy = Directory.CreateTempSubdirectory("board");
    private readonly Catalogue _catalogue = new(Folder);

    public void Dispose() => _copy.Delete(true);

    /// <summary>
    /// Run reports rules that hold as well as broken ones, so the test looks at IsRight instead of
    /// expecting an empty list.
    /// </summary>
    [Fact]
    public void Quests_are_as_they_must_be() =>
        Assert.All(QuestCheck.Run(_catalogue, new Story(_catalogue, Folder)), finding => Assert.True(finding.IsRight, finding.ToString()));

    [Theory]
    [InlineData("main_05_02_01_03", "Food_Item1_Lv2_HandfulOfNuts", "Food_Item1_Lv3_Biscuits", "Quests with two items of one line")]
    [InlineData("main_01_01_01_03", "Beverage_Item1_Lv2_PaperCup", "Food_Item2_Lv2_Dough", "Groups that ask for an item twice")]
    [InlineData("main_05_02_01_03", "Food_Item1_Lv2_HandfulOfNuts", "Seed_Item1_Lv1_SingleSeed", "Seed quests elsewhere")]
    [InlineData("main_05_02_01_03", "Food_Item1_Lv2_HandfulOfNuts", "Coffee_Item1_Lv2_RoastedBeans", "Items that the generators owned by then can't make")]
    [InlineData("main_05_02_01_03", "Food_Item1_Lv2_HandfulOfNuts", "Medicine_Item1_Lv10_SurgeryKit", "Highest level by chapter")]
    public void A_wrong_quest_is_found(string id, string first, string second, string finding)
    {
        // The change below is made to copies, so the project's own quests stay as they are.
        foreach (string name in new[] { "quests.csv", "rewards.csv" })
            File.Copy(Path.Combine(Folder, name), Path.Combine(_copy.FullName, name));
        Quest quest = new Story(_catalogue, _copy.FullName).Quests.Single(quest => quest.Id == id);
        // The changed quest is looked for by a third Story, read from the folder again, so the
        // change must have reached the files.
        new Story(_catalogue, _copy.FullName).Change([quest with { Items = [_catalogue[first], _catalogue[second]] }]);
        Assert.Contains(QuestCheck.Run(_catalogue, new Story(_catalogue, _copy.FullName)), found => found.What == finding && !found.IsRight);
    }

    [Fact]
    public void Element_settings_follow_from_items_and_rules() =>
        Assert.Equal(new ElementWriter(_catalogue).Write(), File.ReadAllText(Path.Combine(Folder, "elements.json")));

    [Fact]
    public void Somebody_who_never_pays_sees_the_end()
    {
        // Plays the real story through from the first chapter, so a change to quests, rewards or
        // items can move these numbers.
        Player player = new Player(_catalogue, new Story(_catalogue, Folder), Habits.Thrifty, 1).Play();
        Assert.Equal(31, player.Chapters.Count);
        Assert.InRange(player.Chapters[^1].Finished, 90, 150);
        Assert.Equal(0, player.DeadEnds);
    }

    private static string ProjectFolder()
    {
        string folder = AppContext.BaseDirectory;
        // Climbs from the folder of the built tests to the one that holds the solution. Outside
        // the project tree the climb ends at the root, where GetDirectoryName gives null and
        // Path.Combine throws.
        while (!File.Exists(Path.Combine(folder, "Solvira.slnx")))
            folder = Path.GetDirectoryName(folder)!;
        return folder;
    }
}

/*
 * Compares the scenes made by the content workshop with the tables of the game, and measures their
 * lines in the real dialogue window. The scenes are read once and shared by both tests. The first
 * test looks up the ids in the scenes and matches replay titles with replay groups; the second
 * gathers the lines that are too high for their box, so that one failure names them all.
 */
using System.Text;
using Solvira.Core.Helpers;
using Solvira.Core.Localization;
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.EventStoryStructs;
using Solvira.Home.Story;

namespace Solvira.Game.Tests.Story;

/// <summary>The project's own scenes, as the game knows its story and shows its lines.</summary>
public sealed class WrittenStoryTests : StoryTest
{
    private static readonly StoryConfig[] Scenes = [.. StandInContent.Workshop.Products.Where(product => product.Key.StartsWith("Stories/Configs/", StringComparison.Ordinal))
        .Select(product => StoryConfig.Read(Encoding.UTF8.GetString(product.Make())))];

    [Fact]
    public void Scenes_prayers_and_titles_are_those_of_the_tables()
    {
        // The checks over all scenes would pass on an empty list, so this has to come first.
        Assert.NotEmpty(Scenes);
        Assert.All(Scenes, scene => Assert.NotNull(StoryKind.Of(scene.StoryId)));
        Assert.All(Scenes.SelectMany(scene => scene.Entries), entry =>
        {
            // An entry without a prayer has an empty text here, which splits into nothing and
            // passes.
            Assert.All(entry.PrayerId.Split(", ", StringSplitOptions.RemoveEmptyEntries), id => Assert.Contains(id, StoryPrayerStruct.Map));
            Assert.True(entry.HighlightId == "" || StoryHighlightStruct.Map.ContainsKey(entry.HighlightId));
            Assert.True(entry.SfxId == "" || StorySfxStruct.Map.ContainsKey(entry.SfxId), entry.SfxId);
        });

        HashSet<string> written = [.. Scenes.Select(scene => scene.StoryId)];
        // A replay group takes part if its first scene has been written, and its title must then
        // exist in the same order.
        Assert.Equal(StoryReplayGroupStruct.Map.Values.Where(group => written.Contains(group.StoryIds.Split(", ")[0])).Select(group => group.StoryReplayGroupId), TitlesOf("StoryReplay"));
        // The first row of these tables has no title and is skipped.
        Assert.Equal(new SideStoryStructs.Vive8zoStoryStructs.Vive8zoStoryReplayGroupStruct().Map.Keys.Skip(1), TitlesOf("Vive8zoStoryReplay"));
        Assert.All(EventStoryRow.All, row => Assert.Equal(EventStorySelector.GetStoryReplayGroupStruct(row.Initial + "-story-replay-group")!.Map.Keys.Skip(1), TitlesOf(row.Texts + "StoryReplay")));

        static IEnumerable<string> TitlesOf(string table) =>
            TextTable.Parse(table, Encoding.UTF8.GetString(StandInContent.Workshop.Products.Single(product => product.Key == "Texts/" + table).Make())).Keys;
    }

    [Fact]
    public void Every_line_fits_into_its_box_in_every_language()
    {
        Node window = StoryDialogueWindow.Build();
        // The window needs a place on the stage and a moment to be laid out before its labels have
        // sizes to compare.
        Rig.Stage.Root.Add(window);
        Rig.Advance(.1);
        // Of the labels in the box, the highest is taken as the one that holds the line.
        Label box = window.Find("DialogueBox")!.GetAll<Label>().MaxBy(label => label.Node.Size.Y)!;
        List<string> cut = [];
        SystemLanguage[] languages = [SystemLanguage.Japanese, SystemLanguage.Korean, SystemLanguage.ChineseTraditional, SystemLanguage.ChineseSimplified, SystemLanguage.English];
        foreach (SystemLanguage language in languages)
        {
            Rig.InFrame(() => LanguageSettingHelper.ChangeLanguage(language));
            // Puts a name in place of {user_name}, since that adds to the width, and wraps each
            // text at the width of the box. A line without a text in this language is passed over.
            cut.AddRange(
                from scene in Scenes
                from entry in scene.Entries
                let text = TextTables.Find(StoryKind.Of(scene.StoryId)!.Dialogues)!.Find(entry.EntryId, LanguageSettingHelper.GetLocaleCodeFor(language))?.Replace("{user_name}", "Rosalind")
                where text != null && box.Measure(text, box.Node.Size.X).Y > box.Node.Size.Y
                select $"{entry.EntryId} {language}: {text}");
        }

        Assert.Empty(cut);
    }
}

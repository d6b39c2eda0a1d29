using System.Runtime.CompilerServices;
using System.Text;
using Solvira.Core.Story.StoryStructs;

namespace Solvira.Game.Tests.Story;

public class StoryKeysTests
{
    private static readonly (string Table, IEnumerable<string> Ids)[] Tables =
    [
        (nameof(StoryStruct), StoryStruct.Map.Keys),
        (nameof(StoryReplayGroupStruct), StoryReplayGroupStruct.Map.Keys),
        (nameof(StoryQuestMainGroupStruct), StoryQuestMainGroupStruct.Map.Keys),
        (nameof(StoryQuestMainGroupRewardStruct), StoryQuestMainGroupRewardStruct.Map.Keys),
        (nameof(StoryQuestSubGroupStruct), StoryQuestSubGroupStruct.Map.Keys),
        (nameof(StoryQuestStruct), StoryQuestStruct.Map.Keys),
        (nameof(StoryPrayerStruct), StoryPrayerStruct.Map.Keys),
        (nameof(StorySfxStruct), StorySfxStruct.Map.Keys),
    ];

    [Fact]
    public void Written_keys_are_those_of_the_tables()
    {
        string file = Path.Combine(SourceFolder(), "../../../src/Game/Story/Tables/ItemKeys.g.cs");
        string keys = Write();
        if (File.ReadAllText(file) == keys)
            return;
        File.WriteAllText(file, keys);
        Assert.Fail("Rows have changed. ItemKeys.g.cs has been written anew: build and test again.");
    }

    /// <summary>"prayer_28_012_ena-02" is called Prayer28012Ena02.</summary>
    internal static string NameOf(string id) => string.Concat(id.Split('_', '-').Select(word => char.ToUpperInvariant(word[0]) + word[1..]));

    private static string Write()
    {
        StringBuilder text = new("""
            // The keys of the story tables' rows, so that code can name one: StoryQuestStruct.ItemKey.Main01090101.
            // They follow from the rows. ./test compares them, and writes this file anew after a change: nobody edits it.
            // It is kept with the sources, not made by each build, because rows change a few times a year: builds stay
            // fast, every editor finds a key's definition, and a review shows which keys moved.
            namespace Solvira.Core.Story.StoryStructs;

            """);
        foreach ((string table, IEnumerable<string> ids) in Tables)
        {
            text.Append($"\npublic static partial class {table}\n{{\n    public enum ItemKey\n    {{\n");
            foreach (string[] line in ids.Select(NameOf).Chunk(8))
                text.Append($"        {string.Join(", ", line)},\n");
            text.Append("    }\n}\n");
        }

        return text.ToString();
    }

    private static string SourceFolder([CallerFilePath] string path = "") => Path.GetDirectoryName(path)!;
}

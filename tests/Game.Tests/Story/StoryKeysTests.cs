/*
 * Builds the text of three C# sources from the rows of the tables and compares each with the copy
 * among the game's sources. Each test puts its text together in memory and hands it to Compare,
 * which overwrites a differing or missing file and then fails. The rewritten names only count once
 * they are compiled, so a second build and run is needed to pass. NameOf turns row ids into
 * identifiers for all three, so a change to it changes every written name.
 */
using System.Runtime.CompilerServices;
using System.Text;
using Solvira.Core.Story.StoryStructs;
using Solvira.Story.Tables;

namespace Solvira.Game.Tests.Story;

public class StoryKeysTests
{
    /// <summary>
    /// Heads all three files, so a changed word here rewrites them all. The empty last line ends
    /// the text with a line break; without it the namespace would land on the last comment line and
    /// vanish into it.
    /// </summary>
    private const string Explanation = """
        // Names for the rows of the story tables, so that code can speak of one: StoryQuestStruct.ItemKey.Main01090101.
        // They follow from the rows. ./test compares them, and writes this file anew after a change: nobody edits it.
        // It is kept with the sources because only the tables themselves know their rows. Whatever wrote it while
        // compiling would have to repeat their rules, and would do so in every build for a few changes a year.

        """;

    /// <summary>
    /// The order here is the order in the file, and nameof ties each name to the class that the
    /// written part extends.
    /// </summary>
    private static readonly (string Table, IEnumerable<string> Ids)[] TablesWithKeys =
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

    private static readonly (string Table, IEnumerable<string> Ids)[] TablesWithConstants =
    [
        (nameof(CharacterStruct), CharacterStruct.Map.Keys),
        (nameof(CharacterSkinStruct), CharacterSkinStruct.Map.Keys),
        (nameof(BackgroundStruct), BackgroundStruct.Map.Keys),
    ];

    [Fact]
    public void Written_keys_are_those_of_the_tables()
    {
        var text = new StringBuilder($"{Explanation}namespace Solvira.Core.Story.StoryStructs;\n");
        foreach ((string table, IEnumerable<string> ids) in TablesWithKeys)
        {
            // The members get no values of their own, so they are numbered from 0 in row order: a
            // row put in the middle shifts the numbers after it.
            text.Append($"\npublic static partial class {table}\n{{\n    public enum ItemKey\n    {{\n");
            // Eight names to a line: 18 rows give lines of 8, 8 and 2. Two ids that differ only in
            // their separators would get the same name, and the enum would not compile.
            foreach (string[] line in ids.Select(NameOf).Chunk(8))
                text.Append($"        {string.Join(", ", line)},\n");
            text.Append("    }\n}\n");
        }

        Compare("ItemKeys.g.cs", text.ToString());
    }

    [Fact]
    public void Written_constants_are_those_of_the_tables()
    {
        var text = new StringBuilder($"{Explanation}namespace Solvira.Story.Tables;\n");
        foreach ((string table, IEnumerable<string> ids) in TablesWithConstants)
        {
            text.Append($"\npublic static partial class {table}\n{{\n");
            foreach (string id in ids)
                text.Append($"    public const string {NameOf(id)} = \"{id}\";\n");
            text.Append("}\n");
        }

        Compare("Constants.g.cs", text.ToString());
    }

    [Fact]
    public void Side_stories_and_events_name_their_rows()
    {
        var text = new StringBuilder(Explanation);
        // Reflection promises no order, so types are sorted by name and the groups by namespace,
        // ordinally, to give the same text on each machine. GroupBy keeps the order of names
        // within a group.
        foreach (IGrouping<string, Type> story in typeof(IStoryTable<>).Assembly.GetTypes().Where(IsTable).OrderBy(type => type.Name, StringComparer.Ordinal).GroupBy(type => type.Namespace!).OrderBy(story => story.Key, StringComparer.Ordinal))
        {
            text.Append($"\nnamespace {story.Key}\n{{");
            foreach (Type table in story)
            {
                text.Append($"\n    public sealed partial class {table.Name}\n    {{\n");
                // The table's type is known only at run time, so Map is looked up dynamically. The
                // class needs a public constructor without parameters.
                dynamic rows = Activator.CreateInstance(table)!;
                foreach (string id in rows.Map.Keys)
                    text.Append($"        public const string {NameOf(id)} = \"{id}\";\n");
                text.Append("    }\n");
            }

            text.Append("}\n");
        }

        Compare("ShortStoryConstants.g.cs", text.ToString());

        // Abstract classes are left out because they cannot be created. A class implements a
        // closed form of the interface, so its open definition is what gets compared.
        static bool IsTable(Type type) => type is { IsClass: true, IsAbstract: false }
            && type.GetInterfaces().Any(each => each.IsGenericType && each.GetGenericTypeDefinition() == typeof(IStoryTable<>));
    }

    /// <summary>"prayer_28_012_ena-02" is called Prayer28012Ena02.</summary>
    internal static string NameOf(string id) => string.Concat(id.Split('_', '-', '.').Select(word => char.ToUpperInvariant(word[0]) + word[1..]));

    private static void Compare(string name, string text)
    {
        string file = Path.Combine(SourceFolder(), "../../../src/Game/Story/Tables", name);
        if (File.Exists(file) && File.ReadAllText(file) == text)
            return;
        // Written before the failure, so that the next build picks it up. The test must still
        // fail, as the running assembly holds the old names.
        File.WriteAllText(file, text);
        Assert.Fail($"Rows have changed. {name} has been written anew: build and test again.");
    }

    /// <summary>
    /// The compiler fills in the path of this source file when no argument is given, so the result
    /// does not depend on the working directory.
    /// </summary>
    private static string SourceFolder([CallerFilePath] string path = "") => Path.GetDirectoryName(path)!;
}

/*
 * Writes small stories into a temporary source folder and checks how they are read, which slips
 * are reported and which products they become. Read turns one text into a Scene through
 * SceneReader, and Slips passes that to StoryCheck with a short list of known keys. The last test
 * writes several scene files and lets StoriesCraft make products from the whole folder. The
 * constructor must write the quest and event files first, because the order and the names of
 * stories come from them.
 */
using System.Text;
using System.Text.Json;
using Solvira.Studio.Stories;

namespace Solvira.Studio.Tests;

public sealed class StoryTests : IDisposable
{
    /// <summary>
    /// Begins with a line break so that it can follow a heading or a command directly. It has all
    /// five languages, so a scene made with it has no language missing.
    /// </summary>
    private const string Hello = "\nen  Hello.\nja  やあ。\nko  안녕.\ntw  你好。\ncn  你好。\n";

    /// <summary>
    /// What StoryCheck takes as existing pictures. A name that isn't here, such as
    /// ethan_hungry_default, is reported.
    /// </summary>
    private static readonly HashSet<string> Keys = ["Backgrounds/abbey_default_01_default", "Backgrounds/abbey_midnight_01_default", "ethan_happy_default", "ethan_happy_default-right"];

    private readonly DirectoryInfo _sources = Directory.CreateTempSubdirectory("story");

    public StoryTests()
    {
        _sources.CreateSubdirectory("story").CreateSubdirectory("scenes");
        _sources.CreateSubdirectory("board");
        // The first column gives the steps in order. The tutorial step stands between two stories
        // and is no scene to be written.
        Write("board/quests.csv", "step,item1,item2\nstory_01_001,,\ntutorial_01_01_01,x,\nstory_01_002,,\nstory_02_001,,\n");
        Write("events.json", """[{ "Initial": "c2601", "Type": "Custom2601", "Texts": "CustomNewYear2026" }]""");
        Write("story/quests/c2601.csv", "quests\nnpc-order\n");
        Write("story/quests/vive8zo.csv", "quests\nSoap\nblock\n");
    }

    public void Dispose() => _sources.Delete(true);

    [Fact]
    public void People_on_the_left_turn_to_the_others()
    {
        Scene scene = Read($"scene story_01_001\n\nplace abbey_default_01, dark\nethan, happy, left{Hello}\nethan, happy, right\n> clear\n> ask name, gender{Hello}\n-{Hello}");
        // A person on the left gets the drawing that looks to the right, one on the right the
        // plain one, and a line that begins with "-" shows nobody.
        Assert.Equal(["default-right", "default", ""], scene.Lines.Select(line => line.MainCharacterSkinInitial));
        Assert.Equal([2, 3, 0], scene.Lines.Select(line => line.SpeakingPosition));
        // The place is named once and holds for the lines after it. "dark" chooses the midnight
        // picture; it doesn't black the background out.
        Assert.All(scene.Lines, line => Assert.Equal(("midnight", false), (line.BackgroundTimeInitial, line.BackgroundBlackOut)));
        // Both commands stand before the second text and so belong to that line. The two questions
        // of one command are joined into a single event.
        Assert.Equal(("input_user_name, change_user_gender", true), (scene.Lines[1].SystemEventId, scene.Lines[1].ClearOtherCharacters));
        Assert.Empty(Slips(scene));
    }

    [Fact]
    public void Every_slip_is_found_at_its_place()
    {
        Assert.Equal(["story_01_001 has no lines."], Slips(Read("scene story_01_001\n")));
        Assert.Equal(
            [
                "title: the language cn is missing.",
                "line 1: there is no ethan_hungry_default.",
                "line 1: there is no Assets/AddressableAssets/Stories/Sounds/SFX/moo.mp3.",
                "line 2: the text of prayer_b is missing.",
                "line 2: the game does not know {name} (ja).",
                "line 3: too long (en): Nobody should ever have to read as much as this between two taps, whoever wrote it and however good it is.",
                "line 3: too long (tw): 一二三四五六七八九十一二三四五六七八九十一二三四五六七八九十一二三四五六七八九十一二三四五六七八九十一二三四五",
                "prayer_a: nobody reads it.",
            ],
            Slips(Read($$"""
                scene story_01_001
                en  Title
                ja  題
                ko  제목
                tw  題

                place abbey_default_01
                ethan, hungry, right
                > sound moo{{Hello}}
                -
                > prayer prayer_b{{Hello.Replace("やあ", "{name}")}}
                -
                en  Nobody should ever have to read as much as this between two taps, whoever wrote it and however good it is.
                ja  短い。
                ko  짧다.
                tw  一二三四五六七八九十一二三四五六七八九十一二三四五六七八九十一二三四五六七八九十一二三四五六七八九十一二三四五
                cn  短。

                prayer prayer_a{{Hello}}
                """)).Select(slip => slip["story_01_001, ".Length..]));
        // What can't be read throws instead of becoming a slip: a command that doesn't exist, and
        // a heading that differs from the name of the file, which Read always calls story_01_001.
        Assert.Throws<FormatException>(() => Read("scene story_01_001\n\n> dance\n"));
        Assert.Throws<FormatException>(() => Read("scene story_01_002\n"));
    }

    [Fact]
    public void A_title_begins_a_group_and_scenes_without_lines_wait()
    {
        Write("text/CharacterTouchSounds.txt", "");
        Write("sound/voices.txt", "");
        Write("sound/readings.txt", "");
        Write("story/scenes/story_01_001.txt", $"scene story_01_001{Hello}\n-{Hello}");
        // Has lines but no title, so it belongs to the group that story_01_001 began.
        Write("story/scenes/story_01_002.txt", $"scene story_01_002\n\n-{Hello}");
        Write("story/scenes/story_01_003.txt", $"scene story_01_003{Hello.Replace("Hello", "Bye")}\n-{Hello}");
        // Has a title but no lines, so it isn't made into a product and counts as still to be
        // written.
        Write("story/scenes/story_02_001.txt", $"scene story_02_001{Hello}");
        Write("story/scenes/c2601-story_01_001.txt", $"scene c2601-story_01_001{Hello}\n-{Hello}");
        Write("story/scenes/vive8zo-story_01_001.txt", $"scene vive8zo-story_01_001{Hello}\n-{Hello}");
        Dictionary<string, Product> products = StoriesCraft.Products(_sources.FullName).ToDictionary(product => product.Key);
        // The text file of c2601 gets its name from events.json. There is no entry for vive8zo, so
        // its own name is used with a capital letter. Sorting is ordinal so that the language of
        // the system can't change the order.
        Assert.Equal(
            [
                "Stories/Configs/c2601-story_01_001", "Stories/Configs/story_01_001", "Stories/Configs/story_01_002", "Stories/Configs/story_01_003",
                "Stories/Configs/vive8zo-story_01_001", "Texts/CustomNewYear2026StoryReplay", "Texts/StoryReplay", "Texts/Vive8zoStoryReplay",
            ],
            products.Keys.Order(StringComparer.Ordinal));
        string titles = Encoding.UTF8.GetString(products["Texts/StoryReplay"].Make());
        // Three scenes give two groups, since only titles are counted. The second group comes from
        // story_01_003, whose title is "Bye."
        Assert.Equal(["story_replay_group_01_001", "story_replay_group_01_002"], titles.Split('\n').Where(line => line.StartsWith("story", StringComparison.Ordinal)));
        Assert.Contains("en  Bye.", titles);
        Assert.StartsWith("c2601-story-replay-group_01_001\nen  Hello.", Encoding.UTF8.GetString(products["Texts/CustomNewYear2026StoryReplay"].Make()));
        // Scenes are listed whether their file has no lines, as with story_02_001, or doesn't
        // exist at all, as with c2601-story_01_002.
        Assert.Equal(["story_02_001", "c2601-story_01_002"], new StoryCheck(_sources.FullName, Keys).ToWrite);

        using JsonDocument scene = JsonDocument.Parse(products["Stories/Configs/story_01_002"].Make());
        Assert.Equal("story_01_002", scene.RootElement.GetProperty("_storyId").GetString());
        // A spoken text is found under the name of its scene and a three-digit number that starts
        // at 001. Scenes of an event keep theirs under the event's name, as the last check shows.
        Assert.Contains("story_01_002_001\nen  Hello.", scene.RootElement.GetProperty("_texts").GetProperty("StoryDialogue").GetString());
        using JsonDocument dated = JsonDocument.Parse(products["Stories/Configs/c2601-story_01_001"].Make());
        Assert.Contains("Hello.", dated.RootElement.GetProperty("_texts").GetProperty("CustomNewYear2026StoryDialogue").GetString());
    }

    private static IEnumerable<string> Slips(Scene scene) => new StoryCheck("", Keys).SlipsOf(scene);

    private Scene Read(string text)
    {
        // The file name is fixed, so a text given to Read needs the heading "scene story_01_001".
        // A second call replaces the first text.
        Write("story/scenes/story_01_001.txt", text);
        return SceneReader.Read(Path.Combine(_sources.FullName, "story/scenes/story_01_001.txt"));
    }

    private void Write(string file, string text)
    {
        string path = Path.Combine(_sources.FullName, file);
        // Tests may name folders that aren't there yet, such as text or sound. CreateDirectory
        // does nothing if the folder exists.
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}

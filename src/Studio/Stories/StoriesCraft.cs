using System.Text;
using Solvira.Studio.Sound.Voices;

namespace Solvira.Studio.Stories;

/// <summary>The scenes of the story as the game reads them, and the voices of all who speak.</summary>
internal sealed class StoriesCraft
{
    /// <summary>Voices are slow to make; how scenes are written must not make them anew.</summary>
    private static readonly string[] Scenes = ["Stories"], Voices = ["Sound"];

    /// <summary>The endings of voices in scenes and of those that answer a touch, and which text they speak.</summary>
    private static readonly (string InScenes, string OnTouch, string Text)[] Languages = [("en", "en", "en"), ("jp", "ja", "ja"), ("kr", "ko", "ko"),
        ("zh", "zh_TW", "tw")];

    private readonly VoiceBook _voices;
    private readonly StoryOrder _order;

    private StoriesCraft(string sources) => (_voices, _order) = (new(Path.Combine(sources, "sound")), new(sources));

    public static IEnumerable<Product> Products(string sources)
    {
        var craft = new StoriesCraft(sources);
        // A scene without lines would be over before anybody saw it. The game waits for those that do not exist.
        Scene[] scenes = [.. Scene.FilesIn(sources).Select(SceneReader.Read).Where(scene => scene.Lines.Count > 0)];
        return
        [
            .. scenes.GroupBy(scene => craft._order.TextsOf(scene.Id)).Select(Titles),
            .. scenes.SelectMany(craft.SceneAndVoices),
            .. TextBlock.Read(Path.Combine(sources, "text", "CharacterTouchSounds.txt")).SelectMany(craft.Touch),
        ];
    }

    /// <summary>The titles of one story. Its scenes are replayed in groups, and each that has a title begins one.</summary>
    private static Product Titles(IGrouping<string, Scene> story)
    {
        string titles = Scene.Table(
            from scene in story
            where scene.Title.Count > 0
            group scene by scene.Id[..scene.Id.LastIndexOf('_')] into chapter
            from opening in chapter.Index()
            select ($"{GroupsOf(chapter.Key)}_{opening.Index + 1:000}", opening.Item.Title));
        return new($"Texts/{story.Key}StoryReplay", titles, Scenes, () => Encoding.UTF8.GetBytes(titles));
    }

    /// <summary>"story_01" is replayed as "story_replay_group_01", "u2607-story_01" as "u2607-story-replay-group_01".</summary>
    private static string GroupsOf(string chapter) =>
        chapter.Replace("story_", chapter.StartsWith("story_", StringComparison.Ordinal) ? "story_replay_group_" : "story-replay-group_");

    private IEnumerable<Product> SceneAndVoices(Scene scene)
    {
        string texts = _order.TextsOf(scene.Id);
        yield return new($"Stories/Configs/{scene.Id}", Encoding.UTF8.GetString(scene.Write(texts)), Scenes, () => scene.Write(texts));
        foreach (SceneLine line in scene.Lines.Where(line => _voices.Knows(line.MainCharacterId)))
        {
            foreach (var (ending, _, language) in Languages)
            {
                if (line.Texts.TryGetValue(language, out string? text))
                    yield return Voice($"{scene.Id}/voice-{line.Order:000}-{line.MainCharacterId}-{ending}", text, line.MainCharacterId,
                        line.MainCharacterEmotion, language);
            }
        }
    }

    private IEnumerable<Product> Touch(TextBlock block)
    {
        string who = block.Head[0].Split('_')[0];
        return Languages.Select(language => Voice($"CharacterTouchSounds/{block.Head[0]}-{language.OnTouch}", block.Texts[language.Text], who, "default",
            language.Text));
    }

    private Product Voice(string key, string text, string speaker, string mood, string language)
    {
        bool isChinese = language == "tw";
        string spoken = _voices.Spell(text.Replace("{user_name}", ""), isChinese);
        return new(key, spoken + _voices.RecipeOf(speaker, mood), Voices, () => _voices.Say(spoken, speaker, mood, isChinese));
    }
}

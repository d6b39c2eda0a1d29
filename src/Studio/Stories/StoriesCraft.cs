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

    private StoriesCraft(string sources) => _voices = new(Path.Combine(sources, "sound", "voices.txt"));

    public static IEnumerable<Product> Products(string sources)
    {
        var craft = new StoriesCraft(sources);
        return Directory.EnumerateFiles(Path.Combine(sources, "story", "scenes"), "*.txt").Order(StringComparer.Ordinal).SelectMany(craft.SceneAndVoices)
            .Concat(TextBlock.Read(Path.Combine(sources, "text", "CharacterTouchSounds.txt")).SelectMany(craft.Touch));
    }

    private IEnumerable<Product> SceneAndVoices(string file)
    {
        Scene scene = SceneReader.Read(file);
        yield return new($"Stories/Configs/{scene.Id}", File.ReadAllText(file), Scenes, scene.Write);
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

    private Product Voice(string key, string text, string speaker, string mood, string language) =>
        new(key, text + _voices.RecipeOf(speaker, mood), Voices, () => _voices.Say(text.Replace("{user_name}", ""), speaker, mood, language == "tw"));
}

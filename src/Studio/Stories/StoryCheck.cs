/*
 * Looks for mistakes in the scenes and returns them as sentences rather than stopping at the
 * first. SlipsOf gathers what Languages finds in titles and prayers, what Line finds in each line,
 * and prayers that no line names, then puts the scene and the place in front. Line compares the
 * keys that a line needs with the given set, and measures its texts with RowsOf. A file that
 * SceneReader cannot read still throws while the results are being enumerated.
 */
using System.Text.RegularExpressions;

namespace Solvira.Studio.Stories;

/// <summary>Reads the story as a strict editor would.</summary>
/// <param name="sources">The folder with all recipes.</param>
/// <param name="keys">Everything that can be shown and heard.</param>
internal sealed partial class StoryCheck(string sources, IReadOnlySet<string> keys)
{
    private const int Rows = 3, Letters = 28, Characters = 18;

    /// <summary>A name that somebody may well choose.</summary>
    private const string Name = "Rosalind";

    /// <summary>All mistakes, each with its place.</summary>
    public IEnumerable<string> Slips => Written.SelectMany(SlipsOf);

    /// <summary>Scenes that stand in the story's order and have no lines yet.</summary>
    public IEnumerable<string> ToWrite => new StoryOrder(sources).Scenes.Except(Written.Where(scene => scene.Lines.Count > 0).Select(scene => scene.Id));

    /// <summary>
    /// Nothing is kept: each enumeration reads and parses the files again.
    /// </summary>
    private IEnumerable<Scene> Written => Scene.FilesIn(sources).Select(SceneReader.Read);

    public IEnumerable<string> SlipsOf(Scene scene)
    {
        if (scene.Lines.Count == 0)
            yield return $"{scene.Id} has no lines.";
        // An empty title is allowed, as such a scene continues the group before it; one with any
        // text must have all languages.
        IEnumerable<(string Where, string Slip)> found =
        [
            .. scene.Title.Count > 0 ? Languages(scene.Title).Select(slip => ("title", slip)) : [],
            .. scene.Lines.SelectMany(line => Line(scene, line).Select(slip => ($"line {line.Order}", slip))),
            .. scene.Prayers.SelectMany(prayer => Languages(prayer.Value).Select(slip => (prayer.Key, slip))),
            .. scene.Prayers.Keys.Except(scene.Lines.SelectMany(Prayers)).Select(id => (id, "nobody reads it.")),
        ];
        foreach (var (where, slip) in found)
            yield return $"{scene.Id}, {where}: {slip}";
    }

    /// <summary>
    /// A line may name several prayers, parted by ", ". Dropping empty entries makes a line without
    /// a prayer yield nothing.
    /// </summary>
    private static IEnumerable<string> Prayers(SceneLine line) => line.PrayerId.Split(", ", StringSplitOptions.RemoveEmptyEntries);

    private static IEnumerable<string> Languages(Texts texts)
    {
        // An empty text counts as missing, just like an absent one.
        foreach (string language in TextBlock.Languages.Where(language => texts.GetValueOrDefault(language, "") == ""))
            yield return $"the language {language} is missing.";
        foreach (var (language, text) in texts)
        {
            if (Placeholder.Matches(text).FirstOrDefault(found => found.Value != "{user_name}") is { } unknown)
                yield return $"the game does not know {unknown.Value} ({language}).";
        }
    }

    /// <summary>How many rows a text takes. Languages without spaces break anywhere.</summary>
    private static int RowsOf(string language, string text)
    {
        int room = language == "en" ? Letters : Characters;
        string[] words = language is "en" or "ko" ? text.Split(' ') : [.. text.Select(letter => letter.ToString())];
        // Only words parted by spaces need a gap; single letters stand side by side.
        int gap = words.Length > 1 && language is "en" or "ko" ? 1 : 0;
        int rows = 1, used = 0;
        foreach (string word in words)
        {
            // With 20 letters used in English, a word of 7 still fits (20 + 1 + 7 = 28) and one of
            // 8 opens a new row. Testing used > 0 keeps a long first word from leaving an empty
            // row above it.
            if (used > 0 && used + gap + word.Length > room)
                (rows, used) = (rows + 1, 0);
            used += word.Length + (used > 0 ? gap : 0);
        }

        return rows;
    }

    /// <summary>
    /// The closing brace is optional so that an unclosed "{user_name" is found too, and reported as
    /// unknown.
    /// </summary>
    [GeneratedRegex(@"\{[^}]*\}?")]
    private static partial Regex Placeholder { get; }

    private IEnumerable<string> Line(Scene scene, SceneLine line)
    {
        foreach (string key in Keys(line).Where(key => !keys.Contains(key)))
            yield return $"there is no {key}.";
        foreach (string prayer in Prayers(line).Where(prayer => !scene.Prayers.ContainsKey(prayer)))
            yield return $"the text of {prayer} is missing.";
        // A line that points has no texts, so it stops here, after its keys and prayers were
        // checked.
        if (line.HighlightId != "")
            yield break;
        foreach (string slip in Languages(line.Texts))
            yield return slip;
        // The placeholder is measured as the 8 letters of Name, not as its own 11.
        foreach (var (language, text) in line.Texts.Where(text => RowsOf(text.Key, text.Value.Replace("{user_name}", Name)) > Rows))
            yield return $"too long ({language}): {text}";
    }

    private static IEnumerable<string> Keys(SceneLine line)
    {
        // The level gets its two digits back: bluff, night, 1 and default give
        // "Backgrounds/bluff_night_01_default".
        yield return $"Backgrounds/{line.BackgroundInitial}_{line.BackgroundTimeInitial}_{line.BackgroundLevel:00}_{line.BackgroundSkinInitial}";
        // Position 0 shows nobody, so no picture is needed.
        if (line.SpeakingPosition > 0)
            yield return $"{(line.MainCharacterId == "user" ? "user_female" : line.MainCharacterId)}_{line.MainCharacterEmotion}_{line.MainCharacterSkinInitial}";
        if (line.SfxId != "")
            yield return $"Assets/AddressableAssets/Stories/Sounds/SFX/{line.SfxId}.mp3";
        if (line.PopupImageId != "")
            yield return $"Stories/images/Popup/{line.PopupImageId}";
    }
}

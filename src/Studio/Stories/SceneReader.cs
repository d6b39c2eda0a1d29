/*
 * Turns one scene file into a Scene. Read walks the blocks of the file: one headed "scene" gives
 * the title, one headed "prayer" a text by its id, and any other becomes a SceneLine. ReadLine
 * carries the place over from the line before, then passes each head through the private Read,
 * which hands it to Place or Direct or takes it as a speaker. Each step returns a changed copy of
 * the line, and a head that fits no form ends the reading with a FormatException.
 */
namespace Solvira.Studio.Stories;

/// <summary>Reads scenes as content/story/README.md shows them.</summary>
internal static class SceneReader
{
    /// <summary>
    /// The index of a word is what SpeakingPosition holds, so the order must stay: "left" gives 2.
    /// </summary>
    private static readonly string[] Positions = ["offstage", "center", "left", "right"];

    public static Scene Read(string file)
    {
        string id = Path.GetFileNameWithoutExtension(file);
        Texts title = new Dictionary<string, string>();
        List<SceneLine> lines = [];
        Dictionary<string, Texts> prayers = [];
        // Order 0 is only a start, so the first spoken line gets 1. Title and prayer blocks leave
        // it alone and use up no number. A prayer id that comes twice makes Add throw.
        var last = new SceneLine { StoryId = id, Order = 0 };
        foreach (TextBlock block in TextBlock.Read(file))
        {
            string[] first = block.Head[0].Split(' ', 2);
            if (first[0] == "scene")
                title = first[1] == id ? block.Texts : throw new FormatException($"{file} says that it is {first[1]}.");
            else if (first[0] == "prayer")
                prayers.Add(first[1], block.Texts);
            else
                lines.Add(last = ReadLine(block, last));
        }

        return new(id, title, lines, prayers);
    }

    /// <summary>Everything but the place is said anew for each line.</summary>
    private static SceneLine ReadLine(TextBlock block, SceneLine last)
    {
        var line = new SceneLine
        {
            StoryId = last.StoryId,
            Order = last.Order + 1,
            Texts = block.Texts,
            BackgroundInitial = last.BackgroundInitial,
            BackgroundTimeInitial = last.BackgroundTimeInitial,
            BackgroundLevel = last.BackgroundLevel,
            BackgroundSkinInitial = last.BackgroundSkinInitial,
            BackgroundBlackOut = last.BackgroundBlackOut,
        };
        // Heads apply from top to bottom, so where two set the same value the lower one wins.
        foreach (string head in block.Head)
            line = Read(line, head, $"{line.StoryId}, line {line.Order}");
        return line;
    }

    private static SceneLine Read(SceneLine line, string head, string where)
    {
        if (head == "-")
            return line;
        if (head.StartsWith("place ", StringComparison.Ordinal))
            return Place(line, head["place ".Length..].Split(", "));
        if (head.StartsWith("> ", StringComparison.Ordinal))
            return Direct(line, head[2..].Split(' ', 2), where);
        // Needs exactly three parts and a known position; IndexOf gives -1 for any other word.
        // "mira/summer, happy, left" becomes mira, happy, position 2 and the skin "summer-right".
        if (head.Split(", ") is not [var who, var mood, var position] || Array.IndexOf(Positions, position) is not (>= 0 and var at))
            throw new FormatException($"{where}: \"{head}\" is not understood.");
        string[] dressed = who.Split('/');
        string skin = dressed.Length > 1 ? dressed[1] : "default";
        // Everybody looks to the left, but whoever stands there turns to the others.
        return line with
        {
            MainCharacterId = dressed[0],
            MainCharacterSkinInitial = Positions[at] == "left" ? skin + "-right" : skin,
            MainCharacterEmotion = mood,
            SpeakingPosition = at
        };
    }

    /// <summary>"bluff_night_01", perhaps with a skin, perhaps dark or dim.</summary>
    private static SceneLine Place(SceneLine line, string[] words)
    {
        string[] parts = words[0].Split('_');
        // After dark a place is painted anew. Where the scene names the hour itself, it only steps back.
        bool hasNight = parts[1] == "default" && words.Contains("dark");
        // All five values are set, so a new place also ends an earlier blackout.
        // "bluff_default_01, dark" gives midnight without blackout, "bluff_night_01, dark" keeps
        // night and blacks out.
        return line with
        {
            BackgroundInitial = parts[0],
            BackgroundTimeInitial = hasNight ? "midnight" : parts[1],
            BackgroundLevel = int.Parse(parts[2]),
            BackgroundSkinInitial = parts.Length > 3 ? parts[3] : "default",
            BackgroundBlackOut = !hasNight && words.Length > 1,
        };
    }

    private static SceneLine Direct(SceneLine line, string[] words, string where)
    {
        string what = words.Length > 1 ? words[1] : "";
        // The bare "clear" must be tested before the one with names. "ask name, gender" becomes
        // "input_user_name, change_user_gender", and "point shop-button" becomes
        // "game_shop_button".
        return words[0] switch
        {
            "sound" => line with { SfxId = what },
            "shake" => line with { EffectId = "camera_shake" },
            "picture" => line with { PopupImageId = what },
            "prayer" => line with { PrayerId = what },
            "clear" when what == "" => line with { ClearOtherCharacters = true },
            "clear" => line with { ClearSpecificCharacters = what.Split(", ") },
            "nameless" => line with { HideCharacterName = true },
            "silhouette" => line with { CharacterSilhouette = true },
            "ask" => line with { SystemEventId = string.Join(", ", what.Split(", ").Select(word => word == "name" ? "input_user_name" : "change_user_gender")) },
            "point" => line with { HighlightId = $"game_{what.Replace('-', '_')}" },
            "style" => line with { FontStyle = what },
            _ => throw new FormatException($"{where}: nobody can \"{words[0]}\"."),
        };
    }
}

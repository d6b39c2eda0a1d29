namespace Solvira.Studio.Stories;

/// <summary>Reads scenes as content/story/README.md shows them.</summary>
internal static class SceneReader
{
    private static readonly string[] Positions = ["offstage", "center", "left", "right"];

    public static List<SceneLine> Read(string file)
    {
        string id = Path.GetFileNameWithoutExtension(file);
        List<SceneLine> lines = [];
        var place = new SceneLine { StoryId = id, Order = 0, Texts = new Dictionary<string, string>() };
        foreach (TextBlock block in TextBlock.Read(file))
        {
            if (block.Head is [var first, ..] && (first.StartsWith("scene ", StringComparison.Ordinal) || first.StartsWith("prayer ", StringComparison.Ordinal)))
                continue;
            SceneLine line = place with { Order = lines.Count + 1, Texts = block.Texts };
            foreach (string head in block.Head)
                line = Read(line, head, $"{id}, line {line.Order}");
            lines.Add(line);
            place = place with
            {
                BackgroundInitial = line.BackgroundInitial,
                BackgroundTimeInitial = line.BackgroundTimeInitial,
                BackgroundLevel = line.BackgroundLevel,
                BackgroundSkinInitial = line.BackgroundSkinInitial,
                BackgroundBlackOut = line.BackgroundBlackOut,
            };
        }

        return lines;
    }

    private static SceneLine Read(SceneLine line, string head, string where)
    {
        if (head == "-")
            return line;
        if (head.StartsWith("place ", StringComparison.Ordinal))
            return Place(line, head["place ".Length..].Split(", "));
        if (head.StartsWith("> ", StringComparison.Ordinal))
            return Direct(line, head[2..].Split(' ', 2), where);
        if (head.Split(", ") is not [var who, var mood, var position] || Array.IndexOf(Positions, position) is not (>= 0 and var at))
            throw new FormatException($"{where}: \"{head}\" is not understood.");
        string[] dressed = who.Split('/');
        return line with { MainCharacterId = dressed[0], MainCharacterSkinInitial = dressed.Length > 1 ? dressed[1] : "default", MainCharacterEmotion = mood, SpeakingPosition = at };
    }

    /// <summary>"bluff_night_01", perhaps with a skin, perhaps dark.</summary>
    private static SceneLine Place(SceneLine line, string[] words)
    {
        string[] parts = words[0].Split('_');
        return line with
        {
            BackgroundInitial = parts[0],
            BackgroundTimeInitial = parts[1],
            BackgroundLevel = int.Parse(parts[2]),
            BackgroundSkinInitial = parts.Length > 3 ? parts[3] : "default",
            BackgroundBlackOut = words.Contains("dark"),
        };
    }

    private static SceneLine Direct(SceneLine line, string[] words, string where)
    {
        string what = words.Length > 1 ? words[1] : "";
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

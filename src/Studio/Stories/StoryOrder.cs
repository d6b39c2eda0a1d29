using System.Text.Json;
using System.Text.Json.Nodes;

namespace Solvira.Studio.Stories;

/// <summary>Which scenes there are, in the order of play: those of the main story, of the events, and of single characters.</summary>
/// <param name="sources">The folder with all recipes.</param>
internal sealed class StoryOrder(string sources)
{
    private readonly Dictionary<string, string> _eventTexts = JsonNode.Parse(File.ReadAllText(Path.Combine(sources, "events.json")), documentOptions: new() { CommentHandling = JsonCommentHandling.Skip })!.AsArray()
        .ToDictionary(row => (string)row!["Initial"]!, row => (string)(row!["Texts"] ?? row["Type"])!);

    public IEnumerable<string> Scenes =>
    [
        .. File.ReadLines(Path.Combine(sources, "board", "quests.csv")).Select(line => line.Split(',')[0]).Where(step => step.StartsWith("story_", StringComparison.Ordinal)),
        .. Directory.EnumerateFiles(Path.Combine(sources, "story", "quests"), "*.csv").Order(StringComparer.Ordinal).SelectMany(ScenesAround),
    ];

    /// <summary>How the names of a story's tables of texts begin: not at all for the main one.</summary>
    public string TextsOf(string storyId)
    {
        string initial = storyId.Split("-story")[0];
        if (initial == storyId)
            return "";
        return _eventTexts.GetValueOrDefault(initial) ?? char.ToUpperInvariant(initial[0]) + initial[1..];
    }

    /// <summary>One scene stands before each group of quests, and one after the last, unless that is held back.</summary>
    private static IEnumerable<string> ScenesAround(string quests)
    {
        string[] groups = [.. File.ReadLines(quests).Skip(1)];
        int scenes = groups[^1] == "block" ? groups.Length - 1 : groups.Length + 1;
        return Enumerable.Range(1, scenes).Select(scene => $"{Path.GetFileNameWithoutExtension(quests)}-story_01_{scene:000}");
    }
}

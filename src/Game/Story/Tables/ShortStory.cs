namespace Solvira.Story.Tables;

/// <summary>
/// A story beside the main one, as its file in content/story/quests tells it: a line for each group of quests, in the order
/// of play. A scene stands before each group, and one after the last, unless the file ends with "block": then what follows
/// the last group is not ready to be played.
/// </summary>
internal sealed class ShortStory
{
    private static readonly Dictionary<string, ShortStory> Read = [];

    private ShortStory(string initial)
    {
        var file = new TableFile(initial + ".csv");
        bool isHeldBack = false;
        while (!file.IsAtEnd && !isHeldBack)
        {
            string quests = file.NextKnown();
            isHeldBack = quests == "block";
            if (!isHeldBack)
                Groups.Add(quests.Split(' '));
        }

        SceneCount = Groups.Count + (isHeldBack ? 0 : 1);
    }

    /// <summary>What the quests of each group ask for, as in "npc-order*2".</summary>
    public List<string[]> Groups { get; } = [];

    public int SceneCount { get; }

    public static ShortStory Of(string initial)
    {
        if (!Read.TryGetValue(initial, out ShortStory? story))
            Read[initial] = story = new(initial);
        return story;
    }
}

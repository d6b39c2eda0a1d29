namespace Solvira.ApiTypes.Story;

/// <summary>What the player has completed: ever, and in the latest round through the story.</summary>
public class UserStoryProgressResponse
{
    public List<string>? completed_stories;
    public List<string>? completed_quests;
    public int latest_round;
    public List<string>? round_stories;
    public List<string>? round_quests;
}

/// <summary>A quest or a group of quests that is done.</summary>
public sealed class CompletedQuest
{
    public string Id = "";
    public int Round;
}

namespace Solvira.Core.Story;

/// <summary>The player's way through the story, as the server keeps it.</summary>
public interface IStoryService
{
    /// <summary>Loads it anew and then tells everyone with a <see cref="UserStoryProgressLoadedMessage"/>.</summary>
    Task FetchUserStoryProgress();
}

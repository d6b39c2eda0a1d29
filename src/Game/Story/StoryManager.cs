using Solvira.Home.Story;

namespace Solvira.Core.Story;

/// <summary>Knows which scene of the main story comes next, and starts scenes of all stories.</summary>
public interface IStoryManager
{
    Task StartStory(Queue<StoryConfig> storyConfigs, string replayGroupId);

    Task<StoryConfig?> GetStoryConfig(string storyId);
}

/// <inheritdoc cref="IStoryManager"/>
public sealed class StoryManager : IStoryManager
{
    private const string StoryResourcePathFormat = "Stories/Configs/{0}";

    [Introduce]
    private IWindowSystem WindowSystem { get; set; } = null!;

    public async Task StartStory(Queue<StoryConfig> storyConfigs, string replayGroupId)
    {
        await Task.CompletedTask;
        WindowSystem.OpenWindowOnce<StoryPresenter>(false, false, new StoryArgs { StoryConfigs = storyConfigs, ReplayGroupId = replayGroupId });
    }

    public async Task<StoryConfig?> GetStoryConfig(string storyId) =>
        await AddressablesUtil.LoadAsset<string>(string.Format(StoryResourcePathFormat, storyId)) is { } json ? StoryConfig.Read(json) : null;
}

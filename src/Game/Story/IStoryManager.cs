using Solvira.Core.Story.StoryStructs;

namespace Solvira.Core.Story;

/// <summary>Knows which scene of the main story comes next and which can be replayed, and starts the scenes of all stories.</summary>
public interface IStoryManager : IReplayGroups
{
    /// <summary>Offers their voices, then plays scenes in one window.</summary>
    /// <param name="storyConfigs">The scenes in playing order. The window empties the queue.</param>
    /// <param name="replayGroupId">Empty for scenes that are played for the first time.</param>
    Task StartStory(Queue<StoryConfig> storyConfigs, string replayGroupId);

    /// <summary>Saves that a scene was played to its end.</summary>
    Task RequestCompleteStory(StoryStruct.ItemStruct story, Action<bool>? callback);

    /// <summary>Plays the next scene. False when there is none.</summary>
    Task<bool> StartAvailableStory();

    Task ReplayStoryGroup(StoryReplayGroupStruct.ItemStruct? replayGroup);

    /// <summary>Offers to download the voices that scenes still lack, and waits for the answer.</summary>
    Task AskDownloadStoryVoiceAssets(Queue<StoryConfig> configs);

    /// <summary>Brings everything that scenes show to the device.</summary>
    Task PreloadStoryAssets(IEnumerable<StoryConfig> configs);

    /// <summary>Says what on the screen a scene means when it points at something.</summary>
    void RegisterUITarget(string targetId, Node? target);

    /// <summary>The next scene that the player may see.</summary>
    StoryStruct.ItemStruct? GetAvailableStory();

    /// <summary>The first scene that the player has never completed, whatever it waits for.</summary>
    StoryStruct.ItemStruct? GetIncompleteMainStory();

    Task<StoryConfig?> GetAvailableStoryConfig();

    /// <summary>A scene as it is played. Null when it isn't written yet.</summary>
    Task<StoryConfig?> GetStoryConfig(string storyId);

    StoryReplayGroupStruct.ItemStruct? GetNextStoryReplayGroup(StoryReplayGroupStruct.ItemStruct? currentReplayGroup);

    string GetNextStoryReplayGroupId(string currentReplayGroupId);

    bool IsStoryCompleted(string storyId);

    bool IsStoryCompleted(StoryStruct.ItemKey storyKey);

    bool IsStoryCompleted(StoryStruct.ItemStruct story);

    bool IsStoryCompletedInRun(string storyId);

    bool IsAvailableStoryReplayGroup(StoryReplayGroupStruct.ItemStruct? replayGroup);

    /// <summary>The furthest completed scene, or the row "none".</summary>
    StoryStruct.ItemStruct GetLatestCompleteStory(string initial);

    List<StoryStruct.ItemStruct> GetStoriesInReplayGroup(StoryReplayGroupStruct.ItemStruct? replayGroup);

    Dictionary<int, List<StoryReplayGroupStruct.ItemStruct>> GetAllReplayChapterGroups();

    void SplitStoryId(string storyId, out string initial, out int chapterNum, out int sceneNum, out int order);
}

using Solvira.Story.Tables;

namespace Solvira.Core.Story;

/// <summary>What side stories and events have in common: which scene comes next, what can be replayed, and how both are played.</summary>
/// <param name="kind">How the reports call such a story.</param>
/// <param name="initials">How the ids of each story begin.</param>
public abstract class ShortStoryManager<TType>(string kind, IReadOnlyDictionary<TType, string> initials) where TType : struct, Enum
{
    private const string StoryEnding = "-story", ReplayEnding = "-story-replay-group";

    [Introduce]
    private protected UserStoryModel UserStoryModel { get; private set; } = null!;

    [Introduce]
    private IStoryManager StoryManager { get; set; } = null!;

    public bool IsAvailableStoryReplayGroupId(string replayGroupId) =>
        FindReplayGroup(replayGroupId) is { } group && StoryRules.MayReplay(group.StoryIds, IsStoryCompleted);

    public string GetNextStoryReplayGroup(string currentReplayGroupId) =>
        StoryRules.FindFollowing((ReplayGroupsOf(InitialOf(currentReplayGroupId)) ?? []).Select(static group => group.StoryReplayGroupId), currentReplayGroupId);

    public string[] GetReplayStoryIds(string replayGroupId) => FindReplayGroup(replayGroupId) is { StoryIds: not "" and var ids } ? ids.Split(", ") : [];

    public void SplitReplayStoryGroupId(string replayGroupId, out string initial, out int chapterNum, out int groupNum) =>
        StoryIdentifier.SplitStoryId(replayGroupId, out initial, out chapterNum, out groupNum, out _);

    public Dictionary<int, List<string>> GetAllChapterReplayGroupIds(TType type) => (ReplayGroupsOf(InitialOf(type, ReplayEnding)) ?? [])
        .Where(static group => group.ChapterNum > 0)
        .GroupBy(static group => group.ChapterNum, static group => group.StoryReplayGroupId)
        .ToDictionary(static chapter => chapter.Key, static chapter => chapter.ToList());

    /// <summary>The furthest completed scene, or an empty text.</summary>
    public string GetLatestCompleteStoryId(TType type) => InitialOf(type, StoryEnding) is not "" and var initial ? UserStoryModel.GetLatestCompleteStoryId(initial) : "";

    public bool IsStoryCompleted(string storyId) => UserStoryModel.IsStoryCompleted(storyId);

    /// <summary>Plays the next scene. False when there is none, or when it isn't written yet.</summary>
    public async Task<bool> StartAvailableStory(TType type)
    {
        string next = StoryRules.FindNext(
            (ScenesOf(InitialOf(type, StoryEnding)) ?? []).Select(static scene => new RequiredIdSet(scene.StoryId, scene.RequiredStoryId, scene.RequiredQuestMainGroupId)),
            UserStoryModel.IsStoryCompleted, UserStoryModel.IsStoryCompleted, UserStoryModel.IsQuestCompleted);
        if (next == "" || await StoryManager.GetStoryConfig(next) is not { } scene)
            return false;
        await StoryManager.StartStory(new([scene]), "");
        return true;
    }

    /// <summary>Plays the scenes of a group again. Those that can't be had are left out; without any, the player is told so.</summary>
    public async Task ReplayStoryGroup(string replayGroupId)
    {
        if (replayGroupId == "")
            return;
        Analytics.LogEvent(kind + "_story_replay_start");
        Analytics.LogEvent($"{kind}_story_replay_start_{replayGroupId}");
        Queue<StoryConfig> scenes = [];
        foreach (string id in GetReplayStoryIds(replayGroupId).Where(static id => !string.IsNullOrWhiteSpace(id)))
        {
            if (await StoryManager.GetStoryConfig(id) is { } scene)
                scenes.Enqueue(scene);
        }

        if (scenes.Count > 0)
            await StoryManager.StartStory(scenes, replayGroupId);
        else
            await Story.StoryManager.TellMissing(replayGroupId);
    }

    /// <summary>The scenes of the story whose ids begin so, or null.</summary>
    private protected abstract IEnumerable<SceneRow>? ScenesOf(string initial);

    /// <inheritdoc cref="ScenesOf"/>
    private protected abstract IEnumerable<ReplayGroupRow>? ReplayGroupsOf(string initial);

    private protected TType TypeOfStory(string storyId) => TypeOf(storyId, StoryEnding);

    private protected TType TypeOfReplayGroup(string replayGroupId) => TypeOf(replayGroupId, ReplayEnding);

    private protected string StoryInitialOf(TType type) => InitialOf(type, StoryEnding);

    private protected string ReplayInitialOf(TType type) => InitialOf(type, ReplayEnding);

    private static string InitialOf(string id) => id.Split('_', 2)[0];

    private string InitialOf(TType type, string ending) => initials.TryGetValue(type, out string? initial) ? initial + ending : "";

    private TType TypeOf(string id, string ending) => initials.FirstOrDefault(pair => pair.Value + ending == InitialOf(id)).Key;

    private ReplayGroupRow? FindReplayGroup(string id) =>
        id is "" or "none" ? null : ReplayGroupsOf(InitialOf(id))?.FirstOrDefault(group => group.StoryReplayGroupId == id);
}

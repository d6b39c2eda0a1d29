/*
 * Answers what the player has completed, what comes next and what may be replayed in the main
 * story, by combining the static story tables with the progress in UserStoryModel. Plain
 * completion and completion in the current run are separate questions: replay groups go by the
 * first, the next available scene by the second. StoryRules decides on requirements and
 * succession, while saving is left to StoryService. Windows share one dictionary of UI targets,
 * which is emptied when a scene is completed.
 */
using Solvira.Core.Story.StoryStructs;
using Solvira.Core.UserData;
using Solvira.Store;

namespace Solvira.Core.Story;

/// <inheritdoc cref="IStoryManager"/>
public sealed partial class StoryManager : IStoryManager
{
    /// <summary>
    /// Scenes of higher chapters are neither available nor reported as incomplete, even if the
    /// table has them.
    /// </summary>
    private const int LastChapter = 31;

    /// <summary>
    /// Stands in for ids that the table lacks. The "none" row must exist, or this class fails to
    /// initialize.
    /// </summary>
    private static readonly StoryStruct.ItemStruct NoStory = StoryStruct.Map["none"];

    /// <summary>The same for every window, so that it also finds what is registered while it is open.</summary>
    private readonly Dictionary<string, Node> _registeredUITargets = [];

    [Introduce]
    private IWindowSystem WindowSystem { get; set; } = null!;

    [Introduce]
    private UserSettingsData UserSettingsData { get; set; } = null!;

    [Introduce]
    private UserStoryModel UserStoryModel { get; set; } = null!;

    [Introduce]
    private IStoryService StoryService { get; set; } = null!;

    [Introduce]
    private IStoryQuestManager StoryQuestManager { get; set; } = null!;

    [Introduce]
    private IPurchaseCharacterService PurchaseCharacterService { get; set; } = null!;

    public void SplitStoryId(string storyId, out string initial, out int chapterNum, out int sceneNum, out int order) =>
        StoryIdentifier.SplitStoryId(storyId, out initial, out chapterNum, out sceneNum, out order);

    public void SplitReplayStoryGroupId(string replayGroupId, out string initial, out int chapterNum, out int groupNum) =>
        StoryIdentifier.SplitReplayStoryGroupId(replayGroupId, out initial, out chapterNum, out groupNum);

    public bool IsStoryCompleted(string storyId) => IsKnown(storyId) && UserStoryModel.GetUserStoryState(storyId) == StoryState.Completed;

    public bool IsStoryCompleted(StoryStruct.ItemKey storyKey) => StoryStruct.EnumToStringId.TryGetValue(storyKey, out string? id) && IsStoryCompleted(id);

    public bool IsStoryCompleted(StoryStruct.ItemStruct story) => IsStoryCompleted(story.StoryId);

    public bool IsStoryCompletedInRun(string storyId) => IsKnown(storyId) && UserStoryModel.IsStoryCompletedInRun(storyId);

    public StoryStruct.ItemStruct GetLatestCompleteStory(string initial) => GetStory(UserStoryModel.GetLatestCompleteStoryId(initial));

    /// <summary>
    /// The first in table order. Chapter 0 is skipped, and so are scenes that require "block",
    /// which can't be completed. It goes by plain completion, so a rerun does not bring finished
    /// scenes back.
    /// </summary>
    public StoryStruct.ItemStruct? GetIncompleteMainStory() => StoryStruct.Map.Values.FirstOrDefault(story =>
        story.ChapterNum is >= 1 and <= LastChapter && story.RequiredStoryId != "block" && !IsStoryCompleted(story));

    /// <summary>
    /// Only reached scenes are offered to the rule, and scenes and quests are both judged by the
    /// current run. During a rerun, finished scenes can therefore become available again. An id
    /// that is not in the table becomes null.
    /// </summary>
    public StoryStruct.ItemStruct? GetAvailableStory() => StoryStruct.Map.GetValueOrDefault(StoryRules.FindNext(
        StoryStruct.Map.Values.Where(IsReached).Select(static story => new RequiredIdSet(story.StoryId, story.RequiredStoryId, story.RequiredQuestMainGroupId)),
        IsStoryCompletedInRun, IsStoryCompletedInRun, UserStoryModel.IsQuestCompletedInRun));

    public StoryReplayGroupStruct.ItemStruct? GetNextStoryReplayGroup(StoryReplayGroupStruct.ItemStruct? currentReplayGroup) =>
        currentReplayGroup == null ? null : StoryReplayGroupStruct.Map.GetValueOrDefault(GetNextStoryReplayGroupId(currentReplayGroup.StoryReplayGroupId));

    public string GetNextStoryReplayGroupId(string currentReplayGroupId) =>
        StoryRules.FindFollowing(StoryReplayGroupStruct.Map.Keys, currentReplayGroupId);

    string IReplayGroups.GetNextStoryReplayGroup(string currentReplayGroupId) => GetNextStoryReplayGroupId(currentReplayGroupId);

    /// <summary>
    /// An unknown group gives an empty array, not null.
    /// </summary>
    string[] IReplayGroups.GetReplayStoryIds(string replayGroupId) => StoryReplayGroupStruct.Map.GetValueOrDefault(replayGroupId)?.StoryIds.Split(", ") ?? [];

    public bool IsAvailableStoryReplayGroup(StoryReplayGroupStruct.ItemStruct? replayGroup) =>
        replayGroup != null && IsAvailableStoryReplayGroupId(replayGroup.StoryReplayGroupId);

    /// <summary>
    /// Refuses "none" and unknown ids before the rule looks at the group's scenes.
    /// </summary>
    public bool IsAvailableStoryReplayGroupId(string replayGroupId) =>
        replayGroupId != "none" && StoryReplayGroupStruct.Map.TryGetValue(replayGroupId, out StoryReplayGroupStruct.ItemStruct? group)
        && StoryRules.MayReplay(group.StoryIds, IsStoryCompleted);

    /// <summary>
    /// Unknown ids first become NoStory and are then dropped: "a, x, b" without a row for x gives a
    /// and b. A missing group gives an empty list.
    /// </summary>
    public List<StoryStruct.ItemStruct> GetStoriesInReplayGroup(StoryReplayGroupStruct.ItemStruct? replayGroup) =>
        [.. (replayGroup?.StoryIds.Split(", ") ?? []).Select(GetStory).Where(static story => story != NoStory)];

    /// <summary>
    /// Groups below chapter 1 are left out; within a chapter they keep the order of the table.
    /// </summary>
    public Dictionary<int, List<StoryReplayGroupStruct.ItemStruct>> GetAllReplayChapterGroups() =>
        StoryReplayGroupStruct.Map.Values.Where(static group => group.ChapterNum >= 1)
            .GroupBy(static group => group.ChapterNum)
            .ToDictionary(static chapter => chapter.Key, static chapter => chapter.ToList());

    /// <summary>
    /// A later target with the same id replaces the earlier one. An empty id or a missing node is
    /// ignored.
    /// </summary>
    public void RegisterUITarget(string targetId, Node? target)
    {
        if (targetId != "" && target != null)
            _registeredUITargets[targetId] = target;
    }

    /// <summary>
    /// Targets belong to the scene that just ended, so they go before saving starts. Open windows
    /// hold the same dictionary and see it emptied too.
    /// </summary>
    public Task RequestCompleteStory(StoryStruct.ItemStruct story, Action<bool>? callback)
    {
        _registeredUITargets.Clear();
        return StoryService.SaveStoryProgress(story, callback);
    }

    /// <summary>No requirement counts as completed, an unknown scene never.</summary>
    private static bool IsKnown(string storyId) => storyId == "" || StoryStruct.Map.ContainsKey(storyId);

    /// <summary>
    /// An unknown id gives the "none" row instead of null, so callers such as
    /// GetLatestCompleteStory must compare with that row to notice it.
    /// </summary>
    private static StoryStruct.ItemStruct GetStory(string storyId) => StoryStruct.Map.GetValueOrDefault(storyId, NoStory);

    /// <summary>A round replays only what the player has seen before.</summary>
    private bool IsReached(StoryStruct.ItemStruct story) =>
        story.ChapterNum <= LastChapter && (!UserStoryModel.IsRerunActive || UserStoryModel.IsRerunStory(story.StoryId));
}

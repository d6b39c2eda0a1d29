using System.Collections.Frozen;
using Solvira.Core.Story.StoryStructs;

namespace Solvira.Core.Story;

public enum StoryState
{
    InProgress = 0,
    Completed = 1,
}

/// <summary>
/// What the player has completed in all stories. Once the main story is finished, it can be played again in rounds: then
/// its scenes and quests count only when they were completed in the present round.
/// </summary>
public sealed class UserStoryModel
{
    public const string MainStoryInitial = "story";

    /// <summary>From here on a round replays only what the player has seen before.</summary>
    public const int EpilogueFirstChapter = 30;

    public static readonly FrozenSet<string> RerunQuestInitials = ["main", "tutorial"];

    private readonly Dictionary<string, OrderedDictionary<string, StoryState>> _userStoryStateDict = [];
    private readonly Dictionary<string, OrderedDictionary<string, StoryState>> _userQuestStateDict = [];
    private readonly HashSet<string> _roundStoryIds = [];
    private readonly HashSet<string> _roundQuestIds = [];

    /// <summary>Whether the server has told the player's progress.</summary>
    public bool IsLoaded { get; private set; }

    /// <summary>The round that is played now; 0 is the first time through.</summary>
    public int Round { get; private set; }

    public bool IsRerunActive => Round > 0;

    /// <summary>Takes over what the server knows, of all stories at once.</summary>
    public void SetCompletedStoryIds(IReadOnlyList<string> storyIds, IReadOnlyList<string> questIds)
    {
        _userStoryStateDict.Clear();
        _userQuestStateDict.Clear();
        foreach (string id in storyIds)
            Store(_userStoryStateDict, id, StoryState.Completed);
        foreach (string id in questIds)
            Store(_userQuestStateDict, id, StoryState.Completed);
        IsLoaded = true;
    }

    public void SetRoundProgress(int round, IEnumerable<string>? roundStoryIds, IEnumerable<string>? roundQuestIds)
    {
        Round = Math.Max(0, round);
        _roundStoryIds.Clear();
        _roundQuestIds.Clear();
        if (Round == 0)
            return;
        _roundStoryIds.UnionWith(roundStoryIds ?? []);
        _roundQuestIds.UnionWith(roundQuestIds ?? []);
    }

    /// <summary>Forgets the player who signed out.</summary>
    public void ResetStoreyState()
    {
        IsLoaded = false;
        _userStoryStateDict.Clear();
        _userQuestStateDict.Clear();
        SetRoundProgress(0, null, null);
    }

    /// <summary>Whether a scene was ever completed. No id is no requirement, and counts as completed.</summary>
    public StoryState GetUserStoryState(string? storyId) => Find(_userStoryStateDict, storyId);

    /// <summary>The same for a quest or a group of quests.</summary>
    public StoryState GetUserQuestState(string? questId) => Find(_userQuestStateDict, questId);

    public bool IsStoryCompleted(string? storyId) => GetUserStoryState(storyId) == StoryState.Completed;

    public bool IsQuestCompleted(string? questId) => GetUserQuestState(questId) == StoryState.Completed;

    public void SetUserStoryState(string storyId, StoryState state)
    {
        if (state == StoryState.Completed && IsRerunActive && InitialOf(storyId) == MainStoryInitial)
            _roundStoryIds.Add(storyId);
        Store(_userStoryStateDict, storyId, state);
    }

    public void SetUserQuestState(string questId, StoryState state)
    {
        if (state == StoryState.Completed && IsRerunActive && RerunQuestInitials.Contains(InitialOf(questId)))
            _roundQuestIds.Add(questId);
        Store(_userQuestStateDict, questId, state);
    }

    public bool IsStoryCompletedInRun(string? storyId) => IsRerunActive && InitialOf(storyId) == MainStoryInitial
        ? _roundStoryIds.Contains(storyId!)
        : IsStoryCompleted(storyId);

    public bool IsQuestCompletedInRun(string? questId) => IsRerunActive && RerunQuestInitials.Contains(InitialOf(questId))
        ? _roundQuestIds.Contains(questId!)
        : IsQuestCompleted(questId);

    /// <summary>Whether a scene belongs to the rounds.</summary>
    public bool IsRerunStory(string storyId)
    {
        StoryIdentifier.SplitStoryId(storyId, out string initial, out int chapter, out _, out _);
        return initial == MainStoryInitial && chapter >= 1 && (chapter < EpilogueFirstChapter || GetUserStoryState(storyId) == StoryState.Completed);
    }

    /// <summary>Whether a quest or a group of quests belongs to the rounds.</summary>
    public bool IsRerunQuest(string questId)
    {
        StoryIdentifier.SplitQuestId(questId, out string initial, out int chapter, out _, out _, out _);
        return RerunQuestInitials.Contains(initial) && (chapter < EpilogueFirstChapter || GetUserQuestState(questId) == StoryState.Completed);
    }

    public List<string> GetAllCompletedStoryIds(string initial = MainStoryInitial) => Completed(_userStoryStateDict, initial);

    public List<string> GetAllCompletedQuestIds(string initial = "main") => Completed(_userQuestStateDict, initial);

    /// <summary>The furthest completed scene, or an empty text.</summary>
    public string GetLatestCompleteStoryId(string initial = MainStoryInitial) => GetAllCompletedStoryIds(initial).OrderBy(Place).LastOrDefault("");

    /// <summary>The furthest completed group of quests, or an empty text.</summary>
    public string GetLatestCompleteQuestMainGroupId(string initial = "main")
    {
        if (initial == "main" && !_userQuestStateDict.ContainsKey(initial))
            initial = "tutorial";
        return GetAllCompletedQuestIds(initial).Where(static id => QuestPlace(id).Order == 0).OrderBy(static id => QuestPlace(id)).LastOrDefault("");
    }

    /// <summary>The same in the present round.</summary>
    public string GetLatestCompleteQuestMainGroupIdInRun() => IsRerunActive
        ? _roundQuestIds.Where(StoryQuestMainGroupStruct.Map.ContainsKey).OrderBy(static id => QuestPlace(id)).LastOrDefault("")
        : GetLatestCompleteQuestMainGroupId();

    private static string InitialOf(string? id) => id is null or "" or "none" ? "" : id.Split('_', 2)[0];

    /// <summary>The board asks thousands of times after each move, so this makes nothing new.</summary>
    private static StoryState Find(Dictionary<string, OrderedDictionary<string, StoryState>> states, string? id) =>
        id is null or "" or "none" || (states.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(id.AsSpan(0, id.IndexOf('_') is >= 0 and var end ? end : id.Length), out OrderedDictionary<string, StoryState>? ofStory)
            && ofStory.GetValueOrDefault(id) == StoryState.Completed)
            ? StoryState.Completed
            : StoryState.InProgress;

    private static void Store(Dictionary<string, OrderedDictionary<string, StoryState>> states, string id, StoryState state)
    {
        if (!states.TryGetValue(InitialOf(id), out OrderedDictionary<string, StoryState>? ofStory))
            states[InitialOf(id)] = ofStory = [];
        ofStory[id] = state;
    }

    private static List<string> Completed(Dictionary<string, OrderedDictionary<string, StoryState>> states, string initial) =>
        [.. states.GetValueOrDefault(initial, []).Where(static pair => pair.Value == StoryState.Completed).Select(static pair => pair.Key)];

    private static (int Chapter, int Scene) Place(string storyId)
    {
        StoryIdentifier.SplitStoryId(storyId, out _, out int chapter, out int scene, out _);
        return (chapter, scene);
    }

    /// <summary>Groups have the order 0. In the tutorial, so do their quests.</summary>
    private static (int Chapter, int MainGroup, int Order) QuestPlace(string questId)
    {
        StoryIdentifier.SplitQuestId(questId, out _, out int chapter, out int mainGroup, out _, out int order);
        return (chapter, mainGroup, order);
    }
}

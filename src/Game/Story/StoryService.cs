using Solvira.ApiTypes.Purchase;
using Solvira.ApiTypes.Story;
using Solvira.Core.Rewards.Common;
using Solvira.Core.Story.StoryStructs;
using Solvira.Core.UserData;
using Solvira.Net;

namespace Solvira.Core.Story;

/// <summary>What the player can do about playing the main story again.</summary>
public enum StoryModeState
{
    Hidden = 0,
    StartRerun = 1,
    ContinueRerun = 2,
    EpilogueAvailable = 3,
    EpilogueInProgress = 4,
    ReturnToRerun = 5,
}

/// <summary>The round that the player started last, and whether it rests while new chapters are played.</summary>
public sealed class StoryRerunData
{
    public bool epilogue;
    public int round;
}

/// <summary>The main story's only road to the server: progress, and the rounds in which it is played again.</summary>
public interface IStoryService
{
    /// <summary>Saves a completed scene.</summary>
    /// <param name="story">The scene's row.</param>
    /// <param name="callback">Hears whether the server took it. Without a connection the scene counts as completed all the same, and is sent later.</param>
    Task SaveStoryProgress(StoryStruct.ItemStruct? story, Action<bool>? callback = null);

    /// <summary>Saves that the player claimed a group of quests.</summary>
    Task SaveQuestProgress(StoryQuestMainGroupStruct.ItemStruct? mainGroup, Action<bool>? callback = null);

    /// <summary>Saves that the player claimed a group of quests, together with all that it brings: both happen, or neither.</summary>
    Task ClaimQuestMainGroup(StoryQuestMainGroupStruct.ItemStruct mainGroup, IReadOnlyList<RewardItemConfig> rewards, int exp, Action<bool>? callback = null);

    /// <summary>Saves a completed quest.</summary>
    Task SaveQuestProgress(StoryQuestStruct.ItemStruct? quest, Action<bool>? callback = null);

    /// <summary>Pays for the open quests of a sub group and completes them, or does neither.</summary>
    Task SkipQuests(StoryQuestSubGroupStruct.ItemStruct subGroup, int diamonds, int coins, Action<bool>? callback);

    /// <summary>Loads the progress anew and then tells everyone with a <see cref="UserStoryProgressLoadedMessage"/>.</summary>
    Task FetchUserStoryProgress();

    bool CanStartRerun();

    /// <summary>Whether the player ever began a round.</summary>
    bool HasRerunSession { get; }

    bool IsRoundLimitReached { get; }

    StoryModeState GetStoryModeState();

    Task<bool> StartNewRerun();

    /// <summary>Lets the round rest for new chapters, or takes it up again.</summary>
    Task<bool> SetEpilogueMode(bool enabled);

    /// <summary>Where the round goes on. The round is always the one after the latest.</summary>
    bool TryGetRerunSavePoint(out int round, out int chapter, out int scene);
}

/// <inheritdoc cref="IStoryService"/>
public sealed partial class StoryService : IStoryService, IInitializable, IDisposable
{
    /// <summary>A gift counts by itself, and the list of quests counts it too.</summary>
    private readonly HashSet<string> _questsBeingSaved = [];

    private int _session;

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    [Introduce]
    private ResourcePosts Posts { get; set; } = null!;

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private UserStoryModel UserStoryModel { get; set; } = null!;

    [Introduce]
    private UserResourceModel UserResourceModel { get; set; } = null!;

    [Introduce]
    private IStoryManager StoryManager { get; set; } = null!;

    [Introduce]
    private IStoryQuestManager StoryQuestManager { get; set; } = null!;

    public void Initialize()
    {
        MessageBus.AddListener<AuthSignInEvent>(OnSignIn);
        MessageBus.AddListener<AuthSignOutEvent>(OnSignOut);
    }

    public void Dispose()
    {
        MessageBus.RemoveListener<AuthSignInEvent>(OnSignIn);
        MessageBus.RemoveListener<AuthSignOutEvent>(OnSignOut);
    }

    public async Task SaveStoryProgress(StoryStruct.ItemStruct? story, Action<bool>? callback = null)
    {
        if (story == null || StoryStruct.StringToEnumId.GetValueOrDefault(story.StoryId) is StoryStruct.ItemKey.None or StoryStruct.ItemKey.Block)
        {
            Log.Error("Story progress save failed.");
            callback?.Invoke(false);
        }
        else if (UserStoryModel.IsStoryCompletedInRun(story.StoryId))
        {
            Log.Info($"Story '{story.StoryId}' already completed in this run.");
            callback?.Invoke(false);
        }
        else
        {
            bool isSaved = false;
            await LoadingManager.ShowSubLoading(async () => isSaved = await SaveStoryProgress(story.StoryId), _ => callback?.Invoke(isSaved));
        }
    }

    public Task SaveQuestProgress(StoryQuestMainGroupStruct.ItemStruct? mainGroup, Action<bool>? callback = null) => SaveMainGroup(mainGroup, callback);

    public Task ClaimQuestMainGroup(StoryQuestMainGroupStruct.ItemStruct mainGroup, IReadOnlyList<RewardItemConfig> rewards, int exp, Action<bool>? callback = null) =>
        SaveMainGroup(mainGroup, callback, id => Claim(id, rewards, exp));

    public Task SaveQuestProgress(StoryQuestStruct.ItemStruct? quest, Action<bool>? callback = null) => SaveQuestProgress(
        "Quest",
        quest != null && StoryQuestStruct.StringToEnumId.GetValueOrDefault(quest.QuestId) != default ? quest.QuestId : null,
        () => MessageBus.Fire(new StoryQuestCompleteMessage { Quest = quest }),
        callback);

    public Task SkipQuests(StoryQuestSubGroupStruct.ItemStruct subGroup, int diamonds, int coins, Action<bool>? callback)
    {
        bool skipped = false;
        StoryQuestStruct.ItemStruct[] quests = [.. StoryQuestManager.GetQuestsExceptCompleted(subGroup)];
        return LoadingManager.ShowSubLoading(async () => skipped = await SkipQuests(subGroup.QuestSubGroupId, quests, diamonds, coins), _ =>
        {
            foreach (StoryQuestStruct.ItemStruct quest in skipped ? quests : [])
                MessageBus.Fire(new StoryQuestCompleteMessage { Quest = quest });
            callback?.Invoke(skipped);
        });
    }

    public async Task FetchUserStoryProgress()
    {
        int session = _session;
        StoryRerunData rerun = await ApiRepository.LoadGameData<StoryRerunData>(RerunDataKey) ?? new();
        // What this device still had to tell comes first, or the answer would offer it again.
        UserStoryProgressResponse? progress = await Posts.Fetch(ApiRepository.GetStoryProgress);
        if (session != _session)
            return;
        if (progress is not { completed_stories: { } stories, completed_quests: { } quests })
            throw new InvalidDataException("The server's answer about the story is not complete.");
        UserStoryModel.SetCompletedStoryIds(stories, quests);
        SetRounds(rerun, progress);
        ApplyMode();
    }

    /// <summary>
    /// Answers whether the server has heard of the scene. The story itself says when it has not: the usual message about the
    /// network would lead away from a scene that is kept.
    /// </summary>
    private async Task<bool> SaveStoryProgress(string storyId)
    {
        int round = UserStoryModel.IsRerunStory(storyId) ? UserStoryModel.Round : 0;
        try
        {
            await Posts.Send(new CompletedStory { Id = storyId, Round = round });
        }
        catch (HttpRequestException error)
        {
            if (ResourcePosts.IsKept(error))
                MarkStoryCompleted(storyId, round);
            return false;
        }

        Analytics.LogEvent(UserStoryModel.IsRerunActive ? "story_rerun_story_complete" : "complete_" + storyId);
        MarkStoryCompleted(storyId, round);
        return true;
    }

    private Task SaveMainGroup(StoryQuestMainGroupStruct.ItemStruct? mainGroup, Action<bool>? callback, Func<string, Task>? save = null) => SaveQuestProgress(
        "QuestMainGroup",
        mainGroup != null && StoryQuestMainGroupStruct.StringToEnumId.GetValueOrDefault(mainGroup.QuestMainGroupId) != default ? mainGroup.QuestMainGroupId : null,
        () => MessageBus.Fire(new StoryQuestMainGroupCompleteMessage { MainGroup = mainGroup }),
        callback,
        save);

    private async Task SaveQuestProgress(string kind, string? id, Action tell, Action<bool>? callback, Func<string, Task>? save = null)
    {
        if (id == null)
        {
            Log.Error("Quest progress save failed.");
            callback?.Invoke(false);
        }
        else if (UserStoryModel.IsQuestCompletedInRun(id) || !_questsBeingSaved.Add(id))
        {
            Log.Info($"{kind} '{id}' already completed in this run.");
            callback?.Invoke(false);
        }
        else
        {
            await LoadingManager.ShowSubLoading(() => (save ?? SaveQuestProgress)(id), saved =>
            {
                _questsBeingSaved.Remove(id);
                if (saved)
                    tell();
                callback?.Invoke(saved);
            });
        }
    }

    /// <summary>Nobody waits for the answer: what the quest takes and pays in this frame is told with it, or none of it.</summary>
    private Task SaveQuestProgress(string questId)
    {
        int round = RoundOf(questId);
        Posts.Tell(new CompletedQuest { Id = questId, Round = round });
        MarkQuestCompleted(questId, round);
        return Task.CompletedTask;
    }

    private async Task<bool> SkipQuests(string subGroupId, StoryQuestStruct.ItemStruct[] quests, int diamonds, int coins)
    {
        int round = RoundOf(subGroupId);
        Dictionary<string, object?> metadata = new() { ["quest_sub_group_id"] = subGroupId, ["round"] = round };
        if (!await UserResourceService.TryBuy(DiamondSpendType.SkipQuest, diamonds, new() { coin = coins }, metadata))
            return false;
        foreach (StoryQuestStruct.ItemStruct quest in quests)
            MarkQuestCompleted(quest.QuestId, round);
        return true;
    }

    private int RoundOf(string questId) => UserStoryModel.IsRerunQuest(questId) ? UserStoryModel.Round : 0;

    private void MarkQuestCompleted(string questId, int round)
    {
        Analytics.LogEvent(UserStoryModel.IsRerunActive ? "story_rerun_quest_complete" : "complete_" + questId);
        UserStoryModel.SetUserQuestState(questId, StoryState.Completed);
        if (round > 0)
            _roundQuests.Add(questId);
    }

    private void MarkStoryCompleted(string storyId, int round)
    {
        UserStoryModel.SetUserStoryState(storyId, StoryState.Completed);
        if (round > 0)
            _roundStories.Add(storyId);
    }

    private async void OnSignIn(AuthSignInEvent message)
    {
        try
        {
            await FetchUserStoryProgress();
        }
        catch (HttpRequestException error)
        {
            Log.Warning("Story progress fetch failed. " + error.Message);
        }
    }

    private void OnSignOut(AuthSignOutEvent message)
    {
        _session++;
        ForgetRounds();
        UserStoryModel.ResetStoreyState();
    }
}

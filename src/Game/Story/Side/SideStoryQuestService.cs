using Solvira.Core.UserData;
using Solvira.SideStoryStructs;

namespace Solvira.Core.Story;

/// <summary>Answers how far the quests of side stories are, and completes them.</summary>
public interface ISideStoryQuestService
{
    /// <summary>The group that the player works on; empty when there is none.</summary>
    string GetCurrentQuestMainGroupId(SideStoryType sideStoryType);

    void GetQuestProgress(string questMainGroupId, out int current, out int total);

    /// <param name="questMainGroupId">The group.</param>
    /// <param name="completed">Whether it is completed.</param>
    /// <param name="canComplete">Whether it is not, although all of its quests are.</param>
    void GetQuestState(string questMainGroupId, out bool completed, out bool canComplete);

    /// <summary>Whether a group waits to be completed.</summary>
    bool IsCompletableQuestExists();

    bool IsCompletableQuestExists(SideStoryType sideStoryType);

    bool IsCompletableQuestExists(SideStoryType sideStoryType, int chapterNum);

    bool IsAllCompleted(SideStoryType sideStoryType);

    /// <summary>Saves a quest as completed, pays for it, and says at the end whether both worked.</summary>
    Task RequestCompleteSideStoryQuest(StoryQuestItemStruct quest, Action<bool>? callback);

    /// <summary>Saves a group as completed. It pays nothing but the next scene.</summary>
    Task RequestCompleteSideStoryQuestMainGroup(StoryQuestMainGroupItemStruct questMainGroup, Action<bool>? callback);
}

/// <inheritdoc cref="ISideStoryQuestService"/>
public sealed class SideStoryQuestService : ISideStoryQuestService
{
    /// <summary>Things for vive8zo, handed in on the board.</summary>
    public const string QuestType_Order_Vive8zo = "vive8zo-order";

    [Introduce]
    private ISideStoryService SideStoryService { get; set; } = null!;

    [Introduce]
    private ISideStoryManager SideStoryManager { get; set; } = null!;

    [Introduce]
    private ISideStoryQuestManager SideStoryQuestManager { get; set; } = null!;

    [Introduce]
    private ResourcePosts Posts { get; set; } = null!;

    [Introduce]
    private UserResourceModel UserResourceModel { get; set; } = null!;

    [Introduce]
    private IConfigsService ConfigsService { get; set; } = null!;

    public string GetCurrentQuestMainGroupId(SideStoryType sideStoryType) => SideStoryQuestManager.GetAvailableSideStoryQuestMainGroupId(sideStoryType);

    public void GetQuestProgress(string questMainGroupId, out int current, out int total)
    {
        StoryQuestItemStruct[] quests = QuestsOf(questMainGroupId);
        (current, total) = (quests.Count(quest => SideStoryQuestManager.IsQuestCompleted(quest.QuestId)), quests.Length);
    }

    public void GetQuestState(string questMainGroupId, out bool completed, out bool canComplete)
    {
        GetQuestProgress(questMainGroupId, out int current, out int total);
        completed = total > 0 && SideStoryQuestManager.IsQuestCompleted(questMainGroupId);
        canComplete = !completed && total > 0 && current == total;
    }

    public bool IsCompletableQuestExists() => Enum.GetValues<SideStoryType>().Any(type => type != SideStoryType.None && IsCompletableQuestExists(type));

    public bool IsCompletableQuestExists(SideStoryType sideStoryType)
    {
        if (!SideStoryManager.IsSideStoryContinuable(sideStoryType))
            return false;
        GetQuestState(GetCurrentQuestMainGroupId(sideStoryType), out _, out bool canComplete);
        return canComplete;
    }

    public bool IsCompletableQuestExists(SideStoryType sideStoryType, int chapterNum)
    {
        StoryIdentifier.SplitQuestId(GetCurrentQuestMainGroupId(sideStoryType), out _, out int chapter, out _, out _, out _);
        return chapter == chapterNum && IsCompletableQuestExists(sideStoryType);
    }

    public bool IsAllCompleted(SideStoryType sideStoryType) =>
        SideStoryQuestManager.GetQuestMainGroupRequiredIdSets(sideStoryType) is [.., var last] && SideStoryQuestManager.IsQuestCompleted(last.BaseId);

    /// <remarks>Each thing is worth its coins once, however many are asked for.</remarks>
    public Task RequestCompleteSideStoryQuest(StoryQuestItemStruct quest, Action<bool>? callback)
    {
        string[] items = [quest.Item01Id, quest.Item02Id, quest.Item03Id, quest.Item04Id];
        int coins = items.Where(static id => id is not ("" or "none")).Sum(id => ConfigsService.GetConfigWithName(id)?.CommonSettings.OrderRewardSettings.Amount ?? 0);
        return SideStoryService.SaveQuestProgress(quest.QuestId, saved =>
        {
            if (saved && coins > 0)
                Posts.Tell(UserResourceModel.AddTogether(coins, 0, 0));
            callback?.Invoke(saved);
        });
    }

    public Task RequestCompleteSideStoryQuestMainGroup(StoryQuestMainGroupItemStruct questMainGroup, Action<bool>? callback) =>
        SideStoryService.SaveQuestMainGroupProgress(questMainGroup.QuestMainGroupId, callback);

    private StoryQuestItemStruct[] QuestsOf(string questMainGroupId) =>
        [.. (SideStoryQuestManager.GetQuestSubGroups(questMainGroupId) ?? []).SelectMany(group => SideStoryQuestManager.GetQuests(group.QuestSubGroupId) ?? [])];
}

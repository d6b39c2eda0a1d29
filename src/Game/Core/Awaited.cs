/*
 * Answers calls about quests, stories, their windows and notifications without doing any work:
 * lists are null, ids are empty, checks are false and tasks are already complete. Two members give
 * more than that: the fixed map of characters to side stories, and the event check, which asks the
 * story quest manager. No class here keeps changing state, so calls may come in any order.
 */
using System.Diagnostics.CodeAnalysis;
using Solvira.ApiTypes.User;
using Solvira.Core.DailyMission;
using Solvira.Core.Notifications;
using Solvira.Core.Rewards.LoginRewards;
using Solvira.Core.Rewards.SpecialRewards;
using Solvira.Core.Story;
using Solvira.SideStoryStructs;
using Solvira.Store;
using Solvira.UI;

namespace Solvira.Core;

// Services that others already call and that are still to be built. Each answers truthfully that there is nothing yet,
// and leaves this file when the real one comes.

internal sealed class AwaitedEventQuests : IEventStoryQuestService
{
    public Task LoadQuestDatas() => Task.CompletedTask;

    public Task SaveAllQuestDatas() => Task.CompletedTask;
}

internal sealed class AwaitedStories : ISideStoryManager, ISideStoryService, IEventStoryManager, IEventStoryService
{
    /// <summary>
    /// The key is compared with case, so only the exact lower-case id finds the entry.
    /// </summary>
    public IReadOnlyDictionary<string, IReadOnlySet<SideStoryType>> CharacterSideStoryMap { get; } =
        new Dictionary<string, IReadOnlySet<SideStoryType>> { ["vive8zo"] = new HashSet<SideStoryType> { SideStoryType.Vive8zo } };

    public SideStoryType GetSideStoryType(string storyId) => SideStoryType.None;

    /// <summary>
    /// Since each id yields None, a type obtained here never passes the progress check below. Only
    /// a caller that brings another type can get true from it.
    /// </summary>
    public EventStoryType GetEventStoryType(string storyId) => EventStoryType.None;

    /// <summary>Whoever has done the first errands in town is invited to every event.</summary>
    public bool IsEventStoryRequiredProgressSatisfied(EventStoryType eventStoryType) =>
        eventStoryType != EventStoryType.None && DiContainer.Get<IStoryQuestManager>()!.IsTutorialQuestAllCompleted();

    public Task SaveStoryProgress(string storyId, Action<bool>? callback)
    {
        // False reports that nothing was saved. The callback runs before the method returns, so a
        // caller must be ready for it before it holds the task.
        callback?.Invoke(false);
        return Task.CompletedTask;
    }
}

internal sealed class AwaitedSideQuests : ISideStoryQuestManager, ISideStoryQuestService
{
    /// <summary>
    /// Null, not an empty list: callers have to check before they go through the groups. The same
    /// holds for GetQuests.
    /// </summary>
    public IReadOnlyList<StoryQuestSubGroupItemStruct>? GetQuestSubGroups(string mainGroupId) => null;

    public IReadOnlyList<StoryQuestItemStruct>? GetQuests(string subGroupId) => null;

    public bool IsQuestCompleted(string questId) => false;

    public string GetCurrentQuestMainGroupId(SideStoryType sideStoryType) => "";

    /// <summary>
    /// Both are false, so a group is neither finished nor ready to be finished, whichever id is
    /// asked for.
    /// </summary>
    public void GetQuestState(string mainGroupId, out bool completed, out bool canComplete) => (completed, canComplete) = (false, false);

    public Task RequestCompleteSideStoryQuest(StoryQuestItemStruct quest, Action<bool>? callback)
    {
        // The quest stays open, and the caller learns it through false before the task is
        // returned.
        callback?.Invoke(false);
        return Task.CompletedTask;
    }
}

internal sealed class AwaitedStoryWindows : ISideStoryWindowUtils, IEventStoryWindowUtils
{
    public bool TryOpenAlertPopup() => false;

    /// <summary>
    /// The task is already complete, so awaiting it goes straight on with false, meaning that no
    /// story was opened.
    /// </summary>
    public Task<bool> TryOpenAvailableStory() => Task.FromResult(false);

    public Task<bool> TryOpenAvailableStory(EventStoryType eventStoryType) => Task.FromResult(false);

    public bool TryOpenQuestPopup() => false;

    public bool TryOpenQuestPopupWhenCompletableQuestExists() => false;

    public bool TryOpenQuestPopupWhenLastCompletedStoryExists() => false;

    public bool TryOpenEventOrQuestPopupWhenCompletableQuestExists() => false;

    public bool TryOpenEventOrQuestPopupWhenLastCompletedStoryExists() => false;
}

internal sealed class AwaitedNotifications : INotificationsManager
{
    public void RegisterNotification(NotificationType type)
    {
    }

    /// <summary>
    /// The time is ignored, null included, so nothing is scheduled or taken back.
    /// </summary>
    public void SetupFreeCoinCooltimeNotification(DateTime? time)
    {
    }

    public void SetupFreeDialogueTicketCooltimeNotification(DateTime? time)
    {
    }
}

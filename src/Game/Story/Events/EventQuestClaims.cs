using Solvira.UI.Audio;

namespace Solvira.Core.Story;

/// <summary>Ticks off quests of events, and with the last of them the group, which opens the next scene.</summary>
internal static class EventQuestClaims
{
    private static IEventStoryQuestService Quests => DiContainer.Get<IEventStoryQuestService>()!;

    private static IEventStoryService Saving => DiContainer.Get<IEventStoryService>()!;

    /// <summary>Whether the quest is done now.</summary>
    public static async Task<bool> TryClaim(string questId)
    {
        Quests.GetQuestState(questId, out _, out bool canComplete);
        bool isSaved = false;
        if (canComplete)
            await Saving.SaveQuestProgress(questId, saved => isSaved = saved);
        if (isSaved)
            AudioManager.Instance?.PlaySfxSound(SfxSoundType.ChapterClear);
        return isSaved;
    }

    /// <summary>Completes the group that the event counts for, if all of its quests are done.</summary>
    public static async Task<bool> TryCompleteGroup(EventStoryType type)
    {
        bool isSaved = false;
        if (Quests.IsQuestDataAllCompleted(type) && Quests.GetCurrentQuestMainGroupId(type) is not "" and var group)
            await Saving.SaveQuestMainGroupProgress(group, saved => isSaved = saved);
        return isSaved;
    }
}

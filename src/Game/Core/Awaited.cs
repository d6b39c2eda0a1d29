using Solvira.ApiTypes.User;
using Solvira.Core.DailyMission;
using Solvira.Core.Notifications;
using Solvira.Core.Rewards.LoginRewards;
using Solvira.Core.Rewards.SpecialRewards;
using Solvira.Core.Story;
using Solvira.Core.UserData;
using Solvira.Store;

namespace Solvira.Core;

// Services that others already call and that are still to be built. Each answers truthfully that there is nothing yet,
// and leaves this file when the real one comes.

internal sealed class AwaitedDailyMissions : IDailyMissionService
{
    public Task SaveDailyMission(Action<bool>? callback = null)
    {
        callback?.Invoke(true);
        return Task.CompletedTask;
    }
}

internal sealed class AwaitedEventQuests : IEventStoryQuestService
{
    public Task SaveAllQuestDatas() => Task.CompletedTask;
}

internal sealed class AwaitedStories : ISideStoryManager, ISideStoryService, IEventStoryManager, IEventStoryService
{
    public SideStoryType GetSideStoryType(string storyId) => SideStoryType.None;

    public EventStoryType GetEventStoryType(string storyId) => EventStoryType.None;

    public Task SaveStoryProgress(string storyId, Action<bool>? callback)
    {
        callback?.Invoke(false);
        return Task.CompletedTask;
    }
}

internal sealed class AwaitedRewards : ILoginRewardsService, ISpecialRewardsService
{
    public void SetLoginRewards(UserSignInResponse response)
    {
    }

    public void SetSpecialRewards(UserSignInResponse response)
    {
    }

    public Task RegisterPromotionCode(string code) => Task.FromException(new NotSupportedException("Promotion codes are not taken yet."));
}

internal sealed class AwaitedAds : IRewardedAdService
{
    public void LoadRewardedAd()
    {
    }
}

internal sealed class AwaitedNotifications : INotificationsManager
{
    public void RegisterNotification(NotificationType type)
    {
    }
}

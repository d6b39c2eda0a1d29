using Solvira.Core.DailyMission.Data;

namespace Solvira.Core.DailyMission;

/// <summary>Counts and pays what the player sets out to do each day.</summary>
public interface IDailyMissionService
{
    /// <summary>The present missions, or null until they were loaded or made.</summary>
    DailyMissionData? DailyMissionData { get; }

    /// <summary>How many missions can be claimed now.</summary>
    int GetUnclaimedMissionRewardCount();

    bool HasUnclaimedMissionReward();

    /// <summary>Whether all missions are claimed, and the reward for that is not.</summary>
    bool CanClaimCompleteReward();

    /// <summary>Whether the story has come far enough.</summary>
    bool IsAbleToAcceptDailyMission { get; }

    /// <summary>Whether the missions are of another day, or there are none.</summary>
    bool IsDailyMissionDayEnded { get; }

    /// <summary>How long today's missions can still be done.</summary>
    TimeSpan GetRemainingTime();

    /// <summary>The picture of the day, or null.</summary>
    Task<Sprite?> GetDailyCompleteRewardBackgroundImage();

    /// <param name="callback">Hears whether the reward is the player's.</param>
    Task ClaimCompleteRewards(Action<bool>? callback = null);

    /// <param name="missionItem">One of the present missions.</param>
    /// <param name="callback">Hears whether the reward is the player's.</param>
    Task ClaimMissionReward(DailyMissionItemData? missionItem, Action<bool>? callback = null);

    /// <param name="callback">Hears whether there are missions for today.</param>
    Task LoadDailyMission(Action<bool>? callback = null);

    /// <summary>Makes the missions of a new day.</summary>
    /// <param name="callback">Hears whether the server took them.</param>
    Task CreateDailyMission(Action<bool>? callback = null);

    /// <summary>Saves what has changed.</summary>
    /// <param name="callback">Hears whether there was something, and the server took it.</param>
    Task SaveDailyMission(Action<bool>? callback = null);
}

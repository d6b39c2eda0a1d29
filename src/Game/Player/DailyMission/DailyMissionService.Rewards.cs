/*
 * Claims the reward of a single mission or the one for all missions, and tells how many are
 * waiting. Both public claims check the day and then share Claim, which sends the request, fetches
 * the player's resources, marks the reward as claimed and saves the day.
 */
using Solvira.Core.DailyMission.Data;
using Solvira.Core.UserData;

namespace Solvira.Core.DailyMission;

/// <summary>What missions pay. The server pays each reward once a day, however often it is asked.</summary>
public sealed partial class DailyMissionService
{
    private const string Complete = "daily_mission_complete_reward";
    private const string Single = "daily_mission_reward_";

    public int GetUnclaimedMissionRewardCount() => DailyMissionData?.GetAllMissions().Count(IsClaimable) ?? 0;

    public bool HasUnclaimedMissionReward() => GetUnclaimedMissionRewardCount() > 0;

    /// <summary>
    /// Finished isn't enough here: every single reward must have been claimed first.
    /// </summary>
    public bool CanClaimCompleteReward() =>
        DailyMissionData is { IsRewardClaimed: false } day && day.GetAllMissions().TrueForAll(static mission => mission.IsRewardClaimed);

    public async Task ClaimMissionReward(DailyMissionItemData? missionItem, Action<bool>? callback = null)
    {
        // The list is searched for this very object, so a mission kept from a day that has since
        // been replaced is refused.
        if (DailyMissionData is not { } day || missionItem == null || !day.GetAllMissions().Contains(missionItem))
        {
            callback?.Invoke(false);
            return;
        }

        await Claim(day, Single + missionItem.Id, missionItem.IsRewardClaimed, () => missionItem.IsRewardClaimed = true, callback);
    }

    public async Task ClaimCompleteRewards(Action<bool>? callback = null)
    {
        // A day already claimed is let through, so that Claim can answer it with success.
        if (DailyMissionData is not { } day || !(day.IsRewardClaimed || CanClaimCompleteReward()))
        {
            callback?.Invoke(false);
            return;
        }

        await Claim(day, Complete, day.IsRewardClaimed, () => day.IsRewardClaimed = true, callback);
    }

    private bool IsClaimable(DailyMissionItemData mission) =>
        !mission.IsRewardClaimed && ConfigService.GetConfigData(mission) is { } config && mission.IsCompleted(config.MissionCount);

    /// <summary>
    /// The mark is handed in as an action, so it lands on the day the claim was made for, even if
    /// another day is loaded meanwhile.
    /// </summary>
    private async Task Claim(DailyMissionData day, string reward, bool isClaimed, Action mark, Action<bool>? callback)
    {
        if (isClaimed)
        {
            Log.Warning("[ Daily Mission ] Already claimed: " + reward);
            callback?.Invoke(true);
            return;
        }

        await LoadingManager.ShowSubLoading(async () =>
        {
            // The mark comes after both requests. If one throws, the reward stays unclaimed here
            // and can be asked for again.
            await Posts.Send(new ClaimedMission { Day = day.LocalDate, Reward = reward });
            await UserResourceService.FetchUserResources();
            mark();
            Change();
        }, callback);
        // A save that fails to reach the server is only logged, and the mark goes out with a later
        // one.
        await SaveDailyMission();
    }
}

/*
 * Turns game messages into progress on the day's missions and evens out chat and gift counts with
 * the server. Each message picks the list of missions it concerns; those still open go up by one,
 * and a change is announced and then saved, at once for most actions and in batches for merges.
 * Nothing is counted without a loaded day or after the reward for all is claimed. The sync only
 * raises counts, so it can run after local counting without undoing it.
 */
using Solvira.Core.DailyMission.Data;
using Solvira.Core.Story.StoryStructs;

namespace Solvira.Core.DailyMission;

/// <summary>What counts towards the missions.</summary>
public sealed partial class DailyMissionService
{
    /// <summary>
    /// Called from Initialize once the subscriptions exist; Dispose ends them all together.
    /// </summary>
    private void CountActions()
    {
        _heard.Add<SendGiftMessage>(_ => Count(static day => day.SendGiftMissions));
        _heard.Add<DialogUserChatSent>(_ => Count(static day => day.CharacterChatMissions));
        _heard.Add<ExtraEnergyRechargingMessage>(_ => Count(static day => day.ExtraEnergyRechargingMissions));
        _heard.Add<StoreItemPurchasedMessage>(_ => Count(static day => day.BuyStoreItemMissions));
        _heard.Add<StoryQuestCompleteMessage>(message =>
        {
            // Only these two quest types count as orders. They share their missions with the two
            // order messages below.
            if (message.Quest != null && StoryQuestManager.GetQuestType(message.Quest) is StoryQuestTypeStruct.ItemKey.TutorialGameMerge or StoryQuestTypeStruct.ItemKey.GameMerge)
                Count(static day => day.NpcOrderClaimMissions);
        });
        _heard.Add<MaxLevelOrderClaimedMessage>(_ => Count(static day => day.NpcOrderClaimMissions));
        _heard.Add<NpcOrderClaimedMessage>(_ => Count(static day => day.NpcOrderClaimMissions));
        _heard.Add<MergeElementsMessage>(CountMerge);
    }

    /// <summary>Counts one for each unfinished mission of a kind, and saves at once.</summary>
    private void Count(Func<DailyMissionData, IEnumerable<DailyMissionItemData>> missions)
    {
        // The counting itself happens in this condition. When it changes nothing, there is nothing
        // to announce or save.
        if (DailyMissionData is not { IsRewardClaimed: false } day || !IncreaseMissionCurrentCount(missions(day)))
            return;
        Change();
        SaveDailyMission().Forget();
    }

    private void CountMerge(MergeElementsMessage message)
    {
        if (DailyMissionData is not { IsRewardClaimed: false } day)
            return;
        int level = message.NewElement.ConfigParameters.Level;
        // A made item counts only at exactly the level asked for: a new level 5 element advances a
        // mission for level 5, not one for level 4. Simple merge missions take any level.
        IEnumerable<DailyMissionItemData> made = day.CreateMergeItemMissions.Where(mission => ConfigService.GetConfigData(mission)?.CreateItemLevel == level);
        if (!IncreaseMissionCurrentCount([.. day.SimpleMergeItemMissions, .. made]))
            return;
        Change();
        // Save sets the counter back to 0, so any save in between carries the merges along and
        // starts the batch anew.
        if (++_dataSaveWaitCount >= DATA_SAVE_WAIT_COUNT_MAX)
            SaveDailyMission().Forget();
    }

    private bool IncreaseMissionCurrentCount(IEnumerable<DailyMissionItemData> missions)
    {
        bool changed = false;
        foreach (DailyMissionItemData mission in missions.Where(static mission => !mission.IsRewardClaimed))
        {
            // Counts stop at the goal: with a goal of 3, a mission goes from 2 to 3 and is then
            // passed over. Missions without a definition are skipped.
            if (ConfigService.GetConfigData(mission) is not { } config || mission.IsCompleted(config.MissionCount))
                continue;
            mission.CurrentMissionCount++;
            changed = true;
        }

        return changed;
    }

    /// <summary>The server counts chats and gifts itself, also those from elsewhere.</summary>
    private async Task SyncMissionCountsFromServer()
    {
        // The server is asked for the counts of the day's own date, so a day that is over isn't
        // brought up to date any more.
        if (DailyMissionData is not { IsRewardClaimed: false } day || IsDailyMissionDayEnded)
            return;
        bool changed = await Sync("chat", async () => (await ApiRepository.GetDailyChatCount(day.LocalDate))!.count, day.CharacterChatMissions);
        // Both counts are asked for, whether or not the first one changed anything.
        changed |= await Sync("gift", async () => (await ApiRepository.GetDailyGiftCount(day.LocalDate))!.count, day.SendGiftMissions);
        if (changed)
            Change();
    }

    /// <summary>
    /// Returns whether a count went up. A failed request counts as no change, so the other sync
    /// still runs and the local counts stay.
    /// </summary>
    private async Task<bool> Sync(string what, Func<Task<int>> ask, IEnumerable<DailyMissionItemData> missions)
    {
        int count;
        try
        {
            count = await ask();
        }
        catch (HttpRequestException error)
        {
            Log.Warning($"[ Daily Mission ] Failed to fetch daily {what} count. {error.Message}");
            return false;
        }

        bool changed = false;
        foreach (DailyMissionItemData mission in missions.Where(static mission => !mission.IsRewardClaimed))
        {
            // With a goal of 5 and 3 counted here, a server count of 7 gives 5, while a server
            // count of 2 leaves the 3 in place. Without a definition the target is 0 and nothing
            // changes.
            int target = Math.Min(count, ConfigService.GetConfigData(mission)?.MissionCount ?? 0);
            changed |= mission.CurrentMissionCount < target;
            mission.CurrentMissionCount = Math.Max(mission.CurrentMissionCount, target);
        }

        return changed;
    }
}

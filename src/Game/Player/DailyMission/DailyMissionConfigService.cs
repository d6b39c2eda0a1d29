using Solvira.Core.DailyMission.Data;
using Solvira.Core.Rewards.Common;
using Solvira.Core.Story.StoryStructs;

namespace Solvira.Core.DailyMission;

/// <param name="Experience">Paid besides.</param>
public sealed record DailyMissionRewardData(RewardItemConfig? RewardItemConfig, int Experience);

/// <summary>What a mission asks for, and what it pays.</summary>
/// <param name="CreateItemLevel">The level of the thing that is to be merged, where the kind asks for one.</param>
public sealed record DailyMissionConfigData(DailyMissionType DataType, string Id, int MissionCount, DailyMissionRewardData RewardData, int CreateItemLevel)
{
    /// <summary>What it is called, in the table DailyMission.</summary>
    public string MissionTitleKey => DataType switch
    {
        DailyMissionType.SimpleMergeItem => DailyMissionKeys.MissionTitleSimpleMergeItem,
        DailyMissionType.CreateMergeItem => DailyMissionKeys.MissionTitleCreateMergeItem,
        DailyMissionType.NpcOrderClaim => DailyMissionKeys.MissionTitleNpcOrderClaim,
        DailyMissionType.CharacterChat => DailyMissionKeys.MissionTitleCharacterChat,
        DailyMissionType.SendGift => DailyMissionKeys.MissionTitleSendGift,
        DailyMissionType.BuyStoreItem => DailyMissionKeys.MissionTitleBuyStoreItem,
        DailyMissionType.ExtraEnergyRecharging => DailyMissionKeys.MissionTitleExtraEnergyRecharging,
        _ => throw new InvalidOperationException($"{Id} counts nothing that players do."),
    };
}

/// <summary>The missions of every day; content/board/missions.json has the table.</summary>
public interface IDailyMissionConfigService
{
    /// <summary>The scenes with whose chapter missions begin.</summary>
    StoryReplayGroupStruct.ItemKey RequiredStory { get; }

    /// <summary>The picture behind the reward for all missions, from Monday to Sunday.</summary>
    IReadOnlyList<string> RewardBackgroundKeys { get; }

    /// <summary>For all missions of a day.</summary>
    DailyMissionRewardData CompleteReward { get; }

    IReadOnlyList<DailyMissionConfigData> GetAllConfigDatas();

    /// <summary>Null for a mission that the table no longer has.</summary>
    DailyMissionConfigData? GetConfigData(DailyMissionItemData? mission);
}

/// <inheritdoc cref="IDailyMissionConfigService"/>
public sealed class DailyMissionConfigService : IDailyMissionConfigService
{
    public StoryReplayGroupStruct.ItemKey RequiredStory { get; } = Enum.Parse<StoryReplayGroupStruct.ItemKey>(RewardTables.Missions.RequiredStory);

    public IReadOnlyList<string> RewardBackgroundKeys { get; } =
        [.. new[] { "monday", "tuesday", "wednesday", "thursday", "friday", "saturday", "sunday" }.Select(static day => "DailyMission/" + day)];

    public DailyMissionRewardData CompleteReward => field ??= Read(RewardTables.Missions.Complete);

    [Introduce]
    private IConfigsService ConfigsService { get; set; } = null!;

    private IReadOnlyList<DailyMissionConfigData> ConfigDatas =>
        field ??= [.. RewardTables.Missions.Missions.Select(mission => new DailyMissionConfigData(mission.Kind, mission.Id, mission.Count, Read(mission.Reward), mission.Level))];

    public IReadOnlyList<DailyMissionConfigData> GetAllConfigDatas() => ConfigDatas;

    public DailyMissionConfigData? GetConfigData(DailyMissionItemData? mission) =>
        ConfigDatas.FirstOrDefault(config => config.DataType == mission?.DataType && config.Id == mission.Id);

    private DailyMissionRewardData Read(MissionReward reward) => new(reward.Item == null ? null : ConfigsService.Read(reward.Item), reward.Experience);
}

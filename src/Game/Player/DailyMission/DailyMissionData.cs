using System.Globalization;
using System.Text.Json.Serialization;

namespace Solvira.Core.DailyMission.Data;

/// <summary>The missions of one of the player's days, as the server keeps them under "daily-mission".</summary>
public sealed class DailyMissionData
{
    /// <summary>The moment in UTC, "o".</summary>
    public string? CreatedAt;

    /// <summary>Whether the reward for all of them is claimed. Nothing counts any more after that.</summary>
    public bool IsRewardClaimed;

    public List<BuyStoreItemMissionItemData> BuyStoreItemMissions = [];
    public List<CharacterChatMissionItemData> CharacterChatMissions = [];
    public List<ExtraEnergyRechargingMissionItemData> ExtraEnergyRechargingMissions = [];
    public List<CreateMergeItemMissionItemData> CreateMergeItemMissions = [];
    public List<NpcOrderClaimMissionItemData> NpcOrderClaimMissions = [];
    public List<SendGiftMissionItemData> SendGiftMissions = [];
    public List<SimpleMergeItemMissionItemData> SimpleMergeItemMissions = [];

    /// <summary>Where the player was, it was this day; long ago when the text can't be read.</summary>
    internal DateTime LocalDate =>
        CreatedMoment is { } created ? TimeZoneInfo.ConvertTimeFromUtc(created, Stage.Current.Clock.LocalTimeZone).Date : DateTime.MinValue;

    internal DateTime? CreatedMoment =>
        DateTime.TryParse(CreatedAt, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal, out DateTime moment) ? moment : null;

    /// <summary>All missions, in the order in which they are shown.</summary>
    public List<DailyMissionItemData> GetAllMissions() =>
    [
        .. SimpleMergeItemMissions, .. NpcOrderClaimMissions, .. ExtraEnergyRechargingMissions, .. SendGiftMissions,
        .. CharacterChatMissions, .. BuyStoreItemMissions, .. CreateMergeItemMissions,
    ];

    /// <summary>Drops missions that the table no longer has, or they would keep the day from ever being complete.</summary>
    internal void Keep(Predicate<DailyMissionItemData> known)
    {
        BuyStoreItemMissions.RemoveAll(mission => !known(mission));
        CharacterChatMissions.RemoveAll(mission => !known(mission));
        ExtraEnergyRechargingMissions.RemoveAll(mission => !known(mission));
        CreateMergeItemMissions.RemoveAll(mission => !known(mission));
        NpcOrderClaimMissions.RemoveAll(mission => !known(mission));
        SendGiftMissions.RemoveAll(mission => !known(mission));
        SimpleMergeItemMissions.RemoveAll(mission => !known(mission));
    }
}

/// <summary>How far the player is with one mission.</summary>
public abstract class DailyMissionItemData
{
    /// <summary>Leads to the mission's definition.</summary>
    public string Id = "";

    public bool IsRewardClaimed;
    public int CurrentMissionCount;

    [JsonPropertyOrder(1)]
    public abstract DailyMissionType DataType { get; }

    /// <summary>Whatever the goal is, something must have been done.</summary>
    public bool IsCompleted(int missionCountMax) => CurrentMissionCount > 0 && CurrentMissionCount >= missionCountMax;
}

public sealed class SimpleMergeItemMissionItemData : DailyMissionItemData
{
    public override DailyMissionType DataType => DailyMissionType.SimpleMergeItem;
}

public sealed class CreateMergeItemMissionItemData : DailyMissionItemData
{
    public override DailyMissionType DataType => DailyMissionType.CreateMergeItem;
}

public sealed class NpcOrderClaimMissionItemData : DailyMissionItemData
{
    public override DailyMissionType DataType => DailyMissionType.NpcOrderClaim;
}

public sealed class CharacterChatMissionItemData : DailyMissionItemData
{
    public override DailyMissionType DataType => DailyMissionType.CharacterChat;
}

public sealed class SendGiftMissionItemData : DailyMissionItemData
{
    public override DailyMissionType DataType => DailyMissionType.SendGift;
}

public sealed class BuyStoreItemMissionItemData : DailyMissionItemData
{
    public override DailyMissionType DataType => DailyMissionType.BuyStoreItem;
}

public sealed class ExtraEnergyRechargingMissionItemData : DailyMissionItemData
{
    public override DailyMissionType DataType => DailyMissionType.ExtraEnergyRecharging;
}

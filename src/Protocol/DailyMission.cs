/*
 * Gives each mission in the missions table its kind; JSON may use these names, so renaming one can
 * stop the table loading.
 */
namespace Solvira.Core.DailyMission.Data;

/// <summary>What a mission counts.</summary>
public enum DailyMissionType
{
    None = 0,
    SimpleMergeItem = 1,
    CreateMergeItem = 2,
    NpcOrderClaim = 3,
    CharacterChat = 4,
    SendGift = 5,
    BuyStoreItem = 6,
    LimitedItemEnergyClaim = 7,
    ExtraEnergyRecharging = 8,
}

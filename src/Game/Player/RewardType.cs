namespace Solvira.Core.Rewards.Common;

public enum RewardType
{
    CoinReward = 0,
    EnergyReward = 1,
    DiamondReward = 2,
    ElementReward = 3,
    DialogueTicketReward = 4,
}

/// <summary>A reward as its authors have set it.</summary>
/// <param name="ElementConfig">The merge item, for rewards of that kind.</param>
public sealed record RewardItemConfig(RewardType RewardType, int Amount, ElementConfig? ElementConfig = null);

namespace Solvira.Core.Rewards.Common;

public enum RewardType
{
    CoinReward = 0,
    EnergyReward = 1,
    DiamondReward = 2,
    ElementReward = 3,
    DialogueTicketReward = 4,
}

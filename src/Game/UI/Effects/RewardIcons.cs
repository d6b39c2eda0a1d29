using Solvira.Core.Rewards.Common;

namespace Solvira.UI.Effects;

/// <summary>The little things that fly to the counters.</summary>
internal static class RewardIcons
{
    private const float Size = 96;

    /// <summary>Says which icon stands for which reward.</summary>
    public static void Define()
    {
        Define(RewardType.CoinReward, Sign.Coin);
        Define(RewardType.EnergyReward, Sign.Energy);
        Define(RewardType.DiamondReward, Sign.Diamond);
        Define(RewardType.DialogueTicketReward, Sign.Ticket);
    }

    private static void Define(RewardType type, Sign sign) => PrefabUtils.Define("MergeGame/" + type, () =>
        new Node(type.ToString(), Place.Middle(Size, Size)) { new Canvas(), new Icon(sign) });
}

using Solvira.Core.Rewards.Common;
using Solvira.UI.Widgets;

namespace Solvira.UI.Effects;

/// <summary>The little things that fly to the counters.</summary>
internal static class RewardIcons
{
    private const float Size = 96;

    /// <summary>Says which icon stands for which reward.</summary>
    public static void Define()
    {
        foreach (RewardType type in Enum.GetValues<RewardType>().Except([RewardType.ElementReward]))
            PrefabUtils.Define("MergeGame/" + type, () => new Node(type.ToString(), Place.Middle(Size, Size)) { new Canvas(), new Icon(RewardSlot.SignOf(type)) });
    }
}

namespace Solvira.Core.Rewards.Common;

/// <summary>A reward as the game shows and pays it.</summary>
/// <param name="ElementConfig">The merge item, for rewards of that kind.</param>
public sealed record RewardItemConfig(RewardType RewardType, int Amount, ElementConfig? ElementConfig = null);

internal static class WrittenRewards
{
    /// <summary>Finds the merge items that a table names.</summary>
    public static RewardItemConfig[] Read(this IConfigsService configs, IEnumerable<WrittenReward> rewards) => [.. rewards.Select(configs.Read)];

    public static RewardItemConfig Read(this IConfigsService configs, WrittenReward reward) =>
        new(reward.Type, reward.Amount, reward.Element == null ? null : configs.GetConfigWithName(reward.Element));
}

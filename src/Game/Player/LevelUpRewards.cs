using Solvira.Core.Rewards.Common;
using Solvira.Core.UserData;

namespace Solvira.Core.Rewards.LevelUpRewards;

/// <summary>What levels pay.</summary>
/// <param name="CommonRewardItems">Paid with every new level.</param>
/// <param name="LevelUpRewardItems">What some levels pay besides.</param>
public sealed record LevelUpRewardsConfig(IReadOnlyList<RewardItemConfig> CommonRewardItems, IReadOnlyList<LevelUpRewardPack> LevelUpRewardItems);

/// <param name="Level">The level that the player leaves.</param>
public sealed record LevelUpRewardPack(int Level, IReadOnlyList<RewardItemConfig> RewardItems);

public interface ILevelUpRewardsService
{
    /// <summary>
    /// What the next level pays: what all of them pay first, then its own. Of two entries in the same currency the later one counts.
    /// </summary>
    List<RewardItemConfig> GetCurrentRewards();
}

/// <inheritdoc cref="ILevelUpRewardsService"/>
public sealed class LevelUpRewardsService : ILevelUpRewardsService, IInitializable
{
    private LevelUpRewardsConfig _levelUpRewardsConfig = new([], []);

    [Introduce]
    private UserResourceModel UserResourceModel { get; set; } = null!;

    [Introduce]
    private IConfigsService ConfigsService { get; set; } = null!;

    public void Initialize()
    {
        LevelTable levels = RewardTables.Levels;
        _levelUpRewardsConfig = new(ConfigsService.Read(levels.Always), [.. levels.Besides.Select(own => new LevelUpRewardPack(own.Level, ConfigsService.Read(own.Rewards)))]);
    }

    public List<RewardItemConfig> GetCurrentRewards()
    {
        int level = UserResourceModel.Level.Value;
        LevelUpRewardPack? own = _levelUpRewardsConfig.LevelUpRewardItems.FirstOrDefault(pack => pack.Level == level);
        return [.. _levelUpRewardsConfig.CommonRewardItems, .. own?.RewardItems ?? []];
    }
}

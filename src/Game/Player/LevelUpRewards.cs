using System.Text.Json;
using System.Text.Json.Serialization;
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
    private static readonly JsonSerializerOptions Json = new() { ReadCommentHandling = JsonCommentHandling.Skip, Converters = { new JsonStringEnumConverter() } };

    private LevelUpRewardsConfig _levelUpRewardsConfig = new([], []);

    [Introduce]
    private UserResourceModel UserResourceModel { get; set; } = null!;

    [Introduce]
    private IConfigsService ConfigsService { get; set; } = null!;

    public void Initialize()
    {
        using Stream file = typeof(LevelUpRewardsService).Assembly.GetManifestResourceStream("levels.json")!;
        LevelsFile levels = JsonSerializer.Deserialize<LevelsFile>(file, Json)!;
        _levelUpRewardsConfig = new(Read(levels.Always), [.. levels.Besides.Select(pack => new LevelUpRewardPack(pack.Level, Read(pack.Rewards)))]);
    }

    public List<RewardItemConfig> GetCurrentRewards()
    {
        int level = UserResourceModel.Level.Value;
        LevelUpRewardPack? own = _levelUpRewardsConfig.LevelUpRewardItems.FirstOrDefault(pack => pack.Level == level);
        return [.. _levelUpRewardsConfig.CommonRewardItems, .. own?.RewardItems ?? []];
    }

    private RewardItemConfig[] Read(RewardFile[] rewards) =>
        [.. rewards.Select(reward => new RewardItemConfig(reward.Type, reward.Amount, reward.Element == null ? null : ConfigsService.GetConfigWithName(reward.Element)))];

    private sealed record LevelsFile(RewardFile[] Always, PackFile[] Besides);

    private sealed record PackFile(int Level, RewardFile[] Rewards);

    private sealed record RewardFile(RewardType Type, int Amount, string? Element = null);
}

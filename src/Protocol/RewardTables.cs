using System.Text.Json;
using System.Text.Json.Serialization;
using Solvira.Core.DailyMission.Data;

namespace Solvira.Core.Rewards.Common;

public enum RewardType
{
    CoinReward = 0,
    EnergyReward = 1,
    DiamondReward = 2,
    ElementReward = 3,
    DialogueTicketReward = 4,
}

/// <summary>A reward as its authors write it.</summary>
/// <param name="Element">The name of the merge item, for rewards of that kind.</param>
public sealed record WrittenReward(RewardType Type, int Amount, string? Element = null);

/// <summary>What levels, visits and missions pay: tables in content/board, by which the game shows rewards and the server pays them.</summary>
public static class RewardTables
{
    public static LevelTable Levels { get; } = Load<LevelTable>("levels.json");

    public static CalendarTable Calendar { get; } = Load<CalendarTable>("calendar.json");

    public static MissionTable Missions { get; } = Load<MissionTable>("missions.json");

    private static T Load<T>(string name)
    {
        using Stream file = typeof(RewardTables).Assembly.GetManifestResourceStream(name)!;
        return JsonSerializer.Deserialize<T>(file, new JsonSerializerOptions
        {
            ReadCommentHandling = JsonCommentHandling.Skip,
            UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
            Converters = { new JsonStringEnumConverter() },
        })!;
    }
}

/// <param name="Always">Paid with every new level.</param>
/// <param name="Besides">What some levels pay in its place, or more.</param>
public sealed record LevelTable(IReadOnlyList<WrittenReward> Always, IReadOnlyList<LevelRewards> Besides);

/// <param name="Level">The level that the player leaves.</param>
public sealed record LevelRewards(int Level, IReadOnlyList<WrittenReward> Rewards);

/// <param name="Days">One reward for each visit, and then anew.</param>
public sealed record CalendarTable(IReadOnlyList<WrittenReward> Days);

/// <param name="RequiredStory">The scenes with whose chapter missions begin.</param>
/// <param name="Complete">For all missions of a day.</param>
public sealed record MissionTable(string RequiredStory, MissionReward Complete, IReadOnlyList<Mission> Missions);

/// <param name="Count">How often the player must do it.</param>
/// <param name="Level">The level that the merged item must have, where the kind asks for one.</param>
public sealed record Mission(DailyMissionType Kind, string Id, int Count, MissionReward Reward, int Level = 0);

public sealed record MissionReward(WrittenReward? Item = null, int Experience = 0);

using Microsoft.AspNetCore.Http;
using Solvira.Core.Rewards.Common;

namespace Solvira.Server;

/// <summary>Pays for missions, each once a day. How far they are is counted by the game.</summary>
internal static class DailyMissions
{
    private const string Complete = "daily_mission_complete_reward";
    private const string Single = "daily_mission_reward_";

    public static void Map(Endpoints endpoints) => endpoints.Post("/user/claim-daily-mission/{day}/{reward}", Claim);

    /// <summary>The claim names the day on which the player did it, as it may come after midnight.</summary>
    private static void Claim(Call call)
    {
        (string day, string name) = (call["day"], call["reward"]);
        Day.RefuseFuture(call, day);
        MissionTable missions = RewardTables.Missions;
        MissionReward reward = (name == Complete ? missions.Complete : missions.Missions.FirstOrDefault(mission => Single + mission.Id == name)?.Reward)
            ?? throw new Refusal(StatusCodes.Status409Conflict, "There is no such mission.");
        if (!RewardPayments.IsNew(call, name, day))
            return;
        if (reward.Item is { } item)
            RewardPayments.Pay(call, item);
        Balances.TryChange(call, 0, reward.Experience);
    }
}

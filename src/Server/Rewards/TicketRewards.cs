using System.Globalization;
using Solvira.ApiTypes.Purchase;

namespace Solvira.Server;

/// <summary>
/// Dialogue tickets that the player has earned. A claim may come late, and again if it was broken off: each occasion pays
/// once and always says "success".
/// </summary>
internal static class TicketRewards
{
    private const string SpecialReward = "special-reward";
    private const string DailyMission = "daily_mission_";
    private const string Level = "level_";

    private static readonly LevelRewards Levels = Tables.Load<LevelRewards>("levels.json");

    /// <summary>What groups of quests pay.</summary>
    private static readonly Dictionary<string, int> Groups = Tables.Lines("rewards.csv").ToDictionary(
        static cells => cells[0],
        static cells => cells[2].Split(' ').Select(static reward => reward.Split('*'))
            .Where(static reward => reward[0] == "dialogue_ticket").Sum(static reward => reward.Length > 1 ? int.Parse(reward[1]) : 1));

    public static string Claim(Call call, DialogueTicketPurchaseRequest body)
    {
        string product = Refuse.Text(body.product_id);
        Refuse.Unless(body.amount > 0 && body.amount <= call.Settings.MostTicketsAtOnce, "Nothing rewards so many tickets.");
        (int amount, string[] occasions) = Earned(call, product, body.amount);
        if (amount == 0 || occasions.Length == 0)
            return "no-reward";
        if (occasions.Any(occasion => call.Data.Execute($"INSERT OR IGNORE INTO ticket_rewards VALUES ({call.Player}, {product}, {occasion}, {call.Now})") > 0))
            Purchases.GiveTickets(call, amount);
        return "success";
    }

    /// <summary>
    /// What a product pays, and all occasions on which the player has earned it so far: missions once a day, quests once in
    /// each round through the story, levels once when the player has left them.
    /// </summary>
    private static (int Amount, string[] Occasions) Earned(Call call, string product, int asked)
    {
        if (product == SpecialReward)
            return (asked, SpecialRewards.WithTickets(call, asked) is { } reward ? [reward] : []);
        if (product.StartsWith(DailyMission, StringComparison.Ordinal))
            return (asked, [Day.Today(call)]);
        if (LevelOf(product) is { } level)
            return (Levels.Tickets(level), level < call.Data.Value<int>($"SELECT level FROM players WHERE id = {call.Player}") ? ["1"] : []);
        int rounds = call.Data.Value<int>($"SELECT count(*) FROM completions WHERE player = {call.Player} AND id = {product}");
        return (Groups.GetValueOrDefault(product), [.. Enumerable.Range(1, rounds).Select(static round => $"{round}")]);
    }

    /// <summary>A level has one name only, or it would pay under each of them.</summary>
    private static int? LevelOf(string product) =>
        product.StartsWith(Level, StringComparison.Ordinal) && int.TryParse(product.AsSpan(Level.Length), CultureInfo.InvariantCulture, out int level)
        && product == $"{Level}{level}" ? level : null;
}

/// <summary>What new levels pay: always, and when the player leaves a certain one.</summary>
internal sealed record LevelRewards(IReadOnlyList<LevelReward> Always, IReadOnlyList<RewardsOfLevel> Besides)
{
    /// <summary>A level's own amount replaces the usual one.</summary>
    public int Tickets(int level) => Always.Concat(Besides.FirstOrDefault(own => own.Level == level)?.Rewards ?? [])
        .LastOrDefault(static reward => reward.Type == "DialogueTicketReward")?.Amount ?? 0;
}

internal sealed record RewardsOfLevel(int Level, IReadOnlyList<LevelReward> Rewards);

internal sealed record LevelReward(string Type, int Amount, string? Element = null);

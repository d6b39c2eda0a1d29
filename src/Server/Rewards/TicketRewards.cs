using System.Globalization;
using Solvira.ApiTypes.Purchase;
using Solvira.Core.Rewards.Common;

namespace Solvira.Server;

/// <summary>
/// Dialogue tickets that the player has earned. A claim may come late, and again if it was broken off: each occasion pays
/// once and always says "success".
/// </summary>
internal static class TicketRewards
{
    private const string Level = "level_";

    /// <summary>What groups of quests pay.</summary>
    private static readonly Dictionary<string, int> Groups = Tables.Lines("rewards.csv").ToDictionary(
        static cells => cells[0],
        static cells => cells[2].Split(' ').Select(static reward => reward.Split('*'))
            .Where(static reward => reward[0] == "dialogue_ticket").Sum(static reward => reward.Length > 1 ? int.Parse(reward[1]) : 1));

    public static string Claim(Call call, DialogueTicketPurchaseRequest body)
    {
        string product = Refuse.Text(body.product_id);
        Refuse.Unless(body.amount > 0 && body.amount <= call.Settings.MostTicketsAtOnce, "Nothing rewards so many tickets.");
        (int amount, string[] occasions) = Earned(call, product);
        if (amount == 0 || occasions.Length == 0)
            return "no-reward";
        if (occasions.Any(occasion => RewardPayments.IsNew(call, product, occasion)))
            Purchases.GiveTickets(call, amount);
        return "success";
    }

    /// <summary>
    /// What a product pays, and all occasions on which the player has earned it so far: quests once in each round through the
    /// story, levels once when the player has left them.
    /// </summary>
    private static (int Amount, string[] Occasions) Earned(Call call, string product)
    {
        if (LevelOf(product) is { } level)
            return (TicketsOf(level), level < call.Data.Value<int>($"SELECT level FROM players WHERE id = {call.Player}") ? ["1"] : []);
        int rounds = call.Data.Value<int>($"SELECT count(*) FROM completions WHERE player = {call.Player} AND id = {product}");
        return (Groups.GetValueOrDefault(product), [.. Enumerable.Range(1, rounds).Select(static round => $"{round}")]);
    }

    /// <summary>A level has one name only, or it would pay under each of them.</summary>
    private static int? LevelOf(string product) =>
        product.StartsWith(Level, StringComparison.Ordinal) && int.TryParse(product.AsSpan(Level.Length), CultureInfo.InvariantCulture, out int level)
        && product == $"{Level}{level}" ? level : null;

    /// <summary>A level's own amount replaces the usual one.</summary>
    private static int TicketsOf(int level) => RewardTables.Levels.Always
        .Concat(RewardTables.Levels.Besides.FirstOrDefault(own => own.Level == level)?.Rewards ?? [])
        .LastOrDefault(static reward => reward.Type == RewardType.DialogueTicketReward)?.Amount ?? 0;
}

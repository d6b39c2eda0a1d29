using Solvira.ApiTypes.Purchase;

namespace Solvira.Server;

/// <summary>
/// Dialogue tickets that the player has earned. The game claims them before it notes that the quest or mission is
/// done, so a claim that was broken off comes again: each occasion pays once and always says "success".
/// </summary>
internal static class TicketRewards
{
    private const string SpecialReward = "special-reward";

    public static string Claim(Call call, DialogueTicketPurchaseRequest body)
    {
        string product = Refuse.Text(body.product_id);
        Refuse.Unless(body.amount > 0 && body.amount <= call.Settings.MostTicketsAtOnce, "Nothing rewards so many tickets.");
        string? occasion = product == SpecialReward ? SpecialRewards.WithTickets(call, body.amount) : Occasion(call, product);
        if (occasion == null)
            return "no-reward";
        if (call.Data.Execute($"INSERT OR IGNORE INTO ticket_rewards VALUES ({call.Player}, {product}, {occasion}, {call.Now})") > 0)
            Purchases.GiveTickets(call, body.amount);
        return "success";
    }

    /// <summary>Missions pay once a day, quests once in each round through the story, levels once.</summary>
    private static string Occasion(Call call, string product)
    {
        if (product.StartsWith("daily_mission_", StringComparison.Ordinal))
            return Day.Today(call);
        return call.Data.Value<long>($"SELECT count(*) FROM completions WHERE player = {call.Player} AND id = {product}").ToString();
    }
}

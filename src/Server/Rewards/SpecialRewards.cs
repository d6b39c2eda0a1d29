/*
 * Keeps rewards in special_rewards from the moment they are issued until the player claims them.
 * Issue adds a row under a source that names the occasion, Waiting lists the rows whose claimed
 * time is empty, and Claim fills in that time and pays through RewardPayments. Callers must pass
 * the same source for the same occasion, since that text is what stops a second reward.
 */
using Microsoft.AspNetCore.Http;
using Solvira.ApiTypes.User;
using Solvira.Core.Rewards.Common;
using Solvira.Protocol;

namespace Solvira.Server;

/// <summary>Rewards out of the ordinary. They wait until the player has seen them, and are paid then.</summary>
internal static class SpecialRewards
{
    public static void Map(Endpoints endpoints) => endpoints.Post("/user/claim-special-rewards/{id}", Claim);

    /// <summary>Issues a reward, unless the same source has given one before.</summary>
    public static SpecialRewardItem? Issue(
        Call call, string source, string type, int energy = 0, int coin = 0, int diamond = 0, int dialogueTicket = 0, string? element = null)
    {
        // An ignored insert returns no row, which arrives here as 0 and becomes null for the
        // caller. Without an element the column stays empty.
        long id = call.Data.Value<long>($"""
            INSERT OR IGNORE INTO special_rewards (player, source, type, energy, coin, diamond, dialogue_ticket, element, issued)
            VALUES ({call.Player}, {source}, {type}, {energy}, {coin}, {diamond}, {dialogueTicket}, {MergeItems.Find(element)?.Id}, {call.Now})
            RETURNING id
            """);
        return id == 0 ? null : Waiting(call).Find(reward => reward.reward_id == id);
    }

    public static List<SpecialRewardItem> Waiting(Call call) => call.Data.List($"""
        SELECT id, type, energy, coin, diamond, dialogue_ticket, element, issued FROM special_rewards
        WHERE player = {call.Player} AND claimed IS NULL ORDER BY id
        """, row => new SpecialRewardItem
    {
        reward_id = row.Int(0),
        reward_type = row.Text(1),
        energy = row.Int(2),
        coin = row.Int(3),
        diamond = row.Int(4),
        dialogue_ticket = row.Int(5),
        element_id = row.Text(6),
        issued = Wire.Time(row.Time(7)),
    });

    private static void Claim(Call call)
    {
        int id = call.Number("id");
        // Searching the player's own waiting rewards covers ownership and repetition at once:
        // another player's reward or one already paid isn't found, and nothing is paid.
        SpecialRewardItem? reward = Waiting(call).Find(reward => reward.reward_id == id);
        if (reward == null)
        {
            // A second claim finds it paid.
            if (call.Data.Value<int>($"SELECT count(*) FROM special_rewards WHERE player = {call.Player} AND id = {id}") == 0)
                throw new Refusal(StatusCodes.Status409Conflict, "There is no such reward.");
            return;
        }

        // From here on Waiting no longer lists the row, so the payments below use the copy read
        // before.
        call.Data.Execute($"UPDATE special_rewards SET claimed = {call.Now} WHERE id = {id}");
        RewardPayments.Pay(call, new(RewardType.EnergyReward, reward.energy));
        RewardPayments.Pay(call, new(RewardType.CoinReward, reward.coin));
        RewardPayments.Pay(call, new(RewardType.DiamondReward, reward.diamond));
        RewardPayments.Pay(call, new(RewardType.DialogueTicketReward, reward.dialogue_ticket));
        // The column holds the Id that Issue looked up; Pay looks it up again and adds one piece.
        if (reward.element_id is { } element)
            RewardPayments.Pay(call, new(RewardType.ElementReward, 1, element));
    }
}

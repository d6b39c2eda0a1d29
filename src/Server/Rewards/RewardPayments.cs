using Solvira.Core.Rewards.Common;

namespace Solvira.Server;

/// <summary>Pays rewards, each on the occasion for which it was promised and never twice.</summary>
internal static class RewardPayments
{
    /// <summary>Notes that a reward is claimed, and says whether it was not before.</summary>
    public static bool IsNew(Call call, string product, string occasion) =>
        call.Data.Execute($"INSERT OR IGNORE INTO paid_rewards VALUES ({call.Player}, {product}, {occasion}, {call.Now})") > 0;

    public static void Pay(Call call, WrittenReward reward)
    {
        switch (reward.Type)
        {
            case RewardType.CoinReward:
                Balances.TryChange(call, reward.Amount);
                break;
            case RewardType.EnergyReward:
                Balances.TryChange(call, 0, 0, reward.Amount);
                break;
            case RewardType.DiamondReward:
                Diamonds.Give(call, reward.Amount);
                break;
            case RewardType.ElementReward:
                Stock.Add(call, MergeItems.Find(reward.Element)!.Id, reward.Amount);
                break;
            case RewardType.DialogueTicketReward:
                Purchases.GiveTickets(call, reward.Amount);
                break;
        }
    }
}

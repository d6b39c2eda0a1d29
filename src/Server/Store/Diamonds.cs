using Microsoft.AspNetCore.Http;
using Solvira.ApiTypes.Purchase;
using Solvira.Store;

namespace Solvira.Server;

/// <summary>Diamonds change only here. The game reports what it took or gave; the answer is the balance that counts.</summary>
internal static class Diamonds
{
    public static void Map(Endpoints endpoints) =>
        endpoints.Post<PostDiamondSpendRequest, PostDiamondSpendResponse>("/purchase/diamond-spend", (call, body) =>
        {
            Change(call, body);
            return new() { balance = Balance(call) };
        });

    /// <summary>Takes diamonds if the player has enough. A price below 0 would give some.</summary>
    public static bool TryPay(Call call, int price) =>
        price >= 0 && call.Data.Execute($"UPDATE players SET diamond = diamond - {price} WHERE id = {call.Player} AND diamond >= {price}") > 0;

    public static void Give(Call call, int amount) =>
        call.Data.Execute($"UPDATE players SET diamond = diamond + {amount} WHERE id = {call.Player}");

    public static int Balance(Call call) => call.Data.Value<int>($"SELECT diamond FROM players WHERE id = {call.Player}");

    /// <summary>Whether a change can be right: each kind goes one way, and where the price is known it must be paid.</summary>
    public static bool IsSound(DiamondSpendType type, int amount, StoreListings store, int mostAtOnce) => type switch
    {
        DiamondSpendType.LoginReward or DiamondSpendType.QuestReward or DiamondSpendType.LevelUpReward
            or DiamondSpendType.SpecialReward or DiamondSpendType.DailyMission => amount >= 0 && amount <= mostAtOnce,
        // A sale can be undone.
        DiamondSpendType.SellItem => amount >= -mostAtOnce && amount <= mostAtOnce,
        DiamondSpendType.CollectProfileKeyword => amount == 1,
        DiamondSpendType.WatchAd => store.DiamondItems.Any(item => item.Amount == amount),
        DiamondSpendType.TodaySpecialCoin => store.TodaySpecialItems.Any(deal => deal.RewardType == "CoinReward" && deal.DiamondPrice == -amount),
        DiamondSpendType.TodaySpecialEnergy => store.TodaySpecialItems.Any(deal => deal.RewardType == "EnergyReward" && deal.DiamondPrice == -amount),
        _ when store.DiamondPrices.TryGetValue(type, out int price) => amount == -price,
        DiamondSpendType.BubbleUnlock or DiamondSpendType.InventorySlot or DiamondSpendType.GeneratorSkipOpening
            or DiamondSpendType.GeneratorSkipCharging or DiamondSpendType.ElementUnlock or DiamondSpendType.ElementSplit => amount < 0,
        // The rest is charged by the server itself.
        _ => false,
    };

    /// <summary>Gives or takes what the game reports, or refuses it.</summary>
    public static void Change(Call call, PostDiamondSpendRequest body)
    {
        Refuse.Unless(Enum.TryParse(body.spend_type, out DiamondSpendType type), "Nobody spends diamonds like that.");
        if (type == DiamondSpendType.SkipQuest)
        {
            QuestSkips.Pay(call, body);
            return;
        }

        if (!IsSound(type, body.amount, call.Settings.Store, call.Settings.MostDiamondsAtOnce))
            throw new Refusal(StatusCodes.Status409Conflict, $"{type} doesn't change diamonds by {body.amount}.");
        if (type == DiamondSpendType.WatchAd && !SpentTickets.TryUse(call, SpentTickets.Diamonds))
        {
            if (SpentTickets.WasPaid(call, SpentTickets.Diamonds))
                return;
            if (!Ads.TryReward(call))
                throw new Refusal(StatusCodes.Status409Conflict, "Nobody can have watched so many ads.");
        }

        if (body.amount >= 0)
            Give(call, body.amount);
        else if (!TryPay(call, -body.amount))
            throw new Refusal(StatusCodes.Status409Conflict, "There are not enough diamonds.");
    }
}

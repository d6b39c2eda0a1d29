using Solvira.Store;

namespace Solvira.Server;

/// <summary>
/// Tickets that players spend in place of an ad. Each pays for one thing, which the game gives right afterwards; if it ends
/// before that, the next sign-in brings it.
/// </summary>
internal static class SpentTickets
{
    // What the game calls the things that an ad or a ticket pays for.
    public const string Coins = "coins";
    public const string DialogueTickets = "dialogue_tickets";
    public const string Diamonds = "diamonds";
    public const string Energy = "energy";
    public const string EnergyOfTheDay = "daily-energy";
    public const string AutoMergeCharge = "auto_merge_charge";

    /// <summary>Only the board itself can give it, and has given it once it is saved.</summary>
    public const string GeneratorCharge = "generator_charge";

    public static bool TrySpend(Call call, string reward)
    {
        if (call.Data.Execute($"UPDATE players SET skip_ads = skip_ads - 1 WHERE id = {call.Player} AND skip_ads > 0") == 0)
            return false;
        call.Data.Execute($"DELETE FROM spent_tickets WHERE player = {call.Player} AND paid = 1 AND spent < {call.Now.AddDays(-1)}");
        call.Data.Execute($"INSERT INTO spent_tickets (player, reward, spent) VALUES ({call.Player}, {reward}, {call.Now})");
        return true;
    }

    /// <summary>Says whether a ticket pays for what is given now. It pays once.</summary>
    public static bool TryUse(Call call, string reward) => Take(call, reward, false);

    /// <summary>The same for what the game may ask for again after the next sign-in has brought it.</summary>
    public static bool WasPaid(Call call, string reward) => Take(call, reward, true);

    /// <summary>Notes that everything of a kind has come.</summary>
    public static void Settle(Call call, string reward) =>
        call.Data.Execute($"DELETE FROM spent_tickets WHERE player = {call.Player} AND reward = {reward} AND paid = 0");

    /// <summary>Brings what has not come, or gives the ticket back, and says for what they were.</summary>
    public static List<string> Recover(Call call, int utcOffset)
    {
        List<string> rewards = call.Data.List($"SELECT reward FROM spent_tickets WHERE player = {call.Player} AND paid = 0 ORDER BY id", static row => row.GetString(0));
        foreach (string reward in rewards)
        {
            if (!TryGive(call, reward, utcOffset))
                call.Data.Execute($"UPDATE players SET skip_ads = skip_ads + 1 WHERE id = {call.Player}");
        }

        call.Data.Execute($"UPDATE spent_tickets SET paid = 1 WHERE player = {call.Player}");
        return rewards;
    }

    /// <summary>How much of a currency an ad or a ticket brings.</summary>
    public static int AmountOf(IReadOnlyList<StoreListing> listings) => listings.First(static listing => listing.PaymentMethod == PaymentMethod.WatchAd).Amount;

    private static bool TryGive(Call call, string reward, int utcOffset)
    {
        StoreListings store = call.Settings.Store;
        switch (reward)
        {
            case Coins:
                return Balances.TryChange(call, AmountOf(store.CoinItems));
            case DialogueTickets:
                Purchases.GiveTickets(call, AmountOf(store.DialogueTicketItems));
                return true;
            case Diamonds:
                Server.Diamonds.Give(call, AmountOf(store.DiamondItems));
                return true;
            case Energy:
                Balances.AddEnergy(call, call.Settings.AdEnergy);
                return true;
            case EnergyOfTheDay:
                return DailyEnergy.TryTake(call, call.Settings.DailyEnergyWithAd);
            case AutoMergeCharge:
                AutoMerge.Add(call, utcOffset);
                return true;
            default:
                return false;
        }
    }

    private static bool Take(Call call, string reward, bool paid) => call.Data.Execute($"""
        DELETE FROM spent_tickets
        WHERE id = (SELECT min(id) FROM spent_tickets WHERE player = {call.Player} AND reward = {reward} AND paid = {paid})
        """) > 0;
}

/*
 * Keeps a player's counters while both the device and the server change them. TryChange applies a
 * server-side change and also records it in the `changes` table. Read answers the totals together
 * with the id of the newest recorded change; when the device later posts its own totals, Unseen
 * drops the changes up to the id it has seen and the setters add the rest. Energy also grows with
 * time, so writing it goes through SetEnergy, which moves `energy_since` along with the amount.
 */
using Solvira.ApiTypes.User;
using Solvira.Protocol;

namespace Solvira.Server;

/// <summary>
/// Level, experience, coins, energy, diamonds and tickets. Devices post totals of the first four, counted from what
/// they last saw; whatever the server itself changed since then is added to what they post.
/// </summary>
internal static class Balances
{
    private const string SeenHeader = Headers.Seen + "Balances";

    /// <summary>Nobody gets there, and what it takes can still be counted.</summary>
    private const int HighestLevel = 10_000;

    public static void Map(Endpoints endpoints)
    {
        endpoints.Get("/user/resources", Read);
        endpoints.Post<SetUserEnergyRequest>("/user/energy", (call, body) =>
        {
            SetCountedEnergy(call, body.energy);
            SpentTickets.Settle(call, SpentTickets.Energy);
        });
        endpoints.Post<SetUserCoinRequest>("/user/coin", (call, body) => SetCoin(call, body.coin));
        endpoints.Post<SetUserExperienceRequest>("/user/exp", (call, body) => SetExperience(call, body.exp));
        endpoints.Post<SetUserLevelRequest>("/user/level", SetLevel);
        endpoints.Post<SetMultipleResourcesRequest>("/user/set-multple-resources", SetSeveral);
        endpoints.Post<SetUserMaxUnlockRegionLevelRequest>("/user/max_unlocked_region_level", SetRegionLevel);
        endpoints.Post("/user/claim-level-up", ClaimLevelUp);
    }

    /// <summary>Gives coins, experience and energy, or takes them if the player has enough.</summary>
    public static bool TryChange(Call call, int coin, int experience = 0, int energy = 0)
    {
        // The conditions stand in the update itself, so either all three amounts change or none
        // does. With 30 coins, a change of -40 matches no row, and the experience and energy of
        // the same call stay as they were.
        int changed = call.Data.Execute($"""
            UPDATE players SET coin = coin + {coin}, exp = exp + {experience}, energy = energy + {energy}
            WHERE id = {call.Player} AND coin + {coin} >= 0 AND exp + {experience} >= 0 AND energy + {energy} >= 0
            """);
        if (changed == 0)
            return false;
        call.Data.Execute($"INSERT INTO changes (player, coin, exp, energy) VALUES ({call.Player}, {coin}, {experience}, {energy})");
        return true;
    }

    /// <param name="counted">What the device counts, which may have grown since it last saved.</param>
    public static void AddEnergy(Call call, int amount, int? counted = null)
    {
        (int saved, DateTimeOffset since) = Energy(call);
        // Whole points grown since the last save; they limit how far the device's count is
        // believed. With 2 minutes a point, 5 minutes give 2: if 10 were saved and the device
        // counts 15, it is held to 12 before the amount is added. A count below 10 is raised to
        // 10.
        int grown = (int)Math.Max(0, (call.Now - since) / call.Settings.Board.EnergyRestoreTime);
        SetEnergy(call, Math.Clamp(counted ?? saved, saved, saved + grown) + amount);
        // The device is answered all of it.
        call.Data.Execute($"UPDATE changes SET energy = 0 WHERE player = {call.Player}");
    }

    private static UserResourcesResponse Read(Call call)
    {
        // Must name the newest change contained in the totals below. A higher id would make Unseen
        // drop a change that the device never got, a lower one would add it twice.
        call.Tell(SeenHeader, call.Data.Value<long>($"SELECT max(id) FROM changes WHERE player = {call.Player}"));
        return call.Data.First(
            $"SELECT level, exp, energy, coin, diamond, dialogue_ticket, skip_ads, energy_since FROM players WHERE id = {call.Player}",
            row => new UserResourcesResponse
            {
                level = row.Int(0),
                exp = row.Int(1),
                exp_required = Required(call, row.Int(0)),
                energy = row.Int(2),
                coin = row.Int(3),
                diamond = row.Int(4),
                dialogue_ticket = row.Int(5),
                skip_ads = row.Int(6),
                last_updated = Wire.Time(row.Time(7)),
            })!;
    }

    private static int Required(Call call, int level) => level * call.Settings.ExperiencePerLevel;

    private static (int Saved, DateTimeOffset Since) Energy(Call call) => call.Data.First(
        $"SELECT energy, energy_since FROM players WHERE id = {call.Player}", row => (row.Int(0), row.Time(1)));

    private static void SetEnergy(Call call, int energy)
    {
        (int before, DateTimeOffset since) = Energy(call);
        // Needs the old amount, so it comes before the update. With 2 minutes a point and 5
        // minutes gone, the start moves on by 4 if the energy is still below the cap, and the
        // minute already waited isn't lost.
        since = EnergyClock.After(before, energy, since, call.Now, call.Settings.Board);
        call.Data.Execute($"UPDATE players SET energy = {energy}, energy_since = {since} WHERE id = {call.Player}");
    }

    private static void SetCountedEnergy(Call call, int energy)
    {
        Refuse.Unless(energy >= 0, "Energy can't be below 0.");
        // Changes not yet seen may be negative: a posted 5 with -10 unseen becomes 0.
        SetEnergy(call, Math.Max(0, energy + Unseen(call).Energy));
    }

    private static void SetCoin(Call call, int coin)
    {
        Refuse.Unless(coin >= 0, "Coins can't be below 0.");
        call.Data.Execute($"UPDATE players SET coin = max(0, {coin} + {Unseen(call).Coin}) WHERE id = {call.Player}");
    }

    private static void SetExperience(Call call, int experience)
    {
        Refuse.Unless(experience >= 0, "Experience can't be below 0.");
        call.Data.Execute($"UPDATE players SET exp = max(0, {experience} + {Unseen(call).Experience}) WHERE id = {call.Player}");
    }

    /// <summary>
    /// What the device's totals lack. If it saw 100 coins, the server then gave 50 and it posts 80,
    /// the 50 are still here and 130 is saved. Rows stay until the device has seen them, so asking
    /// repeatedly, as SetSeveral does, gives the same sums. Without rows a sum is NULL, hence the
    /// coalesce.
    /// </summary>
    private static (int Coin, int Experience, int Energy) Unseen(Call call)
    {
        call.Data.Execute($"DELETE FROM changes WHERE player = {call.Player} AND id <= {call.Seen(SeenHeader)}");
        return call.Data.First(
            $"SELECT coalesce(sum(coin), 0), coalesce(sum(exp), 0), coalesce(sum(energy), 0) FROM changes WHERE player = {call.Player}",
            row => (row.Int(0), row.Int(1), row.Int(2)));
    }

    /// <summary>Takes over what the device counts.</summary>
    public static void SetSeveral(Call call, SetMultipleResourcesRequest body)
    {
        SetExperience(call, body.exp);
        SetCoin(call, body.coin);
        SetCountedEnergy(call, body.energy);
    }

    private static void SetLevel(Call call, SetUserLevelRequest body)
    {
        Refuse.Unless(body.level is >= 1 and <= HighestLevel, "There is no such level.");
        // What comes late must not take back a level that was reached since.
        call.Data.Execute($"UPDATE players SET level = max(level, {body.level}) WHERE id = {call.Player}");
    }

    private static void SetRegionLevel(Call call, SetUserMaxUnlockRegionLevelRequest body) => call.Data.Execute(
        $"UPDATE players SET max_unlocked_region_level = {body.max_unlocked_region_level} WHERE id = {call.Player}");

    private static ClaimLevelUpResponse ClaimLevelUp(Call call)
    {
        int level = call.Data.Value<int>($"SELECT level FROM players WHERE id = {call.Player}");
        // Reaching a level costs its experience. TryChange records the price, so a total posted by
        // a device that hasn't seen it is still reduced: at a price of 300, a posted 350 is saved
        // as 50. At the highest level nothing is taken.
        if (level >= HighestLevel || !TryChange(call, 0, -Required(call, level)))
            return new() { status = "not-enough-experience" };
        call.Data.Execute($"UPDATE players SET level = {level + 1} WHERE id = {call.Player}");
        return new() { status = "success" };
    }
}

using Microsoft.AspNetCore.Http;
using Solvira.ApiTypes.User;
using Solvira.Protocol;

namespace Solvira.Server;

/// <summary>Free energy, once in the morning and once in the evening; twice as much for an ad.</summary>
internal static class DailyEnergy
{
    public static void Map(Endpoints endpoints)
    {
        endpoints.Get("/user/last-daily-energy", call => new LastDailyEnergyResponse { timestamp = Wire.Time(LastTaken(call)) });
        endpoints.Post<ClaimDailyEnergyRequest, ClaimDailyEnergyResponse>("/user/claim-daily-energy-v2", Claim);
    }

    /// <param name="counted">The energy that the device counts.</param>
    public static bool TryTake(Call call, int amount, int? counted = null)
    {
        if (call.Now - LastTaken(call) < TimeSpan.FromHours(call.Settings.DailyEnergyHours))
            return false;
        call.Data.Execute($"UPDATE players SET daily_energy = {call.Now} WHERE id = {call.Player}");
        Balances.AddEnergy(call, amount, counted);
        return true;
    }

    /// <summary>Long ago, if never. A clock that was once ahead must not keep the player hungry until then.</summary>
    private static DateTimeOffset LastTaken(Call call) =>
        call.Data.First($"SELECT iif(daily_energy > {call.Now}, 0, daily_energy) FROM players WHERE id = {call.Player}", row => row.Time(0));

    private static ClaimDailyEnergyResponse Claim(Call call, ClaimDailyEnergyRequest body)
    {
        Settings settings = call.Settings;
        Refuse.Unless(body.energy == settings.DailyEnergy || body.energy == settings.DailyEnergyWithAd, "Nobody offers so much energy.");
        if (!TryTake(call, body.energy))
            throw new Refusal(StatusCodes.Status409Conflict, "This morning's or evening's energy is taken.");
        SpentTickets.Settle(call, SpentTickets.EnergyOfTheDay);
        return new() { energy = call.Data.Value<int>($"SELECT energy FROM players WHERE id = {call.Player}") };
    }
}

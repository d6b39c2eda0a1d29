using Solvira.ApiTypes.Status;
using Solvira.Protocol;

namespace Solvira.Server;

/// <summary>Thirst and hunger, which all characters share. They sink from 100 to 0 over days.</summary>
internal static class Needs
{
    public static void Map(Endpoints endpoints) => endpoints.Get("/status/common-status", Read);

    /// <summary>What is left of a need after a while.</summary>
    public static double Left(double amount, TimeSpan passed, double daysFromFull) =>
        Math.Clamp(amount - passed.TotalDays / daysFromFull * 100, 0, 100);

    /// <summary>Makes up for some thirst and hunger.</summary>
    public static void Still(Call call, double thirst, double hunger)
    {
        CommonStatusResponse now = Read(call);
        call.Data.Execute($"""
            UPDATE players SET thirst = {Math.Min(100, now.thirst + thirst)}, hunger = {Math.Min(100, now.hunger + hunger)}, needs_since = {call.Now}
            WHERE id = {call.Player}
            """);
    }

    public static CommonStatusResponse Read(Call call) => call.Data.First(
        $"SELECT thirst, hunger, needs_since FROM players WHERE id = {call.Player}",
        row => new CommonStatusResponse
        {
            thirst = (float)Left(row.Float(0), call.Now - row.Time(2), call.Settings.ThirstDays),
            hunger = (float)Left(row.Float(1), call.Now - row.Time(2), call.Settings.HungerDays),
            last_updated = Wire.Time(call.Now),
        })!;
}

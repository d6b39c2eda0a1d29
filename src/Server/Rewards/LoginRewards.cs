using Microsoft.AspNetCore.Http;

namespace Solvira.Server;

/// <summary>One reward for each of the player's days. The game pays it; the server notes the day.</summary>
internal static class LoginRewards
{
    public static void Map(Endpoints endpoints) => endpoints.Post("/user/claim-login-rewards/{date}", Claim);

    /// <summary>When the player last claimed. What a clock that was once ahead has written down counts as never claimed.</summary>
    public static string? LastClaimed(Call call) =>
        call.Data.Value<string>($"SELECT login_reward_date FROM players WHERE id = {call.Player} AND login_reward_date <= {LatestDay(call)}");

    /// <summary>It is never later than a day after UTC's, anywhere.</summary>
    private static string LatestDay(Call call) => Day.At(call.Now.AddDays(1), 0);

    private static void Claim(Call call)
    {
        string day = call["date"];
        Refuse.Unless(Day.TryParse(day, out _), "This is no date.");
        if (string.CompareOrdinal(day, LatestDay(call)) > 0)
            throw new Refusal(StatusCodes.Status409Conflict, "That day hasn't come yet.");
        int changed = call.Data.Execute($"""
            UPDATE players SET login_reward_no = login_reward_no + 1, login_reward_date = {day}
            WHERE id = {call.Player} AND (coalesce(login_reward_date, '') < {day} OR login_reward_date > {LatestDay(call)})
            """);
        if (changed == 0)
            return;
        call.Data.Execute($"INSERT OR IGNORE INTO login_days VALUES ({call.Player}, {day})");
        int total = call.Data.Value<int>($"SELECT login_reward_no FROM players WHERE id = {call.Player}");
        if (total % Ownership.Week == 0)
            call.Data.Execute($"UPDATE players SET skip_ads = skip_ads + {call.Settings.Grants.SkipAdsPerWeek} WHERE id = {call.Player}");
    }
}

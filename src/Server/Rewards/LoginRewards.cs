using Microsoft.AspNetCore.Http;

namespace Solvira.Server;

/// <summary>One reward for each of the player's days. The game pays it; the server notes the day.</summary>
internal static class LoginRewards
{
    public static void Map(Endpoints endpoints) => endpoints.Post("/user/claim-login-rewards/{date}", Claim);

    private static void Claim(Call call)
    {
        string day = call["date"];
        Refuse.Unless(Day.TryParse(day, out DateOnly date), "This is no date.");
        // It is never later than a day after UTC's, anywhere.
        if (date > DateOnly.FromDateTime(call.Now.UtcDateTime).AddDays(1))
            throw new Refusal(StatusCodes.Status409Conflict, "That day hasn't come yet.");
        int changed = call.Data.Execute($"""
            UPDATE players SET login_reward_no = login_reward_no + 1, login_reward_date = {day}
            WHERE id = {call.Player} AND coalesce(login_reward_date, '') < {day}
            """);
        if (changed == 0)
            return;
        call.Data.Execute($"INSERT INTO login_days VALUES ({call.Player}, {day})");
        int total = call.Data.Value<int>($"SELECT login_reward_no FROM players WHERE id = {call.Player}");
        if (total % Ownership.Week == 0)
            call.Data.Execute($"UPDATE players SET skip_ads = skip_ads + {call.Settings.Grants.SkipAdsPerWeek} WHERE id = {call.Player}");
        foreach (CharacterGrant grant in call.Settings.Grants.Characters.Where(grant => grant.LoginDays == total && date <= grant.BonusUntil))
            SpecialRewards.Issue(call, "character " + grant.Character, "character", diamond: grant.BonusDiamond);
    }
}

using Solvira.Core.Rewards.Common;

namespace Solvira.Server;

/// <summary>One reward for each of the player's days, out of a calendar that begins anew when it is full.</summary>
internal static class LoginRewards
{
    public static void Map(Endpoints endpoints) => endpoints.Post("/user/claim-login-rewards/{date}", Claim);

    /// <summary>When the player last claimed. What a clock that was once ahead has written down counts as never claimed.</summary>
    public static string? LastClaimed(Call call) =>
        call.Data.Value<string>($"SELECT login_reward_date FROM players WHERE id = {call.Player} AND login_reward_date <= {Day.Latest(call)}");

    private static void Claim(Call call)
    {
        string day = call["date"];
        Day.RefuseFuture(call, day);
        int changed = call.Data.Execute($"""
            UPDATE players SET login_reward_no = login_reward_no + 1, login_reward_date = {day}
            WHERE id = {call.Player} AND (coalesce(login_reward_date, '') < {day} OR login_reward_date > {Day.Latest(call)})
            """);
        if (changed == 0)
            return;
        call.Data.Execute($"INSERT OR IGNORE INTO login_days VALUES ({call.Player}, {day})");
        int total = call.Data.Value<int>($"SELECT login_reward_no FROM players WHERE id = {call.Player}");
        IReadOnlyList<WrittenReward> calendar = RewardTables.Calendar.Days;
        RewardPayments.Pay(call, calendar[(total - 1) % calendar.Count]);
        if (total % Ownership.Week == 0)
            call.Data.Execute($"UPDATE players SET skip_ads = skip_ads + {call.Settings.Grants.SkipAdsPerWeek} WHERE id = {call.Player}");
        foreach (CharacterGrant grant in call.Settings.Grants.Characters.Where(grant => grant.LoginDays == total && Day.Parse(day) <= grant.BonusUntil))
            SpecialRewards.Issue(call, "character " + grant.Character, "character", diamond: grant.BonusDiamond);
    }
}

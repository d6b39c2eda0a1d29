using Solvira.ApiTypes.Status;
using Solvira.EventStoryStructs;
using Solvira.Store;

namespace Solvira.Server;

/// <summary>The characters and skins that a player owns, worked out from what they have done.</summary>
internal static class Ownership
{
    public const int Week = 7;

    public static void Map(Endpoints endpoints)
    {
        endpoints.Get("/status/purchased-characters", call => new PurchasedCharactersResponse { character_ids = Characters(call) });
        endpoints.Get("/status/purchased-character-skins", call => new PurchasedCharacterSkinsResponse { product_ids = Skins(call) });
    }

    /// <summary>Whether the player may talk to a character: free, or owned.</summary>
    public static bool HasCharacter(Call call, string character) =>
        call.Settings.Grants.Characters.All(grant => grant.Character != character) || Characters(call).Contains(character);

    /// <summary>Whether the player may dress a character so. Only the sets of events must be owned.</summary>
    /// <param name="skin">The first part of a skin's id, "default" or "x-mas-2025".</param>
    public static bool HasSkin(Call call, string character, string skin)
    {
        string set = skin.Split('.')[0].Replace("-", "");
        if (EventCalendar.Events.All(period => period.Set != set))
            return true;
        List<string> owned = Skins(call);
        return owned.Contains(SkinProducts.Id(set, character)) || owned.Contains(SkinProducts.Id(set, "all"));
    }

    /// <summary>The skin products that a number of login days has brought.</summary>
    /// <param name="days">The days with a login reward, in their order.</param>
    public static IEnumerable<string> SkinsFor(IReadOnlyList<DateOnly> days, DateOnly today, Grants grants)
    {
        int weeks = days.Count / Week;
        foreach (EventDates period in EventCalendar.Events)
        {
            int within = days.Count(period.Rewards);
            bool over = period.To < today && within < grants.EventDays.Count;
            IEnumerable<string> suffixes = over && weeks-- > 0 ? ["all"] : grants.EventDays.Take(within);
            foreach (string suffix in suffixes)
                yield return SkinProducts.Id(period.Set, suffix);
        }
    }

    private static List<string> Characters(Call call)
    {
        int logins = call.Data.Value<int>($"SELECT login_reward_no FROM players WHERE id = {call.Player}");
        return
        [
            .. call.Settings.Grants.Characters
                .Where(grant => grant.Completed == null ? logins >= grant.LoginDays : Progress.CompletedAt(call, grant.Completed, 0) != null)
                .Select(grant => grant.Character),
        ];
    }

    private static List<string> Skins(Call call)
    {
        List<DateOnly> days = call.Data.List(
            $"SELECT day FROM login_days WHERE player = {call.Player} ORDER BY day", row => Day.Parse(row.GetString(0)));
        return [.. SkinsFor(days, Day.Parse(Day.Today(call)), call.Settings.Grants)];
    }
}

using System.Globalization;
using Solvira.ApiTypes.User;

namespace Solvira.Server;

/// <summary>How the story addresses the player.</summary>
internal static class Profile
{
    /// <summary>As many characters as the name field takes.</summary>
    private const int LongestName = 20;

    public static void Map(Endpoints endpoints)
    {
        endpoints.Get("/user/profile", Read);
        endpoints.Post<SetProfileNameRequest>("/user/profile-name", SetName);
        endpoints.Post<SetProfileGenderRequest>("/user/profile-gender", SetGender);
    }

    /// <summary>A name from elsewhere, cut to what fits.</summary>
    public static string Shorten(string? name)
    {
        var characters = new StringInfo(name ?? "");
        return characters.LengthInTextElements <= LongestName ? characters.String : characters.SubstringByTextElements(0, LongestName);
    }

    private static UserProfileResponse Read(Call call) => call.Data.First(
        $"SELECT name, female, gender_changed FROM players WHERE id = {call.Player}",
        row => new UserProfileResponse
        {
            name = row.Text(0),
            female = row.Flag(1),
            gender_change_available = MayChangeGender(call, row.TimeOrNone(2)),
        })!;

    private static bool MayChangeGender(Call call, DateTimeOffset? last) =>
        last == null || call.Now - last >= TimeSpan.FromDays(call.Settings.GenderChangeDays);

    private static void SetName(Call call, SetProfileNameRequest body)
    {
        // Some characters are written with a dozen signs.
        string name = Refuse.Text(body.name, LongestName * 16);
        Refuse.Unless(!string.IsNullOrWhiteSpace(name) && !name.Any(char.IsControl), "This is no name.");
        Refuse.Unless(new StringInfo(name).LengthInTextElements <= LongestName, "The name is too long.");
        call.Data.Execute($"UPDATE players SET name = {name} WHERE id = {call.Player}");
    }

    /// <summary>The story itself asks for a gender when it begins, so a change is always taken; the rest only delays the next offer.</summary>
    private static void SetGender(Call call, SetProfileGenderRequest body) =>
        call.Data.Execute($"UPDATE players SET female = {body.female}, gender_changed = {call.Now} WHERE id = {call.Player}");
}

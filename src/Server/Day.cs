using System.Globalization;
using Microsoft.AspNetCore.Http;

namespace Solvira.Server;

/// <summary>A player's day, written "yyyy-MM-dd" in the database and on the wire. The order of the texts is the order of the days.</summary>
internal static class Day
{
    private const string Format = "yyyy-MM-dd";

    /// <summary>The date where clocks differ from UTC by so many minutes. No place is further off than the limits.</summary>
    public static string At(DateTimeOffset now, int utcOffset) =>
        now.ToUniversalTime().AddMinutes(Math.Clamp(utcOffset, -12 * 60, 14 * 60)).ToString(Format, CultureInfo.InvariantCulture);

    /// <summary>The date where the player was at the last sign-in.</summary>
    public static string Today(Call call) => At(call.Now, call.Data.Value<int>($"SELECT utc_offset FROM players WHERE id = {call.Player}"));

    public static bool TryParse(string text, out DateOnly day) =>
        DateOnly.TryParseExact(text, Format, CultureInfo.InvariantCulture, DateTimeStyles.None, out day);

    /// <summary>It is never later than a day after UTC's, anywhere.</summary>
    public static string Latest(Call call) => At(call.Now.AddDays(1), 0);

    /// <summary>Refuses what is no date, or one that hasn't come anywhere.</summary>
    public static void RefuseFuture(Call call, string text)
    {
        Refuse.Unless(TryParse(text, out _), "This is no date.");
        if (string.CompareOrdinal(text, Latest(call)) > 0)
            throw new Refusal(StatusCodes.Status409Conflict, "That day hasn't come yet.");
    }

    public static DateOnly Parse(string text) => DateOnly.ParseExact(text, Format, CultureInfo.InvariantCulture);
}

using System.Globalization;

namespace Solvira.Net;

/// <summary>The server's times, which come as texts, on the player's own clock.</summary>
public static class ServerTime
{
    /// <summary>Reads a time into local time, as <see cref="Clock.Now"/> tells it. A text without a zone is local already.</summary>
    public static bool TryParse(string? text, out DateTime local)
    {
        if (!DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out local))
            return false;
        if (local.Kind == DateTimeKind.Unspecified)
            return true;
        local = TimeZoneInfo.ConvertTimeFromUtc(local.ToUniversalTime(), Stage.Current.Clock.LocalTimeZone);
        local = DateTime.SpecifyKind(local, DateTimeKind.Unspecified);
        return true;
    }
}

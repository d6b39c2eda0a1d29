using System.Globalization;

namespace Solvira.Core.Utils;

/// <summary>Moments and countdowns in the forms that the game shows.</summary>
public static class TimeExtensions
{
    public static readonly DateTimeOffset UnixEpoch = DateTimeOffset.UnixEpoch;

    public static DateTimeOffset FromUnixTimeMilliseconds(long milliseconds) => UnixEpoch.AddMilliseconds(milliseconds);

    /// <summary>How far the player's clocks are ahead of UTC.</summary>
    public static int GetTimezoneOffsetMinutes(this Clock clock) => (int)clock.GetLocalNow().Offset.TotalMinutes;

    /// <summary>"05:09", from an hour on "1:05:09", and "25:00:00" for more than a day.</summary>
    public static string FormatTime(long seconds) => Format(TimeSpan.FromSeconds(seconds), "0");

    /// <summary>The same with two digits for the hours. Fractions of a second are not shown.</summary>
    public static string FormatTime(float seconds) => Format(TimeSpan.FromSeconds(seconds), "00");

    /// <summary>"1h5s": only the parts that are not zero, without spaces.</summary>
    public static string FormatTime(int seconds)
    {
        TimeSpan time = TimeSpan.FromSeconds(seconds);
        int hours = (int)time.TotalHours;
        return (hours > 0 ? $"{hours}h" : "") + (time.Minutes > 0 ? $"{time.Minutes}m" : "") + (time.Seconds > 0 ? $"{time.Seconds}s" : "");
    }

    private static string Format(TimeSpan time, string hourFormat)
    {
        int hours = (int)time.TotalHours;
        string minutes = time.ToString(@"mm\:ss", CultureInfo.InvariantCulture);
        return hours < 1 ? minutes : $"{hours.ToString(hourFormat, CultureInfo.InvariantCulture)}:{minutes}";
    }
}

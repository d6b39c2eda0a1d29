using System.Globalization;

namespace Solvira.Core.Utils;

/// <summary>
/// Takes the place of services that count events, trace campaigns and collect crashes: everything goes to the log, and
/// nothing leaves the machine.
/// </summary>
internal static class LocalReports
{
    public static void Event(string name, Parameter[] parameters) =>
        Log.Info(parameters.Length == 0 ? $"[Events] {name}" : $"[Events] {name}: {string.Join(", ", parameters)}");

    public static void Track(string token) => Log.Info("[Attribution] " + token);

    public static void TrackRevenue(string source, double revenue, string currency, string network, string unit, string placement) =>
        Log.Info(string.Create(CultureInfo.InvariantCulture, $"[Attribution] {source}: {revenue} {currency}, network={network}, unit={unit}, placement={placement}"));

    /// <summary>Names the player in what follows, crashes included.</summary>
    public static void SetUserId(string userId) => Log.Info("[Events] user: " + userId);
}

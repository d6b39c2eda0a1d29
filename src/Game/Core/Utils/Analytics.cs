/*
 * Sends named events to LocalReports and to the log. The overload of LogEvent that takes only a
 * name passes through the one with parameters, then looks the name up in the token table and
 * tracks a milestone if it finds one. Events and user ids reach LocalReports only after
 * MarkAnalyticsReady; before that they are logged and not queued. Tokens and advert revenue for
 * attribution don't wait for that flag.
 */
using System.Globalization;

namespace Solvira.Core.Utils;

/// <summary>What an event says beside its name: a text, a whole number or a fraction.</summary>
public readonly record struct Parameter
{
    public Parameter(string name, string value) => (Name, Value) = (name, value);

    /// <summary>
    /// An int argument binds here rather than to the double overload, so whole numbers stay whole.
    /// </summary>
    public Parameter(string name, long value) => (Name, Value) = (name, value);

    public Parameter(string name, double value) => (Name, Value) = (name, value);

    public string Name { get; }

    public object Value { get; }

    /// <summary>
    /// The invariant culture keeps the decimal point the same on every machine: a value of 0.5
    /// gives "value=0.5" even where the system writes a comma.
    /// </summary>
    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Name}={Value}");
}

/// <summary>What an advert earned.</summary>
/// <param name="Value">Millionths of the currency.</param>
public readonly record struct AdValue(long Value, string CurrencyCode);

/// <summary>What the player does and how a start went, as named events. Milestones also tell which campaign brought the player.</summary>
public static class Analytics
{
    public const string kSpecialPackageAvailable = "special_package_available";
    public const string kSpecialPackageShown = "special_package_shown";
    public const string kSourcePopup = "popup";
    public const string kSourceStore = "store";
    public const string kSpecialPackageIdPrefix = "solvira.special_package.";

    /// <summary>The tokens of the milestones. Services that track campaigns know events by them.</summary>
    private static readonly Dictionary<string, string> kAttributionEventTokens = new()
    {
        ["app_open"] = "opn001",
        ["user_signin"] = "sgn001",
        ["tutorial_start"] = "tut001",
        ["tutorial_complete"] = "tut002",
        ["story_chapter_01"] = "chp001",
        ["story_chapter_02"] = "chp002",
        ["story_chapter_03"] = "chp003",
        ["story_chapter_04"] = "chp004",
        ["story_chapter_05"] = "chp005",
        ["story_chapter_06"] = "chp006",
        ["story_chapter_07"] = "chp007",
        ["story_chapter_08"] = "chp008",
        ["story_chapter_09"] = "chp009",
        ["story_chapter_10"] = "chp010",
        ["watch_ad"] = "adv001",
    };

    /// <summary>
    /// Starts false and is only ever set to true, so reporting can't be switched off again while
    /// the program runs.
    /// </summary>
    private static bool _isAnalyticsReady;

    public static void MarkAnalyticsReady() => _isAnalyticsReady = true;

    public static void LogEvent(string name)
    {
        // The empty array selects the overload with parameters, which does the logging and the
        // readiness check.
        LogEvent(name, []);
        if (kAttributionEventTokens.TryGetValue(name, out string? token))
            LocalReports.Track(token);
    }

    /// <summary>
    /// Tracks no milestone token: a name from the token table counts as a milestone only through
    /// the overload without parameters.
    /// </summary>
    public static void LogEvent(string name, Parameter[] parameters)
    {
        Log.Info("[Analytics] LogEvent: " + name);
        if (_isAnalyticsReady)
            LocalReports.Event(name, parameters);
    }

    public static void LogSpecialPackageEvent(string name, string? packageId, string? source)
    {
        // Cuts the common prefix, so "solvira.special_package.starter" is reported as "starter". A
        // null id becomes an empty text, and the event still goes out.
        var id = new Parameter("package_id", (packageId ?? "").Replace(kSpecialPackageIdPrefix, ""));
        // A null source leaves the parameter out altogether, while an empty one is still sent.
        LogEvent(name, source == null ? [id] : [id, new("source", source)]);
    }

    public static void SetUserId(string userId)
    {
        Log.Info("[Analytics] SetUserId: " + userId);
        if (_isAnalyticsReady)
            LocalReports.SetUserId(userId);
    }

    public static void LogRewardedAdRevenue(AdValue adValue, string adUnitId, string adSource)
    {
        // Uses the overload without parameters because "watch_ad" has a milestone token.
        LogEvent("watch_ad");
        Log.Info($"[Analytics] LogRewardedAdRevenue: {adValue.Value} {adValue.CurrencyCode} from {adSource}");
        // An exception from either report ends here as a log line, so the caller carries on after
        // the advert.
        try
        {
            LogRewardedAdRevenueToAnalytics(adValue, adUnitId, adSource);
            LogRewardedAdRevenueToAttribution(adValue, adUnitId, adSource);
        }
        catch (Exception error)
        {
            Log.Error("[Analytics] Error logging rewarded ad revenue: " + error.Message);
        }
    }

    public static void LogRewardedAdRevenueToAnalytics(AdValue adValue, string adUnitId, string adSource)
    {
        // Needs its own check, since it calls LocalReports directly and not through LogEvent.
        if (!_isAnalyticsReady)
            return;
        LocalReports.Event("ad_impression",
        [
            new("ad_platform", "admob"),
            new("ad_source", adSource),
            new("ad_format", "rewarded"),
            new("ad_unit_name", adUnitId),
            new("currency", adValue.CurrencyCode),
            new("value", adValue.Value / 1e6),
        ]);
    }

    /// <summary>
    /// Turns millionths into whole units of the currency: 2500000 becomes 2.5.
    /// </summary>
    public static void LogRewardedAdRevenueToAttribution(AdValue adValue, string adUnitId, string adSource) =>
        LocalReports.TrackRevenue("admob_sdk", adValue.Value / 1e6, adValue.CurrencyCode, adSource, adUnitId, "rewarded_ad");
}

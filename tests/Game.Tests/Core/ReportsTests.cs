/*
 * Tests what Analytics reports and how DeepLinkHandler reads links. Reports are seen through the
 * log, where the mark in front tells attribution from events. Log.Written is static, so Dispose
 * must take the listener off again.
 */
using Solvira.Core.Utils;

namespace Solvira.Game.Tests.Core;

public sealed class ReportsTests : IDisposable
{
    private readonly List<string> _log = [];

    public ReportsTests() => Log.Written += Listen;

    public void Dispose() => Log.Written -= Listen;

    [Fact]
    public void Milestones_reach_attribution_and_only_by_their_name()
    {
        // Neither a chapter number nor an amount makes a milestone; only the third event, by its
        // name, reaches attribution.
        Analytics.LogEvent("story_chapter_11");
        Assert.DoesNotContain(_log, line => line.StartsWith("[Attribution]"));
        Analytics.LogEvent("watch_ad", [new("amount", 3)]);
        Assert.DoesNotContain(_log, line => line.StartsWith("[Attribution]"));
        Analytics.LogEvent("tutorial_start");
        Assert.Single(_log, line => line.StartsWith("[Attribution]"));
    }

    [Fact]
    public void Parameters_say_what_happened()
    {
        Analytics.MarkAnalyticsReady();
        // The id is cut down to its last part, "tea". With nulls, as in the next call, package_id
        // stays with an empty value and source is left out.
        Analytics.LogSpecialPackageEvent(Analytics.kSpecialPackageShown, "solvira.special_package.tea", Analytics.kSourceStore);
        Analytics.LogSpecialPackageEvent(Analytics.kSpecialPackageAvailable, null, null);
        // The amount is given in millionths: 12500 / 1,000,000 = 0.0125.
        Analytics.LogRewardedAdRevenue(new AdValue(12500, "USD"), "unit", "network");
        Assert.Contains("[Events] special_package_shown: package_id=tea, source=store", _log);
        Assert.Contains("[Events] special_package_available: package_id=", _log);
        Assert.Contains(_log, line => line.StartsWith("[Events] ad_impression") && line.EndsWith("currency=USD, value=0.0125"));
    }

    /// <summary>
    /// Names are found in lower case, though the link says CODE. "%20" becomes a space while "+"
    /// stays, only the first "=" divides, and "&amp;&amp;" adds nothing. Of two equal names the
    /// last wins, and text that is no link has no parameters.
    /// </summary>
    [Theory]
    [InlineData("solvira://open?CODE=a%20b+c&promo=x=y&&empty", "code", "a b+c")]
    [InlineData("solvira://open?CODE=a%20b+c&promo=x=y&&empty", "promo", "x=y")]
    [InlineData("solvira://open?CODE=a%20b+c&promo=x=y&&empty", "empty", "")]
    [InlineData("solvira://open?code=1&code=2", "code", "2")]
    [InlineData("no link?code=1", "code", null)]
    public void Links_are_read_by_their_query(string link, string name, string? value) =>
        Assert.Equal(value, DeepLinkHandler.ParseQuery(link).GetValueOrDefault(name));

    private void Listen(LogLevel level, string message)
    {
        lock (_log)
            _log.Add(message);
    }
}

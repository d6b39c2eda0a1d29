/*
 * Checks special packages, both as the server lists them and as built by hand: their contents,
 * their expiry and what happens when a listing or a date can't be used.
 */
using Solvira.ApiTypes.Purchase;

namespace Solvira.Game.Tests.Net;

public sealed class SpecialPackageTests : ClientTest
{
    [Fact]
    public void HoldsWhatTheStoreListsUntilItExpires() => Do(async () =>
    {
        SpecialPackageItem package = Assert.Single((await Repository.GetSpecialPackageList())!.packages!);
        Assert.Equal(("solvira.packages.newbie", 1000, 3), (package.ProductId, package.Coin, package.ValueMultiplier));
        Assert.Single(package.ElementIds);
        // 72 hours are 259200 seconds; five seconds of tolerance cover the time since the package
        // was made.
        Assert.Equal(72 * 3600, package.GetCooltime(), 5d);
        Rig.Clock.Advance(72 * 3600);
        Assert.False(package.IsValid());
    });

    [Fact]
    public void BelievesABodyAndMissesAListingOnce()
    {
        string later = "2026-01-05T13:00:00Z";
        // The body's 7 coins win over the listed 1000, and its missing elements read as an empty
        // list.
        var described = new SpecialPackageItem { package_id = "newbie", expired = later, package_body = new() { coin = 7 } };
        Assert.Equal((7, 0, true), (described.Coin, described.ElementIds.Count, described.IsValid()));

        var unknown = new SpecialPackageItem { package_id = "gone", expired = later };
        Assert.Equal((0, null, false), (unknown.Coin, unknown.ProductId, unknown.IsValid()));
        Rig.ExpectErrors("Special package config not found for packageId: gone");
        // An unreadable date makes the package invalid instead of throwing.
        Assert.False(new SpecialPackageItem { package_id = "newbie", expired = "soon" }.IsValid());
    }
}

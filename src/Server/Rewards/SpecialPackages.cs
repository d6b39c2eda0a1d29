using System.Globalization;
using Solvira.ApiTypes.Purchase;
using Solvira.Protocol;
using Solvira.Store;

namespace Solvira.Server;

/// <summary>
/// Packages that a player earns by playing on: each chapter brings an offer with a deadline, and reaching the next
/// chapter before it wins the package.
/// </summary>
internal static class SpecialPackages
{
    private const string Newbie = "newbie";
    private const string Chapter = "chapter";

    public static void Map(Endpoints endpoints) =>
        endpoints.Get("/purchase/special-package-list-v2", call => new SpecialPackageListResponse { packages = OnOffer(call) });

    public static List<SpecialPackageItem> OnOffer(Call call)
    {
        int chapter = call.Data.Value<int>($"""
            SELECT coalesce(max(cast(substr(id, 6, 2) AS INTEGER)), 1) FROM completions
            WHERE player = {call.Player} AND round = 0 AND id GLOB 'main_[0-9][0-9]_01'
            """);
        if (OfferFor(call, chapter) is not { } offer || offer.Ends <= call.Now)
            return [];
        string product = call.Settings.Store.SpecialPackages.First(package => package.Id == offer.Package).ProductId;
        return [new() { package_id = offer.Package, product_id = product, issued = Wire.Time(offer.Begins), expired = Wire.Time(offer.Ends) }];
    }

    /// <summary>Hands over the package of the chapter before, if the player was quick enough.</summary>
    public static void Earn(Call call, string completedGroup)
    {
        if (ChapterBegunBy(completedGroup) is not { } chapter || chapter < 2 || OfferFor(call, chapter - 1) is not { } offer || offer.Ends < call.Now)
            return;
        SpecialPackageItemConfigData package = call.Settings.Store.SpecialPackages.First(package => package.Id == offer.Package);
        string source = $"package {chapter - 1}";
        SpecialRewards.Issue(call, source, "special_package", package.Energy, package.Coin, package.Diamond, package.DialogueTicket);
        // A reward shows one merge item, so each item comes with one of its own.
        for (int i = 0; i < package.ElementIds.Count; i++)
            SpecialRewards.Issue(call, $"{source} item {i + 1}", "special_package", element: package.ElementIds[i]);
    }

    /// <summary>The chapter whose first group of quests this is, as "main_03_01" is chapter 3's.</summary>
    private static int? ChapterBegunBy(string group) =>
        group.StartsWith("main_", StringComparison.Ordinal) && group.EndsWith("_01", StringComparison.Ordinal) && group.Length == 10
            && int.TryParse(group.AsSpan(5, 2), CultureInfo.InvariantCulture, out int chapter) ? chapter : null;

    private static (string Package, DateTimeOffset Begins, DateTimeOffset Ends)? OfferFor(Call call, int chapter)
    {
        Grants grants = call.Settings.Grants;
        if (chapter == 1)
        {
            DateTimeOffset created = call.Data.First($"SELECT created FROM players WHERE id = {call.Player}", row => row.Time(0));
            return (Newbie, created, created.AddHours(grants.NewbieHours));
        }

        // Nothing comes after the last chapter, so it can't be reached in time.
        if (chapter >= grants.LastChapter || Progress.CompletedAt(call, $"main_{chapter:00}_01", 0) is not { } begun)
            return null;
        return (Chapter, begun, begun.AddHours(grants.ChapterHours));
    }
}

namespace Solvira.Store;

/// <summary>Something by which a player owns one or more skins.</summary>
/// <param name="Thumbnail">The key of its picture.</param>
/// <param name="SkinIds">As in "c2601.ethan".</param>
public sealed record SkinProductItem(string ProductId, string Thumbnail, IReadOnlyList<string> SkinIds);

/// <summary>The skins of one event, as they are offered.</summary>
public interface ISkinStoreProducts
{
    /// <summary>One skin each.</summary>
    List<SkinProductItem> ThumbnailProducts { get; }

    /// <summary>Several skins together.</summary>
    List<SkinProductItem> BannerProducts { get; }

    /// <summary>The key of the picture that fills the last place of an odd number, or an empty text.</summary>
    string EmptyPlaceHolder { get; }

    SkinProductItem? FindProductById(string productId) => ThumbnailProducts.Concat(BannerProducts).FirstOrDefault(product => product.ProductId == productId);
}

public sealed class XMas2025Products() : SkinStoreProducts("xmas2025", "xmas_2025", "ethan zeki momo diego master", "all", "xmas_2025_tree");

public sealed class Custom2601Products() : SkinStoreProducts("c2601");

public sealed class Valentine2602Products() : SkinStoreProducts("v2602");

public sealed class TeaParty2603Products() : SkinStoreProducts("t2603");

public sealed class FlowerDays2604Products() : SkinStoreProducts("f2604");

public sealed class OpenAirMoment2605Products() : SkinStoreProducts("o2605");

public sealed class RainyBlue2606Products() : SkinStoreProducts("r2606");

public sealed class UnexpectedSummerVacation2607Products() : SkinStoreProducts("u2607");

public sealed class RomanticUniform2608Products() : SkinStoreProducts("r2608");

public sealed class HappyHalloween2610Products() : SkinStoreProducts("h2610");

/// <summary>The rule that all sets follow: one skin for each person, one bundle for the first friends and one for everybody.</summary>
/// <param name="set">The set's code in the ids of skins and products.</param>
/// <param name="pictures">How the keys of its pictures begin.</param>
/// <param name="singles">Who has a skin that is offered alone.</param>
/// <param name="bundles">The endings of the bundles' ids.</param>
public abstract class SkinStoreProducts(string set, string pictures, string singles, string bundles, string emptyPlaceHolder) : ISkinStoreProducts
{
    private static readonly string[] FirstFriends = ["ethan", "zeki", "momo", "diego"];

    protected SkinStoreProducts(string set) : this(set, set, "ethan zeki momo diego master ena", "f4 all", "")
    {
    }

    public List<SkinProductItem> ThumbnailProducts { get; } = [.. singles.Split(' ').Select(who => Offer(set, pictures, who, who))];

    public List<SkinProductItem> BannerProducts { get; } =
        [.. bundles.Split(' ').Select(bundle => Offer(set, pictures, bundle, bundle == "all" ? [.. FirstFriends, "ena", "master"] : FirstFriends))];

    public string EmptyPlaceHolder => emptyPlaceHolder;

    private static SkinProductItem Offer(string set, string pictures, string suffix, params string[] wearers) =>
        new(SkinProducts.Id(set, suffix), $"{pictures}_{suffix}", [.. wearers.Select(who => $"{set}.{who}")]);
}

using Solvira.Studio.Items;
using Solvira.Studio.Letters;
using Solvira.Studio.People;
using Solvira.Studio.Places;
using Solvira.Studio.Sound;
using Solvira.Studio.Stories;

namespace Solvira.Studio;

/// <summary>All kinds of work that the workshop can do.</summary>
internal static class Crafts
{
    /// <summary>Every file that the sources describe.</summary>
    /// <param name="read">Hears of each craft's files as soon as its recipes are read.</param>
    public static ParallelQuery<Product> All(string sources, Action<Product[]>? read = null)
    {
        Func<IEnumerable<Product>>[] crafts =
        [
            () => PeopleCraft.Products(Path.Combine(sources, "people")),
            () => StoriesCraft.Products(sources),
            () => LettersCraft.Products(sources),
            () => SoundCraft.Products(Path.Combine(sources, "sound")),
            () =>
            {
                var items = new ItemBook(sources);
                return ItemsCraft.Products(items).Concat(PlacesCraft.Products(Path.Combine(sources, "places"), items));
            },
        ];
        // Each has hundreds of recipes to read.
        return crafts.AsParallel().SelectMany(craft =>
        {
            Product[] products = [.. craft()];
            read?.Invoke(products);
            return products;
        });
    }
}

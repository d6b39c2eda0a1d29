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
    public static ParallelQuery<Product> All(string sources)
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
        return crafts.AsParallel().SelectMany(craft => craft().ToArray());
    }
}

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
    public static IEnumerable<Product> All(string sources)
    {
        var items = new ItemBook(sources);
        return
        [
            .. PeopleCraft.Products(Path.Combine(sources, "people")),
            .. ItemsCraft.Products(items),
            .. PlacesCraft.Products(Path.Combine(sources, "places"), items),
            .. SoundCraft.Products(Path.Combine(sources, "sound")),
            .. StoriesCraft.Products(sources),
            .. LettersCraft.Products(sources),
        ];
    }
}

using Solvira.Studio.Items;
using Solvira.Studio.Painting;

namespace Solvira.Studio.Places;

/// <summary>The places of the story as backgrounds.</summary>
internal static class PlacesCraft
{
    /// <summary>A little wider than the screen, so that nothing ends at its edge.</summary>
    private const int Width = 1152;

    private static readonly string[] Craft = ["Places", "Painting"];

    public static IEnumerable<Product> Products(string folder, ItemBook items)
    {
        string furnitureFile = Path.Combine(folder, "things/furniture.txt");
        Dictionary<string, Sketch> drawings = new(items.Shapes);
        foreach (Sketch drawing in items.Lines.SelectMany(line => line.Items).Where(item => item.Name != "-").Concat(SketchBook.Read(furnitureFile)))
            drawings[drawing.Name] = drawing;
        var painter = new PlacePainter(new(items.Palette, drawings), drawings);

        foreach (string file in Directory.EnumerateFiles(folder, "*.txt").Order(StringComparer.Ordinal))
        {
            Place place = PlacePainter.Read(file);
            // Things are many and change often; a place is painted again for its own words alone.
            string recipe = File.ReadAllText(file);
            foreach (string view in place.Settings.Word("as").Split(','))
                yield return Background(view, place, recipe);
        }

        Product Background(string view, Place place, string recipe)
        {
            string[] words = view.Split('_');
            var (time, level, skin) = (words[0], int.Parse(words[1]), words.Length > 2 ? words[2] : "default");
            Hour hour = Hour.Of(time == "default" ? place.Settings.Word("hour", "daytime") : time);
            return new($"Backgrounds/{place.Name}_{time}_{level:00}_{skin}", recipe + view, Craft, () => Pictures.WebP(painter.Paint(place, hour, level, skin, Width), 86));
        }
    }
}

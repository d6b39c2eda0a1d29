using Solvira.Studio.Painting;

namespace Solvira.Studio.Places;

/// <summary>The places of the story as backgrounds.</summary>
internal static class PlacesCraft
{
    private static readonly string[] Craft = ["Places", "Painting"];

    public static IEnumerable<Product> Products(string folder)
    {
        string file = Path.Combine(folder, "places.txt");
        string itemFile = Path.Combine(folder, "things.txt");
        string recipe = File.ReadAllText(file) + File.ReadAllText(itemFile);
        List<Item> items = Items.Read(itemFile);
        var places = Places.Read(file).ToDictionary(place => place.Name);
        yield return Picture("Backgrounds/main", "highway", Time.Dusk, 1);
        yield return Picture("Backgrounds/cafe-interior_daytime_01_default", "cafe-interior", Time.Day, 3);

        Product Picture(string key, string place, Time time, int level) =>
            new(key, recipe, Craft, () => Pictures.WebP(Places.Paint(places[place], time, level, items), 86));
    }
}

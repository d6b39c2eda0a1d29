/*
 * Lists the background pictures to be made from the place recipes in a folder, and one JSON
 * product that tells how people are lit in each. Products takes the recipes in name order and
 * yields a picture for each look under "as", then those for "main" and "title". It runs lazily:
 * Background fills onPeople while the pictures are being yielded, so the light product has to come
 * last, when the keys are complete. View parses a look and finds its hour.
 */
using System.Text.Json;
using Solvira.Studio.Items;
using Solvira.Studio.Painting;
using Solvira.Studio.Places.Props;

namespace Solvira.Studio.Places;

/// <summary>The places of the story as backgrounds.</summary>
internal static class PlacesCraft
{
    /// <summary>A little wider than the screen, so that nothing ends at its edge.</summary>
    private const int Width = 1152;

    /// <summary>Behind the title, places drift by.</summary>
    private const int TitleWidth = 1296;

    private static readonly string[] Craft = ["Places", "Painting"];

    public static IEnumerable<Product> Products(string folder, ItemBook items)
    {
        var painter = new PlacePainter(new(items.Palette, items.Drawings), items.Drawings);
        SortedDictionary<string, string> onPeople = new(StringComparer.Ordinal);
        foreach (string file in Directory.EnumerateFiles(folder, "*.txt").Order(StringComparer.Ordinal))
        {
            Place place = PlacePainter.Read(file);
            // The digest covers the recipe's text and also what Things.Usual holds for its props,
            // so both count in the recipe of the pictures.
            string recipe = items.Glossary.Digest(File.ReadAllText(file) + string.Join(' ', place.Props.Select(prop => Things.Usual.GetValueOrDefault(prop.Name)).Distinct()));
            foreach (string view in place.Settings.Word("as").Split(',', StringSplitOptions.RemoveEmptyEntries))
                yield return Background($"Backgrounds/{place.Name}_{View.Read(view)}", View.Read(view), place, recipe);
            // The background that the game shows before a player has chosen one.
            if (place.Settings.Has("main"))
                yield return Background("Backgrounds/main", View.Read(place.Settings.Word("main")), place, recipe);
            if (place.Settings.Has("title"))
                yield return Background($"Title/{place.Name}", View.Read(place.Settings.Word("title")), place, recipe, TitleWidth);
        }

        // In which light people are seen there.
        yield return new("Places/light", string.Join(' ', onPeople), Craft, () => JsonSerializer.SerializeToUtf8Bytes(onPeople));

        Product Background(string key, View view, Place place, string recipe, int width = Width)
        {
            Hour hour = view.HourAt(place);
            Light light = place.IsOpen ? hour.Outdoors : hour.Indoors;
            onPeople[key] = $"{place.Settings.Word("people", light.OnPeople)} {light.Rim}".TrimEnd();
            // Painting waits until this function is called; key, recipe and the light on people
            // are settled before.
            return new(key, recipe + view, Craft, () => Pictures.WebP(painter.Paint(place, hour, view.Level, view.Skin, width), 86)) { AtOnce = 3 };
        }
    }

    /// <summary>One look of a place: "night_2" or "default_1_x-mas-2025" in a recipe.</summary>
    private readonly record struct View(string Time, int Level, string Skin)
    {
        /// <summary>
        /// "night_2" gives night, level 2 and the skin "default"; a text without an underscore
        /// throws.
        /// </summary>
        public static View Read(string text) => text.Split('_') is [var time, var level, .. var skin]
            ? new(time, int.Parse(level), skin is [var name] ? name : "default") : throw new FormatException($"\"{text}\" is no look of a place.");

        public Hour HourAt(Place place) => Hour.Of(Time == "default" ? place.Settings.Word("hour", "daytime") : Time);

        /// <summary>
        /// The level is padded to two digits, so "night_2" comes out as "night_02_default" in the
        /// file name.
        /// </summary>
        public override string ToString() => $"{Time}_{Level:00}_{Skin}";
    }
}

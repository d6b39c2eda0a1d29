/*
 * Merges the prop tables of ten classes into one lookup from recipe name to drawing method;
 * ToDictionary throws on a repeated name, so names must differ across all tables.
 */
namespace Solvira.Studio.Places.Props;

/// <summary>Draws one prop.</summary>
internal delegate void Prop(Stage stage, Settings settings);

/// <summary>Every prop that a recipe can name.</summary>
internal static class PropShelf
{
    public static readonly IReadOnlyDictionary<string, Prop> All =
        new[] { Rooms.Props, Openings.Props, Furniture.Props, Lights.Props, Things.Props, Country.Props, Plants.Props, OldWorld.Props, Buildings.Props,
            Weather.Props }
            .SelectMany(shelf => shelf).ToDictionary(prop => prop.Key, prop => prop.Value);
}

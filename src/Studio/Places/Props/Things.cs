using Solvira.Studio.Painting;
using static Solvira.Studio.Painting.Shapes;

namespace Solvira.Studio.Places.Props;

/// <summary>Painted things, from the board or from drawings of furniture, put anywhere.</summary>
internal static class Things
{
    /// <summary>What things throw on the ground right below them.</summary>
    public static readonly SKColor Shade = Colors.Of("#2a1830").Faded(.4f);

    /// <summary>What shelves, stalls and tables hold if a recipe says nothing.</summary>
    public const string OnShelves = "jar-of-beans,books,plant,PotLv1,Ketchup,books,radio,SoySauce,jar-of-honey",
        OnStalls = "Apple,Orange,Tomato,SourdoughBread", OnTables = "HouseMug,Bowl,SourdoughBread,Grapes";

    /// <summary>The drawings that props use without being asked, by the names of the props.</summary>
    public static readonly IReadOnlyDictionary<string, string> Usual = new Dictionary<string, string>
    {
        ["shelf"] = OnShelves,
        ["stall"] = OnStalls,
        ["supper"] = OnTables,
        ["hanging"] = "plant",
    };

    public static readonly Dictionary<string, Prop> Props = new()
    {
        ["thing"] = DrawThing,
        ["hung"] = DrawHung,
        ["row"] = DrawRow,
    };

    /// <summary>Stands on the ground, or at the height y; h is its own height.</summary>
    private static void DrawThing(Stage stage, Settings settings) =>
        Stand(stage, settings.Word("is"), settings.Number("x"), settings.Number("y"), settings.Number("z", stage.Room.Back - .3f), settings.Number("h", .3f),
            settings.Has("flip"));

    /// <summary>Hangs on the back wall, or on a side wall with its distance; y is its lower edge.</summary>
    private static void DrawHung(Stage stage, Settings settings)
    {
        float height = settings.Number("h", .4f), y = settings.Number("y", 1.5f);
        Sketch thing = Find(stage, settings.Word("is"));
        if (settings.Has("wall"))
        {
            float wall = settings.Word("wall") == "left" ? stage.Room.Left + .01f : stage.Room.Right - .01f;
            stage.Side(wall, () => stage.At(settings.Number("z", 5) * 100, -y * 100, 1, () => Put(stage, thing, height, settings.Number("z", 5))));
        }
        else
        {
            stage.Stand(settings.Number("x"), y, stage.Room.Back - .01f, () => Put(stage, thing, height, stage.Room.Back));
        }
    }

    /// <summary>Things side by side from x to "to": on a shelf, on a table, along a wall.</summary>
    private static void DrawRow(Stage stage, Settings settings)
    {
        string[] names = settings.Word("of").Split(',');
        float from = settings.Number("x"), to = settings.Number("to"), height = settings.Number("h", .2f), z = settings.Number("z", stage.Room.Back - .15f);
        int count = (int)settings.Number("n", names.Length), seed = (int)settings.Number("seed", 1);
        for (int i = 0; i < count; i++)
        {
            float x = count == 1 ? from : from + (to - from) * i / (count - 1);
            Stand(stage, names[i % names.Length], x, settings.Number("y"), z, height * (.85f + .3f * Noise.Hash(i, seed, 2)));
        }
    }

    public static void Stand(Stage stage, string name, float x, float y, float z, float height, bool isFlipped = false)
    {
        Sketch thing = Find(stage, name);
        SKRect place = stage.Things.Measure(thing);
        float size = height * 100 / place.Height, half = place.Width * size / 2, middle = place.MidX * size * (isFlipped ? -1 : 1);
        stage.Lie(x, y + .002f, z, () => stage.Over(Oval(middle + half * .12f, 0, half * 1.08f, half * .3f), Shade, half * .06f));
        stage.Stand(x, y, z, () =>
        {
            stage.Canvas.Scale(isFlipped ? -1 : 1, 1);
            Put(stage, thing, height, z);
        });
    }

    private static Sketch Find(Stage stage, string name) =>
        stage.Drawings.TryGetValue(name, out Sketch? thing) ? thing : throw new FormatException($"Nothing is drawn as \"{name}\".");

    /// <summary>Paints the thing as fine as it is seen from this distance.</summary>
    private static void Put(Stage stage, Sketch thing, float height, float distance)
    {
        SKRect place = stage.Things.Measure(thing);
        float size = height * 100 / place.Height, pixels = Camera.Focal / distance / 100 * size;
        var (picture, spot) = stage.Things.Paint(thing, pixels);
        using (picture)
            stage.Picture(picture, new(spot.Left * size, spot.Top * size, spot.Right * size, spot.Bottom * size));
    }
}

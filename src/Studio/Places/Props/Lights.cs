/*
 * Draws lamps, candles and lanterns, and adds the light they give to stage.Lamps as a position, a
 * colour and a reach. The fitting and its light are separate: the painted part does not light the
 * scene, so a change of place has to be made in both. Positions of lamps are in room units, while
 * the drawing inside Stand uses hundredths with negative y upwards. The entry glow adds light with
 * nothing to see, and DrawCandle is public because the supper table sets its candles with it.
 */
using Solvira.Studio.Painting;
using static Solvira.Studio.Painting.Shapes;

namespace Solvira.Studio.Places.Props;

/// <summary>Lamps, candles and lanterns. Each brings its light along.</summary>
internal static class Lights
{
    /// <summary>
    /// Power scales the colour and not the reach: the default #ffb46a is (1, .71, .42), and power 2
    /// doubles each part, beyond 1.
    /// </summary>
    public static readonly Dictionary<string, Prop> Props = new()
    {
        ["candle"] = (stage, settings) => DrawCandle(stage, settings.Number("x"), settings.Number("y"), settings.Number("z", 5)),
        ["candles"] = DrawCandles,
        ["lamp"] = DrawLamp,
        ["bulbs"] = DrawBulbs,
        ["bulb"] = DrawBulb,
        ["tube"] = DrawTube,
        ["lantern"] = DrawLantern,
        ["glow"] = (stage, settings) => stage.Lamps.Add(new(
            new(settings.Number("x"), settings.Number("y", 1), settings.Number("z", 5)), LightOf(settings.Color("c", "#ffb46a")) * settings.Number("power", 1),
                settings.Number("reach", 1.5f))),
    };

    /// <summary>
    /// The y is the foot of the candle, such as a table top. The light is put .2 above it, a little
    /// over the flame.
    /// </summary>
    public static void DrawCandle(Stage stage, float x, float y, float z)
    {
        stage.Lamps.Add(new(new(x, y + .2f, z), new(.95f, .46f, .16f), .7f));
        stage.Stand(x, y, z, () =>
        {
            stage.Glowing(2, () =>
            {
                stage.Over(Oval(0, -9, 7, 9), Colors.Of("#ffc873").Faded(.3f));
                stage.Fill(Svg("M0 -14 C2.4 -10 2 -7 0 -7 C-2 -7 -2.4 -10 0 -14 Z"), "#ffe6a6");
            });
            stage.Fill(Box(-2.6f, -7.5f, 5.2f, 7.5f, 1), "#f3e6cc");
            // The glass is see-through and comes last, so wax and flame show through it.
            stage.Over(Box(-4, -9, 8, 9, 2), Colors.Of("#e8f4ee").Faded(.35f));
        });
    }

    private static void DrawCandles(Stage stage, Settings settings)
    {
        int count = (int)settings.Number("n", 5), seed = (int)settings.Number("seed", 1);
        for (int i = 0; i < count; i++)
        {
            // Spreads the candles evenly with one at both ends: five stand at 0, .25, .5, .75 and
            // 1 of the way. A single one stands at x, since 0 / 0 would give no valid place.
            float x = float.Lerp(settings.Number("x"), settings.Number("to"), count == 1 ? 0 : i / (count - 1f));
            // Moves each candle back by up to .2 so that the row is not dead straight; another
            // seed gives another row.
            DrawCandle(stage, x, settings.Number("y"), settings.Number("z", 5) + .2f * Noise.Hash(i, seed, 4));
        }
    }

    private static void DrawLamp(Stage stage, Settings settings)
    {
        float x = settings.Number("x"), y = settings.Number("y", 2.62f), z = settings.Number("z", 4);
        SKColor color = settings.Color("c", "#c8674a");
        stage.Lamps.Add(new(new(x, y - .3f, z - .1f), new(.92f, .55f, .26f), 1.6f));
        stage.Stand(x, y, z, () => stage.At(0, 0, .36f, () =>
        {
            stage.Line(0, -70, 0, -330, "#3a3034", 1.6f);
            stage.Fill(Box(-6, -74, 12, 12, 3), "#c9a05a");
            stage.Glowing(2, () => stage.Fill(Oval(0, -1, 13, 11), Ink.Around(0, 0, 13, Colors.Of("#fffbe6"), Colors.Of("#ffd98a"))));
            // The shade covers the upper bulb. Its pale opening and the glow within must follow,
            // or the shade would hide them.
            stage.Fill(Svg("M-44 -12 C-42 -44 -22 -62 -8 -64 L8 -64 C22 -62 42 -44 44 -12 C30 -4 -30 -4 -44 -12 Z"),
                Ink.Across(-44, 44, color.Tone(.1f), color.Tone(.28f), color.Tone(-.05f), color.Tone(-.35f)));
            stage.Fill(Svg("M-44 -12 C-30 -19 30 -19 44 -12 C30 -4 -30 -4 -44 -12 Z"), "#f6e2b4");
            stage.Glowing(2, () => stage.Fill(Oval(0, -10, 14, 5), "#fff6d6"));
        }));
    }

    /// <summary>A bare bulb on its wire.</summary>
    private static void DrawBulb(Stage stage, Settings settings)
    {
        float x = settings.Number("x"), y = settings.Number("y", 2.5f), z = settings.Number("z", 4);
        // Here the light sits in the bulb itself, which is drawn around the origin of the stand.
        stage.Lamps.Add(new(new(x, y, z), new(1.05f, .72f, .36f), 1.9f));
        stage.Stand(x, y, z, () =>
        {
            stage.Line(0, -9, 0, -140, "#3a3034", .8f);
            stage.Fill(Box(-2.4f, -11, 4.8f, 6, 1), "#6a5a50");
            stage.Glowing(2, () => stage.Fill(Oval(0, 0, 5, 6), Ink.Around(0, 0, 6, Colors.Of("#fffbe6"), Colors.Of("#ffdc96"))));
        });
    }

    /// <summary>A cold tube under the ceiling.</summary>
    private static void DrawTube(Stage stage, Settings settings)
    {
        // Width is turned into hundredths and laid out to both sides of x. A longer tube still
        // adds one lamp of the same strength.
        float x = settings.Number("x"), y = settings.Number("y", 2.9f), z = settings.Number("z", 4), width = settings.Number("w", 1.2f) * 100;
        stage.Lamps.Add(new(new(x, y - .2f, z), new(.62f, .78f, .74f), 2));
        stage.Stand(x, y, z, () =>
        {
            stage.Fill(Box(-width / 2 - 5, -7, width + 10, 7, 2), "#8d9a98");
            stage.Glowing(2, () => stage.Fill(Box(-width / 2, 0, width, 4, 2), "#f0fff6"));
        });
    }

    private static void DrawBulbs(Stage stage, Settings settings)
    {
        // The hooks spread with depth, so a farther string is also a longer one. At z 4.6 the
        // reach is 165.6 and the hooks hang at about -166, -60, 70 and 199.
        float y = settings.Number("y", 3.42f), z = settings.Number("z", 4.6f), reach = z * 36;
        float[] hooks = [-reach, -reach * .36f, reach * .42f, reach * 1.2f];
        // Dividing by 200 takes the middle of two hooks and turns it into room units. The .27 fits
        // the wire, which sags by 26, half the 52 of its control point.
        for (int i = 0; i < 3; i++)
            stage.Lamps.Add(new(new((hooks[i] + hooks[i + 1]) / 200, y - .27f, z), new(.62f, .37f, .18f), 2.1f));
        stage.Stand(0, y, z, () =>
        {
            for (int i = 0; i < 3; i++)
            {
                SKPath wire = Svg($"M{hooks[i]} 0 Q{(hooks[i] + hooks[i + 1]) / 2} 52 {hooks[i + 1]} 0");
                stage.Line(wire, "#3a3034", 1.2f);
                using var measure = new SKPathMeasure(wire);
                // Steps along the length of the curve and not along x, so the bulbs keep a
                // distance of 21 where the wire is steep.
                for (float along = 10; along < measure.Length; along += 21)
                {
                    measure.GetPosition(along, out SKPoint at);
                    stage.Fill(Box(at.X - 1.4f, at.Y, 2.8f, 4), "#3a3034");
                    stage.Glowing(2, () => stage.Fill(Oval(at.X, at.Y + 7, 3, 4), "#ffe2a0"));
                }
            }
        });
    }

    private static void DrawLantern(Stage stage, Settings settings)
    {
        float x = settings.Number("x"), z = settings.Number("z"), height = settings.Number("h", 2.6f) * 100;
        SKColor wood = Colors.Of("#a5784c");
        // The light hangs at the end of the arm: .34 beside the post is the 34 around which the
        // case and its glass are centred.
        stage.Lamps.Add(new(new(x + .34f, height / 100 - .25f, z - .1f), new(1.5f, .80f, .30f), 3.2f));
        stage.Stand(x, 0, z, () =>
        {
            stage.Fill(Box(-4, -height, 8, height), Ink.Across(-4, 4, wood.Tone(.1f), wood.Tone(-.35f)));
            stage.Line(0, -height + 8, 34, -height + 4, wood.Tone(-.2f), 5);
            stage.Fill(Box(24, -height + 8, 20, 30, 4), "#4a4048");
            stage.Glowing(2, () => stage.Fill(Box(27, -height + 12, 14, 21, 3), Ink.Around(34, -height + 22, 16, Colors.Of("#fff3c8"), Colors.Of("#ffc873"))));
        });
    }

    private static Vector3 LightOf(SKColor color) => new Vector3(color.Red, color.Green, color.Blue) / 255f;
}

/*
 * Paints windows and doors onto the walls of a room and works out the sunlight that falls through
 * the left one. Props maps setting names to the drawing methods. DrawSunny reads its openings into
 * SunWindow values, paints them, and leaves lights and a Sunlight function on the stage; that
 * function adds up SunAt over the windows for a given point. The other methods paint on the back
 * wall, though a door can also go on a side wall. Settings come in metres and are painted in
 * centimetres, with negative y pointing up.
 */
using Solvira.Studio.Painting;
using static Solvira.Studio.Painting.Shapes;

namespace Solvira.Studio.Places.Props;

/// <summary>Windows and doors. Those of the left wall let the sun in.</summary>
internal static class Openings
{
    public static readonly Dictionary<string, Prop> Props = new()
    {
        ["sunny"] = DrawSunny,
        ["window"] = DrawWindow,
        ["panes"] = DrawPanes,
        ["door"] = DrawDoor,
        ["boarded"] = DrawBoards,
    };

    /// <summary>Openings in the left wall, each <c>from:to:low:high</c> in metres; the sunlight that falls through them crosses the room.</summary>
    private static void DrawSunny(Stage stage, Settings settings)
    {
        SunWindow[] windows = [.. settings.Word("at").Split(',').Select(SunWindow.Read)];
        float left = stage.Room.Left, leaves = settings.Number("leaves", .4f);
        SKColor frame = settings.Color("frame", "#8a6a4a"), rim = settings.Color("wall", "#dcc7a0").Tone(.3f);
        Sky sky = stage.Hour.Sky;
        stage.Side(left, () =>
        {
            foreach (SunWindow window in windows)
                window.Draw(stage, sky, frame, rim);
        });
        // Besides the direct sun, each opening adds a light of its own 10 cm inside the wall, at
        // the window's middle along the wall and 2 m up, whatever the window's height.
        foreach (SunWindow window in windows)
            stage.Daylight.Add(new(new(left + .1f, 2, (window.From + window.To) / 2), new(.3f, .36f, .44f), 1.4f));
        // Runs when a point is asked for, and reads SunWay only then. The assignment replaces an
        // earlier function, so the sunny openings of a room belong in one "at" list.
        stage.Sunlight = point => windows.Sum(window => window.SunAt(point, stage.SunWay, left, leaves));
    }

    /// <summary>An opening in the left wall.</summary>
    private readonly record struct SunWindow(float From, float To, float Low, float High)
    {
        public static SunWindow Read(string text)
        {
            // "1:2.5:.9:2.9" becomes From 1, To 2.5, Low .9 and High 2.9. The invariant culture
            // reads the point as the decimal mark whatever the machine's language. Text that is no
            // number, or fewer than four parts, throws.
            float[] numbers = [.. text.Split(':').Select(number => float.Parse(number, System.Globalization.CultureInfo.InvariantCulture))];
            return new(numbers[0], numbers[1], numbers[2], numbers[3]);
        }

        public void Draw(Stage stage, Sky sky, SKColor frame, SKColor rim)
        {
            // Locals are needed because a lambda in a struct cannot use the struct's members. The
            // window 1:2.5:.9:2.9 gives x 100, width 150, foot -90 and height 200.
            float x = From * 100, width = (To - From) * 100, foot = -Low * 100, height = (High - Low) * 100, low = Low;
            stage.Fill(Arch(x - 8, width + 16, height + 13, foot + 4), rim);
            stage.Glowing(1, () => stage.Inside(Arch(x, width, height, foot), () =>
            {
                stage.Fill(Box(x, foot - height, width, height), Ink.Down(foot - height, foot - height * .3f, Colors.Mixed(sky.Air[^2], sky.Air[^1], .6f),
                    sky.Horizon));
                // The land outside ends 84 cm above the floor, so a window with a higher sill does
                // not show it; Math.Min below then lifts the trees to the sill.
                stage.Fill(Box(x, -84, width, 90), Ink.Down(-84, 0, Colors.Mixed(Colors.Of("#b5c48a"), sky.Horizon, .4f),
                    Colors.Mixed(Colors.Of("#a0b272"), sky.Horizon, .2f)));
                for (int i = 0; i < 4; i++)
                    stage.Foliage(x + i * width / 3, Math.Min(-88, foot), 30, 26 + 16 * Noise.Hash(i, (int)x, 1),
                        Colors.Mixed(Colors.Of("#a9bd84"), sky.Horizon, .45f), i);
            }));
            // SunAt casts the shadows of these same bars, so its two loops have to change with
            // these. For Low .9 and High 2.9 the crossbars sit at 1.4, 1.9 and 2.4; one at 2.9
            // would be too close to the top.
            for (int i = 1; i < 3; i++)
                stage.Fill(Box(x + width * i / 3 - 2, foot - height + 4, 4, height - 4), frame);
            for (float y = low + .5f; y < High - .2f; y += .5f)
                stage.Fill(Box(x, -y * 100, width, 4), frame);
        }

        /// <summary>How much sun comes through this window to a point, with the shadows of bars and leaves in it.</summary>
        public float SunAt(Vector3 point, Vector3 way, float wall, float leaves)
        {
            // Points at the wall or behind it get no sun. way.X has to be above 0, as the light
            // comes from the left and the next step divides by it.
            if (point.X < wall + .01f)
                return 0;
            // Follows the ray back to the wall. A point 2 m inside with way.X .5 has a distance of
            // 4 and a softness of .012 + .036 = .048, so edges blur with distance.
            float distance = (point.X - wall) / way.X, soft = .012f + distance * .009f;
            Vector3 hole = point - way * distance;
            float middle = (From + To) / 2, radius = (To - From) / 2;
            // The upper edge is a half circle: a width of 1.5 and High 2.9 give 2.9 in the middle
            // and 2.15 at the sides. Math.Max keeps the root valid for rays that pass beside the
            // window.
            float top = High - radius + MathF.Sqrt(Math.Max(0, radius * radius - (hole.Z - middle) * (hole.Z - middle)));
            // Four soft edges multiplied: missing the window clearly on one side is enough to make
            // it 0.
            float light = Step(From, hole.Z, soft) * (1 - Step(To, hole.Z, soft)) * Step(Low, hole.Y, soft) * (1 - Step(top, hole.Y, soft));
            if (light <= 0)
                return 0;
            for (int i = 1; i < 3; i++)
                light *= Bar(hole.Z - From - (To - From) * i / 3, soft);
            for (float y = Low + .5f; y < High - .2f; y += .5f)
                light *= Bar(hole.Y - y, soft);
            // Cloud values up to 127 give no shade, 153 gives (.6 - .5) * 5 = .5, and from 179 the
            // shade is full. With leaves at .4, half shade lets .8 of the light through and full
            // shade .6.
            float shade = (Grain.Cloud[Grain.At(hole.Z * 90, hole.Y * 90)] / 255f - .5f) * 5;
            return light * (1 - leaves * Math.Clamp(shade, 0, 1));
        }

        /// <summary>
        /// Rises smoothly from 0 at edge - soft, through .5 at the edge, to 1 at edge + soft. soft
        /// has to be above 0; SunAt passes more than .012.
        /// </summary>
        private static float Step(float edge, float value, float soft)
        {
            float share = Math.Clamp((value - edge + soft) / (2 * soft), 0, 1);
            return share * share * (3 - 2 * share);
        }

        /// <summary>
        /// The share of light that passes a bar: .2 on its centre line, rising to 1 at a distance
        /// of .045 + soft.
        /// </summary>
        private static float Bar(float distance, float soft) => 1 - .8f * (1 - Math.Clamp(MathF.Abs(distance) / (.045f + soft), 0, 1));
    }

    /// <summary>A deep stone window in the back wall with the country behind it.</summary>
    private static void DrawWindow(Stage stage, Settings settings)
    {
        float x = settings.Number("x"), y = settings.Number("y"), width = settings.Number("w", 2), height = settings.Number("h", 2.4f), back = stage.Room.Back;
        float left = x * 100, wide = width * 100;
        SKColor stone = settings.Color("stone", "#f3e3bf"), bars = settings.Color("bars", "#6d5844");
        // One outline in several sizes keeps the layers aligned: wider extends the sides and the
        // top, a negative value draws them in, and the foot stays where it is.
        SKPath Hole(float wider) => Arch(left - wider, wide + 2 * wider, height * 100 + wider, -y * 100, settings.Number("rise", .82f));

        stage.Stand(0, 0, back, () =>
        {
            stage.Fill(Hole(13), Ink.Across(left, left + wide, stone.Tone(-.14f), stone.Tone(-.22f)));
            stage.Fill(Hole(0), Ink.Across(left, left + wide, stone.Tone(.1f), stone.Tone(-.1f), stone.Tone(-.3f)));
            // The view stands .34 m behind the wall and the bars .28 m, so the stone painted
            // before them shows around them as the depth of the wall. The outer clip holds both
            // within the opening.
            stage.Inside(Hole(0), () =>
            {
                stage.Stand(0, 0, back + .34f, () => stage.Inside(Hole(-1), () => stage.Glowing(1, () => Views.Draw(stage, settings.Word("view", "abbey")))));
                stage.Stand(0, 0, back + .28f, () => stage.Inside(Hole(-1), () =>
                    DrawBars(stage, left, wide, y, height, bars, (int)settings.Number("bars-across", 3), Hole(-2))));
            });
        });
        stage.Block(new(x - .12f, x + width + .12f, y - .07f, y, back - .16f, back), stone.Tone(-.14f));
    }

    private static void DrawBars(Stage stage, float left, float width, float y, float height, SKColor color, int across, SKPath frame)
    {
        for (int i = 1; i <= across; i++)
        {
            // Only an odd count has a middle bar, and that one is thicker: with 3 bars, i 2 fits
            // because 2 * 2 = 3 + 1.
            float x = left + width * i / (across + 1), thick = i * 2 == across + 1 ? 3.2f : 1.8f;
            // The bars run 20 past the height; the caller's clip cuts them to the arch.
            stage.Fill(Box(x - thick, -(y + height) * 100 - 20, 2 * thick, height * 100 + 20), Ink.Across(x - 3, x + 3, color.Tone(.3f), color.Tone(-.2f)));
        }

        foreach (float share in new[] { .30f, .62f })
        {
            float bar = -(y + height * share) * 100;
            stage.Fill(Box(left, bar, width, 4.4f), Ink.Down(bar, bar + 4, color.Tone(.3f), color.Tone(-.15f)));
        }

        stage.Line(frame, color, 6);
    }

    /// <summary>A plain square window in the back wall.</summary>
    private static void DrawPanes(Stage stage, Settings settings)
    {
        // h is read twice, and both defaults of 1.2 have to stay equal. With y 1 and h 1.2 the top
        // is at -220 and the lower edge at -100.
        float left = settings.Number("x") * 100, top = -(settings.Number("y") + settings.Number("h", 1.2f)) * 100, width = settings.Number("w", 1) * 100,
            height = settings.Number("h", 1.2f) * 100;
        SKColor frame = settings.Color("frame", "#e6d6b4");
        int columns = (int)settings.Number("columns", 2), rows = (int)settings.Number("rows", 2);
        stage.Stand(0, 0, stage.Room.Back - .01f, () =>
        {
            stage.Over(Box(left - 8, top - 4, width + 18, height + 18), Things.Shade, 4);
            stage.Fill(Box(left - 8, top - 8, width + 16, height + 16, 2), Ink.Across(left, left + width, frame.Tone(.15f), frame.Tone(-.15f)));
            stage.Inside(Box(left, top, width, height), () => stage.Glowing(1, () => Views.Draw(stage, settings.Word("view", "sky"))));
            // Bars go between panes, so 2 columns take one bar and 1 column takes none.
            for (int i = 1; i < columns; i++)
                stage.Fill(Box(left + width * i / columns - 2, top, 4, height), frame.Tone(-.05f));
            for (int i = 1; i < rows; i++)
                stage.Fill(Box(left, top + height * i / rows - 2, width, 4), frame.Tone(-.05f));
            stage.Fill(Box(left - 14, top + height + 6, width + 28, 7, 1), frame.Tone(.1f));
        });
    }

    private static void DrawDoor(Stage stage, Settings settings)
    {
        SKColor color = settings.Color("c", "#8b6342");
        float width = settings.Number("w", .95f) * 100, height = settings.Number("h", 2.1f) * 100;
        bool isSteel = settings.Has("steel");
        // Painted around x 0 with the foot at y 0, so one drawing serves both kinds of wall. With
        // a z setting the door goes on a side wall, and x then only picks which: above 0 the
        // right, otherwise the left.
        void Draw()
        {
            stage.Fill(Box(-width / 2 - 9, -height - 9, width + 18, height + 9, 2), color.Tone(-.25f));
            stage.Fill(Box(-width / 2, -height, width, height), Ink.Across(-width / 2, width / 2, color.Tone(.1f), color.Tone(-.1f)));
            if (isSteel)
                DrawRivets(stage, width, height, color);
            else
                DrawPanels(stage, width, height, color);
            stage.Fill(Oval(width / 2 - 12, -height * .47f, 3.4f, 3.4f), "#d8a847");
        }

        // On the back wall, or on a side wall with its distance.
        if (settings.Has("z"))
            stage.Side(settings.Number("x") > 0 ? stage.Room.Right - .01f : stage.Room.Left + .01f, () => stage.At(settings.Number("z") * 100, 0, 1, Draw));
        else
            stage.Stand(settings.Number("x"), 0, stage.Room.Back - .01f, Draw);
    }

    private static void DrawPanels(Stage stage, float width, float height, SKColor color)
    {
        // Shares of the door's height above its foot: the upper panels span .94 to .54, the lower
        // ones .48 to .08.
        foreach (var (top, tall) in new[] { (.94f, .4f), (.48f, .4f) })
        {
            for (int side = 0; side < 2; side++)
            {
                float x = -width * .4f + side * width * .42f;
                stage.Fill(Box(x, -height * top, width * .37f, height * tall, 1), color.Tone(-.3f));
                // Starts a little right of and below the dark box, which stays visible as a
                // shadowed edge.
                stage.Fill(Box(x + 1.6f, -height * top + 1.8f, width * .37f - 2, height * tall - 2, 1), color.Tone(.06f));
            }
        }
    }

    private static void DrawRivets(Stage stage, float width, float height, SKColor color)
    {
        foreach (float y in new[] { .92f, .5f, .08f })
        {
            stage.Fill(Box(-width / 2, -height * y - 7, width, 14), color.Tone(.14f));
            // The first rivet sits 8 from the edge and the rest follow 14 apart, so a door 95 wide
            // gets seven in each band.
            for (float x = -width / 2 + 8; x < width / 2; x += 14)
                stage.Fill(Oval(x, -height * y, 2.2f, 2.2f), color.Tone(-.35f));
        }

        stage.Line(Oval(-width * .05f, -height * .68f, 15, 15), color.Tone(-.4f), 5);
        stage.Line(-width * .05f - 15, -height * .68f, -width * .05f + 15, -height * .68f, color.Tone(-.4f), 4);
    }

    private static void DrawBoards(Stage stage, Settings settings) => stage.Stand(settings.Number("x"), settings.Number("y"), stage.Room.Back - .02f, () =>
    {
        // Height and tilt of the two boards. They stand .02 in front of the back wall and so
        // before panes or a door, which stand at .01.
        foreach (var (y, tilt) in new[] { (-30f, -5f), (0f, 3f) })
        {
            stage.At(0, y, 1, () =>
            {
                stage.Fill(Box(-112, 0, 226, 21, 1), Ink.Down(0, 21, Colors.Of("#b48a5c").Tone(.1f), Colors.Of("#8f6a48")));
                stage.Over(Box(-90, 8, 150, 1.4f), Colors.Of("#5a3a30").Faded(.4f));
                stage.Fill(Oval(-104, 10, 2, 2), "#4a4048");
                stage.Fill(Oval(106, 10, 2, 2), "#4a4048");
            }, tilt);
        }
    });
}

/*
 * Paints house fronts, a distant town, a gallery and shop in a hall, and ground and planks. Props
 * maps a recipe's word to the method that paints it from the stage and the line's settings.
 * Positions on the stage are metres with y upwards; the drawings on a face or a standing sheet are
 * centimetres with y = 0 at the foot and heights negative, hence the many factors of 100. Within a
 * drawing, later shapes cover earlier ones. The smaller methods are shared pieces: Pane glazes the
 * windows of café and town, and DrawRoofTiles covers café and shed.
 */
using Solvira.Studio.Painting;
using static Solvira.Studio.Painting.Shapes;

namespace Solvira.Studio.Places.Props;

/// <summary>Houses from outside, and shops inside a larger one.</summary>
internal static class Buildings
{
    private static readonly SKColor Glass = Colors.Of("#5f7078"), Warm = Colors.Of("#ffd795"), Plain = Colors.Of("#f3e4c6");

    /// <summary>
    /// The keys are the words that recipes use. Renaming one breaks the recipes that name it.
    /// </summary>
    public static readonly Dictionary<string, Prop> Props = new()
    {
        ["front"] = DrawCafe,
        ["shed"] = DrawShed,
        ["town"] = DrawTown,
        ["galleries"] = DrawGalleries,
        ["shopfront"] = DrawShop,
        ["cobbles"] = DrawCobbles,
        ["planks"] = DrawPlanks,
    };

    /// <summary>The front of the café: a door between two windows, an awning, and the sign.</summary>
    private static void DrawCafe(Stage stage, Settings settings)
    {
        // Without "x" and "to" both edges are 0 and the front has no width, so a recipe has to
        // give them.
        float left = settings.Number("x"), right = settings.Number("to"), z = settings.Number("z"), high = settings.Number("h", 4.6f), width = (right - left) * 100;
        SKColor wall = settings.Color("c", "#e6d2ac"), wood = settings.Color("panel", "#64877e"), roof = Colors.Of("#a8604a");
        stage.Floor(.012f, () => stage.Over(Box(left * 100 - 30, z * 100 - 40, width + 90, 90, 10), Things.Shade, 12));
        stage.Block(new(left, right, 0, high, z, z + 6), wall, front: () =>
        {
            // Patches of plaster over the whole wall; the wooden ground floor painted below hides
            // the lower ones.
            for (int i = 0; i < 60; i++)
                stage.Over(Box(width * Noise.Hash(i, 1, 3), -high * 100 * Noise.Hash(i, 2, 3), 18 + 30 * Noise.Hash(i, 3, 3), 9, 2),
                    wall.Tone((Noise.Hash(i, 4, 3) - .6f) * .4f).Faded(.5f));
            // The windows sit in the middle of four equal parts, at 1/8, 3/8, 5/8 and 7/8 of the
            // width, and the middle two may be lit. They hang from the top of the wall, while the
            // ground floor is measured from the foot, so a much lower "h" pushes them into the
            // panel.
            for (int i = 0; i < 4; i++)
                DrawUpperWindow(stage, width * (i + .5f) / 4, -high * 100 + 135, wood, i is 1 or 2);
            stage.Fill(Box(0, -290, width, 290), Ink.Down(-290, 0, wood.Tone(.02f), wood.Tone(-.2f)));
            // The two shop windows leave .26 of the width free for a door 112 wide, so a front
            // needs about 4.3 metres to keep them apart.
            DrawShopWindow(stage, width * .05f, width * .32f, wood);
            DrawShopWindow(stage, width * .63f, width * .32f, wood);
            DrawDoor(stage, width * .5f, Colors.Of("#b9653f"));
        });
        // The roof starts 30 cm left of the wall and is 60 cm wider than it, so it juts out
        // equally on both sides. It also starts in front of the wall and climbs backwards from
        // there.
        stage.On(new(left - .3f, high - .22f, z - .35f), Vector3.UnitX, Vector3.Normalize(new(0, .9f, 1)), () => DrawRoofTiles(stage, width + 60, 210, roof));
        DrawAwning(stage, left, right, 2.72f, z, Colors.Of("#c8674a"));
        // The sign stands 12 cm before the wall and comes after the awning, above which it hangs.
        stage.Stand((left + right) / 2, 3.22f, z - .12f, () => DrawSign(stage));
        // One lamp stands before each shop window, near its middle; a third follows at the sign.
        foreach (float x in new[] { left + (right - left) * .2f, left + (right - left) * .8f })
            stage.Lamps.Add(new(new(x, 1.5f, z - .8f), new(1.2f, .68f, .28f), 2.2f));
        stage.Lamps.Add(new(new((left + right) / 2, 3.3f, z - .9f), new(1.1f, .66f, .3f), 1.7f));
    }

    /// <summary>
    /// The middle is x, and y lies just above the lower edge of the frame. Frame, pane, bars,
    /// shutters and flower box follow each other outwards.
    /// </summary>
    private static void DrawUpperWindow(Stage stage, float x, float y, SKColor shutter, bool isLit)
    {
        stage.Fill(Box(x - 27, y - 62, 54, 68, 2), Plain);
        Pane(stage, Box(x - 22, y - 57, 44, 58), isLit);
        stage.Fill(Box(x - 1.6f, y - 57, 3.2f, 58), Plain);
        stage.Fill(Box(x - 22, y - 32, 44, 3), Plain);
        // The shutters are 24 wide and centred 40 away, so they begin at 28, one past the frame's
        // edge at 27.
        foreach (int side in new[] { -1, 1 })
        {
            stage.Fill(Box(x + side * 40 - 12, y - 62, 24, 68, 1), Ink.Across(x + side * 40 - 12, x + side * 40 + 12, shutter.Tone(.16f), shutter.Tone(-.06f)));
            for (int slat = 0; slat < 9; slat++)
                stage.Over(Box(x + side * 40 - 9, y - 57 + slat * 7, 18, 2), shutter.Tone(-.35f));
        }

        stage.Fill(Box(x - 30, y + 4, 60, 12, 2), "#9a6a48");
        // Six tufts, 10 apart, alternate between leaves and blossoms. They come after the box and
        // rise over its rim.
        for (int i = 0; i < 6; i++)
            stage.Foliage(x - 25 + i * 10, y + 1, 7, 7, Colors.Of(i % 2 == 0 ? "#7d9a50" : "#d87a5c"), i, .3f);
    }

    /// <summary>Glass that mirrors the day and is warm from inside after dark.</summary>
    private static void Pane(Stage stage, SKPath pane, bool isLit)
    {
        // Being lit is not enough: without glow in the sky a lit pane mirrors the day like the
        // others. Brightness grows with the glow and stops at 1.7; a glow of .5 gives 1.35.
        if (isLit && stage.Hour.Sky.Glow > 0)
        {
            stage.Glowing(1 + Math.Min(1, stage.Hour.Sky.Glow) * .7f, () => stage.Fill(pane, Warm));
            return;
        }

        SKRect place = pane.Bounds;
        stage.Fill(pane, Ink.Down(place.Top, place.Bottom, Glass.Tone(.4f), Glass));
        // The reflection is a slanted band, half as wide as the pane's half: it runs from the left
        // quarter of the foot to between .5 and .75 at the top, and is kept within the pane.
        stage.Inside(pane, () => stage.Over(Polygon(place.Left, place.Bottom, place.Left + place.Width * .5f, place.Top, place.Left + place.Width * .75f,
            place.Top, place.Left + place.Width * .25f, place.Bottom), SKColors.White.Faded(.22f)));
    }

    private static void DrawShopWindow(Stage stage, float x, float width, SKColor wood)
    {
        stage.Fill(Box(x, -262, width, 186, 3), wood.Tone(.22f));
        SKPath pane = Box(x + 7, -255, width - 14, 172, 2);
        Pane(stage, pane, true);
        // Pane has painted the glass in full, so shelf and jars go over it, confined to the same
        // shape.
        stage.Inside(pane, () =>
        {
            stage.Over(Box(x, -118, width, 6), Colors.Of("#7a5640"));
            // Odd jars start 8 lower and are 8 shorter, so they all end at -116, resting on the
            // shelf that starts at -118. There is one colour for each of the five jars; add
            // colours along with jars.
            for (int i = 0; i < 5; i++)
                stage.Over(Box(x + 16 + i * width * .18f, -146 + 8 * (i % 2), 15, 30 - 8 * (i % 2), 4),
                    Colors.Of(new[] { "#b9653f", "#e6d2ac", "#7d9a60", "#c9a04f", "#8a5a68" }[i]));
        });
        // Two bars at the thirds, painted after the goods so that they stand in front of them.
        for (int i = 1; i < 3; i++)
            stage.Fill(Box(x + width * i / 3 - 2, -255, 4, 172), wood.Tone(.22f));
        stage.Fill(Box(x + 4, -66, width - 8, 52, 2), wood.Tone(-.2f));
        stage.Fill(Box(x + 7, -63, width - 14, 47, 2), wood.Tone(.06f));
    }

    /// <summary>
    /// Here x is the middle of the door. The leaf, 98 wide, sits in a frame of 112, which leaves a
    /// rim of 7 on both sides.
    /// </summary>
    private static void DrawDoor(Stage stage, float x, SKColor color)
    {
        stage.Fill(Box(x - 56, -264, 112, 264, 3), color.Tone(-.3f));
        stage.Fill(Box(x - 49, -232, 98, 232, 2), Ink.Across(x - 49, x + 49, color.Tone(.14f), color.Tone(-.08f)));
        Pane(stage, Box(x - 36, -218, 72, 112, 2), true);
        stage.Fill(Box(x - 36, -90, 72, 72, 2), color.Tone(-.18f));
        stage.Fill(Oval(x + 40, -104, 4, 4), "#e0b45a");
        stage.Fill(Box(x - 20, -196, 40, 22, 3), Plain); // "Open", in whatever language one reads.
        stage.Over(Box(x - 13, -187, 26, 4), color);
    }

    private static void DrawSign(Stage stage)
    {
        stage.Fill(Box(-112, -66, 224, 62, 8), "#7a4a38");
        stage.Fill(Box(-106, -61, 212, 51, 6), Ink.Down(-60, -10, Colors.Of("#b9653f"), Colors.Of("#9a4f38")));
        // Eight characters share 188, so each gets 23.5, and the text runs from -94 to 94 on a
        // plate that ends at 106.
        DrawLetters(stage, "SOL VIRA", -94, -22, 188);
    }

    /// <summary>Painted capitals, straight and round strokes alone, so that every machine writes the same.</summary>
    private static void DrawLetters(Stage stage, string text, float x, float y, float width)
    {
        // Each letter stands on y = 0, reaches up to about -27 and is some 18 wide. A new text
        // needs strokes here for its capitals.
        Dictionary<char, string> strokes = new()
        {
            ['S'] = "M16 -24 C10 -30 2 -28 3 -21 C4 -14 17 -16 16 -7 C15 1 4 1 1 -5",
            ['O'] = "M9 -27 C-1 -27 -1 0 9 0 C19 0 19 -27 9 -27 Z",
            ['L'] = "M3 -27 L3 0 L16 0",
            ['V'] = "M1 -27 L9 0 L17 -27",
            ['I'] = "M9 -27 L9 0",
            ['R'] = "M3 0 L3 -27 C20 -28 20 -13 3 -13 L17 0",
            ['A'] = "M1 0 L9 -27 L17 0 M4 -9 L14 -9",
        };
        float step = width / text.Length;
        for (int i = 0; i < text.Length; i++)
        {
            // A character without strokes, such as the space, paints nothing but still takes up
            // its step.
            if (strokes.TryGetValue(text[i], out string? letter))
                stage.At(x + i * step + 2, y, 1, () => stage.Mark(Svg(letter), Plain, 4.4f));
        }
    }

    /// <summary>
    /// Two pieces meet at the front edge: the sloping cloth, and the scalloped strip that hangs
    /// from it. Both use the same stripe width and the same alternation, so the colours run on from
    /// one to the other.
    /// </summary>
    private static void DrawAwning(Stage stage, float left, float right, float high, float z, SKColor cloth)
    {
        int stripes = 18;
        float width = (right - left) * 100 / stripes;
        // The slope climbs .42 over .95 metres back to the wall, which makes it about 1.04 metres
        // long, hence the 104.
        stage.On(new(left, high - .42f, z - .95f), Vector3.UnitX, Vector3.Normalize(new(0, .42f, .95f)), () =>
        {
            // Half a centimetre of overlap closes the seams between the stripes.
            for (int i = 0; i < stripes; i++)
                stage.Fill(Box(i * width, 0, width + .5f, 104), i % 2 == 0 ? cloth : Plain);
        });
        stage.Stand(left, high - .42f, z - .95f, () =>
        {
            // The bend is pulled towards 27, so a scallop's lowest point lies halfway between that
            // and 14, at 20.5. The darker tone sets the strip off from the slope.
            for (int i = 0; i < stripes; i++)
                stage.Fill(Svg($"M{i * width} -1 L{(i + 1) * width} -1 L{(i + 1) * width} 14 Q{(i + .5f) * width} 27 {i * width} 14 Z"),
                    (i % 2 == 0 ? cloth : Plain).Tone(-.1f));
        });
    }

    private static void DrawRoofTiles(Stage stage, float width, float depth, SKColor color)
    {
        // The dark ground shows through as joints: tiles of 20 by 16 are laid in steps of 22 by
        // 18.
        stage.Fill(Box(0, 0, width, depth), color.Tone(-.24f));
        for (int row = 0; row * 18 < depth; row++)
        {
            // Odd rows are shifted by 11, so they need a tile before the first to fill the left
            // edge.
            for (int tile = -1; tile * 22 < width; tile++)
            {
                // Tiles are cut at both sides of the roof. Tile -1 covers -11 to 9 in an odd row
                // and is cut to 0 to 9; in an even row it would end at -2, before its start at 0,
                // and is skipped.
                float x = tile * 22 + row % 2 * 11, start = Math.Max(0, x), end = Math.Min(width, x + 20);
                if (end > start)
                    stage.Fill(Box(start, row * 18, end - start, 16, 3), color.Tone((Noise.Hash(tile + 2, row, 6) - .5f) * .36f));
            }
        }
    }

    /// <summary>A workshop of planks with its doors wide open.</summary>
    private static void DrawShed(Stage stage, Settings settings)
    {
        // Without "till" the shed is 4 metres deep. Edges and depth are in metres, but width is
        // already in centimetres for the drawing.
        float left = settings.Number("x"), right = settings.Number("to"), near = settings.Number("z"), far = settings.Number("till", near + 4),
            high = settings.Number("h", 3.2f), width = (right - left) * 100;
        SKColor wood = settings.Color("c", "#b98a5c"), roof = settings.Color("roof", "#8a5a4a");
        stage.Floor(.012f, () => stage.Over(Box(left * 100 - 30, near * 100 - 50, width + 110, (far - near) * 100, 20), Things.Shade, 14));
        stage.Block(new(left, right, 0, high, near, far), wood, front: () =>
        {
            // Planks of 22.6 in steps of 24 leave narrow gaps where the wall shows; the last is
            // cut at the wall's right edge.
            for (float x = 0; x < width; x += 24)
                stage.Fill(Box(x, -high * 100, Math.Min(22.6f, width - x), high * 100), wood.Tone((Noise.Hash((int)x, 2, 4) - .5f) * .3f));
            // The opening takes the middle .48 of the front and is 240 high whatever "h" says.
            // With its beam it needs a wall of 2.56 metres.
            SKPath gate = Box(width * .26f, -240, width * .48f, 240);
            stage.Fill(gate, "#4a3838");
            stage.Inside(gate, () => DrawWorkroom(stage, width * .26f, width * .48f));
            // The open leaves lie against the wall outside the opening, from .06 to .26 and from
            // .74 to .94 of the width.
            DrawGate(stage, width * .26f - width * .2f, width * .2f, wood.Tone(-.2f));
            DrawGate(stage, width * .74f, width * .2f, wood.Tone(-.12f));
            stage.Fill(Box(width * .24f, -256, width * .52f, 18), wood.Tone(.2f));
        });
        stage.On(new(left - .3f, high - .3f, near - .5f), Vector3.UnitX, Vector3.Normalize(new(0, .6f, 1)), () => DrawRoofTiles(stage, width + 60, 330, roof));
        stage.Lamps.Add(new(new((left + right) / 2, 1.6f, near - .4f), new(1.1f, .62f, .26f), 2.2f));
    }

    private static void DrawWorkroom(Stage stage, float x, float width)
    {
        // The workroom is bright once the sky glows and dim by day, so the open gate looks dark
        // against a sunlit wall.
        float warm = stage.Hour.Sky.Glow > 0 ? 1.35f : .4f;
        stage.Glowing(warm, () =>
        {
            stage.Fill(Box(x, -240, width, 240), Ink.Down(-240, 0, Colors.Of("#c98f58"), Colors.Of("#7a5240")));
            stage.Fill(Box(x + 10, -172, width - 20, 5), "#5a3c34");
            // Nine tools hang from the rail: they start at one height and differ in length.
            for (int i = 0; i < 9; i++)
                stage.Fill(Box(x + 16 + i * width * .1f, -167, 5, 26 + 22 * Noise.Hash(i, 2, 2), 2), "#4f4248");
            stage.Fill(Box(x + 14, -84, width - 28, 10), "#5f4034");
            stage.Fill(Box(x + 22, -74, 8, 74), "#5f4034");
            stage.Fill(Box(x + width - 30, -74, 8, 74), "#5f4034");
        });
    }

    private static void DrawGate(Stage stage, float x, float width, SKColor color)
    {
        stage.Fill(Box(x, -238, width, 236, 2), color);
        // The brace comes before the two crossbars, which then cover its ends.
        stage.Line(x + 5, -12, x + width - 5, -226, color.Tone(.24f), 9);
        stage.Fill(Box(x, -230, width, 12), color.Tone(.24f));
        stage.Fill(Box(x, -18, width, 12), color.Tone(.24f));
    }

    /// <summary>Small houses side by side, far away.</summary>
    private static void DrawTown(Stage stage, Settings settings)
    {
        float z = settings.Number("z", 130);
        SKColor[] walls = [Colors.Of("#f0dcb4"), Colors.Of("#e0b592"), Colors.Of("#d9c9b4"), Colors.Of("#e6d09a")];
        SKColor[] roofs = [Colors.Of("#b5654c"), Colors.Of("#8f5f5a"), Colors.Of("#5f7f86")];
        int number = 0;
        // Houses are set from "x" until one would start at or beyond "to", so the last may reach
        // past it. If "to" is not greater than "x", there is no town.
        for (float x = settings.Number("x"); x < settings.Number("to"); number++)
        {
            float width = 3.6f + 2.6f * Noise.Hash(number, 1, 6), high = 3.2f + 4.4f * Noise.Hash(number, 2, 6);
            // The loop goes on changing number, so the drawing gets a copy that stays with its
            // house.
            int house = number;
            // Four walls and three roofs are counted separately, so a pairing comes back only
            // after twelve houses.
            stage.Stand(x, 0, z + 6 * Noise.Hash(number, 3, 6), () =>
                DrawHouse(stage, house, width * 100, high * 100, walls[house % walls.Length], roofs[house % roofs.Length]));
            // The step is the house's own width times .9 or a little more, so neighbours may
            // overlap slightly or leave a gap.
            x += width * (.9f + .5f * Noise.Hash(number, 4, 6));
        }
    }

    private static void DrawHouse(Stage stage, int number, float width, float high, SKColor wall, SKColor roof)
    {
        stage.Fill(Box(0, -high, width, high), Ink.Across(0, width, wall.Tone(.1f), wall.Tone(-.16f)));
        stage.Fill(Polygon(-30, -high, width / 2, -high - width * .5f, width + 30, -high), Ink.Across(0, width, roof.Tone(.12f), roof.Tone(-.2f)));
        // A storey takes 230 and the first needs more than 200: a house 320 high gets one row of
        // windows, one 760 high gets three.
        for (int floor = 0; floor * 230 < high - 200; floor++)
        {
            // A third of the windows stay dark, counted over house, storey and window, so the dark
            // ones move from house to house: in house 0 it is the lower index of the top storey.
            for (int window = 0; window < 2; window++)
                Pane(stage, Box(width * (.2f + .4f * window), -high + 70 + floor * 230, width * .16f, 110), (number + floor + window) % 3 != 0);
        }
    }

    /// <summary>The upper floor of a hall: a walk with a railing along three sides.</summary>
    private static void DrawGalleries(Stage stage, Settings settings)
    {
        // The gallery takes its size from the stage's room; the recipe gives just height and
        // colour.
        Room room = stage.Room;
        float y = settings.Number("y", 2.8f);
        SKColor color = settings.Color("c", "#b3ac9e"), rail = Colors.Of("#6f8a86");
        // The back walk fills the last metre across the whole width. The side walks run from z = 2
        // up to that metre and no further, so their railings are Back - 3 long: 9 metres in a room
        // 12 deep.
        stage.Block(new(room.Left, room.Right, y, y + .26f, room.Back - 1, room.Back), color, front: () => DrawRailing(stage, (room.Right - room.Left) * 100, rail));
        stage.Block(new(room.Left, room.Left + .85f, y, y + .26f, 2, room.Back - 1), color, side: () => DrawRailing(stage, (room.Back - 3) * 100, rail));
        stage.Block(new(room.Right - .85f, room.Right, y, y + .26f, 2, room.Back - 1), color, side: () => DrawRailing(stage, (room.Back - 3) * 100, rail));
    }

    /// <summary>
    /// Drawn on the edge of the floor slab, which is 26 high: the bars begin just inside it and
    /// rise above it. Both rails come last to cover the ends of the bars.
    /// </summary>
    private static void DrawRailing(Stage stage, float width, SKColor color)
    {
        for (float x = 6; x < width; x += 14)
            stage.Fill(Box(x, -106, 2.4f, 82), color);
        stage.Fill(Box(0, -112, width, 7, 2), color.Tone(.2f));
        stage.Fill(Box(0, -26, width, 5), color.Tone(-.2f));
    }

    /// <summary>A shop at the back of a hall, half emptied.</summary>
    private static void DrawShop(Stage stage, Settings settings)
    {
        // The drawing is centred on the shop's x, so it starts half a width to the left.
        float width = settings.Number("w", 1.5f) * 100, left = -width / 2;
        SKColor color = settings.Color("c", "#5f8a82");
        // Two centimetres before the back wall, so that the shop does not lie in the wall's own
        // plane.
        stage.Stand(settings.Number("x"), 0, stage.Room.Back - .02f, () =>
        {
            stage.Fill(Box(left - 8, -262, width + 16, 262), color.Tone(-.2f));
            SKPath inside = Box(left, -212, width, 212);
            stage.Fill(inside, Ink.Down(-212, 0, Colors.Of("#6a5a58"), Colors.Of("#4a4048")));
            stage.Inside(inside, () =>
            {
                foreach (float y in new[] { -150f, -100, -50 })
                {
                    stage.Fill(Box(left, y, width, 4), "#8f7a68");
                    // Seven places a shelf, a little closer than a seventh of the width, so that
                    // the last item ends inside: with the usual 150 it ends near 143 from the
                    // left.
                    for (int i = 0; i < 7; i++)
                    {
                        // Places that fail the test stay empty. The shelf's height goes into the
                        // number, so the gaps differ from shelf to shelf.
                        if (Noise.Hash(i, (int)(y + left), 3) > .45f)
                            stage.Fill(Box(left + 8 + i * width / 7.4f, y - 24, 13, 24, 2),
                                Colors.Of(new[] { "#b9715a", "#d9c09a", "#7d9a80", "#c9a04f" }[i % 4]).Tone(-.2f));
                    }
                }
            });
            stage.Fill(Box(left - 8, -262, width + 16, 44, 4), Ink.Down(-262, -218, color.Tone(.2f), color));
            stage.Fill(Oval(left + 22, -240, 11, 11), Plain);
            stage.Over(Box(left + 42, -246, width * .5f, 5, 2), Plain);
            stage.Over(Box(left + 42, -235, width * .34f, 4, 2), Plain);
        });
    }

    private static void DrawCobbles(Stage stage, Settings settings)
    {
        float near = settings.Number("z", 3), far = settings.Number("till", 9);
        SKColor color = settings.Color("c", "#b3a08a");
        // Tells the stage where the ground is walked on: from half of "z" to "till", and 3.6
        // metres to both sides. That is a little narrower than the paving, which ends at 3.8.
        // Setting it replaces an earlier answer.
        stage.IsTrodden = (x, z) => z > near * .5f && z < far && MathF.Abs(x) < 3.6f;
        stage.Floor(.008f, () =>
        {
            // Half of near in centimetres is near * 50, the same edge that IsTrodden uses; change
            // both together. The dark ground shows between the stones as joints.
            stage.Fill(Box(-380, near * 50, 760, far * 100 - near * 50, 30), color.Tone(-.28f));
            // With the usual 3 and 9 the paving is 750 deep, which takes 40 rows of 19; odd rows
            // are shifted by 11.
            for (int row = 0; row * 19 < far * 100 - near * 50; row++)
            {
                for (int stone = 0; stone < 31; stone++)
                    stage.Fill(Box(-376 + stone * 24.4f + row % 2 * 11, near * 50 + row * 19, 21.5f, 16.5f, 6), color.Tone((Noise.Hash(stone, row, 3) - .5f) * .4f));
            }
        });
    }

    /// <summary>Planks on trestles, waiting to become something.</summary>
    private static void DrawPlanks(Stage stage, Settings settings)
    {
        float x = settings.Number("x"), z = settings.Number("z");
        SKColor color = settings.Color("c", "#c4945e");
        // The farther trestle comes first, so that the nearer one is painted over it. Both are .32
        // high, the height at which the planks begin.
        foreach (float away in new[] { 1.6f, .3f })
            stage.Block(new(x - .1f, x + 1, 0, .32f, z + away, z + away + .12f), color.Tone(-.3f));
        // The pile is built from below with 3, 2 and 1 planks. Each layer starts .07 higher and
        // .12 further right, and as a plank is .065 thick, a thin gap stays between layers.
        for (int layer = 0; layer < 3; layer++)
        {
            // Each further plank in a layer sticks out 10 cm more towards the viewer, while the
            // far ends stay in line.
            for (int plank = 0; plank < 3 - layer; plank++)
                stage.Block(new(x + plank * .32f + layer * .12f, x + plank * .32f + layer * .12f + .29f, .32f + layer * .07f, .385f + layer * .07f,
                    z - .1f * plank, z + 2.1f), color.Tone((Noise.Hash(plank, layer, 4) - .5f) * .3f));
        }
    }
}

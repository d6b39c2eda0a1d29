/*
 * Paints the shell of a room and two props that lie on it, a rug and a patch of bare brick.
 * DrawRoom stores the measures on the stage, then paints walls, ceiling and floor in that order.
 * Broken plaster here, and hung or standing things elsewhere, read stage.Room to find the back
 * wall, so the room has to be drawn before them. Room measures are metres, while painting inside a
 * surface uses hundredths of a metre, with height as negative y. Variation comes from Noise.Hash
 * with seeds taken from positions and indices.
 */
using Solvira.Studio.Painting;
using static Solvira.Studio.Painting.Shapes;

namespace Solvira.Studio.Places.Props;

/// <summary>How far a room reaches, in metres.</summary>
internal sealed record Room(float Left, float Right, float Back, float Height)
{
    /// <summary>
    /// Each measure falls back to this on its own, so a recipe may change only one. The usual room
    /// is 4.55 m wide.
    /// </summary>
    public static readonly Room Usual = new(-1.95f, 2.6f, 6, 3.75f);
}

/// <summary>Walls, floors and ceilings.</summary>
internal static class Rooms
{
    public static readonly Dictionary<string, Prop> Props = new()
    {
        ["room"] = DrawRoom,
        ["rug"] = DrawRug,
        ["broken"] = DrawBrokenPlaster,
    };

    private static void DrawRoom(Stage stage, Settings settings)
    {
        Room room = stage.Room = new(settings.Number("left", Room.Usual.Left), settings.Number("right", Room.Usual.Right),
            settings.Number("back", Room.Usual.Back), settings.Number("high", Room.Usual.Height));
        stage.MirroredDistance = room.Back;
        var wall = new Wall(settings.Word("walls", "plaster"), settings.Color("wall", "#dcc7a0"), settings.Color("panel", "#64877e"),
            settings.Number("panelled", .95f) * 100);
        // Side walls run 20 units past the back wall: a room 6 m deep gives 620, while the back
        // wall stands at 600.
        float high = room.Height * 100, deep = room.Back * 100 + 20;
        // The two sides and the back get different tones, so that the corners stay visible between
        // walls of one colour.
        stage.Side(room.Left, () => wall.Draw(stage, 0, deep, high, -.05f));
        stage.Side(room.Right, () => wall.Draw(stage, 0, deep, high, -.09f));
        stage.Stand(0, 0, room.Back, () => wall.Draw(stage, room.Left * 100, (room.Right - room.Left) * 100, high, 0));
        DrawCeiling(stage, room, settings.Word("ceiling", "beams"), settings.Color("beam", "#8f6645"));
        DrawFloor(stage, room, settings.Word("floor", "boards"), settings.Color("ground", "#b58253"));
    }

    /// <summary>A wall in its material, with a panelled lower part.</summary>
    private readonly record struct Wall(string Material, SKColor Color, SKColor Panel, float Panelled)
    {
        /// <summary>
        /// Layers go from back to front: gradient, material, panelling, rails. A word without a
        /// case, such as the default "plaster", keeps the plain gradient.
        /// </summary>
        public void Draw(Stage stage, float left, float width, float height, float tone)
        {
            SKColor color = Color.Tone(tone), panel = Panel.Tone(tone), edge = panel;
            stage.Fill(Box(left, -height, width, height), Ink.Down(-height, -Panelled, color.Tone(-.06f), color.Tone(.06f)));
            switch (Material)
            {
                case "stone":
                    DrawCourses(stage, left, width, height, color, 38, 24, .22f);
                    break;
                case "brick":
                    DrawCourses(stage, left, width, height, color, 22, 8.4f, .3f);
                    break;
                case "tiles":
                    DrawCourses(stage, left, width, height, color, 15, 15, .1f);
                    break;
                case "planks":
                    // Planks are 17 wide in steps of 18, so a strip of the gradient shows between
                    // them. The last is cut to fit: in a width of 455 it starts at 450 and is 5
                    // wide.
                    for (float x = 0; x < width; x += 18)
                        stage.Fill(Box(left + x, -height, Math.Min(17, width - x), height), color.Tone((Noise.Hash((int)x, 3, 7) - .5f) * .26f));
                    break;
                case "concrete":
                    DrawConcrete(stage, left, width, height, color);
                    break;
            }

            // A panelled height of zero or less leaves the material bare down to the floor,
            // without rail or skirting.
            if (Panelled <= 0)
                return;
            float top = -Panelled;
            stage.Fill(Box(left, top, width, Panelled), Ink.Down(top, 0, panel.Tone(.04f), panel.Tone(-.22f)));
            for (float x = 0; x < width; x += 20)
            {
                // Grooves stop 8 units above the floor. The skirting painted last covers the
                // lowest 11, so it hides their ends.
                stage.Fill(Box(left + x, top + 1, 1.2f, Panelled - 9), panel.Tone(-.42f));
                stage.Over(Box(left + x + 1.4f, top + 1, 1.6f, Panelled - 9), SKColors.White.Faded(.14f));
            }

            stage.Fill(Box(left, top - 7, width, 6), edge.Tone(.2f));
            stage.Fill(Box(left, top - 1.5f, width, 1.6f), panel.Tone(-.42f));
            stage.Fill(Box(left, -11, width, 11), panel.Tone(-.36f));
        }
    }

    /// <summary>Stones, bricks or tiles in rows, each a little different.</summary>
    private static void DrawCourses(Stage stage, float left, float width, float height, SKColor color, float length, float rise, float variety)
    {
        // This covers the wall's gradient and shows through the 1.2 gaps as mortar.
        stage.Fill(Box(left, -height, width, height), color.Tone(-.2f));
        for (int row = 0; row * rise < height; row++)
        {
            // Odd rows begin half a length to the left, so joints don't line up: stones of 38
            // start at -19, and the cut below keeps the part from 0 to 17.8.
            for (float x = row % 2 * -length / 2; x < width; x += length)
            {
                int seed = (int)(x / length) + 40;
                float start = Math.Max(0, x), end = Math.Min(width, x + length - 1.2f);
                if (end > start)
                    stage.Fill(Box(left + start, -(row + 1) * rise, end - start, rise - 1.2f, rise * .1f), color.Tone((Noise.Hash(seed, row, 5) - .5f) * variety));
            }
        }
    }

    private static void DrawConcrete(Stage stage, float left, float width, float height, SKColor color)
    {
        for (float x = 0; x < width; x += 120)
            stage.Fill(Box(left + x, -height, 1.6f, height), color.Tone(-.24f));
        // Seams start at 90, as one at 0 would lie on the floor line. A wall 375 high gets them at
        // 90, 180, 270 and 360.
        for (float y = 90; y < height; y += 90)
            stage.Fill(Box(left, -y, width, 1.6f), color.Tone(-.2f));
        // The streaks depend on i alone, so each concrete wall has the same pattern, stretched to
        // its own width and height.
        for (int i = 0; i < 26; i++)
        {
            float x = left + width * Noise.Hash(i, 1, 8), y = -height * Noise.Hash(i, 2, 8), long_ = 30 + 90 * Noise.Hash(i, 3, 8);
            stage.Over(Box(x, y, 3 + 7 * Noise.Hash(i, 4, 8), long_, 3), color.Tone(-.5f).Faded(.14f), 3);
        }
    }

    private static void DrawCeiling(Stage stage, Room room, string kind, SKColor beam)
    {
        float width = (room.Right - room.Left) * 100, depth = room.Back * 100 + 20;
        // On this plane x runs to the right and y into the depth of the room, so the boards run
        // from front to back.
        stage.On(new(room.Left, room.Height, .01f), Vector3.UnitX, Vector3.UnitZ, () =>
        {
            stage.Fill(Box(0, 0, width, depth), beam.Tone(.1f));
            // The kind is tested in the loop condition, so other ceilings keep the flat fill.
            // "rafters" gets these boards and nothing from the switch below.
            for (float x = 0; kind is "beams" or "rafters" && x < width; x += 19)
                stage.Fill(Box(x, 0, 17.6f, depth), beam.Tone(.22f + (Noise.Hash((int)x, 3, 3) - .6f) * .3f));
        });
        switch (kind)
        {
            case "beams":
                // Beams go from far to near, so that nearer ones are painted over farther ones.
                // With the back at 6 they sit at 5.85, 4.7, 3.55, 2.4 and 1.25.
                for (float z = room.Back - .15f; z > .8f; z -= 1.15f)
                    DrawBeam(stage, room, z, beam);
                break;
            case "vault":
                DrawVault(stage, room, beam);
                break;
            case "pipes":
                DrawPipes(stage, room);
                break;
        }
    }

    private static void DrawBeam(Stage stage, Room room, float z, SKColor color)
    {
        float width = (room.Right - room.Left) * 100;
        stage.Block(new(room.Left, room.Right, room.Height - .24f, room.Height, z - .22f, z), color, front: () =>
        {
            for (int i = 0; i < 26; i++)
            {
                // The seed comes from the beam's distance, so that neighbouring beams differ in
                // grain.
                int seed = (int)(z * 10);
                float x = width * Noise.Hash(i, seed, 1), y = -22 + 20 * Noise.Hash(i, seed, 2), length = 30 + 90 * Noise.Hash(i, seed, 3);
                stage.Over(Svg($"M{x} {y} q{length / 2} {1.6f * (Noise.Hash(i, seed, 4) - .5f)} {length} 0 q{-length / 2} 1.2 {-length} 0 Z"),
                    Colors.Of(i % 3 == 0 ? "#c99a68" : "#4a3038").Faded(.4f));
            }

            stage.Over(Box(0, -24, width, 1.6f), Colors.Of("#e0b585").Faded(.5f));
        });
    }

    /// <summary>Ribs that spring from both walls and meet in a point.</summary>
    private static void DrawVault(Stage stage, Room room, SKColor stone)
    {
        // Ribs spring 150 units below the ceiling: in a room 3.75 m high, foot is -225 and the
        // point reaches -375.
        float width = (room.Right - room.Left) * 100, rise = 150, foot = -room.Height * 100 + rise;
        for (float z = room.Back; z > 1.6f; z -= 1.5f)
        {
            stage.Stand(room.Left, 0, z, () =>
            {
                // Two mirrored curves meet at half the width. Their last control points lie a
                // little below the top, at .95 of the rise, which makes the arch pointed instead
                // of round.
                SKPath opening = Svg($"M0 {foot} C{width * .04f} {foot - rise * .7f} {width * .3f} {foot - rise * .95f} {width / 2} {foot - rise} C{width * .7f} {foot - rise * .95f} {width * .96f} {foot - rise * .7f} {width} {foot}");
                stage.Line(opening, Ink.Across(0, width, stone.Tone(.22f), stone.Tone(.05f), stone.Tone(-.2f)), 20);
                stage.Mark(opening, stone.Tone(.42f).Faded(.5f), 4);
                // These blocks come after the rib, to cover both its ends.
                stage.Fill(Box(-8, foot - 4, 26, 22, 4), stone.Tone(.15f));
                stage.Fill(Box(width - 18, foot - 4, 26, 22, 4), stone.Tone(-.2f));
            });
        }
    }

    private static void DrawPipes(Stage stage, Room room)
    {
        // Each entry holds the place across the room as a share of its width, the drop below the
        // ceiling and the radius in metres, and the colour. In the usual room .2 gives x = -1.04.
        foreach (var (x, down, radius, color) in new[] { (.2f, .3f, .09f, "#a8603f"), (.42f, .24f, .05f, "#7f9a94"), (.78f, .32f, .12f, "#8c8a8a") })
        {
            SKColor pipe = Colors.Of(color);
            float middle = float.Lerp(room.Left, room.Right, x), y = room.Height - down;
            stage.Block(new(middle - radius, middle + radius, y - radius, y + radius, 1.2f, room.Back), pipe);
            // Collars are a quarter wider than the pipe, so they stand out from it. With the back
            // at 6 they start at 5.5, 4.2, 2.9 and 1.6.
            for (float z = room.Back - .5f; z > 1.2f; z -= 1.3f)
                stage.Block(new(middle - radius * 1.25f, middle + radius * 1.25f, y - radius * 1.25f, y + radius * 1.25f, z, z + .12f), pipe.Tone(.16f));
        }
    }

    private static void DrawFloor(Stage stage, Room room, string kind, SKColor color)
    {
        float left = room.Left * 100, width = (room.Right - room.Left) * 100, depth = room.Back * 100;
        stage.Glossy(kind is "boards" ? .34f : kind is "tiles" ? .45f : .12f, () => stage.Floor(0, () =>
        {
            SKPath ground = Box(left, 0, width, depth);
            // The darker ground shows through the gaps that the covering leaves between its
            // pieces.
            stage.Fill(ground, color.Tone(-.35f));
            // Coverings overshoot the floor: boards start before its front edge and tiles a column
            // to the left. Painting them inside the ground shape trims that.
            stage.Inside(ground, () => DrawCovering(stage, left, width, depth, kind, color));
        }));
    }

    private static void DrawCovering(Stage stage, float left, float width, float depth, string kind, SKColor color)
    {
        switch (kind)
        {
            case "boards":
                DrawBoards(stage, left, width, depth, color);
                break;
            case "tiles":
                DrawTiles(stage, left, width, depth, color, 30, 30, .9f, .34f);
                break;
            case "flags":
                DrawTiles(stage, left, width, depth, color, 62, 44, 1.6f, .3f);
                break;
            // Any other word gives large slabs with little difference in tone.
            default:
                DrawTiles(stage, left, width, depth, color, 200, 150, 1.4f, .08f);
                break;
        }
    }

    private static void DrawBoards(Stage stage, float left, float width, float depth, SKColor color)
    {
        for (int board = 0; board * 15 < width; board++)
        {
            // Each board starts at its own distance before the front edge, so that the joints are
            // staggered.
            float z = -60 * Noise.Hash(board, 1, 1);
            for (int plank = 0; z < depth; plank++)
            {
                float length = 90 + 130 * Noise.Hash(board, plank, 2);
                // The last plank ends at the back: with 60 units left, a length of 130 is painted
                // as 59.2, and z then passes the depth and ends the loop.
                stage.Fill(Box(left + board * 15, z, 14.4f, Math.Min(length, depth - z) - .8f), color.Tone((Noise.Hash(board, plank, 5) - .5f) * .34f));
                z += length;
            }
        }
    }

    private static void DrawTiles(Stage stage, float left, float width, float depth, SKColor color, float tileWidth, float tileDepth, float gap, float variety)
    {
        for (int row = 0; row * tileDepth < depth; row++)
        {
            // Column -1 fills the half tile that shifted rows would leave open at the left: a flag
            // 62 wide then starts at -31.
            for (int column = -1; column * tileWidth < width; column++)
            {
                // Equal width and depth select a straight chessboard, and unequal ones shift odd
                // rows by half a tile. Changing one measure of the square tiles therefore changes
                // the whole pattern.
                float x = column * tileWidth + (tileWidth != tileDepth ? row % 2 * tileWidth / 2 : 0);
                float chess = tileWidth == tileDepth && (row + column) % 2 == 0 ? -.12f : 0;
                stage.Fill(Box(left + x, row * tileDepth, tileWidth - gap, tileDepth - gap, gap),
                    color.Tone((Noise.Hash(column + 3, row, 9) - .5f) * variety + chess));
            }
        }
    }

    private static void DrawRug(Stage stage, Settings settings)
    {
        float x = settings.Number("x") * 100, z = settings.Number("z") * 100, radius = settings.Number("r", 1) * 100;
        // The number of colours sets the number of rings, from the outside in.
        SKColor[] rings = [.. settings.Word("rings", "#b9715a,#d9c09a,#cdb18c,#d6bb96,#c9ab88,#d4b893,#8fa08c,#cfb28e,#d8be9a,#ccae8a").Split(',')
            .Select(Colors.Of)];
        stage.Floor(.004f, () =>
        {
            stage.Over(Oval(x, z, radius * 1.06f, radius * .84f), Things.Shade, 6);
            for (int i = 0; i < rings.Length; i++)
            {
                // Rings shrink to 1, .93, .796 and so on, and are painted from large to small so
                // each leaves a border of the last. The tenth is .082 of the radius; sizes stay
                // positive up to ten colours.
                float size = radius * (1 - i * (i < 2 ? .07f : .102f));
                stage.Fill(Oval(x, z, size, size * .8f), rings[i]);
            }

            for (int i = 0; i < 84; i++)
            {
                // 84 steps of .0748 make 6.283, one full turn. The stitches sit at .966 of the
                // radius, midway through the outer ring, which ends at .93.
                var (sine, cosine) = MathF.SinCos(i * .0748f);
                stage.Over(Oval(x + radius * .966f * cosine, z + radius * .773f * sine, 1.2f, 3), rings[0].Tone(-.3f).Faded(.5f));
            }
        });
    }

    /// <summary>Brick showing where the plaster has come off; x and y are the lower left corner.</summary>
    private static void DrawBrokenPlaster(Stage stage, Settings settings)
    {
        const int points = 22;
        float width = settings.Number("w", .6f) * 100, height = settings.Number("h", .5f) * 100;
        int seed = (int)settings.Number("seed", 1);
        // Standing 2 mm in front of the back wall puts the patch over the wall's paint.
        stage.Stand(settings.Number("x"), settings.Number("y"), stage.Room.Back - .002f, () =>
        {
            var rim = new float[2 * points];
            for (int i = 0; i < points; i++)
            {
                var (sine, cosine) = MathF.SinCos(i * MathF.Tau / points);
                // Dividing i by 2 gives neighbouring points a shared value, for broad bites; the
                // second hash roughens each point.
                float radius = .62f + .62f * Noise.Hash(i / 2, seed, 7) * (.7f + .5f * Noise.Hash(i, seed, 8));
                // A radius of 1 touches the edges of the given box, and a larger one goes past
                // them. The box spans 0 to width and -height to 0, so its lower left corner is the
                // origin.
                rim[2 * i] = width / 2 * (1 + radius * cosine);
                rim[2 * i + 1] = height / 2 * (radius * sine - 1);
            }

            SKPath hole = Polygon(rim);
            stage.Fill(hole, "#f3e4c4");
            // The bricks are moved right and down, which leaves a thin pale rim of plaster at the
            // upper left.
            stage.Inside(hole.Moved(1.2f, 1.6f), () =>
            {
                // The 30 extra units on each side allow for a rim that goes past the box.
                stage.Fill(Box(-30, -height - 30, width + 60, height + 60), "#a58468");
                for (int row = -3; row < 15; row++)
                {
                    // The mask also works for negative rows: -3 & 1 is 1, where a remainder would
                    // be -1 and shift the row the other way. The grid has a fixed size, and even
                    // rows end at 131.5, well past the default width of 60.
                    for (int brick = -2; brick < 7; brick++)
                        stage.Fill(Box(brick * 19 + (row & 1) * 9, -height + row * 9, 17.5f, 7.6f, 1.6f),
                            Colors.Of("#c99c7a").Tone((Noise.Hash(row + 9, brick + 9, seed) - .5f) * .32f));
                }

                // The dark edge comes last so that the bricks don't cover it, and inside the moved
                // shape so that it stays off the pale rim.
                stage.Mark(hole, Colors.Of("#4a3040").Faded(.4f), 3.5f);
            });
        });
    }
}

/*
 * Builds furniture from blocks, standing drawings and flat tops, and lists the pieces by name in
 * Props. A piece reads its bounds from the settings, may lay a shadow on the floor, and then puts
 * up its parts, while callbacks paint the detail of a front, side or top. Bounds are in room units
 * and callbacks work in hundredths of them; on fronts and sides, height runs into negative y.
 * Shelf and bookcase are fixed to the back wall of the room, and bench and bed fall back on it
 * when no far bound is set. Bookcase, counter and bed pass their repeated parts to DrawBooks,
 * DrawOldDoor and DrawMattress.
 */
using Solvira.Studio.Painting;
using static Solvira.Studio.Painting.Shapes;

namespace Solvira.Studio.Places.Props;

/// <summary>Furniture that has a top or a side one looks at; what is seen from the front alone is a drawing.</summary>
internal static class Furniture
{
    public static readonly Dictionary<string, Prop> Props = new()
    {
        ["box"] = DrawBox,
        ["shelf"] = DrawShelf,
        ["bookcase"] = DrawBookcase,
        ["bench"] = DrawBench,
        ["counter"] = DrawCounter,
        ["table"] = DrawTable,
        ["desk"] = DrawDesk,
        ["chair"] = DrawChair,
        ["bed"] = DrawBed,
    };

    /// <summary>A plain body: a plinth, a crate, a machine. Something may be drawn on its front.</summary>
    private static void DrawBox(Stage stage, Settings settings)
    {
        // The far side defaults to .5 behind the near one, and h is measured from y, not from the
        // floor.
        float left = settings.Number("x"), right = settings.Number("to"), near = settings.Number("z", 5), far = settings.Number("till", near + .5f),
            low = settings.Number("y"), high = low + settings.Number("h", 1);
        SKColor color = settings.Color("c", "#a5744a");
        // Just a body that reaches the floor casts a shadow on it; one set on a table, say at y
        // .7, does not.
        if (low <= 0)
            stage.Floor(.002f, () => stage.Over(Box(left * 100 - 8, near * 100 - 8, (right - left) * 100 + 24, (far - near) * 100 + 14, 10), Things.Shade, 6));
        stage.Block(new(left, right, low, high, near, far), color, front: () =>
        {
            int panels = (int)settings.Number("panels");
            // Shares the front among the panels after taking off 6 for the margins: a width of 100
            // with 3 panels gives 31.3 each. With 0 panels nothing is divided and the front stays
            // bare.
            float width = (right - left) * 100, height = (high - low) * 100, panel = panels == 0 ? 0 : (width - 6) / panels;
            for (int i = 0; i < panels; i++)
            {
                // The dark field shows around the lighter one as a rim, 1.5 wide at the left and
                // top but .5 at the right and bottom, which makes the panel look sunken.
                stage.Fill(Box(4 + i * panel, -height + 5, panel - 3, height - 10, 1), color.Tone(-.28f));
                stage.Fill(Box(5.5f + i * panel, -height + 6.5f, panel - 5, height - 12, 1), Ink.Down(-height, 0, color.Tone(.02f), color.Tone(.12f)));
            }
        });
    }

    private static void DrawShelf(Stage stage, Settings settings)
    {
        float left = settings.Number("x"), right = settings.Number("to"), y = settings.Number("y"), back = stage.Room.Back, full = settings.Number("full", 1);
        SKColor dark = Colors.Of("#3a2a3a");
        // The shadow under the board stands .01 before the wall so that it does not fall into the
        // same plane. It is measured from the floor, hence -y * 100 for the height of the shelf.
        stage.Stand(0, 0, back - .01f, () => stage.Over(Box(left * 100, -y * 100, (right - left) * 100, 14),
            Ink.Down(-y * 100, -y * 100 + 14, dark.Faded(.4f), dark.Faded(0))));
        stage.Block(new(left, right, y - .035f, y, back - .24f, back), settings.Color("c", "#a8713f"));
        string[] goods = settings.Word("of", Things.OnShelves).Split(',');
        // The height picks the first good, so shelves above each other need not start alike: y
        // 1.25 begins at 25, y 1.5 at 30, both wrapped by the length of the list.
        int number = (int)(y * 20);
        for (float x = left + .1f; x < right - .1f; x += .2f)
        {
            string good = goods[number++ % goods.Length];
            // The number has moved on already, whether or not the place is filled. A lower full
            // therefore leaves gaps without shifting the goods that remain.
            if (Noise.Hash(number, (int)(y * 10), 4) < full)
                Things.Stand(stage, good, x, y, back - .12f, .15f + .09f * Noise.Hash(number, 2, 6));
        }
    }

    private static void DrawBookcase(Stage stage, Settings settings)
    {
        float left = settings.Number("x"), right = settings.Number("to"), high = settings.Number("h", 2.6f), back = stage.Room.Back, width = (right - left) * 100;
        SKColor color = settings.Color("c", "#8f6240");
        stage.Block(new(left, right, 0, high, back - .32f, back), color.Tone(-.3f), front: () =>
        {
            stage.Fill(Box(0, -high * 100, width, high * 100), color.Tone(-.1f));
            // Rows are at least .38 high and share what is left over: a height of 2.6 gives 6 rows
            // of (260 - 14) / 6 = 41. Of the 14, 8 stay free at the foot and 6 under the top
            // board.
            int rows = (int)(high / .38f);
            float tall = (high * 100 - 14) / rows;
            // Rows run from the bottom up. Row and left side make the seed, so rows differ, and so
            // do bookcases that stand well apart.
            for (int row = 0; row < rows; row++)
                DrawBooks(stage, width, -8 - row * tall, tall, row + (int)(left * 9), color);
            stage.Fill(Box(-3, -high * 100 - 5, width + 6, 8, 1), color.Tone(.2f));
        });
    }

    private static void DrawBooks(Stage stage, float width, float foot, float tall, int seed, SKColor wood)
    {
        SKPath bay = Box(5, foot - tall + 5, width - 10, tall - 5);
        stage.Fill(bay, wood.Tone(-.62f));
        // The loop tests just where a book begins, so the last one may be too thick for the bay;
        // Inside cuts it off.
        stage.Inside(bay, () =>
        {
            SKColor[] covers = [Colors.Of("#b5563f"), Colors.Of("#47706b"), Colors.Of("#d9a650"), Colors.Of("#e6d8b8"), Colors.Of("#6b5a78"),
                Colors.Of("#8a9a5b"), Colors.Of("#3f5566")];
            int book = 0;
            for (float x = 7; x < width - 10; book++)
            {
                // Books are 4 to 8 thick and fill .62 to .82 of the row, so there is air above the
                // tallest.
                float thick = 4 + 4 * Noise.Hash(book, seed, 1), high = tall * (.62f + .2f * Noise.Hash(book, seed, 2));
                // The index stays in range because the hash is taken to be below 1.
                SKColor cover = covers[(int)(Noise.Hash(book, seed, 5) * covers.Length)];
                stage.Fill(Box(x, foot - high, thick, high, .6f), Ink.Across(x, x + thick, cover.Tone(.15f), cover, cover.Tone(-.25f)));
                stage.Fill(Box(x + .5f, foot - high * .82f, thick - 1, 1.6f), cover.Tone(.5f));
                // About one book in ten is followed by a wider gap of 9. The step is positive
                // either way, so the loop ends.
                x += thick + .4f + (Noise.Hash(book, seed, 7) > .9f ? 9 : 0);
            }
        });
        // Board and shadow come after the books and lie over them. The board is 4 thick and fits
        // the 5 that the bay below leaves free at its top.
        stage.Fill(Box(5, foot, width - 10, 4), wood.Tone(.06f));
        SKColor shade = Colors.Of("#1a1020");
        stage.Over(Box(5, foot - tall + 5, width - 10, 6), Ink.Down(foot - tall + 5, foot - tall + 11, shade.Faded(.5f), shade.Faded(0)));
    }

    private static void DrawBench(Stage stage, Settings settings)
    {
        float left = settings.Number("x"), right = settings.Number("to"), far = settings.Number("till", stage.Room.Back), near = far - .55f;
        SKColor color = settings.Color("c", "#8f6240");
        stage.Block(new(left, right, .40f, .46f, near, far), color.Tone(.22f));
        stage.Block(new(left + .04f, right - .04f, 0, .40f, near + .05f, far), color, front: () =>
        {
            // Takes off the .04 by which the body is set back at each end, so the drawers are
            // measured on the body and not on the seat.
            float width = (right - left) * 100 - 8;
            // Drawers are about 50 wide or more: a bench of length 2 has 192 / 50, cut to 3, of 64
            // each. A bench too short for one full drawer still gets one.
            int drawers = Math.Max(1, (int)(width / 50));
            for (int i = 0; i < drawers; i++)
            {
                float each = width / drawers, x = i * each + 3;
                stage.Fill(Box(x, -36, each - 6, 31, 1.5f), color.Tone(-.22f));
                stage.Fill(Box(x + 1.5f, -34.5f, each - 8, 29.5f, 1.5f), Ink.Down(-35, -5, color.Tone(.1f), color.Tone(.2f)));
                stage.Fill(Oval(x + each / 2 - 3, -30, 3, 1.3f), "#4a3430");
            }
        });
    }

    /// <summary>The counter is built from rescued doors.</summary>
    private static void DrawCounter(Stage stage, Settings settings)
    {
        float left = settings.Number("x"), right = settings.Number("to"), near = settings.Number("z"), far = settings.Number("till");
        SKColor[] doors = [Colors.Of("#5f8a82"), Colors.Of("#d3b27a"), Colors.Of("#b9715a"), Colors.Of("#8fa38f"), Colors.Of("#e0cfa8")];
        stage.Block(new(left + .05f, right, 0, .94f, near + .05f, far), Colors.Of("#4f7570"), side: () =>
        {
            // Must match the depth of the block, which begins .05 behind near; otherwise the five
            // doors would not fill the side.
            float depth = (far - near - .05f) * 100, width = depth / doors.Length;
            for (int i = 0; i < doors.Length; i++)
                DrawOldDoor(stage, i * width, width, doors[i], i % 2 == 0);
            // The dark foot goes over the lower ends of the doors, so it has to follow them.
            stage.Fill(Box(0, -6, depth, 6), "#4a3a38");
        });
        // The top juts out by .05 on the left and in front, as it uses the bounds that the body is
        // set back from.
        stage.Glossy(.25f, () => stage.Block(new(left, right, .94f, 1, near, far), settings.Color("c", "#bd8550")));
    }

    private static void DrawOldDoor(Stage stage, float x, float width, SKColor color, bool opensLeft)
    {
        // The 94 equals the height of the counter's body, .94. Each side gives up .6, so a dark
        // gap of 1.2 parts two doors.
        stage.Fill(Box(x + .6f, -94, width - 1.2f, 94), Ink.Down(-94, 0, color.Tone(.04f), color.Tone(-.2f)));
        foreach (var (y, height) in new[] { (-87f, 30f), (-51f, 42f) })
        {
            stage.Fill(Box(x + 7, y, width - 14, height), color.Tone(-.3f));
            stage.Fill(Box(x + 8.6f, y + 1.6f, width - 16, height - 1.8f), Ink.Down(y, y + height, color.Tone(-.12f), color.Tone(.1f)));
        }

        // The knob sits at -53, on the rail between the upper panel, which ends at -57, and the
        // lower one, which starts at -51. Neighbours have it on opposite sides.
        stage.Fill(Oval(x + (opensLeft ? width - 3.6f : 3.6f), -53, 1.9f, 1.9f), "#e0b45a");
    }

    private static void DrawTable(Stage stage, Settings settings)
    {
        float x = settings.Number("x"), z = settings.Number("z"), radius = settings.Number("r", .46f) * 100;
        SKColor color = settings.Color("c", "#cf9a62");
        stage.Floor(.002f, () => stage.Over(Oval(x * 100 + 6, z * 100, radius * 1.7f, radius * 1.3f), Things.Shade, 8));
        stage.Stand(x, 0, z, () =>
        {
            stage.Fill(Svg("M-4 0 L-3 -70 L3 -70 L4 0 Z"), Ink.Across(-4, 4, Colors.Of("#6a4a38").Tone(.2f), Colors.Of("#4a3430")));
            stage.Fill(Svg("M-26 2 C-18 -6 18 -6 26 2 L26 4 L-26 4 Z"), "#4a3430");
        });
        // Two discs make the thick top: the darker one at .70, where the leg ends, shows as the
        // edge below the one at .74.
        stage.Lie(x, .70f, z, () => stage.Fill(Oval(0, 0, radius, radius), color.Tone(-.3f)));
        stage.Glossy(.2f, () => stage.Lie(x, .74f, z, () =>
        {
            stage.Fill(Oval(0, 0, radius, radius), color);
            stage.Over(Oval(0, 0, radius * .9f, radius * .9f), color.Tone(.2f).Faded(.6f));
        }));
    }

    /// <summary>A table with drawers on one side, or on legs alone.</summary>
    private static void DrawDesk(Stage stage, Settings settings)
    {
        float left = settings.Number("x"), right = settings.Number("to"), near = settings.Number("z"), far = settings.Number("till"),
            high = settings.Number("h", .77f);
        SKColor color = settings.Color("c", "#a5744a");
        stage.Floor(.002f, () => stage.Over(Box(left * 100 - 14, near * 100 - 10, (right - left) * 100 + 40, (far - near) * 100 + 20, 12), Things.Shade, 8));
        if (settings.Has("legs"))
        {
            // Far legs go first so that the near ones can cover them.
            foreach (float z in new[] { far - .12f, near + .05f })
            {
                stage.Block(new(left + .05f, left + .13f, 0, high - .05f, z, z + .08f), color.Tone(-.16f));
                stage.Block(new(right - .13f, right - .05f, 0, high - .05f, z, z + .08f), color.Tone(-.16f));
            }
        }
        else
        {
            // Without legs, a chest of drawers .4 wide carries the left end, and a single near leg
            // the right one.
            stage.Block(new(left + .05f, left + .45f, 0, high - .05f, near + .05f, far), color.Tone(-.1f), front: () =>
            {
                for (int i = 0; i < 3; i++)
                {
                    stage.Fill(Box(4, -68 + i * 22, 32, 19, 1), color.Tone(.08f));
                    stage.Fill(Oval(20, -58 + i * 22, 2.2f, 2.2f), "#d8a847");
                }
            });
            stage.Block(new(right - .13f, right - .05f, 0, high - .05f, near + .05f, near + .13f), color.Tone(-.1f));
        }

        stage.Glossy(.2f, () => stage.Block(new(left, right, high - .05f, high, near, far), color, top: () =>
        {
            // The runner covers the middle 36 of 100 parts: on a desk 2 wide it goes from 64 to
            // 136, over the full depth.
            if (settings.Has("cloth"))
                stage.Fill(Box((right - left) * 32, 0, (right - left) * 36, (far - near) * 100), settings.Color("cloth", "#efe0c2"));
        }));
    }

    private static void DrawChair(Stage stage, Settings settings)
    {
        float x = settings.Number("x"), z = settings.Number("z");
        SKColor color = settings.Color("c", "#86a396");
        stage.Floor(.006f, () => stage.Over(Oval(x * 100 + 8, z * 100 + 4, 32, 26), Things.Shade, 5));
        // The pairs list the far legs before the near ones, in the order they are drawn.
        foreach (var (right, away) in new[] { (-.18f, .18f), (.18f, .18f), (-.18f, -.18f), (.18f, -.18f) })
            stage.Block(new(x + right - .018f, x + right + .018f, 0, .45f, z + away - .018f, z + away + .018f), color.Tone(-.15f));
        stage.Block(new(x - .18f, x + .18f, .2f, .225f, z - .19f, z - .17f), color.Tone(-.2f));
        stage.Block(new(x - .22f, x + .22f, .43f, .465f, z - .21f, z + .21f), color.Tone(.05f),
            top: () => stage.Fill(Box(4, 5, 36, 33, 5), Ink.Across(4, 40, Colors.Of("#dcb56c").Tone(.1f), Colors.Of("#c99a52"))));
        // The backrest stands on the near edge of the seat, so the chair is seen from behind, and
        // it is drawn last to cover the seat.
        stage.Stand(x, .45f, z - .19f, () =>
        {
            Ink slat = Ink.Across(-20, 20, color.Tone(.2f), color.Tone(.06f), color.Tone(-.12f));
            stage.Fill(Svg("M-17 -24 C-8 -28 8 -28 17 -24 L17 -17 C8 -21 8 -21 -17 -17 Z"), slat);
            stage.Fill(Svg("M-20.5 2 C-19 -16 -19 -30 -21 -50 L-16.5 -50 C-15 -30 -15.5 -16 -16.5 2 Z M20.5 2 C19 -16 19 -30 21 -50 L16.5 -50 C15 -30 15.5 -16 16.5 2 Z"), slat);
            stage.Fill(Svg("M-22 -42 C-10 -48 10 -48 22 -42 C23 -48 22 -53 20 -55 C9 -60 -9 -60 -20 -55 C-22 -53 -23 -48 -22 -42 Z"), slat);
            stage.Over(Svg("M-20 -54 C-9 -59 9 -59 20 -54 L20 -53 C9 -57.5 -9 -57.5 -20 -53 Z"), Colors.Of("#fff6dc").Faded(.5f));
        });
    }

    /// <summary>A bed with its head against the back wall; a second one may stand on posts above it.</summary>
    private static void DrawBed(Stage stage, Settings settings)
    {
        float left = settings.Number("x"), right = left + settings.Number("w", .95f), far = settings.Number("till", stage.Room.Back - .02f),
            near = far - settings.Number("long", 2);
        SKColor wood = settings.Color("c", "#9a6a48"), blanket = settings.Color("blanket", "#7f9a8c");
        stage.Floor(.002f, () => stage.Over(Box(left * 100 - 8, near * 100 - 14, (right - left) * 100 + 26, (far - near) * 100 + 14, 12), Things.Shade, 8));
        // A bunk repeats headboard and mattress 1.15 higher; a plain bed has the floor level
        // alone.
        foreach (float level in settings.Has("bunk") ? new[] { 0, 1.15f } : [0])
        {
            stage.Stand(left, level, far, () => stage.Fill(Box(0, -95, (right - left) * 100, 95, 3), wood.Tone(-.05f)));
            DrawMattress(stage, left, right, level, near, far, wood, blanket);
        }

        if (!settings.Has("bunk"))
            return;
        // Posts are set at the foot end alone. They reach 1.95, above the upper mattress, whose
        // top is at 1.15 + .52 = 1.67.
        stage.Block(new(left - .02f, left + .05f, 0, 1.95f, near, near + .07f), wood);
        stage.Block(new(right - .05f, right + .02f, 0, 1.95f, near, near + .07f), wood);
    }

    private static void DrawMattress(Stage stage, float left, float right, float level, float near, float far, SKColor wood, SKColor blanket)
    {
        float width = (right - left) * 100, depth = (far - near) * 100;
        stage.Block(new(left, right, level + .18f, level + .36f, near, far), wood);
        stage.Block(new(left + .03f, right - .03f, level + .36f, level + .52f, near + .03f, far), Colors.Of("#efe2c8"), top: () =>
        {
            // The mattress is 6 narrower than the frame, so a blanket from -1 to width - 5 hangs
            // over by 1 on either side. Depth counts from the foot, which leaves the last 28 of
            // 100 parts for the pillow.
            stage.Fill(Box(-1, 0, width - 4, depth * .72f, 4), blanket);
            for (int i = 1; i < 5; i++)
                stage.Over(Box(i * width / 5 - 4, 0, 3, depth * .72f), blanket.Tone(i % 2 == 0 ? .4f : -.3f).Faded(.6f));
            // The folded edge spans .66 to .76 of the depth and so hides where blanket and stripes
            // end at .72; it must follow them.
            stage.Fill(Box(-1, depth * .66f, width - 4, depth * .1f, 4), blanket.Tone(.45f));
            stage.Fill(Box(width * .12f, depth * .8f, width * .7f, depth * .16f, 12), "#fbf3e2");
        }, front: () => stage.Fill(Svg($"M-1 -16 L{width - 5} -16 L{width - 6} 6 C{width * .7f} 12 {width * .3f} 2 1 8 Z"),
            Ink.Down(-16, 8, blanket.Tone(-.04f), blanket.Tone(-.26f))));
    }
}

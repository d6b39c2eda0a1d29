/*
 * Builds a room from named props, with arguments in metres and the drawing inside a surface in
 * hundredths of a metre, where negative y is up on upright ones. Props reads a prop's words, fills
 * in defaults and calls a method that opens a surface (Stand, Side, Floor, Flat or Block) and
 * paints in it. Within a prop, later paint covers earlier, so far parts come first. Gloss and
 * Lamps are state on the stage: Gloss is set back to 0 after use, while lamps are left there to
 * light the scene. SunGate paints nothing; it returns a function that tells how much sun reaches a
 * point through the windows Walls draws.
 */
using static Solvira.Studio.Places.Shape;

namespace Solvira.Studio.Places;

/// Props for rooms. Metres; x to the right, y up, z away from the viewer. Back wall at z = 6, sunny windows on the left.
public static class Room
{
    /// <summary>
    /// These move the surfaces, but Walls, Ceiling and Boards paint fixed widths on them: the back
    /// wall's -200 to 270 just covers Left to Right. Widen the room and those numbers must follow.
    /// </summary>
    private const float Back = 6, Left = -1.95f, Right = 2.6f, Top = 3.75f;
    /// <summary>
    /// From and To are depths along z, Low is the sill height. Walls draws the openings from this
    /// table and SunGate casts their light, so the two agree. The height of the arch is not here:
    /// Walls uses 324 and SunGate 3.2, to be changed together.
    /// </summary>
    private static readonly (float From, float To, float Low)[] SunWindows = [(1.2f, 2.3f, .08f), (3.0f, 4.1f, .08f),
        (4.75f, 5.75f, .92f)];      // two glazed doors and a window
    private static SKColor Dim => "#2a1830".A(.4f);

    /// <summary>
    /// Units change hands in these lambdas: Rug gets its place and radius already multiplied by
    /// 100, while Table gets x and z in metres and just the radius multiplied.
    /// </summary>
    public static readonly Dictionary<string, Action<Stage, Words>> Props = new()
    {
        ["shell"] = (s, a) =>
        {
            Walls(s, a.Col("wall", "#dcc7a0"), a.Col("panel", "#64877e"));
            Ceiling(s, a.Col("beam", "#8f6645"));
            Boards(s, a.Col("floor", "#b58253"));
        },
        ["broken"] = (s, a) => Broken(s, a.N("x"), a.N("y"), a.N("w", .6f), a.N("h", .5f), (int)a.N("seed", 1)),
        ["window"] = (s, a) => Window(s, a.N("x"), a.N("y"), a.N("w", 2), a.N("h", 2.4f)),
        ["boarded"] = (s, a) => Boarded(s, a.N("x"), a.N("y")),
        ["photos"] = (s, a) => Photos(s, a.N("x"), a.N("y")),
        ["undercoat"] = (s, a) => s.Stand(a.N("x"), 0, Back - .005f, () =>
        {
            // The surface lies 5 mm before the back wall, so the patch covers the wall's panel. It
            // runs from -95 to -11 and stops where the skirting of Walls begins.
            s.Fill(Box(0, -95, 18.8f, 84), "#b7ad98");
            s.Fill(Svg("M0 -95 L19 -95 L19 -72 C16 -66 15 -76 12 -70 C9 -60 7 -72 5 -66 C3 -58 1 -66 0 -62 Z"), "#6d9188");
        }),
        ["paintpot"] = (s, a) => Thing(s, a.N("x"), 0, a.N("z"), .34f, () =>
        {
            s.Pot(26, 28, 50, Mat.Metal("#b9b4a8"), Hue.Of("#6d9188"));
            s.Fill(Svg("M-28 -50 C-20 -42 -14 -46 -12 -30 C-10 -24 -6 -30 -5 -44 L10 -43 C12 -30 17 -34 18 -45 L28 -50 C14 -42 -14 -42 -28 -50 Z"), "#7fa195");
            s.Line(8, -50, 26, -86, "#c98f55", 6, true);
        }),
        ["rug"] = (s, a) => Rug(s, a.N("x") * 100, a.N("z") * 100, a.N("r", 1) * 100),
        ["shelf"] = (s, a) => Shelf(s, a.N("x"), a.N("to"), a.N("y"), a.N("full", 1), a.S("of", "mixed")),
        ["bookcase"] = (s, a) => Bookcase(s, a.N("x"), a.N("to"), a.N("h", 2.6f), a.Col("c", "#8f6240")),
        ["bench"] = (s, a) => Bench(s, a.N("x"), a.N("to")),
        ["cushion"] = (s, a) => Cushion(s, a.N("x"), a.N("y", .46f), a.N("z", 5.8f), a.Col("c", "honey"), a.N("tilt")),
        ["cat"] = (s, a) => Cat(s, a.N("x"), a.N("y", .46f), a.N("z", 5.68f)),
        ["counter"] = (s, a) => Counter(s, a.N("x"), a.N("to"), a.N("z"), a.N("till")),
        ["machine"] = (s, a) => Machine(s, a.N("x"), a.N("y", 1), a.N("z")),
        ["table"] = (s, a) => Table(s, a.N("x"), a.N("z"), a.N("r", .46f) * 100),
        ["desk"] = (s, a) => Desk(s, a.N("x"), a.N("to"), a.N("z"), a.N("till"), a.Col("c", "#a5744a")),
        ["chair"] = (s, a) => Chair(s, a.N("x"), a.N("z"), a.Col("c", "#86a396")),
        ["ladder"] = (s, a) => s.Stand(a.N("x"), 0, a.N("z"), () =>
        {
            var c = "#c08a55";
            // Both rails lean 34 to the right over a height of 262. The rungs below follow with
            // 3.6 per step of 29, nearly the same slope, and narrow a little as they rise.
            foreach (var d in new[] { -20f, 20f })
                s.Fill(Poly(d - 2, 0, d + 2, 0, d * .8f + 34, -262, d * .8f + 30, -262), Ink.Across(d, d + 34, c.Tone(.1f), c.Tone(-.2f)));
            for (int i = 1; i < 9; i++)
                s.Fill(Box(-19 + i * 3.6f, -i * 29, 38 - i * .8f, 4), c.Tone(.15f));
        }),
        ["plant"] = (s, a) => Thing(s, a.N("x"), a.N("y"), a.N("z"), a.N("s", .4f), () =>
            s.Plant(a.S("pot", "#c8674a"), a.S("leaf", "#6f9a55"), 62, (int)a.N("leaves", 13), (int)a.N("seed", 3))),
        ["hanging"] = (s, a) => Hanging(s, a.N("x"), a.N("y"), a.N("z")),
        ["bottle"] = (s, a) => Thing(s, a.N("x"), a.N("y"), a.N("z"), a.N("s", .2f), () => s.Bottle(a.S("c", "#7ba79a"), "#e9dcc0")),
        ["flowers"] = (s, a) => Thing(s, a.N("x"), a.N("y"), a.N("z"), .3f, () => Flowers(s)),
        ["candle"] = (s, a) => Candle(s, a.N("x"), a.N("y"), a.N("z")),
        ["lamp"] = (s, a) => LampAt(s, a.N("x"), a.N("y", 2.62f), a.N("z"), a.Col("c", "#c8674a")),
        ["bulbs"] = (s, a) => Bulbs(s, a.N("y", 3.42f), a.N("z", 4.6f)),
        // anything from the item recipes, by its name
        ["thing"] = (s, a) =>
        {
            // An underscore in the word stands for a space in the item's name. The comparison
            // minds upper and lower case, and First throws when no item fits.
            var it = s.Items.First(i => i.Name.Replace(' ', '_') == a.S("is"));
            Thing(s, a.N("x"), a.N("y"), a.N("z"), a.N("s", .3f), () =>
            {
                // Recipe parts measure y upwards and the canvas downwards, hence the minus. They
                // are painted in list order, so later parts cover earlier ones.
                foreach (var p in it.Parts)
                    s.At(p.N("x", 0), -p.N("y", 0), p.N("s", 1), () => Parts.All[p.Shape](s, p), p.N("tilt", 0));
            });
        },
    };

    /// Something small standing on a surface, with its shadow.
    private static void Thing(Stage s, float x, float y, float z, float size, Action draw)
    {
        // The shadow lies 2 mm above the surface and is painted before the object. It grows with
        // size: at .3 it is an oval of 9.6 by 5.1, shifted 1.5 to the right.
        s.Flat(x, y + .002f, z, () => s.Over(Oval(5 * size, 0, 32 * size, 17 * size), Dim));
        // The draw action works in its own units with the foot at 0, 0; size shrinks it around
        // that point, so it stays standing on the surface.
        s.Stand(x, y, z, () => s.At(0, 0, size, draw));
    }

    // ---- the shell
    private static void Walls(Stage s, SKColor wall, SKColor panel)
    {
        // The last two colours are read below, so Air must hold at least two entries.
        var sky = s.Hour.Sky.Air;
        var bar = "#8a6a4a";
        s.Side(Left, () =>
        {
            s.Fill(Box(0, -Top * 100, 620, Top * 100), wall.Tone(-.03f));
            s.Fill(Box(0, -95, 620, 95), panel.Tone(-.06f));
            foreach (var (a, b, low) in SunWindows)
            {
                // On this wall the horizontal axis is depth. The first door, 1.2 to 2.3 with sill
                // .08, gives x 120, w 110, foot -8 and h 316; a higher sill shortens h, so the
                // arches end at one height, 324.
                float x = a * 100, w = (b - a) * 100, foot = low * -100, h = 324 + foot;
                // A larger, paler arch goes on first; the view painted over it leaves 8 pixels
                // showing as the reveal.
                s.Fill(Arch(x - 8, w + 16, h + 13, foot + 4), wall.Tone(.3f));
                s.Lit(1, () => s.In(Arch(x, w, h, foot), () =>
                {
                    // The boxes are 130 wide, more than the widest opening of 110, and the arch
                    // clips them. A window wider than 1.3 metres would need wider boxes.
                    s.Fill(Box(x, -330, 130, 330), Ink.Down(-330, -100, Hue.Mix(sky[^2], sky[^1], .6f), sky[^1]));
                    s.Fill(Box(x, -84, 130, 90), Ink.Down(-84, 0, Hue.Mix(Hue.Of("#b5c48a"), sky[^1], .4f),
                        Hue.Mix(Hue.Of("#a0b272"), sky[^1], .2f)));
                    // The window's start goes into the hash as 10, 27 or 42, so the bushes differ
                    // in height from window to window.
                    for (int i = 0; i < 4; i++)
                        s.Leaves(x + i * 36, -88, 30, 26 + 16 * Noise.Hash(i, (int)(a * 9), 1), Hue.Mix(Hue.Of("#a9bd84"), sky[^1], .45f),
                            i);
                }));
                for (int i = 1; i < 3; i++)
                    s.Fill(Box(x + w * .33f * i - 2, -320, 4, 320 + foot), bar);
                // Bars sit every 50 from 140 up. Low sills also get the two at 90 and 40; on the
                // third window those would fall below its sill at 92. SunGate repeats this lattice
                // in its shadows.
                for (int i = low < .5f ? -2 : 0; i < 4; i++)
                    s.Fill(Box(x, -140 - i * 50, w, 4), bar);
            }
        });

        s.Side(Right, () =>
        {
            s.Fill(Box(0, -Top * 100, 620, Top * 100), Ink.Across(100, 620, wall.Tone(-.08f), wall));
            s.Fill(Box(0, -98, 620, 98), panel.Tone(-.08f));
            s.Fill(Box(0, -102, 620, 6), panel.Tone(.2f));
            s.Fill(Box(250, -225, 110, 225, 2), "#8b6342");
            s.Fill(Box(258, -217, 94, 217), Ink.Across(258, 352, "#d9b27c".Tone(0), "#8b6342".Tone(-.2f)));
        });

        s.Stand(0, 0, Back, () =>
        {
            s.Fill(Box(-200, -Top * 100, 470, Top * 100), Ink.Down(-Top * 100, -90, wall.Tone(-.06f), wall.Tone(.06f)));
            s.Fill(Box(-200, -98, 470, 98), Ink.Down(-98, 0, panel.Tone(.04f), panel.Tone(-.22f)));
            // Each board joint is a dark groove with a thin light line just right of it, which
            // reads as a bevel. The grooves run down to -8, and the skirting painted later covers
            // their ends.
            for (int i = 0; i < 24; i++)
            {
                s.Fill(Box(-200 + i * 20, -94, 1.2f, 86), panel.Tone(-.42f));
                s.Over(Box(-198.6f + i * 20, -94, 1.6f, 86), "#ffffff".A(.14f));
            }

            s.Fill(Box(-200, -102, 470, 6), panel.Tone(.2f));
            s.Fill(Box(-200, -96.5f, 470, 1.6f), panel.Tone(-.42f));
            s.Fill(Box(-200, -11, 470, 11), panel.Tone(-.36f));
        });
    }

    private static void Ceiling(Stage s, SKColor beam)
    {
        // The ceiling's own axes are world x and z, so the boxes below give a place across the
        // room and a depth into it.
        s.On(new(0, Top, .01f), Vector3.UnitX, Vector3.UnitZ, () =>
        {
            s.Fill(Box(-210, 0, 490, 620), beam.Tone(.1f));
            // Boards are 17.6 wide on a step of 19; the ground painted first shows through as a
            // seam of 1.4.
            for (int i = 0; i < 26; i++)
                s.Fill(Box(-210 + i * 19, 0, 17.6f, 620), beam.Tone(.22f + (Noise.Hash(i, 3, 3) - .6f) * .3f));
        });

        // Counting down paints the farthest beam first, so nearer ones cover it. Beam 1 spans z
        // 1.25 to 1.47.
        for (int i = 5; i >= 1; i--)
            s.Block(Left, Right, Top - .24f, Top, i * 1.15f + .1f, i * 1.15f + .32f, beam, front: () =>
        {
            for (int k = 0; k < 26; k++)
            {
                // The front of a beam is 455 wide, Right less Left, and 24 high. The grain starts
                // inside that area, and each streak goes out and back along slightly different
                // curves to make a thin sliver.
                float x = 455 * Noise.Hash(k, i, 1), y = -22 + 20 * Noise.Hash(k, i, 2), l = 30 + 90 * Noise.Hash(k, i, 3);
                s.Over(Svg($"M{x} {y} q{l / 2} {1.6f * (Noise.Hash(k, i, 4) - .5f)} {l} 0 q{-l / 2} 1.2 {-l} 0 Z"),
                    (k % 3 == 0 ? "#c99a68" : "#4a3038").A(.4f));
            }

            s.Over(Box(0, -24, 455, 1.6f), "#e0b585".A(.5f));
        });
    }

    private static void Boards(Stage s, SKColor c)
    {
        // Gloss stays on the stage until changed, so it is raised for the floor alone and cleared
        // afterwards; without that, later props would shine too.
        s.Gloss = .34f;
        s.Floor(0, () =>
        {
            s.Fill(Box(-200, 0, 480, 600), c.Tone(-.35f));
            // The 32 rows of 15 fill the width of 480. Boards are 14.4 wide, so the dark ground
            // shows between them.
            for (int i = 0; i < 32; i++)
            {
                // A row may begin up to 60 before the room, which staggers the joints between
                // neighbouring rows.
                float z = -60 * Noise.Hash(i, 1, 1);
                for (int k = 0; z < 600; k++)
                {
                    float l = 90 + 130 * Noise.Hash(i, k, 2);
                    // The last board is cut at 600, and .8 is left off each length as the gap at
                    // its end.
                    s.Fill(Box(-200 + i * 15, z, 14.4f, Math.Min(l, 600 - z) - .8f), c.Tone((Noise.Hash(i, k, 5) - .5f) * .34f));
                    z += l;
                }
            }
        });

        s.Gloss = 0;
    }

    /// Brick showing where the plaster has come off; x, y is the lower left corner.
    private static void Broken(Stage s, float x0, float y0, float w, float h, int k) => s.Stand(x0, y0, Back - .002f, () =>
    {
        // The parameters themselves are turned from metres to pixels here, so this action must run
        // once per call; a second run would multiply again.
        w *= 100;
        h *= 100;
        var rim = new float[44];
        var hole = new float[44];
        for (int i = 0; i < 22; i++)
        {
            // 22 steps of .2856 make one full turn. Neighbours share the hash of i / 2, which
            // gives broad lobes, and the second hash roughens them; r stays between .62 and about
            // 1.36.
            float an = i * .2856f, r = .62f + .62f * Noise.Hash(i / 2, k, 7) * (.7f + .5f * Noise.Hash(i, k, 8));
            rim[2 * i] = w / 2 * (1 + r * MathF.Cos(an));
            rim[2 * i + 1] = h / 2 * (r * MathF.Sin(an) - 1);
            // The hole is the rim moved right and down, so a strip of pale plaster stays visible
            // along the upper left as the broken edge.
            hole[2 * i] = rim[2 * i] + 1.2f;
            hole[2 * i + 1] = rim[2 * i + 1] + 1.6f;
        }

        s.Fill(Poly(rim), "#f3e4c4");
        s.In(Poly(hole), () =>
        {
            s.Fill(Box(-30, -h - 30, w + 60, h + 60), "#a58468");
            // Odd rows shift by 9 to break the joints, which holds for negative r too. The grid
            // has a fixed size, ending about 140 right of the corner and 134 below the top; a
            // larger patch shows plain mortar beyond it.
            for (int r = -3; r < 15; r++)
                for (int c = -2; c < 7; c++)
                    s.Fill(Box(c * 19 + (r & 1) * 9, -h + r * 9, 17.5f, 7.6f, 1.6f),
                        "#c99c7a".Tone((Noise.Hash(r + 9, c + 9, k) - .5f) * .32f));
            // The stroke follows the rim but is clipped to the hole, so it darkens just the upper
            // left, like a shadow cast by the plaster.
            s.Stroke(Poly(rim), "#4a3040".A(.4f), 3.5f);
        });
    });

    /// A deep stone window in the back wall with the country behind it.
    private static void Window(Stage s, float x, float y, float w, float h)
    {
        // Grow widens both sides and raises the top while the foot stays on the sill. One outline
        // thus gives the stone surround (13), the opening (0) and the slightly tighter clips
        // behind it (-1).
        SKPath Hole(float grow) => Arch(x * 100 - grow, w * 100 + 2 * grow, h * 100 + grow, -y * 100, .82f);
        float x0 = x * 100, ww = w * 100;
        var bar = "#6d5844";
        s.Stand(0, 0, Back, () =>
        {
            s.Fill(Hole(13), Ink.Across(x0, x0 + ww, "#cdb48c".Tone(.05f), "#c2a67d".Tone(-.05f)));
            s.Fill(Hole(0), Ink.Across(x0, x0 + ww, "#f3e3bf".Tone(.1f), "#d9c39a".Tone(0), "#b59a78".Tone(0)));
        });

        // The depth comes from nested clips: the opening on the wall's face cuts what is seen of
        // the surfaces behind it. Resetting the matrix lets the inner Stand set up its own view,
        // while the clip already made stays in force until Restore.
        s.Stand(0, 0, Back, () => s.In(Hole(0), () =>
        {
            s.C.Save();
            s.C.ResetMatrix();
            s.Stand(0, 0, Back + .34f, () => s.In(Hole(-1), () =>
            {
                // The view outside is drawn with the matrix reset, so in the picture's own pixels
                // and not on the window's surface; the clips keep it inside the opening.
                s.C.Save();
                s.C.ResetMatrix();
                s.Lit(1, () => Outdoors.AbbeyView(s, s.Hour.Sky, s.Level));
                s.C.Restore();
            }));
            s.Stand(0, 0, Back + .28f, () => s.In(Hole(-1), () =>
            {
                // The bars stand 6 cm before the glass and are painted after the view. t is half a
                // width, so the middle upright is 6.4 thick and its neighbours 3.6.
                for (int i = 1; i < 4; i++)
                {
                    float b = x0 + ww * i / 4, t = i == 2 ? 3.2f : 1.8f;
                    s.Fill(Box(b - t, -400, 2 * t, 320), Ink.Across(b - 3, b + 3, bar.Tone(.3f), bar.Tone(-.2f)));
                }

                foreach (var k in new[] { .30f, .62f })
                {
                    // Heights are parts of the opening: with y = 1 and h = 2.4, the lower bar lies
                    // at -172.
                    float b = -(y + h * k) * 100;
                    s.Fill(Box(x0, b, ww, 4.4f), Ink.Down(b, b + 4, bar.Tone(.3f), bar.Tone(-.15f)));
                }

                s.Stroke(Hole(-2), bar, 6, true);
            }));
            s.C.Restore();
        }));
        // The sill comes last to cover the foot of the surround; it juts out 16 cm before the wall
        // and 12 cm past either side.
        s.Block(x - .12f, x + w + .12f, y - .07f, y, Back - .16f, Back, Hue.Of("#d2b184"));
    }

    private static void Boarded(Stage s, float x, float y) => s.Stand(x, y, Back - .02f, () =>
    {
        // Two planks, one 30 higher, tilted opposite ways so that they do not look parallel.
        foreach (var (dy, tilt) in new[] { (-30f, -5f), (0f, 3f) })
            s.At(0, dy, 1, () =>
        {
            s.Fill(Box(-112, 0, 226, 21, 1), Ink.Down(0, 21, "#b48a5c".Tone(.1f), "#8f6a48".Tone(0)));
            s.Over(Box(-90, 8, 150, 1.4f), "#5a3a30".A(.4f));
            foreach (var n in new[] { -104f, 106f })
                s.Fill(Oval(n, 10, 2, 2), "#4a4048");
        }, tilt);
    });

    /// Photographs and notes of those still looked for.
    private static void Photos(Stage s, float x, float y) => s.Stand(x, y, Back - .01f, () =>
    {
        s.Stroke(Svg("M-6 -2 Q40 12 88 0"), "#8a6a4a", .9f);
        // The sine lets the pictures follow the sag of the string: about 2 down at the first, 6.4
        // at the third, and up again towards the end.
        for (int i = 0; i < 6; i++)
            s.At(i * 15.5f, 6.5f * MathF.Sin((i + .6f) / 6 * 3.14f), 1, () =>
        {
            float h = 13 + 5 * Noise.Hash(i, 3, 3);
            // Pictures 1 and 4 are notes. The others, 0, 2, 3 and 5, pick colours 0, 1, 1 and 2
            // through i / 2, so six pictures stay inside the list of three.
            bool note = i % 3 == 1;
            s.Over(Box(-4.4f, 1.4f, 11, h + 1), "#3a2a3a".A(.25f));
            s.Fill(Box(-5.5f, 0, 11, h), note ? "#e6c77e" : "#f6ecd6");
            if (note)
                for (int k = 0; k < 3; k++)
                    s.Fill(Box(-3.6f, 3 + k * 3, 7, .8f), "#8a6a4a");
            else
                s.Fill(Box(-4.2f, 1.4f, 8.4f, h - 5), new[] { "#9fb3ae", "#b99a86", "#8c93a0" }[i / 2]);
            s.Fill(Box(-.8f, -1.6f, 1.6f, 3.6f), "#c8674a");
        }, (Noise.Hash(i, 8, 8) - .5f) * 14);
    });

    private static void Rug(Stage s, float x, float z, float r) => s.Floor(.004f, () =>
    {
        string[] rings = ["#b9715a", "#d9c09a", "#cdb18c", "#d6bb96", "#c9ab88", "#d4b893", "#8fa08c", "#cfb28e", "#d8be9a", "#ccae8a"];
        s.Over(Oval(x, z, r * 1.06f, r * .84f), "#2a1830".A(.35f), 6);
        for (int i = 0; i < rings.Length; i++)
        {
            // Rings shrink inwards: 1, .93, .796 and so on to .082 of the radius for the tenth. An
            // eleventh would come out negative, so a longer list needs a smaller step.
            float q = r * (1 - i * (i < 2 ? .07f : .102f));
            s.Fill(Oval(x, z, q, q * .8f), rings[i]);
        }

        // 84 stitches of .0748 radians close the circle. They lie at .966 of the radius, midway in
        // the outer ring, and .773 is that times the .8 flattening.
        for (int i = 0; i < 84; i++)
        {
            float a = i * .0748f;
            s.Over(Oval(x + r * .966f * MathF.Cos(a), z + r * .773f * MathF.Sin(a), 1.2f, 3), "#8f4f42".A(.5f));
        }
    });

    // ---- furniture
    private static void Shelf(Stage s, float x0, float x1, float y, float full, string of)
    {
        // The height sets the first item, so shelves at different heights do not start alike.
        int k = (int)(y * 20);
        s.Stand(0, 0, Back - .01f, () => s.Over(Box(x0 * 100, -y * 100, (x1 - x0) * 100, 14),
            Ink.Down(-y * 100, -y * 100 + 14, "#3a2a3a".A(.4f), "#3a2a3a".A(0))));
        s.Block(x0, x1, y - .035f, y, Back - .24f, Back, Hue.Of("#a8713f"));
        for (float x = x0 + .08f; x < x1 - .12f;)
        {
            // Steps of 2 through nine places visit all nine kinds before one repeats: k = 0, 1, 2
            // gives kinds 0, 6, 1. The list's order decides what stands side by side.
            int kind = of == "books" ? 5 : new[] { 0, 5, 6, 3, 1, 8, 7, 2, 4 }[k++ * 2 % 9];
            // Widths in metres, indexed by the kinds Good draws; a new kind needs an entry here as
            // well.
            float w = new[] { .17f, .19f, .18f, .12f, .2f, .24f, .21f, .25f, .18f }[kind];
            // With books the expression above never reaches its k++, so k is advanced here;
            // otherwise every stack would share one seed.
            if (of == "books")
                k++;
            // full is the share of places filled. An empty place still takes its width, so gaps
            // show and the rest does not slide together.
            if (Noise.Hash(k, (int)(y * 10), 4) < full)
                s.Stand(x, y, Back - .12f, () => s.At(0, 0, .27f, () => Good(s, kind, k)));
            x += w + .015f;
        }
    }

    private static void Good(Stage s, int kind, int seed)
    {
        // Kinds 0 to 8 match the order and widths in Shelf, which draws them at a scale of .27.
        // Where a kind is a stack, the second piece is raised and painted after the first.
        switch (kind)
        {
            case 0:
                s.Jar("#8a5a38", "#a9784c", 26, 82);
                break;
            case 1:
                s.Jar("#d9a650", "#a9784c", 30, 62, .6f);
                break;
            case 2:
                s.Mug(Mat.Ceramic("#efe4cc"), w: 22, h: 36);
                s.At(0, -30, 1, () => s.Mug(Mat.Ceramic("#c8674a"), w: 21, h: 34));
                break;
            case 3:
                s.Bottle("#5d8a78", "#efe4cc");
                break;
            case 4:
                s.Plant("#e9dcc0", "#7d9e58", 54, 11, seed);
                break;
            case 5:
                s.Books(5, seed, 74);
                break;
            case 6:
                s.Pot(20, 34, 24, Mat.Ceramic("#86a396"), Hue.Of("#5d7a70"));
                s.At(0, -9, 1, () => s.Pot(20, 34, 24, Mat.Ceramic("#efe4cc"), Hue.Of("#c9b896")));
                break;
            case 7: // radio
                s.Fill(Box(-38, -52, 76, 52, 9), Ink.Down(-52, 0, "#d9a650".Tone(.15f), "#d9a650".Tone(-.2f)));
                s.Fill(Box(-31, -45, 36, 38, 4), "#6a4a38");
                for (int i = 0; i < 5; i++)
                    s.Fill(Box(-28, -42 + i * 7, 30, 3), "#e9d3a0");
                s.Fill(Oval(21, -34, 9, 9), "#efe4cc");
                s.Fill(Oval(21, -13, 5, 5), "#6a4a38");
                s.Line(28, -52, 44, -92, "#8a8580", 2, true);
                break;
            default:
                s.Jar("#b5563f", "#d9c49a", 28, 74, .8f);
                break;
        }
    }

    private static void Bookcase(Stage s, float x0, float x1, float h, SKColor c)
    {
        s.Block(x0, x1, 0, h, Back - .32f, Back, c.Tone(-.3f));
        float w = (x1 - x0) * 100;
        // The front lies 2 mm before the block's face so that it covers it.
        s.Stand(x0, 0, Back - .322f, () =>
        {
            s.Fill(Box(0, -h * 100, w, h * 100), c.Tone(-.1f));
            // Rows are at least .38 apart and share the height evenly: h = 2.6 gives 6 rows of 41.
            // Below .38 there are none and just the frame is drawn.
            int rows = (int)(h / .38f);
            float rh = (h * 100 - 14) / rows;
            for (int r = 0; r < rows; r++)
            {
                // y is the shelf board, counted from the bottom row up. x lives outside the inner
                // action and is moved on by it as the row fills.
                float y = -8 - r * rh, x = 7;
                var bay = Box(5, y - rh + 5, w - 10, rh - 5);
                s.Fill(bay, c.Tone(-.62f));
                s.In(bay, () =>
                {
                    // Filling goes on until x passes the right edge; the clip cuts off what sticks
                    // out of the last item.
                    for (int i = 0; x < w - 10; i++)
                    {
                        int n = 3 + (int)(4 * Noise.Hash(i, r, 3));
                        // About one place in eight holds a jar, 17 wide. The rest hold 3 to 6
                        // books, and x moves 6.3 per book, so the next item starts where the stack
                        // ends.
                        if (Noise.Hash(i, r, (int)(x0 * 9)) < .12f)
                        {
                            s.At(x + 8, y, .2f, () => s.Jar("#d9a650", "#a9784c", 26, 90));
                            x += 17;
                        }
                        else
                        {
                            s.At(x, y, .42f, () => s.Books(n, i * 7 + r, 66));
                            x += n * 6.3f;
                        }
                    }
                });

                s.Fill(Box(w - 5, y - rh, 5, rh + 4), c);
                // Painted after the books, so the shade of the board above falls on them as well.
                s.Over(Box(5, y - rh + 5, w - 10, 6), Ink.Down(y - rh + 5, y - rh + 11, "#1a1020".A(.5f), "#1a1020".A(0)));
            }

            s.Fill(Box(-3, -h * 100 - 5, w + 6, 8, 1), c.Tone(.2f));
        });
    }

    private static void Bench(Stage s, float x0, float x1)
    {
        s.Block(x0, x1, .40f, .46f, 5.45f, 6, Hue.Of("#b98250"));
        float w = (x1 - x0) * 100 - 8;
        // Panels are 50 wide or a little more: a bench of 2.4 metres gives w = 232, so 4 panels of
        // 58. Under .58 metres n is 0 and the front stays plain.
        int n = (int)(w / 50);
        s.Block(x0 + .04f, x1 - .04f, 0, .40f, 5.5f, 6, Hue.Of("#8f6240"), front: () =>
        {
            for (int i = 0; i < n; i++)
            {
                float d = w / n, x = i * d + 3;
                s.Fill(Box(x, -36, d - 6, 31, 1.5f), "#6f4a34");
                s.Fill(Box(x + 1.5f, -34.5f, d - 8, 29.5f, 1.5f), Ink.Down(-35, -5, "#a06f48".Tone(0), "#b07d54".Tone(0)));
                s.Fill(Oval(x + d / 2 - 3, -30, 3, 1.3f), "#4a3430");
            }
        });
    }

    private static void Cushion(Stage s, float x, float y, float z, SKColor c, float tilt) => s.Stand(x, y, z, () => s.At(0, -17, 1, () =>
    {
        // The outline reaches 17 below its middle, and the shift of -17 around it sets that lowest
        // point on the seat.
        var q = Blob(-19, -15, 0, -17, 19, -15, 21, 0, 19, 16, 0, 17, -19, 16, -21, 0);
        s.Fill(q, Ink.Line(-20, -16, 20, 16, c.Tone(.2f), c, c.Tone(-.25f)));
        s.In(q, () => { for (int i = -2; i < 3; i++) s.Over(Box(i * 8 - 1, -20, 2, 40), c.Tone(.45f).A(.5f)); });
    }, tilt));
    private static void Cat(Stage s, float x, float y, float z) => s.Stand(x, y, z, () => s.At(0, 0, .62f, () =>
    {   // asleep, as always
        var c = "#cd7a3c";
        s.Over(Oval(0, 0, 36, 4), Dim, 2);
        var body = Blob(-34, -8, -28, -22, -6, -28, 20, -25, 34, -12, 32, -1, 0, 0, -30, 0);
        s.Fill(body, Ink.Line(-20, -28, 20, 0, c.Tone(.12f), c.Tone(-.3f)));
        // The stripes are clipped to the body. Ears, head and tail follow after, so no stripe
        // crosses them.
        s.In(body, () =>
        {
            for (int i = 0; i < 4; i++)
                s.Over(Svg($"M{-2 + i * 9} -30 C{2 + i * 9} -22 {1 + i * 9} -18 {-1 + i * 9} -13 C{-3 + i * 9} -18 {-3 + i * 9} -24 {-2 + i * 9} -30 Z"), c.Tone(-.35f).A(.55f));
        });

        s.Fill(Poly(-36, -20, -34, -31, -27, -23), c.Tone(-.1f));
        s.Fill(Poly(-22, -23, -15, -31, -14, -20), c.Tone(-.14f));
        s.Fill(Oval(-25, -14, 13, 10.5f), c.Tone(.04f));
        s.Fill(Oval(-27, -9, 6, 4.5f), "#f0dcc0");
        s.Stroke(Svg("M30 -4 C12 4 -4 4 -16 -3"), c.Tone(-.16f), 7, true);
        s.Stroke(Svg("M-32 -14 q2.5 2 5 0 M-23 -14 q2.5 2 5 0"), "#5a3524", 1.3f);
    }));
    /// The counter is built from rescued doors.
    private static void Counter(Stage s, float x0, float x1, float z0, float z1)
    {
        string[] doors = ["#5f8a82", "#d3b27a", "#b9715a", "#8fa38f", "#e0cfa8"];
        const float h = 1;
        // The body is set back 5 cm under the top in x and z. The width d below must leave out the
        // same .05, or the five doors would not fill the side.
        s.Block(x0 + .05f, x1, 0, h - .06f, z0 + .05f, z1, Hue.Of("#4f7570"), side: () =>
        {
            float d = (z1 - z0 - .05f) * 100, w = d / 5;
            for (int i = 0; i < 5; i++)
            {
                float a = i * w;
                var c = doors[i];
                s.Fill(Box(a + .6f, -94, w - 1.2f, 94), Ink.Down(-94, 0, c.Tone(.04f), c.Tone(-.2f)));
                foreach (var (y, hh) in new[] { (-87f, 30f), (-51f, 42f) })
                {
                    // A dark rectangle with a smaller, lighter one over it leaves a thin line that
                    // makes the panel look sunk.
                    s.Fill(Box(a + 7, y, w - 14, hh), c.Tone(-.3f));
                    s.Fill(Box(a + 8.6f, y + 1.6f, w - 16, hh - 1.8f), Ink.Down(y, y + hh, c.Tone(-.12f), c.Tone(.1f)));
                }

                // Knobs alternate between right and left, so doors 0 and 1 have theirs beside the
                // shared joint, like a pair.
                s.Fill(Oval(a + (i % 2 == 0 ? w - 3.6f : 3.6f), -53, 1.9f, 1.9f), "#e0b45a");
            }

            s.Fill(Box(0, -6, d, 6), "#4a3a38");
        });

        s.Gloss = .25f;
        s.Block(x0, x1, h - .06f, h, z0, z1, Hue.Of("#bd8550"));
        s.Gloss = 0;
    }

    private static void Machine(Stage s, float x, float y, float z)
    {
        // The default y of 1 in Props is the height of the counter's top, so a machine given just
        // x and z stands on the counter.
        s.Block(x, x + .48f, y, y + .42f, z, z + .47f, Hue.Of("#c7c2b4"), front: () =>
        {
            s.Fill(Box(3, -39, 42, 12, 2), "#8f3f33");
            s.Fill(Box(4, -24, 40, 20, 2), "#4a4444");
            foreach (var k in new[] { 12f, 36f })
            {
                s.Fill(Oval(k, -33, 2.6f, 2.6f), "#fff3cf");
                s.Fill(Box(k - 3, -24, 6, 6), "#d9d4c6");
            }
        });

        // The mugs stand on the block's upper face at y + .42; the last is .40 from the left,
        // still inside the width of .48.
        for (int i = 0; i < 4; i++)
            s.Stand(x + .07f + i * .11f, y + .42f, z + .25f, () =>
                s.At(0, 0, .14f, () => s.Mug(Mat.Ceramic(i % 2 == 0 ? "#efe4cc" : "#d9a650"))));
    }

    private static void Table(Stage s, float x, float z, float r)
    {
        s.Floor(.002f, () => s.Over(Oval(x * 100 + 6, z * 100, r * 1.7f, r * 1.3f), Dim, 8));
        s.Stand(x, 0, z, () =>
        {
            s.Fill(Svg("M-4 0 L-3 -70 L3 -70 L4 0 Z"), Ink.Across(-4, 4, "#6a4a38".Tone(.2f), "#4a3430".Tone(0)));
            s.Fill(Svg("M-26 2 C-18 -6 18 -6 26 2 L26 4 L-26 4 Z"), "#4a3430");
        });

        // The thickness comes from two discs: a dark one at .70 and the light top at .74, painted
        // later, so a rim of the dark one shows below it.
        s.Flat(x, .70f, z, () => s.Fill(Oval(0, 0, r, r), "#8a5a38"));
        s.Gloss = .2f;
        s.Flat(x, .74f, z, () => { s.Fill(Oval(0, 0, r, r), "#cf9a62"); s.Over(Oval(0, 0, r * .9f, r * .9f), "#e0b27c".A(.6f)); });
        s.Gloss = 0;
    }

    private static void Desk(Stage s, float x0, float x1, float z0, float z1, SKColor c)
    {
        // The shadow reaches 14 past the left end and 26 past the right, as if the light came from
        // the left.
        s.Floor(.002f, () => s.Over(Box(x0 * 100 - 14, z0 * 100 - 10, (x1 - x0) * 100 + 40, (z1 - z0) * 100 + 20, 12), Dim, 8));
        // Drawers carry the left end, and a single leg stands at the front right. Both stop at
        // .72, where the top begins.
        s.Block(x0 + .05f, x0 + .45f, 0, .72f, z0 + .05f, z1, c.Tone(-.1f), front: () =>
        {
            for (int i = 0; i < 3; i++)
            {
                s.Fill(Box(4, -68 + i * 22, 32, 19, 1), c.Tone(.08f));
                s.Fill(Oval(20, -58 + i * 22, 2.2f, 2.2f), "#d8a847");
            }
        });

        s.Block(x1 - .13f, x1 - .05f, 0, .72f, z0 + .05f, z0 + .13f, c.Tone(-.1f));
        s.Gloss = .2f;
        s.Block(x0, x1, .72f, .77f, z0, z1, c);
        s.Gloss = 0;
    }

    private static void Chair(Stage s, float x, float z, SKColor c)
    {
        s.Floor(.006f, () => s.Over(Oval(x * 100 + 8, z * 100 + 4, 32, 26), Dim, 5));
        // The legs with the larger z come first, so the near pair is painted over the far pair.
        foreach (var (a, b) in new[] { (-.18f, .18f), (.18f, .18f), (-.18f, -.18f), (.18f, -.18f) })
            s.Block(x + a - .018f, x + a + .018f, 0, .45f, z + b - .018f, z + b + .018f, c.Tone(-.15f));
        s.Block(x - .18f, x + .18f, .2f, .225f, z - .19f, z - .17f, c.Tone(-.2f));
        s.Block(x - .22f, x + .22f, .43f, .465f, z - .21f, z + .21f, c.Tone(.05f), top: () =>
            s.Fill(Box(4, 5, 36, 33, 5), Ink.Across(4, 40, "#dcb56c".Tone(.1f), "#c99a52".Tone(0))));
        // The back stands at the edge nearest the viewer and is painted last, over the seat: the
        // chair is seen from behind.
        s.Stand(x, .45f, z - .19f, () =>
        {
            var slat = Ink.Across(-20, 20, c.Tone(.2f), c.Tone(.06f), c.Tone(-.12f));
            s.Fill(Svg("M-17 -24 C-8 -28 8 -28 17 -24 L17 -17 C8 -21 8 -21 -17 -17 Z"), slat);
            s.Fill(Svg("M-20.5 2 C-19 -16 -19 -30 -21 -50 L-16.5 -50 C-15 -30 -15.5 -16 -16.5 2 Z M20.5 2 C19 -16 19 -30 21 -50 L16.5 -50 C15 -30 15.5 -16 16.5 2 Z"), slat);
            s.Fill(Svg("M-22 -42 C-10 -48 10 -48 22 -42 C23 -48 22 -53 20 -55 C9 -60 -9 -60 -20 -55 C-22 -53 -23 -48 -22 -42 Z"), slat);
            s.Over(Svg("M-20 -54 C-9 -59 9 -59 20 -54 L20 -53 C9 -57.5 -9 -57.5 -20 -53 Z"), "#fff6dc".A(.5f));
        });
    }

    private static void Flowers(Stage s)
    {
        s.Pot(9, 14, 46, Mat.Ceramic("#efe4cc"), Hue.Of("#556b50"));
        foreach (var (a, l, c) in new[] { (-112f, 62f, "#d9a650"), (-92f, 76f, "#c8674a"), (-70f, 60f, "#f2e3c3") })
        {
            // Angles are in degrees, 57.3 to the radian, and -90 points up since y grows
            // downwards. The stem at -92 with length 76 ends near x = -3, y = -116.
            float x = MathF.Cos(a / 57.3f) * l, y = -40 + MathF.Sin(a / 57.3f) * l;
            s.Line(0, -44, x, y, "#6f8f50", 3, true);
            // i is used as radians, so the six petals stand 57 degrees apart, with a slightly
            // wider gap at the end of the ring.
            for (int i = 0; i < 6; i++)
                s.Fill(Oval(x + 8 * MathF.Cos(i), y + 8 * MathF.Sin(i), 6.5f, 6.5f), c);
            s.Fill(Oval(x, y, 5, 5), "#7a4a2a");
        }
    }

    private static void Hanging(Stage s, float x, float y, float z) => s.Stand(x, y, z, () =>
    {
        var rope = "#8a6a4a";
        // Two cords run from the pot's rim to a knot 60 above it, and one goes on up. The vines
        // are painted after the plant so that they hang down over the pot.
        s.Line(-13, 0, 0, -60, rope, 1, true);
        s.Line(13, 0, 0, -60, rope, 1, true);
        s.Line(0, -60, 0, -200, rope, 1, true);
        s.At(0, 16, .62f, () => s.Plant("#e6d3ac", "#6f9a55", 44, 15, 5));
        s.Vine("M-10 2 C-22 14 -16 36 -22 62", "#7da25c", 9, 5, 1);
        s.Vine("M4 4 C0 20 8 34 2 48", "#6f9a55", 9, 5, 2);
        s.Vine("M12 2 C24 12 18 40 26 80", "#87a860", 9, 5, 3);
    });

    // ---- what gives light brings its light along
    public static void Candle(Stage s, float x, float y, float z)
    {
        // The light is registered here from the same x, y and z as the drawing, 20 cm above the
        // foot, so a moved candle takes its light along.
        s.Lamps.Add(new(new(x, y + .2f, z), new(.95f, .46f, .16f), .7f));
        s.Stand(x, y, z, () =>
        {
            s.Lit(2, () =>
            {
                s.Over(Oval(0, -9, 7, 9), "#ffc873".A(.30f));
                s.Fill(Svg("M0 -14 C2.4 -10 2 -7 0 -7 C-2 -7 -2.4 -10 0 -14 Z"), "#ffe6a6");
            });

            s.Fill(Box(-2.6f, -7.5f, 5.2f, 7.5f, 1), "#f3e6cc");
            // The glass goes on last and half clear, so the flame and wax show through it.
            s.Over(Box(-4, -9, 8, 9, 2), "#e8f4ee".A(.35f));
        });
    }

    private static void LampAt(Stage s, float x, float y, float z, SKColor c)
    {
        s.Lamps.Add(new(new(x, y - .3f, z - .1f), new(.92f, .55f, .26f), 1.6f));
        s.Stand(x, y, z, () => s.At(0, 0, .36f, () =>
        {
            // Scaled by .36, the cord ends 1.19 metres above y: from the default of 2.62 it
            // reaches 3.81, just past the ceiling at 3.75.
            s.Line(0, -70, 0, -330, "#3a3034", 1.6f, true);
            s.Fill(Box(-6, -74, 12, 12, 3), "#c9a05a");
            s.Lit(2, () => s.Fill(Oval(0, -1, 13, 11), Ink.Glow(0, 0, 13, "#fffbe6".Tone(0), "#ffd98a".Tone(0))));
            s.Fill(Svg("M-44 -12 C-42 -44 -22 -62 -8 -64 L8 -64 C22 -62 42 -44 44 -12 C30 -4 -30 -4 -44 -12 Z"),
                Ink.Across(-44, 44, c.Tone(.1f), c.Tone(.28f), c.Tone(-.05f), c.Tone(-.35f)));
            s.Fill(Svg("M-44 -12 C-30 -19 30 -19 44 -12 C30 -4 -30 -4 -44 -12 Z"), "#f6e2b4");
            // The shade covers the upper part of the bulb drawn before it; this second bright oval
            // brings the light back inside the opening.
            s.Lit(2, () => s.Fill(Oval(0, -10, 14, 5), "#fff6d6"));
        }));
    }

    private static void Bulbs(Stage s, float y, float z)
    {
        // Three lamps stand in for the whole string, one near the middle of each span. A curve
        // pulled to 52 sags half as far, 26, which matches the .27 taken off here.
        foreach (var x in new[] { -1.2f, .1f, 1.4f })
            s.Lamps.Add(new(new(x, y - .27f, z), new(.62f, .37f, .18f), 2.1f));
        s.Stand(0, y, z, () =>
        {
            foreach (var (a, b) in new[] { (-195f, -60f), (-60f, 70f), (70f, 230f) })
            {
                var path = Svg($"M{a} 0 Q{(a + b) / 2} 52 {b} 0");
                s.Stroke(path, "#3a3034", 1.2f, true);
                using var m = new SKPathMeasure(path);
                // Distance is measured along the curve and not across it, so the bulbs keep 21
                // between them on the steep parts too.
                for (float d = 10; d < m.Length; d += 21)
                {
                    m.GetPosition(d, out var q);
                    s.Fill(Box(q.X - 1.4f, q.Y, 2.8f, 4), "#3a3034");
                    s.Lit(2, () => s.Fill(Oval(q.X, q.Y + 7, 3, 4), "#ffe2a0"));
                }
            }
        });
    }

    /// Sunlight through the windows of the left wall, with leaf shadows in it.
    public static Func<Vector3, float> SunGate(Vector3 dir, float leaves = .5f) => p =>
    {
        // No sun reaches points at or behind the left wall or beyond the back one. The margin of
        // .03 keeps the back wall's own surface lit.
        if (p.X < Left + .01f || p.Z > Back + .03f)
            return 0;
        static float Step(float a, float b, float v)
        {
            // A smooth rise from 0 at a to 1 at b: a quarter of the way gives .16, halfway .5. The
            // limits must differ, as their distance is the divisor.
            v = Math.Clamp((v - a) / (b - a), 0, 1);
            return v * v * (3 - 2 * v);
        }

        // Follows the sunbeam back to the left wall, so dir must point into the room with X above
        // 0. At p.X = .05 and dir.X = .5, t is 4 and soft .048: edges blur more the farther the
        // light has come.
        float t = (p.X - Left) / dir.X, soft = .012f + t * .009f, sum = 0;
        // h is where the beam crossed the wall; its Z and Y are compared with the windows.
        var h = p - dir * t;
        foreach (var (a, b, low) in SunWindows)
        {
            // The upper edge is a half circle: 3.2 in the middle of the window and 3.2 - r at its
            // sides, 2.65 for the doors. Max keeps the root from going negative outside the
            // opening.
            float m = (a + b) / 2, r = (b - a) / 2, top = 3.2f - r + MathF.Sqrt(Math.Max(0, r * r - (h.Z - m) * (h.Z - m)));
            // Four soft edges multiplied: close to 1 well inside the window, half on an edge, 0
            // outside.
            float v = Step(a - soft, a + soft, h.Z) * (1 - Step(b - soft, b + soft, h.Z)) * Step(low - soft, low + soft, h.Y) * (1
                - Step(top - soft, top + soft, h.Y));
            if (v <= 0)
                continue;
            // Two uprights at thirds of the width, then cross bars every half metre, as in Walls.
            // A bar takes at most .8 of the light, so its shadow is never quite black.
            for (int i = 1; i < 3; i++)
                v *= 1 - .8f * (1 - Step(0, .045f + soft, MathF.Abs(h.Z - a - (b - a) * i / 3)));
            for (int i = -2; i < 4; i++)
                v *= 1 - .8f * (1 - Step(0, .045f + soft, MathF.Abs(h.Y - 1.42f - i * .5f)));
            sum += v;
        }

        // The leaf pattern is read at the window and not at p, so a shadow stays the same along a
        // beam. leaves sets its strength: 0 gives clear sun, the default .5 takes away half at
        // most.
        return sum <= 0 ? 0 : sum * (1 - leaves * Step(.46f, .62f, Noise.Fbm(new Vector3(h.Z * 3.2f, h.Y * 3.2f, 4))));
    };
}

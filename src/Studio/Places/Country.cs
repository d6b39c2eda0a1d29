/*
 * Draws outdoor scenes on a Stage out of named props. An entry of Props takes its settings from
 * Words and calls a drawing method here, which places shapes with Floor, Stand, Block or Layer.
 * Places are given in metres, but shapes inside Floor, Stand and Block faces are in centimetres,
 * hence the many factors of 100. Way and Road also set s.Trodden, which Lawn and Meadow test while
 * they run, so a path or road has to be drawn before the grass that should spare it. Scatter comes
 * from Noise.Hash with fixed seeds, and nearer things are generally drawn later to cover farther
 * ones.
 */
using static Solvira.Studio.Places.Shape;

namespace Solvira.Studio.Places;

/// Places under the open sky. Positions in metres; everything stands on the ground at x, z.
public static class Country
{
    private static readonly SKColor Grass = Hue.Of("#8da35c"), Wood = Hue.Of("#a5784c");

    /// Sun with the broken shade of leaves on the ground near the viewer.
    public static float Sun(Vector3 p) => p.Z > 40 ? 1 : 1
        - .75f * Math.Clamp((Noise.Fbm(new Vector3(p.X * .9f + p.Y * .6f, p.Y * .3f, p.Z * .55f)) - .52f) * 9, 0,
        1) * Math.Clamp((16 - p.Z) / 10, 0, 1);

    /// <summary>
    /// Keys are matched exactly, including case. An entry draws at once when called, so the order
    /// in which a scene calls its props is also the order in which they cover one another.
    /// </summary>
    public static readonly Dictionary<string, Action<Stage, Words>> Props = new()
    {
        ["sky"] = (s, a) => SkyOver(s),
        ["ridge"] = (s, a) => s.Layer(a.N("far", 300), () =>
            s.Ridge(a.N("y"), a.N("amp", 40), a.N("wave", 300), a.Col("c", "#8c9a86"), (int)a.N("wave", 300))),
        ["city"] = (s, a) => City(s),
        ["home"] = (s, a) => Home(s),
        ["ground"] = (s, a) => Ground(s, a.Col("c", "#8da35c"), a.Col("dry", "#c0a860"), 3),
        ["wood"] = (s, a) =>
        {
            // Sixteen trees, 8.4 m apart from -62 to 64, each pushed up to 3 m sideways and 12 m
            // back. Heights run from .75 to 1.25 of the given one, so 10 becomes 7.5 to 12.5.
            for (int i = 0; i < 16; i++)
                TreeAt(s, -62 + i * 8.4f + 3 * Noise.Hash(i, 1, 1), a.N("z") + 12 * Noise.Hash(i, 2, 1),
                    a.N("h", 10) * (.75f + .5f * Noise.Hash(i, 3, 1)), a.Col("c", "#75905a"), i * 5);
        },
        ["abbey"] = (s, a) =>
        {
            s.Stand(a.N("x"), 0, a.N("z", 60), () =>
                s.At(0, 0, 31, () => Abbey.Draw(s, Hue.Of("#dcc6a2"), Hue.Of("#857890"), Hue.Of("#a8705a"), Hue.Of("#4d4a60"), s.Level,
                s.Hour.Sky.Glow, true)));
            // The offsets tie this lamp to the abbey's own x and z; move both together.
            s.Lamps.Add(new(new(a.N("x") + 16.8f, 2.6f, a.N("z", 60) - 6), new(2.2f, 1.1f, .4f), 4));
        },
        ["hedge"] = (s, a) =>
        {
            float big = 1 + a.N("big");
            // The step grows with big just as the radius does, so larger bushes keep the same
            // overlap. The end itself is left out, and nothing is drawn when x starts at or beyond
            // it.
            for (float x = a.N("x"); x < a.N("to"); x += 2.5f * big)
            {
                // The number comes from the place, so a bush keeps its look when the row is
                // lengthened at its end. Adding 200 keeps it from going negative down to about -28
                // m. At x = -10 it is 130, which stands 1 m back and takes the brown tone.
                int i = (int)(x * 7) + 200;
                // Squaring the hash makes small bushes common: with big at 1 the radius runs from
                // 84 to 216 cm, and a hash of .5 gives 117.
                Bush(s, x, a.N("z") + i % 3, (70 + 110 * MathF.Pow(Noise.Hash(i, 4, 4), 2)) * big * 1.2f,
                    Hue.Of(i % 5 == 0 && big < 2 ? "#b08a5a" : i % 3 == 0 ? "#8fa558" : "#748f54"), i);
            }
        },
        ["path"] = (s, a) => Way(s),
        ["stall"] = (s, a) =>
        {
            // The whole metres of z serve as seed, so stalls at the same depth share their plank
            // tones and the order of their goods.
            Stall(s, a.N("x"), a.N("z"), a.S("c", "#c8674a"), (int)a.N("z"));
            // At 1.9 m the lamp sits just below the front edge of the awning, which Stall puts at
            // 2.1 m.
            s.Lamps.Add(new(new(a.N("x"), 1.9f, a.N("z") + .2f), new(.95f, .52f, .21f), 1.4f));
        },
        ["beds"] = (s, a) => { for (int r = 0; r < a.N("rows", 3); r++) Bed(s, a.N("x"), a.N("z") - r * 2.1f, r); },
        ["tree"] = (s, a) => TreeAt(s, a.N("x"), a.N("z"), a.N("h", 7), a.Col("c", "#7d9350"), (int)a.N("seed", 1)),
        ["bush"] = (s, a) => Bush(s, a.N("x"), a.N("z"), a.N("r", 1) * 100, a.Col("c", "#6f8f52"), (int)a.N("seed", 1)),
        ["supper"] = (s, a) => Supper(s, a.N("x"), a.N("x") + 1.55f, a.N("z"), a.N("z") + 3.4f),
        ["lantern"] = (s, a) => Lantern(s, a.N("x"), a.N("z"), a.N("h", 2.6f)),
        ["lawn"] = (s, a) => Lawn(s, a.Col("c", "#8da35c"), (int)a.N("n", 2600), 12),
        ["meadow"] = (s, a) => Meadow(s, a.Col("c", "#829a52"), 5, 3.3f, 13, a.N("free", .9f)),
        ["bough"] = (s, a) => Bough(s, a.N("side", 1) > 0 ? 400 : 1720, -35, (int)a.N("side", 1), a.Col("c", "#5f7a4c"), 3),
        ["flyover"] = (s, a) => Flyover(s),
        ["road"] = (s, a) => Road(s),
        ["sign"] = (s, a) => Sign(s),
        ["van"] = (s, a) => Van(s, a.N("x"), a.N("z")),
        ["growth"] = (s, a) => Growth(s),
        ["sapling"] = (s, a) => Sapling(s, a.N("x"), a.N("z")),
    };

    private static void SkyOver(Stage s) => s.Lit(1, () =>
    {
        var k = s.Hour.Sky;
        // With a glow in the sky the clouds are pressed to about a third of their flatness value;
        // C multiplies this by its own.
        float h = s.Hy, f = k.Glow > 0 ? .34f : 1;
        s.Mirror = 400;
        s.Air(k, 0, h);
        // Here y is a share of h, so the clouds keep their relation to it when h changes, while x
        // and w are used as given.
        void C(float x, float y, float w, int seed, float flat = 1, float pale = 0) =>
            s.Cloud(x, y * h, w, k.CloudLight.Tone(pale), k.CloudShade.Tone(pale), seed, f * flat);
        // Drawn before the clouds so that they lie over it. The last air colour fades from .8
        // opacity to none at the rim.
        if (k.Glow > 0)
            s.Over(Oval(1500, h - 40, 620, 420), Ink.Glow(1500, h - 40, 620, k.Air[^1].Tone(.3f).A(.8f), k.Air[^1].A(0)));
        C(1330, .64f, 1050, 5);
        C(600, .40f, 760, 12);
        C(760, .83f, 560, 19, .7f, .2f);
        C(1440, .24f, 420, 23);
        C(1560, .78f, 560, 17, .6f, .2f);
        C(480, .62f, 420, 27, .7f);
    });

    private static void Ground(Stage s, SKColor near, SKColor far, int seed)
    {
        // The sheet starts 1.1 m in front of the viewer, not at 0, because projecting divides by
        // the distance.
        s.Floor(0, () => s.Fill(Box(-40000, 110, 80000, 60000), near));
        s.Floor(0, () =>
        {
            for (int i = 0; i < 260; i++)
            {
                // Squaring gathers the patches near the viewer: a hash of .5 gives 25.5 m, not 48.
                // The spread in x widens with z to fill the growing view.
                float z = 3 + 90 * MathF.Pow(Noise.Hash(i, 1, seed), 2), x = (Noise.Hash(i, 2, seed) - .5f) * (6 + z * 1.5f);
                // Patches grow with distance to make up for perspective, which would otherwise
                // shrink the far ones to specks.
                s.Over(Oval(x * 100, z * 100, 60 + z * 16 * Noise.Hash(i, 3, seed), 30 + z * 5),
                    Hue.Mix(near, i % 3 == 0 ? far : near.Tone(i % 2 == 0 ? -.22f : .2f), .7f).A(.35f));
            }
        });
    }

    /// <summary>
    /// The radius r is in centimetres while x and z are metres; callers multiply by 100 themselves.
    /// </summary>
    private static void Bush(Stage s, float x, float z, float r, SKColor c, int seed) => s.Stand(x, 0, z, () =>
    {
        s.Over(Oval(r * .2f, 0, r * 1.3f, r * .14f), "#2a1830".A(.35f));
        s.Leaves(0, -r * .62f, r * 1.15f, r * .72f, c, seed, .14f);
    });

    private static void TreeAt(Stage s, float x, float z, float h, SKColor c, int seed) => s.Stand(x, 0, z, () =>
    {
        // These factors give centimetres from a height in metres: a 7 m tree has a shadow reaching
        // 210 cm to each side of a centre 84 cm to the right. It comes first so the trunk stands
        // on it.
        s.Over(Oval(h * 12, 0, h * 30, h * 3), "#2a1830".A(.35f));
        s.Tree(0, 0, h * 100, c, Hue.Of("#7a5a48"), seed);
    });

    /// <summary>
    /// Here h is in centimetres. A null flower gives blades alone.
    /// </summary>
    private static void Tuft(Stage s, float x, float z, float h, SKColor c, int seed, SKColor? flower = null) => s.Stand(x, 0, z, () =>
    {
        s.Over(Oval(h * .1f, 0, h * .55f, h * .08f), "#2a1830".A(.3f));
        for (int i = 0; i < 11; i++)
        {
            // -90 points straight up. Steps of .618, cut to their fraction, spread the blades over
            // 95 degrees without bunching: blade 0 leans to -137.5, blade 1 to about -79.
            float a = -90 + (i * .618f % 1 - .5f) * 95, l = h * (.55f + .5f * Noise.Hash(i, seed, 1));
            s.Fill(Leaf((i % 5 - 2) * h * .05f, 1, l, l * .055f, a),
                Ink.Line(0, 0, 0, -l, c.Tone(-.42f), c.Tone((Noise.Hash(i, seed, 2) - .25f) * .4f)));
        }

        if (flower is { } f)
            for (int i = 0; i < 3; i++)
            {
                // Dividing by 57.3 turns degrees into radians for Cos and Sin. The three stems
                // start from -114, -90 and -66 degrees and get up to 10 more.
                float a = (-90 + (i - 1) * 24 + 10 * Noise.Hash(i, seed, 4)) / 57.3f, l = h * (.9f + .3f * Noise.Hash(i, seed, 3)),
                    fx = MathF.Cos(a) * l, fy = MathF.Sin(a) * l, r = h * .085f;
                s.Line(0, 0, fx, fy, c.Tone(-.2f), h * .022f, true);
                // Six petals, 1.05 radians apart, make a full round. As y runs downwards, the
                // first three lie in the lower half and are darkened, the others lightened.
                for (int k = 0; k < 6; k++)
                    s.Fill(Oval(fx + r * MathF.Cos(k * 1.05f), fy + r * .8f * MathF.Sin(k * 1.05f), r * .72f, r * .62f),
                        f.Tone(k < 3 ? -.1f : .15f));
                // Drawn last, to cover the inner ends of the petals.
                s.Fill(Oval(fx, fy, r * .55f, r * .5f), "#e2a947");
            }
    });

    /// Short grass over open ground, finer with distance.
    private static void Lawn(Stage s, SKColor c, int n, int seed, float z0 = 2.9f, float z1 = 34)
    {
        var all = new List<(float z, int i)>();
        // A power of the ratio gives equal numbers of tufts to equal ratios of distance, so the
        // grass looks evenly dense in perspective. From 2.9 to 34 m, a hash of .5 lands at about
        // 9.9 m, not halfway at 18.
        for (int i = 0; i < n; i++)
            all.Add((z0 * MathF.Pow(z1 / z0, Noise.Hash(i, 1, seed)), i));
        // Farthest first, so that nearer blades cover those behind; the random distances come in
        // no order.
        foreach (var (z, i) in all.OrderByDescending(a => a.z))
        {
            // The field is a wedge reaching .65 * z to either side, since a fixed width would
            // leave gaps in the distance.
            float x = (Noise.Hash(i, 2, seed) - .5f) * 1.3f * z, l = 7 + 8 * Noise.Hash(i, 3, seed);
            if (s.Trodden(x, z))
                continue;
            s.Stand(x, 0, z, () =>
            {
                for (int k = 0; k < 4; k++)
                    s.Over(Leaf(k * 2.6f - 4, 1, l, l * .09f, -125 + k * 22 + 14 * Noise.Hash(i, k, seed)),
                        c.Tone((Noise.Hash(i, 5 + k, seed) - .45f) * .5f));
            });
        }
    }

    /// Grass and flowers at the sides, thick towards the viewer, leaving the middle calm.
    private static void Meadow(Stage s, SKColor c, int seed, float z0, float z1, float free = .9f)
    {
        string[] f = ["#f3e4c6", "#e0866a", "#e2b04f", "#b9a0c8"];
        var all = new List<(float x, float z, int i)>();
        for (int i = 0; i < 210; i++)
        {
            // The exponent draws plants towards the viewer, and odd and even numbers take opposite
            // sides.
            float z = z0 + (z1 - z0) * MathF.Pow(Noise.Hash(i, 1, seed), 1.5f), side = i % 2 == 0 ? -1 : 1;
            // The calm middle widens with distance: with free at .9, a plant 5 m away stands
            // between 1.35 and 3.85 m from the centre.
            all.Add((side * (free + z * .09f + Noise.Hash(i, 2, seed) * z * .5f), z, i));
        }

        // Farthest first again, and places on the trodden ground are dropped. Plants 0, 3, 6 and 9
        // bear the four flower colours in turn, then the round starts again.
        foreach (var (x, z, i) in all.OrderByDescending(a => a.z))
            if (!s.Trodden(x, z))
                Tuft(s, x, z, 20 + 22 * Noise.Hash(i, 3, seed), c.Tone((Noise.Hash(i, 4, seed) - .5f) * .3f), i, i % 3 == 0
                    ? Hue.Of(f[i / 3 % 4]) : null);
    }

    /// A bough reaching into the picture near the viewer; it frames the view.
    private static void Bough(Stage s, float x, float y, int side, SKColor c, int seed) => s.Layer(2.6f, () =>
    {
        s.Stroke(Svg($"M{x} {y} q{side * 190} 20 {side * 420} 150"), c.Tone(-.62f), 17, true);
        for (int i = 0; i < 84; i++)
        {
            // Leaves follow roughly the curve of the stroke above: at t = 1 both have dropped 150.
            // The scatter about it narrows from 1.1 to .5 of its width towards the tip.
            float t = Noise.Hash(i, 1, seed), px = x + side * t * 450, py = y + 20 * t + 130 * t * t
                + (Noise.Hash(i, 2, seed) - .42f) * 190 * (1.1f - t * .6f), l = 46 + 34 * Noise.Hash(i, 3, seed);
            // The lighter end of the ink grows with t, so leaves near the root stay dark and those
            // at the tip catch light.
            s.Fill(Leaf(px, py, l, l * .24f, 90 - side * 40 + (Noise.Hash(i, 4, seed) - .5f) * 110),
                Ink.Line(px, py, px + 20, py + l, c.Tone(-.5f), c.Tone(-.32f + .5f * Noise.Hash(i, 5, seed) * t)));
        }
    });

    private static void Lantern(Stage s, float x, float z, float h)
    {
        // The light has to match the lantern glass drawn below, which hangs 34 cm beside the post
        // and about 22 cm under its top; change both together.
        s.Lamps.Add(new(new(x + .34f, h - .25f, z - .1f), new(1.5f, .80f, .30f), 3.2f));
        s.Stand(x, 0, z, () =>
    {
        s.Fill(Box(-4, -h * 100, 8, h * 100), Ink.Across(-4, 4, Wood.Tone(.1f), Wood.Tone(-.35f)));
        s.Line(0, -h * 100 + 8, 34, -h * 100 + 4, Wood.Tone(-.2f), 5, true);
        s.Fill(Box(24, -h * 100 + 8, 20, 30, 4), "#4a4048");
        s.Lit(2, () => s.Fill(Box(27, -h * 100 + 12, 14, 21, 3), Ink.Glow(34, -h * 100 + 22, 16, "#fff3c8".Tone(0), "#ffc873".Tone(0))));
    });
    }

    private static void Stall(Stage s, float x, float z, string cloth, int seed)
    {
        var c = Hue.Of(cloth);
        float w = 2.3f;
        // The stall is built from back to front: rear posts, counter, goods, front posts, awning.
        // Changing the order would let hidden parts show through.
        foreach (var px in new[] { -w / 2, w / 2 })
            s.Block(x + px - .04f, x + px + .04f, 0, 2.3f, z + .9f, z + .98f, Wood.Tone(-.2f));
        s.Block(x - w / 2, x + w / 2, 0, .85f, z + .2f, z + .9f, Wood, front: () =>
        {
            for (int i = 0; i < 6; i++)
                s.Fill(Box(3 + i * 38, -82, 35, 79, 2), Wood.Tone((Noise.Hash(i, seed, 1) - .5f) * .3f));
        });

        // The drawing reads i, which a for loop shares between its rounds, so this works as long
        // as Stand runs it before returning. The same holds for the other loops that pass such
        // drawings.
        for (int i = 0; i < 7; i++)
            s.Stand(x - w / 2 + .2f + i * .32f, .85f, z + .5f, () =>
        {
            // The seed turns the order of the three colours from stall to stall. It must not be
            // negative, because % keeps the sign and would give an index below zero.
            var f = Hue.Of(new[] { "#c8674a", "#d9a650", "#8da35c" }[(i + seed) % 3]);
            s.Fill(Box(-15, -9, 30, 9, 2), Wood.Tone(.2f));
            for (int k = 0; k < 5; k++)
                s.Fill(Oval(-11 + k * 5.5f, -11 - k % 2 * 3, 4.6f, 4.6f), f.Tone(k * .06f - .1f));
        });

        foreach (var px in new[] { -w / 2, w / 2 })
            s.Block(x + px - .04f, x + px + .04f, 0, 2.1f, z, z + .08f, Wood);
        // The awning rises .45 m for each metre it goes back. Eight strips of 32.5 cm make 260,
        // which is the 2.3 m counter plus 15 cm at either side; drawing them 33 wide hides the
        // seams.
        s.On(new(x - w / 2 - .15f, 2.1f, z - .15f), Vector3.UnitX, Vector3.Normalize(new(0, .45f, 1)), () =>
        {
            for (int i = 0; i < 8; i++)
                s.Fill(Box(i * 32.5f, 0, 33, 130), i % 2 == 0 ? c : Hue.Of("#f3e4c6"));
        });

        // The hanging edge starts at the same corner and repeats the 32.5 cm rhythm, so its
        // stripes continue those of the awning.
        s.Stand(x - w / 2 - .15f, 2.1f, z - .15f, () =>
        {
            for (int i = 0; i < 8; i++)
                s.Fill(Svg($"M{i * 32.5f} -1 L{i * 32.5f + 32.5f} -1 L{i * 32.5f + 32.5f} 16 Q{i * 32.5f + 16} 30 {i * 32.5f} 16 Z"),
                    i % 2 == 0 ? c.Tone(-.08f) : Hue.Of("#ead9b8"));
        });
    }

    private static void Supper(Stage s, float x0, float x1, float z0, float z1)
    {
        s.Floor(.012f, () => s.Over(Box(x0 * 100 - 50, z0 * 100 - 20, (x1 - x0) * 100 + 130, (z1 - z0) * 100 + 50, 40), "#2a1830".A(.35f),
            10));
        s.Block(x0 - .62f, x0 - .28f, .38f, .45f, z0, z1, Wood.Tone(-.1f));
        // The far pair of legs is drawn before the near pair.
        foreach (var z in new[] { z1 - .3f, z0 + .2f })
        {
            s.Block(x0 - .5f, x0 - .4f, 0, .38f, z, z + .1f, Wood.Tone(-.25f));
            s.Block(x0 + .1f, x0 + .2f, 0, .72f, z, z + .1f, Wood.Tone(-.25f));
            s.Block(x1 - .2f, x1 - .1f, 0, .72f, z, z + .1f, Wood.Tone(-.25f));
        }

        // The cloth begins at 32 percent of the table's width and covers 36, which leaves equal
        // wood on both sides.
        s.Block(x0, x1, .70f, .76f, z0, z1, Wood.Tone(.06f), top: () =>
            s.Fill(Box((x1 - x0) * 32, 0, (x1 - x0) * 36, (z1 - z0) * 100), "#efe0c2"));
        // Counting down sets the far places first. For a table 3.4 m long the last place lies 3.05
        // m from the near end and the first .25 m.
        for (int i = 7; i >= 0; i--)
        {
            float z = z0 + .25f + i * (z1 - z0 - .4f) / 7.5f, m = (x0 + x1) / 2;
            foreach (var x in new[] { x0 + .22f, x1 - .22f })
                s.Stand(x, .76f, z, () => s.At(0, 0, .26f, () =>
            {
                s.Pot(24, 42, 5, Mat.Ceramic("#efe4cc"));
                s.At(46, 0, .8f, () => s.Mug(Mat.Ceramic(i % 2 == 0 ? "#c8674a" : "#7fa593")));
            }));
            // Even places get a candle and a lamp of its own. Of the odd ones, 1 and 5 get a
            // filled bowl, 3 and 7 a bottle.
            if (i % 2 == 0)
            {
                s.Lamps.Add(new(new(m, 1.1f, z), new(.8f, .4f, .14f), .9f));
                s.Stand(m, .76f, z, () =>
                {
                    // The halo lies behind the candle and the flame is added on top of both.
                    s.Lit(2, () => s.Over(Oval(0, -22, 26, 26), Ink.Glow(0, -22, 26, "#ffb45c".A(.5f), "#ffb45c".A(0))));
                    s.Fill(Box(-2.4f, -17, 4.8f, 17, 1), "#f6ead0");
                    s.Lit(2, () => s.Fill(Svg("M0 -27 C4 -21 3 -17 0 -17 C-3 -17 -4 -21 0 -27 Z"), "#ffe6a6"));
                });
            }
            else
                s.Stand(m, .76f, z, () => s.At(0, 0, .34f, () =>
            {
                if (i % 4 == 1)
                {
                    s.Pot(20, 34, 18, Mat.Wood("#b97f4c"));
                    for (int k = 0; k < 5; k++)
                        s.Fill(Oval(-20 + k * 10, -21 - k % 2 * 5, 9, 8), new[] { "#c8674a", "#d9a650", "#c98a52" }[k % 3]);
                }
                else
                    s.Bottle("#5d8a78", "#efe4cc");
            }));
        }

        s.Block(x1 + .28f, x1 + .62f, .38f, .45f, z0, z1, Wood);
        foreach (var z in new[] { z1 - .3f, z0 + .2f })
            s.Block(x1 + .4f, x1 + .5f, 0, .38f, z, z + .1f, Wood.Tone(-.2f));
    }

    private static void Bed(Stage s, float x, float z, int r)
    {
        s.Floor(.02f, () => s.Fill(Box(x * 100 - 20, z * 100 - 45, 430, 95, 20), "#6f5240"));
        // Seeds are nine apart between rows of eight plants, so no two plants in a set of beds
        // share one. Of the rows, number 1 alone flowers.
        for (int i = 0; i < 8; i++)
            Tuft(s, x + .1f + i * .5f, z, 46, Hue.Of(r % 2 == 0 ? "#9fb85e" : "#6f9a62"), i + r * 9, r == 1 ? Hue.Of("#e0866a") : null);
    }

    /// The trodden way from the abbey door to the viewer.
    private static void Way(Stage s)
    {
        var way = Svg("M330 5700 C300 4200 -420 3300 -250 2300 C-110 1500 280 1300 190 900 C140 660 -90 520 -110 240 L200 240 C230 520 400 700 440 950 C480 1400 160 1700 80 2400 C0 3200 560 4200 500 5700 Z");
        // The outline is in centimetres, so metres are multiplied by 100. The test keeps using
        // this path after the method returns, so the path must not be disposed while the stage may
        // still ask.
        s.Trodden = (x, z) => way.Contains(x * 100, z * 100);
        s.Floor(.01f, () =>
        {
            s.Fill(way, "#c9ab7e");
            s.In(way, () =>
            {
                s.Stroke(Svg("M400 5700 C370 4200 -340 3300 -190 2300 C-50 1500 330 1300 250 900 C200 660 -30 520 -50 240"),
                    "#a98a66".A(.45f), 26);
                s.Stroke(Svg("M450 5700 C420 4200 -260 3300 -100 2300 C40 1500 420 1300 370 900 C320 660 120 520 110 240"),
                    "#a98a66".A(.45f), 26);
                for (int i = 0; i < 700; i++)
                {
                    // Powers of 12 scatter the pebbles from 2.4 to 28.8 m with more of them near
                    // the viewer: a hash of .5 gives about 8.3 m.
                    float z = 240 * MathF.Pow(12, Noise.Hash(i, 1, 31)), x = -400 + 950 * Noise.Hash(i, 2, 31), r = 1.5f
                        + 3.5f * Noise.Hash(i, 3, 31);
                    s.Over(Oval(x, z, r * 1.4f, r), "#c9ab7e".Tone((Noise.Hash(i, 5, 31) - .5f) * .8f));
                }
            });
        });
    }

    // ---- the old world
    /// What is left of the city.
    private static void City(Stage s)
    {
        // The row at 620 is drawn first, so the one at 430 stands in front of it.
        for (int d = 0; d < 2; d++)
            s.Layer(d == 0 ? 620 : 430, () =>
        {
            for (int i = 0; i < 30; i++)
            {
                // The power of 2.4 makes towers rare: in the far row a hash of .5 gives a height
                // of about 126, where 1 gives 280.
                float x = i * 72 + 40 * Noise.Hash(i, 1, 9 + d), h = (d == 0 ? 90 : 40) + 190 * MathF.Pow(Noise.Hash(i, 2, 9 + d), 2.4f),
                    w = 30 + 34 * Noise.Hash(i, 3, 9 + d);
                // Buildings here are cut to 30 percent, which keeps the skyline low around 1316,
                // the x that Home uses for the abbey.
                if (x is > 1130 and < 1460)
                    h *= .3f;
                var c = Hue.Of(d == 0 ? "#8a93a0" : "#7b808a");
                var v = new List<float> { x, 1000, x, 950 - h };
                for (int k = 1; k <= 6; k++)
                {
                    // The second hash stays the same for a whole building, so some roofs are
                    // nearly level and others broken all along, with up to 34 percent of the
                    // height missing.
                    float y = 950 - h * (1 - .34f * Noise.Hash(i, k, 5) * Noise.Hash(i, 9, 5));
                    v.AddRange([x + w * (k - .6f) / 6, y, x + w * k / 6, y + 3]);
                }

                v.AddRange([x + w, 1000]);
                s.Fill(Poly([.. v]), c);
                // Window rows are 15 apart and start at 62 percent of the height. A building of 30
                // or less gets none, and about a third of the windows is left out at random.
                for (int r = 0; r < h / 15 - 2; r++)
                    for (int k = 0; k < 4; k++)
                        if (Noise.Hash(i * 9 + k, r, 4) > .35f)
                            s.Over(Box(x + w * (.14f + k * .2f), 950 - h * .62f + r * 15, w * .1f, 8), c.Tone(-.3f).A(.5f));
            }
        });
    }

    /// Home, far away, with smoke from the kitchen.
    private static void Home(Stage s)
    {
        s.Layer(215, () =>
        {
            s.Fill(Svg("M1090 1000 C1180 960 1230 880 1330 868 C1440 858 1500 900 1700 930 L1700 1000 Z"), "#9cae6c");
            for (int i = 0; i < 8; i++)
                s.Leaves(1200 + i * 44, 905 - 30 * MathF.Sin(i * .5f), 26, 18, Hue.Of("#7f9858"), i + 3);
            // The level passed on is at least 2 here, whereas the abbey prop hands over the
            // stage's own level unchanged.
            s.At(1316, 876, 1.35f, () => Abbey.Draw(s, Hue.Of("#f6dfb0"), Hue.Of("#9a90a2"), Hue.Of("#bd7a60"), Hue.Of("#66707e"),
                Math.Max(2, s.Level), s.Hour.Sky.Glow));
            s.Over(Svg("M1428 800 C1412 760 1456 736 1438 690 C1428 660 1462 640 1456 590 C1480 636 1452 664 1464 698 C1478 744 1440 764 1440 800 Z"), "#fffaf0".A(.6f), 6);
        });
    }

    private static void Flyover(Stage s)
    {
        // The deck's ends are offsets from the pier's x, not places of their own. The deck also
        // reaches 3 m nearer than the pier's front face.
        void Pier(float x, float z, float h, float deck0, float deck1)
        {
            s.Block(x - .9f, x + .9f, 0, h, z, z + 1.6f, Hue.Of("#b5aa9c"));
            s.Block(x + deck0, x + deck1, h, h + 1.3f, z - 3, z + 5, Hue.Of("#c2b6a4"), front: () =>
            {
                float w = (deck1 - deck0) * 100;
                s.Fill(Box(0, -130, w, 26), "#d6cab4");
                for (int i = 0; i < w / 90; i++)
                    s.Over(Box(i * 90 + 20 * Noise.Hash(i, 3, 3), -104, 10, 60 * Noise.Hash(i, 4, 4) + 20), "#5a4a50".A(.25f));
            });
        }

        // The decks span -41 to -20.5 and -20.1 to -10.1, which leaves a gap of .4 m between them
        // and a broken end near -10.
        Pier(-27, 62, 9.5f, -14, 6.5f);
        Pier(-13.5f, 62, 9.5f, -6.6f, 3.4f);
        // This stands on the front face of the second deck, 62 - 3 = 59, at the underside, so the
        // bent bars stick out of its broken end and the vines hang from its edge.
        s.Stand(-10, 9.5f, 59, () =>
        {
            for (int i = 0; i < 5; i++)
                s.Stroke(Svg($"M0 {-20 - i * 22} q60 {10 + i * 9} {90 + i * 12} {60 + i * 10}"), "#6a4a40", 6, true);
            s.Vine("M-300 0 C-280 120 -320 220 -290 420", "#7d9a50", 60, 34, 3);
            s.Vine("M-120 0 C-140 90 -90 190 -110 300", "#8aa858", 60, 34, 4);
            s.Vine("M-620 0 C-600 160 -650 300 -630 520", "#7d9a50", 60, 34, 5);
        });
    }

    /// One crack as points with their width, in centimetres on the road.
    private static List<(float X, float Z, float W)> Crack(int i)
    {
        // The result depends on i alone, so Growth can call this again and plant exactly along the
        // cracks that Road draws. Starting points run from 2.9 to 52.2 m.
        float x = -420 + 840 * Noise.Hash(i, 1, 5), z = 290 * MathF.Pow(18, Noise.Hash(i, 2, 5)), a = Noise.Hash(i, 3, 5) * 6.28f, w = 3
            + z * .004f;
        var l = new List<(float, float, float)>();
        for (int k = 0; k < 22; k++)
        {
            // The width tapers towards the end, down to a 22nd of its start before the random
            // factor.
            l.Add((x, z, w * (1 - k / 22f) * (.5f + .9f * Noise.Hash(k, i, 11))));
            a += (Noise.Hash(i, k, 6) - .5f) * 2.3f;
            // Far cracks take longer steps so they still show: 23 cm at 10 m, stretched by 1.3
            // sideways.
            float st = 7 + z * .016f;
            x += MathF.Cos(a) * st * 1.3f;
            z += MathF.Sin(a) * st;
            // The road is 430 to either side. A crack that leaves it ends early, so a list may
            // hold fewer than 22 points, but never none.
            if (MathF.Abs(x) > 425)
                break;
        }

        return l;
    }

    private static void Road(Stage s)
    {
        // The limit jumps between 3.2 and 4.1 m at every ninth of a metre, which gives the grass a
        // ragged border.
        s.Trodden = (x, z) => MathF.Abs(x) < 3.2f + .9f * Noise.Hash((int)(z * 9), 1, 1);
        s.Floor(.012f, () =>
        {
            s.Fill(Poly(-430, 200, 430, 200, 430, 20000, -430, 20000), "#a39a94");
            s.Fill(Poly(-430, 200, -395, 200, -395, 20000, -430, 20000), "#c4b8a2");
            s.Fill(Poly(395, 200, 430, 200, 430, 20000, 395, 20000), "#c4b8a2");
            for (int i = 0; i < 60; i++)
            {
                float z = 700 + 6000 * MathF.Pow(Noise.Hash(i, 1, 41), 2), x = -380 + 700 * Noise.Hash(i, 2, 41), r = 40
                    + 90 * Noise.Hash(i, 3, 41);
                s.Over(Blob(x, z, x + r, z - r * .3f, x + r * 1.4f, z + r * .7f, x + r * .3f, z + r),
                    (i % 2 == 0 ? "#a39c98" : "#7b7680").A(.4f));
            }

            // Marks 2 m long repeat every 4.2 m, and about a fifth are skipped as worn away.
            for (int i = 0; i < 30; i++)
                if (Noise.Hash(i, 7, 7) > .22f)
                    s.Fill(Box(-8, 260 + i * 420, 16, 200), "#e6d6ae");
            foreach (var x in new[] { -360f, 350f })
                s.Over(Box(x, 200, 11, 16000), "#e6d6ae".A(.75f));
            // cracks; soil where slabs have gone; puddles full of sky
            for (int i = 0; i < 34; i++)
            {
                var c = Crack(i);
                // Cracks that left the road within a few steps are too short to show.
                if (c.Count < 5)
                    continue;
                var v = new List<float>();
                foreach (var (x, z, w) in c)
                    v.AddRange([x - w * .4f, z]);
                // Going back along the other side closes the outline. With .4 of the width on one
                // side and .6 on the other, the crack is W across.
                for (int k = c.Count - 1; k >= 0; k--)
                    v.AddRange([c[k].X + c[k].W * .6f, c[k].Z + c[k].W * .5f]);
                s.At(1.5f, 5, 1, () => s.Over(Poly([.. v]), "#d8c8b0".A(.7f)));
                s.Fill(Poly([.. v]), "#67575a");
            }

            void Hole(float x, float z, float r, SKColor c, SKColor rim)
            {
                var h = new float[44];
                // 22 steps of .2856 radians make one full turn, filling the 44 numbers as pairs of
                // x and z. Smooth noise varies the radius, and z in its arguments gives holes at
                // different depths different shapes.
                for (int k = 0; k < 22; k++)
                {
                    float a = k * .2856f, q = r * (.72f + .5f * Noise.Value(new(k * .6f, z, 1)));
                    h[2 * k] = x + q * 1.25f * MathF.Cos(a);
                    h[2 * k + 1] = z + q * MathF.Sin(a);
                }

                s.At(0, 7, 1, () => s.Fill(Poly(h), rim));
                s.Fill(Poly(h), c);
            }

            foreach (var (x, z, r) in new[] { (250f, 520f, 86f), (-310f, 760f, 120f), (230f, 1250f, 130f), (-170f, 2100f, 190f) })
                Hole(x, z, r, Hue.Of("#7a6248"), Hue.Of("#57464a"));
            // Gloss applies to the two puddles that follow and must go back to 0, or the verges
            // drawn next would take it too.
            s.Gloss = .95f;
            Hole(-215, 455, 74, Hue.Of("#8a8f94"), Hue.Of("#6b6164"));
            Hole(150, 880, 80, Hue.Of("#8a8f94"), Hue.Of("#6b6164"));
            s.Gloss = 0;
            // green comes in from both sides
            foreach (var sd in new[] { -1f, 1f })
            {
                // The outline starts at the outer edge, runs away to 90 m and returns along the
                // ragged inner edge: k = 60 gives 200 * 45 = 9000, and k = 0 gives 200.
                var v = new List<float> { sd * 600, 200, sd * 600, 9000 };
                for (int k = 60; k >= 0; k--)
                {
                    float z = 200 * MathF.Pow(45, k / 60f);
                    v.AddRange([sd * (430 - 150 * Noise.Fbm(new(z * .004f, sd * 4, 2)) * (.4f + Noise.Hash(k, (int)sd + 3, 2) * .8f)), z]);
                }

                s.Fill(Poly([.. v]), "#98a65a");
            }
        });
    }

    /// Old road sign, repainted by hand: coffee, straight on.
    private static void Sign(Stage s)
    {
        s.Block(-6.1f, -5.8f, 0, 6.6f, 23, 23.3f, Hue.Of("#a09a96"));
        s.Block(5.8f, 6.1f, 0, 6.6f, 23, 23.3f, Hue.Of("#a09a96"));
        // Posts and beam stand at 23 m, the panel at 22.9 and the vines at 22.8, drawn in that
        // order so each lies in front of the last.
        s.Block(-6.1f, 6.1f, 6.3f, 6.6f, 23, 23.3f, Hue.Of("#aaa49e"));
        s.Stand(-2.6f, 6.75f, 22.9f, () => s.At(0, 0, 1, () =>
        {
            s.Fill(Box(-190, 0, 400, 230, 14), "#e9dcc0");
            s.Fill(Box(-182, 8, 384, 214, 10), Ink.Down(0, 230, "#5f8a78".Tone(.08f), "#4f7a6c".Tone(0)));
            s.Over(Svg("M-182 170 C-120 150 -90 210 -20 196 L-60 222 L-182 222 Z"), "#9a6a4a".A(.5f));
            s.At(-78, 176, 2.3f, () =>
            {
                // The handle goes first, so the cup's body covers its ends.
                s.Stroke(Svg("M22 -42 C44 -46 42 -12 20 -14"), "#f6ead0", 7);
                s.Over(Svg("M-27 -50 L27 -50 L21 0 L-21 0 Z"), "#f6ead0");
            });

            s.Stroke(Svg("M120 180 L120 60 M82 98 L120 56 L158 98"), "#f6ead0", 20);
        }, -4));
        s.Stand(-2.6f, 6.5f, 22.8f, () =>
        {
            s.Vine("M190 0 C230 90 180 160 220 260", "#7d9a50", 30, 17, 3);
            s.Vine("M300 -10 C280 60 330 120 300 190", "#8aa858", 30, 17, 4);
            s.Vine("M-330 0 C-300 120 -350 200 -320 380", "#7d9a50", 30, 17, 6);
        });
    }

    /// Delivery van that has become a flower bed.
    private static void Van(Stage s, float x, float z)
    {
        var van = Hue.Of("#c98a6a");
        s.Floor(.02f, () => s.Over(Box(x * 100 - 20, z * 100 - 20, 260, 520, 40), "#2a1830".A(.4f), 12));
        // The body hangs .35 m above the ground and is 2 m high. Drawings on its faces count up
        // from the lower edge in negative y, so -200 is the roof line; the side is 440 long for
        // 4.4 m.
        s.Block(x, x + 1.9f, .35f, 2.35f, z, z + 4.4f, van, front: () =>
        {
            s.Fill(Box(0, -200, 200, 60, 8), van.Tone(.14f));
            s.Fill(Box(14, -176, 80, 66, 8), "#5a6670");
            s.Fill(Box(106, -176, 80, 66, 8), "#5a6670");
            s.Over(Poly(20, -112, 54, -174, 74, -174, 40, -112), "#cfe0e0".A(.5f));
            s.Fill(Box(98, -190, 4, 180), van.Tone(-.35f));
            s.Fill(Box(8, -66, 18, 30, 4), "#b5483c");
            s.Fill(Box(174, -66, 18, 30, 4), "#b5483c");
            s.Fill(Box(70, -50, 60, 20, 3), "#e9dcc0");
            s.In(Box(0, -200, 200, 200), () => s.Over(Blob(-20, -30, 40, -52, 90, -22, 150, -46, 220, -20, 220, 20, -20, 20),
                "#8a4a38".A(.55f)));
            s.Fill(Box(-4, -12, 208, 14, 5), "#8f8a8a");
        }, side: () =>
        {
            s.In(Box(0, -200, 440, 200), () => s.Over(Blob(-20, -60, 120, -90, 260, -40, 460, -80, 460, 20, -20, 20), "#8a4a38".A(.4f)));
            foreach (var wx in new[] { 90f, 350f })
                s.Fill(Arch(wx - 44, 88, 44, 0, 1), "#3f3236");
            s.Fill(Box(280, -180, 110, 66, 10), "#5a6670");
        });

        // The tyres reach 44 cm up from the ground, which fills the gap below the body and
        // overlaps its lower edge.
        foreach (var w in new[] { .2f, 1.5f })
            s.Stand(x + w, 0, z + .02f, () => s.Fill(Box(0, -44, 26, 44, 8), "#3a3238"));
        // Plants stand on the roof at 2.35 m and step from 3.8 down to .3 m behind the front, so
        // they are already in order from far to near.
        for (int i = 0; i < 26; i++)
            s.Stand(x + .1f + 1.7f * Noise.Hash(i, 1, 3), 2.35f, z + 3.8f - i * .14f, () =>
        {
            var f = Hue.Of(new[] { "#f3e4c6", "#e0866a", "#e2b04f" }[i % 3]);
            for (int k = 0; k < 5; k++)
                s.Fill(Leaf(0, 4, 34, 4, -130 + k * 20), Hue.Of("#86a350").Tone((k - 2) * .1f));
            s.Fill(Oval(4, -32, 7, 6), f);
            s.Fill(Oval(-10, -24, 6, 5), f.Tone(.1f));
        });
    }

    /// Green in the cracks.
    private static void Growth(Stage s)
    {
        string[] fl = ["#f6ead0", "#e2b04f", "#e0866a"];
        // Every third point of a crack beyond 3.4 m gets a tuft, with centimetres turned into
        // metres. Forty more are strewn over the road from 6 to 34 m.
        var green = Enumerable.Range(0, 34).SelectMany(i =>
            Crack(i).Where((c, k) => k % 3 == 1 && c.Z > 340).Select(c =>
            (X: c.X / 100, Z: c.Z / 100, Id: i * 31 + (int)c.Z))).Concat(Enumerable.Range(0, 40).Select(i =>
            (X: -4.2f + 8.4f * Noise.Hash(i, 2, 61), Z: 6 + 28 * Noise.Hash(i, 1, 61), Id: i)));
        // Both sources are mixed, so they are sorted together, farthest first. A strip 70 cm wide
        // along the middle stays free.
        foreach (var (x, z, i) in green.OrderByDescending(g => g.Z))
            if (MathF.Abs(x) > .35f)
                Tuft(s, x, z, 9 + 20 * MathF.Pow(Noise.Hash(i, 3, 61), 2), Hue.Of("#8fac50").Tone((Noise.Hash(i, 4, 61) - .4f) * .3f), i,
                    i % 5 == 0 ? Hue.Of(fl[i / 5 % 3]) : null);
    }

    private static void Sapling(Stage s, float x, float z)
    {
        s.Stand(x, 0, z, () =>
        {
            s.Over(Oval(10, 0, 30, 6), "#2a1830".A(.4f));
            s.Stroke(Svg("M0 0 C5 -26 -7 -52 1 -84"), "#7a6a42", 2.6f, true);
            s.Stroke(Svg("M0 -34 C10 -44 18 -50 24 -60 M-1 -48 C-12 -56 -18 -62 -22 -74"), "#7a6a42", 1.7f, true);
            // Sets n + 1 leaves from one end to the other on alternating sides, with the last
            // almost upright as the tip. As n is a divisor, it must be above 0.
            void Twig(float x0, float y0, float x1, float y1, int n)
            {
                for (int k = 0; k <= n; k++)
                {
                    float t = k / (float)n, px = x0 + (x1 - x0) * t, py = y0 + (y1 - y0) * t, side = k % 2 == 0 ? 1 : -1;
                    s.Fill(Leaf(px, py, 11 + 4 * Noise.Hash(k, n, 3), 5.4f, -90 + side * (k == n ? 8 : 58)),
                        Ink.Line(px, py, px + side * 10, py - 8, Hue.Of("#7d9c48"), Hue.Of("#a9c25f").Tone(.1f * side)));
                }
            }

            // The ends follow the stem and two branches stroked above, such as (24, -60) and (-22,
            // -74); leaves come loose if one is moved without the other.
            Twig(1, -30, 1, -86, 8);
            Twig(8, -42, 24, -60, 4);
            Twig(-7, -53, -22, -74, 4);
        });
    }
}

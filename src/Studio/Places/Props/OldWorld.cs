/*
 * Draws the outdoor ruins of a scene: a skyline, a distant home, a broken flyover, and a cracked
 * road with what stands and grows on it. Props maps each setting name to a method that paints
 * straight onto the stage. Places are given in metres, while shapes inside a callback are mostly
 * centimetres with negative y pointing up; on the floor, y is the distance instead. Later shapes
 * cover earlier ones, so far things are painted first. DrawRoad leaves IsTrodden on the stage for
 * the grass props, and DrawGrowth computes the road's cracks again to plant in them.
 */
using Solvira.Studio.Painting;
using static Solvira.Studio.Painting.Shapes;

namespace Solvira.Studio.Places.Props;

/// <summary>What is left of the time before.</summary>
internal static class OldWorld
{
    private static readonly SKColor Concrete = Colors.Of("#b5aa9c"), Asphalt = Colors.Of("#a39a94");

    public static readonly Dictionary<string, Prop> Props = new()
    {
        ["city"] = DrawCity,
        ["home"] = DrawHome,
        ["flyover"] = DrawFlyover,
        ["road"] = DrawRoad,
        ["sign"] = DrawSign,
        ["van"] = DrawVan,
        ["growth"] = DrawGrowth,
        ["sapling"] = DrawSapling,
    };

    /// <summary>Broken towers on the horizon.</summary>
    private static void DrawCity(Stage stage, Settings settings)
    {
        // The row at 480 is painted before the one at 430, so the nearer towers cover the farther
        // ones.
        for (int depth = 0; depth < 2; depth++)
        {
            // A copy for each pass: a lambda captures the loop variable itself and would see a
            // later value if it ran after the loop had moved on.
            int row = depth;
            stage.Layer(row == 0 ? 480 : 430, () =>
            {
                for (int i = 0; i < 28; i++)
                    DrawTower(stage, i, row, settings.Color("c", row == 0 ? "#8a93a0" : "#7b808a"));
            });
        }
    }

    private static void DrawTower(Stage stage, int i, int row, SKColor color)
    {
        float x = -1000 + i * 72 + 40 * Noise.Hash(i, 1, 9 + row), width = 30 + 34 * Noise.Hash(i, 3, 9 + row);
        // The power keeps most towers low and lets a few stand out: a hash of .5 gives .5^2.4 =
        // .19, so a tower in row 0 is 90 + 36 = 126 high.
        float height = (row == 0 ? 90 : 40) + 190 * MathF.Pow(Noise.Hash(i, 2, 9 + row), 2.4f);
        if (x is > 106 and < 436)
            height *= .3f; // The middle belongs to the road home.
        List<float> outline = [x, 40, x, -10 - height];
        // Six teeth make the broken roof from left to right. Hash(i, 9, 5) is the same for the
        // whole tower and sets how ruined it is, while the other hash varies each tooth. The sixth
        // ends at x + width, from where the closing point drops straight down.
        for (int tooth = 1; tooth <= 6; tooth++)
        {
            float y = -10 - height * (1 - .34f * Noise.Hash(i, tooth, 5) * Noise.Hash(i, 9, 5));
            outline.AddRange([x + width * (tooth - .6f) / 6, y, x + width * tooth / 6, y + 3]);
        }

        outline.AddRange([x + width, 40]);
        stage.Fill(Polygon([.. outline]), color);
        // Window rows run down from .62 of the height, below the teeth, which bite up to .34 off
        // the top. A height of 126 gives 126 / 15 - 2 = 6.4 and so seven rows; 30 or less gives
        // none.
        for (int floor = 0; floor < height / 15 - 2; floor++)
        {
            for (int window = 0; window < 4; window++)
            {
                if (Noise.Hash(i * 9 + window, floor, 4) > .35f)
                    stage.Over(Box(x + width * (.14f + window * .2f), -10 - height * .62f + floor * 15, width * .1f, 8), color.Tone(-.3f).Faded(.5f));
            }
        }
    }

    /// <summary>Home, far away, with smoke from the kitchen.</summary>
    private static void DrawHome(Stage stage, Settings settings) => stage.Layer(215, () =>
    {
        stage.Fill(Svg("M66 40 C156 0 206 -80 306 -92 C416 -102 476 -60 676 -30 L676 40 Z"), "#9cae6c");
        // The bushes follow the hump of the hill: the sine lifts the fourth to about -85 and lets
        // the eighth sink to about -44.5.
        for (int i = 0; i < 8; i++)
            stage.Foliage(176 + i * 44, -55 - 30 * MathF.Sin(i * .5f), 26, 18, Colors.Of("#7f9858"), i + 3);
        var stone = new Masonry(Colors.Of("#f6dfb0"), Colors.Of("#9a90a2"), Colors.Of("#bd7a60"), Colors.Of("#66707e"));
        stage.At(292, -84, 1.35f, () => Abbey.Draw(stage, stone, Math.Max(2, stage.Level), false));
        stage.Over(Svg("M404 -160 C388 -200 432 -224 414 -270 C404 -300 438 -320 432 -370 C456 -324 428 -296 440 -262 C454 -216 416 -196 416 -160 Z"),
            Colors.Of("#fffaf0").Faded(.6f), 6);
    });

    private static void DrawFlyover(Stage stage, Settings settings)
    {
        // The decks reach from x -41 to -20.5 and from -20.1 to -10.1, which leaves a gap of .4 m.
        // Both have their near face at z 62 - 3 = 59, where the rods and vines below are placed.
        DrawPier(stage, -27, 62, 9.5f, -14, 6.5f);
        DrawPier(stage, -13.5f, 62, 9.5f, -6.6f, 3.4f);
        stage.Stand(-10, 9.5f, 59, () =>
        {
            // Five bent rods stick out of the broken end near x -10, starting 20 to 108 cm above
            // the underside and so within the deck's 1.3 m. They have to move along with the
            // second pier's right edge.
            for (int i = 0; i < 5; i++)
                stage.Line(Svg($"M0 {-20 - i * 22} q60 {10 + i * 9} {90 + i * 12} {60 + i * 10}"), "#6a4a40", 6);
            stage.Vine($"M-300 0 C-280 120 -320 220 -290 420", Colors.Of("#7d9a50"), 60, 34, 3);
            stage.Vine($"M-120 0 C-140 90 -90 190 -110 300", Colors.Of("#8aa858"), 60, 34, 4);
            stage.Vine($"M-620 0 C-600 160 -650 300 -630 520", Colors.Of("#7d9a50"), 60, 34, 5);
        });
    }

    /// <summary>
    /// left and right are offsets from the pier's own x, so the deck can overhang unevenly. height
    /// is the underside of the deck, which adds 1.3 m on top.
    /// </summary>
    private static void DrawPier(Stage stage, float x, float z, float height, float left, float right)
    {
        stage.Block(new(x - .9f, x + .9f, 0, height, z, z + 1.6f), Concrete);
        stage.Block(new(x + left, x + right, height, height + 1.3f, z - 3, z + 5), Concrete.Tone(.1f), front: () =>
        {
            // The face is drawn in centimetres from its lower left corner. A deck of 20.5 m gives
            // 2050, and 2050 / 90 = 22.8 makes 23 streaks.
            float width = (right - left) * 100;
            stage.Fill(Box(0, -130, width, 26), Concrete.Tone(.3f));
            for (int i = 0; i < width / 90; i++)
                stage.Over(Box(i * 90 + 20 * Noise.Hash(i, 3, 3), -104, 10, 60 * Noise.Hash(i, 4, 4) + 20), Colors.Of("#5a4a50").Faded(.25f));
        });
    }

    private static void DrawRoad(Stage stage, Settings settings)
    {
        // Tells the lawn and the meadow where not to grow, so the road has to be drawn before
        // them. The hash changes about every 11 cm of z, which frays the border.
        stage.IsTrodden = (x, z) => MathF.Abs(x) < 3.2f + .9f * Noise.Hash((int)(z * 9), 1, 1);
        stage.Floor(.012f, () =>
        {
            SKColor kerb = Colors.Of("#c4b8a2"), line = Colors.Of("#e6d6ae");
            // x and z are in centimetres here: the asphalt is 8.6 m wide and runs from 2 m to 200
            // m away.
            stage.Fill(Polygon(-430, 200, 430, 200, 430, 20000, -430, 20000), Asphalt);
            stage.Fill(Polygon(-430, 200, -395, 200, -395, 20000, -430, 20000), kerb);
            stage.Fill(Polygon(395, 200, 430, 200, 430, 20000, 395, 20000), kerb);
            DrawRepairs(stage);
            // Dashes of 2 m start every 4.2 m; one whose hash is .22 or less is missing.
            for (int i = 0; i < 30; i++)
            {
                if (Noise.Hash(i, 7, 7) > .22f)
                    stage.Fill(Box(-8, 260 + i * 420, 16, 200), line);
            }

            stage.Over(Box(-360, 200, 11, 16000), line.Faded(.75f));
            stage.Over(Box(350, 200, 11, 16000), line.Faded(.75f));
            // DrawGrowth goes through the same 34 numbers to plant its tufts, so both counts have
            // to change together.
            for (int i = 0; i < 34; i++)
                DrawCrack(stage, Crack(i));

            // Soil where slabs have gone, and puddles full of sky.
            foreach (var (x, z, radius) in new[] { (250f, 520f, 86f), (-310f, 760f, 120f), (230f, 1250f, 130f), (-170f, 2100f, 190f) })
                DrawHole(stage, x, z, radius, Colors.Of("#7a6248"), Colors.Of("#57464a"));
            stage.Glossy(.95f, () =>
            {
                DrawHole(stage, -215, 455, 74, Colors.Of("#8a8f94"), Colors.Of("#6b6164"));
                DrawHole(stage, 150, 880, 80, Colors.Of("#8a8f94"), Colors.Of("#6b6164"));
            });
            // The verges come last because they creep over the kerbs, edge lines and cracks.
            DrawVerge(stage, -1);
            DrawVerge(stage, 1);
        });
    }

    private static void DrawRepairs(Stage stage)
    {
        for (int i = 0; i < 60; i++)
        {
            // Squaring the hash crowds the patches toward the viewer: .5 gives 700 + 6000 * .25 =
            // 2200, where an even spread would give 3700.
            float away = Noise.Hash(i, 1, 41), z = 700 + 6000 * away * away, x = -380 + 700 * Noise.Hash(i, 2, 41), size = 40 + 90 * Noise.Hash(i, 3, 41);
            stage.Over(Blob(x, z, x + size, z - size * .3f, x + size * 1.4f, z + size * .7f, x + size * .3f, z + size),
                Colors.Of(i % 2 == 0 ? "#a39c98" : "#7b7680").Faded(.4f));
        }
    }

    /// <summary>Green comes in from both sides.</summary>
    private static void DrawVerge(Stage stage, int side)
    {
        List<float> outline = [side * 600, 200, side * 600, 9000];
        // The outer edge above ends far away, so the inner edge has to run from far to near, or
        // the polygon would cross itself.
        for (int i = 60; i >= 0; i--)
        {
            // Equal steps of i multiply z by an equal factor, which puts more points near the
            // viewer: i 60 gives 9000, 30 about 1342 and 0 gives 200.
            float z = 200 * MathF.Pow(45, i / 60f);
            outline.AddRange([side * (430 - 150 * Noise.Rough(new(z * .004f, side * 4, 2)) * (.4f + Noise.Hash(i, side + 3, 2) * .8f)), z]);
        }

        stage.Fill(Polygon([.. outline]), "#98a65a");
    }

    private static void DrawHole(Stage stage, float x, float z, float radius, SKColor color, SKColor rim)
    {
        var outline = new float[44];
        // 22 points with two coordinates each fill the 44 floats, so these numbers and the divisor
        // below belong together.
        for (int i = 0; i < 22; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * MathF.Tau / 22);
            float size = radius * (.72f + .5f * Noise.Value(new(i * .6f, z, 1)));
            outline[2 * i] = x + size * 1.25f * cosine;
            outline[2 * i + 1] = z + size * sine;
        }

        SKPath hole = Polygon(outline);
        // The same outline, moved by 7, goes underneath, so a thin rim shows along one side of the
        // hole.
        stage.Fill(hole.Moved(0, 7), rim);
        stage.Fill(hole, color);
    }

    /// <summary>One crack as points with their width, in centimetres on the road.</summary>
    private static List<MeasuredPoint> Crack(int number)
    {
        // Everything follows from number, so DrawGrowth gets the very points that DrawRoad paints.
        // A hash of .5 starts the crack at z 290 * 18^.5 = 1230. Width and step grow with z, which
        // makes up for some of the shrinking with distance.
        float x = -420 + 840 * Noise.Hash(number, 1, 5), z = 290 * MathF.Pow(18, Noise.Hash(number, 2, 5)), angle = Noise.Hash(number, 3, 5) * MathF.Tau,
            width = 3 + z * .004f;
        List<MeasuredPoint> crack = [];
        // Stops early once x passes 425, just inside the asphalt's edge at 430, so a crack can
        // have fewer than 22 points.
        for (int i = 0; i < 22 && MathF.Abs(x) <= 425; i++)
        {
            // The width tapers before the hash roughens it: full at i 0, half at 11 and 1/22 at
            // 21.
            crack.Add((x, z, width * (1 - i / 22f) * (.5f + .9f * Noise.Hash(i, number, 11))));
            angle += (Noise.Hash(number, i, 6) - .5f) * 2.3f;
            float step = 7 + z * .016f;
            x += MathF.Cos(angle) * step * 1.3f;
            z += MathF.Sin(angle) * step;
        }

        return crack;
    }

    private static void DrawCrack(Stage stage, List<MeasuredPoint> crack)
    {
        // Cracks that left the road within a few steps are not worth an outline and are skipped.
        if (crack.Count < 5)
            return;
        List<float> outline = [];
        // Out along one side and back along the other closes the outline. The offsets .4 and .6
        // add up to Radius, which here holds the full width of the crack.
        foreach (MeasuredPoint point in crack)
            outline.AddRange([point.X - point.Radius * .4f, point.Y]);
        foreach (MeasuredPoint point in crack.AsEnumerable().Reverse())
            outline.AddRange([point.X + point.Radius * .6f, point.Y + point.Radius * .5f]);
        SKPath gap = Polygon([.. outline]);
        stage.Over(gap.Moved(1.5f, 5), Colors.Of("#d8c8b0").Faded(.7f));
        stage.Fill(gap, "#67575a");
    }

    /// <summary>An old road sign, repainted by hand: coffee, straight on.</summary>
    private static void DrawSign(Stage stage, Settings settings)
    {
        SKColor steel = Colors.Of("#a09a96");
        stage.Block(new(-6.1f, -5.8f, 0, 6.6f, 23, 23.3f), steel);
        stage.Block(new(5.8f, 6.1f, 0, 6.6f, 23, 23.3f), steel);
        stage.Block(new(-6.1f, 6.1f, 6.3f, 6.6f, 23, 23.3f), steel.Tone(.1f));
        // The board hangs at z 22.9, just in front of the posts at 23, and the vines follow at
        // 22.8, in front of the board. The inner At only adds the tilt of -4.
        stage.Stand(-2.6f, 6.75f, 22.9f, () => stage.At(0, 0, 1, () =>
        {
            SKColor paint = Colors.Of("#f6ead0");
            stage.Fill(Box(-190, 0, 400, 230, 14), "#e9dcc0");
            stage.Fill(Box(-182, 8, 384, 214, 10), Ink.Down(0, 230, Colors.Of("#5f8a78").Tone(.08f), Colors.Of("#4f7a6c")));
            stage.Over(Svg("M-182 170 C-120 150 -90 210 -20 196 L-60 222 L-182 222 Z"), Colors.Of("#9a6a4a").Faded(.5f));
            stage.At(-78, 176, 2.3f, () =>
            {
                stage.Mark(Svg("M22 -42 C44 -46 42 -12 20 -14"), paint, 7);
                stage.Over(Svg("M-27 -50 L27 -50 L21 0 L-21 0 Z"), paint);
            });
            stage.Mark(Svg("M120 180 L120 60 M82 98 L120 56 L158 98"), paint, 20);
        }, -4));
        stage.Stand(-2.6f, 6.5f, 22.8f, () =>
        {
            stage.Vine($"M190 0 C230 90 180 160 220 260", Colors.Of("#7d9a50"), 30, 17, 3);
            stage.Vine($"M300 -10 C280 60 330 120 300 190", Colors.Of("#8aa858"), 30, 17, 4);
            stage.Vine($"M-330 0 C-300 120 -350 200 -320 380", Colors.Of("#7d9a50"), 30, 17, 6);
        });
    }

    /// <summary>A delivery van that has become a flower bed.</summary>
    private static void DrawVan(Stage stage, Settings settings)
    {
        float x = settings.Number("x"), z = settings.Number("z");
        SKColor paint = settings.Color("c", "#c98a6a"), glass = Colors.Of("#5a6670"), rust = Colors.Of("#8a4a38"), light = Colors.Of("#b5483c");
        // The shadow lies on the floor in centimetres and comes before the body that covers it. At
        // 260 by 520 it shows around the van's 190 by 440.
        stage.Floor(.02f, () => stage.Over(Box(x * 100 - 20, z * 100 - 20, 260, 520, 40), Things.Shade, 12));
        stage.Block(new(x, x + 1.9f, .35f, 2.35f, z, z + 4.4f), paint, front: () =>
        {
            stage.Fill(Box(0, -200, 200, 60, 8), paint.Tone(.14f));
            stage.Fill(Box(14, -176, 80, 66, 8), glass);
            stage.Fill(Box(106, -176, 80, 66, 8), glass);
            stage.Over(Polygon(20, -112, 54, -174, 74, -174, 40, -112), Colors.Of("#cfe0e0").Faded(.5f));
            stage.Fill(Box(98, -190, 4, 180), paint.Tone(-.35f));
            stage.Fill(Box(8, -66, 18, 30, 4), light);
            stage.Fill(Box(174, -66, 18, 30, 4), light);
            stage.Fill(Box(70, -50, 60, 20, 3), "#e9dcc0");
            // The rust runs past the edges of the face, so Inside clips it; the side does the
            // same.
            stage.Inside(Box(0, -200, 200, 200), () => stage.Over(Blob(-20, -30, 40, -52, 90, -22, 150, -46, 220, -20, 220, 20, -20, 20), rust.Faded(.55f)));
            stage.Fill(Box(-4, -12, 208, 14, 5), "#8f8a8a");
        }, side: () =>
        {
            stage.Inside(Box(0, -200, 440, 200), () => stage.Over(Blob(-20, -60, 120, -90, 260, -40, 460, -80, 460, 20, -20, 20), rust.Faded(.4f)));
            stage.Fill(Arch(46, 88, 44), "#3f3236");
            stage.Fill(Arch(306, 88, 44), "#3f3236");
            stage.Fill(Box(280, -180, 110, 66, 10), glass);
        });
        foreach (float wheel in new[] { .2f, 1.5f })
            stage.Stand(x + wheel, 0, z + .02f, () => stage.Fill(Box(0, -44, 26, 44, 8), "#3a3238"));
        // The ground of 2.35 is the top of the block, so the tufts stand on the roof. They go from
        // z + 3.8 to z + .5, so nearer ones cover those behind.
        for (int i = 0; i < 16; i++)
            Plants.DrawTuft(stage, x + .1f + 1.7f * Noise.Hash(i, 1, 3), z + 3.8f - i * .22f, 30, Colors.Of("#86a350"), i,
                Colors.Of(i % 2 == 0 ? "#f3e4c6" : "#e0866a"), 2.35f);
    }

    /// <summary>Green in the cracks.</summary>
    private static void DrawGrowth(Stage stage, Settings settings)
    {
        SKColor[] flowers = [Colors.Of("#f6ead0"), Colors.Of("#e2b04f"), Colors.Of("#e0866a")];
        // Takes every third point of a crack, beginning with the second, and turns centimetres
        // into metres. Points at 340 cm or nearer are left out.
        var fromCracks = Enumerable.Range(0, 34).SelectMany(i => Crack(i).Where((point, place) => place % 3 == 1 && point.Y > 340)
            .Select(point => (X: point.X / 100, Z: point.Y / 100, Seed: i * 31 + (int)point.Y)));
        var anywhere = Enumerable.Range(0, 40).Select(i => (X: -4.2f + 8.4f * Noise.Hash(i, 2, 61), Z: 6 + 28 * Noise.Hash(i, 1, 61), Seed: i));
        // Both sets are merged before the sort, because a tuft of either may stand in front of one
        // of the other.
        foreach (var (x, z, i) in fromCracks.Concat(anywhere).OrderByDescending(tuft => tuft.Z))
        {
            // Squared below, so small tufts prevail: .5 gives 9 + 20 * .25 = 14 cm.
            float size = Noise.Hash(i, 3, 61);
            // Leaves 70 cm along the middle line bare. Seeds divisible by 5 flower: 35 / 5 % 3 = 1
            // picks the second colour.
            if (MathF.Abs(x) > .35f)
                Plants.DrawTuft(stage, x, z, 9 + 20 * size * size, Colors.Of("#8fac50").Tone((Noise.Hash(i, 4, 61) - .4f) * .3f), i,
                    i % 5 == 0 ? flowers[i / 5 % flowers.Length] : null);
        }
    }

    private static void DrawSapling(Stage stage, Settings settings) => stage.Stand(settings.Number("x"), 0, settings.Number("z"), () =>
    {
        SKColor bark = Colors.Of("#7a6a42");
        stage.Over(Oval(10, 0, 30, 6), Things.Shade);
        stage.Line(Svg("M0 0 C5 -26 -7 -52 1 -84"), bark, 2.6f);
        stage.Line(Svg("M0 -34 C10 -44 18 -50 24 -60 M-1 -48 C-12 -56 -18 -62 -22 -74"), bark, 1.7f);
        // The twigs follow the stem and its two branches, so their end points have to change with
        // the curves above.
        DrawTwig(stage, new(1, -30), new(1, -86), 8);
        DrawTwig(stage, new(8, -42), new(24, -60), 4);
        DrawTwig(stage, new(-7, -53), new(-22, -74), 4);
    });

    private static void DrawTwig(Stage stage, Vector2 from, Vector2 to, int leaves)
    {
        // Sets one leaf more than asked for, as both ends get one. leaves has to be at least 1,
        // since 0 would divide 0 by 0.
        for (int i = 0; i <= leaves; i++)
        {
            Vector2 at = Vector2.Lerp(from, to, i / (float)leaves);
            int side = i % 2 == 0 ? 1 : -1;
            // Leaves stand 58 degrees off upright, right and left in turn; the last leans only 8
            // and forms the tip.
            stage.Fill(Leaf(at.X, at.Y, 11 + 4 * Noise.Hash(i, leaves, 3), 5.4f, -90 + side * (i == leaves ? 8 : 58)),
                Ink.Along(at.X, at.Y, at.X + side * 10, at.Y - 8, Colors.Of("#7d9c48"), Colors.Of("#a9c25f").Tone(.1f * side)));
        }
    }
}

/*
 * Draws what stands outdoors and offers each drawing by name in Props, as a delegate that takes
 * the stage and the settings of one prop. A drawing reads its measures and colours, then paints
 * through callbacks on the stage, where one unit of the settings counts as 100. Some leave state
 * behind: the sky sets the sunlight and the mirrored distance, abbey, stall and supper candles add
 * lamps, and path, water and cliff set IsTrodden. That last one is assigned, not combined, so the
 * prop drawn last decides it.
 */
using Solvira.Studio.Painting;
using static Solvira.Studio.Painting.Shapes;

namespace Solvira.Studio.Places.Props;

/// <summary>Sky, ground, water and what people put up in the open.</summary>
internal static class Country
{
    private static readonly SKColor Wood = Colors.Of("#a5784c");

    /// <summary>
    /// A ridge hands its wave on twice, once as a float and once cut to an int, so a change of wave
    /// alters both arguments.
    /// </summary>
    public static readonly Dictionary<string, Prop> Props = new()
    {
        ["sky"] = DrawSky,
        ["ridge"] = (stage, settings) => stage.Layer(settings.Number("far", 300), () =>
            Views.Ridge(stage, settings.Number("y"), settings.Number("amp", 40), settings.Number("wave", 300), settings.Color("c", "#8c9a86"),
                (int)settings.Number("wave", 300))),
        ["ground"] = DrawGround,
        ["path"] = DrawPath,
        ["water"] = DrawWater,
        ["abbey"] = DrawAbbey,
        ["stall"] = DrawStall,
        ["supper"] = DrawSupper,
        ["cliff"] = DrawCliff,
    };

    private static void DrawSky(Stage stage, Settings settings)
    {
        Sky sky = stage.Hour.Sky;
        // Clouds are placed by shares of the horizon and so follow the camera. A glowing sky cuts
        // their strength to .34.
        float horizon = stage.Camera.Horizon, flat = sky.Glow > 0 ? .34f : 1;
        stage.MirroredDistance = 400;
        bool isLow = stage.Hour == Hour.Evening || stage.Hour == Hour.Dawn;
        // With a low sun, light depends on height alone: none up to 6, half at 15, full from 24.
        // At other hours the shade of leaves takes over.
        stage.Sunlight = isLow ? point => Math.Clamp((point.Y - 6) / 18, 0, 1) : SunBetweenLeaves;
        stage.Layer(500, () => stage.Glowing(1, () =>
        {
            Views.Air(stage, -horizon, 0, .8f);
            if (settings.Has("haze"))
                stage.Over(Box(-1000, -horizon, 2000, horizon), Ink.Down(-horizon, 0, settings.Color("haze", "").Faded(.5f), settings.Color("haze", "").Faded(.9f)));
            // A glow alone is not enough: the halo also needs the evening or the dawn.
            if (sky.Glow > 0 && isLow)
                stage.Over(Oval(300, -40, 620, 420), Ink.Around(300, -40, 620, sky.Horizon.Tone(.3f).Faded(.8f), sky.Horizon.Faded(0)));
            Views.Cloud(stage, 260, -.36f * horizon, 1050, 5, flat);
            Views.Cloud(stage, -380, -.60f * horizon, 760, 12, flat);
            Views.Cloud(stage, -240, -.17f * horizon, 560, 19, flat * .7f, .2f);
            Views.Cloud(stage, 340, -.76f * horizon, 420, 23, flat);
            Views.Cloud(stage, 420, -.22f * horizon, 560, 17, flat * .6f, .2f);
        }));
    }

    /// <summary>The broken shade of leaves on the ground near the viewer.</summary>
    private static float SunBetweenLeaves(Vector3 point)
    {
        // Spares the noise lookup. The last factor below is already 0 from a depth of 16 on, so
        // full sun there is no break.
        if (point.Z > 40)
            return 1;
        // Noise up to .58 gives no shade, and the shade fades out between depths 6 and 16. Noise
        // of .7 at depth 6 leaves 1 - .7 * .72 = .5 of the sun, at depth 11 about .75.
        float leaves = Grain.Cloud[Grain.At(point.X * 36 + point.Y * 24, point.Z * 22 + point.Y * 12)] / 255f;
        return 1 - .7f * Math.Clamp((leaves - .58f) * 6, 0, 1) * Math.Clamp((16 - point.Z) / 10, 0, 1);
    }

    private static void DrawGround(Stage stage, Settings settings)
    {
        SKColor near = settings.Color("c", "#8da35c"), dry = settings.Color("dry", "#c0a860");
        stage.Floor(0, () =>
        {
            stage.Fill(Box(-40000, 110, 80000, 60000), near);
            for (int i = 0; i < 260; i++)
            {
                // Squaring crowds the patches towards the viewer: a hash of .5 gives a depth of
                // 25.5, not the middle of the range. The sideways spread widens with depth.
                float away = Noise.Hash(i, 1, 3), z = 3 + 90 * away * away, x = (Noise.Hash(i, 2, 3) - .5f) * (6 + z * 1.5f);
                // Turns by threes: 0 is dry, 1 lighter, 2 darker, 3 dry again, 4 darker, 5
                // lighter.
                SKColor patch = Colors.Mixed(near, i % 3 == 0 ? dry : near.Tone(i % 2 == 0 ? -.22f : .2f), .7f);
                stage.Over(Oval(x * 100, z * 100, 60 + z * 16 * Noise.Hash(i, 3, 3), 30 + z * 5), patch.Faded(.35f));
            }

            for (int i = 0; i < settings.Number("stones"); i++)
            {
                // Depth grows by a power, from 300 towards 4200, with 1122 at a hash of .5. The
                // cube keeps most stones small: the same hash gives a size of 4.1 out of 12.
                float z = 300 * MathF.Pow(14, Noise.Hash(i, 1, 21)), x = (Noise.Hash(i, 2, 21) - .5f) * z * .8f, size = 3 + 9 * MathF.Pow(Noise.Hash(i, 3, 21), 3);
                stage.Over(Oval(x + size * .3f, z - size * .2f, size * 1.6f, size), Things.Shade);
                stage.Over(Oval(x, z, size * 1.3f, size * .9f), dry.Tone((Noise.Hash(i, 4, 21) - .4f) * .5f));
            }
        });
    }

    /// <summary>The trodden way from the distance to the viewer.</summary>
    private static void DrawPath(Stage stage, Settings settings)
    {
        SKPath way = Svg("M330 5700 C300 4200 -420 3300 -250 2300 C-110 1500 280 1300 190 900 C140 660 -90 520 -110 240 L200 240 C230 520 400 700 440 950 C480 1400 160 1700 80 2400 C0 3200 560 4200 500 5700 Z");
        SKColor earth = settings.Color("c", "#c9ab7e"), rut = earth.Tone(-.22f).Faded(.45f);
        // The delegate holds the path after this method returns, so the path must not be disposed
        // here. It gets settings units, hence the factor of 100.
        stage.IsTrodden = (x, z) => way.Contains(x * 100, z * 100);
        stage.Floor(.01f, () =>
        {
            stage.Fill(way, earth);
            stage.Inside(way, () =>
            {
                stage.Mark(Svg("M400 5700 C370 4200 -340 3300 -190 2300 C-50 1500 330 1300 250 900 C200 660 -30 520 -50 240"), rut, 26);
                stage.Mark(Svg("M450 5700 C420 4200 -260 3300 -100 2300 C40 1500 420 1300 370 900 C320 660 120 520 110 240"), rut, 26);
                for (int i = 0; i < 700; i++)
                {
                    // Grit is strewn over a box wider than the way, and Inside keeps it off the
                    // grass.
                    float z = 240 * MathF.Pow(12, Noise.Hash(i, 1, 31)), x = -400 + 950 * Noise.Hash(i, 2, 31), size = 1.5f + 3.5f * Noise.Hash(i, 3, 31);
                    stage.Over(Oval(x, z, size * 1.4f, size), earth.Tone((Noise.Hash(i, 5, 31) - .5f) * .8f));
                }
            });
        });
    }

    /// <summary>A river or a lake between two distances, with the far bank behind it.</summary>
    private static void DrawWater(Stage stage, Settings settings)
    {
        float near = settings.Number("z", 8) * 100, far = settings.Number("till", 40) * 100;
        SKColor color = settings.Color("c", "#7fa9b0");
        SKPath water = Svg($"M-9000 {far} L9000 {far} L9000 {near * 1.1f} C3000 {near * 1.06f} 900 {near * .92f} 200 {near} C-500 {near * 1.08f} -1400 {near * .94f} -9000 {near * 1.1f} Z");
        stage.Floor(.01f, () =>
        {
            stage.Glossy(settings.Number("gloss", .9f), () => stage.Fill(water, Ink.Down(near, far, color.Tone(-.12f), color.Tone(.12f))));
            stage.Inside(water, () =>
            {
                for (int i = 0; i < 240; i++)
                {
                    // Equal ratios instead of equal steps: between 800 and 4000 a hash of .5 lands
                    // at 1789, so the streaks lie denser near the viewer. The near distance must
                    // be above zero, as it divides the far one.
                    float z = near * MathF.Pow(far / near, Noise.Hash(i, 1, 51)), x = (Noise.Hash(i, 2, 51) - .5f) * z * 1.1f,
                        length = z * (.03f + .08f * Noise.Hash(i, 3, 51));
                    // The added 1 keeps near streaks from getting too thin to see.
                    stage.Over(Oval(x, z, length, z * .0022f + 1), (i % 3 == 0 ? color.Tone(.55f) : color.Tone(-.3f)).Faded(.5f));
                }

                stage.Mark(water, color.Tone(.6f).Faded(.6f), 14);
            });
        });
        // Only depth is tested, not the curved bank: with z at 8, everything from 7.84 on counts,
        // whatever its x.
        stage.IsTrodden = (x, z) => z * 100 > near * .98f;
    }

    private static void DrawAbbey(Stage stage, Settings settings)
    {
        float x = settings.Number("x"), z = settings.Number("z", 60), height = settings.Number("h", 31);
        var stone = new Masonry(Colors.Of("#dcc6a2"), Colors.Of("#857890"), Colors.Of("#a8705a"), Colors.Of("#4d4a60"));
        stage.Stand(x, 0, z, () => stage.At(0, 0, height, () => Abbey.Draw(stage, stone, (int)settings.Number("level", stage.Level), true)));
        // The lamp's sideways offset grows with the abbey: a height of 31 puts it 16.7 to the
        // right of x.
        stage.Lamps.Add(new(new(x + height * .54f, 2.6f, z - 6), new(2.2f, 1.1f, .4f), 4));
    }

    private static void DrawStall(Stage stage, Settings settings)
    {
        const float width = 2.3f;
        float x = settings.Number("x"), z = settings.Number("z"), left = x - width / 2, right = x + width / 2;
        // Boards and goods vary with the whole part of the depth, so stalls at 9.2 and 9.7 look
        // alike in both.
        int seed = (int)z;
        SKColor cloth = settings.Color("c", "#c8674a"), plain = Colors.Of("#f3e4c6");
        string[] goods = settings.Word("of", Things.OnStalls).Split(',');
        stage.Lamps.Add(new(new(x, 1.9f, z + .2f), new(.95f, .52f, .21f), 1.4f));
        // The stall is put up from back to front: rear posts, counter, goods, front posts, then
        // the awning.
        foreach (float post in new[] { left, right })
            stage.Block(new(post - .04f, post + .04f, 0, 2.3f, z + .9f, z + .98f), Wood.Tone(-.2f));
        stage.Block(new(left, right, 0, .85f, z + .2f, z + .9f), Wood, front: () =>
        {
            for (int i = 0; i < 6; i++)
                stage.Fill(Box(3 + i * 38, -82, 35, 79, 2), Wood.Tone((Noise.Hash(i, seed, 1) - .5f) * .3f));
        });
        // Seven places take the goods in turn, and a short list repeats. With seed 9 and four
        // goods the first is number 1. The seed must not be negative, since the remainder would be
        // too.
        for (int i = 0; i < 7; i++)
            Things.Stand(stage, goods[(i + seed) % goods.Length], left + .2f + i * .32f, .85f, z + .5f, .2f);
        foreach (float post in new[] { left, right })
            stage.Block(new(post - .04f, post + .04f, 0, 2.1f, z, z + .08f), Wood);
        // The cloth starts at the front edge and rises .45 for each unit of depth. Eight strips of
        // 32.5 make 260, the counter's 230 plus .15 on either side.
        stage.On(new(left - .15f, 2.1f, z - .15f), Vector3.UnitX, Vector3.Normalize(new(0, .45f, 1)), () =>
        {
            for (int i = 0; i < 8; i++)
                stage.Fill(Box(i * 32.5f, 0, 33, 130), i % 2 == 0 ? cloth : plain);
        });
        // The hanging flaps share the awning's corner and strip width, so their colours meet those
        // above.
        stage.Stand(left - .15f, 2.1f, z - .15f, () =>
        {
            for (int i = 0; i < 8; i++)
                stage.Fill(Svg($"M{i * 32.5f} -1 L{i * 32.5f + 32.5f} -1 L{i * 32.5f + 32.5f} 16 Q{i * 32.5f + 16} 30 {i * 32.5f} 16 Z"),
                    (i % 2 == 0 ? cloth : plain).Tone(-.08f));
        });
    }

    /// <summary>A long table that is laid for everybody, with benches and candles.</summary>
    private static void DrawSupper(Stage stage, Settings settings)
    {
        float left = settings.Number("x"), right = left + 1.55f, near = settings.Number("z"), far = near + 3.4f;
        stage.Floor(.012f, () => stage.Over(Box(left * 100 - 50, near * 100 - 20, 285, 390, 40), Things.Shade, 10));
        stage.Block(new(left - .62f, left - .28f, .38f, .45f, near, far), Wood.Tone(-.1f));
        foreach (float z in new[] { far - .3f, near + .2f })
        {
            stage.Block(new(left - .5f, left - .4f, 0, .38f, z, z + .1f), Wood.Tone(-.25f));
            stage.Block(new(left + .1f, left + .2f, 0, .72f, z, z + .1f), Wood.Tone(-.25f));
            stage.Block(new(right - .2f, right - .1f, 0, .72f, z, z + .1f), Wood.Tone(-.25f));
        }

        stage.Block(new(left, right, .70f, .76f, near, far), Wood.Tone(.06f), top: () => stage.Fill(Box(50, 0, 56, 340), "#efe0c2"));
        string[] laid = Things.OnTables.Split(',');
        // Goes from the far end, near + 3.05, to near + .25 in steps of .4, so nearer things are
        // drawn over farther ones.
        for (int i = 7; i >= 0; i--)
        {
            float z = near + .25f + i * 3 / 7.5f, middle = (left + right) / 2;
            Things.Stand(stage, laid[i % 2], left + .24f, .76f, z, .12f);
            Things.Stand(stage, laid[(i + 1) % 2], right - .24f, .76f, z, .12f);
            // Even rows get a candle, which adds a lamp as well, four in all. Odd rows take entry
            // 2 or 3: row 7 gives 2 + 3 % 2 = 3, row 5 gives 2. The list therefore needs at least
            // four names.
            if (i % 2 == 0)
                Lights.DrawCandle(stage, middle, .76f, z);
            else
                Things.Stand(stage, laid[2 + i / 2 % 2], middle, .76f, z, .15f);
        }

        stage.Block(new(right + .28f, right + .62f, .38f, .45f, near, far), Wood);
        foreach (float z in new[] { far - .3f, near + .2f })
            stage.Block(new(right + .4f, right + .5f, 0, .38f, z, z + .1f), Wood.Tone(-.2f));
    }

    /// <summary>The edge of high ground: behind it the land lies deep below.</summary>
    private static void DrawCliff(Stage stage, Settings settings)
    {
        float z = settings.Number("z", 9) * 100;
        SKColor grass = settings.Color("c", "#8da35c"), rock = settings.Color("rock", "#b39a82");
        SKPath edge = Svg($"M-9000 100 L9000 100 L9000 {z * 1.7f} C{z * .8f} {z * 1.36f} {z * .3f} {z * 1.02f} 60 {z} C{-z * .2f} {z * .98f} {-z * .5f} {z * 1.3f} -9000 {z * 1.5f} Z");
        stage.Floor(.01f, () =>
        {
            stage.Fill(edge, grass);
            stage.Inside(edge, () =>
            {
                // Both lines follow the outline and are cut by it, so just their inner halves
                // show: 23 of rock, with a lighter 7 at the very edge.
                stage.Mark(edge, rock, 46);
                stage.Mark(edge, rock.Tone(.35f), 14);
            });
        });
        // Land past the edge counts as trodden. The added 30 moves the test forward, so that the
        // last .3 before the edge counts too.
        stage.IsTrodden = (x, away) => !edge.Contains(x * 100, away * 100 + 30);
    }
}

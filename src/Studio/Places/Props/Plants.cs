/*
 * Paints plants, from a single tuft to a whole wood, out of many small leaves and dabs. Foliage,
 * Vine, DrawTree, DrawBush and DrawTuft are the building blocks, used by other props as well; the
 * private methods mostly scatter them over an area as the settings ask. Shapes and colours come
 * from Noise.Hash with a seed, so the scattering methods give their plants different seeds. Lawn,
 * meadow and flower field are sorted from far to near, so nearer plants cover farther ones. Lawn
 * and meadow also ask IsTrodden, which a road has to set beforehand.
 */
using Solvira.Studio.Painting;
using static Solvira.Studio.Painting.Shapes;

namespace Solvira.Studio.Places.Props;

/// <summary>Everything that grows.</summary>
internal static class Plants
{
    /// <summary>
    /// DrawBeds picks with a fixed % 4, so this needs at least four colours.
    /// </summary>
    private static readonly SKColor[] Flowers = [Colors.Of("#f3e4c6"), Colors.Of("#e0866a"), Colors.Of("#e2b04f"), Colors.Of("#b9a0c8")];

    /// <summary>
    /// The lambdas unpack settings for methods that are also called directly. A bush's r is in
    /// metres here and in centimetres from DrawBush on.
    /// </summary>
    public static readonly Dictionary<string, Prop> Props = new()
    {
        ["tree"] = (stage, settings) => DrawTree(stage, settings.Number("x"), settings.Number("z"), settings.Number("h", 7), settings.Color("c", "#7d9350"), (int)settings.Number("seed", 1), settings.Has("bare")),
        ["bush"] = (stage, settings) => DrawBush(stage, settings.Number("x"), settings.Number("z"), settings.Number("r", 1) * 100, settings.Color("c", "#6f8f52"), (int)settings.Number("seed", 1)),
        ["wood"] = DrawWood,
        ["hedge"] = DrawHedge,
        ["lawn"] = DrawLawn,
        ["meadow"] = DrawMeadow,
        ["beds"] = DrawBeds,
        ["flowers"] = DrawFlowers,
        ["bough"] = DrawBough,
        ["hanging"] = DrawHanging,
        ["vine"] = (stage, settings) => stage.Stand(settings.Number("x"), settings.Number("y", 2.5f), settings.Number("z", stage.Room.Back - .02f), () =>
            stage.Vine($"M0 0 C{-20 * settings.Number("bend", 1)} {settings.Number("long", 1) * 30} {20 * settings.Number("bend", 1)} {settings.Number("long", 1) * 60} {-6} {settings.Number("long", 1) * 100}",
                settings.Color("c", "#7da25c"), settings.Number("leaf", 10), settings.Number("leaf", 10) * .55f, (int)settings.Number("seed", 1))),
    };

    /// <summary>Leafage as three tones of dabs: a dark mass, the body, light from the upper left.</summary>
    public static void Foliage(this Stage stage, float x, float y, float radiusX, float radiusY, SKColor color, int seed, float dab = .2f, float light = .28f)
    {
        ReadOnlySpan<int> counts = [26, 46, 34];
        for (int tone = 0; tone < 3; tone++)
        {
            // Smaller dabs need greater numbers to cover the same mass: a dab of .115 gives (.2 /
            // .115)^1.7 = 2.56 and so 66, 117 and 87 dabs. dab has to be above 0.
            int count = (int)(counts[tone] * MathF.Pow(.2f / dab, 1.7f));
            for (int i = 0; i < count; i++)
            {
                // The root spreads the dabs evenly over the oval instead of crowding its middle.
                // The light tone keeps to the inner .72.
                float angle = Noise.Hash(i, seed, tone) * MathF.Tau, distance = MathF.Sqrt(Noise.Hash(i, seed, tone + 5)) * (tone == 2 ? .72f : .9f);
                float size = dab * (.7f + .7f * Noise.Hash(i, seed, tone + 9)) * MathF.Min(radiusX, radiusY);
                // tone - 1 is -1, 0 or 1: the dark dabs move right and down, the body stays, and
                // the light ones move left and up.
                float atX = x + MathF.Cos(angle) * distance * radiusX - (tone - 1) * radiusX * .12f;
                float atY = y + MathF.Sin(angle) * distance * radiusY - (tone - 1) * radiusY * .16f;
                // Grows toward the upper left and falls below 0 toward the lower right, so a dab's
                // place decides how bright it is.
                float up = (y - atY) / radiusY * .5f + (x - atX) / radiusX * .3f;
                SKColor leaf = color.Tone(tone == 0 ? -.34f : tone == 1 ? -.12f + up * .2f : Math.Clamp(light * (.35f + up), -.05f, .6f));
                stage.At(atX, atY, 1, () => stage.Fill(Oval(0, 0, size * 1.25f, size * .8f), leaf), Noise.Hash(i, seed, 3) * 70 - 55);
            }
        }
    }

    /// <summary>Leaves along a curve.</summary>
    public static void Vine(this Stage stage, string way, SKColor leaf, float size, float gap, int seed)
    {
        SKPath stem = Svg(way);
        stage.Line(stem, leaf.Tone(-.3f), size * .1f);
        // The measure holds native memory, hence the using. It measures the first contour, so way
        // should be one unbroken curve.
        using var measure = new SKPathMeasure(stem);
        int number = 0;
        // gap has to be above 0, or along would never reach the end. A curve without length gets
        // no leaves.
        for (float along = 0; along < measure.Length; along += gap, number++)
        {
            measure.GetPositionAndTangent(along, out SKPoint at, out SKPoint tangent);
            // The curve's direction in degrees. Each leaf turns 62 away from it, to either side in
            // turn, and chance shifts that by up to 15.
            float angle = MathF.Atan2(tangent.Y, tangent.X) * 180 / MathF.PI, chance = Noise.Hash(number, seed, 8);
            stage.Fill(Leaf(at.X, at.Y, size * (.7f + chance * .6f), size * .32f, angle + (number % 2 == 0 ? 62 : -62) + chance * 30 - 15),
                leaf.Tone((chance - .55f) * .55f));
        }
    }

    public static void DrawTree(Stage stage, float x, float z, float height, SKColor leaves, int seed, bool isBare = false) => stage.Stand(x, 0, z, () =>
    {
        // height is in metres and size is the same in centimetres; trunk, branches and crown are
        // shares of it.
        float size = height * 100;
        SKColor trunk = Colors.Of("#7a5a48");
        stage.Over(Oval(height * 12, 0, height * 30, height * 3), Things.Shade);
        stage.Fill(Svg($"M{-size * .035f} 0 C{-size * .01f} {-size * .2f} {-size * .03f} {-size * .4f} {-size * .05f} {-size * .55f} L{size * .04f} {-size * .55f} C{size * .02f} {-size * .3f} {size * .02f} {-size * .15f} {size * .05f} 0 Z"),
            Ink.Across(-size * .05f, size * .05f, trunk.Tone(.15f), trunk.Tone(-.3f)));
        // A bare tree gets nine branches, a leafy one two. Even ones go left and odd ones right,
        // and the whole-number twig / 2 starts each pair .06 of the size higher.
        int twigs = isBare ? 9 : 2;
        for (int twig = 0; twig < twigs; twig++)
        {
            int side = twig % 2 * 2 - 1;
            float from = size * (.42f + .06f * (twig / 2)), reach = size * (.15f + (isBare ? .1f * Noise.Hash(twig, seed, 2) : 0)),
                rise = size * (.13f + (isBare ? .16f * Noise.Hash(twig, seed, 3) : 0));
            stage.Line(Svg($"M0 {-from} q{side * reach * .4f} {-rise * .6f} {side * reach} {-rise}"), trunk.Tone(-.1f), size * (isBare ? .013f : .022f));
        }

        if (isBare)
            return;
        // Five overlapping clumps form the crown, which reaches about .80 + .16 = .96 of the
        // height. seed++ gives each clump its own leaves, so one tree uses up five seeds in a row.
        foreach (var (atX, atY, radiusX, radiusY, tone) in new[] { (.17f, .50f, .17f, .12f, -.14f), (-.17f, .49f, .18f, .12f, -.05f),
            (.10f, .64f, .20f, .15f, -.08f), (-.11f, .66f, .20f, .16f, .03f), (.01f, .80f, .19f, .16f, .06f) })
            stage.Foliage(size * atX * (.9f + .3f * Noise.Hash(seed, (int)(atX * 99), 1)), -size * atY, size * radiusX, size * radiusY, leaves.Tone(tone),
                seed++, .115f);
    });

    public static void DrawBush(Stage stage, float x, float z, float radius, SKColor color, int seed) => stage.Stand(x, 0, z, () =>
    {
        stage.Over(Oval(radius * .2f, 0, radius * 1.3f, radius * .14f), Things.Shade);
        // The half height of .72 exceeds the centre's .62, so the leaves reach down past the
        // ground line and the bush does not float.
        stage.Foliage(0, -radius * .62f, radius * 1.15f, radius * .72f, color, seed, .14f);
    });

    /// <summary>A tuft of grass, some with flowers.</summary>
    public static void DrawTuft(Stage stage, float x, float z, float height, SKColor color, int seed, SKColor? flower = null, float ground = 0) =>
        stage.Stand(x, ground, z, () =>
    {
        // height is in centimetres, while x, z and ground are metres. ground lifts the tuft onto a
        // surface, such as the roof of the van.
        stage.Over(Oval(height * .1f, 0, height * .55f, height * .08f), Things.Shade);
        for (int i = 0; i < 11; i++)
        {
            // The fraction of i * .618 scatters the blades without clusters over a fan of 95
            // degrees around upright, which is -90. For i 1 it is .618, so the blade leans .118 *
            // 95 = 11 degrees.
            float angle = -90 + (i * .618f % 1 - .5f) * 95, length = height * (.55f + .5f * Noise.Hash(i, seed, 1));
            stage.Fill(Leaf((i % 5 - 2) * height * .05f, 1, length, length * .055f, angle),
                Ink.Along(0, 0, 0, -length, color.Tone(-.42f), color.Tone((Noise.Hash(i, seed, 2) - .25f) * .4f)));
        }

        // Without a flower colour the pattern fails at once and the loop does not run. Otherwise
        // three stalks rise about 24 degrees apart.
        for (int i = 0; flower is { } petals && i < 3; i++)
        {
            var (sine, cosine) = MathF.SinCos((-90 + (i - 1) * 24 + 10 * Noise.Hash(i, seed, 4)) * MathF.PI / 180);
            float length = height * (.9f + .3f * Noise.Hash(i, seed, 3)), atX = cosine * length, atY = sine * length, size = height * .085f;
            stage.Line(0, 0, atX, atY, color.Tone(-.2f), height * .022f);
            // Six steps of 1.05 come close to a full turn of 6.28. The first three petals lie on
            // the lower side, as y grows downward, and are darker.
            for (int petal = 0; petal < 6; petal++)
                stage.Fill(Oval(atX + size * MathF.Cos(petal * 1.05f), atY + size * .8f * MathF.Sin(petal * 1.05f), size * .72f, size * .62f),
                    petals.Tone(petal < 3 ? -.1f : .15f));
            stage.Fill(Oval(atX, atY, size * .55f, size * .5f), "#e2a947");
        }
    });

    private static void DrawWood(Stage stage, Settings settings)
    {
        // Twelve trees from x -46 on, 8.4 m apart before the hash shifts them. The seed moves in
        // fives because DrawTree uses up five, so no two trees share a clump.
        for (int i = 0; i < 12; i++)
            DrawTree(stage, -46 + i * 8.4f + 3 * Noise.Hash(i, 1, 1), settings.Number("z") + 12 * Noise.Hash(i, 2, 1),
                settings.Number("h", 10) * (.75f + .5f * Noise.Hash(i, 3, 1)), settings.Color("c", "#75905a"), i * 5, settings.Has("bare"));
    }

    private static void DrawHedge(Stage stage, Settings settings)
    {
        // big enlarges the bushes and the step between them alike, so the hedge stays closed. It
        // has to be above -1, or x would not advance.
        float large = 1 + settings.Number("big"), z = settings.Number("z");
        SKColor[] greens = settings.Has("c") ? [settings.Color("c", "")] : [Colors.Of("#748f54"), Colors.Of("#8fa558"), Colors.Of("#748f54"), Colors.Of("#b08a5a")];
        for (float x = settings.Number("x"); x < settings.Number("to"); x += 2.5f * large)
        {
            // Adding 1000 keeps the seed positive down to an x of about -142; a negative one would
            // give a negative index into greens.
            int seed = (int)(x * 7) + 1000;
            float high = Noise.Hash(seed, 4, 4);
            // Squaring keeps most bushes small: high .5 and big 0 give (70 + 27.5) * 1.2 = 117 cm.
            DrawBush(stage, x, z + seed % 3, (70 + 110 * high * high) * large * 1.2f, greens[seed % greens.Length], seed);
        }
    }

    /// <summary>Short grass over open ground, finer with distance.</summary>
    private static void DrawLawn(Stage stage, Settings settings)
    {
        const int seed = 12;
        const float near = 2.9f, far = 34;
        SKColor color = settings.Color("c", "#8da35c");
        // The power spreads z by ratio, so the foreground gets more grass than an even spread
        // would give: a hash of .5 lands at 9.9 m instead of 18.5.
        var blades = Enumerable.Range(0, (int)settings.Number("n", 1900)).Select(i => (Z: near * MathF.Pow(far / near, Noise.Hash(i, 1, seed)), Number: i));
        foreach (var (z, i) in blades.OrderByDescending(blade => blade.Z))
        {
            // x spans .78 of the distance, so the lawn widens away from the viewer.
            float x = (Noise.Hash(i, 2, seed) - .5f) * .78f * z, length = 7 + 8 * Noise.Hash(i, 3, seed);
            // Leaving a tuft out does not change the others, since each one's values depend on its
            // own number.
            if (stage.IsTrodden(x, z))
                continue;
            stage.Stand(x, 0, z, () =>
            {
                for (int blade = 0; blade < 4; blade++)
                    stage.Over(Leaf(blade * 2.6f - 4, 1, length, length * .09f, -125 + blade * 22 + 14 * Noise.Hash(i, blade, seed)),
                        color.Tone((Noise.Hash(i, 5 + blade, seed) - .45f) * .5f));
            });
        }
    }

    /// <summary>Grass and flowers at the sides, thick toward the viewer; the middle stays calm.</summary>
    private static void DrawMeadow(Stage stage, Settings settings)
    {
        const int seed = 5;
        SKColor color = settings.Color("c", "#829a52");
        float free = settings.Number("free", .9f);
        var tufts = Enumerable.Range(0, (int)settings.Number("n", 150)).Select(i =>
        {
            // The power draws tufts toward the viewer: a hash of .5 gives 3.3 + 9.7 * .354 = 6.7
            // m. side is -1 for even and 1 for odd numbers.
            float z = 3.3f + 9.7f * MathF.Pow(Noise.Hash(i, 1, seed), 1.5f), side = i % 2 * 2 - 1;
            // The bare middle widens with distance: with free .9 at z 5, tufts stand between 1.35
            // and 2.85 m from it.
            return (X: side * (free + z * .09f + Noise.Hash(i, 2, seed) * z * .3f), Z: z, Number: i);
        });
        foreach (var (x, z, i) in tufts.OrderByDescending(tuft => tuft.Z))
        {
            if (!stage.IsTrodden(x, z))
                DrawTuft(stage, x, z, 20 + 22 * Noise.Hash(i, 3, seed), color.Tone((Noise.Hash(i, 4, seed) - .5f) * .3f), i,
                    i % 3 == 0 && !settings.Has("plain") ? Flowers[i / 3 % Flowers.Length] : null);
        }
    }

    /// <summary>A field in bloom, from far away to near.</summary>
    private static void DrawFlowers(Stage stage, Settings settings)
    {
        // z is the far end and till the near one; both have to be above 0 for the ratio below.
        // With 40 and 6, a hash of .5 lands at 15.5 m.
        float far = settings.Number("z", 40), near = settings.Number("till", 6);
        var tufts = Enumerable.Range(0, (int)settings.Number("n", 400)).Select(i => (Z: near * MathF.Pow(far / near, Noise.Hash(i, 1, 71)), Number: i));
        // z * .5 adds 20 cm at 40 m, which offsets part of the shrinking with distance. z / 5
        // shifts the order of colours every 5 m.
        foreach (var (z, i) in tufts.OrderByDescending(tuft => tuft.Z))
            DrawTuft(stage, (Noise.Hash(i, 2, 71) - .5f) * z * .9f, z, 24 + 20 * Noise.Hash(i, 3, 71) + z * .5f, Colors.Of("#8fae54"), i,
                Flowers[(i + (int)(z / 5)) % Flowers.Length]);
    }

    private static void DrawBeds(Stage stage, Settings settings)
    {
        // Row 0 is the farthest, and each next one lies gap nearer, so the rows cover each other
        // rightly.
        for (int row = 0; row < settings.Number("rows", 3); row++)
        {
            float x = settings.Number("x"), z = settings.Number("z") - row * settings.Number("gap", 2.1f), width = settings.Number("w", 4.1f);
            stage.Floor(.02f, () => stage.Fill(Box(x * 100 - 20, z * 100 - 45, width * 100 + 20, 95, 20), "#6f5240"));
            // A width of 4.1 gives nine tufts, half a metre apart. row * 9 keeps the seeds of the
            // rows apart up to that number.
            for (int i = 0; i < width * 2; i++)
                DrawTuft(stage, x + .1f + i * .5f, z, 46, Colors.Of(row % 2 == 0 ? "#9fb85e" : "#6f9a62"), i + row * 9, row % 3 == 1 ? Flowers[row % 4] : null);
        }
    }

    /// <summary>A bough that reaches into the picture near the viewer; it frames the view.</summary>
    private static void DrawBough(Stage stage, Settings settings)
    {
        const int seed = 3;
        int side = settings.Number("side", 1) > 0 ? 1 : -1;
        SKColor color = settings.Color("c", "#5f7a4c");
        // The bough starts 40 past the camera's Middle, on the left for side 1, and grows across
        // to the other side.
        float x = -side * (stage.Camera.Middle + 40), y = -stage.Camera.Horizon - 35;
        stage.Layer(2.6f, () =>
        {
            stage.Line(Svg($"M{x} {y} q{side * 190} 20 {side * 420} 150"), color.Tone(-.62f), 17);
            for (int i = 0; i < 84; i++)
            {
                float along = Noise.Hash(i, 1, seed), length = 46 + 34 * Noise.Hash(i, 3, seed);
                // The leaves follow the bough's fall, 20 + 130 = 150 at its end, and reach
                // slightly past it, 450 against 420. The last factor narrows their scatter from
                // 1.1 at the start to .5 at the tip.
                float leafX = x + side * along * 450, leafY = y + 20 * along + 130 * along * along + (Noise.Hash(i, 2, seed) - .42f) * 190 * (1.1f - along * .6f);
                stage.Fill(Leaf(leafX, leafY, length, length * .24f, 90 - side * 40 + (Noise.Hash(i, 4, seed) - .5f) * 110),
                    Ink.Along(leafX, leafY, leafX + 20, leafY + length, color.Tone(-.5f), color.Tone(-.32f + .5f * Noise.Hash(i, 5, seed) * along)));
            }
        });
    }

    private static void DrawHanging(Stage stage, Settings settings)
    {
        float x = settings.Number("x"), y = settings.Number("y", 2.5f), z = settings.Number("z", 4);
        // Painted from back to front: the cords, then the pot that hangs from them, then the vines
        // 1 cm nearer, which trail over its rim.
        stage.Stand(x, y, z, () =>
        {
            stage.Line(-13, 0, 0, -60, "#8a6a4a", 1);
            stage.Line(13, 0, 0, -60, "#8a6a4a", 1);
            stage.Line(0, -60, 0, -200, "#8a6a4a", 1);
        });
        Things.Stand(stage, "plant", x, y - .14f, z, .42f);
        stage.Stand(x, y, z - .01f, () =>
        {
            stage.Vine($"M-10 2 C-22 14 -16 36 -22 62", Colors.Of("#7da25c"), 9, 5, 1);
            stage.Vine($"M4 4 C0 20 8 34 2 48", Colors.Of("#6f9a55"), 9, 5, 2);
            stage.Vine($"M12 2 C24 12 18 40 26 80", Colors.Of("#87a860"), 9, 5, 3);
        });
    }
}

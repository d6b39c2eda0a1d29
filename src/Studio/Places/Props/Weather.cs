/*
 * Draws things in the air and the deep valley, looked up by name in Props and called with the
 * stage and the prop's settings. Layer numbers give the depth, larger being farther: moon 490,
 * fireworks 480, valley 45, flakes between 30 and 3. Snow and petals share DrawFlakes, which
 * scatters the places and sizes and leaves the painting of one flake to the function passed in.
 * The fireworks also add lamps to the stage, and the valley borrows its far bank from Views.Ridge.
 */
using Solvira.Studio.Painting;
using static Solvira.Studio.Painting.Shapes;

namespace Solvira.Studio.Places.Props;

/// <summary>What hangs or falls in the air.</summary>
internal static class Weather
{
    /// <summary>
    /// Petals turn by 47 degrees per index, wrapped at 360: petal 10 stands at 110. As 47 and 360
    /// share no factor, 360 petals in a row have different angles.
    /// </summary>
    public static readonly Dictionary<string, Prop> Props = new()
    {
        ["moon"] = DrawMoon,
        ["fireworks"] = DrawFireworks,
        ["snowfall"] = (stage, settings) => DrawFlakes(stage, settings, (x, y, size, _) => stage.Over(Oval(x, y, size, size), Colors.Of("#fffaf2").Faded(.85f))),
        ["petals"] = (stage, settings) => DrawFlakes(stage, settings, (x, y, size, i) => stage.Over(Leaf(x, y, size * 3.4f, size * 1.3f, i * 47 % 360), settings.Color("c", "#f3c0a8").Tone(.3f * (Noise.Hash(i, 4, 4) - .5f)))),
        ["valley"] = DrawValley,
    };

    private static void DrawMoon(Stage stage, Settings settings) => stage.Layer(490, () => stage.Glowing(1, () =>
    {
        float x = settings.Number("x", 180), y = settings.Number("y", -700), radius = settings.Number("r", 58);
        stage.Over(Oval(x, y, radius * 3.4f, radius * 3.4f), Ink.Around(x, y, radius * 3.4f, Colors.Of("#ffedc4").Faded(.45f), Colors.Of("#ffedc4").Faded(0)));
        stage.Fill(Oval(x, y, radius, radius), Ink.Around(x - radius * .3f, y - radius * .3f, radius * 1.6f, Colors.Of("#fffaea"), Colors.Of("#f0d9a4")));
        // Spots are given in parts of the radius, so they follow the "r" setting: at 58 the first
        // lies 17.4 right and 11.6 up, and is 11.6 in size.
        foreach (var (right, down, size) in new[] { (.3f, -.2f, .2f), (-.25f, .3f, .26f), (.2f, .42f, .13f), (-.4f, -.3f, .12f) })
            stage.Over(Oval(x + right * radius, y + down * radius, size * radius, size * radius * .9f), Colors.Of("#d9bd8a").Faded(.45f));
    }));

    /// <summary>Three great flowers of light, and their glow on everything below.</summary>
    private static void DrawFireworks(Stage stage, Settings settings)
    {
        (float X, float Y, float Radius, string Color)[] flowers = [(-200, -690, 210, "#ffb066"), (190, -820, 170, "#ff8a7a"), (90, -520, 130, "#9fe0c8"),
            (-330, -430, 84, "#ffe08a"), (380, -560, 74, "#c9b0f0")];
        stage.Layer(480, () => stage.Glowing(1.6f, () =>
        {
            foreach (var (x, y, radius, name) in flowers)
            {
                SKColor color = Colors.Of(name);
                stage.Over(Oval(x, y, radius * 1.3f, radius * 1.3f), Ink.Around(x, y, radius * 1.3f, color.Faded(.32f), color.Faded(0)));
                for (int ring = 1; ring <= 3; ring++)
                {
                    for (int ray = 0; ray < 26; ray++)
                    {
                        // Rays are .242 radians apart and each ring turns by .12, about half a
                        // gap, so ring 2 points between the rays of ring 1 and ring 3 nearly lines
                        // up with ring 1 again.
                        var (sine, cosine) = MathF.SinCos(ray * MathF.Tau / 26 + ring * .12f);
                        // Droop grows with the square of the distance: in a flower of radius 210 a
                        // spark at 70 sinks 2.8 pixels and one at 210 sinks 25.2. The radius also
                        // seeds the hash, so flowers of equal radius would get equal rays.
                        float far = radius * ring / 3 * (.92f + .14f * Noise.Hash(ray, ring, (int)radius)), droop = far * far / radius * .12f;
                        // A thin wedge over the last 26% of the ray. The droop is added at the tip
                        // alone, which bends the streak downwards.
                        stage.Over(Polygon(x + cosine * far * .74f - sine * 1.2f, y + sine * far * .74f, x + cosine * far, y + sine * far + droop,
                            x + cosine * far * .74f + sine * 1.2f, y + sine * far * .74f + 1.4f), color.Tone(.3f).Faded(.75f));
                        stage.Fill(Oval(x + cosine * far, y + sine * far + droop, 2 + ring * .8f, 2 + ring * .8f), color.Tone(ring == 3 ? .2f : .6f));
                    }
                }
            }
        }));
        // These two lamps carry the glow onto the scene. Their positions are set by hand, apart
        // from the pixel places in the flowers table, so moving a flower does not move its light.
        stage.Lamps.Add(new(new(-2, 7, 12), new(.9f, .5f, .3f), 7));
        stage.Lamps.Add(new(new(3, 7, 14), new(.7f, .35f, .4f), 7));
    }

    /// <summary>Things in the air at many distances; few are near.</summary>
    private static void DrawFlakes(Stage stage, Settings settings, Action<float, float, float, int> draw)
    {
        // Flakes spread over the whole picture: x is centred on 0, and y runs from minus the
        // horizon to the picture's height less the horizon.
        float width = stage.Camera.Width, high = Camera.Height;
        for (int i = 0; i < settings.Number("n", 260); i++)
        {
            // The fifth power makes near flakes rare: a hash of .5 gives near = .03, so size 1.8
            // at depth 29.2, while a hash close to 1 gives 7.6 at depth 3.
            float near = MathF.Pow(Noise.Hash(i, 3, 77), 5), x = (Noise.Hash(i, 1, 77) - .5f) * width, y = high * Noise.Hash(i, 2, 77) - stage.Camera.Horizon;
            stage.Layer(30 - 27 * near, () => draw(x, y, 1.6f + 6 * near, i));
        }
    }

    /// <summary>Deep below a cliff: the river in its haze, and a far bank that one can only guess.</summary>
    private static void DrawValley(Stage stage, Settings settings)
    {
        SKColor river = settings.Color("c", "#b8604f"), bank = settings.Color("bank", "#b08a72");
        stage.Layer(45, () =>
        {
            Views.Ridge(stage, 26, 16, 300, Ink.Down(0, 460, bank.Tone(.25f), bank.Tone(-.2f)), 3);
            // One outline serves as fill, clip, edge mark and keep-out area for the bushes, so a
            // change here moves them together.
            SKPath water = Svg("M-110 40 C-40 62 250 60 250 92 C250 128 -260 128 -300 196 C-340 270 40 300 130 470 L900 470 C700 330 0 270 20 206 C40 150 420 146 400 92 C388 52 90 52 -60 40 Z");
            stage.Glossy(.2f, () => stage.Fill(water, Ink.Down(40, 460, river.Tone(.2f), river.Tone(-.1f))));
            stage.Inside(water, () =>
            {
                stage.Mark(water, river.Tone(.6f).Faded(.5f), 7);
                for (int i = 0; i < 90; i++)
                {
                    // The same number sets the height and the size of a streak: 16 by 1 at the far
                    // end, growing towards 86 by 3 at the near end.
                    float down = Noise.Hash(i, 2, 9);
                    stage.Over(Oval(-400 + 1200 * Noise.Hash(i, 1, 9), 46 + 400 * down, 16 + 70 * down, 1 + 2 * down), river.Tone(i % 2 == 0 ? .5f : -.25f).Faded(.5f));
                }
            });
            for (int i = 0; i < 70; i++)
            {
                // Rising i moves down the slope, so near bushes cover far ones. The power crowds
                // them towards the top: i = 35 lands at y 169 with size 21.
                float down = MathF.Pow(i / 70f, 1.6f), x = -640 + 1280 * Noise.Hash(i, 1, 5), y = 44 + 380 * down, size = 8 + 40 * down;
                // The foot and both sides are tested against the river; a bush that touches it is
                // left out, so fewer than 70 may appear.
                if (!water.Contains(x, y + size * .6f) && !water.Contains(x + size, y) && !water.Contains(x - size, y))
                    stage.Foliage(x, y, size * 1.25f, size, bank.Tone(-.28f + .2f * Noise.Hash(i, 3, 5)), i);
            }
        });
    }
}

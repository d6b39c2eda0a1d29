/*
 * Paints leaves, trees, ridges, clouds and sky, and combines them in AbbeyView. Scatter comes from
 * Noise, fed with loop indices and a seed, so a seed is what tells two similar shapes apart. Tree
 * builds its crown from Leaves, and Air takes its colours and star count from a Sky. Painting runs
 * from far to near, and later layers cover earlier ones, so the order of the calls is part of the
 * picture.
 */
using static Solvira.Studio.Places.Shape;

namespace Solvira.Studio.Places;

/// Nature in flat layers; drawn in picture pixels.
public static class Outdoors
{
    /// Leafage as three tones of dabs: dark mass, body, light from the upper left.
    public static void Leaves(this Pen p, float x, float y, float rx, float ry, SKColor c, int seed, float dab = .2f, float light = .28f)
    {
        for (int tone = 0; tone < 3; tone++)
        {
            // Smaller dabs need more of them to close the surface: at dab = .115 the counts 26, 46
            // and 34 grow to 66, 117 and 87.
            int n = (int)((tone == 0 ? 26 : tone == 1 ? 46 : 34) * MathF.Pow(.2f / dab, 1.7f));
            for (int i = 0; i < n; i++)
            {
                // The square root spreads the dabs evenly over the oval; without it they would
                // crowd at the centre. The light tone keeps to a smaller radius, so a darker
                // border remains.
                float a = Noise.Hash(i, seed, tone) * 6.283f, r = MathF.Sqrt(Noise.Hash(i, seed, tone + 5)) * (tone == 2 ? .72f : .9f),
                    d = (dab * (.7f + .7f * Noise.Hash(i, seed, tone + 9))) * MathF.Min(rx, ry);
                // The dark tone shifts right and down, the light tone left and up, and the middle
                // one stays.
                float px = x + MathF.Cos(a) * r * rx - (tone - 1) * rx * .12f, py = y + MathF.Sin(a) * r * ry - (tone - 1) * ry * .16f;
                // Grows toward the upper left of the clump, which makes dabs there lighter in the
                // second and third tone.
                float up = (y - py) / ry * .5f + (x - px) / rx * .3f;
                var k = c.Tone(tone == 0 ? -.34f : tone == 1 ? -.12f + up * .2f : Math.Clamp(light * (.35f + up), -.05f, .6f));
                p.At(px, py, 1, () => p.Fill(Oval(0, 0, d * 1.25f, d * .8f), k), Noise.Hash(i, seed, 3) * 70 - 55);
            }
        }
    }

    /// <summary>
    /// x, y is the foot, and the sizes are fractions of h, so a tree scales as a whole. The crown
    /// comes last and hides the upper ends of trunk and limbs.
    /// </summary>
    public static void Tree(this Pen p, float x, float y, float h, SKColor c, SKColor trunk, int seed, float dab = .115f)
    {
        p.Fill(Svg($"M{x - h * .035f} {y} C{x - h * .01f} {y - h * .2f} {x - h * .03f} {y - h * .4f} {x - h * .05f} {y - h * .55f} L{x + h * .04f} {y - h * .55f} C{x + h * .02f} {y - h * .3f} {x + h * .02f} {y - h * .15f} {x + h * .05f} {y} Z"), Ink.Across(x - h * .05f, x + h * .05f, trunk.Tone(.15f), trunk.Tone(-.3f)));
        foreach (var s in new[] { -1f, 1f })
            p.Stroke(Svg($"M{x} {y - h * .42f} q{s * h * .06f} {-h * .08f} {s * h * .15f} {-h * .13f}"), trunk.Tone(-.1f), h * .022f, true);
        // Each clump holds offset, radii and tone as shares of h, lowest first, so the top
        // overlaps the rest. The seed goes up by one per clump; trees whose seeds lie less than
        // five apart share clump patterns.
        foreach (var (dx, dy, rx, ry, k) in new[] { (.17f, .50f, .17f, .12f, -.14f), (-.17f, .49f, .18f, .12f, -.05f),
            (.10f, .64f, .20f, .15f, -.08f), (-.11f, .66f, .20f, .16f, .03f), (.01f, .80f, .19f, .16f, .06f) })
            p.Leaves(x + h * dx * (.9f + .3f * Noise.Hash(seed, (int)(dx * 99), 1)), y - h * dy, h * rx, h * ry, c.Tone(k), seed++, dab);
    }

    /// Rolling ridge from the left edge to the right, filled down to y1.
    public static void Ridge(this Pen p, float y, float amp, float wave, Ink ink, int seed, float x0 = 0, float x1 = 2048, float y1 = 2048)
    {
        p.Fill(Make(b =>
        {
            b.MoveTo(x0, y1);
            // Runs up to one step past x1, so the right edge is covered when the width is no
            // multiple of 8. A noise value of .5 leaves the line at y; with amp = 40, a value of
            // .75 lifts it by 20.
            for (float x = x0; x <= x1 + 8; x += 8)
                b.LineTo(x, y - amp * (Noise.Fbm(new(x / wave, seed, 2)) - .5f) * 2);
            b.LineTo(x1, y1);
            b.Close();
        }), ink);
    }

    /// Heaped cloud: bumps in three tones, lit from the upper left, dissolving at its foot. flat below 1 makes evening streaks.
    public static void Cloud(this Pen p, float x, float y, float w, SKColor light, SKColor shade, int seed, float flat = 1)
    {
        var c = p.C;
        c.Save();
        c.Translate(x, y);
        c.Scale(1, flat);
        // The cloud gets a layer of its own, because the fade at the end erases by alpha and would
        // otherwise erase the sky as well.
        c.SaveLayer(new SKRect(-w, -w, w, w * .3f), null);
        for (int t = 0; t < 4; t++)
            for (int i = 0; i < 34; i++)
            {
                // k is the place across the cloud, and env shrinks to nothing at k = -1 and 1,
                // which gives the heap its rounded sides. Neither depends on t, so the four tones
                // of a bump sit together.
                float k = Noise.Hash(i, seed, 1) * 2 - 1,
                    env = MathF.Pow(1 - k * k, .7f) * (.55f + .45f * Noise.Value(new(k * 2.2f + seed, 1, 1))),
                    r = w * (.035f + .06f * Noise.Hash(i, seed, t + 2)) * (.5f + env * .7f);
                float up = env * w * .27f * MathF.Sqrt(Noise.Hash(i, seed, 7)) * (1 - t * .03f);
                // Each further tone is smaller and moved up and left, so the shade stays visible
                // at the lower right.
                p.Over(Oval(k * w * .5f - t * r * .22f, -up - t * r * .24f, r * 1.2f * (1 - t * .13f), r * (1 - t * .13f)),
                    Hue.Mix(shade, light, new[] { 0, .45f, .8f, 1 }[t]));
            }

        // Full strength down to -.2 w, gone at .05 w.
        using var fade = new SKPaint
        {
            BlendMode = SKBlendMode.DstIn,
            Shader = SKShader.CreateLinearGradient(new(0, -w * .20f), new(0, w * .05f), [SKColors.White, SKColors.White.WithAlpha(0)],
            SKShaderTileMode.Clamp)
        };
        c.DrawRect(new SKRect(-w, -w, w, w * .3f), fade);
        // The first Restore lays the faded layer on the picture, the second takes back shift and
        // flattening.
        c.Restore();
        c.Restore();
    }

    public static void Air(this Pen p, Sky k, float top, float horizon, float x0 = 0, float x1 = 2048)
    {
        // The box is filled over the full height, but the colours run only between top and horizon
        // and stay constant beyond.
        p.Fill(Box(x0, 0, x1 - x0, 2048), Ink.Down(top, horizon, k.Air));
        // Stars = .25 gives 43 stars, 0 gives none. The fourth power keeps a star near radius 1
        // unless its hash is close to 1: a hash of .5 adds only .14.
        for (int i = 0; i < 170 * k.Stars; i++)
            p.Over(Oval(x0 + (x1 - x0) * Noise.Hash(i, 1, 1), top + (horizon - top) * .75f * Noise.Hash(i, 2, 1), 1
                + 2.2f * MathF.Pow(Noise.Hash(i, 3, 1), 4), 1 + 2.2f * MathF.Pow(Noise.Hash(i, 3, 1), 4)),
                "#fff6e0".A(.35f + .6f * Noise.Hash(i, 4, 1)));
    }

    /// The country around the abbey, as seen from the cafe.
    public static void AbbeyView(Stage s, Sky k, int level)
    {
        // Weighs the top sky colour by brightness: the daytime sky gives about .03, the night sky
        // about .82, which the clamp in L lowers to .72.
        float dim = 1 - (k.Air[0].Red * .3f + k.Air[0].Green * .59f
            + k.Air[0].Blue * .11f) / 165f;      // how far the land sinks into the colour of the air
        // Mixes toward the top of the sky for the hour first, then toward the horizon colour for
        // distance.
        SKColor L(string c, float far = 0) => Hue.Mix(Hue.Mix(Hue.Of(c), k.Air[0], Math.Clamp(dim, 0, .72f)), k.Air[^1], far);
        s.Air(k, 330, 960, 500, 1300);
        s.Cloud(990, 590, 330, k.CloudLight, k.CloudShade, 3);
        s.Cloud(640, 470, 210, k.CloudLight, k.CloudShade, 8);
        s.Ridge(860, 40, 260, Ink.Down(820, 960, L("#94b4b8", .3f), L("#bccfb4", .3f)), 4);
        s.Ridge(915, 26, 180, Ink.Down(880, 990, L("#a0bc98", .12f), L("#c4cd9c", .12f)), 7);
        for (int i = 0; i < 7; i++)
            s.Leaves(560 + i * 105, 962, 44, 30 + 14 * Noise.Hash(i, 2, 2), L("#8fae84"), i + 40);
        // Painted after the distant trees and before the near ridge, which can then overlap its
        // foot. Levels above 3 look like 3.
        s.At(742, 1012, 4.5f, () => Abbey.Draw(s, L("#f0d8aa"), L("#a69aa6"), L("#bd846a"), L("#66707e"), Math.Min(level, 3), k.Glow));
        s.Ridge(1012, 10, 90, Ink.Down(1000, 1080, L("#b7c07c"), L("#8fa661")), 11);
        for (int i = 0; i < 9; i++)
            s.Leaves(570 + i * 78, 1040, 40, 26 + 22 * Noise.Hash(i, 5, 2), L("#7c9c58"), i + 60);
    }
}

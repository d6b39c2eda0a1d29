/*
 * Draws small objects such as mugs, books and plants as extension methods on Pen, each from
 * silhouettes laid one over another, so the order of calls inside a method decides what covers
 * what. A Mat tells Body how to shade a silhouette; Pot builds a cylinder for Body, and Mug and
 * Plant build on Pot. Books, Plant and Vine vary their pieces with a hash of index and seed. Up is
 * negative y.
 */
using static Solvira.Studio.Places.Shape;

namespace Solvira.Studio.Places;

/// What a thing is made of: colour, shine 0..1, clearness 0..1.
public readonly record struct Mat(SKColor C, float Shine = 0, float Clear = 0)
{
    /// <summary>
    /// The numbers of these presets choose the path through Body: Ceramic gets the highlight band,
    /// Metal passes .9 and gets the striped gradient, Wood, Paper and Cloth get neither, and Glass
    /// goes the clear way because its clearness is above 0.
    /// </summary>
    public static Mat Ceramic(string c) => new(Hue.Of(c), .75f);
    public static Mat Paper(string c) => new(Hue.Of(c), 0);
    public static Mat Wood(string c) => new(Hue.Of(c), .12f);
    public static Mat Metal(string c) => new(Hue.Of(c), 1);
    public static Mat Glass(string c) => new(Hue.Of(c), .9f, .62f);
    public static Mat Cloth(string c) => new(Hue.Of(c), 0);
}

/// Small objects shared by places and merge items. Foot at 0,0; about 100 units are a hand-sized thing; light from the left.
public static class Things
{
    /// Shade any silhouette as a round body.
    public static void Body(this Pen p, SKPath s, Mat m)
    {
        // Tight bounds follow the curve itself; control points outside it would widen the gradient
        // and push the highlights off the body.
        var b = s.TightBounds;
        float x0 = b.Left, x1 = b.Right, w = x1 - x0, h = b.Height;
        var c = m.C;
        // A clear body is finished in this branch. Its middle keeps 1 - Clear as opacity, .38 for
        // Glass, so what was painted before shows through.
        if (m.Clear > 0)
        {
            p.Over(s, Ink.Across(x0, x1, c.Tone(.35f).A(.75f), c.Tone(.3f).A(1 - m.Clear), c.A(1 - m.Clear), c.Tone(-.2f).A(.8f)));
            p.In(s, () =>
            {
                p.Over(Box(x0 + w * .14f, b.Top + h * .06f, w * .1f, h * .86f, w * .05f), "#ffffff".A(.6f), w * .012f);
                p.Over(Box(x0 + w * .8f, b.Top + h * .12f, w * .05f, h * .7f, w * .02f), "#ffffff".A(.35f), w * .01f);
            });

            return;
        }

        p.Fill(s, m.Shine > .9f
            ? Ink.Across(x0, x1, c.Tone(-.1f), c.Tone(.55f), c.Tone(.1f), c.Tone(-.42f), c.Tone(-.2f), c.Tone(.2f), c.Tone(-.25f))
            : Ink.Across(x0, x1, c.Tone(.14f), c.Tone(.26f), c.Tone(.06f), c.Tone(-.12f), c.Tone(-.3f), c.Tone(-.2f)));
        p.In(s, () =>
        {
            p.Over(Box(x0, b.Bottom - h * .3f, w, h * .3f),
                Ink.Down(b.Bottom - h * .3f, b.Bottom, c.Tone(-.6f).A(0), c.Tone(-.6f).A(.28f)));
            // Ceramic gets a band of .55 * .75 = .41 opacity. Above .9 the gradient has a bright
            // stripe of its own.
            if (m.Shine is > .3f and <= .9f)
                p.Over(Box(x0 + w * .17f, b.Top + h * .1f, w * .09f, h * .62f, w * .045f), "#fffaf0".A(.55f * m.Shine), w * .02f);
        });
    }

    /// Upright cylinder with an open or closed top; t = half height of the rim oval.
    public static void Pot(this Pen p, float rBottom, float rTop, float h, Mat m, SKColor? inside = null, float t = .22f)
    {
        // The base arc starts eb above the ground so that its lowest point touches 0. With rBottom
        // 24 and t .22, eb is 5.28. The upper arc bulges the other way, so the outline reaches et
        // above -h.
        float eb = rBottom * t, et = rTop * t;
        p.Body(Make(b =>
        {
            b.MoveTo(-rTop, -h);
            b.LineTo(-rBottom, -eb);
            b.ArcTo(rBottom, eb, 0, SKPathArcSize.Small, SKPathDirection.CounterClockwise, rBottom, -eb);
            b.LineTo(rTop, -h);
            b.ArcTo(rTop, et, 0, SKPathArcSize.Small, SKPathDirection.CounterClockwise, -rTop, -h);
            b.Close();
        }), m);
        // Covers the upper end of the body. Without an inside colour this oval stays whole and
        // closes the pot.
        p.Fill(Oval(0, -h, rTop, et), m.C.Tone(.35f));
        if (inside is { } c)
            p.Fill(Oval(0, -h + et * .12f, rTop * .88f, et * .8f), Ink.Down(-h - et, -h + et, c.Tone(-.3f), c.Tone(.12f)));
    }

    public static void Mug(this Pen p, Mat m, string drink = "#5a3524", float w = 30, float h = 50)
    {
        // The handle comes first, because both its ends lie within the pot's outline and the pot
        // must cover them.
        p.Stroke(Svg($"M{w * .8f} {-h * .82f} C{w * 1.75f} {-h * .95f} {w * 1.75f} {-h * .15f} {w * .75f} {-h * .25f}"), m.C.Tone(-.18f),
            w * .24f, true);
        p.Pot(w * .8f, w, h, m, Hue.Of(drink));
    }

    public static void Jar(this Pen p, string content, string lid, float w = 30, float h = 80, float full = .72f)
    {
        var c = Hue.Of(content);
        p.Fill(Box(-w, -h, 2 * w, h, w * .25f), Ink.Across(-w, w, "#dfe6dc".Tone(0), "#f3f1e2".Tone(0), "#b9c4bd".Tone(0)));
        // The content stops 3 above the foot, leaving a strip of glass: with h 80 and full .72 it
        // runs from -57.6 to -3.
        p.Fill(Box(-w * .9f, -h * full, w * 1.8f, h * full - 3, w * .2f), Ink.Across(-w, w, c.Tone(.18f), c, c.Tone(-.3f)));
        p.Over(Box(-w * .66f, -h * .9f, w * .22f, h * .75f, w * .1f), "#ffffff".A(.45f));
        // The lid reaches from 1.13 h down to .97 h, so it overlaps the glass and hides its upper
        // edge.
        p.Body(Box(-w * .92f, -h - h * .13f, w * 1.84f, h * .16f, 4), Mat.Wood(lid));
    }

    public static void Bottle(this Pen p, string glass, string label, float w = 17, float h = 105)
    {
        var c = Hue.Of(glass);
        p.Body(Svg($"M{-w} 0 L{-w} {-h * .55f} C{-w} {-h * .72f} {-w * .36f} {-h * .7f} {-w * .36f} {-h * .82f} L{-w * .36f} {-h} L{w * .36f} {-h} L{w * .36f} {-h * .82f} C{w * .36f} {-h * .7f} {w} {-h * .72f} {w} {-h * .55f} L{w} 0 Z"), new(c, .8f));
        p.Fill(Box(-w, -h * .46f, w * 2, h * .26f), Ink.Across(-w, w, label.Tone(.1f), label.Tone(-.25f)));
        p.Fill(Box(-w * .42f, -h * 1.05f, w * .84f, h * .1f, 2), "#a9784c");
    }

    public static void Books(this Pen p, int n, int seed, float h = 70)
    {
        string[] cs = ["#b5563f", "#47706b", "#d9a650", "#e6d8b8", "#6b5a78", "#8a9a5b", "#3f5566"];
        float x = 0;
        for (int i = 0; i < n; i++)
        {
            float w = 10 + 9 * Noise.Hash(i, seed, 1), hh = h * (.78f + .22f * Noise.Hash(i, seed, 2));
            // Steps of 3 through seven colours repeat only at the eighth book; seed 1 gives 1, 4,
            // 0, 3, 6, 2, 5. The seed must not be negative, or the index would be.
            var c = Hue.Of(cs[(i * 3 + seed) % cs.Length]);
            p.Fill(Box(x, -hh, w, hh, 1.5f), Ink.Across(x, x + w, c.Tone(.15f), c, c.Tone(-.25f)));
            p.Fill(Box(x + 1, -hh * .82f, w - 2, 4), c.Tone(.5f));
            x += w + .6f;
        }
    }

    /// Leaves fanned out of a pot.
    public static void Plant(this Pen p, string pot, string leaf, float size = 60, int leaves = 13, int seed = 1, bool hang = false)
    {
        var c = Hue.Of(leaf);
        for (int i = 0; i < leaves; i++)
        {
            // Multiples of .618 without their whole part (0, .618, .236, .854) spread leaves
            // evenly over the fan in any number. Angles are in degrees and negative ones point up,
            // so k near 0 leans left and k near 1 right, where the tips also get darker.
            float r = Noise.Hash(i, seed, 4), k = i * .618f % 1, a = hang ? -176 + 172 * k + r * 10 : -166 + 150 * k + r * 12,
                l = size * (.75f + .5f * r);
            p.Fill(Leaf(0, -size * .62f, l, l * .17f, a),
                Ink.Line(0, -size * .6f, MathF.Cos(a / 57.3f) * l, -size * .6f + MathF.Sin(a / 57.3f) * l, c.Tone(-.42f),
                c.Tone(.02f - (i % 3) * .07f), c.Tone(.26f - k * .34f)));
        }

        // Painted last, so that the pot hides where the leaves start, at .62 of size, just below
        // its rim.
        p.Pot(size * .27f, size * .36f, size * .66f, Mat.Ceramic(pot), Hue.Of("#4b3a30"));
    }

    /// A trailing vine: leaves along a curve.
    public static void Vine(this Pen p, string path, string leaf, float size, float gap, int seed = 1)
    {
        p.Stroke(Svg(path), leaf.Tone(-.3f), size * .1f, true);
        using var m = new SKPathMeasure(Svg(path));
        var c = Hue.Of(leaf);
        int i = 0;
        // The gap must be above 0 or the loop never ends. A length of 100 and a gap of 30 give
        // leaves at 0, 30, 60 and 90.
        for (float d = 0; d < m.Length; d += gap, i++)
        {
            m.GetPositionAndTangent(d, out var q, out var t);
            float a = MathF.Atan2(t.Y, t.X) * 57.3f, r = Noise.Hash(i, seed, 8);
            // Even leaves turn to one side of the stem and odd ones to the other, by 62 degrees
            // when r is .5.
            p.Fill(Leaf(q.X, q.Y, size * (.7f + r * .6f), size * .32f, a + (i % 2 == 0 ? 62 : -62) + r * 30 - 15),
                c.Tone((r - .55f) * .55f));
        }
    }
}

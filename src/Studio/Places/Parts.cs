/*
 * Holds the colour names and the table of painters that turn a recipe word into a drawing. Items
 * checks a shape word against Parts.All while reading and calls the painter found there while
 * drawing. A painter takes its measures and extra colours from the Part and paints from back to
 * front, so moving a call changes what covers what. Band, Slope and Top give round walls, shading
 * and flat tops a common look, and Palette.Of resolves the colours that recipes and painters name.
 * The painters keep nothing between calls.
 */
using static Solvira.Studio.Places.Shape;

namespace Solvira.Studio.Places;

/// One word of an item recipe with its material, colour and parameters.
public record Part(string Shape, Mat Mat, Dictionary<string, string> Has) : Words(Has)
{
    public SKColor C => Mat.C;
}

/// Colour variables shared by items, places and interface.
public static class Palette
{
    /// <summary>
    /// Keys match exactly, including case.
    /// </summary>
    private static readonly Dictionary<string, string> Names = new()
    {
        ["cream"] = "#f6ead0",
        ["white"] = "#fdf8ec",
        ["oat"] = "#dcc39a",
        ["honey"] = "#dfa64c",
        ["terracotta"] = "#cf6b4b",
        ["brick"] = "#a84a3c",
        ["berry"] = "#c8404a",
        ["rose"] = "#e3a08e",
        ["sage"] = "#7fa593",
        ["teal"] = "#41706d",
        ["leaf"] = "#86a84f",
        ["sky"] = "#86b7c6",
        ["ink"] = "#39405c",
        ["plum"] = "#6a4d68",
        ["wood"] = "#b97f4c",
        ["dark"] = "#5b3a2c",
        ["kraft"] = "#cfa06a",
        ["coffee"] = "#6b3f28",
        ["latte"] = "#c8905c",
        ["tea"] = "#c9772f",
        ["crust"] = "#c9813f",
        ["crumb"] = "#f6dfae",
        ["steel"] = "#b4bcc0",
        ["brass"] = "#d8a847",
        ["choc"] = "#70432f",
        ["iron"] = "#56606a"
    };

    /// <summary>
    /// A word missing from the table is parsed as a colour text, so "sage" and "#7fa593" give the
    /// same colour, and a word that is neither throws in the parser.
    /// </summary>
    public static SKColor Of(string n) => Hue.Of(Names.TryGetValue(n, out var h) ? h : n);
    /// <summary>
    /// Evaluated lazily: each enumeration parses the colours again.
    /// </summary>
    public static IEnumerable<(string, SKColor)> All => Names.Select(n => (n.Key, Hue.Of(n.Value)));
}

/// The library of shapes an item recipe can name. 100 units high and wide, foot at 0,0, light from the upper left.
public static class Parts
{
    /// <summary>
    /// A strip of a tapering round wall between the heights y0 and y1. rb is the radius at the
    /// foot, rt the one at height h, and t how flat the rims look. Heights count upward here and
    /// are negated in the outline.
    /// </summary>
    private static SKPath Band(float rb, float rt, float h, float y0, float y1, float t = .2f)
    {
        // The radius runs in a straight line: with rb = 20, rt = 30 and h = 76, height 38 gives
        // 25. Heights outside 0 to h continue the same taper, which the cup's lid relies on.
        float a = rb + (rt - rb) * y0 / h, b = rb + (rt - rb) * y1 / h;
        return Make(p =>
        {
            p.MoveTo(-b, -y1);
            p.LineTo(-a, -y0);
            // Opposite directions on opposite ways make both arcs sag: left to right along the
            // lower edge, then right to left along the upper one. That is the front half of a rim
            // seen from above.
            p.ArcTo(a, a * t, 0, SKPathArcSize.Small, SKPathDirection.CounterClockwise, a, -y0);
            p.LineTo(b, -y1);
            p.ArcTo(b, b * t, 0, SKPathArcSize.Small, SKPathDirection.Clockwise, -b, -y1);
            p.Close();
        });
    }

    /// <summary>
    /// Three evenly spaced stops, with the plain colour halfway. down is a Tone amount and so has
    /// to be negative to darken.
    /// </summary>
    private static Ink Slope(float x0, float y0, float x1, float y1, SKColor c, float up = .22f, float down = -.3f) =>
        Ink.Line(x0, y0, x1, y1, c.Tone(up), c, c.Tone(down));
    /// <summary>
    /// Its default flatness equals that of Band, so an oval of the same radius closes a band's
    /// upper edge.
    /// </summary>
    private static void Top(Pen p, float r, float y, SKColor c, float t = .2f)
    {
        p.Fill(Oval(0, y, r, r * t), Ink.Line(-r, y, r, y, c.Tone(.2f), c.Tone(-.06f)));
    }

    public static readonly Dictionary<string, Action<Pen, Part>> All = new()
    {
        // ---- vessels
        ["cup"] = (p, a) =>
        {
            float h = a.N("h", 76), rb = a.N("rb", 20), rt = a.N("rt", 30);
            // Without a drink the inside is a darker tone of the cup itself.
            p.Pot(rb, rt, h, a.Mat, a.Col("drink") ?? a.C.Tone(-.22f), .22f);
            // Sleeve, mark and lid have no default colour; each is painted only if Col yields one.
            if (a.Col("sleeve") is { } s)
            {
                // Slightly wider than the wall, so it lies around the cup, from 20 to 64 percent
                // of its height.
                p.Body(Band(rb + .8f, rt + .8f, h, h * .2f, h * .64f), new(s));
                p.Fill(Oval(0, -h * .4f + 3, 6, 7.5f), s.Tone(.6f));
                p.Over(Svg($"M0 {-h * .4f - 4} q-3 6 0 14"), s.Tone(-.1f));
            }

            if (a.Col("mark") is { } m)
                p.In(Band(rb, rt, h, 0, h), () =>
            {
                // Both stripes follow the taper because they use the wall's own radii and height,
                // widened by .4.
                p.Body(Band(rb + .4f, rt + .4f, h, h * .52f, h * .60f), new(m));
                p.Body(Band(rb + .4f, rt + .4f, h, h * .40f, h * .46f), new(m));
            });

            if (a.Col("lid") is { } l)
            {
                p.Body(Band(rt + 2, rt + 1, 8, 0, 7), new(l, .4f));
                p.At(0, -h, 1, () =>
                {
                    // The lid is stacked from below: skirt, its top at -6, the raised middle from
                    // 6 to 12 and the top of that at -12. Each height repeats the one before it,
                    // so move them together.
                    p.Body(Band(rt + 3, rt + 2, 8, -1, 6, .2f), new(l, .4f));
                    Top(p, rt + 2, -6, l);
                    p.Body(Band(rt - 4, rt - 6, 6, 6, 12), new(l));
                    Top(p, rt - 6, -12, l);
                });
            }
        },
        ["mug"] = (p, a) =>
        {
            float w = a.N("w", 30), h = a.N("h", 52);
            var c = a.C;
            // The handle goes first: both its ends lie within the wall, and the pot painted next
            // hides them.
            p.Stroke(Svg($"M{w * .8f} {-h * .8f} C{w * 1.8f} {-h * .95f} {w * 1.75f} {-h * .1f} {w * .72f} {-h * .22f}"),
                Ink.Down(-h, 0, c.Tone(.1f), c.Tone(-.3f)), w * .25f, true);
            p.Pot(w * .78f, w, h, a.Mat, a.Col("drink", "coffee"), .24f);
            // Repeats foot radius, rim radius, height and flatness of the pot above; if one of
            // them differs, the band no longer follows the wall.
            if (a.Col("band") is { } b)
                p.Body(Band(w * .78f, w, h, h * .28f, h * .5f, .24f), new(b, a.Mat.Shine));
            if (a.Col("foam") is { } f)
            {
                // Smaller than the rim, so a ring of the drink stays visible around the foam.
                p.Fill(Oval(0, -h, w * .78f, w * .165f), f.Tone(-.08f));
                p.At(0, -h + .5f, w * .017f, () =>
                    p.Fill(Svg("M0 8 C-30 0 -22 -10 -8 -7 C-3 -6 0 -3 0 -2 C0 -3 3 -6 8 -7 C22 -10 30 0 0 8 Z"), "#fff8ea"));
            }
        },
        ["glass"] = (p, a) =>
        {
            // f is the height of the drink's surface: with h = 80 and a share of .8 it is 64.
            float h = a.N("h", 80), rb = a.N("rb", 20), rt = a.N("rt", 27), f = a.N("full", .8f) * h;
            var d = a.Col("drink", "coffee");
            p.Fill(Band(rb, rt, h, 1, h), Ink.Across(-rt, rt, "#e3eeea".Tone(0), "#f7fbf4".Tone(0), "#c3d3d0".Tone(0)));
            // Narrower than the glass and raised by 5, which leaves a pale wall and a thick
            // bottom. If a cream colour is given, it tints the surface and fades down into the
            // drink.
            p.Fill(Band(rb - 2, rt - 2.6f, h, 5, f), Ink.Down(-f, 0, (a.Col("cream") ?? d).Tone(.08f), d, d.Tone(-.28f)));
            // The glass radius at the surface less the wall: 20 + 7 * 64 / 80 - 2.6 = 23.
            Top(p, rb + (rt - rb) * f / h - 2.6f, -f, (a.Col("cream") ?? d).Tone(.25f));
            // The remainders scatter the cubes without noise: the first three stand at x = -9, 2
            // and -7. The surface is 2.6 narrower than the glass at any filling.
            for (int i = 0; i < a.N("ice", 0); i++)
                p.At(-9 + i * 11 % 20, -f + 2 + i * 9 % 17, 1, () =>
            {
                p.Over(Box(-6, -6, 12, 12, 3), "#ffffff".A(.62f));
                p.Over(Box(-4, -4, 5, 4, 2), "#ffffff".A(.7f));
            }, 18 + i * 40);
            // Shine and rim come last, so they lie over drink and ice as the front of the glass.
            p.Over(Box(-rt * .72f, -h * .86f, 4.5f, h * .7f, 2), "#ffffff".A(.62f));
            p.Stroke(Oval(0, -h, rt, rt * .2f), "#ffffff".A(.85f), 2);
        },
        ["carafe"] = (p, a) =>
        {
            var d = a.Col("drink", "coffee");
            // One outline serves both as the glass and as the shape given to p.In for the drink,
            // so the two cannot drift apart.
            var body = Svg("M-14 -58 C-14 -46 -34 -40 -34 -17 C-34 -4 -26 0 0 0 C26 0 34 -4 34 -17 C34 -40 14 -46 14 -58 L18 -66 L-18 -66 Z");
            p.Fill(body, Ink.Across(-34, 34, "#dfecea".Tone(0), "#f7fbf4".Tone(0), "#bcd0cf".Tone(0)));
            p.In(body, () =>
                {
                    // Wider than the body and reaching below its foot; its upper edge at -28 is
                    // the level on which the surface oval is centred.
                    p.Fill(Box(-40, -28, 80, 40), Ink.Across(-30, 32, d.Tone(.12f), d, d.Tone(-.3f)));
                    p.Fill(Oval(0, -28, 32, 5),
                d.Tone(.28f));
                });
            p.Over(Svg("M-27 -22 C-27 -33 -20 -38 -14 -43 C-17 -36 -21 -30 -21 -14 C-23 -10 -27 -14 -27 -22 Z"), "#ffffff".A(.65f));
            // Spans the join at -58 where the neck widens again.
            p.Fill(Box(-15.5f, -60, 31, 10, 3), Slope(-16, 0, 16, 0, Palette.Of("wood")));
            p.Fill(Oval(0, -47, 2.6f, 2.6f), Palette.Of("dark"));
        },
        ["dripper"] = (p, a) =>
        {
            // The paper's upper edge comes first, so the cone and its rim cover the lower part of
            // it.
            p.Fill(Poly(-22, -27, 22, -27, 17, -36, -17, -36), "#fff");
            p.Body(Svg("M-27 -24 L27 -24 L10 0 L-10 0 Z"), a.Mat);
            p.Fill(Oval(0, -24, 27, 6), a.C.Tone(.3f));
            p.Fill(Oval(0, -24.5f, 23, 4.6f), "#fff8ea");
            // Rim, paper and coffee are ovals of falling width, and what is left of each makes the
            // ring around the next.
            p.Fill(Oval(0, -23.6f, 17, 3.2f), Palette.Of("coffee"));
            // Three ribs that converge with the cone: 12 apart at the top, 5 apart at the foot.
            for (int i = -1; i < 2; i++)
                p.Over(Poly(i * 12 - 1, -17, i * 12 + 1, -17, i * 5 + .6f, -3, i * 5 - .6f, -3), a.C.Tone(-.3f).A(.5f));
        },
        ["moka"] = (p, a) =>
        {
            var c = a.Mat;
            p.Stroke(Svg("M22 -72 L38 -70 L34 -40"), Palette.Of("dark"), 7, true);
            // Lower and upper half both narrow toward the waist and leave a gap from -36 to -38,
            // which the belt painted after them covers.
            p.Body(Poly(-25, 0, -17, -36, 17, -36, 25, 0), c);
            p.Body(Poly(-17, -38, -25, -76, 25, -76, 17, -38), c);
            p.Fill(Poly(-25, -76, -34, -72, -22, -60), c.C.Tone(.1f));
            p.Fill(Box(-18.5f, -41, 37, 6, 2), Slope(-18, 0, 18, 0, c.C.Tone(-.3f)));
            p.Body(Svg("M-25 -76 L25 -76 L12 -86 L-12 -86 Z"), c);
            p.Fill(Oval(0, -90, 5, 5), Palette.Of("dark"));
            p.Over(Poly(-8, -2, -5.5f, -35, 5.5f, -35, 8, -2), "#ffffff".A(.25f));
            p.Over(Poly(-5.5f, -40, -8, -75, 8, -75, 5.5f, -40), "#ffffff".A(.25f));
        },
        ["plate"] = (p, a) =>
            { float r = a.N("r", 44); p.Pot(r * .5f, r, 7, a.Mat, t: .2f); p.Fill(Oval(0, -7, r * .74f, r * .14f), a.C.Tone(-.12f)); },
        ["stand"] = (p, a) =>
        {
            float r = a.N("r", 42);
            // The stem ends at -20 and the dish stands at -18, so they overlap by 2 and no gap
            // shows.
            p.Body(Svg("M-16 0 C-14 -8 -5 -8 -4 -20 L4 -20 C5 -8 14 -8 16 0 C8 4 -8 4 -16 0 Z"), a.Mat);
            p.At(0, -18, 1, () => { p.Pot(r * .9f, r, 5, a.Mat, t: .17f); });
        },
        ["tray"] = (p, a) =>
        {
            p.Fill(Box(-50, -8, 100, 8, 4), Slope(0, -8, 0, 0, a.C));
            // Centred on the upper edge of the front strip; the darker, smaller oval after it
            // leaves a light border.
            p.Fill(Oval(0, -8, 50, 7), a.C.Tone(.22f));
            p.Fill(Oval(0, -7.4f, 44, 5.4f), a.C.Tone(-.1f));
        },
        ["pot"] = (p, a) =>
        {
            var c = a.C;
            // Handle and spout reach into the body, so they have to be painted before it.
            p.Stroke(Svg("M28 -40 C50 -44 48 -12 27 -14"), c.Tone(-.16f), 6, true);
            p.Fill(Svg("M-24 -14 C-40 -18 -38 -42 -49 -46 L-42 -49 C-32 -44 -32 -34 -22 -32 Z"), Slope(-48, -48, -24, -14, c));
            p.Body(Svg("M-20 0 C-36 -6 -36 -46 -14 -52 L14 -52 C36 -46 36 -6 20 0 C10 3 -10 3 -20 0 Z"), a.Mat);
            p.Body(Svg("M-15 -51 C-14 -60 14 -60 15 -51 C8 -48 -8 -48 -15 -51 Z"), a.Mat);
            p.Fill(Oval(0, -61, 4, 4), a.Col("knob", "brass"));
            // The outline repeats the body path above as text; change both together.
            if (a.Col("band") is { } b)
                p.In(Svg("M-20 0 C-36 -6 -36 -46 -14 -52 L14 -52 C36 -46 36 -6 20 0 C10 3 -10 3 -20 0 Z"), () =>
            {
                // Seven dots from x = -27 to 27. The sine goes through half a turn, so the middle
                // dot hangs 3 lower than the outer ones and the row seems to run around the belly.
                for (int i = 0; i < 7; i++)
                    p.Fill(Oval(-27 + i * 9, -24 + 3 * MathF.Sin(i * .52f), 3.6f, 3.6f), b);
            });
        },
        ["steam"] = (p, a) =>
        {
            // Two wisps of one form, the second 1.25 times as large; they are nearly opaque at the
            // foot and thin out upward.
            foreach (var (x, s) in new[] { (-9f, 1f), (6f, 1.25f) })
                p.Over(Svg($"M{x} 0 C{x - 11 * s} {-9 * s} {x + 9 * s} {-15 * s} {x - 2} {-27 * s} C{x + 4} {-17 * s} {x + 1 * s} {-10 * s} {x + 5} 0 Z"), Ink.Down(-30 * s, 0, "#ffffff".A(.2f), "#ffffff".A(.95f)), 1.2f);
        },
        ["straw"] = (p, a) =>
        {
            p.Fill(Poly(-2.6f, 0, 9, -58, 14, -58, 3, 0), Slope(-2, 0, 14, 0, a.C));
            // Each stripe moves 2.2 right and 11 up, which keeps it on the leaning straw.
            for (int i = 0; i < 5; i++)
                p.Fill(Poly(-1 + i * 2.2f, -8 - i * 11, 4 + i * 2.2f, -10 - i * 11, 5 + i * 2.2f, -15 - i * 11, i * 2.2f, -13 - i * 11),
                    "#fff8ea");
        },
        ["sachet"] = (p, a) =>
        {
            var c = a.C;
            float w = a.N("w", 15), h = a.N("h", 84);
            var s = Make(b =>
            {
                // The foot edge is a zigzag: six points a third of w apart, in turn 3 below the
                // line and on it. The top repeats it from right to left, so the outline does not
                // cross itself.
                b.MoveTo(-w, 0);
                for (int i = 0; i < 6; i++)
                    b.LineTo(-w + (i + .5f) * w / 3, i % 2 == 0 ? 3 : 0);
                b.LineTo(w, 0);
                b.LineTo(w, -h);
                for (int i = 0; i < 6; i++)
                    b.LineTo(w - (i + .5f) * w / 3, -h - (i % 2 == 0 ? 3 : 0));
                b.LineTo(-w, -h);
                b.Close();
            });

            p.Fill(s, Ink.Across(-w, w, c.Tone(.05f), c.Tone(.3f), c, c.Tone(-.28f)));
            p.In(s, () =>
            {
                p.Fill(Box(-w, -h * .62f, 2 * w, h * .34f), Slope(-w, 0, w, 0, a.Col("label", "cream")));
                // This strip and the next one darken the closed ends; both go beyond the zigzag by
                // the 3 units of its teeth.
                p.Over(Box(-w, -h - 3, 2 * w, 9), c.Tone(-.4f).A(.35f));
                p.Over(Box(-w, -6, 2 * w, 9), c.Tone(-.4f).A(.35f));
            });

            p.At(0, -h * .45f, 1, () =>
                { p.Fill(Oval(0, 0, 6, 8.5f), Palette.Of("coffee")); p.Stroke(Svg("M1 -7 q-4 7 0 14"), "#f6ead0", 1.6f); }, 24);
        },
        // ---- food
        ["slice"] = (p, a) =>
        {
            // One outline is used three times: shifted right and dark for the thickness, plain for
            // the crust and shrunk for the crumb.
            var o = Svg("M-30 0 L-30 -36 C-46 -46 -38 -70 -16 -70 C-8 -75 8 -75 16 -70 C38 -70 46 -46 30 -36 L30 0 C30 4 -30 4 -30 0 Z");
            p.At(5, 0, 1, () => p.Fill(o, a.C.Tone(-.3f)));
            p.Fill(o, Slope(-30, -70, 30, 0, a.C));
            // Raised by 3 because the shrunk outline stands on the same foot line and would
            // otherwise leave no crust below the crumb.
            p.At(0, -3, .86f, () => p.Fill(o, Slope(-30, -70, 30, 0, a.Col("crumb", "crumb"), .3f, -.1f)));
            // The noise arguments are fixed, so each slice shows the same holes.
            for (int i = 0; i < 9; i++)
                p.Over(Oval(-20 + 40 * Noise.Hash(i, 1, 9), -10 - 46 * Noise.Hash(i, 2, 9), 2.2f, 1.6f), Palette.Of("crust").A(.35f));
        },
        ["butter"] = (p, a) =>
        {
            p.Fill(Svg("M-20 -8 C-24 -22 20 -24 23 -10 C25 0 17 2 15 8 C12 12 9 4 4 3 C-2 2 -4 10 -9 7 C-14 3 -18 2 -20 -8 Z"),
                a.C.Tone(.05f));
            // The pat is three faces that share edges: the top lightest, the left side next and
            // the right side darkest.
            p.Fill(Poly(-9, -12, 6, -16, 14, -10, -1, -5), a.C.Tone(.55f));
            p.Fill(Poly(-9, -12, -1, -5, -1, 1, -9, -6), a.C.Tone(.2f));
            p.Fill(Poly(-1, -5, 14, -10, 14, -4, -1, 1), a.C.Tone(-.05f));
        },
        ["sandwich"] = (p, a) =>
        {
            var tri = Svg("M-44 0 L38 0 C42 0 42 -4 40 -7 L2 -60 C0 -63 -4 -63 -6 -60 L-47 -6 C-49 -3 -48 0 -44 0 Z");
            // The same triangle, shifted and darker, stands for the far side and must lie below
            // the fillings.
            p.At(8, -4, 1, () => p.Fill(tri, Palette.Of("crust").Tone(-.15f)));
            string[] l = ["crumb", "leaf", "berry", "honey", "crumb"];
            // Six bounds for five layers: layer i reaches from y[i] to y[i + 1], so the leaf lies
            // between 21 and 27. A new layer needs an entry in both arrays and a higher loop
            // count.
            float[] y = [0, 21, 27, 35, 41, 66];
            p.In(tri, () =>
            {
                // Each box is .5 taller than its layer, which hides hairlines between neighbours.
                for (int i = 0; i < 5; i++)
                    p.Fill(Box(-60, -y[i + 1], 120, y[i + 1] - y[i] + .5f), Slope(-40, 0, 40, 0, Palette.Of(l[i]), .18f, -.16f));
                // Dabs along the bound at 21 break the straight edge between bread and leaf.
                for (int i = 0; i < 12; i++)
                    p.Fill(Oval(-44 + i * 8, -21.5f, 5, 3.6f), Palette.Of("leaf").Tone(i % 2 * .2f));
            });

            p.Stroke(Svg("M-45 -1 L38 -1"), Palette.Of("crust"), 3.4f);
            p.Over(Svg("M-40 -8 L-5 -54 L-3 -52 L-34 -8 Z"), "#ffffff".A(.35f));
        },
        ["muffin"] = (p, a) =>
        {
            p.Body(Poly(-20, 0, -30, -34, 30, -34, 20, 0), new(a.Col("paper", "terracotta")));
            // Seven pleats that fan out with the paper cup: 6 apart at the foot and 8.6 apart at
            // the upper edge.
            for (int i = -3; i < 4; i++)
                p.Over(Poly(i * 6 - 1, 0, i * 8.6f - 1.4f, -34, i * 8.6f + 1.4f, -34, i * 6 + 1, 0), "#ffffff".A(.28f));
            var d = Svg("M-36 -34 C-44 -48 -30 -56 -26 -60 C-20 -78 20 -78 26 -60 C34 -56 44 -46 36 -34 C28 -26 18 -33 12 -30 C4 -26 -6 -26 -12 -30 C-20 -34 -28 -26 -36 -34 Z");
            p.Fill(d, Slope(-26, -70, 28, -30, a.C, .3f));
            // x and y come from two lists read by the same index, so both must stay as long as the
            // loop count.
            for (int i = 0; i < 7; i++)
                p.At(new[] { -22f, -8, 7, 21, -14, 2, 15 }[i], new[] { -46f, -41, -44, -48, -59, -61, -58 }[i], 1, () =>
            {
                p.Fill(Oval(0, 0, 4.4f, 4), a.Col("bits", "choc"));
                p.Over(Oval(-1.3f, -1.4f, 1.3f, 1), "#ffffff".A(.6f));
            });
        },
        ["pancakes"] = (p, a) =>
        {
            // Cakes are 9 apart in height and shift by 1.5 to the right or left in turn, so the
            // stack looks laid by hand.
            int n = (int)a.N("n", 4);
            for (int i = 0; i < n; i++)
                p.At((i % 2) * 3 - 1.5f, -i * 9, 1, () =>
            {
                // A pale side first, then the browned rim over its upper half and the top over
                // both.
                p.Body(Band(35, 36, 9, 0, 9, .22f), new(Palette.Of("crumb").Tone(-.08f)));
                p.Body(Band(36, 36, 9, 5, 10, .22f), new(a.C));
                p.Fill(Oval(0, -10, 36, 8), Slope(-36, -10, 36, -6, a.C, .18f, -.1f));
            });

            // The top of the stack: four cakes put the syrup at -37.
            p.At(0, -n * 9 - 1, 1, () =>
            {
                p.Fill(Svg("M-26 -1 C-24 -8 24 -8 27 -1 C29 6 25 18 22 18 C18 18 20 8 15 7 C9 6 10 25 5 25 C0 25 3 8 -3 7 C-9 6 -8 15 -13 15 C-18 15 -14 6 -19 5 C-24 5 -27 3 -26 -1 Z"), Slope(-26, -6, 26, 20, a.Col("syrup", "tea"), .18f));
                p.Over(Oval(-10, -2, 8, 1.8f), "#ffffff".A(.5f));
                // Borrows the butter painter from the table this entry belongs to. That works
                // because the lookup happens when the painter runs, after All is assigned. The
                // copied part keeps its parameters and changes only the material.
                p.At(1, 1, .62f, () => All!["butter"](p, a with { Mat = new(Palette.Of("honey").Tone(.3f)) }));
            });
        },
        ["pie"] = (p, a) =>
        {
            p.Body(Svg("M-44 -24 L-33 0 C-20 5 20 5 33 0 L44 -24 Z"), new(a.Col("dish", "sage"), .7f));
            // The crust outline also bounds the lattice, whose strips are drawn longer than the
            // pie is high.
            var top = Svg("M-45 -25 C-42 -64 42 -64 45 -25 C30 -12 -30 -12 -45 -25 Z");
            p.Fill(top, a.Col("fill", "berry").Tone(-.08f));
            p.In(top, () =>
            {
                for (int i = -5; i < 6; i++)
                {
                    p.Line(i * 15 - 26, -6, i * 15 + 20, -64, a.C.Tone(.12f), 7);
                }

                // The second set leans the other way and is painted whole over the first, so the
                // strips cross but do not weave.
                for (int i = -5; i < 6; i++)
                    p.Line(i * 15 + 28, -6, i * 15 - 18, -64, Slope(-40, -50, 40, -10, a.C, .35f, -.1f), 7);
            });

            // Fifteen beads along the front edge: t runs from 0 to about pi, so x goes from -44 to
            // 44 and y sags by 10.5 in the middle. The tone falls from .28 to -.21, away from the
            // light.
            for (int i = 0; i < 15; i++)
            {
                float t = 3.14f * i / 14;
                p.Fill(Oval(-44 * MathF.Cos(t), -25 + 10.5f * MathF.Sin(t), 6f, 5f), a.C.Tone(.28f - i * .035f));
            }
        },
        ["cake"] = (p, a) =>
        {
            float r = a.N("r", 33), h = a.N("h", 36);
            // Equal radii at foot and top make a straight drum.
            p.Body(Band(r, r, h, 0, h), a.Mat);
            // Two layers, each 16 percent of the height, starting at 20 and 55 percent.
            if (a.Col("layer") is { } l)
                foreach (var y in new[] { .2f, .55f })
                    p.Body(Band(r, r, h, h * y, h * (y + .16f)), new(l));
            var i = a.Col("icing", "white");
            p.Fill(Oval(0, -h, r + 1, r * .21f), i);
            p.Fill(Make(b =>
            {
                b.MoveTo(-r - 1, -h);
                // Eight drips share the width; with r = 33 each is 8.5 wide. Noise varies their
                // length, and the sine terms make both drips and the joints between them hang
                // lower in the middle, as on the front of a round cake.
                for (int k = 0; k < 8; k++)
                {
                    float x0 = -r - 1 + k * (2 * r + 2) / 8, x1 = x0 + (2 * r + 2) / 8, d = 7 + 8 * Noise.Hash(k, 4, 4)
                        + 5 * MathF.Sin((k + .5f) / 8 * 3.14f);
                    b.CubicTo(x0, -h + d, x1, -h + d, x1, -h + 4 * MathF.Sin((k + 1f) / 8 * 3.14f));
                }

                // Back to the rim on the right, so closing the outline draws a straight edge
                // across the top.
                b.LineTo(r + 1, -h);
                b.Close();
            }), Ink.Across(-r, r, i.Tone(.1f), i, i.Tone(-.22f)));
            p.Fill(Oval(0, -h, r * .9f, r * .16f), i.Tone(.3f));
        },
        ["berries"] = (p, a) =>
        {
            // Berries spread evenly from -w / 2 to w / 2: five over 44 units stand 11 apart, every
            // second one 3 lower. The spacing divides by n - 1, so n has to be 2 or more.
            int n = (int)a.N("n", 5);
            float w = a.N("w", 44);
            for (int i = 0; i < n; i++)
                p.At(-w / 2 + i * w / (n - 1f), (i % 2) * 3 - 1, a.N("size", 1), () =>
            {
                p.Fill(Oval(0, -5, 6.6f, 6.6f), Ink.Glow(-2, -8, 10, a.C.Tone(.3f), a.C, a.C.Tone(-.35f)));
                p.Over(Oval(-2.4f, -8, 2, 1.5f), "#ffffff".A(.75f));
            });
        },
        ["cream"] = (p, a) =>
        {
            // Three ovals, each 6 higher and 3.6 narrower than the last: 12, 8.4 and 4.8.
            for (int i = 0; i < 3; i++)
                p.Fill(Oval(0, -5 - i * 6, 12 - i * 3.6f, 6), Slope(-12, 0, 12, 0, a.C, .2f, -.22f));
            p.Fill(Poly(-3, -19, 3, -19, 1, -27), a.C);
        },
        ["candle"] = (p, a) =>
        {
            p.Fill(Box(-2.4f, -22, 4.8f, 22, 1.4f), Slope(-2, 0, 3, 0, a.C));
            // The glow comes before the flame, so it surrounds it without veiling it.
            p.Over(Oval(0, -27, 9, 11), "#ffd27a".A(.35f), 3);
            p.Fill(Svg("M0 -36 C5 -29 4 -23 0 -23 C-4 -23 -5 -29 0 -36 Z"), Ink.Down(-36, -23, "#fff2b8".Tone(0), "#ff9f3a".Tone(0)));
        },
        // ---- paper and writing
        ["pencil"] = (p, a) =>
        {
            // The point is at 0,0 and len runs upward from it. Only the painted shaft changes with
            // len; the cone, the metal ring and the rubber keep their size.
            float l = a.N("len", 90);
            p.Fill(Poly(-7, -16, 7, -16, 0, 0), Slope(-7, 0, 7, 0, Palette.Of("crumb")));
            p.Fill(Poly(-2.6f, -6, 2.6f, -6, 0, 0), Palette.Of("ink"));
            // Each tone stands twice in a row, which makes flat stretches with short changes
            // between them: the faces of the shaft. The shaft ends at -16, where the wooden cone
            // begins.
            p.Fill(Box(-7, -l + 14, 14, l - 30), Ink.Across(-7, 7, a.C.Tone(.25f), a.C.Tone(.25f), a.C, a.C, a.C.Tone(-.3f),
                a.C.Tone(-.3f)));
            p.Fill(Box(-7.4f, -l + 8, 14.8f, 8), Slope(-7, 0, 7, 0, Palette.Of("steel"), .4f));
            p.Fill(Box(-7, -l, 14, 10, 4), Slope(-7, 0, 7, 0, Palette.Of("rose")));
            // The scalloped edge covers the straight seam between paint and wood.
            p.Fill(Svg("M-7 -16 q3.5 4 7 0 q3.5 4 7 0 L7 -18 L-7 -18 Z"), a.C);
        },
        ["eraser"] = (p, a) =>
        {
            p.Fill(Box(-22, -20, 44, 20, 5), Slope(-20, -20, 20, 0, a.C));
            // Covers 26 of the 44 units, so the bare rubber shows at the right.
            p.Fill(Box(-22, -20, 26, 20, 4), Slope(-20, -20, 6, 0, a.Col("band", "teal")));
            p.Over(Box(-18, -17, 36, 3, 1.5f), "#ffffff".A(.4f));
        },
        ["pad"] = (p, a) =>
        {
            float w = a.N("w", 58), h = a.N("h", 74);
            p.Fill(Box(-w / 2 + 4, -h + 4, w, h, 4), a.C.Tone(-.45f));
            // Counts down so that the sheet shifted furthest is painted first and the nearer ones
            // leave only its edge visible; alternate tones keep the edges apart.
            for (int i = 3; i >= 0; i--)
                p.Fill(Box(-w / 2 + i, -h + i, w, h, 4), i % 2 == 0 ? "#fdf8ec" : "#d9cdb4");
            p.Fill(Box(-w / 2, -h, w, h, 4), Slope(-w / 2, -h, w / 2, 0, Palette.Of("white"), .1f, -.12f));
            p.Fill(Box(-w / 2, -h, w, 13, 4), Slope(-w / 2, 0, w / 2, 0, a.C));
            // Five ruled lines, the last cut to 55 percent like the end of a paragraph.
            for (int i = 0; i < 5; i++)
                p.Fill(Box(-w / 2 + 8, -h + 24 + i * 9, (w - 16) * (i == 4 ? .55f : 1), 2.6f, 1), Palette.Of("sky"));
            // Six rings spread evenly between margins of 6; with w = 58 they are 9.2 apart.
            for (int i = 0; i < 6; i++)
                p.Fill(Box(-w / 2 + 6 + i * (w - 12) / 5f - 1.6f, -h - 4, 3.2f, 11, 1.6f), Slope(0, -h - 4, 0, -h + 7, Palette.Of("iron")));
        },
        ["book"] = (p, a) =>
        {
            float w = a.N("w", 60), h = a.N("h", 76);
            // Back cover, pages and front cover are each shifted less than the one before, so
            // strips of the first two remain visible at the right.
            p.Fill(Box(-w / 2 + 6, -h + 5, w, h, 4), a.C.Tone(-.45f));
            p.Fill(Box(-w / 2 + 4, -h + 3, w - 1, h - 1, 2), "#f3e6c8");
            for (int i = 0; i < 3; i++)
                p.Fill(Box(w / 2 + .8f + i * 1.2f, -h + 6, .5f, h - 6), "#c9b68e");
            p.Fill(Box(-w / 2, -h, w, h, 4), Slope(-w / 2, -h, w / 2, 0, a.C));
            // The spine darkens the left 17 percent of the cover.
            p.Fill(Box(-w / 2, -h, w * .17f, h, 4), a.C.Tone(-.28f));
            if (a.Col("label") is { } l)
            {
                p.Fill(Box(-w * .18f, -h * .78f, w * .52f, h * .26f, 3), l);
                p.Fill(Box(-w * .1f, -h * .7f, w * .36f, 2.6f, 1), a.C.Tone(-.2f));
                p.Fill(Box(-w * .04f, -h * .62f, w * .24f, 2.6f, 1), a.C.Tone(-.2f));
            }

            if (a.Col("strap") is { } s)
            {
                p.Fill(Box(w * .22f, -h, 6, h), Slope(w * .22f, 0, w * .22f + 6, 0, s));
            }

            // Starts just above the foot and hangs 14 below it, with a notch cut up to 9.
            if (a.Col("mark") is { } m)
                p.Fill(Poly(w * .02f, -2, w * .12f, -2, w * .12f, 14, w * .07f, 9, w * .02f, 14), m);
        },
        ["lying"] = (p, a) =>
        {
            float w = a.N("w", 76), h = a.N("h", 16);
            // The pages are set in from both ends, so the covers, painted later, stick out over
            // them.
            p.Fill(Box(-w / 2 + 3, -h + 3, w - 5, h - 6), Slope(0, -h, 0, 0, Palette.Of("cream"), .2f));
            for (int i = 1; i < 3; i++)
                p.Fill(Box(-w / 2 + 3, -h + 2 + i * h / 4, w - 5, .8f), "#c9b68e");
            p.Fill(Box(-w / 2, -h, w, 4, 2), a.C.Tone(.22f));
            p.Fill(Box(-w / 2, -4, w, 4, 2), a.C.Tone(-.15f));
            // The spine comes after the covers and closes them at the left end.
            p.Fill(Box(-w / 2, -h, w * .24f, h, 3), Slope(0, -h, 0, 0, a.C));
            p.Fill(Box(-w / 2 + 5, -h, 3, h), a.Col("band", "brass"));
        },
        ["inkwell"] = (p, a) =>
        {
            var b = Svg("M-28 0 C-32 -4 -31 -32 -24 -36 L-12 -40 L12 -40 L24 -36 C31 -32 32 -4 28 0 Z");
            p.Fill(b, Ink.Across(-30, 30, a.C.Tone(.35f), a.C.Tone(.08f), a.C.Tone(-.25f), a.C.Tone(-.4f)));
            p.Fill(Box(-16, -24, 32, 15, 2), Slope(-16, 0, 16, 0, Palette.Of("cream")));
            p.Fill(Box(-10, -18, 20, 2.4f), Palette.Of("ink"));
            p.Over(Box(-24, -31, 5, 22, 2.5f), "#ffffff".A(.6f));
            p.Body(Box(-14, -50, 28, 12, 3), Mat.Metal("#d8a847"));
        },
        ["pen"] = (p, a) =>
        {
            // As with the pencil, the tip is at 0,0 and the pen rises from it.
            p.Fill(Svg("M0 0 L-6 -16 L-4 -24 L4 -24 L6 -16 Z"), Slope(-6, 0, 6, 0, Palette.Of("brass"), .45f));
            p.Fill(Box(-.7f, -15, 1.4f, 13), Palette.Of("dark"));
            p.Fill(Svg("M-6 -23 L-7 -84 C-6 -92 6 -92 7 -84 L6 -23 Z"), Slope(-7, 0, 7, 0, a.C, .35f));
            p.Fill(Box(-7.4f, -52, 14.8f, 4), Palette.Of("brass"));
            p.Fill(Box(3.4f, -86, 3, 28, 1.5f), Palette.Of("brass").Tone(.2f));
        },
        ["feather"] = (p, a) =>
        {
            p.Fill(Svg("M0 0 C-6 -30 -26 -56 -14 -96 C10 -84 16 -50 2 -14 Z"), Slope(-16, -80, 14, -30, a.C, .3f));
            p.Line(0, 2, -11, -88, a.C.Tone(-.35f), 1.6f);
            // Two cream wedges laid over the edges look like splits in the vane. They are paint,
            // not holes, and keep their colour on any background.
            p.Fill(Poly(-20, -52, -9, -44, -21, -44), Palette.Of("cream").Tone(-.02f));
            p.Fill(Poly(11, -56, -1, -46, 11, -47), Palette.Of("cream").Tone(-.02f));
        },
        ["letter"] = (p, a) =>
        {
            float w = a.N("w", 84), h = a.N("h", 56);
            p.Fill(Box(-w / 2, -h, w, h, 4), Slope(-w / 2, -h, w / 2, 0, a.C, .2f, -.14f));
            // The lower folds come before the flap, so its point overlaps them where they meet.
            p.Fill(Poly(-w / 2, -2, -4, -h * .46f, 4, -h * .46f, w / 2, -2, w / 2 - 3, 0, -w / 2 + 3, 0), a.C.Tone(-.1f));
            p.Fill(Svg($"M{-w / 2 + 1} {-h} L{w / 2 - 1} {-h} L4 {-h * .38f} C2 {-h * .34f} -2 {-h * .34f} -4 {-h * .38f} Z"),
                Ink.Down(-h, -h * .35f, a.C.Tone(.32f), a.C.Tone(-.02f)));
            p.Over(Svg($"M{-w / 2 + 1} {-h + 1} L0 {-h * .32f} L{w / 2 - 1} {-h + 1} L4 {-h * .36f} L-4 {-h * .36f} Z"),
                a.C.Tone(-.5f).A(.25f), .8f);
            if (a.Col("seal") is { } s)
                p.At(0, -h * .42f, 1, () =>
            {
                // Eight points at uneven distances give the wax its irregular edge.
                p.Fill(Blob(-12, 0, -9, -9, 1, -12, 10, -8, 12, 2, 8, 10, -2, 12, -10, 8),
                    Ink.Glow(-4, -5, 18, s.Tone(.3f), s, s.Tone(-.35f)));
                p.Fill(Svg("M0 6 C-9 0 -6 -6 -2.5 -5 C-1 -4.6 0 -3 0 -2 C0 -3 1 -4.6 2.5 -5 C6 -6 9 0 0 6 Z"), s.Tone(-.3f));
            });
        },
        ["sheet"] = (p, a) =>
        {
            float w = a.N("w", 44), h = a.N("h", 54);
            p.Fill(Box(-w / 2, -h, w, h, 2), Slope(-w / 2, -h, w / 2, 0, a.C, .1f, -.1f));
            // The number of lines follows the height: with h = 54 the bound is 5.25, so six lines
            // are drawn, the last one 6 above the foot.
            for (int i = 0; i < (h - 12) / 8; i++)
                p.Fill(Box(-w / 2 + 6, -h + 8 + i * 8, (w - 12) * (.6f + .4f * Noise.Hash(i, 3, 1)), 2.4f, 1),
                    Palette.Of("iron").Tone(.2f));
        },
        ["typewriter"] = (p, a) =>
        {
            var c = a.C;
            p.Fill(Box(-44, -56, 88, 12, 6), Slope(0, -56, 0, -44, Palette.Of("iron")));
            // The knobs follow the roller, so they cover its ends.
            foreach (var x in new[] { -50f, 42f })
                p.Fill(Box(x, -59, 9, 18, 3), Slope(x, 0, x + 9, 0, Palette.Of("dark"), .3f));
            p.Fill(Svg("M-36 -50 C-34 -54 34 -54 36 -50 L40 -30 L48 -6 C49 0 46 2 42 2 L-42 2 C-46 2 -49 0 -48 -6 L-40 -30 Z"),
                Slope(-40, -50, 44, 2, c, .28f));
            p.Fill(Svg("M-29 -46 C-27 -49 27 -49 29 -46 L31 -34 L-31 -34 Z"), c.Tone(-.4f));
            p.Fill(Svg("M-36 -28 L36 -28 L42 -5 L-42 -5 Z"), c.Tone(-.3f));
            for (int r = 0; r < 3; r++)
                for (int i = 0; i < 8; i++)
                {
                    // Rows grow toward the viewer: spacing goes from 8.7 to 10.1 and key width
                    // from 4.1 to 4.8. The last term shifts each row sideways by 1.4 against the
                    // next.
                    float w = 4.1f + r * .35f, x = (i - 3.5f) * (8.7f + r * .7f) + (r - 1) * 1.4f;
                    p.Fill(Oval(x, -23 + r * 7.4f, w, 3.1f), Palette.Of("dark").Tone(-.2f));
                    // One unit above the dark oval and smaller, so a dark border below gives the
                    // key its thickness.
                    p.Fill(Oval(x, -24 + r * 7.4f, w * .86f, 2.5f), Palette.Of("cream"));
                }

            p.Fill(Box(-14, -43, 28, 5, 2), Palette.Of("brass"));
        },
        // ---- containers
        ["bag"] = (p, a) =>
        {
            float w = a.N("w", 62), h = a.N("h", 66);
            // The side panel comes first; the front sheet covers its near edge.
            p.Fill(Poly(w / 2, 0, w / 2 + 9, -6, w / 2 + 7, -h - 2, w / 2 - 3, -h), a.C.Tone(-.36f));
            var f = Make(b =>
            {
                b.MoveTo(-w / 2, 0);
                b.LineTo(-w / 2 - 3, -h);
                // Nine points across the full width of the opening, which is w + 5 as the bag
                // widens by 3 at the left and 2 at the right.
                for (int i = 0; i < 9; i++)
                    b.LineTo(-w / 2 - 3 + (i + .5f) * (w + 5) / 9, -h + (i % 2 == 0 ? 4 : -1));
                b.LineTo(w / 2 + 2, -h);
                b.LineTo(w / 2, 0);
                b.Close();
            });

            p.Fill(f, Slope(-w / 2, -h, w / 2, 0, a.C, .26f, -.18f));
            p.Over(Svg($"M{-w * .22f} {-h} L{-w * .1f} {-h * .5f} L{-w * .24f} 0 L{-w * .3f} 0 L{-w * .18f} {-h * .5f} Z"),
                a.C.Tone(-.3f).A(.3f));
            p.Over(Svg($"M{w * .26f} {-h} L{w * .18f} {-h * .45f} L{w * .3f} 0 L{w * .34f} 0 L{w * .24f} {-h * .45f} Z"),
                "#ffffff".A(.22f));
            if (a.Col("mark") is { } m)
                p.At(0, -h * .42f, 1, () =>
                    p.Fill(Svg("M0 14 C-20 1 -14 -14 -5 -11 C-2 -10 0 -7 0 -5 C0 -7 2 -10 5 -11 C14 -14 20 1 0 14 Z"), m));
        },
        ["box"] = (p, a) =>
        {
            float w = a.N("w", 76), h = a.N("h", 46);
            p.Fill(Poly(-w / 2, -h, -w / 2 - 12, -h - 14, w / 2 - 14, -h - 14, w / 2, -h), a.C.Tone(-.5f));
            // With back above 0 only the dark inside is painted; front, flap, strip and mark are
            // left out.
            if (a.N("back", 0) > 0)
                return;
            p.Fill(Box(-w / 2, -h, w, h, 2), Slope(-w / 2, -h, w / 2, 0, a.C, .24f, -.2f));
            // The open flap is 8 wider than the box on each side and hangs 15 down over the front,
            // which is why the strip below starts at -h + 15.
            p.Fill(Poly(-w / 2, -h, w / 2, -h, w / 2 + 8, -h + 15, -w / 2 - 8, -h + 15),
                Ink.Down(-h, -h + 15, a.C.Tone(-.12f), a.C.Tone(.34f)));
            p.Fill(Box(-6, -h + 15, 12, h - 15), a.C.Tone(.42f));
            if (a.Col("mark") is { } m)
            {
                p.Fill(Poly(-26, -8, -20, -8, -20, -20, -17, -20, -23, -27, -29, -20, -26, -20), m);
            }
        },
        ["crate"] = (p, a) =>
        {
            float w = a.N("w", 84);
            // The dark back shows between the boards: they are 12.4 high and 14.4 apart, which
            // leaves gaps of 2.
            p.Fill(Box(-w / 2, -42, w, 42, 2), a.C.Tone(-.55f));
            for (int i = 0; i < 3; i++)
            {
                p.Fill(Box(-w / 2, -42 + i * 14.4f, w, 12.4f, 2), Slope(-w / 2, 0, w / 2, 0, a.C.Tone(i * -.05f), .22f));
                p.Over(Svg($"M{-w * .3f} {-36 + i * 14.4f} q20 -3 44 0"), a.C.Tone(-.4f).A(.0f));
                p.Over(Box(-w * .3f, -36 + i * 14.4f, w * .5f, 1.2f), a.C.Tone(-.4f).A(.4f));
            }

            // The posts hide the ends of the boards, so they come after them. The nails use the
            // boards' spacing; change 14.4 in both places.
            foreach (var x in new[] { -w / 2, w / 2 - 10 })
            {
                p.Fill(Box(x, -44, 10, 44, 2), Slope(x, 0, x + 10, 0, a.C.Tone(.1f)));
                for (int i = 0; i < 3; i++)
                    p.Fill(Oval(x + 5, -36 + i * 14.4f, 1.6f, 1.6f), Palette.Of("iron"));
            }
        },
        ["baguette"] = (p, a) =>
        {
            p.Fill(Svg("M-8 0 C-10 -30 -9 -56 0 -64 C9 -56 10 -30 8 0 Z"), Slope(-9, 0, 9, 0, Palette.Of("crust"), .35f));
            // Four cuts, 12 apart, climbing the loaf from -14 to -50.
            for (int i = 0; i < 4; i++)
                p.Fill(Svg($"M-5 {-14 - i * 12} q6 -7 11 -4 q-4 6 -11 4 Z"), Palette.Of("crumb"));
        },
        ["bottle"] = (p, a) => p.At(0, 0, .8f, () => p.Bottle("#" + a.C.ToString()[3..], "#f6ead0")),
        ["greens"] = (p, a) =>
        {
            // Nine leaves fan out from one point, from -150 to -30 degrees in steps of 15, with
            // -90 pointing straight up. Three tones take turns so that neighbours stand apart.
            for (int i = 0; i < 9; i++)
                p.Fill(Leaf(0, 0, 26 + 10 * Noise.Hash(i, 2, 6), 9, -150 + i * 15), a.C.Tone((i % 3) * .16f - .2f));
        },
        ["flower"] = (p, a) =>
        {
            p.Line(0, 0, 0, -20, Palette.Of("leaf").Tone(-.15f), 2.4f, true);
            p.Fill(Leaf(0, -6, 13, 4, -30), Palette.Of("leaf"));
            // Six petals a sixth of a turn apart. y grows downward, so the sine of the first three
            // is zero or more: these form the lower half and get the darker tone.
            for (int i = 0; i < 6; i++)
                p.Fill(Oval(7 * MathF.Cos(i * 1.047f), -24 + 7 * MathF.Sin(i * 1.047f), 5.4f, 5.4f), a.C.Tone(i < 3 ? -.08f : .16f));
            // The middle comes last and covers the inner parts of the petals.
            p.Fill(Oval(0, -24, 4.6f, 4.6f), Palette.Of("honey"));
        },
        ["ribbon"] = (p, a) =>
        {
            float w = a.N("w", 60), h = a.N("h", 10);
            p.Fill(Box(-w / 2, -h, w, h), Slope(0, -h, 0, 0, a.C));
            p.At(0, -h / 2, 1, () =>
            {
                // Both loops start and end in one point, which the knot covers at the end; the
                // left loop is lighter, toward the light.
                p.Fill(Svg("M0 0 C-8 -14 -24 -12 -20 0 C-24 12 -8 12 0 0 Z"), a.C.Tone(.14f));
                p.Fill(Svg("M0 0 C8 -14 24 -12 20 0 C24 12 8 12 0 0 Z"), a.C.Tone(-.06f));
                p.Fill(Oval(0, 0, 5, 5.5f), a.C.Tone(-.2f));
            });
        },
        // ---- what lies on the counter of the home screen
        ["parcel"] = (p, a) =>
        {
            float w = a.N("w", 84), h = a.N("h", 60);
            p.Fill(Box(-w / 2, -h, w, h, 4), Slope(-w / 2, -h, w / 2, 0, a.C, .24f, -.22f));
            // The top face narrows by 9 on each side as it recedes, and starts 2 below the upper
            // edge so that no seam shows.
            p.Fill(Poly(-w / 2, -h + 2, -w / 2 + 9, -h - 13, w / 2 - 9, -h - 13, w / 2, -h + 2),
                Ink.Down(-h - 13, -h, a.C.Tone(.42f), a.C.Tone(.16f)));
            var s = a.Col("string", "terracotta");
            p.Fill(Box(-4, -h, 8, h), s);
            // Carries the string on over the top face, narrowing from 8 to 6 with the perspective.
            p.Fill(Poly(-4, -h, -3, -h - 13, 3, -h - 13, 4, -h), s.Tone(.2f));
            p.Fill(Box(-w / 2, -h * .56f, w, 7), s.Tone(-.08f));
            p.At(0, -h - 10, 1, () =>
            {
                p.Fill(Svg("M0 0 C-10 -16 -27 -12 -21 0 C-26 9 -9 9 0 0 Z"), s.Tone(.14f));
                p.Fill(Svg("M0 0 C10 -16 27 -12 21 0 C26 9 9 9 0 0 Z"), s.Tone(-.06f));
                p.Fill(Oval(0, 0, 5, 5), s.Tone(-.24f));
            });
        },
        ["print"] = (p, a) =>
        {
            p.Fill(Box(-27, -70, 54, 68, 2), Slope(-27, -70, 27, 0, a.C, .2f, -.1f));
            var sky = a.Col("sky", "sky");
            // The sky fills 44 by 44 units, and the land ends exactly on its left, right and lower
            // edges. Change these numbers together.
            p.Fill(Box(-22, -65, 44, 44, 1), Ink.Down(-65, -21, sky.Tone(-.05f), sky.Tone(.5f)));
            p.Fill(Svg("M-22 -21 L-22 -32 C-12 -42 -6 -36 2 -32 C10 -40 16 -38 22 -34 L22 -21 Z"), a.Col("land", "leaf"));
            p.Fill(Oval(11, -53, 5, 5), "#fff2c4");
        },
        ["talk"] = (p, a) =>
        {
            // The tail reaches 4 below the foot line, so the bubble itself floats 14 above it.
            p.Fill(Svg("M-34 -66 L34 -66 C42 -66 46 -62 46 -54 L46 -26 C46 -18 42 -14 34 -14 L-6 -14 L-24 4 L-22 -14 L-34 -14 C-42 -14 -46 -18 -46 -26 L-46 -54 C-46 -62 -42 -66 -34 -66 Z"), Slope(-46, -66, 46, 0, a.C, .2f, -.16f));
            for (int i = -1; i < 2; i++)
                p.Fill(Oval(i * 20, -40, 6.4f, 6.4f), a.Col("mark", "cream"));
        },
        ["till"] = (p, a) =>
        {
            p.Fill(Box(-22, -88, 44, 24, 4), Slope(-22, -88, 22, -64, a.C, .3f, -.2f));
            p.Fill(Box(-16, -83, 32, 14, 2), "#fdf8ec");
            // The neck overlaps the display above, and its lower end is covered by the sloping
            // panel that follows.
            p.Fill(Box(-3, -66, 6, 12), a.C.Tone(-.3f));
            p.Fill(Svg("M-34 -26 L-26 -56 C-25 -60 -22 -61 -19 -61 L19 -61 C22 -61 25 -60 26 -56 L34 -26 Z"),
                Slope(-34, -60, 34, -26, a.C, .26f, -.24f));
            // Keys spread with each row as the panel widens: the leftmost is at -15 in the first
            // row and at -19.2 in the third. The last column has its own colour.
            for (int r = 0; r < 3; r++)
                for (int i = 0; i < 4; i++)
                    p.Fill(Oval(-15 + i * 10 + (i - 1.5f) * r * 1.4f, -53 + r * 9, 3.2f, 2.7f), i == 3 ? Palette.Of("terracotta")
                        : Palette.Of("cream"));
            // The drawer is painted after the panel and reaches 1 above the panel's foot, which
            // closes the join.
            p.Fill(Box(-42, -27, 84, 27, 4), Slope(-42, -27, 42, 0, a.Col("drawer", "wood"), .2f, -.24f));
            p.Fill(Oval(0, -13, 6, 5), Palette.Of("brass"));
        },
    };
}

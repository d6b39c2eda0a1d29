
/*
 * Supplies the fills, colour arithmetic and outlines that the drawing code is built on. Texts and
 * single colours convert to an Ink implicitly, so a painting call can take either of them or a
 * gradient. Hue.Tone leads to Hue.Mix, which takes both colours through Lab, blends there and
 * converts back with Cube and Gamma. Shape builds its outlines through Make, apart from Svg, which
 * parses path text. Heights are negative upward, because y grows down the canvas.
 */
namespace Solvira.Studio.Places;

/// A fill: one colour or a gradient. A plain "#rrggbb" text converts by itself.
public readonly record struct Ink(SKColor C, SKShader? S = null)
{
    /// <summary>
    /// Parsing happens when the drawing runs, so a malformed colour text throws there and not at
    /// build time.
    /// </summary>
    public static implicit operator Ink(string hex) => new(Hue.Of(hex));
    public static implicit operator Ink(SKColor c) => new(c);

    /// Gradient along a line; colours evenly spaced.
    public static Ink Line(float x0, float y0, float x1, float y1, params SKColor[] cs) =>
        new(cs[0], SKShader.CreateLinearGradient(new(x0, y0), new(x1, y1), cs, SKShaderTileMode.Clamp));
    /// <summary>
    /// Both ends share one x, so the colour changes with height only; above y0 and below y1 the end
    /// colours simply go on. Line needs at least one colour, as C is taken from cs[0].
    /// </summary>
    public static Ink Down(float y0, float y1, params SKColor[] cs) => Line(0, y0, 0, y1, cs);
    public static Ink Across(float x0, float x1, params SKColor[] cs) => Line(x0, 0, x1, 0, cs);
    /// <summary>
    /// The first colour sits at the centre, the last at distance r and everywhere beyond it.
    /// </summary>
    public static Ink Glow(float x, float y, float r, params SKColor[] cs) =>
        new(cs[0], SKShader.CreateRadialGradient(new(x, y), r, cs, SKShaderTileMode.Clamp));
}

/// Colour arithmetic in a perceptual space, so mixes stay clean as paint does.
public static class Hue
{
    /// <summary>
    /// Eight digits are read with alpha first, as "#aarrggbb".
    /// </summary>
    public static SKColor Of(string hex) => SKColor.Parse(hex);
    /// <summary>
    /// The two ends of Tone. Both are opaque and Mix blends alpha too, so toning a translucent
    /// colour makes it denser: alpha 128 at t = .5 becomes 191. Set alpha after toning, not before.
    /// </summary>
    private static readonly SKColor Cream = Of("#fff0c8"), Plum = Of("#2f2547");

    /// Lighter turns warm and creamy, darker turns cool and plum: t from -1 to 1.
    public static SKColor Tone(this SKColor c, float t) => t >= 0 ? Mix(c, Cream, t) : Mix(c, Plum, -t);
    public static SKColor Tone(this string hex, float t) => Of(hex).Tone(t);
    /// <summary>
    /// Replaces the alpha the colour had and does not multiply it. The cast cuts off the fraction,
    /// so .5 gives 127.
    /// </summary>
    public static SKColor A(this SKColor c, float a) => c.WithAlpha((byte)Math.Clamp(a * 255, 0, 255));
    public static SKColor A(this string hex, float a) => Of(hex).A(a);

    /// <summary>
    /// t = 0 gives a and t = 1 gives b. Keep t in that range: red, green and blue are clamped in
    /// Gamma, alpha is not.
    /// </summary>
    public static SKColor Mix(SKColor a, SKColor b, float t)
    {
        var (l1, a1, b1) = Lab(a);
        var (l2, a2, b2) = Lab(b);
        float L = l1 + (l2 - l1) * t, A = a1 + (a2 - a1) * t, B = b1 + (b2 - b1) * t;
        // Cubing undoes the cube roots taken in Lab; these factors are the inverse of its
        // matrices, so change both or neither.
        float l = Cube(L + .3963378f * A + .2158038f * B), m = Cube(L - .1055613f * A - .0638542f * B),
            s = Cube(L - .0894842f * A - 1.2914855f * B);
        return new(Gamma(4.0767417f * l - 3.3077116f * m + .2309699f * s), Gamma(-1.268438f * l + 2.6097574f * m - .3413194f * s),
            Gamma(-.0041961f * l - .7034186f * m + 1.7076147f * s), (byte)(a.Alpha + (b.Alpha - a.Alpha) * t));
    }

    /// <summary>
    /// Oklab: linear light, three cone responses, their cube roots, then lightness and two colour
    /// axes.
    /// </summary>
    private static (float, float, float) Lab(SKColor c)
    {
        float r = Lin(c.Red), g = Lin(c.Green), b = Lin(c.Blue);
        float l = MathF.Cbrt(.4122215f * r + .5363325f * g + .051446f * b), m = MathF.Cbrt(.2119035f * r + .6806995f * g + .107397f * b),
            s = MathF.Cbrt(.0883025f * r + .2817188f * g + .6299787f * b);
        return (.2104543f * l + .7936178f * m - .0040720f * s, 1.9779985f * l - 2.4285922f * m + .4505937f * s, .0259040f * l
            + .7827718f * m - .8086758f * s);
    }

    private static float Cube(float x) => x * x * x;
    /// <summary>
    /// A plain 2.2 power, not the piecewise sRGB curve. Gamma uses the inverse exponent, which is
    /// what lets a colour survive the round trip.
    /// </summary>
    public static float Lin(byte v) => MathF.Pow(v / 255f, 2.2f);
    /// <summary>
    /// Clamping comes first because a negative base with this exponent gives NaN; the added .5
    /// rounds to the nearest step.
    /// </summary>
    private static byte Gamma(float v) => (byte)(MathF.Pow(Math.Clamp(v, 0, 1), 1 / 2.2f) * 255 + .5f);
}

/// Shapes by name; every length is in the unit of the plane drawn on (centimetres in a place, pixels in an item).
public static class Shape
{
    public static SKPath Svg(string d) => SKPath.ParseSvgPathData(d) ?? throw new FormatException("path: " + d);
    /// <summary>
    /// The builder is disposed here, while the detached path belongs to the caller.
    /// </summary>
    public static SKPath Make(Action<SKPathBuilder> f)
    {
        using var b = new SKPathBuilder();
        f(b);
        return b.Detach();
    }

    public static SKPath Box(float x, float y, float w, float h, float r = 0) =>
        Make(b => b.AddRoundRect(new SKRect(x, y, x + w, y + h), r, r, SKPathDirection.Clockwise));
    /// <summary>
    /// Takes the centre and half sizes, unlike Box, which takes the upper left corner and full
    /// sizes.
    /// </summary>
    public static SKPath Oval(float x, float y, float rx, float ry) =>
        Make(b => b.AddOval(new SKRect(x - rx, y - ry, x + rx, y + ry), SKPathDirection.Clockwise));
    /// <summary>
    /// Needs x, y pairs, at least one, since each step also reads v[i + 1].
    /// </summary>
    public static SKPath Poly(params float[] v) => Make(b =>
    {
        b.MoveTo(v[0], v[1]);
        for (int i = 2; i < v.Length; i += 2)
            b.LineTo(v[i], v[i + 1]);
        b.Close();
    });

    /// Round-topped opening standing on y = 0.
    public static SKPath Arch(float x, float w, float h, float foot = 0, float rise = 1) =>
        Make(b =>
        {
            b.MoveTo(x, foot);
            // With w = 40, h = 100 and rise = 1 the sides stop at -80 and the arc climbs the last
            // 20; with rise = .5 they stop at -90. The top stays at foot - h.
            b.LineTo(x, foot - h + w / 2 * rise);
            b.ArcTo(w / 2, w / 2 * rise, 0, SKPathArcSize.Small, SKPathDirection.Clockwise, x + w, foot - h + w / 2 * rise);
            b.LineTo(x + w, foot);
            b.Close();
        });

    /// Closed smooth curve through points.
    public static SKPath Blob(params float[] v) => Make(b =>
    {
        int n = v.Length / 2;
        SKPoint P(int i)
        {
            // The remainder of a negative number is negative in C#, hence the second one: with n =
            // 4, index -1 becomes 3.
            i = (i % n + n) % n;
            return new(v[2 * i], v[2 * i + 1]);
        }

        b.MoveTo(P(0));
        for (int i = 0; i < n; i++)
        {
            SKPoint p0 = P(i - 1), p1 = P(i), p2 = P(i + 1), p3 = P(i + 2);
            // Catmull-Rom as a Bézier: each handle is a sixth of the span between a point's two
            // neighbours, so the curve passes through the points without a kink.
            b.CubicTo(p1.X + (p2.X - p0.X) / 6, p1.Y + (p2.Y - p0.Y) / 6, p2.X - (p3.X - p1.X) / 6, p2.Y - (p3.Y - p1.Y) / 6, p2.X, p2.Y);
        }

        b.Close();
    });

    /// Silhouette of a turned object from (half width, height) pairs, bottom to top.
    public static SKPath Turned(params float[] v) => Make(b =>
    {
        int n = v.Length / 2;
        b.MoveTo(-v[0], -v[1]);
        for (int i = 1; i < n; i++)
            b.LineTo(-v[2 * i], -v[2 * i + 1]);
        // The right side returns from top to bottom with x mirrored, so the outline closes at the
        // foot without crossing itself.
        for (int i = n - 1; i >= 0; i--)
            b.LineTo(v[2 * i], -v[2 * i + 1]);
        b.Close();
    });

    public static SKPath Leaf(float x, float y, float len, float wid, float deg)
    {
        // Rotation comes before the shift, so the leaf turns about its stem end, which lands on x,
        // y. 0 degrees points right and -90 up.
        var m = SKMatrix.CreateRotationDegrees(deg).PostConcat(SKMatrix.CreateTranslation(x, y));
        var p = Make(b =>
        {
            b.MoveTo(0, 0);
            b.CubicTo(len * .25f, -wid, len * .7f, -wid * .8f, len, 0);
            b.CubicTo(len * .7f, wid * .7f, len * .25f, wid * .8f, 0, 0);
            b.Close();
        });

        p.Transform(in m);
        return p;
    }
}

namespace Solvira.Studio.Painting;

/// <summary>
/// How colours change in light and shadow. Whatever the palette of a picture, its shadows drift to violet and its
/// lights to warm cream; that keeps people, places and things in one family.
/// </summary>
internal static class Colors
{
    private static readonly SKColor Cream = new(0xfffff0c8);
    private static readonly SKColor Plum = new(0xff2f2547);

    /// <summary>Reads "#rrggbb".</summary>
    public static SKColor Of(string hex) => SKColor.Parse(hex);

    public static SKColor Faded(this SKColor color, float opacity) => color.WithAlpha((byte)Math.Clamp(opacity * 255, 0, 255));

    /// <summary>The colour in violet shadow; 1 is the usual depth.</summary>
    public static SKColor Shadowed(this SKColor color, float depth = 1) => Between(color, Times(color, .60f, .55f, .70f), depth);

    /// <summary>The colour in warm light; 1 is the usual strength.</summary>
    public static SKColor Lit(this SKColor color, float strength = 1)
    {
        // Pale colours have little room: they keep their hue instead of clipping to yellow.
        float room = Math.Min(1, 255f / Math.Max(1, Math.Max(color.Red * 1.22f, color.Green * 1.18f)));
        SKColor bright = Times(color, 1.22f * room, 1.18f * room, 1.10f * room);
        return Between(color, Between(bright, new(255, 240, 212), .22f + (1 - room) * 1.6f), Math.Min(1.2f, strength));
    }

    /// <summary>Skin in shadow stays warm: it turns toward russet.</summary>
    public static SKColor SkinShadowed(this SKColor skin, float depth = 1) => Between(skin, Times(skin, .70f, .50f, .52f), depth);

    /// <summary>A straight mix of two colours, as two layers of paint give it.</summary>
    public static SKColor Between(SKColor from, SKColor to, float share) => new(
        Step(from.Red, to.Red, share), Step(from.Green, to.Green, share), Step(from.Blue, to.Blue, share), from.Alpha);

    /// <summary>From -1 (cool plum) over 0 (unchanged) to 1 (warm cream).</summary>
    public static SKColor Tone(this SKColor color, float tone) => tone >= 0 ? Mixed(color, Cream, tone) : Mixed(color, Plum, -tone);

    /// <summary>A mix as the eye expects it: neither dirty nor too dark in the middle.</summary>
    public static SKColor Mixed(SKColor from, SKColor to, float share)
    {
        Vector3 lab = Vector3.Lerp(Perceived(from), Perceived(to), share);
        float l = Cube(lab.X + .3963378f * lab.Y + .2158038f * lab.Z);
        float m = Cube(lab.X - .1055613f * lab.Y - .0638542f * lab.Z);
        float s = Cube(lab.X - .0894842f * lab.Y - 1.2914855f * lab.Z);
        return new(
            Encoded(4.0767417f * l - 3.3077116f * m + .2309699f * s),
            Encoded(-1.268438f * l + 2.6097574f * m - .3413194f * s),
            Encoded(-.0041961f * l - .7034186f * m + 1.7076147f * s),
            (byte)(from.Alpha + (to.Alpha - from.Alpha) * share));
    }

    /// <summary>The colour in a space in which equal steps look equal (Oklab).</summary>
    private static Vector3 Perceived(SKColor color)
    {
        float red = Decoded(color.Red), green = Decoded(color.Green), blue = Decoded(color.Blue);
        float l = MathF.Cbrt(.4122215f * red + .5363325f * green + .051446f * blue);
        float m = MathF.Cbrt(.2119035f * red + .6806995f * green + .107397f * blue);
        float s = MathF.Cbrt(.0883025f * red + .2817188f * green + .6299787f * blue);
        return new(
            .2104543f * l + .7936178f * m - .0040720f * s,
            1.9779985f * l - 2.4285922f * m + .4505937f * s,
            .0259040f * l + .7827718f * m - .8086758f * s);
    }

    private static float Cube(float x) => x * x * x;

    private static float Decoded(byte value) => MathF.Pow(value / 255f, 2.2f);

    private static byte Encoded(float value) => (byte)(MathF.Pow(Math.Clamp(value, 0, 1), 1 / 2.2f) * 255 + .5f);

    private static byte Step(byte from, byte to, float share) => (byte)Math.Clamp(from + (to - from) * share, 0, 255);

    private static SKColor Times(SKColor color, float red, float green, float blue) => new(
        (byte)Math.Min(255, color.Red * red), (byte)Math.Min(255, color.Green * green), (byte)Math.Min(255, color.Blue * blue), color.Alpha);
}

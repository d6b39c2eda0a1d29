/*
 * Turns a stage's painted colours and per-pixel facts (glow, nearness, gloss) into a finished
 * bitmap, working in linear brightness. The static Develop builds an instance that copies both
 * images into arrays, then the instance Develop runs the steps in a fixed order. Soft fields for
 * air light, sun shadow and nearness come first; Lit uses them to shade pixels into one shared
 * array, which Mirror then changes. Bloom is taken from the mirrored result, and See with the
 * Encoded table turns the sum into bytes. Rows run in parallel, so a visit may write only to its
 * own pixel.
 */
using System.Runtime.InteropServices;
using Solvira.Studio.Painting;

namespace Solvira.Studio.Places;

/// <summary>
/// Lights a finished drawing: ambient light, sun with the shadows that things cast, lamps with their halos, haze, mirrors,
/// and at last the eye, which forgives what is too bright.
/// </summary>
internal sealed class Darkroom
{
    /// <summary>Brightness of the byte values that a picture holds.</summary>
    private static readonly float[] Decoded = [.. Enumerable.Range(0, 256).Select(value => MathF.Pow(value / 255f, 2.2f))];

    /// <summary>Byte values for brightness from 0 to 1, with a little more contrast in the middle.</summary>
    private static readonly byte[] Encoded = [.. Enumerable.Range(0, 4096).Select(value => Encode(value / 4095f))];

    private readonly Camera _camera;
    private readonly Light _light;
    private readonly Lamp[] _lamps;
    private readonly Func<Vector3, float> _sunlight;
    /// <summary>
    /// Depth of the plane whose picture glossy places reflect; only places nearer than this mirror
    /// anything.
    /// </summary>
    private readonly float _mirrored;
    private readonly byte[] _colors;
    /// <summary>
    /// Four values a pixel, in the order half the glow, nearness (1 / distance), gloss; the
    /// accessors below rely on these offsets.
    /// </summary>
    private readonly Half[] _facts;
    private readonly int _width;

    private Darkroom(Stage stage, Light light)
    {
        _camera = stage.Camera;
        _width = _camera.Width;
        _light = light;
        _sunlight = stage.Sunlight;
        _mirrored = stage.MirroredDistance;
        // Lamps and daylight windows share one list, scaled here once, so later loops treat a
        // window as one more lamp, halo in the air included.
        _lamps =
        [
            .. stage.Lamps.Select(lamp => lamp with { Color = lamp.Color * light.Lamps }),
            .. stage.Daylight.Select(window => window with { Color = window.Color * light.Daylight }),
        ];
        // Read disposes the image it is given, so these two calls use up the images they get from
        // the stage.
        _colors = Read<byte>(stage.Colors, SKColorType.Rgba8888);
        _facts = Read<Half>(stage.Facts, SKColorType.RgbaF16);
    }

    public static SKBitmap Develop(Stage stage, Light light) => new Darkroom(stage, light).Develop();

    private SKBitmap Develop()
    {
        // Fields sample only every fourth pixel each way, which keeps the marching in LightInAir
        // and SunReach affordable. Their samples are shifted by noise, and the blur smooths that
        // noise out.
        ColorField air = new ColorField(_width, Camera.Height, LightInAir).Blurred(2, 1);
        Field free = new Field(_width, Camera.Height, SunReach).Blurred(1, 2);
        // Blurred changes the field it is called on, so the narrow and the wide blur need a field
        // each. Radii count field pixels: 4 and 18 reach 16 and 72 picture pixels in one pass.
        Field near = new Field(_width, Camera.Height, NearnessAt).Blurred(4, 2), around = new Field(_width, Camera.Height, NearnessAt).Blurred(18, 2);

        var lit = new Vector3[_width * Camera.Height];
        ForEachPixel((x, y) => lit[y * _width + x] = Lit(x, y, near[x, y], around[x, y], free[x, y]) + air[x, y]);
        Mirror(lit);

        // Must come after Mirror, because Bright reads lit while the field is being built, and so
        // reflections bloom too. Only what exceeds .62 in a channel counts: .8 gives .18, .5 gives
        // nothing.
        ColorField halo = new ColorField(_width, Camera.Height, Bright).Blurred(16, 3), glare = new ColorField(_width, Camera.Height, Bright).Blurred(4, 2);
        var picture = new SKBitmap(new SKImageInfo(_width, Camera.Height, SKImageInfo.PlatformColorType, SKAlphaType.Opaque));
        byte[] pixels = new byte[picture.ByteCount];
        // With blue first, red goes to byte 2 and blue to 2 - 2 = 0; otherwise red goes to 0 and
        // blue to 2.
        int red = Pictures.BlueFirst ? 2 : 0;
        ForEachPixel((x, y) =>
        {
            int at = y * _width + x;
            Vector3 color = See(lit[at] + _light.Bloom * (1.2f * halo[x, y] + .6f * glare[x, y]), x, y);
            // See ends with a clamp to 0..1, which keeps this index within the table's 0 to 4095.
            pixels[at * 4 + red] = Encoded[(int)(color.X * 4095)];
            pixels[at * 4 + 1] = Encoded[(int)(color.Y * 4095)];
            pixels[at * 4 + 2 - red] = Encoded[(int)(color.Z * 4095)];
            pixels[at * 4 + 3] = 255;
        });
        Marshal.Copy(pixels, 0, picture.GetPixels(), pixels.Length);
        return picture;

        Vector3 Bright(int x, int y) => Vector3.Max(Vector3.Zero, lit[y * _width + x] - new Vector3(.62f));
    }

    private void ForEachPixel(Action<int, int> visit) => Parallel.For(0, Camera.Height, y =>
    {
        for (int x = 0; x < _width; x++)
            visit(x, y);
    });

    // ---- facts

    private static T[] Read<T>(SKImage image, SKColorType type) where T : unmanaged
    {
        using (image)
        {
            var info = new SKImageInfo(image.Width, image.Height, type, SKAlphaType.Premul);
            var pixels = new T[image.Width * image.Height * 4];
            // Pinned because ReadPixels writes to a raw address, and the collector must not move
            // the array meanwhile.
            GCHandle handle = GCHandle.Alloc(pixels, GCHandleType.Pinned);
            image.ReadPixels(info, handle.AddrOfPinnedObject(), info.RowBytes, 0, 0);
            handle.Free();
            return pixels;
        }
    }

    /// <summary>
    /// Lit reads 0 as a surface that takes light, 1 as the world outside, and values from there to
    /// 2 as a blend toward the glow colour.
    /// </summary>
    private float GlowAt(int x, int y) => 2 * (float)_facts[(y * _width + x) * 4];

    /// <summary>
    /// The floor of .01 keeps 1 / nearness finite and caps distance at 100, even where the stored
    /// value is 0.
    /// </summary>
    private float NearnessAt(int x, int y) => Math.Max(.01f, (float)_facts[(y * _width + x) * 4 + 1]);

    private float GlossAt(int x, int y) => (float)_facts[(y * _width + x) * 4 + 2];

    // ---- light

    private Vector3 Lit(int x, int y, float near, float around, float free)
    {
        int at = (y * _width + x) * 4;
        float nearness = NearnessAt(x, y), distance = 1 / nearness, glow = GlowAt(x, y);
        Vector3 place = _camera.Point(x, y, distance);

        // Pigment gathers here and there; far away its spots would be too small to see.
        float pigment = 1 + (Grain.Cloud[Grain.At(place.X * 46 + place.Z * 30, place.Y * 46 + place.Z * 24)] - 128) * .00042f * Math.Min(1, 30 / distance)
            + (Grain.Cloud[Grain.At(x * .31f, y * .31f)] - 128) * .00016f;
        Vector3 color = new Vector3(Decoded[_colors[at]], Decoded[_colors[at + 1]], Decoded[_colors[at + 2]]) * pigment;

        Vector3 light = Vector3.Lerp(_light.Below, _light.Above, Math.Clamp(place.Y / 3.4f, 0, 1));
        // Where the blurred nearness exceeds the pixel's own, something close by stands in front
        // of it. Dividing by nearness makes the darkening relative, so it works alike near and
        // far: nearness .2, near .25 and around .22 give .073 / .2 * 1.6 = .58, just under the cap
        // of .62.
        float hidden = Math.Max(0, near - nearness) * 1.1f + Math.Max(0, around - nearness) * .9f;
        light *= 1 - _light.Contact * Math.Min(.62f, hidden / nearness * 1.6f);
        if (_light.Sun != Vector3.Zero)
            light += _light.Sun * (_sunlight(place) * free);
        foreach (Lamp lamp in _lamps)
        {
            // Squared distance in units of reach. The falloff has no pole at the lamp: 1 at its
            // centre, 1/5 at one reach, 1/29 at two.
            float far = Vector3.DistanceSquared(lamp.At, place) / (lamp.Reach * lamp.Reach);
            light += lamp.Color / (1 + 3 * far + far * far);
        }

        // Beyond 1 the colour shines by itself, so received light and haze are both skipped.
        if (glow > 1)
            return color * Vector3.Lerp(_light.Outside, _light.Glow, glow - 1);
        color *= Vector3.Lerp(light, _light.Outside, glow);
        // Haze stops at glow .5, since the outside and lamps bring their own brightness.
        return glow < .5f ? Vector3.Lerp(color, _light.Haze, 1 - MathF.Exp(-_light.HazeDensity * distance)) : color;
    }

    /// <summary>How much of the sun reaches what one sees: rays toward it end where something is in the way.</summary>
    private float SunReach(int x, int y)
    {
        if (_light.Sun == Vector3.Zero)
            return 1;
        const int rays = 8;
        // Eight rays share four pixels two apart, all inside the cell of 4 by 4 that one field
        // sample stands for. Steps of .618 modulo 1 spread the offsets evenly: with chance 0 they
        // run 0, .618, .236, .854.
        float free = 0, chance = Noise.Hash(x, y, 11) * .25f;
        for (int ray = 0; ray < rays; ray++)
            free += IsFree(x + ray % 2 * 2, y + ray / 2 % 2 * 2, (ray * .618f + chance) % 1);
        return free / rays;
    }

    private float IsFree(int pixelX, int pixelY, float jitter)
    {
        const int steps = 22;
        // Lengths grow with distance, as depth gets coarser there: at 5 the ray is 1.9 long and an
        // obstacle counts as .55 thick.
        float distance = 1 / NearnessAt(pixelX, pixelY), reach = .4f + .3f * distance, thickness = .2f + .07f * distance;
        Vector3 from = _camera.Point(pixelX, pixelY, distance), toSun = -Vector3.Normalize(_light.SunWay);
        for (int step = 0; step < steps; step++)
        {
            // Squaring share packs the steps close to the surface, where small things cast their
            // shadows.
            float share = (step + .4f + .6f * jitter) / steps;
            Vector3 point = from + toSun * (share * share * reach);
            if (point.Z < .5f)
                return 1;
            Vector2 seen = _camera.Project(point);
            int x = (int)seen.X, y = (int)seen.Y;
            // Nothing is known outside the picture, so a ray that leaves it counts as free.
            if (x < 0 || y < 0 || x >= _width || y >= Camera.Height)
                return 1;
            if (GlowAt(x, y) > .5f)
                continue; // The world outside and lamps cast no shadow.
            // Positive when the surface seen at that pixel lies in front of the ray. The lower
            // bound stops a surface from shading itself; past the upper one the ray is taken to
            // pass behind the object. At distance 5 the window is .035 to .55.
            float behind = point.Z - 1 / NearnessAt(x, y);
            // Shadows soften with the obstacle's distance: a hit at the start gives nearly 0, one
            // halfway (share .5) gives .125, one at the end nearly .5.
            if (behind > .015f + .004f * distance && behind < thickness)
                return .5f * share * share;
        }

        return 1;
    }

    /// <summary>Light that hangs in the air: beams of the sun, halos around lamps.</summary>
    private Vector3 LightInAir(int x, int y)
    {
        Vector3 ray = _camera.Ray(x, y), eye = new(0, Camera.Eye, 0), light = Vector3.Zero;
        float distance = Math.Min(1 / NearnessAt(x, y), 90);
        if (_light.Beams > 0)
        {
            const int steps = 18;
            // Mean sunlight times depth stands for the sum along the ray, at most 14 deep. The
            // shift by chance turns visible bands into noise.
            float deep = Math.Min(distance, 14), sum = 0, chance = Noise.Hash(x, y, 3);
            for (int step = 0; step < steps; step++)
                sum += _sunlight(eye + ray * (deep * (step + chance) / steps));
            light = _light.Haze * (sum / steps * deep * _light.Beams);
        }

        if (_light.Mist <= 0)
            return light;
        Vector3 way = Vector3.Normalize(ray);
        // Distance is measured in depth, so the ray's length converts it to the length along the
        // line of sight that along is measured in.
        float end = distance * ray.Length();
        foreach (Lamp lamp in _lamps)
        {
            // What is scattered along the line of sight, up to the surface behind.
            Vector3 toLamp = lamp.At - eye;
            // The share of reach added to aside keeps the division below finite when one looks
            // straight into a lamp.
            float along = Vector3.Dot(toLamp, way), aside = MathF.Sqrt(Math.Max(1e-4f, toLamp.LengthSquared() - along * along)) + .14f * lamp.Reach;
            // The two arctangents are the exact integral of 1 / (aside² + s²) from eye to surface.
            // With aside 1 and along 5, a surface at 10 gives 2.75, one level with the lamp 1.37.
            float scattered = (MathF.Atan((end - along) / aside) + MathF.Atan(along / aside)) / aside * MathF.Exp(-aside / lamp.Reach * 1.4f);
            light += lamp.Color * (_light.Mist * lamp.Reach * scattered);
        }

        return light;
    }

    /// <summary>Glossy floors show what stands at the back, drawn downwards.</summary>
    private void Mirror(Vector3[] lit)
    {
        // Reflections read from a copy, because other threads overwrite lit in the meantime.
        var original = (Vector3[])lit.Clone();
        ForEachPixel((x, y) =>
        {
            float gloss = GlossAt(x, y), distance = 1 / NearnessAt(x, y);
            if (gloss < .01f || y <= _camera.Horizon || distance >= _mirrored)
                return;
            Vector3 ray = _camera.Ray(x, y);
            // The reflected ray climbs as steeply as the sight line falls. With ray.Y -.3, a floor
            // 4 away and the back at 10, it arrives .3 * 6 = 1.8 above the floor.
            float height = Camera.Eye + ray.Y * distance - ray.Y * (_mirrored - distance);
            int seen = (int)_camera.Project(new(0, height, _mirrored)).Y;
            Vector3 sum = Vector3.Zero;
            int count = 0;
            for (int smear = -4; smear <= 4; smear++)
            {
                // Nine scattered samples blur the reflection, mostly up and down. Dividing x by 3
                // gives three neighbours the same row shift.
                int row = seen + smear * 14 + (int)(Noise.Hash(x / 3, y, smear) * 14), column = x + (int)((Noise.Hash(x, y, smear + 9) - .5f) * 22);
                if (row < 0 || row >= Camera.Height || column < 0 || column >= _width)
                    continue;
                // What stands before the glossy place isn't mirrored in it, but what one sees beside it.
                for (int aside = 40; NearnessAt(column, row) * distance > 1 && aside < _width; aside += 40)
                    column = Math.Clamp(column + (aside / 40 % 2 == 0 ? aside : -aside), 0, _width - 1);
                // Where the sample was nearer than the floor, column has moved 40 left, then 40
                // right of the start, then 80 left and so on; if nothing fits, the last one tried
                // is used.
                sum += original[row * _width + column];
                count++;
            }

            // Shallow views mirror more: ray.Y -.25 gives flat .6 and .58 of the gloss, from -.625
            // downward only .35.
            float flat = 1 - Math.Min(1, -ray.Y * 1.6f);
            if (count > 0)
                lit[y * _width + x] = Vector3.Lerp(lit[y * _width + x], sum / count, gloss * (.35f + .65f * flat * flat));
        });
    }

    // ---- the eye

    private Vector3 See(Vector3 color, int x, int y)
    {
        float aside = (x - _camera.Middle) / 800f, off = (y - 980f) / 1150f;
        color *= _light.Exposure * (1 - _light.Vignette * Math.Clamp(aside * aside * .55f + off * off * .75f, 0, 1));
        float brightness = Vector3.Dot(color, new(.3f, .59f, .11f));
        // A Saturation above 1 goes past the colour and can push a channel below zero, which the
        // Max below cuts off.
        color = Vector3.Lerp(new(brightness), color, _light.Saturation);
        // Shadows turn cool and lights warm, fully so from a brightness of about .45.
        color *= Vector3.Lerp(new(.96f, .97f, 1.06f), new(1.02f, 1, .96f), Math.Clamp(brightness * 2.2f, 0, 1));
        color = Vector3.Max(color, Vector3.Zero);

        // Brightness is compressed partly as a whole: with each colour on its own, all warm light turns lemon.
        float top = Math.Max(color.X, Math.Max(color.Y, color.Z));
        if (top > .55f)
            color = Vector3.Lerp(new(Shoulder(color.X), Shoulder(color.Y), Shoulder(color.Z)), color * (Shoulder(top) / top), .55f);
        // Uses top from before compression, so very strong light fades to warm white: it starts at
        // 1.3 and reaches its limit of .6 at 2.5.
        if (top > 1.3f)
            color = Vector3.Lerp(color, new(1, .93f, .76f), Math.Clamp((top - 1.3f) * .5f, 0, .6f));
        return Vector3.Clamp(color, Vector3.Zero, Vector3.One);
    }

    /// <summary>
    /// Joins the straight part at .55 without a kink and nears 1 without passing it: 1 becomes .83.
    /// </summary>
    private static float Shoulder(float value) => value <= .55f ? value : .55f + .45f * (1 - MathF.Exp(-(value - .55f) / .45f));

    private static byte Encode(float value)
    {
        // The S-curve leaves 0, half and 1 of the gamma-encoded value in place. A brightness of .5
        // encodes to .730, is lifted to .761 and becomes byte 194.
        const float contrast = .35f;
        float seen = MathF.Pow(value, 1 / 2.2f);
        seen += contrast * (seen * seen * (3 - 2 * seen) - seen);
        return (byte)(seen * 255 + .5f);
    }
}

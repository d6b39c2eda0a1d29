
namespace Solvira.Studio.Places;

/// A lamp in the room: where, colour (linear, may exceed 1), reach in metres.
public record Lamp(Vector3 At, Vector3 Colour, float Reach);

/// Light as a recipe: the same painted place turns into morning, dusk or night.
public record Light
{
    public Vector3 Above = new(1, 1, 1), Below = new(.8f, .8f, .8f);      // ambient near the ceiling / the floor
    public Vector3 Sun;
    public Vector3 SunDir = new(.8f, -.3f, .33f);      // where sunlight travels to
    public Func<Vector3, float> Gate = _ => 0;                            // how much sun reaches a point
    public List<Lamp> Lamps = []; public float LampPower = 0;
    public Vector3 Haze = new(1, .9f, .75f); public float HazeDensity = .02f, Shafts = 0, Mist = 0;
    public Vector3 Outside = Vector3.One, Glow = Vector3.One;             // what shines by itself: the world outside, lamps
    public float Exposure = 1, Saturation = 1, Bloom = .25f, Contact = .8f, Vignette = .25f, Contrast = .35f;
    public Vector3 ShadowTint = new(.96f, .97f, 1.06f), LightTint = new(1.02f, 1, .96f);
}

/// Camera, picture buffers and the lighting pass. Units: metres for positions, centimetres inside a plane (y downwards).
public sealed class Stage : Pen
{
    public const int N = 2048;
    public readonly float F, Cx, Hy, Eye;
    private readonly SKSurface colour, facts;
    public readonly List<Lamp> Lamps = [];      // a lamp that is drawn adds its light here
    public IReadOnlyList<Item> Items = [];      // what can stand about
    public Time Hour = Time.Day; public int Level = 3;
    public Func<float, float, bool> Trodden = (_, _) => false;      // where no grass grows (x, z)
    public float Mirror = 6;                    // distance of what glossy ground reflects
    private Stage(SKSurface c, SKSurface f, float focal, float horizon, float eye) : base(c.Canvas, f.Canvas)
    {
        colour = c;
        facts = f;
        F = focal;
        Cx = N / 2f;
        Hy = horizon;
        Eye = eye;
        f.Canvas.Clear(new SKColorF(0, .02f, 0, 1));
    }

    public static Stage New(float focal = 1700, float horizon = 900, float eye = 1.5f) =>
        new(SKSurface.Create(new SKImageInfo(N, N, SKColorType.RgbaF16)), SKSurface.Create(new SKImageInfo(N, N, SKColorType.RgbaF16)),
            focal, horizon, eye);

    /// Draw on any plane: o = origin, u = direction of x, v = direction of y.
    public void On(Vector3 o, Vector3 u, Vector3 v, Action draw)
    {
        u *= .01f;
        v *= .01f;
        var m = new SKMatrix(Cx * u.Z + F * u.X, Cx * v.Z + F * v.X, Cx * o.Z + F * o.X,
                             Hy * u.Z - F * u.Y, Hy * v.Z - F * v.Y, Hy * o.Z - F * (o.Y - Eye), u.Z, v.Z, o.Z);
        var n = Vector3.Cross(u, v);
        float d = Vector3.Dot(n, o) - n.Y * Eye;
        var old = Near;
        Near = ((n.Z - n.X * Cx / F + n.Y * Hy / F) / d, n.X / F / d, -n.Y / F / d);
        C.Save();
        C.Concat(in m);
        draw();
        C.Restore();
        Near = old;
    }

    private static readonly Vector3 X = Vector3.UnitX, Y = Vector3.UnitY, Z = Vector3.UnitZ;
    /// Facing the viewer, standing at a point (the foot of the object is 0,0).
    public void Stand(float x, float y, float z, Action draw) => On(new(x, y, z), X, -Y, draw);
    public void Floor(float y, Action draw) => On(new(0, y, .01f), X, Z, draw);          // x to the right, y away from the viewer
    public void Side(float x, Action draw) => On(new(x, 0, .01f), Z, -Y, draw);          // x away from the viewer
    public void Flat(float x, float y, float z, Action draw) => On(new(x, y, z), X, -Z, draw);
    /// Flat layer in picture pixels at a distance in metres.
    public void Layer(float z, Action draw)
    {
        var old = Near;
        Near = (1 / z, 0, 0);
        draw();
        Near = old;
    }

    /// A box with the faces one can see; each face may carry its own drawing.
    public void Block(float x0, float x1, float y0, float y1, float z0, float z1, SKColor c, Action? front = null, Action? side = null,
        Action? top = null)
    {
        float w = (x1 - x0) * 100, h = (y1 - y0) * 100, d = (z1 - z0) * 100;
        if (y1 < Eye)
            On(new(x0, y1, z0), X, Z, () => { Fill(Shape.Box(0, 0, w, d), c.Tone(.22f)); top?.Invoke(); });
        if (y0 > Eye)
            On(new(x0, y0, z0), X, Z, () => Fill(Shape.Box(0, 0, w, d), c.Tone(-.35f)));
        if (x0 > 0)
            On(new(x0, y0, z0), Z, -Y, () =>
                { Fill(Shape.Box(0, -h, d, h), Ink.Down(-h, 0, c.Tone(.02f), c.Tone(-.16f))); side?.Invoke(); });
        if (x1 < 0)
            On(new(x1, y0, z0), Z, -Y, () =>
                { Fill(Shape.Box(0, -h, d, h), Ink.Down(-h, 0, c.Tone(-.12f), c.Tone(-.28f))); side?.Invoke(); });
        On(new(x0, y0, z0), X, -Y, () => { Fill(Shape.Box(0, -h, w, h), Ink.Down(-h, 0, c.Tone(-.04f), c.Tone(-.2f))); front?.Invoke(); });
    }

    private static float[] Read(SKSurface s)
    {
        using var img = s.Snapshot();
        var a = new float[N * N * 4];
        unsafe
        {
            fixed (float* p = a)
                img.ReadPixels(new SKImageInfo(N, N, SKColorType.RgbaF32, SKAlphaType.Premul), (nint)p, N * 16, 0, 0);
        }

        return a;
    }

    /// Small copy (a quarter of the size) of one value, blurred; answers by full-size pixel.
    private static float[] Quarter(Func<int, float> at, int blur, int times = 2)
    {
        const int Q = N / 4;
        var a = new float[Q * Q];
        var b = new float[Q * Q];
        Parallel.For(0, Q, y =>
            { for (int x = 0; x < Q; x++) a[y * Q + x] = (at((y * 4 + 1) * N + x * 4 + 1) + at((y * 4 + 3) * N + x * 4 + 3)) / 2; });
        for (int t = 0; t < times; t++)
        {
            Parallel.For(0, Q, y => Run(a, b, y * Q, 1, blur));
            Parallel.For(0, Q, x => Run(b, a, x, Q, blur));
        }

        return a;
        static void Run(float[] s, float[] d, int o, int step, int r)
        {
            float sum = 0;
            for (int i = -r; i <= r; i++)
                sum += s[o + Math.Clamp(i, 0, Q - 1) * step];
            for (int i = 0; i < Q; i++)
            {
                d[o + i * step] = sum / (2 * r + 1);
                sum += s[o + Math.Min(i + r + 1, Q - 1) * step] - s[o + Math.Max(i - r, 0) * step];
            }
        }
    }

    private static float Soft(float[] q, int x, int y)
    {
        const int Q = N / 4;
        float fx = Math.Clamp((x - 1.5f) / 4, 0, Q - 1.001f), fy = Math.Clamp((y - 1.5f) / 4, 0, Q - 1.001f);
        int ix = (int)fx, iy = (int)fy;
        fx -= ix;
        fy -= iy;
        int i = iy * Q + ix;
        return (q[i] * (1 - fx) + q[i + 1] * fx) * (1 - fy) + (q[i + Q] * (1 - fx) + q[i + Q + 1] * fx) * fy;
    }

    /// Light the painted place.
    public SKBitmap Develop(Light l)
    {
        var c = Read(colour);
        var f = Read(facts);
        Vector3 Ray(int x, int y) => new((x - Cx) / F, (Hy - y) / F, 1);
        var eye = new Vector3(0, Eye, 0);
        var near1 = Quarter(i => f[i * 4 + 1], 4);
        var near2 = Quarter(i => f[i * 4 + 1], 18);
        var lamps = l.Lamps.Concat(l.LampPower > 0 ? Lamps.Select(b => b with { Colour = b.Colour * l.LampPower }) : []).ToArray();
        // light hanging in the air: shafts from the sun, a halo around each lamp
        const int Q = N / 4;
        var air = new Vector3[Q * Q];
        Parallel.For(0, Q, y =>
        {
            for (int x = 0; x < Q; x++)
            {
                var r = Ray(x * 4, y * 4);
                float z = Math.Min(1 / f[((y * 4) * N + x * 4) * 4 + 1], 90), s = 0;
                const int K = 40;
                var v = Vector3.Zero;
                if (l.Shafts > 0)
                {
                    float zs = Math.Min(z, 14);
                    for (int k = 0; k < K; k++)
                        s += l.Gate(eye + r * (zs * (k + Noise.Hash(x, y, 3)) / K));
                    v = l.Haze * (s / K * zs * l.Shafts);
                }

                if (l.Mist > 0)
                    foreach (var b in lamps)
                    {   // light scattered along the line of sight up to the surface behind
                        var u = Vector3.Normalize(r);
                        var q = b.At - eye;
                        float t = Vector3.Dot(q, u), d = MathF.Sqrt(Math.Max(1e-4f, q.LengthSquared() - t * t)) + .05f * b.Reach,
                            end = z * r.Length();
                        v += b.Colour * (l.Mist * b.Reach * (MathF.Atan((end - t) / d)
                            + MathF.Atan(t / d)) / d * MathF.Exp(-d / b.Reach * 1.4f));
                    }

                air[y * Q + x] = v;
            }
        });

        var soft = new[] { 0, 1, 2 }.Select(k => Quarter(i => air[i / N / 4 * Q + i % N / 4][k], 2, 1)).ToArray();
        // sun shadows: walk from a point towards the sun through the recorded distances; is anything in the way?
        var toSun = -Vector3.Normalize(l.SunDir);
        var open = new float[Q * Q];
        float Free(int px, int py, float jitter)
        {
            float z = 1 / f[(py * N + px) * 4 + 1], reach = .4f + .3f * z, thick = .2f + .07f * z;
            var p = eye + Ray(px, py) * z;
            const int K = 26;
            for (int k = 0; k < K; k++)
            {
                float t = (k + .4f + .6f * jitter) / K;
                t *= t;
                var q = p + toSun * (t * reach);
                if (q.Z < .5f)
                    break;
                int x = (int)(Cx + F * q.X / q.Z), y = (int)(Hy - F * (q.Y - Eye) / q.Z);
                if (x < 0 || y < 0 || x >= N || y >= N)
                    break;
                int i = (y * N + x) * 4;
                if (f[i] > .5f)
                    continue;      // the world outside and lamps cast none
                float behind = q.Z - 1 / f[i + 1];
                if (behind > .015f + .004f * z && behind < thick)
                    return .5f * t;
            }

            return 1;
        }

        if (l.Sun != Vector3.Zero)
            Parallel.For(0, Q, y =>
        {
            for (int x = 0; x < Q; x++)
            {
                float s = 0;
                for (int k = 0; k < 8; k++)
                    s += Free(x * 4 + k % 2 * 2, y * 4 + k / 2 % 2 * 2, (k * .618f + Noise.Hash(x, y, 11) * .25f) % 1);
                open[y * Q + x] = s / 8;
            }
        });

        var free = Quarter(i => open[i / N / 4 * Q + i % N / 4], 1, 2);
        var o = new Vector3[N * N];
        Parallel.For(0, N, y =>
        {
            for (int x = 0; x < N; x++)
            {
                int i = y * N + x, j = i * 4;
                float nz = Math.Max(f[j + 1], .01f), z = 1 / nz, emit = f[j];
                var p = eye + Ray(x, y) * z;
                var a = new Vector3(Lin(c[j]), Lin(c[j + 1]), Lin(c[j + 2]));
                a *= 1 + .16f * (Noise.Fbm(p * 2.3f) - .5f) + .10f * (Noise.Fbm(new Vector3(x, y, 7) * .02f) - .5f);
                var light = Vector3.Lerp(l.Below, l.Above, Math.Clamp(p.Y / 3.4f, 0, 1));
                float near = Math.Max(0, Soft(near1, x, y) - nz) * 1.1f + Math.Max(0, Soft(near2, x, y) - nz) * .9f;
                light *= 1 - l.Contact * Math.Min(.62f, near / nz * 1.6f);
                float sun = l.Gate(p);
                if (sun > 0)
                    light += l.Sun * (sun * Soft(free, x, y));
                foreach (var b in lamps)
                {
                    float d = Vector3.DistanceSquared(b.At, p) / (b.Reach * b.Reach);
                    light += b.Colour / (1 + 3 * d + d * d);
                }

                var v = a * (emit <= 1 ? Vector3.Lerp(light, l.Outside, emit) : Vector3.Lerp(l.Outside, l.Glow, emit - 1));
                if (emit < .5f)
                    v = Vector3.Lerp(v, l.Haze, 1 - MathF.Exp(-l.HazeDensity * z));
                o[i] = v + new Vector3(Soft(soft[0], x, y), Soft(soft[1], x, y), Soft(soft[2], x, y));
            }
        });

        // glossy floors mirror what stands at the back
        var src = (Vector3[])o.Clone();
        Parallel.For(0, N, y =>
        {
            for (int x = 0; x < N; x++)
            {
                float g = f[(y * N + x) * 4 + 2];
                if (g < .01f || y <= Hy)
                    continue;
                var r = Ray(x, y);
                float z = 1 / f[(y * N + x) * 4 + 1], py = Eye + r.Y * z;
                float zb = Mirror;
                if (z >= zb)
                    continue;
                float hy2 = py - r.Y * (zb - z);
                int sy = (int)(Hy - (hy2 - Eye) * F / zb);
                var s = Vector3.Zero;
                int n = 0;
                for (int k = -4; k <= 4; k++)
                {
                    int yy = sy + k * 14 + (int)(Noise.Hash(x / 3, y, k) * 14), xx = x + (int)((Noise.Hash(x, y, k + 9) - .5f) * 22);
                    if (yy >= 0 && yy < N && xx >= 0 && xx < N)
                    {
                        s += src[yy * N + xx];
                        n++;
                    }
                }

                if (n > 0)
                    o[y * N + x] = Vector3.Lerp(o[y * N + x], s / n, g * (.35f + .65f * MathF.Pow(1 - Math.Min(1, -r.Y * 1.6f), 2)));
            }
        });

        float Hot(int i, int k) => Math.Max(0, o[i][k] - .62f);
        var bl = new[] { 0, 1, 2 }.Select(k => Quarter(i => Hot(i, k), 16, 3)).ToArray();
        var bs = new[] { 0, 1, 2 }.Select(k => Quarter(i => Hot(i, k), 4, 2)).ToArray();
        var bmp = new SKBitmap(new SKImageInfo(N, N, SKColorType.Rgba8888, SKAlphaType.Opaque));
        unsafe
        {
            byte* px = (byte*)bmp.GetPixels();
            Parallel.For(0, N, y =>
            {
                for (int x = 0; x < N; x++)
                {
                    int i = y * N + x;
                    var v = o[i] + l.Bloom * (1.2f * new Vector3(Soft(bl[0], x, y), Soft(bl[1], x, y), Soft(bl[2], x, y))
                        + .6f * new Vector3(Soft(bs[0], x, y), Soft(bs[1], x, y), Soft(bs[2], x, y)));
                    v *= l.Exposure;
                    float dx = (x - Cx) / 800f, dy = (y - 980f) / 1150f;
                    v *= 1 - l.Vignette * Math.Clamp(dx * dx * .55f + dy * dy * .75f, 0, 1);
                    float lum = v.X * .3f + v.Y * .59f + v.Z * .11f;
                    v = new Vector3(lum) + (v - new Vector3(lum)) * l.Saturation;
                    v *= Vector3.Lerp(l.ShadowTint, l.LightTint, Math.Clamp(lum * 2.2f, 0, 1));
                    // brightness is compressed as a whole, so warm light stays golden instead of turning lemon
                    static float Shoulder(float q) => q <= .55f ? q : .55f + .45f * (1 - MathF.Exp(-(q - .55f) / .45f));
                    float top = Math.Max(v.X, Math.Max(v.Y, v.Z));
                    v = Vector3.Max(v, Vector3.Zero);
                    if (top > .55f)
                        v = Vector3.Lerp(new(Shoulder(v.X), Shoulder(v.Y), Shoulder(v.Z)), v * (Shoulder(top) / top), .55f);
                    if (top > 1.3f)
                        v = Vector3.Lerp(v, new(1, .93f, .76f), Math.Clamp((top - 1.3f) * .5f, 0, .6f));
                    for (int k = 0; k < 3; k++)
                    {
                        float q = MathF.Pow(Math.Clamp(v[k], 0, 1), 1 / 2.2f);
                        q += l.Contrast * (q * q * (3 - 2 * q) - q);
                        px[i * 4 + k] = (byte)(q * 255 + .5f);
                    }

                    px[i * 4 + 3] = 255;
                }
            });
        }

        return bmp;
    }

    private static float Lin(float v) => v <= 0 ? 0 : MathF.Pow(v, 2.2f);
}

public static class Noise
{
    public static float Hash(int x, int y, int z)
    {
        uint h = (uint)x * 374761393u + (uint)y * 668265263u + (uint)z * 2147483647u;
        h = (h ^ (h >> 13)) * 1274126177u;
        h ^= h >> 16;
        return (h & 0xffffff) / 16777216f;
    }

    public static float Value(Vector3 p)
    {
        int x = (int)MathF.Floor(p.X), y = (int)MathF.Floor(p.Y), z = (int)MathF.Floor(p.Z);
        float fx = p.X - x, fy = p.Y - y, fz = p.Z - z;
        fx *= fx * (3 - 2 * fx);
        fy *= fy * (3 - 2 * fy);
        fz *= fz * (3 - 2 * fz);
        float L(float a, float b, float t) => a + (b - a) * t;
        return L(L(L(Hash(x, y, z), Hash(x + 1, y, z), fx), L(Hash(x, y + 1, z), Hash(x + 1, y + 1, z), fx), fy),
                 L(L(Hash(x, y, z + 1), Hash(x + 1, y, z + 1), fx), L(Hash(x, y + 1, z + 1), Hash(x + 1, y + 1, z + 1), fx), fy), fz);
    }

    public static float Fbm(Vector3 p) => .55f * Value(p) + .28f * Value(p * 2.1f + new Vector3(9))
        + .17f * Value(p * 4.3f + new Vector3(31));
}

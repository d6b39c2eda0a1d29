/*
 * Synthesises notes as stereo clips from the values of a patch. Make picks an instrument by its
 * kind, and the instrument reads the patch while it is constructed. Render then plays one note,
 * Phrase a whole line in one breath, and Post treats the finished track. Random draws are seeded
 * by the note, or by the pitch for the wave tables that Pad keeps and shares between notes. All
 * instruments but Pad finish with Fade; Pad shapes its own rise and release.
 */
using System.Collections.Concurrent;

namespace Solvira.Studio.Sound;

/// <summary>A note in seconds. Joined: the next note of a wind instrument follows without a new breath.</summary>
public record struct Note(double Start, double Length, double Pitch, double Velocity, int Seed);

/// <summary>
/// Phrased decides how an instrument is to be called: where it is true, Phrase takes the notes of a
/// line in one list; elsewhere Phrase throws and Render takes them one by one.
/// </summary>
public abstract class Instrument
{
    /// <summary>True where a line is played as one breath, not note by note.</summary>
    public virtual bool Phrased => false;
    public abstract Clip Render(Note n);
    public virtual Clip Phrase(List<Note> notes) => throw new NotSupportedException();
    /// <summary>What the whole track goes through (a body, a tremolo).</summary>
    public virtual void Post(Clip bus, bool loop)
    {
    }

    public static Instrument Make(string kind, Patch p)
    {
        Instrument i = kind switch
        {
            "pluck" => new Pluck(p),
            "felt" => new Felt(p),
            "pad" => new Pad(p),
            "chime" => new Chime(p),
            "flute" => new Flute(p),
            _ => throw p.Error($"unknown kind of instrument '{kind}'")
        };

        // Comes after the switch because the constructors read the patch in their field
        // initialisers; by now the instrument has asked for all its values.
        p.Done();
        return i;
    }

    /// <summary>
    /// Shapes the clip in place in three passes: a rise along half a cosine, a decay from noteEnd
    /// on, and a straight fade to 0 over the last 400 samples. The times are in seconds but noteEnd
    /// is in samples; with c.Length there, the decay is left out.
    /// </summary>
    protected static void Fade(Clip c, double attack, int noteEnd, double release)
    {
        int a = Math.Min(c.Length, (int)(attack * Clip.Rate));
        for (int i = 0; i < a; i++)
        {
            float g = (float)(0.5 - 0.5 * Math.Cos(Math.PI * i / a));
            c.L[i] *= g;
            c.R[i] *= g;
        }

        // The factor for one sample: after release * Rate multiplications the level is 10 to the
        // power of -3, or -60 dB.
        double g2 = 1, k = Math.Pow(10, -3 / (release * Clip.Rate));
        for (int i = Math.Max(0, noteEnd); i < c.Length; i++)
        {
            g2 *= k;
            c.L[i] *= (float)g2;
            c.R[i] *= (float)g2;
        }

        int f = Math.Min(c.Length, 400);
        for (int i = 0; i < f; i++)
        {
            float g = i / (float)f;
            c.L[^(i + 1)] *= g;
            c.R[^(i + 1)] *= g;
        }
    }
}

/// <summary>Plucked string: Karplus-Strong loop in two planes of vibration, place of the pluck, and a resonant body over the track.</summary>
public sealed class Pluck(Patch p) : Instrument
{
    private readonly double bright = p.Num("bright", 0.5), sustain = p.Num("sustain", 3.5), damp = p.Num("damp", 0.35),
        place = p.Num("place", 0.18),
        beat = p.Num("beat", 0.5), release = p.Num("release", 0.25), finger = p.Num("finger", 0.25), direct = p.Num("direct", 0.55);
    private readonly double[][] body = p.Table("body",
        "98:.8:14,196:.9:18,238:.5:20,392:.45:22,540:.3:20,880:.22:16,1320:.16:14,2450:.1:8");

    public override Clip Render(Note n)
    {
        double f0 = Dsp.Hz(n.Pitch), rate = Clip.Rate;
        // Low strings ring longer. At 440 Hz the power gives about 0.62, so a sustain of 3.5 s
        // becomes about 2.2 s at velocity 0.5.
        double t60 = sustain * Math.Pow(110 / f0, 0.35) * (0.85 + 0.3 * n.Velocity);
        int end = (int)(n.Length * rate), len = Math.Min((int)(t60 * 1.1 * rate), end + (int)(release * 1.6 * rate));
        var c = new Clip(Math.Max(len, 2000));
        var rng = new Rng((ulong)n.Seed + 77);

        // what the finger gives the string: a soft pulse whose width follows the touch, and a little skin noise
        double period = rate / f0;
        int exLen = (int)period + 64;
        var ex = new double[exLen];
        // A harder touch or a brighter patch makes the pulse narrower and so richer in overtones.
        // The whole pulse is twice this wide, at most nine tenths of a period.
        double width = Math.Clamp(rate / (900 + 5200 * bright * (0.35 + n.Velocity)), 3, period * 0.45);
        for (int i = 0; i < exLen && i < 2 * width; i++)
            ex[i] = 0.5 - 0.5 * Math.Cos(Math.PI * i / width);
        double nz = 0, cut = 1 - Math.Exp(-2 * Math.PI * (800 + 4500 * bright * (0.3 + n.Velocity)) / rate);
        for (int i = 0; i < exLen; i++)
        {
            nz += (rng.Bi() - nz) * cut;
            ex[i] += nz * finger * Math.Exp(-3.0 * i / exLen);
        }

        // A constant part would pass the low-pass in the loop without loss and outlast the tone,
        // so the mean is taken out.
        double mean = ex.Average();
        for (int i = 0; i < exLen; i++)
            ex[i] -= mean;
        // Subtracting a copy delayed by this part of a period weakens the overtones with a node at
        // the pluck: at 0.2 the fifth falls to 1 - 0.92 = 0.08. A delay of 36.25 samples is split,
        // 0.75 to sample 36 and 0.25 to sample 37.
        double pp = Math.Clamp(place + 0.02 * rng.Bi(), 0.05, 0.5) * period;
        int pi = (int)pp;
        double pf = pp - pi;
        var ex2 = new double[exLen + pi + 2];
        for (int i = 0; i < exLen; i++)
        {
            ex2[i] += ex[i];
            ex2[i + pi] -= ex[i] * (1 - pf) * 0.92;
            ex2[i + pi + 1] -= ex[i] * pf * 0.92;
        }

        // Until the mix below, the two channels hold the two planes of vibration, not left and
        // right. The planes lie beat cents apart, half to either side of f0, and the second is
        // weaker and dies sooner.
        String(c.L, ex2, f0 * Math.Pow(2, -beat / 2400), t60, 1, end, rng.Next());
        String(c.R, ex2, f0 * Math.Pow(2, beat / 2400), t60 * 0.6, 0.75, end, rng.Next());
        double v = 1.5 * Math.Pow(n.Velocity, 1.3) * Math.Pow(width / 10, -0.5) * Math.Pow(period / 200, 0.25);
        // the bridge feels the sum of the passing pulse, so high tones are weaker the higher they are
        double tilt = 1 - Math.Exp(-2 * Math.PI * f0 * 0.7 / rate), sa = 0, sb = 0, edge = 0.08 + 0.24 * bright * n.Velocity;
        for (int i = 0; i < c.Length; i++)
        {
            sa += (c.L[i] - sa) * tilt;
            sb += (c.R[i] - sb) * tilt;
            float a = (float)(sa + c.L[i] * edge * 0.5),
                b = (float)(sb + c.R[i] * edge * 0.5); // the planes reach both sides, one a little more than the other
            c.L[i] = (float)(v * (a + 0.62 * b));
            c.R[i] = (float)(v * (0.9 * a + 0.82 * b));
        }

        // String has already damped the note, so noteEnd is the end of the clip and the decay is
        // left out.
        Fade(c, 0.0004, c.Length, 1);
        return c;
    }

    /// <summary>
    /// Runs one plane of the string as a delay line fed back into itself: each sample is read about
    /// one period back, darkened, scaled, joined by what is left of the excitation, and stored
    /// again. After noteEnd the gain falls as the finger damps the string.
    /// </summary>
    private void String(float[] o, double[] ex, double f0, double t60, double level, int noteEnd, double r)
    {
        double rate = Clip.Rate, w = 2 * Math.PI * f0 / rate;
        double a = Math.Clamp(damp * 0.5 * Math.Pow(f0 / 220, -0.25), 0.02, 0.6); // one-pole loss, darker for low strings
        // Gain and delay of the low-pass at the fundamental. Both are taken out again below, or
        // the note would die too soon and sound flat.
        double mag = (1 - a) / Math.Sqrt(1 - 2 * a * Math.Cos(w) + a * a), phase = Math.Atan2(a * Math.Sin(w), 1 - a * Math.Cos(w)) / w;
        // The loop turns f0 times a second, so f0 * t60 turns have to lose 60 dB: at 100 Hz and 3
        // s a turn keeps 10 to the power of -0.01, about 0.977. The cap below 1 stops the loop
        // from building up.
        double g = Math.Min(Math.Pow(10, -3 / (f0 * t60)) / mag, 0.99995);
        double gOff = Math.Pow(10, -3 / (f0 * release)) / mag;
        double delay = rate / f0 - phase;
        int di = (int)delay - 1;
        double d = delay - di; // 1..2, where the interpolator is flattest
        // Weights of a cubic through four neighbouring samples. They add up to 1; at d = 1.5 they
        // are -0.0625, 0.5625, 0.5625 and -0.0625.
        double h0 = -(d - 1) * (d - 2) * (d - 3) / 6, h1 = d * (d - 2) * (d - 3) / 2, h2 = -d * (d - 1) * (d - 3) / 2,
            h3 = d * (d - 1) * (d - 2) / 6;
        int size = di + 8;
        var buf = new double[size];
        int wp = 0;
        // The finger needs 12 ms or one and a half periods to settle, whichever is longer; below
        // 125 Hz the period decides.
        double lp = 0, soft = 0, gain = g, touch = 1 / Math.Max(0.012 * rate, 1.5 * rate / f0);
        for (int i = 0; i < o.Length; i++)
        {
            int q = wp - di;
            if (q < 0)
                q += size;
            int q1 = q == 0 ? size - 1 : q - 1, q2 = q1 == 0 ? size - 1 : q1 - 1, q3 = q2 == 0 ? size - 1 : q2 - 1;
            double x = buf[q] * h0 + buf[q1] * h1 + buf[q2] * h2 + buf[q3] * h3;
            lp = x * (1 - a) + lp * a;
            if (i > noteEnd && soft < 1)
            {
                soft = Math.Min(1, soft + touch);
                // Min keeps a release longer than the string's own decay from making the damped
                // note ring on.
                gain = g + (Math.Min(g, gOff) - g) * soft;
            } // the finger comes down, it does not cut
            double y = lp * gain + (i < ex.Length ? ex[i] : 0);
            buf[wp] = y;
            if (++wp == size)
                wp = 0;
            o[i] = (float)(y * level);
        }
    }

    public override void Post(Clip bus, bool loop)
    {
        int ch = 0;
        // Each call of this function builds its own filters. The counter gives side 1 to the first
        // call and -1 to later ones, so the sides depend on the order of the calls.
        Dsp.Run(bus, loop, () =>
        {
            double side = ch++ == 0 ? 1 : -1;
            // From 150 Hz up a resonance is 40 percent stronger on one side and weaker on the
            // other, alternating by row: a gain of 0.9 in the second row becomes 0.54 at side 1
            // and 1.26 at side -1. Below that both sides get the same gain.
            var m = body.Select((b, i) => (new Biquad().Band(b[0] * (1 + side * 0.012 * (i % 3)), b[2]),
                b[1] * (1 + side * (b[0] < 150 ? 0 : i % 2 == 0 ? 0.4 : -0.4)))).ToArray();
            var hp = new Biquad().High(45);
            return x =>
            {
                double y = x * direct;
                for (int i = 0; i < m.Length; i++)
                    y += m[i].Item1.Run(x) * m[i].Item2 * 2.2;
                return hp.Run(y);
            };
        });
    }
}

/// <summary>Piano with felt before the strings: partials of slightly stiff, paired strings, a soft hammer and the wood behind it.</summary>
public sealed class Felt(Patch p) : Instrument
{
    private readonly double bright = p.Num("bright", 0.5), sustain = p.Num("sustain", 9), hammer = p.Num("hammer", 0.5),
        release = p.Num("release", 0.35),
        beat = p.Num("beat", 0.35), stiff = p.Num("stiff", 1), attack = p.Num("attack", 0.003), width = p.Num("width", 0.35);

    public override Clip Render(Note n)
    {
        double f0 = Dsp.Hz(n.Pitch), rate = Clip.Rate;
        double t1 = sustain * Math.Pow(110 / f0, 0.62);
        int end = (int)(n.Length * rate), len = Math.Min((int)(t1 * rate), end + (int)(release * 1.5 * rate));
        var c = new Clip(Math.Max(len, 4000));
        var rng = new Rng((ulong)n.Seed + 5);
        double B = 0.00012 * stiff * Math.Pow(2, (n.Pitch - 60) / 9);
        double cut = (500 + 2600 * bright * Math.Pow(n.Velocity, 1.2)) * Math.Pow(f0 / 262, 0.35);
        double side = Math.Clamp((n.Pitch - 62) / 40, -1, 1) * width;
        double norm = 0.34 * Math.Pow(n.Velocity, 1.4) * Math.Pow(262 / f0, 0.12);
        for (int k = 1; k <= 28; k++)
        {
            // Stiffness pulls the partials sharp: at pitch 60 with stiff 1, the tenth lies at 10 *
            // sqrt(1.012), about 0.6 percent too high.
            double f = f0 * k * Math.Sqrt(1 + B * k * k);
            if (f > 9000)
                break;
            // The sine is the strength of a partial when the string is struck at 0.119 of its
            // length. Dividing by 0.365 brings the first to 1, while the eighth gets about 0.41
            // before the two roll-offs.
            double a = norm * Math.Abs(Math.Sin(Math.PI * k * 0.119)) / 0.365 / Math.Pow(k, 1.35) / (1 + Math.Pow(f / cut, 2.6));
            // A skipped partial draws no random numbers, so moving this limit also changes the
            // draws of the partials after it.
            if (a < 1e-5)
                continue;
            double t = t1 / (1 + 0.28 * Math.Pow(k - 1, 1.15)) * (1 + 0.15 * rng.Bi());
            double pan = Math.Clamp(side + 0.22 * rng.Bi(), -0.9, 0.9);
            var (gl, gr) = Dsp.Pan(pan);
            double df = beat * (0.6 + 0.8 * rng.Next()) * (0.5 + k * 0.12), ph = rng.Range(-0.7, 0.7) + (rng.Next() < 0.5 ? 0 : Math.PI);
            // the first sound dies soon, the pair of strings sings on
            Dsp.Partial(c.L, c.R, 0, c.Length, f, ph, a * gl * 0.6, a * gr * 0.6, t * 0.4);
            // The gains add up to 1.02 on either side, 0.6 + 0.3 + 0.12 and 0.6 + 0.34 + 0.08, but
            // the uneven shares let left and right beat differently.
            Dsp.Partial(c.L, c.R, 0, c.Length, f + df, ph, a * gl * 0.3, a * gr * 0.34, t);
            Dsp.Partial(c.L, c.R, 0, c.Length, f - df * 0.7, ph, a * gl * 0.12, a * gr * 0.08, t * 0.9);
        }

        double h = hammer * norm;
        foreach (var (f, g, t) in new[] { (82.0, .5, .10), (131.0, .42, .08), (214.0, .3, .06), (367.0, .16, .045) })
            Dsp.Partial(c.L, c.R, 0, c.Length, f * rng.Range(0.97, 1.03), 0, h * g * 0.55, h * g * 0.55, t);
        var band = new Biquad().Band(650 + 900 * n.Velocity, 0.7);
        var low = new Biquad().Low(2600);
        int nn = Math.Min(c.Length, (int)(0.07 * rate));
        for (int i = 0; i < nn; i++)
        {
            // Rises within 1.5 ms and falls with a time constant of 9 ms, so less than a
            // thousandth is left when the loop stops after 70 ms.
            double e = Math.Exp(-i / (0.009 * rate)) * Math.Min(1, i / (0.0015 * rate));
            double x = low.Run(band.Run(rng.Bi())) * e * h * 0.9;
            c.L[i] += (float)x;
            c.R[i] += (float)(x * 0.9);
        }

        Fade(c, attack, end, release);
        return c;
    }
}

/// <summary>
/// Soft ensemble: every harmonic has a steady core and around it a narrow moving band, like players who are almost together.
/// Two colours, dark and light, breathe into each other.
/// </summary>
public sealed class Pad(Patch p) : Instrument
{
    private const int Size = 1 << 17;
    private readonly double attack = p.Num("attack", 0.9), release = p.Num("release", 1.6), band = p.Num("band", 28),
        steady = p.Num("steady", 0.85), slope = p.Num("slope", 1.35), cut = p.Num("cut", 1400),
        light = p.Num("light", 2.2), air = p.Num("air", 0.0), breathe = p.Num("breathe", 0.13), trem = p.Num("trem", 0),
            tremHz = p.Num("tremhz", 5.6), vib = p.Num("vib", 0), vibHz = p.Num("vibhz", 5.1);
    private readonly double[][] vowel = p.Table("vowel", "");
    private readonly ConcurrentDictionary<int, Lazy<Clip[]>> tables = [];

    /// <summary>
    /// Threads that ask for a new pitch at once may each make a Lazy, but one is kept and it builds
    /// once, so all notes of a pitch share the two tables, dark first.
    /// </summary>
    private Clip[] Tables(int pitch) => tables.GetOrAdd(pitch, k => new(() => [Build(k, cut), Build(k, cut * light)])).Value;

    /// <summary>Three seconds that repeat without a seam. Both colours share their phases, so mixing them is only a filter.</summary>
    private Clip Build(int pitch, double c)
    {
        double f0 = Dsp.Hz(pitch), hz = Clip.Rate / (double)Size;
        int half = Size / 2;
        var core = new double[half];
        var fringe = new double[half];
        for (int k = 1; k * f0 < 11000; k++)
        {
            // At f = c the root divides by 1.41, and above that the harmonics fall steeply. A
            // vowel row holds centre, gain and width of a resonance.
            double f = k * f0, a = Math.Pow(k, -slope) / Math.Sqrt(1 + Math.Pow(f / c, 4));
            foreach (var v in vowel)
                a *= 1 + v[1] * Math.Exp(-Math.Pow((f - v[0]) / v[2], 2));
            // A band of 28 cents is about 1.6 percent of f0 for the first harmonic. It is at least
            // two spectral lines wide, so that the bell curve below is still sampled.
            double w = Math.Max(hz * 2, (Math.Pow(2, band / 1200) - 1) * f0 * Math.Pow(k, 0.85));
            int mid = (int)Math.Round(f / hz), r = (int)(w * 4 / hz) + 2;
            // The nearest line makes a whole number of waves in the table, so the core has no
            // seam. The squares of the bell curve below add up to about 1.2533 * w / hz, so the
            // energy is split into steady for the core and 1 - steady for the fringe.
            core[mid] += a * Math.Sqrt(steady * 1.2533 / hz);
            for (int i = Math.Max(2, mid - r); i <= mid + r && i < half; i++)
            {
                double x = (i * hz - f) / w;
                fringe[i] += a * Math.Sqrt((1 - steady) / w) * Math.Exp(-x * x);
            }
        }

        if (air > 0)
            for (int i = 2; i < half; i++)
            {
                double f = i * hz;
                fringe[i] += air * 0.002 / (1 + Math.Pow(f / (c * 2.5), 2)) * Dsp.Smooth(f / 400);
            }

        var o = new Clip(Size);
        var centre = new Rng((ulong)pitch * 100 + 11);
        var phase = new double[half];
        for (int i = 0; i < half; i++)
            phase[i] = centre.Next() * 2 * Math.PI;
        double rms = 0;
        foreach (var (side, ch) in new[] { (1, o.L), (2, o.R) })
        {
            // Fringe phases are drawn for each side, which spreads the sound; the core's common
            // phases are shifted by at most 0.35 radians either way. No seed depends on c, so both
            // colours get the same phases.
            var rng = new Rng((ulong)(pitch * 100 + side));
            var re = new double[Size];
            var im = new double[Size];
            for (int i = 2; i < half; i++)
            {
                double q = rng.Next() * 2 * Math.PI, q2 = phase[i] + (side == 1 ? 0.35 : -0.35) * Math.Sin(i);
                re[i] = core[i] * Math.Cos(q2) + fringe[i] * Math.Cos(q);
                im[i] = core[i] * Math.Sin(q2) + fringe[i] * Math.Sin(q);
                re[Size - i] = re[i];
                im[Size - i] = -im[i];
            }

            Dsp.Fft(re, im, true);
            // Measured on the left and used for both sides, which keeps their balance, so the left
            // has to come first.
            if (side == 1)
                rms = Math.Sqrt(re.Sum(x => x * x) / Size);
            for (int i = 0; i < Size; i++)
                ch[i] = (float)(re[i] / rms);
        }

        return o;
    }

    public override Clip Render(Note n)
    {
        var t2 = Tables((int)Math.Round(n.Pitch));
        Clip dark = t2[0], bright = t2[1];
        double rate = Clip.Rate;
        var rng = new Rng((ulong)n.Seed + 3);
        int end = (int)(n.Length * rate), a = (int)(Math.Min(attack, n.Length * 0.7) * rate), r = (int)(release * rate),
            off = (int)(rng.Next() * Size);
        var c = new Clip(end + r);
        double v = 0.085 * Math.Pow(n.Velocity, 1.2) * Math.Pow(262 / Dsp.Hz(n.Pitch), 0.2), ph = rng.Next(), tp = rng.Next(), gd = 0,
            gl = 0, step = 1.0 / 64, at = off, speed = 1, vp = rng.Next();
        for (int i = 0; i < c.Length; i += 64)
        {
            // Min holds the level reached at the end of the note while the release takes it down.
            // With a release of 0, i doesn't get past end, so r isn't 0 where it divides.
            double t = i / rate, e = Dsp.Smooth(Math.Min(i, end) / (double)Math.Max(1, a));
            if (i > end)
                e *= Dsp.Smooth(1 - (i - end) / (double)r);
            e *= 0.86 + 0.14 * Math.Sin(Math.PI * Math.Clamp(t / Math.Max(0.2, n.Length), 0, 1)); // a long note grows a little and goes
            // The share of the light colour: at velocity 1 it swings between 0.12 and 0.75, and
            // the dark one gets the rest.
            double b = 0.12 + 0.45 * (0.5 + 0.5 * Math.Sin(2 * Math.PI * (ph + t * breathe))) * (0.4 + n.Velocity);
            e *= 1 - trem * (0.5 + 0.5 * Math.Sin(2 * Math.PI * (tp + t * tremHz * (1 + 0.03 * Math.Sin(t * 1.7 + tp * 9)))));
            double nd = e * v * (1 - b), nl = e * v * b;
            vp += vibHz * (1 + 0.08 * Math.Sin(t * 0.9 + tp * 6)) * 64 / rate;
            // Turns cents into reading speed: 12 cents up is 2 to the power of 0.01, about 1.007.
            double next = vib <= 0 ? 1 : Math.Pow(2, vib * Dsp.Smooth((t - 0.3) / 0.7) * Math.Sin(2 * Math.PI * vp) / 1200);
            for (int k = 0; k < 64 && i + k < c.Length; k++)
            {
                double x = k * step, d = gd + (nd - gd) * x, l = gl + (nl - gl) * x;
                // Size is a power of two, so the mask wraps the position: 131072 becomes 0, and
                // the last sample blends into the first.
                int whole = (int)at, q = whole & (Size - 1), q2 = (whole + 1) & (Size - 1);
                float f = (float)(at - whole);
                c.L[i + k] = (float)((dark.L[q] + (dark.L[q2] - dark.L[q]) * f) * d + (bright.L[q] + (bright.L[q2] - bright.L[q]) * f) * l);
                c.R[i + k] = (float)((dark.R[q] + (dark.R[q2] - dark.R[q]) * f) * d + (bright.R[q] + (bright.R[q2] - bright.R[q]) * f) * l);
                at += speed + (next - speed) * x;
            }

            speed = next;
            gd = nd;
            gl = nl;
        }

        return c;
    }
}

/// <summary>Struck or plucked metal and wood: a few modes, each ratio:gain:decay, and the touch.</summary>
public sealed class Chime(Patch p) : Instrument
{
    private readonly double[][] modes = p.Table("modes", "1:1:1,2.76:.22:.4,5.4:.07:.2");
    private readonly double sustain = p.Num("sustain", 2.5), touch = p.Num("touch", 0.2), touchHz = p.Num("touchhz", 2500),
        attack = p.Num("attack", 0.001), release = p.Num("release", 1.2), bright = p.Num("bright", 0.6), beat = p.Num("beat", 0.4),
        width = p.Num("width", 0.3);

    public override Clip Render(Note n)
    {
        double f0 = Dsp.Hz(n.Pitch), rate = Clip.Rate, t1 = sustain * Math.Pow(523 / f0, 0.5);
        int end = (int)(n.Length * rate), len = Math.Min((int)(t1 * 1.05 * rate), end + (int)(release * 1.4 * rate));
        var c = new Clip(Math.Max(len, 3000));
        var rng = new Rng((ulong)n.Seed + 9);
        double v = 0.3 * Math.Pow(n.Velocity, 1.35) * Math.Pow(523 / f0, 0.15);
        foreach (var m in modes)
        {
            // Soft notes lose their higher modes: at velocity 0.2 and bright 0.6, ratio 5.4 gets
            // 0.56 to the power of 0.88, about 0.6. Ratio 1 has the exponent 0 and isn't dulled.
            double f = f0 * m[0], a = v * m[1] * Math.Pow(0.45 + 0.55 * n.Velocity, (m[0] - 1) * (1 - bright) * 0.5);
            var (gl, gr) = Dsp.Pan(width * (rng.Bi() * 0.5 + (m[0] == 1 ? 0 : 0.5 * Math.Sign(Math.Sin(m[0] * 50)))));
            Dsp.Partial(c.L, c.R, 0, c.Length, f, 0, a * gl * 0.7, a * gr * 0.7, t1 * m[2]);
            // A weaker wave beat * ratio Hz higher makes the mode swell that many times a second,
            // until it dies before the first.
            Dsp.Partial(c.L, c.R, 0, c.Length, f + beat * m[0], 0, a * gl * 0.3, a * gr * 0.3, t1 * m[2] * 0.8);
        }

        var band = new Biquad().Band(touchHz, 0.8);
        for (int i = 0; i < Math.Min(c.Length, 1500); i++)
        {
            double x = band.Run(rng.Bi()) * v * touch * Math.Exp(-i / 160.0) * Math.Min(1, i / 30.0);
            c.L[i] += (float)x;
            c.R[i] += (float)x;
        }

        Fade(c, attack, end, release);
        return c;
    }
}

/// <summary>Wooden flute, played in whole breaths: tone grows, vibrato comes late, notes lean into each other.</summary>
public sealed class Flute(Patch p) : Instrument
{
    private readonly double breath = p.Num("breath", 0.3), vib = p.Num("vib", 18), vibHz = p.Num("vibhz", 4.9),
        attack = p.Num("attack", 0.07), glide = p.Num("glide", 0.035), bright = p.Num("bright", 0.5), release = p.Num("release", 0.12);
    private readonly double[][] harm = p.Table("harm", "1:0,.42:.25,.2:.3,.07:.12,.035:.08,.012:.05,.006:.03");
    public override bool Phrased => true;
    public override Clip Render(Note n) => Phrase([n with { Start = 0 }]);

    /// <summary>
    /// Needs at least one note and notes sorted by start, because cur only moves forward. Level,
    /// pitch, vibrato and phase run on through the line, so later notes glide in without a new
    /// attack.
    /// </summary>
    public override Clip Phrase(List<Note> notes)
    {
        double rate = Clip.Rate, t0 = notes[0].Start, last = notes[^1].Start + notes[^1].Length - t0;
        var c = new Clip((int)((last + release * 2) * rate));
        var rng = new Rng((ulong)notes[0].Seed + 21);
        const int B = 32;
        double phase = 0, pitch = notes[0].Pitch - 0.35, level = 0, vp = rng.Next(), lv = 0, nz = 0, drift = 0;
        var nb1 = new Biquad();
        var nb2 = new Biquad().Band(2600, 0.7);
        var soft = new Biquad().Low(3600);
        int cur = 0;
        var amps = new double[harm.Length];
        var next = new double[harm.Length];
        var live = new double[harm.Length];
        var live2 = new double[harm.Length];
        double f = Dsp.Hz(pitch), fn;
        for (int i = 0; i < c.Length; i += B)
        {
            double t = i / rate + t0;
            while (cur + 1 < notes.Count && notes[cur + 1].Start <= t)
                cur++;
            var n = notes[cur];
            double into = t - n.Start, left = n.Start + n.Length - t;
            // Just the last note can end; in a gap between two notes the earlier one sounds on
            // until the next begins.
            bool end = cur == notes.Count - 1 && left <= 0;
            double grow = 0.82 + 0.25 * Dsp.Smooth(into / 0.45)
                - 0.22 * Dsp.Smooth((into - 0.7) / Math.Max(0.5, n.Length)); // swell, then ease
            double lean = cur > 0 ? 1 - 0.28 * Math.Exp(-into / 0.03) : 1;
            double target = end ? 0 : n.Velocity * grow * lean;
            // The divisors are time constants in seconds. The clip runs two releases past the last
            // note, which is five constants of 0.4 * release, so under 1 percent of the level is
            // left.
            level += (target - level) * (1 - Math.Exp(-B / rate / (end ? release * 0.4 : into < 0.1 && cur == 0 ? attack * 0.6 : 0.02)));
            pitch += (n.Pitch - pitch) * (1 - Math.Exp(-B / rate / (glide * 0.5)));
            drift += (rng.Bi() - drift) * 0.004;
            double vd = vib * Dsp.Smooth((into - 0.22) / 0.5) * (0.7 + 0.6 * n.Velocity);
            vp += vibHz * (1 + drift * 1.2) * B / rate;
            double vs = Math.Sin(2 * Math.PI * vp);
            double cents = vd * vs * 0.55 + drift * 40 + (level - n.Velocity) * 6;
            fn = Dsp.Hz(pitch + cents / 100);
            // With a vib of 0 the depth is 0 too, and Or turns 0 / 0, which would spoil the wave
            // with NaN, into 0 / 1.
            double loud = level * (1 + vd / vib.Or(1) * 0.09 * vs);
            for (int h = 0; h < harm.Length; h++)
            {
                live[h] += (rng.Bi() - live[h]) * 0.02;
                live2[h] += (live[h] - live2[h]) * 0.04;
            } // no two waves of a real flute are alike
            // The second number of a harm row ties a harmonic to loudness, around a middle of 0.5.
            // The sum can turn negative, which the sample loop cuts to 0. High notes are purer: at
            // 1200 Hz the third harmonic is scaled by 0.71.
            for (int h = 0; h < harm.Length; h++)
                next[h] = 0.2 * loud * (1 + live2[h] * (1.2 + 1.6 * h)) * (harm[h][0]
                    + harm[h][1] * (loud - 0.5) * 1.2 * bright * 2) * Math.Pow(fn / 600, h == 0 ? 0 : -0.25 * h);
            nb1.Band(fn * 2, 2.2);
            double chiff = cur == 0 || into < 0.1 ? 1 + (cur == 0 ? 1.6 : 0.5) * Math.Exp(-into / 0.035) : 1;
            double nv = 0.05 * breath * Math.Pow(Math.Max(0, loud), 0.8) * chiff;
            for (int k = 0; k < B && i + k < c.Length; k++)
            {
                double x = (k + 1) / (double)B, ff = f + (fn - f) * x;
                phase += 2 * Math.PI * ff / rate;
                // harmonics by the sine recurrence
                double s1 = Math.Sin(phase), c2 = 2 * Math.Cos(phase), sp = 0, s = s1, y = 0;
                for (int h = 0; h < harm.Length; h++)
                {
                    y += s * Math.Max(0, amps[h] + (next[h] - amps[h]) * x);
                    // The sine of the next multiple is 2 * cos(phase) times this one minus the one
                    // before, so one sine and one cosine serve all harmonics.
                    double q = c2 * s - sp;
                    sp = s;
                    s = q;
                }

                lv += (nv - lv) * 0.01;
                nz = soft.Run(rng.Bi());
                double air = (nb1.Run(nz) * 1.6 + nb2.Run(nz) * 0.2) * lv * 2.2;
                c.L[i + k] = (float)(y + air);
                c.R[i + k] = (float)(y + air * 0.8);
            }

            // Harmonics are whole multiples of the phase, so taking off full turns changes none of
            // them and keeps the number small enough to stay precise.
            if (phase > 1e4)
                phase -= Math.Floor(phase / (2 * Math.PI)) * 2 * Math.PI;
            f = fn;
            (amps, next) = (next, amps);
        }

        Fade(c, 0.002, c.Length, 1);
        return c;
    }
}

internal static class NumberExtensions
{
    public static double Or(this double x, double other) => x == 0 ? other : x;
}

/*
 * Synthesises, filters, reverberates and masters stereo sound held as two float arrays at 44100
 * samples a second. Sounds are added into a Clip, shaped in place by filters, dynamics and reverb,
 * and brought to a target level at the end by rounds of measuring, scaling and limiting. Filters,
 * delay lines and gain followers carry state from sample to sample, so samples must reach them in
 * order and each channel needs filters of its own. Where a loop flag is set, the end of the clip
 * is usually run first with its result thrown away, so that this state is already right at the
 * first sample.
 */
using System.Runtime.Intrinsics;

namespace Solvira.Studio.Sound;

/// <summary>Stereo audio at the one sample rate used everywhere.</summary>
public sealed class Clip(int frames)
{
    public const int Rate = 44100;
    /// <summary>
    /// Both arrays have the same length for life, and Length reads only L. The references are fixed
    /// but the samples are open to all, and the effects below write straight into them.
    /// </summary>
    public readonly float[] L = new float[frames], R = new float[frames];
    public int Length => L.Length;
    public double Seconds => L.Length / (double)Rate;

    /// <summary>Adds another clip; with wrap, what passes the end comes in again at the start, so a loop has no seam.</summary>
    public void Add(Clip c, int at, double gl, double gr, bool wrap)
    {
        float a = (float)gl, b = (float)gr;
        int n = Length;
        // The second remainder brings a negative start into 0 to n - 1. With n = 100, a start of
        // -30 becomes 70.
        if (wrap)
            at = ((at % n) + n) % n;
        // Without wrap, a negative start skips the frames of the other clip that would fall before
        // this one. With wrap the start is no longer negative, so nothing is skipped.
        int i = at < 0 ? -at : 0;
        while (i < c.Length)
        {
            int pos = at + i;
            if (pos >= n)
            {
                if (!wrap)
                    return;
                pos %= n;
            }

            // A run stops at the end of either clip, so the inner loop needs no bounds or wrap
            // test. With n = 100, 50 frames wrapped in at 70 go as 30 frames to 70..99 and then 20
            // to 0..19; a clip longer than this one goes round several times.
            int run = Math.Min(c.Length - i, n - pos);
            for (int k = 0; k < run; k++)
            {
                L[pos + k] += c.L[i + k] * a;
                R[pos + k] += c.R[i + k] * b;
            }

            i += run;
        }
    }

    public void Scale(double g)
    {
        for (int i = 0; i < Length; i++)
        {
            L[i] *= (float)g;
            R[i] *= (float)g;
        }
    }

    /// <summary>
    /// Returns a new clip and leaves this one as it was. A frame counts as silent only if both
    /// channels are below the threshold, and one frame is kept even of pure silence.
    /// </summary>
    public Clip Trim(double thresholdDb, double fade = 0.02)
    {
        float t = (float)Math.Pow(10, thresholdDb / 20);
        int end = Length;
        while (end > 1 && Math.Abs(L[end - 1]) < t && Math.Abs(R[end - 1]) < t)
            end--;
        var c = new Clip(end);
        Array.Copy(L, c.L, end);
        Array.Copy(R, c.R, end);
        int f = Math.Min(end, (int)(fade * Rate));
        for (int i = 0; i < f; i++)
        {
            // Counts back from the end, so the very last sample gets gain 0 and the gain rises in
            // a straight line towards 1 before it.
            float g = i / (float)f;
            c.L[end - 1 - i] *= g;
            c.R[end - 1 - i] *= g;
        }

        return c;
    }
}

/// <summary>
/// A mutable struct: a copy goes on from the same state and repeats the same numbers, so share one
/// by reference or keep it in a variable or a field that is not readonly.
/// </summary>
public struct Rng(ulong seed)
{
    private ulong s = seed * 0x9E3779B97F4A7C15UL + 0x1234567;
    public double Next()
    {
        s += 0x9E3779B97F4A7C15UL;
        ulong z = s;
        z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9UL;
        z = (z ^ (z >> 27)) * 0x94D049BB133111EBUL;
        // Dropping 11 of 64 bits leaves 53, as many as a double holds exactly, so the result can
        // be 0 but never reaches 1.
        return ((z ^ (z >> 31)) >> 11) * (1.0 / (1UL << 53));
    }

    public double Bi() => Next() * 2 - 1;
    /// <summary>
    /// Four even draws less 2 have mean 0 and variance 4/12; times the root of 3 that makes a
    /// standard deviation of 1. Unlike a true bell curve it cannot pass about 3.46 either way.
    /// </summary>
    public double Gauss() => (Next() + Next() + Next() + Next() - 2) * 1.732;
    public double Range(double a, double b) => a + (b - a) * Next();
    /// <summary>
    /// Even in ratio, not in difference: between 100 and 400 a draw of 0.5 gives 200. Both ends
    /// must be non-zero and of the same sign.
    /// </summary>
    public double LogRange(double a, double b) => a * Math.Pow(b / a, Next());
    /// <summary>
    /// Depends only on the characters and their order, whereas string.GetHashCode changes from one
    /// run of the program to the next. The product is meant to overflow.
    /// </summary>
    public static ulong Hash(string s)
    {
        ulong h = 14695981039346656037;
        foreach (char c in s)
            h = (h ^ c) * 1099511628211;
        return h;
    }
}

/// <summary>Second-order filter (transposed direct form II).</summary>
public struct Biquad
{
    /// <summary>
    /// Coefficients already divided by A0, then the two state values. In a new struct they are all
    /// zero, so it puts out silence until one of the design methods has been called.
    /// </summary>
    private double b0, b1, b2, a1, a2, z1, z2;
    public double Run(double x)
    {
        double y = b0 * x + z1;
        z1 = b1 * x - a1 * y + z2;
        z2 = b2 * x - a2 * y;
        return y;
    }

    /// <summary>
    /// Dividing by A0 here lets Run do without a division. The state stays untouched, so a filter
    /// can be retuned while it runs.
    /// </summary>
    private void Set(double B0, double B1, double B2, double A0, double A1, double A2)
    {
        b0 = B0 / A0;
        b1 = B1 / A0;
        b2 = B2 / A0;
        a1 = A1 / A0;
        a2 = A2 / A0;
    }

    /// <summary>
    /// Gives the cosine of the angular frequency and the bandwidth term that the designs share. The
    /// frequency is held between 5 Hz and 21168 Hz, just under half the sample rate, where the
    /// formulas would break down. A higher q makes the second value smaller and the filter
    /// narrower.
    /// </summary>
    private static (double c, double al) W(double f, double q)
    {
        double w = 2 * Math.PI * Math.Clamp(f, 5, Clip.Rate * 0.48) / Clip.Rate;
        return (Math.Cos(w), Math.Sin(w) / (2 * q));
    }

    /// <summary>
    /// Sets this filter and returns a copy of it, state included. The copy and this one then run
    /// independently.
    /// </summary>
    public Biquad Low(double f, double q = 0.707)
    {
        var (c, a) = W(f, q);
        Set((1 - c) / 2, 1 - c, (1 - c) / 2, 1 + a, -2 * c, 1 - a);
        return this;
    }

    public Biquad High(double f, double q = 0.707)
    {
        var (c, a) = W(f, q);
        Set((1 + c) / 2, -1 - c, (1 + c) / 2, 1 + a, -2 * c, 1 - a);
        return this;
    }

    public Biquad Band(double f, double q)
    {
        var (c, a) = W(f, q);
        Set(a, 0, -a, 1 + a, -2 * c, 1 - a);
        return this;
    }

    public Biquad Peak(double f, double q, double db)
    {
        // Half the decibels, because the numerator is widened by A and the denominator narrowed by
        // it, which gives A * A at the centre. For 6 dB, A is about 1.41 and the gain there about
        // 2.
        double A = Math.Pow(10, db / 40);
        var (c, a) = W(f, q);
        Set(1 + a * A, -2 * c, 1 - a * A, 1 + a / A, -2 * c, 1 - a / A);
        return this;
    }

    public Biquad Shelf(double f, double db, bool high, double q = 0.707)
    {
        // The low and the high shelf differ only in the sign of their cosine terms and of the
        // middle coefficients, so s serves both with one formula.
        double A = Math.Pow(10, db / 40), s = high ? 1 : -1;
        var (c, a) = W(f, q);
        double r = 2 * Math.Sqrt(A) * a;
        Set(A * (A + 1 + s * (A - 1) * c + r), -2 * s * A * (A - 1 + s * (A + 1) * c), A * (A + 1 + s * (A - 1) * c - r),
            A + 1 - s * (A - 1) * c + r, 2 * s * (A - 1 - s * (A + 1) * c), A + 1 - s * (A - 1) * c - r);
        return this;
    }
}

public static class Dsp
{
    public static double Db(double db) => Math.Pow(10, db / 20);
    /// <summary>
    /// Note 69 is 440 Hz and 12 notes double it, so 81 gives 880. Fractions of a note are allowed.
    /// </summary>
    public static double Hz(double midi) => 440 * Math.Pow(2, (midi - 69) / 12);
    public static double Smooth(double x)
    {
        x = Math.Clamp(x, 0, 1);
        return x * x * (3 - 2 * x);
    }

    /// <summary>Balance of a stereo clip, equal power, -1 left to 1 right.</summary>
    public static (double l, double r) Pan(double p)
    {
        // Maps -1..1 to a quarter turn. The factor, the root of 2, makes the middle leave both
        // sides at 1; at either end one side gets about 1.41 and the other 0, so the squares
        // always add up to 2.
        double a = (Math.Clamp(p, -1, 1) + 1) * Math.PI / 4;
        return (Math.Cos(a) * 1.41421356, Math.Sin(a) * 1.41421356);
    }

    /// <summary>Adds one decaying sine (eight samples at a time).</summary>
    public static void Partial(float[] L, float[] R, int start, int count, double hz, double phase, double gl, double gr, double t60)
    {
        if (hz >= Clip.Rate * 0.47 || count < 8)
            return;
        // The factor d is applied once per sample and reaches a thousandth, 60 dB down, after t60
        // seconds. A t60 of 0 or less means no decay.
        double w = 2 * Math.PI * hz / Clip.Rate, d = t60 <= 0 ? 1 : Math.Pow(10, -3 / (t60 * Clip.Rate));
        double peak = Math.Max(Math.Abs(gl), Math.Abs(gr));
        if (peak < 1e-6)
            return;
        if (t60 > 0)
            count = Math.Min(count, (int)(t60 * Clip.Rate * Math.Log10(peak / 3e-6) / 3) + 8);
        // Keeps the last block inside the arrays; R must be at least as long as L. What is left
        // over after whole blocks of eight is not written.
        count = Math.Min(count, L.Length - start);
        Span<float> re = stackalloc float[8], im = stackalloc float[8];
        for (int i = 0; i < 8; i++)
        {
            // The lanes hold eight samples in a row of a decaying, turning vector, whose imaginary
            // part is the sine that is heard.
            double a = Math.Pow(d, i);
            re[i] = (float)(a * Math.Cos(phase + w * i));
            im[i] = (float)(a * Math.Sin(phase + w * i));
        }

        var vr = Vector256.Create<float>(re);
        var vi = Vector256.Create<float>(im);
        double d8 = Math.Pow(d, 8);
        // One complex multiplication by this turns every lane eight samples on and lets it decay
        // as far, so the loop needs no sine or power.
        var cr = Vector256.Create((float)(d8 * Math.Cos(8 * w)));
        var ci = Vector256.Create((float)(d8 * Math.Sin(8 * w)));
        var l = Vector256.Create((float)gl);
        var r = Vector256.Create((float)gr);
        for (int i = 0; i + 8 <= count; i += 8)
        {
            int p = start + i;
            (Vector256.Create<float>(L.AsSpan(p, 8)) + vi * l).CopyTo(L, p);
            (Vector256.Create<float>(R.AsSpan(p, 8)) + vi * r).CopyTo(R, p);
            // The new real part waits in t because the next line still needs the old one.
            var t = vr * cr - vi * ci;
            vi = vr * ci + vi * cr;
            vr = t;
        }
    }

    /// <summary>In-place inverse or forward transform, length a power of two.</summary>
    public static void Fft(double[] re, double[] im, bool inverse)
    {
        int n = re.Length;
        // Puts the values in bit-reversed order, as the butterflies below expect; j counts up with
        // its bits mirrored. For n = 8, index 1 (001) changes places with 4 (100). The test i < j
        // keeps a pair from being swapped back.
        for (int i = 1, j = 0; i < n; i++)
        {
            int bit = n >> 1;
            for (; (j & bit) != 0; bit >>= 1)
                j ^= bit;
            j ^= bit;
            if (i < j)
            {
                (re[i], re[j]) = (re[j], re[i]);
                (im[i], im[j]) = (im[j], im[i]);
            }
        }

        var cos = new double[n / 2];
        var sin = new double[n / 2];
        for (int i = 0; i < n / 2; i++)
        {
            // Only the sign of the angle tells the two directions apart. Neither scales, so
            // forward and then inverse gives the input times n.
            double a = 2 * Math.PI * i / n * (inverse ? 1 : -1);
            cos[i] = Math.Cos(a);
            sin[i] = Math.Sin(a);
        }

        for (int len = 2; len <= n; len <<= 1)
        {
            // The tables cover half a turn in n / 2 steps; a shorter block uses every n / len-th
            // entry.
            int half = len / 2, step = n / len;
            for (int i = 0; i < n; i += len)
                for (int k = 0, t = 0; k < half; k++, t += step)
                {
                    int a = i + k, b = a + half;
                    double xr = re[b] * cos[t] - im[b] * sin[t], xi = re[b] * sin[t] + im[b] * cos[t];
                    re[b] = re[a] - xr;
                    im[b] = im[a] - xi;
                    re[a] += xr;
                    im[a] += xi;
                }
        }
    }

    /// <summary>Runs a per-sample process over a clip; for a loop twice, so that its state at the start is that of the end.</summary>
    public static void Run(Clip c, bool loop, Func<Func<double, double>> make)
    {
        // Calls make once per channel, so that left and right do not share state. The run-up for a
        // loop reads at most the last four seconds, and does so before the channel is overwritten.
        foreach (var ch in new[] { c.L, c.R })
        {
            var f = make();
            if (loop)
                for (int i = Math.Max(0, ch.Length - Clip.Rate * 4); i < ch.Length; i++)
                    f(ch[i]);
            for (int i = 0; i < ch.Length; i++)
                ch[i] = (float)f(ch[i]);
        }
    }
}

/// <summary>Feedback delay network: input diffusion, sixteen damped and slowly modulated lines, a Householder matrix.</summary>
public sealed class Reverb
{
    // long enough together for about one resonance per hertz: fewer make a held tone flutter
    private static readonly int[] Base = [1433, 1559, 1699, 1847, 1997, 2143, 2309, 2477, 2647, 2819, 3001, 3191, 3391, 3593, 3803, 4027];
    /// <summary>
    /// Lengths in samples of the diffusers, the first four for the left input and the last four for
    /// the right.
    /// </summary>
    private static readonly int[] Diff = [142, 107, 379, 277, 151, 113, 367, 283];
    private const int N = 16;
    private readonly float[][] line = new float[N][], ap = new float[8][];
    private readonly int[] len = new int[N], pos = new int[N], apPos = new int[8];
    /// <summary>
    /// Per line: the loss of one trip, then the states of a low-pass and of a slow follower that is
    /// subtracted to take out the lows.
    /// </summary>
    private readonly double[] gain = new double[N], lp = new double[N], hp = new double[N];
    private readonly float[] preL, preR; int pre;
    private readonly double damp, lfo;
    /// <summary>
    /// Counts samples for the modulation only; Apply starts it below zero for a loop.
    /// </summary>
    private long t;

    public Reverb(double time, double damp, double size, double preMs, double loopSeconds)
    {
        // Damp 0 puts the low-pass at 9000 Hz and damp 1 at 1500 Hz; the result is the share of
        // the old value kept per sample.
        this.damp = Math.Exp(-2 * Math.PI * (9000 - 7500 * damp) / Clip.Rate);
        for (int i = 0; i < N; i++)
        {
            len[i] = (int)(Base[i] * size);
            // The spare 32 samples leave room for the modulation, which reads up to 11 samples
            // further back than len, plus interpolation.
            line[i] = new float[len[i] + 32];
            // A longer line loses more per trip, so that all fall 60 dB in the same time. With
            // 1433 samples and 2 seconds a trip costs about 1 dB.
            gain[i] = Math.Pow(10, -3.0 * len[i] / (time * Clip.Rate));
        }

        for (int i = 0; i < 8; i++)
            ap[i] = new float[Diff[i]];
        // At least one sample, as the ring buffer cannot be empty; 0 ms therefore still delays by
        // one.
        int p = Math.Max(1, (int)(preMs * Clip.Rate / 1000));
        preL = new float[p];
        preR = new float[p];
        double f = 0.37; // whole turns in a loop, so that the end meets the start
        // Rounds to whole turns per loop, at least one. A loop of 10 s would have 3.7 turns and
        // gets 4, which is 0.4 Hz.
        lfo = 2 * Math.PI * (loopSeconds > 0 ? Math.Max(1, Math.Round(f * loopSeconds)) / loopSeconds : f) / Clip.Rate;
    }

    /// <summary>
    /// Feeds x and its own output back through a short delay, which smears a click into many echoes
    /// while leaving the level of every frequency alike.
    /// </summary>
    private double Allpass(int i, double x)
    {
        var b = ap[i];
        int p = apPos[i];
        double d = b[p], y = d - 0.6 * x;
        b[p] = (float)(x + 0.6 * y);
        apPos[i] = p + 1 == b.Length ? 0 : p + 1;
        return y;
    }

    /// <summary>
    /// Adds to output and never clears it. With write false only the state moves on, so calls must
    /// follow each other in time.
    /// </summary>
    public void Process(Clip input, Clip output, int from, int to, bool write)
    {
        Span<double> v = stackalloc double[N], wobble = stackalloc double[N];
        for (int n = from; n < to; n++, t++)
        {
            double xl = preL[pre], xr = preR[pre];
            preL[pre] = input.L[n];
            preR[pre] = input.R[n];
            if (++pre == preL.Length)
                pre = 0;
            for (int i = 0; i < 4; i++)
            {
                xl = Allpass(i, xl);
                xr = Allpass(4 + i, xr);
            }

            // A new value every eight samples is enough for so slow a movement. The first sample
            // of a call needs one too, because the span does not outlive the call.
            if ((t & 7) == 0 || n == from)
                for (int i = 0; i < N; i++)
                    wobble[i] = 6 + 5 * FastSin(lfo * t + i * 0.3927);
            double sum = 0, l = 0, r = 0;
            for (int i = 0; i < N; i++)
            {
                var b = line[i];
                int size = b.Length;
                // Reads len + 1 to len + 11 samples back. The result is never below minus the
                // buffer size, so adding the size once is enough.
                double rp = pos[i] - len[i] - wobble[i];
                if (rp < 0)
                    rp += size;
                int k = (int)rp;
                double f = rp - k;
                int k2 = k + 1 == size ? 0 : k + 1;
                // Interpolates between two neighbours; jumping by whole samples would click as the
                // delay moves.
                double y = b[k] + (b[k2] - b[k]) * f;
                lp[i] = y + (lp[i] - y) * damp;
                hp[i] += 0.004 * (lp[i] - hp[i]); // keeps the tail free of rumble
                double o = (lp[i] - hp[i] * 0.9) * gain[i];
                v[i] = o;
                sum += o;
                // The signs and the ear change from line to line, so the two sides hear different
                // mixtures of the same sixteen lines.
                if ((i & 2) != 0)
                    o = -o;
                if ((i & 1) == 0)
                {
                    l += o;
                    r += 0.3 * o;
                }
                else
                {
                    r += o;
                    l -= 0.3 * o;
                }
            }

            // Each line gets its own value less an eighth of the sum, which keeps the energy: a
            // lone 1 becomes 0.875 in its line and -0.125 in the other 15, whose squares add up to
            // 1. Decay thus comes from the gains and filters alone. All lines must be read before
            // any is written, as the sum needs them all.
            sum *= 2.0 / N;
            for (int i = 0; i < N; i++)
            {
                // Left feeds the even lines and right the odd ones. The tiny constant keeps a
                // dying tail from sinking into denormal numbers, which are slow to compute.
                line[i][pos[i]] = (float)(v[i] - sum + ((i & 1) == 0 ? xl : xr) * 0.5 + 1e-18);
                if (++pos[i] == line[i].Length)
                    pos[i] = 0;
            }

            if (write)
            {
                output.L[n] += (float)(0.32 * xl + 0.1 * xr + 0.33 * l);
                output.R[n] += (float)(0.32 * xr + 0.1 * xl + 0.33 * r);
            }
        }
    }

    /// <summary>
    /// Two parabolas instead of a sine, exact at the zeros and peaks. Floor makes it work for
    /// negative angles too, which occur before the start of a loop.
    /// </summary>
    private static double FastSin(double a)
    {
        a *= 1 / (2 * Math.PI);
        a -= Math.Floor(a);
        a = a * 2 - 1; // -1..1
        return -4 * a * (1 - Math.Abs(a));
    }

    /// <summary>Adds the room to a mix. A loop is fed its own end first.</summary>
    public static void Apply(Clip send, Clip mix, bool loop, double time, double damp, double size, double preMs)
    {
        var r = new Reverb(time, damp, size, preMs, loop ? send.Seconds : 0);
        if (loop)
        {
            int lead = Math.Min(send.Length, (int)((time * 1.3 + 0.3) * Clip.Rate));
            // Makes t reach 0 at the first frame written, so with whole turns per loop the
            // modulation meets itself at the seam.
            r.t = -lead;
            r.Process(send, mix, send.Length - lead, send.Length, false);
        }

        r.Process(send, mix, 0, send.Length, true);
    }
}

/// <summary>Loudness after ITU-R BS.1770, true peak, and the last stage before the file.</summary>
public static class Master
{
    /// <summary>Integrated loudness, or with momentary the loudest 400 ms (for short sounds).</summary>
    public static double Loudness(Clip c, bool momentary = false, double floor = -70)
    {
        // Hops of 100 ms, four to a block, at least one block. Momentary adds three empty hops so
        // that a sound's last hops can also begin a block; a click of 50 ms is still averaged over
        // 400 ms.
        int hop = Clip.Rate / 10, n = Math.Max(4, (c.Length + hop - 1) / hop + (momentary ? 3 : 0));
        var e = new double[n];
        foreach (var ch in new[] { c.L, c.R })
        {
            var shelf = KShelf();
            var high = KHigh();
            for (int i = 0; i < c.Length; i++)
            {
                double y = high.Run(shelf.Run(ch[i]));
                // Energies of both channels are summed, not averaged, so the same signal on both
                // sides reads 3 dB louder than on one.
                e[i / hop] += y * y;
            }
        }

        var blocks = new List<double>();
        for (int i = 0; i + 4 <= n; i++)
            blocks.Add((e[i] + e[i + 1] + e[i + 2] + e[i + 3]) / (4.0 * hop));
        double L(double p) => -0.691 + 10 * Math.Log10(p + 1e-15);
        if (momentary)
            return L(blocks.Max());
        // Any floor but the default is relative: -20 with a loudest block of -15 gives -35.
        if (floor != -70)
            floor += L(blocks.Max()); // below the loudest moment
        var abs = blocks.Where(p => L(p) > floor).ToList();
        if (abs.Count == 0)
            return -100;
        // The second gate lies 10 below the mean of the blocks that passed the first. The loudest
        // of them is never below that mean, so some always remain.
        double gate = L(abs.Average()) - 10;
        return L(abs.Where(p => L(p) > gate).Average());
    }

    /// <summary>
    /// Raises the highs by about 4 dB from around 1.7 kHz; worked out from the sample rate, not
    /// taken from a table.
    /// </summary>
    private static KFilter KShelf()
    {
        double k = Math.Tan(Math.PI * 1681.974450955533 / Clip.Rate), q = 0.7071752369554196, vh = Math.Pow(10, 3.999843853973347 / 20),
            vb = Math.Pow(vh, 0.4996667741545416), a0 = 1 + k / q + k * k;
        return new((vh + vb * k / q + k * k) / a0, 2 * (k * k - vh) / a0, (vh - vb * k / q + k * k) / a0, 2 * (k * k - 1) / a0,
            (1 - k / q + k * k) / a0);
    }

    /// <summary>
    /// The numerator 1, -2, 1 adds up to 0, so a constant offset does not count as loudness.
    /// </summary>
    private static KFilter KHigh()
    {
        double k = Math.Tan(Math.PI * 38.13547087602444 / Clip.Rate), q = 0.5003270373238773, a0 = 1 + k / q + k * k;
        return new(1, -2, 1, 2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0);
    }

    /// <summary>
    /// A class, so its state lives on between calls; Loudness makes a new pair for each channel.
    /// </summary>
    private sealed class KFilter(double b0, double b1, double b2, double a1, double a2)
    {
        double z1, z2;
        public double Run(double x)
        {
            double y = b0 * x + z1;
            z1 = b1 * x - a1 * y + z2;
            z2 = b2 * x - a2 * y;
            return y;
        }
    }

    private static readonly float[][] Phases = MakePhases();
    private static float[][] MakePhases()
    {
        var p = new float[3][];
        for (int k = 1; k < 4; k++)
        {
            p[k - 1] = new float[12];
            for (int i = 0; i < 12; i++)
            {
                // Distance of each tap from a point k quarters after the sample. It is never
                // whole, so the sinc below never divides by 0, and the window has not yet reached
                // 0 at the outermost 5.75.
                double x = i - 5 - k / 4.0, w = 0.5 + 0.5 * Math.Cos(Math.PI * x / 6.5);
                p[k - 1][i] = (float)(Math.Sin(Math.PI * x) / (Math.PI * x) * w);
            }
        }

        return p;
    }

    /// <summary>Peak around each sample, also between samples.</summary>
    private static float[] Peaks(Clip c, bool loop)
    {
        int n = c.Length;
        var peak = new float[n];
        foreach (var ch in new[] { c.L, c.R })
            for (int i = 0; i < n; i++)
            {
                float m = Math.Abs(ch[i]);
                // Quieter samples skip the interpolation and count with their own value.
                if (m > 0.2f)
                    foreach (var ph in Phases)
                    {
                        float s = 0;
                        for (int k = 0; k < 12; k++)
                        {
                            // The twelve taps cover i - 5 to i + 6. Past the ends a loop goes on
                            // at the other side, and a single sound counts as silent there.
                            int j = i + k - 5;
                            if (j < 0)
                            {
                                if (!loop)
                                    continue;
                                j += n;
                            }
                            else if (j >= n)
                            {
                                if (!loop)
                                    continue;
                                j -= n;
                            }

                            s += ch[j] * ph[k];
                        }

                        m = Math.Max(m, Math.Abs(s));
                    }

                peak[i] = Math.Max(peak[i], m);
            }

        return peak;
    }

    /// <summary>
    /// The small addend makes silence -180 dB instead of minus infinity.
    /// </summary>
    public static double TruePeakDb(Clip c) => 20 * Math.Log10(Peaks(c, false).Max() + 1e-9);

    /// <summary>Look-ahead limiter: the gain is down before the peak comes, and moves without corners.</summary>
    public static void Limit(Clip c, double ceilingDb, bool loop)
    {
        double ceil = Dsp.Db(ceilingDb);
        int n = c.Length, w = 160;
        var peak = Peaks(c, loop);
        if (peak.Max() <= ceil)
            return;
        var need = new double[n];
        for (int i = 0; i < n; i++)
            need[i] = peak[i] > ceil ? ceil / peak[i] : 1;
        var held = new double[n];
        Array.Fill(held, 1);
        for (int i = 0; i < n; i++)
            if (need[i] < 1)
                for (int k = -w; k <= w; k++)
                {
                    int j = i + k;
                    if (loop)
                        j = (j + n) % n;
                    else if (j < 0 || j >= n)
                        continue;
                    held[j] = Math.Min(held[j], need[i]);
                }

        double g = 1, rel = 1 - Math.Exp(-1 / (0.12 * Clip.Rate));
        for (int pass = loop ? 0 : 1; pass < 2; pass++)
            for (int i = 0; i < n; i++)
            {
                // Drops at once to the held gain but climbs back slowly, with a time constant of
                // 120 ms. In a loop, pass 0 only finds the g with which the end hands over to the
                // start.
                g = Math.Min(held[i], g + (1 - g) * rel);
                if (pass == 1)
                    held[i] = g;
            }

        double acc = 0;
        int half = w / 2;
        double At(int j) => loop ? held[(j + n) % n] : held[Math.Clamp(j, 0, n - 1)];
        // The average spans 80 samples to each side, less than the 160 held, so around a peak all
        // its values are at or below the needed gain. For a needed 0.5 at i it starts down at
        // about i - 240 and arrives at i - 80.
        for (int k = -half; k <= half; k++)
            acc += At(k);
        var smooth = new double[n];
        for (int i = 0; i < n; i++)
        {
            smooth[i] = acc / (2 * half + 1);
            // Moves the window on by one instead of summing 161 values anew; held must stay
            // unchanged meanwhile, hence the separate array.
            acc += At(i + half + 1) - At(i - half);
        }

        for (int i = 0; i < n; i++)
        {
            c.L[i] *= (float)smooth[i];
            c.R[i] *= (float)smooth[i];
        }
    }

    /// <summary>Soft knee compressor on both channels together, slow, for glue only.</summary>
    public static void Glue(Clip c, bool loop, double thresholdDb, double ratio)
    {
        double env = 0, a = 1 - Math.Exp(-1 / (0.025 * Clip.Rate)), r = 1 - Math.Exp(-1 / (0.25 * Clip.Rate)), gain = 1;
        for (int pass = loop ? 0 : 1; pass < 2; pass++)
            for (int i = pass == 0 ? Math.Max(0, c.Length - 3 * Clip.Rate) : 0; i < c.Length; i++)
            {
                double p = 0.5 * (c.L[i] * (double)c.L[i] + c.R[i] * (double)c.R[i]);
                // Follows the power within about 25 ms upwards and 250 ms downwards. It reads each
                // sample before the gain is applied, and pass 0 leaves the samples alone.
                env += (p - env) * (p > env ? a : r);
                if ((i & 15) == 0)
                {
                    double over = 10 * Math.Log10(env + 1e-12) - thresholdDb, knee = 6;
                    // The reduction bends in over 6 dB to each side of the threshold. At ratio 2
                    // it is 0.75 dB at the threshold and 3 dB at 6 above, where the straight line
                    // takes over without a step.
                    double red = over < -knee ? 0 : over > knee ? over * (1 - 1 / ratio)
                        : (over + knee) * (over + knee) / (4 * knee) * (1 - 1 / ratio);
                    // Goes a twentieth of the way every 16 samples, a time constant of about 7 ms,
                    // so the gain has no audible steps.
                    gain += (Dsp.Db(-red) - gain) * 0.05;
                }

                if (pass == 1)
                {
                    c.L[i] *= (float)gain;
                    c.R[i] *= (float)gain;
                }
            }
    }

    /// <summary>Gentle even and odd harmonics; level stays about the same.</summary>
    public static void Saturate(Clip c, double drive)
    {
        if (drive <= 0)
            return;
        double bias = 0.08, off = Math.Tanh(bias);
        foreach (var ch in new[] { c.L, c.R })
            for (int i = 0; i < ch.Length; i++)
                ch[i] = (float)((Math.Tanh(ch[i] * drive + bias) - off) / drive);
    }

    /// <summary>Brings a clip to a loudness and below a true peak, in a few rounds because limiting takes loudness away.</summary>
    public static void Finish(Clip c, double lufs, double peakDb, bool loop, bool momentary = false)
    {
        for (int round = 0; round < 3; round++)
        {
            double d = lufs - Loudness(c, momentary);
            // The first round always scales and limits, so the ceiling is applied even if the
            // loudness is right already. Leaving here is possible only after a Limit, and each
            // full round ends with one.
            if (Math.Abs(d) < 0.05 && round > 0)
                break;
            c.Scale(Dsp.Db(d));
            Limit(c, peakDb, loop);
        }
    }
}

/*
 * Turns parsed text lines into a finished sound. The constructor reads the head's settings and
 * then runs Raw once as a trial. Raw lays out the repeats, asks Layer for the clip of each layer
 * and mixes these by time, pan and gain. Render takes that mix, closes it into a loop or gives it
 * time to ring out, then adds reverb, filters, saturation and the final level; Drum goes straight
 * to Raw and skips those steps. One seeded generator serves a whole Raw call, so the order of the
 * draws is part of the sound.
 */
namespace Solvira.Studio.Sound;

/// <summary>
/// A sound made of layers written as text: note, noise, modes (struck bodies), tone (gliding sine) and grains (many small ones).
/// The drum kit is made of the same layers.
/// </summary>
public sealed class Effect
{
    public readonly string Name;
    private readonly double level, room, roomTime, loop, every, vary, pace, drive, low, high, tail; readonly int times;
    private readonly List<Patch> layers = [];
    private readonly Dictionary<string, Instrument> instruments;

    public Effect(Patch head, List<Patch> layers, Dictionary<string, Instrument> instruments)
    {
        Name = head.Words[1];
        // The caller's list is kept, not copied, so later changes to it would reach this effect.
        this.layers = layers;
        this.instruments = instruments;
        level = head.Num("level", -20);
        room = head.Num("room", 0.1);
        roomTime = head.Num("time", 0.9, 0.1, 20);
        loop = head.Num("loop", 0, 0, 120);
        times = (int)head.Num("times", 1, 1, 100);
        every = head.Num("every", 0.5);
        vary = head.Num("vary", 0.06);
        pace = head.Num("pan", 0);
        drive = head.Num("drive", 0);
        low = head.Num("lowcut", 40);
        high = head.Num("highcut", 16000);
        tail = head.Num("tail", 0.5);
        head.Done();
        Raw(1, 0.7); // finds mistakes in the layers when the content is read
        // Done has to come after the trial above, because the layers' words are read only while
        // Raw runs.
        foreach (var l in layers)
            l.Done();
    }

    public bool Loops => loop > 0;

    /// <summary>The finished sound as it goes into a file.</summary>
    public Clip Render()
    {
        var c = Raw(1, 0.7);
        if (loop > 0)
        {
            // With loop 6 and one repeat, Raw gives about 8.1 s: 6 + min(3, 2) + 0.1. The 2.1 s
            // beyond the loop become the cross-fade x, which may take up half the loop at most.
            int n = (int)(loop * Clip.Rate), x = Math.Min(n / 2, c.Length - n);
            var o = new Clip(n);
            for (int i = 0; i < n; i++)
            {
                // At i = 0 the result is just sample n, the one that follows the loop's last
                // sample, so the join has no jump. The squares of the two weights add up to 1,
                // which holds the power steady for noise-like sound.
                double a = i < x ? Math.Sqrt(i / (double)x) : 1, b = i < x ? Math.Sqrt(1 - i / (double)x)
                    : 0; // the end runs over into the start
                o.L[i] = (float)(c.L[i] * a + (i < x ? c.L[n + i] * b : 0));
                o.R[i] = (float)(c.R[i] * a + (i < x ? c.R[n + i] * b : 0));
            }

            c = o;
        }
        else
        {
            // The clip has to grow before the reverb is mixed in, since that rings on after the
            // last layer.
            var longer = new Clip(c.Length + (int)((room > 0 ? roomTime * 1.1 : 0.05) * Clip.Rate));
            longer.Add(c, 0, 1, 1, false);
            c = longer;
        }

        if (room > 0)
        {
            // The reverb is fed from a copy scaled by room, so room sets the strength of the echo
            // and leaves the dry sound as it was.
            var send = new Clip(c.Length);
            send.Add(c, 0, room, room, false);
            Reverb.Apply(send, c, loop > 0, roomTime, 0.5, 0.7, 8);
        }

        // Each call of the delegate builds fresh filters, so that separate runs share no filter
        // state.
        Dsp.Run(c, loop > 0, () => { var h = new Biquad().High(low); var l = new Biquad().Low(high); return x => l.Run(h.Run(x)); });
        Master.Saturate(c, drive);
        Master.Finish(c, level, -1.5, loop > 0, loop <= 0);
        // A loop must keep its exact n samples; trimming would break the join.
        return loop > 0 ? c : c.Trim(-66, 0.03);
    }

    /// <summary>The layers alone; the drum kit asks for a new take on every stroke.</summary>
    public Clip Raw(int take, double velocity)
    {
        // Name and take alone make the seed, so the same take comes out the same again, and a
        // renamed effect gets other random details.
        var rng = new Rng(Rng.Hash(Name) + (ulong)take * 977);
        // Max throws on an empty list, hence the fixed 0.1 s. Otherwise the layer that reaches
        // furthest counts: noise at 0.5 with len 1 needs 0.5 + 1.15 = 1.65 s.
        double once = layers.Count == 0 ? 0.1 : layers.Max(l => l.Num("at", 0) + Length(l));
        if (loop > 0)
            once = loop + Math.Min(3, loop / 3);
        var c = new Clip((int)((once + (times - 1) * every * (1 + vary) + 0.1) * Clip.Rate));
        for (int k = 0; k < times; k++)
        {
            // Even repeats go to one side and odd ones to the other, as footsteps do. A single
            // pass draws no random number here, so it sits exactly at the written pan.
            var (gl, gr) = Dsp.Pan(pace * (k % 2 == 0 ? -1 : 1) + (times > 1 ? 0.05 * rng.Bi() : 0));
            // The shift grows with k. With every 0.5 and vary 0.06, repeat 2 starts at 1 s plus
            // 0.024 s times the random number; the first starts at 0.
            double t = k == 0 ? 0 : k * every * (1 + vary * 0.4 * rng.Bi()), g = times > 1 ? 1 - 0.3 * rng.Next() : 1;
            foreach (var l in layers)
            {
                var (a, b) = Dsp.Pan(l.Num("pan", 0));
                // A velocity of 0.7 gives the factor 1, so Render hears the gains as written. Half
                // of that, 0.35, gives 0.5^1.3, about 0.41.
                double lg = Dsp.Db(l.Num("gain", 0)) * g * Math.Pow(velocity / 0.7, l.Num("touch", 1.3));
                c.Add(Layer(l, ref rng, velocity, loop > 0 ? once : 0), (int)((t + l.Num("at", 0)) * Clip.Rate), gl * a * lg, gr * b * lg,
                    false);
            }
        }

        return c;
    }

    /// <summary>
    /// Has to agree with the clip length that Layer uses, 1.15 times len. A note gets the head's
    /// tail instead, because its instrument decides how long it rings.
    /// </summary>
    private double Length(Patch l) => l.Words[0] switch { "note" => l.Num("len", 0.3) + tail, _ => l.Num("len", 0.3) * 1.15 };

    /// <summary>
    /// The stroke's velocity colours only the modes in here; the other kinds feel it through the
    /// gain in Raw.
    /// </summary>
    private Clip Layer(Patch l, ref Rng rng, double vel, double loopLen)
    {
        // In a loop, a layer without its own len fills the loop and its overrun; one with a len
        // keeps it.
        double rate = Clip.Rate, len = loopLen > 0 && !l.Has("len") ? loopLen : l.Num("len", 0.3);
        var c = new Clip((int)(len * 1.15 * rate) + 16);
        int n = (int)(len * rate);
        double att = l.Num("attack", 0.002);
        string shape = l.Str("shape", "hit");
        // The only draw from the shared generator. What a layer draws from rl therefore can't
        // shift the layers after it.
        var rl = new Rng((ulong)(rng.Next() * 1e15));
        // "hit" falls to a thousandth (-60 dB) at len. "swell" is 0 at both ends and 1 in the
        // middle. "crunch" adds a second, softer bump around 42% of len and eases out over the
        // last 30%.
        double Env(double t) => shape switch
        {
            "flat" => 1,
            "swell" => Math.Pow(Math.Sin(Math.PI * Math.Clamp(t / len, 0, 1)), 2),
            "crunch" => Math.Min(1, t / att) * (Math.Exp(-5 * t / len)
                + 0.55 * Math.Exp(-Math.Pow((t / len - 0.42) / 0.13, 2))) * Dsp.Smooth((len - t) / (0.3 * len)),
            "hit" => Math.Min(1, t / att) * Math.Pow(10, -3 * t / len),
            _ => throw l.Error($"unknown shape '{shape}'")
        };

        switch (l.Words[0])
        {
            case "note":
                {
                    var name = l.Str("on", "");
                    if (!instruments.TryGetValue(name, out var ins))
                        throw l.Error($"no instrument '{name}'");
                    return ins.Render(new Note(0, len, Score.Pitch(l.Str("p", "c5"), l), l.Num("vel", 0.6), (int)(rl.Next() * 9999)));
                }

            case "noise":
                {
                    var (lo1, lo2) = l.Move("lo", 200);
                    var (hi1, hi2) = l.Move("hi", 6000);
                    double q = l.Num("q", 0.7), wide = l.Num("wide", 0.6);
                    double fl = l.Num("flutter", 0), fh = l.Num("flutterhz", 2), drift = l.Num("drift", 0), pink = l.Num("pink", 0);
                    // The elements are used without being created, which works only while Biquad
                    // is a value type.
                    var h = new Biquad[2];
                    var w = new Biquad[2];
                    double m = 0, m2 = 0, mm = 0;
                    var pk = new double[2];
                    // Smoothing factor for a state that moves once in 64 samples; the 64 must
                    // match the mask in the loop.
                    double k = 1 - Math.Exp(-2 * Math.PI * fh * 64 / rate);
                    double amp = 1;
                    for (int i = 0; i < c.Length; i++)
                    {
                        double t = i / rate;
                        if ((i & 63) == 0)
                        {
                            m += (rl.Bi() - m) * k;
                            m2 += (m - m2) * k;
                            // Smoothing weakens random movement by about the root of k, so
                            // dividing by it keeps slow flutter as strong as fast flutter.
                            mm += (m2 / Math.Sqrt(k) * 2.6 - mm) * 0.2;
                            double x = Math.Clamp(t / len, 0, 1), d = Math.Pow(2, drift * mm);
                            // Glides by ratio, not by difference: from 200 to 800 it is at 400
                            // halfway. The start frequency must not be 0.
                            double lo = lo1 * Math.Pow(lo2 / lo1, x) * d, hi = hi1 * Math.Pow(hi2 / hi1, x) * d;
                            for (int s = 0; s < 2; s++)
                            {
                                h[s].High(lo, q);
                                w[s].Low(hi, q);
                            }

                            // With flutter 0.5 a gust of 1 doubles the loudness, and the clamp
                            // stops it at 2^1.6, about three times.
                            amp = Env(t) * Math.Pow(2, fl * 2 * Math.Clamp(mm, -1.6, 1.6));
                            if (t > len && loopLen <= 0)
                                amp = 0;
                        }

                        // wide 0 makes both sides equal, wide 1 makes them independent.
                        double a = rl.Bi(), b = rl.Bi() * wide + a * (1 - wide);
                        if (pink > 0)
                        {
                            pk[0] += (a - pk[0]) * 0.08;
                            pk[1] += (b - pk[1]) * 0.08;
                            a = a * (1 - pink) + pk[0] * 3 * pink;
                            b = b * (1 - pink) + pk[1] * 3 * pink;
                        }

                        c.L[i] = (float)(w[0].Run(h[0].Run(a)) * amp * 0.5);
                        c.R[i] = (float)(w[1].Run(h[1].Run(b)) * amp * 0.5);
                    }

                    int e = Math.Min(c.Length, 200);
                    // The very last sample is multiplied by 0, so even a flat layer ends without a
                    // click.
                    for (int i = 0; i < e; i++)
                    {
                        c.L[^(i + 1)] *= i / (float)e;
                        c.R[^(i + 1)] *= i / (float)e;
                    }

                    return c;
                }

            case "modes":
                {
                    // One random factor tunes all modes together, which keeps their intervals.
                    double soft = l.Num("soft", 0.5), scale = l.Num("tune", 1) * (1 + l.Num("stray", 0.015) * rl.Bi()),
                        wide = l.Num("wide", 0.3), bt = l.Num("beat", 0);
                    foreach (var m in l.Table("f", "200:1:.2"))
                    {
                        // At vel 0.7 the base is 1 and the modes sound as written. At 0.2 it is
                        // 0.5: with soft 0.5, a 300 Hz mode keeps 0.71 and a 2100 Hz mode 0.35, so
                        // weak strokes are duller.
                        double f = m[0] * scale, a = 0.35 * m[1] * Math.Pow(0.3 + vel, soft * Math.Log2(1 + f / 300)) * (1
                            + 0.15 * rl.Bi());
                        var (gl, gr) = Dsp.Pan(wide * rl.Bi());
                        double t = m.Length > 2 ? m[2] : 0.2;
                        Dsp.Partial(c.L, c.R, 0, c.Length, f, 0, a * gl * (bt > 0 ? .8 : 1), a * gr * (bt > 0 ? .8 : 1), t);
                        if (bt > 0)
                            Dsp.Partial(c.L, c.R, 0, c.Length, f + bt * (0.5 + rl.Next()), 0, a * gl * .2, a * gr * .2, t * 0.9);
                    }

                    int s = (int)(att * rate);
                    for (int i = 0; i < s && i < c.Length; i++)
                    {
                        float g = (float)(0.5 - 0.5 * Math.Cos(Math.PI * i / s));
                        c.L[i] *= g;
                        c.R[i] *= g;
                    }

                    return c;
                }

            case "tone":
                {
                    var (f1, f2) = l.Move("f", 440);
                    double bend = l.Num("bend", 1), ph = 0, second = l.Num("second", 0), third = l.Num("third", 0);
                    for (int i = 0; i < n; i++)
                    {
                        // Moves fast at first: with bend 1, x is already 0.875 at half time. i
                        // stays below n, so the base of Pow never turns negative.
                        double t = i / rate, x = 1 - Math.Pow(1 - t / len, bend * 3);
                        // The phase is summed step by step, so a changing frequency causes no
                        // jumps.
                        ph += 2 * Math.PI * f1 * Math.Pow(f2 / f1, x) / rate;
                        double y = (Math.Sin(ph) + second * Math.Sin(2 * ph) + third * Math.Sin(3 * ph)) * Env(t) * 0.35 * Math.Min(1,
                            (n - i) / 200.0);
                        c.L[i] = c.R[i] = (float)y;
                    }

                    return c;
                }

            case "grains":
                {
                    double per = l.Num("rate", 100), noisy = l.Num("noisy", 0.5), wide = l.Num("wide", 0.7), up = l.Num("up", 0),
                        loud = l.Num("spread", 3);
                    var (fa, fb) = l.Move("f", 1000);
                    var (ta, tb) = l.Move("t", 0.005);
                    int total = (int)(per * len);
                    for (int g = 0; g < total; g++)
                    {
                        double t = rl.Next() * len, e = Env(t);
                        // Loud moments of the shape keep more grains; a flat shape keeps them all.
                        if (shape != "flat" && rl.Next() > e)
                            continue;
                        double f = rl.LogRange(fa, fb), d = rl.LogRange(ta, tb),
                            a = 0.3 * Math.Pow(rl.Next(), loud) * (shape == "flat" ? 1 : 0.4 + 0.6 * e);
                        var (gl, gr) = Dsp.Pan(wide * rl.Bi());
                        int at = (int)(t * rate), size = Math.Min(c.Length - at, (int)(d * 1.1 * rate) + 8);
                        var bp = new Biquad().Band(f, 1.5);
                        // After d seconds the grain is down to a thousandth.
                        double ph = 0, k = Math.Pow(10, -3 / (d * rate)), env = 1;
                        for (int i = 0; i < size; i++, env *= k)
                        {
                            ph += 2 * Math.PI * f * (1 + up * i / (d * rate)) / rate;
                            double y = (Math.Sin(ph) * (1 - noisy) + bp.Run(rl.Bi()) * 2 * noisy) * env * a * Math.Min(1, i / 12.0);
                            c.L[at + i] += (float)(y * gl);
                            c.R[at + i] += (float)(y * gr);
                        }
                    }

                    return c;
                }

            case "creak": // wood that sticks and slips: uneven small knocks into a few resonances
                {
                    var (f1, f2) = l.Move("f", 180);
                    double wait = 0, hit = 0, rough = l.Num("rough", 0.08), slow = 0;
                    double[] hz = [430, 780, 1260, 1930, 2870], g = [.5, .9, 1, .6, .3];
                    var bp = hz.Select(f => new Biquad().Band(f * (1 + 0.05 * rl.Bi()), 9)).ToArray();
                    for (int i = 0; i < n; i++)
                    {
                        double x = i / (double)n;
                        wait -= 1;
                        if (wait <= 0)
                        {
                            slow += (rl.Bi() - slow) * 0.12;
                            // Samples until the next knock: at 180 Hz that is rate / 180, bent by
                            // the slow drift and by roughness.
                            wait = rate / (f1 * Math.Pow(f2 / f1, x) * (1 + slow * 0.5 + rough * rl.Bi()));
                            hit = 0.5 + 0.5 * rl.Next();
                        }

                        double y = 0;
                        for (int k = 0; k < bp.Length; k++)
                            y += bp[k].Run(hit) * g[k];
                        hit *= 0.86;
                        // x stays below 1, so the sine is not negative and its power is defined.
                        y *= Math.Pow(Math.Sin(Math.PI * x), 0.8) * (0.65 + 1.2 * slow) * 0.8;
                        c.L[i] = (float)y;
                        c.R[i] = (float)(y * 0.92);
                    }

                    return c;
                }

            default:
                throw l.Error($"unknown layer '{l.Words[0]}'");
        }
    }
}

/// <summary>A stroke on one piece of the kit; eight takes so that no two neighbours are alike.</summary>
public sealed class Drum(Effect e) : Instrument
{
    /// <summary>
    /// The mask gives 0 to 7 even for negative seeds; 13 becomes 5. The note's pitch and length
    /// have no effect.
    /// </summary>
    public override Clip Render(Note n) => e.Raw(n.Seed & 7, n.Velocity);
}

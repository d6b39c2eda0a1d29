using System.Runtime.Intrinsics;

namespace Solvira.Studio.Sound.Instruments;

/// <summary>A plucked string that swings in two planes, with the place of the finger and a resonant body: guitar, bass, harp.</summary>
internal sealed class PluckedString(SoundLine line) : Instrument
{
    private readonly double _bright = line.Number("bright", .5), _sustain = line.Number("sustain", 3.5), _damping = line.Number("damp", .35),
        _place = line.Number("place", .18);
    private readonly double _beat = line.Number("beat", .5), _release = line.Number("release", .25), _finger = line.Number("finger", .25),
        _direct = line.Number("direct", .55);
    private readonly double[][] _body = line.Table("body", "98:.8:14,196:.9:18,238:.5:20,392:.45:22,540:.3:20,880:.22:16,1320:.16:14,2450:.1:8");

    public override Clip Play(Note note)
    {
        double hertz = Tones.Hertz(note.Key), period = Clip.Rate / hertz;
        double sustain = _sustain * Math.Pow(110 / hertz, .35) * (.85 + .3 * note.Force);
        int end = (int)(note.Length * Clip.Rate), length = Math.Min((int)(sustain * 1.1 * Clip.Rate), end + (int)(_release * 1.6 * Clip.Rate));
        var clip = new Clip(Math.Max(length, 2000));
        var chance = new Chance((ulong)note.Seed + 77);

        double width = Math.Clamp(Clip.Rate / (900 + 5200 * _bright * (.35 + note.Force)), 3, period * .45);
        double[] pluck = FromPlace(Finger(period, width, note.Force, chance), Math.Clamp(_place + .02 * chance.Either(), .05, .5) * period);
        Swing(clip.Left, pluck, hertz * Math.Pow(2, -_beat / 2400), sustain, 1, end);
        Swing(clip.Right, pluck, hertz * Math.Pow(2, _beat / 2400), sustain * .6, .75, end);
        double force = 1.5 * Math.Pow(note.Force, 1.3) * Math.Pow(width / 10, -.5) * Math.Pow(period / 200, .25);
        CrossBridge(clip, hertz, force, .08 + .24 * _bright * note.Force);
        SoftenEnds(clip, .0004);
        return clip;
    }

    public override void Resound(Clip track) => track.Process(() =>
    {
        var modes = _body.Select((mode, i) => (Filter: new Filter.Pair(Mode(mode, i, 1), Mode(mode, i, -1)), Gain: 2.2 * Vector128.Create(Gain(mode, i, 1), Gain(mode, i, -1)))).ToArray();
        var rumble = new Filter.Pair(new Filter().High(45));
        return x =>
        {
            Vector128<double> sound = x * _direct;
            foreach (var (filter, gain) in modes)
                sound += filter.Run(x) * gain;
            return rumble.Run(sound);
        };

        // Both ears hear the body a little differently.
        static Filter Mode(double[] mode, int number, int side) => new Filter().Band(mode[0] * (1 + side * .012 * (number % 3)), mode[2]);

        static double Gain(double[] mode, int number, int side) => mode[1] * (1 + side * (mode[0] < 150 ? 0 : number % 2 == 0 ? .4 : -.4));
    });

    /// <summary>What the finger gives the string: a soft push whose width follows the force, and a little noise of skin.</summary>
    private double[] Finger(double period, double width, double force, Chance chance)
    {
        var push = new double[(int)period + 64];
        for (int i = 0; i < push.Length && i < 2 * width; i++)
            push[i] = .5 - .5 * Math.Cos(Math.PI * i / width);
        double skin = 0, softness = 1 - Math.Exp(-2 * Math.PI * (800 + 4500 * _bright * (.3 + force)) / Clip.Rate);
        for (int i = 0; i < push.Length; i++)
        {
            skin += (chance.Either() - skin) * softness;
            push[i] += skin * _finger * Math.Exp(-3.0 * i / push.Length);
        }

        double middle = push.Average();
        return [.. push.Select(value => value - middle)];
    }

    /// <summary>Plucked nearer to an end, a string misses the tones that rest there: the push comes back from that end, turned over.</summary>
    private static double[] FromPlace(double[] push, double place)
    {
        int whole = (int)place;
        double rest = place - whole;
        var both = new double[push.Length + whole + 2];
        for (int i = 0; i < push.Length; i++)
        {
            both[i] += push[i];
            both[i + whole] -= push[i] * (1 - rest) * .92;
            both[i + whole + 1] -= push[i] * rest * .92;
        }

        return both;
    }

    /// <summary>A push that runs along the string again and again, each time a little duller and weaker.</summary>
    private void Swing(Span<float> sound, double[] push, double hertz, double sustain, double level, int end)
    {
        double turn = 2 * Math.PI * hertz / Clip.Rate, dull = Math.Clamp(_damping * .5 * Math.Pow(hertz / 220, -.25), .02, .6);
        double dullGain = (1 - dull) / Math.Sqrt(1 - 2 * dull * Math.Cos(turn) + dull * dull),
            dullDelay = Math.Atan2(dull * Math.Sin(turn), 1 - dull * Math.Cos(turn)) / turn;
        double free = Math.Min(Math.Pow(10, -3 / (hertz * sustain)) / dullGain, .99995), touched = Math.Min(free, Math.Pow(10, -3 / (hertz * _release)) / dullGain);
        double delay = Clip.Rate / hertz - dullDelay;
        int whole = (int)delay - 1;

        // The string's length falls between two samples: four neighbours tell the wave there.
        double d = delay - whole;
        double w0 = -(d - 1) * (d - 2) * (d - 3) / 6, w1 = d * (d - 2) * (d - 3) / 2, w2 = -d * (d - 1) * (d - 3) / 2, w3 = d * (d - 1) * (d - 2) / 6;
        var wire = new double[whole + 8];
        double softened = 0, touch = 0, touching = 1 / Math.Max(.012 * Clip.Rate, 1.5 * Clip.Rate / hertz);
        for (int i = 0, at = 0; i < sound.Length; i++)
        {
            int a = Back(at, whole), b = Back(a, 1), c = Back(b, 1), e = Back(c, 1);
            softened = (wire[a] * w0 + wire[b] * w1 + wire[c] * w2 + wire[e] * w3) * (1 - dull) + softened * dull;
            if (i > end) // The finger comes down, it does not cut.
                touch = Math.Min(1, touch + touching);
            double wave = softened * (free + (touched - free) * touch) + (i < push.Length ? push[i] : 0);
            wire[at] = wave;
            sound[i] = (float)(wave * level);
            at = at + 1 == wire.Length ? 0 : at + 1;
        }

        int Back(int place, int by) => place >= by ? place - by : place - by + wire.Length;
    }

    /// <summary>The bridge feels the sum of the passing push, so high tones are weaker the higher they are. Both planes reach both sides.</summary>
    private static void CrossBridge(Clip clip, double hertz, double force, double edge)
    {
        double slow = 1 - Math.Exp(-2 * Math.PI * hertz * .7 / Clip.Rate), up = 0, across = 0;
        Span<float> left = clip.Left, right = clip.Right;
        for (int i = 0; i < left.Length; i++)
        {
            up += (left[i] - up) * slow;
            across += (right[i] - across) * slow;
            double a = up + left[i] * edge * .5, b = across + right[i] * edge * .5;
            left[i] = (float)(force * (a + .62 * b));
            right[i] = (float)(force * (.9 * a + .82 * b));
        }
    }
}

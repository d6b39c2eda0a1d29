/*
 * Plays sustained notes by reading two looped wave tables for each key, a dark and a light one,
 * and blending them. Prepare builds the tables of the coming notes; Play fetches them through
 * Waves, which builds what is still missing. Build sets up both spectra, bands first and steady
 * cores after, and Spectrum turns each into a stereo clip with the shared Fourier object. Finished
 * tables are kept and only read by Play, so notes can share them.
 */
using System.Collections.Concurrent;

namespace Solvira.Studio.Sound.Instruments;

/// <summary>
/// Many players who are almost together: strings, accordion, soft grounds. Every overtone has a steady core and a narrow
/// moving band around it. Two colours, dark and light, breathe into each other.
/// </summary>
internal sealed class Ensemble(SoundLine line) : Instrument
{
    /// <summary>Three seconds that repeat without a seam.</summary>
    private const int Size = 1 << 17;

    /// <summary>Between two neighbours in a spectrum.</summary>
    private const double Hertz = Clip.Rate / (double)Size;

    /// <summary>Overtones above this frequency aren't played.</summary>
    private const double Highest = 11000;

    /// <summary>So many samples share one state of everything that moves slowly.</summary>
    private const int Step = 64;

    /// <summary>
    /// Shared by all builds, which works because ToWave writes to the spans it is given and just
    /// reads its own tables.
    /// </summary>
    private static readonly Fourier Transform = new(Size);

    /// <summary>Some thousand of them are as good as any number.</summary>
    private static readonly Vector2[] Phases = [.. Enumerable.Range(0, 4096).Select(i => Phase(i * 2 * Math.PI / 4096))];

    private readonly double _attack = line.Number("attack", .9), _release = line.Number("release", 1.6), _band = line.Number("band", 28),
        _steady = line.Number("steady", .85);
    private readonly double _slope = line.Number("slope", 1.35), _dark = line.Number("cut", 1400), _air = line.Number("air", 0);
    private readonly double _breathing = line.Number("breathe", .13), _tremolo = line.Number("trem", 0), _tremoloHertz = line.Number("tremhz", 5.6);
    private readonly double _vibrato = line.Number("vib", 0);
    private readonly double[][] _vowel = line.Table("vowel", "");
    private readonly ConcurrentDictionary<int, Lazy<(Clip Dark, Clip Light)>> _keys = [];

    /// <summary>
    /// Distinct compares unrounded keys, so 60 and 60.2 both remain, but Waves rounds both to 60
    /// and their tables are built once.
    /// </summary>
    public override void Prepare(IReadOnlyList<Note> notes) => notes.Select(note => note.Key).Distinct().ToArray().SelectAtOnce(Waves);

    public override Clip Play(Note note)
    {
        var (dark, light) = Waves(note.Key);
        var chance = new Chance((ulong)note.Seed + 3);
        // The attack takes at most 70 percent of the note, so a short note still gets through its
        // rise. At least 1 sample keeps the division below from meeting 0.
        int end = (int)(note.Length * Clip.Rate), release = (int)(_release * Clip.Rate),
            attack = Math.Max(1, (int)(Math.Min(_attack, note.Length * .7) * Clip.Rate));
        var clip = new Clip(end + release);
        double place = (int)(chance.Next() * Size), force = .085 * Math.Pow(note.Force, 1.2) * Math.Pow(262 / Tones.Hertz(note.Key), .2);
        double breath = chance.Next(), shaking = chance.Next(), vibrato = chance.Next(), darkBefore = 0, lightBefore = 0, speedBefore = 1;
        Span<float> left = clip.Left, right = clip.Right, darkLeft = dark.Left, darkRight = dark.Right, lightLeft = light.Left, lightRight = light.Right;
        for (int start = 0; start < clip.Length; start += Step)
        {
            double seconds = start / (double)Clip.Rate, level = Tones.Ease(Math.Min(start, end) / (double)attack);
            // The clip ends release samples after end, so start can't pass end when release is 0,
            // and the division holds.
            if (start > end)
                level *= Tones.Ease(1 - (start - end) / (double)release);
            level *= .86 + .14 * Math.Sin(Math.PI * Math.Clamp(seconds / Math.Max(.2, note.Length), 0, 1)); // A long note grows a little and goes.
            level *= 1 - _tremolo * Wave(shaking + seconds * _tremoloHertz * (1 + .03 * Math.Sin(seconds * 1.7 + shaking * 9)));
            // At force 1 the light share swings between 0.12 and 0.75; the dark one gets the rest.
            double colour = .12 + .45 * Wave(breath + seconds * _breathing) * (.4 + note.Force);
            double darkNow = level * force * (1 - colour), lightNow = level * force * colour;
            // Counts turns, not seconds, so that the wandering rate bends the vibrato without a
            // jump.
            vibrato += 5.1 * (1 + .08 * Math.Sin(seconds * .9 + shaking * 6)) * Step / Clip.Rate;
            double speed = _vibrato <= 0 ? 1 : Math.Pow(2, _vibrato * Tones.Ease((seconds - .3) / .7) * Math.Sin(2 * Math.PI * vibrato) / 1200);
            for (int i = 0; i < Step && start + i < clip.Length; i++)
            {
                // Gains move in a straight line from the last step's values, beginning at 0, so no
                // edge is heard every 64 samples.
                double share = i / (double)Step, darkGain = double.Lerp(darkBefore, darkNow, share), lightGain = double.Lerp(lightBefore, lightNow, share);
                left[start + i] = (float)(At(darkLeft, place) * darkGain + At(lightLeft, place) * lightGain);
                right[start + i] = (float)(At(darkRight, place) * darkGain + At(lightRight, place) * lightGain);
                place += double.Lerp(speedBefore, speed, share);
            }

            (speedBefore, darkBefore, lightBefore) = (speed, darkNow, lightNow);
        }

        return clip;

        static double Wave(double turns) => .5 + .5 * Math.Sin(2 * Math.PI * turns);
    }

    private static float At(Span<float> wave, double place)
    {
        // The mask wraps place because Size is a power of two, so place can grow on past the end
        // of the table. It mustn't be negative.
        int whole = (int)place;
        float here = wave[whole & (Size - 1)], next = wave[(whole + 1) & (Size - 1)];
        return here + (next - here) * (float)(place - whole);
    }

    /// <summary>
    /// Racing threads may each make a Lazy, but one is stored and it runs Build once.
    /// </summary>
    private (Clip Dark, Clip Light) Waves(double key) => _keys.GetOrAdd((int)Math.Round(key), number => new(() => Build(number))).Value;

    /// <summary>Both colours of a key share their phases, so that mixing them only changes the colour.</summary>
    private (Clip Dark, Clip Light) Build(int key)
    {
        Spectrum dark = new(), light = new();
        double ground = Tones.Hertz(key), lightness = _dark * 2.2;
        float[] darkBand = Bands(ground, _dark), lightBand = Bands(ground, lightness);
        Chance left = new((ulong)key * 100 + 1), right = new((ulong)key * 100 + 2), core = new((ulong)key * 100 + 11);
        for (int i = 2; i < Size / 2; i++)
        {
            // Drawn once and given to both colours, also where a band is 0, so the colours stay in
            // phase and don't cancel when mixed. Left and right draw apart, which makes the bands
            // wide.
            Vector2 toLeft = Phases[(int)(left.Next() * Phases.Length)], toRight = Phases[(int)(right.Next() * Phases.Length)];
            dark.Add(i, darkBand[i], toLeft, toRight);
            light.Add(i, lightBand[i], toLeft, toRight);
        }

        // The squares of the bell curve in Bands add up to about 1.2533 * width / Hertz. With this
        // factor the core holds the share _steady of an overtone's energy and the band the rest.
        double steady = Math.Sqrt(_steady * 1.2533 / Hertz);
        for (int number = 1; number * ground < Highest; number++)
        {
            // Rounding to a whole line gives a whole number of waves in the table, so its end
            // meets its beginning.
            int tone = (int)Math.Round(number * ground / Hertz);
            double phase = core.Next() * 2 * Math.PI, sway = .35 * Math.Sin(tone);
            dark.Add(tone, steady * Overtone(number, ground, _dark), Phase(phase + sway), Phase(phase - sway));
            light.Add(tone, steady * Overtone(number, ground, lightness), Phase(phase + sway), Phase(phase - sway));
        }

        return (dark.ToClip(), light.ToClip());
    }

    private static Vector2 Phase(double angle) => new((float)Math.Cos(angle), (float)Math.Sin(angle));

    private double Overtone(int number, double ground, double softness)
    {
        double tone = number * ground, gain = Math.Pow(number, -_slope) / Math.Sqrt(1 + Math.Pow(tone / softness, 4));
        foreach (double[] resonance in _vowel)
            gain *= 1 + resonance[1] * Math.Exp(-Math.Pow((tone - resonance[0]) / resonance[2], 2));
        return gain;
    }

    /// <summary>What moves around each overtone, and the air between them.</summary>
    private float[] Bands(double ground, double softness)
    {
        var bands = new float[Size / 2];
        for (int i = 2; _air > 0 && i < bands.Length; i++)
        {
            double hertz = i * Hertz, high = hertz / (softness * 2.5);
            bands[i] = (float)(_air * .002 / (1 + high * high) * Tones.Ease(hertz / 400));
        }

        for (int number = 1; number * ground < Highest; number++)
        {
            double width = Math.Max(Hertz * 2, (Math.Pow(2, _band / 1200) - 1) * ground * Math.Pow(number, .85));
            // Dividing by width makes a wider band lower, so its energy stays the same. Four
            // widths out the curve is down to e to the power of -16, so nothing audible is cut
            // off.
            double middle = number * ground / Hertz, reach = width * 4 / Hertz + 2, gain = Overtone(number, ground, softness) * Math.Sqrt((1 - _steady) / width);
            for (int i = Math.Max(2, (int)(middle - reach)); i <= middle + reach && i < bands.Length; i++)
            {
                double away = (i - middle) * Hertz / width;
                bands[i] += (float)(gain * Math.Exp(-away * away));
            }
        }

        return bands;
    }

    /// <summary>Both sides become waves at a time: the left one as the real part, the right one as the imaginary.</summary>
    private sealed class Spectrum
    {
        private readonly Clip _waves = new(Size);

        /// <summary>
        /// Stores left + i * right at the tone and the sum of their conjugates, conj(left) + i *
        /// conj(right), at its mirror place, so each side comes out as a real wave. With left (1,
        /// 0) and right (0, 1) the tone gets 0 and the mirror 2. A tone has to lie between 0 and
        /// Size / 2, both excluded.
        /// </summary>
        public void Add(int tone, double gain, Vector2 toLeft, Vector2 toRight)
        {
            Vector2 left = toLeft * (float)gain, right = toRight * (float)gain;
            Span<float> real = _waves.Left, imaginary = _waves.Right;
            real[tone] += left.X - right.Y;
            imaginary[tone] += left.Y + right.X;
            real[^tone] += left.X + right.Y;
            imaginary[^tone] += right.X - left.Y;
        }

        public Clip ToClip()
        {
            // Overwrites the spectrum with the waves, so this can be called once, after the last
            // Add.
            Transform.ToWave(_waves.Left, _waves.Right);
            double loudness = 0;
            foreach (float value in _waves.Left)
                loudness += value * value;
            // One factor, taken from the left side, brings its root mean square to 1. It also
            // makes up for the scaling that ToWave leaves out, and gives dark and light the same
            // loudness on the left.
            _waves.Scale(1 / Math.Sqrt(loudness / Size));
            return _waves;
        }
    }
}

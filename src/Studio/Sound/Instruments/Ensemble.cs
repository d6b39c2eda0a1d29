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

    /// <summary>So many samples share one state of everything that moves slowly.</summary>
    private const int Step = 64;

    private readonly double _attack = line.Number("attack", .9), _release = line.Number("release", 1.6), _band = line.Number("band", 28),
        _steady = line.Number("steady", .85);
    private readonly double _slope = line.Number("slope", 1.35), _dark = line.Number("cut", 1400), _air = line.Number("air", 0);
    private readonly double _breathing = line.Number("breathe", .13), _tremolo = line.Number("trem", 0), _tremoloHertz = line.Number("tremhz", 5.6);
    private readonly double _vibrato = line.Number("vib", 0);
    private readonly double[][] _vowel = line.Table("vowel", "");
    private readonly ConcurrentDictionary<int, Lazy<(Clip Dark, Clip Light)>> _keys = [];

    public override Clip Play(Note note)
    {
        var (dark, light) = _keys.GetOrAdd((int)Math.Round(note.Key), key => new(() => Build(key))).Value;
        var chance = new Chance((ulong)note.Seed + 3);
        int end = (int)(note.Length * Clip.Rate), release = (int)(_release * Clip.Rate),
            attack = Math.Max(1, (int)(Math.Min(_attack, note.Length * .7) * Clip.Rate));
        var clip = new Clip(end + release);
        double place = (int)(chance.Next() * Size), force = .085 * Math.Pow(note.Force, 1.2) * Math.Pow(262 / Tones.Hertz(note.Key), .2);
        double breath = chance.Next(), shaking = chance.Next(), vibrato = chance.Next(), darkBefore = 0, lightBefore = 0, speedBefore = 1;
        Span<float> left = clip.Left, right = clip.Right, darkLeft = dark.Left, darkRight = dark.Right, lightLeft = light.Left, lightRight = light.Right;
        for (int start = 0; start < clip.Length; start += Step)
        {
            double seconds = start / (double)Clip.Rate, level = Tones.Ease(Math.Min(start, end) / (double)attack);
            if (start > end)
                level *= Tones.Ease(1 - (start - end) / (double)release);
            level *= .86 + .14 * Math.Sin(Math.PI * Math.Clamp(seconds / Math.Max(.2, note.Length), 0, 1)); // A long note grows a little and goes.
            level *= 1 - _tremolo * Wave(shaking + seconds * _tremoloHertz * (1 + .03 * Math.Sin(seconds * 1.7 + shaking * 9)));
            double colour = .12 + .45 * Wave(breath + seconds * _breathing) * (.4 + note.Force);
            double darkNow = level * force * (1 - colour), lightNow = level * force * colour;
            vibrato += 5.1 * (1 + .08 * Math.Sin(seconds * .9 + shaking * 6)) * Step / Clip.Rate;
            double speed = _vibrato <= 0 ? 1 : Math.Pow(2, _vibrato * Tones.Ease((seconds - .3) / .7) * Math.Sin(2 * Math.PI * vibrato) / 1200);
            for (int i = 0; i < Step && start + i < clip.Length; i++)
            {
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
        int whole = (int)place;
        float here = wave[whole & (Size - 1)], next = wave[(whole + 1) & (Size - 1)];
        return here + (next - here) * (float)(place - whole);
    }

    /// <summary>Both colours of a key share their phases, so that mixing them only changes the colour.</summary>
    private (Clip Dark, Clip Light) Build(int key)
    {
        const double hertz = Clip.Rate / (double)Size;
        const int half = Size / 2;
        Colour dark = new(Spectrum(key, _dark, hertz, half)), light = new(Spectrum(key, _dark * 2.2, hertz, half));
        Chance common = new((ulong)key * 100 + 11), left = new((ulong)key * 100 + 1), right = new((ulong)key * 100 + 2);
        for (int i = 0; i < half; i++)
        {
            double phase = common.Next() * 2 * Math.PI;
            if (i < 2)
                continue;
            double sway = .35 * Math.Sin(i), ownLeft = left.Next() * 2 * Math.PI, ownRight = right.Next() * 2 * Math.PI;
            if (dark.IsSilent(i) && light.IsSilent(i))
                continue;
            (double Sine, double Cosine) coreLeft = Math.SinCos(phase + sway), coreRight = Math.SinCos(phase - sway),
                fringeLeft = Math.SinCos(ownLeft), fringeRight = Math.SinCos(ownRight);
            dark.Set(i, coreLeft, coreRight, fringeLeft, fringeRight);
            light.Set(i, coreLeft, coreRight, fringeLeft, fringeRight);
        }

        return (dark.ToClip(), light.ToClip());
    }

    private (double[] Core, double[] Fringe) Spectrum(int key, double softness, double hertz, int half)
    {
        double ground = Tones.Hertz(key);
        var core = new double[half];
        var fringe = new double[half];
        for (int number = 1; number * ground < 11000; number++)
        {
            double tone = number * ground, gain = Math.Pow(number, -_slope) / Math.Sqrt(1 + Math.Pow(tone / softness, 4));
            foreach (double[] resonance in _vowel)
                gain *= 1 + resonance[1] * Math.Exp(-Math.Pow((tone - resonance[0]) / resonance[2], 2));
            double width = Math.Max(hertz * 2, (Math.Pow(2, _band / 1200) - 1) * ground * Math.Pow(number, .85));
            int middle = (int)Math.Round(tone / hertz), reach = (int)(width * 4 / hertz) + 2;
            core[middle] += gain * Math.Sqrt(_steady * 1.2533 / hertz);
            for (int i = Math.Max(2, middle - reach); i <= middle + reach && i < half; i++)
                fringe[i] += gain * Math.Sqrt((1 - _steady) / width) * Math.Exp(-Math.Pow((i * hertz - tone) / width, 2));
        }

        for (int i = 2; _air > 0 && i < half; i++)
            fringe[i] += _air * .002 / (1 + Math.Pow(i * hertz / (softness * 2.5), 2)) * Tones.Ease(i * hertz / 400);
        return (core, fringe);
    }

    /// <summary>The spectrum of a colour. Both sides become waves at a time: the left one as the real part, the right one as the imaginary.</summary>
    private sealed class Colour((double[] Core, double[] Fringe) spectrum)
    {
        private readonly double[] _real = new double[Size], _imaginary = new double[Size];

        public bool IsSilent(int i) => spectrum.Core[i] == 0 && spectrum.Fringe[i] == 0;

        public void Set(int i, (double Sine, double Cosine) coreLeft, (double Sine, double Cosine) coreRight, (double Sine, double Cosine) fringeLeft,
            (double Sine, double Cosine) fringeRight)
        {
            double core = spectrum.Core[i], fringe = spectrum.Fringe[i];
            double leftReal = core * coreLeft.Cosine + fringe * fringeLeft.Cosine, leftImaginary = core * coreLeft.Sine + fringe * fringeLeft.Sine;
            double rightReal = core * coreRight.Cosine + fringe * fringeRight.Cosine, rightImaginary = core * coreRight.Sine + fringe * fringeRight.Sine;
            (_real[i], _imaginary[i]) = (leftReal - rightImaginary, leftImaginary + rightReal);
            (_real[Size - i], _imaginary[Size - i]) = (leftReal + rightImaginary, rightReal - leftImaginary);
        }

        public Clip ToClip()
        {
            Fourier.ToWave(_real, _imaginary);
            double loudness = 0;
            foreach (double value in _real)
                loudness += value * value;
            loudness = Math.Sqrt(loudness / Size);
            var clip = new Clip(Size);
            Span<float> left = clip.Left, right = clip.Right;
            for (int i = 0; i < Size; i++)
                (left[i], right[i]) = ((float)(_real[i] / loudness), (float)(_imaginary[i] / loudness));
            return clip;
        }
    }
}

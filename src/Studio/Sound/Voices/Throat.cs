/*
 * Turns timed syllables into a mono clip, sample by sample. For each block of samples Move sets
 * the slow state (loudness, air, hiss, resonances, pitch), then Sound sends the pulses of Folds
 * through all resonances in a row and adds filtered noise for hisses. That state and the filters'
 * memory carry over from block to block, so the voice glides instead of jumping, and a Throat
 * serves one line. Even comes last, as it measures the finished sound of each syllable. The line
 * must hold at least one syllable and be sorted by start.
 */
namespace Solvira.Studio.Sound.Voices;

/// <summary>
/// Speaks syllables without words: air through the folds of a throat, shaped by eight resonances that glide from vowel to
/// vowel, with soft consonants between them.
/// </summary>
internal sealed class Throat
{
    /// <summary>So many samples share one state of everything that moves slowly.</summary>
    private const int Step = 32;

    /// <summary>
    /// The seconds that one block lasts, which is the time step of Follow and of the vibrato.
    /// </summary>
    private const double Moment = Step / (double)Clip.Rate;

    /// <summary>The first three resonances of a middle-sized adult.</summary>
    private static readonly Dictionary<char, double[]> Vowels = new()
    {
        ['a'] = [740, 1280, 2500],
        ['e'] = [500, 1850, 2520],
        ['i'] = [320, 2200, 2900],
        ['o'] = [480, 900, 2450],
        ['u'] = [350, 850, 2300],
        ['ä'] = [620, 1700, 2480],
        ['å'] = [600, 1060, 2480],
        ['y'] = [340, 1400, 2300],
        ['@'] = [520, 1450, 2450],
        ['m'] = [270, 1150, 2200],
    };

    /// <summary>
    /// Widths belong to the three vowel resonances and then the five upper ones, so it must stay
    /// three entries longer than Upper and RingingUpper.
    /// </summary>
    private static readonly double[] Upper = [3500, 4350, 5400, 6600, 7900], RingingUpper = [3050, 3600, 5200, 6600, 7900], Widths = [80, 100, 150, 260, 340, 600, 600, 600];

    /// <summary>How much the lips move each of them.</summary>
    private static readonly double[] Lips = [.06, .14, .07];

    private readonly Speaker _speaker;
    private readonly Delivery _delivery;
    private readonly Chance _chance;
    private readonly Resonance[] _resonances = [.. Widths.Select(_ => new Resonance())];
    /// <summary>
    /// The first three start at a neutral mouth and are moved by Shape; the constructor fills in
    /// the other five, which then stay put.
    /// </summary>
    private readonly double[] _formants = [500, 1500, 2500, 0, 0, 0, 0, 0];
    private readonly Folds _folds;
    private readonly Filter _hissBand = new(), _hissHigh = new Filter().High(2200);
    private double _hertz, _vibrato, _drift, _loudness, _air, _hiss;

    private Throat(Speaker speaker, Delivery delivery, Chance chance)
    {
        (_speaker, _delivery, _chance) = (speaker, delivery, chance);
        // A longer throat lowers its resonances: without ring, a tract of 1.25 turns 3500 into
        // 2800.
        _folds = new(speaker, delivery, chance);
        for (int i = 0; i < Upper.Length; i++)
            _formants[3 + i] = double.Lerp(Upper[i], RingingUpper[i], speaker.Ring) / speaker.Tract;
        _vibrato = chance.Next();
    }

    public static Clip Speak(IReadOnlyList<Spoken> line, Speaker speaker, Delivery delivery, Chance chance)
    {
        // The extra .75 s lets the voice die away after the last syllable.
        var clip = new Clip((int)((line[^1].End + .75) * Clip.Rate), isMono: true);
        new Throat(speaker, delivery, chance).Speak(line, clip);
        Even(clip, line);
        return clip;
    }

    private void Speak(IReadOnlyList<Spoken> line, Clip clip)
    {
        // Starting at the first tone avoids a sweep up from zero.
        _hertz = _speaker.Hertz * Math.Pow(2, line[0].Pitch / 12);
        int number = 0;
        for (int at = 0; at < clip.Length; at += Step)
        {
            double time = at / (double)Clip.Rate;
            // The index stays on a finished syllable through the pause after it, which Move
            // notices by its negative time left.
            while (number + 1 < line.Count && time >= line[number + 1].Start)
                number++;
            (double loudness, double air, double hiss) = (_loudness, _air, _hiss);
            Move(line[number], number + 1 < line.Count ? line[number + 1] : null, time);
            for (int i = 0; i < Step && at + i < clip.Length; i++)
            {
                // The share reaches 1 at the block's last sample, just where the next block takes
                // over, so loudness doesn't step and click.
                double share = (i + 1) / (double)Step;
                clip.Left[at + i] = (float)Sound(double.Lerp(loudness, _loudness, share), double.Lerp(air, _air, share),
                    double.Lerp(hiss, _hiss, share));
            }
        }
    }

    private double Sound(double loudness, double air, double hiss)
    {
        // One random value per sample serves twice: as breath it passes through the resonances, as
        // hiss it goes around them.
        double noise = _chance.Either(), sound = _folds.Swing(_hertz, loudness, noise * air * .07);
        foreach (Resonance resonance in _resonances)
            sound = resonance.Run(sound);
        return sound * .25 + _hissHigh.Run(_hissBand.Run(noise)) * hiss * .2;
    }

    /// <summary>Moves mouth, breath and pitch toward where the syllable has them at this moment.</summary>
    private void Move(Spoken now, Spoken? next, double time)
    {
        Syllable syllable = now.Syllable;
        // Slow speakers stretch consonants by at most 1.2: a speed of 4 would ask for 1.4. Fast
        // ones shorten them, to half at 11.2.
        double into = time - now.Start, left = now.End - time, consonant = ConsonantLength(syllable.Onset) * Math.Min(1.2, 5.6 / _speaker.Speed);
        // Progress through the vowel alone, 0 during the consonant. The floor of .03 keeps the
        // divisor positive when a syllable is shorter than its consonant.
        double share = Math.Clamp((into - consonant) / Math.Max(.03, now.Length - consonant), 0, 1);
        // Gaps up to .03 s don't silence the voice, so the .012 s that Melody leaves between
        // English words stay joined.
        bool isSilent = left < 0 && (next == null || next.Start - time > .03), isConsonant = into < consonant;

        double loudness = isSilent ? 0 : now.Loudness * (.86 + .14 * Math.Sin(Math.PI * share)) * (left < .06 && syllable.EndsWord ? .75 : 1);
        double air = 9 * _speaker.Breath * _speaker.Breath * _delivery.Breath * (isSilent ? .5 : 1), hiss = 0;
        if (isConsonant && !isSilent)
            Articulate(syllable, into / consonant, ref loudness, ref air, ref hiss);
        Shape(syllable, share, isConsonant);
        // The voice swells quickly but fades into silence about three times as slowly, so a phrase
        // doesn't end abruptly.
        _loudness = Follow(_loudness, loudness, isSilent ? .035 : .011);
        _hiss = Follow(_hiss, hiss, .006);
        _air = Follow(_air, air, .015);
        _folds.Brighten(1 - _speaker.Softness * .8 + _delivery.Brightness * .5, _loudness);
        Tune(now, next, share, into, left);
    }

    /// <summary>
    /// Covers about 63 % of the distance in the given seconds, however many samples a block has.
    /// </summary>
    private static double Follow(double value, double target, double seconds) => value + (target - value) * (1 - Math.Exp(-Moment / seconds));

    private static double ConsonantLength(Onset onset) =>
        onset switch { Onset.Nasal => .06, Onset.Glide or Onset.Breath => .05, Onset.Stop => .045, Onset.Hiss => .075, _ => 0 };

    private void Articulate(Syllable syllable, double share, ref double loudness, ref double air, ref double hiss)
    {
        char consonant = syllable.Consonant;
        double hertz = 4600;
        switch (syllable.Onset)
        {
            case Onset.Nasal:
                loudness *= .42;
                break;
            case Onset.Glide:
                loudness *= .6;
                break;
            case Onset.Stop:
                // A stop is nearly mute while the mouth is closed; noise bursts out at .6 of its
                // length, and the voice returns at .65.
                loudness *= share < .65 ? .1 : .5;
                hiss = share < .6 ? 0 : consonant is 't' or 'k' or 'p' ? .25 : .08;
                hertz = consonant is 'k' or 'g' ? 2000 : consonant is 'p' or 'b' ? 1100 : 3400;
                break;
            case Onset.Hiss:
                loudness *= .1;
                hiss = .3 * Math.Sin(Math.PI * share);
                hertz = consonant == 'f' ? 3000 : 4600;
                break;
            case Onset.Breath:
                loudness *= .3;
                air += .7;
                break;
        }

        // The band is set during consonants alone, so it holds still while the hiss fades into the
        // vowel.
        _hissBand.Band(hertz / _speaker.Tract, 1.1);
    }

    /// <summary>The resonances of the mouth: at a consonant where the tongue is, then from one end of the vowel to the other.</summary>
    private void Shape(Syllable syllable, double share, bool isConsonant)
    {
        // The first and last letters of Vowel must be keys of Vowels, or the lookup throws. With a
        // single letter both ends are the same and the mouth rests.
        double[] from = Vowels[syllable.Vowel[0]], to = Vowels[syllable.Vowel[^1]], mouth = isConsonant ? Mouth(syllable) : from;
        for (int i = 0; i < 3; i++)
        {
            // This compares the arrays themselves, not their numbers: for hisses, breaths and bare
            // vowels Mouth returns the vowel's own array, so the mouth already stands there. The
            // move to the second vowel spans .25 to .85 of the share.
            double target = mouth == from ? double.Lerp(from[i], to[i], Tones.Ease((share - .25) / .6)) : mouth[i];
            target *= (1 + Lips[i] * _speaker.Smile) / _speaker.Tract;
            if (i == 0)
                target = Math.Max(target, _hertz * 1.05); // The trick of singers: the first resonance never falls below the tone.
            _formants[i] = Follow(_formants[i], target, .018);
        }

        // Breath widens the first three resonances, which flattens their peaks: .25 in a neutral
        // mood widens 80 to 90.
        double dull = 1 + _speaker.Breath * _delivery.Breath * .5;
        for (int i = 0; i < _resonances.Length; i++)
            _resonances[i].Set(_formants[i], i < 3 ? Widths[i] * dull : Widths[i]);
    }

    private static double[] Mouth(Syllable syllable) => syllable.Onset switch
    {
        Onset.Nasal => Vowels['m'],
        Onset.Glide => [330, syllable.Consonant is 'j' or 'y' ? 2100 : syllable.Consonant is 'w' or 'v' ? 800 : 1250, 2350],
        Onset.Stop => [280, syllable.Consonant is 'b' or 'p' ? 950 : syllable.Consonant is 'g' or 'k' ? 1900 : 1700, 2500],
        _ => Vowels[syllable.Vowel[0]],
    };

    /// <summary>People reach a tone late and lean to the next before it comes.</summary>
    private void Tune(Spoken now, Spoken? next, double share, double into, double left)
    {
        const double lean = .5;
        var (from, to) = now.Syllable.Tone;
        double pitch = now.Pitch + double.Lerp(from, to, Tones.Ease(share)) * _delivery.Range;
        // An arch within each English syllable, highest at about .42 of the vowel. Taking off .5
        // puts its ends as far below the line as its top is above, and stress makes it steeper.
        if (now.Syllable.Script == Script.Latin)
            pitch += .2 * _speaker.Range * _delivery.Range * (Math.Sin(Math.PI * Math.Pow(share, .8)) - .5) * (.45 + .7 * now.Syllable.Stress);
        // From the middle of the vowel the pitch leans toward the next syllable, by up to 35 %: if
        // that lies 4 half steps higher, 1.4 are reached at the end.
        if (next != null && share > lean && left > -.02)
            pitch += (next.Pitch - now.Pitch) * .35 * (share - lean) / (1 - lean);
        // Counted in turns, 4.7 a second. Its effect grows over the first .2 s of a syllable, so
        // short ones hardly waver.
        _vibrato += 4.7 * Moment;
        _drift += (_chance.Either() - _drift) * .01;
        pitch += _speaker.Vibrato * Math.Sin(2 * Math.PI * _vibrato) * Tones.Ease(into / .2) + _drift * 1.6;
        // Twelve half steps double the frequency. Chinese follows faster, as its tones must arrive
        // within one syllable.
        _hertz = Follow(_hertz, _speaker.Hertz * Math.Pow(2, pitch / 12), now.Syllable.Script == Script.Hanzi ? .03 : .045);
    }

    /// <summary>Open vowels ring much louder than closed ones. A good speaker evens this out, and so does this.</summary>
    private static void Even(Clip clip, IReadOnlyList<Spoken> line)
    {
        // Dividing by the intended loudness keeps stress and shouts out of the comparison, so they
        // aren't levelled away.
        double[] power = [.. line.Select(spoken => Power(clip, spoken) / spoken.Loudness)];
        double middle = power.Order().ElementAt(power.Length / 2), gain = 1;
        int number = 0;
        for (int i = 0; i < clip.Length; i++)
        {
            while (number + 1 < line.Count && i / (double)Clip.Rate > line[number + 1].Start - .015)
                number++;
            // The power of .7 corrects part of the difference: a syllable half as strong as the
            // middle one is raised by 1.62, not 2. The gain closes .0016 of the gap per sample,
            // which avoids clicks.
            gain += (Math.Clamp(Math.Pow(middle / power[number], .7), .35, 2.5) - gain) * .0016;
            clip.Left[i] *= (float)gain;
        }
    }

    private static double Power(Clip clip, Spoken spoken)
    {
        // The first 30 % are left out, as the consonant would distort the measure of the vowel.
        int start = (int)((spoken.Start + spoken.Length * .3) * Clip.Rate), end = Math.Min(clip.Length, (int)(spoken.End * Clip.Rate));
        // Starting above zero keeps the result positive even for an empty span, since Even divides
        // by it.
        double energy = 1e-9;
        for (int i = start; i < end; i++)
            energy += clip.Left[i] * (double)clip.Left[i];
        return Math.Sqrt(energy / Math.Max(1, end - start));
    }

    /// <summary>The folds open and close: each time they let a push of air through.</summary>
    private sealed class Folds(Speaker speaker, Delivery delivery, Chance chance)
    {
        /// <summary>Anger presses a voice, sadness lets air through.</summary>
        private readonly double _open = Math.Clamp(speaker.Open - .3 * delivery.Brightness, .4, .88);

        private double _phase, _uneven, _size = 1, _flow, _tone, _edge;

        /// <summary>Loud voices are brighter.</summary>
        public void Brighten(double brightness, double loudness) =>
            _edge = 1 - Math.Exp(-2 * Math.PI * (1500 + 5200 * Math.Max(.1, brightness) * (.6 + loudness * .6)) / Clip.Rate);

        public double Swing(double hertz, double loudness, double breath)
        {
            _phase += hertz * (1 + _uneven) / Clip.Rate;
            if (_phase >= 1)
            {
                // Keeping the remainder holds the pitch exact between samples. Unevenness is drawn
                // once per swing, so each pulse keeps its shape.
                _phase -= 1;
                _uneven = (.004 + .012 * speaker.Rasp) * chance.Stray();
                _size = 1 + (.03 + .22 * speaker.Rasp) * chance.Stray();
            }

            // The flow peaks at 1 when two thirds of the open time are over (4/9 * 1/3 * 6.75) and
            // is 0 while closed. The push is its slope, scaled by the pitch so that high voices
            // don't get stronger pulses.
            double share = _phase / _open, flow = share < 1 ? share * share * (1 - share) * 6.75 : 0, push = (flow - _flow) * Clip.Rate / hertz * .16;
            _flow = flow;
            _tone += (push * _size * loudness - _tone) * _edge;
            return _tone + breath * (.25 + flow) * loudness; // Breath is what makes a voice near: it stays bright.
        }
    }

    private sealed class Resonance
    {
        private double _in, _first, _second, _last, _before;

        public void Set(double hertz, double width)
        {
            // A positive width keeps the radius below 1, so the ringing dies away; a narrower one
            // rings longer.
            double radius = Math.Exp(-Math.PI * width / Clip.Rate);
            _second = -radius * radius;
            _first = 2 * radius * Math.Cos(2 * Math.PI * Math.Min(hertz, 9000) / Clip.Rate);
            // The three factors add up to 1, so a steady input passes unchanged and eight
            // resonances in a row keep the level of the lowest tones.
            _in = 1 - _first - _second;
        }

        public double Run(double x)
        {
            // Set leaves these two past outputs alone, so retuning in each block doesn't cut off
            // the ringing.
            double y = _in * x + _first * _last + _second * _before;
            (_last, _before) = (y, _last);
            return y;
        }
    }
}

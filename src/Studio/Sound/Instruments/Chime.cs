/*
 * Builds a struck sound from pairs of decaying tones, one pair for each mode, with a short burst
 * of filtered noise as the touch. Play adds them all into one clip and then shapes it: first the
 * rise, then the release after the note's end, and last a fade over the final 400 samples. The
 * note's seed drives the random draws for balance and noise.
 */
namespace Solvira.Studio.Sound.Instruments;

/// <summary>Struck metal and wood: a few tones, each written ratio:gain:duration, and the touch itself.</summary>
internal sealed class Chime(SoundLine line) : Instrument
{
    private readonly double[][] _modes = line.Table("modes", "1:1:1,2.76:.22:.4,5.4:.07:.2");
    private readonly double _sustain = line.Number("sustain", 2.5), _touch = line.Number("touch", .2), _touchHertz = line.Number("touchhz", 2500),
        _attack = line.Number("attack", .001);
    private readonly double _release = line.Number("release", 1.2), _bright = line.Number("bright", .6), _beat = line.Number("beat", .4);

    public override Clip Play(Note note)
    {
        double hertz = Tones.Hertz(note.Key), sustain = _sustain * Math.Pow(523 / hertz, .5), force = .3 * Math.Pow(note.Force, 1.35) * Math.Pow(523 / hertz, .15);
        int length = Math.Min((int)(sustain * 1.05 * Clip.Rate), (int)(note.Length * Clip.Rate) + (int)(_release * 1.4 * Clip.Rate));
        var clip = new Clip(Math.Max(length, 3000));
        var chance = new Chance((ulong)note.Seed + 9);
        foreach (double[] mode in _modes)
        {
            // Softer notes lose their higher modes; at ratio 1 the exponent is 0, so force alone
            // sets the gain there.
            double ratio = mode[0], gain = force * mode[1] * Math.Pow(.45 + .55 * note.Force, (ratio - 1) * (1 - _bright) * .5);
            Balance balance = Balance.At(.3 * (chance.Either() * .5 + (ratio == 1 ? 0 : .5 * Math.Sign(Math.Sin(ratio * 50))))) * gain;
            Tones.Add(clip, hertz * ratio, 0, balance * .7, sustain * mode[2]);
            // The second tone lies _beat * ratio Hz higher, so with 0.4 the mode of ratio 1 swells
            // once in 2.5 seconds.
            Tones.Add(clip, hertz * ratio + _beat * ratio, 0, balance * .3, sustain * mode[2] * .8);
        }

        var tap = new Filter().Band(_touchHertz, .8);
        for (int i = 0; i < Math.Min(clip.Length, 1500); i++)
        {
            float knock = (float)(tap.Run(chance.Either()) * force * _touch * Math.Exp(-i / 160.0) * Math.Min(1, i / 30.0));
            clip.Left[i] += knock;
            clip.Right[i] += knock;
        }

        clip.FadeIn((int)(_attack * Clip.Rate));
        Release(clip, note.Length, _release);
        clip.FadeOut(400);
        return clip;
    }
}

/*
 * Builds one piano note as a sum of dying sine tones, with a hammer's short noise and four low
 * knocks on top. Play derives length and force from the note, lets AddStrings and AddHammer add
 * into the same clip, then shapes the sum with fades and the release. Both helpers draw from one
 * Chance in turn, so another order or number of draws changes how a given seed sounds.
 */
namespace Solvira.Studio.Sound.Instruments;

/// <summary>A piano with felt before its strings: tones of slightly stiff, paired strings, a soft hammer and the wood behind it.</summary>
internal sealed class FeltPiano(SoundLine line) : Instrument
{
    /// <summary>Frequency, gain and seconds of the knock on the wood.</summary>
    private static readonly (double Hertz, double Gain, double Fall)[] Wood = [(82, .5, .10), (131, .42, .08), (214, .3, .06), (367, .16, .045)];

    private readonly double _bright = line.Number("bright", .5), _sustain = line.Number("sustain", 9), _hammer = line.Number("hammer", .5),
        _release = line.Number("release", .35);
    private readonly double _beat = line.Number("beat", .35), _attack = line.Number("attack", .003);

    public override Clip Play(Note note)
    {
        double hertz = Tones.Hertz(note.Key), sustain = _sustain * Math.Pow(110 / hertz, .62);
        // The shorter of the string's sustain and the held note plus 1.5 releases. Release falls
        // to a thousandth in one release, so the second limit cuts at about 10^-4.5.
        int length = Math.Min((int)(sustain * Clip.Rate), (int)(note.Length * Clip.Rate) + (int)(_release * 1.5 * Clip.Rate));
        var clip = new Clip(Math.Max(length, 4000));
        var chance = new Chance((ulong)note.Seed + 5);
        double force = .34 * Math.Pow(note.Force, 1.4) * Math.Pow(262 / hertz, .12);
        AddStrings(clip, note, hertz, sustain, force, chance);
        AddHammer(clip, note.Force, _hammer * force, chance);
        clip.FadeIn((int)(_attack * Clip.Rate));
        Release(clip, note.Length, _release);
        clip.FadeOut(400);
        return clip;
    }

    private void AddStrings(Clip clip, Note note, double hertz, double sustain, double force, Chance chance)
    {
        double stiffness = .00012 * Math.Pow(2, (note.Key - 60) / 9), side = Math.Clamp((note.Key - 62) / 40, -1, 1) * .35;
        double softness = (500 + 2600 * _bright * Math.Pow(note.Force, 1.2)) * Math.Pow(hertz / 262, .35);
        for (int number = 1; number <= 28; number++)
        {
            double tone = hertz * number * Math.Sqrt(1 + stiffness * number * number);
            // The sine thins out partials near multiples of 1/.119, about 8.4; dividing by .365
            // brings it to about 1 for the first. The last factor halves a partial whose tone
            // equals softness.
            double gain = force * Math.Abs(Math.Sin(Math.PI * number * .119)) / .365 / Math.Pow(number, 1.35) / (1 + Math.Pow(tone / softness, 2.6));
            if (tone > 9000)
                break;
            // Skips instead of stopping, because a partial near a zero of the sine can be fainter
            // than those after it.
            if (gain < 1e-5)
                continue;
            double fall = sustain / (1 + .28 * Math.Pow(number - 1, 1.15)) * (1 + .15 * chance.Either());
            Balance balance = Balance.At(Math.Clamp(side + .22 * chance.Either(), -.9, .9)) * gain;
            double apart = _beat * (.6 + .8 * chance.Next()) * (.5 + number * .12), phase = chance.Between(-.7, .7) + (chance.Next() < .5 ? 0 : Math.PI);

            // The first sound dies soon, the pair of strings sings on.
            Tones.Add(clip, tone, phase, balance * .6, fall * .4);
            // With the first sound's .6 both sides add up to 1.02, but the unequal shares make the
            // beating differ between left and right.
            Tones.Add(clip, tone + apart, phase, new(balance.Left * .3, balance.Right * .34), fall);
            Tones.Add(clip, tone - apart * .7, phase, new(balance.Left * .12, balance.Right * .08), fall * .9);
        }
    }

    private static void AddHammer(Clip clip, double force, double level, Chance chance)
    {
        foreach (var (hertz, gain, fall) in Wood)
            Tones.Add(clip, hertz * chance.Between(.97, 1.03), 0, Balance.Even * (level * gain * .55), fall);
        Filter felt = new Filter().Band(650 + 900 * force, .7), low = new Filter().Low(2600);
        for (int i = 0; i < Math.Min(clip.Length, (int)(.07 * Clip.Rate)); i++)
        {
            // Rises for 1.5 ms while dying with a 9 ms time constant; about .0004 is left where
            // the loop stops at 70 ms.
            double shape = Math.Exp(-i / (.009 * Clip.Rate)) * Math.Min(1, i / (.0015 * Clip.Rate));
            double knock = low.Run(felt.Run(chance.Either())) * shape * level * .9;
            clip.Left[i] += (float)knock;
            clip.Right[i] += (float)(knock * .9);
        }
    }
}

/*
 * Makes sound from many short events: GrainLayer scatters separate decaying grains over the layer,
 * and CreakLayer sends irregular knocks through a set of band filters. Both read their settings
 * while being constructed, because Layer.Make ends the line right after. Play then fills the clip
 * from Silence and takes its randomness from the given chance, so the order of draws shapes the
 * result.
 */
namespace Solvira.Studio.Sound.Effects;

/// <summary>Many tiny sounds: gravel, drops, clicks.</summary>
internal sealed class GrainLayer(SoundLine line, double length) : Layer(line, length)
{
    private readonly (double From, double To) _hertz = line.Move("f", 1000), _seconds = line.Move("t", .005);
    private readonly double _rate = line.Number("rate", 100), _noise = line.Number("noisy", .5), _width = line.Number("wide", .7), _rise = line.Number("up", 0),
        _variety = line.Number("spread", 3), _steady = line.Number("steady", 0);

    public override Clip Play(double force, Chance chance)
    {
        Clip clip = Silence();
        int count = (int)(_rate * Length);
        for (int grain = 0; grain < count; grain++)
        {
            // steady moves from free scatter to an even beat. With 10 grains in 1 s, steady .75
            // and a draw of .4, grain 3 starts at (3 + .25 * .4) / 10 = .31 s.
            double start = Length * (_steady > 0 ? (grain + (1 - _steady) * chance.Next()) / count : chance.Next()), shape = Shape(start);
            // Thins the grains where the shape is quiet. Steady grains are all kept, as gaps would
            // break the beat.
            if (!IsEven && _steady == 0 && chance.Next() > shape)
                continue;
            double hertz = chance.Among(_hertz.From, _hertz.To), seconds = chance.Among(_seconds.From, _seconds.To);
            // The power makes most grains quiet and a few loud: with spread 3, a draw of .5 gives
            // .125.
            double gain = .3 * Math.Pow(chance.Next(), _variety) * (IsEven ? 1 : .4 + .6 * shape);
            Add(clip, (int)(start * Clip.Rate), hertz, seconds, Balance.At(_width * chance.Either()) * gain, chance);
        }

        return clip;
    }

    private void Add(Clip clip, int at, double hertz, double seconds, Balance gain, Chance chance)
    {
        var band = new Filter().Band(hertz, 1.5);
        double turn = 0, level = 1, samples = seconds * Clip.Rate, fall = Math.Pow(10, -3 / samples);
        // Runs a tenth past the -60 dB point, to about -66 dB, but never beyond the end of the
        // clip.
        for (int i = 0; i < Math.Min(clip.Length - at, (int)(1.1 * samples) + 8); i++, level *= fall)
        {
            turn += 2 * Math.PI * hertz * (1 + _rise * i / samples) / Clip.Rate;
            // The ramp over the first 12 samples prevents a click.
            double sound = double.Lerp(Math.Sin(turn), band.Run(chance.Either()) * 2, _noise) * level * Math.Min(1, i / 12.0);
            clip.Left[at + i] += (float)(sound * gain.Left);
            clip.Right[at + i] += (float)(sound * gain.Right);
        }
    }
}

/// <summary>Wood that sticks and slips, or a rough throat: uneven small knocks on a hollow body.</summary>
internal sealed class CreakLayer(SoundLine line, double length) : Layer(line, length)
{
    private readonly (double From, double To) _knocks = line.Move("f", 180);
    private readonly double _rough = line.Number("rough", .08);
    /// <summary>
    /// Each entry needs both frequency and loudness, as Play reads the two.
    /// </summary>
    private readonly double[][] _body = line.Table("body", "430:.5,780:.9,1260:1,1930:.6,2870:.3");

    public override Clip Play(double force, Chance chance)
    {
        Clip clip = Silence();
        int length = (int)(Length * Clip.Rate);
        Filter[] body = [.. _body.Select(mode => new Filter().Band(mode[0] * (1 + .05 * chance.Either()), 9))];
        double wait = 0, knock = 0, strain = 0;
        for (int i = 0; i < length; i++)
        {
            double share = i / (double)length;
            if (--wait <= 0)
            {
                // Moves 12% towards a new random value at each knock. It bends both the pace and
                // the loudness, so the two change together.
                strain += (chance.Either() - strain) * .12;
                wait = Clip.Rate / (_knocks.From * Math.Pow(_knocks.To / _knocks.From, share) * (1 + strain * .5 + _rough * chance.Either()));
                knock = .5 + .5 * chance.Next();
            }

            double sound = 0;
            for (int mode = 0; mode < body.Length; mode++)
                sound += body[mode].Run(knock) * _body[mode][1];
            // A knock is a short pulse, not a single sample: after 5 samples .47 of it is left.
            knock *= .86;
            sound *= Math.Pow(Math.Sin(Math.PI * share), .8) * (.65 + 1.2 * strain) * .8;
            clip.Left[i] = (float)sound;
            clip.Right[i] = (float)(sound * .92);
        }

        return clip;
    }
}

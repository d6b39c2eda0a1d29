/*
 * Defines what the layers of an effect share and holds the note, struck and tone layers. Make
 * picks the class by the line's first word; the constructors read the options, and only then is
 * the line ended. Effect.Play asks End for the space to reserve, then calls Play and places the
 * clip by Start, Balance and GainOf. A class whose sound outlasts 1.15 times its length must
 * override End as well.
 */
using Solvira.Studio.Sound.Instruments;

namespace Solvira.Studio.Sound.Effects;

/// <summary>One layer of an effect: when it begins, how long and how loud it is, and how its loudness moves.</summary>
internal abstract class Layer
{
    private readonly string _shape;
    private readonly double _gain, _touch;

    protected Layer(SoundLine line, double length)
    {
        Start = line.Number("at", 0);
        // The line's own len wins over the effect's length.
        Length = line.Number("len", length);
        Attack = line.Number("attack", .002);
        Balance = Balance.At(line.Number("pan", 0));
        _gain = Decibels.ToGain(line.Number("gain", 0));
        _touch = line.Number("touch", 1.3);
        _shape = line.Word("shape", "hit");
        // Refusing unknown names here lets Shape treat whatever is left as "hit".
        if (_shape is not ("hit" or "flat" or "swell" or "crunch"))
            throw line.Error($"\"{_shape}\" is no shape.");
    }

    public double Start { get; }

    /// <summary>The second at which it has died away.</summary>
    public virtual double End => Start + Length * 1.15;

    public Balance Balance { get; }

    protected double Length { get; }

    protected double Attack { get; }

    protected bool IsEven => _shape == "flat";

    /// <param name="length">Of layers that name no length of their own.</param>
    public static Layer Make(SoundLine line, IReadOnlyDictionary<string, Instrument> instruments, double length)
    {
        Layer layer = line.Words[0] switch
        {
            "note" => new NoteLayer(line, instruments, length),
            "noise" => new NoiseLayer(line, length),
            "modes" => new StruckLayer(line, length),
            "tone" => new ToneLayer(line, length),
            "grains" => new GrainLayer(line, length),
            "creak" => new CreakLayer(line, length),
            _ => throw line.Error($"\"{line.Words[0]}\" is no layer."),
        };
        // Has to follow the constructor, which reads the options.
        line.End();
        return layer;
    }

    /// <summary>A harder stroke is louder.</summary>
    public double GainOf(double force) => _gain * Math.Pow(force / .7, _touch);

    public abstract Clip Play(double force, Chance chance);

    /// <summary>
    /// The surplus of 15% and 16 samples stays silent unless the layer writes past its length.
    /// </summary>
    protected Clip Silence() => new((int)(Length * 1.15 * Clip.Rate) + 16);

    /// <summary>The loudness at a second of the layer.</summary>
    protected double Shape(double seconds) => _shape switch
    {
        "flat" => 1,
        "swell" => Math.Pow(Math.Sin(Math.PI * Math.Clamp(seconds / Length, 0, 1)), 2),
        "crunch" => Math.Min(1, seconds / Attack) * (Math.Exp(-5 * seconds / Length) + .55 * Math.Exp(-Math.Pow((seconds / Length - .42) / .13, 2)))
            * Tones.Ease((Length - seconds) / (.3 * Length)),
        _ => Math.Min(1, seconds / Attack) * Math.Pow(10, -3 * seconds / Length),
    };
}

/// <summary>A note of an instrument.</summary>
internal sealed class NoteLayer(SoundLine line, IReadOnlyDictionary<string, Instrument> instruments, double length) : Layer(line, length)
{
    /// <summary>
    /// A missing name yields null and so becomes an error on this line at load time, not at the
    /// first Play.
    /// </summary>
    private readonly Instrument _instrument = instruments.GetValueOrDefault(line.Word("on", "")) ?? throw line.Error("There is no such instrument.");
    private readonly int _key = Scores.Keys.Read(line.Word("p", "c5"), line);
    private readonly double _force = line.Number("vel", .6);

    /// <summary>
    /// Leaves 1.2 s for the note to ring on after its length.
    /// </summary>
    public override double End => Start + Length + 1.2;

    /// <summary>
    /// The stroke's force isn't passed on; it acts only through GainOf.
    /// </summary>
    public override Clip Play(double force, Chance chance) => _instrument.Play(new Note(0, Length, _key, _force, (int)(chance.Next() * 9999)));
}

/// <summary>A struck body: each of its tones is written frequency:gain:seconds.</summary>
internal sealed class StruckLayer(SoundLine line, double length) : Layer(line, length)
{
    private readonly double[][] _tones = line.Table("f", "200:1:.2");
    private readonly double _stray = line.Number("stray", .015), _beat = line.Number("beat", 0);

    /// <summary>
    /// The longest ring decides: with len .3 and a tone of 2 s, the layer lasts 2.3 s. Each tone
    /// must therefore state its seconds.
    /// </summary>
    public override double End => Start + Math.Max(Length, _tones.Max(tone => tone[2])) * 1.15;

    public override Clip Play(double force, Chance chance)
    {
        var clip = new Clip((int)((End - Start) * Clip.Rate) + 16);
        double tune = 1 + _stray * chance.Either();
        foreach (double[] tone in _tones)
        {
            // Force .7 makes the base 1. At .2 it is .5, which leaves .71 of a 300 Hz tone but .35
            // of one at 2100 Hz, so soft strokes sound duller.
            double hertz = tone[0] * tune, gain = .35 * tone[1] * Math.Pow(.3 + force, .5 * Math.Log2(1 + hertz / 300)) * (1 + .15 * chance.Either());
            Balance balance = Balance.At(.3 * chance.Either()) * gain;
            Tones.Add(clip, hertz, 0, balance * (_beat > 0 ? .8 : 1), tone[2]);
            // A weaker second tone close by makes the two beat against each other.
            if (_beat > 0)
                Tones.Add(clip, hertz + _beat * (.5 + chance.Next()), 0, balance * .2, tone[2] * .9);
        }

        clip.FadeIn((int)(Attack * Clip.Rate));
        return clip;
    }
}

/// <summary>A tone that glides.</summary>
internal sealed class ToneLayer(SoundLine line, double length) : Layer(line, length)
{
    private readonly (double From, double To) _hertz = line.Move("f", 440);
    private readonly double _bend = line.Number("bend", 1), _second = line.Number("second", 0);

    public override Clip Play(double force, Chance chance)
    {
        Clip clip = Silence();
        int length = (int)(Length * Clip.Rate);
        double turn = 0;
        for (int i = 0; i < length; i++)
        {
            // Most of the glide comes early: with bend 1, .875 of it is done at half time.
            double seconds = i / (double)Clip.Rate, share = 1 - Math.Pow(1 - seconds / Length, _bend * 3);
            // Adding up the phase keeps the wave unbroken while the frequency moves.
            turn += 2 * Math.PI * _hertz.From * Math.Pow(_hertz.To / _hertz.From, share) / Clip.Rate;
            // The last 200 samples run down to almost 0, which a flat shape would not do by
            // itself.
            clip.Left[i] = clip.Right[i] = (float)((Math.Sin(turn) + _second * Math.Sin(2 * turn)) * Shape(seconds) * .35 * Math.Min(1, (length - i) / 200.0));
        }

        return clip;
    }
}

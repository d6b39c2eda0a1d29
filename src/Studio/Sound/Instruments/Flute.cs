/*
 * Renders a breath, one or more notes in order of their start, as one unbroken wave of overtones
 * with filtered noise for the air. Play asks Player.GoOn for pitch, air and overtone gains once
 * per Step, and the inner loop glides from the last step's values to the new ones. Phase, filters
 * and the Player's state live through the whole breath, so a new note bends the running tone
 * instead of starting another.
 */
namespace Solvira.Studio.Sound.Instruments;

/// <summary>A flute or clarinet, played in whole breaths: the tone grows, vibrato comes late, notes lean into each other.</summary>
internal sealed class Flute(SoundLine line) : Instrument
{
    /// <summary>So many samples share one state of everything that moves slowly.</summary>
    private const int Step = 32;

    private readonly double _breath = line.Number("breath", .3), _vibrato = line.Number("vib", 18), _attack = line.Number("attack", .07);
    private readonly double _glide = line.Number("glide", .035), _bright = line.Number("bright", .5), _release = line.Number("release", .12);

    /// <summary>For each overtone its gain, and how much it grows with the force.</summary>
    private readonly double[][] _overtones = line.Table("harm", "1:0,.42:.25,.2:.3,.07:.12,.035:.08,.012:.05,.006:.03");

    public override bool Breathes => true;

    public override Clip Play(Note note) => Play([note with { Start = 0 }]);

    public override Clip Play(IReadOnlyList<Note> breath)
    {
        double start = breath[0].Start;
        // The breath must hold at least one note. After the last note the force falls with a time
        // constant of .4 releases, so two releases are five of these and leave under 1 %.
        var clip = new Clip((int)((breath[^1].End - start + _release * 2) * Clip.Rate));
        var chance = new Chance((ulong)breath[0].Seed + 21);
        var player = new Player(this, breath, chance);
        var gains = new double[_overtones.Length];
        var next = new double[_overtones.Length];
        double turn = 0, hertz = player.Hertz, air = 0;
        Filter nearTone = new(), open = new Filter().Band(2600, .7), soft = new Filter().Low(3600);
        Span<float> left = clip.Left, right = clip.Right;
        for (int at = 0; at < clip.Length; at += Step)
        {
            player.GoOn(at / (double)Clip.Rate + start, next);
            nearTone.Band(player.Hertz * 2, 2.2);
            for (int i = 0; i < Step && at + i < clip.Length; i++)
            {
                // Runs from 1/32 to 1, so a full step ends exactly on the values where the next
                // begins, without a jump.
                double share = (i + 1) / (double)Step;
                turn += 2 * Math.PI * double.Lerp(hertz, player.Hertz, share) / Clip.Rate;
                double tone = Overtones(turn, gains, next, share);
                air += (player.Air - air) * .01;
                double noise = soft.Run(chance.Either()), blowing = (nearTone.Run(noise) * 1.6 + open.Run(noise) * .2) * air * 2.2;
                left[at + i] = (float)(tone + blowing);
                right[at + i] = (float)(tone + blowing * .8);
            }

            // Overtones uses whole multiples of the turn only, so dropping full turns is not heard
            // and keeps the number small.
            turn %= 2 * Math.PI;
            hertz = player.Hertz;
            (gains, next) = (next, gains);
        }

        SoftenEnds(clip, .002);
        return clip;
    }

    /// <summary>The sum of all overtones. Each sine follows from the two before it.</summary>
    private static double Overtones(double turn, double[] from, double[] to, double share)
    {
        // Uses sin((n+1)t) = 2 cos(t) sin(nt) - sin((n-1)t), so one sine and one cosine serve all
        // overtones. For a quarter turn it gives 1, 0, -1.
        double before = 0, sine = Math.Sin(turn), twice = 2 * Math.Cos(turn), sum = 0;
        for (int i = 0; i < from.Length; i++)
        {
            // Quiet playing can push a gain below zero: .012:.05 at bright .5 and loud .1 gives
            // .012 - .024. Such an overtone is silent instead of turned over.
            sum += sine * Math.Max(0, double.Lerp(from[i], to[i], share));
            (before, sine) = (sine, twice * sine - before);
        }

        return sum;
    }

    /// <summary>What mouth and fingers do from moment to moment.</summary>
    private sealed class Player(Flute flute, IReadOnlyList<Note> breath, Chance chance)
    {
        private const double Moment = Step / (double)Clip.Rate;

        private readonly double[] _quick = new double[flute._overtones.Length], _slow = new double[flute._overtones.Length];
        private double _key = breath[0].Key - .35, _force, _vibrato = chance.Next(), _drift;
        private int _number;

        public double Hertz { get; private set; } = Tones.Hertz(breath[0].Key - .35);

        public double Air { get; private set; }

        public void GoOn(double time, double[] gains)
        {
            // Moves only forward, so times must not fall from call to call; notes that began
            // within one step are passed at once.
            while (_number + 1 < breath.Count && breath[_number + 1].Start <= time)
                _number++;
            Note note = breath[_number];
            double into = time - note.Start;
            // Only the last note can be over. In a gap between two notes the earlier one sounds
            // on.
            bool isFirst = _number == 0, isOver = _number == breath.Count - 1 && note.End <= time;

            double swell = .82 + .25 * Tones.Ease(into / .45) - .22 * Tones.Ease((into - .7) / Math.Max(.5, note.Length));
            double lean = isFirst ? 1 : 1 - .28 * Math.Exp(-into / .03);
            double speed = isOver ? flute._release * .4 : into < .1 && isFirst ? flute._attack * .6 : .02;
            _force = Follow(_force, isOver ? 0 : note.Force * swell * lean, speed);
            _key = Follow(_key, note.Key, flute._glide * .5);
            _drift += (chance.Either() - _drift) * .004;

            double depth = flute._vibrato * Tones.Ease((into - .22) / .5) * (.7 + .6 * note.Force);
            _vibrato += 4.9 * (1 + _drift * 1.2) * Moment;
            double wave = Math.Sin(2 * Math.PI * _vibrato), cents = depth * wave * .55 + _drift * 40 + (_force - note.Force) * 6;
            Hertz = Tones.Hertz(_key + cents / 100);
            // Depth over vibrato leaves just the late onset; without vibrato that would be 0/0,
            // and NaN would spread into the gains.
            double loud = _force * (1 + (flute._vibrato == 0 ? 0 : depth / flute._vibrato * .09 * wave));
            SetOvertones(gains, loud);
            double start = isFirst ? 1 + 1.6 * Math.Exp(-into / .035) : into < .1 ? 1 + .5 * Math.Exp(-into / .035) : 1;
            Air = .05 * flute._breath * Math.Pow(Math.Max(0, loud), .8) * start;
        }

        /// <summary>
        /// Covers about 63 % of the way in the given seconds, whatever Step is. Zero seconds jump
        /// straight to the target.
        /// </summary>
        private static double Follow(double value, double target, double seconds) => value + (target - value) * (1 - Math.Exp(-Moment / seconds));

        /// <summary>No two waves of a real flute are alike: every overtone wanders by itself.</summary>
        private void SetOvertones(double[] gains, double loud)
        {
            for (int i = 0; i < gains.Length; i++)
            {
                // These shares count per step, not per second, so another Step would change how
                // fast the overtones wander. The same holds for _drift.
                _quick[i] += (chance.Either() - _quick[i]) * .02;
                _slow[i] += (_quick[i] - _slow[i]) * .04;
                double gain = flute._overtones[i][0] + flute._overtones[i][1] * (loud - .5) * 2.4 * flute._bright;
                gains[i] = .2 * loud * (1 + _slow[i] * (1.2 + 1.6 * i)) * gain * Math.Pow(Hertz / 600, i == 0 ? 0 : -.25 * i);
            }
        }
    }
}

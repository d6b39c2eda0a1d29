/*
 * Filters random noise between two moving limits. Every Step samples Play asks Wind for a gust and
 * sets filters and gain anew; in between only the local Pass runs for each sample and side. Wind
 * draws from the same chance as the noise, so changing Step changes the whole random sequence.
 */
namespace Solvira.Studio.Sound.Effects;

/// <summary>Air, cloth, rain: noise between two frequencies, which may flutter and drift.</summary>
internal sealed class NoiseLayer(SoundLine line, double length) : Layer(line, length)
{
    /// <summary>So many samples share one state of everything that moves slowly.</summary>
    private const int Step = 64;

    private readonly (double From, double To) _low = line.Move("lo", 200), _high = line.Move("hi", 6000);
    private readonly double _steep = line.Number("q", .7), _width = line.Number("wide", .6), _soft = line.Number("pink", 0);
    private readonly double _flutter = line.Number("flutter", 0), _flutterHertz = line.Number("flutterhz", 2), _drift = line.Number("drift", 0);

    public override Clip Play(double force, Chance chance)
    {
        Clip clip = Silence();
        Filter[] low = [new(), new()], high = [new(), new()];
        double[] softened = [0, 0];
        var wind = new Wind(_flutterHertz, chance);
        double gain = 0;
        for (int i = 0; i < clip.Length; i++)
        {
            if (i % Step == 0)
            {
                double seconds = i / (double)Clip.Rate, share = Math.Clamp(seconds / Length, 0, 1), gust = wind.Blow(), drift = Math.Pow(2, _drift * gust);
                for (int side = 0; side < 2; side++)
                {
                    // A high-pass makes the lower limit. Retuning keeps the filter's state, so the
                    // sound runs on without a break. The glide goes by ratio: 200 to 800 is at 400
                    // halfway.
                    low[side].High(_low.From * Math.Pow(_low.To / _low.From, share) * drift, _steep);
                    high[side].Low(_high.From * Math.Pow(_high.To / _high.From, share) * drift, _steep);
                }

                // A flat shape sounds on through the clip's surplus until the fade-out; other
                // shapes stop at Length.
                gain = seconds > Length && !IsEven ? 0 : Shape(seconds) * Math.Pow(2, _flutter * 2 * Math.Clamp(gust, -1.6, 1.6));
            }

            // Width 0 gives the right side the left one's noise, width 1 noise of its own.
            double left = chance.Either(), right = double.Lerp(left, chance.Either(), _width);
            clip.Left[i] = Pass(0, left);
            clip.Right[i] = Pass(1, right);
        }

        clip.FadeOut(200);
        return clip;

        float Pass(int side, double noise)
        {
            softened[side] += (noise - softened[side]) * .08;
            noise = double.Lerp(noise, softened[side] * 3, _soft);
            return (float)(high[side].Run(low[side].Run(noise)) * gain * .5);
        }
    }

    /// <summary>Gusts: slow random movement around 0.</summary>
    private sealed class Wind(double hertz, Chance chance)
    {
        /// <summary>
        /// hertz must be above 0, since Blow divides by the root of this.
        /// </summary>
        private readonly double _pace = 1 - Math.Exp(-2 * Math.PI * hertz * Step / Clip.Rate);
        private double _quick, _slow, _gust;

        public double Blow()
        {
            _quick += (chance.Either() - _quick) * _pace;
            _slow += (_quick - _slow) * _pace;
            // Smoothing shrinks the movement by about the root of the pace; the division restores
            // it, so slow gusts are as strong as quick ones.
            return _gust += (_slow / Math.Sqrt(_pace) * 2.6 - _gust) * .2;
        }
    }
}

/*
 * Runs sound through second-order filters one sample at a time. Low, High, Band and Treble work
 * out coefficients by way of Angle and store them through Set; Run then uses them with two
 * remembered values. A filter gives only 0 until one of these has been called. Pair takes the
 * coefficients of two finished filters and runs both sides in one vector step.
 */
using System.Runtime.Intrinsics;

namespace Solvira.Studio.Sound;

/// <summary>A filter of the second order. Its kind and frequency may change while it runs.</summary>
internal sealed class Filter
{
    private double _b0, _b1, _b2, _a1, _a2, _first, _second;

    public double Run(double x)
    {
        double y = _b0 * x + _first;
        _first = _b1 * x - _a1 * y + _second;
        _second = _b2 * x - _a2 * y;
        return y;
    }

    /// <summary>Lets low tones pass.</summary>
    public Filter Low(double hertz, double steep = .707)
    {
        var (cosine, width) = Angle(hertz, steep);
        // For a constant input the b terms and the a terms both add up to 2 - 2 * cosine, so the
        // lowest tones pass at gain 1.
        return Set((1 - cosine) / 2, 1 - cosine, (1 - cosine) / 2, 1 + width, -2 * cosine, 1 - width);
    }

    /// <summary>Lets high tones pass.</summary>
    public Filter High(double hertz, double steep = .707)
    {
        var (cosine, width) = Angle(hertz, steep);
        return Set((1 + cosine) / 2, -1 - cosine, (1 + cosine) / 2, 1 + width, -2 * cosine, 1 - width);
    }

    /// <summary>Lets the tones around one frequency pass.</summary>
    public Filter Band(double hertz, double narrow)
    {
        var (cosine, width) = Angle(hertz, narrow);
        return Set(width, 0, -width, 1 + width, -2 * cosine, 1 - width);
    }

    /// <summary>Lifts or lowers everything above a frequency.</summary>
    public Filter Treble(double hertz, double decibels)
    {
        // Half the decibels, because the gain enters twice: for 6 dB it is 1.41, and high tones
        // are raised by its square, about 2.
        double gain = Math.Pow(10, decibels / 40);
        var (cosine, width) = Angle(hertz, .707);
        double slope = 2 * Math.Sqrt(gain) * width;
        return Set(gain * (gain + 1 + (gain - 1) * cosine + slope), -2 * gain * (gain - 1 + (gain + 1) * cosine), gain * (gain + 1 + (gain - 1) * cosine - slope),
            gain + 1 - (gain - 1) * cosine + slope, 2 * (gain - 1 - (gain + 1) * cosine), gain + 1 - (gain - 1) * cosine - slope);
    }

    /// <summary>
    /// Divides by a0 so that Run needs no division. The remembered values are left alone, which
    /// allows retuning in mid-sound.
    /// </summary>
    public Filter Set(double b0, double b1, double b2, double a0, double a1, double a2)
    {
        (_b0, _b1, _b2, _a1, _a2) = (b0 / a0, b1 / a0, b2 / a0, a1 / a0, a2 / a0);
        return this;
    }

    /// <summary>Filters for both sides of a clip at a time, which don't change any more.</summary>
    internal sealed class Pair(Filter left, Filter right)
    {
        /// <summary>
        /// Coefficients are copied here, so retuning the filters later doesn't change the pair. Its
        /// state is its own and starts at 0.
        /// </summary>
        private readonly Vector128<double> _b0 = Vector128.Create(left._b0, right._b0), _b1 = Vector128.Create(left._b1, right._b1),
            _b2 = Vector128.Create(left._b2, right._b2), _a1 = Vector128.Create(left._a1, right._a1), _a2 = Vector128.Create(left._a2, right._a2);
        private Vector128<double> _first, _second;

        public Pair(Filter both)
            : this(both, both)
        {
        }

        public Vector128<double> Run(Vector128<double> x)
        {
            Vector128<double> y = _b0 * x + _first;
            _first = _b1 * x - _a1 * y + _second;
            _second = _b2 * x - _a2 * y;
            return y;
        }
    }

    private static (double Cosine, double Width) Angle(double hertz, double quality)
    {
        // The clamp keeps the sine above 0. At 0 or half the rate the width would vanish and the
        // filter would ring without end.
        double angle = 2 * Math.PI * Math.Clamp(hertz, 5, Clip.Rate * .48) / Clip.Rate;
        return (Math.Cos(angle), Math.Sin(angle) / (2 * quality));
    }
}

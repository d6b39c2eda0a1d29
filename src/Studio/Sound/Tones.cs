using System.Runtime.Intrinsics;

namespace Solvira.Studio.Sound;

/// <summary>Single tones and the mathematics of pitch.</summary>
internal static class Tones
{
    private const int Lane = 8;

    /// <summary>The frequency of a key of the piano; 69 is the a that orchestras tune to.</summary>
    public static double Hertz(double key) => 440 * Math.Pow(2, (key - 69) / 12);

    public static double Ease(double share)
    {
        share = Math.Clamp(share, 0, 1);
        return share * share * (3 - 2 * share);
    }

    /// <summary>Adds a sine that dies away.</summary>
    /// <param name="fall">After so many seconds it is silent; 0 is never.</param>
    public static void Add(Clip clip, double hertz, double phase, Balance gain, double fall)
    {
        double loudest = Math.Max(Math.Abs(gain.Left), Math.Abs(gain.Right));
        if (hertz >= Clip.Rate * .47 || clip.Length < Lane || loudest < 1e-6)
            return;
        int count = fall <= 0 ? clip.Length : Math.Min(clip.Length, (int)(fall * Clip.Rate * Math.Log10(loudest / 3e-6) / 3) + Lane);
        double turn = 2 * Math.PI * hertz / Clip.Rate, decay = fall <= 0 ? 1 : Math.Pow(10, -3 / (fall * Clip.Rate));

        // Eight samples at a time: a turning pointer for each, and one turn that carries all of them on.
        Span<float> startReal = stackalloc float[Lane], startImaginary = stackalloc float[Lane];
        for (int i = 0; i < Lane; i++)
        {
            double size = Math.Pow(decay, i);
            startReal[i] = (float)(size * Math.Cos(phase + turn * i));
            startImaginary[i] = (float)(size * Math.Sin(phase + turn * i));
        }

        var real = Vector256.Create<float>(startReal);
        var imaginary = Vector256.Create<float>(startImaginary);
        double carry = Math.Pow(decay, Lane);
        var turnReal = Vector256.Create((float)(carry * Math.Cos(Lane * turn)));
        var turnImaginary = Vector256.Create((float)(carry * Math.Sin(Lane * turn)));
        var left = Vector256.Create((float)gain.Left);
        var right = Vector256.Create((float)gain.Right);
        Span<float> leftWave = clip.Left, rightWave = clip.Right;
        for (int i = 0; i + Lane <= count; i += Lane)
        {
            Span<float> nowLeft = leftWave.Slice(i, Lane), nowRight = rightWave.Slice(i, Lane);
            (Vector256.Create<float>(nowLeft) + imaginary * left).CopyTo(nowLeft);
            (Vector256.Create<float>(nowRight) + imaginary * right).CopyTo(nowRight);
            (real, imaginary) = (real * turnReal - imaginary * turnImaginary, real * turnImaginary + imaginary * turnReal);
        }
    }
}

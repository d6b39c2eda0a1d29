namespace Solvira.Studio.Sound;

/// <summary>Turns a spectrum into a wave.</summary>
internal static class Fourier
{
    /// <summary>Works in place. The length is a power of two.</summary>
    public static void ToWave(double[] real, double[] imaginary)
    {
        int length = real.Length;
        SortByReversedBits(real, imaginary);
        var cosines = new double[length / 2];
        var sines = new double[length / 2];
        for (int i = 0; i < length / 2; i++)
            (sines[i], cosines[i]) = Math.SinCos(2 * Math.PI * i / length);

        for (int size = 2; size <= length; size <<= 1)
        {
            int half = size / 2, step = length / size;
            for (int start = 0; start < length; start += size)
            {
                for (int i = 0; i < half; i++)
                {
                    int a = start + i, b = a + half;
                    double cosine = cosines[i * step], sine = sines[i * step];
                    double turnedReal = real[b] * cosine - imaginary[b] * sine, turnedImaginary = real[b] * sine + imaginary[b] * cosine;
                    (real[b], imaginary[b]) = (real[a] - turnedReal, imaginary[a] - turnedImaginary);
                    (real[a], imaginary[a]) = (real[a] + turnedReal, imaginary[a] + turnedImaginary);
                }
            }
        }
    }

    private static void SortByReversedBits(double[] real, double[] imaginary)
    {
        int length = real.Length;
        for (int i = 1, reversed = 0; i < length; i++)
        {
            int bit = length >> 1;
            for (; (reversed & bit) != 0; bit >>= 1)
                reversed ^= bit;
            reversed ^= bit;
            if (i >= reversed)
                continue;
            (real[i], real[reversed]) = (real[reversed], real[i]);
            (imaginary[i], imaginary[reversed]) = (imaginary[reversed], imaginary[i]);
        }
    }
}

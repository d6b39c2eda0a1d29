/*
 * Turns a spectrum into a wave with an inverse fast Fourier transform, in place. The constructor
 * fills tables of sines and cosines; ToWave puts the values in bit-reversed order, then joins
 * neighbouring short waves into ever longer ones until one is left. The result isn't divided by
 * the length, so scaling is left to the caller. After construction the tables are only read, so
 * several threads can share one object, each with its own spans.
 */
using System.Runtime.InteropServices;

namespace Solvira.Studio.Sound;

/// <summary>Turns spectra of one length, a power of two, into waves.</summary>
internal sealed class Fourier
{
    /// <summary>For each step, which joins waves of half its length, a half turn in as many parts. It begins at that number.</summary>
    private readonly float[] _cosines, _sines;

    public Fourier(int length)
    {
        (_cosines, _sines) = (new float[length], new float[length]);
        for (int half = 1; half < length; half *= 2)
        {
            // With half = 4 this fills places 4 to 7 with the angles 0, 45, 90 and 135 degrees.
            for (int i = 0; i < half; i++)
                (_sines[half + i], _cosines[half + i]) = ((float, float))Math.SinCos(Math.PI * i / half);
        }
    }

    /// <summary>Works in place.</summary>
    public void ToWave(Span<float> real, Span<float> imaginary)
    {
        SortByReversedBits(real, imaginary);
        for (int half = 1; half < real.Length; half *= 2)
        {
            // The spans may not be longer than the length given to the constructor, or this slice
            // would run past the tables.
            ReadOnlySpan<float> cosines = _cosines.AsSpan(half, half), sines = _sines.AsSpan(half, half);
            for (int start = 0; start < real.Length; start += 2 * half)
                Join(real.Slice(start, 2 * half), imaginary.Slice(start, 2 * half), cosines, sines);
        }
    }

    private static void Join(Span<float> real, Span<float> imaginary, ReadOnlySpan<float> cosines, ReadOnlySpan<float> sines)
    {
        int half = cosines.Length;
        if (half < Vector<float>.Count)
        {
            for (int i = 0; i < half; i++)
            {
                float turnedReal = real[half + i] * cosines[i] - imaginary[half + i] * sines[i], turnedImaginary = real[half + i] * sines[i] + imaginary[half + i] * cosines[i];
                (real[i], real[half + i]) = (real[i] + turnedReal, real[i] - turnedReal);
                (imaginary[i], imaginary[half + i]) = (imaginary[i] + turnedImaginary, imaginary[i] - turnedImaginary);
            }

            return;
        }

        // From here on half and the vector size are both powers of two, so the casts leave no
        // remainder.
        Span<Vector<float>> a = MemoryMarshal.Cast<float, Vector<float>>(real[..half]), b = MemoryMarshal.Cast<float, Vector<float>>(real[half..]),
            c = MemoryMarshal.Cast<float, Vector<float>>(imaginary[..half]), d = MemoryMarshal.Cast<float, Vector<float>>(imaginary[half..]);
        ReadOnlySpan<Vector<float>> cosine = MemoryMarshal.Cast<float, Vector<float>>(cosines), sine = MemoryMarshal.Cast<float, Vector<float>>(sines);
        for (int i = 0; i < a.Length; i++)
        {
            Vector<float> turnedReal = b[i] * cosine[i] - d[i] * sine[i], turnedImaginary = b[i] * sine[i] + d[i] * cosine[i];
            (a[i], b[i]) = (a[i] + turnedReal, a[i] - turnedReal);
            (c[i], d[i]) = (c[i] + turnedImaginary, c[i] - turnedImaginary);
        }
    }

    private static void SortByReversedBits(Span<float> real, Span<float> imaginary)
    {
        // Counts up with the carry running from the top bit down: for a length of 8, reversed goes
        // 4, 2, 6, 1, 5, 3, 7.
        for (int i = 1, reversed = 0; i < real.Length; i++)
        {
            int bit = real.Length >> 1;
            for (; (reversed & bit) != 0; bit >>= 1)
                reversed ^= bit;
            reversed ^= bit;
            // Each pair is swapped once, at its smaller index; a second swap would undo the first.
            if (i >= reversed)
                continue;
            (real[i], real[reversed]) = (real[reversed], real[i]);
            (imaginary[i], imaginary[reversed]) = (imaginary[reversed], imaginary[i]);
        }
    }
}

using System.Buffers;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Solvira.Studio.Sound;

/// <summary>How strongly something sounds on either side.</summary>
internal readonly record struct Balance(double Left, double Right)
{
    public static readonly Balance Even = new(1, 1);

    /// <summary>From -1, left, to 1, right, always equally loud.</summary>
    public static Balance At(double place)
    {
        double angle = (Math.Clamp(place, -1, 1) + 1) * Math.PI / 4;
        return new(Math.Cos(angle) * 1.41421356, Math.Sin(angle) * 1.41421356);
    }

    public static Balance operator *(Balance balance, double gain) => new(balance.Left * gain, balance.Right * gain);
}

/// <summary>A recording for two ears, or one that both hear alike. Who makes many of them gives their memory back.</summary>
internal sealed class Clip : IDisposable
{
    /// <summary>Samples in a second.</summary>
    public const int Rate = 44100;

    /// <summary>So many samples of a long clip are one processor's work.</summary>
    private const int Stretch = 8 * Rate;

    /// <summary>After so many samples a filter no longer knows what was before them.</summary>
    public const int Settled = Rate;

    private readonly float[][] _sides;

    public Clip(int length, bool isMono = false)
    {
        Length = length;
        _sides = new float[isMono ? 1 : 2][];
        for (int side = 0; side < _sides.Length; side++)
            _sides[side] = ArrayPool<float>.Shared.Rent(length);

        EachStretch((start, count) =>
        {
            for (int side = 0; side < Sides; side++)
                Side(side).Slice(start, count).Clear();
        });
    }

    public Span<float> Left => Side(0);

    public Span<float> Right => Side(Sides - 1);

    /// <summary>How many sides differ: only one of what both ears hear alike.</summary>
    public int Sides => _sides.Length;

    public bool IsMono => Sides == 1;

    public int Length { get; private set; }

    public double Seconds => Length / (double)Rate;

    public Span<float> Side(int side) => _sides[side].AsSpan(0, Length);

    public void Dispose()
    {
        foreach (float[] side in _sides)
            ArrayPool<float>.Shared.Return(side);
    }

    /// <summary>Mixes another clip in, as far as there is room for it.</summary>
    public void Add(Clip other, int at, Balance gain)
    {
        int from = Math.Max(0, -at), count = Math.Min(other.Length, Length - at) - from;
        if (count <= 0)
            return;
        Add(Left.Slice(at + from, count), other.Left.Slice(from, count), (float)gain.Left);
        Add(Right.Slice(at + from, count), other.Right.Slice(from, count), (float)gain.Right);
    }

    /// <summary>Mixes one stretch into another of the same length.</summary>
    public static void Add(Span<float> to, ReadOnlySpan<float> from, float gain)
    {
        Span<Vector<float>> many = MemoryMarshal.Cast<float, Vector<float>>(to);
        ReadOnlySpan<Vector<float>> manyFrom = MemoryMarshal.Cast<float, Vector<float>>(from);
        for (int i = 0; i < many.Length; i++)
            many[i] += manyFrom[i] * gain;
        for (int i = many.Length * Vector<float>.Count; i < to.Length; i++)
            to[i] += from[i] * gain;
    }

    public void Scale(double gain) => EachStretch((start, count) =>
    {
        for (int side = 0; side < Sides; side++)
        {
            foreach (ref float sample in Side(side).Slice(start, count))
                sample *= (float)gain;
        }
    });

    /// <summary>Sends both sides through filters.</summary>
    public void Process(Func<Func<Vector128<double>, Vector128<double>>> begin)
    {
        // Each stretch begins as if the one before had just passed.
        Clip?[] before = [.. Enumerable.Range(0, (Length + Stretch - 1) / Stretch).Select(number => number == 0 ? null : Copy(number * Stretch - Settled, Settled))];
        EachStretch((start, count) =>
        {
            var filters = begin();
            using (Clip? settling = before[start / Stretch])
            {
                for (int i = 0; i < settling?.Length; i++)
                    filters(settling.At(i));
            }

            for (int i = start; i < start + count; i++)
            {
                Vector128<double> both = filters(At(i));
                Left[i] = (float)both[0];
                Right[i] = (float)both[1];
            }
        });
    }

    /// <summary>What both ears hear at a moment.</summary>
    public Vector128<double> At(int sample) => Vector128.Create(Left[sample], (double)Right[sample]);

    /// <summary>Does something from each start on with so many samples. The stretches of a long clip have their turn together.</summary>
    public void EachStretch(Action<int, int> work)
    {
        if (Length <= Stretch)
            work(0, Length);
        else
            Parallel.For(0, (Length + Stretch - 1) / Stretch, number => work(number * Stretch, Math.Min(Stretch, Length - number * Stretch)));
    }

    private Clip Copy(int start, int count)
    {
        var copy = new Clip(count, IsMono);
        for (int side = 0; side < Sides; side++)
            Side(side).Slice(start, count).CopyTo(copy.Side(side));
        return copy;
    }

    /// <summary>Takes away the silence at the end.</summary>
    public void Trim(double silence, double fade)
    {
        float quiet = (float)Decibels.ToGain(silence);
        while (Length > 1 && Math.Abs(Left[^1]) < quiet && Math.Abs(Right[^1]) < quiet)
            Length--;
        FadeOut((int)(fade * Rate));
    }

    /// <summary>Fades in over so many samples, without a corner.</summary>
    public void FadeIn(int samples)
    {
        for (int i = 0; i < Math.Min(samples, Length); i++)
        {
            float gain = (float)(.5 - .5 * Math.Cos(Math.PI * i / samples));
            for (int side = 0; side < Sides; side++)
                Side(side)[i] *= gain;
        }
    }

    public void FadeOut(int samples)
    {
        samples = Math.Min(samples, Length);
        for (int i = 0; i < samples; i++)
        {
            float gain = i / (float)samples;
            for (int side = 0; side < Sides; side++)
                Side(side)[^(i + 1)] *= gain;
        }
    }
}

internal static class Decibels
{
    public static double ToGain(double decibels) => Math.Pow(10, decibels / 20);
}

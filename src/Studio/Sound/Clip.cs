using System.Buffers;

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

    private readonly float[][] _sides;

    public Clip(int length, bool isMono = false)
    {
        Length = length;
        _sides = new float[isMono ? 1 : 2][];
        for (int side = 0; side < _sides.Length; side++)
        {
            _sides[side] = ArrayPool<float>.Shared.Rent(length);
            Side(side).Clear();
        }
    }

    public Span<float> Left => Side(0);

    public Span<float> Right => Side(Sides - 1);

    /// <summary>How many sides differ: only one of what both ears hear alike.</summary>
    public int Sides => _sides.Length;

    public bool IsMono => Sides == 1;

    public int Length { get; }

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
        if (count > Rate && !IsMono)
        {
            Parallel.Invoke(AddLeft, AddRight);
        }
        else
        {
            AddLeft();
            AddRight();
        }

        void AddLeft() => Add(Left.Slice(at + from, count), other.Left.Slice(from, count), (float)gain.Left);

        void AddRight() => Add(Right.Slice(at + from, count), other.Right.Slice(from, count), (float)gain.Right);

        static void Add(Span<float> to, ReadOnlySpan<float> from, float gain)
        {
            for (int i = 0; i < to.Length; i++)
                to[i] += from[i] * gain;
        }
    }

    public void Scale(double gain)
    {
        for (int side = 0; side < Sides; side++)
        {
            foreach (ref float sample in Side(side))
                sample *= (float)gain;
        }
    }

    /// <summary>Sends each side through a process of its own.</summary>
    public void Process(Func<Func<double, double>> begin)
    {
        Func<double, double> left = begin(), right = IsMono ? left : begin();
        Span<float> leftWave = Left, rightWave = Right;
        for (int i = 0; i < leftWave.Length; i++)
        {
            leftWave[i] = (float)left(leftWave[i]);
            if (!IsMono)
                rightWave[i] = (float)right(rightWave[i]);
        }
    }

    /// <summary>Does something with the number of each side, with both at a time if they are long.</summary>
    public void EachSide(Action<int> work)
    {
        if (Length > Rate)
        {
            Parallel.For(0, Sides, work);
            return;
        }

        for (int side = 0; side < Sides; side++)
            work(side);
    }

    /// <summary>A copy of some samples, with silence after them.</summary>
    public Clip Copy(int start, int count, int length)
    {
        var copy = new Clip(length, IsMono);
        for (int side = 0; side < Sides; side++)
            Side(side).Slice(start, count).CopyTo(copy.Side(side));
        return copy;
    }

    /// <summary>The clip without the silence at its end.</summary>
    public Clip Trimmed(double silence, double fade)
    {
        float quiet = (float)Decibels.ToGain(silence);
        int end = Length;
        while (end > 1 && Math.Abs(Left[end - 1]) < quiet && Math.Abs(Right[end - 1]) < quiet)
            end--;
        Clip trimmed = Copy(0, end, end);
        trimmed.FadeOut(Math.Min(end, (int)(fade * Rate)));
        return trimmed;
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

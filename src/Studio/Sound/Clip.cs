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

/// <summary>A recording for two ears, or one that both hear alike.</summary>
internal sealed class Clip(int length, bool isMono = false)
{
    /// <summary>Samples in a second.</summary>
    public const int Rate = 44100;

    private readonly float[][] _sides = isMono ? [new float[length]] : [new float[length], new float[length]];

    public float[] Left => _sides[0];

    public float[] Right => _sides[^1];

    /// <summary>The sides that differ: only one of what both ears hear alike.</summary>
    public IReadOnlyList<float[]> Sides => _sides;

    public bool IsMono => isMono;

    public int Length => Left.Length;

    public double Seconds => Length / (double)Rate;

    /// <summary>Mixes another clip in, as far as there is room for it.</summary>
    public void Add(Clip other, int at, Balance gain)
    {
        int from = Math.Max(0, -at), count = Math.Min(other.Length, Length - at) - from;
        if (count <= 0)
            return;
        Add(Left.AsSpan(at + from, count), other.Left.AsSpan(from, count), (float)gain.Left);
        Add(Right.AsSpan(at + from, count), other.Right.AsSpan(from, count), (float)gain.Right);

        static void Add(Span<float> to, ReadOnlySpan<float> from, float gain)
        {
            for (int i = 0; i < to.Length; i++)
                to[i] += from[i] * gain;
        }
    }

    public void Scale(double gain)
    {
        foreach (float[] side in Sides)
        {
            for (int i = 0; i < side.Length; i++)
                side[i] *= (float)gain;
        }
    }

    /// <summary>Sends each side through a process of its own.</summary>
    public void Process(Func<Func<double, double>> begin)
    {
        Func<double, double> left = begin(), right = IsMono ? left : begin();
        for (int i = 0; i < Length; i++)
        {
            Left[i] = (float)left(Left[i]);
            if (!IsMono)
                Right[i] = (float)right(Right[i]);
        }
    }

    /// <summary>The clip without the silence at its end.</summary>
    public Clip Trimmed(double silence, double fade)
    {
        float quiet = (float)Decibels.ToGain(silence);
        int end = Length;
        while (end > 1 && Math.Abs(Left[end - 1]) < quiet && Math.Abs(Right[end - 1]) < quiet)
            end--;
        var trimmed = new Clip(end, isMono);
        foreach (var (from, to) in _sides.Zip(trimmed._sides))
            Array.Copy(from, to, end);
        trimmed.FadeOut(Math.Min(end, (int)(fade * Rate)));
        return trimmed;
    }

    /// <summary>Fades in over so many samples, without a corner.</summary>
    public void FadeIn(int samples)
    {
        for (int i = 0; i < Math.Min(samples, Length); i++)
        {
            float gain = (float)(.5 - .5 * Math.Cos(Math.PI * i / samples));
            foreach (float[] side in _sides)
                side[i] *= gain;
        }
    }

    public void FadeOut(int samples)
    {
        samples = Math.Min(samples, Length);
        for (int i = 0; i < samples; i++)
        {
            float gain = i / (float)samples;
            foreach (float[] side in _sides)
                side[^(i + 1)] *= gain;
        }
    }
}

internal static class Decibels
{
    public static double ToGain(double decibels) => Math.Pow(10, decibels / 20);
}

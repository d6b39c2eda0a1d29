using System.Runtime.Intrinsics;

namespace Solvira.Studio.Sound;

/// <summary>How loud people hear a clip, after ITU-R BS.1770: the ear's own filter, then the energy of overlapping blocks.</summary>
internal static class Loudness
{
    private const int Hop = Clip.Rate / 10, Block = 4;

    /// <summary>Of the whole clip, without its silences.</summary>
    /// <param name="quiet">Blocks quieter than this don't count.</param>
    public static double OfAll(Clip clip, double quiet = -70) => OfAll(Blocks(clip, 0), quiet);

    /// <summary>Of the whole clip, counting only what is so much quieter than its loudest moment.</summary>
    public static double OfLoudParts(Clip clip, double range)
    {
        List<double> blocks = Blocks(clip, 0);
        return OfAll(blocks, range + InUnits(blocks.Max()));
    }

    /// <summary>Of the loudest moment, for short sounds.</summary>
    public static double OfPeak(Clip clip) => InUnits(Blocks(clip, 3).Max());

    private static double OfAll(List<double> blocks, double quiet)
    {
        List<double> heard = [.. blocks.Where(power => InUnits(power) > quiet)];
        if (heard.Count == 0)
            return -100;
        double gate = InUnits(heard.Average()) - 10;
        return InUnits(heard.Where(power => InUnits(power) > gate).Average());
    }

    private static double InUnits(double power) => -.691 + 10 * Math.Log10(power + 1e-15);

    private static List<double> Blocks(Clip clip, int silence)
    {
        var energy = new double[Math.Max(Block, (clip.Length + Hop - 1) / Hop + silence)];
        clip.EachStretch((start, count) =>
        {
            Filter.Pair head = new(Head()), lowEnd = new(LowEnd());
            for (int i = Math.Max(0, start - Clip.Settled); i < start + count; i++)
            {
                Vector128<double> heard = lowEnd.Run(head.Run(clip.At(i)));
                if (i >= start)
                    energy[i / Hop] += Vector128.Dot(heard, heard);
            }
        });

        List<double> blocks = [];
        for (int i = 0; i + Block <= energy.Length; i++)
            blocks.Add((energy[i] + energy[i + 1] + energy[i + 2] + energy[i + 3]) / (4.0 * Hop));
        return blocks;
    }

    /// <summary>A head in the way of the sound lifts high tones.</summary>
    private static Filter Head()
    {
        double k = Math.Tan(Math.PI * 1681.974450955533 / Clip.Rate), q = .7071752369554196;
        double high = Math.Pow(10, 3.999843853973347 / 20), band = Math.Pow(high, .4996667741545416);
        return new Filter().Set(high + band * k / q + k * k, 2 * (k * k - high), high - band * k / q + k * k, 1 + k / q + k * k, 2 * (k * k - 1), 1 - k / q + k * k);
    }

    /// <summary>Very low tones are hardly heard.</summary>
    private static Filter LowEnd()
    {
        double k = Math.Tan(Math.PI * 38.13547087602444 / Clip.Rate), q = .5003270373238773, scale = 1 + k / q + k * k;
        return new Filter().Set(scale, -2 * scale, scale, scale, 2 * (k * k - 1), 1 - k / q + k * k);
    }
}

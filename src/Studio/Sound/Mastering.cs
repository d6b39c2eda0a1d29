/*
 * Levels, colours and limits a clip in place. Finish measures the loudness, scales by what is
 * missing and has Limit press the peaks down, for up to three rounds; Warm and Glue are steps of
 * their own that a caller uses before it. Limit first finds a gain for every sample and only then
 * multiplies. That gain comes from peaks, measured between samples too, which are held, released
 * and smoothed in this order. Stretches are worked on separately, so FindGain reads beyond the
 * edges of its own for neighbours to fit together.
 */
namespace Solvira.Studio.Sound;

/// <summary>The last steps before a sound becomes a file.</summary>
internal static class Mastering
{
    /// <summary>No sample, nor the wave between two of them, gets louder, in decibels.</summary>
    private const double Ceiling = -1.5;

    /// <summary>Weights that tell the wave a quarter, a half and three quarters between two samples.</summary>
    private static readonly float[][] Between = [.. Enumerable.Range(1, 3).Select(quarter => Enumerable.Range(0, 12).Select(i =>
    {
        // Weight 5 belongs to the sample before the gap and weight 6 to the one after it. As
        // quarter is 1 to 3, x is never 0, so the division below is sound, and it stays within
        // 5.75 either way, where the window is above zero.
        double x = i - 5 - quarter / 4.0;
        return (float)(Math.Sin(Math.PI * x) / (Math.PI * x) * (.5 + .5 * Math.Cos(Math.PI * x / 6.5)));
    }).ToArray())];

    /// <summary>Brings a clip to a loudness. It takes some rounds, because limiting takes loudness away.</summary>
    public static void Finish(Clip clip, double loudness, bool isShort = false)
    {
        for (int round = 0; round < 3; round++)
        {
            double missing = loudness - (isShort ? Loudness.OfPeak(clip) : Loudness.OfAll(clip));
            // The first round runs even if the loudness is right already, because the clip still
            // has to pass the limiter.
            if (Math.Abs(missing) < .05 && round > 0)
                break;
            clip.Scale(Decibels.ToGain(missing));
            Limit(clip);
        }
    }

    /// <summary>Adds soft overtones; the loudness stays about the same.</summary>
    public static void Warm(Clip clip, double drive)
    {
        if (drive <= 0)
            return;
        const double bias = .08;
        // The bias bends the two halves of the wave differently. Taking its own tanh away again
        // keeps silence at zero, and dividing by drive keeps quiet samples at nearly their old
        // level.
        double rest = Math.Tanh(bias);
        clip.EachStretch((start, count) =>
        {
            for (int side = 0; side < clip.Sides; side++)
            {
                foreach (ref float sample in clip.Side(side).Slice(start, count))
                    sample = (float)((Math.Tanh(sample * drive + bias) - rest) / drive);
            }
        });
    }

    /// <summary>Holds a mix together: what gets loud is slowly turned down, on both sides alike.</summary>
    public static void Glue(Clip clip, double threshold, double ratio)
    {
        // The power follows louder sound within about 25 ms and quieter sound within about 250 ms.
        double power = 0, gain = 1, rise = 1 - Math.Exp(-1 / (.025 * Clip.Rate)), fall = 1 - Math.Exp(-1 / (.25 * Clip.Rate));
        Span<float> left = clip.Left, right = clip.Right;
        for (int i = 0; i < left.Length; i++)
        {
            double now = .5 * (left[i] * (double)left[i] + right[i] * (double)right[i]);
            power += (now - power) * (now > power ? rise : fall);
            // The gain is worked out on every 16th sample only and goes 5% of the way each time,
            // so it glides. The 1e-12 keeps the logarithm finite in silence.
            if ((i & 15) == 0)
                gain += (Decibels.ToGain(-Reduction(10 * Math.Log10(power + 1e-12) - threshold, ratio)) - gain) * .05;
            left[i] *= (float)gain;
            right[i] *= (float)gain;
        }
    }

    private static double Reduction(double over, double ratio)
    {
        const double knee = 6;
        // Within 6 dB of the threshold the curve bends gently and meets both straight parts: -6
        // gives 0, 0 gives 36 / 24 = 1.5, and 6 gives 6. With a ratio of 2 half of that is turned
        // down, with 1 nothing.
        double soft = over < -knee ? 0 : over > knee ? over : (over + knee) * (over + knee) / (4 * knee);
        return soft * (1 - 1 / ratio);
    }

    /// <summary>Turns down before a peak comes, and without corners.</summary>
    private static void Limit(Clip clip)
    {
        using var gain = new Clip(clip.Length, isMono: true);
        // All gains must be known before any sample is changed, because each stretch also reads
        // samples of its neighbours to find its peaks.
        clip.EachStretch((start, count) => FindGain(clip, start, gain.Left.Slice(start, count)));
        clip.EachStretch((start, count) =>
        {
            for (int number = 0; number < clip.Sides; number++)
            {
                Span<float> side = clip.Side(number);
                for (int i = start; i < start + count; i++)
                    side[i] *= gain.Left[i];
            }
        });
    }

    private static void FindGain(Clip clip, int start, Span<float> gain)
    {
        double ceiling = Decibels.ToGain(Ceiling);
        // The run-up lets the release settle as if the whole clip had been read. Beyond the end,
        // holding looks 160 samples ahead and smoothing 80, which the 320 read here cover.
        int from = Math.Max(0, start - Recovered), to = Math.Min(clip.Length, start + gain.Length + 2 * Ahead);
        float[] peaks = Peaks(clip, from, to);
        if (peaks.Max() <= ceiling)
        {
            gain.Fill(1);
            return;
        }

        // Each step relies on the one before: the release never rises above the held gain, and the
        // average around a peak lies wholly inside its hold, so the smoothed gain is still low
        // enough there.
        double[] smooth = Smooth(Recover(HoldAround(peaks, ceiling)));
        for (int i = 0; i < gain.Length; i++)
            gain[i] = (float)smooth[start - from + i];
    }

    /// <summary>So many samples after a peak nothing is turned down any more.</summary>
    private const int Recovered = 2 * Clip.Rate;

    /// <summary>
    /// Samples held on either side of a peak. Smooth averages over half as many to each side; a
    /// wider average would let a peak through.
    /// </summary>
    private const int Ahead = 160;

    private static double[] HoldAround(float[] peaks, double ceiling)
    {
        int length = peaks.Length;
        var held = new double[length];
        Array.Fill(held, 1);
        for (int i = 0; i < length; i++)
        {
            if (peaks[i] <= ceiling)
                continue;
            // A ceiling of -1.5 dB is about .841, so a peak of 1.2 needs a gain of about .70.
            // Where holds overlap, the lower gain wins.
            double need = ceiling / peaks[i];
            for (int at = Math.Max(0, i - Ahead); at <= Math.Min(length - 1, i + Ahead); at++)
                held[at] = Math.Min(held[at], need);
        }

        return held;
    }

    private static double[] Recover(double[] held)
    {
        // Down goes the gain at once, up only by a small share of what is missing to 1, with a
        // time constant of .12 seconds. The array is overwritten in place.
        double gain = 1, release = 1 - Math.Exp(-1 / (.12 * Clip.Rate));
        for (int i = 0; i < held.Length; i++)
            held[i] = gain = Math.Min(held[i], gain + (1 - gain) * release);

        return held;
    }

    private static double[] Smooth(double[] gain)
    {
        const int half = Ahead / 2;
        int length = gain.Length;
        var smooth = new double[length];
        double sum = 0;
        for (int i = -half; i <= half; i++)
            sum += At(i);
        for (int i = 0; i < length; i++)
        {
            smooth[i] = sum / (2 * half + 1);
            // The window of 161 values slides on: one comes in, one goes out, so the cost does not
            // depend on its width. Past the ends the outermost value is repeated.
            sum += At(i + half + 1) - At(i - half);
        }

        return smooth;

        double At(int place) => gain[Math.Clamp(place, 0, length - 1)];
    }

    /// <summary>The highest the wave gets around each sample of a stretch.</summary>
    private static float[] Peaks(Clip clip, int from, int to)
    {
        var peaks = new float[to - from];
        for (int number = 0; number < clip.Sides; number++)
        {
            Span<float> side = clip.Side(number);
            for (int i = from; i < to; i++)
            {
                float highest = Math.Abs(side[i]);
                // Quiet samples skip the 36 multiplications of the look between samples.
                if (highest > .2f)
                    highest = Math.Max(highest, HighestAfter(side, i));
                // Both sides share one list of peaks, so they are turned down alike and the sound
                // keeps its place.
                peaks[i - from] = Math.Max(peaks[i - from], highest);
            }
        }

        return peaks;
    }

    private static float HighestAfter(Span<float> side, int sample)
    {
        float highest = 0;
        foreach (float[] weights in Between)
        {
            float wave = 0;
            for (int i = 0; i < weights.Length; i++)
            {
                // Places before the start or after the end count as silence.
                int place = sample + i - 5;
                if (place >= 0 && place < side.Length)
                    wave += side[place] * weights[i];
            }

            highest = Math.Max(highest, Math.Abs(wave));
        }

        return highest;
    }
}

using System.Buffers.Binary;

namespace Solvira.Gallery;

/// <summary>Plucks notes like a music box, as WAV files: the gallery plays without any content.</summary>
internal static class Tune
{
    private const int Rate = 22050;

    /// <summary>Half tones above the middle a, an eighth each; a bar stands for a rest.</summary>
    private static readonly int?[] Melody =
    [
        3, null, 10, 7, 12, null, 10, 7, 5, null, 8, 12, 10, null, null, null,
        3, null, 10, 7, 15, null, 14, 10, 12, 10, 8, 5, 3, null, null, null,
    ];

    public static byte[] Write()
    {
        const double eighth = .27;
        float[] sound = new float[(int)(Melody.Length * eighth * Rate)];
        for (int i = 0; i < Melody.Length; i++)
        {
            if (Melody[i] is { } tone)
                Pluck(sound, (int)(i * eighth * Rate), tone);
        }

        return Wav(sound);
    }

    public static byte[] Note(int tone)
    {
        float[] sound = new float[Rate];
        Pluck(sound, 0, tone);
        return Wav(sound);
    }

    /// <summary>Adds a struck tongue of steel: a pure tone, two overtones that fade sooner. What passes the end rings on from the start.</summary>
    private static void Pluck(float[] sound, int start, int tone)
    {
        double frequency = 440 * Math.Pow(2, tone / 12d);
        for (int i = 0; i < Math.Min(sound.Length, 2 * Rate); i++)
        {
            double time = (double)i / Rate;
            double turn = 2 * Math.PI * frequency * time;
            double value = Math.Sin(turn) * Math.Exp(-4 * time) + .3 * Math.Sin(2.76 * turn) * Math.Exp(-12 * time) + .12 * Math.Sin(5.4 * turn) * Math.Exp(-30 * time);
            double end = Math.Min(1, (sound.Length - i) / 400d);
            sound[(start + i) % sound.Length] += (float)(.22 * value * Math.Min(1, time * 900) * end);
        }
    }

    private static byte[] Wav(float[] sound)
    {
        byte[] file = new byte[44 + 2 * sound.Length];
        "RIFF    WAVEfmt "u8.CopyTo(file);
        "data"u8.CopyTo(file.AsSpan(36));
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(16), 16);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(20), 1 | 1 << 16);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(24), Rate);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(32), 2 | 16 << 16);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(40), 2 * sound.Length);
        for (int i = 0; i < sound.Length; i++)
            BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(44 + 2 * i), (short)(32767 * Math.Clamp(sound[i], -1, 1)));
        return file;
    }
}

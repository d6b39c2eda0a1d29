using System.Runtime.CompilerServices;

namespace Solvira.Studio.Painting;

/// <summary>
/// The surfaces of paper and paint: tiles of noise that repeat without a seam, evened out so that a threshold covers
/// the same share of each.
/// </summary>
internal static class Grain
{
    public const int Size = 512;

    /// <summary>The tooth of the paper.</summary>
    public static readonly byte[] Paper = Make(190, 190, 2, 3);

    /// <summary>Pigment that gathered and thinned.</summary>
    public static readonly byte[] Cloud = Make(4, 4, 4, 7);

    /// <summary>The hairs of a brush, drawn along x.</summary>
    public static readonly byte[] Streak = Make(5, 64, 3, 11);

    /// <summary>Makes the tiles, for those who know before that they will paint.</summary>
    public static void Prepare() => RuntimeHelpers.RunClassConstructor(typeof(Grain).TypeHandle);

    public static int At(float x, float y) => (float.ConvertToIntegerNative<int>(y) & Size - 1) * Size + (float.ConvertToIntegerNative<int>(x) & Size - 1);

    private static byte[] Make(int cellsX, int cellsY, int octaves, int seed)
    {
        var height = new float[Size * Size];
        float amplitude = 1;
        for (int octave = 0; octave < octaves; octave++, cellsX *= 2, cellsY *= 2, amplitude *= .5f)
            AddOctave(height, cellsX, cellsY, amplitude, seed + octave);

        return Even(height);
    }

    /// <summary>For each place the share of the tile that is lower, up to 255.</summary>
    private static byte[] Even(float[] height)
    {
        const int steps = 1 << 16;
        float lowest = height.Min(), size = (height.Max() - lowest) / (steps - 1);
        int[] step = [.. height.Select(value => (int)((value - lowest) / size))], lower = new int[steps + 1];
        foreach (int value in step)
            lower[value + 1]++;
        for (int i = 1; i < steps; i++)
            lower[i] += lower[i - 1];
        return [.. step.Select(value => (byte)(lower[value] * 255L / height.Length))];
    }

    private static void AddOctave(float[] height, int cellsX, int cellsY, float amplitude, int seed)
    {
        var random = new Random(seed);
        var slopes = new Vector2[cellsX * cellsY];
        for (int i = 0; i < slopes.Length; i++)
        {
            double angle = random.NextDouble() * Math.Tau;
            slopes[i] = new((float)Math.Cos(angle), (float)Math.Sin(angle));
        }

        for (int y = 0; y < Size; y++)
        {
            for (int x = 0; x < Size; x++)
            {
                var place = new Vector2((float)x * cellsX / Size, (float)y * cellsY / Size);
                int column = (int)place.X, row = (int)place.Y;
                var inside = new Vector2(place.X - column, place.Y - row);
                float top = float.Lerp(Slope(0, 0), Slope(1, 0), Ease(inside.X));
                float low = float.Lerp(Slope(0, 1), Slope(1, 1), Ease(inside.X));
                height[y * Size + x] += float.Lerp(top, low, Ease(inside.Y)) * amplitude;

                float Slope(int right, int down) =>
                    Vector2.Dot(slopes[(row + down) % cellsY * cellsX + (column + right) % cellsX], inside - new Vector2(right, down));
            }
        }
    }

    private static float Ease(float t) => t * t * t * (t * (t * 6 - 15) + 10);
}

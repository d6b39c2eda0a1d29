namespace Solvira.Engine;

/// <summary>Numbers that change smoothly, for whatever should waver instead of jumping.</summary>
public static class Noise
{
    private static readonly Vector2[] Slopes = [.. Enumerable.Range(0, 8).Select(i => new Vector2(MathF.Cos(i * MathF.PI / 4), MathF.Sin(i * MathF.PI / 4)))];

    /// <summary>Perlin noise from 0 to 1: the same for the same point, without a pattern that repeats.</summary>
    public static float Perlin(float x, float y)
    {
        int left = (int)MathF.Floor(x), bottom = (int)MathF.Floor(y);
        x -= left;
        y -= bottom;
        float u = Fade(x), v = Fade(y);
        float below = float.Lerp(Slope(left, bottom, x, y), Slope(left + 1, bottom, x - 1, y), u);
        float above = float.Lerp(Slope(left, bottom + 1, x, y - 1), Slope(left + 1, bottom + 1, x - 1, y - 1), u);
        return Math.Clamp(.5f + float.Lerp(below, above, v) / MathF.Sqrt(2), 0, 1);
    }

    private static float Fade(float t) => t * t * t * (t * (t * 6 - 15) + 10);

    /// <summary>How high the slope of a corner of the grid has risen at a distance from it.</summary>
    private static float Slope(int column, int row, float x, float y)
    {
        uint hash = (uint)column * 0x9E3779B1 ^ (uint)row * 0x85EBCA77;
        hash = (hash ^ hash >> 15) * 0xC2B2AE3D;
        return Vector2.Dot(Slopes[hash >> 29], new(x, y));
    }
}

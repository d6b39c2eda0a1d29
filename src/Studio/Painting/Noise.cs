namespace Solvira.Studio.Painting;

/// <summary>Chance that always falls the same way.</summary>
internal static class Noise
{
    /// <summary>A number from 0 to 1 for three whole numbers.</summary>
    public static float Hash(int x, int y, int z)
    {
        uint hash = (uint)x * 374761393u + (uint)y * 668265263u + (uint)z * 2147483647u;
        hash = (hash ^ hash >> 13) * 1274126177u;
        hash ^= hash >> 16;
        return (hash & 0xffffff) / 16777216f;
    }

    /// <summary>Soft hills between 0 and 1, one unit wide.</summary>
    public static float Value(Vector3 place)
    {
        int x = (int)MathF.Floor(place.X), y = (int)MathF.Floor(place.Y), z = (int)MathF.Floor(place.Z);
        Vector3 part = place - new Vector3(x, y, z);
        part *= part * (new Vector3(3) - 2 * part);
        return float.Lerp(Plane(z), Plane(z + 1), part.Z);

        float Plane(int depth) => float.Lerp(
            float.Lerp(Hash(x, y, depth), Hash(x + 1, y, depth), part.X),
            float.Lerp(Hash(x, y + 1, depth), Hash(x + 1, y + 1, depth), part.X), part.Y);
    }

    /// <summary>Hills with smaller hills upon them.</summary>
    public static float Rough(Vector3 place) =>
        .55f * Value(place) + .28f * Value(place * 2.1f + new Vector3(9)) + .17f * Value(place * 4.3f + new Vector3(31));
}

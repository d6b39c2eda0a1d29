namespace Solvira.Studio.Places;

/// <summary>
/// How a place is seen. Positions are metres: x to the right of the viewer, y up from the ground, z away.
/// </summary>
/// <param name="Width">Pixels of the picture.</param>
/// <param name="Horizon">The height of the eye line on the picture, from above.</param>
internal sealed record Camera(int Width, float Horizon = 900)
{
    /// <summary>The height of every picture.</summary>
    public const int Height = 2048;

    /// <summary>Pixels of one metre at a distance of one metre.</summary>
    public const float Focal = 1700;

    /// <summary>The viewer's eyes above the ground.</summary>
    public const float Eye = 1.5f;

    public float Middle => Width / 2f;

    /// <summary>The way from the eye through a pixel, one metre deep.</summary>
    public Vector3 Ray(float x, float y) => new((x - Middle) / Focal, (Horizon - y) / Focal, 1);

    /// <summary>The point at which one looks through a pixel, at a distance.</summary>
    public Vector3 Point(float x, float y, float distance) => new Vector3(0, Eye, 0) + Ray(x, y) * distance;

    /// <summary>Where a point shows on the picture.</summary>
    public Vector2 Project(Vector3 point) => new(Middle + Focal * point.X / point.Z, Horizon - Focal * (point.Y - Eye) / point.Z);

    /// <summary>Puts a drawing in centimetres on a plane: its origin, and the directions of its x and y.</summary>
    public SKMatrix Plane(Vector3 origin, Vector3 right, Vector3 down)
    {
        right *= .01f;
        down *= .01f;
        return new(
            Middle * right.Z + Focal * right.X, Middle * down.Z + Focal * down.X, Middle * origin.Z + Focal * origin.X,
            Horizon * right.Z - Focal * right.Y, Horizon * down.Z - Focal * down.Y, Horizon * origin.Z - Focal * (origin.Y - Eye),
            right.Z, down.Z, origin.Z);
    }

    /// <summary>The nearness of a plane (one divided by the distance), which changes evenly over the picture.</summary>
    public Nearness NearnessOf(Vector3 origin, Vector3 right, Vector3 down)
    {
        Vector3 normal = Vector3.Cross(right, down);
        float distance = Vector3.Dot(normal, origin) - normal.Y * Eye;
        return new((normal.Z - normal.X * Middle / Focal + normal.Y * Horizon / Focal) / distance, normal.X / Focal / distance, -normal.Y / Focal / distance);
    }
}

/// <summary>One divided by the distance at the upper left pixel, and what each pixel to the right and down adds.</summary>
internal readonly record struct Nearness(float Start, float Right, float Down)
{
    public static Nearness At(float distance) => new(1 / distance, 0, 0);
}

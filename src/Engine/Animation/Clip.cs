namespace Solvira.Engine;

/// <summary>
/// How a node moves, by curves over seconds. Everything is relative to how the node stands at rest, so that one
/// clip fits many nodes, and what has no curve stays alone.
/// </summary>
public sealed class Clip
{
    /// <summary>Canvas units to the right.</summary>
    public Curve? X { get; init; }

    /// <summary>Canvas units up.</summary>
    public Curve? Y { get; init; }

    /// <summary>Times the width at rest.</summary>
    public Curve? Width { get; init; }

    /// <summary>Times the height at rest.</summary>
    public Curve? Height { get; init; }

    /// <summary>Degrees, counter-clockwise.</summary>
    public Curve? Rotation { get; init; }

    /// <summary>Times the opacity at rest.</summary>
    public Curve? Alpha { get; init; }

    /// <summary>On: starts again at its end.</summary>
    public bool Loops { get; init; }

    /// <summary>When the last of its curves ends, in seconds.</summary>
    public float Length => Longest(X, Longest(Y, Longest(Width, Longest(Height, Longest(Rotation, Longest(Alpha, 0))))));

    internal Pose At(float time) => new(
        new(X?.At(time) ?? 0, Y?.At(time) ?? 0),
        new(Width?.At(time) ?? 1, Height?.At(time) ?? 1),
        Rotation?.At(time) ?? 0,
        Alpha?.At(time) ?? 1);

    private static float Longest(Curve? curve, float other) => MathF.Max(curve?.Length ?? 0, other);
}

/// <summary>What an animation makes of a node at one moment, relative to how it stands at rest.</summary>
internal readonly record struct Pose(Vector2 Offset, Vector2 Scale, float Rotation, float Alpha)
{
    public static readonly Pose Rest = new(Vector2.Zero, Vector2.One, 0, 1);

    public static Pose Between(Pose from, Pose to, float share) => new(
        Vector2.Lerp(from.Offset, to.Offset, share),
        Vector2.Lerp(from.Scale, to.Scale, share),
        float.Lerp(from.Rotation, to.Rotation, share),
        float.Lerp(from.Alpha, to.Alpha, share));
}

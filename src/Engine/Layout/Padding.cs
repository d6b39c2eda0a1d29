namespace Solvira.Engine;

/// <summary>Distances from the four sides of a rectangle.</summary>
public readonly record struct Padding(float Left, float Top, float Right, float Bottom)
{
    public Padding(float sides, float ends) : this(sides, ends, sides, ends)
    {
    }

    public float Width => Left + Right;

    public float Height => Top + Bottom;

    public static implicit operator Padding(float all) => new(all, all, all, all);
}

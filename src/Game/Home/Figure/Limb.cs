namespace Solvira.Home;

/// <summary>
/// A part of a figure that moves as one, with everything that hangs on it. Turns and moves are shares of how far it may
/// go, from -1 to 1.
/// </summary>
/// <param name="parent">What it hangs on.</param>
/// <param name="pivot">What it turns around, in units of the figure.</param>
/// <param name="reach">The most that it may turn, in degrees, and move to the right and down.</param>
public sealed class Limb(Limb? parent, Vector2 pivot, Vector3 reach)
{
    /// <summary>Clockwise.</summary>
    public float Turn { get; set; }

    public float X { get; set; }

    /// <summary>Downwards.</summary>
    public float Y { get; set; }

    /// <summary>Times its height, as measured from its pivot.</summary>
    public float Stretch { get; set; } = 1;

    /// <summary>From where the limb was painted to where it is now.</summary>
    internal Matrix3x2 Transform { get; private set; } = Matrix3x2.Identity;

    /// <summary>Whether it is the other limb, or moves with it.</summary>
    internal bool BelongsTo(Limb other) => this == other || parent?.BelongsTo(other) == true;

    /// <summary>Parents come first.</summary>
    internal void Arrange()
    {
        Matrix3x2 own = Matrix3x2.CreateScale(1, Stretch, pivot)
            * Matrix3x2.CreateRotation(Turn * reach.X * MathF.PI / 180, pivot)
            * Matrix3x2.CreateTranslation(X * reach.Y, Y * reach.Z);
        Transform = parent == null ? own : own * parent.Transform;
    }
}

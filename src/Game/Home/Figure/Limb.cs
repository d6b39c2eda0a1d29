namespace Solvira.Home;

/// <summary>
/// A part of a figure that moves as one, with everything that hangs on it. Its numbers say how far it is from where it
/// was painted.
/// </summary>
public sealed class Limb(Limb? parent, Vector2 pivot)
{
    /// <summary>Degrees, clockwise.</summary>
    public float Turn { get; set; }

    /// <summary>Units of the figure, to the right and down.</summary>
    public Vector2 Move { get; set; }

    /// <summary>Times its height, as measured from its pivot.</summary>
    public float Stretch { get; set; } = 1;

    /// <summary>From where the limb was painted to where it is now.</summary>
    internal Matrix3x2 Transform { get; private set; } = Matrix3x2.Identity;

    /// <summary>Parents come first.</summary>
    internal void Update()
    {
        var own = Matrix3x2.CreateScale(1, Stretch, pivot) * Matrix3x2.CreateRotation(Turn * MathF.PI / 180, pivot) * Matrix3x2.CreateTranslation(Move);
        Transform = parent == null ? own : own * parent.Transform;
    }
}

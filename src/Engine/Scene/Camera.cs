namespace Solvira.Engine;

/// <summary>
/// Turns its node into a world of its own: children are placed in world units, and the camera shows the part
/// of the world around its position. Put it on a node that covers the canvas, with the pivot in the middle.
/// </summary>
public sealed class Camera : Component
{
    /// <summary>The point of the world in the middle of the picture.</summary>
    public Vector2 Position { get; set => Change(ref field, value); }

    /// <summary>Half of the visible height, in world units.</summary>
    public float HalfHeight { get; set => Change(ref field, value); } = 5;

    /// <summary>Moves the picture without moving the camera, in world units.</summary>
    public Vector2 Shake { get; set => Change(ref field, value); }

    /// <summary>Canvas units a world unit.</summary>
    public float UnitSize => Stage.Size.Y / (2 * HalfHeight);

    public Vector2 WorldToCanvas(Vector2 point) => Node.ToWorld(point);

    public Vector2 CanvasToWorld(Vector2 point) => Node.ToLocal(point);

    protected override void Created() => Apply();

    private void Apply()
    {
        if (!HasNode || Node.Stage == null)
            return;
        Node.Scale = new(UnitSize);
        Node.Position = -(Position + Shake) * UnitSize;
    }

    private void Change<T>(ref T field, T value)
    {
        field = value;
        Apply();
    }
}

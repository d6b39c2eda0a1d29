namespace Solvira.Engine;

/// <summary>One finger or the mouse, as a component sees it. Points are on the stage.</summary>
public class Pointer
{
    /// <summary>0 for the mouse and the first finger.</summary>
    public int Id { get; internal set; }

    public Vector2 Position { get; internal set; }

    /// <summary>The way since the last event.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>Where it was pressed.</summary>
    public Vector2 PressedAt { get; internal set; }

    public bool IsDown { get; internal set; }

    /// <summary>The foremost node under the pointer, or null.</summary>
    public Node? Over { get; internal set; }

    /// <summary>Turns of the wheel; positive is up and to the right.</summary>
    public Vector2 Wheel { get; internal set; }
}

/// <summary>
/// A component whose node can be touched. The foremost one under a pointer takes the event, and the nearest node at
/// or above it with components that listen for the event handles it; all of them hear it. What is switched off
/// begins to hear nothing, but still hears the end of what it has begun.
/// </summary>
public interface IHitArea
{
    /// <summary>Whether a point of the node's own space is part of the area.</summary>
    bool Covers(Vector2 local);
}

public interface IPointerEnter
{
    void PointerEnter(Pointer pointer);
}

public interface IPointerExit
{
    void PointerExit(Pointer pointer);
}

public interface IPointerDown
{
    void PointerDown(Pointer pointer);
}

public interface IPointerUp
{
    /// <summary>Released, inside or outside, or taken over by somebody else's drag.</summary>
    void PointerUp(Pointer pointer);
}

public interface IPointerClick
{
    /// <summary>Pressed and released on the same handler without becoming a drag.</summary>
    void PointerClick(Pointer pointer);
}

public interface IPointerHold
{
    /// <summary>Pressed in one place for a while; no click follows.</summary>
    void PointerHold(Pointer pointer);
}

/// <summary>
/// Receives a whole drag: the one who gets its start gets the rest, wherever the pointer goes. A second finger cannot
/// drag it at the same time.
/// </summary>
public interface IDraggable
{
    void DragStart(Pointer pointer);

    void Drag(Pointer pointer);

    void DragEnd(Pointer pointer);
}

public interface IPointerWheel
{
    void PointerWheel(Pointer pointer);
}

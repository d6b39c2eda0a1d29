namespace Solvira.Engine;

/// <summary>Something in a node that needs room: a text, a group.</summary>
public interface ILayoutElement
{
    /// <summary>The wanted size when no more than the given width is available.</summary>
    Vector2 PreferredSize(float availableWidth);

    /// <summary>What it can do with when room is short. Text breaks into lines, but keeps them all.</summary>
    Vector2 SmallestSize(float availableWidth) => new(0, PreferredSize(availableWidth).Y);
}

/// <summary>Sets the size of its own node or the slots of the node's children when something in it changed.</summary>
public interface ILayoutController
{
    void Arrange();
}

/// <summary>The part of a parent in which a group places a child; the child's anchors refer to it.</summary>
/// <param name="Corner">The lower left corner, seen from the parent's.</param>
public readonly record struct Slot(Vector2 Corner, Vector2 Size);

/// <summary>Places what it shows inside its node, once the node's rectangle is settled for this pass.</summary>
internal interface ILayoutContent
{
    void ArrangeContent();
}

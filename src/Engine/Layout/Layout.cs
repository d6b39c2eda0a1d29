namespace Solvira.Engine;

/// <summary>Says how much room its node would like, so that groups and fitters can give it.</summary>
public interface ILayoutElement
{
    /// <summary>The wanted size when no more than the given width is available.</summary>
    Vector2 PreferredSize(float availableWidth);
}

/// <summary>Sets the size of its own node or the places of the node's children when something in it changed.</summary>
public interface ILayoutController
{
    void Arrange();
}

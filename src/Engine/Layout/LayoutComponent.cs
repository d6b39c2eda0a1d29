namespace Solvira.Engine;

/// <summary>A component whose settings decide how its node and the nodes around it are laid out.</summary>
public abstract class LayoutComponent : Component
{
    /// <summary>Changes a setting and asks for a new layout when it differs.</summary>
    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (HasNode)
            Node.MarkLayout();
    }
}

namespace Solvira.Engine;

/// <summary>Something painted in the node's rectangle, which keeps touches from what lies behind it.</summary>
public abstract class Graphic : Component, IHitArea
{
    /// <summary>Off: touches fall through to what lies behind.</summary>
    public bool TakesTouches { get; set; } = true;

    public SKColor Color { get; set => Set(ref field, value); } = SKColors.White;

    public virtual bool Covers(Vector2 local) => TakesTouches && Node.ContainsLocal(local);

    /// <summary>Changes a setting and asks for a new picture when it differs.</summary>
    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Invalidate();
    }
}

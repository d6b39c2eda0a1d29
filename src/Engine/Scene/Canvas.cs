namespace Solvira.Engine;

/// <summary>
/// Lifts a node out of its parents' drawing order: nodes with a sorted canvas are drawn by layer, then by
/// order, then as they stand in the tree. Pictures of the world are sorted among windows in the same way.
/// </summary>
public sealed class Canvas : Component
{
    /// <summary>Off: the node is drawn where its parent stands.</summary>
    public bool OverrideSorting { get; set => Change(ref field, value); } = true;

    /// <summary>A name from <see cref="Stage.SortingLayers"/>.</summary>
    public string Layer { get; set => Change(ref field, value); } = SortingLayer.Main;

    public int Order { get; set => Change(ref field, value); }

    internal bool IsSorted => IsActive && OverrideSorting;

    protected override void OnEnabled() => Stage.Sort(this, true);

    protected override void OnDisabled() => Node.Stage?.Sort(this, false);

    private void Change<T>(ref T field, T value)
    {
        field = value;
        if (!HasNode)
            return;
        Node.Stage?.SortingChanged();
        Invalidate();
    }
}

/// <summary>The layers that every stage knows, from back to front.</summary>
public static class SortingLayer
{
    public const string Main = "Main";
    public const string Popup = "Popup";
    public const string Modal = "Modal";
    public const string Tutorial = "Tutorial";
}

namespace Tavrel.Game.Field;

/// <summary>A cell of the board, and the element in it.</summary>
public sealed class FieldCellComponent : Component
{
    public IFieldElementPresenter? FieldElementPresenter { get; internal set; }

    public bool IsInLockedRegion { get; private set; }

    public Node ObjectContainer => Node;
}

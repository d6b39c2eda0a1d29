using Tavrel.Core.FieldElements;

namespace Tavrel.Game.Field;

/// <summary>What lies on the merge board.</summary>
public sealed class FieldLogicModel
{
    public Dictionary<GridPoint, FieldCellComponent> CellComponents { get; } = [];
}

/// <summary>A cell of the board, and the element in it.</summary>
public sealed class FieldCellComponent : Component
{
    public IFieldElementPresenter? FieldElementPresenter { get; internal set; }
}

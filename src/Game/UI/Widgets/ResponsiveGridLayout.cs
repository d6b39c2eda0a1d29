namespace Solvira.UI.Widgets;

/// <summary>Keeps the cells of a grid square, however wide its parent is.</summary>
public sealed class ResponsiveGridLayout : Component
{
    protected override void Created() => AdjustCellSize();

    protected override void Resized() => AdjustCellSize();

    private void AdjustCellSize()
    {
        if (Node.Get<GridGroup>() is not { Columns: > 0 } grid || Node.Parent is not { } parent)
            return;
        grid.CellWidth = grid.CellHeight = (parent.Width - grid.Padding.Width - grid.Spacing.X * (grid.Columns - 1)) / grid.Columns;
    }
}

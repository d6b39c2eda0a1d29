namespace Tavrel.Core.FieldElements;

/// <summary>A cell of the board: its row from the top and its column from the left.</summary>
public readonly record struct GridPoint(int X, int Y)
{
    /// <summary>No cell.</summary>
    public static readonly GridPoint Default = new(-1, -1);

    public static GridPoint Create(int row, int column) => new(row, column);
}

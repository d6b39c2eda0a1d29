namespace Tavrel.Core.FieldElements;

/// <summary>A cell of the board.</summary>
/// <param name="X">The row, counted from the top.</param>
/// <param name="Y">The column, counted from the left.</param>
public readonly record struct GridPoint(int X, int Y) : IComparable<GridPoint>
{
    /// <summary>No cell.</summary>
    public static readonly GridPoint Default = new(-1, -1);

    public static GridPoint Create(int row, int column) => new(row, column);

    /// <summary>Row by row.</summary>
    public int CompareTo(GridPoint other) => X != other.X ? X.CompareTo(other.X) : Y.CompareTo(other.Y);

    public override int GetHashCode() => unchecked((X * 397) ^ Y);

    public override string ToString() => $"(Row: {X}, Column: {Y})";

    /// <summary>The steps to another cell, up, down and sideways.</summary>
    public int DistanceTo(GridPoint other) => Math.Abs(X - other.X) + Math.Abs(Y - other.Y);
}

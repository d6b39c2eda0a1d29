namespace Tavrel.Game.Field;

/// <summary>Where the cells of a board lie in the room that they have. They are square, and stand in the middle.</summary>
/// <param name="Corner">The lower left corner of the grid.</param>
/// <param name="Cell">The side of a cell.</param>
/// <param name="Spacing">What lies between two cells.</param>
/// <param name="Rows">How many rows there are, so that they can be counted from the top.</param>
public readonly record struct BoardGrid(Vector2 Corner, float Cell, float Spacing, int Rows)
{
    public static BoardGrid Fit(Vector2 room, int columns, int rows, float spacing)
    {
        Vector2 gaps = spacing * new Vector2(columns - 1, rows - 1);
        Vector2 sides = (room - gaps) / new Vector2(columns, rows);
        float cell = MathF.Min(sides.X, sides.Y);
        return new((room - gaps - cell * new Vector2(columns, rows)) / 2, cell, spacing, rows);
    }

    /// <summary>A rectangle of cells, named by its upper left and lower right one.</summary>
    public Place PlaceOf(GridPoint first, GridPoint last)
    {
        float step = Cell + Spacing;
        Vector2 corner = Corner + step * new Vector2(first.Y, Rows - 1 - last.X);
        Vector2 size = step * new Vector2(last.Y - first.Y + 1, last.X - first.X + 1) - new Vector2(Spacing);
        return new(Vector2.Zero, Vector2.Zero, Vector2.Zero, corner, size);
    }
}

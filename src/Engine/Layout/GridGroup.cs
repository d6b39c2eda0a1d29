namespace Solvira.Engine;

/// <summary>Places the children in rows of equally wide cells, read like a page.</summary>
public sealed class GridGroup : Group
{
    /// <summary>How many cells a row has, or 0 for as many as fit.</summary>
    public int Columns { get; set => Set(ref field, value); }

    /// <summary>0 divides the width evenly among the columns.</summary>
    public float CellWidth { get; set => Set(ref field, value); }

    /// <summary>0 makes each row as high as its highest child needs.</summary>
    public float CellHeight { get; set => Set(ref field, value); }

    /// <summary>The distance between columns, and the one between rows.</summary>
    public Vector2 Spacing { get; set => Set(ref field, value); }

    protected override Vector2 SizeOf(float width, bool smallest)
    {
        int columns = ColumnsIn(width);
        float cell = WidthOfCell(width, columns);
        float height = -Spacing.Y;
        for (int first = 0; first < Items.Count; first += columns)
            height += HeightOfRow(first, columns, cell) + Spacing.Y;
        return new(columns * (cell + Spacing.X) - Spacing.X, MathF.Max(0, height));
    }

    protected override void PlaceItems(Vector2 room)
    {
        int columns = ColumnsIn(room.X);
        float cell = WidthOfCell(room.X, columns);
        float indent = Indent(room.X - columns * (cell + Spacing.X) + Spacing.X);
        float top = 0;
        for (int first = 0; first < Items.Count; first += columns)
        {
            float height = HeightOfRow(first, columns, cell);
            for (int i = first; i < Math.Min(first + columns, Items.Count); i++)
                Give(Items[i], indent + (i - first) * (cell + Spacing.X), top, cell, height);
            top += height + Spacing.Y;
        }
    }

    private int ColumnsIn(float width)
    {
        if (Columns > 0)
            return Columns;
        if (CellWidth <= 0 || float.IsInfinity(width))
            return Math.Max(1, Items.Count);
        // A hair more, so that a width made for whole cells does not lose one to rounding.
        return Math.Max(1, (int)((width + Spacing.X) / (CellWidth + Spacing.X) + .001f));
    }

    private float WidthOfCell(float width, int columns)
    {
        if (CellWidth > 0)
            return CellWidth;
        if (float.IsFinite(width))
            return (width - Spacing.X * (columns - 1)) / columns;
        float widest = 0;
        for (int i = 0; i < Items.Count; i++)
            widest = MathF.Max(widest, Items[i].WantedRoom(0, width).Preferred);
        return widest;
    }

    private float HeightOfRow(int first, int columns, float cellWidth)
    {
        if (CellHeight > 0)
            return CellHeight;
        float highest = 0;
        for (int i = first; i < Math.Min(first + columns, Items.Count); i++)
            highest = MathF.Max(highest, Items[i].WantedRoom(1, cellWidth).Preferred);
        return highest;
    }
}

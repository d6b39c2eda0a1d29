namespace Solvira.Engine;

/// <summary>
/// Where a node lies in its parent. Everything counts upwards from the lower left corner: anchors and pivot
/// are shares of a side, position and size are canvas units. The named places take distances from the edge
/// that they name, so that a template reads like the picture's description.
/// </summary>
public readonly record struct Place(Vector2 AnchorMin, Vector2 AnchorMax, Vector2 Pivot, Vector2 Position, Vector2 SizeDelta)
{
    /// <summary>Covers the parent, short of the given margins.</summary>
    public static Place Fill(float left = 0, float top = 0, float right = 0, float bottom = 0) =>
        new(Vector2.Zero, Vector2.One, new(.5f, .5f), new((left - right) / 2, (bottom - top) / 2), new(-left - right, -top - bottom));

    /// <summary>In the parent's middle, moved by x to the right and y up.</summary>
    public static Place Middle(float width, float height, float x = 0, float y = 0) => At(new(.5f, .5f), width, height, x, y);

    /// <summary>Centred, hanging from the upper edge.</summary>
    public static Place Top(float top, float width, float height, float x = 0) => At(new(.5f, 1), width, height, x, -top);

    /// <summary>Centred, standing on the lower edge.</summary>
    public static Place Bottom(float bottom, float width, float height, float x = 0) => At(new(.5f, 0), width, height, x, bottom);

    /// <summary>Halfway up the left edge.</summary>
    public static Place Left(float left, float width, float height, float y = 0) => At(new(0, .5f), width, height, left, y);

    /// <summary>Halfway up the right edge.</summary>
    public static Place Right(float right, float width, float height, float y = 0) => At(new(1, .5f), width, height, -right, y);

    public static Place TopLeft(float left, float top, float width, float height) => At(new(0, 1), width, height, left, -top);

    public static Place TopRight(float right, float top, float width, float height) => At(new(1, 1), width, height, -right, -top);

    public static Place BottomLeft(float left, float bottom, float width, float height) => At(new(0, 0), width, height, left, bottom);

    public static Place BottomRight(float right, float bottom, float width, float height) => At(new(1, 0), width, height, -right, bottom);

    /// <summary>As wide as the parent, short of the margins, hanging from the upper edge.</summary>
    public static Place TopRow(float top, float height, float left = 0, float right = 0) =>
        new(new(0, 1), new(1, 1), new(.5f, 1), new((left - right) / 2, -top), new(-left - right, height));

    /// <summary>As wide as the parent, halfway up.</summary>
    public static Place MiddleRow(float height) => new(new(0, .5f), new(1, .5f), new(.5f), Vector2.Zero, new(0, height));

    /// <summary>As wide as the parent, short of the margins, standing on the lower edge.</summary>
    public static Place BottomRow(float bottom, float height, float left = 0, float right = 0) =>
        new(new(0, 0), new(1, 0), new(.5f, 0), new((left - right) / 2, bottom), new(-left - right, height));

    /// <summary>A rectangle whose pivot lies on its anchor.</summary>
    public static Place At(Vector2 anchor, float width, float height, float x = 0, float y = 0) =>
        new(anchor, anchor, anchor, new(x, y), new(width, height));
}

namespace Solvira.UI;

/// <summary>The five surfaces on which everything of the interface stands.</summary>
public static class Surfaces
{
    /// <summary>What floats over a picture: clear enough to see the place, dark enough to read.</summary>
    public static Panel Glass(float radius = 32) => new() { Color = Theme.Shade.Strong(.74f), Radius = radius };

    /// <summary>A window with a list or pages: an index card of the museum.</summary>
    public static Panel Sheet() => new()
    {
        Color = Theme.Sheet,
        Radius = 44,
        Texture = Theme.Paper,
        Shadow = Shade(.38f, 16, 26),
        StrokeColor = SKColor.Parse("#fffdf6").Strong(.8f),
        StrokeWidth = 3,
    };

    /// <summary>One question, message or reward: a luggage tag.</summary>
    public static Panel Tag() => new()
    {
        Color = Theme.Card,
        Cut = Corners.Top(74),
        Radius = Corners.Bottom(40),
        Texture = Theme.Paper,
        Shadow = Shade(.42f, 16, 26),
    };

    /// <summary>A row or a tile on a sheet.</summary>
    public static Panel Card(float radius = 28) => new()
    {
        Color = Theme.Card,
        Radius = radius,
        Texture = Theme.FinePaper,
        Shadow = Shade(.13f, 4, 7),
    };

    /// <summary>A hollow for an item, a picture or typing.</summary>
    public static Panel Well(float radius = 24) => new()
    {
        Color = Theme.Well,
        Radius = radius,
        InnerShadow = new(SKColor.Parse("#7a5236").Strong(.2f), 0, 14),
    };

    /// <summary>A golden line around what waits for the player.</summary>
    public static Panel Ring(float radius) => new() { Color = SKColors.Transparent, Radius = radius, StrokeColor = Theme.Gold, StrokeWidth = 6, TakesTouches = false };

    /// <summary>A round picture, of which a part can show like that of a pie.</summary>
    public static Sprite Disc(SKColor color)
    {
        const int size = 160;
        using SKSurface surface = SKSurface.Create(new SKImageInfo(size, size));
        using var paint = new SKPaint { IsAntialias = true, Color = color };
        surface.Canvas.DrawCircle(size / 2f, size / 2f, size / 2f, paint);
        return new Sprite(surface.Snapshot());
    }

    public static Shadow Shade(float strength, float down, float blur) => new(Theme.Shade.Strong(strength), down, blur);

    /// <summary>A colour that covers so much of what lies behind it, from 0 to 1.</summary>
    internal static SKColor Strong(this SKColor color, float share) => color.WithAlpha((byte)(255 * share));
}

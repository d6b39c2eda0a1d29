namespace Solvira.Gallery;

/// <summary>Surfaces and pictures.</summary>
internal static class PicturesPage
{
    private static readonly SKColor Card = SKColor.Parse("#fffaf0");
    private static readonly SKColor Well = SKColor.Parse("#ead9b9");
    private static readonly SKColor Main = SKColor.Parse("#c4583a");
    private static readonly SKColor Calm = SKColor.Parse("#4d7b72");
    private static readonly SKColor Shade = SKColor.Parse("#2c1f35");

    public static Node Build() => new("Pictures")
    {
        new Node("Card", Place.TopLeft(40, 40, 300, 200))
        {
            new Panel { Color = Card, Radius = 28, Shadow = new(Shade.WithAlpha(60), 8, 12) },
        },
        new Node("Tag", Place.TopLeft(390, 40, 300, 200))
        {
            new Panel { Color = Card, Radius = Corners.Bottom(40), Cut = Corners.Top(50), Shadow = new(Shade.WithAlpha(100), 16, 26) },
        },
        new Node("Tab", Place.TopLeft(740, 40, 300, 200))
        {
            new Panel { Color = Main, ColorBelow = Calm, Radius = Corners.Top(40), StrokeColor = Shade, StrokeWidth = 8 },
        },
        new Node("Well", Place.TopLeft(40, 300, 300, 200))
        {
            new Panel { Color = Well, Radius = 200 },
        },
    };
}

/*
 * Shows what panels, pictures, shapes, masks and spotlights can draw, in rows of labelled samples.
 * Build holds nearly everything as one nested expression, with one small node per sample. The
 * helpers serve what repeats, such as shadows, fits and dark layers, and Faded, which needs a
 * statement of its own. Nearly all pictures use the same landscape, so that neighbours in a row
 * can be compared.
 */
namespace Solvira.Gallery;

/// <summary>Surfaces, sprites in every fit, masks and a dark layer with a hole.</summary>
internal static class PicturesPage
{
    /// <summary>
    /// The second outline, the handle, is left open at its end. That suits the "Drawn" sample,
    /// which follows the path with a pen instead of filling it.
    /// </summary>
    private const string Cup = "M4 6 L40 6 L36 38 C35 42 32 44 28 44 L16 44 C12 44 9 42 8 38 Z M39 13 C52 11 52 31 37 30";

    /// <summary>
    /// A closed outline drawn around the origin, with x from about -30 to 30, so half of its
    /// coordinates are negative. It is used filled.
    /// </summary>
    private const string Heart = "M0 24 C-30 4 -28 -20 -13 -20 C-5 -20 0 -14 0 -10 C0 -14 5 -20 13 -20 C28 -20 30 4 0 24 Z";

    /// <summary>
    /// Some numbers here depend on each other. The round mask has a radius of 85, half of its 170
    /// by 170 node, which makes it a circle; change one and the other has to follow. The fill
    /// amounts are shares of the whole: .6 shows three fifths of the picture, counted from the side
    /// that FillFrom names.
    /// </summary>
    public static Node Build() => Samples.Page("Pictures",
        Samples.Heading("Surfaces"),
        Samples.Row(170,
            new("Card") { new Panel { Color = Theme.Card, Radius = 28, Texture = Theme.FinePaper, Shadow = Soft(.13f, 4, 7) } },
            new("Tag") { new Panel { Color = Theme.Card, Cut = Corners.Top(50), Radius = Corners.Bottom(40), Texture = Theme.Paper, Shadow = Soft(.3f, 8, 12) } },
            new("Well") { new Panel { Color = Theme.Well, Radius = 24, InnerShadow = new(SKColor.Parse("#337a5236"), 4, 12) } },
            new("Line") { new Panel { Color = Theme.Card, Radius = 28, StrokeColor = Theme.Gold, StrokeWidth = 6 } },
            new("Gradient") { new Panel { Color = Theme.Gold, ColorBelow = Theme.Main, Radius = Corners.Top(60) } }),
        Samples.Heading("Fits"),
        Samples.Row(200,
            Framed("Stretch", PictureFit.Stretch),
            Framed("Inside", PictureFit.Inside),
            Framed("Cover", PictureFit.Cover),
            new("Sliced") { new Picture(Samples.Frame) { Fit = PictureFit.Sliced } },
            new("Tiled") { new Picture(Samples.Cloth) { Fit = PictureFit.Tiled } }),
        Samples.Heading("Tints, flips and parts"),
        Samples.Row(120,
            new("Tint") { new Picture(Samples.Landscape) { Color = SKColor.Parse("#f0b98a") } },
            new("Flip") { new Picture(Samples.Landscape) { FlipX = true } },
            new("From left") { new Picture(Samples.Landscape) { FillAmount = .6f } },
            new("From below") { new Picture(Samples.Landscape) { FillAmount = .6f, FillFrom = FillFrom.Bottom } },
            new("Clock") { new Picture(Samples.Landscape) { FillAmount = .7f, FillFrom = FillFrom.Clockwise } }),
        Samples.Heading("Shapes and masks"),
        Samples.Row(170,
            new("Filled") { new Shape(Heart) { Color = Theme.Main, Shadow = Soft(.3f, 6, 6) } },
            new("Drawn") { new Shape(Cup) { Color = Theme.Ink, Pen = 3 } },
            new("Round") { new Node("Mask", Place.Middle(170, 170)) { new Mask { Radius = 85 }, new Node { new Picture(Samples.Landscape) { Fit = PictureFit.Cover } } } },
            new("By picture") { new PictureMask(Samples.Stamp), new Node { new Picture(Samples.Landscape) { Fit = PictureFit.Cover } } },
            Faded()),
        Samples.Heading("A hole in the dark"),
        Samples.Row(240, Dark(new() { Center = new(-100, 0), HoleSize = new(180) }, "Round"), Dark(new() { Center = new(60, 20), HoleSize = new(300, 120), Radius = 24 }, "Rounded")));

    /// <summary>
    /// Strength is a share from 0 to 1 and becomes an alpha by cutting off the fraction: .13 gives
    /// 33 and .5 gives 127. More than 1 wouldn't fit into the byte.
    /// </summary>
    private static Shadow Soft(float strength, float down, float blur) => new(Theme.Shade.WithAlpha((byte)(255 * strength)), down, blur);

    /// <summary>
    /// The panel lies behind the picture, so wherever a fit leaves part of the frame empty, its
    /// colour shows through.
    /// </summary>
    private static Node Framed(string name, PictureFit fit) => new(name)
    {
        new Panel { Color = Theme.Well },
        new Node("Picture") { new Picture(Samples.Landscape) { Fit = fit } },
    };

    private static Node Faded()
    {
        Node node = new("Faded")
        {
            new Panel { Color = Theme.Card, Radius = 28, Shadow = Soft(.5f, 12, 12) },
            new Node("Picture", Place.Fill(20, 20, 20, 20)) { new Picture(Samples.Landscape) { Fit = PictureFit.Cover } },
        };
        // Set on the outer node and not in the colours of its parts, so that card, shadow and
        // picture fade as one sample.
        node.Alpha = .4f;
        return node;
    }

    /// <summary>
    /// Sets the colour of the spotlight it receives, so callers choose just the hole. The dark node
    /// comes after the picture and so covers it; at an alpha of 170 out of 255, about a third of
    /// the light still comes through.
    /// </summary>
    private static Node Dark(Spotlight light, string name)
    {
        light.Color = Theme.Shade.WithAlpha(170);
        return new(name) { new Node("Picture") { new Picture(Samples.Landscape) { Fit = PictureFit.Cover } }, new Node("Dark") { light } };
    }
}

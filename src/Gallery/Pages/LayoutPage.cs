/*
 * Shows how groups, grids and fitters size their children, mostly with small tiles of text. Build
 * lists the samples and hands each layout group, already set up, to Line or Grid, which puts it on
 * a panel and fills it with tiles. Windows and Shaped build their own nodes, for boxes that follow
 * their text or a ratio. The page sets few sizes itself, so what one sees comes from the layout
 * code.
 */
namespace Solvira.Gallery;

/// <summary>Groups, grids and fitters around texts that grow while one looks at them.</summary>
internal static class LayoutPage
{
    /// <summary>
    /// Each text begins with the one before it, so the windows differ in nothing but how much they
    /// have to hold.
    /// </summary>
    private static readonly string[] Lengths =
    [
        "Take it",
        "Take it with you",
        "Take it with you before the rain comes",
        "Take it with you before the rain comes, and bring it back",
    ];

    /// <summary>
    /// Seven tiles in four columns leave a second row of three. The other grid fixes the size of
    /// its cells instead, so the number of columns follows from the width.
    /// </summary>
    public static Node Build() => Samples.Page("Layout",
        Samples.Heading("A window grows with its text"),
        Windows(),
        Samples.Heading("Lines share their room"),
        Line(new HorizontalGroup { Spacing = Gap.S }, Tile("As wide"), Tile("as what"), Tile("it says")),
        Line(new HorizontalGroup { Spacing = Gap.S, Align = Align.End }, Tile("From"), Tile("the"), Tile("end")),
        Line(new HorizontalGroup { Spacing = Gap.S, Expand = true }, Tile("All"), Tile("have the same"), Tile("width")),
        Line(new HorizontalGroup { Spacing = Gap.S }, Tile("Fixed"), Tile("takes what is left", 1), Tile("Fixed")),
        Line(new HorizontalGroup { Spacing = Gap.S }, Tile("Short"), Tile("When there is too little room for all of them, the longest of them breaks first"), Tile("Short")),
        Samples.Heading("Grids"),
        Grid(new GridGroup { Columns = 4, Spacing = new(Gap.S) }, 7),
        Grid(new GridGroup { CellWidth = 130, CellHeight = 70, Spacing = new(Gap.S), Align = Align.Middle, Reverse = true }, 9),
        Samples.Heading("Proportions"),
        Samples.Row(150, Shaped("Height from width", 2, AspectMode.Height), Shaped("Inside", 1, AspectMode.Inside), Shaped("Width from height", 1.5f, AspectMode.Width)));

    /// <summary>
    /// The row shares its width equally among the columns. The window sits one level deeper, in a
    /// column with its own vertical group, so that its height can follow its text instead of being
    /// set by the row.
    /// </summary>
    private static Node Windows()
    {
        Node row = new("Windows") { new HorizontalGroup { Spacing = Gap.M, Expand = true } };
        foreach (string text in Lengths)
        {
            row.Add(new Node("Column")
            {
                new VerticalGroup(),
                new Node("Window")
                {
                    new Panel { Color = Theme.Card, Radius = 28, Texture = Theme.FinePaper },
                    new VerticalGroup { Padding = Gap.S, Spacing = Gap.XS },
                    new Node("Text") { new Label(text) { Style = Theme.Small, Color = Theme.Ink } },
                    new Node("Foot", Place.TopRow(0, 16)) { new Panel { Color = Theme.Line, Radius = 8 } },
                },
            });
        }

        return row;
    }

    /// <summary>
    /// Takes over the group it is given: the group becomes part of the new node, and its padding is
    /// overwritten. So each line needs a fresh group, and a padding set by the caller is lost.
    /// </summary>
    private static Node Line(HorizontalGroup group, params ReadOnlySpan<Node> tiles)
    {
        Node line = new("Line") { new Panel { Color = Theme.Line, Radius = 20 }, group };
        group.Padding = Gap.XS;
        foreach (Node tile in tiles)
            line.Add(tile);
        return line;
    }

    /// <summary>
    /// The flexible width on the tile counts in the line around it: at 0 the tile claims no share
    /// of the spare room, at 1 it takes what the fixed ones leave. The one on the text counts
    /// within the tile and lets the centred label fill it.
    /// </summary>
    private static Node Tile(string text, float flexible = 0) => new("Tile")
    {
        new Panel { Color = Theme.Card, Radius = 14 },
        new HorizontalGroup { Padding = new Padding(Gap.S, Gap.XS) },
        new LayoutElement { FlexibleWidth = flexible },
        new Node("Text") { new LayoutElement { FlexibleWidth = 1 }, new Label(text) { Style = Theme.Small, Color = Theme.Ink, Align = TextAlign.Center } },
    };

    private static Node Grid(GridGroup group, int count)
    {
        Node grid = new("Grid") { new Panel { Color = Theme.Line, Radius = 20 }, group };
        group.Padding = Gap.XS;
        // Counts from 1, so the numbers on the tiles show the order in which the grid places them,
        // which matters for the reversed one.
        for (int i = 1; i <= count; i++)
            grid.Add(Tile(i.ToString()));
        return grid;
    }

    /// <summary>
    /// The inner box starts at 180 by 100. The mode decides which side the fitter works out from
    /// the ratio, so the other one keeps its starting length.
    /// </summary>
    private static Node Shaped(string name, float ratio, AspectMode mode) => new(name)
    {
        new Panel { Color = Theme.Line, Radius = 20 },
        new Node("Shaped", Place.Middle(180, 100)) { new AspectFitter(ratio) { Mode = mode }, new Panel { Color = Theme.Calm, Radius = 14 } },
    };
}

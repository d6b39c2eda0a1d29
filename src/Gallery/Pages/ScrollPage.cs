/*
 * Shows two ways of scrolling, one above the other. The upper list makes its rows through MakeRow
 * and fills them by index through FillRow, so ten thousand of them needn't be written out here.
 * The lower one builds its nodes up front: a vertical list of eight strips, each a horizontal
 * scroll view of its own. In both, the content is given to the ScrollView and also added to the
 * tree beside it.
 */
namespace Solvira.Gallery;

/// <summary>Ten thousand rows of different heights, and strips that scroll sideways within a list.</summary>
internal static class ScrollPage
{
    /// <summary>
    /// Their different lengths are what gives the rows different heights.
    /// </summary>
    private static readonly string[] Remarks =
    [
        "A short one.",
        "This row says a little more than others, so that it needs two lines to say it all.",
        "Sand under the fingers, a swipe, and the list runs on by itself until it has had enough. Then it rests, and the next row waits half hidden at the edge.",
    ];

    /// <summary>
    /// Top and Bottom have the same flexible height, so they share equally what the headings leave.
    /// </summary>
    public static Node Build() => new("Scroll")
    {
        new VerticalGroup { Spacing = Gap.M, Padding = Gap.L },
        Samples.Heading("Ten thousand rows"),
        new Node("Top") { new LayoutElement { FlexibleHeight = 1 }, LongList() },
        Samples.Heading("Strips in a list"),
        new Node("Bottom") { new LayoutElement { FlexibleHeight = 1 }, Strips() },
    };

    private static Node LongList()
    {
        // Row heights depend on their texts, so 130 is an estimate and not a fixed height.
        var list = new ListView(MakeRow, FillRow) { Count = 10_000, UsualHeight = 130, Spacing = Gap.S };
        // The margin of 40 on the right keeps the rows clear of the bar, which is 16 wide.
        Node rows = new("Rows", Place.TopRow(0, 0, 0, 40)) { list };
        var view = new ScrollView { Content = rows };
        Node handle = new("Handle") { new Panel { Color = Theme.Quiet, Radius = 8 } };
        return new("List")
        {
            new Node("View") { view, rows },
            new Node("Bar", new Place(Vector2.UnitX, Vector2.One, new(1, .5f), Vector2.Zero, new(16, 0))) { new Panel { Color = Theme.Line, Radius = 8 }, new ScrollBar(view, handle), handle },
        };
    }

    /// <summary>
    /// Leaves the labels empty for FillRow, which finds them by position: the name has to stay the
    /// first child and the remark the second.
    /// </summary>
    private static Node MakeRow() => new("Row")
    {
        new Panel { Color = Theme.Card, Texture = Theme.FinePaper, Radius = 28 },
        new VerticalGroup { Padding = new Padding(Gap.M, Gap.S) },
        new Node("Name") { new Label { Style = Theme.Name, Color = Theme.Ink } },
        new Node("Remark") { new Label { Style = Theme.Small, Color = Theme.Quiet } },
    };

    /// <summary>
    /// Sets both texts on each call, so nothing remains from an index the row may have shown
    /// before.
    /// </summary>
    private static void FillRow(Node row, int index)
    {
        row.Children[0].Get<Label>()!.Text = $"Row {index + 1:N0}";
        // Taking the remainder twice gives 0, 1, 2, 0, 1 and then repeats, so the longest remark
        // comes once in five rows and the others twice.
        row.Children[1].Get<Label>()!.Text = Remarks[index % 5 % Remarks.Length];
    }

    private static Node Strips()
    {
        Node content = new("Strips", Place.TopRow(0, 0)) { new ContentFitter(), new VerticalGroup { Spacing = Gap.M } };
        for (int i = 0; i < 8; i++)
            content.Add(Strip(i));
        return new("List") { new ScrollView { Content = content }, content };
    }

    private static Node Strip(int number)
    {
        // Fitted in width to its twelve items, while the height stays at the 180 given here.
        Node items = new("Items", Place.Left(0, 0, 180)) { new ContentFitter { Width = true, Height = false }, new HorizontalGroup { Spacing = Gap.M } };
        for (int i = 0; i < 12; i++)
        {
            // The coloured items shift by one from strip to strip: the second strip, number 1,
            // colours 2.2, 2.5, 2.8 and 2.11. Panel and label use the same test, so the text keeps
            // its contrast.
            items.Add(new Node("Item", Place.Middle(240, 180))
            {
                new Panel { Color = i % 3 == number % 3 ? Theme.Calm : Theme.Well, Radius = 24 },
                new Label($"{number + 1}.{i + 1}") { Style = Theme.Name, Color = i % 3 == number % 3 ? Theme.OnDark : Theme.Ink, Align = TextAlign.Center },
            });
        }

        // Scrolls sideways only, which leaves up and down to the list around it.
        return new("Strip", Place.TopRow(0, 180)) { new ScrollView { Content = items, Horizontal = true, Vertical = false }, items };
    }
}

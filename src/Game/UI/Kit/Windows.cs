namespace Solvira.UI;

public static partial class Kit
{
    /// <summary>No window is higher; what it holds scrolls then.</summary>
    private const float HighestWindow = 1690;

    /// <summary>A window over whatever was there. It closes when the player taps beside its paper.</summary>
    public static Node Popup(WindowBase window, Node paper)
    {
        window.ClickOutsideArea ??= new Button();
        return new(window.GetType().Name) { window, new PaperMotion(paper), new Node("Outside") { window.ClickOutsideArea }, paper };
    }

    /// <summary>An index card in the middle of the screen, as high as what it holds.</summary>
    public static Node Sheet(Words title, Button? close, params ReadOnlySpan<Node> parts)
    {
        Node sheet = Fill(new("Sheet", Place.Middle(1000, 0))
        {
            Surfaces.Sheet(),
            new ContentFitter(),
            new LayoutElement { MaxHeight = HighestWindow },
            new VerticalGroup { Padding = Gap.L, Spacing = Gap.M },
            Text(title, Theme.Title).At(Place.Fill(right: close == null ? 0 : 88, top: -4)),
        }, parts);
        if (close != null)
            sheet.Add(Close(close));
        if (parts.Length > 0 && parts[^1].Get<ScrollView>() is { } view)
            RunToEdge(parts[^1], view);
        return sheet;
    }

    /// <summary>A sheet with index tabs on its upper edge.</summary>
    public static Node Tabbed(Node sheet, params ReadOnlySpan<Node> tabs)
    {
        Node row = Evenly(10, tabs).At(new Place(new(0, 1), Vector2.One, new(.5f, 0), Vector2.Zero, new(-72, 84)));
        row.Add(new LayoutElement { Ignored = true });
        row.Add(new OneSize(Theme.Label, 2 * Gap.S));
        sheet.Add(row);
        return sheet;
    }

    /// <summary>A luggage tag on its string, for one question, message or reward.</summary>
    public static Node Tag(params ReadOnlySpan<Node> parts) => Fill(new("Tag", Place.Middle(860, 0))
    {
        Surfaces.Tag(),
        new ContentFitter(),
        new LayoutElement { MaxHeight = HighestWindow },
        new VerticalGroup { Padding = new Padding(64, 120, 64, 56), Spacing = 56 },
        Eyelet(),
    }, parts);

    /// <summary>What a tag asks or says.</summary>
    public static Node Question(Words words) => Text(words, Theme.Title with { Size = 50, LineHeight = 1.24f }, align: TextAlign.Center);

    /// <summary>A picture above what a tag asks or says.</summary>
    public static Node Photo(Picture picture) =>
        new Node("Image") { new Panel { Color = Theme.Well, Radius = 24 }, new Mask { Radius = 24 }, new Node("Picture", Place.Middle(960, 534)) { picture } }.High(400);

    /// <summary>Some parts of a sheet below a line that names them.</summary>
    public static Node Section(Words heading, params ReadOnlySpan<Node> parts) =>
        Fill(new("Section", Place.Fill(top: Gap.M)) { new VerticalGroup { Spacing = Gap.S }, Text(heading, Theme.Label, Theme.Quiet) }, parts);

    /// <summary>A row or a tile on a sheet, its parts one below the other.</summary>
    public static Node Card(params ReadOnlySpan<Node> parts) =>
        Fill(new("Card") { Surfaces.Card(), new VerticalGroup { Padding = new Padding(Gap.L, Gap.S) } }, parts);

    /// <summary>A list that scrolls when its window may not grow any more.</summary>
    public static Node List(ScrollView view, float gap, params ReadOnlySpan<Node> rows)
    {
        view.GrowsWithContent = true;
        // Shadows need some room beside the rows.
        view.Content = Fill(new("Rows", Place.TopRow(0, 0, Gap.S, Gap.S)) { new ContentFitter(), new VerticalGroup { Spacing = gap } }, rows);
        return new("List", Place.Fill(left: -Gap.S, right: -Gap.S)) { view, view.Content };
    }

    /// <summary>A row of a list: a picture, what it is, and what can be done with it.</summary>
    public static Node Entry(Node picture, Node words, Node? action = null)
    {
        Node entry = Row(Gap.M, picture, words.Wide()).On(Surfaces.Card(), new Padding(Gap.S, Gap.S, Gap.M, Gap.S));
        if (action == null)
            return entry;
        // All actions of a list are equally wide, and none is stretched by a tall neighbour.
        Node column = Column(0, action);
        column.Add(new LayoutElement { MinWidth = 216 });
        entry.Add(column);
        return entry;
    }

    /// <summary>A thing in its hollow, with how many there are.</summary>
    public static Node Slot(Node thing, float size, Words? amount = null)
    {
        Node slot = new("Slot", Place.Middle(size, size)) { Surfaces.Well(), thing.At(Place.Fill(Gap.XS, Gap.XS, Gap.XS, amount == null ? Gap.XS : 46)) };
        if (amount != null)
            slot.Add(Text(amount.Value, Theme.Label, align: TextAlign.Center).At(Place.BottomRow(4, 46)));
        return slot;
    }

    /// <summary>A round portrait on the colour that belongs to the person.</summary>
    public static Node Face(Picture portrait, SKColor ground, float size)
    {
        portrait.Fit = PictureFit.Cover;
        return new("Face", Place.Middle(size, size))
        {
            new Panel { Color = ground, Radius = size / 2 },
            new Mask { Radius = size / 2 },
            new Node("Portrait") { portrait },
        };
    }

    /// <summary>The last list of a sheet scrolls out below its lower edge, and still keeps its distance at the end.</summary>
    private static void RunToEdge(Node list, ScrollView view)
    {
        list.Place = Place.Fill(left: -Gap.S, right: -Gap.S, bottom: 3 - Gap.L);
        view.Content.Get<VerticalGroup>()!.Padding = new Padding(0, 0, 0, Gap.L - 3);
    }

    private static Node Eyelet() => new("Eyelet", Place.Top(21, 62, 62))
    {
        new LayoutElement { Ignored = true },
        new Panel { Color = SKColor.Parse("#c7964a"), Radius = 31, Texture = Theme.Paper },
        new Node("Hole", Place.Middle(28, 28)) { new Panel { Color = Theme.Shade, Radius = 14 } },
        new Node("String", Place.Middle(120, 200, 20, 90))
        {
            new Shape("M-4 0 C-40 -80 8 -150 34 -168 C66 -186 74 -150 52 -124 C26 -92 14 -40 5 0")
            {
                Color = SKColor.Parse("#e9d9b8"), Pen = 7, View = new SKRect(-40, -190, 80, 10), TakesTouches = false,
            },
        },
    };
}

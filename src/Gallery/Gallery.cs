/*
 * Lets the user walk through the pages in Chapters: the list and the open page share the space
 * below a bar with title and back button. Build creates the gallery, calls Show and then puts all
 * nodes under one root. Tiles, back button and Escape all lead through Show, which alone keeps
 * page, title, back button and list in step.
 */
namespace Solvira.Gallery;

/// <summary>A page for each facility of the engine and each shared widget, and the list that leads to them.</summary>
public sealed partial class Gallery : Component
{
    private const float BarHeight = 140;

    private readonly Label _title = new();
    private readonly Node _back;
    private readonly Node _list;
    private readonly Node _page = new("Page", Place.Fill(top: BarHeight));

    private Gallery()
    {
        _back = Kit.Disc("Back", new Button(() => Show(null)), Sign.Back).At(Place.TopLeft(30, 22, 96, 96));
        _list = BuildList();
    }

    /// <summary>Builds the gallery, open at a page or at the list.</summary>
    public static Node Build(string? page = null)
    {
        var gallery = new Gallery();
        gallery.Show(page);
        return new Node("Gallery")
        {
            new Panel { Color = Theme.Sheet, Texture = Theme.Paper },
            gallery,
            gallery._list,
            gallery._page,
            Kit.Text(gallery._title, Theme.Title, align: TextAlign.Center).At(Place.TopRow(30, 80, 140, 140)),
            gallery._back,
        };
    }

    /// <summary>Opens a page by its name, without one the list.</summary>
    public void Show(string? name)
    {
        // Looked up first, because Find throws on an unknown name and the open page is then still
        // untouched.
        Page? page = name == null ? null : Find(name);
        _page.DestroyChildren();
        if (page != null)
            _page.Add(page.Build());
        _title.Text = page?.Name ?? "Gallery";
        _back.Active = page != null;
        _list.Active = page == null;
    }

    protected override void Update()
    {
        if (Stage.Keyboard.Pressed(Key.Escape))
            Show(null);
    }

    private Node BuildList()
    {
        Node rows = Kit.Column(Gap.M).At(Place.TopRow(0, 0, Gap.L, Gap.L));
        rows.Add(new ContentFitter());
        // Relies on Kit.Column bringing a VerticalGroup; without one this line would throw.
        rows.Get<VerticalGroup>()!.Padding = new Padding(0, 0, 0, Gap.XL);
        foreach (Chapter chapter in Chapters)
        {
            rows.Add(Samples.Heading(chapter.Name));
            rows.Add(Kit.Grid(2, Gap.M, [.. chapter.Pages.Select(Tile)]));
        }

        return new("List", Place.Fill(top: BarHeight)) { new ScrollView { Content = rows }, rows };
    }

    /// <summary>
    /// The tile opens its page by name, and Find takes the first match regardless of case, so two
    /// pages whose names differ only in case would both open the first.
    /// </summary>
    private Node Tile(Page page)
    {
        Node face = Kit.Column(0, Kit.Text(page.Name, Theme.Name), Kit.Text(page.About, Theme.Small, Theme.Quiet));
        return new(page.Name)
        {
            new VerticalGroup(),
            new Button(() => Show(page.Name)) { Face = face },
            face.On(Surfaces.Card(), new Padding(Gap.M, Gap.S)),
        };
    }
}

namespace Solvira.Gallery;

/// <summary>One facility to explore.</summary>
/// <param name="Name">What the list calls it, also the name of its picture in the tests.</param>
/// <param name="Build">Builds the page, 1080 wide, below the gallery's own bar.</param>
public sealed record Page(string Name, Func<Node> Build);

/// <summary>A page for each facility of the engine and each shared widget, and the list that leads to them.</summary>
public sealed class Gallery : Component
{
    private const float BarHeight = 140;

    private readonly Label _title = new() { Style = Theme.Title, Color = Theme.Ink };
    private readonly Node _back;
    private readonly Node _page = new("Page", Place.Fill(top: BarHeight));

    private Gallery() => _back = Samples.Button("Back", Place.TopLeft(40, 30, 180, 84), () => Show(null));

    public static IReadOnlyList<Page> Pages { get; } =
    [
        new("Pictures", PicturesPage.Build),
        new("Text", TextPage.Build),
        new("TextField", TextFieldPage.Build),
        new("Layout", LayoutPage.Build),
        new("Controls", ControlsPage.Build),
        new("Scroll", ScrollPage.Build),
        new("Kit", KitPage.Build),
        new("Question", WindowPages.Question),
        new("Naming", WindowPages.Naming),
        new("Settings", WindowPages.Settings),
        new("Gifts", WindowPages.Gifts),
        new("Pointers", PointersPage.Build),
        new("Sorting", SortingPage.Build),
        new("Tweens", TweensPage.Build),
        new("Animator", AnimatorPage.Build),
        new("Particles", ParticlesPage.Build),
        new("Effects", EffectsPage.Build),
        new("Sound", SoundPage.Build),
        new("Video", VideoPage.Build),
    ];

    /// <summary>Builds the gallery, open at a page or at the list.</summary>
    public static Node Build(string? page = null)
    {
        var gallery = new Gallery();
        gallery.Show(page);
        return new Node("Gallery")
        {
            new Panel { Color = Theme.Sheet },
            gallery,
            gallery._page,
            new Node("Title", Place.TopRow(30, 84, 260, 260)) { gallery._title },
            gallery._back,
        };
    }

    /// <summary>Opens a page by its name, without one the list.</summary>
    public void Show(string? name)
    {
        Page? page = Pages.FirstOrDefault(page => page.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
        foreach (Node old in _page.Children.ToArray())
            old.DestroyNow();
        _page.Add(page == null ? BuildList() : page.Build());
        _title.Text = page?.Name ?? "Gallery";
        _title.Align = TextAlign.Center;
        _back.Active = page != null;
    }

    protected override void Update()
    {
        if (Stage.Keyboard.Pressed(Key.Escape) && _back.Active)
            Show(null);
    }

    private Node BuildList()
    {
        const int columns = 2;
        var list = new Node("List");
        for (int i = 0; i < Pages.Count; i++)
        {
            string name = Pages[i].Name;
            list.Add(Samples.Button(name, Place.TopLeft(40 + i % columns * 512, 20 + i / columns * 156, 488, 132), () => Show(name)));
        }

        return list;
    }
}

namespace Solvira.Gallery;

/// <summary>One thing to explore.</summary>
/// <param name="Name">What the list calls it, also the name of its picture in the tests.</param>
/// <param name="About">What there is to see, in a few words.</param>
/// <param name="Build">Builds the page, 1080 wide, below the gallery's own bar.</param>
public sealed record Page(string Name, string About, Func<Node> Build);

/// <summary>Pages about one subject.</summary>
public sealed record Chapter(string Name, params Page[] Pages);

public sealed partial class Gallery
{
    public static IReadOnlyList<Chapter> Chapters { get; } =
    [
        new("Painted",
            new("Pictures", "Surfaces, fits, tints, masks", PicturesPage.Build),
            new("Text", "Five languages and every tag", TextPage.Build),
            new("Layout", "Groups, grids and fitters", LayoutPage.Build),
            new("Sorting", "Layers, and a world among them", SortingPage.Build)),
        new("Touched",
            new("Pointers", "Press, hold, drag and let go", PointersPage.Build),
            new("Controls", "Buttons, switches, sliders", ControlsPage.Build),
            new("TextField", "Writing, also in Korean", TextFieldPage.Build),
            new("Scroll", "Ten thousand rows", ScrollPage.Build)),
        new("Moving and sounding",
            new("Tweens", "Eases and sequences", TweensPage.Build),
            new("Animator", "A bird with states", AnimatorPage.Build),
            new("Particles", "Dust, leaves and rain", ParticlesPage.Build),
            new("Sound", "A music box", SoundPage.Build),
            new("Video", "A film, or why there is none", VideoPage.Build)),
        new("From the game",
            new("Kit", "What windows are made of", KitPage.Build),
            new("Widgets", "Parts that stand ready", WidgetsPage.Build),
            new("Effects", "Merging, smoke and rewards", EffectsPage.Build),
            new("Question", "A tag that asks", WindowPages.Question),
            new("Naming", "A tag to write on", WindowPages.Naming),
            new("Settings", "A sheet with tabs", WindowPages.Settings),
            new("Gifts", "A sheet with a list", WindowPages.Gifts)),
    ];

    public static IEnumerable<Page> Pages => Chapters.SelectMany(chapter => chapter.Pages);

    /// <exception cref="FormatException">There is no such page. The message names all of them.</exception>
    private static Page Find(string name) => Pages.FirstOrDefault(page => page.Name.Equals(name, StringComparison.OrdinalIgnoreCase))
        ?? throw new FormatException($"The gallery has no page '{name}', but these: {string.Join(", ", Pages.Select(page => page.Name))}.");
}

namespace Solvira.Gallery;

/// <summary>One facility to explore.</summary>
/// <param name="Name">What the list calls it, also the name of its picture in the tests.</param>
/// <param name="Build">Builds the page, 1080 wide, below the gallery's own bar.</param>
public sealed record Page(string Name, Func<Node> Build);

/// <summary>A page for each facility of the engine and each shared widget.</summary>
public static class Gallery
{
    public static IReadOnlyList<Page> Pages { get; } =
    [
        new("Pictures", PicturesPage.Build),
        new("Text", TextPage.Build),
        new("TextField", TextFieldPage.Build),
        new("Layout", LayoutPage.Build),
        new("Controls", ControlsPage.Build),
        new("Scroll", ScrollPage.Build),
        new("Pointers", PointersPage.Build),
        new("Sorting", SortingPage.Build),
        new("Tweens", TweensPage.Build),
        new("Animator", AnimatorPage.Build),
        new("Particles", ParticlesPage.Build),
        new("Sound", SoundPage.Build),
        new("Video", VideoPage.Build),
    ];
}

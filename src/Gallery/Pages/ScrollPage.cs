namespace Solvira.Gallery;

internal static class ScrollPage
{
    public static Node Build() => new("Scroll");
}

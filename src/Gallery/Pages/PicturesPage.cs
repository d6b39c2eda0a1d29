namespace Solvira.Gallery;

internal static class PicturesPage
{
    public static Node Build() => new("Pictures");
}

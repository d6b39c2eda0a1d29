namespace Solvira.Gallery;

internal static class TextPage
{
    public static Node Build() => new("Text");
}

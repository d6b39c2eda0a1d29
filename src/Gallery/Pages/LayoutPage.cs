namespace Solvira.Gallery;

internal static class LayoutPage
{
    public static Node Build() => new("Layout");
}

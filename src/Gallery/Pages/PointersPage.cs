namespace Solvira.Gallery;

internal static class PointersPage
{
    public static Node Build() => new("Pointers");
}

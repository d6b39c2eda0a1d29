namespace Solvira.Gallery;

internal static class SortingPage
{
    public static Node Build() => new("Sorting");
}

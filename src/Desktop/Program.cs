namespace Solvira.Desktop;

internal static class Program
{
    private static void Main()
    {
    }
}

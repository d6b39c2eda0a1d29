namespace Solvira.Studio;

internal static class Program
{
    private static void Main()
    {
    }
}

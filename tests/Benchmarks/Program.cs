namespace Solvira.Benchmarks;

internal static class Program
{
    private static void Main()
    {
    }
}

namespace Solvira.Core.Utils;

public static class ListExtensions
{
    /// <summary>Puts the items into a random order, each order being equally likely.</summary>
    public static void Shuffle<T>(this IList<T> list)
    {
        for (int i = list.Count - 1; i > 0; i--)
        {
            int j = Random.Shared.Next(i + 1);
            (list[i], list[j]) = (list[j], list[i]);
        }
    }

    /// <summary>The numbers from 0 to size - 1 in a random order.</summary>
    public static int[] GenerateShuffledArray(int size)
    {
        int[] numbers = [.. Enumerable.Range(0, size)];
        numbers.Shuffle();
        return numbers;
    }
}

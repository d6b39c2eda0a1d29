namespace Solvira.Core.Utils;

public static class DictionaryUtils
{
    /// <summary>A new dictionary with the same pairs and the same way of comparing keys.</summary>
    public static Dictionary<TKey, TValue> Clone<TKey, TValue>(Dictionary<TKey, TValue> source) where TKey : notnull =>
        new(source, source.Comparer);
}

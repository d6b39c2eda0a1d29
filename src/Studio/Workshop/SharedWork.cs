namespace Solvira.Studio;

/// <summary>Work on one product that several processors can do.</summary>
internal static class SharedWork
{
    /// <summary>
    /// Does something with each part and keeps the order. Whoever asks does all that nobody else is free for; a parallel
    /// query would wait for others while they make other products.
    /// </summary>
    public static TResult[] SelectAtOnce<TPart, TResult>(this IReadOnlyList<TPart> parts, Func<TPart, TResult> work)
    {
        var results = new TResult[parts.Count];
        Parallel.For(0, results.Length, i => results[i] = work(parts[i]));
        return results;
    }
}

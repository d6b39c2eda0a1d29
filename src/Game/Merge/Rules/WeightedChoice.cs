namespace Tavrel.Game.Rules;

/// <summary>Draws one of several things, each as often as it weighs.</summary>
internal static class WeightedChoice
{
    /// <summary>Null when nothing weighs anything.</summary>
    public static T? Pick<T>(IReadOnlyList<T> things, Func<T, int> weight) where T : class
    {
        int total = things.Sum(weight);
        return total <= 0 ? null : At(things, weight, Random.Shared.Next(total));
    }

    /// <summary>The thing on which a number falls when all lie in a row, each as long as it weighs.</summary>
    public static T At<T>(IReadOnlyList<T> things, Func<T, int> weight, int number)
    {
        foreach (T thing in things)
        {
            number -= weight(thing);
            if (number < 0)
                return thing;
        }

        return things[^1];
    }
}

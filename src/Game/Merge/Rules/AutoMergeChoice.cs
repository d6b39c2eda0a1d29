namespace Tavrel.Game.Rules;

/// <summary>Chooses what merges by itself, and leaves what is asked for.</summary>
/// <param name="wanted">How many of an item must stay, by its name.</param>
/// <param name="there">How many of it there are.</param>
public sealed class AutoMergeChoice(IReadOnlyDictionary<string, int> wanted, IReadOnlyDictionary<string, int> there)
{
    /// <summary>The first two that merge with each other, or null.</summary>
    public (IFieldElement From, IFieldElement To)? FindPair(IEnumerable<IFieldElement> elements)
    {
        Dictionary<string, IFieldElement> first = [];
        foreach (IFieldElement element in elements)
        {
            string target = element.ConfigParameters.ElementConfig.CommonSettings.MergeTargetId;
            if (!first.TryAdd(target, element) && MayMerge(first[target], element))
                return (first[target], element);
        }

        return null;
    }

    public bool MayMerge(IFieldElement from, IFieldElement to)
    {
        (string one, string other) = (from.ConfigParameters.ElementConfig.Name, to.ConfigParameters.ElementConfig.Name);
        return one == other ? CanSpare(one, 2) : CanSpare(one, 1) && CanSpare(other, 1);
    }

    private bool CanSpare(string name, int count) => !wanted.TryGetValue(name, out int kept) || there.GetValueOrDefault(name) - count >= kept;
}

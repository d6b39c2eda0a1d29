namespace Tavrel.Core.FieldElements;

/// <summary>A chain of items, from level 1 up: two equal ones make the next.</summary>
public sealed class EvolutionData(string id, string name, string description, bool discovered, IReadOnlyList<ElementConfig> chain) : IEquatable<EvolutionData>
{
    public string Id => id;

    public string Name => name;

    public string Description => description;

    /// <summary>Whether the player knows all of it from the start.</summary>
    public bool Discovered => discovered;

    public IReadOnlyList<ElementConfig> Chain => chain;

    /// <summary>The element's place in the chain, counted from 1; 0 when it is not in it.</summary>
    public int LevelOf(ElementConfig element)
    {
        for (int i = 0; i < chain.Count; i++)
        {
            if (chain[i] == element)
                return i + 1;
        }

        return 0;
    }

    public bool Equals(EvolutionData? other) => other?.Id == id;

    public override bool Equals(object? other) => Equals(other as EvolutionData);

    public override int GetHashCode() => id.GetHashCode();
}

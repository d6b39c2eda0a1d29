namespace Tavrel.Core.FieldElements;

/// <summary>
/// One item on the board, or waiting beside it. What all items of its kind share stands in its configuration; the other
/// blocks hold what is true of this one, and only those are there that it needs.
/// </summary>
public interface IFieldElement
{
    ConfigParameters ConfigParameters { get; set; }

    InfoParameters InfoParameters { get; set; }

    /// <summary>For generators that are tapped.</summary>
    GeneratorParameters? GeneratorParameters { get; set; }

    SpreadGeneratorParameters? SpreadGeneratorParameters { get; set; }

    /// <summary>For generators that still have to be opened.</summary>
    GeneratorOpenParameters? GeneratorOpenParameters { get; set; }

    /// <summary>For generators of both kinds.</summary>
    ProduceParameters? ProduceParameters { get; set; }

    ConsumableParameters? ConsumableParameters { get; set; }
}

/// <inheritdoc/>
public sealed class FieldElement : IFieldElement
{
    public required ConfigParameters ConfigParameters { get; set; }

    public required InfoParameters InfoParameters { get; set; }

    public GeneratorParameters? GeneratorParameters { get; set; }

    public SpreadGeneratorParameters? SpreadGeneratorParameters { get; set; }

    public GeneratorOpenParameters? GeneratorOpenParameters { get; set; }

    public ProduceParameters? ProduceParameters { get; set; }

    public ConsumableParameters? ConsumableParameters { get; set; }

    public override string ToString() =>
        $"Type: {InfoParameters.Type}, Pos: {InfoParameters.LogicPosition}, Blocked: {InfoParameters.IsBlocked}";
}

/// <summary>What the item is, and the chain in which it stands.</summary>
public sealed record ConfigParameters(ElementConfig ElementConfig, EvolutionData? EvolutionData)
{
    /// <summary>How far it is in its chain: 1 for the first, 0 outside any.</summary>
    public int Level => EvolutionData?.LevelOf(ElementConfig) ?? 0;
}

/// <summary>Where an item is, and what keeps it from being used.</summary>
public sealed class InfoParameters
{
    /// <summary>Its cell, or its last one while it lies in the inventory.</summary>
    public GridPoint LogicPosition { get; set; }

    /// <summary>Locked in place until it is freed or something equal is dropped on it.</summary>
    public bool IsBlocked { get; set; }

    public bool IsBubbled { get; set; }

    /// <summary>When the bubble pops, in ticks of the local time; 0 when there is none.</summary>
    public long BubbleTimer { get; set; }

    public ElementType Type { get; init; }

    public string Name { get; init; } = "";
}

/// <summary>What a generator makes, with their weights.</summary>
public sealed record ProduceParameters(IReadOnlyList<GeneratableFieldElement> Elements);

public sealed record GeneratableFieldElement(ElementConfig Config, int Possibility);

/// <summary>How often a tool can still be used.</summary>
public sealed class ConsumableParameters
{
    public int RemainingUses { get; set; }

    public int MaxUses { get; set; }
}

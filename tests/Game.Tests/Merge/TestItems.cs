/*
 * Builds the evolution chains that board tests use to reach rules such as bubbles, chests,
 * exhaustion and spreading. Thing and Generator make element configs whose id, name and merge
 * target are the same word, and Chain wraps them into EvolutionData. Generators all drop Soap, so
 * that field has to stay above Chains: static initialisers run from top to bottom, and a later
 * Soap would still be null.
 */
using Tavrel.Core.FieldElements;

namespace Solvira.Game.Tests.Merge;

/// <summary>Kinds of things that the board's rules know, but its authors have not made.</summary>
internal static class TestItems
{
    private static readonly ElementConfig Soap = Thing("Soap1", common => common with { BubbleDropSettings = new() { DropChance = 0 } });

    /// <summary>
    /// Its bubble drop names Soap1 by id, not through the field. The drop chance of 100 contrasts
    /// with the 0 of Soap.
    /// </summary>
    private static readonly ElementConfig Foam = Thing("Soap2", static common => common with
    {
        BubbleDropSettings = new() { DropChance = 100, Duration = 60, Cost = 5, UnlockBubbleCostSettings = new(CurrencyType.Hard, 0), CanDropElementsChance = [new("Soap1", 1)] },
        UnlockCostSettings = new(CurrencyType.Hard, 4),
        SplitCostSettings = new(CurrencyType.Soft, 10),
        SellCostSettings = new(CurrencyType.Hard, 3),
    });

    /// <summary>
    /// Box turns into Soap2 when exhausted, while Riddle names a target that no chain here holds.
    /// Mill1 and Mill2 differ only in the price for skipping the charge: zero for the first, unset
    /// for the second.
    /// </summary>
    public static IReadOnlyList<EvolutionData> Chains { get; } =
    [
        Chain("soap", Soap, Foam, Thing("Soap3"), Thing("Soap4"), Thing("Soap5")),
        Chain("chest", Generator("Chest", new() { NeedOpen = true, OpenTime = 100, SkipOpenCostSettings = new(CurrencyType.Hard, 7), MaxDrop = 5, Charged = true, IsUnlimited = true, ChargeTime = 60, MinDrop = 2 })),
        Chain("box", Generator("Box", new() { Stack = 1, MaxDrop = 2, MinDrop = 1, Charged = true, ChargeTime = 600, EnergyCost = 1, GenerateBlocked = true, ExhaustionConversionTarget = "Soap2" })),
        Chain("mill", Generator("Mill1", new() { SkipChargeCostSettings = new(CurrencyType.Hard, 0), MaxDrop = 10, MinDrop = 4, ChargeTime = 60, IsUnlimited = true, EnergyCost = 1 }), Generator("Mill2", new() { MaxDrop = 10, MinDrop = 4, ChargeTime = 60, IsUnlimited = true, EnergyCost = 1 })),
        Chain("riddle", Generator("Riddle", new() { Stack = 1, MaxDrop = 1, MinDrop = 1, Charged = true, ChargeTime = 600, EnergyCost = 1, ExhaustionConversionTarget = "Nothing known" })),
        Chain("tree", Generator("Tree", new() { GeneratorType = GeneratorType.Spread, Stack = 2, DropCount = 3, ChargeTime = 100 })),
        Chain("clock", Thing("Clock", static common => common with { IsConsumable = true, ConsumableSettings = new() { Target = ConsumableTargetType.Time, Value = 300 } })),
    ];

    private static EvolutionData Chain(string id, params ElementConfig[] chain) => new(id, id, "", false, chain);

    private static ElementConfig Thing(string name, Func<ElementCommonSettings, ElementCommonSettings>? change = null)
    {
        // The change gets these settings and returns an altered copy; without a change they are
        // used as they are.
        var common = new ElementCommonSettings { Name = name, MergeTargetId = name };
        return new() { Id = name, Type = ElementType.Regular, CommonSettings = change?.Invoke(common) ?? common };
    }

    private static ElementConfig Generator(string name, ElementGeneratorSettings settings)
    {
        // Written into the caller's object, replacing any items set there, so give each generator
        // settings of its own.
        settings.GenerateItems = [new(Soap, 1)];
        return new() { Id = name, Type = ElementType.Generator, CommonSettings = new() { Name = name, MergeTargetId = name }, GeneratorSettings = settings };
    }
}

using System.Text.Json.Serialization;
using Tavrel.Game.Rules;

namespace Tavrel.Core.FieldElements;

/// <summary>A price, or what something brings.</summary>
public readonly record struct CurrencySettings(CurrencyType Currency, int Amount);

/// <summary>What every item has, whether it is a generator or not.</summary>
public sealed record ElementCommonSettings
{
    public ElementItemType ItemType { get; init; }

    public MergeItemCategory MergeItemCategory { get; init; }

    public CurrencySettings SellCostSettings { get; init; }

    /// <summary>What an order or a quest pays for the item.</summary>
    public CurrencySettings OrderRewardSettings { get; init; }

    /// <summary>What it costs to free an item that is locked in place.</summary>
    public CurrencySettings UnlockCostSettings { get; init; }

    public CurrencySettings SplitCostSettings { get; init; }

    /// <summary>The key under which the item's name and description stand in the texts.</summary>
    public string Name { get; init; } = "";

    /// <summary>The <see cref="Name"/> of what the item merges with.</summary>
    public string MergeTargetId { get; init; } = "";

    public bool IsConsumable { get; init; }

    public ConsumableSettings ConsumableSettings { get; init; } = new();

    /// <summary>Whether the item is used on others, several times: the hammer and the card.</summary>
    public bool IsTool => IsConsumable && ConsumableSettings.Target is (ConsumableTargetType.ElementSplit or ConsumableTargetType.ElementDuplicate);

    public BubbleDropSettings BubbleDropSettings { get; init; } = new();
}

/// <summary>What happens when a consumable is used.</summary>
public sealed record ConsumableSettings
{
    public ConsumableTargetType Target { get; init; }

    public ConsumableOperationType Operation { get; init; }

    public int Value { get; init; }

    public int InitialUses { get; init; }

    public int MaxUses { get; init; }
}

/// <summary>The bubble that may come with a merge and holds a second copy of the new item.</summary>
public sealed record BubbleDropSettings
{
    /// <summary>Seconds until it pops.</summary>
    public int Duration { get; init; }

    /// <summary>Percent.</summary>
    public int DropChance { get; init; }

    /// <summary>Names the currency in which <see cref="Cost"/> is paid.</summary>
    public CurrencySettings UnlockBubbleCostSettings { get; init; }

    public int Cost { get; init; }

    /// <summary>What the bubble leaves behind when it pops.</summary>
    public IReadOnlyList<BubbleDropElementChanceSettings> CanDropElementsChance { get; init; } = [];
}

/// <param name="ElementId">The item's name.</param>
/// <param name="Chance">Its weight.</param>
public sealed record BubbleDropElementChanceSettings(string ElementId, int Chance);

/// <summary>How a generator charges, and what it makes.</summary>
public sealed record ElementGeneratorSettings
{
    /// <summary>The conversion target of a generator that leaves nothing behind.</summary>
    public const string NoConversion = "none";

    public GeneratorType GeneratorType { get; init; }

    /// <summary>How many full loads, or rounds of a spread generator, it has in its life.</summary>
    public int Stack { get; init; }

    /// <summary>An empty generator rests until it has so many charges.</summary>
    public int MinDrop { get; init; }

    /// <summary>The most charges at once.</summary>
    public int MaxDrop { get; init; }

    /// <summary>Seconds for a charge, or between two rounds of a spread generator.</summary>
    public int ChargeTime { get; init; }

    /// <summary>How many things a spread generator drops in a round.</summary>
    public int DropCount { get; init; }

    /// <summary>Names the currency; the amount follows from the time that is skipped.</summary>
    public CurrencySettings SkipChargeCostSettings { get; init; }

    /// <summary>Whether a new one is full.</summary>
    public bool Charged { get; init; }

    public int EnergyCost { get; init; }

    public bool IsUnlimited { get; init; }

    public bool NeedOpen { get; init; }

    /// <summary>Seconds.</summary>
    public int OpenTime { get; init; }

    public CurrencySettings SkipOpenCostSettings { get; init; }

    /// <summary>Whether what it makes is locked in place.</summary>
    public bool GenerateBlocked { get; init; }

    /// <summary>The name of what takes its place when it is used up, or <see cref="NoConversion"/>.</summary>
    public string ExhaustionConversionTarget { get; init; } = NoConversion;

    [JsonIgnore]
    public IReadOnlyList<GeneratableElement> GenerateItems { get; internal set; } = [];

    internal ChargeRules ChargeRules => new(Stack, MinDrop, MaxDrop, ChargeTime, IsUnlimited);
}

/// <param name="Possibility">Its weight among the others.</param>
public sealed record GeneratableElement(ElementConfig Element, int Possibility);

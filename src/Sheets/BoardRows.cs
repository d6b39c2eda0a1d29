/*
 * Turns the item settings of the merge board into rows, one anonymous object each, whose property
 * names are the columns. Of chooses the items and the shape by the name of the sheet, and GameRows
 * calls it for the board's document. The sheets point at each other by keys made here: the item's
 * name, Tier for prices and ProductKey for what a generator makes. A key has to be built the same
 * way in the row that refers and in the row referred to.
 */
using Tavrel.Core.FieldElements;
using Tavrel.Core.Services;

namespace Solvira.Sheets;

/// <summary>The items of the merge board as rows of their sheets. Settings of a single item bear its name.</summary>
internal static class BoardRows
{
    private static readonly ConfigsService Configs = new();

    private static IEnumerable<ElementConfig> Generators => Configs.GetConfigs(static item => item.IsGenerator);

    /// <summary>
    /// Rows are made lazily, while the caller walks through them. A generator with three products
    /// gives one row in its own sheet and three among the products; a sheet with another name gives
    /// none.
    /// </summary>
    public static IEnumerable<object> Of(string sheet) => sheet switch
    {
        "MergeItemList" => Configs.GetConfigs().Select(Item),
        "GeneratorSettingsStruct" => Generators.Select(Generator),
        "GeneratorItemsStruct" => Generators.SelectMany(static item => item.GeneratorSettings.GenerateItems.Select(product => Product(item, product))),
        "ConsumerStruct" => Configs.GetConfigs(static item => item.CommonSettings.IsConsumable).Select(Consumer),
        "BubbleDropStruct" => Configs.GetConfigs(HasBubble).Select(Bubble),
        "ItemTierPricingStruct" => Configs.GetConfigs().Select(static item => item.CommonSettings).DistinctBy(Tier).Select(Prices),
        _ => [],
    };

    /// <summary>
    /// The ids of other sheets are empty where the item has no row there. Their conditions repeat
    /// the filters in Of, so change both together, or an item will point at a missing row.
    /// </summary>
    private static object Item(ElementConfig item) => new
    {
        ItemId = item.Name,
        Category = item.CommonSettings.MergeItemCategory,
        TargetCategory = Configs.GetConfigWithName(item.CommonSettings.MergeTargetId)?.CommonSettings.MergeItemCategory,
        Type = item.CommonSettings.ItemType,
        Level = Configs.GetElementLevel(item),
        ItemTier = Tier(item.CommonSettings),
        GeneratorId = item.IsGenerator ? item.Name : "",
        GeneratorItemIds = item.GeneratorSettings.GenerateItems.Select(product => ProductKey(item, product)),
        ConsumerId = item.CommonSettings.IsConsumable ? item.Name : "",
        BubbleDropId = HasBubble(item) ? item.Name : "",
        item.CommonSettings.MergeTargetId,
    };

    private static object Generator(ElementConfig item)
    {
        ElementGeneratorSettings settings = item.GeneratorSettings;
        return new
        {
            GenerateId = item.Name,
            settings.GeneratorType,
            settings.ChargeTime,
            settings.EnergyCost,
            settings.DropCount,
            settings.MinDrop,
            settings.MaxDrop,
            IsUnlimited = settings.IsUnlimited ? 1 : 0,
            settings.Stack,
            SkipChargeCost = settings.SkipChargeCostSettings.Amount,
            SkipChargeCurrency = settings.SkipChargeCostSettings.Currency,
            settings.ExhaustionConversionTarget,
        };
    }

    /// <summary>
    /// The level and type are those of the thing made, not of its generator. UniqueKey is what the
    /// item's row lists in GeneratorItemIds.
    /// </summary>
    private static object Product(ElementConfig generator, GeneratableElement product) => new
    {
        UniqueKey = ProductKey(generator, product),
        ItemType = (int)product.Element.CommonSettings.ItemType,
        ItemLevel = Configs.GetElementLevel(product.Element),
        Probability = product.Possibility,
    };

    private static object Consumer(ElementConfig item)
    {
        ConsumableSettings settings = item.CommonSettings.ConsumableSettings;
        return new { ConsumerId = item.Name, settings.Target, settings.Operation, settings.Value, settings.InitialUses, settings.MaxUses };
    }

    /// <summary>
    /// The two lists at the end belong together by position: the third chance is that of the third
    /// id, because both walk the same settings in the same order.
    /// </summary>
    private static object Bubble(ElementConfig item)
    {
        BubbleDropSettings settings = item.CommonSettings.BubbleDropSettings;
        return new
        {
            BubbleDropId = item.Name,
            settings.Duration,
            settings.DropChance,
            settings.Cost,
            UnlockBubbleCurrency = settings.UnlockBubbleCostSettings.Currency,
            CanDropItems = settings.CanDropElementsChance.Select(static drop => drop.ElementId),
            CanDropItemsChance = settings.CanDropElementsChance.Select(static drop => drop.Chance.ToString()),
        };
    }

    /// <summary>
    /// Of keeps just the first item of each tier. That loses nothing, as the tier is made of these
    /// two amounts: a sale of 5 and a reward of 12 give "5-12". A further price here would have to
    /// go into Tier as well.
    /// </summary>
    private static object Prices(ElementCommonSettings item) => new
    {
        PriceId = Tier(item),
        SellPrice = item.SellCostSettings.Amount,
        OrderReward = item.OrderRewardSettings.Amount,
    };

    private static bool HasBubble(ElementConfig item) => item.CommonSettings.BubbleDropSettings.DropChance > 0;

    /// <summary>Items of the same worth share a tier.</summary>
    private static string Tier(ElementCommonSettings item) => $"{item.SellCostSettings.Amount}-{item.OrderRewardSettings.Amount}";

    /// <summary>
    /// The generator is part of the key because several generators can make the same thing: A and B
    /// making C give "A.C" and "B.C".
    /// </summary>
    private static string ProductKey(ElementConfig generator, GeneratableElement product) => $"{generator.Name}.{product.Element.Name}";
}

/*
 * Translates board items between the live FieldElement and the FieldElementData that is saved. New
 * items take the same road: CreateFieldElementData writes a record with starting values from the
 * config, and ConvertToFieldElement turns any record, new or loaded, into a live item. A record
 * holds ids and changing values only, while kind, name and products are read from the config each
 * time. Which optional parts an item has, such as charges, opening, spreading or uses, depends on
 * its config, and a part missing from a record is null.
 */
using Tavrel.Core.Saves;
using Tavrel.Game.Field;

namespace Tavrel.Game.Services.Saves;

/// <summary>Turns live items into their saved form and back. All items are made here, new ones too.</summary>
public interface IConfigProcessor
{
    FieldElementData ConvertToFieldElementData(IFieldElement element);

    FieldElementData ConvertToFieldElementData(LevelElementData element);

    /// <summary>The record of an item that was never used.</summary>
    FieldElementData CreateFieldElementData(ElementConfig config, GridPoint point, bool isBlocked);

    /// <summary>The board as it is, with all its parts closed.</summary>
    FieldData BuildLevel();

    /// <summary>Null when nothing is known of such an item any more.</summary>
    IFieldElement? ConvertToFieldElement(FieldElementData data);
}

/// <inheritdoc/>
public sealed class ConfigProcessor : IConfigProcessor
{
    [Introduce]
    private IConfigsService ConfigsService { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private FieldLogicModel FieldLogicModel { get; set; } = null!;

    /// <summary>
    /// In whole seconds, the unit in which GeneratorCharge counts its moments.
    /// </summary>
    private static long Now => Stage.Current.Clock.UtcNow.ToUnixTimeSeconds();

    /// <summary>
    /// Config and evolution are saved by id alone. Each optional part is written only if the live
    /// item has it.
    /// </summary>
    public FieldElementData ConvertToFieldElementData(IFieldElement element)
    {
        InfoParameters info = element.InfoParameters;
        // Four values of the charge are enough, under other names: Since becomes StartChargingTime
        // and HeldBack becomes ChargedCount. The remaining times aren't saved, as
        // GeneratorCharge.At works them out again from these and the clock.
        return new()
        {
            ConfigParameters = new() { ElementId = element.ConfigParameters.ElementConfig.Id, EvolutionId = element.ConfigParameters.EvolutionData?.Id },
            InfoParameters = new() { LogicPosition = info.LogicPosition, IsBlocked = info.IsBlocked, IsBubbled = info.IsBubbled, BubbleTimer = info.BubbleTimer },
            GeneratorParameters = element.GeneratorParameters is { Charge: var charge }
                ? new() { AvailableToDrop = charge.Available, StartChargingTime = charge.Since, DroppedElements = charge.Dropped, ChargedCount = charge.HeldBack }
                : null,
            GeneratorOpenParameters = element.GeneratorOpenParameters is { } opening ? new() { StartOpeningTime = opening.StartOpeningTime } : null,
            SpreadGeneratorParameters = element.SpreadGeneratorParameters is { } spread
                ? new() { SpawnCount = spread.SpawnCount, Stack = spread.Stack, RemainSpawnTime = spread.RemainSpawnTime.Value, IsReadyToProcess = spread.IsReadyToProcess }
                : null,
            ConsumableParameters = element.ConsumableParameters is { } uses ? new() { RemainingUses = uses.RemainingUses, MaxUses = uses.MaxUses } : null,
        };
    }

    /// <summary>
    /// An item from the level design has no past, so it gets the same starting values as a new one.
    /// </summary>
    public FieldElementData ConvertToFieldElementData(LevelElementData element) => CreateFieldElementData(element.Element, element.Position, element.IsBlocked);

    public FieldElementData CreateFieldElementData(ElementConfig config, GridPoint point, bool isBlocked)
    {
        ElementGeneratorSettings generator = config.GeneratorSettings;
        // Splits generators in two: the default type gets charges and perhaps an opening, any
        // other type gets the spreading part. An item that is no generator gets neither.
        bool drops = config.IsGenerator && generator.GeneratorType == GeneratorType.Default;
        ConsumableSettings consumable = config.CommonSettings.ConsumableSettings;
        return new()
        {
            ConfigParameters = new() { ElementId = config.Id, EvolutionId = ConfigsService.GetEvolutionIdByElement(config) },
            InfoParameters = new() { LogicPosition = point, IsBlocked = isBlocked },
            GeneratorParameters = drops ? NewCharge(generator) : null,
            GeneratorOpenParameters = drops && generator.NeedOpen ? new() : null,
            SpreadGeneratorParameters = config.IsGenerator && !drops ? new() { RemainSpawnTime = generator.ChargeTime } : null,
            ConsumableParameters = config.CommonSettings.IsTool ? new() { RemainingUses = consumable.InitialUses, MaxUses = consumable.MaxUses } : null,
        };
    }

    /// <summary>
    /// The items are taken from the live field, but size and region locks come from the configs, so
    /// regions opened in play are closed in the result.
    /// </summary>
    public FieldData BuildLevel() => new()
    {
        FieldWidth = ConfigsService.LevelConfig.FieldWidth,
        FieldHeight = ConfigsService.LevelConfig.FieldHeight,
        SavedElementsData = [.. FieldLogicModel.FieldElements.Values.Select(ConvertToFieldElementData)],
        RegionLocks = ConfigsService.GetRegionLockConfig().GetDefaultRegionLocks(),
    };

    /// <summary>
    /// The caller must expect null and leave such an item out. It comes back when the record has no
    /// info part or no config is found for its id.
    /// </summary>
    public IFieldElement? ConvertToFieldElement(FieldElementData data)
    {
        if (data.InfoParameters is not { } info || ConfigsService.GetConfig(data.ConfigParameters?.ElementId) is not { } config)
            return null;
        // A saved evolution id that is no longer found is replaced by the evolution to which the
        // config belongs now. Type and name also come from the config, so a changed config reaches
        // items saved earlier.
        var element = new FieldElement
        {
            // Chains may be drawn anew between two versions of the game.
            ConfigParameters = new(config, ConfigsService.GetEvolutionData(data.ConfigParameters!.EvolutionId) ?? ConfigsService.GetEvolutionByElement(config)),
            InfoParameters = new()
            {
                LogicPosition = info.LogicPosition,
                IsBlocked = info.IsBlocked,
                IsBubbled = info.IsBubbled,
                BubbleTimer = info.BubbleTimer,
                Type = config.Type,
                Name = config.CommonSettings.Name,
            },
        };
        if (config.IsGenerator)
            AddGenerator(element, data, config.GeneratorSettings);
        if (config.CommonSettings.IsConsumable)
        {
            ConsumableSettings settings = config.CommonSettings.ConsumableSettings;
            // The config's numbers step in only where the record has no such part. A saved 0 stays
            // 0 and isn't filled up again.
            element.ConsumableParameters = new()
            {
                RemainingUses = data.ConsumableParameters?.RemainingUses ?? settings.InitialUses,
                MaxUses = data.ConsumableParameters?.MaxUses ?? settings.MaxUses,
            };
        }

        return element;
    }

    /// <summary>
    /// A generator that comes charged starts with MaxDrop and no start time, which GeneratorCharge
    /// reads as full and not charging. Any other starts empty, with its first charge begun now.
    /// With a MaxDrop of 5 that is 5 charges at once, or 0 and a running clock.
    /// </summary>
    private static SavedGeneratorParameters NewCharge(ElementGeneratorSettings settings) =>
        settings.Charged ? new() { AvailableToDrop = settings.MaxDrop } : new() { StartChargingTime = Now };

    private static void AddGenerator(FieldElement element, FieldElementData data, ElementGeneratorSettings settings)
    {
        // Both kinds of generator need their products, so this stands before the branch.
        element.ProduceParameters = new([.. settings.GenerateItems.Select(static product => new GeneratableFieldElement(product.Element, product.Possibility))]);
        if (settings.GeneratorType == GeneratorType.Spread)
        {
            // A record without this part starts with a whole ChargeTime to wait, the same as a new
            // item.
            SavedSpreadGeneratorParameters spread = data.SpreadGeneratorParameters ?? new() { RemainSpawnTime = settings.ChargeTime };
            element.SpreadGeneratorParameters = new() { SpawnCount = spread.SpawnCount, Stack = spread.Stack, IsReadyToProcess = spread.IsReadyToProcess };
            element.SpreadGeneratorParameters.RemainSpawnTime.Value = spread.RemainSpawnTime;
            // Spreading generators have no charge and no opening, so the rest must not run for
            // them.
            return;
        }

        // A generator saved without charges is treated as a new one; if it doesn't come charged,
        // its time counts from this load.
        SavedGeneratorParameters charge = data.GeneratorParameters ?? NewCharge(settings);
        element.GeneratorParameters = new()
        {
            Charge = new() { Available = charge.AvailableToDrop, Since = charge.StartChargingTime, Dropped = charge.DroppedElements, HeldBack = charge.ChargedCount },
        };
        // Both sides must agree: a saved opening is dropped when the config no longer asks for
        // one, and none is made up when the record has none.
        if (settings.NeedOpen && data.GeneratorOpenParameters is { } opening)
            element.GeneratorOpenParameters = new() { StartOpeningTime = opening.StartOpeningTime };
        // Comes last, when charge and opening are both in place.
        element.UpdateGenerator();
    }
}

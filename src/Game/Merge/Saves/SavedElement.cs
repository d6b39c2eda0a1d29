/*
 * Gives the saved form of one item, split into blocks that FieldData and InventoryData hold in
 * their lists. These types only carry values: ConfigProcessor.ConvertToFieldElementData makes them
 * from the elements on the board, and System.Text.Json writes and reads them. The short JSON names
 * are the stored format, so a property can be renamed freely, but a changed JSON name no longer
 * finds what was saved under the old one.
 */
using System.Text.Json.Serialization;

namespace Tavrel.Core.Saves;

/// <summary>An item of the board or the inventory. Blocks that it does not have are null.</summary>
public sealed class FieldElementData
{
    [JsonPropertyName("cp")]
    public SavedConfigParameters? ConfigParameters { get; set; }

    [JsonPropertyName("ip")]
    public SavedInfoParameters? InfoParameters { get; set; }

    [JsonPropertyName("gp")]
    public SavedGeneratorParameters? GeneratorParameters { get; set; }

    [JsonPropertyName("go")]
    public SavedGeneratorOpenParameters? GeneratorOpenParameters { get; set; }

    [JsonPropertyName("sgp")]
    public SavedSpreadGeneratorParameters? SpreadGeneratorParameters { get; set; }

    [JsonPropertyName("csp")]
    public SavedConsumableParameters? ConsumableParameters { get; set; }
}

/// <summary>
/// Both ids are nullable, because a record without the key leaves them null; readers have to allow
/// for that.
/// </summary>
public sealed class SavedConfigParameters
{
    [JsonPropertyName("id")]
    public string? ElementId { get; set; }

    [JsonPropertyName("eid")]
    public string? EvolutionId { get; set; }
}

public sealed class SavedInfoParameters
{
    [JsonPropertyName("p")]
    public GridPoint LogicPosition { get; set; }

    [JsonPropertyName("b")]
    public bool IsBlocked { get; set; }

    [JsonPropertyName("bb")]
    public bool IsBubbled { get; set; }

    [JsonPropertyName("bt")]
    public long BubbleTimer { get; set; }
}

/// <summary>
/// A key that is absent leaves its number at 0, so a reader can't tell it from a saved 0.
/// </summary>
public sealed class SavedGeneratorParameters
{
    [JsonPropertyName("a")]
    public int AvailableToDrop { get; set; }

    [JsonPropertyName("s")]
    public long StartChargingTime { get; set; }

    [JsonPropertyName("d")]
    public int DroppedElements { get; set; }

    [JsonPropertyName("c")]
    public int ChargedCount { get; set; }
}

public sealed class SavedGeneratorOpenParameters
{
    /// <summary>
    /// The same short name as the charging time has, without a clash: each block is a JSON object
    /// of its own, under "gp" and "go".
    /// </summary>
    [JsonPropertyName("s")]
    public long StartOpeningTime { get; set; }
}

public sealed class SavedSpreadGeneratorParameters
{
    [JsonPropertyName("sc")]
    public int SpawnCount { get; set; }

    [JsonPropertyName("st")]
    public int Stack { get; set; }

    [JsonPropertyName("rs")]
    public float RemainSpawnTime { get; set; }

    [JsonPropertyName("rtp")]
    public bool IsReadyToProcess { get; set; }
}

public sealed class SavedConsumableParameters
{
    [JsonPropertyName("ru")]
    public int RemainingUses { get; set; }

    [JsonPropertyName("mu")]
    public int MaxUses { get; set; }
}

using System.Text.Json.Serialization;

namespace Tavrel.Core.Saves;

/// <summary>The parts of the merge game that are saved.</summary>
[Flags]
public enum GameSaveType
{
    Field = 1,
    Inventory = 2,
    Stock = 4,
    EvolutionsProgress = 8,
    NpcOrder = 16,
    All = 31,
}

/// <summary>The board.</summary>
[Savable("field", "dat")]
public sealed class FieldData : ISavable
{
    [JsonPropertyName("w")]
    public int FieldWidth { get; set; }

    [JsonPropertyName("h")]
    public int FieldHeight { get; set; }

    [JsonPropertyName("e")]
    public List<FieldElementData> SavedElementsData { get; set; } = [];

    /// <summary>Which of its parts are still closed.</summary>
    [JsonPropertyName("l")]
    public Dictionary<int, bool>? RegionLocks { get; set; }
}

/// <summary>What waits in the inventory. A cell whose item could not be saved is null.</summary>
[Savable("inventory", "dat")]
public sealed class InventoryData : ISavable
{
    /// <summary>Cells that the player owns.</summary>
    [JsonPropertyName("s")]
    public int InventorySize { get; set; }

    [JsonPropertyName("e")]
    public FieldElementData?[]? InventoryElements { get; set; }
}

/// <summary>Items that wait beside the board until there is room, by their ids, the next one first.</summary>
[Savable("elements-stock", "dat")]
public sealed class ElementsStockData : ISavable
{
    [JsonPropertyName("e")]
    public string[]? Elements { get; set; }
}

/// <summary>How much of each chain the player has seen.</summary>
[Savable("evolution-progress", "dat")]
public sealed class EvolutionsProgressData : ISavable
{
    [JsonPropertyName("ep")]
    public List<EvolutionProgressData> EvolutionsProgress { get; set; } = [];
}

public sealed class EvolutionProgressData
{
    [JsonPropertyName("id")]
    public string EvolutionId { get; set; } = "";

    /// <summary>The highest level that was reached.</summary>
    [JsonPropertyName("p")]
    public int Progress { get; set; }
}

/// <summary>What the neighbours ask for.</summary>
[Savable("npc-order", "dat")]
public sealed class NpcOrderData : ISavable
{
    [JsonPropertyName("o")]
    public List<SavedNpcOrderItem>? Orders { get; set; } = [];

    /// <summary>When orders were last made anew for the day; null before the first time.</summary>
    [JsonPropertyName("r")]
    public string? LastResetAtUtc { get; set; }
}

public sealed class SavedNpcOrderItem
{
    /// <summary>Coins.</summary>
    [JsonPropertyName("r")]
    public int Reward { get; set; }

    [JsonPropertyName("ids")]
    public List<string> ElementIdsToClaim { get; set; } = [];
}

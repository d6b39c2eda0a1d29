namespace Tavrel.Core.Services;

/// <summary>All settings of the merge game.</summary>
public sealed record ConfigsContainer
{
    public GameConfig GameConfig { get; init; } = new();

    public InventoryConfig InventoryConfig { get; init; } = new();

    public LevelConfig LevelConfig { get; init; } = new();

    public HintsConfig HintsConfig { get; init; } = new();

    public IReadOnlyList<EffectConfig> EffectConfigs { get; init; } = [];

    public RegionLockConfig RegionLockConfig { get; init; } = new();

    public NpcQuestTextConfig NpcQuestTextConfig { get; init; } = new([]);
}

/// <summary>The board's pace.</summary>
public sealed record GameConfig
{
    /// <summary>At this energy nothing comes back any more.</summary>
    public int EnergyCap { get; init; }

    /// <summary>Seconds for a point of energy.</summary>
    public int EnergyRestoreTime { get; init; }

    /// <summary>Seconds between two saves of the board.</summary>
    public float SaveInterval { get; init; } = 10;

    public int MaxNpcOrderCount { get; init; } = 4;
}

/// <summary>The board of a new player, and everything that can ever lie on it.</summary>
public sealed record LevelConfig
{
    /// <summary>Columns.</summary>
    public int FieldWidth { get; init; }

    /// <summary>Rows.</summary>
    public int FieldHeight { get; init; }

    public SchemeObject EvolutionsScheme { get; init; } = new([]);

    public IReadOnlyList<LevelElementData> FieldElementsData { get; init; } = [];
}

/// <summary>All chains of items.</summary>
public sealed record SchemeObject(IReadOnlyList<EvolutionData> Evolution);

/// <summary>An item of the first board.</summary>
public sealed record LevelElementData(string EvolutionId, ElementConfig Element, bool IsBlocked, GridPoint Position);

public sealed record InventoryConfig
{
    /// <summary>How many cells a new player has.</summary>
    public int InitialCapacity { get; init; }

    /// <summary>The price of each further cell, in order.</summary>
    public IReadOnlyList<CurrencySettings> PaidCells { get; init; } = [];
}

public sealed record HintsConfig
{
    /// <summary>Seconds without a merge until a pair is pointed out.</summary>
    public float Interval { get; init; }
}

/// <summary>Settings of an effect, found by their name.</summary>
public abstract class EffectConfig
{
    public string Name { get; init; } = "";

    /// <summary>Seconds.</summary>
    public float Duration { get; init; }
}

/// <summary>The parts of the board that are closed at first.</summary>
public sealed record RegionLockConfig
{
    public IReadOnlyList<RegionData> RegionConfigurations { get; init; } = [];

    /// <summary>Every part, closed.</summary>
    public Dictionary<int, bool> GetDefaultRegionLocks() => RegionConfigurations.ToDictionary(static region => region.RegionId, static _ => true);
}

/// <summary>A rectangle of cells that opens at once. Both corners belong to it.</summary>
public sealed record RegionData
{
    public int RegionId { get; init; }

    public RegionType RegionType { get; init; }

    public int RequiredLevel { get; init; }

    /// <summary>The scene of the story that opens it.</summary>
    public string RequiredChapterId { get; init; } = "";

    /// <summary>Column and row, unlike a <see cref="GridPoint"/>.</summary>
    public (int X, int Y) TopLeft { get; init; }

    public (int X, int Y) BottomRight { get; init; }

    public IEnumerable<GridPoint> Cells =>
        from column in Enumerable.Range(TopLeft.X, BottomRight.X - TopLeft.X + 1)
        from row in Enumerable.Range(TopLeft.Y, BottomRight.Y - TopLeft.Y + 1)
        select GridPoint.Create(row, column);
}

/// <summary>What people say who want something from the board.</summary>
public sealed record NpcQuestTextConfig(IReadOnlyList<NpcQuestTextData> NpcQuestTextDatas);

/// <param name="QuestId">The key of the text.</param>
/// <param name="MergeItemCategory">The things with which it goes. None: any for which there is nothing better.</param>
public sealed record NpcQuestTextData(string QuestId, MergeItemCategory MergeItemCategory);

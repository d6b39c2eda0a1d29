namespace Tavrel.Game.Field;

/// <summary>The merge board as everybody sees it: what lies where, what is closed, and how large a cell is.</summary>
public sealed class FieldLogicModel
{
    private readonly HashSet<GridPoint> _reservedPositions = [];

    /// <summary>The views of all cells, once they are built.</summary>
    public Dictionary<GridPoint, FieldCellComponent> CellComponents { get; } = [];

    /// <summary>What lies on the board. Each element knows its cell too.</summary>
    public Dictionary<GridPoint, IFieldElement> FieldElements { get; } = [];

    /// <summary>The one generator that is being opened.</summary>
    public IFieldElement? OpeningGenerator { get; set; }

    public List<IFieldElement> AllGenerators { get; } = [];

    /// <summary>The parts of the board: true while they are closed.</summary>
    public Dictionary<int, bool> RegionLocks { get; set; } = [];

    /// <summary>Columns.</summary>
    public int FieldWidth { get; set; }

    /// <summary>Rows.</summary>
    public int FieldHeight { get; set; }

    /// <summary>The side of a cell on the canvas.</summary>
    public float CellSize { get; set; }

    /// <summary>Where a cell's element stands on the stage; the lower left corner for what is no cell.</summary>
    public Vector2 GetPosition(GridPoint fromPoint) =>
        CellComponents.TryGetValue(fromPoint, out FieldCellComponent? cell) ? cell.ObjectContainer.WorldPosition : Vector2.Zero;

    /// <summary>An element of this kind that can be given away: neither locked, nor in a bubble, nor in a closed part.</summary>
    public IFieldElement? FindFirstUnblockedElement(ElementConfig config)
    {
        foreach (IFieldElement element in FieldElements.Values)
        {
            if (CanGive(element, config))
                return element;
        }

        return null;
    }

    /// <summary>How many elements of this kind can be given away.</summary>
    public int CountUnblockedElements(ElementConfig config) => FieldElements.Values.Count(element => CanGive(element, config));

    /// <summary>Whether there is one of each. One element answers for all that ask for its kind.</summary>
    /// <param name="configs">What is asked for.</param>
    /// <param name="output">The same for each.</param>
    public bool IsElementAllExist(IReadOnlyList<ElementConfig>? configs, out bool[] output)
    {
        output = [.. (configs ?? []).Select(config => FindFirstUnblockedElement(config) != null)];
        return output.Length > 0 && output.All(static exists => exists);
    }

    public void UnlockRegion(int regionId) => RegionLocks[regionId] = false;

    /// <summary>Keeps a free cell for something that is on its way to it.</summary>
    public bool TryReservePosition(GridPoint position) => !FieldElements.ContainsKey(position) && _reservedPositions.Add(position);

    public void TryReleasePosition(GridPoint position) => _reservedPositions.Remove(position);

    public void ClearReservedPositions() => _reservedPositions.Clear();

    /// <summary>Whether nobody keeps the cell, empty or not.</summary>
    public bool IsPositionAvailable(GridPoint position) => !_reservedPositions.Contains(position);

    private bool CanGive(IFieldElement element, ElementConfig config) =>
        element.ConfigParameters.ElementConfig == config
        && element.InfoParameters is { IsBlocked: false, IsBubbled: false } info
        && CellComponents.TryGetValue(info.LogicPosition, out FieldCellComponent? cell) && !cell.IsInLockedRegion;
}

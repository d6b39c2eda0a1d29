namespace Tavrel.Game.Messages;

// What happens on the board. Its model hears of it first, then its view, then everybody else.

/// <summary>The player is signed in and the scene stands: what was saved can be loaded.</summary>
public sealed class StartGameMessage : IMessage;

/// <summary>The board, the inventory, the stock and the orders are loaded.</summary>
public sealed class LoadedGameMessage : IMessage;

/// <summary>The board can be seen.</summary>
public sealed class FieldCreatedMessage : IMessage;

/// <summary>A closed part of the board was opened.</summary>
public sealed class RegionUnlockMessage : IMessage
{
    public IReadOnlyList<GridPoint> LockedCells { get; set; } = [];
}

/// <summary>Something was to be made, but the board is full.</summary>
public sealed class FieldFullMessage : IMessage;

/// <summary>Something new lies on the board.</summary>
public sealed class CreateElementMessage : IMessage
{
    public IFieldElement NewElement { get; set; } = null!;

    /// <summary>The point of the stage from which it flies in; without one it is simply there.</summary>
    public Vector2? FromPosition { get; set; }

    public GridPoint ToPoint { get; set; }
}

/// <summary>Something leaves the board.</summary>
public sealed class RemoveElementMessage : IMessage
{
    public GridPoint RemoveAtPoint { get; set; }

    /// <summary>Off: the cell is taken again at once, and nothing should be spread into it.</summary>
    public bool CanSpreadGenerator { get; set; } = true;
}

/// <summary>Two elements have become another one, which knows its cell.</summary>
public sealed class MergeElementsMessage : IMessage
{
    /// <summary>Where the dragged one came from.</summary>
    public GridPoint From { get; set; }

    public IFieldElement NewElement { get; set; } = null!;

    /// <summary>Off: they merged by themselves, and the player goes on with whatever is selected.</summary>
    public bool Select { get; set; } = true;
}

/// <summary>An element has become two, which know their cells. The first lies where it lay.</summary>
public sealed class SplitElementMessage : IMessage
{
    public IFieldElement SplitElement1 { get; set; } = null!;

    public IFieldElement SplitElement2 { get; set; } = null!;
}

/// <summary>Two elements change places, or one moves into an empty cell.</summary>
public sealed class SwapElementsMessage : IMessage
{
    public GridPoint From { get; set; }

    public GridPoint To { get; set; }
}

/// <summary>An element moves to a free cell.</summary>
public sealed class RelocateElementMessage : IMessage
{
    public GridPoint From { get; set; }

    public GridPoint To { get; set; }
}

/// <summary>A dragged element goes back to its cell.</summary>
public sealed class ResetPositionMessage : IMessage
{
    public GridPoint From { get; set; }
}

/// <summary>An element that was locked in place is free.</summary>
public sealed class UnlockElementMessage : IMessage
{
    public IFieldElement Element { get; set; } = null!;
}

/// <summary>An element was bought out of its bubble.</summary>
public sealed class UnlockBubbleElementMessage : IMessage
{
    public IFieldElement Element { get; set; } = null!;
}

/// <summary>A bubble is to pop now.</summary>
public sealed class RemoveBubbleElementMessage : IMessage
{
    public IFieldElement Element { get; set; } = null!;
}

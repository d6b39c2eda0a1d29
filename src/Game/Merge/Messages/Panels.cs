using Solvira.Core.Rewards.Common;
using Tavrel.Game.Services;

namespace Tavrel.Game.Messages;

// What happens around the board: rewards, the inventory, the stock, orders and quests.

/// <summary>What can be done with the selected element.</summary>
[Flags]
public enum ElementActionType
{
    None = 0,
    Common = 1,
    SkipCharging = 2,
    SkipOpening = 4,
    Sell = 8,
    Split = 16,
    Open = 32,
    Unlock = 64,
    BubbleUnlock = 128,
    RemoveBubble = 256,
    UndoSell = 512,
    Booster = 1024,
}

/// <summary>The player wants to do something with an element.</summary>
public sealed class ElementActionMessage : IMessage
{
    public IFieldElement Element { get; set; } = null!;

    public ElementActionType ActionType { get; set; }
}

/// <summary>An element was sold, and can be had back.</summary>
public sealed class ShowUndoSellPanelMessage : IMessage
{
    public IFieldElement Element { get; set; } = null!;

    public GridPoint Point { get; set; }
}

/// <summary>A reward flies out of an element.</summary>
public sealed class ShowRewardMessage : IMessage
{
    public IFieldElement FieldElement { get; set; } = null!;

    public RewardType RewardType { get; set; }

    public GridPoint From { get; set; }

    public Vector2 EndPosition { get; set; }

    public int Amount { get; set; }
}

/// <summary>Something from the inventory's window goes to the board.</summary>
public sealed class InventoryItemCreateMessage : IMessage
{
    public IFieldElement NewElement { get; set; } = null!;

    public GridPoint ToPoint { get; set; }
}

/// <summary>Something left the inventory through its window.</summary>
public sealed class RemoveFromInventoryMessage : IMessage
{
    public IFieldElement FieldElement { get; set; } = null!;
}

/// <summary>The stock beside the board has changed.</summary>
public sealed class ElementStockRefreshedMessage : IMessage;

/// <summary>The stock beside the board should be drawn anew.</summary>
public sealed class UpdateStockMessage : IMessage;

/// <summary>The list of orders was filled up.</summary>
public sealed class NpcOrderUpdatedMessage : IMessage;

/// <summary>The player hands over what an order asks for.</summary>
public sealed class NpcOrderClaimedMessage : IMessage
{
    public INpcOrderItem Order { get; set; } = null!;
}

/// <summary>The player paid for another order in place of this one.</summary>
public sealed class NpcOrderRefreshedMessage : IMessage
{
    public INpcOrderItem Order { get; set; } = null!;
}

/// <summary>The player handed over the last of a chain.</summary>
public sealed class MaxLevelOrderClaimedMessage : IMessage
{
    public IReadOnlyList<ElementConfig> ClaimedElementConfigs { get; set; } = [];
}

/// <summary>A quest or an order is done: time for a cheer.</summary>
public sealed class QuestCompletedCongratsMessage : IMessage;

/// <summary>What stands beside the board makes room for the login rewards, or takes it.</summary>
public sealed class VisibleLoginRewardPanelMessage : IMessage
{
    public bool IsVisible { get; set; }
}

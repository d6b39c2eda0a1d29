using Tavrel.Game.Field;

namespace Tavrel.Game.Messages;

// What the player does with the board, before anybody has decided what comes of it.

/// <summary>A cell was tapped.</summary>
public sealed class ClickElementMessage : IMessage
{
    public FieldCellComponent Cell { get; set; } = null!;
}

/// <summary>An element was picked up.</summary>
public sealed class LiftElementMessage : IMessage
{
    public GridPoint Point { get; set; }
}

/// <summary>An element was dropped.</summary>
public sealed class EndDragElementMessage : IMessage
{
    public GridPoint FromPoint { get; set; }

    /// <summary>What lay under the finger, or null.</summary>
    public Node? ToGameObject { get; set; }

    /// <summary>Where the finger was on the stage.</summary>
    public Vector2 Position { get; set; }
}

/// <summary>Would the dragged element merge with what is under the finger?</summary>
public sealed class CheckMergeableItemEffectMessage : IMessage
{
    public GridPoint FromPoint { get; set; }

    public Node? ToGameObject { get; set; }

    public Vector2 Position { get; set; }
}

/// <summary>It would, or would not any more.</summary>
public sealed class ShowMergeableEffectMessage : IMessage
{
    public FieldCellComponent TargetCell { get; set; } = null!;

    public bool Show { get; set; }
}

/// <summary>An element became the selected one.</summary>
public sealed class SelectedElementMessage : IMessage
{
    public GridPoint Point { get; set; }
}

/// <summary>The selected element was tapped again.</summary>
public sealed class SelectedSameElementMessage : IMessage
{
    public GridPoint Point { get; set; }
}

/// <summary>No element is selected any more.</summary>
public sealed class ResetSelectionMessage : IMessage;

/// <summary>Hints may be given from now on, or not.</summary>
public sealed class ActivateHintsMessage : IMessage
{
    public bool Active { get; set; }
}

/// <summary>The hint that is shown has had its time.</summary>
public sealed class ResetHintsMessage : IMessage;

using Tavrel.Core.FieldElements;

namespace Tavrel.Game.Messages;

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

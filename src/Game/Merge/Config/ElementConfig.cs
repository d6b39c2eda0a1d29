namespace Tavrel.Core.FieldElements;

/// <summary>What all merge items of one kind have in common.</summary>
public sealed class ElementConfig
{
    public string Id { get; init; } = "";

    public string Name { get; init; } = "";

    /// <summary>Builds the picture of the item.</summary>
    public Func<Node>? Icon { get; init; }
}

namespace Tavrel.Core.FieldElements;

/// <summary>
/// What all merge items of one kind have in common. There is exactly one object a kind, and look-ups compare it by
/// identity.
/// </summary>
public sealed class ElementConfig
{
    /// <summary>How saved games and the server know the kind.</summary>
    public string Id { get; init; } = Guid.NewGuid().ToString();

    /// <summary>How authors know it, as in "Baking_Item1_Lv1_Bowl".</summary>
    public string Name => CommonSettings.Name;

    public ElementType Type { get; init; }

    public bool IsRegular => Type == ElementType.Regular;

    public bool IsGenerator => Type == ElementType.Generator;

    public ElementCommonSettings CommonSettings { get; init; } = new();

    /// <summary>Empty for what is no generator.</summary>
    public ElementGeneratorSettings GeneratorSettings { get; init; } = new();

    /// <summary>Where the item's picture stands in the content.</summary>
    public string PictureKey => (IsGenerator ? "Generators/" : CommonSettings.IsConsumable ? "Consumers/" : "Items/") + Name;

    /// <summary>Builds the item's picture, with a <see cref="FieldElementIconComponent"/> on it.</summary>
    public Func<Node> GetIconComponent() => () => FieldElementIconComponent.Build(this);

    public override string ToString() => Name;
}

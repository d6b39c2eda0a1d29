using Tavrel.Core.Saves;
using Tavrel.Game.Field;

namespace Tavrel.Game.Services;

/// <summary>What a neighbour asks for, and pays.</summary>
public interface INpcOrderItem
{
    ElementConfig[] ElementsToClaim { get; }

    /// <summary>Coins.</summary>
    int Reward { get; }

    /// <summary>Whether one of each lies on the board and can be given away.</summary>
    bool IsCompleted { get; }

    bool HasElement(ElementConfig config);

    SavedNpcOrderItem ToSaved();
}

/// <inheritdoc/>
public sealed class NpcOrderItem(ElementConfig[] elementsToClaim, int reward) : INpcOrderItem
{
    public ElementConfig[] ElementsToClaim => elementsToClaim;

    public int Reward => reward;

    public bool IsCompleted => elementsToClaim.All(static element => DiContainerGame.Get<FieldLogicModel>()!.FindFirstUnblockedElement(element) != null);

    public bool HasElement(ElementConfig config) => elementsToClaim.Contains(config);

    public SavedNpcOrderItem ToSaved() => new() { Reward = reward, ElementIdsToClaim = [.. elementsToClaim.Select(static element => element.Id)] };

    public override string ToString() => $"NpcOrder <{reward}>: {string.Join<ElementConfig>(", ", elementsToClaim)}";
}

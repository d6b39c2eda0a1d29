/*
 * Makes up an order of one or two elements that the generators on the board can lead to.
 * FindCandidates lists the possible elements with their weights, and CreateNpcOrder draws from
 * that list without repeating one. The reward is the sum of the order rewards of the elements
 * drawn.
 */
using Solvira.Core.UserData;
using Tavrel.Game.Field;
using Tavrel.Game.Rules;

namespace Tavrel.Game.Services;

/// <summary>Thinks of something that a neighbour could ask for.</summary>
public interface INpcOrderFactory
{
    /// <summary>Null when the player has no generator that leads to anything.</summary>
    INpcOrderItem? CreateNpcOrder();
}

/// <inheritdoc/>
public sealed class NpcOrderFactory : INpcOrderFactory
{
    [Introduce]
    private IConfigsService ConfigsService { get; set; } = null!;

    [Introduce]
    private UserResourceModel UserResourceModel { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private FieldLogicModel FieldLogicModel { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private NpcOrderServiceModel NpcOrderServiceModel { get; set; } = null!;

    public INpcOrderItem? CreateNpcOrder()
    {
        List<Candidate> candidates = FindCandidates();
        if (candidates.Count == 0)
            return null;
        List<ElementConfig> asked = [];
        // The upper bound of Next is exclusive: one candidate gives Next(1, 2), so 1, and five
        // give Next(1, 3), so 1 or 2. The count of candidates is checked again because the removal
        // below can empty the list early.
        for (int count = Random.Shared.Next(1, Math.Min(2, candidates.Count) + 1); count > 0 && candidates.Count > 0; count--)
        {
            Candidate picked = WeightedChoice.Pick(candidates, static candidate => candidate.Weight)!;
            asked.Add(picked.Element);
            // A drawn seed takes the other seeds out with it, so one order holds at most one.
            candidates.RemoveAll(other => other == picked || (IsSeedItem(picked.Element) && IsSeedItem(other.Element)));
        }

        return new NpcOrderItem([.. asked], asked.Sum(static element => element.CommonSettings.OrderRewardSettings.Amount));
    }

    private static bool IsSeedItem(ElementConfig element) => element.CommonSettings.MergeItemCategory == MergeItemCategory.Seed;

    /// <summary>
    /// Walks from generators outside locked regions to their products, and from each product to the
    /// levels of its chain that OrderChoice offers. Levels begin at 1, hence the index choice.Level
    /// - 1. An element reached in several ways becomes one candidate with its highest weight: 3 and
    /// 5 give 5, not 8, so a second generator of the same kind does not make it likelier.
    /// </summary>
    private List<Candidate> FindCandidates()
    {
        // Seeds are rare: one order at a time asks for them.
        bool seedTaken = NpcOrderServiceModel.Orders.Exists(static order => order.ElementsToClaim.Any(IsSeedItem));
        int level = UserResourceModel.Level.Value;
        return
        [
            .. from generator in FieldLogicModel.FieldElements.Values
               where generator.InfoParameters.Type == ElementType.Generator && !FieldLogicModel.CellComponents[generator.InfoParameters.LogicPosition].IsInLockedRegion
               from product in generator.ConfigParameters.ElementConfig.GeneratorSettings.GenerateItems
               where product.Possibility > 0
               let chain = ConfigsService.GetEvolutionByElement(product.Element)!.Chain
               from choice in OrderChoice.Levels(level, chain.Count)
               let element = chain[choice.Level - 1]
               where !element.CommonSettings.IsConsumable && !(seedTaken && IsSeedItem(element))
               group choice.Weight by element into weights
               select new Candidate(weights.Key, weights.Max()),
        ];
    }

    private sealed record Candidate(ElementConfig Element, int Weight);
}

namespace Tavrel.Game.Rules;

/// <summary>What becomes what on the board.</summary>
public static class MergeRules
{
    /// <summary>Whether one of two kinds wants to merge with the other.</summary>
    public static bool Match(ElementConfig first, ElementConfig second) =>
        first.CommonSettings.MergeTargetId == second.CommonSettings.Name || second.CommonSettings.MergeTargetId == first.CommonSettings.Name;

    /// <summary>Whether a dragged element would become something new on another one.</summary>
    public static bool CanMerge(IFieldElement? dragged, IFieldElement? target) =>
        dragged != null && target != null && dragged.GetNextInEvolution() != null && Match(dragged.ConfigParameters.ElementConfig, target.ConfigParameters.ElementConfig);

    /// <summary>What two elements become, or null.</summary>
    public static ElementConfig? Merge(IFieldElement dragged, IFieldElement target)
    {
        if (dragged.InfoParameters.IsBubbled || target.InfoParameters.IsBubbled || !CanMerge(dragged, target))
            return null;
        return (!IsCompound(dragged) && IsCompound(target) ? target : dragged).GetNextInEvolution();
    }

    /// <summary>Some things merge with something unlike them, and grow along their own chain whoever was dragged.</summary>
    private static bool IsCompound(IFieldElement element) => Enum.IsDefined(typeof(CompoundMergeItems), element.ConfigParameters.ElementConfig.Name);
}

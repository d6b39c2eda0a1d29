namespace Tavrel.Game.Helpers;

/// <summary>Steps along the chain of an item, and puts it into words.</summary>
public static class FieldElementExtensions
{
    /// <summary>What two of the item make; null at the end of the chain.</summary>
    public static ElementConfig? GetNextInEvolution(this IFieldElement fieldElement) => Neighbour(fieldElement, 0);

    /// <summary>What the item is made of; null for the first of the chain.</summary>
    public static ElementConfig? GetPreviousInEvolution(this IFieldElement fieldElement) => Neighbour(fieldElement, -2);

    /// <summary>The item's name in the player's language.</summary>
    public static string GetName(this ElementConfig config) =>
        LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.MergeGameItemName, config.CommonSettings.Name);

    /// <summary>What is said about the item. With a consumable, {0} stands for what it gives.</summary>
    public static string GetDescription(this ElementConfig config)
    {
        string text = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.MergeGameItemDescription, config.CommonSettings.Name);
        return config.CommonSettings.IsConsumable ? text.Replace("{0}", $"{config.CommonSettings.ConsumableSettings.Value}") : text;
    }

    private static ElementConfig? Neighbour(IFieldElement element, int steps)
    {
        ConfigParameters config = element.ConfigParameters;
        return config.Level == 0 ? null : config.EvolutionData!.Chain.ElementAtOrDefault(config.Level + steps);
    }
}

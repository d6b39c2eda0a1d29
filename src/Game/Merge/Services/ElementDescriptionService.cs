/*
 * Opens a popup that explains a spread generator, with its name, its description and the numbers
 * from its settings. Other elements are passed over without a popup.
 */
using Solvira.UI.Popups;

namespace Tavrel.Game.Services;

/// <summary>Explains generators that do their work alone.</summary>
public interface IElementDescriptionService
{
    void ShowSpreadGeneratorDescription(IFieldElement element);

    /// <summary>Whether there is something to explain.</summary>
    bool CheckItemType(ElementConfig config);
}

/// <inheritdoc/>
public sealed class ElementDescriptionService : IElementDescriptionService
{
    [Introduce]
    private IWindowSystem WindowSystem { get; set; } = null!;

    /// <summary>
    /// A null config does not match the pattern either and gives false.
    /// </summary>
    public bool CheckItemType(ElementConfig config) => config is { IsGenerator: true, GeneratorSettings.GeneratorType: GeneratorType.Spread };

    public void ShowSpreadGeneratorDescription(IFieldElement element)
    {
        if (CheckItemType(element.ConfigParameters.ElementConfig))
            WindowSystem.Open(new MessagePopupArgs { Message = Describe(element.ConfigParameters.ElementConfig.GeneratorSettings) }).Forget();
    }

    private static string Describe(ElementGeneratorSettings settings)
    {
        string text = $"\n{Text(MergeGameUIKeys.SpreadGeneratorName)}\n{Text(MergeGameUIKeys.SpreadGeneratorDescription)}\n";
        foreach ((string key, int value, string unit) in new[]
        {
            (MergeGameUIKeys.SpreadGeneratorDropCount, settings.DropCount, ""),
            (MergeGameUIKeys.SpreadGeneratorChargeTime, settings.ChargeTime, "s"),
            (MergeGameUIKeys.SpreadGeneratorStackCount, settings.Stack, ""),
        })
        {
            // Values of zero or less get no line: a drop count of 3, a charge time of 0 and a
            // stack of 5 give two lines, for 3 and 5. Only the charge time carries a unit, as in
            // 30s.
            if (value > 0)
                text += $"{Text(key)}: {value}{unit}\n";
        }

        return text;
    }

    private static string Text(string key) => MergeText.Of(key);
}

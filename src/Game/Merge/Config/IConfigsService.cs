using Solvira.UI;

namespace Tavrel.Core.Services;

/// <summary>Everything about the merge game that its authors have set. What is not found is null.</summary>
public interface IConfigsService
{
    void Load();

    LevelConfig LevelConfig { get; }

    GameConfig GameConfig { get; }

    InventoryConfig InventoryConfig { get; }

    HintsConfig HintsConfig { get; }

    Sign? GetCurrencyIcon(CurrencyType type);

    EvolutionData? GetEvolutionData(string? id);

    string? GetEvolutionIdByElement(ElementConfig element);

    EvolutionData? GetEvolutionByElement(ElementConfig element);

    /// <summary>The element's place in its chain, counted from 1; 0 for what belongs to none.</summary>
    int GetElementLevel(ElementConfig element);

    /// <summary>The settings of an effect, or null when there are none of this name and kind.</summary>
    T? GetEffectConfig<T>(string name) where T : EffectConfig;

    IEnumerable<ElementConfig> GetConfigs(Func<ElementConfig, bool>? filter = null);

    /// <summary>The kind of element with an id, as saved games and the server name it.</summary>
    ElementConfig? GetConfig(string? id);

    /// <summary>The kind of element with a name, as authors write it.</summary>
    ElementConfig? GetConfigWithName(string? name);

    RegionLockConfig GetRegionLockConfig();
}

using Solvira.UI;

namespace Tavrel.Core.Services;

/// <inheritdoc cref="IConfigsService"/>
public sealed class ConfigsService : IConfigsService
{
    private readonly Dictionary<string, ElementConfig> _elementsById = [];
    private readonly Dictionary<string, ElementConfig> _elementsByName = [];
    private readonly Dictionary<ElementConfig, EvolutionData> _chains = [];
    private ConfigsContainer _container = new();

    public LevelConfig LevelConfig => _container.LevelConfig;

    public GameConfig GameConfig => _container.GameConfig;

    public InventoryConfig InventoryConfig => _container.InventoryConfig;

    public HintsConfig HintsConfig => _container.HintsConfig;

    private IReadOnlyList<EvolutionData> Chains => LevelConfig.EvolutionsScheme.Evolution;

    public void Load()
    {
        Analytics.LogEvent("load_game_configs");
        Use(ConfigsReader.Read());
    }

    public Sign? GetCurrencyIcon(CurrencyType type) => type switch
    {
        CurrencyType.Soft => Sign.Coin,
        CurrencyType.Hard => Sign.Diamond,
        CurrencyType.Energy => Sign.Energy,
        _ => null,
    };

    public EvolutionData? GetEvolutionData(string? id) => Chains.FirstOrDefault(chain => chain.Id == id);

    public string? GetEvolutionIdByElement(ElementConfig element) => GetEvolutionByElement(element)?.Id;

    public EvolutionData? GetEvolutionByElement(ElementConfig element) => _chains.GetValueOrDefault(element);

    public int GetElementLevel(ElementConfig element) => GetEvolutionByElement(element)?.LevelOf(element) ?? 0;

    public T? GetEffectConfig<T>(string name) where T : EffectConfig =>
        _container.EffectConfigs.FirstOrDefault(config => config.Name == name) as T;

    public IEnumerable<ElementConfig> GetConfigs(Func<ElementConfig, bool>? filter = null)
    {
        IEnumerable<ElementConfig> all = Chains.SelectMany(static chain => chain.Chain);
        return filter == null ? all : all.Where(filter);
    }

    public ElementConfig? GetConfig(string? id) => id == null ? null : _elementsById.GetValueOrDefault(id);

    public ElementConfig? GetConfigWithName(string? name) => name == null ? null : _elementsByName.GetValueOrDefault(name);

    public RegionLockConfig GetRegionLockConfig() => _container.RegionLockConfig;

    /// <summary>Takes other settings. Of elements that stand there twice, the first one counts.</summary>
    internal void Use(ConfigsContainer container)
    {
        _container = container;
        foreach (EvolutionData chain in Chains)
        {
            foreach (ElementConfig element in chain.Chain)
            {
                _elementsById.TryAdd(element.Id, element);
                _elementsByName.TryAdd(element.Name, element);
                _chains.TryAdd(element, chain);
            }
        }
    }
}

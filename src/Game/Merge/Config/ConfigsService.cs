/*
 * Answers questions about the settings: elements by id or name, the chain and level of an element,
 * effects, regions and currency icons. Every access to settings goes through All, which on first
 * use takes the result of ConfigsReader and indexes it in a Known. Load only starts the reading
 * early, so calling it is not a condition for the rest. Use replaces settings and indexes
 * together, so the two always fit each other.
 */
using Solvira.UI;

namespace Tavrel.Core.Services;

/// <inheritdoc cref="IConfigsService"/>
public sealed class ConfigsService : IConfigsService
{
    private Known? _known;

    public LevelConfig LevelConfig => All.Settings.LevelConfig;

    public GameConfig GameConfig => All.Settings.GameConfig;

    public InventoryConfig InventoryConfig => All.Settings.InventoryConfig;

    public HintsConfig HintsConfig => All.Settings.HintsConfig;

    private Known All => _known ??= new(ConfigsReader.Read());

    private IReadOnlyList<EvolutionData> Chains => LevelConfig.EvolutionsScheme.Evolution;

    /// <summary>
    /// Returns at once and drops the task. If reading fails, the first one to ask for a setting
    /// gets the exception, since the reader keeps it.
    /// </summary>
    public void Load()
    {
        Analytics.LogEvent("load_game_configs");
        // Whoever asks before it is done waits for the rest.
        Task.Run(ConfigsReader.Read);
    }

    public Sign? GetCurrencyIcon(CurrencyType type) => type switch
    {
        CurrencyType.Soft => Sign.Coin,
        CurrencyType.Hard => Sign.Diamond,
        CurrencyType.Energy => Sign.Energy,
        _ => null,
    };

    /// <summary>
    /// Searches the chains one by one and gives null if none has the id.
    /// </summary>
    public EvolutionData? GetEvolutionData(string? id) => Chains.FirstOrDefault(chain => chain.Id == id);

    public string? GetEvolutionIdByElement(ElementConfig element) => GetEvolutionByElement(element)?.Id;

    public EvolutionData? GetEvolutionByElement(ElementConfig element) => All.Chains.GetValueOrDefault(element);

    /// <summary>
    /// An element that belongs to no chain has level 0.
    /// </summary>
    public int GetElementLevel(ElementConfig element) => GetEvolutionByElement(element)?.LevelOf(element) ?? 0;

    /// <summary>
    /// The name decides first and the type after it: if the first effect of that name is of another
    /// type, the result is null and no further one is tried.
    /// </summary>
    public T? GetEffectConfig<T>(string name) where T : EffectConfig =>
        All.Settings.EffectConfigs.FirstOrDefault(config => config.Name == name) as T;

    /// <summary>
    /// Gives the elements in the order of the chains and is evaluated at each enumeration. An
    /// element listed twice comes twice here, unlike in the lookups.
    /// </summary>
    public IEnumerable<ElementConfig> GetConfigs(Func<ElementConfig, bool>? filter = null)
    {
        IEnumerable<ElementConfig> all = Chains.SelectMany(static chain => chain.Chain);
        return filter == null ? all : all.Where(filter);
    }

    /// <summary>
    /// The check is needed because a dictionary throws on a null key. An unknown id gives null as
    /// well.
    /// </summary>
    public ElementConfig? GetConfig(string? id) => id == null ? null : All.ElementsById.GetValueOrDefault(id);

    public ElementConfig? GetConfigWithName(string? name) => name == null ? null : All.ElementsByName.GetValueOrDefault(name);

    public RegionLockConfig GetRegionLockConfig() => All.Settings.RegionLockConfig;

    /// <summary>Takes other settings.</summary>
    internal void Use(ConfigsContainer settings) => _known = new(settings);

    /// <summary>The settings, and every element at hand. Of those that stand there twice, the first one counts.</summary>
    private sealed class Known
    {
        public Known(ConfigsContainer settings)
        {
            Settings = settings;
            foreach (EvolutionData chain in settings.LevelConfig.EvolutionsScheme.Evolution)
            {
                foreach (ElementConfig element in chain.Chain)
                {
                    // TryAdd keeps the first entry: if two elements share an id, the lookup finds
                    // the earlier one, while the later can still be found by its own name.
                    ElementsById.TryAdd(element.Id, element);
                    ElementsByName.TryAdd(element.Name, element);
                    Chains.TryAdd(element, chain);
                }
            }
        }

        public ConfigsContainer Settings { get; }

        public Dictionary<string, ElementConfig> ElementsById { get; } = [];

        public Dictionary<string, ElementConfig> ElementsByName { get; } = [];

        public Dictionary<ElementConfig, EvolutionData> Chains { get; } = [];
    }
}

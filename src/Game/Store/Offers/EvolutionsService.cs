using Tavrel.Core.Saves;

namespace Solvira.Store.Services;

/// <summary>Knows the chains of merge items, and how much of them the player has seen.</summary>
public interface IEvolutionsService
{
    IReadOnlyList<ElementConfig>? GetEvolutionChain(EvolutionData? evolution);

    /// <summary>The generators that make the item, or something from which it can be merged.</summary>
    List<ElementConfig> GetGeneratedBy(ElementConfig config);

    /// <summary>What a generator makes.</summary>
    List<ElementConfig> GetGenerates(ElementConfig config);

    void SetupEvolutionsProgress(EvolutionsProgressData data);

    /// <summary>The highest level of a chain that the player has seen; 0 for none.</summary>
    int GetEvolutionProgress(string id);
}

/// <inheritdoc cref="IEvolutionsService"/>
public class EvolutionsService : IEvolutionsService
{
    /// <summary>The highest known level of each chain, by its id.</summary>
    protected Dictionary<string, int> Progress { get; } = [];

    [Introduce]
    protected IConfigsService ConfigsService { get; set; } = null!;

    public IReadOnlyList<ElementConfig>? GetEvolutionChain(EvolutionData? evolution) => evolution?.Chain;

    public List<ElementConfig> GetGeneratedBy(ElementConfig config)
    {
        IEnumerable<ElementConfig> below = ConfigsService.GetEvolutionByElement(config)?.Chain.TakeWhile(element => element != config) ?? [];
        return [.. below.Prepend(config).SelectMany(Makers).Distinct()];
    }

    public List<ElementConfig> GetGenerates(ElementConfig config) => [.. config.GeneratorSettings.GenerateItems.Select(static product => product.Element)];

    public void SetupEvolutionsProgress(EvolutionsProgressData data)
    {
        foreach (EvolutionProgressData chain in data.EvolutionsProgress)
            Progress[chain.EvolutionId] = chain.Progress;
    }

    public int GetEvolutionProgress(string id) => Progress.GetValueOrDefault(id);

    private IEnumerable<ElementConfig> Makers(ElementConfig product) =>
        ConfigsService.GetConfigs(maker => maker.GeneratorSettings.GenerateItems.Any(made => made.Element == product));
}

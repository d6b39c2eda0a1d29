using Tavrel.Core.Saves;

namespace Tavrel.Game.Services;

/// <inheritdoc cref="IEvolutionsService"/>
public sealed class EvolutionsService : IEvolutionsService
{
    private readonly Dictionary<string, int> _progress = [];

    [Introduce]
    private IConfigsService ConfigsService { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private IGameSaveService SaveService { get; set; } = null!;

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
            _progress[chain.EvolutionId] = chain.Progress;
    }

    public EvolutionsProgressData GetData() => new()
    {
        EvolutionsProgress = [.. _progress.Select(static chain => new EvolutionProgressData { EvolutionId = chain.Key, Progress = chain.Value })],
    };

    public void CreateEvolutionsProgress()
    {
        foreach (EvolutionData chain in ConfigsService.LevelConfig.EvolutionsScheme.Evolution)
            _progress[chain.Id] = chain.Discovered ? chain.Chain.Count : 1;
        SaveService.Save(GameSaveType.EvolutionsProgress).Forget();
    }

    public void UpdateProgress(ElementConfig config)
    {
        if (ConfigsService.GetEvolutionByElement(config) is { Discovered: false } chain)
            _progress[chain.Id] = Math.Max(GetEvolutionProgress(chain.Id), chain.LevelOf(config));
    }

    public int GetEvolutionProgress(string id) => _progress.GetValueOrDefault(id);

    private IEnumerable<ElementConfig> Makers(ElementConfig product) =>
        ConfigsService.GetConfigs(maker => maker.GeneratorSettings.GenerateItems.Any(made => made.Element == product));
}

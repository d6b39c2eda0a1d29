/*
 * Keeps the highest level reached in each evolution chain, in the inherited Progress.
 * CreateEvolutionsProgress sets the starting values and saves them, UpdateProgress raises them as
 * elements turn up, and GetData copies them out for saving.
 */
using Tavrel.Core.Saves;

namespace Tavrel.Game.Services;

/// <inheritdoc cref="IEvolutionsService"/>
public sealed class EvolutionsService : Solvira.Store.Services.EvolutionsService, IEvolutionsService
{
    [Introduce(DiContainerGame.kNamespace)]
    private IGameSaveService SaveService { get; set; } = null!;

    public EvolutionsProgressData GetData() => new()
    {
        EvolutionsProgress = [.. Progress.Select(static chain => new EvolutionProgressData { EvolutionId = chain.Key, Progress = chain.Value })],
    };

    public void CreateEvolutionsProgress()
    {
        foreach (EvolutionData chain in ConfigsService.LevelConfig.EvolutionsScheme.Evolution)
            Progress[chain.Id] = chain.Discovered ? chain.Chain.Count : 1;
        SaveService.Save(GameSaveType.EvolutionsProgress).Forget();
    }

    public void UpdateProgress(ElementConfig config)
    {
        // Progress only rises: at level 4, an element of level 2 changes nothing. Discovered
        // chains are skipped, and nothing is saved here.
        if (ConfigsService.GetEvolutionByElement(config) is { Discovered: false } chain)
            Progress[chain.Id] = Math.Max(GetEvolutionProgress(chain.Id), chain.LevelOf(config));
    }
}

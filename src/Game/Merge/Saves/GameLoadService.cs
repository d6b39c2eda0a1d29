/*
 * Fetches one saved record by handing the asked type to the bound ISerializeStrategy, which
 * decides where it is read.
 */
using Tavrel.Core.Saves;
using Tavrel.Game.Services.Saves.Strategies;

namespace Tavrel.Game.Services.Saves;

/// <inheritdoc cref="IGameLoadService"/>
public sealed class GameLoadService : IGameLoadService
{
    [Introduce(DiContainerGame.kNamespace)]
    private ISerializeStrategy SerializeStrategy { get; set; } = null!;

    public Task<T?> Load<T>() where T : class, ISavable => SerializeStrategy.Load<T>();
}

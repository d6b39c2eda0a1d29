/*
 * Passes each load on to the serialize strategy injected from the store's own container, where
 * StoreRoot registers ServerSerializeStrategy.
 */
using Tavrel.Core.Saves;
using Tavrel.Game.Services.Saves.Strategies;

namespace Solvira.Store;

/// <summary>Reads what the merge board has saved.</summary>
public sealed class GameLoadService : IGameLoadService
{
    [Introduce(DiContainerStore.kNamespace)]
    private ISerializeStrategy SerializeStrategy { get; set; } = null!;

    public Task<T?> Load<T>() where T : class, ISavable => SerializeStrategy.Load<T>();
}

namespace Solvira.Store;

/// <summary>A part of the store that is told when its data is there.</summary>
public abstract class StoreElement : Component
{
    protected static IMessageBus MessageBus => DiContainer.Get<IMessageBus>()!;

    protected static IWindowSystem WindowSystem => DiContainer.Get<IWindowSystem>()!;

    public virtual void OnStoreDataLoaded()
    {
    }

    public void SetActive(bool active) => Node.Active = active;
}

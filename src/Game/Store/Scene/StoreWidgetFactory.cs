namespace Solvira.Store;

/// <summary>Makes the cards of the store.</summary>
public interface IStoreWidgetFactory
{
    /// <summary>Whether the templates are there.</summary>
    bool IsInitialized { get; }

    /// <summary>Gets the templates ready, with what they need from the content.</summary>
    Task Initialize();

    Func<Node> GetTemplate<T>();

    /// <summary>Puts a new card behind the others of its parent.</summary>
    T Instantiate<T>(Node parent) where T : Component;
}

/// <inheritdoc cref="IStoreWidgetFactory"/>
public sealed class StoreWidgetFactory : IStoreWidgetFactory
{
    private readonly Dictionary<Type, Func<Node>> _templates = [];

    public bool IsInitialized { get; private set; }

    public async Task Initialize()
    {
        await Load<CoinStoreItem>();
        await Load<DiamondStoreItem>();
        await Load<TodaySpecialStoreItem>();
        await Load<LimitedOfferStoreItem>();
        await Load<DialogueTicketStoreItem>();
        await Load<SpecialPackageStoreItem>();
        IsInitialized = true;
        await Wait.Frame();
    }

    public Func<Node> GetTemplate<T>() => _templates[typeof(T)];

    public T Instantiate<T>(Node parent) where T : Component
    {
        Node card = GetTemplate<T>()();
        parent.Add(card);
        return card.Get<T>()!;
    }

    private async Task Load<T>() where T : Component, ITemplate
    {
        string key = "Store/" + typeof(T).Name;
        PrefabUtils.Define(key, T.Build);
        _templates[typeof(T)] = await PrefabUtils.LoadAddressablePrefab(key);
    }
}

/*
 * Builds the widgets of a skin store and tells when that may begin. SkinStoreRoot awaits
 * Initialize, the lists hear OnInitialized and call the Instantiate methods, and these add the
 * built node to the given parent and hand back the widget for its data. One singleton has to serve
 * both interfaces, because the lists take the event from one and the flag from the other.
 */
namespace Solvira.Store;

/// <summary>Makes what a skin store shows.</summary>
public interface ISkinStoreWidgetFactory
{
    Task Initialize();

    bool IsInitialized { get; }

    SkinStoreBanner InstantiateBanner(EventStoryType eventStoryType, Node parent);

    SkinStoreThumbnail InstantiateThumbnail(EventStoryType eventStoryType, Node parent);

    SkinStorePlaceholder InstantiatePlaceholder(EventStoryType eventStoryType, Node parent);
}

/// <summary>Tells when a skin store can be filled.</summary>
public interface ISkinStoreWidgetFactoryEventBus
{
    event Action? OnInitialized;
}

/// <inheritdoc cref="ISkinStoreWidgetFactory"/>
public sealed class SkinStoreWidgetFactory : ISkinStoreWidgetFactory, ISkinStoreWidgetFactoryEventBus
{
    public event Action? OnInitialized;

    public bool IsInitialized { get; private set; }

    public async Task Initialize()
    {
        // A list that subscribes during this frame still hears the event.
        await Wait.Frame();
        // Goes before the event, because CreateOnce in the lists reads this flag while the event
        // is raised and would turn the call away.
        IsInitialized = true;
        OnInitialized?.Invoke();
    }

    public SkinStoreBanner InstantiateBanner(EventStoryType eventStoryType, Node parent) => Put(new SkinStoreBanner(eventStoryType), parent);

    public SkinStoreThumbnail InstantiateThumbnail(EventStoryType eventStoryType, Node parent) => Put(new SkinStoreThumbnail(eventStoryType), parent);

    public SkinStorePlaceholder InstantiatePlaceholder(EventStoryType eventStoryType, Node parent)
    {
        var placeholder = new SkinStorePlaceholder();
        parent.Add(placeholder.Build());
        return placeholder;
    }

    private static T Put<T>(T item, Node parent) where T : SkinStoreBaseItem
    {
        parent.Add(item.Build());
        return item;
    }
}

/*
 * Fills the clothes lists of an event's skin store once the widget factory is ready. The base
 * class listens for two signals, the SkinStoreDataLoaded message and the factory's OnInitialized
 * event, and both lead to CreateOnce, which lets CreateItems run a single time. Each derived list
 * attaches itself to a layout node in Build and later puts its widgets on that same node. A list
 * has to exist before one of the signals comes, since Created only subscribes and fills nothing.
 */
using Solvira.UI;

namespace Solvira.Store;

/// <summary>Clothes of an event, which are put there once, as soon as there is a factory for them.</summary>
public abstract class SkinStoreList(EventStoryType eventStoryType) : Component
{
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private ISkinStoreWidgetFactoryEventBus? _factoryEvents;
    private bool _isItemCreated;

    protected EventStoryType EventStoryType => eventStoryType;

    protected static IPurchaseCharacterSkinService Skins => DiContainer.Get<IPurchaseCharacterSkinService>()!;

    protected static ISkinStoreWidgetFactory Factory => DiContainerSkinStore.Get<ISkinStoreWidgetFactory>()!;

    protected override void Created()
    {
        _heard.Add<SkinStoreDataLoaded>(_ => CreateOnce());
        // Kept in a field so that Destroyed leaves the very instance joined here, even if
        // SkinStoreRoot has cleared the container by then.
        _factoryEvents = DiContainerSkinStore.Get<ISkinStoreWidgetFactoryEventBus>();
        _factoryEvents?.OnInitialized += CreateOnce;
    }

    protected override void Destroyed()
    {
        _heard.Clear();
        _factoryEvents?.OnInitialized -= CreateOnce;
    }

    protected abstract void CreateItems();

    private void CreateOnce()
    {
        if (_isItemCreated || !Factory.IsInitialized)
            return;
        // Initialize raises OnInitialized and SkinStoreRoot then fires SkinStoreDataLoaded, so a
        // second call is normal and has to stop at this flag.
        _isItemCreated = true;
        CreateItems();
    }
}

/// <summary>Whole groups, one below the other.</summary>
public sealed class CharacterSkinBanners(EventStoryType eventStoryType) : SkinStoreList(eventStoryType)
{
    public Node Build()
    {
        Node list = Kit.Column(Gap.M);
        list.Add(this);
        return list;
    }

    protected override void CreateItems()
    {
        foreach (SkinProductItem product in Skins.GetBannerProducts(EventStoryType))
            Factory.InstantiateBanner(EventStoryType, Node).SetData(product);
    }
}

/// <summary>Everybody alone, in rows of two.</summary>
public sealed class CharacterSkinGrid(EventStoryType eventStoryType) : SkinStoreList(eventStoryType)
{
    public Node Build()
    {
        Node grid = Kit.Grid(2, Gap.M);
        grid.Add(this);
        return grid;
    }

    protected override void CreateItems()
    {
        List<SkinProductItem> products = Skins.GetThumbnailProducts(EventStoryType);
        foreach (SkinProductItem product in products)
            Factory.InstantiateThumbnail(EventStoryType, Node).SetData(product);
        // Five products leave the third row half empty, so a placeholder takes the sixth cell;
        // four or none need no filler.
        if (products.Count % 2 == 1)
            Factory.InstantiatePlaceholder(EventStoryType, Node).SetImage(Skins.GetProducts(EventStoryType)!.EmptyPlaceHolder);
    }
}

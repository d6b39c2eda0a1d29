using Solvira.UI;

namespace Solvira.Store;

/// <summary>A part of the shelf: cards in rows of three below a title. It fills itself when the store's data is there.</summary>
public abstract class BaseStoreSection : Component
{
    private const int Columns = 3;

    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private readonly Node _grid = Kit.Grid(Columns, Gap.M);

    protected BaseStoreSection() => _grid.Get<GridGroup>()!.CellHeight = StoreCard.Height;

    /// <summary>The most rows that it shows.</summary>
    protected virtual int NoRows => 2;

    protected static IStoreConfigService ConfigService => DiContainer.Get<IStoreConfigService>()!;

    protected static IStoreWidgetFactory WidgetFactory => DiContainerStore.Get<IStoreWidgetFactory>()!;

    protected Subscriptions Heard => _heard;

    protected Node Grid => _grid;

    protected int MostItems => NoRows * Columns;

    /// <param name="beside">What stands at the right end of the title's line.</param>
    public Node Build(string titleKey, Node? beside = null)
    {
        Node header = Kit.Row(Gap.M, Kit.Text((LOCALIZATION_DATA_TABLE.StoreUI, titleKey), Theme.Name with { Size = 44 }).Wide());
        if (beside != null)
            header.Add(beside);
        header.Get<HorizontalGroup>()!.Align = Align.Middle;
        return new(GetType().Name) { this, new VerticalGroup { Spacing = Gap.M }, header, _grid };
    }

    protected override void Created() => _heard.Add<StoreDataLoaded>(_ => CreateStoreItems());

    protected override void Destroyed() => _heard.Clear();

    protected abstract void CreateStoreItems();

    /// <summary>The card at a place of the grid, or a new one behind the others.</summary>
    protected T GetOrCreateItem<T>(int index) where T : Component =>
        index < _grid.Children.Count ? _grid.Children[index].Get<T>()! : WidgetFactory.Instantiate<T>(_grid);

    /// <summary>Takes away the cards that are too many, and the whole section when none is left.</summary>
    protected void RemoveItemsFrom(int count)
    {
        while (_grid.Children.Count > count)
            _grid.Children[^1].DestroyNow();
        Node.Active = count > 0;
    }
}

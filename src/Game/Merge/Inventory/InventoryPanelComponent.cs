/*
 * Keeps a strip of stored elements in step with the inventory model and draws a ring that shows
 * how full the bag is. Build puts the strip, the info part beside it and the round button
 * together; Started then subscribes to the bus. A drop on the bag goes through Store and a tap in
 * the strip through TakeOut, while what the window gives back arrives as messages. The dictionary
 * _items ties each element to its node, and the model has to be changed before
 * UpdateGaugeFillAmount reads it.
 */
using Solvira.UI;
using Tavrel.Game.Field;
using Tavrel.Game.Services;

namespace Tavrel.Game.UI.Inventory;

/// <summary>
/// The bag at the edge of the board. What is dropped on it is kept, and lies in the strip beside it while nothing is
/// selected; a tap brings it back.
/// </summary>
public sealed class InventoryPanelComponent : Component
{
    private const float Size = 104;
    private const float FillTime = .5f;

    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    /// <summary>
    /// Keyed by the element, so a removal finds its node without searching the strip. Its count
    /// also decides whether the hint or the shelf is seen.
    /// </summary>
    private readonly Dictionary<IFieldElement, Node> _items = [];
    private readonly Picture _gaugeFillAmount = new(Surfaces.Disc(Theme.Gold)) { FillFrom = FillFrom.Clockwise, FillAmount = 0, TakesTouches = false };
    private readonly Node _openButton;
    private readonly Node _strip = new("Strip", new Place(Vector2.Zero, new(0, 1), new(0, .5f), Vector2.Zero, Vector2.Zero))
    {
        new ContentFitter { Width = true, Height = false },
        new HorizontalGroup { Spacing = Gap.S, Align = Align.Middle },
    };

    private readonly ScrollView _view = new() { Horizontal = true, Vertical = false };
    private readonly Node _shelf;
    private readonly Node _empty = Kit.Text((LOCALIZATION_DATA_TABLE.MergeGameUI, MergeGameUIKeys.TapItem), Theme.Small, Theme.Quiet);
    private Tween? _fillTween;

    private InventoryPanelComponent()
    {
        // The ground is inset by 9 on each side and has a radius of 52 - 9 = 43, so only a ring 9
        // wide is left of the gauge's disc.
        _openButton = new("InventoryButton", Place.Right(0, Size, Size))
        {
            new Panel { Color = Theme.Card, Radius = Size / 2, Shadow = Surfaces.Shade(.26f, 5, 8) },
            new Button(() => Inventory.OpenWindow()),
            new Node("Gauge") { _gaugeFillAmount },
            new Node("Ground", Place.Fill(9, 9, 9, 9)) { new Panel { Color = Theme.Card, Radius = Size / 2 - 9, TakesTouches = false } },
            Kit.Symbol(Sign.Bag, 54),
        };
        _shelf = new("Shelf") { _view, _strip };
        // Nothing is stored here until the load message comes, so the hint stands alone at first.
        _shelf.Active = false;
    }

    private static IInventoryService Inventory => DiContainerGame.Get<IInventoryService>()!;

    private static InventoryServiceModel Model => DiContainerGame.Get<InventoryServiceModel>()!;

    private static IMessageBus MessageBus => DiContainer.Get<IMessageBus>()!;

    /// <param name="place">Where things can be dropped.</param>
    /// <param name="buildInfo">Makes what stands beside the bag; it shows what it gets while nothing is selected.</param>
    public static Node Build(Place place, Func<Node, Node> buildInfo)
    {
        var panel = new InventoryPanelComponent();
        Node idle = new("Idle") { new HorizontalGroup { Align = Align.Middle }, panel._empty.Wide(), panel._shelf.Wide() };
        // The info part ends Size + Gap.S short of the right edge, which leaves the button a place
        // of its own.
        return new("InventoryPanel", place) { panel, buildInfo(idle.Wide()).At(Place.Fill(right: Size + Gap.S)), panel._openButton };
    }

    protected override void Started()
    {
        _heard.Add<LoadedGameMessage>(_ => ShowAll());
        _heard.Add<EndDragElementMessage>(Store);
        // The window is closed by the time this arrives, so what it gives back flies out of the
        // bag instead.
        _heard.Add<InventoryItemCreateMessage>(message => MessageBus.Fire(new CreateElementMessage { NewElement = message.NewElement, FromPosition = _openButton.WorldCenter, ToPoint = message.ToPoint }));
        _heard.Add<RemoveFromInventoryMessage>(message => RemoveItem(message.FieldElement));
    }

    /// <summary>
    /// Without this the bus would go on calling a panel whose nodes are gone.
    /// </summary>
    protected override void Destroyed() => _heard.Clear();

    private void ShowAll()
    {
        // Adds to the strip without clearing it, and so builds on the empty one that the panel
        // starts with.
        foreach (IFieldElement element in Model.InventoryElements)
            CreateItem(element);
        UpdateGaugeFillAmount();
    }

    private Node CreateItem(IFieldElement element)
    {
        Node item = Kit.Slot(element.ConfigParameters.ElementConfig.GetIconComponent()(), 84);
        item.Name = "StoredItem";
        item.Add(new Button(() => TakeOut(element)));
        _items[element] = item;
        _strip.Add(item);
        return item;
    }

    private void RemoveItem(IFieldElement element)
    {
        // An element that has no node here is passed over; the gauge is drawn again either way.
        if (_items.Remove(element, out Node? item))
            item.Destroy();
        UpdateGaugeFillAmount();
    }

    private void Store(EndDragElementMessage message)
    {
        // The element is looked up by the cell it was dragged from, so this has to come before the
        // message that empties that cell. A full bag, a drop elsewhere or an empty cell changes
        // nothing.
        if (message.ToGameObject == null || Model.IsFull || !Node.Contains(message.Position)
            || DiContainerGame.Get<FieldLogicModel>()!.FieldElements.GetValueOrDefault(message.FromPoint) is not { } element)
            return;
        Node item = CreateItem(element);
        Inventory.Add(element);
        UpdateGaugeFillAmount();
        MessageBus.Fire(new RemoveElementMessage { RemoveAtPoint = message.FromPoint });
        Present(item).Forget();
    }

    /// <summary>The last one may lie beyond the edge.</summary>
    private async Task Present(Node item)
    {
        // The new node gets its place in the strip only when the layout has run, and it may have
        // been taken out again by then.
        await Wait.EndOfFrame(Lifetime);
        if (item.IsAlive)
            _view.ScrollTo(item);
    }

    private void TakeOut(IFieldElement element)
    {
        // The free cell is asked for first: on a full board the element stays in the inventory,
        // because Remove is then not reached.
        if (DiContainerGame.Get<IGameFieldService>()!.GetFreeCell() is not { } cell || !Inventory.Remove(element))
            return;
        // The flight starts at the node's centre, so the message goes out before RemoveItem
        // destroys that node.
        MessageBus.Fire(new CreateElementMessage { NewElement = element, FromPosition = _items[element].WorldCenter, ToPoint = cell });
        RemoveItem(element);
    }

    private void UpdateGaugeFillAmount()
    {
        (_empty.Active, _shelf.Active) = (_items.Count == 0, _items.Count > 0);
        // A fill that is still running is stopped where it is, and the next one starts from that
        // amount, so quick changes don't make the ring jump.
        _fillTween?.Kill();
        (float from, float to) = (_gaugeFillAmount.FillAmount, Model.GetGaugeFillAmount);
        // From .2 to .6, a share of .5 gives .4. Both ends are fixed when the tween starts.
        _fillTween = Node.Change(FillTime, share => _gaugeFillAmount.FillAmount = float.Lerp(from, to, share), Ease.OutQuad);
    }
}

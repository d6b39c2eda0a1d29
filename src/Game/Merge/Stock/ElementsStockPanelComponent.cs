/*
 * Shows the next waiting element of the stock with the number that wait, and hides itself when
 * there is none. The panel builds the button and refreshes it when the game is loaded or the stock
 * changes. A tap runs PopElement, which creates the element on a free cell, takes it out of the
 * stock and shows the following one.
 */
using Solvira.UI;
using Solvira.UI.Animation;
using Tavrel.Game.Services;
using Tavrel.Game.UI.Orders;

namespace Tavrel.Game.UI.Stock;

/// <summary>Shows beside the board what waits for the player, as long as something does.</summary>
public sealed class ElementsStockPanelComponent : Component
{
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private readonly ElementsStockComponent _stockComponent = new();

    protected override void Created() => Node.Add(_stockComponent.Build());

    protected override void Started()
    {
        _heard.Add<LoadedGameMessage>(_ => _stockComponent.Refresh());
        _heard.Add<ElementStockRefreshedMessage>(_ => _stockComponent.Refresh());
    }

    protected override void Destroyed() => _heard.Clear();
}

/// <summary>The first of the things that wait. A tap puts it on the board, and the next one takes its place.</summary>
public interface IElementsStockComponent
{
    /// <summary>Shows what comes next. False when nothing waits.</summary>
    bool SetupElement();

    void PopElement();
}

/// <inheritdoc cref="IElementsStockComponent"/>
public sealed class ElementsStockComponent : Component, IElementsStockComponent, IWish
{
    private const float Size = 150;

    private readonly Node _elementContainer = new("Element");
    private readonly Label _stockSizeTxt = new();
    private readonly Node _count;
    /// <summary>
    /// What a tap would place. Null while nothing is shown, which makes PopElement do nothing.
    /// </summary>
    private ElementConfig? _currentElement;

    public ElementsStockComponent() => _count = Kit.Badge(_stockSizeTxt);

    WishRank IWish.Rank => WishRank.Gift;

    private static IElementsStockService Stock => DiContainerGame.Get<IElementsStockService>()!;

    private static IMessageBus MessageBus => DiContainer.Get<IMessageBus>()!;

    /// <summary>
    /// Puts the component on the button's node, which SetupElement and Hide switch on and off; it
    /// must therefore run before either of them.
    /// </summary>
    internal Node Build()
    {
        Node slot = Kit.Slot(_elementContainer, Size);
        slot.Add(_count);
        return new("StockButton")
        {
            this,
            new Button(PopElement) { Face = slot },
            Surfaces.Card(),
            new VerticalGroup { Padding = new Padding(Gap.S, 12), Spacing = 10, Align = Align.Middle },
            Kit.Text((LOCALIZATION_DATA_TABLE.MergeGameUI, MergeGameUIKeys.StockForYou), Theme.Label, align: TextAlign.Center),
            slot,
        };
    }

    public bool SetupElement()
    {
        if (Stock.GetNext() is not { } element)
            return false;
        Node.Active = true;
        _currentElement = element;
        _stockSizeTxt.Text = $"{Stock.GetData().Elements!.Length}";
        // The old icon is destroyed first, or icons would pile up in the container. The children
        // are copied so that the loop does not walk a list it is changing.
        foreach (Node shown in _elementContainer.Children.ToArray())
            shown.Destroy();
        _elementContainer.Add(element.GetIconComponent()());
        return true;
    }

    /// <summary>
    /// Without a free cell it returns before anything is touched, so the element stays in the
    /// stock.
    /// </summary>
    public void PopElement()
    {
        if (_currentElement == null || DiContainerGame.Get<IGameFieldService>() is not { } field || field.GetFreeCell() is not { } cell)
            return;
        MessageBus.Fire(new CreateElementMessage { NewElement = field.CreateNewElement(_currentElement, cell, false), ToPoint = cell, FromPosition = _elementContainer.WorldCenter });
        // Taken from the stock only after the message that creates it on the board. If nothing
        // follows, the slot closes.
        if (Stock.Remove() && SetupElement())
            return;
        IUIAnimationCommand? closing = DiContainer.Get<IUIAnimationFactory>()!.Create(UIAnimationType.ElementsStockConsumed, Node, [_elementContainer, _count]);
        // Hiding clears the current element before the animation is registered, so a further tap
        // cannot place it again.
        Hide();
        DiContainer.Get<IUIAnimationManager>()!.Register(closing, true);
    }

    internal void Refresh()
    {
        if (!SetupElement())
            Hide();
    }

    private void Hide()
    {
        _currentElement = null;
        Node.Active = false;
        MessageBus.Fire(new VisibleLoginRewardPanelMessage { IsVisible = false });
    }
}

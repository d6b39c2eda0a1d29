using Solvira.UI;
using Tavrel.Game.Field;

namespace Tavrel.Game.UI.Info;

/// <summary>One thing that can be said about the selected item, or done with it. It hides itself where it doesn't apply.</summary>
public abstract class ElementInfo : Component
{
    protected const float ButtonHeight = ElementInfoPanelComponent.Height - 12;

    public abstract ElementActionType ActionType { get; }

    /// <summary>Makes its part of the panel.</summary>
    public abstract Node Build();

    protected IFieldElement? SelectedElement { get; private set; }

    protected ElementCommonSettings Settings => SelectedElement!.ConfigParameters.ElementConfig.CommonSettings;

    protected static IConfigsService ConfigsService => DiContainer.Get<IConfigsService>()!;

    protected static FieldLogicModel FieldLogicModel => DiContainerGame.Get<FieldLogicModel>()!;

    protected static IWindowSystem WindowSystem => DiContainer.Get<IWindowSystem>()!;

    public void TrySetup(IFieldElement element)
    {
        SelectedElement = element;
        Node.Active = OnTrySetup(element);
    }

    public void Clear() => Node.Active = false;

    public void ActionButtonClick()
    {
        if (SelectedElement != null)
            OnActionButtonClick(SelectedElement);
    }

    /// <summary>Whether it applies to the item. If so, it has filled its labels.</summary>
    protected abstract bool OnTrySetup(IFieldElement element);

    protected virtual void OnActionButtonClick(IFieldElement element) => SendActionMessage();

    protected void SendActionMessage() => DiContainer.Get<IMessageBus>()!.Fire(new ElementActionMessage { Element = SelectedElement!, ActionType = ActionType });

    /// <summary>A button with a price, or what the action brings, below its name.</summary>
    protected Node ActionButton(string key, PriceTag price, Look look) => ActionButton(key, price.Build(), look);

    /// <inheritdoc cref="ActionButton(string, PriceTag, Look)"/>
    protected Node ActionButton(string key, Node below, Look look)
    {
        Node label = Kit.Column(0, Kit.Text((LOCALIZATION_DATA_TABLE.MergeGameUI, key), Theme.Tiny, align: TextAlign.Center), below);
        return Kit.Button(ActionType + "Button", new Button(ActionButtonClick), look, ButtonHeight, label);
    }

    /// <summary>Makes a part of the panel the one that this information shows and hides.</summary>
    protected Node On(Node part)
    {
        part.Add(this);
        return part;
    }
}

/// <summary>An amount with the sign of its currency.</summary>
public sealed class PriceTag
{
    private readonly Icon _sign = new(Sign.Coin);
    private readonly Label _amount = new();

    public void Set(CurrencyType currency, int amount)
    {
        _sign.Sign = DiContainer.Get<IConfigsService>()!.GetCurrencyIcon(currency) ?? Sign.Coin;
        _amount.Text = $"{amount}";
    }

    internal Node Build() =>
        new("Price") { new HorizontalGroup { Spacing = 6, Align = Align.Middle }, new Node("Sign", Place.Middle(34, 34)) { _sign }, Kit.Text(_amount, Theme.Tiny) };
}

using Solvira.UI;
using Tavrel.Game.Field;
using Tavrel.Game.Windows.ElementInfo;

namespace Tavrel.Game.UI.Orders;

/// <summary>A thing that somebody asks for, ticked while it lies on the board. A tap tells where it comes from.</summary>
public sealed class NpcOrderElementView : Component
{
    internal const float Size = 96;

    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private readonly ElementConfig _elementConfig;
    private readonly Node _checkbox = new("Check", Place.At(new(1, 0), 38, 38, -6, 6))
    {
        new Panel { Color = Theme.Good, Radius = 19, StrokeColor = Theme.Card, StrokeWidth = 3, TakesTouches = false },
        Kit.Symbol(Sign.Check, 26, Theme.OnDark),
    };

    private NpcOrderElementView(ElementConfig elementConfig) => _elementConfig = elementConfig;

    public static Node Build(ElementConfig element)
    {
        var view = new NpcOrderElementView(element);
        Node thing = element.GetIconComponent()(), slot = Kit.Slot(thing, Size);
        slot.Add(new Button(view.OnElementTap) { Face = thing });
        slot.Add(view._checkbox);
        slot.Add(view);
        return slot;
    }

    public void OnElementTap() =>
        DiContainer.Get<IWindowSystem>()!.OpenWindow<ElementInfoPresenter>(false, true, new ElementInfoArgs(_elementConfig)).Forget();

    protected override void Started()
    {
        _heard.AddBoardChanges(SetCheckboxActive);
        SetCheckboxActive();
    }

    protected override void Destroyed() => _heard.Clear();

    private void SetCheckboxActive() => _checkbox.Active = DiContainerGame.Get<FieldLogicModel>()!.FindFirstUnblockedElement(_elementConfig) != null;
}

using Solvira.UI;
using Solvira.UI.Animation;
using Tavrel.Game.Field;

namespace Tavrel.Game.UI.Orders;

/// <summary>A thing that somebody asks for, ticked while it lies on the board.</summary>
public sealed class NpcOrderElementView : Component
{
    private const float Size = 104;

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
        Node slot = Kit.Slot(element.GetIconComponent()(), Size);
        slot.Add(view._checkbox);
        slot.Add(view);
        return slot;
    }

    protected override void Started()
    {
        _heard.AddBoardChanges(SetCheckboxActive);
        SetCheckboxActive();
    }

    protected override void Destroyed() => _heard.Clear();

    private void SetCheckboxActive() => _checkbox.Active = DiContainerGame.Get<FieldLogicModel>()!.FindFirstUnblockedElement(_elementConfig) != null;
}

/// <summary>The button with which things are handed over.</summary>
internal static class HandOverButton
{
    /// <summary>Shows the button, which then bounces until it is pressed, or hides it.</summary>
    public static void ShowReady(this Node button, bool ready)
    {
        IUIAnimationManager animations = DiContainer.Get<IUIAnimationManager>()!;
        button.Active = ready;
        if (!ready)
            animations.CancelAll<ScaleBounceCommand>(button, true);
        else if (!animations.IsCommandRegistered<ScaleBounceCommand>(button))
            animations.Register(DiContainer.Get<IUIAnimationFactory>()!.Create(UIAnimationType.CompleteNotify_Loop, button), true);
    }
}

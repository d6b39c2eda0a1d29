using Solvira.Core.Story;
using Solvira.UI;
using Tavrel.Game.Field;
using Tavrel.Game.Windows.ElementInfo;

namespace Tavrel.Game.UI.Orders;

/// <summary>
/// A thing that somebody asks for, ticked while it lies on the board. A tap tells where it comes from. On a neighbour's card
/// it carries the story's sign when a quest needs the last one.
/// </summary>
public sealed class NpcOrderElementView : Component
{
    internal const float Size = 96;

    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private readonly ElementConfig _elementConfig;
    private readonly Node _checkbox = FieldElementView.Badge("Check", Place.At(new(1, 0), 40, 40, -6, 6), Sign.Check, Theme.Good);
    private readonly Node _storyCheckbox = FieldElementView.Badge("StoryCheck", Place.At(new(0, 1), 40, 40, 6, -6), Sign.Book, Theme.Main);

    private NpcOrderElementView(ElementConfig elementConfig) => _elementConfig = elementConfig;

    public static Node Build(ElementConfig element)
    {
        var view = new NpcOrderElementView(element);
        Node thing = element.GetIconComponent()(), slot = Kit.Slot(thing, Size);
        slot.Add(new Button(view.OnElementTap) { Face = thing });
        slot.Add(view._checkbox);
        slot.Add(view._storyCheckbox);
        slot.Add(view);
        return slot;
    }

    public void OnElementTap() =>
        DiContainer.Get<IWindowSystem>()!.Open(new ElementInfoArgs(_elementConfig)).Forget();

    protected override void Started()
    {
        _heard.AddBoardChanges(SetCheckboxActive);
        SetCheckboxActive();
    }

    protected override void Destroyed() => _heard.Clear();

    private void SetCheckboxActive()
    {
        int there = DiContainerGame.Get<FieldLogicModel>()!.CountUnblockedElements(_elementConfig);
        _checkbox.Active = there > 0;
        _storyCheckbox.Active = there == 1 && Node.GetAbove<NpcOrderItemComponent>() != null && DiContainer.Get<IStoryQuestManager>()!.IsWanted(_elementConfig);
    }
}

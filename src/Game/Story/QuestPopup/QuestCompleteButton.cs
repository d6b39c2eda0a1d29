/*
 * Wraps a button whose label, clickability and bouncing follow from the two flags given to
 * SetState. Build attaches this component to the button's node, so it comes before SetState, which
 * animates that node. A click is passed on as Clicked and changes nothing here; the owner has to
 * call SetState again.
 */
using Solvira.UI;
using Solvira.UI.Animation;

namespace Solvira.Home.Windows.StoryQuestPopup;

/// <summary>Ticks off a quest, and bounces as long as it can. At other times it says how the quest stands.</summary>
public sealed class QuestCompleteButton : Component
{
    private readonly Label _text = new();
    private readonly Button _button;

    public QuestCompleteButton() => _button = new(() => Clicked?.Invoke());

    public event Action? Clicked;

    public Node Build()
    {
        Node node = Kit.Button("CompleteButton", _button, _text, Look.Calm, 96);
        node.Add(new LayoutElement { MinWidth = 240 });
        node.Add(this);
        return node;
    }

    public void SetState(bool completed, bool canComplete)
    {
        // Completed is tested first, so canComplete decides the wording just for a quest that is
        // not completed yet.
        _text.Text = LanguageSettingHelper.GetLocalizedString(
            LOCALIZATION_DATA_TABLE.HomeUI, completed ? HomeUIKeys.Completed : canComplete ? HomeUIKeys.Confrim : HomeUIKeys.InProgress);
        _button.Interactable = canComplete;
        IUIAnimationManager animations = DiContainer.Get<IUIAnimationManager>()!;
        if (!canComplete)
            animations.CancelAll(Node, true);
        else if (!animations.IsCommandRegistered(Node))
            animations.Register(DiContainer.Get<IUIAnimationFactory>()!.Create(UIAnimationType.CompleteNotify_Loop, Node), true);
    }
}

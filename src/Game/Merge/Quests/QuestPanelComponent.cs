/*
 * Holds the quest cards of one story and the way they come and go. Deriving panels fill the list
 * through AddQuestItem in OnLoadedGame, after the base has emptied it, and take cards out through
 * RemoveQuestItem. They add their own messages to Heard, which is cleared here. A card that
 * becomes ready can call OnChangedQuestStateToCanComplete to scroll the strip back to its front.
 */
using Solvira.UI;
using Tavrel.Game.UI.Orders;

namespace Tavrel.Game.UI.Quests;

/// <summary>The open quests of a story above the board. After the last one the way leads home, where the story goes on.</summary>
public abstract class QuestPanelComponent : Component
{
    private const float HomeDelay = .4f;
    /// <summary>
    /// Divides the node's width to give the tween's seconds: a strip 1500 wide takes half a second.
    /// </summary>
    private const float ScrollSpeed = 3000;

    private readonly List<QuestItemComponent> _questItems = [];
    private Tween? _scrollAnimationTween;

    protected Subscriptions Heard { get; } = new(DiContainer.Get<IMessageBus>()!);

    protected int OpenQuests => _questItems.Count;

    protected override void Started() => Heard.Add<LoadedGameMessage>(_ => OnLoadedGame());

    protected override void OnDisabled() => _scrollAnimationTween?.Kill();

    protected override void Destroyed() => Heard.Clear();

    protected static Task DelayLoadHome() => LoadingManager.ShowSubLoading(static async () =>
    {
        await Wait.Seconds(HomeDelay);
        SceneLoader.LoadScene(SceneType.Home);
    });

    /// <summary>
    /// The game may be loaded more than once; without this, old cards would stand beside the new
    /// ones. Overrides call it before they add theirs.
    /// </summary>
    protected virtual void OnLoadedGame()
    {
        foreach (QuestItemComponent item in _questItems)
            item.Node.Destroy();
        _questItems.Clear();
    }

    protected void AddQuestItem(QuestItemComponent item, Sign sign)
    {
        Node.Add(item.Build(sign));
        _questItems.Add(item);
    }

    /// <summary>
    /// An id without a card, null included, changes nothing.
    /// </summary>
    protected void RemoveQuestItem(string? questId)
    {
        if (_questItems.Find(item => item.QuestId == questId) is not { } item)
            return;
        _questItems.Remove(item);
        item.Node.ShrinkAway();
        item.Node.Destroy();
    }

    /// <summary>Shows the front of the strip, where whatever has become ready stands.</summary>
    protected void OnChangedQuestStateToCanComplete()
    {
        if (_scrollAnimationTween is { IsActive: true } || Node.GetAbove<ScrollView>() is not { } view)
            return;
        // Taken once, so that each step scales the same start: from 600, half way gives 300 and
        // the end gives 0.
        Vector2 start = view.Offset;
        _scrollAnimationTween = new Tween(Node, Node.Width / ScrollSpeed, way => view.Offset = start * (1 - way), Ease.OutCubic);
    }
}

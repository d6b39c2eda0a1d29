/*
 * Shows one story quest as an entry in a list and hands it in. The constructor looks up the things
 * asked for, Build lays out the entry, and Refresh sets its state, first from Build and then at
 * each board change. HandIn sends the request and passes along the step that takes the things from
 * the board. Completion goes one way: once Refresh has seen it, the entry doesn't change again.
 */
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.UI;
using Solvira.UI.Audio;
using Tavrel.Game.Field;
using Tavrel.Game.UI.Orders;

namespace Tavrel.Game.UI.Quests;

/// <summary>A quest in the list: what it asks for, what it pays, and the button that hands it in.</summary>
public sealed class StoryMergeQuestItem : Component
{
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private readonly List<ElementConfig> _items = [];
    private readonly Node _things = Kit.Row(Gap.S);
    private readonly Node _completeButton;
    private readonly Node _completeBlock = Kit.Symbol(Sign.Check, 72, Theme.Good);

    private StoryMergeQuestItem(StoryQuestStruct.ItemStruct quest)
    {
        Quest = quest;
        foreach (StoryQuestItemSet.StoryQuestItem item in StoryQuestManager.GetQuestItemSet(quest).QuestItems)
        {
            // An id without a config is logged and left out, so it is neither shown, nor needed to
            // complete the quest, nor paid for.
            if (DiContainer.Get<IConfigsService>()!.GetConfigWithName(item.ItemId) is { } element)
                _items.Add(element);
            else
                Log.Error($"Merge item with ID {item.ItemId} not found in StoryMergeItemStruct.Map. Please check the item ID.");
        }

        _completeButton = Kit.Button("CompleteButton", new Button(() => HandIn().Forget()), (LOCALIZATION_DATA_TABLE.MergeGameUI, MergeGameUIKeys.OrderClaim), Look.Calm, 96);
    }

    public StoryQuestStruct.ItemStruct Quest { get; }

    public bool IsCompleted { get; private set; }

    /// <summary>Whether everything that it asks for lies on the board.</summary>
    public bool CanComplete => _completeButton.Active;

    /// <summary>
    /// Each thing counts as often as it is asked for: amounts of 30, 30 and 50 make 110.
    /// </summary>
    public int RewardCoinAmount => _items.Sum(static element => element.CommonSettings.OrderRewardSettings.Amount);

    private static IStoryQuestManager StoryQuestManager => DiContainer.Get<IStoryQuestManager>()!;

    public static Node Build(StoryQuestStruct.ItemStruct quest)
    {
        var item = new StoryMergeQuestItem(quest);
        foreach (ElementConfig element in item._items)
            item._things.Add(NpcOrderElementView.Build(element));
        Node coins = Kit.Amount(Sign.Coin, $"x{item.RewardCoinAmount}");
        coins.Active = item.RewardCoinAmount > 0;
        Node entry = Kit.Entry(item._things, coins, Kit.Column(0, item._completeButton, item._completeBlock));
        entry.Add(item);
        // Sets button and tick before the entry is handed out, so CanComplete can be read at once
        // and Started needs only to subscribe.
        item.Refresh();
        return entry;
    }

    /// <summary>Looks again at what is done, and at what lies on the board.</summary>
    public void Refresh()
    {
        // A completed entry already has its plain, faded things; going on would build them anew at
        // each board change.
        if (IsCompleted)
            return;
        IsCompleted = StoryQuestManager.IsQuestCompletedInRun(Quest);
        // Completion wins over the board: the button stays hidden even if the things still lie
        // there, so it never shows together with the tick.
        _completeButton.Active = DiContainerGame.Get<FieldLogicModel>()!.IsElementAllExist(_items, out _) && !IsCompleted;
        _completeBlock.Active = IsCompleted;
        if (!IsCompleted)
            return;
        // Nobody looks for these any more, so nothing ticks them.
        foreach (Node thing in _things.Children.ToArray())
            thing.Destroy();
        // Plain slots of the same size, without the view that listens to the board.
        foreach (ElementConfig element in _items)
            _things.Add(Kit.Slot(element.GetIconComponent()(), NpcOrderElementView.Size));
        _things.Alpha = .5f;
    }

    protected override void Started() => _heard.AddBoardChanges(Refresh);

    protected override void Destroyed() => _heard.Clear();

    private async Task HandIn()
    {
        // Hidden before the request goes out, so that the same tap can't be repeated right away.
        // CanComplete reads the button and turns false with it.
        _completeButton.Active = false;
        // The things aren't taken here; the service gets that step as its last argument.
        await DiContainer.Get<IStoryQuestService>()!.RequestCompleteQuest(Quest, OnCompleted, () => _items.ForEach(static element => HandOver.Take(element)));
    }

    private void OnCompleted(bool success)
    {
        // Success only plays the sound; the tick comes with the next Refresh. After a failure
        // Refresh brings the button back if the things are still there, unless the entry is gone
        // by then.
        if (success)
            AudioManager.Instance?.PlaySfxSound(SfxSoundType.ChapterClear);
        else if (IsAlive)
            Refresh();
    }
}

using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.UI;
using Solvira.UI.Audio;
using Tavrel.Game.Field;
using Tavrel.Game.UI.Orders;

namespace Tavrel.Game.UI.Quests;

/// <summary>A quest of the story: what it wants from the board, how much of it is there, and what it pays.</summary>
public sealed class StoryQuestItemComponent : Component
{
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private readonly Action _onChangedStateToCanComplete;
    private readonly ElementConfig[] _questElementsConfig;
    private readonly Label _progress = new();
    private readonly Node _reward;
    private readonly Node _completedButton;

    private StoryQuestItemComponent(StoryQuestStruct.ItemStruct quest, Action onChangedStateToCanComplete)
    {
        (Quest, _onChangedStateToCanComplete) = (quest, onChangedStateToCanComplete);
        IConfigsService configs = DiContainer.Get<IConfigsService>()!;
        _questElementsConfig = [.. new[] { quest.Item01Id, quest.Item02Id, quest.Item03Id }.Select(configs.GetConfigWithName).OfType<ElementConfig>()];
        RewardCoinAmount = _questElementsConfig.Sum(static element => element.CommonSettings.OrderRewardSettings.Amount);
        _reward = new("Reward") { new HorizontalGroup { Align = Align.Middle }, Kit.Amount(Sign.Coin, $"{RewardCoinAmount}") };
        _completedButton = Kit.Button("HandInButton", new Button(() => ClaimCompletedStoryQuest().Forget()), (LOCALIZATION_DATA_TABLE.MergeGameUI, MergeGameUIKeys.OrderClaim), Look.Calm, 76);
    }

    public StoryQuestStruct.ItemStruct Quest { get; }

    /// <summary>Whether everything that it asks for lies on the board.</summary>
    public bool CanComplete { get; private set; }

    public int RewardCoinAmount { get; }

    private static FieldLogicModel Board => DiContainerGame.Get<FieldLogicModel>()!;

    /// <param name="quest">One that asks for things from the board.</param>
    /// <param name="onChangedStateToCanComplete">Called whenever the last missing thing has come.</param>
    public static Node Build(StoryQuestStruct.ItemStruct quest, Action onChangedStateToCanComplete)
    {
        var item = new StoryQuestItemComponent(quest, onChangedStateToCanComplete);
        return WishCard.Build(
            "StoryQuest",
            item,
            new("Progress") { new HorizontalGroup { Align = Align.Middle }, Kit.Row(10, Kit.Symbol(Sign.Book, 40, Theme.Main), Kit.Text(item._progress, Theme.Label)) },
            WishCard.Things(item._questElementsConfig),
            item._reward,
            item._completedButton);
    }

    public async Task ClaimCompletedStoryQuest()
    {
        _completedButton.ShowReady(false);
        await DiContainer.Get<IStoryQuestService>()!.RequestCompleteQuest(Quest, OnCompleted, OnProgressSaved);
    }

    protected override void Created()
    {
        _heard.AddBoardChanges(SetCompletedButtonActive);
        SetCompletedButtonActive();
    }

    protected override void Destroyed() => _heard.Clear();

    private void SetCompletedButtonActive()
    {
        int there = _questElementsConfig.Count(static element => Board.FindFirstUnblockedElement(element) != null);
        _progress.Text = $"{there}/{_questElementsConfig.Length}";
        bool couldComplete = CanComplete;
        CanComplete = there == _questElementsConfig.Length;
        _completedButton.ShowReady(CanComplete);
        _reward.Active = !CanComplete && RewardCoinAmount > 0;
        if (CanComplete && !couldComplete)
            _onChangedStateToCanComplete();
    }

    /// <summary>Only now is it certain that the things are needed no more, and that there is something to cheer about.</summary>
    private void OnProgressSaved()
    {
        foreach (ElementConfig element in _questElementsConfig)
            HandOver.Take(element);
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ChapterClear);
        DiContainer.Get<IMessageBus>()!.Fire<QuestCompletedCongratsMessage>();
    }

    private void OnCompleted(bool success)
    {
        if (!success && IsAlive)
            SetCompletedButtonActive();
    }
}

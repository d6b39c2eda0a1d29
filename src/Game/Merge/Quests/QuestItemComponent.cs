using Solvira.UI;
using Solvira.UI.Audio;
using Tavrel.Game.Field;
using Tavrel.Game.UI.Orders;

namespace Tavrel.Game.UI.Quests;

/// <summary>A quest above the board: what it wants, how much of it is there, and what it pays.</summary>
public abstract class QuestItemComponent : Component, IWish
{
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private readonly Action _onChangedStateToCanComplete;
    private readonly ElementConfig[] _questElementsConfig;
    private readonly int _turn;
    private readonly Label _progress = new();
    private readonly CardReward _reward;
    private readonly Node _completedButton;

    /// <param name="itemIds">What it asks for. Ids that name nothing ask for nothing.</param>
    /// <param name="turn">Its place among the quests that are ready.</param>
    /// <param name="onChangedStateToCanComplete">Called whenever the last missing thing has come.</param>
    protected QuestItemComponent(IEnumerable<string> itemIds, int turn, Action onChangedStateToCanComplete)
    {
        (_turn, _onChangedStateToCanComplete) = (turn, onChangedStateToCanComplete);
        _questElementsConfig = [.. itemIds.Select(DiContainer.Get<IConfigsService>()!.GetConfigWithName).OfType<ElementConfig>()];
        RewardCoinAmount = _questElementsConfig.Sum(static element => element.CommonSettings.OrderRewardSettings.Amount);
        _reward = new(RewardCoinAmount);
        _completedButton = Kit.Button("HandInButton", new Button(() => Claim().Forget()), (LOCALIZATION_DATA_TABLE.MergeGameUI, MergeGameUIKeys.OrderClaim), Look.Calm, 76);
    }

    public abstract string QuestId { get; }

    /// <summary>Whether everything that it asks for lies on the board.</summary>
    public bool CanComplete { get; private set; }

    public int RewardCoinAmount { get; }

    WishRank IWish.Rank => CanComplete ? WishRank.ReadyQuest : WishRank.OpenQuest;

    int IWish.Turn => CanComplete ? _turn : 0;

    /// <param name="sign">Tells whose quest it is.</param>
    internal Node Build(Sign sign) => WishCard.Build(
        "StoryQuest",
        this,
        new("Progress") { new HorizontalGroup { Align = Align.Middle }, Kit.Row(10, Kit.Symbol(sign, 40, Theme.Main), Kit.Text(_progress, Theme.Label)) },
        WishCard.Things(_questElementsConfig, _reward.Beside),
        _reward.Below,
        _completedButton);

    /// <summary>Saves the quest as completed and pays for it.</summary>
    /// <param name="give">Takes from the board what it asked for; to be called once that is certain.</param>
    /// <param name="callback">To be told at the end whether all of it worked.</param>
    protected abstract Task RequestComplete(Action give, Action<bool> callback);

    protected override void Created()
    {
        _heard.AddBoardChanges(SetCompletedButtonActive);
        SetCompletedButtonActive();
    }

    protected override void Destroyed() => _heard.Clear();

    private Task Claim()
    {
        _completedButton.ShowReady(false);
        return RequestComplete(Give, success =>
        {
            if (!success && IsAlive)
                SetCompletedButtonActive();
        });
    }

    private void SetCompletedButtonActive()
    {
        FieldLogicModel board = DiContainerGame.Get<FieldLogicModel>()!;
        int there = _questElementsConfig.Count(element => board.FindFirstUnblockedElement(element) != null);
        _progress.Text = $"{there}/{_questElementsConfig.Length}";
        bool couldComplete = CanComplete;
        CanComplete = there == _questElementsConfig.Length;
        _completedButton.ShowReady(CanComplete);
        _reward.MakeRoom(CanComplete);
        if (CanComplete && !couldComplete)
            _onChangedStateToCanComplete();
    }

    /// <summary>Only now is it certain that the things are needed no more, and that there is something to cheer about.</summary>
    private void Give()
    {
        foreach (ElementConfig element in _questElementsConfig)
            HandOver.Take(element);
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ChapterClear);
        DiContainer.Get<IMessageBus>()!.Fire<QuestCompletedCongratsMessage>();
    }
}

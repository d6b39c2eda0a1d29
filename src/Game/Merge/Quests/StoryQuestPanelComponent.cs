using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.UI;
using Tavrel.Game.UI.Orders;
using Tavrel.Game.Services;

namespace Tavrel.Game.UI.Quests;

/// <summary>
/// The story's open quests above the board, in their order, with those in front that can be handed in. After the last one
/// the way leads home, where the story goes on.
/// </summary>
public sealed class StoryQuestPanelComponent(Node backButtonGlowEffect) : Component
{
    private const float HomeDelay = .4f;
    private const float ScrollSpeed = 3000;

    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private readonly List<StoryQuestItemComponent> _questItems = [];
    private readonly Label _progress = new();
    private Node _mergeQuestIcon = null!;
    private Tween? _scrollAnimationTween;

    private static IMergeQuestService MergeQuests => DiContainerGame.Get<IMergeQuestService>()!;

    private static IStoryQuestManager StoryQuestManager => DiContainer.Get<IStoryQuestManager>()!;

    public void OnClickQuestIconButton()
    {
        if (MergeQuests.CurrentMainGroup is { } mainGroup)
            DiContainer.Get<IWindowSystem>()!.OpenWindow<StoryMergeQuestPresenter>(false, true, new StoryMergeQuestArgs(mainGroup)).Forget();
    }

    protected override void Created()
    {
        Node book = Kit.Symbol(Sign.Book, 56, Theme.Main);
        _mergeQuestIcon = new("QuestIconButton")
        {
            new Button(OnClickQuestIconButton) { Face = book },
            Surfaces.Card(),
            new VerticalGroup { Padding = new Padding(Gap.S, 8), Spacing = 10, Align = Align.Middle },
            book,
            Kit.Text(_progress, Theme.Label, align: TextAlign.Center),
        };
        _mergeQuestIcon.Active = false;
        Node.Add(_mergeQuestIcon);
    }

    protected override void Started()
    {
        _heard.Add<LoadedGameMessage>(_ => OnLoadedGame());
        _heard.Add<StoryQuestCompleteMessage>(OnStoryQuestCompleted);
        _heard.AddBoardChanges(() => MoveCompletableToFront().Forget());
        backButtonGlowEffect.Active = false;
    }

    protected override void OnDisabled() => _scrollAnimationTween?.Kill();

    protected override void Destroyed() => _heard.Clear();

    private static Task DelayLoadHome() => LoadingManager.ShowSubLoading(static async () =>
    {
        await Wait.Seconds(HomeDelay);
        SceneLoader.LoadScene(SceneType.Home);
    });

    private void OnLoadedGame()
    {
        foreach (StoryQuestItemComponent item in _questItems)
            item.Node.Destroy();
        _questItems.Clear();
        // Each goes in front of the one before.
        foreach (StoryQuestStruct.ItemStruct quest in (MergeQuests.CurrentQuests ?? []).Reverse())
        {
            if (StoryQuestManager.GetQuestType(quest).IsMerge() && !StoryQuestManager.IsQuestCompletedInRun(quest))
                AddQuestItem(quest);
        }

        _mergeQuestIcon.MoveToBack();
        MoveCompletableToFront().Forget();
        SetBackButtonGlowEffect();
        SetMergeQuestIcon();
    }

    private void AddQuestItem(StoryQuestStruct.ItemStruct quest)
    {
        Node item = StoryQuestItemComponent.Build(quest, OnChangedQuestStateToCanComplete);
        Node.Add(item);
        item.MoveToBack();
        _questItems.Add(item.Get<StoryQuestItemComponent>()!);
    }

    private async Task MoveCompletableToFront()
    {
        // By then every quest has looked at the board.
        await Wait.EndOfFrame(Lifetime);
        if (_questItems.Count == 0)
            return;
        int front = _questItems.Min(static item => item.Node.SiblingIndex);
        foreach (StoryQuestItemComponent item in _questItems.Where(static item => item.CanComplete))
            item.Node.SiblingIndex = front;
    }

    private void OnChangedQuestStateToCanComplete()
    {
        if (_scrollAnimationTween is { IsActive: true } || Node.GetAbove<ScrollView>() is not { } view)
            return;
        Vector2 start = view.Offset;
        _scrollAnimationTween = new Tween(Node, Node.Width / ScrollSpeed, way => view.Offset = start * (1 - way), Ease.OutCubic);
    }

    private void OnStoryQuestCompleted(StoryQuestCompleteMessage message)
    {
        if (_questItems.Find(item => item.Quest.QuestId == message.Quest?.QuestId) is { } item)
        {
            _questItems.Remove(item);
            item.Node.ShrinkAway();
            item.Node.Destroy();
        }

        if (StoryQuestManager.GetQuestType(message.Quest).IsMerge() && MergeQuests.IsCurrentQuestAllCompleted())
        {
            DelayLoadHome().Forget();
            return;
        }

        SetBackButtonGlowEffect();
        SetMergeQuestIcon();
    }

    private void SetBackButtonGlowEffect() => backButtonGlowEffect.Active = MergeQuests.IsCurrentQuestAllCompleted();

    /// <summary>Says how far the whole group is, as long as something of it is open.</summary>
    private void SetMergeQuestIcon()
    {
        int all = MergeQuests.CurrentQuests?.Count ?? 0;
        _progress.Text = $"{all - _questItems.Count}/{all}";
        _mergeQuestIcon.Active = _questItems.Count > 0;
    }
}

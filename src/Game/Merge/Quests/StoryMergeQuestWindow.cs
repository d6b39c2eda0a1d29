/*
 * Shows the board quests of one story group in a popup, with their progress, their rewards and a
 * way to skip them. The presenter passes the group to SetWindow, which builds the rows and the
 * first progress value; from then on view and presenter each react to StoryQuestCompleteMessage
 * with a subscription of their own. The view refreshes its rows and moves the gauge, while the
 * presenter decides whether the window closes. A press on the skip button travels the other way,
 * through OnSkipEvent to the presenter, which picks the subgroup from the view's SubGroups.
 */
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.UI;
using Tavrel.Game.Services;

namespace Tavrel.Game.UI.Quests;

/// <param name="MainGroup">The group of quests to show.</param>
public sealed record StoryMergeQuestArgs(StoryQuestMainGroupStruct.ItemStruct MainGroup) : IWindowArgs<StoryMergeQuestPresenter>;

/// <summary>Lists all that the story wants from the board at present, and closes when the last of it is handed in.</summary>
public sealed class StoryMergeQuestPresenter : WindowPresenter<StoryMergeQuestWindow, WindowModel, StoryMergeQuestArgs>
{
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);

    private static IStoryQuestManager StoryQuestManager => DiContainer.Get<IStoryQuestManager>()!;

    protected override void OnInitialize(StoryMergeQuestArgs quests)
    {
        View.SetWindow(quests.MainGroup);
        View.OnSkipEvent += Skip;
        // The window has listened from its creation on, and shows the news first.
        _heard.Add<StoryQuestCompleteMessage>(message =>
        {
            // A finished quest of another kind never closes the window, even if the board's quests
            // are all done by then.
            if (StoryQuestManager.GetQuestType(message.Quest).IsMerge() && DiContainerGame.Get<IMergeQuestService>()!.IsCurrentQuestAllCompleted())
                WindowSystem.CloseWindow(this);
        });
    }

    protected override void OnDestroyWindow()
    {
        // The subscription ends with the window, so that later messages don't try to close it
        // again.
        base.OnDestroyWindow();
        _heard.Clear();
    }

    /// <summary>Offers to pay for the first quests from the board that are still open.</summary>
    private void Skip()
    {
        // Presses while the window isn't in its opened state are ignored. Subgroups are tried in
        // their own order, and those without an open board quest are passed over, so one press
        // asks for one subgroup at most.
        if (State == WindowState.Opened
            && View.SubGroups.FirstOrDefault(static group => StoryQuestManager.GetQuestType(group).IsMerge() && StoryQuestManager.GetQuestsExceptCompleted(group).Any()) is { } open)
            DiContainer.Get<IStoryQuestService>()!.RequestSkipSubGroup(open, null).Forget();
    }
}

/// <summary>How far the group is, each quest with what it asks for, and what all of it brings.</summary>
public sealed class StoryMergeQuestWindow : WindowBase, ITemplate
{
    private const float ProgressTime = .4f;

    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private readonly List<StoryMergeQuestItem> _questItems = [];
    private readonly QuestRewards _rewards = new();
    private readonly Label _title = new();
    private readonly Gauge _completeProgress = new();
    private readonly Label _completeProgressText = new();
    private readonly Node _quests = Kit.Column(Gap.S);
    private readonly Node _skipButton;
    private Tween? _progressAnimation;

    /// <summary>
    /// The button is made in the constructor because its action uses this instance, which a field
    /// initializer can't do. The event is read at each press, so a handler added later is still
    /// called.
    /// </summary>
    public StoryMergeQuestWindow() =>
        _skipButton = Kit.Button("SkipButton", new Button(() => OnSkipEvent?.Invoke()), (LOCALIZATION_DATA_TABLE.SystemMessage, SystemMessageKeys.StorySkip), Look.Quiet, 96);

    public event Action? OnSkipEvent;

    public StoryQuestMainGroupStruct.ItemStruct? CurrentMainGroup { get; private set; }

    public IReadOnlyList<StoryQuestSubGroupStruct.ItemStruct> SubGroups { get; private set; } = [];

    private static IStoryQuestManager StoryQuestManager => DiContainer.Get<IStoryQuestManager>()!;

    public static Node Build()
    {
        var window = new StoryMergeQuestWindow { CloseButton = new Button() };
        return Kit.Popup(window, Kit.Sheet(
            window._title,
            window.CloseButton,
            Kit.Row(Gap.M, Kit.Progress(window._completeProgress).Wide().At(Place.MiddleRow(22)), Kit.Text(window._completeProgressText, Theme.Label)),
            Kit.List(new ScrollView(), Gap.M, window._quests, window._rewards.Build(), window._skipButton)));
    }

    /// <summary>
    /// Call it once for a window: rows are added to those already there. The group must be set
    /// before SetProgress runs, which reads its id.
    /// </summary>
    public void SetWindow(StoryQuestMainGroupStruct.ItemStruct mainGroup)
    {
        CurrentMainGroup = mainGroup;
        SubGroups = StoryQuestManager.GetQuestSubGroups(mainGroup) ?? [];
        _title.Text = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.QuestDescription, mainGroup.QuestMainGroupId + "_title");
        // The quests of all subgroups become one flat list, and only those of the board get a row.
        // SubGroups itself stays unfiltered, so its readers have to check the kind themselves.
        foreach (StoryQuestStruct.ItemStruct quest in SubGroups.SelectMany(static group => StoryQuestManager.GetQuests(group) ?? []).Where(static quest => StoryQuestManager.GetQuestType(quest).IsMerge()))
        {
            Node row = StoryMergeQuestItem.Build(quest);
            _quests.Add(row);
            _questItems.Add(row.Get<StoryMergeQuestItem>()!);
        }

        _rewards.Fill(mainGroup);
        SetQuestItemsSiblingIndex();
        // The first value is set at once; only later changes are animated.
        _completeProgress.Value = SetProgress();
    }

    protected override void Created()
    {
        base.Created();
        // A message that comes before SetWindow does no harm: there are no rows, so SetProgress
        // stops at 0 < 0 and doesn't read the group, which is still null.
        _heard.Add<StoryQuestCompleteMessage>(_ =>
        {
            foreach (StoryMergeQuestItem item in _questItems)
                item.Refresh();
            SetQuestItemsSiblingIndex();
            StartProgressAnimation(SetProgress());
        });
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        _heard.Clear();
    }

    /// <summary>What can be handed in stands on top, what is done at the end.</summary>
    private void SetQuestItemsSiblingIndex()
    {
        // The loop runs over the list and not over the nodes, so moving nodes doesn't disturb it.
        // Finished rows keep their order among themselves; those ready to hand in are each put
        // before the last one, so A and B end up as B, A.
        foreach (StoryMergeQuestItem item in _questItems)
        {
            if (item.IsCompleted)
                item.Node.MoveToFront();
            else if (item.CanComplete)
                item.Node.MoveToBack();
        }
    }

    /// <summary>Counts what is done, and answers its share.</summary>
    private float SetProgress()
    {
        // With 3 of 4 rows done the text is "3/4" and the answer 0.75; the cast keeps the division
        // from being cut to 0. Without rows the answer is 0 and the skip button is off.
        int done = _questItems.Count(static item => item.IsCompleted);
        _completeProgressText.Text = $"{done}/{_questItems.Count}";
        // Whoever still learns how quests work can't buy them.
        _skipButton.Active = done < _questItems.Count && !CurrentMainGroup!.QuestMainGroupId.StartsWith("tutorial", StringComparison.Ordinal);
        return _questItems.Count == 0 ? 0 : (float)done / _questItems.Count;
    }

    private void StartProgressAnimation(float valueTo)
    {
        // A second quest may be finished while the gauge still moves. The old animation is stopped
        // first, or both would write the value, and the new one starts from where the gauge
        // stands: from 0.25 to 0.5, a share of 0.5 gives 0.375.
        _progressAnimation?.Kill();
        float from = _completeProgress.Value;
        _progressAnimation = Node.Change(ProgressTime, share => _completeProgress.Value = from + (valueTo - from) * share, Ease.OutCubic);
    }
}

/*
 * Runs the window of one tutorial. ExecuteCurrentStep shows a step or skips it when it is already
 * done, WaitFor sets up what the step waits for, and NextStep clears up, counts on and begins
 * again until no step is left. Steps on the board are pointed at anew whenever the board changes,
 * because cells move and things vanish. Where no target can be found, WaitForTap lets a tap go on,
 * so the player isn't stuck. Messages tell TutorialManager of each step and of the end.
 */
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.Core.Tutorial;
using Solvira.Core.Tutorial.Config;
using Tavrel.Game;
using Tavrel.Game.Field;
using Tavrel.Game.Services;

namespace Solvira.Home.Tutorial;

/// <param name="TutorialConfig">What is played.</param>
/// <param name="StartStepIndex">The step with which it begins.</param>
public sealed record TutorialArgs(TutorialConfig TutorialConfig, int StartStepIndex = 0) : IWindowArgs<TutorialPresenter>;

public sealed class TutorialModel : WindowModel
{
    public TutorialConfig? TutorialConfig { get; set; }

    public int CurrentStepIndex { get; set; }

    /// <summary>
    /// Null once the index has passed the last step, which is how ExecuteCurrentStep knows that the
    /// tutorial is over.
    /// </summary>
    public TutorialStep? CurrentStep => TutorialConfig?.Steps.ElementAtOrDefault(CurrentStepIndex);

    public int TotalSteps => TutorialConfig?.Steps.Count ?? 0;
}

/// <summary>
/// Plays a tutorial step by step. The board stays free while it waits for something to happen there, and where nothing is left
/// to point at a tap goes on.
/// </summary>
public sealed class TutorialPresenter : WindowPresenter<TutorialWindow, TutorialModel, TutorialArgs>
{
    /// <summary>
    /// The canvas has its origin in the middle and counts upwards. At a height of 1920 the limit is
    /// 160 - 960 = -800: a control at -850 gets the hand from above, one at -700 from below.
    /// </summary>
    private const float RoomForHand = 160;

    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private readonly TutorialValidator _validator = new();
    private readonly UiTargetFinder _uiTargetFinder = new();
    /// <summary>
    /// Stays null outside the board's scene, so steps that need the board belong only in tutorials
    /// for MergeGame.
    /// </summary>
    private FieldTargetFinder? _fieldTargetFinder;
    /// <summary>
    /// Keeps PointAtBoard, which runs at each change, from choosing twice for one step. Steps are
    /// compared by value; tutorial_002_02 and tutorial_002_03 tap the same generator and differ
    /// only in their id.
    /// </summary>
    private TutorialStep? _chosenFor;
    private TutorialAnimationController _animations = null!;

    private Node Canvas => View.Node;

    protected override void OnInitialize(TutorialArgs tutorial)
    {
        Model.TutorialConfig = tutorial.TutorialConfig;
        // A start beyond either end is moved to the nearest step. The tutorial needs at least one,
        // since Math.Clamp throws for an upper limit of -1.
        Model.CurrentStepIndex = Math.Clamp(tutorial.StartStepIndex, 0, Model.TotalSteps - 1);
        // Has to come before the animations are made, because they are handed the finder that it
        // creates.
        if (tutorial.TutorialConfig.SceneType == SceneType.MergeGame)
            WatchBoard();
        View.IsOverMenu = tutorial.TutorialConfig.SceneType == SceneType.Home && !WindowSystem.IsWindowOpenedAny();
        _animations = new(_fieldTargetFinder);
        _heard.Add<SceneLoadedMessage>(_ => LeaveWithScene());
        _heard.Add<CompleteTutorialImmediatelyMessage>(_ => CompleteTutorial());
        View.OnTargetClicked += NextStep;
        View.TargetLost += WaitForTap;
        // Comes last, since it may skip steps or even complete the tutorial at once and needs all
        // of the above for that.
        ExecuteCurrentStep();
    }

    protected override void OnDestroyWindow()
    {
        base.OnDestroyWindow();
        _heard.Clear();
        _validator.Dispose();
        // The window can be destroyed before OnInitialize has set this field.
        _animations?.CleanupAllAnimations();
    }

    private void WatchBoard()
    {
        _fieldTargetFinder = new();
        _heard.AddBoardChanges(PointAtBoard);
        _heard.Add<SwapElementsMessage>(_ => PointAtBoard());
        _heard.Add<RelocateElementMessage>(_ => PointAtBoard());
    }

    private void ExecuteCurrentStep()
    {
        if (Model.CurrentStep is not { } step)
        {
            CompleteTutorial();
            return;
        }

        Log.Info($"[TutorialPresenter] Executing Tutorial Step: {step.StepId} (Type: {step.StepType})");
        // Sent for skipped steps too, so the manager's index keeps pace with this one.
        MessageBus.Fire(new TutorialStepChangedMessage { TutorialId = Model.TutorialConfig!.Name, CurrentStepIndex = Model.CurrentStepIndex });
        if (step.StepType == TutorialStepType.DefaultGenerator && IsNothingMissing())
        {
            // The lesson is skipped, but the generator is still chosen, so that the player's next
            // tap on it brings something.
            Choose(FindGenerator(step.TargetObjectId));
            NextStep();
            return;
        }

        // Whoever left in the middle of the lesson has merged them already.
        if (step.StepType == TutorialStepType.MergeItems && _fieldTargetFinder!.FindMergeItems(step.TargetObjectId).Count < 2 && IsNothingMissing())
        {
            NextStep();
            return;
        }

        View.ShowTutorialStep(step);
        // Tapping anywhere is off until it is clear that the step has nothing to point at.
        View.SetScreenTouchButtonActive(false);
        // Without a generator to tap, the step can't be prepared, and a tap goes on instead of
        // waiting for its target.
        if (step.PreActionType == TutorialPreActionType.ClickRandomGenerator && !ClickRandomGeneratorCell())
            WaitForTap();
        else
            WaitFor(step);
    }

    /// <summary>
    /// The validator calls NextStep when the awaited thing happens; the pointers only show it.
    /// Listening starts first, because PointAtBoard may itself send a click.
    /// </summary>
    private void WaitFor(TutorialStep step)
    {
        switch (step.StepType)
        {
            case TutorialStepType.DefaultGenerator:
                _validator.StartDefaultGeneratorListening(NextStep);
                PointAtBoard();
                break;
            case TutorialStepType.SpreadGenerator:
                _validator.StartSpreadGeneratorListening(NextStep);
                PointAtBoard();
                break;
            case TutorialStepType.MergeItems:
                _validator.StartMergeListening(step.TargetObjectId, NextStep);
                PointAtBoard();
                break;
            case TutorialStepType.TargetComponent:
                PointAtControl(step).Forget();
                break;
            default:
                WaitForTap();
                break;
        }
    }

    /// <summary>
    /// False when there is no board or no generator with something to give.
    /// </summary>
    private bool ClickRandomGeneratorCell()
    {
        if (_fieldTargetFinder?.FindRandomGenerator() is not { } cell)
            return false;
        MessageBus.Fire(new ClickElementMessage { Cell = cell });
        return true;
    }

    /// <summary>Points at what the step needs from the board, wherever that lies by now.</summary>
    private void PointAtBoard()
    {
        // Board messages arrive during every step, so those that read or press a control are left
        // alone here.
        if (Model.CurrentStep is not { StepType: TutorialStepType.MergeItems or TutorialStepType.DefaultGenerator or TutorialStepType.SpreadGenerator } step)
            return;
        ClearPointers();
        bool isMerge = step.StepType == TutorialStepType.MergeItems;
        List<FieldCellComponent> cells = isMerge
            ? _fieldTargetFinder!.FindMergeItems(step.TargetObjectId)
            : FindGenerator(step.TargetObjectId) is { } generator ? [generator] : [];
        // A merge needs both cells; a single one counts as missing, and then the stock is looked
        // at.
        bool isThere = cells.Count == (isMerge ? 2 : 1);
        if (isThere && step.StepType == TutorialStepType.DefaultGenerator && _chosenFor != step)
        {
            _chosenFor = step;
            Choose(cells[0]);
        }

        Node? stock = isThere ? null : FindInStock(step.TargetObjectId);
        // A tap goes on only if the thing is neither on the board nor next in the stock. As this
        // runs again with each change, it is switched off once the thing turns up.
        View.SetScreenTouchButtonActive(!isThere && stock == null);
        if (stock != null)
            PointAt(stock, step);
        if (!isThere)
            return;
        // The place is handed over as a function, so that it can be worked out anew when the board
        // moves under the ring.
        foreach (FieldCellComponent cell in cells)
            View.SetUpIcon(TutorialAnimationType.Pulse, () => _fieldTargetFinder!.CalculateGameFieldUIPosition(cell, Canvas));
        // This hand gets no place of its own, because the merge animation sets its position all
        // the time.
        if (isMerge)
            _animations.StartMergeAnimation(cells, View.SetUpIcon(TutorialAnimationType.TouchIndicator), Canvas);
        else
            _animations.PlayClickAnimation(View.SetUpIcon(PointerOf(step), () => _fieldTargetFinder!.CalculateGameFieldUIPosition(cells[0], Canvas)));
    }

    /// <summary>The first tap on a generator only chooses it. When that is done, the player's first tap already brings something.</summary>
    private void Choose(FieldCellComponent? cell)
    {
        // Only a generator that was never clicked is chosen, so this doesn't use up a real tap. A
        // null cell gives null, which isn't 0, and nothing is sent.
        if (cell?.FieldElementPresenter?.GetModel().ClicksCount == 0)
            MessageBus.Fire(new ClickElementMessage { Cell = cell });
    }

    /// <summary>Whether all that the quest asks for lies on the board, so that nobody needs to be told where it comes from.</summary>
    private static bool IsNothingMissing() => DiContainer.Get<IStoryQuestManager>()!.GetAvailableQuest(StoryQuestTypeStruct.ItemKey.None)?.IsReady() == true;

    /// <summary>The generator itself, or what it has become.</summary>
    private FieldCellComponent? FindGenerator(string name)
    {
        // Looks for the name itself first and then for each kind in its chain, and stops at the
        // first that is on the board and has something to give. An unknown name is still searched
        // for, just without a chain.
        IConfigsService configs = DiContainer.Get<IConfigsService>()!;
        IEnumerable<ElementConfig> chain = configs.GetConfigWithName(name) is { } config ? configs.GetEvolutionByElement(config)?.Chain ?? [] : [];
        return chain.Select(static kind => kind.Name).Prepend(name).Select(_fieldTargetFinder!.FindFirstGenerator).FirstOrDefault(static cell => cell != null);
    }

    /// <summary>The control that brings something to the board which waits beside it, or null.</summary>
    private Node? FindInStock(string name) =>
        DiContainerGame.Get<ElementsStockServiceModel>()!.Elements.TryPeek(out ElementConfig? next) && next.Name == name ? _uiTargetFinder.FindTagComponent(TutorialConfigs.Stock) : null;

    /// <summary>The finger lies beside the words of a control. Where the screen ends below, the hand comes from above.</summary>
    private void PointAt(Node control, TutorialStep step)
    {
        bool isAbove = Middle().Y < RoomForHand - Canvas.Height / 2;
        // Moves the tip off the middle by .3 of the height: for a control 100 high, 30 down, or 30
        // up when the hand comes from above.
        Vector2 beside = new(0, (isAbove ? .3f : -.3f) * control.Height);
        Node pointer = View.SetUpIcon(PointerOf(step), () => Middle() + beside);
        // The hand is drawn pointing up; half a turn around its tip makes it point down without
        // moving the tip.
        pointer.Rotation = isAbove ? 180 : 0;
        _animations.PlayClickAnimation(pointer);

        Vector2 Middle() => _uiTargetFinder.CalculateComponentUIPosition(control, Canvas);
    }

    private async Task PointAtControl(TutorialStep step)
    {
        // What the last step has brought up lies in its place only then.
        await Wait.EndOfFrame(View.Lifetime);
        // The player may have gone on during the wait, and the pointers of an old step must not
        // appear over the new one.
        if (Model.CurrentStep != step)
            return;
        // A control outside the canvas can't be pressed, so it is treated like one that isn't
        // there.
        if (_uiTargetFinder.FindTagComponent(step.TargetObjectId) is not { } target
            || !Canvas.ContainsLocal(_uiTargetFinder.CalculateComponentUIPosition(target, Canvas)))
        {
            WaitForTap();
            return;
        }

        View.SetHighlight(target, step.HighlightRadiusMultiplier);
        PointAt(target, step);
        _validator.StartComponentClickListening(target, NextStep);
    }

    private static TutorialAnimationType PointerOf(TutorialStep step) =>
        step.AnimationType == TutorialAnimationType.None ? TutorialAnimationType.TouchIndicator : step.AnimationType;

    /// <summary>
    /// Also answers TargetLost, so a control that vanishes while it is pointed at doesn't hold up
    /// the tutorial.
    /// </summary>
    private void WaitForTap()
    {
        ClearPointers();
        View.SetScreenTouchButtonActive(true);
    }

    private void NextStep()
    {
        // The old step stops listening before the next begins; otherwise a click sent by the next
        // step could count for the old one.
        _validator.StopListening();
        ClearPointers();
        Model.CurrentStepIndex++;
        ExecuteCurrentStep();
    }

    private void ClearPointers()
    {
        // The movement is stopped before the icons are cleared, since it acts on one of them.
        _animations.CleanupAllAnimations();
        View.HideHighlight();
        View.ClearIcons();
    }

    private void CompleteTutorial()
    {
        string name = Model.TutorialConfig!.Name;
        Analytics.LogEvent("merge_game_" + name.ToLowerInvariant());
        // Must be sent before the window closes: the manager then ends its watch and doesn't open
        // the window again.
        MessageBus.Fire(new TutorialCompletedMessage { TutorialId = name });
        Log.Info("[TutorialPresenter] Tutorial Completed: " + name);
        WindowSystem.CloseWindow(this);
    }

    private void LeaveWithScene()
    {
        // Ends the manager's watch in the same way, but without reporting the tutorial as
        // completed.
        MessageBus.Fire<TutorialRemoveWatchCtsMessage>();
        WindowSystem.CloseWindow(this);
    }
}

/*
 * Runs auto-merge: while it is active, Update counts the remaining seconds down, looks for a pair
 * to merge every 1.5 seconds and reports the used time every 30 seconds. Answers to a start, a
 * stop or a state fetch pass through ApplyServerState, which overwrites the local count and can
 * end a run but not begin one. A merge has two steps: FindAndExecuteMerge picks the pair and
 * starts the effect, and FinalizeMerge checks the pair again before it changes the board.
 * Initialize has to come before the first Update, and Dispose ends a run.
 */
using Solvira.ApiTypes.Game;
using Solvira.Core.Story;
using Solvira.Net;
using Solvira.UI.Effects;
using Solvira.UI.Popups;
using Tavrel.Core.Saves;
using Tavrel.Game.Field;
using Tavrel.Game.Rules;

namespace Tavrel.Game.Services;

/// <inheritdoc cref="IAutoMergeService"/>
public sealed class AutoMergeService : IAutoMergeService, IInitializable, IUpdatable, IDisposable, IMonoApplicationPauseHandler, IMonoApplicationQuitHandler
{
    private const float AutoMergeInterval = 1.5f;

    /// <summary>So often the server hears how much time was used.</summary>
    private const float SaveInterval = 30;

    private float _mergeTimer;
    private float _saveTimer;

    /// <summary>Up to then the server knows of the time that was used.</summary>
    private double _activeStartTime;

    /// <summary>
    /// Set in Initialize. Left at its default, it would make the first Update take today for a new
    /// day.
    /// </summary>
    private DateTime _lastLocalDate;
    /// <summary>
    /// Set first in Dispose, because an effect may end later and its callback must then leave the
    /// board alone.
    /// </summary>
    private bool _isOver;

    /// <summary>
    /// Raised by Update after the run has been stopped, so listeners already see IsActive as false.
    /// </summary>
    public event Action? OnTimeExhausted;

    public event Action? OnServerStateApplied;

    public bool IsActive { get; private set; }

    public float RemainingSeconds { get; private set; }

    public bool CanActivate => RemainingSeconds > 0;

    private static Clock Clock => Stage.Current.Clock;

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    [Introduce]
    private IStoryQuestManager StoryQuestManager { get; set; } = null!;

    [Introduce]
    private ISideStoryQuestManager SideStoryQuestManager { get; set; } = null!;

    [Introduce]
    private ISideStoryQuestService SideStoryQuestService { get; set; } = null!;

    [Introduce]
    private IEffectsFactory EffectsFactory { get; set; } = null!;

    [Introduce]
    private IWindowSystem WindowSystem { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private IGameSaveService SaveService { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private FieldLogicModel FieldLogicModel { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private IFieldElementFactory FieldElementFactory { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private IEvolutionsService EvolutionsService { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private IMergeQuestService MergeQuestService { get; set; } = null!;

    public void Initialize()
    {
        _lastLocalDate = Clock.Now.Date;
        MonoEventsListener.Instance.SubscribeOnApplicationQuit(this);
        MonoEventsListener.Instance.SubscribeOnApplicationPause(this);
        FetchInitialStateAsync().Forget();
    }

    public void Dispose()
    {
        _isOver = true;
        if (IsActive)
            StopAutoMerge();
        MonoEventsListener.Instance.UnsubscribeFromApplicationQuit(this);
        MonoEventsListener.Instance.UnsubscribeFromApplicationPause(this);
    }

    /// <summary>
    /// Switches on at once, without waiting for the server, whose answer may switch it off again.
    /// The merge timer starts at 0, so the first pair is sought 1.5 seconds later.
    /// </summary>
    public void StartAutoMerge()
    {
        if (IsActive || !CanActivate)
            return;
        (IsActive, _mergeTimer, _activeStartTime) = (true, 0, Clock.Time);
        ReportChange("start", 0);
        Analytics.LogEvent("auto_merge_start");
    }

    public void StopAutoMerge()
    {
        // Has to be worked out before IsActive is cleared. When nothing runs, 0 is sent, since
        // _activeStartTime then belongs to an earlier run.
        double elapsed = IsActive ? Clock.Time - _activeStartTime : 0;
        IsActive = false;
        ReportChange("stop", elapsed);
        Analytics.LogEvent("auto_merge_stop");
    }

    /// <summary>
    /// Changes only the local count, which the next applied server answer replaces. A negative
    /// charge stops at zero: 20 seconds left and -30 give 0.
    /// </summary>
    public void ChargeAutoMerge(float seconds) => RemainingSeconds = Math.Max(0, RemainingSeconds + seconds);

    /// <summary>
    /// A sync with 0 seconds reports no use and only asks for the state. If the request fails, the
    /// local state stays as it was.
    /// </summary>
    public async Task FetchInitialStateAsync()
    {
        try
        {
            ApplyServerState(await Report("sync", 0));
        }
        catch (HttpRequestException error)
        {
            Log.Warning("Auto merge state fetch failed. " + error.Message);
        }
    }

    public void Update()
    {
        // Comes before the check of IsActive, so that a new day is noticed while nothing runs,
        // too.
        CheckLocalMidnightRollover();
        if (!IsActive)
            return;
        float delta = Clock.Delta;
        RemainingSeconds = Math.Max(0, RemainingSeconds - delta);
        if (!CanActivate)
        {
            StopAutoMerge();
            OnTimeExhausted?.Invoke();
            return;
        }

        if (IsDue(ref _saveTimer, SaveInterval, delta))
            SaveIntervalToServerAsync().Forget();
        if (IsDue(ref _mergeTimer, AutoMergeInterval, delta))
            FindAndExecuteMerge();
    }

    /// <summary>Nobody watches a board that is out of sight. Another window in front of it is no reason to stop.</summary>
    public void OnApplicationPause(bool pause)
    {
        if (pause && IsActive)
            StopAutoMerge();
    }

    public void OnApplicationQuit()
    {
        if (!IsActive)
            return;
        // Cleared by hand instead of through StopAutoMerge, so that a later Dispose doesn't report
        // the same time again. The report goes to the lifecycle to be finished first, and its
        // answer is not applied.
        IsActive = false;
        Stage.Current.Lifecycle.FinishFirst(Report("stop", Clock.Time - _activeStartTime));
    }

    /// <summary>
    /// Starts again from 0 and drops what went over the interval. With frames of 0.4 seconds, 1.5
    /// is passed at 1.6, and the next round begins at 0, not 0.1. A long frame therefore makes one
    /// merge due, not several.
    /// </summary>
    private static bool IsDue(ref float timer, float interval, float delta)
    {
        timer += delta;
        if (timer < interval)
            return false;
        timer = 0;
        return true;
    }

    private Task<AutoMergeTimerResponse?> Report(string progress, double elapsed) => ApiRepository.AutoMergeTimer(new()
    {
        progress = progress,
        elapsed_seconds = (float)elapsed,
        timezone_offset_minutes = Clock.GetTimezoneOffsetMinutes(),
    });

    private void ReportChange(string progress, double elapsed) =>
        LoadingManager.ShowSubLoading(async () => ApplyServerState(await Report(progress, elapsed))).Forget();

    /// <summary>
    /// Reports the time since the last successful report and moves the mark only on success. After
    /// a failure the next report covers both spans, for example 60 seconds instead of 30. The
    /// answer is dropped, so the local countdown runs on undisturbed.
    /// </summary>
    private async Task SaveIntervalToServerAsync()
    {
        // Taken before the wait, so that the time the request needs counts towards the next
        // report. Sent at 130 and answered at 132, the next span still begins at 130.
        double now = Clock.Time;
        try
        {
            await Report("sync", now - _activeStartTime);
            _activeStartTime = now;
        }
        catch (HttpRequestException error)
        {
            Log.Warning("Auto merge interval sync failed. " + error.Message);
        }
    }

    private void ApplyServerState(AutoMergeTimerResponse? state)
    {
        if (state == null)
            return;
        // Less than a second counts as nothing: 0.6 becomes 0 and CanActivate turns false, while 1
        // stays 1.
        RemainingSeconds = state.remaining_seconds < 1 ? 0 : state.remaining_seconds;
        // The server can only switch off. An answer that says active doesn't start a run that was
        // stopped here meanwhile.
        IsActive &= state.is_active;
        OnServerStateApplied?.Invoke();
    }

    /// <summary>Every day brings new time, also to a board that is open over midnight.</summary>
    private void CheckLocalMidnightRollover()
    {
        DateTime today = Clock.Now.Date;
        // Only a later date counts, so a clock that is set back triggers nothing.
        if (today <= _lastLocalDate)
            return;
        // Remembered before the request, so that this happens once a day and not in each frame,
        // even if the request fails.
        _lastLocalDate = today;
        if (IsActive)
            WindowSystem.OpenOnce(new MessagePopupArgs { Message = MergeText.Of(MergeGameUIKeys.AutoMergeReset) });
        FetchStateOfTheDay().Forget();
    }

    private async Task FetchStateOfTheDay()
    {
        // What was used so far must not come back with the answer.
        if (IsActive)
            await SaveIntervalToServerAsync();
        await FetchInitialStateAsync();
    }

    private void FindAndExecuteMerge()
    {
        // CanMerge lets through only elements whose cell has an available presenter, which is why
        // ViewOf can't give null for either of the two below.
        if (Choice().FindPair(FieldLogicModel.FieldElements.Values.Where(CanMerge)) is not var (from, to))
            return;
        (IFieldElementPresenter moving, IFieldElementPresenter waiting) = (ViewOf(from)!, ViewOf(to)!);
        // Both are busy until it is over, so that nobody takes them twice.
        EffectsFactory.CreateEffect<MagnetMergeEffectWithPresenter>(moving, new MagnetMergeEffectParameters(waiting), () =>
        {
            // One of them may have been sold or handed over meanwhile, and the board may have been left.
            if (!_isOver && moving.RectTransform.IsAlive && waiting.RectTransform.IsAlive)
                FinalizeMerge(from, to);
        });
    }

    /// <summary>
    /// Puts the result in the place of the waiting element and clears the cell the moving one came
    /// from.
    /// </summary>
    private void FinalizeMerge(IFieldElement from, IFieldElement to)
    {
        GridPoint point = from.InfoParameters.LogicPosition;
        // The choice is built anew, because quests and board may have changed while the effect
        // ran. If the pair may no longer merge, or the rules give no result, the moving element is
        // sent back to its cell.
        if (!Choice().MayMerge(from, to) || MergeRules.Merge(from, to) is not { } result)
        {
            MessageBus.Fire(new ResetPositionMessage { From = point });
            return;
        }

        IFieldElement merged = FieldElementFactory.CreateFieldElement(result, to.InfoParameters.LogicPosition, false);
        EvolutionsService.UpdateProgress(result);
        MessageBus.FireMerge(point, merged, select: false);
        SaveService.Save(GameSaveType.Field).Forget();
    }

    private IFieldElementPresenter? ViewOf(IFieldElement element) => FieldLogicModel.CellComponents[element.InfoParameters.LogicPosition].FieldElementPresenter;

    /// <summary>What the player holds, and what is on its way, is left alone.</summary>
    private bool CanMerge(IFieldElement element) =>
        !element.ConfigParameters.ElementConfig.IsGenerator
        && element.GetNextInEvolution() != null
        && FieldLogicModel.CellComponents[element.InfoParameters.LogicPosition] is { IsInLockedRegion: false, IsDragging: false, FieldElementPresenter.IsAvailable: true };

    /// <summary>
    /// Gathers what open quests want and what lies on the board, both by item name, for
    /// AutoMergeChoice to decide with. It is built afresh for each search and each final check, so
    /// it is never out of date.
    /// </summary>
    private AutoMergeChoice Choice()
    {
        Dictionary<string, int> wanted = [], there = [];
        // Wishes for the same item are not added up, the largest counts: quests for 2 and for 3 of
        // it make 3.
        foreach ((string item, int amount) in MainStoryWishes().Concat(SideStoryWishes()))
            wanted[item] = Math.Max(amount, wanted.GetValueOrDefault(item));
        foreach (IFieldElement element in FieldLogicModel.FieldElements.Values)
        {
            // Bubbled and blocked elements are not counted as being there.
            if (element.InfoParameters is { IsBubbled: false, IsBlocked: false, Name: var name })
                there[name] = there.GetValueOrDefault(name) + 1;
        }

        return new(wanted, there);
    }

    /// <summary>
    /// Without current quests there are no wishes. Quests already completed in this run are left
    /// out, so their items are free to merge.
    /// </summary>
    private IEnumerable<(string Item, int Amount)> MainStoryWishes() => (MergeQuestService.CurrentQuests ?? [])
        .Where(quest => !StoryQuestManager.IsQuestCompletedInRun(quest))
        .SelectMany(quest => StoryQuestManager.GetQuestItemSet(quest).QuestItems)
        .Select(static item => (item.ItemId, item.Amount));

    private IEnumerable<(string Item, int Amount)> SideStoryWishes() => Enum.GetValues<SideStoryType>()
        .Where(static story => story != SideStoryType.None)
        .Select(SideStoryQuestService.GetCurrentQuestMainGroupId)
        .SelectMany(group => SideStoryQuestManager.GetQuestSubGroups(group) ?? [])
        .SelectMany(group => SideStoryQuestManager.GetQuests(group.QuestSubGroupId) ?? [])
        .Where(quest => !SideStoryQuestManager.IsQuestCompleted(quest.QuestId))
        .SelectMany(static quest => new[] { (quest.Item01Id, quest.Amount01), (quest.Item02Id, quest.Amount02), (quest.Item03Id, quest.Amount03), (quest.Item04Id, quest.Amount04) });
}

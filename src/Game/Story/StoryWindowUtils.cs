/*
 * Picks the story window that fits the player's state when the home screen asks, and carries out
 * what the player agrees to. The methods share one flag that remembers a wish to see the quests:
 * Ask sets it on confirmation, TryOpenRequestedQuestPopup serves it on a later call, and
 * TryOpenQuestPopup clears it. TryOpenStoryModePopup turns the state from StoryService into a
 * question or a plain message. A confirmed question runs StartRerun or SwitchStoryMode, which talk
 * to the service and load the home scene again on success, or withdraw the wish on failure.
 */
using System.Globalization;
using Solvira.Core.UserData;
using Solvira.Home.Windows.StoryModePopup;
using Solvira.Home.Windows.StoryQuestPopup;

namespace Solvira.Core.Story;

/// <summary>The home screen's ways into the main story. Each answers whether it opened something.</summary>
public interface IStoryWindowUtils
{
    /// <summary>Plays the next scene.</summary>
    /// <param name="auto">Whether the game wants it rather than the player.</param>
    Task<bool> TryOpenAvailableStory(bool auto);

    /// <summary>
    /// Opens the quests without any condition and drops a pending request for them.
    /// </summary>
    bool TryOpenQuestPopup();

    /// <summary>Opens the quests that the player asked for before the home screen was loaded anew.</summary>
    bool TryOpenRequestedQuestPopup();

    /// <summary>Opens the quests when all of them are done and wait to be claimed.</summary>
    bool TryOpenQuestPopupWhenComplatableQuestMainGroupExists();

    /// <summary>Opens the quests when a scene has just ended.</summary>
    bool TryOpenQuestPopupWhenLastCompletedStoryExists();

    /// <summary>Asks how the player wants to go on after the end of the story.</summary>
    /// <param name="onRefresh">Called when what was shown before may have changed, and the home screen is not loaded anew.</param>
    bool TryOpenStoryModePopup(Action? onRefresh);
}

/// <inheritdoc cref="IStoryWindowUtils"/>
public sealed class StoryWindowUtils : IStoryWindowUtils
{
    /// <summary>
    /// Set before the agreed change starts, so it must outlive the reload of the home scene. It
    /// falls back to false once the quests open, the service refuses the change, or there is
    /// neither a quest group nor a scene left to wait for.
    /// </summary>
    private bool _openQuestPopupOnHomeRequested;

    [Introduce]
    private IWindowSystem WindowSystem { get; set; } = null!;

    [Introduce]
    private IWindowUtils WindowUtils { get; set; } = null!;

    [Introduce]
    private IAuthManager AuthManager { get; set; } = null!;

    [Introduce]
    private IStoryManager StoryManager { get; set; } = null!;

    [Introduce]
    private IStoryQuestManager StoryQuestManager { get; set; } = null!;

    [Introduce]
    private IStoryService StoryService { get; set; } = null!;

    [Introduce]
    private StoryEventModel StoryEventModel { get; set; } = null!;

    /// <summary>
    /// The wish alone is not enough: without an available main group there would be nothing to
    /// show.
    /// </summary>
    private bool IsRequestedQuestPopupAvailable => _openQuestPopupOnHomeRequested && StoryQuestManager.GetAvailableQuestMainGroup() != null;

    public async Task<bool> TryOpenAvailableStory(bool auto)
    {
        // An automatic scene gives way to requested quests, while a player's own tap goes on to
        // the scene.
        if (!AuthManager.IsSignedIn || (auto && IsRequestedQuestPopupAvailable))
            return false;
        if (await StoryManager.StartAvailableStory())
            return true;
        // Automatic calls end silently here. A player's call ends here too when there is no next
        // scene, so the caller learns that nothing opened.
        if (auto || StoryManager.GetAvailableStory() is not { } story)
            return false;
        // There is a next scene, but it can't be had: the player should know what they are waiting for.
        await (Core.Story.StoryManager.IsWritten(story.StoryId)
            ? WindowUtils.OpenMessagePopupWindowWithKey(HomeUIKeys.ServerNetworkError, LOCALIZATION_DATA_TABLE.HomeUI)
            : WindowUtils.OpenMessagePopupWindowWithKey(SystemMessageKeys.StoryNotWritten, LOCALIZATION_DATA_TABLE.SystemMessage));
        // The message counts as something opened, although no scene was played.
        return true;
    }

    public bool TryOpenQuestPopup()
    {
        // Cleared whichever way the quests are opened, so that an old request doesn't open them a
        // second time.
        _openQuestPopupOnHomeRequested = false;
        WindowSystem.OpenOnce(new StoryQuestPopupArgs());
        return true;
    }

    /// <summary>
    /// When the quests can't be shown yet, a request survives only while a scene is available: true
    /// and a scene stays true, true and no scene becomes false. A request that was never made stays
    /// false either way.
    /// </summary>
    public bool TryOpenRequestedQuestPopup()
    {
        if (IsRequestedQuestPopupAvailable)
            return TryOpenQuestPopup();
        // A scene is played first; its quests can be seen after it.
        _openQuestPopupOnHomeRequested &= StoryManager.GetAvailableStory() != null;
        return false;
    }

    /// <summary>
    /// The checks run from left to right, and opening stands last because it has an effect: a
    /// missing or unfinished group stops the chain before it.
    /// </summary>
    public bool TryOpenQuestPopupWhenComplatableQuestMainGroupExists() =>
        StoryQuestManager.GetAvailableQuestMainGroup() is { } group
        && StoryQuestManager.IsQuestMainGroupCompletedAllSubGroupQuestsInRun(group)
        && TryOpenQuestPopup();

    public bool TryOpenQuestPopupWhenLastCompletedStoryExists()
    {
        // The model is left untouched when no scene has ended; it is reset only when the quests
        // are about to open.
        if (StoryEventModel.LastCompletedStoryId == "")
            return false;
        StoryEventModel.ResetParams();
        return TryOpenQuestPopup();
    }

    public bool TryOpenStoryModePopup(Action? onRefresh)
    {
        // The round is used even when there is no save point, for the limit message and for the
        // last seen scene.
        bool hasPoint = StoryService.TryGetRerunSavePoint(out int round, out int chapter, out int scene);
        switch (StoryService.GetStoryModeState())
        {
            // Must stand before the plain StartRerun case, which would otherwise catch this state
            // and offer a round beyond the limit.
            case StoryModeState.StartRerun when StoryService.IsRoundLimitReached:
                WindowUtils.OpenMessagePopupWindow(Localized(MergeGameUIKeys.StoryRerunRoundLimit, round)).Forget();
                return true;
            case StoryModeState.StartRerun:
                return Ask(() => StartRerun(onRefresh), new()
                {
                    PopupType = StoryModePopupType.RerunStart,
                    Title = Localized(MergeGameUIKeys.StoryRerunStartTitle),
                    Message = Localized(MergeGameUIKeys.StoryRerunStartBody),
                    Note = Localized(MergeGameUIKeys.StoryRerunStartNote),
                });
            // Agreeing here pauses the running round: true lets it rest for new chapters.
            case StoryModeState.ContinueRerun:
                return Ask(() => SwitchStoryMode(true, onRefresh), new()
                {
                    PopupType = StoryModePopupType.PauseRerun,
                    Title = Localized(MergeGameUIKeys.StoryRerunPauseTitle),
                    Message = Localized(MergeGameUIKeys.StoryRerunPauseBody),
                    SavePointText = RerunLine(MergeGameUIKeys.StoryRerunSavePoint),
                });
            // With a save point the popup adds a note and leaves the cancel label unset. Without
            // one it drops the note, sets the label, and falls back to the latest completed scene
            // for the save point line.
            case StoryModeState.EpilogueAvailable:
                return Ask(() => EnterEpilogue(onRefresh), new()
                {
                    PopupType = StoryModePopupType.SwitchToEpilogue,
                    Title = Localized(MergeGameUIKeys.StoryEpilogueSwitchTitle),
                    Message = Localized(MergeGameUIKeys.StoryEpilogueSwitchBody),
                    Note = hasPoint ? Localized(MergeGameUIKeys.StoryEpilogueSwitchNote) : null,
                    SavePointText = RerunLine(MergeGameUIKeys.StoryRerunSavePoint) ?? LastSeenRerunLine(round),
                    CancelLabel = hasPoint ? null : LocalizedCancel(),
                });
            // Nothing to agree to, so this is a message and not a question. A save point, if there
            // is one, follows after a blank line.
            case StoryModeState.EpilogueInProgress:
                string locked = Localized(MergeGameUIKeys.StoryEpilogueLockReturn);
                WindowUtils.OpenMessagePopupWindow(RerunLine(MergeGameUIKeys.StoryRerunSavePoint) is { } line ? $"{locked}\n\n{line}" : locked).Forget();
                return true;
            case StoryModeState.ReturnToRerun:
                return Ask(() => SwitchStoryMode(false, onRefresh), new()
                {
                    PopupType = StoryModePopupType.ReturnToRerun,
                    Title = Localized(MergeGameUIKeys.StoryRerunReturnTitle),
                    Message = Localized(MergeGameUIKeys.StoryRerunReturnBody),
                    SavePointText = RerunLine(MergeGameUIKeys.StoryRerunResumePoint),
                    CancelLabel = LocalizedCancel(),
                });
            // Hidden ends here, and the caller hears that nothing opened.
            default:
                return false;
        }

        // Null without a save point, which lets callers leave the line out or use another one with
        // ??.
        string? RerunLine(string key) => hasPoint ? Localized(key, round, chapter, scene) : null;
    }

    /// <summary>
    /// The values fill {0}, {1} and so on in order. The text is formatted even without values, so a
    /// literal brace in the table has to be doubled, and a placeholder without a value throws.
    /// </summary>
    private static string Localized(string key, params object[] values) =>
        string.Format(CultureInfo.CurrentCulture, LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.MergeGameUI, key), values);

    private static string LocalizedCancel() => LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.Cancel);

    /// <summary>
    /// Null when no scene is completed or the latest one lies in chapter 0. Chapter 5, scene 2 in
    /// round 3 fills the text with 3, 5, 2.
    /// </summary>
    private string? LastSeenRerunLine(int round) => StoryManager.GetLatestCompleteStory(UserStoryModel.MainStoryInitial) is { ChapterNum: >= 1 } story
        ? Localized(MergeGameUIKeys.StoryRerunSavePoint, round, story.ChapterNum, story.SceneNum)
        : null;

    /// <summary>Whoever agrees sees the quests next.</summary>
    private bool Ask(Func<Task> agreed, StoryModePopupArgs question)
    {
        // The question is copied with its OnConfirm added, so callers supply just the texts and
        // the action.
        WindowSystem.OpenWindowOnce<StoryModePopupPresenter>(false, true, question with
        {
            OnConfirm = () =>
            {
                // Has to be set before the action starts, because a failing action clears it
                // again.
                _openQuestPopupOnHomeRequested = true;
                agreed().Forget();
            },
        });
        // True means that the question was put, not that the player agreed.
        return true;
    }

    private async Task StartRerun(Action? onRefresh)
    {
        bool started = false;
        await LoadingManager.ShowSubLoading(async () => started = await StoryService.StartNewRerun());
        if (!started)
        {
            // No round began, so the quests must not open by themselves later.
            _openQuestPopupOnHomeRequested = false;
            return;
        }

        // Logged after the service has confirmed the round, unlike the epilogue event, which is
        // logged before its switch.
        Analytics.LogEvent("story_rerun_start_confirmed");
        onRefresh?.Invoke();
        await LoadingManager.ShowSubLoading(ReloadHome);
    }

    private Task EnterEpilogue(Action? onRefresh)
    {
        Analytics.LogEvent("story_epilogue_enter");
        return SwitchStoryMode(true, onRefresh);
    }

    /// <summary>
    /// Switch and reload share one loading screen. On success the new home scene shows the change;
    /// on failure the caller refreshes what is still on screen.
    /// </summary>
    private async Task SwitchStoryMode(bool epilogueMode, Action? onRefresh)
    {
        bool ready = false;
        await LoadingManager.ShowSubLoading(async () =>
        {
            ready = await StoryService.SetEpilogueMode(epilogueMode);
            if (ready)
                await ReloadHome();
        });
        if (ready)
            return;
        _openQuestPopupOnHomeRequested = false;
        onRefresh?.Invoke();
    }

    private static async Task ReloadHome()
    {
        // LoadScene is not awaited, so the task ends once the load has been asked for, after this
        // pause of 0.2 seconds.
        await Wait.Seconds(.2);
        SceneLoader.LoadScene(SceneType.Home);
    }
}

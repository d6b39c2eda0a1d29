/*
 * Switches the home screen between lobby, dialogue and character canvas, and answers its buttons,
 * taps and bus messages. Started subscribes, shows the lobby and begins the first popup pass if
 * the story progress is already there; otherwise UserStoryProgressLoadedMessage begins it. Most
 * actions ask IsContentInteractable first, which stays false until that pass has ended, while
 * closed windows are being answered and while a single tap waits for a second. Canvas changes are
 * announced through Tell. Windows open through TryOpen, whose result tells the popup queues
 * whether to stop. Destroyed cancels the waiting tap and drops the subscriptions.
 */
using Solvira.Core.DailyMission;
using Solvira.Core.Gift;
using Solvira.Core.Story;
using Solvira.Core.UserData;
using Solvira.Home.Character;
using Solvira.Home.Windows;
using Solvira.Home.Windows.GiftV2;
using Solvira.Home.Windows.StoryReplayPopup;
using Solvira.UI.Audio;

namespace Solvira.Home;

/// <summary>
/// Drives the home screen: switches between its canvases, answers its buttons and touches on the character, opens the
/// popups that are due, and leads into the story.
/// </summary>
public sealed partial class HomeUIController : Component
{
    private const float PauseBetweenTracks = 1;

    /// <summary>
    /// Holds the handlers added in Subscribe, so that Destroyed can remove them together.
    /// </summary>
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    /// <summary>
    /// Null until Subscribe has run; Tell sends nothing before that.
    /// </summary>
    private IMessageBus? _messageBus;
    /// <summary>
    /// Not null exactly while a first tap waits for a second. It also blocks the buttons through
    /// IsContentInteractable, so it must be set back to null on every way out.
    /// </summary>
    private CancellationTokenSource? _characterTouchSingleTapCts;

    /// <summary>Shown when nothing else is.</summary>
    public required Node LobbyCanvas { get; init; }

    public required Node DialogueCanvas { get; init; }

    public required Node CharacterCanvas { get; init; }

    public required CharacterSelector CharacterSelector { get; init; }

    public required Node TopResourcePanel { get; init; }

    public required Node CharacterStatusPanel { get; init; }

    public required Node QuestButton { get; init; }

    public required Node QuestGlowEffect { get; init; }

    public required Node DailyMissionButton { get; init; }

    public required Node GamePlayButton { get; init; }

    /// <summary>What gives way to a scene that lies on top of this one.</summary>
    public required Node[] StoreOnOffObjects { get; init; }

    private static IWindowSystem WindowSystem => DiContainer.Get<IWindowSystem>()!;

    private static IWindowUtils WindowUtils => DiContainer.Get<IWindowUtils>()!;

    private static IDailyMissionService DailyMissions => DiContainer.Get<IDailyMissionService>()!;

    private static ICharacterStatusService CharacterStatus => DiContainer.Get<ICharacterStatusService>()!;

    private static UserStoryModel StoryProgress => DiContainer.Get<UserStoryModel>()!;

    /// <summary>
    /// These two scenes are loaded on top while the home screen stays alive beneath, so its buttons
    /// must be held back explicitly.
    /// </summary>
    private static bool IsCovered => SceneLoader.IsSceneLoadedAsAdditive(SceneType.Store) || SceneLoader.IsSceneLoadedAsAdditive(SceneType.CharacterProfile);

    /// <summary>Whether the buttons do something: not while popups are being chosen, nor while a tap may become a double one.</summary>
    private bool IsContentInteractable =>
        !SceneLoader.IsLoading && !IsCovered && StoryProgress.IsLoaded
        && _storyProgressLoadedEventEnded && _closeWindowEventEnded && _characterTouchSingleTapCts == null;

    public void StartDialog()
    {
        if (!IsContentInteractable)
            return;
        if (DialogueCanvas.Active)
        {
            Logger.Log("home_dialog_already_open");
            return;
        }

        Analytics.LogEvent("home_dialog_start");
        PlayClick();
        // With no character chosen there is nobody to talk to, so the selection opens in place of
        // the dialogue.
        if (string.IsNullOrEmpty(CharacterStatus.CharacterId))
        {
            OpenCharacterSelect();
        }
        else
        {
            AudioManager.Instance?.PlayCharacterThemeBGM(true, true);
            // ShowLobby turns these three on again; a part hidden here must be shown there too.
            LobbyCanvas.Active = TopResourcePanel.Active = CharacterStatusPanel.Active = false;
            DialogueCanvas.Active = true;
        }

        Tell(HomeCanvasType.Dialogue);
    }

    public void OpenCharacterSelect()
    {
        if (!IsContentInteractable)
            return;
        Analytics.LogEvent("home_open_character_select");
        // The resource and status panels stay as they are. The selection is left through
        // ReturnToLobby, which OnCharacterStatusLoaded calls once a character's status has
        // arrived.
        LobbyCanvas.Active = DialogueCanvas.Active = false;
        CharacterCanvas.Active = true;
        Tell(HomeCanvasType.Character);
    }

    /// <summary>
    /// Doesn't ask IsContentInteractable, because Started needs the lobby before the first popup
    /// pass has ended.
    /// </summary>
    public void ReturnToLobby() => ShowLobby().Forget();

    public void StartMergeGame()
    {
        if (!IsContentInteractable)
            return;
        Analytics.LogEvent("home_start_merge_game");
        PlayClick();
        SceneLoader.LoadScene(SceneType.MergeGame);
    }

    public void OnSettingsClick() => OpenFromButton<SettingsPopupPresenter>("home_open_settings_popup_window", null, true);

    public void OnNoticeClick()
    {
        Analytics.LogEvent("home_click_notice");
        TryOpenNoticePopup();
    }

    public void OnCalendarClick() => OpenFromButton<LoginRewardsPresenter>("home_open_login_rewards_window", null, true);

    public void OnStoryReplayClick() => OpenFromButton<StoryReplayPopupPresenter>("story_replay_open", new StoryReplayPopupArgs(), true);

    public void OnMemoriesClick()
    {
        if (!IsContentInteractable)
            return;
        PlayClick();
        SceneLoader.LoadScene(SceneType.Memories);
    }

    public void OnStoreClick()
    {
        if (!IsContentInteractable)
            return;
        PlayClick();
        SceneLoader.LoadScene(SceneType.Store);
    }

    public void OnSwitchClick()
    {
        PlayClick();
        OpenCharacterSelect();
    }

    public async void OnDailyMissionClick()
    {
        if (!IsContentInteractable)
            return;
        // Opens the popup even though no new mission was made. TryOpenDailyMissionPopup still
        // refuses when there is no mission data or none can be accepted.
        _forceOpenDailyMissionPopup = true;
        await TryOpenDailyMissionPopup();
    }

    public void OpenGiftListWindow()
    {
        if (!IsContentInteractable)
            return;
        // While a gift is in progress, a message takes the place of the gift list.
        if (DiContainer.Get<IGiftProgressService>()!.IsInProgress)
            WindowUtils.OpenMessagePopupWindowWithKey(HomeUIKeys.PendingJobExists, LOCALIZATION_DATA_TABLE.HomeUI).Forget();
        else
            OpenFromButton<GiftListV2Presenter>("home_open_gift_list_window", null, false);
    }

    protected override void Started()
    {
        // Comes before the check of IsLoaded: progress that is already there sends no further
        // message for this screen, and progress that arrives later is heard.
        Subscribe();
        // Must precede the first pass, which turns the interaction on at its end. Set afterwards,
        // it could switch the character off again for good.
        CharacterSelector.UseInteract = false;
        if (StoryProgress.IsLoaded)
            OnUserStoryProgressLoaded().Forget();
        ShowDefaultBackground();
        SetActiveGlowEffect();
        ReturnToLobby();
    }

    protected override void Destroyed()
    {
        // Ends the delay of a waiting tap, so that no bark opens for a screen that is gone.
        _characterTouchSingleTapCts?.Cancel();
        _heard.Clear();
    }

    private static void PlayClick() => AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);

    private static void ShowDefaultBackground() => DiContainer.Get<ICharacterBackgroundService>()!.ChangeBackgroundToDefault().Forget();

    /// <summary>Opens a window when it is there.</summary>
    private static bool TryOpen<TPresenter>(IWindowArgs<TPresenter>? args = null, bool closePrevious = false) where TPresenter : IWindowPresenter, new()
    {
        // A window type the storage doesn't know gives false, and the popup queues go on to their
        // next candidate. True means that the window was requested, not that it has been closed or
        // answered.
        if (!WindowStorage.Knows<TPresenter>())
            return false;
        WindowSystem.OpenWindowOnce<TPresenter>(closePrevious, true, args);
        return true;
    }

    private void OpenFromButton<TPresenter>(string report, IWindowArgs<TPresenter>? args, bool closePrevious) where TPresenter : IWindowPresenter, new()
    {
        // Checked before the report, so that a click without effect isn't logged as an opening.
        if (!IsContentInteractable)
            return;
        Analytics.LogEvent(report);
        TryOpen(args, closePrevious);
    }

    private void Subscribe()
    {
        _messageBus = DiContainer.Get<IMessageBus>()!;
        _heard.Add<AuthSignOutEvent>(_ => SceneLoader.LoadTitleScene());
        _heard.Add<CharacterStatusLoaded>(OnCharacterStatusLoaded);
        _heard.Add<CloseWindowMessage>(OnCloseWindowMessage);
        // Starts the same pass as Started does when the progress was loaded before this screen
        // existed.
        _heard.Add<UserStoryProgressLoadedMessage>(_ => OnUserStoryProgressLoaded().Forget());
        _heard.Add<TouchCharacterMessage>(message => OnTouchCharacterMessage(message.TouchPosition).Forget());
        _heard.Add<StoryHighlightRegisterMessage>(OnStoryHighlightRegisterMessage);
        _heard.Add<StoryQuestShortcutMessage>(OnStoryQuestShortcutMessage);
        _heard.Add<StoryQuestMainGroupCompleteMessage>(_ => SetActiveGlowEffect());
        _heard.Add<StoryQuestCompleteMessage>(OnStoryQuestCompleted);
        _heard.Add<SceneLoadedMessage>(OnSceneLoaded);
        _heard.Add<SceneUnloadedMessage>(message => OnSceneUnloaded(message.SceneType).Forget());
        _heard.Add<NetworkFailureEvent>(static _ => WindowUtils.OpenNetworkFailureWindow());
        _heard.Add<PromotionCodeRegisteredEvent>(OnPromotionCodeRegistered);
        _heard.Add<StoryStartedEvent>(_ => ShowCharacter(false));
        // Unlike the other endings below, this one loads missions and events before the character
        // returns.
        _heard.Add<StoryEndedEvent>(_ => OnStoryEndEvent().Forget());
        _heard.Add<StoryReplayEndMessage>(_ => ShowCharacter(true));
        _heard.Add<EventStoryEndedEvent>(_ => ShowCharacter(true));
        _heard.Add<EventStoryReplayEndMessage>(_ => ShowCharacter(true));
        _heard.Add<SideStoryEndedEvent>(_ => ShowCharacter(true));
        _heard.Add<SideStoryReplayEndMessage>(_ => ShowCharacter(true));
        // A new mission also sets the forced flag, so the popup opens when a queue next asks; a
        // mission that was merely loaded only shows its button.
        _heard.Add<DailyMissionCreatedMessage>(_ => DailyMissionButton.Active = _forceOpenDailyMissionPopup = true);
        _heard.Add<DailyMissionLoadedMessage>(_ => DailyMissionButton.Active = true);
        // Only kept here. The popup opens when the general queue or the return to the lobby asks
        // for it.
        _heard.Add<AffectionLevelChangedMessage>(message => _receivedAffectionLevelChangedMessage = message);
        _heard.Add<CharacterBackgroundSaveFailedMessage>(_ => ShowDefaultBackground());
        _heard.Add<CharacterSkinSaveFailedMessage>(message =>
            DiContainer.Get<ICharacterSkinService>()!.ChangeCharacterSkinToDefault(message.CharacterId, false).Forget());
    }

    private void Tell(HomeCanvasType canvas) => _messageBus?.Fire(new HomeCanvasChangedMessage { CanvasType = canvas });

    private async Task ShowLobby()
    {
        Analytics.LogEvent("home_return_to_lobby");
        // Read before the next line switches the canvas off, since the choice of what to open
        // below depends on it.
        bool choseCharacter = CharacterCanvas.Active;
        DialogueCanvas.Active = CharacterCanvas.Active = false;
        LobbyCanvas.Active = TopResourcePanel.Active = CharacterStatusPanel.Active = true;
        DailyMissionButton.Active = DailyMissions.DailyMissionData != null;
        // Follows the switch of canvases, because PlayMusic picks the track by whether the
        // dialogue is active.
        PlayMusic();
        Tell(HomeCanvasType.Lobby);
        // Coming from the character selection, a side story is tried first. If one opens, the
        // affection change stays stored for a later pass; otherwise its popup is tried now.
        if (!choseCharacter || !await DiContainer.Get<ISideStoryWindowUtils>()!.TryOpenAvailableStory())
            TryOpenAffectionLevelUpPopup();
    }

    private void PlayMusic()
    {
        // Matters after a scene on top has closed: the conversation beneath may still be open and
        // then keeps the character's theme.
        if (DialogueCanvas.Active)
            AudioManager.Instance?.PlayCharacterThemeBGM(true, true);
        else
            AudioManager.Instance?.PlaySceneBGM(nameof(SceneType.Home), true, true, PauseBetweenTracks);
    }

    private void OnCharacterStatusLoaded(CharacterStatusLoaded message)
    {
        // Statuses also load at other times; only during the selection does one mean that the
        // choice is done.
        if (CharacterCanvas.Active)
            ReturnToLobby();
    }

    /// <summary>The first of two taps waits, and shows a line when no second one follows.</summary>
    private async Task OnTouchCharacterMessage(Vector2 position)
    {
        if (_characterTouchSingleTapCts is { } first)
        {
            // Must come before StartDialog, which does nothing as long as this field is set. The
            // second tap toggles between lobby and dialogue, and on the character canvas it
            // changes neither.
            _characterTouchSingleTapCts = null;
            first.Cancel();
            PlayClick();
            if (LobbyCanvas.Active)
                StartDialog();
            else if (DialogueCanvas.Active)
                ReturnToLobby();
            return;
        }

        var tap = _characterTouchSingleTapCts = new CancellationTokenSource();
        await TryOpenCharacterTouchBark(position, tap.Token);
        // With three quick taps, the second clears the field and the third stores its own source.
        // The first may end only then, and the comparison keeps it from clearing the third's.
        if (_characterTouchSingleTapCts == tap)
            _characterTouchSingleTapCts = null;
    }

    private void OnSceneLoaded(SceneLoadedMessage message)
    {
        if (message.SceneType is SceneType.Store or SceneType.CharacterProfile)
            Array.ForEach(StoreOnOffObjects, static part => part.Active = false);
    }

    private async Task OnSceneUnloaded(SceneType scene)
    {
        if (scene is SceneType.Store or SceneType.CharacterProfile)
        {
            Array.ForEach(StoreOnOffObjects, static part => part.Active = true);
            PlayMusic();
        }

        IEventStoryWindowUtils events = DiContainer.Get<IEventStoryWindowUtils>()!;
        // The range goes by the numeric values of SceneType, so a skin store scene takes part only
        // if its value lies between these two. While the store still lies on top, nothing opens.
        if (scene is >= SceneType.C2601SkinStore and <= SceneType.H2610SkinStore && !SceneLoader.IsSceneLoadedAsAdditive(SceneType.Store))
            events.TryOpenEventOrQuestPopupWhenCompletableQuestExists();
        else if (scene == SceneType.Store && LobbyCanvas.Active && !await DiContainer.Get<ISideStoryWindowUtils>()!.TryOpenAvailableStory())
            events.TryOpenEventOrQuestPopupWhenCompletableQuestExists();
    }
}

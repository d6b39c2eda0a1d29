using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;

namespace Solvira.Home.Story;

/// <summary>Plays scenes line by line, one after the other in the same window, and sees to it that each is saved.</summary>
public sealed partial class StoryPresenter : WindowPresenter<StoryWindow, StoryModel, StoryArgs>, IStaysOpen
{
    /// <summary>The scene in which the player is asked for a name and shown the board.</summary>
    private const string OnboardingStoryId = "story_01_002";

    private readonly Queue<StoryConfig> _storyConfigs = [];
    private readonly LinesAhead _ahead = new();
    private IReadOnlyDictionary<string, Node> _targetUI = new Dictionary<string, Node>();
    private TargetClick? _lastTrigger;
    private int _currentIndex;
    private string _currentReplayGroupId = "";

    private static IStoryManager Stories => DiContainer.Get<IStoryManager>()!;

    private static UserStoryModel UserStoryModel => DiContainer.Get<UserStoryModel>()!;

    private bool IsReplay => _currentReplayGroupId != "";

    private bool ShouldSkipOnboardingInteractions => IsReplay || (UserStoryModel.IsRerunActive && Model.StoryConfig?.StoryId == OnboardingStoryId);

    /// <summary>Only the log closes. Whoever left in the middle of a scene would have to begin it anew.</summary>
    public bool GoBack() => View.HideLog();

    protected override void OnInitialize(StoryArgs story)
    {
        MessageBus.AddListener<UserGenderChangedMessage>(OnUserGenderChanged);
        while (story.StoryConfigs.TryDequeue(out StoryConfig? config))
            _storyConfigs.Enqueue(config);
        (_targetUI, _currentReplayGroupId) = (story.TargetUI, story.ReplayGroupId);
        Log.Info($"Received StoryConfigs Count: {_storyConfigs.Count}");
        View.SetButtonListener(OnClickNext, OnClickSkip);
        if (!_storyConfigs.TryDequeue(out StoryConfig? first))
        {
            Log.Error("StoryConfig not found.");
            CloseWindow();
            return;
        }

        PlayStory(first).Forget();
        MessageBus.Fire(new StoryStartedEvent { StoryId = first.StoryId });
    }

    protected override void OnDestroyWindow()
    {
        MessageBus.RemoveListener<UserGenderChangedMessage>(OnUserGenderChanged);
        View.RemoveButtonListener(OnClickNext, OnClickSkip);
        _lastTrigger?.Remove();
        _ahead.Forget();
    }

    /// <summary>Whether a line points at something instead of saying anything.</summary>
    private static bool ExistHighlight(StoryDialogueEntry entry) => StoryHighlightStruct.StringToEnumId.GetValueOrDefault(entry.HighlightId) != default;

    private StoryDialogueEntry? GetAvailableEntry() => Model.StoryConfig?.Entries.ElementAtOrDefault(_currentIndex);

    private async Task PlayStory(StoryConfig story)
    {
        Analytics.LogEvent("show_story_" + story.StoryId.Replace('-', '_'));
        Model.StoryConfig = story;
        Model.IsReplay = ShouldSkipOnboardingInteractions;
        _currentIndex = 0;
        View.ForceClearCharImages();
        await Wait.Frame();
        await ShowEntry();
        LoadNextStory(story).Forget();
    }

    /// <summary>Shows the present line, or ends the scene when there is none.</summary>
    private async Task ShowEntry()
    {
        // Whoever is in a hurry taps on while the scene that has ended is being saved.
        if (Model.StoryConfig == null)
            return;
        if (GetAvailableEntry() is not { } entry)
        {
            await OnStoryEnd();
            return;
        }

        if (ExistHighlight(entry))
        {
            View.HideTransition();
            ShowHighlight(entry.HighlightId);
            return;
        }

        await LoadStoryDialogueContent(entry);
        // Whoever skips does not wait for the line that was on its way.
        if (!IsValid || GetAvailableEntry() != entry)
            return;
        View.HideTransition();
        View.ShowDialogue(Model.DialogueModel);
        View.HideHighlight();
    }

    private async Task LoadStoryDialogueContent(StoryDialogueEntry entry)
    {
        LineAssets assets = await _ahead.Load(Model.StoryConfig!.Entries, _currentIndex);
        StoryDialogueModel model = Model.DialogueModel;
        model.StoryId = entry.StoryId;
        model.Dialogue = StoryTexts.Dialogue(entry);
        model.SpeakingAudio = assets.Voice;
        model.MainCharacterImage = assets.Speaker;
        model.BackgroundImage = assets.Background;
        model.MainCharacterId = entry.MainCharacterId;
        model.MainCharacterName = entry.MainCharacterId == "" ? "" : LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.CharacterName, entry.MainCharacterId);
        model.SpeakingPosition = entry.SpeakingPosition;
        model.SystemEventId = entry.SystemEventId;
        model.EffectId = entry.EffectId;
        model.SfxId = entry.SfxId;
        model.PopupImageId = entry.PopupImageId;
        model.PrayerId = entry.PrayerId;
        model.ClearOtherCharacters = entry.ClearOtherCharacters;
        model.ClearSpecificCharacters = entry.ClearSpecificCharacters ?? [];
        model.FontStyle = entry.FontStyle;
        model.BackgroundBlackOut = entry.BackgroundBlackOut;
        model.HideCharacterName = entry.HideCharacterName;
        model.CharacterSilhouette = entry.CharacterSilhouette;
    }

    private void ShowHighlight(string highlightId)
    {
        if (!ShouldSkipOnboardingInteractions && !_targetUI.ContainsKey(highlightId))
            MessageBus.Fire(new StoryHighlightRegisterMessage { HighlightId = highlightId });
        // Nobody could touch what is not on the screen.
        if (ShouldSkipOnboardingInteractions || !_targetUI.TryGetValue(highlightId, out Node? target) || !target.ActiveInTree)
        {
            OnClickNext();
            return;
        }

        StoryHighlightStruct.ItemStruct row = StoryHighlightStruct.Map[highlightId];
        string description = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.SystemMessage, SystemMessageKeys.GamePlayButton);
        Model.HighlightModel = new(target, (float)row.RadiusMultiplier, description, Enum.Parse<ArrowPosition>(row.ArrowPosition));
        _lastTrigger = target.With(new TargetClick(OnClickNext));
        View.ShowHighlight(Model.HighlightModel);
        View.HideDialogue();
    }

    private void OnClickNext()
    {
        Leave();
        _currentIndex++;
        ShowEntry().Forget();
    }

    /// <summary>Goes on with the next question to the player, or ends the scene.</summary>
    private void OnClickSkip()
    {
        if (Model.StoryConfig is not { } story)
            return;
        Leave();
        _currentIndex = Model.IsReplay ? -1 : story.Entries.ToList().FindIndex(_currentIndex + 1, static entry => StoryDialogueSystemEventHelper.Read(entry.SystemEventId).Length > 0);
        if (_currentIndex < 0)
            _currentIndex = story.Entries.Count;
        ShowEntry().Forget();
    }

    private void Leave()
    {
        _lastTrigger?.Remove();
        _lastTrigger = null;
        View.StopAllEvents();
    }

    private async void OnUserGenderChanged(UserGenderChangedMessage message)
    {
        _ahead.Forget();
        await Stories.PreloadStoryAssets(Model.StoryConfig == null ? _storyConfigs : _storyConfigs.Prepend(Model.StoryConfig));
        if (IsValid)
            View.ExchangeUserImages(message.ChangedAsFemale);
    }

    /// <summary>Hears a tap on what the scene points at, beside whatever the tap does there.</summary>
    private sealed class TargetClick(Action clicked) : Component, IPointerClick
    {
        public void PointerClick(Pointer pointer) => clicked();
    }
}

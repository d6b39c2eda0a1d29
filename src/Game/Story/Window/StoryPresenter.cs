using Solvira.Core.Story;

namespace Solvira.Home.Story;

/// <summary>Plays scenes line by line, one after the other in the same window.</summary>
public sealed class StoryPresenter : WindowPresenter<StoryWindow, StoryModel>
{
    private readonly Queue<StoryConfig> _storyConfigs = [];
    private readonly LinesAhead _ahead = new();
    private int _currentIndex;
    private bool _isReplay;
    private string _currentReplayGroupId = "";

    protected override void OnInitialize(IWindowArgs? args)
    {
        base.OnInitialize(args);
        if (args is StoryArgs story)
        {
            while (story.StoryConfigs.TryDequeue(out StoryConfig? config))
                _storyConfigs.Enqueue(config);
            _currentReplayGroupId = story.ReplayGroupId;
            _isReplay = _currentReplayGroupId != "";
        }

        Log.Info($"Received StoryConfigs Count: {_storyConfigs.Count}");
        View.SetButtonListener(OnClickNext, OnClickSkip);
        if (!_storyConfigs.TryDequeue(out StoryConfig? first))
        {
            Log.Error("StoryConfig not found.");
            CloseWindow();
            return;
        }

        Model.StoryConfig = first;
        PlayStory().Forget();
        MessageBus.Fire(new StoryStartedEvent { StoryId = first.StoryId });
    }

    protected override void OnDestroyWindow() => View.RemoveButtonListener(OnClickNext, OnClickSkip);

    private StoryDialogueEntry? GetAvailableEntry() => Model.StoryConfig?.Entries.ElementAtOrDefault(_currentIndex);

    private async Task PlayStory()
    {
        Analytics.LogEvent("show_story_" + Model.StoryConfig!.StoryId.Replace('-', '_'));
        _currentIndex = 0;
        Model.IsReplay = _isReplay;
        View.ForceClearCharImages();
        await Wait.Frame();
        if (GetAvailableEntry() is { } entry)
            await ShowEntry(entry);
        else
            OnStoryEnd();
    }

    private async Task ShowEntry(StoryDialogueEntry entry)
    {
        await LoadStoryDialogueContent(entry);
        View.ShowDialogue(Model.DialogueModel);
    }

    private async Task LoadStoryDialogueContent(StoryDialogueEntry entry)
    {
        StoryDialogueModel model = Model.DialogueModel;
        model.StoryId = entry.StoryId;
        model.Dialogue = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.StoryDialogue, entry.EntryId);
        LineAssets assets = await _ahead.Load(Model.StoryConfig!.Entries, _currentIndex);
        model.SpeakingAudio = assets.Voice;
        model.MainCharacterImage = assets.Speaker;
        model.BackgroundImage = assets.Background;
        model.MainCharacterId = entry.MainCharacterId;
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

    private void OnClickNext()
    {
        View.StopAllEvents();
        _currentIndex++;
        if (GetAvailableEntry() is { } entry)
            ShowEntry(entry).Forget();
        else
            OnStoryEnd();
    }

    private void OnClickSkip()
    {
        View.StopAllEvents();
        OnStoryEnd();
    }

    private void OnStoryEnd()
    {
        Model.StoryConfig = _storyConfigs.TryDequeue(out StoryConfig? next) ? next : null;
        if (next != null)
            PlayStory().Forget();
        else
            CloseWindow();
    }

    private void CloseWindow()
    {
        WindowSystem.CloseWindow(this);
        MessageBus.Fire(new CloseWindowMessage { Presenter = this });
    }
}

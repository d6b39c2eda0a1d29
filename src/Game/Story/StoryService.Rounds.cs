/*
 * Manages replays of the main story in numbered rounds, and the epilogue mode that pauses a round
 * while new chapters are played. Starting a round or switching the mode first saves the new state,
 * then changes the fields, and last calls ApplyMode, which hands the progress to UserStoryModel
 * and announces it. A failed save therefore leaves the fields as they were. SetRounds and
 * ForgetRounds change the fields alone, without telling the model.
 */
using Solvira.ApiTypes.Story;
using Solvira.Core.Story.StoryStructs;

namespace Solvira.Core.Story;

public sealed partial class StoryService
{
    private const string RerunDataKey = "story-rerun";
    private const int MaxRound = 999;

    private readonly HashSet<string> _roundStories = [];
    private readonly HashSet<string> _roundQuests = [];
    /// <summary>
    /// Zero means that no rerun was ever begun.
    /// </summary>
    private int _latestRound;
    private bool _epilogueMode;

    public bool HasRerunSession => _latestRound > 0;

    public bool IsRoundLimitReached => _latestRound >= MaxRound;

    public bool CanStartRerun() => !HasIncompleteMainStory();

    public StoryModeState GetStoryModeState()
    {
        if (HasIncompleteMainStory())
        {
            if (!HasRerunSession)
                return StoryModeState.Hidden;
            // Reached with a rerun begun and new main story content open: the content is in
            // progress if the round is paused or inactive, otherwise it is merely available.
            return _epilogueMode || !UserStoryModel.IsRerunActive ? StoryModeState.EpilogueInProgress : StoryModeState.EpilogueAvailable;
        }

        if (HasRerunSession && _epilogueMode && !IsRoundFinished())
            return StoryModeState.ReturnToRerun;
        return UserStoryModel.IsRerunActive && !IsRoundFinished() ? StoryModeState.ContinueRerun : StoryModeState.StartRerun;
    }

    public async Task<bool> StartNewRerun()
    {
        if (HasIncompleteMainStory())
        {
            Log.Warning("Rerun is locked. The main story must be completed first.");
            return false;
        }

        if (IsRoundLimitReached)
        {
            Log.Warning($"Rerun round limit reached ({MaxRound}).");
            return false;
        }

        if (!await SaveRerunData(false, _latestRound + 1))
            return false;
        (_epilogueMode, _latestRound) = (false, _latestRound + 1);
        // The sets have to be emptied before ApplyMode passes them on, or the new round would
        // begin with the old one's progress.
        _roundStories.Clear();
        _roundQuests.Clear();
        ApplyMode();
        Analytics.LogEvent("story_rerun_started");
        return true;
    }

    public async Task<bool> SetEpilogueMode(bool enabled)
    {
        if (_epilogueMode == enabled)
            return true;
        if (!await SaveRerunData(enabled, _latestRound))
            return false;
        _epilogueMode = enabled;
        Analytics.LogEvent(enabled ? "story_rerun_pause" : "story_rerun_resume");
        ApplyMode();
        return true;
    }

    /// <summary>
    /// The round given out is one above the stored number: 0 gives 1, and 1 gives 2. It is set even
    /// when the result is false, with chapter and scene at 0.
    /// </summary>
    public bool TryGetRerunSavePoint(out int round, out int chapter, out int scene)
    {
        (round, chapter, scene) = (_latestRound + 1, 0, 0);
        if (!HasRerunSession)
            return false;
        StoryStruct.ItemStruct? next = StoryStruct.Map.Values.FirstOrDefault(story => UserStoryModel.IsRerunStory(story.StoryId) && !IsStoryDoneInRound(story.StoryId));
        // The scenes are all done but quests remain, so the latest completed scene serves as the
        // place to return to.
        if (next == null && !IsRoundFinished())
            next = StoryStruct.Map.GetValueOrDefault(UserStoryModel.GetLatestCompleteStoryId());
        if (next == null)
            return false;
        (chapter, scene) = (next.ChapterNum, next.SceneNum);
        return true;
    }

    /// <summary>Whoever began a round on this device may not have completed anything in it: then the server doesn't know it yet.</summary>
    private void SetRounds(StoryRerunData rerun, UserStoryProgressResponse progress)
    {
        ForgetRounds();
        _epilogueMode = rerun.epilogue;
        _latestRound = Math.Max(rerun.round, progress.latest_round);
        // With round 3 saved on the device and 2 on the server, _latestRound becomes 3 and the
        // sets stay empty, because the server's lists belong to round 2. With 3 and 3 the lists
        // are taken over.
        if (_latestRound != progress.latest_round)
            return;
        _roundStories.UnionWith(progress.round_stories ?? []);
        _roundQuests.UnionWith(progress.round_quests ?? []);
    }

    private void ForgetRounds()
    {
        (_latestRound, _epilogueMode) = (0, false);
        _roundStories.Clear();
        _roundQuests.Clear();
    }

    /// <summary>While new chapters are played, the first time through counts.</summary>
    private void ApplyMode()
    {
        if (_epilogueMode)
            UserStoryModel.SetRoundProgress(0, null, null);
        else
            UserStoryModel.SetRoundProgress(_latestRound, _roundStories, _roundQuests);
        // Has to follow SetRoundProgress: StoryQuestManager reacts by asking the model for the
        // latest completed group.
        MessageBus.Fire<UserStoryProgressLoadedMessage>();
    }

    private async Task<bool> SaveRerunData(bool epilogue, int round)
    {
        try
        {
            await ApiRepository.SaveGameData(RerunDataKey, new StoryRerunData { epilogue = epilogue, round = round });
            return true;
        }
        catch (HttpRequestException error)
        {
            Log.Error("Failed to save rerun data. " + error.Message);
            return false;
        }
    }

    private bool HasIncompleteMainStory() => StoryManager.GetIncompleteMainStory() != null || StoryQuestManager.GetIncompleteMainQuestMainGroup() != null;

    /// <summary>
    /// In epilogue mode the model has been set to round 0 and can't answer for the paused round, so
    /// the sets kept here are asked instead.
    /// </summary>
    private bool IsStoryDoneInRound(string id) => _epilogueMode ? _roundStories.Contains(id) : UserStoryModel.IsStoryCompletedInRun(id);

    private bool IsQuestDoneInRound(string id) => _epilogueMode ? _roundQuests.Contains(id) : UserStoryModel.IsQuestCompletedInRun(id);

    /// <summary>The round is over when the furthest scene and the furthest quests were done again.</summary>
    private bool IsRoundFinished() =>
        IsStoryDoneInRound(UserStoryModel.GetLatestCompleteStoryId()) && IsQuestDoneInRound(UserStoryModel.GetLatestCompleteQuestMainGroupId());
}

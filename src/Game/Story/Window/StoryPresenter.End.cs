/*
 * Carries a scene from its last line to whatever follows. OnStoryEnd saves it unless it is a
 * replay, then either OnStoryProgressSaved plays the next scene in the same window or closes it,
 * or OnStoryProgressSaveFailed closes it with a message. LoadNextStory runs earlier, while the
 * scene still plays.
 */
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;

namespace Solvira.Home.Story;

public sealed partial class StoryPresenter
{
    private const float FarewellTime = 1;

    private async Task OnStoryEnd()
    {
        // Read first, because the next line clears the scene it comes from.
        string storyId = Model.StoryConfig?.StoryId ?? "";
        // From here on ShowEntry and OnClickSkip return at once, so taps during the save can't end
        // the scene a second time.
        Model.StoryConfig = null;
        View.ShowTransition(Model.TransitionModel);
        if (IsReplay || await Save(storyId))
            await OnStoryProgressSaved(storyId);
        else
            await OnStoryProgressSaveFailed(storyId);
    }

    /// <summary>Records the scene where its story belongs.</summary>
    private static async Task<bool> Save(string storyId)
    {
        // Stays false when the id belongs to no kind of story, which leads to the failure path.
        bool isSaved = false;
        if (KindOf(storyId) is { } story)
            await story.Save(storyId, saved => isSaved = saved);
        return isSaved;
    }

    private static StoryKind? KindOf(string storyId)
    {
        StoryKind? kind = StoryKind.Of(storyId);
        if (kind == null)
            Log.Error("StoryId not found in StoryStruct, SideStoryStruct, or EventStoryStruct. storyId: " + storyId);
        return kind;
    }

    private async Task OnStoryProgressSaved(string storyId)
    {
        // Scenes handed over in the queue go first. Only with an empty queue, outside a replay and
        // for an id in StoryStruct, is the story service asked for another.
        if (!_storyConfigs.TryDequeue(out StoryConfig? next) && !IsReplay && StoryStruct.Map.ContainsKey(storyId))
            next = await Stories.GetAvailableStoryConfig();
        if (next != null)
        {
            await PlayStory(next);
            return;
        }

        // Reached only when nothing follows, so in a chain of scenes the end is told once, for the
        // last.
        if (IsReplay)
            KindOf(storyId)?.TellReplayEnd(_currentReplayGroupId);
        else
            KindOf(storyId)?.TellEnd(storyId);
        CloseWindow();
    }

    /// <summary>Says what happened. A scene that the server could not be told of is kept, and counts as seen.</summary>
    private async Task OnStoryProgressSaveFailed(string storyId)
    {
        await Wait.Seconds(FarewellTime);
        CloseWindow();
        string message = UserStoryModel.IsStoryCompletedInRun(storyId) ? SystemMessageKeys.StoryKept : SystemMessageKeys.StoryNotSaved;
        await DiContainer.Get<IWindowUtils>()!.OpenMessagePopupWindowWithKey(message, LOCALIZATION_DATA_TABLE.SystemMessage);
    }

    private void CloseWindow()
    {
        WindowSystem.CloseWindow(this);
        MessageBus.Fire(new CloseWindowMessage { Presenter = this });
    }

    /// <summary>Brings what the next scene shows to the device while this one plays.</summary>
    private async Task LoadNextStory(StoryConfig story)
    {
        // Peeks, because OnStoryProgressSaved has to find the same scene in the queue later.
        if (!_storyConfigs.TryPeek(out StoryConfig? next) && !IsReplay && StoryManager.FindFollowing(story.StoryId) is { } following)
            next = await Stories.GetStoryConfig(following);
        if (next != null)
            await StoryManager.DownloadPictures([next]);
    }
}

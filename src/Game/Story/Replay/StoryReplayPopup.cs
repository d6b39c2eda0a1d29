/*
 * Starts the replay of a group picked in the window: it loads the scenes' configs, queues those it
 * finds and hands the queue to the story manager. The window closes after loading, once there is
 * something to play.
 */
using Solvira.Core.Story;

namespace Solvira.Home.Windows.StoryReplayPopup;

public sealed record StoryReplayPopupArgs : IWindowArgs<StoryReplayPopupPresenter>;

/// <summary>Lets the player see again what they have seen.</summary>
public sealed class StoryReplayPopupPresenter : WindowPresenter<StoryReplayPopupWindow, WindowModel, StoryReplayPopupArgs>
{
    protected override void OnInitialize(StoryReplayPopupArgs args) => View.OnClickReplay += (stories, group) => Replay(stories, group).Forget();

    /// <summary>Plays those of the scenes that can be had. Without any, the list stays open.</summary>
    private async Task Replay(IReadOnlyList<string> storyIds, string replayGroupId)
    {
        IStoryManager stories = DiContainer.Get<IStoryManager>()!;
        Queue<StoryConfig> scenes = [];
        // Loads one scene after the other, so the queue keeps the order of the ids: if the second
        // of three is missing, the first and third play in turn.
        foreach (string id in storyIds)
        {
            // Fresh for each id, so a scene that is not found cannot be mistaken for the one
            // before it.
            StoryConfig? scene = null;
            await LoadingManager.ShowSubLoading(async () => scene = await stories.GetStoryConfig(id));
            if (scene != null)
                scenes.Enqueue(scene);
            else
                Log.Warning("Story config not found. storyId: " + id);
        }

        if (scenes.Count == 0)
        {
            await StoryManager.TellMissing(replayGroupId);
            return;
        }

        WindowSystem.CloseWindowOnly(this);
        await stories.StartStory(scenes, replayGroupId);
    }
}

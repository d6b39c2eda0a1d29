using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;

namespace Solvira.Home.Story;

public sealed partial class StoryPresenter
{
    private const float FarewellTime = 1;

    private static ISideStoryManager SideStoryManager => DiContainer.Get<ISideStoryManager>()!;

    private static IEventStoryManager EventStoryManager => DiContainer.Get<IEventStoryManager>()!;

    private async Task OnStoryEnd()
    {
        string storyId = Model.StoryConfig?.StoryId ?? "";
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
        bool isSaved = false;
        void Answer(bool saved) => isSaved = saved;
        if (StoryStruct.Map.TryGetValue(storyId, out StoryStruct.ItemStruct? story))
            await Stories.RequestCompleteStory(story, Answer);
        else if (SideStoryManager.GetSideStoryType(storyId) != SideStoryType.None)
            await DiContainer.Get<ISideStoryService>()!.SaveStoryProgress(storyId, Answer);
        else if (EventStoryManager.GetEventStoryType(storyId) != EventStoryType.None)
            await DiContainer.Get<IEventStoryService>()!.SaveStoryProgress(storyId, Answer);
        else
            ReportUnknown(storyId);
        return isSaved;
    }

    private static void ReportUnknown(string storyId) =>
        Log.Error("StoryId not found in StoryStruct, SideStoryStruct, or EventStoryStruct. storyId: " + storyId);

    private async Task OnStoryProgressSaved(string storyId)
    {
        if (!_storyConfigs.TryDequeue(out StoryConfig? next) && !IsReplay && StoryStruct.Map.ContainsKey(storyId))
            next = await Stories.GetAvailableStoryConfig();
        if (next != null)
        {
            await PlayStory(next);
            return;
        }

        TellEnd(storyId);
        CloseWindow();
    }

    private void TellEnd(string storyId)
    {
        if (StoryStruct.Map.ContainsKey(storyId))
            Fire(new StoryEndedEvent { StoryId = storyId }, new StoryReplayEndMessage { ReplayGroupId = _currentReplayGroupId });
        else if (SideStoryManager.GetSideStoryType(storyId) != SideStoryType.None)
            Fire(new SideStoryEndedEvent { StoryId = storyId }, new SideStoryReplayEndMessage { ReplayGroupId = _currentReplayGroupId });
        else if (EventStoryManager.GetEventStoryType(storyId) != EventStoryType.None)
            Fire(new EventStoryEndedEvent { StoryId = storyId }, new EventStoryReplayEndMessage { ReplayGroupId = _currentReplayGroupId });
        else
            ReportUnknown(storyId);
    }

    private void Fire<TEnd, TReplayEnd>(TEnd end, TReplayEnd replayEnd) where TEnd : IMessage where TReplayEnd : IMessage
    {
        if (IsReplay)
            MessageBus.Fire(replayEnd);
        else
            MessageBus.Fire(end);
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
        if (!_storyConfigs.TryPeek(out StoryConfig? next) && !IsReplay && StoryManager.FindFollowing(story.StoryId) is { } following)
            next = await Stories.GetStoryConfig(following);
        if (next != null)
            await StoryManager.DownloadPictures([next]);
    }
}

/*
 * Turns two story messages into analytics events. A started scene may report the start of the
 * tutorial, and a completed main group reports the end of the tutorial or of a chapter, but only
 * if it is the last group there. Initialize and Dispose must name the same handlers, or listeners
 * stay behind on the bus.
 */
using Solvira.Core.Story.StoryStructs;

namespace Solvira.Core.Story;

public interface IStoryLogManager;

/// <summary>Reports how far players come: the first scene, the end of the tutorial, the end of each chapter.</summary>
public sealed class StoryLogManager : IStoryLogManager, IInitializable, IDisposable
{
    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private UserStoryModel UserStoryModel { get; set; } = null!;

    [Introduce]
    private IStoryQuestManager StoryQuestManager { get; set; } = null!;

    public void Initialize()
    {
        MessageBus.AddListener<StoryStartedEvent>(OnStoryStarted);
        MessageBus.AddListener<StoryQuestMainGroupCompleteMessage>(OnMainGroupCompleted);
    }

    public void Dispose()
    {
        MessageBus.RemoveListener<StoryStartedEvent>(OnStoryStarted);
        MessageBus.RemoveListener<StoryQuestMainGroupCompleteMessage>(OnMainGroupCompleted);
    }

    /// <summary>
    /// Relies on the order of the story table. A first scene that is already completed is being
    /// seen again and is not counted.
    /// </summary>
    private void OnStoryStarted(StoryStartedEvent message)
    {
        // The first row is "none".
        if (message.StoryId == StoryStruct.Map.Keys.ElementAt(1) && UserStoryModel.GetUserStoryState(message.StoryId) != StoryState.Completed)
            Analytics.LogEvent("tutorial_start");
    }

    private void OnMainGroupCompleted(StoryQuestMainGroupCompleteMessage message)
    {
        if (!StoryQuestManager.IsLastQuestMainGroupInCurrentChapter(message.MainGroup))
            return;
        // Chapter 3 of "main" is logged as "story_chapter_03"; groups with any other initial, the
        // tutorial aside, log nothing.
        StoryQuestManager.SplitQuestMainGroupId(message.MainGroup, out string initial, out int chapter, out _);
        if (initial == "tutorial")
            Analytics.LogEvent("tutorial_complete");
        else if (initial == "main")
            Analytics.LogEvent($"story_chapter_{chapter:D2}");
    }
}

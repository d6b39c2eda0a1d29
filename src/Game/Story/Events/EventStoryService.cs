/*
 * Fits ShortStoryService to dated events by supplying the analytics name for a quest and the bus
 * messages that announce a completed quest or main group.
 */
namespace Solvira.Core.Story;

/// <summary>Saves what the player has done in the stories of dated events.</summary>
public interface IEventStoryService
{
    Task SaveStoryProgress(string storyId, Action<bool>? callback);

    Task SaveQuestMainGroupProgress(string questMainGroupId, Action<bool>? callback);

    Task SaveQuestProgress(string questId, Action<bool>? callback);
}

/// <inheritdoc cref="IEventStoryService"/>
public sealed class EventStoryService : ShortStoryService, IEventStoryService
{
    /// <summary>
    /// The id is appended unchanged, so a quest "q1" is logged as "complete_q1".
    /// </summary>
    private protected override void ReportQuest(string id) => Analytics.LogEvent("complete_" + id);

    private protected override void TellQuestCompleted(string questId) => MessageBus.Fire(new EventStoryQuestCompleteMessage { QuestId = questId });

    private protected override void TellMainGroupCompleted(string questMainGroupId) =>
        MessageBus.Fire(new EventStoryQuestMainGroupCompleteMessage { QuestMainGroupId = questMainGroupId });
}

/*
 * Saves scenes, quests and main groups through ShortStoryService and adds only what is particular
 * to side stories: the two overrides put the completed id into a side story message and fire it on
 * MessageBus, where listeners can pick it by type.
 */
namespace Solvira.Core.Story;

/// <summary>Saves what the player has done in the stories of single characters.</summary>
public interface ISideStoryService
{
    Task SaveStoryProgress(string storyId, Action<bool>? callback);

    Task SaveQuestMainGroupProgress(string questMainGroupId, Action<bool>? callback);

    Task SaveQuestProgress(string questId, Action<bool>? callback);
}

/// <inheritdoc cref="ISideStoryService"/>
public sealed class SideStoryService : ShortStoryService, ISideStoryService
{
    private protected override void TellQuestCompleted(string questId) => MessageBus.Fire(new SideStoryQuestCompleteMessage { QuestId = questId });

    private protected override void TellMainGroupCompleted(string questMainGroupId) =>
        MessageBus.Fire(new SideStoryQuestMainGroupCompleteMessage { QuestMainGroupId = questMainGroupId });
}

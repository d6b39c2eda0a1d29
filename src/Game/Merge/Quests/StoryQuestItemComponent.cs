/*
 * Adapts a story quest to the common quest item by handing its three item ids to the base class
 * and its completion to the story service.
 */
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;

namespace Tavrel.Game.UI.Quests;

/// <summary>A quest of the main story.</summary>
public sealed class StoryQuestItemComponent(StoryQuestStruct.ItemStruct quest, int turn, Action onChangedStateToCanComplete)
    : QuestItemComponent([quest.Item01Id, quest.Item02Id, quest.Item03Id], turn, onChangedStateToCanComplete)
{
    public StoryQuestStruct.ItemStruct Quest => quest;

    public override string QuestId => quest.QuestId;

    /// <summary>
    /// The service takes the callback before the give action, the reverse of the order here.
    /// </summary>
    protected override Task RequestComplete(Action give, Action<bool> callback) =>
        DiContainer.Get<IStoryQuestService>()!.RequestCompleteQuest(quest, callback, give);
}

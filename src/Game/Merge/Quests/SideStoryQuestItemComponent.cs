/*
 * Ties a side story's quest to the shared quest card: its four item ids go to the base, which
 * drops those that name nothing, and completing it goes through ISideStoryQuestService.
 */
using Solvira.Core.Story;
using Solvira.SideStoryStructs;

namespace Tavrel.Game.UI.Quests;

/// <summary>A quest of a side story. It takes its things from the board only when it has paid for them.</summary>
public abstract class SideStoryQuestItemComponent(StoryQuestItemStruct quest, int turn, Action onChangedStateToCanComplete)
    : QuestItemComponent([quest.Item01Id, quest.Item02Id, quest.Item03Id, quest.Item04Id], turn, onChangedStateToCanComplete)
{
    public StoryQuestItemStruct Quest => quest;

    public override string QuestId => quest.QuestId;

    public abstract SideStoryType SideStoryType { get; }

    protected override Task RequestComplete(Action give, Action<bool> callback) =>
        DiContainer.Get<ISideStoryQuestService>()!.RequestCompleteSideStoryQuest(quest, success =>
        {
            // The things go before the callback hears of the success. After a failure nothing is
            // taken, and the callback lets the base card set its button again.
            if (success)
                give();
            callback(success);
        });
}

/// <inheritdoc/>
public sealed class SideStoryQuestItemComponent_Vive8zo(StoryQuestItemStruct quest, int turn, Action onChangedStateToCanComplete)
    : SideStoryQuestItemComponent(quest, turn, onChangedStateToCanComplete)
{
    public override SideStoryType SideStoryType => SideStoryType.Vive8zo;
}

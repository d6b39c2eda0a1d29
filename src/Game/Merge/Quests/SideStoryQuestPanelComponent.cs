/*
 * Fills the panel with a side story's unfinished quests of one type whenever a game is loaded, and
 * removes a card when its quest's completion is announced. Once the main group itself can be
 * completed, it leads home. Deriving classes only name the story and the quest type, and build the
 * card.
 */
using Solvira.Core.Story;
using Solvira.SideStoryStructs;
using Solvira.UI;

namespace Tavrel.Game.UI.Quests;

/// <summary>The open quests of a side story above the board, the last one first.</summary>
public abstract class SideStoryQuestPanelComponent : QuestPanelComponent
{
    protected abstract SideStoryType SideStoryType { get; }

    /// <summary>The type of those quests that are done on the board.</summary>
    protected abstract string QuestTypeId { get; }

    private static ISideStoryQuestManager Quests => DiContainer.Get<ISideStoryQuestManager>()!;

    private static ISideStoryQuestService QuestService => DiContainer.Get<ISideStoryQuestService>()!;

    protected override void Started()
    {
        base.Started();
        Heard.Add<SideStoryQuestCompleteMessage>(message =>
        {
            RemoveQuestItem(message.QuestId);
            // Asked after each completion, about the whole main group and not the single quest.
            QuestService.GetQuestState(QuestService.GetCurrentQuestMainGroupId(SideStoryType), out _, out bool canComplete);
            if (canComplete)
                DelayLoadHome().Forget();
        });
    }

    protected override void OnLoadedGame()
    {
        base.OnLoadedGame();
        string mainGroup = QuestService.GetCurrentQuestMainGroupId(SideStoryType);
        // Reverse turns the flattened list around, not each group: groups [a, b] and [c] give c,
        // b, a. Missing groups or quests count as none.
        foreach (StoryQuestItemStruct quest in (Quests.GetQuestSubGroups(mainGroup) ?? []).SelectMany(static group => Quests.GetQuests(group.QuestSubGroupId) ?? []).Reverse())
        {
            // OpenQuests is read before the card is added, so the turns run 0, 1, 2 over the cards
            // shown. If b of c, b, a is done, c gets 0 and a gets 1.
            if (quest.QuestTypeId == QuestTypeId && !Quests.IsQuestCompleted(quest.QuestId))
                AddQuestItem(BuildItem(quest, OpenQuests), Sign.Heart);
        }
    }

    protected abstract SideStoryQuestItemComponent BuildItem(StoryQuestItemStruct quest, int turn);
}

/// <inheritdoc/>
public sealed class SideStoryQuestPanelComponent_Vive8zo : SideStoryQuestPanelComponent
{
    protected override SideStoryType SideStoryType => SideStoryType.Vive8zo;

    protected override string QuestTypeId => "vive8zo-order";

    protected override SideStoryQuestItemComponent BuildItem(StoryQuestItemStruct quest, int turn) =>
        new SideStoryQuestItemComponent_Vive8zo(quest, turn, OnChangedQuestStateToCanComplete);
}

using Solvira.Core.Story.StoryStructs;
using Solvira.Story.Tables;

namespace Solvira.Core.Story;

/// <summary>
/// The quests between the scenes of the main story: groups that the player claims, in them sub groups that are done
/// together, in them the quests. Answers what is done and what comes next; those that end in "InRun" count only the present
/// round.
/// </summary>
public interface IStoryQuestManager
{
    StoryQuestMainGroupStruct.ItemStruct? GetQuestMainGroup(StoryQuestStruct.ItemStruct quest);

    StoryQuestMainGroupStruct.ItemStruct? GetQuestMainGroup(StoryQuestSubGroupStruct.ItemStruct subGroup);

    /// <summary>The open quests of a sub group. Those that are completed on the way are left out.</summary>
    IEnumerable<StoryQuestStruct.ItemStruct> GetQuestsExceptCompleted(StoryQuestSubGroupStruct.ItemStruct subGroup);

    IReadOnlyList<StoryQuestStruct.ItemStruct>? GetQuests(StoryQuestSubGroupStruct.ItemStruct subGroup);

    IReadOnlyList<StoryQuestSubGroupStruct.ItemStruct>? GetQuestSubGroups(StoryQuestMainGroupStruct.ItemStruct mainGroup);

    /// <summary>The group that the player works on, also when all of it is done and waits to be claimed.</summary>
    StoryQuestMainGroupStruct.ItemStruct? GetAvailableQuestMainGroup();

    /// <summary>The first group that the story has reached and the player never claimed.</summary>
    StoryQuestMainGroupStruct.ItemStruct? GetIncompleteMainQuestMainGroup();

    StoryQuestStruct.ItemStruct? GetAvailableQuest(StoryQuestTypeStruct.ItemKey questType);

    /// <summary>The first open quest of a type, or of any with <see cref="StoryQuestTypeStruct.ItemKey.None"/>.</summary>
    StoryQuestStruct.ItemStruct? GetAvailableQuestInMainGroup(StoryQuestMainGroupStruct.ItemStruct? mainGroup, StoryQuestTypeStruct.ItemKey questType);

    bool IsQuestMainGroupCompletedAllSubGroupQuests(StoryQuestMainGroupStruct.ItemStruct? mainGroup);

    bool IsQuestCompleted(StoryQuestStruct.ItemStruct? quest);

    bool IsQuestSubGroupCompleted(StoryQuestSubGroupStruct.ItemStruct? subGroup);

    /// <summary>Whether the group was claimed.</summary>
    bool IsQuestMainGroupCompleted(StoryQuestMainGroupStruct.ItemStruct? mainGroup);

    bool IsQuestCompletedInRun(StoryQuestStruct.ItemStruct? quest);

    bool IsQuestSubGroupCompletedInRun(StoryQuestSubGroupStruct.ItemStruct? subGroup);

    /// <inheritdoc cref="IsQuestMainGroupCompleted"/>
    bool IsQuestMainGroupCompletedInRun(StoryQuestMainGroupStruct.ItemStruct? mainGroup);

    bool IsQuestMainGroupCompletedAllSubGroupQuestsInRun(StoryQuestMainGroupStruct.ItemStruct? mainGroup);

    StoryQuestMainGroupStruct.ItemStruct? GetRequiredQuestMainGroup(StoryStruct.ItemStruct? story);

    StoryQuestMainGroupStruct.ItemStruct? GetRequiredQuestMainGroup(CharacterStructItem? charItem);

    StoryQuestTypeStruct.ItemKey GetQuestType(StoryQuestSubGroupStruct.ItemStruct? subGroup);

    StoryQuestTypeStruct.ItemKey GetQuestType(StoryQuestStruct.ItemStruct? quest);

    StoryQuestItemSet GetQuestItemSet(StoryQuestStruct.ItemStruct? quest);

    StoryQuestMainGroupRewardItemSet GetQuestMainGroupRewardItemSet(StoryQuestMainGroupStruct.ItemStruct? mainGroup);

    bool IsTutorialQuestAllCompleted();

    /// <summary>Whether the chapter's last group was claimed. Chapter 0 is the tutorial.</summary>
    bool IsChapterQuestAllCompleted(int chapterNum);

    bool IsLastQuestMainGroupInCurrentChapter(StoryQuestMainGroupStruct.ItemStruct? mainGroup);

    void SplitQuestMainGroupId(StoryQuestMainGroupStruct.ItemStruct? mainGroup, out string initial, out int chapterNum, out int mainGroupOrder);

    void SplitQuestId(string questId, out string initial, out int chapterNum, out int mainGroupOrder, out int subGroupOrder, out int order);
}

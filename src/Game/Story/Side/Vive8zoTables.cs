/*
 * Supplies the tables of one side story: its scenes, replay groups, quest groups, rewards and
 * quests. The classes pass "vive8zo" to their table bases. Scene rows are added by hand in the
 * constructor, while quest rows get their type and items from Ask, which is handed to the quest
 * table's base.
 */
using Solvira.Story.Tables;

namespace Solvira.SideStoryStructs.Vive8zoStoryStructs;

public sealed partial class Vive8zoStoryStruct : SceneTable<StoryItemStruct>, IStoryStruct
{
    public Vive8zoStoryStruct() : base("vive8zo")
    {
        // Nobody ever completes "block": the second chapter is not ready to be played.
        Add("vive8zo-story_02_001", 2, 1, "block", "none");
        Add("block", 0, 0, "block", "");
    }
}

public sealed partial class Vive8zoStoryReplayGroupStruct() : ReplayGroupTable<StoryReplayGroupItemStruct>("vive8zo"), IStoryReplayGroupStruct;

public sealed partial class Vive8zoStoryQuestMainGroupStruct() : MainGroupTable<StoryQuestMainGroupItemStruct>("vive8zo"), IStoryQuestMainGroupStruct;

public sealed partial class Vive8zoStoryQuestMainGroupRewardStruct() : RewardTable<StoryQuestMainGroupRewardItemStruct>("vive8zo", ""), IStoryQuestMainGroupRewardStruct;

public sealed partial class Vive8zoStoryQuestSubGroupStruct() : SubGroupTable<StoryQuestSubGroupItemStruct>("vive8zo"), IStoryQuestSubGroupStruct;

/// <summary>Errands for vive8zo. Their file says "Soap+Towel" for one of each.</summary>
public sealed partial class Vive8zoStoryQuestStruct() : QuestTable<StoryQuestItemStruct>("vive8zo", Ask), IStoryQuestStruct
{
    /// <summary>
    /// Splits the wanted text at "+" and fills the slots from the left: "Soap+Towel" gives slot 1
    /// "Soap" and slot 2 "Towel", while slots 3 and 4 are looked up with "". For "none" the list is
    /// empty, so all four are.
    /// </summary>
    private static void Ask(StoryQuestItemStruct row, string wanted)
    {
        row.QuestTypeId = wanted == "none" ? wanted : "vive8zo-order";
        string[] items = wanted == "none" ? [] : wanted.Split('+');
        row.Item01Id = TableFile.Item(items.ElementAtOrDefault(0) ?? "", out row.Amount01);
        row.Item02Id = TableFile.Item(items.ElementAtOrDefault(1) ?? "", out row.Amount02);
        row.Item03Id = TableFile.Item(items.ElementAtOrDefault(2) ?? "", out row.Amount03);
        row.Item04Id = TableFile.Item(items.ElementAtOrDefault(3) ?? "", out row.Amount04);
    }
}

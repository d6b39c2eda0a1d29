using Solvira.Story.Tables;

namespace Solvira.SideStoryStructs;

public sealed class StoryItemStruct : SceneRow;

public sealed class StoryReplayGroupItemStruct : ReplayGroupRow;

public sealed class StoryQuestMainGroupItemStruct : MainGroupRow;

public sealed class StoryQuestSubGroupItemStruct : SubGroupRow;

public sealed class StoryQuestMainGroupRewardItemStruct : RewardRow;

/// <summary>A quest of a side story: up to four things from the board, each as often as its amount says. Empty slots hold "none".</summary>
public sealed class StoryQuestItemStruct : QuestRow
{
    public string Item01Id = "";
    public int Amount01;
    public string Item02Id = "";
    public int Amount02;
    public string Item03Id = "";
    public int Amount03;
    public string Item04Id = "";
    public int Amount04;
}

public interface IStoryStruct : IStoryTable<StoryItemStruct>;

public interface IStoryReplayGroupStruct : IStoryTable<StoryReplayGroupItemStruct>;

public interface IStoryQuestMainGroupStruct : IStoryTable<StoryQuestMainGroupItemStruct>;

public interface IStoryQuestSubGroupStruct : IStoryTable<StoryQuestSubGroupItemStruct>;

public interface IStoryQuestStruct : IStoryTable<StoryQuestItemStruct>;

public interface IStoryQuestMainGroupRewardStruct : IStoryTable<StoryQuestMainGroupRewardItemStruct>;

/// <summary>Kinds of quests that no side story has yet.</summary>
public static class StoryQuestTypeStruct
{
    public static readonly IReadOnlyDictionary<string, StoryQuestTypeItemStruct> Map = IdRows.Of(
        static id => new StoryQuestTypeItemStruct { QuestTypeId = id },
        "simple_merge_item", "create_merge_item_lv03", "create_merge_item_lv04", "create_merge_item_lv05", "extra_energy_recharging");
}

public sealed class StoryQuestTypeItemStruct
{
    public string QuestTypeId = "";
}

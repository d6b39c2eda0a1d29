using Solvira.Story.Tables;

namespace Solvira.EventStoryStructs;

public sealed class StoryItemStruct : SceneRow;

public sealed class StoryReplayGroupItemStruct : ReplayGroupRow;

public sealed class StoryQuestMainGroupItemStruct : MainGroupRow;

public sealed class StoryQuestSubGroupItemStruct : SubGroupRow;

public sealed class StoryQuestMainGroupRewardItemStruct : RewardRow;

/// <summary>A quest of an event: something that the player does often enough, wherever they are.</summary>
public sealed class StoryQuestItemStruct : QuestRow
{
    public int Amount;
}

public interface IStoryStruct : IStoryTable<StoryItemStruct>;

public interface IStoryReplayGroupStruct : IStoryTable<StoryReplayGroupItemStruct>;

public interface IStoryQuestMainGroupStruct : IStoryTable<StoryQuestMainGroupItemStruct>;

public interface IStoryQuestSubGroupStruct : IStoryTable<StoryQuestSubGroupItemStruct>;

public interface IStoryQuestStruct : IStoryTable<StoryQuestItemStruct>;

public interface IStoryQuestMainGroupRewardStruct : IStoryTable<StoryQuestMainGroupRewardItemStruct>;

/// <summary>The quests of an event. Their file says "npc-order*2" for two orders.</summary>
public abstract class EventQuestTable(string story)
    : QuestTable<StoryQuestItemStruct>(story, static (row, wanted) => row.QuestTypeId = TableFile.Item(wanted == "none" ? "" : wanted, out row.Amount));

/// <summary>Kinds of quests that no event has yet.</summary>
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

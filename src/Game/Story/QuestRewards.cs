/*
 * Turns the rewards of a quest group into a row of slots, and keeps the same rewards as data for
 * callers. Build has to run before Fill, because Fill shows or hides the section that Build makes.
 * A further Fill replaces the slots, Experience and Configs together, so what is shown and what is
 * handed out belong to the same group.
 */
using Solvira.Core.Rewards.Common;
using Solvira.Core.Story.StoryStructs;
using Solvira.UI;
using Solvira.UI.Widgets;

namespace Solvira.Core.Story;

/// <summary>What a group of quests brings: experience first, then resources, then things for the board.</summary>
internal sealed class QuestRewards
{
    /// <summary>
    /// Item ids that stand for a resource. An id that is missing here and is not a merge item is
    /// logged and brings no slot.
    /// </summary>
    private static readonly Dictionary<string, RewardType> PremiumItems = new()
    {
        ["dialogue_ticket"] = RewardType.DialogueTicketReward,
        ["energy"] = RewardType.EnergyReward,
        ["coin"] = RewardType.CoinReward,
        ["diamond"] = RewardType.DiamondReward,
    };

    private readonly Node _slots = Kit.Row(Gap.S);
    private Node _section = null!;

    /// <summary>All but the experience.</summary>
    public List<RewardItemConfig> Configs { get; private set; } = [];

    public int Experience { get; private set; }

    public Node Build() => _section = Kit.Section((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.QuestRewards), _slots);

    public void Fill(StoryQuestMainGroupStruct.ItemStruct mainGroup)
    {
        _slots.DestroyChildren();
        StoryQuestMainGroupRewardItemSet set = DiContainer.Get<IStoryQuestManager>()!.GetQuestMainGroupRewardItemSet(mainGroup);
        // A group without an entry is logged, and the filling goes on with the set that the
        // manager returned.
        if (!StoryQuestMainGroupRewardStruct.Map.ContainsKey(mainGroup.QuestMainGroupId))
            Log.Error("Quest main group reward not found. mainGroupId: " + mainGroup.QuestMainGroupId);
        Experience = set.Experience;
        // Items without a config come back as null and are dropped by OfType. False sorts before
        // true and OrderBy is stable, so element A, coin, element B, diamond becomes coin,
        // diamond, A, B.
        Configs = [.. set.QuestMainGroupRewardItems.Select(Config).OfType<RewardItemConfig>().OrderBy(config => config.RewardType == RewardType.ElementReward)];
        if (Experience > 0)
            _slots.Add(RewardSlot.Count(Sign.Experience, Experience));
        foreach (RewardItemConfig config in Configs)
            _slots.Add(RewardSlot.Count(config));
        // With no experience and no usable item the heading disappears as well.
        _section.Active = _slots.Children.Count > 0;
    }

    private static RewardItemConfig? Config(StoryQuestMainGroupRewardItemSet.StoryQuestMainGroupRewardItem item)
    {
        if (item.RewardType == StoryQuestRewardTypeStruct.ItemKey.MergeItem)
        {
            if (DiContainer.Get<IConfigsService>()!.GetConfigWithName(item.ItemId) is { } element)
                return new(RewardType.ElementReward, item.Amount, element);
            // Falls through to the null at the end, so one bad item does not cost the others.
            Log.Error("Merge item config not found. itemId: " + item.ItemId);
        }
        else if (PremiumItems.TryGetValue(item.ItemId, out RewardType premium))
        {
            return new(premium, item.Amount);
        }
        else
        {
            Log.Error("Undefined item id. itemId: " + item.ItemId);
        }

        return null;
    }
}

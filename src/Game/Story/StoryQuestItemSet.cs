/*
 * Turns the numbered item columns of a quest row, and of a quest group's reward row, into lists
 * that hold just the filled slots. Both classes do this in their constructors. Property
 * initializers run before the constructor body, so a constructor that returns early leaves the row
 * "none" and an empty list behind. Both tables therefore need a row "none".
 */
using Solvira.Core.Story.StoryStructs;

namespace Solvira.Core.Story;

/// <summary>What a quest asks for.</summary>
public sealed class StoryQuestItemSet
{
    public StoryQuestItemSet(StoryQuestStruct.ItemStruct? quest)
    {
        if (quest == null)
        {
            Log.Error("Quest is NULL.");
            return;
        }

        // A type text that the table doesn't know ends the work without a log entry, before Quest
        // is set, so callers get an empty set and not a half-filled one.
        if (!StoryQuestTypeStruct.StringToEnumId.TryGetValue(quest.QuestTypeId, out StoryQuestTypeStruct.ItemKey type))
            return;
        (Quest, QuestType) = (quest, type);
        (string, int)[] slots = [(quest.Item01Id, quest.Amount01), (quest.Item02Id, quest.Amount02), (quest.Item03Id, quest.Amount03), (quest.Item04Id, quest.Amount04)];
        foreach ((string id, int amount) in slots)
        {
            // Unfilled slots leave no gap: if slots 1 and 3 are filled, their items stand at index
            // 0 and 1, so an index is not a slot number.
            if (id != "" && amount > 0)
                QuestItems.Add(new(id, amount));
        }
    }

    /// <summary>The row "none" when the set could not be made.</summary>
    public StoryQuestStruct.ItemStruct Quest { get; } = StoryQuestStruct.Map["none"];

    public StoryQuestTypeStruct.ItemKey QuestType { get; }

    public List<StoryQuestItem> QuestItems { get; } = [];

    public int ItemCount => QuestItems.Count;

    /// <param name="ItemId">A merge item; "anyone" to talk to; "any" gift.</param>
    /// <param name="Amount">How many are needed.</param>
    public readonly record struct StoryQuestItem(string ItemId, int Amount);
}

/// <summary>What the player gets for a group of quests.</summary>
public sealed class StoryQuestMainGroupRewardItemSet
{
    public StoryQuestMainGroupRewardItemSet(StoryQuestMainGroupStruct.ItemStruct? mainGroup)
    {
        if (mainGroup == null)
        {
            Log.Error("QuestMainGroup is NULL.");
            return;
        }

        if (mainGroup.QuestMainGroupId == "")
            return;
        // A group without a reward row borrows the columns of the row "none", yet QuestMainGroup
        // still becomes the given group.
        StoryQuestMainGroupRewardStruct.ItemStruct row =
            StoryQuestMainGroupRewardStruct.Map.GetValueOrDefault(mainGroup.QuestMainGroupId) ?? StoryQuestMainGroupRewardStruct.Map["none"];
        AddRewardItem(row.Item01Id, row.Amount01, row.Item01TypeId);
        AddRewardItem(row.Item02Id, row.Amount02, row.Item02TypeId);
        AddRewardItem(row.Item03Id, row.Amount03, row.Item03TypeId);
        AddRewardItem(row.Item04Id, row.Amount04, row.Item04TypeId);
        (QuestMainGroup, Experience) = (mainGroup, row.Exp);
    }

    /// <summary>The row "none" when the set could not be made.</summary>
    public StoryQuestMainGroupStruct.ItemStruct QuestMainGroup { get; } = StoryQuestMainGroupStruct.Map["none"];

    public List<StoryQuestMainGroupRewardItem> QuestMainGroupRewardItems { get; } = [];

    public int Experience { get; }

    public int ItemCount => QuestMainGroupRewardItems.Count;

    private void AddRewardItem(string id, int amount, string typeId)
    {
        // An unknown type text gives the default enum value here instead of an exception.
        StoryQuestRewardTypeStruct.ItemKey type = StoryQuestRewardTypeStruct.StringToEnumId.GetValueOrDefault(typeId);
        if (amount >= 1 && id != "" && type != StoryQuestRewardTypeStruct.ItemKey.None)
            QuestMainGroupRewardItems.Add(new(id, amount, type));
    }

    /// <param name="ItemId">A resource such as "energy", or a merge item.</param>
    public readonly record struct StoryQuestMainGroupRewardItem(string ItemId, int Amount, StoryQuestRewardTypeStruct.ItemKey RewardType);
}

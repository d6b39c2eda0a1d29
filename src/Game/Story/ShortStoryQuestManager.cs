using Solvira.Story.Tables;

namespace Solvira.Core.Story;

/// <summary>What the quests of side stories and of events have in common: groups that open one after the other, each behind a scene.</summary>
/// <param name="initials">How the ids of each story's quests begin.</param>
public abstract class ShortStoryQuestManager<TType>(IReadOnlyDictionary<TType, string> initials) where TType : struct, Enum
{
    /// <summary>The board asks for the open group of every thing on it, so these are kept.</summary>
    private readonly Dictionary<TType, RequiredIdSet[]> _groups = [];

    [Introduce]
    private protected UserStoryModel UserStoryModel { get; private set; } = null!;

    /// <summary>Whether the player can work on a group.</summary>
    public bool IsAvailableQuestId(RequiredIdSet requiredIdSet) =>
        StoryRules.IsOpen(requiredIdSet, UserStoryModel.IsQuestCompleted, UserStoryModel.IsStoryCompleted, UserStoryModel.IsQuestCompleted);

    /// <summary>The story's groups with what they wait for, in the order of play.</summary>
    public List<RequiredIdSet> GetQuestMainGroupRequiredIdSets(TType type) => [.. GroupsOf(type)];

    private protected abstract IEnumerable<MainGroupRow>? MainGroupsOf(TType type);

    private protected TType TypeOf(string questId) => initials.FirstOrDefault(pair => pair.Value == questId.Split('_', 2)[0]).Key;

    private protected string? InitialOf(TType type) => initials.GetValueOrDefault(type);

    private protected string LatestCompletedMainGroup(TType type) => InitialOf(type) is { } initial ? UserStoryModel.GetLatestCompleteQuestMainGroupId(initial) : "";

    private protected string AvailableMainGroup(TType type) => Array.Find(GroupsOf(type), IsAvailableQuestId).BaseId ?? "";

    private RequiredIdSet[] GroupsOf(TType type)
    {
        if (!_groups.TryGetValue(type, out RequiredIdSet[]? groups))
            _groups[type] = groups = [.. (MainGroupsOf(type) ?? []).Select(static group => new RequiredIdSet(group.QuestMainGroupId, group.RequiredStoryId, group.RequiredQuestMainGroupId))];
        return groups;
    }
}

using Solvira.EventStoryStructs;
using Solvira.Story.Tables;

namespace Solvira.Core.Story;

/// <summary>Knows the quests of dated events: how they are grouped, and which group is open.</summary>
public interface IEventStoryQuestManager
{
    /// <summary>The quests of a group with how often each is to be done, by their sub groups.</summary>
    OrderedDictionary<string, OrderedDictionary<string, int>> GetQuestIdGroup(string eventQuestMainGroupId);

    /// <summary>What a quest counts. Empty for an unknown event, null for an unknown quest.</summary>
    string? GetEventStoryQuestTypeId(string eventQuestId);

    /// <summary>The event to which a quest or a group belongs, if it does.</summary>
    EventStoryType GetEventStoryType(string eventQuestId);

    /// <summary>How the ids of its quests begin, and the key of its counts at the server.</summary>
    string? GetEventStoryQuestInitial(EventStoryType eventStoryType);

    string GetLatestCompletedEventQuestMainGroupId(EventStoryType eventStoryType);

    /// <summary>The group that the player can work on now, or an empty text.</summary>
    string GetAvailableEventQuestMainGroupId(EventStoryType eventStoryType);

    bool IsAvailableQuestId(RequiredIdSet requiredIdSet);

    List<RequiredIdSet> GetQuestMainGroupRequiredIdSets(EventStoryType eventStoryType);
}

/// <inheritdoc cref="IEventStoryQuestManager"/>
public sealed class EventStoryQuestManager() : ShortStoryQuestManager<EventStoryType>(EventStoryQuestSelector.EventStoryTypeInitialMap), IEventStoryQuestManager
{
    public OrderedDictionary<string, OrderedDictionary<string, int>> GetQuestIdGroup(string eventQuestMainGroupId)
    {
        OrderedDictionary<string, OrderedDictionary<string, int>> result = [];
        string? initial = GetEventStoryQuestInitial(GetEventStoryType(eventQuestMainGroupId));
        if (EventStoryQuestSelector.GetStoryQuestMainGroupStruct(initial)?.Map.GetValueOrDefault(eventQuestMainGroupId) is not { } mainGroup)
            return result;
        OrderedDictionary<string, StoryQuestItemStruct> quests = EventStoryQuestSelector.GetStoryQuestStruct(initial)!.Map;
        foreach (StoryQuestSubGroupItemStruct subGroup in Find(EventStoryQuestSelector.GetStoryQuestSubGroupStruct(initial)!.Map, mainGroup.QuestSubGroupIds))
            result.Add(subGroup.QuestSubGroupId, new(Find(quests, subGroup.QuestIds).Select(static quest => KeyValuePair.Create(quest.QuestId, quest.Amount))));
        return result;
    }

    public string? GetEventStoryQuestTypeId(string eventQuestId) =>
        EventStoryQuestSelector.GetStoryQuestStruct(GetEventStoryQuestInitial(GetEventStoryType(eventQuestId))) is { } quests
            ? quests.Map.GetValueOrDefault(eventQuestId)?.QuestTypeId
            : "";

    public EventStoryType GetEventStoryType(string eventQuestId) => TypeOf(eventQuestId);

    public string? GetEventStoryQuestInitial(EventStoryType eventStoryType) => InitialOf(eventStoryType);

    public string GetLatestCompletedEventQuestMainGroupId(EventStoryType eventStoryType) => LatestCompletedMainGroup(eventStoryType);

    public string GetAvailableEventQuestMainGroupId(EventStoryType eventStoryType) => AvailableMainGroup(eventStoryType);

    private protected override IEnumerable<MainGroupRow>? MainGroupsOf(EventStoryType type) => EventStoryQuestSelector.GetStoryQuestMainGroupStruct(InitialOf(type))?.Map.Values;

    private static IEnumerable<TRow> Find<TRow>(OrderedDictionary<string, TRow> rows, string ids) where TRow : class =>
        ids.Split(", ").Select(id => rows.GetValueOrDefault(id)).OfType<TRow>();
}

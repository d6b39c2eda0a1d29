using Solvira.ApiTypes.User;

namespace Solvira.Core.Story.EventStory.Data;

/// <summary>How often the player did what the quests of an event's present group ask for, as the server keeps it.</summary>
public sealed class EventStoryQuestMainGroupData
{
    public string QuestMainGroupId = "";
    public List<EventStoryQuestSubGroupData> QuestSubGroupDatas = [];
}

public sealed class EventStoryQuestSubGroupData
{
    public string QuestSubGroupId = "";
    public List<EventStoryQuestData> QuestDatas = [];
}

public sealed class EventStoryQuestData
{
    public string QuestId = "";
    public int CurrentCount;
}

/// <summary>The records of several events. One that was never saved may be null or missing.</summary>
public sealed class EventStoryQuestMainGroupMultipleData : UserGameMultipleDataResponse<EventStoryQuestMainGroupData>;

using Solvira.EventStoryStructs;
using Solvira.Store;
using Solvira.Story.Tables;

namespace Solvira.Core.Story;

/// <summary>Knows how far the player is in the stories of dated events, and plays them.</summary>
public interface IEventStoryManager : IReplayGroups
{
    /// <summary>Whether the player owns clothes of the event, and so can go on with its story after its end.</summary>
    bool IsEventStoryContinuable(EventStoryType eventStoryType);

    EventStoryType GetEventStoryTypeWithReplayGroupId(string replayGroupId);

    Dictionary<int, List<string>> GetAllChapterReplayGroupIds(EventStoryType eventStoryType);

    /// <summary>The event to which a scene belongs, if it does.</summary>
    EventStoryType GetEventStoryType(string storyId);

    string GetLatestCompleteStoryId(EventStoryType eventStoryType);

    /// <summary>How the ids of its scenes begin; empty for no event.</summary>
    string GetEventStoryInitial(EventStoryType eventStoryType);

    bool IsStoryCompleted(string storyId);

    /// <summary>Whether the player has come far enough to take part.</summary>
    bool IsEventStoryRequiredProgressSatisfied(EventStoryType eventStoryType);

    Task<bool> StartAvailableStory(EventStoryType eventStoryType);
}

/// <inheritdoc cref="IEventStoryManager"/>
public sealed class EventStoryManager() : ShortStoryManager<EventStoryType>("event", EventStoryDateSelector.TypeInitialMap), IEventStoryManager
{
    [Introduce]
    private IStoryQuestManager StoryQuestManager { get; set; } = null!;

    [Introduce]
    private IPurchaseCharacterSkinService PurchaseCharacterSkinService { get; set; } = null!;

    public bool IsEventStoryContinuable(EventStoryType eventStoryType)
    {
        if (EventStoryRow.Of(eventStoryType) is { } row)
            return row.SkinIds.Any(PurchaseCharacterSkinService.IsAvailable);
        Log.Warning("Undefined EventStoryType: " + eventStoryType);
        return false;
    }

    public EventStoryType GetEventStoryTypeWithReplayGroupId(string replayGroupId) => TypeOfReplayGroup(replayGroupId);

    public EventStoryType GetEventStoryType(string storyId) => TypeOfStory(storyId);

    public string GetEventStoryInitial(EventStoryType eventStoryType) => StoryInitialOf(eventStoryType);

    /// <summary>Whoever has done the first errands in town is invited to every event.</summary>
    public bool IsEventStoryRequiredProgressSatisfied(EventStoryType eventStoryType)
    {
        if (EventStoryRow.Of(eventStoryType) != null)
            return StoryQuestManager.IsTutorialQuestAllCompleted();
        Log.Warning("Undefined event story type. eventStoryType: " + eventStoryType);
        return false;
    }

    private protected override IEnumerable<SceneRow>? ScenesOf(string initial) => EventStorySelector.GetStoryStruct(initial)?.Map.Values;

    private protected override IEnumerable<ReplayGroupRow>? ReplayGroupsOf(string initial) => EventStorySelector.GetStoryReplayGroupStruct(initial)?.Map.Values;
}

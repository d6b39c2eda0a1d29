using Solvira.SideStoryStructs;

namespace Solvira.Core.Story;

/// <summary>The stories of single characters.</summary>
public enum SideStoryType
{
    None = 0,
    Vive8zo = 260300,
}

public interface ISideStoryManager
{
    /// <summary>The side story to which a scene belongs, if it does.</summary>
    SideStoryType GetSideStoryType(string storyId);

    /// <summary>The side stories that come with a character. Most have none.</summary>
    IReadOnlyDictionary<string, IReadOnlySet<SideStoryType>> CharacterSideStoryMap { get; }
}

public interface ISideStoryService
{
    Task SaveStoryProgress(string storyId, Action<bool>? callback);
}

/// <summary>The quests of side stories: groups that are completed one after the other, in them sub groups, in them the quests.</summary>
public interface ISideStoryQuestManager
{
    IReadOnlyList<StoryQuestSubGroupItemStruct>? GetQuestSubGroups(string mainGroupId);

    IReadOnlyList<StoryQuestItemStruct>? GetQuests(string subGroupId);

    bool IsQuestCompleted(string questId);
}

public interface ISideStoryQuestService
{
    /// <summary>The group that the player works on; empty when there is none.</summary>
    string GetCurrentQuestMainGroupId(SideStoryType sideStoryType);

    /// <param name="mainGroupId">The group.</param>
    /// <param name="completed">Whether it is completed.</param>
    /// <param name="canComplete">Whether it is not, although all of its quests are.</param>
    void GetQuestState(string mainGroupId, out bool completed, out bool canComplete);

    /// <summary>Saves a quest as completed, pays for it, and says at the end whether both worked.</summary>
    Task RequestCompleteSideStoryQuest(StoryQuestItemStruct quest, Action<bool>? callback);
}

public interface IEventStoryManager
{
    /// <summary>The event to which a scene belongs, if it does.</summary>
    EventStoryType GetEventStoryType(string storyId);

    /// <summary>Whether the player has come far enough to take part.</summary>
    bool IsEventStoryRequiredProgressSatisfied(EventStoryType eventStoryType);
}

public interface IEventStoryService
{
    Task SaveStoryProgress(string storyId, Action<bool>? callback);
}

/// <summary>The home screen's ways into the stories of single characters. Each answers whether it opened something.</summary>
public interface ISideStoryWindowUtils
{
    /// <summary>Tells of a story that waits for its character.</summary>
    bool TryOpenAlertPopup();

    Task<bool> TryOpenAvailableStory();

    bool TryOpenQuestPopup();

    bool TryOpenQuestPopupWhenCompletableQuestExists();

    bool TryOpenQuestPopupWhenLastCompletedStoryExists();
}

/// <summary>The home screen's ways into the stories of dated events. Each answers whether it opened something.</summary>
public interface IEventStoryWindowUtils
{
    Task<bool> TryOpenAvailableStory(EventStoryType eventStoryType);

    /// <summary>The same for the first event that has a scene.</summary>
    Task<bool> TryOpenAvailableStory();

    bool TryOpenQuestPopupWhenLastCompletedStoryExists();

    bool TryOpenEventOrQuestPopupWhenCompletableQuestExists();

    bool TryOpenEventOrQuestPopupWhenLastCompletedStoryExists();
}

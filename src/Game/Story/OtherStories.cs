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
}

public interface ISideStoryService
{
    Task SaveStoryProgress(string storyId, Action<bool>? callback);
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

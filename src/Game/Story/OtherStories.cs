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
}

public interface IEventStoryService
{
    Task SaveStoryProgress(string storyId, Action<bool>? callback);
}

using Solvira.Core.Story.StoryStructs;

namespace Solvira.Core.Messages.Story;

/// <summary>The player's progress in the story is known.</summary>
public sealed class UserStoryProgressLoadedMessage : IMessage;

/// <summary>A scene of the main story began.</summary>
public sealed class StoryStartedEvent : IMessage
{
    public string StoryId = "";
}

/// <summary>A scene of the main story ended and was saved.</summary>
public sealed class StoryEndedEvent : IMessage
{
    public string StoryId = "";
}

/// <summary>A scene of the side story ended and was saved.</summary>
public sealed class SideStoryEndedEvent : IMessage
{
    public string StoryId = "";
}

/// <summary>A scene of an event ended and was saved.</summary>
public sealed class EventStoryEndedEvent : IMessage
{
    public string StoryId = "";
}

/// <summary>A replay of the main story ended.</summary>
public sealed class StoryReplayEndMessage : IMessage
{
    public string ReplayGroupId = "";
}

/// <summary>A replay of the side story ended.</summary>
public sealed class SideStoryReplayEndMessage : IMessage
{
    public string ReplayGroupId = "";
}

/// <summary>A replay of an event ended.</summary>
public sealed class EventStoryReplayEndMessage : IMessage
{
    public string ReplayGroupId = "";
}

/// <summary>A scene made something on the home screen glow.</summary>
public sealed class StoryHighlightRegisterMessage : IMessage
{
    public string HighlightId = "";
}

/// <summary>A quest of the side story was completed.</summary>
public sealed class SideStoryQuestCompleteMessage : IMessage
{
    public string QuestId = "";
}

/// <summary>A group of the side story's quests was completed.</summary>
public sealed class SideStoryQuestMainGroupCompleteMessage : IMessage
{
    public string QuestMainGroupId = "";
}

/// <summary>A quest of an event was completed.</summary>
public sealed class EventStoryQuestCompleteMessage : IMessage
{
    public string QuestId = "";
}

/// <summary>A group of an event's quests was completed.</summary>
public sealed class EventStoryQuestMainGroupCompleteMessage : IMessage
{
    public string QuestMainGroupId = "";
}

/// <summary>A quest of the main story was completed and saved.</summary>
public sealed class StoryQuestCompleteMessage : IMessage
{
    public StoryQuestStruct.ItemStruct? Quest;
}

/// <summary>A group of the main story's quests was completed.</summary>
public sealed class StoryQuestMainGroupCompleteMessage : IMessage
{
    public StoryQuestMainGroupStruct.ItemStruct? MainGroup;
}

/// <summary>The player wants to go where a quest is done.</summary>
public sealed class StoryQuestShortcutMessage : IMessage
{
    public StoryQuestStruct.ItemStruct? StoryQuest;
    public StoryQuestTypeStruct.ItemKey StoryQuestType;
    public string[] InProgressItemIds = [];
}

/// <summary>An event's counts were loaded or brought up to date.</summary>
public sealed class EventStoryQuestDataLoadedMessage : IMessage
{
    public EventStoryType EventStoryType;
}

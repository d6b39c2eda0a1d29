using Solvira.Core.Story;

namespace Solvira.Home.Windows.StoryQuestPopup;

/// <summary>Shows its own node, a badge, while there is something that the player can tick off or claim.</summary>
public abstract class QuestNotifySymbol : Component
{
    private protected Subscriptions Heard { get; } = new(DiContainer.Get<IMessageBus>()!);

    private protected abstract bool IsReady { get; }

    public void SetActiveSelf() => Node.Active = IsReady;

    protected override void Created()
    {
        Heard.Add<UserStoryProgressLoadedMessage>(_ => SetActiveSelf());
        Heard.Add<SceneUnloadedMessage>(_ => SetActiveSelf());
        SetActiveSelf();
    }

    protected override void Destroyed() => Heard.Clear();
}

/// <summary>For the main story: its present quests are all done and wait to be claimed.</summary>
public sealed class MainQuestNotifySimbol : QuestNotifySymbol
{
    private protected override bool IsReady => DiContainer.Get<IStoryQuestManager>()! is var quests && quests.GetAvailableQuestMainGroup() is { } group
        && !quests.IsQuestMainGroupCompletedInRun(group) && quests.IsQuestMainGroupCompletedAllSubGroupQuestsInRun(group);

    protected override void Created()
    {
        base.Created();
        Heard.Add<StoryQuestCompleteMessage>(_ => SetActiveSelf());
        Heard.Add<StoryQuestMainGroupCompleteMessage>(_ => SetActiveSelf());
    }
}

/// <summary>For one side story, or for all of them.</summary>
public sealed class SideQuestNotifySymbol(SideStoryType sideStoryType = SideStoryType.None) : QuestNotifySymbol
{
    private protected override bool IsReady => DiContainer.Get<ISideStoryQuestService>()! is var quests
        && (sideStoryType == SideStoryType.None ? quests.IsCompletableQuestExists() : quests.IsCompletableQuestExists(sideStoryType));

    protected override void Created()
    {
        base.Created();
        Heard.Add<SideStoryQuestCompleteMessage>(_ => SetActiveSelf());
        Heard.Add<SideStoryQuestMainGroupCompleteMessage>(_ => SetActiveSelf());
    }
}

/// <summary>For one event, or for all of them.</summary>
public sealed class EventQuestNotifySimbol(EventStoryType eventStoryType = EventStoryType.None) : QuestNotifySymbol
{
    private protected override bool IsReady => DiContainer.Get<IEventStoryQuestService>()! is var quests
        && (eventStoryType == EventStoryType.None ? quests.IsCompletableQuestExistsInCurrentQuestData() : quests.IsCompletableQuestExistsInCurrentQuestData(eventStoryType));

    protected override void Created()
    {
        base.Created();
        Heard.Add<EventStoryQuestCompleteMessage>(_ => SetActiveSelf());
        Heard.Add<EventStoryQuestDataLoadedMessage>(_ => SetActiveSelf());
    }
}

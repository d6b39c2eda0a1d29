using Solvira.EventStoryStructs;
using Solvira.Home.Windows.StoryQuestPopup;
using Solvira.UI;

namespace Solvira.Home;

/// <summary>Hangs at the edge of the home screen while an event lasts, or its clothes are back.</summary>
internal static class EventButton
{
    public static Node Build(Action<EventStoryType> open)
    {
        EventStoryType type = EventStoryRow.All.FirstOrDefault(static row => EventStoryDateSelector.IsEventOrReturnActive(row.Type))?.Type ?? EventStoryType.None;
        Node button = HomeScene.Waiting("EventButton", "event", () => open(type));
        button.Active = type != EventStoryType.None;
        if (button.Active)
            button.Add(Kit.Badge().With(new EventQuestNotifySimbol(type)).Node);
        return button;
    }
}

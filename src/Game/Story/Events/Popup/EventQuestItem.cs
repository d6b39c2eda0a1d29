using Solvira.Core.Story;
using Solvira.UI;

namespace Solvira.Home.Windows.StoryQuestPopup;

/// <summary>A quest of an event: how often it was done, and the button that ticks it off.</summary>
public sealed class EventQuestItem : Component
{
    private readonly Label _titleText = new(), _progressText = new();
    private readonly Gauge _progress = new();
    private readonly QuestCompleteButton _completeButton = new();
    private readonly Node _ring = new("Ring", Place.Fill(-1, -1, -1, -1)) { new LayoutElement { Ignored = true }, Surfaces.Ring(29) };

    private EventQuestItem() => _completeButton.Clicked += () => OnClickQuestComplete?.Invoke(this);

    public event Action<EventQuestItem>? OnClickQuestComplete;

    /// <summary>The player wants to know what the quest is about.</summary>
    public event Action<EventQuestItem>? OnClickProgress;

    public string QuestId { get; private init; } = "";

    public string QuestTypeId { get; private init; } = "";

    public bool CanComplete { get; private set; }

    public bool IsCompleted { get; private set; }

    /// <summary>A row for each quest of a group. Those that can be ticked off stand on top, those that are done at the end.</summary>
    public static List<EventQuestItem> Fill(Node rows, string mainGroupId, Action<EventQuestItem> complete)
    {
        rows.DestroyChildren();
        IEventStoryQuestManager manager = DiContainer.Get<IEventStoryQuestManager>()!;
        List<EventQuestItem> items = [];
        foreach (string quest in manager.GetQuestIdGroup(mainGroupId).Values.SelectMany(static subGroup => subGroup.Keys))
        {
            var item = new EventQuestItem { QuestId = quest, QuestTypeId = manager.GetEventStoryQuestTypeId(quest) ?? "" };
            rows.Add(item.Build());
            item.Refresh();
            item.OnClickQuestComplete += complete;
            items.Add(item);
        }

        Sort(items);
        return items;
    }

    public static void Sort(IReadOnlyList<EventQuestItem> items)
    {
        foreach (EventQuestItem item in items.Reverse())
        {
            if (item.IsCompleted)
                item.Node.MoveToFront();
            else if (item.CanComplete)
                item.Node.MoveToBack();
        }
    }

    /// <summary>Shows how the quest stands now.</summary>
    public void Refresh()
    {
        IEventStoryQuestService service = DiContainer.Get<IEventStoryQuestService>()!;
        service.GetQuestState(QuestId, out bool completed, out bool canComplete);
        (IsCompleted, CanComplete) = (completed, canComplete);
        service.GetQuestProgress(QuestId, out int current, out int total);
        // Of a group that was left behind, nothing is counted any more.
        if (completed)
            current = total = Math.Max(total, 1);
        _progressText.Text = $"{current} / {total}";
        _progress.Value = total == 0 ? 0 : (float)current / total;
        _completeButton.SetState(completed, canComplete);
        _ring.Active = canComplete;
        _titleText.Color = completed ? Theme.Quiet : Theme.Ink;
    }

    private Node Build()
    {
        EventStoryType type = DiContainer.Get<IEventStoryQuestManager>()!.GetEventStoryType(QuestId);
        _titleText.Text = EventTexts.TitleOfQuest(type, QuestTypeId);
        Node row = Kit.Row(
            Gap.M,
            Kit.Column(Gap.XS, Kit.Text(_titleText), Kit.Row(Gap.M, Kit.Progress(_progress).Wide().At(Place.MiddleRow(22)), Kit.Text(_progressText, Theme.Label, Theme.Quiet))).Wide(),
            _completeButton.Build());
        row.Get<HorizontalGroup>()!.Align = Align.Middle;
        row.On(Surfaces.Card(), new Padding(Gap.M, Gap.S)).High(148);
        row.Add(new Button(() => OnClickProgress?.Invoke(this)));
        row.Add(_ring);
        row.Add(this);
        return row;
    }
}

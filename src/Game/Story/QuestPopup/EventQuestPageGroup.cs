using Solvira.Core.Story;
using Solvira.EventStoryStructs;
using Solvira.UI;
using Solvira.UI.Audio;

namespace Solvira.Home.Windows.StoryQuestPopup;

/// <summary>The events that the player can take part in, and the quests of the one that was chosen.</summary>
/// <param name="title">The title of the sheet, which all pages share.</param>
public sealed class EventQuestPageGroup(Label title) : Component
{
    private readonly Node _events = Kit.Column(Gap.S), _quests = Kit.Column(Gap.S);
    private readonly Picture _nothing = new();
    private Node _selectPage = null!, _progressPage = null!, _emptyPage = null!;
    private List<EventQuestItem> _questItems = [];

    public event Action<EventQuestItem>? OnClickQuestComplete;

    /// <summary>The quests of an event are shown.</summary>
    public event Action<EventStoryType>? OnEventShown;

    public EventStoryType CurrentEventStoryType { get; private set; }

    private static IEventStoryManager Stories => DiContainer.Get<IEventStoryManager>()!;

    private static IEventStoryQuestService Quests => DiContainer.Get<IEventStoryQuestService>()!;

    /// <summary>The tab always begins with its list. The event that began last stands on top.</summary>
    public void SetPageToEventQuestSelectPage()
    {
        title.Text = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.QuestTabEvents);
        _events.DestroyChildren();
        foreach (EventStoryRow row in EventStoryRow.All.Where(static row => IsValid(row.Type)).OrderByDescending(static row => row.Event.StartDate))
            _events.Add(EventQuestSelectItem.Build(row.Type, SetPageToEventQuestProgressPage));
        Show(_events.Children.Count > 0 ? _selectPage : _emptyPage);
    }

    public void SetPageToEventQuestProgressPage(EventStoryType type)
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        Show(_progressPage);
        Fill(type);
        SyncSendGiftQuestCount(type).Forget();
        OnEventShown?.Invoke(type);
    }

    public void SortQuestItems() => EventQuestItem.Sort(_questItems);

    internal Node Build()
    {
        _selectPage = Kit.Column(0, _events);
        _progressPage = Kit.Column(
            Gap.M,
            _quests,
            Kit.Button("BackToEventsButton", new Button(SetPageToEventQuestSelectPage), Look.Quiet, 104, Kit.Symbol(Sign.Back, 40), Kit.Text((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.QuestTabEvents), Theme.SmallButton)));
        _emptyPage = Kit.Empty(_nothing, (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.EventQuestsNone));
        AddressablesUtil.LoadAsset<Sprite>("Stories/images/Popup/coffee-card", picture => _nothing.Sprite = picture);
        Node pages = Kit.Column(0, _selectPage, _progressPage, _emptyPage);
        pages.Add(this);
        return pages;
    }

    /// <summary>Whether there is something to do in an event, and the player may do it.</summary>
    private static bool IsValid(EventStoryType type) =>
        Stories.IsEventStoryRequiredProgressSatisfied(type)
        && DiContainer.Get<IEventStoryQuestManager>()!.GetAvailableEventQuestMainGroupId(type) != ""
        && (EventStoryDateSelector.IsEventOrReturnActive(type) || Stories.IsEventStoryContinuable(type));

    private void Show(Node page)
    {
        foreach (Node each in (Node[])[_selectPage, _progressPage, _emptyPage])
            each.Active = each == page;
    }

    private void Fill(EventStoryType type)
    {
        CurrentEventStoryType = type;
        title.Text = EventTexts.Title(type);
        _questItems = EventQuestItem.Fill(_quests, Quests.GetCurrentQuestMainGroupId(type), quest => OnClickQuestComplete?.Invoke(quest));
    }

    /// <summary>Gifts are counted by the server, and may have been sent elsewhere.</summary>
    private async Task SyncSendGiftQuestCount(EventStoryType type)
    {
        if (await Quests.SyncSendGiftQuestCount(type) && IsAlive && _progressPage.ActiveInTree && CurrentEventStoryType == type)
            Fill(type);
    }
}

/// <summary>An event in the list, with a dot while a quest of it can be ticked off.</summary>
public static class EventQuestSelectItem
{
    public static Node Build(EventStoryType type, Action<EventStoryType> choose)
    {
        var picture = new EventPicture();
        Node look = new("Look", Place.Middle(220, 150)) { picture, new Mask { Radius = 20 } };
        picture.Show(type, 0).Forget();
        Node row = Kit.Row(
            Gap.M,
            look,
            Kit.Column(Gap.XS, Kit.Text(EventTexts.Title(type), Theme.Name), Kit.Text(EventTexts.Period(type), Theme.Small, Theme.Quiet)).Wide(),
            Kit.Symbol(Sign.Next, 40, Theme.Quiet)).On(Surfaces.Card(), new Padding(Gap.S, Gap.S, Gap.M, Gap.S));
        row.Name = "EventItem";
        row.Get<HorizontalGroup>()!.Align = Align.Middle;
        row.Add(new Button(() => choose(type)));
        Node badge = Kit.Badge();
        badge.Active = DiContainer.Get<IEventStoryQuestService>()!.IsCompletableQuestExistsInCurrentQuestData(type);
        row.Add(badge);
        return row;
    }
}

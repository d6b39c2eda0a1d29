/*
 * Runs the page of one event, from filling it to closing it. The presenter gives the view its
 * event, builds the quest rows and listens for button presses and newly loaded quest data. A claim
 * refreshes the rows and then tries to complete the whole group, which closes the window on
 * success. EventPopupWindow only lays out the nodes and reports the store button through an event.
 */
using Solvira.Core.Story;
using Solvira.EventStoryStructs;
using Solvira.Home.Windows.StoryQuestPopup;
using Solvira.UI;

namespace Solvira.Home.Windows;

/// <summary>An event is opened with the group of quests that it shows.</summary>
public abstract record EventPopupArgs(string EventStoryQuestMainGroupId) : IWindowArgs;

/// <summary>An event's own page: its picture, what to do for the next scene, and the way to its clothes.</summary>
public abstract class EventPopupPresenter(EventStoryType eventStoryType) : WindowPresenter<EventPopupWindow, WindowModel, EventPopupArgs>
{
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private List<EventQuestItem> _quests = [];

    public EventStoryType EventStoryType => eventStoryType;

    protected override void OnInitialize(EventPopupArgs args)
    {
        View.SetEvent(EventStoryType);
        View.SkinStoreOpened += OpenSkinStore;
        _quests = EventQuestItem.Fill(View.Quests, args.EventStoryQuestMainGroupId, quest => Claim(quest).Forget());
        // Only quests of exactly this type get a click handler. On other rows OnClickProgress has
        // no listener, so pressing them does nothing.
        string clothes = EventStoryRow.Of(EventStoryType)!.SkinQuestType;
        foreach (EventQuestItem quest in _quests.Where(quest => quest.QuestTypeId == clothes))
            quest.OnClickProgress += _ => OpenSkinStore();
        // Clothes may come while the window is open.
        _heard.Add<EventStoryQuestDataLoadedMessage>(_ => Refresh());
        // The last time, saving the group may have failed.
        CompleteGroup().Forget();
    }

    protected override void OnDestroyWindow() => _heard.Clear();

    /// <summary>
    /// The window may be gone once the await returns, hence the IsValid check. Rows are refreshed
    /// before the group is tried, so the tick shows even if the group stays open.
    /// </summary>
    private async Task Claim(EventQuestItem quest)
    {
        if (!await EventQuestClaims.TryClaim(quest.QuestId) || !IsValid)
            return;
        Refresh();
        await CompleteGroup();
    }

    /// <summary>
    /// States come first, because Sort reads them. Rows that are done, open and claimable end up as
    /// claimable, open, done.
    /// </summary>
    private void Refresh()
    {
        _quests.ForEach(static quest => quest.Refresh());
        EventQuestItem.Sort(_quests);
    }

    /// <summary>
    /// Also runs on opening, so a page whose group can be completed then closes by itself.
    /// </summary>
    private async Task CompleteGroup()
    {
        if (!await EventQuestClaims.TryCompleteGroup(EventStoryType) || !IsValid)
            return;
        WindowSystem.CloseWindow(this);
        DiContainer.Get<IMessageBus>()!.Fire(new CloseWindowMessage { Presenter = this });
    }

    private void OpenSkinStore()
    {
        WindowSystem.CloseWindow(this);
        SceneLoader.LoadScene(SceneLoader.GetSkinStoreSceneType(EventStoryType));
    }
}

public sealed class EventPopupWindow : WindowBase, ITemplate
{
    private const float PictureHeight = 560;

    private readonly Label _title = new(), _period = new();
    private readonly EventPicture _picture = new();

    public event Action? SkinStoreOpened;

    internal Node Quests { get; } = Kit.Column(Gap.S);

    public static Node Build()
    {
        var window = new EventPopupWindow { CloseButton = new Button() };
        // The moment reaches 44 below the picture, as far as its corner radius, so the outer mask
        // cuts off the lower curves.
        Node picture = new Node("Picture")
        {
            // Only its upper corners are round.
            new Panel { Color = Theme.Well.Mix(Theme.Shade, .4f), Radius = Corners.Top(44) },
            new Mask(),
            new Node("Moment", Place.Fill(bottom: -44)) { new Mask { Radius = 44 }, window._picture },
            new Node("Shade", Place.BottomRow(0, 260)) { new Panel { Color = Theme.Shade.Strong(0), ColorBelow = Theme.Shade.Strong(.82f), TakesTouches = false } },
            Kit.Text(window._title, Theme.Display with { Size = 66 }, Theme.OnDark).At(Place.BottomRow(84, 84, Gap.L, Gap.L)),
            Kit.Timer(window._period, Theme.OnDark).At(Place.BottomRow(28, 48, Gap.L, Gap.L)),
        }.High(PictureHeight);
        Node sheet = new("Sheet", Place.Middle(1000, 0))
        {
            Surfaces.Sheet(),
            new ContentFitter(),
            new VerticalGroup { Padding = new Padding(0, 0, 0, Gap.L), Spacing = Gap.M },
            picture,
            window.Quests.At(Place.Fill(left: Gap.L, right: Gap.L)),
            Kit.Button("SkinStoreButton", new Button(() => window.SkinStoreOpened?.Invoke()), Look.Main, 120, Kit.Text((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.EventSeeClothes), Theme.Button), Kit.Symbol(Sign.Hanger))
                .At(Place.Fill(left: Gap.L, right: Gap.L)),
            Kit.Close(window.CloseButton),
        };
        return Kit.Popup(window, sheet);
    }

    /// <summary>
    /// The picture loads without being awaited, so the texts are set before it appears.
    /// </summary>
    public void SetEvent(EventStoryType type)
    {
        (_title.Text, _period.Text) = (EventTexts.Title(type), EventTexts.Period(type));
        _picture.Show(type).Forget();
    }
}

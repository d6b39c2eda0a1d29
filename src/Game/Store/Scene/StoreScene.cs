/*
 * Builds the node tree of the store and steers which tab is open. Build makes the pages, then the
 * tabs, the group and the canvas, since each takes the ones before it. SceneLoadedMessage makes
 * StoreCanvas open a tab, while StoreDataLoaded from StoreRoot hides the loading sign and reaches
 * the pages through StoreTabGroup. Both listeners here clear their subscriptions when destroyed.
 */
using Solvira.UI;
using Solvira.UI.Audio;
using Solvira.UI.Widgets;

namespace Solvira.Store;

/// <summary>The store: a wooden counter with two index tabs, and a long sheet with everything below it.</summary>
internal static class StoreScene
{
    private const float CounterHeight = 276;
    /// <summary>
    /// The tab row starts at 276 - 84 = 192 and so ends at 276, the counter's lower edge, where the
    /// pages begin.
    /// </summary>
    private const float TabHeight = 84;

    public static Node Build()
    {
        StoreItemTabPage items = new();
        StoreCharacterTabPage people = new();
        StoreItemTab itemTab = new(items);
        StoreCharacterTab characterTab = new(people);
        // The order here gives the tabs their index: 0 for the things, 1 for the people. OpenTab
        // relies on it.
        var tabs = new StoreTabGroup(itemTab, characterTab);
        var canvas = new StoreCanvas(tabs);
        var group = new ToggleGroup();
        Node row = Kit.Evenly(10, itemTab.Build(group, (LOCALIZATION_DATA_TABLE.StoreUI, StoreUIKeys.TabThings)), characterTab.Build(group, (LOCALIZATION_DATA_TABLE.StoreUI, StoreUIKeys.TabPeople)));
        row.Add(group);
        Node loading = Kit.Loading(4).At(Place.TopRow(CounterHeight + Gap.L, 800, Gap.L, Gap.L));
        loading.Add(new GoneWhenLoaded());
        return new(nameof(SceneType.Store))
        {
            new StoreRoot(),
            tabs,
            canvas,
            new Panel { Color = Theme.Sheet, Texture = Theme.Paper },
            loading,
            Page(items, TodaySpecialSection.Build(), SpecialPackageSection.Build(), new CoinSection().Build(StoreUIKeys.Coins),
                new DialogueTicketSection().Build(StoreUIKeys.DialogueTickets), new DiamondSection().Build(StoreUIKeys.Diamonds), LimitedOfferSection.Build()),
            Page(people, people.Build()),
            new Node("Counter", Place.TopRow(0, CounterHeight)) { new Panel { Color = SKColor.Parse("#c69b63"), Texture = Theme.Paper } },
            row.At(Place.TopRow(CounterHeight - TabHeight, TabHeight, Gap.L, Gap.L)),
            Kit.Disc("BackButton", new Button(canvas.OnBackButtonTap), Sign.Back).At(Place.TopLeft(Gap.L, 26, 96, 96)),
            BalanceStrip.Build().At(Place.TopRight(Gap.L, 36, 880, 76)),
        };
    }

    /// <summary>A long sheet that scrolls below the counter.</summary>
    private static Node Page(StoreTabPageElement page, params ReadOnlySpan<Node> sections)
    {
        Node content = Kit.Column(56, sections).At(Place.TopRow(0, 0));
        content.Get<VerticalGroup>()!.Padding = new Padding(Gap.L, 48, Gap.L, Gap.XL);
        content.Add(new ContentFitter());
        Node node = new(page.GetType().Name, Place.Fill(top: CounterHeight)) { page, new ScrollView { Content = content }, content };
        // Both pages start hidden. As the page component sits on this node, its SetActive shows
        // the whole sheet once its tab goes on.
        node.Active = false;
        return node;
    }

    /// <summary>Gives way when there is something to see.</summary>
    private sealed class GoneWhenLoaded : Component
    {
        private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);

        protected override void Created() => _heard.Add<StoreDataLoaded>(_ => Node.Active = false);

        protected override void Destroyed() => _heard.Clear();
    }
}

/// <summary>Opens the tab that was asked for, and leads back.</summary>
public sealed class StoreCanvas(StoreTabGroup tabGroup) : Component
{
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);

    public void OnBackButtonTap()
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        SceneLoader.UnloadScene(SceneType.Store);
    }

    protected override void Created()
    {
        // The first argument of the message is the tab's index; without arguments, or with one
        // that is no int, it is 0.
        _heard.Add<SceneLoadedMessage>(message => OpenTab(message.Args?.FirstOrDefault() as int? ?? 0).Forget());
        DiContainer.Get<IRewardedAdService>()!.LoadRewardedAd();
    }

    protected override void Destroyed() => _heard.Clear();

    private async Task OpenTab(int index)
    {
        // The force flag makes the tabs apply "off" to page and toggle even though IsOn is already
        // false.
        tabGroup.InitializeTabs(0, true);
        if (index < 1)
            return;
        await Wait.Frame(1, Lifetime);
        // For index 1, the things are open for a frame, then both tabs are closed and the people
        // opened. An index of 2 or more would leave both closed.
        tabGroup.InitializeTabs(index, true);
    }
}

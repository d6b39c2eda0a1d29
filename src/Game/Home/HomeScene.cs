/*
 * Builds the node tree of the home screen and ties its buttons to one HomeUIController. Build
 * makes the widgets first, then the controller that holds them, and at last the root that carries
 * both; the click handlers reach the controller through a captured local. The same figure node
 * serves the lobby, the dialogue and the character selector. Several controls are looked up again
 * by name, so a name changed in one place must change in the table of explanations too.
 */
using Solvira.Core.DailyMission;
using Solvira.Home.Character;
using Solvira.Home.Dialogue;
using Solvira.Home.UI;
using Solvira.Home.Windows.HelpPanel;
using Solvira.Home.Windows.StoryQuestPopup;
using Solvira.Store;
using Solvira.UI;
using Solvira.UI.Widgets;

namespace Solvira.Home;

/// <summary>Where players arrive: whom they chose, in the place they chose, and everything that leads elsewhere.</summary>
internal static class HomeScene
{
    /// <summary>What the help says about whom, and which are explained together.</summary>
    private static readonly (string Control, string Key, int Order)[] Explained =
    [
        ("QuestButton", "main-quest", 2), ("SwitchButton", "switch-character", 3),
        ("DailyMissionButton", "daily-mission", 4), ("SideQuestButton", "side-quest", 5),
        ("store-button", "store", 6), ("gifts-button", "send-gift", 6), ("memories-button", "memories", 7), ("chat-button", "dialogue", 7),
        (HomeUIKeys.HomeNotices, "notice", 8), (HomeUIKeys.HomeCalendar, "daily-rewards", 8), (HomeUIKeys.HomeReplay, "story-replay", 8),
        (HomeUIKeys.HomeSettings, "settings", 8), (HomeUIKeys.HomeHelp, "help", 8),
    ];

    public static Node Build()
    {
        // The handlers below capture this variable, not its value, and read it when they run. It
        // may therefore stay null while the widgets are built, but no builder may call its handler
        // before the controller is assigned.
        HomeUIController home = null!;
        Node glow = new("Glow") { Surfaces.Ring(32) };
        Node quest = StoryCard.Build(() => home.OnQuestClick(), glow);
        Node missions = Waiting("DailyMissionButton", "missions", () => home.OnDailyMissionClick());
        missions.Add(DailyMissionNotifyCount.Build());
        Node side = Waiting("SideQuestButton", "side", () => home.OnSideQuestClick());
        side.Add(Kit.Badge().With(new SideQuestNotifySymbol()).Node);
        Node counter = Counter.Build(
            ("store", HomeUIKeys.HomeStore, () => home.OnStoreClick()),
            ("memories", HomeUIKeys.HomeMemories, () => home.OnMemoriesClick()),
            ("merge", HomeUIKeys.HomeMerge, () => home.StartMergeGame()),
            ("gifts", HomeUIKeys.HomeGifts, () => home.OpenGiftListWindow()),
            ("chat", HomeUIKeys.HomeChat, () => home.StartDialog()));
        // The sleigh's top is reckoned from the height of the pill, so it moves down by itself
        // when that grows.
        Node lobby = new("LobbyCanvas")
        {
            counter,
            quest,
            Kit.Column(28, missions, side, EventButton.Build(type => home.OnEventClick(type)), SpecialPackageButton.Build()).At(Place.TopRight(Gap.L, 162, 96, 484)),
            Kit.Disc("SwitchButton", new Button(() => home.OnSwitchClick()), Sign.People).At(Place.BottomRight(Gap.L, 428, 96, 96)),
            GiftProgressBarComponent.Build(top: 324),
            GiftBatchSleighComponent.Build(top: 324 + GiftPill.Height + Gap.S),
            MoreMenu.Build(
                HelpPanelButton.OnClickEvent,
                (Sign.Notice, HomeUIKeys.HomeNotices, () => home.OnNoticeClick()),
                (Sign.Calendar, HomeUIKeys.HomeCalendar, () => home.OnCalendarClick()),
                (Sign.Book, HomeUIKeys.HomeReplay, () => home.OnStoryReplayClick()),
                (Sign.Gear, HomeUIKeys.HomeSettings, () => home.OnSettingsClick())),
        };
        // Needs the filled lobby, as it searches there by name: "store-button" gets the icon
        // "lobby-store" with order 6. The exclamation mark checks nothing, so each control in the
        // table has to exist in the lobby.
        foreach (var (control, key, order) in Explained)
            lobby.Find(control)!.Add(new HelpPanelIcon("lobby-" + key, order));
        Node top = BalanceStrip.Build(), status = CharacterStatusPanel.Build(), progress = Progress(out ProgressBar bar);
        // Added by hand because the status panel stands beside the lobby, where the loop doesn't
        // search.
        status.Add(new HelpPanelIcon("lobby-user-profile", 1));
        Node figure = new("Character", Place.Top(236, 1188, 1782, 8));
        Node dialogue = DialogueManager.Build(() => home.ReturnToLobby(), figure), characters = CharacterCanvas.Build(() => home.ReturnToLobby());
        // Both are built at once but start switched off, so that the screen opens on the lobby.
        dialogue.Active = characters.Active = false;
        CharacterSelector selector = figure.With(new CharacterSelector(bar));
        // One parent for all three lets the controller list a single node in StoreOnOffObjects;
        // the figure and the progress stay outside it.
        Node controls = new("Controls") { top, status, lobby };
        // Must assign the captured variable itself: with a second one, every handler above would
        // still find null.
        home = new HomeUIController
        {
            LobbyCanvas = lobby,
            DialogueCanvas = dialogue,
            CharacterCanvas = characters,
            CharacterSelector = selector,
            TopResourcePanel = top,
            CharacterStatusPanel = status,
            QuestButton = quest,
            QuestGlowEffect = glow,
            DailyMissionButton = missions,
            GamePlayButton = counter.Find("merge-button")!,
            StoreOnOffObjects = [controls],
        };
        return new Node("Home")
        {
            home,
            WorldSpaceBackground.Build(),
            figure,
            new Node("Shade", Place.TopRow(0, 420)) { new Panel { Color = Theme.Shade.Strong(.38f), ColorBelow = Theme.Shade.Strong(0), TakesTouches = false } },
            dialogue,
            characters,
            controls,
            progress,
        };
    }

    /// <summary>Something that waits today.</summary>
    internal static Node Waiting(string name, string thing, Action open)
    {
        // Stays empty until the callback below brings the sprite. It takes no touches, so that
        // they are left to the button.
        var picture = new Picture { Fit = PictureFit.Inside, TakesTouches = false };
        AddressablesUtil.LoadAsset<Sprite>("Home/Counter/" + thing, sprite => picture.Sprite = sprite);
        // The radius is half of the 96 units given to the node below, which makes the card round;
        // change both together.
        Node face = new("Face") { new Panel { Color = Theme.Card, Radius = 48, Shadow = Surfaces.Shade(.26f, 5, 8) }, new Node("Thing", Place.Middle(72, 72)) { picture } };
        return new(name, Place.Middle(96, 96)) { new Button(open) { Face = face }, face };
    }

    /// <summary>
    /// Hands out the bar besides its node, since the character selector needs the one and the root
    /// the other.
    /// </summary>
    private static Node Progress(out ProgressBar bar)
    {
        var gauge = new Gauge();
        var percent = new Label();
        // The bar gets the very gauge and label that are shown below, so what it changes is seen
        // at once.
        bar = new ProgressBar(gauge, percent);
        // The label ends at 44 and the gauge runs from 54 to 76, within the height of 90.
        return new("Progress", Place.Middle(600, 90, 0, -300))
        {
            bar,
            Kit.Text(percent, Theme.Label, Theme.OnDark, TextAlign.Center).At(Place.TopRow(0, 44)),
            Kit.Progress(gauge).At(Place.TopRow(54, 22)),
        };
    }
}

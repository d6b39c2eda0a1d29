using Solvira.Core.DailyMission;
using Solvira.Home.Character;
using Solvira.Home.UI;
using Solvira.Store;
using Solvira.UI;
using Solvira.UI.Widgets;

namespace Solvira.Home;

/// <summary>Where players arrive: whom they chose, in the place they chose, and everything that leads elsewhere.</summary>
internal static class HomeScene
{
    public static Node Build()
    {
        HomeUIController home = null!;
        Node glow = new("Glow") { Surfaces.Ring(32) };
        Node quest = StoryCard.Build(() => home.OnQuestClick(), glow);
        Node missions = Waiting("DailyMissionButton", "missions", () => home.OnDailyMissionClick());
        missions.Add(DailyMissionNotifyCount.Build());
        Node counter = Counter.Build(
            ("store", HomeUIKeys.HomeStore, () => home.OnStoreClick()),
            ("memories", HomeUIKeys.HomeMemories, () => home.OnMemoriesClick()),
            ("merge", HomeUIKeys.HomeMerge, () => home.StartMergeGame()),
            ("gifts", HomeUIKeys.HomeGifts, () => home.OpenGiftListWindow()),
            ("chat", HomeUIKeys.HomeChat, () => home.StartDialog()));
        Node lobby = new("LobbyCanvas")
        {
            counter,
            quest,
            Kit.Column(28, missions, Waiting("SideQuestButton", "side", () => home.OnSideQuestClick()), SpecialPackageButton.Build()).At(Place.TopRight(Gap.L, 162, 96, 360)),
            Kit.Disc("SwitchButton", new Button(() => home.OnSwitchClick()), Sign.People).At(Place.BottomRight(Gap.L, 428, 96, 96)),
            GiftProgressBarComponent.Build(top: 324),
            GiftBatchSleighComponent.Build(top: 324 + GiftPill.Height + Gap.S),
            MoreMenu.Build(
                (Sign.Notice, HomeUIKeys.HomeNotices, () => home.OnNoticeClick()),
                (Sign.Calendar, HomeUIKeys.HomeCalendar, () => home.OnCalendarClick()),
                (Sign.Book, HomeUIKeys.HomeReplay, () => home.OnStoryReplayClick()),
                (Sign.Gear, HomeUIKeys.HomeSettings, () => home.OnSettingsClick())),
        };
        Node top = BalanceStrip.Build(), status = CharacterStatusPanel.Build(), progress = Progress(out ProgressBar bar);
        Node dialogue = AwaitedChat.Build(() => home.ReturnToLobby()), characters = CharacterCanvas.Build(() => home.ReturnToLobby());
        dialogue.Active = characters.Active = false;
        var selector = new CharacterSelector(bar);
        Node controls = new("Controls") { top, status, lobby };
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
            new Node("Character", Place.Top(236, 1188, 1782, 8)) { selector },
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
        var picture = new Picture { Fit = PictureFit.Inside, TakesTouches = false };
        AddressablesUtil.LoadAsset<Sprite>("Home/Counter/" + thing, sprite => picture.Sprite = sprite);
        Node face = new("Face") { new Panel { Color = Theme.Card, Radius = 48, Shadow = Surfaces.Shade(.26f, 5, 8) }, new Node("Thing", Place.Middle(72, 72)) { picture } };
        return new(name, Place.Middle(96, 96)) { new Button(open) { Face = face }, face };
    }

    private static Node Progress(out ProgressBar bar)
    {
        var gauge = new Gauge();
        var percent = new Label();
        bar = new ProgressBar(gauge, percent);
        return new("Progress", Place.Middle(600, 90, 0, -300))
        {
            bar,
            Kit.Text(percent, Theme.Label, Theme.OnDark, TextAlign.Center).At(Place.TopRow(0, 44)),
            Kit.Progress(gauge).At(Place.TopRow(54, 22)),
        };
    }
}

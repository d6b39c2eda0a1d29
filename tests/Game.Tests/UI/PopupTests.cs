/*
 * Plays through the popups, notices and notifications of a fully installed game on a simulated
 * stage. The constructor sets the service settings, installs the core into an emptied container
 * and opens a plain Home scene. Tests open windows through the window system, tap nodes by name or
 * position, press keys and then look at callbacks, labels and whether a window is still open.
 * Where a popup leads out of the game, a Desk platform records the page instead of opening it.
 * Language and link settings are static, so tests that change them set them back.
 */
using Solvira.Core;
using Solvira.Core.Gift;
using Solvira.Core.Helpers;
using Solvira.Core.Localization;
using Solvira.Core.UserData;
using Solvira.Home.Windows.ExhibitionPopup;
using Solvira.Home.Windows.SNSEventPopup;
using Solvira.Home.Windows.TwitterEventPopup;
using Solvira.Net;
using Solvira.Testing;
using Solvira.Title;
using Solvira.UI;
using Solvira.UI.Loading;
using Solvira.UI.Popups;
using Solvira.UI.Widgets;
using Solvira.UI.Windows;

namespace Solvira.Game.Tests.UI;

public sealed class PopupTests : IDisposable
{
    private readonly Rig _rig = new();
    private readonly List<string> _heard = [];

    public PopupTests()
    {
        // Set before the core is installed, so that its services find them. The server address
        // points back to this machine, so the tests need no outside service.
        ApiSettings.Current = new("http://127.0.0.1:1", "device", "1.4.0", Path.GetTempPath());
        DiContainer.Clear();
        CoreRoot.Install(_rig.Stage);
        // The last test looks for this node by its name to see that the scene can be reached
        // again.
        _rig.Stage.Scenes.Open(new Node("Home") { new Panel { Color = Theme.Gold } });
        _rig.Advance(1);
    }

    private IWindowSystem Windows => DiContainer.Get<IWindowSystem>()!;

    public void Dispose()
    {
        _rig.Dispose();
        DiContainer.Clear();
    }

    [Fact]
    public void A_question_is_answered_or_put_away()
    {
        var question = new ConfirmPopupArgs { DirectMessage = "Mend it?", OnConfirm = () => _heard.Add("yes"), OnCancel = () => _heard.Add("no"), ConfirmIcon = Sign.Diamond, ConfirmIconAmount = 12345 };
        Open<ConfirmPopupPresenter>(question);
        _rig.Picture("popup-confirm").Dispose();
        // Whoever taps twice has still answered once.
        Vector2 button = _rig.Find("ConfirmButton").WorldCenter;
        _rig.Tap(button);
        _rig.Advance(.05);
        // The second tap lands on the remembered position while the popup is still closing, and
        // must not confirm again.
        _rig.Tap(button);
        _rig.Advance(.5);
        // The same arguments serve a second time, so an answer given before must not block a new
        // one.
        Open<ConfirmPopupPresenter>(question);
        _rig.Tap("CloseButton");
        _rig.Advance(.5);
        Assert.Equal(["yes", "no"], _heard);
        Assert.False(Windows.IsWindowOpenedAny());
    }

    [Theory]
    [InlineData("", "new_version_elsewhere")]
    [InlineData("https://example.org/solvira", "new_version_message")]
    public void An_old_version_leads_to_the_new_one_where_there_is_a_page(string page, string message)
    {
        var desk = new Desk();
        _rig.Stage.Platform = desk;
        // Set before the popup opens. With an empty page the popup shows another message and leads
        // nowhere.
        DiContainer.Get<UserSettingsData>()!.NewVersionPage = page;
        Open<NewVersionAlertPopupPresenter>(new NewVersionAlertPopupArgs());
        Assert.Contains(_rig.Stage.Root.GetAll<Label>(), label => label.Text == LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, message));
        _rig.Tap("CloseButton");
        _rig.Tap(new Vector2(540, 100));
        _rig.Advance(.5);
        // Two taps were made, one on the button and one beside the popup, yet the page is opened
        // once at most.
        Assert.Equal(page.Length == 0 ? [] : [page], desk.Opened);
        Assert.False(Windows.IsWindowOpenedAny());
    }

    /// <summary>
    /// Both Chinese languages have a date format of their own but share the English account, as
    /// there is none for them.
    /// </summary>
    [Theory]
    [InlineData(SystemLanguage.English, "Feb 28", "en")]
    [InlineData(SystemLanguage.Korean, "2월 28일", "ko")]
    [InlineData(SystemLanguage.Japanese, "2月28日", "ja")]
    [InlineData(SystemLanguage.ChineseTraditional, "2月28日", "en")]
    [InlineData(SystemLanguage.ChineseSimplified, "2月28日", "en")]
    public void Notices_lead_out_of_the_game_once(SystemLanguage language, string day, string account)
    {
        var desk = new Desk();
        _rig.Stage.Platform = desk;
        LanguageSettingHelper.ChangeLanguage(language);
        (TwitterLink.BaseUrl, TwitterLink.AccountScreenNameEN, TwitterLink.AccountScreenNameKR, TwitterLink.AccountScreenNameJP) = ("https://example.org/", "en", "ko", "ja");
        try
        {
            // The last second of the day: a shift to a later time zone would show the first of
            // March instead.
            Open(new SNSEventPopupArgs(GiftStruct.VideoCamera, new(2026, 2, 28, 23, 59, 59)));
            _rig.Picture("notice-gift-" + language).Dispose();
            string name = LanguageSettingHelper.GetGiftName(GiftStruct.VideoCamera);
            // The signs around the name are the ends of markup tags, so the gift's name has to be
            // set apart from the rest of the text.
            Assert.Contains(_rig.Stage.Root.GetAll<Label>(), label => label.Text.Contains(day) && label.Text.Contains($">『{name}』<"));
            _rig.Tap("CloseButton");
            _rig.Advance(.5);
            Open(new TwitterEventPopupArgs());
            _rig.Picture("notice-account-" + language).Dispose();
            TapTwice();
            Open(new ExhibitionPopupArgs("https://example.org/exhibition"));
            _rig.Picture("notice-exhibition-" + language).Dispose();
            TapTwice();
            // Two entries mean that closing the gift notice opened nothing and that each double
            // tap opened its page once.
            Assert.Equal(["https://example.org/" + account, "https://example.org/exhibition"], desk.Opened);
            Assert.False(Windows.IsWindowOpenedAny());
        }
        finally
        {
            TwitterLink.BaseUrl = TwitterLink.AccountScreenNameEN = TwitterLink.AccountScreenNameKR = TwitterLink.AccountScreenNameJP = "";
            LanguageSettingHelper.ChangeLanguage(SystemLanguage.English);
        }

        // Both taps use the position found before the first, as the button may be gone by the
        // second.
        void TapTwice()
        {
            Vector2 button = _rig.Find("ConfirmButton").WorldCenter;
            _rig.Tap(button);
            _rig.Tap(button);
            _rig.Advance(.5);
        }
    }

    [Fact]
    public void What_the_player_writes_goes_back_unchanged()
    {
        Open<InputPopupPresenter>(new InputPopupArgs { Message = "What do they call you?", DefaultValue = "Rob", CharacterLimit = 6, OnClickConfirm = _heard.Add });
        _rig.Tap("Input");
        // Moves the cursor behind the default value, so that the typed text is added to "Rob".
        _rig.Press(Key.End);
        _rig.Type("in the great");
        _rig.Picture("popup-input").Dispose();
        _rig.Tap("SendButton");
        _rig.Advance(.5);
        // The limit of six cuts "Robin the great" after the space, and that space must come back
        // untrimmed.
        Assert.Equal(["Robin "], _heard);
    }

    [Theory]
    [InlineData(SystemLanguage.English)]
    [InlineData(SystemLanguage.Korean)]
    [InlineData(SystemLanguage.Japanese)]
    [InlineData(SystemLanguage.ChineseTraditional)]
    [InlineData(SystemLanguage.ChineseSimplified)]
    public void Escape_closes_one_window_and_asks_before_the_game_ends(SystemLanguage language)
    {
        LanguageSettingHelper.ChangeLanguage(language);
        Open<AffectionLevelUpPopupPresenter>(new AffectionLevelUpPopupArgs { CharacterId = "ena", PreviousLevel = 2, ChangedLevel = 3 });
        _rig.Picture("popup-affection-" + language).Dispose();
        _rig.Press(Key.Escape);
        _rig.Advance(.3);
        _rig.Press(Key.Escape);
        _rig.Advance(.3);
        // After two presses nothing is open, not even the question about leaving; only the third
        // press brings that up.
        Assert.False(Windows.IsWindowOpenedAny());
        _rig.Press(Key.Escape);
        _rig.Advance(.5);
        Assert.True(Windows.IsWindowOpened<ConfirmPopupPresenter>());
        _rig.Picture("popup-exit-" + language).Dispose();
        _rig.Tap("ConfirmButton");
        Assert.True(_rig.Stage.Lifecycle.IsQuitting);
        LanguageSettingHelper.ChangeLanguage(SystemLanguage.English);
    }

    [Fact]
    public void What_is_shared_can_be_copied()
    {
        string gift = Path.Combine(Path.GetTempPath(), "solvira-gift.png");
        using SKBitmap picture = _rig.Picture("share-before");
        // Writes a real picture, so that the sheet has an image to show for the path.
        File.WriteAllBytes(gift, picture.Encode(SKEncodedImageFormat.Png, 100).ToArray());
        ShareSheetPresenter.Share([gift]);
        _rig.Advance(.5);
        _rig.Picture("popup-share").Dispose();
        _rig.Tap("Copy");
        // For a file the copy is its path; for shared text, further down, it is the text itself.
        Assert.Equal(gift, _rig.Stage.Platform.Clipboard);
        _rig.Tap("CloseButton");
        _rig.Advance(.5);
        ShareSheetPresenter.Share("Come to the abbey: https://example.com/?code=1234");
        _rig.Advance(.5);
        _rig.Tap("Copy");
        Assert.StartsWith("Come to", _rig.Stage.Platform.Clipboard);
        _rig.Picture("popup-share-text").Dispose();
    }

    [Fact]
    public void Notifications_come_one_after_the_other()
    {
        DateTime now = _rig.Clock.Now;
        // Both are due at the same moment, so the one planned first is shown first and the other
        // has to wait.
        _rig.Stage.Platform.Notifications.Plan(new(1, "energy", "Full of energy", "The board is waiting, and so is the coffee.", now.AddSeconds(3)));
        _rig.Stage.Platform.Notifications.Plan(new(2, "coin", "A free coin", "It lies in the store.", now.AddSeconds(3)));
        _rig.Advance(5);
        _rig.Picture("notification").Dispose();
        // Whoever taps twice has put one away.
        Vector2 card = _rig.Find("Notifications/Card").WorldCenter;
        _rig.Tap(card);
        _rig.Advance(.05);
        _rig.Tap(card);
        _rig.Advance(1);
        // Had the second tap counted as well, the coin's card would be gone too.
        Assert.Equal("A free coin", _rig.Find("Notifications/Card").GetAll<Label>()[0].Text);
        _rig.Advance(10);
        // The banner must vanish untouched and leave nothing behind that would catch taps near the
        // top of the screen.
        Assert.Null(_rig.Stage.Pointers.NodeAt(new(540, 1800))?.GetAbove<NotificationBanner>());
    }

    [Fact]
    public void Hammering_on_everything_leaves_no_dead_screen()
    {
        // The fixed seed makes each run repeat the same choices, so a failure can be followed up.
        var random = new Random(7);
        // Openings are not awaited, so windows can overlap with others that are still opening or
        // closing. Confirming the question even opens a further window from within its callback.
        Action[] windows =
        [
            () => Windows.OpenWindow<ConfirmPopupPresenter>(random.Next(2) == 0, random.Next(2) == 0, new ConfirmPopupArgs { DirectMessage = "Again?", OnConfirm = () => Windows.OpenOnce(new MessagePopupArgs { Message = "Well then." }) }).Forget(),
            () => Windows.OpenWindow<AffectionLevelUpPopupPresenter>(random.Next(2) == 0, true, new AffectionLevelUpPopupArgs { CharacterId = "zeki" }).Forget(),
            () => Windows.OpenOnce(new InputPopupArgs { Message = "Name?", CharacterLimit = 9 }),
            () => LoadingManager.FakeSubLoading(random.NextSingle() * 2).Forget(),
            Windows.CloseWindowAll,
        ];
        for (int i = 0; i < 4000; i++)
        {
            // Of twelve equally likely numbers, 0 runs one of the window actions, 1 presses Escape
            // and the other ten tap somewhere in the middle band of the screen, where popups have
            // their buttons.
            switch (random.Next(12))
            {
                case 0:
                    _rig.Do(windows[random.Next(windows.Length)]);
                    break;
                case 1:
                    _rig.Press(Key.Escape);
                    break;
                default:
                    _rig.Tap(new Vector2(random.Next(1080), random.Next(500, 1400)));
                    break;
            }
        }

        // The pretended loading lasts less than two seconds, so three are enough for it to end
        // before the remaining windows are closed.
        _rig.Advance(3);
        _rig.Do(Windows.CloseWindowAll);
        _rig.Advance(1);
        Assert.False(Windows.IsWindowOpenedAny());
        // A blocker left over after the last window would let the player see the scene but not
        // touch it.
        Assert.False(_rig.Stage.Pointers.IsBlocked);
        Assert.Equal("Home", _rig.Stage.Pointers.NodeAt(new(540, 960))!.Name);
    }

    private void Open<TPresenter>(IWindowArgs<TPresenter> args) where TPresenter : IWindowPresenter, new()
    {
        Windows.Open(args).Forget();
        // Half a second lets the popup finish its entrance, so that its buttons can be found and
        // tapped.
        _rig.Advance(.5);
    }

    private sealed class Desk : Platform
    {
        public List<string> Opened { get; } = [];

        /// <summary>
        /// Records the address and reports success, so no browser is started.
        /// </summary>
        protected override bool Open(Uri address)
        {
            Opened.Add(address.AbsoluteUri);
            return true;
        }
    }
}

/*
 * Puts the title screen together and switches what stands at its lower edge. The login buttons,
 * the start button and the download progress share that place, and each Show method goes through
 * Show, which leaves at most one of them active. Build makes the three nodes first, hides them,
 * and hands the finished canvas to Boot. The scenery behind them is chosen by which pictures
 * TitleArt has at that moment, and ShowArt can build it anew later. Music starts once the
 * addressables are initialized.
 */
using Solvira.Core.UserData;
using Solvira.Net;
using Solvira.UI;
using Solvira.UI.Audio;
using Solvira.UI.Popups;

namespace Solvira.Title;

/// <summary>The first thing that a player sees: places that drift by, the café's board, and the next step below it.</summary>
public sealed class TitleCanvas : Component
{
    private const string Google = "google.com";
    private const string Apple = "apple.com";
    /// <summary>
    /// Measured from the top. On a height of 1920 the ground of Dusk gets the lower 1000, and the
    /// sun, 300 high from 770 on, has its middle exactly on the horizon.
    /// </summary>
    private const float Horizon = 920;

    private readonly Node _loginButtons;
    private readonly Node _startButton;
    private readonly DownloadProgressComponent _progress;
    /// <summary>
    /// This outer node stays in the tree for good; only the scenery inside it is exchanged by
    /// ShowArt.
    /// </summary>
    private readonly Node _scenery = new("Scenery") { Scenery() };

    private TitleCanvas(Node loginButtons, Node startButton, Node progress)
    {
        _loginButtons = loginButtons;
        _startButton = startButton;
        // The node must carry a DownloadProgressComponent, as the one from its own Build does; the
        // component is kept because ShowProgress feeds it.
        _progress = progress.Get<DownloadProgressComponent>()!;
    }

    public static Node Build()
    {
        Node login = Kit.Column(Gap.M).At(Place.Bottom(192, 680, 128));
        // The button has no action yet; ShowStart sets one before it makes the button visible.
        Node start = Choice("StartButton", HomeUIKeys.StartGame, Look.Main, null).At(Place.Bottom(192, 680, 128));
        Node progress = DownloadProgressComponent.Build().At(Place.Bottom(128, 800, 190));
        var title = new TitleCanvas(login, start, progress);
        title.ShowNothing();
        return new Node("Title")
        {
            title,
            new Boot(title),
            title._scenery,
            login,
            start,
            progress,
            Kit.Text("v" + ApiSettings.Current.AppVersion, Theme.Tiny, Theme.OnDark.Strong(.6f), TextAlign.Center).At(Place.BottomRow(76, 34)),
        };
    }

    protected override void Created()
    {
        // Listening comes before the check, so the music starts whether the initialization is
        // already done or still to come.
        AddressablesUtil.OnInitialized += PlayMusic;
        if (AddressablesUtil.IsInitialized)
            PlayMusic();
    }

    /// <summary>
    /// The event is static and outlives this screen; without this, a late initialization would
    /// start the title music after the title is gone.
    /// </summary>
    protected override void Destroyed() => AddressablesUtil.OnInitialized -= PlayMusic;

    /// <summary>Lets the pictures that were painted meanwhile take the place of what stood in for them.</summary>
    internal async Task ShowArt()
    {
        // The first child is what is shown now. A second call has to wait until this one has
        // ended, or it would pick the same child again.
        Node substitute = _scenery.Children[0], painted = Scenery();
        painted.Alpha = 0;
        _scenery.Add(painted);
        // The old scenery stays beneath until the new one is fully opaque, so no gap shows through
        // during the fade.
        await painted.FadeTo(1, .6f);
        substitute.Destroy();
    }

    internal void ShowNothing() => Show(null);

    /// <summary>Offers the providers that the server knows by now, and the guest.</summary>
    internal void ShowLogin()
    {
        IAuthManager auth = DiContainer.Get<IAuthManager>()!;
        IAccountService accounts = DiContainer.Get<IAccountService>()!;
        // Emptied first, so that a second call brings the list up to date instead of doubling the
        // buttons.
        _loginButtons.DestroyChildren();
        AddProvider("AppleLogin", Apple, auth.SignInApple);
        AddProvider("GoogleLogin", Google, auth.SignInGoogle);
        _loginButtons.Add(Choice("GuestLogin", HomeUIKeys.PlayAsGuest, Look.Main, auth.SignInAnonymously));
        Show(_loginButtons);

        void AddProvider(string name, string provider, Action signIn)
        {
            // A provider that the server doesn't offer gets no button; the guest button is added
            // without such a check. The localized text is a pattern into which the provider's name
            // is put.
            if (accounts.Offers(provider))
                _loginButtons.Add(Kit.Button(name, new Button(signIn), string.Format(
                    LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.SignInWith), accounts.NameOf(provider)), Look.Quiet, 128));
        }
    }

    internal void ShowStart(Action start)
    {
        // Assigned rather than added, so only the action of the latest call runs.
        _startButton.Get<Button>()!.Clicked = start;
        Show(_startButton);
    }

    internal void ShowProgress(double progress, string label)
    {
        // Repeated with each report, so the first one also replaces whatever was shown before. The
        // label is a key in the HomeUI table, not finished text.
        Show(_progress.Node);
        _progress.SetData(progress, LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, label));
    }

    /// <summary>Tells the player something, and ends when they have put it away.</summary>
    internal async Task Tell(string message, string button = HomeUIKeys.PopupUnderstood)
    {
        // Open is awaited only for the opening; this flag, set by OnClose, tells when the player
        // is done. Lifetime bounds the waiting, should the title go first. The message is finished
        // text, while button is a key.
        bool isClosed = false;
        await DiContainer.Get<IWindowSystem>()!.Open(new MessagePopupArgs
        {
            Message = message,
            ButtonKey = button,
            OnClose = () => isClosed = true,
        });
        await Wait.Until(() => isClosed, Lifetime);
    }

    internal Task TellKey(string key) => Tell(LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, key));

    /// <summary>
    /// Takes a key of the HomeUI table, and an action that may be null when it is set later.
    /// </summary>
    private static Node Choice(string name, string text, Look look, Action? chosen) =>
        Kit.Button(name, new Button { Clicked = chosen }, (LOCALIZATION_DATA_TABLE.HomeUI, text), look, 128);

    /// <summary>
    /// The picture of the highway alone decides between the painted places and Dusk. The shades lie
    /// over the background, and the board comes after them so that they don't darken it.
    /// </summary>
    private static Node Scenery() => new("Scenery")
    {
        TitleArt.Find("Title/highway") == null ? Dusk() : new Node("Background") { Places() },
        new Node("Shade", Place.TopRow(0, 900)) { Fade(.45f, 0) },
        new Node("Shade", Place.BottomRow(0, 770)) { Fade(0, .6f) },
        TitleBoard.Build(),
    };

    /// <summary>The colours of the evening, as long as nobody has painted it.</summary>
    private static Node Dusk() => new("Dusk")
    {
        new Node("Sky", Place.TopRow(0, Horizon)) { new Panel { Color = SKColor.Parse("#4a3a70"), ColorBelow = SKColor.Parse("#f0a878") } },
        new Node("Sun", Place.TopLeft(390, Horizon - 150, 300, 300)) { new Panel { Color = SKColor.Parse("#ffe0a6"), Radius = 150 } },
        new Node("Ground", Place.BottomRow(0, 1920 - Horizon)) { new Panel { Color = SKColor.Parse("#8d7096"), ColorBelow = SKColor.Parse("#4d3f60") } },
    };

    /// <summary>The road home, the light at its end, and where it leads.</summary>
    private static TitleBackgroundHandler Places() => new()
    {
        // The event only switches the moving pictures on; they are always in season.
        EventStoryType = EventStoryType.Xmas2025,
        OverrideStartDate = "2000-01-01",
        OverrideEndDate = "2999-12-31",
        OverrideBackgrounds = [.. new[] { "Title/highway", "Title/cafe-interior", "Title/abbey" }.Select(key => new BackgroundWithLogos(TitleArt.Find(key)))],
        RandomizeOverrideOrder = false,
        BackgroundMoveTime = 20,
        BackgroundChangeCurve = Ease.InOutCubic,
    };

    /// <summary>
    /// Both numbers are strengths of the same shade: .45 and 0 darken the top edge and run out
    /// downwards. Touches pass through.
    /// </summary>
    private static Panel Fade(float above, float below) =>
        new() { Color = Theme.Shade.Strong(above), ColorBelow = Theme.Shade.Strong(below), TakesTouches = false };

    private static void PlayMusic() => AudioManager.Instance?.PlaySceneBGM(nameof(SceneType.Title), true, true, 1);

    /// <summary>
    /// Null equals none of the three, so it hides them all.
    /// </summary>
    private void Show(Node? node)
    {
        foreach (Node other in new[] { _loginButtons, _startButton, _progress.Node })
            other.Active = other == node;
    }
}

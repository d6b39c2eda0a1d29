/*
 * Plays the film of a memory in a loop, with a still beneath it and discs and a slider to control
 * it. The presenter only hands over the two addresses; the window does the rest. Prepared starts
 * the film, and Failed brings up a notice. Update lets the slider follow the film, while a slider
 * moved by the player makes the film jump. ShowState draws the icons anew from the state of the
 * player after a start, a failure or a tap.
 */
using Solvira.UI;

namespace Solvira.Memories.Viewers;

/// <summary>Plays a film again and again.</summary>
public abstract class GiftVideoPlayerBase<TArgs> : GiftViewerPresenter<GiftVideoWindow, TArgs>
    where TArgs : GiftViewerArgs
{
    /// <summary>
    /// Takes pictures as well as films, so more than one file may be saved or shared. The endings
    /// are compared exactly: "a.mp4" is taken, "a.MP4" is not. A missing list counts as empty.
    /// </summary>
    protected override IEnumerable<string> Files => (Entry.file_list ?? []).Where(static name => name.EndsWith(".png", StringComparison.Ordinal) || name.EndsWith(".mp4", StringComparison.Ordinal));

    protected override void OnInitialize(TArgs args)
    {
        base.OnInitialize(args);
        View.SetVideoUrl(MemoryFiles.VideoOf(Entry), MemoryFiles.PictureOf(Entry));
    }
}

/// <summary>A film with its own controls. Its still stands there until it begins.</summary>
public sealed class GiftVideoWindow : GiftViewerWindow, ITemplate
{
    /// <summary>So many seconds the slider may differ from the film before the player must have moved it.</summary>
    private const double Tolerance = 1;

    private readonly Picture _still = new() { Fit = PictureFit.Inside, TakesTouches = false };
    private readonly VideoPlayer _videoPlayer = new() { Loop = true, TakesTouches = false };
    private readonly Slider _slider = new();
    private readonly Node _failure = new("Failure", Place.Middle(800, 130))
    {
        Surfaces.Glass(),
        Kit.Text((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.VideoLoadingFailed), Theme.Body, Theme.OnDark, TextAlign.Center).At(Place.Fill(Gap.M, Gap.S, Gap.M, Gap.S)),
    };

    private Icon _play = null!;
    private Icon _mute = null!;

    public static Node Build()
    {
        var window = new GiftVideoWindow();
        Node play = Kit.Disc("PlayButton", new Button(() => Tap(window.OnPlayButtonClicked)), Sign.Auto, dark: true, size: 110);
        Node mute = Kit.Disc("MuteButton", new Button(() => Tap(window.OnMuteButtonClicked)), Sign.Sound, dark: true, size: 110);
        (window._play, window._mute) = (play.GetBelow<Icon>()!, mute.GetBelow<Icon>()!);
        window._slider.Changed = window.OnSliderValueChanged;
        window._failure.Active = false;
        Node film = new("Film") { new Node("Still") { window._still }, new Node("Video") { window._videoPlayer }, window._failure };
        return window.Dress(film, Kit.Slider("Position", window._slider).Wide(), mute, play);
    }

    public void SetVideoUrl(string address, string still)
    {
        // Not awaited, so a slow still does not hold up the film.
        ShowStill(still).Forget();
        // Both handlers are attached before Open, so that no event of the opening is missed. They
        // are added at each call and not removed, so call this once for each window.
        _videoPlayer.Prepared += () =>
        {
            _videoPlayer.Play();
            ShowState();
        };
        _videoPlayer.Failed += error =>
        {
            Log.Warning("VideoPlayer Error: " + error);
            _failure.Active = true;
            ShowState();
        };
        _videoPlayer.Open(address);
    }

    protected override void Update()
    {
        // A length of zero would make the division meaningless. SetWithoutNotify keeps this
        // movement from coming back as a jump through OnSliderValueChanged. At 15 of 60 seconds
        // the slider stands at 0.25.
        if (_videoPlayer is { IsPlaying: true, Length: > 0 })
            _slider.SetWithoutNotify((float)(_videoPlayer.Time / _videoPlayer.Length));
    }

    private async Task ShowStill(string address) => _still.Sprite = await ImageLoader.LoadSprite(address);

    private void OnPlayButtonClicked()
    {
        if (_videoPlayer.IsPlaying)
            _videoPlayer.Pause();
        else
            _videoPlayer.Play();
        ShowState();
    }

    private void OnMuteButtonClicked()
    {
        _videoPlayer.Muted = !_videoPlayer.Muted;
        ShowState();
    }

    private void OnSliderValueChanged(float value)
    {
        // The slider gives a share of the length. In a film of 40 seconds, 0.5 means second 20:
        // from 19.4 nothing happens, as 0.6 lies within the tolerance, but from 12 the film jumps.
        double target = _videoPlayer.Length * value;
        if (Math.Abs(_videoPlayer.Time - target) > Tolerance)
            _videoPlayer.Time = target;
    }

    private void ShowState()
    {
        // The play disc shows what a tap will do, the mute disc how things stand now.
        _play.Sign = _videoPlayer.IsPlaying ? Sign.Pause : Sign.Auto;
        _mute.Sign = _videoPlayer.Muted ? Sign.Silent : Sign.Sound;
    }
}

/*
 * Shows on the board that auto-merge is running. Update compares the root's visibility with the
 * service's IsActive in each frame, and a change shows or hides the root and starts both the large
 * notice and the remaining time. The notice fades by a tween, while the time is hidden by Update
 * once _remainingTimeHideAt is reached. A tap on the magnet sets that moment anew.
 */
using Solvira.UI;

namespace Tavrel.Game.UI.Components;

/// <summary>Hangs on the board while things merge by themselves. A tap shows for a moment how long they still will.</summary>
public sealed class AutoMergeStatusIndicatorComponent : Component
{
    private const double RemainingTimeVisibleDuration = 3;
    private const float AutoMergeDetectPopupDuration = 1;
    private const float AutoMergeDetectFadeDuration = .5f;

    private readonly Label _remainingTimeText = new();
    private readonly TimeLeft _timeLeft;
    private readonly Node _remainingTimeRoot;
    private readonly Node _autoMergeDetectRoot;
    private readonly Node _root;
    private IAutoMergeService _autoMergeService = null!;
    private Tween? _autoMergeDetectTween;
    /// <summary>
    /// In unscaled time, like the clock it is compared with, so that a slowed or halted game
    /// doesn't hold the display open.
    /// </summary>
    private double _remainingTimeHideAt;

    private AutoMergeStatusIndicatorComponent()
    {
        // Writes into the same label that the timer below displays.
        _timeLeft = new(_remainingTimeText);
        _remainingTimeRoot = Kit.Timer(_remainingTimeText, Theme.OnDark).On(Surfaces.Glass(30), new Padding(Gap.M, 12)).At(Place.TopRight(92, 462, 170, 60));
        _autoMergeDetectRoot = new("Detected", Place.Middle(380, 0, 0, -150))
        {
            Surfaces.Glass(44),
            new ContentFitter(),
            new VerticalGroup { Padding = Gap.L, Spacing = Gap.M, Align = Align.Middle },
            Kit.Symbol(Sign.Magnet, 130),
            Kit.Text((LOCALIZATION_DATA_TABLE.MergeGameUI, MergeGameUIKeys.AutoMergeRunning), Theme.Label, Theme.OnDark, TextAlign.Center),
        };
        // Neither keeps anybody from the board.
        _remainingTimeRoot.LetsTouchesThrough = _autoMergeDetectRoot.LetsTouchesThrough = true;
        // It stands at the edge of the board, where it covers nothing that could be merged.
        Node magnet = new("MagnetButton", Place.TopRight(4, 444, 72, 96))
        {
            new Panel { Color = Theme.Card, Radius = 36, StrokeColor = Theme.Gold, StrokeWidth = 5, Shadow = Surfaces.Shade(.26f, 5, 8) },
            new Button(ShowRemainingTime),
            Kit.Symbol(Sign.Magnet, 44),
        };
        _root = new("Root") { magnet, _remainingTimeRoot, _autoMergeDetectRoot };
        _root.Active = false;
    }

    public static Node Build()
    {
        var indicator = new AutoMergeStatusIndicatorComponent();
        // The indicator stands beside the root and not inside it, so hiding the root doesn't hide
        // the node whose Update has to show it again.
        return new("AutoMergeStatus") { new Canvas { Order = FieldRenderSortingOrders.BoardOverlay }, indicator, indicator._root };
    }

    protected override void Started() => _autoMergeService = DiContainerGame.Get<IAutoMergeService>()!;

    protected override void Update()
    {
        // True in both directions: when a run ends, the two calls below also happen, but under a
        // hidden root.
        if (_root.Active != _autoMergeService.IsActive)
        {
            _root.Active = _autoMergeService.IsActive;
            ShowAutoMergeDetect();
            ShowRemainingTime();
        }

        if (!_root.Active || !_remainingTimeRoot.Active)
            return;
        _timeLeft.Show(_autoMergeService.RemainingSeconds);
        _remainingTimeRoot.Active = Stage.Clock.UnscaledTime < _remainingTimeHideAt;
    }

    /// <summary>
    /// Shown at 10, the time disappears in the first frame at 13 or later. Another tap before then
    /// prolongs it.
    /// </summary>
    private void ShowRemainingTime()
    {
        _remainingTimeRoot.Active = true;
        _remainingTimeHideAt = Stage.Clock.UnscaledTime + RemainingTimeVisibleDuration;
    }

    private void ShowAutoMergeDetect()
    {
        // A tween still running from before would go on fading the notice and hide it too early.
        // Alpha is set back because the last fade left it at 0. The notice stays for 1 second,
        // fades for 0.5 and is then switched off.
        _autoMergeDetectTween?.Kill();
        (_autoMergeDetectRoot.Alpha, _autoMergeDetectRoot.Active) = (1, true);
        _autoMergeDetectTween = _autoMergeDetectRoot.FadeTo(0, AutoMergeDetectFadeDuration).After(AutoMergeDetectPopupDuration).InRealTime()
            .OnComplete(() => _autoMergeDetectRoot.Active = false);
    }
}

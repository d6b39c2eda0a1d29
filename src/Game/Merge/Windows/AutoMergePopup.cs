/*
 * Shows the remaining auto-merge time and a button that starts or stops auto-merging. The
 * presenter reads all state from IAutoMergeService and pushes it into the window, once at the
 * start and again on each Update of the window, so the service needs no change events for the
 * display. The window only forwards taps and ticks as events and remembers the last status it
 * drew. A tap without the right to activate, or the service's report that time is up, opens the
 * charge popup.
 */
using Solvira.UI;
using Tavrel.Game.UI.Components;

namespace Tavrel.Game.Windows;

public sealed record AutoMergePopupArgs : IWindowArgs<AutoMergePopupPresenter>;

/// <summary>Switches auto-merge on and off. When its time is used up, it leads to where there is more.</summary>
public sealed class AutoMergePopupPresenter : WindowPresenter<AutoMergePopupWindow, WindowModel>
{
    private readonly IAutoMergeService _autoMergeService = DiContainerGame.Get<IAutoMergeService>()!;

    protected override void OnInitialize(IWindowArgs? args)
    {
        RefreshView();
        _autoMergeService.OnTimeExhausted += OnTimeExhausted;
        View.ToggleButtonClickedEvent += OnToggleButtonClicked;
        View.UpdateTickEvent += RefreshView;
    }

    protected override void OnDestroyWindow()
    {
        // The service comes from the container and isn't owned by this popup, so it would go on
        // calling a destroyed presenter if this handler stayed. The view's events need no such
        // step, as they belong to the window itself.
        _autoMergeService.OnTimeExhausted -= OnTimeExhausted;
        base.OnDestroyWindow();
    }

    private void RefreshView()
    {
        View.SetRemainingTime(_autoMergeService.RemainingSeconds);
        View.SetStatus(_autoMergeService.IsActive, _autoMergeService.CanActivate);
    }

    private void OnToggleButtonClicked()
    {
        // Without CanActivate the tap changes nothing in the service and this popup stays open
        // beneath the charge popup. The other way round, the tap switches auto-merge and closes
        // the popup.
        if (!_autoMergeService.CanActivate)
        {
            OpenChargePopup();
            return;
        }

        if (_autoMergeService.IsActive)
            _autoMergeService.StopAutoMerge();
        else
            _autoMergeService.StartAutoMerge();
        WindowSystem.CloseWindow(this);
    }

    private void OnTimeExhausted()
    {
        RefreshView();
        OpenChargePopup();
    }

    private void OpenChargePopup() => WindowSystem.OpenOnce(new AutoMergeChargePopupArgs());
}

public sealed class AutoMergePopupWindow : WindowBase, ITemplate
{
    private readonly Label _remainingTimeText = new();
    private readonly Label _toggleButtonText = new();
    private readonly TimeLeft _timeLeft;
    private readonly Node _toggleButton;
    /// <summary>
    /// Null until the first SetStatus, so that call differs from whatever it is given and the
    /// button gets its look and text.
    /// </summary>
    private (bool, bool)? _status;

    public AutoMergePopupWindow()
    {
        _timeLeft = new(_remainingTimeText);
        // The lambda reads the event at the time of the tap, so the presenter may subscribe after
        // the window has been built.
        _toggleButton = Kit.Button("ToggleButton", new Button(() => ToggleButtonClickedEvent?.Invoke()), _toggleButtonText);
    }

    public event Action? ToggleButtonClickedEvent;

    public event Action? UpdateTickEvent;

    public static Node Build()
    {
        var window = new AutoMergePopupWindow { CloseButton = new Button() };
        return Kit.Popup(window, Kit.Tag(
            Kit.Question((LOCALIZATION_DATA_TABLE.MergeGameUI, MergeGameUIKeys.TitleAutoMerge)),
            Kit.Row(Gap.M, Kit.Space(), Kit.Symbol(Sign.Clock, 64, Theme.Quiet), Kit.Text(window._remainingTimeText, Theme.Display), Kit.Space()),
            Kit.Text((LOCALIZATION_DATA_TABLE.MergeGameUI, MergeGameUIKeys.DescAutoMerge), align: TextAlign.Center),
            window._toggleButton,
            Kit.Button("CloseButton", window.CloseButton, (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.PopupNotNow), Look.Quiet, 96)));
    }

    public void SetRemainingTime(float seconds) => _timeLeft.Show(seconds);

    public void SetStatus(bool isActive, bool canActivate)
    {
        // RefreshView comes here on each tick; comparing both flags first keeps the look and the
        // localized text from being set again while nothing has changed.
        if (_status == (isActive, canActivate))
            return;
        _status = (isActive, canActivate);
        _toggleButton.Get<ButtonLook>()!.Look = isActive ? Look.Quiet : Look.Main;
        // For example, (false, false) names the charge offer and (false, true) the start, both
        // with the main look; an active auto-merge gets the quiet look and the text for switching
        // off.
        _toggleButtonText.Text = MergeText.Of((isActive, canActivate) switch
        {
            (true, _) => MergeGameUIKeys.AutoMergeOff,
            (false, true) => MergeGameUIKeys.AutoMergeOn,
            (false, false) => MergeGameUIKeys.TitleAutoMergeCharge,
        });
    }

    protected override void Update()
    {
        base.Update();
        UpdateTickEvent?.Invoke();
    }
}

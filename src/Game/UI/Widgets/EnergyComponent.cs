/*
 * Keeps the energy number and the countdown to the next point up to date. Started subscribes to
 * the energy value and to StartChargingMessage, then calls CheckEnergyTimer. Each such message
 * replaces the running countdown, and a countdown that reaches zero fires EnergyRestoredMessage.
 * Disabling stops the countdown; enabling, or coming back to the app with a countdown set after at
 * least a second away, calls CheckEnergyTimer again.
 */
using Solvira.Core.UserData;

namespace Solvira.UI.Widgets;

/// <summary>Shows the player's energy and when the next point comes back.</summary>
/// <param name="energyText">The number.</param>
/// <param name="energyTimer">Shown while energy comes back.</param>
/// <param name="timerText">The countdown in it.</param>
public sealed class EnergyComponent(Label energyText, Node energyTimer, Label timerText) : Component
{
    private IMessageBus? _messageBus;
    private IEnergyService? _energyService;
    private UserResourceModel? _resources;
    private CancellationTokenSource? _countdown;
    private DateTime _lastAppPaused;

    protected override void Started()
    {
        _messageBus = DiContainer.Get<IMessageBus>();
        _energyService = DiContainer.Get<IEnergyService>();
        _resources = DiContainer.Get<UserResourceModel>();
        _resources?.Energy.Subscribe(ShowEnergy, true);
        _messageBus?.AddListener<StartChargingMessage>(OnStartCharging);
        Stage.Lifecycle.FocusChanged += OnFocus;
        _lastAppPaused = Stage.Clock.Now;
        // Comes after AddListener, so that a StartChargingMessage fired during this call is heard.
        _energyService?.CheckEnergyTimer();
    }

    protected override void OnEnabled()
    {
        // Null until Started has run; an enable before that leaves the first reading to Started.
        if (_resources == null)
            return;
        ShowEnergy(_resources.Energy.Value);
        _energyService?.CheckEnergyTimer();
    }

    protected override void OnDisabled() => StopCountdown();

    protected override void Destroyed()
    {
        _resources?.Energy.Unsubscribe(ShowEnergy);
        _messageBus?.RemoveListener<StartChargingMessage>(OnStartCharging);
        if (Node.Stage is { } stage)
            stage.Lifecycle.FocusChanged -= OnFocus;
    }

    private void ShowEnergy(int energy) => energyText.Text = $"{energy}";

    private void OnStartCharging(StartChargingMessage message)
    {
        StopCountdown();
        energyTimer.Active = message.RemainingTime >= 1;
        if (!energyTimer.Active)
            return;
        timerText.Text = TimeExtensions.FormatTime(message.RemainingTime);
        // While inactive, only the text is set and nothing counts; OnEnabled calls
        // CheckEnergyTimer later.
        if (!IsActive)
            return;
        _countdown = new CancellationTokenSource();
        CountDown(message.RemainingTime, _countdown.Token).Forget();
    }

    /// <summary>
    /// Takes whole seconds: from 3 it shows 2, 1 and 0, a second apart, and then fires the message.
    /// </summary>
    private async Task CountDown(long remaining, CancellationToken ended)
    {
        while (remaining > 0)
        {
            await Wait.RealSeconds(1, ended);
            timerText.Text = TimeExtensions.FormatTime(--remaining);
        }

        _messageBus?.Fire<EnergyRestoredMessage>();
    }

    private void StopCountdown()
    {
        _countdown?.Cancel();
        // OnFocus takes null to mean that there is no countdown to check.
        _countdown = null;
    }

    private void OnFocus(bool focused)
    {
        if (!focused)
            _lastAppPaused = Stage.Clock.Now;
        else if (_countdown != null && (Stage.Clock.Now - _lastAppPaused).TotalSeconds >= 1)
            _energyService?.CheckEnergyTimer();
    }
}

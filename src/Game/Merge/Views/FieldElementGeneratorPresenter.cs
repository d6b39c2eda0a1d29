/*
 * Turns messages about a generator's charge, opening, battery and spawn time into calls on the
 * gauges of its view. Messages that name a point go through If, so that only the presenter at that
 * cell runs its check; field-created and booster messages carry no such test. Update runs most of
 * the same checks after the base class has stored the element, because they read FieldElement,
 * Config and Model.
 */
using Solvira.Core.UserData;
using Tavrel.Game;
using Tavrel.Game.Field;

namespace Tavrel.Core.FieldElements;

/// <summary>Shows a generator, and keeps its gauges in step with what the rules make of it.</summary>
public sealed class FieldElementGeneratorPresenter : FieldElementPresenter
{
    private readonly FieldLogicModel _fieldLogicModel = DiContainerGame.Get<FieldLogicModel>()!;
    private readonly UserSettingsData _userSettingsData = DiContainer.Get<UserSettingsData>()!;

    public FieldElementGeneratorPresenter()
    {
        Heard.Add<CheckGeneratorMessage>(message => If(message.GeneratorPoint, CheckCharge));
        Heard.Add<GeneratorBusyMessage>(message => If(message.Point, Body.Refuse));
        Heard.Add<GeneratorOpenStartMessage>(message => If(message.GeneratorPoint, CheckOpening));
        Heard.Add<BatteryStateMessage>(message => If(message.GeneratorPoint, CheckBattery));
        Heard.Add<SpreadGeneratorTimerMessage>(message => If(message.GeneratorPoint, CheckSpread));
        Heard.Add<CheckEnableGeneratorMessage>(message => If(message.GeneratorPoint, CheckEnabled));
        Heard.Add<FieldCreatedMessage>(_ => CheckEnabled());
        Heard.Add<GeneratorBoosterEnabledChangedMessage>(_ => ShowBooster());
    }

    private new FieldElementGeneratorView View => (FieldElementGeneratorView)base.View;

    private ElementGeneratorSettings Settings => Config.GeneratorSettings;

    /// <summary>Some generators make nothing and are only there to be merged.</summary>
    private bool IsEvolutionOnly => Settings.GenerateItems.Sum(static product => product.Possibility) == 0;

    /// <summary>
    /// A point without a cell component counts as lying outside a locked region.
    /// </summary>
    private bool IsInLockedRegion => _fieldLogicModel.CellComponents.GetValueOrDefault(Model.Point) is { IsInLockedRegion: true };

    public override void Update(IFieldElement element)
    {
        base.Update(element);
        CheckCharge();
        // Has to follow CheckCharge, which hides the clock when something is left to drop; an
        // opening generator needs it shown again.
        CheckOpening();
        CheckBattery();
        CheckSpread();
        ShowBooster();
    }

    private void If(GridPoint point, Action check)
    {
        // Compares with the point in the model, so an element that was moved answers to its new
        // cell as soon as SetPoint has run.
        if (point == Model.Point)
            check();
    }

    private void CheckCharge()
    {
        if (FieldElement.GeneratorParameters is not { } generator)
            return;
        // With 0 left the clock starts on the charge time, but StartTimer ignores a time that is
        // already 0 or less.
        bool isReady = generator.AvailableToDrop.Value > 0;
        if (isReady)
            View.HideTimer();
        else
            View.Timer.StartTimer(generator.MinDropChargeTime, generator.MinDropFullChargeTime);
        ShowReady(isReady);
    }

    private void CheckOpening()
    {
        if (FieldElement.GeneratorOpenParameters is { IsOpening: true } opening)
            View.Timer.StartTimer(opening.RemainingTime, Settings.OpenTime);
    }

    private void CheckBattery()
    {
        if (!IsEvolutionOnly && FieldElement.GeneratorParameters is { } generator)
            View.Battery.StartBatteryState(generator.AvailableToDrop, Settings.ChargeRules.Life);
    }

    private void CheckSpread()
    {
        if (FieldElement.SpreadGeneratorParameters is not { } spread)
            return;
        // In a locked region the clock goes and ShowReady keeps the sparks off as well. A ready
        // generator outside one needs no HideTimer here, since the clock hides itself when its
        // time reaches 0.
        bool isReady = spread.RemainSpawnTime.Value <= 0;
        if (IsInLockedRegion)
            View.HideTimer();
        else if (!isReady)
            View.Timer.StartTimer(spread.RemainSpawnTime, Settings.ChargeTime);
        ShowReady(isReady);
    }

    private void CheckEnabled()
    {
        if (FieldElement.SpreadGeneratorParameters != null)
            CheckSpread();
        else
            ShowReady(true);
    }

    /// <summary>
    /// Readiness alone is not enough: a charged generator whose possibilities add up to 0 stays
    /// without sparks.
    /// </summary>
    private void ShowReady(bool isReady) => View.ShowEnableGenerator(isReady && !IsEvolutionOnly && !IsInLockedRegion);

    private void ShowBooster()
    {
        // Reads the stored setting and not the message, so that Update can take the same path.
        View.SetEnableGeneratorBoosterMode(_userSettingsData.MergeBoosterEnabled);
        View.Battery.SetBatteryBoosterMode(_userSettingsData.MergeBoosterEnabled);
    }
}

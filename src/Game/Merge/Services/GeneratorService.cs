/*
 * Runs the timers of the generators on the board: opening, charging and spreading. Messages about
 * loaded, created, merged, split and removed elements keep the list in FieldLogicModel up to date,
 * and Update moves each listed generator outside locked regions on by one frame. After a long
 * pause CatchUp takes the place of that step and skips the whole gap at once.
 * FieldLogicModel.OpeningGenerator holds the one place for opening; TryOpen takes it, and
 * FinishOpening or Forget frees it. Results go out as messages.
 */
using Solvira.ApiTypes.Purchase;
using Solvira.Core.UserData;
using Tavrel.Game.Field;
using Tavrel.Game.Windows;

namespace Tavrel.Game.Services;

/// <summary>What the player can do for a generator that is closed or empty.</summary>
public interface IGeneratorsService
{
    /// <summary>Begins to open a closed generator; one at a time.</summary>
    void TryOpen(IFieldElement generator);

    /// <summary>
    /// Pays first and opens only if the payment succeeds; the generator need not have begun to
    /// open.
    /// </summary>
    void TrySkipOpening(IFieldElement generator);

    void TrySkipCharging(IFieldElement generator);

    void ChargeByAdReward(IFieldElement generator);
}

/// <summary>Lets the generators of the board charge, open and spread while the player looks on, and catches up when he was away.</summary>
public sealed class GeneratorService : IGeneratorsService, IInitializable, IUpdatable, IDisposable
{
    /// <summary>What an advert takes off the wait, in seconds.</summary>
    private const int AdRewardChargeSeconds = 300;

    /// <summary>A longer pause between two frames means that the game slept.</summary>
    private const int BackgroundResumeGapSeconds = 1;

    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    /// <summary>
    /// UnscaledTime at the last Update, or at construction before the first one. CatchUp measures
    /// the gap from here.
    /// </summary>
    private double _lastRealtime = Stage.Current.Clock.UnscaledTime;

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private IWindowSystem WindowSystem { get; set; } = null!;

    [Introduce]
    private UserSettingsData UserSettingsData { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private ICurrencyService CurrencyService { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private FieldLogicModel FieldLogicModel { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private ISpreadGeneratorService SpreadGeneratorService { get; set; } = null!;

    /// <summary>
    /// The list belongs to FieldLogicModel and is shared, so it is changed in place and never
    /// replaced here.
    /// </summary>
    private List<IFieldElement> Generators => FieldLogicModel.AllGenerators;

    public void Initialize()
    {
        _heard.Add<LoadedGameMessage>(_ => FindGenerators());
        _heard.Add<RemoveElementMessage>(message => Forget(message.RemoveAtPoint));
        _heard.Add<MergeElementsMessage>(message => Meet(message.NewElement));
        _heard.Add<SplitElementMessage>(message =>
        {
            // Meet clears the point only for a generator. If the first half is none, the old entry
            // would stay in the list without this call.
            Forget(message.SplitElement1.InfoParameters.LogicPosition);
            Meet(message.SplitElement1);
            Meet(message.SplitElement2);
        });
        _heard.Add<CreateElementMessage>(message => Meet(message.NewElement));
        _heard.Add<GeneratorBusyMessage>(message => OfferCharge(message.Point));
        _heard.Add<SkipTimeMessage>(message => SkipTime(message.Seconds));
    }

    public void Dispose() => _heard.Clear();

    public void TryOpen(IFieldElement generator)
    {
        if (FieldLogicModel.OpeningGenerator != null)
        {
            Log.Info("Another generator is already opening.");
            return;
        }

        // Without opening parameters there is nothing to open; FinishOpening sets them to null.
        if (generator.GeneratorOpenParameters is not { } opening)
            return;
        opening.StartOpeningTime = Stage.Current.Clock.UtcNow.ToUnixTimeSeconds();
        opening.RemainingTime.Value = Settings(generator).OpenTime;
        FieldLogicModel.OpeningGenerator = generator;
        MessageBus.Fire(new GeneratorOpenStartMessage { GeneratorPoint = PointOf(generator) });
    }

    public void TrySkipOpening(IFieldElement generator)
    {
        if (CurrencyService.TryPay(Settings(generator).SkipOpenCostSettings, DiamondSpendType.GeneratorSkipOpening))
            FinishOpening(generator);
    }

    public void TrySkipCharging(IFieldElement generator)
    {
        // The price depends on the state of the generator at this moment. The with expression
        // makes a copy, so the amount in the shared settings stays as it is.
        CurrencySettings price = Settings(generator).SkipChargeCostSettings with { Amount = generator.SkipChargeDiamondAmount() };
        if (!CurrencyService.TryPay(price, DiamondSpendType.GeneratorSkipCharging))
            return;
        generator.SkipCharging();
        SendCharged(generator);
    }

    public void ChargeByAdReward(IFieldElement generator)
    {
        generator.ChargeByAdReward(AdRewardChargeSeconds);
        SendCharged(generator);
        Analytics.LogEvent("generator_charge_by_rewarded_ad");
    }

    public void Update()
    {
        // The gap already contains this frame, so advancing by the frame time as well would count
        // it twice.
        if (CatchUp())
            return;
        float seconds = Stage.Current.Clock.UnscaledDelta;
        // From the back, because a generator may vanish at the end of its life.
        for (int i = Generators.Count - 1; i >= 0; i--)
        {
            if (!IsInLockedRegion(Generators[i]))
                Advance(Generators[i], seconds);
        }
    }

    private static ElementGeneratorSettings Settings(IFieldElement generator) => generator.ConfigParameters.ElementConfig.GeneratorSettings;

    private static GridPoint PointOf(IFieldElement generator) => generator.InfoParameters.LogicPosition;

    private void FindGenerators()
    {
        Generators.Clear();
        Generators.AddRange(FieldLogicModel.FieldElements.Values.Where(static element => element.InfoParameters.Type == ElementType.Generator));
        // Takes up an opening that was under way when the board was saved. Find gives null when
        // there is none, which leaves the place free for TryOpen.
        FieldLogicModel.OpeningGenerator = Generators.Find(static generator => generator.GeneratorOpenParameters is { IsOpening: true });
        Analytics.LogEvent(UserSettingsData.MergeBoosterEnabled ? "generator_booster_on" : "generator_booster_off");
    }

    private void OfferCharge(GridPoint point)
    {
        if (FieldLogicModel.FieldElements.GetValueOrDefault(point) is { } generator && generator.CanCharge())
            WindowSystem.OpenOnce(new GeneratorChargePopupArgs(generator));
    }

    /// <summary>
    /// Searches by position, not by reference, so it also finds a generator whose cell has been
    /// taken by another element. Does nothing when no generator is listed there.
    /// </summary>
    private void Forget(GridPoint point)
    {
        int index = Generators.FindIndex(generator => PointOf(generator) == point);
        if (index < 0)
            return;
        // Without this, a generator that left the board while opening would block TryOpen for the
        // others.
        if (Generators[index] == FieldLogicModel.OpeningGenerator)
            FieldLogicModel.OpeningGenerator = null;
        Generators.RemoveAt(index);
    }

    private void Meet(IFieldElement element)
    {
        if (element.InfoParameters.Type != ElementType.Generator)
            return;
        // Clears the cell first, so that a generator met twice, or one that replaces another, is
        // listed once.
        Forget(PointOf(element));
        Generators.Add(element);
        // One that was put away while it was opening goes on where it lies now.
        if (element.GeneratorOpenParameters is { IsOpening: true })
            FieldLogicModel.OpeningGenerator ??= element;
    }

    private bool IsInLockedRegion(IFieldElement generator) => FieldLogicModel.CellComponents.GetValueOrDefault(PointOf(generator)) is { IsInLockedRegion: true };

    /// <summary>
    /// One timer runs at a time: opening comes before charging, and charging before spreading. A
    /// spread generator with a full stack waits, and its spawn timer stands still.
    /// </summary>
    private void Advance(IFieldElement generator, float seconds)
    {
        if (generator.GeneratorOpenParameters is { IsOpening: true } opening)
        {
            opening.RemainingTime.Value -= seconds;
            if (opening.RemainingTime.Value <= 0)
                FinishOpening(generator);
        }
        else if (generator.GeneratorParameters is { Charging: true } charging)
        {
            Charge(generator, charging, seconds);
        }
        else if (generator.SpreadGeneratorParameters is { } spread && spread.Stack < Settings(generator).Stack)
        {
            spread.RemainSpawnTime.Value -= seconds;
            // The flag lets ProcessSpreadGenerator be called once, although the timer stays at or
            // below zero in the frames that follow. This class neither clears the flag nor resets
            // the timer.
            if (spread.RemainSpawnTime.Value > 0 || spread.IsReadyToProcess)
                return;
            spread.IsReadyToProcess = true;
            SpreadGeneratorService.ProcessSpreadGenerator(generator);
        }
    }

    private void Charge(IFieldElement generator, GeneratorParameters charging, float seconds)
    {
        // Read before the new times are written, so that the check at the end can see the wait for
        // the first drops run out in this very frame. The messages then go out once, not in each
        // later frame of the charge.
        bool wasEmpty = charging.MinDropChargeTime.Value > 0;
        // The two times run side by side: Remaining leads to the next ChargeGenerator call,
        // UntilMinimum to the moment when the generator can be used again. The latter is held at 0
        // once it has run out.
        charging.Charge = charging.Charge with { Remaining = charging.RemainChargeTime - seconds, UntilMinimum = wasEmpty ? charging.MinDropChargeTime.Value - seconds : 0 };
        if (charging.RemainChargeTime <= 0)
            generator.ChargeGenerator(1);
        if (wasEmpty && charging.MinDropChargeTime.Value <= 0)
            SendCharged(generator);
    }

    private void FinishOpening(IFieldElement generator)
    {
        // Whoever still watches the remaining time sees it reach zero before the parameters are
        // dropped.
        generator.GeneratorOpenParameters?.RemainingTime.Value = 0;
        generator.GeneratorOpenParameters = null;
        // A paid skip can finish a generator that is not the one now opening; that one then keeps
        // its place. The place is freed before the message, so a listener may open the next
        // generator at once.
        if (FieldLogicModel.OpeningGenerator == generator)
            FieldLogicModel.OpeningGenerator = null;
        MessageBus.Fire(new GeneratorOpenedMessage { GeneratorPoint = PointOf(generator) });
    }

    private void SendCharged(IFieldElement generator)
    {
        GridPoint point = PointOf(generator);
        MessageBus.Fire(new GeneratorRestoredMessage { GeneratorPoint = point });
        MessageBus.Fire(new CheckGeneratorMessage { GeneratorPoint = point });
        MessageBus.Fire(new BatteryStateMessage { GeneratorPoint = point });
    }

    /// <summary>Adds the time that the game slept. False when it did not.</summary>
    private bool CatchUp()
    {
        double now = Stage.Current.Clock.UnscaledTime;
        // The cast drops the fraction: a pause of 1.9 s gives 1 and counts as an ordinary frame,
        // while 2.7 s gives 2 and is caught up as 2 s.
        int gap = (int)(now - _lastRealtime);
        _lastRealtime = now;
        if (gap <= BackgroundResumeGapSeconds)
            return false;
        for (int i = Generators.Count - 1; i >= 0; i--)
        {
            IFieldElement generator = Generators[i];
            if (IsInLockedRegion(generator))
                continue;
            Skip(generator, gap);
            // Skip moves opening and charging only, so a generator without charge parameters gets
            // a message about its spread timer instead.
            if (generator.GeneratorParameters != null)
                MessageBus.Fire(new BatteryStateMessage { GeneratorPoint = PointOf(generator) });
            else
                MessageBus.Fire(new SpreadGeneratorTimerMessage { GeneratorPoint = PointOf(generator) });
        }

        return true;
    }

    private void SkipTime(int seconds)
    {
        for (int i = Generators.Count - 1; i >= 0; i--)
            Skip(Generators[i], seconds);
    }

    private void Skip(IFieldElement generator, int seconds)
    {
        generator.TrySkipOpeningTime(seconds);
        // Finishes at once when the skip used up the whole wait, instead of leaving it to a later
        // frame.
        if (generator.GeneratorOpenParameters is { IsOpening: true, RemainingTime.Value: <= 0 })
            FinishOpening(generator);
        if (generator.GeneratorParameters is not { Charging: true })
            return;
        generator.TrySkipChargingTime(seconds);
        MessageBus.Fire(new CheckGeneratorMessage { GeneratorPoint = PointOf(generator) });
    }
}

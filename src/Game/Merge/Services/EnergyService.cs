/*
 * Restores energy up to the cap by comparing the clock with the start time in UserResourceModel,
 * where -1 means that no timer runs. After sign-in, changes of Energy reach OnEnergyChanged, which
 * stops, starts or shifts the timer and then calls CheckEnergyTimer. That method either reports
 * the remaining time in a StartChargingMessage or adds the points that are due, which leads back
 * into OnEnergyChanged.
 */
using Solvira.Core.UserData;

namespace Tavrel.Game.Services;

/// <inheritdoc cref="IEnergyService"/>
public sealed class EnergyService : IEnergyService, IInitializable, IDisposable
{
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);

    /// <summary>What is left of a time skip that was not enough for another point.</summary>
    private int _skipSeconds;

    public DateTime LatestEnergyStoreWindowForceOpenedTime { get; private set; } = DateTime.MinValue;

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private IConfigsService ConfigsService { get; set; } = null!;

    [Introduce]
    private UserResourceModel UserResourceModel { get; set; } = null!;

    private static long Now => Stage.Current.Clock.UtcNow.ToUnixTimeSeconds();

    private int EnergyCap => ConfigsService.GameConfig.EnergyCap;

    private Bindable<int> Energy => UserResourceModel.Energy;

    public void Initialize()
    {
        _heard.Add<AuthSignInEvent>(_ =>
        {
            // A player may sign in twice.
            Energy.Unsubscribe(OnEnergyChanged);
            Energy.Subscribe(OnEnergyChanged, true);
        });
        _heard.Add<EnergyRestoredMessage>(_ => RestorePoint());
        _heard.Add<SkipTimeMessage>(message => SkipTime(message.Seconds));
    }

    public void Dispose()
    {
        _heard.Clear();
        Energy.Unsubscribe(OnEnergyChanged);
    }

    public void SetLatestEnergyStoreWindowForceOpenedTimeAtNow() => LatestEnergyStoreWindowForceOpenedTime = Stage.Current.Clock.Now;

    public void CheckEnergyTimer()
    {
        long start = UserResourceModel.EnergyRestoringStartTime;
        if (start < 0)
        {
            SendStartTimer(-1);
            return;
        }

        int restoreTime = UserResourceModel.EnergyRestoreTime;
        // Counts whole periods: 300 s with a period of 120 s give 2 points, and the other 60 s
        // stay on the timer for the next one. A period of 0 gives no points instead of a division
        // by zero.
        int points = restoreTime == 0 ? 0 : (int)((Now - start) / restoreTime);
        if (points < 1)
        {
            SendStartTimer(Math.Max(0, start + restoreTime - Now));
            return;
        }

        // The change of the energy looks at the timer again.
        UserResourceModel.EnergyRestoringStartTime = start + (long)restoreTime * points;
        // The start has to be moved before this call, or the handler would count the same periods
        // again.
        AddPoints(points);
    }

    private void OnEnergyChanged(int energy)
    {
        // Taken and cleared first, because CheckEnergyTimer below can add points and enter this
        // method again, which would shift the start twice.
        int skipped = _skipSeconds;
        _skipSeconds = 0;
        if (energy >= EnergyCap)
            UserResourceModel.EnergyRestoringStartTime = -1;
        else if (UserResourceModel.EnergyRestoringStartTime == -1)
            UserResourceModel.EnergyRestoringStartTime = Now;
        else
            UserResourceModel.EnergyRestoringStartTime -= skipped;
        CheckEnergyTimer();
    }

    private void RestorePoint()
    {
        // With the timer cleared, OnEnergyChanged begins a full period from now if the cap is not
        // reached.
        UserResourceModel.EnergyRestoringStartTime = -1;
        AddPoints(1);
    }

    private void SkipTime(int seconds)
    {
        if (UserResourceModel.EnergyRestoringStartTime == -1)
            return;
        int restoreTime = ConfigsService.GameConfig.EnergyRestoreTime;
        // Skipping 300 s with a period of 120 s adds 2 points and leaves 60 s, by which
        // OnEnergyChanged moves the start back. A shorter skip changes no energy, so the handler
        // is called directly.
        _skipSeconds = seconds % restoreTime;
        if (seconds < restoreTime)
            OnEnergyChanged(Energy.Value);
        else
            AddPoints(seconds / restoreTime);
    }

    /// <summary>Time brings energy up to the cap; what the player has beyond it stays.</summary>
    private void AddPoints(int points) => Energy.Value += Math.Clamp(EnergyCap - Energy.Value, 0, points);

    private void SendStartTimer(long remainingTime) => MessageBus.Fire(new StartChargingMessage { RemainingTime = remainingTime });
}

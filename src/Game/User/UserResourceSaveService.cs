/*
 * Sends the player's energy, coins, level and experience to the server as the model changes.
 * SubscribeSaveServices hooks a handler to each value: coins, level and experience go out at once
 * through Save, while energy changes are gathered and go out through SaveEnergyCommon. Nothing is
 * sent before the model's first set. UserResourceService unsubscribes around its own Model.Set, so
 * that fetched numbers are not posted back.
 */
using Solvira.ApiTypes.User;
using Solvira.Core.Notifications;

namespace Solvira.Core.UserData;

/// <inheritdoc cref="IUserResourceSaveService"/>
public sealed class UserResourceSaveService : IUserResourceSaveService, IInitializable, IDisposable
{
    /// <summary>Energy changes with every tap on the board; so many changes are told together.</summary>
    private const int kSaveEnergyThreshold = 10;

    /// <summary>
    /// Looked at only when energy changes, for no timer runs here: a few waiting changes go out
    /// with the first change after this time.
    /// </summary>
    private static readonly TimeSpan LongestWait = TimeSpan.FromSeconds(30);

    private int _energyChangeCount;
    private DateTime _lastEnergySaveTime = Now;
    private bool _subscribed;

    [Introduce]
    private UserResourceModel Model { get; set; } = null!;

    [Introduce]
    private INotificationsManager NotificationsManager { get; set; } = null!;

    [Introduce]
    private ResourcePosts Posts { get; set; } = null!;

    private static DateTime Now => Stage.Current.Clock.Now;

    public void Initialize()
    {
    }

    public void Dispose() => UnsubscribeSaveServices();

    public void SubscribeSaveServices()
    {
        if (_subscribed)
            return;
        _subscribed = true;
        Model.Energy.Subscribe(SaveEnergy);
        Model.Coin.Subscribe(SaveCoin);
        Model.Level.Subscribe(SaveLevel);
        Model.Experience.Subscribe(SaveExperience);
    }

    public void UnsubscribeSaveServices()
    {
        _subscribed = false;
        Model.Energy.Unsubscribe(SaveEnergy);
        Model.Coin.Unsubscribe(SaveCoin);
        Model.Level.Unsubscribe(SaveLevel);
        Model.Experience.Unsubscribe(SaveExperience);
    }

    public Task SaveEnergyImmediately() => SaveEnergyCommon();

    public Task<T> RunExclusiveEnergyWrite<T>(Func<Task<T>> write) => Posts.Fetch(write);

    private async void SaveEnergy(int energy)
    {
        // Either limit is enough to send: the tenth change goes out however soon it comes, and the
        // third goes out if 30 seconds have passed since the last save. Changes before the first
        // set are not counted.
        if (!Model.IsFirstSetCalled || (++_energyChangeCount < kSaveEnergyThreshold && Now - _lastEnergySaveTime < LongestWait))
            return;
        try
        {
            await SaveEnergyCommon();
        }
        catch (HttpRequestException error)
        {
            Log.Warning("Energy save failed. " + error.Message);
        }
    }

    private async Task SaveEnergyCommon()
    {
        if (!Model.IsFirstSetCalled)
            return;
        // Reset before the await, so that changes made while the request is under way count
        // towards the next save.
        _energyChangeCount = 0;
        _lastEnergySaveTime = Now;
        try
        {
            Model.MarkEnergySynced(Model.Energy.Value);
            await Posts.Send(new SetUserEnergyRequest { energy = Model.Energy.Value });
        }
        catch
        {
            // The next change is told at once.
            _lastEnergySaveTime = DateTime.MinValue;
            // SaveEnergy logs a failed request, but whoever awaits SaveEnergyImmediately must
            // learn of it.
            throw;
        }

        NotificationsManager.RegisterNotification(NotificationType.EnergyCharged);
    }

    private void SaveCoin(int coin) => Save(new SetUserCoinRequest { coin = coin }, "Coin save failed. ");

    private void SaveLevel(int level) => Save(new SetUserLevelRequest { level = level }, "Level save failed. ");

    private void SaveExperience(int exp) => Save(new SetUserExperienceRequest { exp = exp }, "Experience save failed. ");

    /// <summary>
    /// Nobody can await this, so a failed request is caught and logged here.
    /// </summary>
    private async void Save(object body, string failure)
    {
        if (!Model.IsFirstSetCalled)
            return;
        try
        {
            await Posts.Send(body);
        }
        catch (HttpRequestException error)
        {
            Log.Warning(failure + error.Message);
        }
    }
}

/*
 * Fetches the player's thirst and hunger after each sign-in and puts them into CommonStatusModel,
 * whose bindable values others can follow. GetCommonStatus then has ICharacterStatusService fetch
 * the chosen character, and registers the notification about low status last. Initialize has to
 * run for sign-ins to be heard.
 */
using Solvira.Core.Notifications;
using Solvira.Net;

namespace Solvira.Core.UserData;

/// <summary>The player's own thirst and hunger.</summary>
public sealed class CommonStatusModel
{
    public Bindable<float> Thirst { get; } = new();

    public Bindable<float> Hunger { get; } = new();

    public DateTime LastUpdated { get; set; }
}

public interface ICommonStatusService
{
    /// <summary>Fetches thirst and hunger, and then whom the player chose.</summary>
    Task GetCommonStatus();
}

/// <inheritdoc cref="ICommonStatusService"/>
public sealed class CommonStatusService : ICommonStatusService, IInitializable, IDisposable
{
    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private CommonStatusModel Model { get; set; } = null!;

    [Introduce]
    private ICharacterStatusService CharacterStatusService { get; set; } = null!;

    [Introduce]
    private INotificationsManager NotificationsManager { get; set; } = null!;

    public void Initialize() => MessageBus.AddListener<AuthSignInEvent>(OnSignIn);

    public void Dispose() => MessageBus.RemoveListener<AuthSignInEvent>(OnSignIn);

    public async Task GetCommonStatus()
    {
        Analytics.LogEvent("get_common_status");
        // Without an answer the old values stay, and the character is fetched all the same.
        if (await ApiRepository.GetCommonStatus() is { } status)
        {
            if (ServerTime.TryParse(status.last_updated, out DateTime updated))
                Model.LastUpdated = updated;
            Model.Thirst.Value = status.thirst;
            Model.Hunger.Value = status.hunger;
        }

        // Forced, because after a sign-in the status must come from the server even if the last
        // one is still fresh.
        await CharacterStatusService.GetDefaultCharacterStatus(true);
        // Reached only if both fetches ended without an exception.
        NotificationsManager.RegisterNotification(NotificationType.LowStatus);
    }

    /// <summary>
    /// The message bus takes a listener that returns nothing, so nobody awaits this one. A failed
    /// request is therefore caught and logged here.
    /// </summary>
    private async void OnSignIn(AuthSignInEvent message)
    {
        try
        {
            await GetCommonStatus();
        }
        catch (HttpRequestException error)
        {
            Log.Warning("Common status fetch failed. " + error.Message);
        }
    }
}

/*
 * Keeps the player's name, gender and gender-change permission in memory. A sign-in event loads
 * all three from the server. The Save methods send a change first and, only when it is reported as
 * saved, store it and fire a message; the Set methods just overwrite the value. Initialize has to
 * run before the sign-in event is fired, or that sign-in loads nothing.
 */
using Solvira.ApiTypes.User;
using Solvira.Net;

namespace Solvira.Core.UserData;

/// <summary>The player's name and gender, by which the story speaks of them.</summary>
public interface IUserProfileService
{
    string? UserName { get; }

    bool UserAsFemale { get; }

    string UserGenderFemaleString { get; }

    string UserGenderMaleString { get; }

    string UserGenderString { get; }

    /// <summary>Whether the server allows another gender now.</summary>
    bool IsGenderChangeAvailable { get; }

    /// <summary>Changes the name on this device only.</summary>
    void SetUserName(string name);

    Task SaveUserName(string? name);

    /// <summary>Changes the gender on this device only.</summary>
    void SetUserGender(bool asFemale);

    Task SaveUserGender(bool asFemale);

    void SetGenderChangeAvailable(bool available);
}

/// <inheritdoc cref="IUserProfileService"/>
public sealed class UserProfileService : IUserProfileService, IInitializable, IDisposable
{
    /// <summary>
    /// Null until a sign-in, a save or SetUserName fills it.
    /// </summary>
    public string? UserName { get; private set; }

    public bool UserAsFemale { get; private set; } = true;

    public string UserGenderFemaleString => "female";

    public string UserGenderMaleString => "male";

    public string UserGenderString => UserAsFemale ? UserGenderFemaleString : UserGenderMaleString;

    public bool IsGenderChangeAvailable { get; private set; }

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    public void Initialize() => MessageBus.AddListener<AuthSignInEvent>(OnSignIn);

    /// <summary>
    /// Delegates made from the same method on the same instance compare equal, so this one matches
    /// the one given in Initialize.
    /// </summary>
    public void Dispose() => MessageBus.RemoveListener<AuthSignInEvent>(OnSignIn);

    public void SetUserName(string name) => UserName = name;

    public Task SaveUserName(string? name)
    {
        // An empty or unchanged name ends here as a completed task, with no request and no
        // message.
        if (string.IsNullOrEmpty(name) || name == UserName)
            return Task.CompletedTask;
        return LoadingManager.ShowSubLoading(() => ApiRepository.SetProfileName(new SetProfileNameRequest { name = name }), saved =>
        {
            if (!saved)
                return;
            // Stored before the message is fired, so a listener that reads UserName already gets
            // the new name.
            UserName = name;
            Log.Info("User name changed. name: " + name);
            MessageBus.Fire(new UserNameChangedMessage { UserName = name });
        });
    }

    public void SetUserGender(bool asFemale) => UserAsFemale = asFemale;

    public Task SaveUserGender(bool asFemale)
    {
        // The starting value counts as current: before any change, SaveUserGender(true) sends
        // nothing, while SaveUserGender(false) sends a request.
        if (asFemale == UserAsFemale)
            return Task.CompletedTask;
        return LoadingManager.ShowSubLoading(() => ApiRepository.SetProfileGender(new SetProfileGenderRequest { female = asFemale }), saved =>
        {
            if (!saved)
                return;
            UserAsFemale = asFemale;
            Log.Info($"User gender changed. asFemale: {asFemale}");
            MessageBus.Fire(new UserGenderChangedMessage { ChangedAsFemale = asFemale });
        });
    }

    public void SetGenderChangeAvailable(bool available) => IsGenderChangeAvailable = available;

    private async void OnSignIn(AuthSignInEvent message)
    {
        try
        {
            // Without a profile the earlier values stay, as they do when the request throws,
            // because nothing is assigned before the answer is in.
            if (await ApiRepository.GetUserProfile() is not { } profile)
                return;
            UserName = profile.name;
            UserAsFemale = profile.female;
            IsGenderChangeAvailable = profile.gender_change_available;
        }
        catch (HttpRequestException error)
        {
            Log.Warning("User profile fetch failed. " + error.Message);
        }
    }
}

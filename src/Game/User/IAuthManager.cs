namespace Solvira.Core.UserData;

/// <summary>Gets the player into the game: with an account of a sign-in service, and then with the game server.</summary>
public interface IAuthManager
{
    bool IsSignedIn { get; }

    /// <summary>Where the account comes from: "guest", or the sign-in service's name.</summary>
    string Provider { get; }

    /// <summary>Where to send the news that a gift is finished; null while the player doesn't want it.</summary>
    string? PushToken { get; }

    void Init();

    void SignInApple();

    void SignInGoogle();

    void SignInAnonymously();

    void SignOut();

    /// <summary>Signs out of an account that no longer exists, and keeps nothing of it on this device.</summary>
    void ForgetAccount();

    void LinkWithGoogleAccount(Action? onSuccess);

    string? GetUserId();

    void SetInviteCode(string code);

    void SetPromotionCode(string code);

    Task SetPushToken(string? token);
}

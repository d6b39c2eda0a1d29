using System.Text;
using Solvira.Net;

namespace Solvira.Core.UserData;

/// <summary>Who plays, as a sign-in service knows them.</summary>
/// <param name="Providers">Whose accounts stand behind this one, as in "google.com". A guest has none.</param>
public sealed record Account(string Id, string Name = "", string Email = "", params IReadOnlyList<string> Providers);

/// <summary>What a provider gave for the player's name and password.</summary>
public sealed record Credential(string Provider, string IdToken, string? RawNonce = null, string? AccessToken = null);

/// <summary>Signing in failed; the message is for the player.</summary>
/// <param name="code">The provider's own number for what happened, 0 without one.</param>
public sealed class AccountException(string message, int code = 0) : Exception(message)
{
    public int Code => code;
}

/// <summary>
/// A sign-in service: knows the player's account and keeps it from one start to the next. What the player breaks off ends
/// with an <see cref="OperationCanceledException"/>, and what fails with an <see cref="AccountException"/>.
/// </summary>
public interface IAccountService
{
    /// <summary>Who is signed in on this device, or null.</summary>
    Account? User { get; }

    /// <summary>Another account, or none, is signed in.</summary>
    event Action? StateChanged;

    /// <summary>Whether players can sign in with this provider here. Buttons of others are not shown.</summary>
    bool Offers(string provider);

    /// <summary>Lets the player sign in at a provider.</summary>
    /// <param name="nonce">What the provider must put into its answer, so that nobody can use it twice.</param>
    Task<Credential> Ask(string provider, string? nonce = null);

    Task<Account> SignIn(Credential credential);

    Task<Account> SignInAnonymously();

    /// <summary>Joins a provider's account to the one that is signed in.</summary>
    Task<Account> Link(Credential credential);

    void SignOut();

    /// <summary>Signs out for good: the account is deleted.</summary>
    void Forget();
}

/// <summary>
/// Guests of this device. The account stays in the player's folder, so that whoever signs out and plays as a guest again
/// finds everything as it was.
/// </summary>
public sealed class GuestAccounts : IAccountService
{
    private const string SignedIn = "SignedIn";

    private string? _id;

    public event Action? StateChanged;

    /// <summary>Whoever has not signed out is still there, also when the settings were lost.</summary>
    public Account? User => Preferences.GetInt(SignedIn, 1) == 1 && Id is { } id ? new Account(id) : null;

    private static Preferences Preferences => Stage.Current.Platform.Preferences;

    private static string File => Path.Combine(ApiSettings.Current.DataFolder, "accounts", "guest");

    private string? Id => _id ??= Find();

    public bool Offers(string provider) => false;

    public Task<Credential> Ask(string provider, string? nonce = null) => Task.FromException<Credential>(NotHere());

    public Task<Account> SignIn(Credential credential) => Task.FromException<Account>(NotHere());

    public Task<Account> Link(Credential credential) => Task.FromException<Account>(NotHere());

    public Task<Account> SignInAnonymously()
    {
        try
        {
            // The next start finds the account in the file only.
            if (Id == null)
                SafeFile.WriteTwice(File, Encoding.ASCII.GetBytes(Guid.NewGuid().ToString("N")));
            Remember(true);
            return Task.FromResult(User!);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return Task.FromException<Account>(error);
        }
    }

    public void SignOut() => Remember(false);

    public void Forget()
    {
        SafeFile.Delete(File);
        _id = null;
        Remember(false);
    }

    private static AccountException NotHere() => new(LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.SignInNotHere));

    /// <summary>The guest of this device. One who can't be read, or whose key is gone, is told so and makes room for another.</summary>
    private static string? Find()
    {
        if (!SafeFile.HasEither(File))
            return null;
        if (SafeFile.ReadEither(File, static content => Guid.TryParseExact(Encoding.ASCII.GetString(content).Trim(), "N", out _)) is { } found
            && Encoding.ASCII.GetString(found).Trim() is var id && !ServerSession.IsKeyLost(ApiSettings.Current.DataFolder, id))
            return id;
        SafeFile.KeepUnreadable(File);
        SafeFile.Delete(File);
        Losses.Add(HomeUIKeys.LossOfAccount);
        return null;
    }

    private void Remember(bool signedIn)
    {
        Preferences.Set(SignedIn, signedIn ? 1 : 0);
        Preferences.Save();
        StateChanged?.Invoke();
    }
}

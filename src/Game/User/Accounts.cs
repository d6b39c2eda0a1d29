using System.Text;
using System.Text.Json;
using Solvira.ApiTypes.User;
using Solvira.Net;

namespace Solvira.Core.UserData;

/// <summary>Who plays, as a sign-in service knows them.</summary>
/// <param name="Providers">Whose accounts stand behind this one, as in "google.com". A guest has none.</param>
public sealed record Account(string Id, string Name = "", string Email = "", params IReadOnlyList<string> Providers);

/// <summary>What a provider gave for the player's name and password. Only the server can exchange it.</summary>
/// <param name="Provider">As in "google.com".</param>
/// <param name="Verifier">Proves that the same program asked for the code.</param>
/// <param name="RedirectUri">Where the code was sent.</param>
public sealed record Credential(string Provider, string Code, string Verifier = "", string RedirectUri = "", string? RawNonce = null);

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

    /// <summary>Asks the server once at which providers players can sign in. Without an answer there are none.</summary>
    Task FindProviders();

    /// <summary>Whether players can sign in with this provider here. Buttons of others are not shown.</summary>
    bool Offers(string provider);

    /// <summary>What stands on the provider's button.</summary>
    string NameOf(string provider);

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
/// The accounts of this device: its guest, who stays in the player's folder and finds everything as it was, and whoever
/// signed in at a provider, and can do so on other devices too.
/// </summary>
public sealed class DeviceAccounts : IAccountService
{
    private const string SignedIn = "SignedIn";
    private const string Linked = "Account";

    private IReadOnlyList<SignInProviderInfo> _providers = [];
    private Task? _finding;
    private string? _guest;

    public event Action? StateChanged;

    /// <summary>Whoever has not signed out is still there, also when the settings were lost.</summary>
    public Account? User => Preferences.GetText(Linked) is { Length: > 0 } linked
        ? JsonSerializer.Deserialize<Account>(linked)
        : Preferences.GetInt(SignedIn, 1) == 1 && Guest is { } id ? new Account(id) : null;

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    private static Preferences Preferences => Stage.Current.Platform.Preferences;

    private static string File => Path.Combine(ApiSettings.Current.DataFolder, "accounts", "guest");

    private string? Guest => _guest ??= FindGuest();

    public Task FindProviders() => _finding is { IsFaulted: false } ? _finding : _finding = Find();

    public bool Offers(string provider) => Of(provider) != null;

    public string NameOf(string provider) => Of(provider)?.name ?? "";

    public Task<Credential> Ask(string provider, string? nonce = null) =>
        BrowserSignIn.Ask(provider, Of(provider) ?? throw NotHere(), nonce);

    public async Task<Account> SignIn(Credential credential)
    {
        ProviderAccountResponse answer = await Exchange(() => ApiRepository.SignInAtProvider(RequestFor(credential)))
            ?? throw new AccountException(Text(HomeUIKeys.GoogleLoginFailed));
        ServerSession.KeepKey(ApiSettings.Current.DataFolder, answer.user_id!, answer.key!);
        return Remember(new Account(answer.user_id!, answer.name ?? "", answer.email ?? "", credential.Provider));
    }

    public Task<Account> SignInAnonymously()
    {
        try
        {
            // The next start finds the account in the file only.
            if (Guest == null)
                SafeFile.WriteTwice(File, Encoding.ASCII.GetBytes(Guid.NewGuid().ToString("N")));
            Preferences.Remove(Linked);
            Remember(true);
            return Task.FromResult(User!);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return Task.FromException<Account>(error);
        }
    }

    public async Task<Account> Link(Credential credential)
    {
        Account user = User ?? throw NotHere();
        await Exchange(async () =>
        {
            await ApiRepository.LinkProvider(RequestFor(credential));
            return true;
        });
        // From now on the game belongs to whoever knows the password. The next guest is somebody else.
        ForgetGuest();
        user = user with { Providers = [credential.Provider] };
        Preferences.Set(Linked, JsonSerializer.Serialize(user));
        Preferences.Save();
        return user;
    }

    public void SignOut()
    {
        Preferences.Remove(Linked);
        Remember(false);
    }

    public void Forget()
    {
        if (User?.Id == Guest)
            ForgetGuest();
        SignOut();
    }

    private static AccountException NotHere() => new(Text(HomeUIKeys.SignInNotHere));

    private static string Text(string key) => LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, key);

    private static ProviderCodeRequest RequestFor(Credential credential) => new()
    {
        provider = credential.Provider.Replace(".com", ""),
        code = credential.Code,
        code_verifier = credential.Verifier,
        redirect_uri = credential.RedirectUri,
        nonce = credential.RawNonce,
    };

    private static async Task<T> Exchange<T>(Func<Task<T>> send)
    {
        try
        {
            return await send();
        }
        catch (HttpRequestException error)
        {
            Log.Warning("[Accounts] The server does not accept the sign-in. " + error.Message);
            throw new AccountException(Text(HomeUIKeys.GoogleLoginFailed));
        }
    }

    private SignInProviderInfo? Of(string provider) => _providers.FirstOrDefault(known => known.provider + ".com" == provider);

    private async Task Find()
    {
        try
        {
            _providers = (await ApiRepository.GetSignInProviders())?.providers ?? [];
        }
        catch (HttpRequestException error)
        {
            Log.Warning("[Accounts] Nobody says where players can sign in. " + error.Message);
            _finding = null;
        }
    }

    /// <summary>The guest of this device. One who can't be read, or whose key is gone, is told so and makes room for another.</summary>
    private static string? FindGuest()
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

    private void ForgetGuest()
    {
        SafeFile.Delete(File);
        _guest = null;
    }

    private Account Remember(Account account)
    {
        Preferences.Set(Linked, JsonSerializer.Serialize(account));
        Remember(false);
        return account;
    }

    private void Remember(bool isGuest)
    {
        Preferences.Set(SignedIn, isGuest ? 1 : 0);
        Preferences.Save();
        StateChanged?.Invoke();
    }
}

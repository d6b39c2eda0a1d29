/*
 * Signs the player in twice over: at the account service, then at the game server. The sign-in
 * methods only start the first step and report its failure through Finish. The service's
 * StateChanged leads to OnStateChanged, which starts SignInToServer for a new player, and
 * SolviraSignIn hands the answer to settings, store and rewards before it fires AuthSignInEvent.
 * Init must come first, since it subscribes to the service; until then the sign-in methods fire a
 * NetworkFailureEvent instead. User, _signingIn and _solviraSignedIn together tell whether the
 * server still has to be asked.
 */
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Solvira.ApiTypes.User;
using Solvira.Core.Rewards.LoginRewards;
using Solvira.Core.Rewards.SpecialRewards;
using Solvira.Net;
using Solvira.Store;

namespace Solvira.Core.UserData;

/// <inheritdoc cref="IAuthManager"/>
public sealed class AuthManager : IAuthManager
{
    private const string Google = "google.com";
    private const string Apple = "apple.com";
    /// <summary>
    /// An AccountException with this code is logged but not shown to the player.
    /// </summary>
    private const int AppleCancelled = 1001;

    private bool _initialized;
    /// <summary>
    /// Id of the player whose sign-in at the game server is running, or null. Keeps a repeated
    /// StateChanged from sending a second request.
    /// </summary>
    private string? _signingIn;
    /// <summary>
    /// Whether the game server has answered for the current User. Cleared with each change of
    /// player.
    /// </summary>
    private bool _solviraSignedIn;
    private string? _pushToken;
    private string? _inviteCode;
    /// <summary>
    /// Waits here until the server knows the player, and is null again once it is sent.
    /// </summary>
    private string? _promotionCode;

    public bool IsSignedIn => User != null;

    public string Provider { get; private set; } = "guest";

    /// <summary>
    /// Null while the player doesn't want the alert, so the token is then left out of the sign-in
    /// request too.
    /// </summary>
    public string? PushToken => Settings.AlertSendingGiftComplete ? _pushToken : null;

    /// <summary>
    /// The player as OnStateChanged last saw them, which can lag behind Accounts.User until the
    /// event arrives.
    /// </summary>
    private Account? User { get; set; }

    [Introduce]
    private IAccountService Accounts { get; set; } = null!;

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    [Introduce]
    private ILoginRewardsService LoginRewards { get; set; } = null!;

    [Introduce]
    private ISpecialRewardsService SpecialRewards { get; set; } = null!;

    [Introduce]
    private ResourcePosts Posts { get; set; } = null!;

    [Introduce]
    private UserSettingsData Settings { get; set; } = null!;

    [Introduce]
    private SpecialPackageModel SpecialPackages { get; set; } = null!;

    public void Init()
    {
        Analytics.LogEvent("initialize_auth_manager");
        // Init may run more than once; removing the handler first leaves a single subscription.
        Accounts.StateChanged -= OnStateChanged;
        Accounts.StateChanged += OnStateChanged;
        foreach (string provider in new[] { Apple, Google }.Where(Accounts.Offers))
            Analytics.LogEvent($"initialize_{provider.Replace(".com", "")}_auth");
        _initialized = true;
        // Whoever asks again is back at the title, which waits for the server's answer.
        _solviraSignedIn &= _signingIn != null;
        // With nobody signed in this does nothing. A player whose server sign-in failed or is to
        // be repeated is sent to the server again, and one whose sign-in is still running is left
        // to it.
        OnStateChanged();
    }

    public string? GetUserId() => User?.Id;

    public void SignInAnonymously()
    {
        if (CheckInitialized("sign_in_guest"))
            Finish(Accounts.SignInAnonymously()).Forget();
    }

    public void SignInGoogle()
    {
        if (CheckInitialized("sign_in_google"))
            AskGoogle(HomeUIKeys.GoogleLoginFailed, credential => Finish(Accounts.SignIn(credential))).Forget();
    }

    public void SignInApple()
    {
        if (CheckInitialized("sign_in_apple"))
            AskApple().Forget();
    }

    /// <summary>
    /// DeviceAccounts keeps the player's id when it links and raises no StateChanged, so no new
    /// server sign-in follows, and onSuccess is what tells the caller.
    /// </summary>
    public void LinkWithGoogleAccount(Action? onSuccess)
    {
        Analytics.LogEvent("link_google_account");
        AskGoogle(HomeUIKeys.LinkToGoogleAccountFailed, credential => Finish(Accounts.Link(credential), onSuccess)).Forget();
    }

    public void SignOut() => Accounts.SignOut();

    public void ForgetAccount()
    {
        // Before the account goes: Accounts.Forget ends in a sign-out, which reaches
        // OnStateChanged and its listeners at once.
        Posts.Forget();
        Accounts.Forget();
    }

    public void SetInviteCode(string code) => _inviteCode = code;

    public void SetPromotionCode(string code)
    {
        _promotionCode = code;
        // Before the server's answer the code is only kept, and SolviraSignIn registers it later
        // without an event. Afterwards it goes out at once, and success is announced.
        if (_solviraSignedIn)
            RegisterPromotionCode(true).Forget();
    }

    public async Task SetPushToken(string? token)
    {
        // Kept even when it isn't sent now, because the next sign-in request carries it.
        _pushToken = token;
        if (string.IsNullOrEmpty(token))
        {
            Log.Info("Push token is null or empty, not sending to server.");
            return;
        }

        if (User == null || !Settings.AlertSendingGiftComplete)
            return;
        await Wait.Seconds(3);
        Analytics.LogEvent("set_push_token");
        // Reads the property again after the wait: a newer token is sent in place of this one, and
        // null if the alert was turned off meanwhile.
        await ApiRepository.SetPushToken(new SetPushTokenRequest { push_token = PushToken });
    }

    /// <summary>Whether the player uses an older version than the newest one. Versions that can't be read are no reason to say so.</summary>
    internal static bool IsOldVersion(string appVersion, string? latest)
    {
        // For example, 1.9.0 is older than 1.10.0, equal versions are not old, and a missing
        // latest version gives a warning and false.
        if (!AppVersion.TryParse(appVersion, out AppVersion app) || !AppVersion.TryParse(latest, out AppVersion other))
        {
            Log.Warning($"Version format is incorrect. appVersion: {appVersion}, compareVersion: {latest}");
            return false;
        }

        if (app.CompareTo(other) >= 0)
            return false;
        Log.Info($"Current version {appVersion} is older than required version {latest}");
        return true;
    }

    /// <summary>
    /// Logs the attempt only when it can go ahead. Otherwise the player hears of it as a network
    /// failure, and the caller must stop.
    /// </summary>
    private bool CheckInitialized(string attempt)
    {
        Analytics.LogEvent("check_auth_manager_initialized");
        if (_initialized)
        {
            Analytics.LogEvent(attempt);
            return true;
        }

        Analytics.LogEvent("auth_manager_not_yet_initialized");
        MessageBus.Fire<NetworkFailureEvent>();
        return false;
    }

    /// <summary>
    /// Shared by signing in and linking, which differ in the message for a failure and in what is
    /// done with the credential.
    /// </summary>
    private async Task AskGoogle(string failure, Func<Credential, Task> signIn)
    {
        Credential credential;
        try
        {
            credential = await Accounts.Ask(Google);
        }
        catch (OperationCanceledException)
        {
            Log.Info("Google Sign-in was canceled");
            return;
        }
        catch (AccountException error)
        {
            Log.Error("Google Sign-in failed", error);
            MessageBus.Fire(new AuthFailedEvent { Message = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, failure) });
            return;
        }

        // Outside the try: both callers pass a Finish, which reports errors of this second step
        // itself, with their own message.
        await signIn(credential);
    }

    private async Task AskApple()
    {
        // Apple gets the hash and puts it into its token; the sign-in service compares it with the text itself.
        string nonce = RandomNumberGenerator.GetString("0123456789ABCDEFGHIJKLMNOPQRSTUVXYZabcdefghijklmnopqrstuvwxyz-._", 32);
        Credential credential;
        try
        {
            credential = await Accounts.Ask(Apple, Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(nonce))));
        }
        catch (OperationCanceledException)
        {
            Log.Info("Apple Sign-in was canceled");
            // A cancel can arrive as either exception; both are logged under the same number.
            Analytics.LogEvent($"sign_in_apple_error_{AppleCancelled}");
            return;
        }
        catch (AccountException error)
        {
            Log.Info($"Apple Sign-in ended. {error.Code}: {error.Message}");
            Analytics.LogEvent($"sign_in_apple_error_{error.Code}");
            if (error.Code != AppleCancelled)
                MessageBus.Fire(new AuthFailedEvent { Message = $"Apple Sign-In Failed ({error.Code})" });
            return;
        }

        // The service gets the text itself, not the hash that went to Apple, so that the two can
        // be compared.
        await Finish(Accounts.SignIn(credential with { RawNonce = nonce }));
    }

    /// <summary>Hears how a sign-in ended. The game server learns of it through the change of state.</summary>
    private async Task Finish(Task<Account> signIn, Action? onSuccess = null)
    {
        try
        {
            // The task was started by the caller. Errors from the guest's file arrive here as
            // well, hence the IOException and UnauthorizedAccessException below.
            Account user = await signIn;
            Log.Info("[AuthManager] The sign-in service knows " + user.Id);
            onSuccess?.Invoke();
        }
        catch (OperationCanceledException)
        {
            Log.Info("[AuthManager] The sign-in was canceled.");
        }
        catch (Exception error) when (error is AccountException or IOException or UnauthorizedAccessException)
        {
            Log.Warning("[AuthManager] The sign-in failed. " + error.Message);
            MessageBus.Fire(new AuthFailedEvent { Message = error.Message });
        }
    }

    private void OnStateChanged()
    {
        Account? user = Accounts.User;
        Log.Info("[AuthManager] StateChanged: user=" + (user?.Id ?? "null"));
        // The same player comes here again when the game server could not be reached before.
        if (user?.Id == User?.Id && (user == null || user.Id == _signingIn || _solviraSignedIn))
            return;
        if (user == null)
        {
            // User can't be null here, since null to null has returned above.
            Log.Info("[AuthManager] Signed out " + User!.Id);
            Analytics.LogEvent("user_signout");
        }

        // Set before the server is asked, because SolviraSignIn compares it with its own player
        // when the answer comes.
        User = user;
        _solviraSignedIn = false;
        if (user == null)
            MessageBus.Fire<AuthSignOutEvent>();
        else
            SignInToServer(user).Forget();
    }

    private async Task SignInToServer(Account user)
    {
        Log.Info("[AuthManager] Signed in " + user.Id);
        Analytics.LogEvent("user_signin");
        Analytics.SetUserId(user.Id);
        _signingIn = user.Id;
        try
        {
            await SolviraSignIn(user);
        }
        catch (Exception error)
        {
            // Nobody awaits this task, so whatever goes wrong must be reported here. The marks
            // then let a later Init try again.
            Log.Error("Error during sign-in: " + error.Message);
            MessageBus.Fire<NetworkFailureEvent>();
        }
        finally
        {
            // If another player signed in during the wait, the mark is theirs by now and must
            // stay.
            if (_signingIn == user.Id)
                _signingIn = null;
        }
    }

    private async Task SolviraSignIn(Account user)
    {
        Analytics.LogEvent("solvira_sign_in");
        // Must precede RequestFor, which reads Provider. "google.com" becomes "google", and an
        // account without providers is "guest".
        Provider = user.Providers.LastOrDefault()?.Replace(".com", "") ?? "guest";
        UserSignInRequest request = RequestFor(user);
        UserSignInResponse answer = await ApiRepository.SignIn(request) ?? throw new InvalidDataException("The server did not say who is there.");
        // The player signed out or changed while the server was thinking; this answer must not
        // reach the settings and rewards of somebody else.
        if (User?.Id != user.Id)
            return;
        // An invitation counts once, also when the session must be renewed with the same request.
        _inviteCode = request.invite_code = null;
        Log.Info("Minimum required version: " + answer.min_required_version);
        Settings.SetIsOldVersion(IsOldVersion(ApiSettings.Current.AppVersion, answer.latest_android_version));
        Settings.NewVersionPage = answer.new_version_page ?? "";
        // SetSpecialRewards gets the same answer below and so finds a list, if an empty one.
        answer.special_rewards ??= [];
        SpecialPackages.SetPackages(answer.special_packages_v2);
        LoginRewards.SetLoginRewards(answer);
        SpecialRewards.SetSpecialRewards(answer);
        // From here on SetPromotionCode sends a code itself; one that came earlier is sent below.
        _solviraSignedIn = true;
        // A guest can still give the game to an account that outlives this device.
        Accounts.FindProviders().Forget();
        // Awaited, so that the code is dealt with before listeners hear of the sign-in. A failure
        // is only logged there and doesn't stop the event.
        await RegisterPromotionCode(false);
        MessageBus.Fire(new AuthSignInEvent { MinRequiredVersion = answer.min_required_version ?? "", LoginBan = answer.login_ban });
    }

    private UserSignInRequest RequestFor(Account user) => new()
    {
        user_id = user.Id,
        provider = Provider,
        name = user.Name,
        email = user.Email,
        platform = Device.Platform,
        language = Settings.Language.ToString(),
        version = ApiSettings.Current.AppVersion,
        local_date = Stage.Current.Clock.Now.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture),
        push_token = PushToken,
        invite_code = _inviteCode,
        special_package_v2 = true,
        special_package_weekly = true,
    };

    private async Task RegisterPromotionCode(bool notify)
    {
        if (string.IsNullOrEmpty(_promotionCode))
            return;
        string code = _promotionCode;
        // Taken out before the await, so that a second call meanwhile can't send it twice. A code
        // that fails isn't put back.
        _promotionCode = null;
        try
        {
            await SpecialRewards.RegisterPromotionCode(code);
            if (notify)
                MessageBus.Fire<PromotionCodeRegisteredEvent>();
        }
        catch (Exception error)
        {
            Log.Error("Error during promotion code registration: " + error.Message);
        }
    }
}

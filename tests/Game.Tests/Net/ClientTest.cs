/*
 * Gives network tests a running server, a client registered in the container and a signed-in
 * guest. The constructor does this in a fixed order, since Connect needs the server's address and
 * SignIn needs the client. Connect can be called again at any time; it replaces Guest, Client and
 * Repository, so references kept from before belong to the earlier run. Guest supplies an identity
 * and throws on every other account action.
 */
using Solvira.ApiTypes.User;
using Solvira.Core;
using Solvira.Core.UserData;
using Solvira.Net;
using Solvira.Store;

namespace Solvira.Game.Tests.Net;

/// <summary>A test with the client in its container, the real server behind it, and a signed-in guest.</summary>
public abstract class ClientTest : GameTest
{
    protected ClientTest()
    {
        Server = StartServer();
        Connect(Server.Address);
        Do(SignIn);
    }

    protected Guest Guest { get; private set; } = null!;

    protected IApiClient Client { get; private set; } = null!;

    protected IApiRepository Repository { get; private set; } = null!;

    /// <summary>Starts the client as the next run of the game would.</summary>
    protected void Connect(string address, double patience = 5)
    {
        // Drops the singletons of the earlier run and the session with them, so a caller who needs
        // an account must call SignIn afterwards.
        DiContainer.Clear();
        // Set before the services are resolved below. The patience is given in seconds.
        ApiSettings.Current = new(address, "device", "1.4.0", ClientFolder) { Patience = TimeSpan.FromSeconds(patience) };
        DiContainer.RegisterInterfacesFor<Guest>().AsSingleton();
        DiContainer.RegisterInterfacesFor<ApiClient>().AsSingleton();
        DiContainer.RegisterInterfacesFor<ApiRepository>().AsSingleton();
        DiContainer.RegisterInterfacesFor<StoreConfigService>().AsSingleton();
        // The cast holds because Guest is what was just registered; tests need the concrete type
        // to change UserId.
        Guest = (Guest)DiContainer.Get<IAuthManager>()!;
        Client = DiContainer.Get<IApiClient>()!;
        Repository = DiContainer.Get<IApiRepository>()!;
    }

    protected Task SignIn() => Repository.SignIn(new UserSignInRequest { user_id = Guest.UserId, provider = "guest" });
}

/// <summary>A player who is simply there.</summary>
public sealed class Guest : IAuthManager
{
    /// <summary>
    /// The space is deliberate work for the escaping: in a path this id reads guest%201.
    /// </summary>
    public string? UserId { get; set; } = "guest 1";

    /// <summary>
    /// Follows UserId, so setting that to null also signs the guest out.
    /// </summary>
    public bool IsSignedIn => UserId != null;

    public string Provider => "guest";

    public string? PushToken => null;

    public string? GetUserId() => UserId;

    public void Init() => throw new NotSupportedException();

    public void SignInApple() => throw new NotSupportedException();

    public void SignInGoogle() => throw new NotSupportedException();

    public void SignInAnonymously() => throw new NotSupportedException();

    public void SignOut() => throw new NotSupportedException();

    public void ForgetAccount() => throw new NotSupportedException();

    public void LinkWithGoogleAccount(Action? onSuccess) => throw new NotSupportedException();

    public void SetInviteCode(string code) => throw new NotSupportedException();

    public void SetPromotionCode(string code) => throw new NotSupportedException();

    public Task SetPushToken(string? token) => throw new NotSupportedException();
}

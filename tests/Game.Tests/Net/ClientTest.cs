using Solvira.ApiTypes.User;
using Solvira.Core;
using Solvira.Core.UserData;
using Solvira.Net;
using Solvira.Server;
using Solvira.Store;
using Solvira.Testing;

namespace Solvira.Game.Tests.Net;

/// <summary>A test with the client in its container, the real server behind it, and a signed-in guest.</summary>
public abstract class ClientTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("solvira").FullName;

    protected ClientTest()
    {
        Server = StartServer("server");
        Connect(Server.Address);
        Play(SignIn);
    }

    protected Rig Rig { get; } = new();

    protected GameServer Server { get; set; }

    protected Guest Guest { get; private set; } = null!;

    protected IApiClient Client { get; private set; } = null!;

    protected IApiRepository Repository { get; private set; } = null!;

    public void Dispose()
    {
        DiContainer.Clear();
        Server.DisposeAsync().AsTask().Wait();
        Directory.Delete(_folder, true);
        Rig.Dispose();
    }

    /// <summary>Runs something on the main thread, as the game would, until it ends.</summary>
    protected void Play(Func<Task> work) => Rig.Await(async () =>
    {
        await work();
        return true;
    });

    protected GameServer StartServer(string data, int port = 0) =>
        GameServer.Start(new(Path.Combine(_folder, data)) { Clock = Rig.Clock, Port = port }).Result;

    /// <summary>Starts the client as the next run of the game would.</summary>
    protected void Connect(string address, double patience = 5)
    {
        DiContainer.Clear();
        ApiSettings.Current = new(address, "device", "1.4.0", Path.Combine(_folder, "client")) { Patience = TimeSpan.FromSeconds(patience) };
        DiContainer.RegisterInterfacesFor<Guest>().AsSingleton();
        DiContainer.RegisterInterfacesFor<ApiClient>().AsSingleton();
        DiContainer.RegisterInterfacesFor<ApiRepository>().AsSingleton();
        DiContainer.RegisterInterfacesFor<StoreConfigService>().AsSingleton();
        Guest = (Guest)DiContainer.Get<IAuthManager>()!;
        Client = DiContainer.Get<IApiClient>()!;
        Repository = DiContainer.Get<IApiRepository>()!;
    }

    protected Task SignIn() => Repository.SignIn(new UserSignInRequest { user_id = Guest.UserId, provider = "guest" });
}

/// <summary>A player who is simply there.</summary>
public sealed class Guest : IAuthManager
{
    public string? UserId { get; set; } = "guest 1";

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

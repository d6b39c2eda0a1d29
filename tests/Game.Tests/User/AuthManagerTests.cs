/*
 * Exercises the real AuthManager with two test doubles in place of the account providers and the
 * server. The constructor puts both into the static container, binds the services around them and
 * listens on the message bus, so that _heard collects the outcomes in order. Tests set what the
 * doubles should do, run a call of the manager within a frame and compare _heard with the requests
 * the server kept. Two tests leave the manager aside: one works with DeviceAccounts on a real
 * folder, the other with the comparison of versions.
 */
using System.Text.Json;
using Solvira.ApiTypes.User;
using Solvira.Core;
using Solvira.Core.Messages.Auth;
using Solvira.Core.Rewards.LoginRewards;
using Solvira.Core.Rewards.SpecialRewards;
using Solvira.Core.UserData;
using Solvira.Net;
using Solvira.Protocol;
using Solvira.Store;
using Solvira.Testing;
using Tavrel.Core.Services;

namespace Solvira.Game.Tests.User;

/// <summary>Signing in with accounts of all kinds, and a server that answers as a test wants.</summary>
public sealed class AuthManagerTests : IDisposable
{
    private readonly Rig _rig = new();
    private readonly AccountsOfTest _accounts = new();
    private readonly ServerOfTest _server = new();
    /// <summary>
    /// One word per outcome, in the order of the messages; a failure adds its own text.
    /// </summary>
    private readonly List<string> _heard = [];
    private readonly IAuthManager _auth;

    public AuthManagerTests()
    {
        ApiSettings.Current = new("http://127.0.0.1:1", "device", "1.4.0", Path.GetTempPath());
        DiContainer.Clear();
        // The doubles are bound as ready instances, so the test and the manager share the same
        // objects.
        DiContainer.RegisterInterfacesFor<AccountsOfTest>().AsSingleton(_accounts);
        DiContainer.RegisterInterfacesFor<ServerOfTest>().AsSingleton(_server);
        DiContainer.RegisterInterfacesFor<AuthManager>().AsSingleton();
        DiContainer.RegisterInterfacesFor<MessageBus>().AsSingleton();
        DiContainer.RegisterInterfacesFor<ApiRepository>().AsSingleton();
        DiContainer.RegisterInterfacesFor<ConfigsService>().AsSingleton();
        DiContainer.RegisterInterfacesFor<LoginRewardsService>().AsSingleton();
        DiContainer.RegisterInterfacesFor<SpecialRewardsService>().AsSingleton();
        DiContainer.Register<SpecialPackageModel>().AsSingleton();
        DiContainer.Register<ResourcePosts>().AsSingleton();
        DiContainer.Register<UserSettingsData>().AsSingleton();
        DiContainer.PostProcess();
        DiContainer.Get<UserSettingsData>()!.LoadData();
        IMessageBus bus = DiContainer.Get<IMessageBus>()!;
        bus.AddListener<AuthSignInEvent>(_ => _heard.Add("in"));
        bus.AddListener<AuthSignOutEvent>(_ => _heard.Add("out"));
        bus.AddListener<AuthFailedEvent>(message => _heard.Add(message.Message));
        bus.AddListener<NetworkFailureEvent>(_ => _heard.Add("no network"));
        _auth = DiContainer.Get<IAuthManager>()!;
    }

    public void Dispose()
    {
        _rig.Dispose();
        DiContainer.Clear();
    }

    [Fact]
    public void A_player_signs_in_and_out_and_an_invitation_counts_once()
    {
        // Before Init has run, a sign-in only reports that there is no network.
        _auth.SignInAnonymously();
        Assert.Equal(["no network"], _heard);
        _heard.Clear();

        _auth.SetInviteCode("friend");
        // Nobody is signed in yet, so Init adds nothing to what is heard.
        _rig.InFrame(_auth.Init);
        _rig.InFrame(_auth.SignInAnonymously);
        _rig.InFrame(_auth.SignOut);
        // Signing out with nobody signed in is silent, which is why there is only one "out".
        _rig.InFrame(_auth.SignOut);
        _rig.InFrame(_auth.SignInGoogle);
        Assert.Equal(["in", "out", "in"], _heard);
        // The invitation travels with the first request alone; the second sign-in sends null
        // although nobody cleared the code by hand.
        Assert.Equal(["friend", null], _server.SignIns.Select(request => request.invite_code));
        Assert.Equal(["guest", "google"], _server.SignIns.Select(request => request.provider));
        Assert.Equal("2026-01-05 12:00:00", _server.SignIns[0].local_date);
    }

    [Fact]
    public void Whoever_comes_back_to_the_title_asks_the_server_again()
    {
        // An account that is there before Init makes Init itself sign in, without a call to any of
        // the sign-in methods.
        _accounts.User = new Account("somebody");
        _server.IsThere = false;
        _rig.InFrame(_auth.Init);
        _server.IsThere = true;
        _rig.InFrame(_auth.Init);
        _rig.InFrame(_auth.Init);
        Assert.Equal(["no network", "in", "in"], _heard);
        // The failed request counts too, because the server notes a request before it refuses it.
        // The third Init asks again although the second succeeded.
        Assert.Equal(3, _server.SignIns.Count);
        _rig.ExpectErrors("Error during sign-in: ");
    }

    [Fact]
    public async Task A_guest_whose_account_cannot_be_written_down_is_not_signed_in()
    {
        string folder = Directory.CreateTempSubdirectory("solvira").FullName;
        // The folder is changed before DeviceAccounts is created, so that it works in this folder
        // alone.
        ApiSettings.Current = ApiSettings.Current with { DataFolder = folder };
        var guests = new DeviceAccounts();
        // A plain file has the name that the accounts folder needs, so the key of the guest cannot
        // be written.
        File.WriteAllText(Path.Combine(folder, "accounts"), "in the way");
        // The second try has to fail like the first: a failure must not leave behind a guest that
        // the next call takes for signed in.
        for (int i = 0; i < 2; i++)
        {
            await Assert.ThrowsAnyAsync<IOException>(guests.SignInAnonymously);
            Assert.Null(guests.User);
        }

        File.Delete(Path.Combine(folder, "accounts"));
        Account guest = await guests.SignInAnonymously();
        // A new instance finds the same id, so the guest was read back from disk and not from
        // memory.
        Assert.Equal(guest.Id, new DeviceAccounts().User?.Id);
        Directory.Delete(folder, true);
    }

    /// <summary>
    /// Code 0 lets the player in, 1001 stays silent, and another code is reported together with its
    /// number.
    /// </summary>
    [Theory]
    [InlineData(0, "in")]
    [InlineData(1001, null)] // the player changed their mind
    [InlineData(1000, "Apple Sign-In Failed (1000)")]
    public void Apple_lets_players_in_or_says_why_not(int error, string? heard)
    {
        _accounts.Error = error;
        _rig.InFrame(_auth.Init);
        _rig.InFrame(_auth.SignInApple);
        Assert.Equal(heard == null ? [] : [heard], _heard);
    }

    /// <summary>
    /// Numbers are compared, not text, so 1.2.10 is newer than 1.2.9. A fourth number is ignored. A
    /// version that has fewer than three numbers, has a letter in it or is null is not judged and
    /// never counts as old: 1.3 passes even against 1.4.0.
    /// </summary>
    [Theory]
    [InlineData("1.2.10", "1.2.9", false)]
    [InlineData("1.2.9", "1.2.10", true)]
    [InlineData("1.3.9", "1.4.0", true)]
    [InlineData("1.2.3.9", "1.2.3", false)]
    [InlineData("1.3", "1.4.0", false)]
    [InlineData("1.2.x", "1.2.3", false)]
    [InlineData("1.2.3", null, false)]
    public void Versions_are_compared_by_their_first_three_numbers(string app, string? latest, bool isOld) =>
        Assert.Equal(isOld, AuthManager.IsOldVersion(app, latest));

    /// <summary>
    /// Changes of the user go through Become, apart from a test that sets User directly and so
    /// raises no event.
    /// </summary>
    private sealed class AccountsOfTest : IAccountService
    {
        public event Action? StateChanged;

        public Account? User { get; set; }

        /// <summary>
        /// Any value but 0 makes Ask fail with that code.
        /// </summary>
        public int Error { get; set; }

        public Task FindProviders() => Task.CompletedTask;

        public bool Offers(string provider) => true;

        public string NameOf(string provider) => provider;

        /// <summary>
        /// The exception leaves the call itself and not a returned task, so a caller has to have
        /// its try around the call as well.
        /// </summary>
        public Task<Credential> Ask(string provider, string? nonce = null) =>
            Error == 0 ? Task.FromResult(new Credential(provider, "token")) : throw new AccountException("No.", Error);

        public Task<Account> SignIn(Credential credential) => Become(new Account("known", "Robin", "", "own", credential.Provider));

        public Task<Account> SignInAnonymously() => Become(new Account("guest"));

        public Task<Account> Link(Credential credential) => SignIn(credential);

        public void SignOut() => Become(null);

        public void Forget() => Become(null);

        private Task<Account> Become(Account? user)
        {
            // User is set before the event is raised, so a listener that reads it sees the new
            // account, or null after signing out.
            User = user;
            StateChanged?.Invoke();
            return Task.FromResult(user!);
        }
    }

    /// <summary>
    /// Answers only the Post that has both a body and a response. The other calls throw, so a
    /// sign-in that used them would be noticed.
    /// </summary>
    private sealed class ServerOfTest : IApiClient
    {
        /// <summary>
        /// When false, a Post is still written down and then fails like a lost connection.
        /// </summary>
        public bool IsThere { get; set; } = true;

        /// <summary>The requests as they were when they came.</summary>
        public List<UserSignInRequest> SignIns { get; } = [];

        public string GetUserId() => "";

        public ServerSocket CreateWebSocket(string path) => throw new NotSupportedException();

        public Task<ResponseType?> Get<ResponseType>(string path) => throw new NotSupportedException();

        public Task Post(string path) => throw new NotSupportedException();

        public Task<ResponseType?> Post<ResponseType>(string path) => throw new NotSupportedException();

        public Task Post<RequestType>(string path, RequestType body) => throw new NotSupportedException();

        public Task Delete(string path) => throw new NotSupportedException();

        public Task<ResponseType?> Post<ResponseType, RequestType>(string path, RequestType body, int timeoutSeconds = 0)
        {
            // Writing the body to JSON and reading it back makes a copy, so later changes to the
            // request object do not reach the record. It also shows the request with the names and
            // formats of the wire.
            SignIns.Add(JsonSerializer.Deserialize<UserSignInRequest>(JsonSerializer.SerializeToUtf8Bytes(body, Wire.Json), Wire.Json)!);
            // The cast through object holds only if the caller expects a UserSignInResponse; any
            // other response type would throw.
            return IsThere ? Task.FromResult((ResponseType?)(object)new UserSignInResponse()) : throw new HttpRequestException("Nobody there.");
        }
    }
}

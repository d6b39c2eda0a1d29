using Solvira.Core;
using Solvira.Core.Utils;
using Solvira.Net;
using Solvira.Server;
using Solvira.Testing;

namespace Solvira.Game.Tests;

/// <summary>A device with the game on it and a server of its own. What both have stored outlives the running game.</summary>
public abstract class GameTest : IDisposable
{
    /// <summary>What errors say of a server that can't be reached, or goes away while somebody connects.</summary>
    private static readonly string[] Outage = ["[ApiClient]", nameof(HttpRequestException), "SocketException", "Error during sign-in", "[PurchaseCharacterSkinService]"];

    private bool _hadOutage;

    public Rig Rig { get; private set; } = new();

    protected string Folder { get; } = Directory.CreateTempSubdirectory("solvira").FullName;

    /// <summary>Where the game keeps what belongs to the player.</summary>
    protected string ClientFolder => Path.Combine(Folder, "client");

    protected GameServer Server { get; set; } = null!;

    public virtual void Dispose()
    {
        End();
        Assert.True(SpinWait.SpinUntil(TryDelete, TimeSpan.FromSeconds(10)));

        // A download that was on its way may still write its last part.
        bool TryDelete()
        {
            try
            {
                Directory.Delete(Folder, true);
                return true;
            }
            catch (IOException)
            {
                return false;
            }
        }
    }

    /// <summary>Takes the server away. What the log says about that is no fault of the game.</summary>
    public void StopServer()
    {
        _hadOutage = true;
        Task.Run(() => Server.DisposeAsync().AsTask()).Wait();
    }

    /// <summary>Brings the server back where it was, with all that it knew.</summary>
    public void RestartServer() => Server = StartServer("server", new Uri(ApiSettings.Current.Address).Port);

    /// <summary>Starts a server that keeps its data in a folder of this name.</summary>
    protected GameServer StartServer(string data = "server", int port = 0) =>
        GameServer.Start(Offer(new(Path.Combine(Folder, data)) { Clock = Rig.Clock, Port = port })).Result;

    /// <summary>Says what the server has besides its data.</summary>
    protected virtual GameServerOptions Offer(GameServerOptions server) => server;

    /// <summary>Starts a server and the program, which shows no scene yet.</summary>
    /// <param name="content">Where the game keeps its content.</param>
    /// <param name="downloads">Whether it gets that from the server.</param>
    protected void Start(string content, bool downloads, string version = "1.4.0")
    {
        Server = StartServer();
        DiContainer.Clear();
        Rig.Stage.Platform = new() { Preferences = new Preferences(Path.Combine(Folder, "preferences")) };
        // The news would open by itself.
        Rig.Stage.Platform.Preferences.Set("Settings.LastVersionWhenNoticePopupOpened", version);
        ApiSettings.Current = new(Server.Address, Rig.Stage.Platform.DeviceId, version, ClientFolder) { Patience = TimeSpan.FromSeconds(5) };
        AddressablesUtil.Connect(content, downloads ? new Uri(Server.Address + "/content/") : null);
        CoreRoot.Install(Rig.Stage);
    }

    /// <summary>Ends program and server as a power cut would. The next start finds a new stage, on which it is later.</summary>
    protected virtual void End(TimeSpan pause = default)
    {
        DateTimeOffset now = Rig.Clock.UtcNow;
        if (_hadOutage)
            Forgive(Outage);
        Rig.Dispose();
        DiContainer.Clear();
        AddressablesUtil.Connect(Folder, null);
        Server.DisposeAsync().AsTask().Wait();
        Rig = new(now + pause);
    }

    /// <summary>Takes errors out of the log that are no fault of the game.</summary>
    protected void Forgive(params string[] parts) => Rig.ExpectErrors([.. Rig.Errors.Where(error => parts.Any(error.Contains))]);

    /// <summary>Does something in a frame, as the game does everything, and waits for its end.</summary>
    protected void Do(Func<Task> work, double seconds = 30) => Rig.Await(async () =>
    {
        await work();
        return true;
    }, seconds);
}

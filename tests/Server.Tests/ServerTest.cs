using System.Net;
using Solvira.Engine;
using Solvira.Testing;

namespace Solvira.Server.Tests;

/// <summary>A test with a server of its own, whose clock is turned by hand, and a player who has signed in.</summary>
public abstract class ServerTest : IAsyncLifetime
{
    private GameServer _server = null!;
    private HttpClient _http = null!;

    protected string Folder { get; } = Directory.CreateTempSubdirectory("solvira").FullName;

    protected Clock Clock { get; private set; } = Clock.Manual(new(2026, 3, 16, 12, 0, 0, TimeSpan.Zero));

    protected string Address => _server.Address;

    protected SimulatedPlayer Player { get; private set; } = null!;

    public async Task InitializeAsync()
    {
        _server = await GameServer.Start(Furnish(new(Folder) { Clock = Clock }));
        _http = new HttpClient { BaseAddress = new Uri(_server.Address) };
        Player = await SignIn("rena");
    }

    public async Task DisposeAsync()
    {
        _http.Dispose();
        await _server.DisposeAsync();
        Directory.Delete(Folder, true);
    }

    /// <summary>Adds to what the server is started with.</summary>
    protected virtual GameServerOptions Furnish(GameServerOptions options) => options;

    /// <summary>What the server had to give up when it was last started.</summary>
    protected Loss? Loss => _server.Loss;

    protected string DataFile => Path.Combine(Folder, "server.db");

    /// <param name="whileAway">What happens before the server comes back.</param>
    /// <param name="setBack">How far the machine's clock is set back meanwhile.</param>
    protected async Task RestartServer(Action? whileAway = null, TimeSpan setBack = default)
    {
        await _server.DisposeAsync();
        whileAway?.Invoke();
        if (setBack > TimeSpan.Zero)
            Clock = Clock.Manual(Clock.UtcNow - setBack);
        _server = await GameServer.Start(Furnish(new(Folder) { Clock = Clock, Port = _http.BaseAddress!.Port }));
    }

    protected async Task<SimulatedPlayer> SignIn(string userId, string key = "key", string device = "device")
    {
        var player = new SimulatedPlayer(_http, userId, key, device);
        await player.SignIn();
        return player;
    }

    protected SimulatedPlayer Stranger(string userId, string key = "key") => new(_http, userId, key);

    protected void Wait(TimeSpan time) => Clock.Advance(time.TotalSeconds);

    protected static async Task Refuses(HttpStatusCode status, Func<Task> ask) =>
        Assert.Equal(status, (await Assert.ThrowsAsync<HttpRequestException>(ask)).StatusCode);
}

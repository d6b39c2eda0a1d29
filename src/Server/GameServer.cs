using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
using Solvira.Engine;
using Solvira.Studio.Keepsakes;

namespace Solvira.Server;

/// <summary>What a server is started with.</summary>
/// <param name="DataFolder">Where the players' progress is kept.</param>
public sealed record GameServerOptions(string DataFolder)
{
    /// <summary>0 takes any that is free.</summary>
    public int Port { get; init; }

    /// <summary>Where to listen. Only this machine can reach the default.</summary>
    public IPAddress Host { get; init; } = IPAddress.Loopback;

    /// <summary>The finished content that players download.</summary>
    public string? ContentFolder { get; init; }

    /// <summary>Makes a bundle of the catalogue that is not finished yet. An unknown name throws a <see cref="KeyNotFoundException"/>.</summary>
    public Func<string, Task<Bundle>>? MakeBundle { get; init; }

    /// <summary>Ends when the catalogue is up to date. Whoever asks for it before waits.</summary>
    public Task CatalogueWritten { get; init; } = Task.CompletedTask;

    /// <summary>Puts what players get for their gifts into a folder, in place of the workshop's program.</summary>
    public Func<Keepsake, string, Task>? PaintKeepsake { get; init; }

    public TimeProvider Clock { get; init; } = TimeProvider.System;
}

/// <summary>A saved game that could not be read.</summary>
/// <param name="BackTo">From when the copy is that took its place; null when everything is lost.</param>
public sealed record Loss(DateTimeOffset? BackTo);

/// <summary>The game's server: keeps what players have and do, and enforces the rules. Runs in the game's own process or alone.</summary>
public sealed class GameServer : IAsyncDisposable
{
    private readonly WebApplication _web;
    private readonly DatabaseThread _database;
    private bool _disposed;

    private GameServer(WebApplication web, DatabaseThread database)
    {
        _web = web;
        _database = database;
    }

    public static string Version { get; } = typeof(GameServer).Assembly.GetName().Version!.ToString(3);

    /// <summary>Scheme, host and port, without a slash at the end.</summary>
    public string Address => _web.Urls.First();

    /// <summary>What the server had to give up because its saved game was damaged.</summary>
    public Loss? Loss => _database.Loss;

    /// <summary>Starts a server beside whatever else is starting. It answers when the task ends.</summary>
    public static Task<GameServer> Start(GameServerOptions options) => Task.Run(() => Open(options));

    /// <summary>Answers what has been asked, then stops.</summary>
    public async ValueTask DisposeAsync()
    {
        if (_disposed)
            return;
        _disposed = true;
        await _web.StopAsync();
        await _web.DisposeAsync();
        _database.Dispose();
    }

    private static async Task<GameServer> Open(GameServerOptions options)
    {
        Directory.CreateDirectory(options.DataFolder);
        Services services = Services.Load(options.DataFolder);
        // The player is waiting: the disk and the processor can work at the same time.
        Task<DatabaseThread> opening = Task.Run(() => new DatabaseThread(Path.Combine(options.DataFolder, "server.db")));
        Settings settings = Settings.Load();
        WebApplication web = Build(options, settings);
        var server = new GameServer(web, await opening);
        Map(new Endpoints(web, server._database, settings, options.Clock, web.Lifetime.ApplicationStopping), options, services);
        try
        {
            await web.StartAsync();
            return server;
        }
        catch
        {
            await server.DisposeAsync();
            throw;
        }
    }

    private static WebApplication Build(GameServerOptions options, Settings settings)
    {
        WebApplicationBuilder builder = WebApplication.CreateEmptyBuilder(new());
        builder.Services.AddRoutingCore();
        // Whoever is still talking when the game ends is not waited for.
        builder.Services.Configure<HostOptions>(host => host.ShutdownTimeout = TimeSpan.FromSeconds(2));
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.AddServerHeader = false;
            kestrel.Limits.MaxRequestBodySize = 4 * settings.LongestDocument;
            kestrel.Limits.MaxConcurrentConnections = Connections.MostInAll(settings);
            // Longer than a client keeps a connection that it doesn't need: what it sends must not meet a closed one.
            kestrel.Limits.KeepAliveTimeout = TimeSpan.FromSeconds(settings.SilentSeconds);
            kestrel.Listen(options.Host, options.Port, listen => listen.Use(Connections.LimitEach(settings)));
        });
        WebApplication web = builder.Build();
        web.UseRouting();
        // Who listens says nothing, but a living machine answers.
        web.UseWebSockets(new() { KeepAliveInterval = TimeSpan.FromSeconds(settings.SilentSeconds / 3), KeepAliveTimeout = TimeSpan.FromSeconds(settings.SilentSeconds / 3) });
        Downloads.Map(web, options);
        Memories.Deliver(web, Memories.FolderIn(options.DataFolder));
        return web;
    }

    private static void Map(Endpoints endpoints, GameServerOptions options, Services services)
    {
        string memories = Memories.FolderIn(options.DataFolder);
        Accounts.Map(endpoints, memories);
        new LinkedAccounts(services.SignIn).Map(endpoints);
        Profile.Map(endpoints);
        Balances.Map(endpoints);
        Payments.Map(endpoints);
        DailyEnergy.Map(endpoints);
        Documents.Map(endpoints);
        Stock.Map(endpoints);
        Inventory.Map(endpoints);
        Progress.Map(endpoints);
        Characters.Map(endpoints);
        Needs.Map(endpoints);
        Keywords.Map(endpoints);
        Ownership.Map(endpoints);
        ChatHistory.Map(endpoints);
        ChatSocket.Map(endpoints, new(services));
        Reports.Map(endpoints, new(services));
        Gifts.Map(endpoints, new(endpoints, new(options), memories));
        Memories.Map(endpoints, memories);
        Purchases.Map(endpoints);
        Diamonds.Map(endpoints);
        Ads.Map(endpoints);
        AutoMerge.Map(endpoints);
        LoginRewards.Map(endpoints);
        DailyMissions.Map(endpoints);
        SpecialRewards.Map(endpoints);
        SpecialPackages.Map(endpoints);
        PromotionCodes.Map(endpoints);
        Invitations.Map(endpoints);
    }
}

using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.FileProviders;

namespace Solvira.Server;

/// <summary>What a server is started with.</summary>
/// <param name="DataFolder">Where the players' progress is kept.</param>
public sealed record GameServerOptions(string DataFolder)
{
    /// <summary>0 takes any that is free.</summary>
    public int Port { get; init; }

    /// <summary>The host name or address to listen on. Only this machine can reach the default.</summary>
    public string Host { get; init; } = "127.0.0.1";

    /// <summary>The finished content that players download.</summary>
    public string? ContentFolder { get; init; }

    public TimeProvider Clock { get; init; } = TimeProvider.System;
}

/// <summary>The game's server: keeps what players have and do, and enforces the rules. Runs in the game's own process or alone.</summary>
public sealed class GameServer : IAsyncDisposable
{
    private readonly WebApplication _web;
    private readonly DatabaseThread _database;

    private GameServer(WebApplication web, DatabaseThread database)
    {
        _web = web;
        _database = database;
    }

    public static string Version { get; } = typeof(GameServer).Assembly.GetName().Version!.ToString(3);

    /// <summary>Scheme, host and port, without a slash at the end.</summary>
    public string Address => _web.Urls.First();

    /// <summary>Starts a server. It answers when this returns.</summary>
    public static async Task<GameServer> Start(GameServerOptions options)
    {
        Directory.CreateDirectory(options.DataFolder);
        Settings settings = Settings.Load();
        WebApplicationBuilder builder = WebApplication.CreateEmptyBuilder(new());
        builder.Services.AddRoutingCore();
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.AddServerHeader = false;
            kestrel.Limits.MaxRequestBodySize = 4 * settings.LongestDocument;
        });
        WebApplication web = builder.Build();
        web.Urls.Add($"http://{options.Host}:{options.Port}");
        web.UseRouting();
        if (options.ContentFolder != null)
            web.UseStaticFiles(Content(options.ContentFolder));
        var database = new DatabaseThread(Path.Combine(options.DataFolder, "server.db"));
        var endpoints = new Endpoints(web, database, settings, options.Clock);
        Accounts.Map(endpoints, settings);
        Profile.Map(endpoints);
        Balances.Map(endpoints);
        Documents.Map(endpoints);
        Progress.Map(endpoints);
        Characters.Map(endpoints);
        Needs.Map(endpoints);
        await web.StartAsync();
        return new GameServer(web, database);
    }

    /// <summary>Answers what has been asked, then stops.</summary>
    public async ValueTask DisposeAsync()
    {
        await _web.StopAsync();
        await _web.DisposeAsync();
        _database.Dispose();
    }

    /// <summary>The catalogue and its bundles as files, with ranges, so that a broken download goes on where it ended.</summary>
    private static StaticFileOptions Content(string folder) => new()
    {
        RequestPath = "/content",
        FileProvider = new PhysicalFileProvider(Path.GetFullPath(folder)),
        ServeUnknownFileTypes = true,
    };
}

using Solvira.Core;
using Solvira.Core.Utils;
using Solvira.Engine;
using Solvira.Net;
using Solvira.Server;
using Solvira.UI.Windows;

namespace Solvira.Desktop;

/// <summary>The game of one player: its server, unless that runs elsewhere, and everything that the window shows.</summary>
internal sealed class Game : IDisposable
{
    private readonly PlayerFolder _folder;
    private readonly GameContent _content;
    private readonly string? _address;
    private readonly string? _scene;
    private readonly Task<GameServer>? _server;
    private readonly CancellationTokenSource _quits = new();

    /// <summary>Lets the server start while the window opens.</summary>
    public Game(Options options, PlayerFolder folder, TimeProvider clock)
    {
        _folder = folder;
        _address = options.Server;
        _scene = options.Scene;
        _content = new GameContent(_address == null);
        if (_address == null)
            _server = GameServer.Start(new(folder.File("server")) { ContentFolder = _content.Folder, CatalogueWritten = _content.Renew(), MakeBundle = _content.Make, Clock = clock });
    }

    public void Open(Stage stage)
    {
        // Whoever starts the game again while it saves wants a new one.
        stage.Lifecycle.Quitting += _quits.Cancel;
        stage.Platform.Links.Listen(_folder, stage.Scheduler, _quits.Token).Forget();
        string address = _address ?? _server!.GetAwaiter().GetResult().Address;
        ApiSettings.Current = new(address, stage.Platform.DeviceId, GameServer.Version, _folder.Path);
        AddressablesUtil.Connect(_folder.File("content"), new Uri(address + "/content/"));
        _content.OpenTitle().GetAwaiter().GetResult();
        CoreRoot.Install(stage);
        stage.Scenes.Open(_scene == null ? PrefabUtils.Build(nameof(SceneType.Title)) : new Node(nameof(SceneType.Title)) { new Rehearsal(_scene) });
    }

    public void Dispose()
    {
        _content.Dispose();
        if (_server == null)
            return;
        Task.WhenAny(_server).Wait();
        // One that could not start has said so to whoever needed it.
        if (_server.IsCompletedSuccessfully)
            _server.Result.DisposeAsync().AsTask().Wait();
    }
}

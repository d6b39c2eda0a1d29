using Solvira.Core;
using Solvira.Core.UserData;
using Solvira.Core.Utils;
using Solvira.Engine;
using Solvira.Net;
using Solvira.Server;
using Solvira.Title;
using Solvira.UI.Windows;

namespace Solvira.Desktop;

/// <summary>The game of one player: its server, unless that runs elsewhere, and everything that the window shows.</summary>
internal sealed class Game : IDisposable
{
    /// <summary>What a new player needs at home, and then in the first chapter.</summary>
    private static readonly string[] Ahead = ["title", "first", "character_touch_sounds-ethan", "soon"];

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
        // From a server elsewhere comes everything but the title.
        _content = new GameContent(_address == null ? Ahead : []);
        if (_address == null)
            _server = GameServer.Start(_content.OfferBy(new(folder.File("server")) { Clock = clock }));
    }

    public void Open(Stage stage)
    {
        // Whoever starts the game again while it saves wants a new one.
        stage.Lifecycle.Quitting += _quits.Cancel;
        stage.Platform.Links.Listen(_folder, stage.Scheduler, _quits.Token).Forget();
        string address = _address ?? _server!.GetAwaiter().GetResult().Address;
        if (_server?.Result.Loss is { } loss)
            Losses.AddSavedGame(loss.BackTo);
        ApiSettings.Current = new(address, stage.Platform.DeviceId, GameServer.Version, _folder.Path);
        AddressablesUtil.Connect(_folder.File("content"), new Uri(address + "/content/"));
        OpenTitle().GetAwaiter().GetResult();
        CoreRoot.Install(stage);
        stage.Scenes.Open(_scene == null ? PrefabUtils.Build(nameof(SceneType.Title)) : new Node(nameof(SceneType.Title)) { new Rehearsal(_scene) });
    }

    public void Dispose()
    {
        _quits.Cancel();
        _content.Dispose();
        if (_server == null)
            return;
        Task.WhenAny(_server).Wait();
        // One that could not start has said so to whoever needed it.
        if (_server.IsCompletedSuccessfully)
            _server.Result.DisposeAsync().AsTask().Wait();
    }

    /// <summary>Opens the title's pictures, or lets the title have them painted while the player looks on.</summary>
    private async Task OpenTitle()
    {
        if (await TitleArt.Open(_content.Folder) || _content.Make is not { } make)
            return;
        TitleArt.Paint = async progress =>
        {
            await make("title", progress);
            if (!await TitleArt.Open(_content.Folder))
                throw new FileNotFoundException("The title was painted, but its pictures are not there.");
        };
    }
}

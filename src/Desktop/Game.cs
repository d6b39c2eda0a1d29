using Solvira.Core;
using Solvira.Core.Utils;
using Solvira.Engine;
using Solvira.Net;
using Solvira.Server;
using Solvira.Studio;
using Solvira.Title;
using Solvira.UI.Windows;

namespace Solvira.Desktop;

/// <summary>The game of one player: its server, unless that runs elsewhere, and everything that the window shows.</summary>
internal sealed class Game : IAsyncDisposable
{
    private readonly PlayerFolder _folder;
    private readonly string? _address;
    private readonly Task<GameServer>? _server;

    /// <summary>Makes what the player needs first while the title is shown, and everything else when it is asked for.</summary>
    private readonly Lazy<Workshop?> _workshop = new(() => Workshop.OfProject(AppContext.BaseDirectory));

    private Game(Options options, PlayerFolder folder, TimeProvider clock)
    {
        _folder = folder;
        _address = options.Server;
        if (_address != null)
            return;
        _server = GameServer.Start(new(folder.File("server")) { ContentFolder = ContentFolder, MakeBundle = MakeBundle, Clock = clock });
        Task.Run(() => _workshop.Value?.Make(_workshop.Value.BundlesOf(["first"])));
    }

    /// <summary>The finished content: beside the program, or in the project where the program was built.</summary>
    private static string ContentFolder
    {
        get
        {
            for (string? folder = AppContext.BaseDirectory; folder != null; folder = Path.GetDirectoryName(folder))
            {
                string content = Path.Combine(folder, "build", "content");
                if (File.Exists(Path.Combine(content, Catalogue.FileName)))
                    return content;
            }

            return Path.Combine(AppContext.BaseDirectory, "content");
        }
    }

    /// <summary>Lets the server start while the window opens.</summary>
    public static Game Start(Options options, PlayerFolder folder, TimeProvider clock) => new(options, folder, clock);

    public void Open(Stage stage)
    {
        string address = _address ?? _server!.GetAwaiter().GetResult().Address;
        ApiSettings.Current = new(address, stage.Platform.DeviceId, GameServer.Version, _folder.Path);
        AddressablesUtil.Connect(_folder.File("content"), new Uri(address + "/content/"));
        TitleArt.Open(ContentFolder).GetAwaiter().GetResult();
        CoreRoot.Install(stage);
        stage.Scenes.Open(PrefabUtils.Build("Title"));
        stage.Platform.Links.Listen(_folder, stage.Scheduler).Forget();
    }

    private Bundle MakeBundle(string name) => _workshop.Value?.Make(name) ?? throw new KeyNotFoundException(name);

    public async ValueTask DisposeAsync()
    {
        if (_server != null)
            await (await _server).DisposeAsync();
    }
}

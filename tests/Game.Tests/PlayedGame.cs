using System.IO.Compression;
using System.Text.Json;
using Solvira.Core;
using Solvira.Core.Utils;
using Solvira.Home;
using Solvira.Net;
using Solvira.Server;
using Solvira.Testing;
using Solvira.UI.Windows;

namespace Solvira.Game.Tests;

/// <summary>The whole game from its title on, with a server of its own and a little content, played by a test.</summary>
public sealed class PlayedGame : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("solvira").FullName;
    private readonly string _version;
    private readonly Preferences _preferences = new();
    private readonly Bundle _bundle;
    private readonly string _address;
    private GameServer _server;
    private bool _hadOutage;

    public PlayedGame(string version = "1.4.0")
    {
        _version = version;
        _bundle = Offer("home", "home-prefabs", ("Backgrounds/main", Picture(SKColors.Peru)), ("ethan_default_high.picture", Picture(SKColors.Teal)),
            ("ethan_default_high", JsonSerializer.SerializeToUtf8Bytes(new HomeModel(8, 8, [new([0, 0, 8, 8], [0, 0], null)]), JsonSerializerOptions.Web)));
        _server = StartServer(0);
        _address = _server.Address;
        Start();
    }

    public Rig Rig { get; private set; } = null!;

    /// <summary>What the player reads in the foremost window, or an empty text.</summary>
    public string Question => Rig.Stage.Root.Find("WindowsRoot")?.GetAll<Label>().FirstOrDefault(label => label.IsActive)?.Text ?? "";

    public bool IsAtHome => Rig.Stage.Scenes.Active?.Name == nameof(SceneType.Home);

    /// <summary>Ends the program and starts it again on the same device.</summary>
    public void Restart()
    {
        End();
        Start();
    }

    /// <summary>Takes the server away. What the log says about that is no fault of the game.</summary>
    public void StopServer()
    {
        Task.Run(() => _server.DisposeAsync().AsTask()).Wait();
        _hadOutage = true;
    }

    /// <summary>Brings the server back where it was, with all that it knew.</summary>
    public void BringServerBack() => _server = StartServer(new Uri(_address).Port);

    /// <summary>Lets the server, or whoever stands between, answer something else when the game asks for the catalogue.</summary>
    public void SpoilCatalogue() => File.WriteAllText(Path.Combine(_folder, "offered", Catalogue.FileName), "<html>");

    /// <summary>Plays on until the home screen is there.</summary>
    public void Arrive() => Rig.Until(() => IsAtHome || Answer());

    /// <summary>Says yes to what the title asks, if it does. Always false, so that one can wait with it.</summary>
    public bool Answer()
    {
        if (Array.Find(["GuestLogin", "ConfirmButton"], Rig.CanTap) is { } button)
            Rig.Tap(button);
        return false;
    }

    public void Dispose()
    {
        End();
        StopServer();
        Directory.Delete(_folder, true);
    }

    private static byte[] Picture(SKColor color)
    {
        using var bitmap = new SKBitmap(8, 8);
        bitmap.Erase(color);
        return bitmap.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }

    private void Start()
    {
        Rig = new Rig { Stage = { Platform = new Platform { Preferences = _preferences } } };
        ApiSettings.Current = new(_address, Rig.Stage.Platform.DeviceId, _version, Path.Combine(_folder, "player")) { Patience = TimeSpan.FromSeconds(5) };
        AddressablesUtil.Connect(Path.Combine(_folder, "player", "content"), new Uri(_address + "/content/"));
        DiContainer.Clear();
        CoreRoot.Install(Rig.Stage);
        Rig.Stage.Scenes.Open(PrefabUtils.Build(nameof(SceneType.Title)));
    }

    private void End()
    {
        // There are no scenes here that the home screen could play.
        string[] noFaults = ["Story config is missing", .. _hadOutage ? ["[ApiClient]", "Error during sign-in", "[PurchaseCharacterSkinService]"] : Array.Empty<string>()];
        Rig.ExpectErrors([.. Rig.Errors.Where(error => noFaults.Any(error.Contains))]);
        Rig.Dispose();
        DiContainer.Clear();
        AddressablesUtil.Connect(_folder, null);
    }

    private GameServer StartServer(int port) => GameServer.Start(new(Path.Combine(_folder, "server"))
    {
        Port = port,
        ContentFolder = Path.Combine(_folder, "offered"),
        MakeBundle = name => name == _bundle.Name ? Task.FromResult(_bundle) : throw new KeyNotFoundException(name),
    }).Result;

    /// <summary>Has a bundle ready whose size the server tells when it is asked.</summary>
    private Bundle Offer(string name, string label, params (string Key, byte[] Content)[] files)
    {
        string offered = Directory.CreateDirectory(Path.Combine(_folder, "offered", "bundles")).FullName;
        string archive = Path.Combine(offered, name);
        using (ZipArchive zip = ZipFile.Open(archive, ZipArchiveMode.Create))
        {
            foreach (var (key, content) in files)
            {
                using Stream entry = zip.CreateEntry(key, CompressionLevel.NoCompression).Open();
                entry.Write(content);
            }
        }

        Bundle bundle = Bundle.Of(name, archive);
        File.Move(archive, Path.Combine(offered, bundle.File));
        IEnumerable<Asset> assets = [.. files.Select(file => new Asset(file.Key, name, [label])), new Asset(nameof(SceneType.Home), Needs: [label])];
        File.WriteAllBytes(Path.Combine(_folder, "offered", Catalogue.FileName), new Catalogue([new Bundle(name)], [.. assets]).Write());
        return bundle;
    }
}

using System.IO.Compression;
using System.Text.Json;
using Solvira.Core.Utils;
using Solvira.Home;
using Solvira.Server;
using Solvira.Testing;
using Solvira.UI.Windows;

namespace Solvira.Game.Tests;

/// <summary>The whole game from its title on, with a server of its own and a little content, played by a test.</summary>
public sealed class PlayedGame : GameTest
{
    private readonly string _version;
    private readonly Bundle _bundle;

    public PlayedGame(string version = "1.4.0")
    {
        _version = version;
        _bundle = Prepare("home", "home-prefabs", ("Backgrounds/main", Picture(SKColors.Peru)), ("ethan_default_high.picture", Picture(SKColors.Teal)),
            ("ethan_default_high", JsonSerializer.SerializeToUtf8Bytes(new HomeModel(8, 8, [new([0, 0, 8, 8], [0, 0], null)]), JsonSerializerOptions.Web)));
        Begin();
    }

    /// <summary>What the player reads in the foremost window, or an empty text.</summary>
    public string Question => Rig.Stage.Root.Find("WindowsRoot")?.GetAll<Label>().FirstOrDefault(label => label.IsActive)?.Text ?? "";

    public bool IsAtHome => Rig.Stage.Scenes.Active?.Name == nameof(SceneType.Home);

    /// <summary>Ends the program and starts it again on the same device.</summary>
    public void Restart()
    {
        End();
        Begin();
    }

    /// <summary>Lets the server, or whoever stands between, answer something else when the game asks for the catalogue.</summary>
    public void SpoilCatalogue() => File.WriteAllText(Path.Combine(Folder, "offered", Catalogue.FileName), "<html>");

    /// <summary>Plays on until the home screen is there.</summary>
    public void Arrive() => Rig.Until(() => IsAtHome || Answer());

    /// <summary>Says yes to what the title asks, if it does. Always false, so that one can wait with it.</summary>
    public bool Answer()
    {
        if (Array.Find(["GuestLogin", "ConfirmButton"], Rig.CanTap) is { } button)
            Rig.Tap(button);
        return false;
    }

    private static byte[] Picture(SKColor color)
    {
        using var bitmap = new SKBitmap(8, 8);
        bitmap.Erase(color);
        return bitmap.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }

    protected override GameServerOptions Offer(GameServerOptions server) => server with
    {
        ContentFolder = Path.Combine(Folder, "offered"),
        MakeBundle = name => name == _bundle.Name ? Task.FromResult(_bundle) : throw new KeyNotFoundException(name),
    };

    protected override void End(TimeSpan pause = default)
    {
        // There are no scenes here that the home screen could play.
        Forgive("Story config is missing");
        base.End(pause);
    }

    private void Begin()
    {
        Start(Path.Combine(ClientFolder, "content"), true, _version);
        Rig.Stage.Scenes.Open(PrefabUtils.Build(nameof(SceneType.Title)));
    }

    /// <summary>Has a bundle ready whose size the server tells when it is asked.</summary>
    private Bundle Prepare(string name, string label, params (string Key, byte[] Content)[] files)
    {
        string offered = Directory.CreateDirectory(Path.Combine(Folder, "offered", "bundles")).FullName;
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
        File.WriteAllBytes(Path.Combine(Folder, "offered", Catalogue.FileName), new Catalogue([new Bundle(name)], [.. assets]).Write());
        return bundle;
    }
}

/*
 * Tests how content bundles are found, downloaded and cached, with a running GameServer on the
 * other side. The constructor writes one bundle and a catalogue into a temporary folder, starts
 * the server on it and connects AddressablesUtil to an empty device folder; Dispose takes this
 * down again. The bundle "texts" lies ready in the offered folder, while "later" is known by name
 * only and comes from MakeBundle when asked for. Log lines are gathered in _log, because some
 * outcomes are told only there.
 */
using System.IO.Compression;
using System.Net;
using Solvira.Core.Utils;
using Solvira.Server;
using Solvira.Testing;

namespace Solvira.Game.Tests.Core;

public sealed class AddressablesUtilTests : IDisposable
{
    private readonly Rig _rig = new();
    private readonly string _folder = Directory.CreateTempSubdirectory("solvira-content-").FullName;
    private readonly GameServer _server;
    private readonly List<string> _log = [];

    public AddressablesUtilTests()
    {
        string offered = Path.Combine(_folder, "offered", "bundles");
        Directory.CreateDirectory(offered);
        string archive = Path.Combine(offered, "archive");
        // The writer closes before the archive, and the archive before Bundle.Of reads the file;
        // otherwise its end would still be missing on disk.
        using (ZipArchive zip = ZipFile.Open(archive, ZipArchiveMode.Create))
        {
            using var entry = new StreamWriter(zip.CreateEntry("Texts/1", CompressionLevel.NoCompression).Open());
            entry.Write("Hello");
        }

        Bundle bundle = Bundle.Of("texts", archive);
        // The name under which the bundle is offered comes from the bundle itself, so the file can
        // be moved only after it has been described.
        File.Move(archive, Path.Combine(offered, bundle.File));
        // "Texts/1" can be found by its address and by its label. "Texts/2" lies in a bundle of
        // which the catalogue knows just the name.
        var catalogue = new Catalogue([bundle, new Bundle("later")], [new Asset("Texts/1", "texts", ["text-label"]), new Asset("Texts/2", "later")]);
        File.WriteAllBytes(Path.Combine(_folder, "offered", Catalogue.FileName), catalogue.Write());
        // The three arms stand for a bundle that can be made, one whose making fails and one that
        // does not exist. "later" borrows the archive of "texts", which is enough because the
        // tests ask only for its size.
        _server = GameServer.Start(new(Path.Combine(_folder, "server"))
        {
            ContentFolder = Path.Combine(_folder, "offered"),
            MakeBundle = name => name switch
            {
                "later" => Task.FromResult(bundle with { Name = name }),
                "misspelt" => throw new InvalidDataException("There is no colour terracota."),
                _ => throw new KeyNotFoundException(),
            },
        }).Result;
        Log.Written += Listen;
        AddressablesUtil.Connect(Path.Combine(_folder, "device"), new Uri(_server.Address + "/content/"));
    }

    public void Dispose()
    {
        Log.Written -= Listen;
        // AddressablesUtil is static and outlives the test, so it lets go of this server's address
        // before the server stops. The folder goes after the server, which serves from it.
        AddressablesUtil.Connect(_folder, null);
        _server.DisposeAsync().AsTask().Wait();
        Directory.Delete(_folder, true);
        _rig.Dispose();
    }

    /// <summary>
    /// Neither name has an arm of its own in MakeBundle. The second holds an escaped space, which
    /// must lead to the same 404 and not to a server error.
    /// </summary>
    [Theory]
    [InlineData("nobody")]
    [InlineData("two%20words")]
    public async Task Nobody_waits_for_a_bundle_that_does_not_exist(string name)
    {
        using var http = new HttpClient();
        using HttpResponseMessage answer = await http.GetAsync($"{_server.Address}/content/bundles/{name}.json");
        Assert.Equal(HttpStatusCode.NotFound, answer.StatusCode);
    }

    [Fact]
    public async Task The_log_says_why_a_bundle_could_not_be_made()
    {
        using var http = new HttpClient();
        using HttpResponseMessage answer = await http.GetAsync($"{_server.Address}/content/bundles/misspelt.json");
        Assert.Equal(HttpStatusCode.InternalServerError, answer.StatusCode);
        // Only the end is compared, as the log line may have more in front of the exception's
        // message.
        Assert.Contains(_log, static line => line.EndsWith("There is no colour terracota."));
    }

    [Fact]
    public void Content_comes_from_the_server_once_and_then_from_the_cache()
    {
        // Before the catalogue is loaded no key is known, not even one that the server offers.
        Assert.False(AddressablesUtil.IsKeyExist("Texts/1"));
        Assert.True(_rig.Await(AddressablesUtil.InitializeAsync));
        Assert.True(AddressablesUtil.IsKeyExist("text-label"));
        Assert.Null(_rig.Await(() => AddressablesUtil.LoadAsset<string>("Texts/3")));
        // "Hello" has 5 bytes, but the size is that of the whole archive: with 98 bytes of zip
        // headers and the 7-letter entry name written twice it comes to at least 117.
        Assert.True(_rig.Await(() => AddressablesUtil.GetDownloadSize("Texts/2")) > 100);
        Assert.Null(_rig.Await(() => AddressablesUtil.LoadAssetWithoutDownload<string>("Texts/1")));
        // The size is still to be fetched, so the attempt without download has really loaded
        // nothing.
        Assert.True(_rig.Await(() => AddressablesUtil.GetDownloadSize("text-label")) > 100);

        string? text = _rig.Await(() => AddressablesUtil.LoadAsset<string>("Texts/1"));
        Assert.Equal("Hello", text);
        Assert.Equal("Texts/1", AddressablesUtil.GetAddress(text!));
        Assert.Equal(0, _rig.Await(() => AddressablesUtil.GetDownloadSize("Texts/1")));
        Assert.True(_rig.Await(() => AddressablesUtil.DownloadAsset("Texts/1")));
        // The address is cached as a string by now. Asking for another type gives null and an
        // error instead of a second copy.
        Assert.Null(_rig.Await(() => AddressablesUtil.LoadAsset<byte[]>("Texts/1")));
        _rig.ExpectErrors("Compare failed with cached resource. address: Texts/1, requestedType: Byte[]");
    }

    [Fact]
    public void A_key_is_downloaded_by_one_request_at_a_time()
    {
        _rig.Await(AddressablesUtil.InitializeAsync);
        List<DownloadStatus> heard = [];
        List<bool> ended = [];
        _rig.Await(async () =>
        {
            // This first request is not awaited, so the second one for the same key meets it still
            // running and is refused with a log line.
            AddressablesUtil.DownloadAsset("Texts/1", heard.Add, ended.Add);
            return await AddressablesUtil.DownloadAsset("Texts/1");
        });
        Assert.Contains(_log, line => line.EndsWith("Can not request at same time. key: Texts/1"));
        // The refused request must not disturb the first, which still reports its progress and
        // ends once with success.
        _rig.Until(() => ended.Count == 1);
        Assert.True(ended[0]);
        Assert.NotEmpty(heard);
        Assert.Contains(_log, line => line.EndsWith("End download addressables asset. key: Texts/1, status: Succeeded"));
    }

    [Fact]
    public void An_old_cache_is_dropped_once()
    {
        string old = Path.Combine(_folder, "device", "bundles", "old");
        Directory.CreateDirectory(Path.GetDirectoryName(old)!);
        File.WriteAllText(old, "");
        AddressablesUtil.ClearStaleBundleCache();
        Assert.False(File.Exists(old));
        // Dropping the cache may have taken the folder too, so it is made again. The second call
        // must leave the new file alone, or each start would empty the cache.
        Directory.CreateDirectory(Path.GetDirectoryName(old)!);
        File.WriteAllText(old, "");
        AddressablesUtil.ClearStaleBundleCache();
        Assert.True(File.Exists(old));
    }

    [Fact]
    public void Skin_keys_can_be_taken_apart_again()
    {
        string key = AddressableKeyFormatter.GetCharacterSkinAssetKey("ethan", "default", QualityLevel.High);
        AddressableKeyFormatter.ParseCharacterSkinAssetKey(key, out string character, out string skin, out string quality);
        Assert.Equal(("ethan_default_high", "ethan", "default", "high"), (key, character, skin, quality));
        // A key without underscores is all character; skin and quality come back as empty strings,
        // not as null.
        AddressableKeyFormatter.ParseCharacterSkinAssetKey("momo", out character, out skin, out quality);
        Assert.Equal(("momo", "", ""), (character, skin, quality));
    }

    private void Listen(LogLevel level, string message)
    {
        // Messages can come from the server's threads while the test runs.
        lock (_log)
            _log.Add(message);
    }
}

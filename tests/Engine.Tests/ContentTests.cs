/*
 * Checks how a content store finds, downloads, keeps and renews bundles of assets. A fake server
 * packs texts into zip archives in memory and answers requests for the catalogue, the bundles and
 * their records, while the store writes to a temporary folder on the device. Tests change the
 * server or the stored files between two calls and then look at what the store reports missing or
 * loads. Stores opened in one test share that folder, so a later one meets what an earlier one
 * left behind.
 */
using System.IO.Compression;
using System.Net;
using System.Text;
using Solvira.Testing;

namespace Solvira.Engine.Tests;

public sealed class ContentTests : IDisposable
{
    private readonly Rig _rig = new();
    private readonly string _device = Directory.CreateTempSubdirectory("solvira-content-").FullName;
    private readonly FakeServer _server = new();

    public ContentTests()
    {
        _server.Pack("shared", ("Texts/hello", "Hello"));
        _server.Pack("home", ("Texts/home", "Home again"));
        // The needs form a chain: Home needs Texts/home, which needs Texts/hello from the other
        // bundle. Home itself has no bundle and is made by a template.
        _server.Assets.AddRange([
            new Asset("Texts/hello", "shared", ["texts"]),
            new Asset("Texts/home", "home", ["texts"], ["Texts/hello"]),
            new Asset("Home", Needs: ["Texts/home"]),
        ]);
    }

    public void Dispose()
    {
        Directory.Delete(_device, true);
        _rig.Dispose();
    }

    [Fact]
    public void Keys_and_labels_bring_all_that_they_need()
    {
        using ContentStore store = Open();
        // The order follows the search. Home reaches its own text first and the shared one through
        // it, while the label "texts" meets the shared one first. A bundle asked for twice is
        // listed once.
        Assert.Equal(["home", "shared"], Missing(store, "Home"));
        Assert.Equal(["shared", "home"], Missing(store, "texts", "Home"));
        Assert.Empty(Missing(store, "unknown"));

        // Get runs when the scene is made, after Load has brought the text that the template
        // needs.
        store.Templates["Home"] = () => new Node(store.Get<string>("Texts/home"));
        Func<Node> scene = _rig.Await(() => store.Load<Func<Node>>("Home"));
        Assert.Equal("Home again", scene().Name);
        Assert.Empty(Missing(store, "texts"));
    }

    [Fact]
    public void Assets_are_shared_until_all_gave_them_back()
    {
        using ContentStore store = Open();
        byte[] first = _rig.Await(() => store.Load<byte[]>("Texts/hello"));
        Assert.Same(first, _rig.Await(() => store.Load<byte[]>("Texts/hello")));
        Assert.Equal("Texts/hello", store.KeyOf(first));
        // Each Load and Get is one claim: two loads make 2, this release leaves 1, Get makes it 2
        // again, and the two releases after it reach 0. Then the array is forgotten, and the next
        // Get reads a new one from the stored bundle.
        store.Release(first);
        Assert.Same(first, store.Get<byte[]>("Texts/hello"));
        store.Release(first);
        store.Release(first);
        Assert.Null(store.KeyOf(first));
        Assert.NotSame(first, store.Get<byte[]>("Texts/hello"));
    }

    [Fact]
    public void A_download_that_broke_off_goes_on_where_it_stopped()
    {
        // The first answer ends after 50 bytes but gives its own length as 50, so it looks
        // complete by itself. The store has to compare it with the recorded size and ask for the
        // rest from byte 50.
        _server.BreaksOffAfter = 50;
        using ContentStore store = Open();
        Assert.Equal("Hello", _rig.Await(() => store.Load<string>("Texts/hello")));
        Assert.Contains("50", _server.Ranges);
    }

    [Theory]
    [InlineData("damaged")]
    [InlineData("cut off")]
    [InlineData("of another game")]
    public void A_bundle_that_is_not_what_it_was_is_fetched_again(string state)
    {
        // The block closes the first store before its file is changed, and the store opened
        // afterwards has to find the damage by itself.
        using (ContentStore store = Open())
            _rig.Await(() => store.Load<string>("Texts/hello"));
        string bundle = Directory.GetFiles(_device, "shared*", SearchOption.AllDirectories).Single();
        byte[] content = File.ReadAllBytes(bundle);
        // One flipped bit leaves the length as it was, so a check of the size alone would miss it.
        // The zeros of the last case keep the length too.
        content[40] ^= 1;
        File.WriteAllBytes(bundle, state switch { "damaged" => content, "cut off" => content[..30], _ => new byte[content.Length] });

        using ContentStore next = Open();
        Assert.Equal("Hello", _rig.Await(() => next.Load<string>("Texts/hello")));
    }

    [Theory]
    [InlineData("")]
    [InlineData("{}")]
    [InlineData("""{"bundles":[{}],"assets":[{}]}""")]
    public void A_stored_catalogue_that_is_none_is_fetched_again(string content)
    {
        // Written before the store opens, in place of a catalogue from an earlier run. The cases
        // go from text that is no JSON to entries that lack their names.
        File.WriteAllText(Path.Combine(_device, Catalogue.FileName), content);
        using ContentStore store = Open();
        Assert.Equal("Hello", _rig.Await(() => store.Load<string>("Texts/hello")));
    }

    [Fact]
    public void A_repeated_download_fetches_only_what_is_not_there()
    {
        using ContentStore store = Open();
        List<Bundle> bundles = _rig.Await(() => store.Missing(["texts"]));
        _rig.Await(store.Download([bundles[0]]).Completion);
        // Packing anew changes the record from which the server derives its paths. If the second
        // download asked for the first bundle again, its old version would not be found.
        _server.Pack("shared", ("Texts/hello", "The first one is not to be had any more."));
        _rig.Await(store.Download(bundles).Completion);
        Assert.Empty(Missing(store, "texts"));
    }

    [Theory]
    [InlineData("../escaped")]
    [InlineData("/etc/escaped")]
    [InlineData("a/b")]
    [InlineData("")]
    public void A_bundle_never_leaves_its_folder(string name)
    {
        _server.Pack(name, ("Texts/evil", "Gotcha"));
        _server.Assets.Add(new Asset("Texts/evil", name));
        using ContentStore store = Open();
        // An asset in such a bundle counts as unknown, while the rest of the same catalogue stays
        // usable.
        Assert.Throws<KeyNotFoundException>(() => _rig.Await(() => store.Load<string>("Texts/evil")));
        Assert.Equal("Hello", _rig.Await(() => store.Load<string>("Texts/hello")));
    }

    [Fact]
    public void An_update_replaces_only_what_changed()
    {
        using ContentStore store = Open();
        _rig.Await(() => store.Load<string>("Texts/home"));
        Assert.False(_rig.Await(() => store.FindUpdate()));

        _server.Pack("shared", ("Texts/hello", "Good morning"));
        Assert.True(_rig.Await(() => store.FindUpdate()));
        store.Update();
        // After the update the new catalogue counts: the changed bundle is missing, and the
        // untouched one still serves from the device.
        Assert.Equal(["shared"], Missing(store, "Home"));
        _rig.Await(() => store.Load<string>("Texts/hello"));
        Assert.Equal(2, store.Cache.VersionsOf("shared").Count);
        // Both versions of the shared bundle lie in the cache until this call drops those that the
        // current catalogue does not list.
        store.Cache.ClearUnused(store.Bundles);
        Assert.Single(store.Cache.VersionsOf("shared"));
        Assert.Empty(Missing(store, "Home"));
    }

    [Fact]
    public void A_bundle_that_is_built_on_demand_has_its_true_size_when_asked()
    {
        _server.Pack("voices", ("Voices/1", "La la"));
        _server.Assets.Add(new Asset("Voices/1", "voices"));
        _server.OnDemand.Add("voices");
        using ContentStore store = Open();
        // The catalogue gives just the name of this bundle, so the store has to fetch its record
        // to learn the size.
        Bundle missing = Assert.Single(_rig.Await(() => store.Missing(["Voices/1"])));
        // The text has five bytes; the headers and the directory of the zip bring it above 100.
        Assert.True(missing.Size > 100);
        Assert.Equal("La la", _rig.Await(() => store.Load<string>("Voices/1")));
    }

    private ContentStore Open()
    {
        // The folder is the same for each store of a test, which is how a second one sees the
        // files of the first. The caller disposes of the store.
        var store = new ContentStore(_device, new Uri("http://content.test/"), new BundleProvider(_server));
        _rig.Await(() => store.Open());
        return store;
    }

    private string[] Missing(ContentStore store, params string[] keys) =>
        [.. _rig.Await(() => store.Missing(keys)).Select(bundle => bundle.Name)];

    private sealed class FakeServer : HttpMessageHandler
    {
        private readonly Dictionary<string, byte[]> _archives = [];

        public List<Asset> Assets { get; } = [];

        public HashSet<string> OnDemand { get; } = [];

        public List<string> Ranges { get; } = [];

        public int? BreaksOffAfter { get; set; }

        /// <summary>
        /// Packing a name again replaces its archive, which is how the tests publish a new version.
        /// </summary>
        public void Pack(string name, params (string Key, string Text)[] files)
        {
            using var memory = new MemoryStream();
            // The archive writes its directory when it is disposed of, so the block must end
            // before the bytes are taken. The last argument keeps the memory stream open beyond
            // that.
            using (var archive = new ZipArchive(memory, ZipArchiveMode.Create, true))
            {
                foreach ((string key, string text) in files)
                {
                    using Stream entry = archive.CreateEntry(key, CompressionLevel.NoCompression).Open();
                    entry.Write(Encoding.UTF8.GetBytes(text));
                }
            }

            _archives[name] = memory.ToArray();
        }

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            byte[]? content = Answer(Uri.UnescapeDataString(request.RequestUri!.AbsolutePath));
            if (content == null)
                return Task.FromResult(new HttpResponseMessage(HttpStatusCode.NotFound));
            // Without a range header the answer starts at byte 0; ranges from 0 are not recorded.
            long from = request.Headers.Range?.Ranges.Single().From ?? 0;
            if (from > 0)
                Ranges.Add(from.ToString());
            content = content[(int)from..];
            if (BreaksOffAfter is { } length && request.RequestUri.AbsolutePath.EndsWith(".bundle"))
            {
                content = content[..length];
                // Cleared after one use, so that the request which continues the download gets
                // through.
                BreaksOffAfter = null;
            }

            // Partial content tells the client that these bytes continue what it has; a plain OK
            // means that they start at the beginning.
            return Task.FromResult(new HttpResponseMessage(from > 0 ? HttpStatusCode.PartialContent : HttpStatusCode.OK) { Content = new ByteArrayContent(content) });
        }

        private byte[]? Answer(string path)
        {
            // Written anew for each request, so it shows at once what was packed since the last
            // one.
            if (path == "/catalogue.json")
                return new Catalogue([.. _archives.Keys.Select(name => OnDemand.Contains(name) ? new Bundle(name) : Record(name))], Assets).Write();
            foreach (string name in _archives.Keys)
            {
                if (path == "/bundles/" + Record(name).File)
                    return _archives[name];
                if (path == "/bundles/" + Record(name).RecordFile)
                    return Record(name).Write();
            }

            return null;
        }

        private Bundle Record(string name)
        {
            byte[] archive = _archives[name];
            // Hash and size come from the present bytes, so a record matches the archive that is
            // served with it.
            return new(name, Convert.ToHexStringLower(System.Security.Cryptography.SHA256.HashData(archive)), archive.Length);
        }
    }
}

using System.Collections.Concurrent;
using System.Globalization;
using System.Text.Json;
using Solvira.Engine;

namespace Solvira.Studio;

/// <summary>
/// Makes the content from its sources and packs it as players download it. What was made once is kept until its
/// recipe or the code behind it changes; a bundle that nobody needs yet is made when somebody asks for it.
/// </summary>
public sealed class Workshop
{
    private readonly string _sources;
    private readonly Dictionary<string, Product[]> _bundles;
    private readonly List<Asset> _assets = [];
    private readonly ConcurrentDictionary<string, Lazy<Bundle>> _making = [];
    private readonly ConcurrentDictionary<string, Bundle> _finished = [];
    private readonly ConcurrentDictionary<int, SemaphoreSlim> _places = [];
    private readonly ConcurrentBag<Task> _begun = [];

    /// <param name="sources">The folder with all recipes.</param>
    /// <param name="output">The folder for everything that is made; a server delivers its catalogue and its bundles.</param>
    /// <param name="all">For those who will ask for everything: a few changed files are made while other recipes are still being read, and reported here.</param>
    public Workshop(string sources, string output, IProgress<MakingProgress>? all = null)
    {
        (_sources, Output) = (sources, output);
        Directory.CreateDirectory(Path.Combine(output, "files"));
        Directory.CreateDirectory(Path.Combine(output, "records"));
        Directory.CreateDirectory(Path.Combine(output, "bundles"));
        var plan = new BundlePlan(File.ReadLines(Path.Combine(sources, "bundles.txt")));
        var bundles = new Dictionary<string, List<Product>>();
        foreach (var (product, (bundle, labels)) in Crafts.All(sources, all == null ? null : products => Begin(products, all))
            .Where(product => product.CanBeMade || File.Exists(FileOf(product)))
            .Select(product => (Product: product, Place: plan.Place(product.Key))).AsEnumerable().OrderBy(placed => placed.Product.Key, StringComparer.Ordinal))
        {
            if (!bundles.TryGetValue(bundle, out List<Product>? products))
                bundles[bundle] = products = [];
            products.Add(product);
            _assets.Add(new(product.Key, bundle, labels.Length == 0 ? null : labels));
        }

        _assets.AddRange(plan.BuiltByTheProgram);
        _bundles = bundles.ToDictionary(bundle => bundle.Key, bundle => bundle.Value.ToArray());
    }

    /// <summary>The workshop of the project that a folder lies in, or none where there are no sources.</summary>
    public static Workshop? OfProject(string folder, IProgress<MakingProgress>? all = null) =>
        FindProject(folder) is { } root ? new(Path.Combine(root, "content"), OutputOf(root), all) : null;

    /// <summary>The project that a folder lies in, or null where there are no sources.</summary>
    public static string? FindProject(string folder)
    {
        string? root = Path.GetFullPath(folder);
        while (root != null && !File.Exists(Path.Combine(root, "content", "bundles.txt")))
            root = Path.GetDirectoryName(root);
        return root;
    }

    /// <summary>Where a project keeps its finished content.</summary>
    public static string OutputOf(string project) => Path.Combine(project, "build", "content");

    /// <summary>The folder for everything that is made.</summary>
    public string Output { get; }

    /// <summary>Everything there is, with size and hash of the bundles that are already made.</summary>
    public Catalogue Catalogue => new(
        [.. _bundles.Keys.Order(StringComparer.Ordinal).Select(name => Finished(name) ?? new Bundle(name))], _assets);

    /// <summary>Everything that can be made.</summary>
    public IEnumerable<Product> Products => _bundles.Values.SelectMany(products => products);

    /// <summary>What the game asks for and nobody can make yet.</summary>
    public IEnumerable<AskedKey> Missing
    {
        get
        {
            HashSet<string> known = [.. _assets.SelectMany(asset => asset.Labels ?? []), .. _assets.Select(asset => asset.Key)];
            return AskedKeys.Read(Path.Combine(_sources, "asked.txt")).Where(asked => !known.Contains(asked.Key));
        }
    }

    /// <summary>The bundles that hold any of the given keys and labels, or all of them.</summary>
    public IEnumerable<string> BundlesOf(IReadOnlyCollection<string> words) => words.Count == 0
        ? _bundles.Keys
        : _assets.Where(asset => words.Contains(asset.Key) || asset.Labels?.Any(words.Contains) == true).Select(asset => asset.Bundle).OfType<string>().Distinct();

    public bool Knows(string bundle) => _bundles.ContainsKey(bundle);

    /// <summary>Makes bundles on all processors and writes the catalogue.</summary>
    /// <param name="rests">Asked before each file whether others need the processors more. Such work leaves half of them free in any case.</param>
    public void Make(IEnumerable<string> bundles, IProgress<MakingProgress>? progress = null, Func<bool>? rests = null)
    {
        string[] open = [.. bundles.Where(name => Finished(name) == null)]; // Meanwhile what has begun goes on.
        Task.WaitAll(_begun);
        MakeFiles(open.SelectMany(name => _bundles[name]), progress, rests);
        Parallel.ForEach(open, name => Make(name));
        WriteCatalogue();
    }

    /// <summary>Lists everything that can be made from the present sources, for those who download it.</summary>
    public void WriteCatalogue() => Write(Path.Combine(Output, Catalogue.FileName), Catalogue.Write());

    /// <summary>The record of a finished bundle. Whoever asks while it is being made waits for the same work.</summary>
    public Bundle Make(string bundle)
    {
        if (Finished(bundle) is { } finished)
            return finished;
        try
        {
            return _making.GetOrAdd(bundle, name => new(() => Pack(name))).Value;
        }
        finally
        {
            _making.TryRemove(bundle, out _);
        }
    }

    private void Begin(Product[] products, IProgress<MakingProgress> progress)
    {
        const int few = 50;
        Product[] changed = [.. products.Where(product => product.CanBeMade && !File.Exists(FileOf(product))).Take(few + 1)];
        if (changed.Length is > 0 and <= few)
            _begun.Add(Task.Run(() => MakeFiles(changed, progress)));
    }

    private Bundle? Finished(string name)
    {
        if (!_finished.TryGetValue(name, out Bundle? bundle) && RecordOf(name) is var record && File.Exists(record))
            bundle = JsonSerializer.Deserialize<Bundle>(File.ReadAllBytes(record));
        if (bundle == null || !new BundleCache(Path.Combine(Output, "bundles")).Has(bundle))
            return null;
        return _finished[name] = bundle;
    }

    private void MakeFiles(IEnumerable<Product> products, IProgress<MakingProgress>? progress = null, Func<bool>? rests = null)
    {
        Product[] open = [.. products.Where(product => !File.Exists(FileOf(product)))];
        int done = 0, processors = rests == null ? Environment.ProcessorCount : Math.Max(1, Environment.ProcessorCount / 2);
        var queue = new WorkQueue(open, _places, rests);
        Parallel.ForEach(Partitioner.Create(queue.Take(), EnumerablePartitionerOptions.NoBuffering), new() { MaxDegreeOfParallelism = processors }, work =>
        {
            using (work)
            {
                foreach (Product product in work.Products)
                {
                    MakeFile(product);
                    progress?.Report(new(Interlocked.Increment(ref done), open.Length, product.Key));
                }
            }
        });
    }

    private Bundle Pack(string name)
    {
        Product[] products = _bundles[name];
        MakeFiles(products);
        string draft = Path.Combine(Output, "bundles", $".{name}.{Guid.NewGuid():N}");
        Archive.Write(draft, products.Select(product => (product.Key, FileOf(product))));
        Bundle bundle = Bundle.Of(name, draft);
        File.Move(draft, Path.Combine(Output, "bundles", bundle.File), true);
        Write(RecordOf(name), JsonSerializer.SerializeToUtf8Bytes(bundle));
        return _finished[name] = bundle;
    }

    /// <summary>Makes one file, unless it is there, and tells where it lies.</summary>
    public string MakeFile(Product product)
    {
        string file = FileOf(product);
        if (File.Exists(file))
            return file;
        using FileStream claim = Claim(file);
        if (File.Exists(file))
            return file;
        // Crafts write numbers into paths and recipes; the same bytes must come out on every machine.
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        Write(file, product.Make());
        return file;
    }

    /// <summary>Waits until nobody else makes this file: no other order, and no other program that works on the same content.</summary>
    private static FileStream Claim(string file)
    {
        string claim = file + ".claim";
        int failures = 0;
        while (true)
        {
            try
            {
                return new(claim, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None, 0, FileOptions.DeleteOnClose);
            }
            catch (IOException) when (File.Exists(claim) || ++failures < 5)
            {
                Thread.Sleep(20);
            }
        }
    }

    private string FileOf(Product product) => Path.Combine(Output, "files", product.Version);

    private string RecordOf(string bundle) => Path.Combine(Output, "records", Hash.Of(string.Join('\n', _bundles[bundle].Select(product => product.Version))));

    /// <summary>A file appears under its name only when it is whole.</summary>
    private static void Write(string file, byte[] content)
    {
        string draft = $"{file}.{Guid.NewGuid():N}";
        File.WriteAllBytes(draft, content);
        File.Move(draft, file, true);
    }
}

/// <summary>How far the making of files has come.</summary>
public readonly record struct MakingProgress(int Done, int Total, string Key);

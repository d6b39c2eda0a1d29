namespace Solvira.Engine;

/// <summary>Finds what a catalogue lists by key, by label and by need.</summary>
internal sealed class ContentIndex
{
    private readonly Dictionary<string, List<Asset>> _assets = [];
    private readonly Dictionary<string, Bundle> _bundles = [];

    public ContentIndex(Catalogue catalogue)
    {
        foreach (Bundle bundle in catalogue.Bundles)
        {
            if (BundleCache.IsSafe(bundle))
                _bundles[bundle.Name] = bundle;
            else
                Log.Warning($"[Content] The catalogue's bundle \"{bundle.Name}\" is left out: its name or hash is not in order.");
        }

        // Tens of thousands of files lie in few bundles and under few labels, whose names are kept once.
        Dictionary<string, IReadOnlyList<string>> known = [];
        foreach (Asset read in catalogue.Assets)
        {
            Asset asset = read;
            if (read.Labels != null)
            {
                string labels = string.Join('\n', read.Labels);
                asset = asset with { Labels = known.TryGetValue(labels, out IReadOnlyList<string>? same) ? same : known[labels] = read.Labels };
            }

            if (read.Bundle != null && _bundles.TryGetValue(read.Bundle, out Bundle? bundle))
                asset = asset with { Bundle = bundle.Name };
            Add(asset.Key, asset);
            foreach (string label in asset.Labels ?? [])
                Add(label, asset);
        }
    }

    /// <summary>All keys and labels.</summary>
    public IReadOnlyCollection<string> Keys => _assets.Keys;

    public IEnumerable<Bundle> Bundles => _bundles.Values;

    /// <summary>The asset with a key, or all assets with a label.</summary>
    public IReadOnlyList<Asset> Find(string key) => _assets.GetValueOrDefault(key) ?? [];

    public Bundle? BundleOf(Asset asset) => asset.Bundle == null ? null : _bundles.GetValueOrDefault(asset.Bundle);

    /// <summary>The bundles of these keys and labels and of everything that they need, each once.</summary>
    public List<Bundle> BundlesOf(IEnumerable<string> keys)
    {
        HashSet<string> seen = [];
        List<Bundle> bundles = [];
        Stack<string> open = new(keys.Reverse());
        while (open.TryPop(out string? key))
        {
            if (!seen.Add(key))
                continue;
            foreach (Asset asset in Find(key))
            {
                if (BundleOf(asset) is { } bundle && !bundles.Contains(bundle))
                    bundles.Add(bundle);
                foreach (string need in asset.Needs ?? [])
                    open.Push(need);
            }
        }

        return bundles;
    }

    /// <summary>Replaces the record of a bundle that was built on demand.</summary>
    public void Complete(Bundle bundle) => _bundles[bundle.Name] = bundle;

    private void Add(string key, Asset asset)
    {
        if (!_assets.TryGetValue(key, out List<Asset>? assets))
            _assets[key] = assets = new(1);
        assets.Add(asset);
    }
}

using System.Text;

namespace Solvira.Engine;

/// <summary>Assets in use: loaded once for all who ask, and kept until all gave them back.</summary>
public sealed partial class ContentStore
{
    private readonly Dictionary<string, BundleFile> _open = [];
    private readonly Dictionary<string, Task> _opening = [];
    private readonly Dictionary<(string Key, Type Type), object> _loaded = [];
    private readonly Dictionary<(string Key, Type Type), Task<object>> _loading = [];
    private readonly Dictionary<object, Use> _uses = new(ReferenceEqualityComparer.Instance);

    /// <summary>The functions that build scenes and templates, by their keys.</summary>
    public IDictionary<string, Func<Node>> Templates { get; init; } = new Dictionary<string, Func<Node>>();

    /// <summary>
    /// Loads a <see cref="Sprite"/>, a <see cref="SoundClip"/>, a font, a text, bytes, or the function that builds a scene
    /// or template. What it lacks on the device is downloaded first.
    /// </summary>
    /// <param name="share">How large a picture will be shown, as a share of its own size.</param>
    public async Task<T> Load<T>(string key, float share = 1) where T : class
    {
        if (_loaded.ContainsKey((key, typeof(T))))
            return Get<T>(key);
        await Download(await Missing([key])).Completion;
        foreach (Bundle bundle in _index.BundlesOf([key]))
            await Open(bundle);
        return Templates.ContainsKey(key) ? Get<T>(key) : Share<T>(key, await Decode(typeof(T), key, share));
    }

    /// <summary>Loads at once what lies on the device, as everything does that a template names among its needs.</summary>
    public T Get<T>(string key) where T : class
    {
        if (_loaded.TryGetValue((key, typeof(T)), out object? asset))
            return Share<T>(key, asset);
        if (Templates.TryGetValue(key, out Func<Node>? build))
            return build as T ?? throw new InvalidOperationException($"{key} is a template, no {typeof(T).Name}.");
        return Share<T>(key, Decode(typeof(T), key, Read(key)));
    }

    /// <summary>The key from which an asset came, or null.</summary>
    public string? KeyOf(object asset) => _uses.TryGetValue(asset, out Use? use) ? use.Key : null;

    /// <summary>Gives an asset back. It is forgotten when it was given back as often as it was loaded.</summary>
    public void Release(object asset)
    {
        if (!_uses.TryGetValue(asset, out Use? use) || --use.Count > 0)
            return;
        _uses.Remove(asset);
        _loaded.Remove((use.Key, use.Type));
    }

    public void Dispose()
    {
        foreach (BundleFile bundle in _open.Values)
            bundle.Dispose();
        _open.Clear();
    }

    /// <summary>Decodes on another thread, and once for all who ask meanwhile.</summary>
    private async Task<object> Decode(Type type, string key, float share)
    {
        if (_loading.TryGetValue((key, type), out Task<object>? running))
            return await running;
        try
        {
            return await (_loading[(key, type)] = Load());
        }
        finally
        {
            _loading.Remove((key, type));
        }

        async Task<object> Load()
        {
            SKData data = Read(key);
            object asset = await Task.Run(() => Decode(type, key, data));
            if (asset is Sprite picture)
                await picture.Prepare(share);
            return asset;
        }
    }

    private static object Decode(Type type, string key, SKData data) => type switch
    {
        _ when type == typeof(Sprite) => new Sprite(data),
        _ when type == typeof(SoundClip) => new SoundClip(key, data.ToArray()),
        _ when type == typeof(Font) => new Font(key, data),
        _ when type == typeof(string) => Encoding.UTF8.GetString(data.AsSpan()),
        _ when type == typeof(byte[]) => data.ToArray(),
        _ => throw new NotSupportedException($"{key} cannot be loaded as {type.Name}."),
    };

    private T Share<T>(string key, object loaded) where T : class
    {
        // Whoever asked at the same time may have been faster.
        if (!_loaded.TryAdd((key, typeof(T)), loaded))
            loaded = _loaded[(key, typeof(T))];
        if (!_uses.TryGetValue(loaded, out Use? use))
            _uses[loaded] = use = new Use(key, typeof(T));
        use.Count++;
        return (T)loaded;
    }

    private SKData Read(string key)
    {
        Asset asset = Find(key) is [{ Bundle: not null } found] ? found : throw new KeyNotFoundException($"The catalogue has no {key}.");
        Bundle bundle = BundleOf(asset) ?? throw new KeyNotFoundException($"The catalogue has no bundle {asset.Bundle}.");
        if (!_open.TryGetValue(bundle.File, out BundleFile? file))
            _open[bundle.File] = file = BundleFile.Open(Cache.PathOf(bundle), bundle);
        return file.Read(key);
    }

    /// <summary>Opens a bundle, once for all who ask meanwhile.</summary>
    private async Task Open(Bundle bundle)
    {
        if (_open.ContainsKey(bundle.File))
            return;
        if (!_opening.TryGetValue(bundle.File, out Task? opening))
            _opening[bundle.File] = opening = OpenAndCheck(bundle);
        try
        {
            await opening;
        }
        finally
        {
            _opening.Remove(bundle.File);
        }
    }

    /// <summary>Checks a bundle on a worker thread and fetches it again when it was damaged on the device.</summary>
    private async Task OpenAndCheck(Bundle bundle)
    {
        string path = Cache.PathOf(bundle);
        BundleFile file;
        try
        {
            file = await Task.Run(() => BundleFile.Open(path, bundle));
        }
        catch (InvalidDataException error) when (HasServer)
        {
            Log.Warning($"[Content] {error.Message} It is fetched again.");
            File.Delete(path);
            await Download([bundle]).Completion;
            file = await Task.Run(() => BundleFile.Open(path, bundle));
        }

        // Somebody may have needed it at once.
        if (!_open.TryAdd(bundle.File, file))
            file.Dispose();
    }

    private sealed class Use(string key, Type type)
    {
        public string Key => key;

        public Type Type => type;

        public int Count { get; set; }
    }
}

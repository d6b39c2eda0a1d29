namespace Solvira.UI.Windows;

/// <summary>Templates by their keys. The caller builds the nodes.</summary>
public static class PrefabUtils
{
    internal static Dictionary<string, Func<Node>> Templates { get; } = [];

    /// <summary>Says which function builds the template with this key.</summary>
    public static void Define(string path, Func<Node> build) => Templates[path] = build;

    public static bool Knows(string path) => Templates.ContainsKey(path);

    /// <summary>Builds what the program carries with it.</summary>
    public static Node Build(string path) => Find(path)();

    /// <summary>Finds a template, after downloading what it needs when that is content.</summary>
    public static async Task<Func<Node>> LoadPrefab(string path, bool isAddressable)
    {
        if (!isAddressable)
            return Find(path);
        Func<Node>? template = null;
        await LoadingManager.ShowSubLoading(async () => template = await LoadAddressablePrefab(path), null);
        return template ?? throw new InvalidOperationException($"The template {path} could not be loaded.");
    }

    /// <summary>A template that the catalogue does not list needs nothing.</summary>
    public static Task<Func<Node>> LoadAddressablePrefab(string path) =>
        AddressablesUtil.IsKeyExist(path) ? LoadAddressablePrefab<Func<Node>>(path) : Task.FromResult(Find(path));

    public static async Task<T> LoadAddressablePrefab<T>(string path) where T : class =>
        await AddressablesUtil.LoadAsset<T>(path) ?? throw new InvalidOperationException($"{path} could not be loaded.");

    /// <summary>The bytes that a key still has to download.</summary>
    public static async Task<long> GetDownloadSize(string path)
    {
        try
        {
            return await AddressablesUtil.GetDownloadSize(path);
        }
        catch (Exception error)
        {
            Log.Error("Failed to get download size for path: " + path, error);
            return 0;
        }
    }

    private static Func<Node> Find(string path) =>
        Templates.TryGetValue(path, out Func<Node>? template) ? template : throw new InvalidOperationException($"There is no template {path}.");
}

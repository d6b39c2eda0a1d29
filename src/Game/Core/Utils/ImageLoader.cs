namespace Solvira.Core.Utils;

/// <summary>Shows pictures from the server: each address is downloaded once and kept as long as the program runs.</summary>
public static class ImageLoader
{
    private static readonly Dictionary<string, SKImage> TexCache = [];
    private static readonly Dictionary<string, Sprite> SpriteCache = [];
    private static readonly HttpClient Http = new();

    // A proxy that the system names can't reach a server on this machine.
    private static readonly HttpClient Near = new(new SocketsHttpHandler { UseProxy = false });

    public static async Task<SKImage?> LoadImage(string? url) =>
        url != null && TexCache.TryGetValue(url, out SKImage? texture) ? texture : await RequestLoadImage(url);

    public static async Task<Sprite?> LoadSprite(string? url)
    {
        if (string.IsNullOrEmpty(url))
            return null;
        if (SpriteCache.TryGetValue(url, out Sprite? sprite))
        {
            await sprite.Prepare();
            return sprite;
        }

        if (await LoadImage(url) is not { } texture)
            return null;
        sprite = new Sprite(texture.EncodedData);
        // Otherwise the first frame that shows it would wait for its pixels.
        await sprite.Prepare();
        return SpriteCache.TryAdd(url, sprite) ? sprite : SpriteCache[url];
    }

    /// <summary>Downloads a picture, also when it is known already. What fails is null, and the log says why.</summary>
    public static async Task<SKImage?> RequestLoadImage(string? url)
    {
        if (string.IsNullOrEmpty(url))
            return null;
        try
        {
            byte[] file = await Download(url);
            SKImage texture = SKImage.FromEncodedData(file) ?? throw new InvalidDataException(url + " is no picture.");
            TexCache.TryAdd(url, texture);
            return texture;
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException or InvalidDataException or InvalidOperationException or UriFormatException or NotSupportedException)
        {
            Log.Error("[ImageLoader] " + error.Message);
            return null;
        }
    }

    /// <summary>Fetches a file as it is.</summary>
    public static Task<byte[]> Download(string url) => (new Uri(url).IsLoopback ? Near : Http).GetByteArrayAsync(url);

    /// <summary>Forgets all pictures. Whatever still shows one keeps it until it is drawn anew.</summary>
    public static void ClearCache()
    {
        TexCache.Clear();
        SpriteCache.Clear();
    }
}

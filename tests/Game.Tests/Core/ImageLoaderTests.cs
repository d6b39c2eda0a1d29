/*
 * Tests that ImageLoader downloads an address once and then serves image and sprite from its
 * cache. The constructor writes a picture of 30 by 20 pixels and starts a server that offers its
 * folder. The cache is static, so Dispose empties it for the tests that follow.
 */
using Solvira.Core.Utils;
using Solvira.Server;
using Solvira.Testing;

namespace Solvira.Game.Tests.Core;

public sealed class ImageLoaderTests : IDisposable
{
    private readonly Rig _rig = new();
    private readonly string _folder = Directory.CreateTempSubdirectory("solvira-images-").FullName;
    private readonly GameServer _server;

    public ImageLoaderTests()
    {
        using var picture = new SKBitmap(30, 20);
        File.WriteAllBytes(Path.Combine(_folder, "gift.png"), picture.Encode(SKEncodedImageFormat.Png, 100).ToArray());
        _server = GameServer.Start(new(Path.Combine(_folder, "server")) { ContentFolder = _folder }).Result;
    }

    public void Dispose()
    {
        ImageLoader.ClearCache();
        _server.DisposeAsync().AsTask().Wait();
        Directory.Delete(_folder, true);
        _rig.Dispose();
    }

    [Fact]
    public void An_address_is_downloaded_once()
    {
        string url = _server.Address + "/content/gift.png";
        SKImage texture = _rig.Await(() => ImageLoader.LoadImage(url))!;
        // With the file gone, the sprite can only be made from the image already in the cache.
        File.Delete(Path.Combine(_folder, "gift.png"));
        Sprite sprite = _rig.Await(() => ImageLoader.LoadSprite(url))!;
        Assert.Equal(new Vector2(30, 20), sprite.PixelSize);
        Assert.Same(texture, _rig.Await(() => ImageLoader.LoadImage(url)));
        Assert.Same(sprite, _rig.Await(() => ImageLoader.LoadSprite(url)));

        ImageLoader.ClearCache();
        // Now that the cache is empty the loader must ask the server again, which answers 404; the
        // caller gets null and no exception.
        Assert.Null(_rig.Await(() => ImageLoader.LoadSprite(url)));
        Assert.Null(_rig.Await(() => ImageLoader.LoadImage("")));
        _rig.ExpectErrors("[ImageLoader] Response status code does not indicate success: 404");
    }
}

/*
 * Checks how sprites keep their decoded pixels and that trimming empty margins does not show.
 * Encoded builds a sprite from compressed bytes, which can be decoded again at another size or
 * after being dropped. Thing builds one from a painted snapshot, which has no such bytes behind
 * it. The tests draw through the Rig and then ask the sprite or compare colours.
 */
using Solvira.Testing;

namespace Solvira.Engine.Tests;

public sealed class PixelsTests : IDisposable
{
    private readonly Rig _rig = new();

    public void Dispose() => _rig.Dispose();

    [Theory]
    [InlineData(SKEncodedImageFormat.Webp)]
    [InlineData(SKEncodedImageFormat.Png)]
    public void Content_keeps_only_the_pixels_that_show(SKEncodedImageFormat format)
    {
        Sprite seen = Encoded(format);
        Sprite hidden = Encoded(format);
        Node other = new("Other", Place.Bottom(0, 400, 400)) { new Picture(hidden) };
        _rig.Stage.Root.Add(new Node("Seen", Place.Top(0, 400, 400)) { new Picture(seen) });
        _rig.Stage.Root.Add(other);

        using SKBitmap small = _rig.Picture("content", 540);
        // The 400 wide node covers 200 pixels in a picture 540 wide, half the stage's 1080, so
        // half the sprite's pixels are enough.
        Assert.Equal(200, seen.ImageFor(.5f).Width);
        Assert.True(Distance(small.GetPixel(270 - 50, 50), SKColors.Red) < 10);
        Assert.True(Distance(small.GetPixel(270 + 50, 150), SKColors.Blue) < 10);
        _rig.Picture("content", 1080).Dispose();
        // The same request now yields 400, because the larger picture made the sprite decode in
        // full.
        Assert.Equal(400, seen.ImageFor(.5f).Width);

        other.Active = false;
        _rig.Advance(30);
        _rig.Picture("content", 540).Dispose();
        // An idle stage is not drawn: what its last picture showed is still seen.
        _rig.Advance(300);
        _rig.Picture("content", 540).Dispose();
        // Time alone must not drop pixels: the 300 seconds without a drawing count for nothing
        // against a sprite that is still on stage.
        Assert.True(seen.IsDecoded);
        Assert.False(hidden.IsDecoded);
    }

    [Fact]
    public void A_picture_that_was_painted_by_the_game_is_never_forgotten()
    {
        Sprite painted = Thing(0);
        _rig.Await(async () =>
        {
            await painted.Prepare();
            return true;
        });
        for (int i = 0; i < 3; i++)
        {
            _rig.Advance(30);
            // Without this the resting stage might not be drawn, and the sprite would not be put
            // to the test. It is on no node, so no drawing uses it.
            _rig.Stage.NeedsDraw = true;
            _rig.Picture("painted").Dispose();
        }

        Assert.True(painted.IsDecoded);
    }

    [Fact]
    public void Nobody_sees_that_the_empty_margins_of_a_picture_are_left_out()
    {
        // A nearly invisible pixel in a corner takes the margins along.
        (SKBitmap trimmed, SKBitmap whole) = (Draw(Thing(0)), Draw(Thing(1)));
        Assert.True(trimmed.Pixels.Zip(whole.Pixels).Max(static pair => Distance(pair.First, pair.Second)) <= 3);
        // Two empty pictures would also be equal, so the oval has to be there.
        Assert.Contains(SKColors.Red, trimmed.Pixels);
    }

    private SKBitmap Draw(Sprite sprite)
    {
        // Odd offsets, a size that is no multiple of 256 and the rotation make a small shift of
        // the trimmed image show up in the pixels.
        Node node = new("Thing", Place.TopLeft(37, 41, 331, 331)) { new Picture(sprite) };
        node.Rotation = 9;
        _rig.Stage.Root.Add(node);
        SKBitmap picture = _rig.Picture("margins");
        // The node must be gone before the next call draws its own picture on the same stage.
        node.DestroyNow();
        return picture;
    }

    private static Sprite Thing(byte corner)
    {
        using SKSurface surface = SKSurface.Create(new SKImageInfo(256, 256));
        // The oval covers 47 to 209 across and 67 to 133 down; the rest is transparent.
        surface.Canvas.DrawOval(128, 100, 81, 33, new SKPaint { Color = SKColors.Red, IsAntialias = true });
        surface.Canvas.DrawPoint(0, 0, new SKColor(0, 0, 0, corner));
        return new Sprite(surface.Snapshot());
    }

    /// <summary>Red on the left, blue on the right, 400 x 400.</summary>
    private static Sprite Encoded(SKEncodedImageFormat format)
    {
        using var bitmap = new SKBitmap(400, 400);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Red);
        canvas.DrawRect(200, 0, 200, 400, new SKPaint { Color = SKColors.Blue });
        return new Sprite(bitmap.Encode(format, 100));
    }

    private static int Distance(SKColor a, SKColor b) => Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue);
}

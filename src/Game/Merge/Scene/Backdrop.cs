/*
 * Shows the character's background as a small blurred picture. Created puts an empty picture under
 * the node, and Started loads the sprite and fills the picture in when the callback comes, so it
 * has no sprite until then.
 */
using Solvira.Core.UserData;

namespace Tavrel.Game;

/// <summary>The place at which the chosen character stands, out of focus: the table is what counts.</summary>
public sealed class Backdrop : Component
{
    /// <summary>So few pixels are blurred quickly, and nobody sees them.</summary>
    private static readonly SKSizeI Size = new(72, 128);

    private readonly Picture _place = new() { Fit = PictureFit.Cover, Color = new(178, 168, 176) };

    protected override void Created() => Node.Add(new Node("Place") { _place });

    protected override void Started()
    {
        string key = "Backgrounds/" + DiContainer.Get<CharacterStatusModel>()!.BackgroundId;
        // An unknown key falls back to the main background, and a failed load leaves the picture
        // without a sprite.
        AddressablesUtil.LoadAsset<Sprite>(AddressablesUtil.IsKeyExist(key) ? key : "Backgrounds/main", place => _place.Sprite = place == null ? null : Blur(place));
    }

    private static Sprite Blur(Sprite place)
    {
        using SKSurface surface = SKSurface.Create(new SKImageInfo(Size.Width, Size.Height, SKImageInfo.PlatformColorType, SKAlphaType.Opaque));
        // Clamp repeats the edge pixels outwards, so the blur does not mix emptiness into the
        // border.
        using var blur = SKImageFilter.CreateBlur(2.5f, 2.5f, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { ImageFilter = blur };
        // The larger ratio covers the whole surface: 1000 x 1000 gives max(0.072, 0.128), so 128 x
        // 128 is drawn from x = -28 and both sides are cut.
        float scale = MathF.Max(Size.Width / place.PixelSize.X, Size.Height / place.PixelSize.Y);
        Vector2 size = place.PixelSize * scale;
        surface.Canvas.DrawImage(place.ImageFor(scale), SKRect.Create((Size.Width - size.X) / 2, (Size.Height - size.Y) / 2, size.X, size.Y), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);
        return new Sprite(surface.Snapshot());
    }
}
